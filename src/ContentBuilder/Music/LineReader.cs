/*
 * Turns the written bars of one part into notes, with times and lengths in beats. Read goes word
 * by word: a word is either a loudness mark, handed to Mark, or a note, chord or rest that moves
 * the time on. Length and loudness hold until another is written, also from one call of Read to
 * the next. Mark goes back over notes already added to shape a swell, so their order in part.Notes
 * must not change meanwhile.
 */
namespace ContentBuilder.Music;

/// <summary>Reads written-out notes of one part: "mf d5/4. e5/8 a5/4 | f#5/2~ f#5/4".</summary>
sealed class LineReader(Score score, Part part)
{
    const double Grace = 0.12;
    double _length = 1,
        _loud = 0.6;
    (int FirstNote, double Loud)? _swell;

    /// <summary>
    /// Answers the number of beats read, not the time at which they end.
    /// </summary>
    public double Read(List<string> lines, double start)
    {
        var (time, tied) = (start, false);
        var number = 0;
        foreach (var bar in Notation.Bars(lines))
        {
            number++;
            var barStart = time;
            foreach (var word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Notation.Dynamics.TryGetValue(word.TrimEnd('<', '>'), out var loud))
                {
                    // Either sign opens a glide; whether it grows or fades depends only on the
                    // loudness of the next mark.
                    Mark(loud, word[^1] is '<' or '>');
                    continue;
                }
                var tie = word.EndsWith('~');
                var accent = word.Contains('^') ? 1.2 : 1;
                var sounding = word.Contains('\'') ? 0.5 : 1;
                // "(a5)b5/4": a grace note, taken from the beginning of its main note.
                var grace = word[0] == '(' ? word[1..word.IndexOf(')')] : null;
                var halves = word[(grace is null ? 0 : word.IndexOf(')') + 1)..].TrimEnd('~', '^', '\'').Split('/');
                // Without a slash the last length stays: in "d5/4. e5" both notes last 1.5 beats.
                if (halves.Length > 1)
                    _length = Length(halves[1]);
                var delay = grace is null ? 0 : Grace;
                if (grace is not null)
                    part.Notes.Add(new Note(time, Grace, Notation.Pitch(grace), Notation.Pitch(grace), _loud * 0.9));
                if (halves[0] != "r")
                    foreach (var name in halves[0].Split('+'))
                    {
                        var ends = name.Split('>');
                        var (pitch, target) = (Notation.Pitch(ends[0]), Notation.Pitch(ends[^1]));
                        // A tie lengthens the note of the same pitch that ends right here, also
                        // across a bar line: "f#5/2~ f#5/4" becomes one note of 3 beats. If none
                        // is found, a new note begins.
                        var held = tied ? part.Notes.FindLastIndex(n => n.Pitch == pitch && Math.Abs(n.End - time) < 1e-6) : -1;
                        if (held >= 0)
                            part.Notes[held] = part.Notes[held] with { Length = part.Notes[held].Length + _length };
                        else
                            part.Notes.Add(new Note(time + delay, _length * sounding - delay, pitch, target, _loud * accent));
                    }
                // The full length counts even for a shortened note or a rest, so the next word
                // stays in time.
                time += _length;
                tied = tie;
            }
            // Sounds have no chords and need no bars.
            if (score.Chords.Count > 0 && Math.Abs(time - barStart - score.BarLength) > 1e-6)
                throw new FormatException($"bar {number}: {time - barStart} beats instead of {score.BarLength}: {bar}");
        }
        return time - start;
    }

    /// <summary>A mark with &lt; or &gt; glides towards the next mark.</summary>
    void Mark(double loud, bool opens)
    {
        // Closes an open swell first. From 0.4 to 0.8 over four notes adds 0, 0.1, 0.2 and 0.3,
        // and the note after the mark has the full 0.8. Adding keeps accents.
        if (_swell is { } from)
        {
            var count = part.Notes.Count - from.FirstNote;
            for (var i = 0; i < count; i++)
            {
                var note = part.Notes[from.FirstNote + i];
                part.Notes[from.FirstNote + i] = note with { Loud = note.Loud + (loud - from.Loud) * i / count };
            }
        }
        _loud = loud;
        _swell = opens ? (part.Notes.Count, loud) : null;
    }

    /// <summary>
    /// In beats, a quarter being one: "4." gives 1.5, "4.." gives 1.75 and "8t" a third.
    /// </summary>
    static double Length(string text)
    {
        var dots = text.Count(c => c == '.');
        var triplet = text.Contains('t');
        var length = 4 / Notation.Number(text.TrimEnd('.', 't'));
        return length * (2 - Math.Pow(0.5, dots)) * (triplet ? 2.0 / 3 : 1);
    }
}
