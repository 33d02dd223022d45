/*
 * Turns a score into its plainer version by changing it in place: Arrange swaps instrument names,
 * alters the mix settings and, for the chord instruments, rewrites the notes. MusicConverter
 * therefore reads the source afresh for it. Performer finds the new names in Instruments and falls
 * back to Orchestra for names not listed here.
 */
namespace ContentBuilder.Music;

/// <summary>
/// A piece as an early game machine would have played it: bare waves and noise close to the ear, and chords as quick runs, for want of
/// voices.
/// </summary>
static class OldMachine
{
    const double RunStep = 0.25; // quarter notes

    public static readonly IReadOnlyDictionary<string, Instrument> Instruments = new Dictionary<string, Instrument>
    {
        ["old-lead"] = Pulse(0.25, decay: 0.3, sustain: 0.7, release: 0.04),
        ["old-run"] = Pulse(0.5, decay: 0.1, sustain: 0.45, release: 0.03),
        ["old-blip"] = Pulse(0.125, decay: 0.12, sustain: 0.08, release: 0.05),
        ["old-bass"] = new HeldTone((h, _) => h % 2 == 1 ? 1.0 / (h * h) : 0)
        {
            Attack = 0.004,
            Sustain = 1,
            Release = 0.03,
            Brightness = 5000,
        },
        ["old-noise"] = new Drum
        {
            ToneLevel = 0,
            NoiseLevel = 0.5,
            NoiseHertz = 3200,
            NoiseSeconds = 0.07,
        },
    };

    /// <summary>A wave that is up for a part of its time.</summary>
    static HeldTone Pulse(double part, double decay, double sustain, double release) =>
        new((h, _) => Math.Abs(Math.Sin(Math.PI * h * part)) / h)
        {
            // With part 0.5 the sine is 0 for even h, which leaves 1/h for the odd ones; with 0.25
            // each fourth h drops out.
            Attack = 0.004,
            Decay = decay,
            Sustain = sustain,
            Release = release,
            Vibrato = 9,
            VibratoRate = 6,
            VibratoDelay = 0.3,
            Brightness = 9000,
        };

    public static Score Arrange(Score score)
    {
        foreach (var part in score.Parts)
        {
            // Names not listed, such as kick, tom and wood, stay as they are and still play
            // through Orchestra.
            part.Instrument = part.Instrument switch
            {
                "flute" or "reed" or "lead" or "horn" => "old-lead",
                "strings" or "bows" or "choir" => "old-run",
                "bell" or "box" or "chime" or "pluck" or "harp" => "old-blip",
                "bass" => "old-bass",
                "snare" or "hat" or "shaker" or "cymbal" => "old-noise",
                var drum => drum,
            };
            (part.Room, part.Echo, part.Pan) = (0, Math.Min(part.Echo, 8), part.Pan / 2);
            // Tests the name just assigned, so it must come after the switch.
            if (part.Instrument == "old-run")
                BreakChords(part.Notes);
        }
        return score;
    }

    static void BreakChords(List<Note> notes)
    {
        // ToArray finishes the grouping before the loop starts to change the list.
        foreach (var chord in notes.GroupBy(n => n.Start).Where(c => c.Count() > 1).ToArray())
        {
            notes.RemoveAll(chord.Contains);
            Note[] tones = [.. chord.OrderBy(n => n.Pitch)];
            double end = tones.Max(n => n.End);
            // A three-note chord from 0 to 1 becomes four notes at 0, 0.25, 0.5 and 0.75: low,
            // middle, high, low. The small margin keeps rounding from adding one more at the end.
            for (int i = 0; chord.Key + i * RunStep < end - 1e-6; i++)
            {
                var tone = tones[i % tones.Length];
                notes.Add(tone with { Start = chord.Key + i * RunStep, Length = RunStep, SlideTo = tone.Pitch });
            }
        }
    }
}
