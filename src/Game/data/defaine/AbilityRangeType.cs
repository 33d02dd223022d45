/*
 * Numbers whom an ability may reach; the written values leap from 9 to 12, so position in the list
 * does not give the number.
 */
namespace Vorn.Defaine.Master;

/// <summary>Whom an ability may reach.</summary>
public enum AbilityRangeType
{
    Non = 0,
    SingleMember = 1,
    AllMember = 2,
    SingleEnemy = 3,
    AllEnemy = 4,
    Self = 5,
    OneSide = 6,
    OneSideSingle = 7,
    OneSideAll = 8,
    All = 9,
    AllOtherSelf = 12,
    RandomEnemy = 13,
    EnemySide = 14,
    RouletteOfDeath = 15,
    AllEnemyBySide = 16,
    AllTargetOtherSelf = 17,
    TargetFemaleOnly = 18,
    TargetMaleOnly = 19,
}
