using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

// When a condition ends: by time, by turns, by what befalls its bearer.
partial class BattleConditionFunction
{
    const int never = 999;

    readonly List<int> ReceiveOfExecutionsAttiribute = [],
        ReceiveOfExecutionsAttributeInContinuousAct = [];
    BattleUnitData? monitoringUnit;
    int numberOfExecutionsInContinuousAct,
        currentTurnValue;
    float time;

    /// <summary>Blows and spells that its bearer has taken since it came.</summary>
    public int NumberOfExecutions { get; private set; }
    public int NumberOfExecutionsMagic { get; private set; }

    /// <summary>How often it still helps.</summary>
    public int RemainingNumber { get; set; }

    /// <summary>Images ask for their end with it.</summary>
    protected bool isRemove;

    /// <summary>So many job levels of who brought it make it last a turn longer.</summary>
    protected int calculationFixedValue;
    protected bool isHeist,
        isSlow;

    /// <summary>How long it lasts for a bearer for whom time runs fast or slow.</summary>
    protected int durationValue;

    /// <summary>For developers: how much of its time has passed; nothing where time does not end it.</summary>
    public string DebugPrintEffectTimeText =>
        durationValue > 0 && time > 0 ? $"{time * BattleUnitData.timeMagnification:0} / {durationValue}" : "";

    protected ConditionUntilType Until => (ConditionUntilType)Condition.UntilType;
    protected int ExecutionsOnTheWay => numberOfExecutionsInContinuousAct;

    /// <summary>Time passes for the bearer.</summary>
    public void UpdateCondition()
    {
        if (Until is ConditionUntilType.Turn or ConditionUntilType.ContinuousTurnCalculation)
            currentTurnValue++;
        UpdateCondtitonRecovery(true);
        Update();
    }

    /// <summary>Ends the condition if it is due. Without progress only what befell the bearer counts.</summary>
    public void UpdateCondtitonRecovery(bool isUpdateProgress)
    {
        if (BattleUnitData.normalAttackAddConditions.Contains(Condition.Id))
            return;
        (isHeist, isSlow) = (Has(ConditionType.Heist), Has(ConditionType.Slow));
        int roll = never;
        float elapsed = 0;
        if (isUpdateProgress && (ConditionType == ConditionType.Stop || !Has(ConditionType.Stop)))
        {
            if (ConditionType == ConditionType.Stop && isOverlapping)
                StartOver();
            roll = CommonUtility.GetRandPlus(100);
            time += BattleUtility.GetConditionDurationTime(BattleUnitData, Condition);
            elapsed = time * BattleUnitData.timeMagnification;
        }
        durationValue = Condition.UntilValue;
        if (Until is ConditionUntilType.Time or ConditionUntilType.HitTime or ConditionUntilType.ElementHitTime)
            durationValue =
                isHeist ? Math.Max(1, durationValue / 2)
                : isSlow ? durationValue * 2
                : durationValue;
        if (IsOver(elapsed, roll))
            NaturalRemove();
    }

    /// <summary>Time that stands still once more stands still as long as if it had just begun.</summary>
    void StartOver()
    {
        foreach (var function in BattleUnitData.BattleUnitDataInfo.BattleConditionFunction)
            if (function.Condition?.Id == Condition.Id)
                (function.time, function.isOverlapping) = (0, false);
    }

    bool IsOver(float elapsed, int roll)
    {
        int value = Condition.UntilValue;
        switch (Until)
        {
            case ConditionUntilType.Probability:
                return roll <= value;
            case ConditionUntilType.HpRaito:
                return Parameter.ConfirmedMaxHp() - CommonUtility.GetRandPlus(value) >= Parameter.CurrentHP;
            case ConditionUntilType.Time:
                return elapsed > durationValue;
            case ConditionUntilType.HitCountForPhysical:
                return ConditionType == ConditionType.Blink ? isRemove : NumberOfExecutions >= value;
            case ConditionUntilType.HitTime:
                return NumberOfExecutions >= 1 || elapsed > durationValue;
            case ConditionUntilType.HitPhysicalAttackOrProbability:
                return roll <= value || NumberOfExecutions >= 1;
            case ConditionUntilType.Turn:
                return currentTurnValue >= value;
            case ConditionUntilType.ContinuousTurnCalculation:
                return currentTurnValue >= Math.Min(value + LongerBySkill(), Condition.RateValue1);
            case ConditionUntilType.HitCountForMagic or ConditionUntilType.ContinuationAndHitCountForMagic:
                return NumberOfExecutionsMagic >= value;
            case ConditionUntilType.ElementHitTime:
                return elapsed > durationValue || ReceiveOfExecutionsAttiribute.Contains((int)AttributeType.Flame);
            case ConditionUntilType.HitAndProbability:
                if (NumberOfExecutions < 1)
                    return false;
                NumberOfExecutions = 0;
                return CommonUtility.GetRandPlus(1, 100) <= value;
            case ConditionUntilType.TargetedUnitDead:
                return TargetedUnit != null && ConditionUtility.IsGameOverByUnit(TargetedUnit.BattleUnitDataInfo.Parameter!);
            case ConditionUntilType.MonitoringUnitDead:
                return monitoringUnit is null || ConditionUtility.IsGameOverByUnit(monitoringUnit.BattleUnitDataInfo.Parameter!);
            default:
                return Frames(value) is { } frames && elapsed >= frames / 60f;
        }
    }

