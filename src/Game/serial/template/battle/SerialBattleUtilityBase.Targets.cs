using Vorn.Battle.Function;
using Vorn.Systems;

namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    /// <summary>Settles whom an act hits.</summary>
    public virtual BattleActData CommonExtractTarget(BattleActData act) => TargetFunction.ExtractTarget(act);

    /// <summary>The blow deserves a flash.</summary>
    public virtual bool IsCriticalHit(FunctionGroupInfo? functions, BattleUnitData? unit) =>
        unit != null && functions?.GetICalcResult().GetValueOrDefault(unit)?.GetHitType() == HitType.Critical;

    /// <summary>What the act did is seen at once when it begins.</summary>
    public virtual bool IsFastViewUpdate(BattleActData act, ActFunctionBase function) => false;
}
