using Engine;
using Serial;

namespace Vorn.Battle;

/// <summary>How monsters of this title behave while they are confused: they turn round, and strike as the battle decides.</summary>
public sealed class ConfusionMonsterProcessingProvider
{
    public void StartConfusionProcess(BattleUnitData battleUnitData, Node sprite, Node shadow)
    {
        Turn(sprite, -sprite.Scale.X);
        Turn(shadow, -shadow.Scale.X);
    }

    /// <summary>Null lets the battle choose.</summary>
    public BattleActData? GetConfusionActionData(
        BattleUnitData ownerUnitData,
        IReadOnlyList<BattleUnitData> targets,
        BattleActData.ActType actType
    ) => null;

    public void EndConfusionProcess(BattleUnitData battleUnitData, Node sprite, Node shadow)
    {
        Turn(sprite, Math.Abs(sprite.Scale.X));
        Turn(shadow, Math.Abs(shadow.Scale.X));
    }

    static void Turn(Node node, float width) => node.Scale = node.Scale with { X = width };
}

public static class ConditionFunctionProcessingManagement
{
    public static ConfusionMonsterProcessingProvider currentProvider =>
        ProviderManager.Instance.Rules<ConfusionMonsterProcessingProvider>();
}
