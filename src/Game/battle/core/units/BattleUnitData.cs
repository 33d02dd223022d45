/*
 * Holds what members of the party and monsters share in battle: flags and counters that other
 * battle code sets, and the way to the figure on the screen. Strength, conditions and the sprite
 * entity live in BattleUnitDataInfo, and the methods here read them from there. Whether a unit can
 * act hangs on a counter of reasons, not on one flag. Calls for animation go through
 * GetAnimStateController and come to nothing while there is no figure.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>One who fights: a member of the party or a monster.</summary>
public abstract partial class BattleUnitData
{
    public enum UnitPositionType
    {
        Right,
        Left,
        Center,
    }

    public enum SideAttackDirection
    {
        Right,
        Left,
        NoSideAttack,
    }

    /// <summary>
    /// The flag in a monster's flag group that makes SetReactionDamageType leave its figure alone.
    /// </summary>
    const int standsHits = 20;

    static readonly ConditionType[] ConfusinConditions = [ConditionType.Confusion, ConditionType.Temptation];

    /// <summary>
    /// Counts the reasons that hold the unit back at this moment; it can act only at 0, and
    /// SetActNotPossible keeps it from going below.
    /// </summary>
    int actNotPossibleCounter;

    public BattleUnitDataInfo BattleUnitDataInfo { get; } = new();

    /// <summary>Where it stands when one side is attacked from both.</summary>
    public UnitPositionType currentUnitPositionType { get; set; }
    public SideAttackDirection currentDirection { get; set; } = SideAttackDirection.NoSideAttack;

    /// <summary>Where it will look once the running act is over.</summary>
    public SideAttackDirection waitUpdateDirection { get; set; } = SideAttackDirection.NoSideAttack;

    /// <summary>Conditions that its plain attack has just brought.</summary>
    public List<int> normalAttackAddConditions { get; } = [];
    public bool IsAdditionalCondition { get; set; }

    /// <summary>A monster under the party's control.</summary>
    public bool IsManipulate { get; private set; }
    public bool IsManipulateRemoved { get; private set; }
    public bool IsActManipulate { get; private set; }

    /// <summary>Who controls it.</summary>
    public BattleUnitData? ManipulatedUnitData { get; private set; }

    public bool IsWithdrawaled { get; private set; }

    /// <summary>Taken out of the battle: never a target again.</summary>
    public bool IsRemove { get; private set; }
    public bool IsHistroyCommandView { get; private set; }

    /// <summary>Acts chosen so far while time stands still for the others.</summary>
    public int SelectedCount { get; private set; }
    public int BlinkCopiedCount { get; private set; }
    public bool HadTakenSongCondition { get; private set; }

    /// <summary>Replaces the effect of the next act, once.</summary>
    public int InterruptEffectId { get; private set; }

    /// <summary>How fast its conditions run out.</summary>
    public float timeMagnification { get; private set; } = 1;
    public bool IsForceCounter { get; private set; }
    public bool IsBeforeActable { get; private set; } = true;

    /// <summary>
    /// Null unless a subclass answers: BattlePlayerData overrides this one and BattleEnemyData
    /// overrides GetMonster. Even then the result is null until the property behind it is set.
    /// </summary>
    public virtual OwnedCharacterData? GetOwnedCharacterData() => null;

    public virtual Monster? GetMonster() => null;

    public void SetManipulate(bool value) => IsManipulate = value;

    public void SetManipulateRemoved(bool value) => IsManipulateRemoved = value;

    public void SetActManipulate(bool value) => IsActManipulate = value;

    public void SetManipulatedUnitData(BattleUnitData? unit) => ManipulatedUnitData = unit;

    public void SetIsWithdrawaled(bool value) => IsWithdrawaled = value;

    /// <summary>
    /// Takes no value, unlike the setters around it: it only ever marks the unit as gone.
    /// BattleStatusControlInfo calls it for each monster that leaves the field.
    /// </summary>
    public void SetIsRemove() => IsRemove = true;

    public void SetIsHistroyCommandView(bool value) => IsHistroyCommandView = value;

    public void SetSelectedCount(int count) => SelectedCount = count;

    /// <summary>
    /// Above 0, this also makes a monster's figure turn at the next UpdateLook.
    /// </summary>
    public void SetBlinkCopiedCount(int count) => BlinkCopiedCount = count;

    public void SetHadTakenSongCondition(bool value) => HadTakenSongCondition = value;

    public void SetInterruptEffectId(int effectId) => InterruptEffectId = effectId;

    public void SetTimeMagnification(float factor) => timeMagnification = factor;

    public void SetIsForceCounter(bool value) => IsForceCounter = value;

    public void SetIsBeforeActable(bool value) => IsBeforeActable = value;

    /// <summary>
    /// Sets both directions together, so that no older waiting direction turns the unit round after
    /// its first act.
    /// </summary>
    public void SetInitDirection(SideAttackDirection direction) => currentDirection = waitUpdateDirection = direction;

    public void ClearNormalAttackAddConditions() => normalAttackAddConditions.Clear();

    /// <summary>One more reason, or one less, why it can't act.</summary>
    public void SetActNotPossible(bool isActNot)
    {
        if (isActNot)
        {
            // Each call with true needs its own call with false. Two reasons make 2, the first
            // release leaves 1 and the unit still can't act, the second brings it back to 0.
            actNotPossibleCounter++;
            // A member also leaves the progress with every new reason, even if he was held back
            // before. The release below only lowers the counter and does not enter him again.
            if (this is BattlePlayerData player)
                BattlePlugManager.Instance.BattleProgress.Remove(player);
        }
        else if (actNotPossibleCounter > 0)
            actNotPossibleCounter--;
    }

    /// <summary>
    /// True at 0 only, so one remaining reason is enough to hold the unit back.
    /// </summary>
    public bool IsActable() => actNotPossibleCounter < 1;

    /// <summary>Whatever held it back is forgotten.</summary>
    public void ForceActNot() => actNotPossibleCounter = 0;

    public bool HasCondition(ConditionType type) => ConditionUtility.HasTargetCondition(BattleUnitDataInfo.Parameter, type);

    /// <summary>
    /// Either of the two conditions is enough.
    /// </summary>
    public bool IsConfusion() => Array.Exists(ConfusinConditions, HasCondition);

    /// <summary>The effect that its act shows in place of the ability's own; 0 for that.</summary>
    public int GetEffectId()
    {
        // Reading uses the value up, so ask once per act and keep the answer. With 7 set, the
        // first call returns 7 and the second goes on to the conditions.
        if (InterruptEffectId != 0)
        {
            int once = InterruptEffectId;
            InterruptEffectId = 0;
            return once;
        }
        // The first ChangeEffect in the list wins; later ones are not looked at.
        foreach (var condition in BattleUnitDataInfo.BattleConditionFunction)
            if (condition is ChangeEffect change)
                return change.GetId();
        return 0;
    }

    // What its figure does.
    public AnimStateController? GetAnimStateController() => BattleUnitDataInfo.BattleSpriteEntity?.AnimStateController;

    public virtual void ChangeAnimState(AnimState state) => GetAnimStateController()?.SetAnimState(state);

    public virtual void SetIdleAnimState(IdleAnimState state) => GetAnimStateController()?.SetIdleAnimState(state);

    public void SetActAnimState(ActAnimState state) => GetAnimStateController()?.SetActAnimState(state);

    public void SetStandingState(StandingState state) => GetAnimStateController()?.SetStandingState(state);

    public void SetSelectedStandingState(StandingState state) => GetAnimStateController()?.SetSelectedStandingState(state);

    /// <summary>
    /// A fight spell from a wonder wand is shown as a plain fight, whatever type the caller passes.
    /// The question goes to the running act execution, so the answer holds for the act under way
    /// and not for this unit in particular.
    /// </summary>
    public virtual void SetAttackAnimByType(AbilityType type) =>
        GetAnimStateController()
            ?.SetAttackAnimByType(BattlePlugManager.Instance.BattleActExection.IsWonderWandFightMagic() ? AbilityType.Fight : type);

    public void SetIsDualWield() => GetAnimStateController()?.SetIsDualWield(this);

    public void SetIsDualWieldDefault() => GetAnimStateController()?.SetIsDualWieldDefault();

    public void SetReactionDamageType(ReactionDamageState state)
    {
        // Members have no monster behind them and so always pass this test; only a monster with
        // the flag shows no reaction.
        if (GetMonster() is { } monster && MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, standsHits))
            return;
        GetAnimStateController()?.SetReactionDamageType(state);
    }

    /// <summary>
    /// Without a figure the answer is Non, the same as for a figure that shows no reaction.
    /// </summary>
    public ReactionDamageState GetReactionDamageType() => GetAnimStateController()?.GetReactionDamageType() ?? ReactionDamageState.Non;
}
