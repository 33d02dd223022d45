namespace Vorn.Battle;

partial class ActFunctionBase
{
    /// <summary>Another act takes the place of this one.</summary>
    public virtual void OverrideActData(BattleActData battleActData)
    {
        BattleActData = battleActData;
        SetupFunctionGroup();
    }
}
