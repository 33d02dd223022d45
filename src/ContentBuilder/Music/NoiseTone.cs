namespace ContentBuilder.Music;

/// <summary>A drum: a tone that falls in pitch, and noise through a filter.</summary>
sealed class Drum : Instrument
{
    public double From { get; init; }
    public double To { get; init; }
    public double Fall { get; init; } = 0.03;
    public double ToneSeconds { get; init; } = 0.2;
    public double ToneLevel { get; init; } = 1;
    public double NoiseHertz { get; init; } = 5000;
    public double NoiseSeconds { get; init; } = 0.1;
    public double NoiseLevel { get; init; }
    public double NoiseAttack { get; init; } = 0.001;

    /// <summary>Played drums follow the written pitch; 60 is the pitch given here.</summary>
    public bool Tuned { get; init; }

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, player, _, _) = stroke;
        var sound = new float[(int)(Math.Max(ToneLevel > 0 ? ToneSeconds : 0, NoiseLevel > 0 ? NoiseSeconds : 0) * 1.5 * Rate)];
        var noise = new Noise(Take(pitch, loud) + player);
        var scale = Tuned ? Math.Pow(2, (pitch - 60) / 12) : 1;
        Filter filter = default;
        filter.Tune(NoiseHertz * (0.7 + 0.5 * loud), 0.9);
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate;
            phase += 2 * Math.PI * scale * (To + (From - To) * Math.Exp(-t / Fall)) / Rate;
            filter.Step(noise.Next());
            var tone = ToneLevel * Math.Sin(phase) * Math.Exp(-t * 4.6 / ToneSeconds) * Math.Min(1, t / 0.001);
            var hiss = NoiseLevel * (filter.High + filter.Band * 0.5) * Math.Exp(-t * 4.6 / NoiseSeconds) * Ease(t / NoiseAttack);
            sound[i] = (float)((tone + hiss) * loud * loud);
        }
        return Finish(sound);
    }
}

/// <summary>Moving air for blades, fire and footsteps: noise in a narrow band that slides from the written pitch to its target.</summary>
sealed class Wind : Instrument
{
    public double Resonance { get; init; } = 3;

    /// <summary>Where in the note the sound is loudest, 0 to 1.</summary>
    public double Peak { get; init; } = 0.4;

    /// <summary>Crackle: how often the air snaps, in times a second.</summary>
    public double Crackle { get; init; }

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, player, _, _) = stroke;
        var sound = new float[(int)(seconds * Rate)];
        var noise = new Noise(Take(pitch, loud) + player);
        Filter filter = default;
        double snap = 1;
        for (var i = 0; i < sound.Length; i++)
        {
            var x = (double)i / sound.Length;
            if (i % 16 == 0)
                filter.Tune(Hertz(pitch + (slideTo - pitch) * Ease(x)), Resonance);
            if (Crackle > 0)
            {
                snap *= 1 - 90.0 / Rate;
                if (noise.Next() * 0.5 + 0.5 < Crackle / Rate)
                    snap = 1.6;
            }
            filter.Step(noise.Next() * (0.35 + snap * 0.65));
            var shape = x < Peak ? Ease(x / Peak) : Math.Pow(1 - Ease((x - Peak) / (1 - Peak)), 1.5);
            sound[i] = (float)(filter.Band * shape * loud * loud);
        }
        return Finish(sound);
    }
}

/// <summary>A dry hinge: wood sticks and slips, a little irregularly, and the door rings with every slip.</summary>
sealed class Hinge : Instrument
{
    static readonly (double Hertz, double Strength)[] Wood = [(310, 0.5), (640, 1), (1130, 0.8), (1790, 0.6), (2900, 0.25)];

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, _, _, _) = stroke;
        var sound = new float[(int)((seconds + 0.08) * Rate)];
        var noise = new Noise(Take(pitch, loud));
        var ringing = new Filter[Wood.Length];
        for (var w = 0; w < Wood.Length; w++)
            ringing[w].Tune(Wood[w].Hertz, 9);
        double until = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate;
            double slip = 0;
            if (t < seconds && --until <= 0)
            {
                // Fast in the middle of the swing, slow at its ends.
                var swing = Math.Sin(Math.PI * t / seconds);
                until = Rate / Hertz(pitch + (slideTo - pitch) * swing) * (1 + 0.22 * noise.Next());
                slip = (0.4 + 0.6 * swing) * (1 + 0.5 * noise.Next());
            }
            for (var w = 0; w < Wood.Length; w++)
            {
                ringing[w].Step(slip + slip * 0.3 * noise.Next());
                sound[i] += (float)(ringing[w].Band * Wood[w].Strength * loud * loud);
            }
        }
        return Finish(sound);
    }
}
