using System.Globalization;
using System.Text;
using Engine;
using Vorn;

namespace VornDebug;

/// <summary>What the preview of maps keeps for the next time, in one line: the folder of the sources, and how large the window was.</summary>
readonly record struct MapPreviewSetting(string Path, int Width, int Height)
{
    const string PathFileName = "MapPreview.setting";

    static readonly Kept<MapPreviewSetting> now = new(static () => Parse(Encoding.UTF8.GetString(Files.Read(PathFileName) ?? [])));

    public static MapPreviewSetting Now => now.Value;

    /// <summary>Both figures may be missing, and are 0 then.</summary>
    internal static MapPreviewSetting Parse(string text)
    {
        string[] fields = text.Trim().Split('|');
        return new(fields[0], Number(1), Number(2));
        int Number(int index) =>
            int.TryParse(fields.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out int number) ? Math.Max(0, number) : 0;
    }

    public static void Keep(string path)
    {
        now.Value = new(path, Window.Size.Width, Window.Size.Height);
        Files.Write(PathFileName, Encoding.UTF8.GetBytes($"{now.Value}"));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Path}|{Width}|{Height}");
}
