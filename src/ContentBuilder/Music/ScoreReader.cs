/*
 * Turns the text of a score into a Score whose chords, parts and sections are placed in time,
 * counted in quarter notes. Read is the way in: it hands each line to Line, which fills in the
 * settings of the piece until the first section opens, and from then on opens sections and
 * collects raw text under the name of a part or "chords". Assemble has to come after the last
 * line, since the form may name sections in any order and more than once. It walks the form, reads
 * a section's chords, then its written parts, then its patterns, and moves the clock on by the
 * section's length.
 */
namespace ContentBuilder.Music;

/// <summary>Reads a score from text. content/music/README.md tells how they are written.</summary>
sealed class ScoreReader
{
    sealed class Section(string name)
    {
        public string Name => name;
        /// <summary>
        /// Text not yet read, by part name, with the key "chords" for the harmony. Assemble reads
        /// it anew at each place the section has in the form.
        /// </summary>
        public Dictionary<string, List<string>> Lines { get; } = [];

        /// <summary>Parts taken over from another section; a line of their own replaces them.</summary>
        public HashSet<string> Copied { get; } = [];
    }

    readonly Score _score;
    readonly List<Section> _sections = [];
    readonly Dictionary<Part, PatternReader> _patterns = [];
    string[] _form = [];
    string? _loop;

    ScoreReader(string name) => _score = new Score(name);

