using Engine;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Data;

// Conditions, elements and species.
partial class PlayerCharacterParameter
{
    readonly List<Condition> confirmedConditions = [],
        confirmedFrom = [];

    /// <summary>The conditions but for those that others make impossible. The list is this object's own and changes with the next call.</summary>
    public override List<Condition> ConfirmedConditionList()
    {
        if (confirmedFrom.SequenceEqual(CurrentConditionList))
            return confirmedConditions;
        Refill(confirmedFrom, CurrentConditionList);
        Refill(confirmedConditions, CurrentConditionList);
        foreach (var condition in CurrentConditionList)
        foreach (var impossible in ConditionUtility.InvaildMasterConditions(condition.EraseConditionGroupId))
            confirmedConditions.RemoveAll(c => c.Id == impossible.Id);
        return confirmedConditions;
    }

    static void Refill(List<Condition> list, List<Condition> from)
    {
        list.Clear();
        list.AddRange(from);
    }

    public override List<int> ConfirmedRaceList() => [.. BaseRaceList, .. EquipRaceList, .. TemporaryRaceList];

    public override List<int> ConfirmedActiveRaceList() => [.. BaseActiveRaceList, .. EquipActiveRaceList, .. TemporaryActiveRaceList];

    public List<int> ConfirmedActiveRaceListExceptWeapon() => [.. BaseActiveRaceList, .. TemporaryActiveRaceList];

    public override OrderedMap<int, int> ConfirmedResistanceAttributeList()
    {
        var result = ResistanceUtility.MargedResistanceAttribute(BaseResistanceAttributeList, EquipResistanceAttributeList);
        ResistanceUtility.InsertResistanceAttribute(result, TemporaryResistanceAttributeList);
        return result;
    }

    public override OrderedMap<int, int> ConfirmedResistanceCondtionList() =>
        Merge(BaseResistanceCondtionList, EquipResistanceCondtionList, TemporaryResistanceCondtionList);

    /// <summary>The resistances outside battle: those of the present conditions, but not those of the equipment.</summary>
    public OrderedMap<int, int> MenuResistanceCondtionList() =>
        Merge([
            BaseResistanceCondtionList,
            TemporaryResistanceCondtionList,
            .. CurrentConditionList.Select(c => GroupMasterUtility.GetResistanceConditionDic(c.ConditionGroupId)),
        ]);

    /// <summary>Of several values for a key the last one counts.</summary>
    static OrderedMap<int, int> Merge(params IEnumerable<IReadOnlyDictionary<int, int>> maps)
    {
        var result = new OrderedMap<int, int>();
        foreach (var map in maps)
        foreach (var (key, value) in map)
            result[key] = value;
        return result;
    }
}
