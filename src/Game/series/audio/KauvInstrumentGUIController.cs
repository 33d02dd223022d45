/*
 * Draws a box with a Play button for one instrument and, while it sounds, its quantized timing;
 * with no instrument in Sound it draws nothing.
 */
using Engine;

/// <summary>Plays one instrument.</summary>
public sealed partial class KauvInstrumentGUIController : KauvSoundGUIController
{
    protected override bool Scales => false;

    protected override KauvSound Make() => new KauvInstrument();

    protected override void OnGUI()
    {
        if (Sound is not KauvInstrument instrument)
            return;
        DrawBox(UIPosition, new(200, 80), instrument.AssetName);
        if (DrawButton(At(0, 1), new(UI_WIDTH, UI_HEIGHT), "Play"))
        {
            volume_ = 1;
            // KauvInstrument drops the second value, the seek time, so only the fade counts.
            instrument.Play(0, 0);
        }
        if (instrument.State == SoundState.Playing)
            DrawLabel(At(1, 1), UI_WIDTH, instrument.QuantizedTiming.ToString());
    }
}
