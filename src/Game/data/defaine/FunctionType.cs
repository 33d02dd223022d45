/*
 * Numbers what a function does, from 1 to 74 with gaps at 39, 67 and 68, and then Convert and Kill
 * far apart. The numbers are this enum's own: Escape is 16 here and 6 in AbilityType, Physical is
 * 2 here and 1 in ForAiType, so a value must be converted by meaning and not by cast.
 */
namespace Vorn.Defaine.Master;

/// <summary>What a function does.</summary>
public enum FunctionType
{
    Recovery = 1, Physical = 2, Magic = 3, PersistenceParameterFixed = 4, PersistenceParameterRange = 5, PersistenceParameterFixedBattle = 6,
    PersistenceParameterRangeBattle = 7, Move = 8, AddCondition = 9, AddConditionMulti = 10, RecoveryCondition = 11, RecoveryConditionMulti = 12,
    Absorption = 13, MagicDuplation = 14, Defend = 15, Escape = 16, Change = 17, Skip = 18, Non = 19, AddEnemy = 20, SingleResistanceAttribute = 21,
    /// <summary>
    /// Non is 19, so a default value of 0 is not Non and matches no name.
    /// </summary>
    MultiResistanceAttribute = 22, Unique = 23, AddAbility = 24, SingleResistanceCondition = 25, MultiResistanceCondition = 26, Fear = 27,
    ScriptExecution = 28, Dispel = 29, MultiPersistenceParameterFixedBattle = 30, MultiPersistenceParameterRangeBattle = 31,
    BaseValueFixedHPRecovery = 32, BaseValueFixedHPMagic = 33, ResultValueFixedHPRecovery = 34, RandoAddCondition = 35, OneDigitHP = 36,
    ChangeMonsterMaster = 37, UserAddCondition = 38, HatchingMysteregg = 40, Targeting = 41, ParameterFixedCoefficientPhysical = 42,
    UserRecoveryCondition = 43, Dark = 44, ChangeSprite = 45, RandomAbility = 46, LearningAbility = 47, UseItemDivideTarget = 48, DifferentRange = 49,
    Scan = 50, ThrowItem = 51, StealItem = 52, ChangeBgm = 53, ContinuousAbility = 54, Terrain = 55, SelectHp = 56, UserSelectHp = 57, Return = 58,
    Impresonation = 59, AddStatusUp = 60, CommandChange = 61, AddEquipAbility = 62, AddConditionMultiEx = 63, TradeCondition = 64, RecoveryEx = 65,
    AddConditionRandam = 66, MagicAbsorption = 69, AddEnemyEx = 70, ContinuousAbilityAct = 71, DeformationEnemy = 72, DeformationEnemyMode = 73,
    Selecting = 74, Convert = 201, Kill = 301,
}
