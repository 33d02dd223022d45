/*
 * Counts down over the bearer's head and interrupts with UnableFight when nothing is left. Start
 * fixes the length of a step and the first number; each Update then adjusts the number for haste
 * and slowness, adds the frame's time, takes off a step when it is due and redraws the number.
 */
using Engine;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>A number over its bearer's head counts down; at the end he falls.</summary>
public sealed partial class DoomConditionFunctionQelt : BattleConditionFunction
{
    /// <summary>Seconds for each step, by the speed that the player has chosen.</summary>
    static readonly float[] CountDecreaseCycles = [8 / 3f, 2, 4 / 3f, 1, 0.8f];

    partial DoomCountEntity? doomCountEntityView { get; set; }
    float progressTimer, cycleValue;
    int remainingDoomCount;
    bool isPrevHeist, isPrevSlow, isDead;

    protected override void Start()
    {
        // Read once, so a later change of the setting doesn't reach this countdown. The clamp
        // keeps odd settings in the table: -1 gives 8/3 seconds, 9 gives 0.8.
        cycleValue = CountDecreaseCycles[Math.Clamp(UserDataManager.Instance.Config.BattleSpeed, 0, CountDecreaseCycles.Length - 1)];
        remainingDoomCount = Condition.UntilValue;
        if (Figure is { } figure) doomCountEntityView = AssetSet.Get<Template>(BattleConstants.DamageGroupDamage, BattleConstants.DoomCountAssetName)?.Copy(figure.Node).Get<DoomCountEntity>();
    }
    public override void Remove() => doomCountEntityView?.DestroyView();
    public override void SetEffectView(bool isActive) => doomCountEntityView?.Node.Active = isActive;

    protected override void Update()
    {
        // While he is stopped or turned to stone no time passes, and a change of haste waits too.
        if (isDead || Has(ConditionType.Stop) || Has(ConditionType.Mineralization)) return;
        // The assignment is meant: if he fell in another way, the digits are released once and the
        // count ends for good.
        if (isDead = Has(ConditionType.UnableFight)) { doomCountEntityView?.ReleaseChildSprite(); return; }
        if (Battle.isSpeed) cycleValue = CountDecreaseCycles[0];
        Hurry();
        progressTimer += Clock.Delta;
        // Reaching 0 only shows the 0; the end comes with the following Update.
        if (remainingDoomCount < 1) End();
        else if (progressTimer >= cycleValue)
        {
            progressTimer -= cycleValue;
            remainingDoomCount--;
        }
        doomCountEntityView?.CreateDoomCountView(BattleUnitData, remainingDoomCount);
    }

    /// <summary>Haste leaves half of the count, slowness doubles it, for as long as they last.</summary>
    void Hurry()
    {
        // Whole numbers lose the half: 5 becomes 2 under haste and 4 after it. Slowness makes 5
        // into 10 and then 5 again.
        if (isHeist != isPrevHeist) remainingDoomCount = isHeist ? remainingDoomCount / 2 : remainingDoomCount * 2;
        if (isSlow != isPrevSlow) remainingDoomCount = isSlow ? remainingDoomCount * 2 : remainingDoomCount / 2;
        (isPrevHeist, isPrevSlow) = (isHeist, isSlow);
    }

    void End()
    {
        if (BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f is BersakConditionFunction { IsChangedSkinColor: true })) BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.Bersak);
        Battle.BattleConditionController?.InterruptAddCondition(BattleUnitData, ConditionType.UnableFight);
    }
}
