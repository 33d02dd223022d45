using Silk.NET.OpenGL;

namespace Engine;

/// <summary>How a texture is read between its pixels.</summary>
public enum Filter : byte
{
    Point,
    Smooth,
}

/// <summary>How a texture is read beyond its edges; Across repeats it to the sides only.</summary>
public enum Wrap : byte
{
    Clamp,
    Repeat,
    Across,
}

/// <summary>A picture on the graphics card; its name can be read by rules of play. Once destroyed it draws as black.</summary>
public unsafe class Texture : Mortal
{
    /// <summary>What stands for every missing texture: clear black.</summary>
    public static readonly Texture Black = Plain("black", 0x00000000);
    public static readonly Texture White = Plain("white", 0xffffffff);
    public static readonly Texture Gray = Plain("gray", 0xff808080);

    /// <summary>A normal map without bumps.</summary>
    public static readonly Texture Bump = Plain("bump", 0xffff8080);

    byte[]? pixels; // on their way to the card
    readonly bool stays; // the built-in ones are there for every host
    uint card;
    int session;
    (Filter, Wrap)? reading; // what the card knows of the two

    /// <summary>Pixels are red, green, blue, alpha, row by row from the bottom; they go to the card when first drawn.</summary>
    public Texture(string name, int width, int height, byte[]? pixels = null)
    {
        if (width < 1 || height < 1)
            throw new ArgumentException($"The texture {name} cannot be {width} x {height}");
        if (pixels != null && pixels.Length != width * height * 4)
            throw new ArgumentException($"The texture {name} of {width} x {height} has {pixels.Length} bytes of pixels");
        (Name, Width, Height, this.pixels) = (name, width, height, pixels);
    }

    Texture(string name, uint color)
        : this(name, 32, 32, Fill(color)) => stays = true;

    static Texture Plain(string name, uint color) => new(name, color);

    static byte[] Fill(uint color)
    {
        var pixels = new byte[32 * 32 * 4];
        System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).Fill(color);
        return pixels;
    }

    ~Texture() => Card.DropTexture(card, session);

    public string Name { get; set; }
    public int Width { get; private protected set; }
    public int Height { get; private protected set; }
    public Filter Filter { get; set; }
    public Wrap Wrap { get; set; }

    /// <summary>Brings its pixels to the card before they are needed, if there is one.</summary>
    internal void Send()
    {
        if (Card.Gl != null)
            Pen.Bind(this, 0);
    }

    /// <summary>Replaces a rectangle of pixels, counted from the bottom left.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (width <= 0 || height <= 0 || IsGone)
            return;
        if (x < 0 || y < 0 || x + width > Width || y + height > Height || rgba.Length < width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels at {x}, {y} are not in {Name}");
        if (card == 0 || session != Card.Session)
        {
            pixels ??= new byte[Width * Height * 4];
            for (int row = 0; row < height; row++)
                rgba.Slice(row * width * 4, width * 4).CopyTo(pixels.AsSpan(((y + row) * Width + x) * 4));
            return;
        }
        var gl = Pen.Bind(this, 0);
        fixed (byte* data = rgba)
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, data);
    }

    /// <summary>The present picture: red, green, blue, alpha, row by row from the bottom. Waits for the card.</summary>
    public byte[] Read()
    {
        if (pixels != null && (card == 0 || session != Card.Session))
            return (byte[])pixels.Clone();
        var all = new byte[Width * Height * 4];
        if (IsGone || Card.Gl is null)
            return all;
        var gl = Pen.Bind(this, 0);
        fixed (byte* data = all)
            gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        return all;
    }

    /// <summary>
    /// A new texture from a PNG file; null when it is damaged, or has more pixels on a side than allowed, which is found out before it is
    /// unpacked.
    /// </summary>
    public static Texture? FromPng(string name, byte[] png, int most = 8192)
    {
        try
        {
            return PictureFile.Read(name, png, most).ToTexture();
        }
        catch (NotSupportedException e)
        {
            Log.Warn($"The picture {name} cannot be shown: {e.Message}");
            return null;
        }
    }

    /// <summary>The present picture as a PNG file.</summary>
    public byte[] ToPng() => ToPng(Width, Height, Read());

    /// <summary>The same for pixels that are no texture; on any thread.</summary>
    public static byte[] ToPng(int width, int height, byte[] rgba) => PictureFile.Write(width, height, rgba);

    /// <summary>The card's number for it, with its pixels there. Only for a texture that is bound right after.</summary>
    internal uint Handle(GL gl)
    {
        if (card == 0 || session != Card.Session)
        {
            (card, session, reading) = (gl.GenTexture(), Card.Session, null);
            gl.BindTexture(TextureTarget.Texture2D, card);
            fixed (byte* data = pixels)
                Make(gl, data);
            if (!stays)
                pixels = null;
        }
        return card;
    }

    private protected virtual void Make(GL gl, void* data) =>
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)Width,
            (uint)Height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            data
        );

    /// <summary>Tells the card how to read it, if that changed; it is bound.</summary>
    internal void Adjust(GL gl)
    {
        if (reading == (Filter, Wrap))
            return;
        reading = (Filter, Wrap);
        int filter = (int)(Filter == Filter.Point ? GLEnum.Nearest : GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, filter);
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureWrapS,
            (int)(Wrap == Wrap.Clamp ? GLEnum.ClampToEdge : GLEnum.Repeat)
        );
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureWrapT,
            (int)(Wrap == Wrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge)
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
    }

    private protected virtual void Free()
    {
        Card.DropTexture(card, session);
        (card, pixels) = (0, null);
    }

    internal override void Bury()
    {
        Free();
        GC.SuppressFinalize(this);
    }
}
