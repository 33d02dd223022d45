using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Brought by something that he wears: nothing stops it.</summary>
public sealed partial class DoomEquipmentConditionFunction : DoomConditionFunction
{
    const int doom = 14,
        wardedOff = 1;

    protected override bool IsPaused => false;

    protected override void Start()
    {
        base.Start();
        if (!Parameter.ConfirmedResistanceCondtionList().ContainsKey(doom))
            resistanceConditionDic = new Dictionary<int, int>(resistanceConditionDic) { [doom] = wardedOff };
    }
}

/// <summary>Nobody knows how long it takes, and nothing hurries it.</summary>
public sealed partial class DoomExConditionFunction : DoomConditionFunction
{
    protected override int FirstCount => CommonUtility.GetRandPlus(60, 70);
    protected override float Cycle => CountDecreaseCycle;
    protected override bool IsPaused => false;
}
