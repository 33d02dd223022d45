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
        Fresh = "Save.fresh",
        Before = "Save.before";
    static readonly TimeSpan readPatience = TimeSpan.FromSeconds(20),
        writePatience = TimeSpan.FromMinutes(1);

    /// <summary>Empty when the player wants none.</summary>
    public static string Folder
    {
        get => Preferences.Get(Preference, "");
        set => Preferences.Set(Preference, value);
    }

    public static bool IsAvailable => Folder != "";

    /// <summary>Reads what is there; nothing when the folder can't be reached.</summary>
    public static Task<CloudCopy?> Open() => Within(readPatience, InFolder(f => f.Read(), null), null);

    /// <summary>The log of this device takes the place of the other one.</summary>
    public static async Task<CloudSaveStatus> Upload(CloudCopy seen)
    {
        int[] slots = [.. SaveSlotManager.Instance.All.Where(s => s.IsSuccess).Select(s => s.Id)];
        if (await FileWork.Do(() => Try(() => Compile(slots).ToFile(), null)) is not { } log)
            return CloudSaveStatus.Error;
        var late = new CancellationTokenSource(writePatience).Token;
        return await Within(writePatience, InFolder(f => f.Send(seen, log, late), CloudSaveStatus.Error), CloudSaveStatus.Error);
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

    /// <summary>The player may choose another folder before this one answers.</summary>
    static Task<T> InFolder<T>(Func<ShoreFolder, T> work, T otherwise)
    {
        var folder = new ShoreFolder(Folder);
        return FileWork.DoFar(Folder, () => Try(() => work(folder), otherwise));
    }

    static T Try<T>(Func<T> work, T otherwise)
    {
        try
        {
            return work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.Error($"The second log can't be read or written: {e.Message}");
            return otherwise;
        }
    }

    /// <summary>A folder whose server is away may answer in an hour, or never.</summary>
    static async Task<T> Within<T>(TimeSpan patience, Task<T> work, T otherwise)
    {
        try
        {
            return await work.WaitAsync(patience);
        }
        catch (TimeoutException)
        {
            Log.Error($"The folder for the second log does not answer: {Folder}");
            return otherwise;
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
