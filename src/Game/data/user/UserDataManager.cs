using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>The game in progress: the party, what it owns and has done. Clients change it by the rules; everybody else reads it, or copies of it.</summary>
public sealed partial class UserDataManager
{
    public enum CorpsSlot
    {
        Slot1,
        Slot2,
        Slot3,
    }

    const double longestPlayTime = 99 * 3600 + 59 * 60;

    static readonly Kept<UserDataManager> keptGame = new(static () => new());
    static UserDataManager game => keptGame.Value;

    [ThreadStatic]
    static UserDataManager? reading;

    /// <summary>There is one. Only the thread that reads a saved game has another, until that one takes the place of all that was.</summary>
    public static UserDataManager Instance => reading ?? game;
    internal static bool IsReading => reading != null;

    UserSaveData saveData = new();

    UserDataManager() => ResetCrystals();

    /// <summary>Everybody who has joined, in that order.</summary>
    public List<OwnedCharacterData> OwnedCharacterList { get; } = [];

    /// <summary>One entry per position of the party.</summary>
    public List<Corps> corpsList { get; } = [];

    /// <summary>The saved formations, by <see cref="CorpsSlot"/>.</summary>
    public OrderedMap<int, List<Corps>> CorpsSlots { get; } = [];

    /// <summary>What the party carries, worn things included, and what belongs to the story.</summary>
    public ItemMap NormalOwnedItems { get; } = new();
    public ItemMap ImportantOwendItems { get; } = new();
    public IReadOnlyCollection<OwnedItemData> NormalOwnedItemList
    {
        get => NormalOwnedItems;
        set => NormalOwnedItems.Reset([.. value]);
    }
    public IReadOnlyCollection<OwnedItemData> ImportantOwendItemList
    {
        get => ImportantOwendItems;
        set => ImportantOwendItems.Reset([.. value]);
    }

    /// <summary>What the tables of this version lack is kept for one that has it.</summary>
    readonly List<OwnedItemSaveData> unknownItems = [];

    /// <summary>Contents in the order in which menus show them; others follow.</summary>
    public List<int> NormalOwnedItemSortIdList { get; } = [];
    public List<OwnedItemData> WarehouseItemList { get; } = [];

    public List<Job> ReleasedJobs { get; } = [];
    public List<OwnedTransportationData> OwnedTransportationList { get; } = [];
    public OrderedMap<int, bool> OwendCrystalFlags { get; } = [];

    /// <summary>Contents, each once: words to ask about, the magic that the party owns, its magic stones.</summary>
    public List<int> OwnedKeyWaordList { get; } = [];
    public List<int> OwnedMagicList { get; } = [];
    public List<int> OwnedMagicStoneList { get; } = [];

    /// <summary>Every ability that anybody has ever had.</summary>
    public List<int> LearnedAbilityList { get; } = [];

    /// <summary>Where the party is; the field keeps these.</summary>
    public int CurrentAreaType { get; set; }
    public int CurrentAreaId { get; set; }
    public int CurrentMapId { get; set; }

    /// <summary>Contents that cannot be used at the present place.</summary>
    public List<int> CurrentlyInvalidContentIds { get; set; } = [];

    public Config Config { get; private set; } = new();
    public CheatSettingsData CheatSettingsData { get; private set; } = new();

    /// <summary>What the player has called a place that had no name.</summary>
    public string WrittenName
    {
        get => saveData.WrittenName;
        set => saveData.WrittenName = value;
    }

    public int OwendGil
    {
        get => saveData.OwendGil;
        set => saveData.OwendGil = value;
    }

    /// <summary>All that was ever earned.</summary>
    public int TotalGil
    {
        get => saveData.TotalGil;
        set => saveData.TotalGil = value;
    }

    /// <summary>In seconds, up to 99 hours and 59 minutes.</summary>
    public double PlayTime
    {
        get => saveData.PlayTime;
        set => saveData.PlayTime = value;
    }
    public int EscapeCount
    {
        get => saveData.EscapeCount;
        set => saveData.EscapeCount = value;
    }
    public int BattleCount
    {
        get => saveData.BattleCount;
        set => saveData.BattleCount = value;
    }
    public int WinCount
    {
        get => saveData.WinCount;
        set => saveData.WinCount = value;
    }
    public int MonstersKilledCount
    {
        get => saveData.MonstersKilledCount;
        set => saveData.MonstersKilledCount = value;
    }
    public int Steps
    {
        get => saveData.Steps;
        set => saveData.Steps = value;
    }
    public int OpenChestCount
    {
        get => saveData.OpenChestCount;
        set => saveData.OpenChestCount = value;
    }
    public int SaveCompleteCount
    {
        get => saveData.SaveCompleteCount;
        set => saveData.SaveCompleteCount = value;
    }

