/*
 * Gives access to the act being staged and answers questions about it; with nothing staged the
 * target count is 0 and the all-target test is false. Replacing the staged act does not touch
 * actFunction, so OverrideActFunction has to follow OverrideInStagingBattleActData if the function
 * is to match.
 */
using Vorn.Battle.Function;
using Vorn.Defaine;

namespace Vorn.Battle;

partial class BattleActExection
{
    /// <summary>What the undead do in place of anything but a blow.</summary>
    public IReadOnlyDictionary<BattleUnitData, BattleActData> ReserveBattleActData => reserveBattleActData;

    /// <summary>
    /// An act must be staged before this call, because the function is built from it.
    /// </summary>
    public ActFunctionBase OverrideActFunction() => actFunction = ParameterActFunctionManagment.CreateActFunction(inStagingBattleActData!);

    public void OverrideInStagingBattleActData(BattleActData act) => inStagingBattleActData = act;

    public int GetStagingTarget() => inStagingBattleActData?.TargetUnitDatas.Length ?? 0;

    public bool IsStagingAllTargetType() =>
        inStagingBattleActData?.CurrentTargetType
            is BattleActData.TargetType.AllMember
                or BattleActData.TargetType.AllEnemy
                or BattleActData.TargetType.All;

    /// <summary>
    /// True with nothing staged as well, since the pattern rules out just an act that is a counter.
    /// </summary>
    public bool IsActivateCounterOrFinalAttack() => inStagingBattleActData is not { isCounter: true };

    public bool IsEquipTwoSameWeapon()
    {
        var worn = inStagingBattleActData?.AttackUnitData?.GetOwnedCharacterData()?.EquipmentData;
        return worn?.GetValueOrDefault(EquipSlotType.Slot1)?.Id == worn?.GetValueOrDefault(EquipSlotType.Slot2)?.Id;
    }
}
