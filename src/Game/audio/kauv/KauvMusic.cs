/*
 * Plays the music of a bank on top of KauvSound: it swaps in the library's music makers for the
 * sound ones, and adds questions and commands about sections, modes and time. These go to hsound_,
 * the piece of the newest Play, so before the first Play they carry handle 0.
 */
using KAUV;

/// <summary>Plays music, which knows its sections, modes and beat.</summary>
public partial class KauvMusic : KauvSound
{
    public int EditorStreamCount { get; set; } = 2;

    /// <summary>
    /// Unlike the base, it passes on no ranges of its own, so placed music carries the default 30
    /// and 10.
    /// </summary>
    public override void Play(float fadeTime, float seekTime)
    {
        Create();
        API.kauvSoundPlay(hsound_, fadeTime, seekTime);
    }

    void Create() =>
        Create(API.kauvLayCreateDynamicMusicObject, (out h, bank, number, id) =>
            API.kauvBankCreateMusic(bank, out h, number, externalID: id)
        );

    // Sections

    public void SetNextSecton(int sectionIndex) => API.kauvMusicSetNextSection(hsound_, sectionIndex);

    public int NumSections => API.kauvGetNumSections(hsound_);
    public int SectionIndex => API.kauvMusicGetSectionIndex(hsound_);

    /// <summary>
    /// The name counts only if the result is not negative; otherwise the text "NULL" is given.
    /// </summary>
    public string GetSectionName(int index) => API.kauvGetSectionName(hsound_, out string name, index) < 0 ? "NULL" : name;

    public KAUV_TRANSITION_STATE TransitionState => API.kauvMusicGetTransitionState(hsound_);
    public float TransitionPlaySec => API.kauvMusicGetTransitionPlaySec(hsound_);

    // Modes and layers

    public void SetMode(int modeIndex) => API.kauvMusicSetMode(hsound_, modeIndex);

    public int NumModes => API.kauvGetNumModes(hsound_);
    public int ModeIndex => API.kauvMusicGetModeIndex(hsound_);

    public string GetModeName(int index) => API.kauvGetModeName(hsound_, out string name, index) < 0 ? "NULL" : name;

    public KAUV_MODE_STATE ModeState => API.kauvMusicGetModeState(hsound_);

    // Time

    public float PlaySec => API.kauvMusicGetPlaySec(hsound_);
    /// <summary>
    /// The base asks the mixer for the elapsed time; music answers with its own play time instead.
    /// </summary>
    public override float ElapsedTime => PlaySec;
    public Timing Just => API.kauvMusicGetJust(hsound_);
}
