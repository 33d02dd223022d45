/*
 * Gives the field's cameras one background colour and fades it over time. BackdropColorController
 * passes its calls to a ColorFadeController, which keeps the colours and the elapsed time and
 * reports every colour it takes through a delegate to SetBackdropColor. A fade advances by
 * Clock.Delta per Update, so Update has to be called every frame until IsComplete is true.
 */
using Engine;
using Vorn.Camera;
using Vorn.Systems;

namespace Vorn.Map;

/// <summary>The colour behind the map: every map has its own, and scripts turn it into another one.</summary>
public sealed class BackdropColorController : IBackdropColor
{
    readonly ColorFadeController colorFade = new() { ColorChangedDelegate = SetBackdropColor };

    public void SetColor(Color color) => colorFade.SetFromColor(color);

    public void ColorFade(Color fromColor, Color toColor, float fadeTime) => colorFade.ColorFade(fromColor, toColor, fadeTime);

    public bool IsCompleted() => colorFade.IsComplete();

    public Color GetBaseColor() => Color.Black;

    public Color GetCurrentColor() => colorFade.CurrentColor;

    public void Update() => colorFade.Update();

    public void Destroy() => colorFade.Destroy();

    static void SetBackdropColor(Color color)
    {
        // The cameras must exist before a colour is set, since setting one writes to them at once.
        var cameras = CommonCamera.Instance!;
        cameras.CameraFieldTileMap.Background =
            cameras.CameraFieldMain.Background =
            cameras.CameraFieldMainRT.Background =
            cameras.CameraFieldMinimapRT.Background =
                color;
        cameras.ScreenEffectRT.Background = color.WithAlpha(0);
    }
}

/// <summary>A colour that turns into another one over some seconds.</summary>
public sealed class ColorFadeController
{
    enum ColorFadeState
    {
        None,
        Fade,
    }

    readonly StateMachine<ColorFadeState> state = new();
    Color fromColor = Color.Black,
        toColor = Color.Black;
    float currentTime,
        colorDuration;

    public Color CurrentColor { get; private set; } = Color.Black;
    public Action<Color>? ColorChangedDelegate { get; set; }

    public ColorFadeController()
    {
        state.Add(ColorFadeState.None);
        state.Add(ColorFadeState.Fade, update: UpdateFade);
        state.Change(ColorFadeState.None);
    }

    public void SetFromColor(Color color)
    {
        // Ends a running fade first; otherwise its next update would overwrite this colour.
        state.Change(ColorFadeState.None);
        fromColor = color;
        Take(color);
    }

    public void ColorFade(Color fromColor, Color toColor, float fadeTime)
    {
        (this.fromColor, this.toColor, currentTime, colorDuration) = (fromColor, toColor, 0, fadeTime);
        state.Change(ColorFadeState.Fade);
        // The starting colour is taken at once, without waiting for the first Update.
        Take(fromColor);
    }

    public void Update() => state.Update();

    void UpdateFade()
    {
        currentTime += Clock.Delta;
        // Checked before the division, so a duration of 0 goes straight to toColor. With a
        // duration of 2, an elapsed .5 gives a quarter of the way, and 2.1 gives toColor itself.
        bool isOver = currentTime >= colorDuration;
        if (isOver)
            state.Change(ColorFadeState.None);
        Take(isOver ? toColor : Color.Lerp(fromColor, toColor, currentTime / colorDuration));
    }

    void Take(Color color)
    {
        CurrentColor = color;
        ColorChangedDelegate?.Invoke(color);
    }

    /// <summary>
    /// Also true before the first fade, as None is the state set by the constructor.
    /// </summary>
    public bool IsComplete() => state.Current == ColorFadeState.None;

    public void Destroy()
    {
        state.Destroy();
        ColorChangedDelegate = null;
    }
}
