/*
 * Opens the state of the battle to readers. IsNonActController holds when the act of every player
 * unit is an ActSelectNon: a unit without a select controller makes it false, while an empty party
 * makes it true.
 */
using Vorn.Defaine.Master;

namespace Vorn.Battle;

partial class BattlePlugManager
{
    public BattleExtraDescController BattleExtraDescController { get; } = new();

    public MonsterPartyNotEscapeType GetMonsterPartyNotEscapeType() => escapeType;

    /// <summary>Nobody of the party decides anything.</summary>
    public bool IsNonActController() =>
        Array.TrueForAll(GetPlayerUnits(), p => p.BattleUnitDataInfo.ActSelectController?.GetAct() is ActSelectNon);

    public float GetSpeed() => ATBSpeed;

    public bool IsBattle() => isBattle;

    public bool IsArBattle() => isArBattle;

    public bool UseArBackGround() => useArBackGround;
}
