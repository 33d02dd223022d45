using Engine;

namespace Vorn.Management.Cloud;

/// <summary>The folder that holds the second log, as files. All of this may take long, or never end.</summary>
sealed class ShoreFolder(string folder)
{
    const string OwnFolder = "The Unwritten Shore";
    const int MaxFileDataSize = 3_000_000;

    string At(string file) => Path.Combine(folder, OwnFolder, file);

    public CloudCopy Read()
    {
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException($"The folder is gone: {folder}");
        CloudCatalog catalog = new();
        SaveCompileData? data = null;
        try
        {
            catalog = CloudCatalog.Read(Files.Read(At(CloudCatalog.FileName)));
            data = catalog.Current == "" ? new() : SaveCompileData.Read([.. FilesOf(catalog).SelectMany(ReadPart)]);
        }
        catch (Exception e) when (e is FormatException or FileNotFoundException)
        {
            Log.Error($"The second log can't be read: {e.Message}");
        }
        return new(catalog, data, [.. (data ?? new()).SlotList.Select((text, i) => SaveSlotManager.Parse(i + 1, text))]);
    }

    static IEnumerable<string> FilesOf(CloudCatalog catalog) => CloudCatalog.FilesOf(catalog.Current, catalog.SplitFileCount);

    byte[] ReadPart(string file) => Files.Read(At(file)) ?? throw new FileNotFoundException($"{file} is missing");

    /// <param name="late">The player was told that it failed, so nothing is replaced any more.</param>
    public CloudSaveStatus Send(CloudCopy seen, byte[] log, CancellationToken late)
    {
        var catalog = Read().Catalog;
        if (catalog.Current != seen.Catalog.Current)
            return CloudSaveStatus.Changed;
        Remove(catalog.Old); // what an earlier copy has left behind
        Remove(catalog.Saving);
        (catalog.Version, catalog.Old) = (CloudCatalog.CurrentVersion, "");
        catalog.Saving = CloudCatalog.CreateHash($"{DateTime.UtcNow:O} {Environment.MachineName}");
        Write(catalog);

        var parts = log.Chunk(MaxFileDataSize).ToArray();
        foreach (var (name, part) in CloudCatalog.FilesOf(catalog.Saving, parts.Length).Zip(parts))
            Files.Write(At(name), part);
        if (late.IsCancellationRequested)
            return CloudSaveStatus.Error;
        catalog.SaveEndState(parts.Length);
        Write(catalog);

        Remove(catalog.Old);
        catalog.Old = "";
        Write(catalog);
        return CloudSaveStatus.Success;
    }

    void Write(CloudCatalog catalog) => Files.Write(At(CloudCatalog.FileName), catalog.ToFile());

    /// <summary>All files of a copy, by a name that the catalog has checked. One that can't be removed now is only in the way.</summary>
    void Remove(string hash)
    {
        if (hash == "")
            return;
        try
        {
            foreach (string file in Directory.EnumerateFiles(At(""), $"{hash}_*"))
                File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"An old copy of the log stays: {e.Message}");
        }
    }
}
