/*
 * Checks the tables on which the rules of battle and a new game rest: constants, functions,
 * abilities and conditions. Two sorts of checks are mixed here: lists in this class name what has
 * to exist at least once, and loops over rows test the values and links of what is there. Several
 * checks stay silent while their table is empty, so a project can be filled step by step. The
 * methods do not depend on each other and may run in any order.
 */
using ContentBuilder.Tables;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace ContentBuilder.Checks;

/// <summary>Constants, functions, conditions and abilities: what the rules of battle rest on.</summary>
static class RuleChecks
{
    /// <summary>Divisors, limits and the times an enemy may act: without them the game divides by 0, or nobody acts.</summary>
    static readonly string[] constants =
    [
        "MAX_LV",
        "MAX_LV_PROG",
        "MAX_EXP",
        "MAX_HP",
        "MAX_MP",
        "MAX_HIT_VALUE",
        "RATE_HAVE_NEAR_DEATH",
        "RATE_HAVE_NEAR_DEATH_PROG",
        "ATP_COEFFICIENT",
        "MAX_ITEM",
        "MAX_GIL",
        "MAX_STEPS",
        "BATTLE_ATTACK_SPEED_BASIC_VALUE",
        "MAX_GETAWAY_PROBABILITY_RATE",
        "BATTLE_COMMAND_RETURN",
        .. Enumerable.Range(1, 9).Select(n => $"ENEMY_CONTINUOUS_ACT_TIMES_LIMIT_{n}"),
    ];

    /// <summary>
    /// Key names have to be unique, because ToDictionary throws on a second one with the same name.
    /// </summary>
    public static IEnumerable<Problem> Constants(GameData data)
    {
        if (!data.Uses<GameConstantInt>())
            yield break;
        var known = data.All<GameConstantInt>().ToDictionary(c => c.KeyName);
        // A missing constant is reported against the table, with a hint at similar names; one that
        // is there but not above 0 is reported at its own row.
        foreach (string key in constants)
            if (!known.TryGetValue(key, out var constant))
                yield return GameData.Missing<GameConstantInt>($"'{key}' is missing{Near.Hint(key, known.Keys)}");
            else if (constant.Value1 <= 0)
                yield return data.Wrong(constant, $"{key} is {constant.Value1}, but has to be above 0");
    }

    public static IEnumerable<Problem> NewGame(GameData data)
    {
        if (!data.Uses<InitializeData>())
            yield break;
        // Only the presence of the two keys is checked here, not whether their values lead to a
        // map or an entry.
        foreach (string key in new[] { "INT_START_MAP_ID", "INT_MAP_POINTIN" })
            if (!data.All<InitializeData>().Any(d => d.KeyName == key))
                yield return GameData.Missing<InitializeData>($"'{key}' is missing");
    }

    /// <summary>They always miss: only other titles reckon with them.</summary>
    static readonly FunctionType[] others =
    [
        FunctionType.Recovery,
        FunctionType.Physical,
        FunctionType.Magic,
        FunctionType.BaseValueFixedHPRecovery,
        FunctionType.BaseValueFixedHPMagic,
        FunctionType.ResultValueFixedHPRecovery,
        FunctionType.ParameterFixedCoefficientPhysical,
    ];

    public static IEnumerable<Problem> Functions(GameData data)
    {
        // Function groups that a menu can run, from abilities and items alike; the last check in
        // the loop applies only to these.
        HashSet<int> inMenu =
        [
            .. data.All<Ability>().Select(a => a.MenuFunctionGroupId),
            .. data.All<Item>().Select(i => i.MenuFunctionGroupId),
        ];
        foreach (var g in data.All<FunctionGroup>())
        {
            // The columns hold plain numbers; the cast makes them comparable with the list above
            // and gives the message a name in place of a number.
            foreach (int id in new[] { g.Function1Id, g.Function2Id, g.Function3Id })
                if (others.Contains((FunctionType)id))
                    yield return data.Wrong(
                        g,
                        $"{(FunctionType)id} always misses; damage and healing go through {FunctionType.Unique}",
                        fails: false
                    );
            // The first value of a function can be the number of a row, and TargetOf tells in
            // which table. Functions for which it gives null point to none, and a value of 0 is
            // not looked up.
            foreach (
                var (id, value) in new[]
                {
                    (g.Function1Id, g.Function1Value1),
                    (g.Function2Id, g.Function2Value1),
                    (g.Function3Id, g.Function3Value1),
                }
            )
                if (value != 0 && FunctionWords.TargetOf(id) is { } target && !TableChecks.Known(data, target).Contains(value))
                    yield return data.Wrong(
                        g,
                        $"function {id} is about {value}, but '{target}' has {TableChecks.Nearest(TableChecks.Known(data, target), value)}"
                    );
            if (inMenu.Contains(g.Id) && g.Function3Id != 0)
                yield return data.Wrong(g, $"the menu does not read function3_id ({g.Function3Id}), 0 belongs there", fails: false);
        }
    }

