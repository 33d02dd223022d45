using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>An effect as menus use it.</summary>
public partial interface IFunction
{
    void MainCalc(CharacterParameterBase? attackParameter, CharacterParameterBase targetParameter, Ability? ability, OwnedItemData? item);
    void UpdateParameter();
}

/// <summary>An effect as battles use it.</summary>
public partial interface IBattleFunction : IFunction
{
    void SetTargetType(BattleActData.TargetType targetType);

    /// <summary>What happens to the user alone.</summary>
    void FixedParameter(CharacterParameterBase attackParameter);
    void SetAbilityItem(Ability? ability, OwnedItemData? item);

    /// <summary>A copy of the outcome for the target.</summary>
    ICalcResult GetCalcResult();

    /// <summary>The outcome for the user, if there is one.</summary>
    ICalcResult? GetAttackCalcResult();

    /// <summary>It cures; such an effect reaches those whom nothing else can hit.</summary>
    bool IsRecoveryConditionFunction();
    void SetCalcResultStatus(int value, HitType hitType, int hitCount, IEnumerable<Condition>? conditionTypes, bool isValueOverFlow);
}

/// <summary>One effect of an ability or an item on one target: worked out first, applied afterwards. There is a new one for every target of every use.</summary>
public abstract partial class FunctionBase : IBattleFunction
{
    const int findsHidden = 1;

    /// <summary>What they mean is up to each function.</summary>
    protected int Value1,
        Value2,
        Value3;
    protected ICalcResult calcResult = new CalcResult();
    protected ICalcResult? attackCalcResult;
    protected CharacterParameterBase attack = null!,
        target = null!;

    /// <summary>Known in battle only; menus hand them to the calculation alone.</summary>
    protected Ability? ability;
    protected OwnedItemData? item;
    protected BattleActData.TargetType targetType;

    /// <summary>What would fell the living heals the target.</summary>
    protected bool overrideFunctionToUndead;

    protected static bool IsBattle => BattlePlugManager.Instance.isBattle;

    public void SetValue(int value1, int value2, int value3) => (Value1, Value2, Value3) = (value1, value2, value3);

    public void SetTargetType(BattleActData.TargetType targetType) => this.targetType = targetType;

    public void SetAbilityItem(Ability? ability, OwnedItemData? item) => (this.ability, this.item) = (ability, item);

    public virtual void FixedParameter(CharacterParameterBase attackParameter) { }

    public virtual bool IsRecoveryConditionFunction() => false;

    public virtual void MainCalc(
        CharacterParameterBase? attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    )
    {
        (attack, target, overrideFunctionToUndead) = (attackParameter ?? targetParameter, targetParameter, false);
        Calc(ability, item);
        if (calcResult.GetHitType() == HitType.Recovery && target.ConfirmedConditionList().Exists(c => c.RecoveryInvalid == 1))
            SetHitType(HitType.Miss);
        if (ability?.AbilityGroupId == findsHidden && !IsBattle && calcResult.GetHitType() is not (HitType.Non or HitType.Miss))
            target.CurrentConditionList.RemoveAll(c => c.ConditionType == (int)ConditionType.Vanish);
        CheckOverrideUnableFightToUndead();
        calcResult = DamageAggregater.CheckUndead(calcResult, attack, target, ability, overrideFunctionToUndead);
    }

    /// <summary>Makes the result.</summary>
    protected abstract void Calc(Ability? ability, OwnedItemData? item);

    /// <summary>Lets it happen.</summary>
    public abstract void UpdateParameter();

    /// <summary>The calculation, ready for questions about this use.</summary>
    protected ICalcControllerProvider Ask(Ability? ability, OwnedItemData? item)
    {
        BattleControllerManagement.currentProvider.SetStatus(attack, target, ability, item);
        return BattleControllerManagement.currentProvider;
    }

    protected void SetHitType(HitType hitType) =>
        calcResult.SetStatus(
            calcResult.GetValue(calcResult.IsValueOverFlow()),
            hitType,
            calcResult.GetHitCount(),
            null,
            calcResult.IsValueOverFlow()
        );

    /// <summary>Death raises those who are dead already.</summary>
    protected void CheckOverrideUnableFightToUndead()
    {
        if (ability is null || !target.IsUndead())
            return;
        if (ability.Traits.Kills || ability.Id == Rows.Ability.every_fifth)
            overrideFunctionToUndead = true;
        if (ability is not { Traits.GivesCondition: true, Id: Rows.Ability.raises_undead } || target is not PlayerCharacterParameter)
            return;
        overrideFunctionToUndead = true;
        calcResult.SetStatus(0, HitType.Recovery);
    }

    public ICalcResult GetCalcResult()
    {
        var copy = new CalcResult();
        copy.Clone(calcResult);
        return copy;
    }

    public ICalcResult? GetAttackCalcResult()
    {
        if (attackCalcResult is not { } own)
            return null;
        var copy = new CalcResult();
        copy.SetStatus(
            own.GetValue(own.IsValueOverFlow()),
            own.GetHitType(),
            own.GetHitCount(),
            own.GetConditions(),
            own.IsValueOverFlow()
        );
        return copy;
    }

    public void SetCalcResultStatus(
        int value,
        HitType hitType,
        int hitCount,
        IEnumerable<Condition>? conditionTypes,
        bool isValueOverFlow
    ) => calcResult.SetStatus(value, hitType, hitCount, conditionTypes, isValueOverFlow);
}
