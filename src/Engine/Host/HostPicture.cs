using Silk.NET.OpenGL;
using SkiaSharp;
namespace Engine;

/// <summary>What the player would see now.</summary>
public sealed unsafe partial class Host
{
    /// <summary>Draws the window and writes it to a PNG file.</summary>
    public void Save(string file) => File.WriteAllBytes(file, Snapshot());

    /// <summary>Draws the window; as a PNG.</summary>
    public byte[] Snapshot()
    {
        Draw();
        var (width, height) = Window.Size;
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var row = (byte*)picture.GetPixels();
        for (int y = height - 1; y >= 0; y--, row += picture.RowBytes) Gl.ReadPixels(0, y, (uint)width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, row);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