    public static Score Read(Source source)
    {
        var reader = new ScoreReader(source.Name);
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Split("//")[0].Trim();
            if (line.Length == 0)
                continue;
            // A missing word shows up as IndexOutOfRangeException, a "like" without exactly one
            // match as InvalidOperationException. Both are mistakes in the text, so they are
            // reported with their line, counted from 1.
            try
            {
                reader.Line(line);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or InvalidOperationException)
            {
                throw new ProblemException(source.Path, i + 1, e.Message);
            }
        }
        try
        {
            reader.Assemble();
        }
        catch (FormatException e)
        {
            throw new ProblemException(source.Path, 0, e.Message);
        }
        return reader._score;
    }

    void Line(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // The line comes trimmed and not empty, so its first word starts at index 0 and cutting
        // off that length leaves the rest with its inner blanks.
        var rest = line[words[0].Length..].Trim();
        if (words[0] == "section")
        {
            var section = new Section(words[1]);
            // The new section takes over the very same lists, not copies. The older section stays
            // as it was because AddToSection puts in a fresh list before it adds to a part marked
            // in Copied.
            if (words.Length > 3 && words[2] == "like")
                foreach (var (part, lines) in _sections.Single(s => s.Name == words[3]).Lines)
                {
                    section.Lines[part] = lines;
                    section.Copied.Add(part);
                }
            _sections.Add(section);
            return;
        }
        // Settings have to stand above the first section; after it, a word like "tempo" is looked
        // up as a part.
        if (_sections.Count > 0)
        {
            AddToSection(words[0], rest);
            return;
        }
        switch (words[0])
        {
            case "category":
                _score.Category = words[1];
                break;
            case "tempo":
                _score.Tempo = Notation.Number(words[1]);
                break;
            case "swing":
                // Given in percent: 10 becomes 0.1, and Score.Samples then puts the second eighth
                // at 0.6 of the beat, not 0.5.
                _score.Swing = Notation.Number(words[1]) / 100;
                break;
            case "meter":
                // Bars are measured in quarter notes: 6/8 gives 6 * 4 / 8 = 3.
                var m = words[1].Split('/');
                _score.BarLength = Notation.Number(m[0]) * 4 / Notation.Number(m[1]);
                break;
            case "key":
                _score.Tonic = Chord.PitchClass(words[1]).Value;
                break;
            case "form":
                _form = words[1..];
                break;
            case "loudness":
                _score.Loudness = Notation.Number(words[1]);
                break;
            case "loop":
                _loop = words[1];
                break;
            case "part":
                _score.Parts.Add(ReadPart(words));
                break;
            default:
                throw new FormatException($"unknown word '{words[0]}'");
        }
    }

    void AddToSection(string part, string text)
    {
        // A part must be declared before a section uses it; "chords" is the one name that needs no
        // declaration.
        if (part != "chords" && _score.Parts.All(p => p.Name != part))
            throw new FormatException($"no part '{part}'");
        var section = _sections[^1];
        // The first line for a copied part takes the mark away and starts an empty list; a second
        // line finds no mark and joins the first.
        if (section.Copied.Remove(part) || !section.Lines.ContainsKey(part))
            section.Lines[part] = [];
        section.Lines[part].Add(text);
    }

    static Part ReadPart(string[] words)
    {
        if (!Orchestra.Instruments.ContainsKey(words[2]))
            throw new FormatException($"there is no instrument '{words[2]}'{Near.Hint(words[2], Orchestra.Instruments.Keys)}");
        var part = new Part(words[1], words[2]);
        // Comes before the settings are read, so that a "low" on the line wins.
        if (words[2] == "bass")
            part.Low = Notation.Pitch("e2");
        // Settings are pairs from the fourth word on: "level -3 pan 20" gives Level -3 and Pan
        // 0.2.
        for (var i = 3; i + 1 < words.Length; i += 2)
            switch (words[i])
            {
                case "level":
                    part.Level = Notation.Number(words[i + 1]);
                    break;
                case "pan":
                    part.Pan = Notation.Number(words[i + 1]) / 100;
                    break;
                case "room":
                    part.Room = Notation.Number(words[i + 1]);
                    break;
                case "echo":
                    part.Echo = Notation.Number(words[i + 1]);
                    break;
                case "low":
                    part.Low = Notation.Pitch(words[i + 1]);
                    break;
                case "voices":
                    part.Voices = (int)Notation.Number(words[i + 1]);
                    break;
                default:
                    throw new FormatException($"unknown setting '{words[i]}'");
            }
        return part;
    }

    void Assemble()
    {
        double time = 0;
        // One reader for the whole piece: its voices lead on from section to section.
        foreach (var part in _score.Parts)
            _patterns[part] = new PatternReader(_score, part);
        if (_form.Length == 0)
            _form = [.. _sections.Select(s => s.Name)];
        foreach (var name in _form)
        {
            var section = _sections.Single(s => s.Name == name);
            // Only the section's first turn counts: with the form A B B and the loop at B, the
            // loop starts at the first B.
            if (name == _loop)
                _score.LoopStart ??= time;
            _score.Sections.Add((name, time));
            double length = 0;
            // The chords give a first length, which written parts can extend but not shorten.
            if (section.Lines.TryGetValue("chords", out var chords))
                length = ReadChords(chords, time);
            // Patterns last: they fill whatever length the written parts have.
            foreach (var part in _score.Parts.Where(p => section.Lines.ContainsKey(p.Name)).OrderBy(p => IsPattern(section.Lines[p.Name])))
            {
                var lines = section.Lines[part.Name];
                try
                {
                    if (IsPattern(lines))
                        _patterns[part].Read(lines, time, length);
                    else
                        length = Math.Max(length, new LineReader(_score, part).Read(lines, time));
                }
                catch (FormatException e)
                {
                    throw new FormatException($"{_score.Name}, section {name}, {part.Name}: {e.Message}");
                }
            }
            time += length;
        }
        _score.Length = time;
    }

    /// <summary>
    /// One line that begins with "=" makes the whole part a pattern. False sorts before true in
    /// Assemble, so written parts are read first and the length is settled when the patterns need
    /// it.
    /// </summary>
    static bool IsPattern(List<string> lines) => lines.Any(l => l.StartsWith('='));

    /// <summary>
    /// Shares each bar evenly among its words and returns the length of all bars, not the time at
    /// which they end. In a bar of 4 beats, "C . . G" gives C 3 beats and G 1.
    /// </summary>
    double ReadChords(List<string> lines, double start)
    {
        var time = start;
        foreach (var bar in Notation.Bars(lines))
        {
            var names = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var each = _score.BarLength / names.Length;
            foreach (var name in names)
            {
                // A dot adds its share to the latest chord of the piece, so a chord can be held
                // over a bar line or into the next section. It needs a chord before it.
                if (name == ".")
                    _score.Chords[^1] = _score.Chords[^1] with { Length = _score.Chords[^1].Length + each };
                else
                    _score.Chords.Add(new Harmony(time, each, Chord.Parse(name)));
                time += each;
            }
        }
        return time - start;
    }
}
