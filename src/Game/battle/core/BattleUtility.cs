namespace Vorn.Battle;

/// <summary>Small rules that battles and menus share.</summary>
public static partial class BattleUtility
{
    static readonly Kept<ICurrentBattle?> keptCurrent = new(static () => null, endsWithGame: true);

    /// <summary>The battle that runs; it puts itself here.</summary>
    public static ref ICurrentBattle? Current => ref keptCurrent.Value;
}
