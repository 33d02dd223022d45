using System.Numerics;
using Engine;

namespace Vorn.Systems;

/// <summary>A value on its way between two ends, stepped by its owner; it may go back and forth or turn round half way.</summary>
public abstract class SimpleInterpolation<T>
{
    public T StartValue { get; set; } = default!;
    public T EndValue { get; set; } = default!;
    public T CurrentValue { get; set; } = default!;
    public float StartTime { get; set; }
    public float EndTime { get; set; }
    public float CurrentTime { get; set; }
    public bool IsActive { get; set; }
    public bool IsRoundTrip { get; set; }

    /// <summary>From the share of time to the share of the way; straight when there is none.</summary>
    public Curve? AnimationCurve { get; set; }

    public void Start(T start, T end, float time) => Start(start, end, time, false);

    public void StartRoundTrip(T start, T end, float time) => Start(start, end, time, true);

    void Start(T start, T end, float time, bool roundTrip)
    {
        (StartValue, EndValue, CurrentValue) = (start, end, start);
        (StartTime, CurrentTime, EndTime) = (0, 0, time);
        (IsActive, IsRoundTrip) = (true, roundTrip);
    }

    /// <summary>Back from the mirrored moment, so that a broken-off move returns in the time that it had taken.</summary>
    public void StartReverse()
    {
        (StartValue, EndValue) = (EndValue, StartValue);
        CurrentTime = EndTime - CurrentTime;
        IsActive = true;
    }

    public void Update()
    {
        if (!IsActive)
            return;
        CurrentTime += Clock.Delta;
        if (CurrentTime < EndTime)
        {
            float ratio = StartTime == EndTime ? 0 : Math.Clamp((CurrentTime - StartTime) / (EndTime - StartTime), 0, 1);
            OnUpdate(AnimationCurve?.At(ratio) ?? ratio);
            return;
        }
        CurrentValue = EndValue;
        if (IsRoundTrip)
        {
            StartTime = CurrentTime = 0;
            (StartValue, EndValue) = (EndValue, StartValue);
        }
        else
        {
            IsActive = false;
            CurrentTime = EndTime;
        }
    }

    /// <summary>Sets the current value to this share of the way.</summary>
    protected abstract void OnUpdate(float ratio);
}

public sealed class FloatInterpolation : SimpleInterpolation<float>
{
    protected override void OnUpdate(float ratio) => CurrentValue = float.Lerp(StartValue, EndValue, Math.Clamp(ratio, 0, 1));
}

/// <summary>Its curve may overshoot.</summary>
public sealed class Vector2InterpolationUnclamped : SimpleInterpolation<Vector2>
{
    protected override void OnUpdate(float ratio) => CurrentValue = Vector2.Lerp(StartValue, EndValue, ratio);
}

public sealed class Vector3Interpolation : SimpleInterpolation<Vector3>
{
    public enum InterpolationMode
    {
        Linear,
        SphercalLinear,
    }

    /// <summary>Straight on, or around the origin.</summary>
    public InterpolationMode Mode { get; set; }

    protected override void OnUpdate(float ratio)
    {
        ratio = Math.Clamp(ratio, 0, 1);
        CurrentValue = Mode == InterpolationMode.Linear ? Vector3.Lerp(StartValue, EndValue, ratio) : Around(ratio);
    }

    Vector3 Around(float ratio)
    {
        float from = StartValue.Length(),
            to = EndValue.Length();
        if (from == 0 || to == 0)
            return Vector3.Lerp(StartValue, EndValue, ratio);
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(StartValue, EndValue) / (from * to), -1, 1)),
            sine = MathF.Sin(angle);
        if (sine < 1e-4f)
            return Vector3.Lerp(StartValue, EndValue, ratio);
        return (StartValue / from * MathF.Sin((1 - ratio) * angle) + EndValue / to * MathF.Sin(ratio * angle))
            / sine
            * float.Lerp(from, to, ratio);
    }
}
