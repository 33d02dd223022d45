using Vorn.Data.Master;
using Vorn.Defaine;
namespace Vorn.Systems;

/// <summary>What an act does to one target: an amount, how it came about, and conditions.</summary>
public sealed partial class CalcResult
{
    int value;

    public HitType HitType { get; set; } = HitType.Non;
    public int HitCount { get; private set; }
    public List<Condition> Conditions { get; } = [];
    /// <summary>The amount may be higher than what battles show.</summary>
    public bool IsValueOverFlow { get; private set; }

    public void SetStatus(int value, HitType hitType, int hitCount = 0, IEnumerable<Condition>? conditions = null, bool isValueOverFlow = false)
    {
        this.value = isValueOverFlow ? value : Math.Clamp(value, -Most, Most);
        (HitType, HitCount, IsValueOverFlow) = (hitType, hitCount, isValueOverFlow);
        if (conditions != null) Conditions.AddRange(conditions);
    }

    public int GetValue(bool isValueOverFlow) => isValueOverFlow || !IsValueOverFlow ? value : Math.Min(value, Most);

    static int Most => GameConstantIntUtility.GetValue1ByKey("MAX_HIT_VALUE");
}
