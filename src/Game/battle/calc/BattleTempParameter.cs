using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>What a battle changes in somebody's strength and resistances, until it ends.</summary>
public sealed partial class BattleTempParameter
{
    readonly Dictionary<int, int> parameterGroupDic = [],
        sums = [];
    readonly OrderedMap<int, int> attributeGroupDic = [],
        resistanceConditionList = [];

    /// <summary>All changes of a group. They add up.</summary>
    public void SetTempParameter(int parameterGroupId)
    {
        foreach (var (type, value) in GroupMasterUtility.GetParameterDic(parameterGroupId, null))
            SetTempParameter(type, value);
    }

    public void SetTempParameter(int parameterType, int value) =>
        parameterGroupDic[parameterType] = parameterGroupDic.GetValueOrDefault(parameterType) + value;

    /// <summary>How the unit takes elements from now on.</summary>
    public void SetTempAttribute(int attributeGroupId)
    {
        foreach (var (attribute, value) in GroupMasterUtility.GetResistanceAttributeDic(attributeGroupId))
            SetTempAttribute(attribute, value);
    }

    public void SetTempAttribute(int attributeId, int value) => attributeGroupDic[attributeId] = value;

    /// <summary>Which conditions it wards off from now on.</summary>
    public void SetResistanceCondition(int resistanceConditionId)
    {
        foreach (var (condition, value) in GroupMasterUtility.GetResistanceConditionDic(resistanceConditionId))
            resistanceConditionList[condition] = value;
    }

    public OrderedMap<int, int> GetAttributeValue() => new(attributeGroupDic);

    public OrderedMap<int, int> GetResistanceCondition() => new(resistanceConditionList);

    public void Clear()
    {
        parameterGroupDic.Clear();
        attributeGroupDic.Clear();
        resistanceConditionList.Clear();
    }

    /// <summary>Works out anew what these changes and those of the unit's conditions make of it. Whoever has grown old weakens by a rule of its own.</summary>
    public void UpdateParameter(CharacterParameterBase parameter, IReadOnlyList<BattleConditionFunction> functions)
    {
        sums.Clear();
        foreach (var (type, value) in parameterGroupDic)
            sums[type] = value;
        OrderedMap<int, int> attributes = GetAttributeValue(),
            conditions = GetResistanceCondition();
        List<int> races = [];
        foreach (var function in functions)
        {
            foreach (var (type, value) in function.parameterGroupDic)
                sums[type] = sums.GetValueOrDefault(type) + value;
            BattleUtility.UpdateDicResistance(attributes, function.attributeGroupDic);
            foreach (var (condition, value) in function.resistanceConditionDic)
                conditions[condition] = value;
            races.AddRange(function.activeRaceList);
        }
        if (!ConditionUtility.IsHavingCondition(parameter, ConditionType.Aging))
            foreach (var row in MasterManager.GetList<Parameter>())
                BattleUtility.SetTemporaryParameter(parameter, (ParameterType)row.ParameterTypeId, sums.GetValueOrDefault(row.Id));
        (parameter.TemporaryResistanceAttributeList, parameter.TemporaryResistanceCondtionList, parameter.TemporaryActiveRaceList) = (
            attributes,
            conditions,
            races
        );
    }
}
