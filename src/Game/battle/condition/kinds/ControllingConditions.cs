/*
 * Binds a party member and a monster to each other. EnemyManipulateConditionFunction sits on the
 * monster and ManipulateConditionFunction on the member who directs it; each watches the other
 * unit in Update and drops its own row when the bond fails. Each Remove also takes the partner's
 * row out of the partner's condition list, so ending one side ends both. CatchConditionFunction
 * stands apart and only records the caged monster on its owner.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>A monster does what a member of the party tells it.</summary>
public sealed partial class EnemyManipulateConditionFunction : BattleConditionFunction
{
    /// <summary>
    /// Checked on the monster and on its master alike, so a sleeping master loses control just as a
    /// sleeping monster does.
    /// </summary>
    static readonly ConditionType[] CancelConditions =
    [
        ConditionType.Confusion,
        ConditionType.Sleep,
        ConditionType.Bersak,
        ConditionType.UnableFight,
        ConditionType.Withdraw,
        ConditionType.Withdrawal,
        ConditionType.Dejong,
        ConditionType.Escape,
        ConditionType.Mineralization,
        ConditionType.NoSelect,
        ConditionType.Paralysis,
        ConditionType.Stop,
        ConditionType.SwordThatCutsIron,
        ConditionType.Zombie,
    ];

    BattleUnitData? targetUnitData;
    /// <summary>
    /// True while this condition itself holds a block on the monster's acts.
    /// </summary>
    bool isStopAct;

    protected override void Start()
    {
        // The master must be known to the unit before the start; with null, the first Update drops
        // the row.
        targetUnitData = BattleUnitData.ManipulatedUnitData;
        SetActNotPossible(true);
        TurnRound(true);
        if (targetUnitData != null && ConditionUtility.First(ConditionType.Manipulate) is { } controls)
            targetUnitData.BattleUnitDataInfo.Parameter!.CurrentConditionList.Add(controls);
        BattleUnitData.SetManipulate(true);
        targetUnitData?.SetActManipulate(true);
    }

    /// <summary>It ends when one of the two can't go on.</summary>
    protected override void Update()
    {
        if (targetUnitData is null || Fails(targetUnitData) || Fails(BattleUnitData))
            DropRow();
    }

    static bool Fails(BattleUnitData unit) =>
        BattleUtility.CheckHaveCondition(unit.BattleUnitDataInfo.Parameter!.ConfirmedConditionList(), CancelConditions);

    /// <summary>So many blows wake it up; none where the row names no number.</summary>
    public override void ActEndTargetedUpdate()
    {
        // With an UntilValue of 3 the third blow lifts the block, counting blows on the way if
        // they are more. isStopAct is false afterwards, so further blows do nothing here. The
        // control itself goes on.
        if (isStopAct && Condition.UntilValue > 0 && Math.Max(NumberOfExecutions, ExecutionsOnTheWay) >= Condition.UntilValue)
            SetActNotPossible(false);
    }

    /// <summary>Counters of other conditions remain, so whoever sleeps goes on sleeping.</summary>
    public override void Remove()
    {
        // A monster that is still confused has to stay turned round, for confusion turned it too.
        TurnRound(Has(ConditionType.Confusion));
        if (targetUnitData != null && ConditionUtility.First(ConditionType.Manipulate) is { } controls)
            targetUnitData.BattleUnitDataInfo.Parameter!.CurrentConditionList.Remove(controls);
        BattleUnitData.SetManipulate(false);
        BattleUnitData.SetManipulateRemoved(true);
        if (targetUnitData != null && !BattleUtility.IsActReady(targetUnitData))
            targetUnitData.SetActManipulate(false); // only an order that still waits comes to nothing
        // Skipped when blows have already lifted the block, so it isn't given back twice.
        if (isStopAct)
            SetActNotPossible(false);
    }

    /// <summary>
    /// Sets the unit's block and the note of it in one step, so that the two can't drift apart.
    /// </summary>
    void SetActNotPossible(bool value) => BattleUnitData.SetActNotPossible(isStopAct = value);
}

/// <summary>Directs a monster.</summary>
public sealed partial class ManipulateConditionFunction : BattleConditionFunction
{
    BattleUnitData? targetUnitData;

    protected override void Start()
    {
        targetUnitData = BattleUnitData.BattleUnitDataInfo.TargetedUnitDatas?.FirstOrDefault();
        Remember(targetUnitData);
    }

    void Remember(BattleUnitData? target)
    {
        // Only a unit with owned character data keeps the bond there; a null target writes monster
        // id 0.
        if (BattleUnitData.GetOwnedCharacterData() is not { } owner)
            return;
        (owner.ManipulateMonsterId, owner.ManipulateMonsterPositionId) = (
            target?.GetMonster()?.Id ?? 0,
            BattleUtility.GetCharacterId(target?.BattleUnitDataInfo.Parameter)
        );
    }

    protected override void Update()
    {
        // A target that was never found, has been removed or can't be targeted any more ends the
        // control.
        if (targetUnitData is null or { IsRemove: true } || BattleUtility.IsNotTargeting(targetUnitData))
            DropRow();
    }

    public override void Remove()
    {
        Remember(null);
        if (targetUnitData != null)
        {
            BattleProgressATB?.ChangeATBGaugeByUnitData(targetUnitData, 0);
            var conditions = targetUnitData.BattleUnitDataInfo.Parameter!.CurrentConditionList;
            // FindIndex gives -1 when the row is already gone, as when the monster's side ended
            // first; then nothing is removed.
            if (conditions.FindIndex(c => c.Id == Rows.Condition.herded) is >= 0 and var index)
                conditions.RemoveAt(index);
        }
        // A member who is using the Quick field keeps his place in the battle progress.
        if (
            BattleUnitData is BattlePlayerData member
            && !Battle.BattleFieldConditionController.IsUser(FieldConditionType.Quick, BattleUnitData)
        )
            Battle.BattleProgress.Remove(member);
    }
}

/// <summary>Keeps a monster in a cage.</summary>
public sealed partial class CatchConditionFunction : BattleConditionFunction
{
    /// <summary>
    /// Stored when the monster can't be found; it must not be 0, because 0 stands for an empty
    /// cage.
    /// </summary>
    const int unknown = 1;

    protected override void Start()
    {
        // The pattern lets only an empty cage be filled, so a second catch doesn't replace the
        // first monster.
        if (BattleUnitData.GetOwnedCharacterData() is { OwnedMonsterId: 0 } owner)
            owner.OwnedMonsterId = BattleUnitData.BattleUnitDataInfo.TargetedUnitDatas?.FirstOrDefault()?.GetMonster()?.Id ?? unknown;
    }

    public override void Remove()
    {
        if (BattleUnitData.GetOwnedCharacterData() is { } owner)
            owner.OwnedMonsterId = 0;
    }
}