    /// <summary>
    /// At least one ability of each of these types has to exist once the table is in use. A type
    /// added here becomes a demand on all content.
    /// </summary>
    static readonly int[] abilityTypes = [4, 5, 6, 7, 8, 26, 40, 41];

    public static IEnumerable<Problem> Abilities(GameData data)
    {
        if (!data.Uses<Ability>())
            yield break;
        var chanted = data.All<Chanting>().Select(c => c.AbilityTypeId).ToHashSet();
        // Grouping gives one problem per type, placed at its first ability, however many abilities
        // share the missing row.
        foreach (var type in data.All<Ability>().GroupBy(a => a.TypeId))
            if (!chanted.Contains(type.Key))
                yield return data.Wrong(type.First(), $"its type_id {type.Key} has no row in 'chanting'");
        foreach (int type in abilityTypes)
            if (!data.All<Ability>().Any(a => a.TypeId == type))
                yield return GameData.Missing<Ability>($"an ability of type {type} ({(AbilityType)type}) is missing");
    }

    /// <summary>
    /// The same demand for conditions: each type needs at least one row as soon as 'condition' has
    /// any.
    /// </summary>
    static readonly int[] conditionTypes = [1, 3, 4, 5, 8, 9, 10, 11, 12, 17, 34, 106, 408, 413, 432, 501, 507, 508, 524, 525, 526, 527];

    public static IEnumerable<Problem> Conditions(GameData data)
    {
        if (!data.Uses<Condition>())
            yield break;
        var all = data.All<Condition>();
        foreach (int type in conditionTypes)
            if (!all.Any(c => c.ConditionType == type))
                yield return GameData.Missing<Condition>($"a condition of type {type} ({(ConditionType)type}) is missing");
        // A 0 is looked up like other numbers, so conditions with 0 pass only if
        // 'erase_condition_group' has a row whose group is 0.
        var groups = data.All<EraseConditionGroup>().Select(g => g.GroupId).ToHashSet();
        foreach (var c in all)
        {
            if (!groups.Contains(c.EraseConditionGroupId))
                yield return data.Wrong(
                    c,
                    $"erase_condition_group_id {c.EraseConditionGroupId} has no row in 'erase_condition_group', not even 0 may lack one"
                );
            // Only rate type 3 divides by its value; with other types a value of 0 is no problem
            // here.
            if (c.RateType1 == 3 && c.RateValue1 == 0)
                yield return data.Wrong(c, "rate_type1 3 divides by rate_value1, which is 0");
            if (c.RateType2 == 3 && c.RateValue2 == 0)
                yield return data.Wrong(c, "rate_type2 3 divides by rate_value2, which is 0");
        }
        // Only the first condition of this type is tested. If there is none, nothing is reported
        // here.
        if (all.FirstOrDefault(c => c.ConditionType == (int)ConditionType.UnableFight) is { GameOverTarget: 0 } fallen)
            yield return data.Wrong(fallen, "game_over_target is 0: a battle that everybody lost would never end");
    }

    /// <summary>
    /// What a trade gives its wearer from birth is found as the first condition of its type, and would end with any ability that gives it,
    /// too.
    /// </summary>
    public static IEnumerable<Problem> Innate(GameData data)
    {
        foreach (var job in data.All<Job>())
        {
            // An initial_condition that leads to no row gives nothing to compare, so the trade is
            // passed over.
            if (data.All<Condition>()[job.InitialCondition] is not { } innate)
                continue;
            // First always finds something, since the condition itself is in the table. If
            // conditions 12 and 30 share a type and the trade names 30, the search gives 12 and
            // the trade is reported.
            if (data.All<Condition>().First(c => c.ConditionType == innate.ConditionType) != innate)
                yield return data.Wrong(job, $"initial_condition {innate.Id} is not the first condition of its type", fails: false);
            // Abilities give conditions through groups, so the groups that hold this condition are
            // gathered first. The first ability that uses one of them is named, even if there are
            // more.
            var groups = data.All<ConditionGroup>().Where(g => g.ConditionId == innate.Id).Select(g => g.GroupId).ToHashSet();
            if (data.All<Ability>().FirstOrDefault(a => groups.Contains(a.ConditionGroupId)) is { } ability)
                yield return data.Wrong(job, $"initial_condition {innate.Id} is also given by ability {ability.Id}", fails: false);
        }
    }
}
