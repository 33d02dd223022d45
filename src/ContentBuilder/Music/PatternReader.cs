using System.Globalization;

namespace ContentBuilder.Music;

/// <summary>
/// Reads the patterns of one part: each bar divided evenly; digits pick voices of the chord, * all of them, h all but
/// common notes held over, b B v its bass, octave and fifth, o x X strike a drum.
/// </summary>
sealed class PatternReader(Score score, Part part)
{
    int[]? _before;

    public void Read(List<string> lines, double start, double length)
    {
        var bars = Notation.Bars(lines).Select(b => b.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        var loud = 0.6;
        for (var bar = 0; bar * score.BarLength < length - 1e-6; bar++)
        {
            var marks = bars[bar % bars.Count];
            if (Notation.Dynamics.TryGetValue(marks[0], out var level))
            {
                loud = level;
                marks = marks[1..];
            }
            var step = score.BarLength / marks.Length;
            for (var i = 0; i < marks.Length; i++)
            {
                if (marks[i] is "-" or "_")
                    continue;
                var time = start + bar * score.BarLength + i * step;
                var held = 1;
                while (i + held < marks.Length && marks[i + held] == "_")
                    held++;
                if (marks[i] is "x" or "X" or "o")
                {
                    part.Notes.Add(
                        new Note(
                            time,
                            held * step,
                            part.Low,
                            part.Low,
                            loud
                                * (
                                    marks[i] == "X" ? 1.25
                                    : marks[i] == "o" ? 0.55
                                    : 1
                                )
                        )
                    );
                    continue;
                }
                var chord = score.ChordAt(time) ?? throw new FormatException($"{part.Name} has a pattern but no chord at beat {time}");
                if (marks[i] is "b" or "B" or "v")
                {
                    // The bass: its note, the octave above it, or the fifth above it.
                    var bass = part.Low + (chord.Bass - part.Low % 12 + 12) % 12 + (marks[i] == "B" ? 12 : 0);
                    if (marks[i] == "v")
                        bass += chord.Tones.Contains((bass + 7) % 12) ? 7 : 12;
                    part.Notes.Add(new Note(time, held * step, bass, bass, loud * (i == 0 ? 1.1 : 1)));
                    continue;
                }
                if (marks[i] is "*" or "h")
                {
                    Hold(time, held * step, loud, marks[i] == "h");
                    continue;
                }
                var voices = Voices(chord);
                var index = int.Parse(marks[i], CultureInfo.InvariantCulture) - 1;
                var picked = voices[index % voices.Length] + 12 * (index / voices.Length);
                part.Notes.Add(new Note(time, held * step, picked, picked, loud * (i == 0 ? 1.1 : 1)));
            }
        }
    }

    int[] Voices(Chord chord) => _before = chord.Voice(part.Low, part.Voices, _before);

    /// <summary>A held chord follows the harmony. With <paramref name="tied"/>, notes common to both chords are not struck again.</summary>
    void Hold(double start, double length, double loud, bool tied)
    {
        var end = start + length;
        // The loop comes back to its first bar without the bar before it, so nothing may be held over into it.
        if (score.LoopStart is { } loop && Math.Abs(start - loop) < 1e-6)
            tied = false;
        for (var time = start; time < end - 1e-6; )
        {
            var harmony = score.Chords.Last(h => h.Start <= time + 1e-6);
            var until = Math.Min(end, harmony.Start + harmony.Length);
            foreach (var pitch in Voices(harmony.Chord))
            {
                var before = tied || time > start ? part.Notes.FindLastIndex(n => n.Pitch == pitch && Math.Abs(n.End - time) < 1e-6) : -1;
                if (before >= 0 && part.Notes[before].Length < 2 * score.BarLength)
                    part.Notes[before] = part.Notes[before] with { Length = until - part.Notes[before].Start };
                else
                    part.Notes.Add(new Note(time, until - time, pitch, pitch, loud));
            }
            time = until;
        }
    }
}
