using Vorn.Battle.Function;
namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    /// <summary>Settles whom an act hits.</summary>
    public virtual BattleActData CommonExtractTarget(BattleActData act) => TargetFunction.ExtractTarget(act);
}
