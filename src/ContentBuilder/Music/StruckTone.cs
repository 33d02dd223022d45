namespace ContentBuilder.Music;

/// <summary>Bells and music boxes: a handful of partials, each dying at its own pace. It rings on after the note ends.</summary>
sealed class StruckTone(params (double Ratio, double Strength, double Seconds)[] partials) : Instrument
{
    /// <summary>Seconds until a released note is silent; 0 lets it ring.</summary>
    public double Damping { get; init; }

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, player, _, _) = stroke;
        var hertz = Hertz(pitch);
        // High bells are short, low bells long.
        var span = Math.Pow(2, (72 - pitch) / 24);
        var longest = partials.Max(p => p.Seconds) * span * 1.4;
        if (Damping > 0)
            longest = Math.Min(longest, seconds + Damping);
        var sound = new float[(int)(longest * Rate)];
        foreach (var (ratio, strength, decay) in partials)
        {
            var angle = 2 * Math.PI * hertz * ratio / Rate;
            if (angle > 2.4)
                continue;
            // Harder strokes wake the upper partials.
            var level = strength * Math.Pow(loud, 1.5 + 0.35 * (ratio - 1)) * Math.Min(1, 1.3 - 0.06 * ratio);
            var fall = Math.Exp(-4.6 / (decay * span * Rate));
            for (var i = 0; i < sound.Length; i++)
            {
                sound[i] += (float)(level * Math.Sin(angle * i));
                level *= fall;
            }
        }
        for (var i = 0; i < 44 && i < sound.Length; i++)
            sound[i] *= i / 44f;
        if (Damping > 0)
            for (var i = (int)(seconds * Rate); i < sound.Length; i++)
                sound[i] *= (float)Math.Exp(-(i / (double)Rate - seconds) * 4.6 / Damping);
        return Finish(sound);
    }
}

/// <summary>A plucked string: its shape runs round a loop as long as one period and loses its highs on the way.</summary>
sealed class PluckedString : Instrument
{
    public double Ring { get; init; } = 2.2;
    public double Softness { get; init; } = 0.5;

    /// <summary>How fast the highs die, up to 0.5.</summary>
    public double Dullness { get; init; } = 0.12;

    /// <summary>How quickly the hand stops the string after its note; a harp is left to ring.</summary>
    public double Stop { get; init; } = 9;

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, player, _, _) = stroke;
        var period = Rate / Hertz(pitch);
        var ring = Ring * Math.Pow(2, (60 - pitch) / 30);
        var sound = new float[(int)(Math.Min(ring * 1.2, seconds + 4.6 / Stop) * Rate)];
        // The averaging in the loop delays by its share of the last sample, an all-pass tunes the rest.
        var whole = (int)(period - Dullness - 0.1);
        var fraction = period - Dullness - whole;
        var tune = (1 - fraction) / (1 + fraction);
        var loss = Math.Exp(-4.6 / (ring * Rate / period));

        // The string is pulled aside at a fifth of its length; a soft finger rounds the corner, a nail leaves some noise.
        var line = new double[whole];
        var noise = new Noise(Take(pitch, loud));
        var open = Math.Clamp((1 - Softness) * (0.5 + loud), 0.05, 1);
        double smooth = 0;
        for (var i = 0; i < 2 * whole; i++)
        {
            var pull = i % whole < whole / 5 ? 0.8 : -0.2;
            line[i % whole] = smooth += open * (pull + 0.25 * noise.Next() - smooth);
        }
        var mean = line.Average();
        var power = Math.Sqrt(line.Sum(x => (x - mean) * (x - mean)) / whole) * 2;
        for (var i = 0; i < whole; i++)
            line[i] = (line[i] - mean) / power;

        double last = 0,
            passIn = 0,
            passOut = 0;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == whole ? 0 : at + 1)
        {
            var now = line[at];
            var average = (now + (last - now) * Dullness) * loss;
            last = now;
            passOut = tune * (average - passOut) + passIn;
            passIn = average;
            line[at] = passOut;
            var t = (double)i / Rate;
            var damp = t > seconds ? Math.Exp(-(t - seconds) * Stop) : 1;
            sound[i] = (float)(now * loud * loud * damp * Math.Min(1, i / 60.0));
        }
        return Finish(sound);
    }
}
