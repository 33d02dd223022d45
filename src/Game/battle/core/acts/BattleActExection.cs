using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Carries out decided acts, one after the other: they wait in two queues, are staged, paid for and answered, and then the battle may be over.</summary>
public sealed partial class BattleActExection
{
    public enum ActState
    {
        None,
        InPrepare,
        InAction,
        InAfterAction,
        CounterAI,
        InFinishing,
        CounterAct,
    }

    static readonly int[] wandCommands = [Rows.Command.fight, Rows.Command.stay_there, Rows.Command.take_aim];

    readonly StateMachine<ActState> stateMachine = new();
    readonly CounterModule counterModule = new();
    readonly Dictionary<BattleUnitData, BattleActData> reserveBattleActData = [];
    List<BattleActData> chainActDataStack = [];
    ActFunctionBase? actFunction;
    Action<BattleUnitData>? actEndDelegate;
    Action? actFailEndDelegate,
        actEndEventDelegate,
        actEndUpdateUIDelegate;

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    /// <summary>While it is off only acts happen that come before everybody's turn.</summary>
    public bool isEnabled { get; set; } = true;

    /// <summary>The act that is being staged.</summary>
    public BattleActData? inStagingBattleActData { get; private set; }

    /// <summary>What the act that is shown does to each unit.</summary>
    public OrderedMap<BattleUnitData, ICalcResult>? CalcResult { get; set; }

    public BattleActExection()
    {
        stateMachine.Add(ActState.None, InitNone, UpdateNone);
        stateMachine.Add(ActState.InPrepare, InitPrepareState, UpdatePrepareState);
        stateMachine.Add(ActState.InAction, InitActionState, UpdateActionState);
        stateMachine.Add(ActState.InAfterAction, InitAfterAction, UpdateAfterAction, EndAfterAction);
        stateMachine.Add(ActState.CounterAI, InitCounterAI, UpdateCounterAI);
        stateMachine.Add(ActState.CounterAct, counterModule.ExecuteCounter, UpdateCounterAct);
        stateMachine.Add(ActState.InFinishing, InitFinishingState, UpdateFinishingState, EndFinishingState);
        ChangeState(ActState.None);
    }

    /// <summary>Whom the end of an act concerns: the progress, also when the act did not take place, and what shows everybody's state.</summary>
    public void SetDelegates(Action<BattleUnitData> actEnd, Action actFailEnd, Action updateUi) =>
        (actEndDelegate, actFailEndDelegate, actEndUpdateUIDelegate) = (actEnd, actFailEnd, updateUi);

    /// <summary>Scripts wait for it.</summary>
    public void SetEventEndDelegate(Action receiver) => actEndEventDelegate = receiver;

    public void SetReserveBattleActData(BattleActData act) => reserveBattleActData[act.AttackUnitData!] = act;

    public void SetChainActDatas(List<BattleActData> acts) => chainActDataStack = acts;

    public List<BattleActData> GetChainActDatas() => chainActDataStack;

    public ActFunctionBase? GetActFunction() => actFunction;

    public bool GetStatingAct() => stateMachine.Current != ActState.None;

    public bool IsUpdateUI() => stateMachine.Current == ActState.None;

    public bool IsStaging() => inStagingBattleActData != null;

    public bool IsStagingByUnit(BattleUnitData unit) => inStagingBattleActData?.AttackUnitData == unit;

    public bool IsStackActInterrupt() => battleActDataStackInterrupt.Count > 0 || IsStaging();

    public bool IsEmptyActStack() => !IsStaging() && battleActDataStackInterrupt.Count == 0 && !HasTurns;

    public bool IsStackActInterruptByUnit(BattleUnitData? unit) => Has(battleActDataStackInterrupt, unit);

    public bool IsStackActFinalByUnit(BattleUnitData unit) =>
        battleActDataStackInterrupt.Exists(a => a.AttackUnitData == unit && a.CurrentActType == BattleActData.ActType.Final);

    public bool IsStackActInterruptByAbilityType(AbilityType type) =>
        battleActDataStackInterrupt.Exists(a => a.Ability?.TypeId == (int)type);

    public int GetStagingAbilityId() => inStagingBattleActData?.Ability?.Id ?? 0;

    static bool Has(List<BattleActData> queue, BattleUnitData? unit)
    {
        foreach (var act in queue)
            if (act.AttackUnitData == unit)
                return true;
        return false;
    }

    /// <summary>An act of the unit's own turn waits or goes on.</summary>
    public bool IsStackActNormal(BattleUnitData unit) =>
        Has(battleActDataStack, unit)
        || Has(battleActDataStackInterrupt, unit)
        || IsStagingByUnit(unit)
            && inStagingBattleActData!.CurrentActType
                is BattleActData.ActType.Normal
                    or BattleActData.ActType.Event
                    or BattleActData.ActType.NotDelete
                    or BattleActData.ActType.Final;

    /// <summary>Any act of the unit, or of the monster that it controls.</summary>
    public bool IsStackAct(BattleUnitData unit) =>
        IsStackActNormal(unit)
        || IsStagingByUnit(unit)
        || inStagingBattleActData is { isManipulateAttack: true, AttackUnitData: BattleEnemyData monster }
            && unit is BattlePlayerData { ownedCharacterData.ManipulateMonsterPositionId: not 0 and var place }
            && monster.UniqueId == place;

    public bool IsStackActByAbilityId(int abilityId, out BattleActData? act)
    {
        bool IsIt(BattleActData a) => a.Ability?.Id == abilityId;
        act =
            inStagingBattleActData is { } staged && IsIt(staged)
                ? staged
                : battleActDataStackInterrupt.Find(IsIt) ?? battleActDataStack.Find(IsIt);
        return act != null;
    }

    /// <summary>The wand works a wonder where others strike.</summary>
    public bool IsWonderWandFightMagic()
    {
        if (!BattleProviderManager.GetSerialBattleUtility().HasWonderWand || inStagingBattleActData is not { } act)
            return false;
        bool isStroke = act.isChangeAbilityByWeapon || wandCommands.Contains(act.Command?.Id ?? 0);
        if (!isStroke || act.AttackUnitData?.GetOwnedCharacterData() is not { } owner)
            return false;
        var worn = BattleUtility.GetExcludeSubWeaponEquipData(owner);
        return worn?.Values.Any(static i => i.ContentId == Rows.Content.almanac_pen) == true;
    }

    /// <summary>The battle is over; what an act has put on the scene goes with it.</summary>
    public void Clear()
    {
        if (actFunction is { } function && !function.IsEndActionState())
            function.Clear();
    }
}
