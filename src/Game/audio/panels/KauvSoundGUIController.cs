/*
 * Draws a panel for one sound and sends it what the sliders and buttons say. OnStart makes the
 * sound from Bank, or leaves the one set from outside; OnGUI then offers switch and Play while the
 * state is Invalid, and all other controls after that. At, Row, Turn and DrawTransport do the
 * layout and sending, and derived panels share them.
 */
using System.Numerics;
using Engine;
using KAUV;

/// <summary>
/// Plays one sound and turns all that can be turned on it. Whose bank is named here makes the sound itself; otherwise it is given from
/// outside.
/// </summary>
public partial class KauvSoundGUIController : GUIPanel
{
    /// <summary>
    /// A column is 96 + 8 = 104 wide and a row 32 + 4 = 36 high, so a button in column 2 runs from
    /// 216 to 312 of the panel's 360.
    /// </summary>
    protected const float UI_MARGIN = 8,
        UI_WIDTH = 96,
        UI_HEIGHT = 32,
        SLIDER_WIDTH = 120,
        LONG_TEXT_UI_WIDTH = 344;

    /// <summary>
    /// The handle that kauvCreateBank gives out; this panel destroys it in OnTeardown.
    /// </summary>
    ulong bank;
    protected float volume_ = 1,
        pitch_ = 1;
    float pan_,
        switchValue_;
    readonly float[] zeroone_ = new float[2];

    /// <summary>The group and key of a bank.</summary>
    public string Bank { get; set; } = "";
    public KauvSound? Sound { get; set; }
    public Vector2 UIPosition { get; set; }

    /// <summary>
    /// Derived panels override this to choose the type; OnStart gives the result its asset and
    /// bank.
    /// </summary>
    protected virtual KauvSound Make() => new();

    protected override void OnStart()
    {
        // An empty name, a missing asset or a negative result ends the start here, and Sound stays
        // as it was.
        if (Bank == "" || Assets.Get<TextAsset>(Assets.Resolve(Bank), Node.Name) is not { } file || API.kauvCreateBank(out bank, file) < 0)
            return;
        Sound = Make();
        Sound.SetAssetParams(file, bank);
    }

    protected override void OnTeardown() => API.kauvBankDestroy(bank);

    protected override void OnGUI()
    {
        if (Sound is not { } sound)
            return;
        DrawBox(UIPosition, new(360, 300), sound.AssetName);
        if (sound.State == SoundState.Invalid)
        {
            switchValue_ = Row(1, "  Switch | ", switchValue_, 0, 1);
            if (!DrawButton(At(0, 2), new(UI_WIDTH, UI_HEIGHT), "Play"))
                return;
            (pan_, volume_, pitch_, zeroone_[0], zeroone_[1]) = (0, 1, 1, 0, 0);
            // The switch is handed over only here, just before Play, which is why its slider
            // vanishes once the sound runs.
            sound.SwitchValue = switchValue_;
            sound.Play(0, 0);
            return;
        }
        DrawTransport(sound);
        Turn(ref volume_, Row(2, " Volume | ", volume_, 0, 1), v => sound.Volume = v);
        Turn(ref pitch_, Row(3, "    Pitch | ", pitch_, 0, 1), v => sound.Pitch = v);
        Turn(ref pan_, Row(4, "    Pan | ", pan_, -1, 1), v => sound.SetPanning(v, 0));
        // The lambda captures i, which is sound only because Turn calls it at once, before i moves
        // on.
        for (int i = 0; i < zeroone_.Length; i++)
            Turn(ref zeroone_[i], Row(5 + i, "Zeroone | ", zeroone_[i], 0, 1), v => sound.SetZeroone(i, v, 0));
        DrawLabel(
            At(0, 7),
            LONG_TEXT_UI_WIDTH,
            $"ElapsedTime {sound.ElapsedTime:F2} / PlayLength {sound.PlayLength:F2} / SourceVolume {sound.NowSourceVolume:F2}"
        );
    }

    /// <summary>The upper left corner of a place in the panel, in columns and rows.</summary>
    protected Vector2 At(int column, float row) =>
        UIPosition + new Vector2(UI_MARGIN + column * (UI_WIDTH + UI_MARGIN), row * (UI_HEIGHT + 4));

    protected void DrawTransport(KauvSound sound)
    {
        if (DrawButton(At(0, 1), new(UI_WIDTH, UI_HEIGHT), "Stop"))
            sound.Stop(0);
        if (DrawButton(At(1, 1), new(UI_WIDTH, UI_HEIGHT), "Suspend"))
            sound.Suspend(0);
        if (DrawButton(At(2, 1), new(UI_WIDTH, UI_HEIGHT), "Resume"))
            sound.Resume(0);
    }

    /// <summary>A slider behind its name and value.</summary>
    protected float Row(int row, string name, float value, float min, float max)
    {
        DrawLabel(At(0, row), UI_WIDTH, $"{name}{value:F2}");
        return DrawSlider(At(0, row) + new Vector2(UI_WIDTH + 40, 8), new(SLIDER_WIDTH, 16), value, min, max);
    }

    /// <summary>
    /// The field is both the slider's memory and the test for a change: an untouched slider sends
    /// nothing.
    /// </summary>
    protected static void Turn(ref float field, float value, Action<float> send)
    {
        if (field == value)
            return;
        field = value;
        send(value);
    }
}
