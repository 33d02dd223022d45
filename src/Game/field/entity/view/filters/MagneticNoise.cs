/*
 * Lets a clock run up to rise and back below 0, and scales five random thresholds by it on the
 * way. Begin hands over the times; Update draws new intervals and a new pause after each burst.
 */
using Engine;

namespace Vorn.Map.Filter;

/// <summary>Bands of the picture that jump aside, in bursts that rise and fall, with pauses between them.</summary>
sealed class MagneticNoise
{
    static readonly Prop threshold = "_MagneticThreshold",
        intervalRandom = "_MagneticIntervalRandom";
    readonly Chance chance = new(Environment.TickCount);

    float rise,
        pauseBase,
        time,
        shownFrom = .5f,
        pause,
        paused;
    bool isRising = true;

    public void Begin(Material material, ScreenEffectSetting setting)
    {
        (rise, pauseBase, shownFrom) = (setting.magnetic_time_scale, setting.magnetic_interval_time, chance.Float(.55f, .75f));
        Draw(material, intervalRandom, .5f, 1, 1);
    }

    public void Update(Material material)
    {
        // A rise of 0 means no noise and keeps the division below from 0. During a burst paused
        // stays above pause, as it is only set back at the end.
        if (rise == 0 || (paused += Clock.Delta) <= pause)
            return;
        time += isRising ? Clock.Delta : -Clock.Delta;
        // With rise 2 and shownFrom .6 the strength is 0 until 1.2 seconds; at 1.5 it is .9, and
        // from about 1.67 on it is 1.
        Draw(material, threshold, .8f, 1, rise * shownFrom < time ? Math.Min(1.2f * time / rise, 1) : 0);
        if (isRising)
            isRising = time < rise;
        else if (time < 0)
        {
            Draw(material, intervalRandom, .5f, 1.2f, 1);
            (isRising, shownFrom, pause, paused) = (true, chance.Float(.2f, .7f), pauseBase * chance.Float(0, .5f), 0);
        }
    }

    void Draw(Material material, Prop name, float low, float high, float by)
    {
        Span<float> values = stackalloc float[5];
        foreach (ref float v in values)
            v = chance.Float(low, high) * by;
        material.Set(name, values);
    }
}
