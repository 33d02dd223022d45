/*
 * Tells which enum gives names to the numbers of a table's column, so that a sheet may write a
 * member's name there. Find takes the table and the column apart, tries one rule for range columns
 * first, and then looks up the joined "table.column" in a fixed dictionary. The answer is only the
 * type; turning a word into its number is left to the caller. Null means that the column has no
 * such names.
 */
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;

namespace ContentBuilder.Tables;

/// <summary>Columns whose numbers have names in the game's code; a sheet may write those.</summary>
static class ColumnWords
{
    /// <summary>
    /// Keys must be spelt just as Find joins them, with a dot and in the same case, since the
    /// default string comparison is exact.
    /// </summary>
    static readonly Dictionary<string, Type> words = new()
    {
        ["ability.type_id"] = typeof(AbilityType),
        ["chanting.ability_type_id"] = typeof(AbilityType),
        ["chanting.for_ai_type_id"] = typeof(ForAiType),
        ["function.type_id"] = typeof(FunctionType),
        ["ability.system_id"] = typeof(AbilitySystemType),
        ["item.system_id"] = typeof(AbilitySystemType),
        ["ability.reaction_type"] = typeof(AbilityRectionType),
        ["condition.condition_type"] = typeof(ConditionType),
        ["condition.until_type"] = typeof(ConditionUntilType),
        ["condition.system_type"] = typeof(ConditionSystemType),
        ["condition.invalid_type"] = typeof(InvalidType),
        ["attribute_group.attribute_id"] = typeof(AttributeType),
        ["attribute_group.type_id"] = typeof(ResistanceAttributeType),
        ["ability.attribute_id"] = typeof(AttributeType),
        ["item.attribute_id"] = typeof(AttributeType),
        ["weapon.attribute_id"] = typeof(AttributeType),
        ["weapon.category_type"] = typeof(WeaponCategory),
        ["content.type_id"] = typeof(ContentType),
        ["content_flag_group.content_flag_id"] = typeof(ContentFlagType),
        ["monster.in_type_id"] = typeof(MonsterInType),
        ["monster.disappear_type_id"] = typeof(MonsterDisappearType),
        ["battle_flag_group.battle_flag_id"] = typeof(BattleFlagType),
        ["command.command_type"] = typeof(CommandType),
        ["command.execution_type"] = typeof(ExecutionType),
        ["command.list_type"] = typeof(CommandListType),
        ["command.consume_type"] = typeof(CommandConsumeType),
        ["command.release_type"] = typeof(CommandReleaseType),
        ["sub_command.type_id"] = typeof(SubCommandType),
        ["exp_table.type_id"] = typeof(ExpTableType),
        ["parameter_correction.type_id"] = typeof(ParameterCorrectionType),
    };

    /// <summary>
    /// The pattern "ability" or "item" binds tighter than &amp;&amp;, so both tables need the
    /// ending. Thus "ability" with "renge_id", or with a longer name that ends so, gives
    /// AbilityRangeType, while other tables go to the dictionary.
    /// </summary>
    public static Type? Find(string table, string column) =>
        table is "ability" or "item" && column.EndsWith("renge_id", StringComparison.Ordinal)
            ? typeof(AbilityRangeType)
            : words.GetValueOrDefault($"{table}.{column}");
}
