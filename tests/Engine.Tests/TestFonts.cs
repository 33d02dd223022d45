using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>The fonts of the system's packages that the game is made with, for all tests.</summary>
static class TestFonts
{
    internal static readonly Font Gothic = Read("fonts-dotgothic16", "DotGothic16-Regular.ttf"),
        Unifont = Read("fonts-unifont", "unifont.otf");

    static Font Read(string package, string file)
    {
        string? path = Directory.EnumerateFiles("/usr/share/fonts", file, SearchOption.AllDirectories).FirstOrDefault();
        return new(file, File.ReadAllBytes(path ?? throw new FileNotFoundException($"{file} is missing: install the package {package}")));
    }

    [ModuleInitializer]
    internal static void Use() => Font.Default = Gothic.Or(Unifont);
}
