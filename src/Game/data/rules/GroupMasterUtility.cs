/*
 * Turns the flat rows of the group tables into lookups by group number. Most lookups are built by
 * Members, which lists the members of each group, or by Resistances, which maps each member to its
 * type; the getters read them and answer an unknown group with something empty. GetParameterDic
 * works differently: it computes a fresh result for one unit on each call, with HalfLevel for the
 * special case of a halved level.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>
/// The members of groups. Many columns name a group: all rows of the group's table with that number, in table order. A group without rows is empty.
/// What is handed out is shared; nobody changes it.
/// </summary>
public static class GroupMasterUtility
{
    /// <summary>
    /// One read-only instance serves as the answer for each group without resistances, so a lookup
    /// that misses allocates nothing.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, int> EmptyResistance = new Dictionary<int, int>().AsReadOnly();

    /// <summary>
    /// AttributeGroup rows serve two purposes, told apart by TypeId. Only Active and Special rows
    /// count as attacking elements; resistanceAttributes takes the rows of all types.
    /// </summary>
    static readonly MasterCache<Dictionary<int, IReadOnlyList<int>>> activeAttributes = new(() =>
        Members<AttributeGroup>(
            r => r.GroupId,
            r => r.AttributeId,
            r => (ResistanceAttributeType)r.TypeId is ResistanceAttributeType.Active or ResistanceAttributeType.Special
        )
    );
    static readonly MasterCache<Dictionary<int, IReadOnlyList<int>>> species = new(() =>
        Members<SpeciesGroup>(r => r.GroupId, r => r.SpeciesId)
    );
    static readonly MasterCache<Dictionary<int, IReadOnlyList<int>>> monsterFlags = new(() =>
        Members<MonsterFlagGroup>(r => r.GroupId, r => r.MonsterFlagId)
    );
    static readonly MasterCache<Dictionary<int, IReadOnlyList<int>>> contentFlags = new(() =>
        Members<ContentFlagGroup>(r => r.GroupId, r => r.ContentFlagId)
    );
    static readonly MasterCache<Dictionary<int, IReadOnlyList<int>>> conditions = new(() =>
        Members<ConditionGroup>(r => r.GroupId, r => r.ConditionId)
    );
    /// <summary>
    /// Members yields plain numbers, so a second pass casts them to the enum and keeps their order
    /// and repeats.
    /// </summary>
    static readonly MasterCache<Dictionary<int, IReadOnlyList<BattleFlagType>>> battleFlags = new(() =>
        Members<BattleFlagGroup>(r => r.GroupId, r => r.BattleFlagId)
            .ToDictionary(g => g.Key, IReadOnlyList<BattleFlagType> (g) => [.. g.Value.Select(f => (BattleFlagType)f)])
    );
    /// <summary>
    /// Passes no complaint, so an element listed twice in a group is dropped silently, unlike a
    /// condition below.
    /// </summary>
    static readonly MasterCache<Dictionary<int, IReadOnlyDictionary<int, int>>> resistanceAttributes = new(() =>
        Resistances<AttributeGroup>(r => r.GroupId, r => r.AttributeId, r => r.TypeId)
    );
    static readonly MasterCache<Dictionary<int, IReadOnlyDictionary<int, int>>> resistanceConditions = new(() =>
        Resistances<ConditionGroup>(
            r => r.GroupId,
            r => r.ConditionId,
            r => r.TypeId,
            "Condition Id {0} is already exist in Condition Group {1}"
        )
    );
    /// <summary>
    /// Built from the conditions lookup but walked in the order of the Condition table. A group
    /// listing 7, 3, 7 gives 3, 7 if the table has 3 first, and an id without a Condition row drops
    /// out.
    /// </summary>
    static readonly MasterCache<Dictionary<int, IReadOnlyList<Condition>>> conditionMasters = new(() =>
        conditions!.Value.ToDictionary(
            g => g.Key,
            IReadOnlyList<Condition> (g) => [.. MasterManager.GetList<Condition>().Where(c => g.Value.Contains(c.Id))]
        )
    );
    static readonly MasterIndex<ConditionGroup, int> conditionGroups = new(r => r.GroupId);
    static readonly MasterIndex<ParameterGroup, int> parameterGroups = new(r => r.GroupId);

    /// <summary>The elements that the group attacks with.</summary>
    public static IReadOnlyList<int> GetActiveAttributeList(int groupId) => activeAttributes.Value.GetValueOrDefault(groupId, []);

    /// <summary>From element to how it is taken; a <see cref="ResistanceAttributeType"/>.</summary>
    public static IReadOnlyDictionary<int, int> GetResistanceAttributeDic(int groupId) =>
        resistanceAttributes.Value.GetValueOrDefault(groupId, EmptyResistance);

    /// <summary>From condition to how it is taken; a <see cref="ResistanceConditionType"/>.</summary>
    public static IReadOnlyDictionary<int, int> GetResistanceConditionDic(int groupId) =>
        resistanceConditions.Value.GetValueOrDefault(groupId, EmptyResistance);

    public static IReadOnlyList<int> GetSpeciesList(int groupId) => species.Value.GetValueOrDefault(groupId, []);

    /// <summary>
    /// Races and species share one table, so a race group number is a species group number.
    /// </summary>
    public static IReadOnlyList<int> GetRaceList(int groupId) => GetSpeciesList(groupId);

    public static IReadOnlyList<BattleFlagType> GetBattleFlagGroupList(int groupId) => battleFlags.Value.GetValueOrDefault(groupId, []);

    public static IReadOnlyList<int> GetMonsterFlagList(int groupId) => monsterFlags.Value.GetValueOrDefault(groupId, []);

    /// <summary>
    /// Group 0 means no flags and is answered before the lookup, so even rows numbered 0 would not
    /// count.
    /// </summary>
    public static IReadOnlyList<int> GetContentFlagList(int groupId) =>
        groupId == 0 ? [] : contentFlags.Value.GetValueOrDefault(groupId, []);

    /// <summary>
    /// Gives whole rows, for callers that need more than the condition ids of GetConditions.
    /// </summary>
    public static ConditionGroup[] GetRecords(int groupId) => conditionGroups[groupId];

    public static IReadOnlyList<int> GetConditions(int groupId) => conditions.Value.GetValueOrDefault(groupId, []);

    /// <summary>The conditions of a group in the order of their own table, each once.</summary>
    public static IReadOnlyList<Condition> GetConditionMasters(int groupId) => conditionMasters.Value.GetValueOrDefault(groupId, []);

    /// <summary>What a parameter group changes on this unit, by kind of parameter. A group that names a kind twice has no effect.</summary>
    public static Dictionary<int, int> GetParameterDic(int groupId, CharacterParameterBase? parameter)
    {
        // The values of VerticalId that need treatment here; with any other the row's value is
        // taken as it stands.
        const int lower = 2,
            percent = 3;
        // A new dictionary for each call, so unlike the cached lookups it belongs to the caller.
        var result = new Dictionary<int, int>();
        foreach (var row in parameterGroups[groupId])
        {
            // Lowering rows store a positive amount: 10 becomes -10. A percent row without a unit
            // to measure against also keeps its raw number.
            int value = row.VerticalId == lower ? -row.Value : row.Value;
            if (row.VerticalId == percent && parameter != null)
            {
                var kind = (ParameterType)row.ParameterId;
                bool halvesLevel = kind == ParameterType.Level && row.Value == -50;
                // The percentage is taken of the unit's confirmed value and cut toward zero: 25
                // percent of 250 is 62, and -25 percent is -62. Kinds that GetMaxValue refuses log
                // an error there and give 0.
                value = halvesLevel ? HalfLevel(parameter) : (int)(row.Value / 100f * ParameterUtility.GetMaxValue(parameter, kind));
                // A percentage must not push the level below 1: at confirmed level 10 a change of
                // -10 would leave 0, so the row is skipped. Halving is still let through when the
                // ConfirmedProgLevel stays at 1 or more after it. A skipped row never enters the
                // result, so it does not count as a duplicate either.
                if (
                    kind == ParameterType.Level
                    && parameter.ConfirmedLevel() + value < 1
                    && !(halvesLevel && parameter.ConfirmedProgLevel() + value >= 1)
                )
                    continue;
            }
            if (result.TryAdd(row.ParameterId, value))
                continue;
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                $"Error Excption :ParameterGroup　に　重複する　parameterIdがあります　id ->{row.ParameterId} / parameter_group names a parameter twice"
            );
            // Throws away the kinds gathered so far as well, not just the one named twice.
            return [];
        }
        return result;
    }

    /// <summary>Half of the level, and all that a temporary rise has put above the limit.</summary>
    static int HalfLevel(CharacterParameterBase parameter)
    {
        // The level without the temporary rise is kept in a different member for players than for
        // other units.
        int own = parameter is PlayerCharacterParameter player ? player.AddtionalLevel : parameter.BaseLevel;
        // With a limit of 99, an own level of 90 and a temporary rise of 20, the excess is 11;
        // below the limit it is 0.
        int excess = Math.Max(0, parameter.TemporaryLevel - GameConstantIntUtility.GetValue1ByKey("MAX_LV_PROG") + own);
        // Floor rounds a negative number away from zero, so an odd level loses the larger half: 15
        // without excess gives -8. The result is a change to add, not the new level.
        return (int)MathF.Floor(-parameter.ConfirmedProgLevel() / 2f - excess);
    }

    /// <summary>
    /// Rows keep their table order within a group and repeats stay in the list. Without a filter
    /// each row is taken.
    /// </summary>
    static Dictionary<int, IReadOnlyList<int>> Members<T>(Func<T, int> group, Func<T, int> member, Func<T, bool>? takes = null)
        where T : MasterBase =>
        MasterManager
            .GetList<T>()
            .Where(takes ?? (_ => true))
            .GroupBy(group)
            .ToDictionary(g => g.Key, IReadOnlyList<int> (g) => [.. g.Select(member)]);

    /// <summary>A member that comes twice keeps its first resistance.</summary>
    static Dictionary<int, IReadOnlyDictionary<int, int>> Resistances<T>(
        Func<T, int> group,
        Func<T, int> member,
        Func<T, int> type,
        string? complaint = null
    )
        where T : MasterBase
    {
        var groups = new Dictionary<int, IReadOnlyDictionary<int, int>>();
        foreach (var rows in MasterManager.GetList<T>().GroupBy(group))
        {
            var map = new Engine.OrderedMap<int, int>();
            // TryAdd refuses a member that is already in the map, which is what keeps the first
            // row. The complaint is formatted with the member as {0} and the group as {1}.
            foreach (var row in rows)
                if (!map.TryAdd(member(row), type(row)) && complaint != null)
                    Engine.Log.Error(string.Format(complaint, member(row), rows.Key));
            groups[rows.Key] = map;
        }
        return groups;
    }
}
