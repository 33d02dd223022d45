/*
 * Changes HP as time passes: poison takes it and regeneration gives it in steps, slip drains it
 * steadily. Each Update counts time up to a cycle, unless isTimeStop or another condition holds it
 * back. With a running gauge (IsATB) poison and regeneration have cycles that depend on the unit;
 * in rounds these are 0, so each Update that isn't held back takes effect, and IsEnd waits for the
 * number shown.
 */
using Engine;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>A condition that wears its bearer down, but not while he is out of reach.</summary>
public interface IWearing
{
    bool isTimeStop { set; }
}

/// <summary>Takes a part of the strength again and again.</summary>
public sealed partial class PoisonConditionFunction : SignConditionFunction, IWearing
{
    float progressCount,
        progressGenerateValue;
    partial ViewDamageEntity? viewDamageEntity { get; set; }
    public bool isTimeStop { get; set; }

    protected override void Start()
    {
        SetCycle();
        base.Start();
        Animation?.AnimDying(true);
    }

    public override void Remove()
    {
        base.Remove();
        Animation?.AnimDying(false);
    }

    void SetCycle() =>
        (progressCount, progressGenerateValue) = (0, IsATB ? BattleUtility.CalcATBProgressCycleForVital(BattleUnitData, false) : 0);

    protected override void Update()
    {
        // While he is held back the time isn't even counted, so the cycle goes on afterwards where
        // it stopped.
        if (isTimeStop || Has(ConditionType.Stop) || (progressCount += BattleUtility.GetTime()) < progressGenerateValue)
            return;
        // Takes at least 1, however small the share comes out.
        viewDamageEntity = ChangeHp(-Math.Max(1, GetRateValue(1, Parameter.CurrentHP, Parameter.ConfirmedMaxHp())));
        if (IsATB)
            Battle.BattleConditionController.ShowForAWhile(UiMessageConstants.BATTLE_POISON_CONTINUOUS_DAMAGE);
        SetCycle();
    }

    /// <summary>Where turns are taken in rounds, everybody waits and sees what it takes; otherwise the fight goes on below the number.</summary>
    public override bool IsEnd() => IsATB || viewDamageEntity is null;
}

/// <summary>Strength comes back, the sooner the better one knows magic.</summary>
public sealed partial class RegenerationConditionFunction : BattleConditionFunction
{
    /// <summary>
    /// The first is the length of a full cycle, the second what is left of the present one.
    /// </summary>
    int initRegeneGenerateCount,
        regeneGenerateCount;
    float progressTime;
    partial ViewDamageEntity? viewDamageEnitty { get; set; }
    public bool isTimeStop { get; set; }

    /// <summary>
    /// Each point of magic shortens the cycle by one count.
    /// </summary>
    int HealCycle => IsATB ? (int)BattleConstants.BaseHealCycleValue - Parameter.ConfirmedMagic() : 0;

    protected override void Start() => initRegeneGenerateCount = regeneGenerateCount = HealCycle;

    protected override void Update()
    {
        if (isTimeStop || Has(ConditionType.UnableFight) || Has(ConditionType.Stop))
            return;
        // A shorter cycle works at once, a longer one from the next round: with 50 left, a new
        // cycle of 40 cuts it to 40, but one of 70 leaves the 50.
        if (HealCycle is var cycle && cycle != initRegeneGenerateCount)
            (initRegeneGenerateCount, regeneGenerateCount) = (cycle, Math.Min(regeneGenerateCount, cycle));
        if (IsATB)
        {
            if ((progressTime += BattleUtility.GetTime()) < BattleConstants.RegeneGenerateCycle)
                return;
            // Subtracted and not set to 0, so that time beyond the tick isn't lost.
            progressTime -= BattleConstants.RegeneGenerateCycle;
            if (--regeneGenerateCount > 0)
                return;
            regeneGenerateCount = initRegeneGenerateCount;
        }
        int level = Parameter.ConfirmedLevel();
        // Members heal by level times vitality, others by level squared. A monster of level 20
        // gets 400 / 16 = 25, one of level 3 gets 0, as the fraction is cut off.
        viewDamageEnitty = ChangeHp(level * (Parameter is PlayerCharacterParameter ? Parameter.ConfirmedVitality() : level) / 16);
    }

    public override bool IsEnd() => IsATB || viewDamageEnitty is null;
}

/// <summary>Strength runs out without a pause, and without a number.</summary>
public sealed partial class SlipConditionFunction : BattleConditionFunction, IWearing
{
    float progressDamage;
    public bool isTimeStop { get; set; }

    protected override void Update()
    {
        // Below a whole point nothing is taken yet; the part is kept for the next Update.
        if (isTimeStop || (progressDamage += Clock.Delta * Condition.DamageNumber * Battle.ATBSpeed) < 1)
            return;
        Parameter.CurrentHP -= (int)progressDamage;
        // Only the whole points go: of 2.7, HP loses 2 and 0.7 stays.
        progressDamage -= (int)progressDamage;
    }
}
