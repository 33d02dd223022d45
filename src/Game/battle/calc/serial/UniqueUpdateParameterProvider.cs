/*
 * Handles acts whose effect goes beyond the ordinary calculation, told apart by their key, ability
 * or item. FixedTarget comes first: it settles the targets and keeps the act in battleActData,
 * which UpdateParameter, CreateViewEntity and the dragging read later. HitCalc sets the lamp's
 * guest going as an act of its own, UpdateParameter changes rows, facing and HP, and
 * CreateViewEntity shows the outcome. KeyTraits is built anew from the key wherever a step has to
 * know what the key does.
 */
using Serial;
using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What some keys do beside the calculation. Every call names the key; most keys have nothing to add.</summary>
public partial interface IUniqueUpdateParameterProvider
{
    void FixedTarget(BattleActData act, string uniqueKey);
    void PrevCalc(BattleActData act, string uniqueKey);

    /// <summary>Asked every frame: everything is loaded.</summary>
    bool IsPrevEnd(BattleActData act, string uniqueKey);
    void HitCalc(BattleActData act, Engine.OrderedMap<BattleUnitData, ICalcResult> results, string uniqueKey);
    void UpdateParameter(
        BattleUnitData? attackUnit,
        BattleUnitData targetUnit,
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        string uniqueKey
    );
    /// <summary>
    /// For a garden this has to run before IsFunctionEnd is asked, since no plant stands until
    /// then.
    /// </summary>
    void CreateViewEntity(string uniqueKey, HitType hitType);

    /// <summary>Asked every frame: whatever it shows has happened.</summary>
    bool IsFunctionEnd(string uniqueKey);
}

/// <summary>The running title's keys.</summary>
public static class UniqueUpdateParameterManagement
{
    public static IUniqueUpdateParameterProvider currentProvider => ProviderManager.Instance.Rules<UniqueUpdateParameterProvider>();
}

/// <summary>What this title's keys and a few abilities do beside the calculation.</summary>
public sealed partial class UniqueUpdateParameterProvider : IUniqueUpdateParameterProvider
{
    /// <summary>
    /// For wakesFirst the target should be somebody who is down; for oneOfAll the targets found are
    /// cut down to a single one.
    /// </summary>
    static readonly int[] wakesFirst = [Rows.Ability.answered, Rows.Ability.answered_again],
        oneOfAll = [Rows.Ability.four_anchors, Rows.Ability.cave_in];

    /// <summary>Who comes out of the odd lamp, one after the other; after them always the same.</summary>
    static readonly int[] magicLampAbilityIds =
    [
        Rows.Ability.lamp_guest_16,
        Rows.Ability.lamp_guest_15,
        Rows.Ability.lamp_guest_17,
        Rows.Ability.lamp_guest_12,
        Rows.Ability.lamp_guest_11,
        Rows.Ability.lamp_guest_10,
        Rows.Ability.lamp_guest_9,
        Rows.Ability.lamp_guest_8,
        Rows.Ability.lamp_guest_7,
        Rows.Ability.lamp_guest_6,
        Rows.Ability.lamp_guest_5,
        Rows.Ability.lamp_guest_4,
        Rows.Ability.lamp_guest_3,
        .. Enumerable.Repeat(Rows.Ability.lamp_guest_2, 19),
        Rows.Ability.lamp_guest_1,
    ];

