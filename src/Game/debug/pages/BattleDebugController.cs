/*
 * Builds the page for the running fight, or the entries of JumpParts.Fight when there is no
 * monster party. The choices of actor, ability, target and condition are indexes kept in fields,
 * so they outlast a rebuilding of the parts; Fight fits the actor and the abilities to the present
 * units before it offers them. The buttons then work through Act, which hands the battle a
 * decision, or change HP and conditions directly through Fell, Cure, Recovery and Turn.
 */
using Vorn.Battle;
using Vorn.Battle.AI;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>The fight that is going on: how it ends, who does what to whom, and who suffers from what. Without one it begins one.</summary>
public sealed class BattleDebugController : BaseDebugController
{
    /// <summary>
    /// Holds the abilities as one array, which Offer appends to what the unit can do itself.
    /// </summary>
    static readonly MasterCache<Ability[]> allAbilities = new(static () => [.. MasterManager.GetList<Ability>()]);
    static readonly MasterCache<Condition[]> allConditions = new(static () => [.. MasterManager.GetList<Condition>()]);
    Ability[] abilities = [];
    string[] abilityNames = [];
    int attack,
        selectAbility,
        condition,
        inputDamage = 1;

    /// <summary>The first monster unless somebody else was chosen.</summary>
    int? target;

    string? beside;

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    static BattleUnitData[] Units => Battle.GetUnits();

    public override string GetViewName() => "バトル関連デバッグ";

    /// <summary>How everybody is.</summary>
    public override string? Beside => beside;

    public override IEnumerable<DebugPartsBase> Parts()
    {
        // Cleared first, so that no text from an earlier fight stays beside the page when there is
        // none now.
        beside = null;
        return Battle.InstantiateManager?.GetMonsterParty() is { } party ? Fight(party) : JumpParts.Fight(IsWalking);
    }

    /// <summary>
    /// An iterator: nothing in it runs, and beside stays null, until the caller goes through the
    /// parts.
    /// </summary>
    IEnumerable<DebugPartsBase> Fight(MonsterParty party)
    {
        var units = Units;
        beside = string.Join("\n\n", units.Select(Describe));
        // This fight may have fewer units than the last; an index past the end becomes that of the
        // last unit.
        attack = Math.Min(attack, units.Length - 1);
        // Relies on GetUnits listing the party before the monsters: with 4 members the first
        // monster has index 4.
        target ??= Battle.GetPlayerUnits().Length;
        // Has to come before the entries below, which read the abilities and their names.
        Offer(units[attack]);
        string[] names = [.. units.Select(Name)],
            targets = [.. names, "the whole party", "all monsters"];
        yield return new CommonText("モンスターパーティID", () => $"{party.Id}: {JumpParts.Who(party.Id)}");
        yield return new CommonButton("Win", () => Fell(Battle.GetEnemyUnits())) { ClosesMenu = true };
        yield return new CommonButton("Lose", () => Fell(Battle.GetPlayerUnits())) { ClosesMenu = true };
        yield return new CommonButton("Escape", BattleEndEscape) { ClosesMenu = true };
        yield return new CommonButton("Begin it anew", static () => Battle.BattleEndJugment.RestartBattle()) { ClosesMenu = true };
        yield return new CommonButton("Heal the party", Recovery);
        yield return new CommonButton("Take its conditions away", () => Cure(c => c.SystemType != (int)ConditionSystemType.Other));
        yield return new CommonDropdown("Who acts", names, () => attack, v => Offer(units[attack = v]));
        // The names come from a function, as choosing another actor replaces the array while the
        // page is open.
        yield return new CommonDropdown("With", () => abilityNames, () => selectAbility, v => selectAbility = v);
        yield return new CommonDropdown("On", targets, () => target.Value, v => target = v);
        yield return new CommonButton("Do it", () => Act(units, abilities[selectAbility])) { ClosesMenu = true };
        yield return new CommonNumber("Harm", () => inputDamage, v => inputDamage = v)
        {
            Least = 1,
            Most = GameConstantIntUtility.GetValue1ByKey("MAX_HIT_VALUE"),
        };
        yield return new CommonButton("Strike for just that", () =>
            Act(units, MasterManager.GetData<Ability>(Rows.Ability.fight)!, inputDamage)
        )
        {
            ClosesMenu = true,
        };
        yield return new CommonDropdown(
            "Condition",
            [.. allConditions.Value.Select(c => RowNames.Of<Condition>(c.Id))],
            () => condition,
            v => condition = v
        );
        // Turn decides for each target by itself: in a mixed group those who have the condition
        // can lose it while the others get it.
        yield return new CommonButton("Give it, or take it off", () =>
            Array.ForEach(Targets(units), u => Turn(u.BattleUnitDataInfo.Parameter!, allConditions.Value[condition]))
        )
        {
            ClosesMenu = true,
        };
        yield return new CommonToggle(
            "Log over the game",
            () => DebugUIManager.Instance!.DebugLog.IsActive,
            on => DebugUIManager.Instance!.DebugLog.IsActive = on
        );
        yield return new CommonToggle(
            "Conditions over their heads",
            () => DebugUIManager.Instance!.ViewConditionEffectTime,
            on => DebugUIManager.Instance!.ViewConditionEffectTime = on
        );
    }

    /// <summary>
    /// The UniqueId tells apart monsters of the same kind.
    /// </summary>
    static string Name(BattleUnitData unit) =>
        unit is BattleEnemyData { MonsterMaster: { } monster } enemy
            ? $"{enemy.UniqueId}: {RowNames.Monster(monster)}"
            : unit.GetOwnedCharacterData()?.Name ?? "";

