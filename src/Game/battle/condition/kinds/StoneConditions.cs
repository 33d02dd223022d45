/*
 * Turns a unit to stone, at once or by degrees. SlowlyMineralization counts steps by battle time,
 * colours the figure by their share of the maximum, and at the last one adds the condition
 * Mineralization. The full stone in turn removes the slow one, whose Remove leaves the colour
 * alone while Mineralization is there.
 */
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Of stone. A member stands still; a monster has fallen with it.</summary>
public sealed partial class MineralizationConditionFunctionQelt : HoldingConditionFunction
{
    /// <summary>
    /// Whether he lay like a corpse when the stone came. It is read before Pose changes the figure,
    /// and Remove then lets him stand again.
    /// </summary>
    bool isConfusion;

    protected override void InitConditionEffect() => LoadConditionEffect();

    protected override void Start()
    {
        isConfusion = Animation?.GetStandingState() is StandingState.CorpsFront or StandingState.CorpsBack;
        if (BattleUnitData is BattlePlayerData)
            Hold();
        InitConditionEffect();
        SetStone(1);
        // The fallen keep the pose they have.
        if (!BattleUnitData.HasCondition(ConditionType.UnableFight))
            Pose(SpriteEntityState.Dying);
        BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.SlowlyMineralization);
    }

    public override void Remove()
    {
        base.Remove();
        SetStone(0);
        if (isConfusion)
            BattleUnitData.SetStandingState(StandingState.Wait);
    }
}

/// <summary>Turns to stone from the feet upwards, step by step.</summary>
public sealed partial class SlowlyMineralizationConditionFunction : SignConditionFunction
{
    const string GameConstantKeySlowlyMineralization = "MAX_GRADUAL_PETRIFICATION";

    int stateMineralization = 1;
    float progressCount,
        progressGenerateValue;

    /// <summary>Of several only one goes on; the others have hurried it.</summary>
    bool isDoingFunction;

    static int MaxStateMineralization => GameConstantIntUtility.GetValue1ByKey(GameConstantKeySlowlyMineralization);

    protected override void InitConditionEffect() => LoadConditionEffect();

    protected override void Start()
    {
        // This one can't find itself, as its own flag is still false. If another is running, it
        // pushes that one a step on and stays idle itself: no sign, no count, no colour.
        if (
            BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.Find(f =>
                f is SlowlyMineralizationConditionFunction { isDoingFunction: true }
            )
            is SlowlyMineralizationConditionFunction running
        )
            running.NextStateMineralization();
        else
        {
            isDoingFunction = true;
            SetCycle();
            InitConditionEffect();
        }
    }

    protected override void Update()
    {
        if (isDoingFunction && (progressCount += BattleUtility.GetTime()) >= progressGenerateValue)
            NextStateMineralization();
    }

    /// <summary>
    /// Worked out anew for each step, so a change in the unit counts from the next one.
    /// </summary>
    void SetCycle() => (progressCount, progressGenerateValue) = (0, BattleUtility.CalcATBProgressCycleForVital(BattleUnitData, true));

    void NextStateMineralization()
    {
        // With a maximum of 4 the figure would show 1/4 at first, then 2/4 and 3/4, and with 4/4
        // become stone.
        stateMineralization = Math.Min(stateMineralization + 1, MaxStateMineralization);
        SetCycle();
        // The count goes on at the maximum, so without the second check each further cycle would
        // add the condition again.
        if (stateMineralization == MaxStateMineralization && !Has(ConditionType.Mineralization))
            Battle.BattleConditionController.InterruptAddCondition(BattleUnitData, ConditionType.Mineralization);
    }

    /// <summary>How far the stone has come.</summary>
    protected override void EntityUpdate()
    {
        base.EntityUpdate();
        if (isDoingFunction)
            SetStone((float)stateMineralization / MaxStateMineralization);
    }

    public override void Remove()
    {
        // An idle one must not take away the sign and colour of the one that runs.
        if (!isDoingFunction)
            return;
        base.Remove();
        if (!Has(ConditionType.Mineralization))
            SetStone(0);
    }
}
