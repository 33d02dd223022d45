/*
 * Holds the values of a game in the form they are saved. UserDataManager forwards its counters,
 * names and indexes straight to one instance, so these change as play goes on. The collections
 * live in the manager as objects and are only JsonText here. Initialize swaps in a new record, so
 * the defaults below start a new game.
 */
using Engine;

namespace Vorn.Data.User;

/// <summary>The game in progress as it is saved.</summary>
[JsonRecord]
public sealed partial class UserSaveData
{
    public JsonText CorpsList { get; set; }
    public JsonText CorpsSlots { get; set; }
    public JsonText OwnedCharacterList { get; set; }
    public JsonText ReleasedJobs { get; set; }
    public int OwendGil { get; set; }

    /// <summary>What the player has called a place that had no name.</summary>
    public string WrittenName { get; set; } = "";
    /// <summary>
    /// Seconds; UserDataManager.Update, not this setter, stops it at 99 * 3600 + 59 * 60 = 359940.
    /// </summary>
    public double PlayTime { get; set; }
    public JsonText NormalOwnedItemList { get; set; }
    public JsonText ImportantOwendItemList { get; set; }
    public JsonText NormalOwnedItemSortIdList { get; set; }
    /// <summary>
    /// A message key, not the shown name: GetLocationText looks it up.
    /// </summary>
    public string CurrentArea { get; set; } = "";
    public string CurrentLocation { get; set; } = "";
    public JsonText OwnedTransportationList { get; set; }
    public JsonText OwendCrystalFlags { get; set; }

    /// <summary>Always empty: the options are a text of their own.</summary>
    public string ConfigData { get; set; } = "";
    public JsonText WarehouseItemList { get; set; }
    public JsonText OwnedKeyWaordList { get; set; }
    public JsonText OwnedMagicList { get; set; }
    public JsonText LearnedAbilityList { get; set; }
    public int EscapeCount { get; set; }
    public int BattleCount { get; set; }
    public int WinCount { get; set; }
    public int CorpsSlotIndex { get; set; }
    /// <summary>
    /// Overwritten with a fresh count by UpdateOpenChestCount, not added to.
    /// </summary>
    public int OpenChestCount { get; set; }
    public JsonText OwnedMagicStoneList { get; set; }
    public int Steps { get; set; }
    public int SaveCompleteCount { get; set; }
    public int MonstersKilledCount { get; set; }
    /// <summary>
    /// Separate from OwendGil: setting either leaves the other as it was.
    /// </summary>
    public int TotalGil { get; set; }
    public CheatSettingsData? CheatSettingsData { get; set; }
    public bool IsOpenedGameBoosterWindow { get; set; }
    public int WonderWandIndex { get; set; }
    public int HarrowsteelReliefCount { get; set; }
    public int HarrowsteelEscapeCount { get; set; }
    public bool IsTakeOverHarrowsteelEscapeCount { get; set; }
}
