using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
namespace Vorn.Battle.Function;

/// <summary>One effect of an ability or an item on one target: worked out first, applied afterwards. There is a new one for every use.</summary>
public abstract partial class FunctionBase
{
    /// <summary>What they mean is up to each function.</summary>
    protected int Value1 { get; private set; }
    protected int Value2 { get; private set; }
    protected int Value3 { get; private set; }
    public BattleActData.TargetType TargetType { get; set; }
    /// <summary>How many are meant at once.</summary>
    public int TargetSum { get; set; } = 1;
    protected CalcResult calcResult = new();
    protected CharacterParameterBase attack = null!, target = null!;

    public void SetValue(int value1, int value2, int value3) => (Value1, Value2, Value3) = (value1, value2, value3);

    public virtual void MainCalc(CharacterParameterBase attackParameter, CharacterParameterBase targetParameter, Ability? ability, OwnedItemData? item)
    {
        (attack, target) = (attackParameter, targetParameter);
        Calc(ability, item);
        if (calcResult.HitType == HitType.Recovery && target.ConfirmedConditionList().Exists(c => c.RecoveryInvalid == 1)) calcResult.HitType = HitType.Miss;
    }

    /// <summary>Makes the result.</summary>
    protected abstract void Calc(Ability? ability, OwnedItemData? item);
    /// <summary>Lets it happen.</summary>
    public abstract void UpdateParameter();

    public CalcResult GetCalcResult() => calcResult;
}