    int LongerBySkill() =>
        calculationFixedValue == 0 ? 0 : BattleUtility.GetJobLevel(TargetedUnit?.GetOwnedCharacterData()) / calculationFixedValue;

    /// <summary>The rules that reckon in sixtieths of a second, with the levels of who brought the condition and who bears it; null for other rules.</summary>
    int? Frames(int value)
    {
        int other = (TargetedUnit?.BattleUnitDataInfo.Parameter ?? Parameter).ConfirmedLevel() / 4,
            own = Parameter.ConfirmedLevel() / 4,
            magic = Math.Max(1, Parameter.ConfirmedMagic() / 2);
        bool isAnzen = Parameter.IsAnzen();
        return Until switch
        {
            ConditionUntilType.StopQelt => isAnzen ? 60 : 2 * (value + other - own),
            ConditionUntilType.StopQeltOnlyTargetLevel => 10 * (value + other),
            ConditionUntilType.StopQeltNotCheckAnzen => 4 * (value + other - own),
            ConditionUntilType.StopQeltUnder1 => isAnzen ? 60 - 2 * magic : 2 * (value + other - own - magic),
            ConditionUntilType.Slip => 2 * value,
            ConditionUntilType.DragonArmorReflect => 10 * value,
            ConditionUntilType.Silence => isAnzen ? 120 : 4 * (value + other - own),
            _ => null,
        };
    }

    /// <summary>The moment has come at which conditions of this rule end.</summary>
    public void Recovery(ConditionUntilType untilType)
    {
        if (Until == untilType)
            NaturalRemove();
    }

    /// <summary>Ends by itself; cures take the row alone.</summary>
    public void NaturalRemove()
    {
        NaturalRecovery();
        DropRow();
    }

    protected virtual void NaturalRecovery() { }

    /// <summary>The bearer used an ability that this condition waits for.</summary>
    public void IsNeededAttackAbility(Ability? ability)
    {
        if (Until == ConditionUntilType.AttackType && ability?.AbilityGroupId == Condition.UntilValue)
            DropRow();
    }

    // What befalls its bearer. Blows of one act in several parts count when all have fallen.
    public void CountUpNumberOfExecutions(int addCount, bool isContinuousActOnTheWay)
    {
        int sum = numberOfExecutionsInContinuousAct + addCount;
        numberOfExecutionsInContinuousAct = isContinuousActOnTheWay ? sum : 0;
        if (!isContinuousActOnTheWay)
            NumberOfExecutions += sum;
        UpdateCondtitonRecovery(false);
        if (ConditionType == ConditionType.Blink)
            RemainingNumber = Math.Max(0, RemainingNumber - (isContinuousActOnTheWay ? addCount : sum));
    }

    public void CountUpNumberOfExecutionsMagic(int addCount)
    {
        NumberOfExecutionsMagic += addCount;
        UpdateCondtitonRecovery(false);
    }

    public void RecordReceiveOfExecutionsAttiribute(int attribute, bool isContinuousActOnTheWay, bool isUpdateOnly)
    {
        if (isContinuousActOnTheWay)
            ReceiveOfExecutionsAttributeInContinuousAct.Add(attribute);
        else
        {
            if (!isUpdateOnly)
                ReceiveOfExecutionsAttiribute.Add(attribute);
            ReceiveOfExecutionsAttiribute.AddRange(ReceiveOfExecutionsAttributeInContinuousAct);
            ReceiveOfExecutionsAttributeInContinuousAct.Clear();
        }
        UpdateCondtitonRecovery(false);
    }

    public virtual bool CountUpMagicCheckAbility(Ability? ability, Item? item) => true;
}
