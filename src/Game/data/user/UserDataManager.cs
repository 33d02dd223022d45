using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
namespace Vorn.Management;

/// <summary>The game in progress: the party, what it owns and has done. Clients change it by the rules; everybody else reads it, or copies of it.</summary>
public sealed partial class UserDataManager
{
    public enum CorpsSlot { Slot1, Slot2, Slot3 }

    public static UserDataManager Instance => field ??= new();

    /// <summary>Everybody who has joined, in that order.</summary>
    public List<OwnedCharacterData> OwnedCharacterList { get; } = [];
    /// <summary>One entry per position of the party.</summary>
    public List<Corps> corpsList { get; } = [];
    public OrderedMap<int, List<Corps>> CorpsSlots { get; } = [];
    public int CorpsSlotIndex { get; set; }

    /// <summary>By content.</summary>
    public OrderedMap<int, OwnedItemData> NormalOwnedItems { get; } = [];
    public OrderedMap<int, OwnedItemData> ImportantOwendItems { get; } = [];
    /// <summary>Contents in the order in which menus show them.</summary>
    public List<int> NormalOwnedItemSortIdList { get; } = [];

    /// <summary>In seconds, up to 99 hours and 59 minutes.</summary>
    public double PlayTime { get; set; }
    /// <summary>A frame of play.</summary>
    public void Update() => PlayTime = Math.Min(PlayTime + Clock.RealDelta, 359940);

    public int OwendGil { get; set; }
    public int TotalGil { get; set; }
    public List<Job> ReleasedJobs { get; } = [];
    /// <summary>Contents of the magic that the party owns.</summary>
    public List<int> OwnedMagicList { get; } = [];
    /// <summary>Every ability that anybody has ever had.</summary>
    public List<int> LearnedAbilityList { get; } = [];
    public List<int> OwnedMagicStoneList { get; } = [];
    /// <summary>Contents that cannot be used at the present place.</summary>
    public List<int> CurrentlyInvalidContentIds { get; set; } = [];
    public Config Config { get; private set; } = new();
    public CheatSettingsData CheatSettingsData { get; private set; } = new();

    public OwnedItemData? SearchOwnedItem(int contentId) => NormalOwnedItems.GetValueOrDefault(contentId);
    public List<OwnedItemData> GetOwnedItemsClone() => [.. NormalOwnedItems.Values.Select(i => new OwnedItemData(i))];

    /// <summary>Copies of all characters, or of those who can be in the party at present.</summary>
    public List<OwnedCharacterData> GetOwnedCharactersClone(bool isAll) => [.. OwnedCharacterList.Where(c => isAll || c.IsEnableCorps).Select(c => new OwnedCharacterData(c))];

    /// <summary>Whether the ending has been seen.</summary>
    public bool GetCompleteFlag() => GameConstantIntUtility.GetValue1ByKey("ENDING_FLAG") is var flag && StoryFlag.Get(flag < 1024 ? flag : flag % 256) == 1;
}
