using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>The target guards itself.</summary>
public sealed class BattleFunction15 : BattleBaseFunction
{
    public override void FixedTarget() => TargetFunction.CommonExtractTarget(battleActData);

    public override void HitCalc() => Fix();

    public override void UpdateParameter()
    {
        foreach (var target in Targets)
            Brace(target);
    }

    /// <summary>Once is enough.</summary>
    public static void Brace(BattleUnitData unit)
    {
        var conditions = unit.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        if (ConditionUtility.First(ConditionType.Defend) is { } guarding && !conditions.Contains(guarding))
            conditions.Add(guarding);
    }
}

/// <summary>Members go to the other row: one, or the whole party.</summary>
public sealed class BattleFunction17 : BattleBaseFunction, IViewEntityFunction
{
    public override void HitCalc() => Fix();

    public override void UpdateParameter()
    {
        bool isSingle = battleActData.CurrentTargetType is BattleActData.TargetType.Self or BattleActData.TargetType.SingleMember;
        var moving = isSingle ? Targets.Take(1).ToArray() : Targets;
        foreach (var target in moving)
            ChangeRow((target as BattlePlayerData)?.corps);
        if (isSingle)
            return;
        foreach (var place in Battle.InstantiateManager?.battlePlayerInstanceData?.corpsList ?? [])
            if (!Array.Exists(moving, t => t.GetOwnedCharacterData()?.Id == place.CharacterId))
                ChangeRow(place);
    }

    static void ChangeRow(Corps? place)
    {
        if (place != null)
            place.Id = BattleUtility.GetChangeCorpsId(place.Id);
    }

    public void ViewEntity()
    {
        foreach (var target in Targets)
            if ((target as BattlePlayerData)?.corps is { } place)
                target.SetStandingState(place.Id == CorpsId.Front ? StandingState.CorpsFront : StandingState.CorpsBack);
    }

    public bool IsFunctionEnd()
    {
        foreach (var target in Targets)
            if (target.GetAnimStateController()?.GetStandingState() is not (null or StandingState.Idle))
                return false;
        foreach (var target in Targets)
        {
            target.ChangeAnimState(AnimState.Idle);
            target.SetIdleAnimState(IdleAnimState.Idle);
        }
        return true;
    }
}
