namespace Vorn.Battle.Function;

/// <summary>Settles whom an act hits, just before it is reckoned.</summary>
public static partial class TargetFunction
{
    public static BattleActData CommonExtractTarget(BattleActData act) => act;
}
