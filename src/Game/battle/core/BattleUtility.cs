using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Small rules that battles and menus share.</summary>
public static partial class BattleUtility
{
    /// <summary>The battle that runs; it puts itself here.</summary>
    public static ICurrentBattle? Current
    {
        get => IFight.Current as ICurrentBattle;
        set => IFight.Current = value;
    }
}
