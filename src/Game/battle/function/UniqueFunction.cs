using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>An effect that the title reckons by the key of the ability or item; so far what healing does outside battle.</summary>
public sealed class UniqueFunction : FunctionBase
{
    Healing healing;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        healing = Healing.Of(attack, target, ability, item, TargetSum > 1) ?? default;
        bool restoresHp = healing.Hp > 0 && target.CurrentHP < target.ConfirmedMaxHp(), restoresMp = healing.Mp > 0 && target.CurrentMP < target.ConfirmedMaxMp();
        var type = healing.Cured is { Count: > 0 } ? HitType.RecoveryCondition
            : target.CurrentConditionList.Exists(c => c.ConditionType == (int)ConditionType.Zombie) && healing.Hp > 0 ? HitType.Miss
            : restoresHp || restoresMp && healing.Hp > 0 ? HitType.Recovery
            : restoresMp ? HitType.MPRecovery
            : WorksBeside(ability, item) ? HitType.Hit : HitType.Miss;
        calcResult.SetStatus(healing.Hp > 0 ? healing.Hp : healing.Mp, type, 0, healing.Cured, true);
    }

    /// <summary>Where there is nothing to heal, the second function of the group may still find something to cure, or to give.</summary>
    bool WorksBeside(Ability? ability, OwnedItemData? item)
    {
        if (MasterManager.GetData<FunctionGroup>(ability?.MenuFunctionGroupId ?? item?.MenuFunctionGroupId ?? 0)?.Second is not { Function: { } second } use) return false;
        if ((FunctionType)second.TypeId is not (FunctionType.AddCondition or FunctionType.RecoveryCondition or FunctionType.RecoveryConditionMulti)) return false;
        var beside = ParameterActFunctionManagment.GetIFunction((FunctionType)second.TypeId, use.Value1, use.Value2, use.Value3, BattleActData.TargetType.SingleMember)!;
        beside.MainCalc(attack, target, ability, item);
        return beside.GetCalcResult().HitType == HitType.Hit;
    }

    public override void UpdateParameter()
    {
        if (calcResult.HitType == HitType.Miss) return;
        foreach (var condition in calcResult.Conditions) target.CurrentConditionList.Remove(condition);
        target.CurrentHP += healing.Hp;
        target.CurrentMP += healing.Mp;
    }
}
