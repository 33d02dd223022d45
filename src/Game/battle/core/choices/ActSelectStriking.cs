/*
 * Chooses a random target and submits a plain fight act without asking anyone, once on Init and
 * again on each normal turn. Subclasses supply the side to strike through Targets and may hold a
 * strike back or prepare it by overriding Strike.
 */
namespace Vorn.Battle;

/// <summary>Only strikes, and does that by itself, whenever it can.</summary>
public abstract class ActSelectStriking : ActSelect
{
    public override void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo)
    {
        base.Init(battleUnitData, battleStatusControlInfo);
        // Comes after base.Init because striking needs the unit and the battle state; OverWriting
        // sets this act apart from those of normal turns.
        Strike(BattleActData.ActType.OverWriting);
    }

    public override void ActSelectNormal() => Strike(BattleActData.ActType.Normal);

    /// <summary>Whom it goes for.</summary>
    protected abstract BattleUnitData[] Targets { get; }
    protected bool IsMember => BattleUnitData is BattlePlayerData;

    protected virtual void Strike(BattleActData.ActType actType) => SetActData(Aim(actType));

    /// <summary>
    /// Null when no target can be drawn.
    /// </summary>
    protected BattleActData? Aim(BattleActData.ActType actType) =>
        BattleUtility.GetRandomAttackTargetDecision(Targets) is { } target
            ? BattleProvider.CreateFightActData(BattleUnitData, target, actType)
            : null;
}

/// <summary>The furious strike and do nothing else.</summary>
public sealed class ActSelectBersak : ActSelectStriking
{
    protected override BattleUnitData[] Targets =>
        IsMember ? BattleStatusControlInfo.BattleEnemyDatas : BattleStatusControlInfo.BattlePlayerDatas;

    protected override void Strike(BattleActData.ActType actType)
    {
        // With ATB the gauge must be full, which holds for the strike from Init too; any other
        // progress lets it through at once.
        if (BattlePlugManager.Instance.BattleProgress is not BattleProgressATB time || time.IsMaxATBgage(BattleUnitData))
            base.Strike(actType);
    }

    public override bool IsCounterAction() => true;
}

/// <summary>The undead strike at their own.</summary>
public sealed class ActSelectZombie : ActSelectStriking
{
    protected override BattleUnitData[] Targets =>
        IsMember ? BattleStatusControlInfo.BattlePlayerDatas : BattleStatusControlInfo.BattleEnemyDatas;

    protected override void Strike(BattleActData.ActType actType)
    {
        if (Aim(actType) is not { } act)
            return;
        // The very act that is submitted gets reserved first; without a target neither happens.
        BattlePlugManager.Instance.BattleActExection.SetReserveBattleActData(act);
        SetActData(act);
    }
}
