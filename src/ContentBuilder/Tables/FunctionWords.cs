/*
 * Turns words about functions into rows and numbers, in two passes that Resolve runs in order. The
 * first makes a function_group row for a phrase such as "give sleep" wherever a column points to
 * that table. The second walks function_group, the new rows included, and replaces names in the
 * value columns by ids. Names of conditions and their groups must be known to the TableSet
 * beforehand, which is why DerivedRows adds condition groups first.
 */
using System.Globalization;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace ContentBuilder.Tables;

/// <summary>
/// What functions are about may be written by name. And a sheet may say what an act does in place of a row of function_group:
/// "give sleep", "cure sleep", the same with a group of conditions, and "give one of" such a group.
/// </summary>
static class FunctionWords
{
    /// <summary>
    /// Group names are kept under this column, not under a table, and DerivedRows also enters the
    /// name of a condition here with the condition's id.
    /// </summary>
    const string Groups = "condition_group.group_id";

    /// <summary>What the first value of a function points to, and with a number behind its name what the second and third do.</summary>
    static readonly Dictionary<string, string> targets = new()
    {
        ["AddCondition"] = "condition",
        ["RecoveryCondition"] = "condition",
        ["UserAddCondition"] = "condition",
        ["UserRecoveryCondition"] = "condition",
        ["AddConditionMulti"] = Groups,
        ["RecoveryConditionMulti"] = Groups,
        ["RandoAddCondition"] = Groups,
        ["Dispel"] = Groups,
        ["MultiPersistenceParameterFixedBattle"] = "parameter_group.group_id",
        ["MultiResistanceAttribute"] = "attribute_group.group_id",
        ["MultiResistanceCondition"] = Groups,
        ["PersistenceParameterFixed"] = "parameter_group.group_id",
        ["RandomAbility"] = "ability_random_group.group_id",
        ["Targeting"] = "ability",
        ["AddEnemy"] = "monster",
        ["ScriptExecution"] = "script",
        ["ChangeBgm"] = "bgm_asset",
        ["ChangeMonsterMaster"] = "monster_party",
        ["ChangeSprite2"] = "monster",
        ["ChangeSprite3"] = "battle_effect_asset",
        ["ContinuousAbility"] = "ability",
        ["ContinuousAbility2"] = "ability",
        ["ContinuousAbilityAct"] = "ability",
        ["DeformationEnemy"] = "monster",
        ["DeformationEnemy2"] = "battle_effect_asset",
        ["DeformationEnemyMode"] = "monster",
        ["DeformationEnemyMode2"] = "battle_effect_asset",
        ["DifferentRange"] = "function_group",
        ["DifferentRange2"] = "function_group",
    };

    /// <summary>The rows, or groups, that the first value of this function points to.</summary>
    public static string? TargetOf(int function) => targets.GetValueOrDefault($"{(FunctionType)function}");

    public static void Resolve(TableSet tables, Output output)
    {
        // A phrase that already names a function_group is left alone. ToArray takes a copy of the
        // rows, because Derive adds to function_group during the walk. Split stops at two pieces,
        // so "give one of x" yields "one of x".
        foreach (
            var (table, column) in MasterTableInfo.All.SelectMany(t =>
                t.Columns.Where(c => c.Target == "function_group").Select(c => (t.Name, c.Name))
            )
        )
        foreach (var row in tables[table].ToArray())
            if (
                row.Values[column] is { Length: > 0 } written
                && tables.Named("function_group", written) is null
                && written.Split(' ', 2) is ["give" or "cure", var what]
            )
                Derive(tables, row, written, what);

        // Must follow the loop above, since derived rows still hold a name in function2_value1.
        foreach (var row in tables["function_group"])
            for (int i = 1; i <= 3; i++)
            for (int value = 1; value <= 3; value++)
                Name(tables, row, $"function{i}_id", $"function{i}_value{value}", value == 1 ? "" : $"{value}", output);
    }

    static void Name(TableSet tables, TableRow row, string function, string column, string place, Output output)
    {
        string written = row.Values[column];
        // Plain numbers stay as written, even if something bears that name; digits too large for
        // an int are treated as a name.
        if (written == "" || int.TryParse(written, CultureInfo.InvariantCulture, out _))
            return;
        // The first value adds nothing to the function's name, the others their digit: value 2 of
        // "ChangeSprite" looks up "ChangeSprite2" and so points to monster.
        string target = targets.GetValueOrDefault(row.Values[function] + place, "");
        if (tables.Named(target, written) is { } id)
        {
            row.Values[column] = id.ToString(CultureInfo.InvariantCulture);
            return;
        }
        string why =
            target == "" ? "a number is needed here" : $"'{target}' knows no such name{Near.Hint(written, tables.NamesOf(target))}";
        // The bad word is reported and then emptied, so no text remains where a number belongs.
        output.Blame(row.Source!, row.Line, $"{column} '{written}': {why}");
        row.Values[column] = "";
    }

    /// <summary>
    /// The asking row is not changed: its column keeps the phrase, which is also the name of the
    /// new row.
    /// </summary>
    static void Derive(TableSet tables, TableRow row, string written, string what)
    {
        bool gives = written.StartsWith("give", StringComparison.Ordinal),
            draws = what.StartsWith("one of ", StringComparison.Ordinal),
            one = tables.Named("condition", what) != null;
        // A single condition is tested before a group, because a condition's name can stand for a
        // group as well. So "give sleep" becomes AddCondition if sleep is a condition, and
        // AddConditionMulti otherwise.
        string function = (gives, one, draws) switch
        {
            (true, true, _) => "AddCondition",
            (true, _, true) => "RandoAddCondition",
            (true, _, _) => "AddConditionMulti",
            (_, true, _) => "RecoveryCondition",
            _ => "RecoveryConditionMulti",
        };
        tables.Derive(
            "function_group",
            row,
            0,
            written,
            ("function1_id", "Unique"),
            ("function2_id", function),
            ("function2_value1", draws ? what["one of ".Length..] : what)
        );
    }
}
