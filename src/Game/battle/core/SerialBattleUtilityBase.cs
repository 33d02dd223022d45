namespace Vorn.Battle;

/// <summary>Where titles bend the rules that all battles share.</summary>
public partial class SerialBattleUtilityBase
{
    /// <summary>The attack that wins give back to the sword that escapes weaken, and its full attack.</summary>
    public virtual int GetHarrowsteelRemediesValue() => 0;
    public virtual int GetStandardHarrowsteelAttackValue() => 0;
}
