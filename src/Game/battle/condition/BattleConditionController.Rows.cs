/*
 * Each unit has two lists that must agree: the rows, which say what conditions it has, and the
 * functions, which carry them out. CheckAddCondition goes over every unit, settles magnetism,
 * makes and drops functions until their counts per id match the rows, brings back what belongs to
 * a member, and then fells whoever has no HP. The Interrupt methods change a row and its function
 * in one go, without waiting for that pass. The conditions a unit starts with are remembered per
 * unit and worked out again once a change of equipment has cleared them.
 */
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

// Conditions come and go.
partial class BattleConditionController
{
    /// <summary>What belongs to a unit in every battle, until its equipment changes.</summary>
    readonly Dictionary<BattleUnitData, Condition[]> startConditions = [];

    /// <summary>
    /// Callers add to and remove from this list directly. The unit must have a Parameter by now.
    /// </summary>
    static List<Condition> Rows(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!.CurrentConditionList;

    /// <summary>Gives a unit the first condition of that kind at once.</summary>
    public void InterruptAddCondition(BattleUnitData unit, ConditionType type)
    {
        if (ConditionUtility.First(type) is { } condition)
            InterruptAddCondition(unit, condition.Id);
    }

    public void InterruptAddCondition(BattleUnitData unit, int id)
    {
        // An id without master data and a condition that is already among the rows both end here,
        // so this way never stacks a second copy.
        if (MasterManager.GetData<Condition>(id) is not { } condition || Rows(unit).Contains(condition))
            return;
        // The row comes first, because ConflictCondition counts rows and CheckConditionFunction
        // makes functions only for rows that exist.
        Rows(unit).Add(condition);
        ConflictCondition(unit, id);
        CheckConditionFunction(unit);
    }

    public void InterruptRemoveCondition(BattleUnitData unit, ConditionType type)
    {
        // Only the id of the first condition of that kind is taken; a row of the same kind with
        // another id stays.
        if (ConditionUtility.First(type) is { } condition)
            InterruptRemoveCondition(unit, condition.Id);
    }

    public void InterruptRemoveCondition(BattleUnitData unit, int id)
    {
        // Remove drops a function even where no row is found, so this check keeps it from being
        // called for nothing.
        if (Rows(unit).Exists(c => c.Id == id))
            Remove(unit, id, false);
    }

    /// <summary>Takes a condition away once, or altogether.</summary>
    public void Remove(BattleUnitData unit, int id, bool isNegate)
    {
        // Negating takes every row of the id, yet only one function goes below. With three rows
        // and three functions, two functions are left over, and the next CheckConditionFunction
        // drops them as surplus.
        if (Rows(unit).FindIndex(c => c.Id == id) is >= 0 and var first)
            if (isNegate)
                Rows(unit).RemoveAll(c => c.Id == id);
            else
                Rows(unit).RemoveAt(first);
        RemoveFunction(unit, id);
    }

    /// <summary>The newest one goes; of images the oldest.</summary>
    public void RemoveFunction(BattleUnitData unit, int id)
    {
        var functions = Functions(unit);
        // Add appends, so the last match is the newest.
        if (functions.FindLast(f => f.Condition.Id == id) is not { } function)
            return;
        // Find cannot come back empty here, since FindLast has just found one with the same id.
        if (function.ConditionType == ConditionType.Blink)
            function = functions.Find(f => f.Condition.Id == id)!;
        function.Remove();
        // This looks for other blessings or curses among the rows, so the row that ends has to be
        // gone before.
        function.CheckStartOverrideColorShader();
        functions.Remove(function);
        // Reckoned only after the function has left the list, so that it no longer counts.
        UpdateTempParamter(unit);
    }

    void Add(BattleUnitData unit, Condition condition)
    {
        // The kind of condition decides which function is made. It is set up with its bearer
        // before it joins the list that others walk through.
        var function = BattleConditionFunctionManagement.currentProvider.GetBattleConditionFunction((ConditionType)condition.ConditionType);
        function.Init(unit, condition);
        Functions(unit).Add(function);
        UpdateTempParamter(unit);
    }

    static void UpdateTempParamter(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.BattleTempParameter.UpdateParameter(unit.BattleUnitDataInfo.Parameter!, Functions(unit));

    /// <summary>Also for monsters that join a battle.</summary>
    public void SetStartCondition(BattleUnitData unit)
    {
        // Only rows are added here. Init makes their functions right after; for units that join
        // later, the next CheckAddCondition does.
        foreach (
            var condition in startConditions[unit] = BattleConditionUtility.GetStartCondition(unit, MasterManager.GetList<Condition>())
        )
            if (!Rows(unit).Contains(condition))
                Rows(unit).Add(condition);
    }

    public void SetStartEnemyCondition()
    {
        foreach (var unit in Battle.GetEnemyUnits())
            SetStartCondition(unit);
    }

    /// <summary>Brings everybody's conditions in step with his rows, and finds who has fallen.</summary>
    public void CheckAddCondition()
    {
        EachUnit(static (c, unit) => c.CheckAddCondition(unit));
        // Comes after all units, because who has fallen is settled only in their own checks.
        CheckInhaleCondition();
    }

    public void CheckAddCondition(BattleUnitData? unit)
    {
        if (unit?.BattleUnitDataInfo.Parameter is not { } parameter)
        {
            LogManager.Instance.LogError(LogManager.Tag.General, "状態異常のロジック更新にnullが来ました。 / A condition that is none");
            return;
        }
        // Stands before the matching of functions to rows, so that a row changed here is taken up
        // in the same pass.
        CheckAndControlMagneticForce(unit);
        CheckConditionFunction(unit);
        CheckHaveStartCondition(unit);
        UpdateConditionHp(unit, parameter);
        // Such monsters fall at 0 MP whatever their HP, and none of the exceptions in
        // UpdateConditionHp are asked.
        if (parameter is EnemyCharacterParameter { IsUnableMP: true, CurrentMP: < 1 })
            InterruptAddCondition(unit, ConditionType.UnableFight);
    }

    public void CheckConditionFunction(BattleUnitData unit)
    {
        var parameter = unit.BattleUnitDataInfo.Parameter!;
        if (IsInStep(unit, parameter.ConfirmedConditionList()))
            return;
        // While nobody may fall, rows that would mean defeat are taken from members again before
        // they get a function. The rest of the matching waits for the next call.
        if (
            unit is BattlePlayerData
            && Battle.IsMatchBattleFlagTypes(BattleFlagType.NotUnableFight)
            && parameter.ConfirmedConditionList().FindAll(c => c.GameOverTarget == 1) is { Count: > 0 } deadly
        )
        {
            foreach (var condition in deadly)
                Rows(unit).Remove(condition);
            return;
        }
        // An id with more rows than functions has newly come: with rows 5, 5, 7 and functions 5, 7
        // only 5 is settled. The ids are copied first, because settling may take rows away.
        foreach (int id in parameter.ConfirmedConditionList().Select(c => c.Id).Distinct().ToArray())
            if (Count(parameter.ConfirmedConditionList(), id) > Count(Functions(unit), id))
                ConflictCondition(unit, id);

        // Copied after the conflicts, so rows cancelled there count as gone and both loops below
        // work from the same state.
        Condition[] rows = [.. parameter.ConfirmedConditionList()];
        // Old functions go before new ones come. Three functions for one row make a surplus of
        // two, so RemoveFunction runs twice.
        foreach (int id in Functions(unit).Select(f => f.Condition.Id).Distinct().ToArray())
            for (int surplus = Count(Functions(unit), id) - Count(rows, id); surplus > 0; surplus--)
                RemoveFunction(unit, id);
        foreach (var condition in rows.Distinct())
            for (int missing = Count(rows, condition.Id) - Count(Functions(unit), condition.Id); missing > 0; missing--)
                Add(unit, condition);
    }

    /// <summary>
    /// With equal totals it is enough to compare the ids of the rows, as no function of a foreign
    /// id can then be left over. Rows 1, 1, 2 and functions 1, 2, 2 are both three long, but id 1
    /// counts two against one.
    /// </summary>
    static bool IsInStep(BattleUnitData unit, List<Condition> rows)
    {
        if (rows.Count != Functions(unit).Count)
            return false;
        foreach (var row in rows)
            if (Count(rows, row.Id) != Count(Functions(unit), row.Id))
                return false;
        return true;
    }

    static int Count(IReadOnlyList<Condition> rows, int id)
    {
        int count = 0;
        for (int i = 0; i < rows.Count; i++)
            if (rows[i].Id == id)
                count++;
        return count;
    }

    static int Count(List<BattleConditionFunction> functions, int id)
    {
        int count = 0;
        foreach (var function in functions)
            if (function.Condition.Id == id)
                count++;
        return count;
    }

    /// <summary>Settles what a new condition does to the others.</summary>
    public void ConflictCondition(BattleUnitData unit, int id)
    {
        var parameter = unit.BattleUnitDataInfo.Parameter!;
        if (ConditionUtility.IsOutBattle(parameter))
            return;
        // Done whichever id has come: under this flag a member loses the fury that his equipment
        // gives.
        if (
            Battle.IsMatchBattleFlagTypes(BattleFlagType.OffAvenger)
            && parameter is PlayerCharacterParameter player
            && player.EquipConditionList.FirstOrDefault(c => c.ConditionType == (int)ConditionType.Bersak) is { } fury
        )
            player.EquipConditionList = [.. player.EquipConditionList.Where(c => c != fury)];
        // The erase group works only from the second row of the same id on, and takes one row for
        // each condition it names.
        if (Count(Rows(unit), id) > 1 && MasterManager.GetData<Condition>(id) is { } added)
            foreach (var cancelled in ConditionUtility.CancellationMasterConditions(added.EraseConditionGroupId))
                Rows(unit).Remove(cancelled);
        ConditionUtility.Conflict(parameter, id);
    }

    /// <summary>What belongs to a member comes back, but for images.</summary>
    void CheckHaveStartCondition(BattleUnitData unit)
    {
        if (unit is not BattlePlayerData || ConditionUtility.IsGameOverByUnit(unit.BattleUnitDataInfo.Parameter!))
            return;
        // Missing after a change of equipment, which clears them all; then they are worked out
        // anew and kept.
        if (!startConditions.TryGetValue(unit, out var mine))
            startConditions[unit] = mine = BattleConditionUtility.GetStartCondition(unit, MasterManager.GetList<Condition>());
        foreach (var condition in mine)
        {
            var type = (ConditionType)condition.ConditionType;
            // A pair needs a partner; without one the condition does not come back.
            bool isAlone = type == ConditionType.Pair && PairConditionFunction.PartnerOf(unit) is null;
            if (type != ConditionType.Blink && !isAlone)
                BattleUtility.AddCondition(unit, type);
        }
    }

    /// <summary>Whoever has no HP left falls, unless something keeps him up.</summary>
    void UpdateConditionHp(BattleUnitData unit, CharacterParameterBase parameter)
    {
        if (parameter.CurrentHP > 0)
            return;
        // Asked before all else, so a monster with this flag is back at 1 HP and never reaches the
        // fall below.
        if (IsMonster(unit, MonsterFragType.EnemyHP1))
        {
            parameter.CurrentHP = 1;
            return;
        }
        // Has looks at functions, not rows, which is why CheckAddCondition matches the two before
        // it comes here.
        if (
            Has(unit, ConditionType.Zombie)
            || Has(unit, ConditionType.Ghost)
            || Has(unit, ConditionType.NonDead)
            || Has(unit, ConditionType.CombatIneffective)
            || IsWithdrawalCondition(unit)
        )
            return;
        // The fall is only put off: HP stay at 0 or less, so the next pass asks again. The scene
        // matters for monsters alone.
        if (Battle.BattleActExection.IsStackActFinalByUnit(unit) || unit is BattleEnemyData && IsEndedByScene)
            return;
        if (
            IsMonster(unit, MonsterFragType.NoEnemyDead)
            || Battle.IsMatchBattleFlagTypes(BattleFlagType.NotUnableFight)
            || unit.HasCondition(ConditionType.UnableFight)
        )
            return;
        InterruptAddCondition(unit, ConditionType.UnableFight);
    }

    /// <summary>In fights that may be lost monsters stand until their scene has the last word. Without a scene they fall as ever.</summary>
    static bool IsEndedByScene =>
        Battle.IsMatchBattleFlagTypes(BattleFlagType.LoseEvent) && Battle.InstantiateManager?.GetMonsterParty()?.ScriptNameId != 0;

    static bool IsMonster(BattleUnitData unit, MonsterFragType flag) =>
        unit.GetMonster() is { } monster && MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, (int)flag);

    /// <summary>
    /// Goes by kind, so any id of that kind counts; no unit means no.
    /// </summary>
    static bool Has(BattleUnitData? unit, ConditionType type)
    {
        if (unit != null)
            foreach (var function in Functions(unit))
                if (function.ConditionType == type)
                    return true;
        return false;
    }

    public bool IsWithdrawalCondition(BattleUnitData unit) =>
        unit.IsWithdrawaled || unit.HasCondition(ConditionType.Withdrawal) || unit.HasCondition(ConditionType.Withdraw);

    /// <summary>In some caves metal holds those who wear it.</summary>
    public void CheckAndControlMagneticForce(BattleUnitData unit)
    {
        if (unit is not BattlePlayerData member || !ProviderManager.Instance.SpcialFlagProvider.IsExecutionMagneticForce())
            return;
        // Whoever has fallen counts as free even if he wears metal, and so loses the condition.
        // Something is done only where free and held disagree, so a pass without change does
        // nothing.
        bool isFree = unit.HasCondition(ConditionType.UnableFight) || !EquipUtility.IsMagneticForceTargetEquiped(member.ownedCharacterData),
            isHeld = unit.HasCondition(ConditionType.MagneticForce);
        if (isFree && isHeld)
            BattleUtility.RemoveAllConditions(unit, ConditionType.MagneticForce);
        else if (!isFree && !isHeld)
            BattleUtility.AddCondition(unit, ConditionType.MagneticForce);
    }

    /// <summary>In another title the battle is over when a whale has swallowed everybody who stands.</summary>
    void CheckInhaleCondition()
    {
        if (!BattleProviderManager.GetSerialBattleUtility().IsLostInsideWhale || All.BattlePlayerDatasList is not { Count: > 0 } members)
            return;
        // At least one must be swallowed, or a party that has simply fallen would count too. Three
        // swallowed and one fallen end the battle; one who still stands outside keeps it going.
        if (
            !members.Exists(m => m.HasCondition(ConditionType.Inhale))
            || !members.TrueForAll(m => m.HasCondition(ConditionType.Inhale) || m.HasCondition(ConditionType.UnableFight))
        )
            return;
        Interpreter.Integrator.Instance?.ReserveScript("sc_e_0832");
        Battle.BattleEndJugment.Force();
    }
}
