using System.Numerics;
using Engine;

namespace Vorn.Systems.Camera;

/// <summary>Shakes the picture until it is stopped. It moves no camera itself, but tells every frame how far one should be moved.</summary>
public sealed partial class Shaker : SingletonComponent<Shaker>
{
    public enum Type
    {
        HorizontalLow,
        HorizontalHigh,
        VerticalLow,
        VerticalHigh,
        EntireLow,
        EntireHigh,
    }

    /// <summary>The farthest offset to each side.</summary>
    static readonly Vector2[] ShakeRanges = [new(2, 0), new(4, 1), new(0, 2), new(1, 4), new(2, 2), new(4, 4)];

    /// <summary>Its own, so that battles and finds do not depend on shakes.</summary>
    static readonly Chance chance = new(Environment.TickCount);

    bool isPlaying;
    Vector2 range,
        pos,
        scale;
    float duration,
        timeCounter,
        magnitude = 1;

    public Action<float, float>? CameraOffsetCallback { get; set; }

    protected override int Rank => Ranks.Shaker;

    /// <summary>Begins at rest.</summary>
    public void Setup(Action<float, float>? callback)
    {
        CameraOffsetCallback = callback;
        Stop();
    }

    /// <summary>Jumps to another place whenever so many seconds have passed.</summary>
    public void Play(Type type, float interval)
    {
        (isPlaying, range, duration) = (true, ShakeRanges[(int)type], interval);
        (pos, scale, timeCounter, magnitude) = (default, default, 0, 1);
    }

    public void Stop()
    {
        (isPlaying, pos) = (false, default);
        CameraOffsetCallback?.Invoke(0, 0);
    }

    /// <summary>Until the next play.</summary>
    public void SetMagnitude(float value) => magnitude = value;

    public void Clear()
    {
        Stop();
        CameraOffsetCallback = null;
    }

    protected override void OnUpdate()
    {
        if (isPlaying && Clock.Delta > 0 && (timeCounter += Clock.Delta) > duration)
        {
            timeCounter = 0;
            scale = new(CorrectionRange(scale.X), CorrectionRange(scale.Y));
            pos = range * scale * magnitude;
        }
        CameraOffsetCallback?.Invoke(pos.X, pos.Y);
    }

    /// <summary>Mostly to the other side of where it is.</summary>
    static float CorrectionRange(float v) => v <= 0 ? chance.Float(v, 1) : chance.Float(-1, v);
}
