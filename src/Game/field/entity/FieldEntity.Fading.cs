/*
 * Runs two independent changes over time: alphaFade makes the entity appear or vanish, colorFade
 * lays black over it. Show, Hide and SetColorFade note the start time and draw the first state;
 * after that UpdateFades must be called each frame to carry both on. Progress is computed from the
 * clock, not added up, so skipped frames do not lengthen a fade. At the end of an alpha fade
 * FadeFinished clears the status, switches the node off after a fade out, and calls the waiting
 * callback.
 */
using Engine;

namespace Vorn.Entity.Field;

/// Appearing, vanishing and darkening, at once or slowly.
partial class FieldEntity
{
    public enum FadeStatus
    {
        None,
        In,
        Out,
    }

    static readonly Prop color = "_Color",
        filter = "_Filter";

    Fading alphaFade,
        colorFade;
    bool isDarkening;

    [MayBeEmpty]
    readonly LiveList<Renderer> visuals = new();

    /// <summary>A change that takes some seconds.</summary>
    struct Fading(float duration)
    {
        readonly double start = Clock.Time;
        public readonly float Rate => (float)((Clock.Time - start) / duration);
        /// <summary>
        /// A default value has a duration of 0 and so counts as not running; that is how a fade is
        /// switched off. Rate is not limited and passes 1 after the end, so callers cap it.
        /// </summary>
        public readonly bool IsRunning => duration > 0;
    }

    public float FadeAlpha { get; private set; } = 1;
    public FadeStatus CurrentFadeStatus { get; private set; }
    public Action? FadeOutFinishedCallback { get; set; }
    public Action? FadeInFinishedCallback { get; set; }

    /// <summary>All that it is drawn with, but for its shadow.</summary>
    public LiveList<Renderer> Visuals
    {
        get
        {
            // Gathered on first use, and tried again at each access for as long as nothing was
            // found.
            if (visuals.Count == 0)
                GatherVisuals(visuals);
            return visuals;
        }
    }

    protected virtual void GatherVisuals(LiveList<Renderer> into) { }

    public override void ManipulateMaterial(Action<Material, int> lambda)
    {
        if (ShadowEntity?.ShadowVisualInstance is { } shadow)
            lambda(shadow.Material, (int)Node.Layer);
        foreach (var renderer in Visuals)
            lambda(renderer.Material, (int)Node.Layer);
    }

    /// <summary>
    /// Starts from alpha 0 whatever FadeAlpha was. With a duration of 0 the end state is set at
    /// once and FadeInFinishedCallback is not called; it stays set for a later fade.
    /// </summary>
    public virtual void Show(float duration)
    {
        (CurrentFadeStatus, FadeAlpha, alphaFade) =
            duration == 0 ? (FadeStatus.None, 1, default(Fading)) : (FadeStatus.In, 0, new(duration));
        UpdateFadeRenderer(FadeAlpha);
        Node.Active = true;
        ChildEntityObject?.Show(duration);
    }

    public virtual void Hide(float duration)
    {
        (CurrentFadeStatus, FadeAlpha, alphaFade) =
            duration == 0 ? (FadeStatus.None, 0, default(Fading)) : (FadeStatus.Out, 1, new(duration));
        // With a longer duration the node stays active until FadeFinished, so that the fading can
        // be seen.
        if (duration == 0)
            Node.Active = false;
        UpdateFadeRenderer(FadeAlpha);
        ChildEntityObject?.Hide(duration);
    }

    /// <summary>Goes on with what was begun; those that draw something call it once a frame.</summary>
    protected void UpdateFades()
    {
        if (colorFade.IsRunning)
            UpdateColorRenderer();
        if (CurrentFadeStatus == FadeStatus.None)
            return;
        Fade();
        UpdateFadeRenderer(FadeAlpha);
    }

    public void Fade()
    {
        if (CurrentFadeStatus == FadeStatus.None)
            return;
        // Tests the alpha of the previous call. Hide(2) gives 0.5 after 1 second; at 2.1 seconds
        // the capped rate is 1 and alpha becomes 0, but only the next call finds that 0 and
        // finishes.
        bool isIn = CurrentFadeStatus == FadeStatus.In,
            isOver = FadeAlpha == (isIn ? 1 : 0); // the end is seen for a frame
        float rate = Math.Min(1, alphaFade.Rate);
        FadeAlpha = isIn ? rate : 1 - rate;
        if (isOver)
            FadeFinished();
    }

    public void FadeFinished()
    {
        var status = CurrentFadeStatus;
        // Cleared before the callbacks, so that one of them may start a new fade without its
        // status being overwritten. The local copy still tells which fade has ended.
        CurrentFadeStatus = FadeStatus.None;
        if (status == FadeStatus.In && FadeInFinishedCallback is { } shown)
        {
            FadeInFinishedCallback = null;
            shown();
        }
        if (status != FadeStatus.Out)
            return;
        Node.Active = false;
        FadeOutFinished();
    }

    public void FadeOutFinished()
    {
        var hidden = FadeOutFinishedCallback;
        // Emptied before the call, so it runs once and may set a successor.
        FadeOutFinishedCallback = null;
        hidden?.Invoke();
    }

    public virtual void UpdateFadeRenderer(float fadeAlpha)
    {
        // The shadow fades along here, though UpdateColorRenderer leaves it out.
        SetRendererMaterialAlpha(ShadowEntity?.ShadowVisualInstance, fadeAlpha);
        foreach (var renderer in Visuals)
            SetRendererMaterialAlpha(renderer, fadeAlpha);
    }

    public static void SetRendererMaterialAlpha(Renderer? renderer, float alpha)
    {
        if (renderer?.Material is { } material)
            material.Set(color, material.Color(color).WithAlpha(alpha));
    }

    /// <summary>Turns it black, or back.</summary>
    public virtual void SetColorFade(bool fade, float duration)
    {
        (isDarkening, colorFade) = (fade, new(duration));
        UpdateColorRenderer();
    }

    public void UpdateColorRenderer()
    {
        // A duration of 0 gives rate 1, the end state at once. Turning back over 4 seconds has
        // rate 0.25 after 1 second, so the black still has an alpha of 0.75.
        float rate = colorFade.IsRunning ? Math.Min(1, colorFade.Rate) : 1;
        foreach (var renderer in Visuals)
            renderer.Material.Set(filter, new Color(0, 0, 0, isDarkening ? rate : 1 - rate));
        // Stops the calls from UpdateFades; isDarkening is kept, so a later direct call paints the
        // same end state.
        if (rate == 1)
            colorFade = default;
    }
}
