namespace Engine;

/// <summary>The private folder. A file is written beside the old one, flushed, then put in its place.</summary>
public static class Files
{
    public static string Folder { get; set; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "game");
    public static byte[]? Read(string name) => File.Exists(At(name)) ? File.ReadAllBytes(At(name)) : null;
    public static void Write(string name, ReadOnlySpan<byte> data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(At(name))!);
        using (var f = new FileStream(At(name) + ".new", FileMode.Create)) { f.Write(data); f.Flush(flushToDisk: true); }
        File.Move(At(name) + ".new", At(name), overwrite: true);
    }
    static string At(string name) => Path.Combine(Folder, name);
}
