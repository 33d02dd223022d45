/*
 * Puts sections and modes on top of the sound panel. The base class loads the bank and calls Make
 * for the music; OnGUI here replaces the base drawing and shows nothing for a Sound that is no
 * KauvMusic. In the Invalid state it offers only Play, otherwise transport, sliders and choosers.
 * The section and mode shown are what was last asked for, not what the music has reached.
 */
using System.Numerics;
using Engine;

/// <summary>Plays one piece of music, and leads it from section to section.</summary>
public sealed partial class KauvMusicGUIController : KauvSoundGUIController
{
    const float MINI_UI_WIDTH = 24,
        TEXT_UI_WIDTH = 180;

    int sectionIndex_,
        modeIndex_;
    string sectionName_ = "",
        modeName_ = "";

    protected override KauvSound Make() => new KauvMusic();

    protected override void OnStart()
    {
        base.OnStart();
        // Music that starts by itself never passes the Play button below, so its names are fetched
        // here. The base call must come first, as it may be what creates Sound.
        if (Sound is KauvMusic { PlayOnStart: true } music)
            ReadNames(music, music.SectionIndex, music.ModeIndex);
    }

    void ReadNames(KauvMusic music, int section, int mode) =>
        (sectionIndex_, modeIndex_, sectionName_, modeName_) = (section, mode, music.GetSectionName(section), music.GetModeName(mode));

    protected override void OnGUI()
    {
        if (Sound is not KauvMusic music)
            return;
        DrawBox(UIPosition, new(360, 400), music.AssetName);
        if (music.State == SoundState.Invalid)
        {
            if (!DrawButton(At(0, 1), new(UI_WIDTH, UI_HEIGHT), "Play"))
                return;
            music.Play(0, 0);
            (volume_, pitch_) = (1, 1);
            ReadNames(music, 0, 0);
            return;
        }
        DrawTransport(music);
        Turn(ref volume_, Row(2, "Volume | ", volume_, 0, 1), v => music.Volume = v);
        Turn(ref pitch_, Row(3, "   Pitch | ", pitch_, 0, 1), v => music.Pitch = v);
        if (Choose(4, $"section : {sectionIndex_} {sectionName_}", sectionIndex_, music.NumSections) is { } section)
        {
            ReadNames(music, section, modeIndex_);
            music.SetNextSecton(section);
        }
        if (Choose(5, $"  mode : {modeIndex_} {modeName_}", modeIndex_, music.NumModes) is { } mode)
        {
            ReadNames(music, sectionIndex_, mode);
            music.SetMode(mode);
        }
        string[] lines =
        [
            $"TransitionState : {music.TransitionState}",
            $"ModeState : {music.ModeState}",
            $"Timing :  {music.Just}",
            $"ElapsedTime {music.ElapsedTime:F2} / PlayLength {music.PlayLength:F2}",
            $"TransitionPlaySec :  {music.TransitionPlaySec:F2}",
        ];
        // Lines are 0.8 rows or 28.8 apart; the fifth starts at row 9.4, y = 338.4, inside the box
        // of 400.
        for (int i = 0; i < lines.Length; i++)
            DrawLabel(At(0, 6.2f + i * .8f), LONG_TEXT_UI_WIDTH, lines[i]);
    }

    /// <summary>One further or back, round and round; nothing while nobody clicks.</summary>
    int? Choose(int row, string text, int index, int count)
    {
        var place = At(0, row);
        // Adding count keeps a step back from going below zero: of 4, index 0 gives 3.
        int? chosen = DrawButton(place, new(MINI_UI_WIDTH, UI_HEIGHT), "<") ? index + count - 1 : null;
        DrawLabel(place + new Vector2(MINI_UI_WIDTH + UI_MARGIN, 4), TEXT_UI_WIDTH, text);
        if (DrawButton(place + new Vector2(MINI_UI_WIDTH + TEXT_UI_WIDTH + 2 * UI_MARGIN, 0), new(MINI_UI_WIDTH, UI_HEIGHT), ">"))
            chosen = index + 1;
        // Null stays null through the remainder. A count of 0 divides by 1 and so gives 0 instead
        // of throwing.
        return chosen % Math.Max(1, count);
    }
}
