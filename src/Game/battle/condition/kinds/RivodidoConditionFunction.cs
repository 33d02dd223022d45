using Engine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Floats over the ground, up and down, each at his own pace.</summary>
public sealed partial class RivodidoConditionFunction : SignConditionFunction
{
    const float bobsPerSecond = 1.25f;

    float randomSpeed = 1,
        stopTimer;
    int isStopCounter;

    protected override void Start()
    {
        base.Start();
        randomSpeed = 1 + CommonUtility.GetRandPlus(-2, 2) / 10f;
    }

    public override void Remove()
    {
        base.Remove();
        SetHeight(0);
    }

    /// <summary>One more reason, or one less, to stay where he is.</summary>
    public void SetIsStop(bool isStop) => isStopCounter = Math.Max(0, isStopCounter + (isStop ? 1 : -1));

    protected override void EntityUpdate()
    {
        if (isStopCounter > 0)
            stopTimer += Clock.Delta;
        else if (Figure?.characterSR.bounds.Y is { } height)
            SetHeight(height / 10 + height / 16 * MathF.Sin(((float)Clock.Time - stopTimer) * randomSpeed * MathF.Tau * bobsPerSecond));
    }

    /// <summary>The shadow stays on the ground.</summary>
    void SetHeight(float height)
    {
        if (Figure is not BattlePlayerEntity figure)
            return;
        figure.UpdateMovePos(MovePostionType.Rivodido, new(0, height, 0));
        figure.UpdateShadowMovePos(MovePostionType.Rivodido, new(0, -height, 0));
    }
}
