using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Asks a unit's present strategy whenever the battle wants to know what the unit does.</summary>
public abstract partial class ActSelectBaseController
{
    static readonly Type[] usual = [typeof(ActSelectNon), typeof(ActSelectPlayer), typeof(ActSelectAuto), typeof(ActSelectEnemy)];

    public ActSelect? ActSelect { get; private set; }
    public BattleUnitData MyUnit { get; private set; } = null!;
    protected BattleStatusControlInfo battleStatusControlInfo = null!;

    /// <summary>The last blow healed the unit.</summary>
    bool isReverseDamageToRecovery;

    /// <summary>What comes back after a forced counter.</summary>
    ActSelect? beforeActSelect;

    public void Init(BattleUnitData battleUnitData, BattleStatusControlInfo info)
    {
        (MyUnit, battleStatusControlInfo) = (battleUnitData, info);
        if (MyUnit is BattlePlayerData && BattlePlugManager.Instance.IsMatchBattleFlagTypes(BattleFlagType.Auto))
            ActSelect = new ActSelectNon();
        else
            SetDafaultAct();
    }

    /// <summary>Lets somebody else decide. One that steps in for a moment leaves the former strategy without its exit.</summary>
    public void SetAct(ActSelect actSelect, bool isNotExit)
    {
        if (!isNotExit)
            ActSelect?.Exit();
        actSelect.Init(MyUnit, battleStatusControlInfo);
        ActSelect = actSelect;
    }

    public ActSelect? GetAct() => ActSelect;

    public Type? GetActType() => ActSelect?.GetType();

    /// <summary>Nothing special has taken hold of the unit.</summary>
    public bool IsGetDefault() => usual.Contains(GetActType());

    public void SetIsReverseDamageToRecovery(bool isReverse) => isReverseDamageToRecovery = isReverse;

    public virtual bool IsPrevReverseDamageToRecovery() => isReverseDamageToRecovery;

    public void SetBeforeActSelect(ActSelect? actSelect) => beforeActSelect = actSelect;

    public ActSelect? GetBeforeActSelect() => beforeActSelect;

    /// <summary>The unit's own way, as far as its conditions allow.</summary>
    public abstract void SetDafaultAct();
    public abstract void ActSelectNormal();
    public abstract void ActSelectReceivedDamage(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    );

    public virtual void ActSelectFinalAttack(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    ) { }

    public virtual void ActReceivedAbility(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    ) { }

    public virtual void ActReceivedAbilityRecovery(
        BattleUnitData[] targets,
        BattleUnitData? users,
        HitType hitType,
        Ability? ability,
        Item? item
    ) { }

    public virtual void ResetFlag() { }
}
