namespace ContentBuilder.Music;

/// <summary>What a player is told about one note.</summary>
/// <param name="Player">-1 left, 1 right for wide instruments, else 0.</param>
/// <param name="From">The pitch that a melody comes from without a gap.</param>
/// <param name="Joined">Whether the melody goes on without a gap.</param>
readonly record struct Stroke(double Pitch, double SlideTo, double Seconds, double Loud, int Player, int? From, bool Joined);

/// <summary>Turns one note into sound. Must be deterministic: the same note always gives the same samples.</summary>
abstract class Instrument
{
    public const int Rate = 44100;

    /// <summary>Wide instruments are played twice, by two players a little apart, left and right.</summary>
    public bool Wide { get; init; }

    public abstract float[] Play(Stroke stroke);

    protected static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>A number for the noise in a note. Loudness differs a little from note to note, so no two strokes sound stamped.</summary>
    protected static int Take(double pitch, double loud) => (int)(loud * 100000) * 7 + (int)pitch * 31;

    /// <summary>0 at 0, 1 at 1, level at both ends.</summary>
    protected static double Ease(double x) =>
        x <= 0 ? 0
        : x >= 1 ? 1
        : x * x * (3 - 2 * x);

    /// <summary>No sound may end in a step: fade the last milliseconds.</summary>
    protected static float[] Finish(float[] sound)
    {
        var fade = Math.Min(sound.Length, Rate / 60);
        for (var i = 0; i < fade; i++)
            sound[^(i + 1)] *= (float)Ease((double)i / fade);
        return sound;
    }
}

/// <summary>A small fixed random source, so that every build gives the same noise.</summary>
struct Noise(int seed)
{
    uint _state = (uint)seed * 2654435761u + 0x9E3779B9u;

    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state / 2147483648.0 - 1;
    }
}

/// <summary>A filter with low, band and high outputs that stays stable while its frequency moves.</summary>
struct Filter
{
    double _a,
        _b,
        _g,
        _k,
        _h;
    public double Low,
        Band,
        High;

    public void Tune(double hertz, double resonance)
    {
        _g = Math.Tan(Math.PI * Math.Clamp(hertz, 20, Instrument.Rate * 0.45) / Instrument.Rate);
        _k = 1 / resonance;
        _h = 1 / (1 + _g * (_g + _k));
    }

    public void Step(double input)
    {
        High = (input - (_g + _k) * _a - _b) * _h;
        Band = _g * High + _a;
        _a = _g * High + Band;
        Low = _g * Band + _b;
        _b = _g * Band + Low;
    }
}
