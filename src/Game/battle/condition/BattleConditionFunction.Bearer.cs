using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Battle;

// What conditions do with their bearer.
partial class BattleConditionFunction
{
    protected static BattleActData? StagedAct => Battle.BattleActExection.inStagingBattleActData;
    protected static bool IsATB => SystemConfig.Instance.BattleType == BattleType.ATB;

    /// <summary>He lies there, or is of stone.</summary>
    protected bool IsDown =>
        BattleUnitData.HasCondition(ConditionType.UnableFight) || BattleUnitData.HasCondition(ConditionType.Mineralization);
    protected bool IsFrontCorps => BattleUtility.GetCorpsId(BattleUnitData) == Defaine.User.CorpsId.Front;

    /// <summary>He waits from the beginning.</summary>
    protected void EmptyGauge() => BattleProgressATB?.ChangeATBGaugeByUnitData(BattleUnitData, 0);

    /// <summary>Somebody else decides what he does.</summary>
    protected void SetAct(ActSelect strategy) => BattleUnitData.BattleUnitDataInfo.ActSelectController?.SetAct(strategy, false);

    protected void SetDefaultAct() => BattleUnitData.BattleUnitDataInfo.ActSelectController?.SetDafaultAct();

    /// <summary>The spell that he was preparing is lost.</summary>
    protected void DropChant()
    {
        if (BattleUnitData is BattlePlayerData)
            BattleProgressATB?.RemoveChantData(BattleUnitData);
    }

    /// <summary>He does this to himself, before all others.</summary>
    protected void ActAtOnce(int abilityId)
    {
        if (Data.Master.MasterManager.GetData<Data.Master.Ability>(abilityId) is not { } ability)
            return;
        Battle.BattleActExection.SetBattleActData(
            new BattleActData(BattleUnitData, [BattleUnitData], null, [ability], BattleActData.ActType.Interrupt)
        );
    }

    /// <summary>Takes HP, or gives them, and shows how many.</summary>
    protected ViewDamageEntity? ChangeHp(int amount)
    {
        Parameter.CurrentHP += amount;
        return BattleUtility.CreateDamageView(BattleUnitData, Math.Abs(amount), amount > 0, false);
    }

    // His figure.
    static readonly Engine.Prop stoneLine = "_StoneLine";

    /// <summary>So much of him, from the feet up, is stone.</summary>
    protected void SetStone(float part) => Figure?.characterSR.SetFloat(stoneLine, part);

    protected void Pose(SpriteEntityState state) => Animation?.GetAnimator()?.ChangeState(state);

    protected void StandIdle()
    {
        BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
        BattleUnitData.ChangeAnimState(AnimState.Idle);
    }

    /// <summary>A monster looks at its own side, as this title wants it.</summary>
    protected void TurnRound(bool isTurned)
    {
        if (Figure is not { characterSR.Node: var body, shadow.Node: var shadow })
            return;
        if (isTurned)
            ConditionFunctionProcessingManagement.currentProvider.StartConfusionProcess(BattleUnitData, body, shadow);
        else
            ConditionFunctionProcessingManagement.currentProvider.EndConfusionProcess(BattleUnitData, body, shadow);
    }

    protected void SetSeen(bool isSeen) => Figure?.characterSR.Node.Active = isSeen;

    /// <summary>He looks as his conditions want it.</summary>
    protected void ChangeMotions(ConditionType type) => Figure?.ChangeMotionListFromCondition(Parameter.CurrentConditionList, type);
}
