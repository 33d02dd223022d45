using System.Numerics;
using Engine;

namespace Vorn.Battle;

/// <summary>Whom a part of an effect belongs to: nobody, the whole screen, who acts, or who is hit.</summary>
public enum UsageType
{
    Non,
    World,
    Aura,
    Splash,
    Hit,
}

/// <summary>A point of a unit's picture.</summary>
public enum PositionType
{
    RightTop = 1,
    RightCenter,
    RightBottom,
    CenterTop,
    Center,
    CenterBottom,
    LeftTop,
    LeftCenter,
    leftBottom,
    Face,
    Mouth,
}

/// <summary>Where a part of an effect appears, when, and when it hits.</summary>
public sealed partial class EffectPositionInfo : Component
{
    const int largeArea = 4095;
    const float largeScale = 1.5f;

    public UsageType usageType;

    /// <summary>0 to 3 are the cameras of effects, 4 is that of the battle.</summary>
    public int selectedCameraType;
    public PositionType positionType = PositionType.Center;

    /// <summary>Seconds until it is seen, and from then on until it hits.</summary>
    public float delayViewTime,
        delaySeTime;

    /// <summary>Only seen for the first target.</summary>
    public bool isUnique;

    /// <summary>Larger on large units.</summary>
    public bool isScaleUp;
    public bool isReverseFxRenderer;

    [MayBeEmpty]
    readonly LiveList<Particles> isFilps = new();
    partial Node? onTheSpotReverseObj { get; set; }

    float seDelayTime;

    [MayBeEmpty]
    readonly LiveList<Animator> animators = new();

    [MayBeEmpty]
    readonly LiveList<Particles> particleSystems = new();
    Action? playedAction;

    public float DelaySeTime => delaySeTime;
    public bool IsUnique => isUnique;
    public bool IsReverseFxRenderer => isReverseFxRenderer;
    public LiveList<Particles> IsFilps => isFilps;
    public Node? OnTheSpotReverseObj => onTheSpotReverseObj;
    public LiveList<Animator> Animators => Gathered(animators);
    public LiveList<Particles> ParticleSystems => Gathered(particleSystems);

    LiveList<T> Gathered<T>(LiveList<T> list)
        where T : class
    {
        if (list.Count == 0)
            Node.Gather(list, asleep: true);
        return list;
    }

    /// <param name="bounds">The size of the unit's picture.</param>
    public void Init(Vector2 bounds, bool isReverse, bool isFirst)
    {
        ReverseUpdate(isReverse);
        if ((int)bounds.X * (int)bounds.Y > largeArea)
            ScaleUp();
        if (delayViewTime <= 0)
            EffectPlay();
        else
        {
            foreach (var animator in Animators)
                animator.Enabled = false;
            foreach (var particles in ParticleSystems)
                particles.Pause();
        }
        if (!isFirst && isUnique)
            Node.Active = false;
    }

    public void ReverseUpdate(bool isReverse)
    {
        foreach (var particles in isFilps)
            particles.Flip = Node.WorldScale.X < 0 != isReverse;
    }

    public void ScaleUp()
    {
        if (isScaleUp)
            Node.Scale *= largeScale;
    }

    public void EffectUpdate(float nowTime)
    {
        if (nowTime >= delayViewTime)
            EffectPlay();
    }

    public void EffectPlay()
    {
        foreach (var animator in Animators)
            animator.Enabled = true;
        foreach (var particles in ParticleSystems)
            if (particles.IsPaused)
                particles.Play();
        seDelayTime += Clock.Game.Delta;
        if (delaySeTime >= seDelayTime)
            return;
        var action = playedAction;
        playedAction = null;
        action?.Invoke();
    }

    /// <summary>What happens when it hits. The first one counts.</summary>
    public void SetPlayedAction(Action action) => playedAction ??= action;

    public bool IsPlayedAction() => playedAction != null;
}
