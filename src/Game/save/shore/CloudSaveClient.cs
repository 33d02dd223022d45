using Engine;
using Systems.Files;

namespace Vorn.Management.Cloud;

/// <summary>How it went.</summary>
public enum CloudSaveStatus
{
    Success,

    /// <summary>The folder or a file in it could not be reached.</summary>
    Error,

    /// <summary>Another computer has written there since the player looked.</summary>
    Changed,
}

/// <summary>The log as it was found in the folder.</summary>
/// <param name="Data">Nothing for one that can't be read, or has not all arrived.</param>
/// <param name="Pages">One for each slot, with or without a game.</param>
public sealed record CloudCopy(CloudCatalog Catalog, SaveCompileData? Data, IReadOnlyList<SaveSlotData> Pages)
{
    public bool HasGames => Pages.Any(p => p.IsSuccess);
}

/// <summary>
/// A second log in a folder that the player chooses, for example one that his system keeps in step with his other computers. It is only replaced or taken back as a
/// whole, and only when he says so. What is written there has new names each time, so the copy that was there stays whole until the next one is.
/// </summary>
public static class CloudSaveClient
{
    const string Preference = "LogOnShore",
        OwnFolder = "The Unwritten Shore",
        Fresh = "Save.fresh",
        Before = "Save.before";
    const int MaxFileDataSize = 3_000_000;

    /// <summary>Empty when the player wants none.</summary>
    public static string Folder
    {
        get => Preferences.Get(Preference, "");
        set => Preferences.Set(Preference, value);
    }

    public static bool IsAvailable => Folder != "";

    static string At(string file) => Path.Combine(Folder, OwnFolder, file);

    /// <summary>Reads what is there; nothing when the folder can't be reached.</summary>
    public static Task<CloudCopy?> Open() => FileWork.Do(() => Try(Read, null));

    /// <summary>The log of this device takes the place of the other one.</summary>
    public static Task<CloudSaveStatus> Upload(CloudCopy seen)
    {
        int[] slots = [.. SaveSlotManager.Instance.All.Where(s => s.IsSuccess).Select(s => s.Id)];
        return FileWork.Do(() => Try(() => Send(seen, slots), CloudSaveStatus.Error));
    }

    /// <summary>The other log takes the place of this device's, which stays in a folder beside it.</summary>
    public static async Task<CloudSaveStatus> Download(CloudCopy seen)
    {
        var result = await FileWork.Do(() => Try(() => Fetch(seen), CloudSaveStatus.Error));
        if (result != CloudSaveStatus.Success)
            return result;
        await SaveSlotManager.Instance.CreateSlotListTask();
        PictureBookSaveManager.Instance.Initialize();
        AchievementManager.Instance.Initialize();
        return result;
    }

    /// <summary>At the start: a log that was about to be replaced when the program was ended comes back.</summary>
    public static void Mend() => Files.FinishExchange(FileOperationUtility.Folder, Before);

    static T Try<T>(Func<T> work, T otherwise)
    {
        try
        {
            if (Directory.Exists(Folder))
                return work();
            Log.Error($"The folder for the second log is gone: {Folder}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.Error($"The second log can't be reached: {e.Message}");
        }
        return otherwise;
    }

    static CloudCopy Read()
    {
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

    static byte[] ReadPart(string file) => Files.Read(At(file)) ?? throw new FileNotFoundException($"{file} is missing");

    static CloudSaveStatus Send(CloudCopy seen, int[] slots)
    {
        var catalog = Read().Catalog;
        if (catalog.Current != seen.Catalog.Current)
            return CloudSaveStatus.Changed;
        Remove(catalog.Old); // what an earlier copy has left behind
        Remove(catalog.Saving);
        (catalog.Version, catalog.Old) = (CloudCatalog.CurrentVersion, "");
        catalog.Saving = CloudCatalog.CreateHash($"{DateTime.UtcNow:O} {Environment.MachineName}");
        Write(catalog);

        var parts = Compile(slots).ToFile().Chunk(MaxFileDataSize).ToArray();
        foreach (var (name, part) in CloudCatalog.FilesOf(catalog.Saving, parts.Length).Zip(parts))
            Files.Write(At(name), part);
        catalog.SaveEndState(parts.Length);
        Write(catalog);

        Remove(catalog.Old);
        catalog.Old = "";
        Write(catalog);
        return CloudSaveStatus.Success;
    }

    static void Write(CloudCatalog catalog) => Files.Write(At(CloudCatalog.FileName), catalog.ToFile());

    /// <summary>All files of a copy. One that can't be removed now is only in the way.</summary>
    static void Remove(string hash)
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

    static SaveCompileData Compile(int[] slots)
    {
        var data = new SaveCompileData
        {
            PictureBook = FileOperationUtility.RawRead(PictureBookSaveManager.File),
            AchievementData = FileOperationUtility.RawRead(AchievementManager.File),
        };
        foreach (int slot in slots)
            data.SlotList[slot - 1] = FileOperationUtility.RawRead(SaveSlotManager.FileOf(slot));
        return data;
    }

    /// <summary>Into a new folder, which then takes the place of the old one: a log is never half the one and half the other.</summary>
    static CloudSaveStatus Fetch(CloudCopy seen)
    {
        if (seen.Data is not { } data)
            return CloudSaveStatus.Error;
        Files.DeleteFolder(Fresh);
        for (int slot = 1; slot <= data.SlotList.Length; slot++)
            Put(SaveSlotManager.FileOf(slot), data.SlotList[slot - 1]);
        Put(PictureBookSaveManager.File, data.PictureBook, FileOperationUtility.RawRead(PictureBookSaveManager.File));
        Put(AchievementManager.File, data.AchievementData, FileOperationUtility.RawRead(AchievementManager.File));
        Files.Exchange(FileOperationUtility.Folder, Fresh, Before);
        return CloudSaveStatus.Success;
    }

    static void Put(string name, string text, string otherwise = "")
    {
        if ((text == "" ? otherwise : text) is { Length: > 0 } content)
            FileOperationUtility.RawWrite(name, Fresh, content);
    }
}
