using Engine;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>What Ilse writes on the last wave, and the windows that open in it. Its controller goes a step on whenever the fight's script asks.</summary>
public sealed partial class WaveWriting : ViewEntity
{
    partial Label nameText { get; set; }
    partial Label timeText { get; set; }
    partial Animator steps { get; set; }

    public void LieOver(BattleSpriteEntity wave)
    {
        var bounds = BattleCursorUtility.BoundsOf(wave);
        Node.WorldPlace = new(BattleCursorUtility.ToCanvas(new(bounds.X, bounds.Y)), 0);
        Write(nameText, "MAP_EVENMOUTH");
        Write(timeText, "WAVE_TIME");
    }

    /// <summary>In her own hand, whatever letters the player has chosen.</summary>
    static void Write(Label label, string key)
    {
        label.Text = MessageManager.Instance!.GetMessage(key);
        label.Font = FontManager.Instance?.GetFont(FontManager.FontType.Font08)?.FontInstance;
    }

    public void GoOn() => steps.Fire("Next");
}
