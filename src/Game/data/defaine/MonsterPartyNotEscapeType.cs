/*
 * Numbered implicitly from 0, so an unset value reads as Non.
 */
namespace Vorn.Defaine.Master;

/// <summary>Who cannot flee.</summary>
public enum MonsterPartyNotEscapeType
{
    Non,
    All,
    AllRedrawing,
    Player,
    Enemy,
    EnemyRedrawing,
}
