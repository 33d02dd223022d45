namespace Engine;

/// <summary>How a piece of music is counted, and what it is made of. Without one it is a single section without a beat.</summary>
[JsonRecord]
public sealed partial class MusicPlan
{
    /// <summary>Beats in a minute; 0 for what has none.</summary>
    public float tempo;
    public int beats_per_bar = 4,
        units_per_beat = 4;

    /// <summary>In the order of the file, each up to the next one.</summary>
    public MusicSection[] sections = [];

    /// <summary>The sample at which the last section ends. What a loop plays behind it is its beginning once more.</summary>
    public int end;

    /// <summary>The ways in which its layers can be heard together; a layer is a pair of channels.</summary>
    public MusicMode[] modes = [];

    /// <summary>It is played to the beat of another piece.</summary>
    public bool is_instrument;
}

/// <summary>A part of a piece, from this sample on.</summary>
[JsonRecord]
public sealed partial class MusicSection
{
    public string name = "";
    public int start;
}

/// <summary>How loud each layer is.</summary>
[JsonRecord]
public sealed partial class MusicMode
{
    public string name = "";
    public float[] volumes = [];
}
