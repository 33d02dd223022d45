using System.Numerics;
using Engine;

namespace Vorn.Battle;

/// <summary>Shakes a unit sideways: series of swings with pauses between them.</summary>
public sealed partial class EntityShake : Component
{
    bool isPlay,
        correctionSwing;
    Vector3 basePosition;
    float time,
        coolTime,
        coolTimeMax,
        swingTime,
        swingCount,
        swingCountMax;
    int swingWidth;

    /// <summary>A negative width swings to the left first; without a count it goes on until it is stopped.</summary>
    public void Play(float swingTime, int swingWidth, float coolTimeMax, int swingCountMax)
    {
        Stop();
        (time, coolTime, swingCount, isPlay, basePosition) = (0, 0, 0, true, Node.Place);
        (this.swingTime, this.swingWidth, this.coolTimeMax, this.swingCountMax) = (swingTime, swingWidth, coolTimeMax, swingCountMax);
    }

    public void Stop()
    {
        if (isPlay)
            Put(0);
        isPlay = correctionSwing = false;
    }

    /// <summary>Swings out and back to its place, not beyond it.</summary>
    public void SetIsCorrectionWidth(bool value) => correctionSwing = value;

    public bool IsPlay() => isPlay;

    void Put(float offset) => Node.Place = Node.Place with { X = basePosition.X + offset };

    protected override void OnUpdate()
    {
        if (!isPlay)
            return;
        if (swingCountMax > 0 && swingCount >= swingCountMax)
        {
            coolTime += Clock.Delta;
            if (coolTime < coolTimeMax)
                return;
            time = coolTime = swingCount = 0;
        }
        time += Clock.Delta;
        Put(
            time < swingTime / 2 ? swingWidth
            : correctionSwing ? 0
            : -swingWidth
        );
        if (time < swingTime)
            return;
        time = 0;
        if (++swingCount >= swingCountMax && swingCountMax > 0)
            Put(0);
    }
}
