using Silk.NET.OpenGL;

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
        Pen.Into(null); // the last camera may have drawn elsewhere
        var (width, height) = Window.Size;
        var pixels = new byte[width * height * 4];
        fixed (byte* data = pixels)
            Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, data);
        for (int i = 3; i < pixels.Length; i += 4)
            pixels[i] = 255;
        return PictureFile.Write(width, height, pixels);
    }
}
