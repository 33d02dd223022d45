using Engine;
namespace Vorn.Data.User;

/// <summary>The game in progress as it is saved. The texts hold lists and maps.</summary>
[JsonRecord]
public sealed partial class UserSaveData
{
    public string CorpsList { get; set; } = "";
    public string CorpsSlots { get; set; } = "";
    public string OwnedCharacterList { get; set; } = "";
    public string ReleasedJobs { get; set; } = "";
    public int OwendGil { get; set; }
    public double PlayTime { get; set; }
    public string NormalOwnedItemList { get; set; } = "";
    public string ImportantOwendItemList { get; set; } = "";
    public string NormalOwnedItemSortIdList { get; set; } = "";
    public string CurrentArea { get; set; } = "";
    public string CurrentLocation { get; set; } = "";
    public string OwnedTransportationList { get; set; } = "";
    public string OwendCrystalFlags { get; set; } = "";
    /// <summary>Always empty: the options are a text of their own.</summary>
    public string ConfigData { get; set; } = "";
    public string WarehouseItemList { get; set; } = "";
    public string OwnedKeyWaordList { get; set; } = "";
    public string OwnedMagicList { get; set; } = "";
    public string LearnedAbilityList { get; set; } = "";
    public int EscapeCount { get; set; }
    public int BattleCount { get; set; }
    public int WinCount { get; set; }
    public int CorpsSlotIndex { get; set; }
    public int OpenChestCount { get; set; }
    public string OwnedMagicStoneList { get; set; } = "";
    public int Steps { get; set; }
    public int SaveCompleteCount { get; set; }
    public int MonstersKilledCount { get; set; }
    public int TotalGil { get; set; }
    public CheatSettingsData? CheatSettingsData { get; set; }
    public bool IsOpenedGameBoosterWindow { get; set; }
    public int WonderWandIndex { get; set; }
    public int HarrowsteelReliefCount { get; set; }
    public int HarrowsteelEscapeCount { get; set; }
    public bool IsTakeOverHarrowsteelEscapeCount { get; set; }
}
