using Vorn.Defaine.Master;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Decides when each unit may choose an act, and when a chosen one is carried out. One lives as long as the battle.</summary>
public abstract partial class BattleProgress
{
    /// <summary>Scripts stop the battle with it.</summary>
    public bool isEnabled { get; set; } = true;

    protected static BattlePlugManager Battle => BattlePlugManager.Instance;
    protected static BattleActExection Execution => BattlePlugManager.Instance.BattleActExection;

    public virtual void Init() { }

    public abstract void Update();

    /// <summary>Runs also while <see cref="Update"/> stands still.</summary>
    public virtual void UpdateAlways() { }

    /// <summary>The unit may choose now.</summary>
    public abstract bool IsActSelectCheck(BattleUnitData unit);

    /// <summary>Somebody has decided.</summary>
    public abstract void SetActData(BattleActData act);

    /// <summary>What is to be carried out now; null for nothing. The list is good until the next call.</summary>
    public abstract List<BattleActData>? GetStackBattleActDatas();

    /// <summary>The unit's act is over.</summary>
    public abstract void ActExectionEndDelegate(BattleUnitData unit);

    public virtual void ActFailEndDelegate() { }

    public abstract void CancelAct();

    /// <summary>Drops acts of monsters that would come one after the other for too long.</summary>
    public abstract void ActLimitEnemey();

    /// <summary>Lets the way in which the two sides meet take effect.</summary>
    public abstract void SetPreeMptive();

    /// <summary>The member waits for the player's command.</summary>
    public virtual void PrePlayerOrder(BattlePlayerData player) { }

    /// <summary>It is the member's turn to be asked.</summary>
    public virtual bool IsOrder(BattlePlayerData player) => true;

    /// <summary>More than one member waits for the player's command: the turn can be passed on.</summary>
    public virtual bool IsAnotherAsked => false;

    /// <summary>The member can't choose any more.</summary>
    public virtual void Remove(BattlePlayerData player)
    {
        if (BattleUIManager.GetSelectedTarget() == player)
            BattleUIManager.ForceExit();
    }

    /// <summary>The unit has left the battle.</summary>
    public virtual void RemoveData(BattleUnitData unit) { }

    public virtual void UpdateUI() { }

    /// <summary>Nobody can act.</summary>
    public virtual void NotActProgressTurn() { }

    /// <summary>How long the act is prepared.</summary>
    public virtual float GetChantingTime(BattleActData? act) => act?.Ability?.AbilityWait ?? 0;

    /// <summary>The unit's turn is over, and with it what lasts until then.</summary>
    public virtual void SetNextTurn(BattleUnitData unit) { }

    /// <summary>What automatic play does again; who only braced would do so for ever.</summary>
    protected static void SetHistoryActData(BattleActData act)
    {
        if (
            act is { AttackUnitData: BattlePlayerData { ownedCharacterData: { } owner }, Command: not null, IsOnlyNow: false }
            && act.Ability?.TypeId != (int)AbilityType.Defend
        )
            owner.CommandHistoryData.SetActData([new BattleActData(act)]);
    }

    protected static void RemoveHistoryActData(BattleActData act)
    {
        if (act is { AttackUnitData: BattlePlayerData { ownedCharacterData: { } owner }, Command: not null })
            owner.CommandHistoryData.SetActData([]);
    }

    protected static void SetReadyAnimState(BattleActData act) =>
        act.GetAttackData()?.SetAttackAnimByType((AbilityType)(act.Ability?.TypeId ?? (int)AbilityType.Other));
}
