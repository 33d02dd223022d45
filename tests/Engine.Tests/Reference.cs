using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Small pictures that someone has looked at and found good. To take a new one, delete the old and run the test twice.</summary>
static class Reference
{
    /// <summary>Fails when the picture is not nearly the one that is kept; drivers round a little differently.</summary>
    public static void Check(byte[] png, string name, double tolerance = .004, [CallerFilePath] string here = "")
    {
        string file = Path.Combine(Path.GetDirectoryName(here)!, "References", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (!File.Exists(file))
        {
            File.WriteAllBytes(file, png);
            Assert.Fail($"There was no reference {name}; look at the new one: {file}");
        }
        using SKBitmap now = SKBitmap.Decode(png),
            kept = SKBitmap.Decode(file);
        Assert.Equal((kept.Width, kept.Height), (now.Width, now.Height));
        double sum = 0;
        for (int y = 0; y < now.Height; y++)
        for (int x = 0; x < now.Width; x++)
        {
            var (a, b) = (now.GetPixel(x, y), kept.GetPixel(x, y));
            sum += Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
        }
        double difference = sum / (now.Width * now.Height * 3 * 255);
        if (difference <= tolerance)
            return;
        string seen = Path.Combine(Path.GetTempPath(), name + ".png");
        File.WriteAllBytes(seen, png);
        Assert.Fail($"{name} differs by {difference:P1} from its reference; it is now like {seen}");
    }
}
