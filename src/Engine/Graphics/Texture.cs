namespace Engine;

/// <summary>How a texture is read between and beyond its pixels.</summary>
public enum Filter : byte { Point, Smooth }
public enum Wrap : byte { Clamp, Repeat }

/// <summary>A picture on the graphics card; its name can be read by rules of play. Once destroyed it draws as black.</summary>
public class Texture : Mortal
{
    static int ids;
    internal readonly int Id = ids++;

    /// <summary>The built-in texture that stands for every missing one: number 0, clear black.</summary>
    public static readonly Texture Black = new("black", 1, 1, [0, 0, 0, 0]);
    public static readonly Texture White = new("white", 1, 1, [255, 255, 255, 255]);

    /// <summary>Pixels are red, green, blue, alpha, row by row from the bottom; they go to the card when first drawn.</summary>
    public Texture(string name, int width, int height, byte[]? pixels = null) => (Name, Width, Height, Pixels) = (name, width, height, pixels);

    public string Name { get; set; }
    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public Filter Filter { get; set; }
    public Wrap Wrap { get; set; }
    internal byte[]? Pixels;

    /// <summary>Replaces a rectangle of pixels, counted from the bottom left.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> rgba) => throw new NotImplementedException();
}

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTarget(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>The present picture, row by row from the bottom.</summary>
    public byte[] Read() => throw new NotImplementedException();
    public void Clear(Color color) => throw new NotImplementedException();
}
