namespace Engine;

/// <summary>A value on its way to another. Even a change "at once" takes some thousandths of a second, for a jump would click.</summary>
struct Ramp(float value)
{
    internal const float Shortest = 0.006f;
    float target = value;
    int left; // frames
    bool isQuick;

    internal float Now { get; private set; } = value;

    /// <summary>What the game hears when it asks: a change at once counts as done.</summary>
    internal readonly float Shown => isQuick ? target : Now;
    internal readonly bool IsMoving => left > 0;

    internal void To(float value, float seconds)
    {
        (target, isQuick) = (value, seconds < Shortest);
        left = Math.Max(1, (int)(Math.Max(seconds, Shortest) * Mixer.Rate));
    }

    internal void Jump(float value) => this = new(value);

    /// <summary>Goes on by some frames and tells where that leads.</summary>
    internal float Advance(int frames)
    {
        if (left <= 0)
            return Now;
        Now = frames >= left ? target : Now + (target - Now) * frames / left;
        left -= frames;
        return Now;
    }
}
