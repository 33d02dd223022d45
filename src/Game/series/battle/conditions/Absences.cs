/*
 * Conditions that keep a unit from acting while they last. Those built on AbsentConditionFunction
 * share its Remove, which releases the unit, destroys the effect and empties the gauge; derived
 * types change how the unit looks in Start and undo it after the base Remove.
 * StopAndDamageConditionFunction stands apart: it blocks acts itself, holds the figure beside its
 * captor and moves HP from one to the other in cycles.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>Neither here nor gone. Whoever comes back waits from the beginning.</summary>
public abstract partial class AbsentConditionFunction : HoldingConditionFunction
{
    /// <summary>It counts as beaten for so long.</summary>
    protected void CountAsBeaten()
    {
        // Player units and enemies without monster data are passed over, so only a real monster
        // adds experience, gil and a drop.
        if (BattleUnitData is not BattleEnemyData { MonsterMaster: { } monster } enemy)
            return;
        Battle.BattleAddExpPlug.SetExpditionMonsters(monster, enemy.stealGil, enemy.lostGil);
        Battle.BattleItemDropPlug.SetLotMonster(monster);
    }

    public override void Remove()
    {
        Release();
        DestroyEffect();
        EmptyGauge();
    }
}

/// <summary>Out of sight as well.</summary>
public abstract partial class UnseenConditionFunction : AbsentConditionFunction
{
    protected override void Start()
    {
        base.Start();
        SetSeen(false);
    }

    /// <summary>
    /// Must mirror Start: without the second call the unit would be back in the fight but still
    /// hidden.
    /// </summary>
    public override void Remove()
    {
        base.Remove();
        SetSeen(true);
    }
}

public sealed partial class InhaleConditionFunction : UnseenConditionFunction;

public sealed partial class FuryConditionFunction : UnseenConditionFunction;

/// <summary>Sent away.</summary>
public sealed partial class DejongConditionFunction : UnseenConditionFunction
{
    protected override void Start()
    {
        CountAsBeaten();
        base.Start();
    }
}

/// <summary>Cut in two.</summary>
public sealed partial class SwordThatCutsIronConditionFunction : AbsentConditionFunction
{
    protected override void InitConditionEffect() => LoadConditionEffect();

    protected override void Start()
    {
        // A sound id of 0 stands for none. Without a figure the sound is placed at the default
        // position.
        if (MasterManager.GetData<BattleEffectAsset>(Condition.BattleEffectAssetId) is { SeAssetId: not 0 and var sound })
            BattleUtility.PlaySe(sound, BattleUtility.GetSePosition(Figure?.Node.WorldPlace ?? default));
        CountAsBeaten();
        base.Start();
    }
}

/// <summary>Fades away and comes back.</summary>
public sealed partial class NoSelectConditionFunction : AbsentConditionFunction
{
    protected override void Start()
    {
        base.Start();
        BattleUnitData.SetStandingState(StandingState.Escape);
    }

    public override void Remove()
    {
        base.Remove();
        BattleUnitData.SetStandingState(StandingState.Emergence);
    }
}

/// <summary>In a block of ice.</summary>
public sealed partial class FreezeConditionFunction : AbsentConditionFunction
{
    static readonly Prop color1 = "_Color1",
        color2 = "_Color2",
        colorWeight = "_ColorWeight";
    /// <summary>
    /// Channels are written as parts of 255, so 200 becomes about 0.78. Frost has an alpha of 0.
    /// </summary>
    static readonly Color ice = new(40 / 255f, 40 / 255f, 200 / 255f, 1),
        frost = new(226 / 255f, 221 / 255f, 208 / 255f, 0);

    protected override void Start()
    {
        base.Start();
        Figure?.characterSR.SetColor(color1, ice);
        Figure?.characterSR.SetColor(color2, frost);
        Figure?.characterSR.SetFloat(colorWeight, 1);
    }

    public override void Remove()
    {
        base.Remove();
        // Only the weight is taken back, as Start writes both colours again for the next freeze.
        Figure?.characterSR.SetFloat(colorWeight, 0);
    }
}

/// <summary>In somebody's hands, who draws strength from him.</summary>
public sealed partial class StopAndDamageConditionFunction : BattleConditionFunction
{
    const float above = -2,
        behind = 0.1f;

    /// <summary>
    /// Time gathered in this cycle, and the length at which the next drain falls due.
    /// </summary>
    float progressCount,
        progressGenerateValue;
    /// <summary>
    /// Taken from Place and written back to Place, though the figure is moved by WorldPlace
    /// meanwhile. Null if there was no figure at the start, and then Remove moves nothing.
    /// </summary>
    Vector3? startPosition;
    partial ViewDamageEntity? viewDamageEntity { get; set; }

    protected override void Start()
    {
        BattleUnitData.SetActNotPossible(true);
        startPosition = Figure?.Node.Place;
        SetCycle();
    }

    /// <summary>
    /// The length is worked out anew for each cycle, so a change in what it depends on counts from
    /// the next drain.
    /// </summary>
    void SetCycle() => (progressCount, progressGenerateValue) = (0, BattleUtility.CalcATBProgressCycleForVital(BattleUnitData, true));

    /// <summary>He hangs on the side to which his captor looks.</summary>
    protected override void EntityUpdate()
    {
        if (Figure is not { } held || TargetedUnit?.BattleUnitDataInfo.BattleSpriteEntity is not { } captor)
            return;
        Vector2 own = held.characterSR.bounds,
            other = captor.characterSR.bounds;
        // With a captor 4 wide and a held unit 2 wide the distance is 4 / 2 - 2 / 8 = 1.75, made
        // negative when the captor looks left.
        float side = (TargetedUnit.currentDirection == BattleUnitData.SideAttackDirection.Left ? -1 : 1) * (other.X / 2 - own.X / 8);
        // For a captor 5 high and a held unit 3 high the lift is 5 - 1.5 - 2 = 1.5. It is set at
        // each update, so the held unit follows a captor who moves.
        held.Node.WorldPlace = captor.Node.WorldPlace + new Vector3(side, other.Y - own.Y / 2 + above, behind);
    }

    protected override void Update()
    {
        if ((progressCount += BattleUtility.GetTime()) < progressGenerateValue)
            return;
        // At least 1, so a drain still takes something when the rate comes to 0.
        int amount = Math.Max(1, GetRateValue(1, Parameter.CurrentHP, Parameter.ConfirmedMaxHp()));
        viewDamageEntity = ChangeHp(-amount);
        if (TargetedUnit is { } captor)
        {
            // The captor gains the same amount that is taken here; with no captor the held unit
            // still loses it.
            captor.BattleUnitDataInfo.Parameter!.CurrentHP += amount;
            BattleUtility.CreateDamageView(captor, amount, true, false);
        }
        SetCycle();
    }

    public override bool IsEnd() => viewDamageEntity is null;

    public override void Remove()
    {
        BattleUnitData.SetActNotPossible(false);
        if (startPosition is { } place)
            Figure?.Node.Place = place;
    }
}
