/*
 * Numbers what a battle allows and shows, one flag to a value. They are not bits: LoseEvent | Auto
 * would be 3, which is NoResultNoSave. 0 has no name.
 */
namespace Vorn.Defaine.Master;

/// <summary>What a battle allows and shows.</summary>
public enum BattleFlagType
{
    LoseEvent = 1,
    Auto = 2,
    NoResultNoSave = 3,
    NoFanfare = 4,
    WhiteFade = 5,
    StopFieldBGM = 6,
    FinalBattle = 7,
    OffAvenger = 8,
    NoSaveItem = 9,
    NoFanfareNoResult = 10,
    NoExp = 11,
    NoGil = 12,
    value = 13,
    NoARBattle = 14,
    CertaintyEscape = 15,
    FanfareWoodwind = 16,
    EventBattle = 17,
    MuteOff = 18,
    OffAutoBattle = 19,
    NotUnableFight = 20,
    AllEnemyAssetRemove = 21,
    UnableFightTreatment = 22,
    EventBattleNoBackTitle = 28,
}
