namespace Engine;

/// <summary>The private folder of the game. A file is whole at every moment: a write that is broken off leaves the old one.</summary>
public static class Files
{
    static readonly Lock writing = new(),
        writingElsewhere = new();

    public static string Folder { get; set; } =
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "game"
        );

    /// <summary>Free space for the private folder.</summary>
    public static long FreeMiB
    {
        get
        {
            try
            {
                return new DriveInfo(Path.GetFullPath(Folder)).AvailableFreeSpace >> 20;
            }
            catch (Exception e) when (e is IOException or ArgumentException or UnauthorizedAccessException)
            {
                return long.MaxValue >> 20; // unknown: let the write itself find out
            }
        }
    }

    static FileStream? claim;

    /// <summary>Keeps the folder for this program; false when another one has it. What that left half written when it was ended is cleared away.</summary>
    internal static bool Claim()
    {
        string path = At("running");
        try
        {
            Directory.CreateDirectory(Folder);
            claim ??= new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            foreach (string left in Directory.EnumerateFiles(Folder, "*.new*", SearchOption.AllDirectories))
                File.Delete(left);
            return true;
        }
        catch (IOException) when (claim is null && File.Exists(path))
        {
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return true; // nothing can be written here, so nobody is disturbed
        }
    }

    public static bool Exists(string name) => File.Exists(At(name));

    public static byte[]? Read(string name) => Exists(name) ? File.ReadAllBytes(At(name)) : null;

    public static void Delete(string name)
    {
        if (Exists(name))
            File.Delete(At(name));
    }

    /// <summary>Writes beside the old file, waits until the disk has it all, then puts it in the old one's place.</summary>
    /// <param name="former">Where the old one stays; nowhere without a name.</param>
    public static void Write(string name, ReadOnlySpan<byte> data, string? former = null)
    {
        string path = At(name),
            fresh = $"{path}.{Environment.ProcessId}.new"; // another program may write here as well
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (Path.IsPathRooted(name) ? writingElsewhere : writing) // another folder may be on a network that never answers
        {
            using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, 0))
            {
                file.Write(data);
                file.Flush(flushToDisk: true);
            }
            if (former is null || !File.Exists(path))
            {
                File.Move(fresh, path, overwrite: true);
                return;
            }
            string old = fresh + ".old"; // the present former one stays, too, until another takes its place
            File.Replace(fresh, path, old);
            File.Move(old, At(former), overwrite: true);
        }
    }

    public static void Copy(string name, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(At(to))!);
        File.Copy(At(name), At(to), overwrite: true);
    }

    public static void DeleteFolder(string name)
    {
        if (Directory.Exists(At(name)))
            Directory.Delete(At(name), recursive: true);
    }

    /// <summary>A folder that was filled beside another one takes its place; the old one stays under a further name. All of it changes, or nothing.</summary>
    public static void Exchange(string name, string fresh, string former)
    {
        lock (writing)
        {
            DeleteFolder(former);
            if (Directory.Exists(At(name)))
                Directory.Move(At(name), At(former));
            try
            {
                Directory.Move(At(fresh), At(name));
            }
            catch
            {
                FinishExchange(name, former);
                throw;
            }
        }
    }

    /// <summary>At the start: when the program was ended in the middle of an exchange, the old folder comes back.</summary>
    public static void FinishExchange(string name, string former)
    {
        if (!Directory.Exists(At(name)) && Directory.Exists(At(former)))
            Directory.Move(At(former), At(name));
    }

    static string At(string name) => Path.Combine(Folder, name);
}
