using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Adds so many per cent (the second value) to what a spell has done, if it has one of the elements of a group (the first; 0 for any).</summary>
public sealed class BattleFunctionMagicDuplation : BattleBasicFunction
{
    /// <summary>What comes on top for each unit; the spell has taken its own share already.</summary>
    public OrderedMap<BattleUnitData, ICalcResult> IMagicDuplationResult { get; set; } = [];

    bool IsMatchAttribute(int attributeId) => Value1 == 0 || GroupMasterUtility.GetResistanceAttributeDic(Value1).ContainsKey(attributeId);

    public override void HitCalc()
    {
        var (ability, item) = (battleActData.Ability, battleActData.Item);
        int group = ability?.BattleFunctionGroupId ?? item?.BattleFunctionGroupId ?? 0,
            element = ability?.AttributeId ?? item?.Item?.AttributeId ?? 0;
        if (!IsMatchAttribute(element) || MasterManager.GetData<FunctionGroup>(group)?.Function1Id != (int)FunctionType.Magic)
            return;
        int most = GameConstantIntUtility.GetValue1ByKey("MAX_HIT_VALUE");
        foreach (var (unit, result) in ICalcResultDic)
        {
            int value = result.GetValue(false),
                more = Math.Min((int)(Value2 / 100f * value), most - value);
            var extra = new CalcResult();
            extra.Clone(result);
            extra.SetValue(more);
            IMagicDuplationResult[unit] = extra;
            result.SetValue(value + more);
            Battle.Log($"Magic multiplied\n{value + more} from {value}, {Value2}%\n----");
        }
    }

    public override void UpdateParameter()
    {
        foreach (var (unit, extra) in IMagicDuplationResult)
            unit.BattleUnitDataInfo.Parameter!.CurrentHP -= extra.GetValue(false);
    }
}
