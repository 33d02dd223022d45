/*
 * Turns the bytes of a picture file into RGBA rows that begin at the bottom, together with the
 * settings from its text chunks, and turns such rows back into a PNG. Read decodes, flips and
 * gathers the texts without touching the card; ToSprite then builds the sprite around what
 * ToTexture makes. Write goes the other way.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A PNG file on its way to the card. Its text chunks may tell more: name; filter (Point or Smooth); wrap (Clamp or Repeat);
/// pivot (x,y from 0 to 1) and border (left,bottom,right,top in pixels) for the sprite of the whole picture.
/// </summary>
sealed record PictureFile(string Name, int Width, int Height, byte[] Pixels, Filter Filter, Wrap Wrap, Vector2 Pivot, Edges Border)
    : ILasting
{
    internal static PictureFile Read(AssetFile file) => Read(file.Name, file.Bytes);

    internal static PictureFile Read(string name, byte[] png, int most = 16384)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(png)) ?? throw new NotSupportedException("it is no picture");
        // The size comes from the header, so a picture that is too large is refused before memory
        // is taken for its pixels.
        if (Math.Max(codec.Info.Width, codec.Info.Height) > most)
            throw new NotSupportedException($"it has {codec.Info.Width} x {codec.Info.Height} pixels");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        // The decoder writes through a bare address, so the array must not be moved by the garbage
        // collector meanwhile.
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        var result = codec.GetPixels(info, pin.AddrOfPinnedObject());
        pin.Free();
        // A file that is cut short fails here as well, since only full success counts.
        if (result != SKCodecResult.Success)
            throw new NotSupportedException($"the picture is damaged ({result})");
        Flip(pixels, info.RowBytes);

        var texts = Texts(png);
        string Text(string key) => texts.GetValueOrDefault(key, "");
        // Missing or unreadable settings fall back: Point, Clamp, a pivot in the middle and no
        // border. A pivot needs exactly two numbers and a border exactly four.
        return new(
            texts.GetValueOrDefault("name", name),
            info.Width,
            info.Height,
            pixels,
            Enum.TryParse(Text("filter"), true, out Filter filter) ? filter : Filter.Point,
            Enum.TryParse(Text("wrap"), true, out Wrap wrap) ? wrap : Wrap.Clamp,
            Numbers(Text("pivot")) is [var x, var y] ? new(x, y) : new(.5f),
            Numbers(Text("border")) is [var l, var b, var r, var t] ? new(l, b, r, t) : default
        );
    }

    /// <summary>From rows that begin at the bottom.</summary>
    internal static byte[] Write(int width, int height, byte[] pixels)
    {
        // This works in place, so the caller's array is left with its top row first.
        Flip(pixels, width * 4);
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            using var picture = SKImage.FromPixels(
                new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul),
                pin.AddrOfPinnedObject()
            );
            using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
            return png.ToArray();
        }
        finally
        {
            pin.Free();
        }
    }

    /// <summary>
    /// A piece that is no number counts as 0 and keeps its position: "0.5,x" gives 0.5 and 0. Empty
    /// pieces are left out.
    /// </summary>
    internal static float[] Numbers(string text) =>
        [
            .. text.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries)
                .Select(n => float.TryParse(n, CultureInfo.InvariantCulture, out float f) ? f : 0),
        ];

    /// <summary>Files begin with the top row, textures with the bottom one.</summary>
    internal static void Flip(Span<byte> pixels, int row)
    {
        // Rows are swapped from the outside in. With three rows of 8 bytes, 0 and 16 change
        // places, then both indices are 8 and the middle row stays.
        var spare = new byte[row];
        for (int low = 0, high = pixels.Length - row; low < high; low += row, high -= row)
        {
            pixels.Slice(low, row).CopyTo(spare);
            pixels.Slice(high, row).CopyTo(pixels[low..]);
            spare.CopyTo(pixels[high..]);
        }
    }

    /// <summary>
    /// Walks the chunks after the 8 bytes of signature. Each has 4 bytes of length, 4 of type, its
    /// data and a checksum of 4, which is not compared.
    /// </summary>
    static Dictionary<string, string> Texts(ReadOnlySpan<byte> png)
    {
        var texts = new Dictionary<string, string>();
        for (var rest = png[8..]; rest.Length >= 12; )
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(rest);
            // Subtracting on this side avoids an overflow with a huge length. The texts found so
            // far are kept.
            if (length < 0 || length > rest.Length - 12)
                break;
            var text = rest.Slice(8, length);
            // A zero byte parts key and text, and the key may not be empty. A later chunk with the
            // same key wins.
            if (rest[4..8].SequenceEqual("tEXt"u8) && text.IndexOf((byte)0) is > 0 and var cut)
                texts[Encoding.Latin1.GetString(text[..cut])] = Encoding.Latin1.GetString(text[(cut + 1)..]);
            rest = rest[(length + 12)..];
        }
        return texts;
    }

    internal Texture ToTexture() => new(Name, Width, Height, Pixels) { Filter = Filter, Wrap = Wrap };

    internal Sprite ToSprite() => new(ToTexture(), new(0, 0, Width, Height), Pivot, Name) { Border = Border, OwnsTexture = true };
}
