namespace ContentBuilder.Music;

/// <summary>
/// Everything that is blown, bowed or sung: a few detuned copies of one wave, a filter that opens with
/// loudness and closes slowly, a little breath, and a vibrato that begins late.
/// </summary>
/// <param name="spectrum">Strength of a harmonic, from its number and its frequency.</param>
sealed class HeldTone(Func<int, double, double> spectrum) : Instrument
{
    public double Attack { get; init; } = 0.03;
    public double Decay { get; init; } = 0.4;
    public double Sustain { get; init; } = 0.8;
    public double Release { get; init; } = 0.12;
    public int Copies { get; init; } = 1;

    /// <summary>Strength of the other copies. Above 0.5 a single line begins to pump.</summary>
    public double Chorus { get; init; } = 0.6;
    public double Detune { get; init; }
    public double Vibrato { get; init; }

    /// <summary>How much the loudness follows the vibrato, 0 to 1.</summary>
    public double Tremolo { get; init; }
    public double VibratoRate { get; init; } = 5.2;
    public double VibratoDelay { get; init; } = 0.35;

    /// <summary>Cents below the pitch at which a note is caught.</summary>
    public double Scoop { get; init; }

    /// <summary>Notes that follow without a gap are slurred: no new attack, a quick step from the pitch before.</summary>
    public bool Legato { get; init; }
    public double Brightness { get; init; } = 6000;
    public double Breath { get; init; }

    const int TableSize = 2048;
    const int Control = 16;

    public override float[] Play(Stroke stroke)
    {
        var (pitch, slideTo, seconds, loud, player, from, joined) = stroke;
        var slurred = Legato && from is not null && from != (int)pitch;
        var release = Legato && joined ? Release * 0.4 : Release;
        var caught = slurred ? Math.Clamp(from!.Value - pitch, -2, 2) : -Scoop / 100;
        var hertz = Hertz(pitch);
        var wave = Wave(Math.Max(hertz, Hertz(slideTo)));
        var sound = new float[(int)((seconds + release * 1.5) * Rate)];
        var noise = new Noise(player * 977 + (int)pitch);
        var phases = new double[Copies];
        for (var c = 0; c < Copies; c++)
            phases[c] = c == 0 ? 0 : (noise.Next() + 1) / 2;
        var spread = new double[Copies];
        // The first copy is in tune and strongest: the others colour it without hollowing it out. The players left and
        // right share it, else they would cancel each other wherever both come from one speaker.
        spread[0] = 1;
        for (var c = 1; c < Copies; c++)
        {
            var side = c % 2 == 1 ? 1 : -1;
            spread[c] = Math.Pow(2, (side + player * 0.3) * Detune / 1200);
        }

        Filter tone = default,
            air = default;
        air.Tune(hertz * 2, 1.5);
        var steps = new double[Copies];
        double level = 0,
            sway = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate;
            if (i % Control == 0)
            {
                var depth = Ease((t - VibratoDelay) / 0.5);
                var slide = (slideTo - pitch) * Ease(t / seconds) + caught * Math.Exp(-t / (slurred ? 0.012 : 0.03));
                // Every copy sways in its own time, as players do.
                for (var c = Copies - 1; c >= 0; c--)
                {
                    sway = depth * Math.Sin(2 * Math.PI * (VibratoRate + 0.35 * c) * (t - VibratoDelay) + player + 2 * c);
                    steps[c] = hertz * spread[c] * Math.Pow(2, (slide + Vibrato * sway / 100) / 12) / Rate;
                }
                var open =
                    Brightness
                    * (0.35 + 0.9 * loud)
                    * (0.6 + 0.4 * Ease(t / (Attack * 1.5)) + 0.35 * Math.Exp(-t / 0.15))
                    * Math.Pow(hertz / 500, 0.3);
                tone.Tune(open, 0.7);
            }
            var attack = slurred ? Ease(t / 0.012) * (0.6 + 0.4 * Ease(t / Attack)) : Ease(t / Attack);
            level = attack * (Sustain + (1 - Sustain) * Math.Exp(-Math.Max(0, t - Attack) / Decay));
            // A long note breathes: it grows to its middle and gives way again.
            if (seconds > 0.6)
                level *= 1 + 0.18 * Math.Sin(Math.PI * Math.Min(1, t / seconds));
            level *= 1 + Tremolo * sway;
            if (t > seconds)
                level *= Math.Exp(-(t - seconds) * 4.6 / release);
            double sum = 0;
            for (var c = 0; c < Copies; c++)
            {
                var at = phases[c] * TableSize;
                var index = (int)at;
                sum += (wave[index] + (wave[index + 1] - wave[index]) * (at - index)) * (c == 0 ? 1 : Chorus);
                phases[c] += steps[c];
                phases[c] -= Math.Floor(phases[c]);
            }
            sum /= Math.Sqrt(1 + Chorus * Chorus * (Copies - 1));
            if (Breath > 0)
            {
                air.Step(noise.Next());
                sum += air.Band * Breath * (1 + 2 * Math.Exp(-t / 0.04));
            }
            tone.Step(sum);
            sound[i] = (float)(tone.Low * level * loud * loud);
        }
        return Finish(sound);
    }

    /// <summary>One period of the wave, with no harmonic high enough to fold back.</summary>
    double[] Wave(double hertz)
    {
        var wave = new double[TableSize + 1];
        double power = 0;
        for (var h = 1; h * hertz < 14000 && h < 200; h++)
        {
            var strength = spectrum(h, h * hertz);
            if (strength < 1e-4)
                continue;
            power += strength * strength;
            for (var i = 0; i < TableSize; i++)
                wave[i] += strength * Math.Sin(2 * Math.PI * h * i / TableSize);
        }
        for (var i = 0; i < TableSize; i++)
            wave[i] /= Math.Sqrt(power);
        wave[TableSize] = wave[0];
        return wave;
    }
}
