/*
 * Answers questions about conditions from the master data: whether one is of the escape type,
 * which current ones a given type removes, and which remain outside a given set.
 */
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Systems;

partial class ConditionUtility
{
    /// <summary>
    /// An id without a master row gives false.
    /// </summary>
    public static bool IsOutBattle(int id) => MasterManager.GetData<Condition>(id) is { } condition && Is(condition, ConditionType.Escape);

    /// <summary>
    /// A type that has no row in conditionTypes removes nothing and gives an empty list.
    /// </summary>
    public static List<ConditionType> GetRemoveConditions(ConditionType type, IReadOnlyCollection<Condition> current) =>
        conditionTypes.First((int)type) is { } condition
            ? GetRemoveConditions(condition, current).ConvertAll(c => (ConditionType)c.ConditionType)
            : [];

    /// <summary>All conditions but these.</summary>
    public static List<Condition> GetReverseConditionLists(IEnumerable<Condition> conditions) =>
        [.. MasterManager.GetList<Condition>().Except(conditions)];
}
