using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What this title's keys and a few abilities do beside the calculation.</summary>
public sealed class UniqueUpdateParameterProvider : IUniqueUpdateParameterProvider
{
    // Abilities.
    const int swapsRows = 482,
        stepsForward = 483,
        frontRow = 831,
        backRow = 832,
        lastLampGuest = 576;
    static readonly int[] wakesFirst = [189, 667],
        oneOfAll = [159, 304];

    /// <summary>Who comes out of the odd lamp, one after the other; after them always the same.</summary>
    static readonly int[] magicLampAbilityIds =
    [
        654,
        653,
        695,
        650,
        649,
        648,
        647,
        646,
        645,
        644,
        643,
        642,
        641,
        .. Enumerable.Repeat(640, 19),
        lastLampGuest,
    ];
    const int SuicideConditionId = 75,
        fallen = 5,
        oddLamp = 23;

    /// <summary>A monster that one thrown weapon fells.</summary>
    const int proudMonster = 350,
        letterKnife = 11;

    BattleActData? battleActData;

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    static bool IsDown(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.Parameter!.ConfirmedConditionList().Exists(c => c.ConditionType == (int)ConditionType.UnableFight);

    public void SetAbility(Ability? ability) { }

    public ICalcResult? GetCalcResult() => null;

    /// <summary>Some acts choose their targets themselves.</summary>
    public void FixedTarget(BattleActData act, string uniqueKey)
    {
        battleActData = act;
        if (uniqueKey == "THROWING" && act.Item?.Item != null)
            act.RemoveAbility();
        if (act.Ability is not { } ability)
        {
            string key = act.Item is { } item ? CalcMaster.GetItemProg(item.Item?.Id ?? 0)?.item_prog ?? "" : uniqueKey;
            if (CalcMaster.IsUnableFightRecovery(key))
                Revive(act);
            else
                TargetFunction.CommonExtractTarget(act);
            return;
        }
        if (ability.Id is frontRow or backRow)
        {
            var row = ability.Id == frontRow ? CorpsId.Front : CorpsId.Back;
            BattleUnitData[] members =
            [
                .. Battle
                    .GetPlayerUnits()
                    .Where(u => u.corps?.Id == row && ConditionUtility.IsAttackTargetByUnit(u.BattleUnitDataInfo.Parameter!)),
            ];
            if (members.Length > 0)
            {
                act.ChangeTargetUnits(members);
                return;
            }
            if (BattleUtility.GetRandomAttackTargetDecision(Battle.GetPlayerUnits()) is { } anybody)
                act.ChangeTargetUnits(anybody);
            act.SetTargetType(BattleActData.TargetType.SingleEnemy);
            TargetFunction.CommonExtractTarget(act);
        }
        else if (wakesFirst.Contains(ability.Id))
        {
            if (act.TargetUnitDatas is not [var first, ..] || !IsDown(first))
                if (Array.Find(Battle.GetPlayerUnits(), IsDown) is { } down)
                    act.ChangeTargetUnits(down);
        }
        else
        {
            if (CalcMaster.IsUnableFightRecovery(uniqueKey))
                Revive(act);
            else if (uniqueKey is "MONSTER1" or "MONSTER2")
                TargetFunction.ProtectExtractTarget(act);
            else
                TargetFunction.CommonExtractTarget(act);
            if (oneOfAll.Contains(ability.Id) && BattleUtility.GetRandomAttackTargetDecision(act.TargetUnitDatas) is { } one)
                act.ChangeTargetUnits(one);
        }
    }

    static void Revive(BattleActData act) =>
        TargetFunction.RecoveryConditionExtractTarget(
            act,
            Array.Exists(act.TargetUnitDatas, t =>
                t.BattleUnitDataInfo.Parameter!.CurrentConditionList.Exists(c => c.Id == SuicideConditionId)
            )
                ? SuicideConditionId
                : fallen
        );

    public void PrevCalc(BattleActData act, string uniqueKey) { }

    public bool IsPrevEnd(BattleActData act, string uniqueKey) => true;

    /// <summary>Whoever rubs the odd lamp lets the next guest out; how many have come is saved with the game.</summary>
    public void HitCalc(BattleActData act, Engine.OrderedMap<BattleUnitData, ICalcResult> results, string uniqueKey)
    {
        if (act.Item?.ContentId != oddLamp && !(act.isCopiedAct && act.copiedBaseContentId == oddLamp))
            return;
        int turn = DataStorage.Instance.Get(DataStorage.Category.kScenarioVariable, 0);
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, 0, turn + 1);
        if (
            act.GetAttackData() is not { } user
            || MasterManager.GetData<Ability>(magicLampAbilityIds[Math.Min(turn, magicLampAbilityIds.Length - 1)]) is not { } ability
        )
            return;
        var guest = new BattleActData(
            user,
            ActUtility.GetDefaultTarget(ability, user, act.TargetUnitDatas, true, true),
            null,
            [ability],
            BattleActData.ActType.NotDelete,
            BattleActData.TargetType.Non,
            BattleActData.ArmType.Non,
            BattleActData.ActAbilityType.Non
        );
        Battle.BattleActExection.SetBattleActData(guest);
    }

    public void UpdateParameter(
        BattleUnitData? attackUnit,
        BattleUnitData targetUnit,
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        string uniqueKey
    )
    {
        if (
            uniqueKey == "POSITION_CHANGE"
            && targetUnit is BattlePlayerData { corps: { } place }
            && (battleActData?.Ability?.Id == swapsRows || battleActData?.Ability?.Id == stepsForward && place.Id == CorpsId.Back)
        )
            place.Id = BattleUtility.GetChangeCorpsId(place.Id);
        if (
            battleActData is { Ability.TypeId: (int)AbilityType.Throw, Item.Weapon.Id: letterKnife }
            && targetUnit.GetMonster()?.Id == proudMonster
        )
            targetUnit.BattleUnitDataInfo.Parameter!.CurrentHP = 0;
    }

    public void UpdateParameter(
        CharacterParameterBase attack,
        CharacterParameterBase target,
        string uniqueKey,
        BattleActData.TargetType targetType
    ) { }

    public bool IsRecoveryConditionFunction(string? uniqueKey) => false;

    public void CreateViewEntity(string uniqueKey, HitType hitType)
    {
        if (uniqueKey == "CAPTURE" && hitType == HitType.Miss)
            UI.BattleUIManager.SetCommadnMessage("MSG_SYSTEM_051");
        if (uniqueKey != "POSITION_CHANGE")
            return;
        foreach (var unit in battleActData!.TargetUnitDatas)
            unit.SetStandingState(BattleUtility.GetCorpsId(unit) == CorpsId.Front ? StandingState.CorpsFront : StandingState.CorpsBack);
    }

    public bool IsFunctionEnd(string uniqueKey) => true;
}
