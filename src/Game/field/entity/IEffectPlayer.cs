namespace Vorn.Entity.Field;

/// <summary>An effect that plays out of sight, and whose picture several boards on the map may show.</summary>
public interface IEffectPlayer
{
    int CameraId { get; }
    int LoopCount { get; }

    /// <summary>So many times; until it is stopped for 0; as the effect itself is meant for less.</summary>
    void PlayEffect(int loopLimit);
    void StopEffect();
    bool IsPlayingEffect();

    /// <summary>One user less.</summary>
    void Release();
    void AddReference();
}
