/*
 * Counts down over the bearer's head and ends in UnableFight, or in healing for the undead where
 * the title reverses death. The base class owns the whole course in Start, Update and End and asks
 * virtual members for the first number, the step, the passing time and the pauses. The derived
 * class supplies another step and clock and changes the number itself before it calls the base
 * Update.
 */
using Engine;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>A number over its bearer's head counts down; at the end he falls.</summary>
public partial class DoomConditionFunction : BattleConditionFunction
{
    protected const float CountDecreaseCycle = 2;

    partial DoomCountEntity? doomCountEntityView { get; set; }
    float progressTimer;
    bool isDead;
    protected int remainingDoomCount;

    /// <summary>Where it begins, how long a step takes now, and how much time has passed.</summary>
    protected virtual int FirstCount => Condition.UntilValue;
    /// <summary>
    /// A step takes 1 second under haste and 4 under slowness; haste wins if both are there. It is
    /// asked at each Update, so a change also counts for a step already begun.
    /// </summary>
    protected virtual float Cycle =>
        isHeist ? CountDecreaseCycle / 2
        : isSlow ? CountDecreaseCycle * 2
        : CountDecreaseCycle;
    protected virtual float CountDownTime => BattleUtility.GetTime();
    protected virtual bool IsPaused => Has(ConditionType.Stop) || Has(ConditionType.Mineralization);

    protected override void Start()
    {
        remainingDoomCount = FirstCount;
        // Without a figure the number isn't shown, but it runs down all the same.
        if (Figure is { } figure)
            doomCountEntityView = AssetSet
                .Get<Template>(BattleConstants.DamageGroupDamage, BattleConstants.DoomCountAssetName)
                ?.Copy(figure.Node)
                .Get<DoomCountEntity>();
    }

    public override void Remove() => doomCountEntityView?.DestroyView();

    public override void SetEffectView(bool isActive) => doomCountEntityView?.Node.Active = isActive;

    protected override void Update()
    {
        if (isDead || IsPaused)
            return;
        // Falling in another way ends the count for good: isDead stays true, and the digits are
        // released only once.
        if (isDead = Has(ConditionType.UnableFight))
        {
            doomCountEntityView?.ReleaseChildSprite();
            return;
        }
        progressTimer += CountDownTime;
        // The step that reaches 0 is still drawn, and End follows at the next Update.
        if (remainingDoomCount < 1)
            End();
        else if (Cycle is var cycle && progressTimer >= cycle)
        {
            progressTimer -= cycle;
            remainingDoomCount--;
        }
        doomCountEntityView?.CreateDoomCountView(BattleUnitData, remainingDoomCount);
    }

    void End()
    {
        // Here the maximum HP goes to ChangeHp and the doom conditions are removed, so the bearer
        // doesn't fall.
        if (BattleProviderManager.GetSerialBattleUtility().IsDeathReversedForUndead && Parameter.IsUndead())
        {
            ChangeHp(Parameter.ConfirmedMaxHp());
            BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType);
            return;
        }
        if (
            BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f is BersakConditionFunction { IsChangedSkinColor: true })
        )
            BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.Bersak);
        // Felling goes through the controller as an interrupt, after a bersak that changed the
        // skin has been taken away.
        Battle.BattleConditionController.InterruptAddCondition(BattleUnitData, ConditionType.UnableFight);
    }
}

/// <summary>In this title the player's speed sets the pace; haste leaves half of the count, slowness doubles it, for as long as they last.</summary>
public sealed partial class DoomConditionFunctionQelt : DoomConditionFunction
{
    static readonly float[] CountDecreaseCycles = [8 / 3f, CountDecreaseCycle, 4 / 3f, 1, 0.8f];
    bool isPrevHeist,
        isPrevSlow;

    /// <summary>
    /// Haste and slowness are left out here because Update already puts them into the number; using
    /// both would count them twice.
    /// </summary>
    protected override float Cycle =>
        CountDecreaseCycles[
            Battle.isSpeed ? 0 : Math.Clamp(UserDataManager.Instance.Config.BattleSpeed, 0, CountDecreaseCycles.Length - 1)
        ];
    protected override float CountDownTime => Clock.Delta;

    protected override void Update()
    {
        // Only a change alters the number: 7 becomes 3 when haste comes and 6 when it goes. This
        // stands before the base call, so it happens even while the count is paused.
        if (isHeist != isPrevHeist)
            remainingDoomCount = isHeist ? remainingDoomCount / 2 : remainingDoomCount * 2;
        if (isSlow != isPrevSlow)
            remainingDoomCount = isSlow ? remainingDoomCount * 2 : remainingDoomCount / 2;
        (isPrevHeist, isPrevSlow) = (isHeist, isSlow);
        base.Update();
    }
}
