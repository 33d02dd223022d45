namespace ContentBuilder.Music;

/// <summary>One note. Times are in quarter notes from the start of the piece.</summary>
sealed record Note(double Start, double Length, int Pitch, int SlideTo, double Loud)
{
    public double End => Start + Length;
}

/// <summary>One player: an instrument, its place in the room, and how loud it is against the tune (dB).</summary>
sealed class Part(string name, string instrument)
{
    public string Name => name;
    public string Instrument { get; set; } = instrument;
    public double Level,
        Pan,
        Room = 25,
        Echo;
    public int Low = 55,
        Voices = 3;
    public List<Note> Notes { get; } = [];
}

/// <summary>A chord and the time it sounds.</summary>
sealed record Harmony(double Start, double Length, Chord Chord);

/// <summary>A whole piece as read from its text.</summary>
sealed class Score(string name)
{
    public string Name => name;

    /// <summary>Whose volume it has in the mixer.</summary>
    public string Category = "Music_Qelt";
    public double Tempo = 100,
        Swing;
    public double BarLength = 4;
    public int Tonic = 0;

    /// <summary>How loud the finished piece is, in LUFS.</summary>
    public double Loudness = -16;
    public double? LoopStart;
    public double Length;

    /// <summary>The sections in the order in which they are played, and when each begins.</summary>
    public List<(string Name, double Start)> Sections { get; } = [];
    public List<Part> Parts { get; } = [];
    public List<Harmony> Chords { get; } = [];
    public double SecondsPerBeat => 60 / Tempo;

    public Chord? ChordAt(double beat) => Chords.LastOrDefault(h => h.Start <= beat + 1e-6 && h.Start + h.Length > beat + 1e-6)?.Chord;

    /// <summary>Beats to samples; swing holds back every second eighth.</summary>
    public int Samples(double beat)
    {
        var whole = Math.Floor(beat + 1e-9);
        var part = Math.Max(0, beat - whole);
        var middle = 0.5 + Swing;
        part = part < 0.5 ? part * 2 * middle : middle + (part - 0.5) * 2 * (1 - middle);
        return (int)Math.Round((whole + part) * SecondsPerBeat * Instrument.Rate);
    }
}
