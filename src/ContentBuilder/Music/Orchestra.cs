/*
 * Holds the table through which Performer turns a part's instrument name into an object whose Play
 * renders one stroke. Performer looks in OldMachine.Instruments first and here second, with the
 * indexer, so a name found in neither table throws. The sustained entries give HeldTone a function
 * that weighs each h, often shaped by Near; the others configure shared classes such as Drum and
 * Wind. OldMachine.Arrange matches many of these names as text, so renaming one here means
 * changing it there too.
 */
namespace ContentBuilder.Music;

/// <summary>The instruments by the names that scores use.</summary>
static class Orchestra
{
    /// <summary>
    /// A bell curve: 1 at the centre, about 0.37 one width away and 0.02 at two widths. The square
    /// makes both sides alike.
    /// </summary>
    static double Near(double hertz, double centre, double width) => Math.Exp(-Math.Pow((hertz - centre) / width, 2));

    /// <summary>
    /// One instance serves all parts that name it, and Mixer can play two parts at once, so Play
    /// must keep a stroke's state in locals, as Drum, Wind and Hinge do. Wide entries are played
    /// twice, with Player -1 for the left and 1 for the right; Wind adds Player to its noise seed,
    /// so the sides differ. Performer rolls chords of PluckedString and StruckTone, 1/90 second per
    /// note. A Drum lasts 1.5 times the longer of its tone and noise, leaving out one whose level
    /// is 0: 0.42 seconds for kick, 2.4 for cymbal.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> Instruments = new Dictionary<string, Instrument>
    {
        // Sung and blown
        ["flute"] = new HeldTone(
            (h, _) =>
                h switch
                {
                    1 => 1,
                    2 => 0.32,
                    3 => 0.16,
                    4 => 0.05,
                    5 => 0.03,
                    _ => 0,
                }
        )
        {
            // The switch gives 0 from h = 6 on, so only the first five add to this tone, at any
            // pitch.
            Attack = 0.05,
            Sustain = 0.85,
            Release = 0.14,
            Vibrato = 16,
            VibratoDelay = 0.3,
            Brightness = 7000,
            Breath = 0.14,
            Scoop = 18,
            Tremolo = 0.11,
            Legato = true,
        },
        ["reed"] = new HeldTone((h, _) => (h % 2 == 1 ? 1.0 : 0.65) / Math.Pow(h, 0.85))
        {
            Attack = 0.035,
            Sustain = 0.9,
            Release = 0.09,
            Copies = 2,
            Chorus = 0.3,
            Detune = 9,
            Vibrato = 4,
            VibratoDelay = 0.5,
            Brightness = 4000,
            Wide = true,
        },
        ["lead"] = new HeldTone((h, f) => (1 + 0.9 * Near(f, 1400, 700)) / Math.Pow(h, 1.15))
        {
            // Near works on f, so the boost stays in one region of hertz whatever the note: the
            // factor is 1.9 at 1400, about 1.33 at 700 or 2100, and close to 1 far away.
            Attack = 0.018,
            Decay = 0.25,
            Sustain = 0.75,
            Release = 0.12,
            Copies = 2,
            Chorus = 0.2,
            Detune = 6,
            Vibrato = 18,
            VibratoRate = 5.6,
            VibratoDelay = 0.22,
            Brightness = 3800,
            Scoop = 40,
            Tremolo = 0.06,
            Legato = true,
        },
        ["horn"] = new HeldTone((h, f) => (1 + 1.2 * Near(f, 500, 350)) / Math.Pow(h, 1.4))
        {
            // The factor peaks at 2.2 for 500 hertz, and the power 1.4 makes high h fall faster
            // than in lead: h = 4 is divided by about 7 instead of 5.
            Attack = 0.045,
            Decay = 0.3,
            Sustain = 0.8,
            Release = 0.16,
            Copies = 2,
            Chorus = 0.2,
            Detune = 6,
            Vibrato = 6,
            VibratoDelay = 0.5,
            Brightness = 2600,
            Scoop = 20,
            Legato = true,
            Wide = true,
        },
        ["strings"] = new HeldTone((h, f) => (1 + 0.5 * Near(f, 1100, 500)) / h)
        {
            // The factor rises from 1 to 1.5 around 1100 hertz, over a plain 1/h fall.
            Attack = 0.14,
            Sustain = 0.9,
            Release = 0.35,
            Copies = 3,
            Detune = 9,
            Vibrato = 7,
            VibratoDelay = 0.4,
            Brightness = 2400,
            Wide = true,
        },
        ["bows"] = new HeldTone((h, f) => (1 + 0.6 * Near(f, 1300, 600)) / h)
        {
            // The weights are close to those of strings, with a peak of 1.6 at 1300 hertz; the
            // much shorter Attack and Release, 0.022 and 0.12 against 0.14 and 0.35, set the two
            // apart.
            Attack = 0.022,
            Decay = 0.12,
            Sustain = 0.6,
            Release = 0.12,
            Copies = 3,
            Detune = 8,
            Brightness = 3000,
            Wide = true,
        },
        ["choir"] = new HeldTone(
            (h, f) => (0.25 + 1.6 * Near(f, 650, 200) + 0.9 * Near(f, 1080, 180) + 0.25 * Near(f, 2700, 350)) / Math.Pow(h, 0.8)
        )
        {
            // The base is 0.25 here and not 1, so the three peaks dominate: before the division
            // the sum is about 1.85 at 650 hertz, 1.17 at 1080 and 0.5 at 2700. Raising the base
            // would flatten them.
            Attack = 0.22,
            Sustain = 0.95,
            Release = 0.45,
            Copies = 3,
            Detune = 11,
            Vibrato = 14,
            VibratoRate = 4.8,
            VibratoDelay = 0.3,
            Brightness = 3500,
            Breath = 0.07,
            Tremolo = 0.05,
            Wide = true,
        },
        ["bass"] = new HeldTone((h, _) => h == 1 ? 1 : 1.1 / Math.Pow(h, 1.1))
        {
            Attack = 0.008,
            Decay = 0.35,
            Sustain = 0.55,
            Release = 0.09,
            Brightness = 1100,
        },

        // Struck and plucked
        ["bell"] = new StruckTone((1, 1, 3.2), (2, 0.45, 2.4), (2.99, 0.22, 1.5), (4.18, 0.16, 0.9), (5.43, 0.10, 0.5), (0.5, 0.18, 3.5)),
        ["box"] = new StruckTone((1, 1, 1.5), (2.003, 0.14, 0.9), (3.98, 0.20, 0.5), (6.3, 0.10, 0.16), (9.1, 0.05, 0.06)),
        ["chime"] = new StruckTone((1, 1, 1), (2.003, 0.2, 0.6), (3.98, 0.2, 0.3), (6.3, 0.08, 0.1)) { Damping = 0.16 },
        ["pluck"] = new PluckedString(),
        ["harp"] = new PluckedString
        {
            Ring = 3.4,
            Softness = 0.82,
            Stop = 3.5,
        },

        // Drums
        ["kick"] = new Drum
        {
            From = 150,
            To = 48,
            Fall = 0.028,
            ToneSeconds = 0.28,
            NoiseLevel = 0.12,
            NoiseHertz = 2500,
            NoiseSeconds = 0.02,
        },
        ["snare"] = new Drum
        {
            From = 260,
            To = 175,
            ToneSeconds = 0.13,
            ToneLevel = 0.5,
            NoiseLevel = 0.55,
            NoiseHertz = 1900,
            NoiseSeconds = 0.19,
        },
        ["tom"] = new Drum
        {
            From = 210,
            To = 120,
            Fall = 0.05,
            ToneSeconds = 0.42,
            NoiseLevel = 0.06,
            NoiseHertz = 1500,
            NoiseSeconds = 0.04,
            Tuned = true,
        },
        ["hat"] = new Drum
        {
            ToneLevel = 0,
            NoiseLevel = 0.5,
            NoiseHertz = 7800,
            NoiseSeconds = 0.06,
        },
        ["shaker"] = new Drum
        {
            ToneLevel = 0,
            NoiseLevel = 0.5,
            NoiseHertz = 5200,
            NoiseSeconds = 0.09,
            NoiseAttack = 0.018,
        },
        ["cymbal"] = new Drum
        {
            ToneLevel = 0,
            NoiseLevel = 0.5,
            NoiseHertz = 5600,
            NoiseSeconds = 1.6,
        },
        ["wood"] = new Drum
        {
            From = 900,
            To = 780,
            ToneSeconds = 0.06,
            NoiseLevel = 0.1,
            NoiseHertz = 2500,
            NoiseSeconds = 0.012,
            Tuned = true,
        },

        // Air and things, for sounds
        ["wind"] = new Wind(),
        ["sea"] = new Wind
        {
            Resonance = 0.7,
            Peak = 0.55,
            Wide = true,
        },
        ["blade"] = new Wind { Resonance = 5, Peak = 0.3 },
        ["burst"] = new Wind { Resonance = 1.2, Peak = 0.03 },
        ["fire"] = new Wind
        {
            Resonance = 1.1,
            Peak = 0.2,
            Crackle = 38,
        },
        ["creak"] = new Hinge(),
        ["steel"] = new StruckTone(
            (1, 0.7, 0.9),
            (1.51, 0.6, 0.7),
            (2.27, 0.6, 0.6),
            (3.13, 0.5, 0.45),
            (4.61, 0.35, 0.3),
            (6.17, 0.25, 0.2)
        ),
    };
}
