using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Systems;

// Which conditions a new one drives out, and which keep it away.
partial class ConditionUtility
{
    /// <summary>What a row of the erase table does when a condition of its group comes.</summary>
    enum Erase
    {
        All = 1,
        Cancel = 3,
        Negate = 4,
        AllBut = 5,
        Invalid = 6,
    }

    static readonly MasterIndex<EraseConditionGroup, int> eraseGroups = new(r => r.GroupId);
    static readonly MasterIndex<Condition, int> conditionTypes = new(r => r.ConditionType);
    static readonly MasterCache<Dictionary<(int Group, int Kind), List<Condition>>> erased = new(() =>
        MasterManager
            .GetList<EraseConditionGroup>()
            .GroupBy(r => (r.GroupId, r.TypeId), r => MasterManager.GetData<Condition>(r.EraseCondition))
            .ToDictionary(g => g.Key, g => g.OfType<Condition>().ToList())
    );

    /// <summary>The conditions that a group names in its rows of one kind.</summary>
    public static IReadOnlyList<Condition> GetEraseCondition(int groupId, int kind) =>
        erased.Value.GetValueOrDefault((groupId, kind)) ?? [];

    public static IReadOnlyList<Condition> CancellationMasterConditions(int groupId) => GetEraseCondition(groupId, (int)Erase.Cancel);

    public static IReadOnlyList<Condition> InvaildMasterConditions(int groupId) => GetEraseCondition(groupId, (int)Erase.Invalid);

    static IReadOnlyList<Condition> Negated(Condition condition) => GetEraseCondition(condition.EraseConditionGroupId, (int)Erase.Negate);

    /// <summary>Settles the conditions of a unit after this one was added to the end of its list.</summary>
    public static void Conflict(CharacterParameterBase unit, int id)
    {
        if (MasterManager.GetData<Condition>(id) is not { } added)
        {
            Log.Error($"There is no condition {id}");
            return;
        }
        var current = unit.CurrentConditionList;
        if (InvalidCondition(unit, added))
            return;
        if (IsNegate(unit, id))
        {
            current.Remove(added);
            current.RemoveAll(Negated(added).Contains);
        }
        if (!added.IsOverlaped())
            while (current.IndexOf(added) != current.LastIndexOf(added))
                current.Remove(added);
        current.RemoveAll(GetRemoveConditions(added, current).Contains);
    }

    /// <summary>Takes the new condition away again when another one, for example of a worn ring, makes it impossible.</summary>
    static bool InvalidCondition(CharacterParameterBase unit, Condition added)
    {
        IEnumerable<Condition> present = unit is PlayerCharacterParameter player
            ? player.EquipConditionList.Concat(player.CurrentConditionList)
            : unit.ConfirmedConditionList();
        return present.Any(c => InvaildMasterConditions(c.EraseConditionGroupId).Contains(added))
            && unit.CurrentConditionList.RemoveAll(c => c == added) > 0;
    }

    /// <summary>Whether the unit carries something that this condition and itself cancel out.</summary>
    public static bool IsNegate(CharacterParameterBase unit, int id)
    {
        if (MasterManager.GetData<Condition>(id) is not { } added)
            return false;
        var others = unit.CurrentConditionList.ToList();
        others.Remove(added);
        return Negated(added).Any(others.Contains);
    }

    /// <summary>Whether the condition has an effect on a unit that already carries it: it stacks, or twice is none.</summary>
    public static bool IsRepeatable(Condition condition) =>
        condition.IsOverlaped()
        || Array.Find(eraseGroups[condition.EraseConditionGroupId], r => (Erase)r.TypeId == Erase.Negate) is { } negates
            && negates.ConditionId == negates.EraseCondition;

    /// <summary>The conditions that go when this one has come; each entry of the result is worth one keeping.</summary>
    public static List<Condition> GetRemoveConditions(Condition condition, IReadOnlyCollection<Condition> current)
    {
        var result = new List<Condition>();
        var kept = new List<Condition?>();
        foreach (var row in eraseGroups[condition.EraseConditionGroupId])
        {
            var other = MasterManager.GetData<Condition>(row.EraseCondition);
            if ((Erase)row.TypeId == Erase.All)
                AddAllBut(condition);
            else if ((Erase)row.TypeId == Erase.AllBut)
                kept.Add(other);
            else if ((Erase)row.TypeId == Erase.Cancel && other != null && !(other == condition && current.Count(c => c == condition) == 1))
                result.Add(other);
        }
        if (kept.Count == 0)
            return result;
        AddAllBut(condition);
        foreach (var other in kept.OfType<Condition>())
            result.Remove(other);
        return result;

        void AddAllBut(Condition one)
        {
            result.AddRange(MasterManager.GetList<Condition>());
            result.Remove(one);
        }
    }

    /// <summary>The first condition that does this.</summary>
    public static Condition? First(ConditionType type) => conditionTypes.First((int)type);

    /// <summary>All conditions of a kind.</summary>
    public static IReadOnlyList<Condition> OfType(ConditionType type) => conditionTypes[(int)type];
}