    static string Describe(BattleUnitData unit)
    {
        var (info, p) = (unit.BattleUnitDataInfo, unit.BattleUnitDataInfo.Parameter!);
        return string.Join(
            "\n",
            info.BattleConditionFunction.Select(f => $"    {RowNames.Of<Condition>(f.Condition.Id)}  {f.DebugPrintEffectTimeText}")
                .Prepend(
                    $"<color=#43deff>{Name(unit)}</color>  HP {p.CurrentHP} / {p.ConfirmedMaxHp()}  MP {p.CurrentMP} / {p.ConfirmedMaxMp()}"
                )
        );
    }

    /// <summary>What the unit can do by itself comes first.</summary>
    void Offer(BattleUnitData unit)
    {
        var own = unit.GetMonster() is { } monster
            ? new ScriptSource(monster).Acts
            : unit.GetOwnedCharacterData()?.OwnedAbilityList.Select(a => a.Ability) ?? [];
        // Union keeps the first of equal abilities and the order: own 3 and 7 with all of 1, 2, 3,
        // 7 give 3, 7, 1, 2.
        Ability[] offered = [.. own.Union(allAbilities.Value)];
        // An unchanged list keeps the chosen ability. In another list the old index would mean
        // something else, so it goes back to 0.
        if (offered.SequenceEqual(abilities))
            return;
        (abilities, selectAbility) = (offered, 0);
        abilityNames = [.. abilities.Select(a => RowNames.Ability(a.Id))];
    }

    /// <summary>
    /// Two indexes past the units stand for groups. With 4 members and 3 monsters, 0 to 6 are
    /// single units, 7 is the party and 8 all monsters.
    /// </summary>
    BattleUnitData[] Targets(BattleUnitData[] units) =>
        target < units.Length ? [units[target.Value]]
        : target == units.Length ? Battle.GetPlayerUnits()
        : Battle.GetEnemyUnits();

    /// <summary>
    /// Harm becomes the fixedDamage of the act; "Do it" leaves it at 0, while "Strike for just
    /// that" passes the number chosen on the page.
    /// </summary>
    void Act(BattleUnitData[] units, Ability ability, int harm = 0) =>
        Battle.BattleStatusControl.BattleStatusControlInfo.ActDecision(
            new(units[attack], Targets(units), MasterManager.GetData<Command>(Rows.Command.fight), [ability], BattleActData.ActType.Event)
            {
                fixedDamage = harm,
            }
        );

    /// <summary>
    /// Only sets the HP to 0; what follows from that is left to the battle code.
    /// </summary>
    static void Fell(BattleUnitData[] units)
    {
        foreach (var unit in units)
            unit.BattleUnitDataInfo.Parameter!.CurrentHP = 0;
    }

    static void BattleEndEscape()
    {
        foreach (var member in Battle.GetPlayerUnits())
        {
            // The standing state is set even if the data has no Escape condition to add.
            if (ConditionUtility.First(ConditionType.Escape) is { } escape)
                member.BattleUnitDataInfo.Parameter!.CurrentConditionList.Add(escape);
            member.SetStandingState(StandingState.Escape);
        }
    }

    static void Cure(Predicate<Condition> isCured)
    {
        foreach (var member in Battle.GetPlayerUnits())
            member.BattleUnitDataInfo.Parameter!.CurrentConditionList.RemoveAll(isCured);
    }

    static void Recovery()
    {
        // Takes off only conditions of the Default system type, whereas the button for conditions
        // takes off all but Other.
        Cure(static c => c.SystemType == (int)ConditionSystemType.Default);
        foreach (var p in Battle.GetPlayerUnits().Select(m => m.BattleUnitDataInfo.Parameter!))
        {
            (p.CurrentHP, p.CurrentMP) = (p.ConfirmedMaxHp(), p.ConfirmedMaxMp());
            // The type test in the loop's condition skips the loop for other parameters. The
            // counts are filled for levels 1 to 8; index 0 isn't touched.
            for (int level = 1; p is PlayerCharacterParameter own && level <= 8; level++)
                own.CurrentMpCountList[level] = own.ConfirmedMaxMpCount(level);
        }
    }

    /// <summary>Whoever is no longer down or near it has the HP for that.</summary>
    static void Turn(CharacterParameterBase unit, Condition condition)
    {
        var type = (ConditionType)condition.ConditionType;
        float share = 1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH");
        // Rounded down: with a rate of 4 and 103 HP at most, the limit is 25.75 and low is 25.
        int low = (int)(share * unit.ConfirmedMaxHp());
        // Remove both looks for the condition and takes it off. One for which IsOverlaped holds is
        // never removed here, but added once more each time.
        if (!condition.IsOverlaped() && unit.CurrentConditionList.Remove(condition))
        {
            // Being rid of Dying gives low + 1, in the example 26 and so just over the limit;
            // being rid of UnableFight gives 1.
            if (type is ConditionType.UnableFight or ConditionType.Dying)
                unit.CurrentHP = type == ConditionType.Dying ? low + 1 : 1;
            return;
        }
        unit.CurrentConditionList.Add(condition);
        // HP already at or under the limit stays: 80 becomes 25, but 20 remains 20.
        if (type == ConditionType.Dying && unit.CurrentHP > share * unit.ConfirmedMaxHp())
            unit.CurrentHP = low;
    }
}