    /// <summary>
    /// The act that FixedTarget saw last. UpdateParameter and CreateViewEntity get no act of their
    /// own, so a call for another act in between would mix the two up.
    /// </summary>
    BattleActData? battleActData;

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    static bool IsDown(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.Parameter!.ConfirmedConditionList().Exists(c => c.ConditionType == (int)ConditionType.UnableFight);

    /// <summary>Some acts choose their targets themselves.</summary>
    public void FixedTarget(BattleActData act, string uniqueKey)
    {
        battleActData = act;
        // Has to stand before the ability is read below, because whether the act still has one
        // decides the branch.
        if (new KeyTraits(uniqueKey).IsThrow && act.Item?.Item != null)
            act.RemoveAbility();
        if (new KeyTraits(uniqueKey).DragsFallen)
        {
            // Replaces whatever was aimed at by all players who are down; the array is empty if
            // nobody is.
            act.ChangeTargetUnits(Array.FindAll<BattleUnitData>(Battle.GetPlayerUnits(), IsDown));
            return;
        }
        if (act.Ability is not { } ability)
        {
            // An item is judged by its own prog and not by the key passed in. If it has no row,
            // the key is empty; only an act without an item uses uniqueKey.
            string key = act.Item is { } item ? CalcMaster.GetItemProg(item.Item?.Id ?? 0)?.item_prog ?? "" : uniqueKey;
            if (CalcMaster.IsUnableFightRecovery(key))
                Revive(act);
            else
                TargetFunction.CommonExtractTarget(act);
            return;
        }
        if (ability.Id is Rows.Ability.step_up or Rows.Ability.step_back)
        {
            var row = ability.Id == Rows.Ability.step_up ? CorpsId.Front : CorpsId.Back;
            BattleUnitData[] members =
            [
                .. Battle
                    .GetPlayerUnits()
                    .Where(u => u.corps?.Id == row && ConditionUtility.IsAttackTargetByUnit(u.BattleUnitDataInfo.Parameter!)),
            ];
            // If nobody in the wanted row can be attacked, the act falls back to one random player
            // as a single target.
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
            // A first target who is down stays. Otherwise the first fallen player in party order
            // takes over: with A standing and B and C down, an act aimed at A goes to B. If nobody
            // is down, the targets stay as they are.
            if (act.TargetUnitDatas is not [var first, ..] || !IsDown(first))
                if (Array.Find(Battle.GetPlayerUnits(), IsDown) is { } down)
                    act.ChangeTargetUnits(down);
        }
        else
        {
            if (CalcMaster.IsUnableFightRecovery(uniqueKey))
                Revive(act);
            else if (new KeyTraits(uniqueKey).IsMonsterBlow)
                TargetFunction.ProtectExtractTarget(act);
            else
                TargetFunction.CommonExtractTarget(act);
            // Runs after the extraction, so the draw is made among the targets that were settled
            // there.
            if (oneOfAll.Contains(ability.Id) && BattleUtility.GetRandomAttackTargetDecision(act.TargetUnitDatas) is { } one)
                act.ChangeTargetUnits(one);
        }
    }

    /// <summary>
    /// One condition is chosen for the whole act: a single target with spent is enough to look for
    /// spent, even if the others have lamp_out.
    /// </summary>
    static void Revive(BattleActData act) =>
        TargetFunction.RecoveryConditionExtractTarget(
            act,
            Array.Exists(act.TargetUnitDatas, t =>
                t.BattleUnitDataInfo.Parameter!.CurrentConditionList.Exists(c => c.Id == Rows.Condition.spent)
            )
                ? Rows.Condition.spent
                : Rows.Condition.lamp_out
        );

    /// <summary>Whoever rubs the odd lamp lets the next guest out; how many have come is saved with the game.</summary>
    public void HitCalc(BattleActData act, Engine.OrderedMap<BattleUnitData, ICalcResult> results, string uniqueKey)
    {
        if (act.Item?.ContentId != Rows.Content.odd_lamp)
            return;
        int turn = DataStorage.Instance.Get(DataStorage.Category.kScenarioVariable, 0);
        // The count goes up before the user and the ability are looked up, so a use that ends at
        // the next check still moves the row of guests on.
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, 0, turn + 1);
        // The table has 33 places: turn 0 gives lamp_guest_16, turns 13 to 31 give lamp_guest_2,
        // and turn 32 gives lamp_guest_1. Math.Min keeps later turns on that last place instead of
        // running past the end.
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
            BattleActData.ActType.NotDelete
        )
        {
            isRandomAct = true, // whoever does likewise rubs the lamp, too
            baseActData = act,
        };
        Battle.BattleActExection.SetBattleActData(guest);
    }

    public void UpdateParameter(
        BattleUnitData? attackUnit,
        BattleUnitData targetUnit,
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        string uniqueKey
    )
    {
        if (new KeyTraits(uniqueKey).SwapsRows && targetUnit is BattlePlayerData { corps: { } place })
        {
            // come_here only moves somebody from the back and notes the place in PulledForward; a
            // player in front stays there. swap_rows moves either way and notes nothing.
            bool isPulled = battleActData?.Ability?.Id == Rows.Ability.come_here && place.Id == CorpsId.Back;
            if (isPulled)
                Battle.FixedStatusInfo.PulledForward.Add(place);
            if (isPulled || battleActData?.Ability?.Id == Rows.Ability.swap_rows)
                place.Id = BattleUtility.GetChangeCorpsId(place.Id);
        }
        // Each call mirrors the figure again, so a second one turns it back.
        if (new KeyTraits(uniqueKey).TurnsUser && battleActData?.GetAttackData()?.BattleUnitDataInfo.BattleSpriteEntity is { } figure)
            figure.characterSR.Node.Scale *= new System.Numerics.Vector3(-1, 1, 1);
        // The knife's hit ignores the results: HP is set to 0 whatever was calculated.
        if (
            battleActData is { Ability.TypeId: (int)AbilityType.Throw, Item.Weapon.Id: Rows.Weapon.letter_knife }
            && targetUnit.GetMonster()?.Id == Rows.Monster.proud_monster
        )
            targetUnit.BattleUnitDataInfo.Parameter!.CurrentHP = 0;
    }

    public void CreateViewEntity(string uniqueKey, HitType hitType)
    {
        var traits = new KeyTraits(uniqueKey);
        if (traits.Catches && hitType == HitType.Miss)
            UI.BattleUIManager.SetCommadnMessage("MSG_SYSTEM_051");
        // The test for an empty list keeps a repeated call from planting a second garden.
        if (traits.GrowsGarden && grown.Count == 0)
            GrowGarden();
        if (!traits.SwapsRows)
            return;
        // Reads the row afresh, so UpdateParameter must have moved the units before.
        foreach (var unit in battleActData!.TargetUnitDatas)
            unit.SetStandingState(BattleUtility.GetCorpsId(unit) == CorpsId.Front ? StandingState.CorpsFront : StandingState.CorpsBack);
    }
}