    /// <summary>The formation in use.</summary>
    public int CorpsSlotIndex
    {
        get => saveData.CorpsSlotIndex;
        set => saveData.CorpsSlotIndex = value;
    }

    /// <summary>The sword that every escape weakens: the wins and escapes that count for it.</summary>
    public int HarrowsteelReliefCount
    {
        get => saveData.HarrowsteelReliefCount;
        set => saveData.HarrowsteelReliefCount = value;
    }
    public int HarrowsteelEscapeCount
    {
        get => saveData.HarrowsteelEscapeCount;
        set => saveData.HarrowsteelEscapeCount = value;
    }
    public bool IsTakeOverHarrowsteelEscapeCount
    {
        get => saveData.IsTakeOverHarrowsteelEscapeCount;
        set => saveData.IsTakeOverHarrowsteelEscapeCount = value;
    }

    /// <summary>The staff that casts its abilities in turn: which is next.</summary>
    public int WonderWandIndex
    {
        get => saveData.WonderWandIndex;
        set => saveData.WonderWandIndex = value;
    }

    /// <summary>The messages that name the area and the map.</summary>
    public string CurrentArea
    {
        get => saveData.CurrentArea;
        set => saveData.CurrentArea = value;
    }
    public string CurrentLocation
    {
        get => saveData.CurrentLocation;
        set => saveData.CurrentLocation = value;
    }

    /// <summary>Nothing of the last game is left. The menus' order of items goes with <see cref="OwnedItemClient.Initialize"/>.</summary>
    public void Initialize()
    {
        saveData = new();
        NormalOwnedItems.Clear();
        ImportantOwendItems.Clear();
        unknownItems.Clear();
        OwnedCharacterList.Clear();
        CorpsClient.Instance.Initialize();
        ReleasedJobs.Clear();
        ResetCrystals();
        OwnedTransportationList.Clear();
        WarehouseItemList.Clear();
        foreach (var list in new[] { OwnedKeyWaordList, OwnedMagicList, LearnedAbilityList, OwnedMagicStoneList })
            list.Clear();
        CurrentAreaType = 0;
        (Config, CheatSettingsData) = (new(), new());
    }

    void ResetCrystals()
    {
        OwendCrystalFlags.Clear();
        for (int crystal = 0; crystal < 4; crystal++)
            OwendCrystalFlags[crystal] = false;
    }

    /// <summary>A frame of play.</summary>
    public void Update() => PlayTime = Math.Min(PlayTime + Clock.RealDelta, longestPlayTime);

    public void UpdateOpenChestCount() => OpenChestCount = TresureBoxUtility.GetOpenChestCount();

    /// <summary>Where the party is, as a save slot tells it.</summary>
    public string GetLocationText() => GetLocationText(CurrentArea, CurrentLocation);

    /// <summary>What stands where a place has lost its name: the fonts have a smear for it.</summary>
    public const string RubbedOut = "▒▓";

    public static string GetLocationText(string area, string location)
    {
        var texts = MessageManager.Instance!;
        string key =
            area == "" ? "ONLY_MAP_NAME"
            : location == "" ? "ONLY_AREA_NAME"
            : "MAP_NAME_AND_AREA_NAME";
        texts.SetValue("AREA_NAME", texts.GetMessage(area));
        texts.SetValue("MAP_NAME", texts.GetMessage(location));
        string name = texts.GetMessageByMessageConclusion(key);
        return string.IsNullOrWhiteSpace(name) ? RubbedOut : name;
    }

    /// <summary>Whether the ending has been seen.</summary>
    public bool GetCompleteFlag()
    {
        int flag = GameConstantIntUtility.GetValue1ByKey("ENDING_FLAG");
        return StoryFlag.Get(flag < 1024 ? flag : flag % 256) == 1;
    }
}
