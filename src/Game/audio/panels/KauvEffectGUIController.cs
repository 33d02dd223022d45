/*
 * Shows one parameter of one effect as a slider and writes its movement back. OnStart makes the
 * controller, and only if the sound system is active then, so BusNumber and EffectSlot must be set
 * before; the other properties are read anew in each frame.
 */
using System.Numerics;
using KAUV;

/// <summary>One value of one effect.</summary>
public sealed partial class KauvEffectGUIController : GUIPanel
{
    KauvEffectController? effectController_;

    public int BusNumber { get; set; }
    public int EffectSlot { get; set; }
    public KAUV_EFFECT_PARAMETER_TYPES ParamType { get; set; }
    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1;
    public Vector2 UIPosition { get; set; }

    protected override void OnStart()
    {
        if (API.kauvIsActive())
            effectController_ = new(BusNumber, EffectSlot);
    }

    protected override void OnGUI()
    {
        if (!API.kauvIsActive() || effectController_ is not { } effect)
            return;
        DrawLabel(UIPosition, 300, ParamType.ToString());
        // The value comes from the effect each frame, so a change made elsewhere moves the slider
        // too.
        float value = effect.GetEffectParam(ParamType),
            moved = DrawSlider(UIPosition + new Vector2(0, 24), new(300, 24), value, MinValue, MaxValue);
        if (moved != value)
            effect.SetEffectParam(ParamType, moved, 0);
    }
}
