/*
 * Blends one colour into another over time on a mesh that covers the field. ColorFade stores both
 * ends and restarts the clock, UpdateEntity moves it on and hands the colour to the material, and
 * Take carries each colour of a fade to TargetColor and the listener together.
 */
using System.Numerics;
using Engine;

namespace Vorn.Map.Filter;

/// <summary>A colour over the field, which can turn into another one.</summary>
public sealed partial class ColorFilterEntity : FilterEntityBase
{
    static readonly Vector3 OffsetPos = new(0, 0, 1);
    static readonly Prop color = "_Color";

    Color fromColor,
        toColor;
    float colorDuration,
        currentTime;
    Action<Color>? onChangeColorCallback;

    public override Category Category => Category.ColorFilter;
    public bool IsColorFadeAnimation { get; private set; }

    /// <summary>Told of each new colour: what shines through the filter has to be tinted, too.</summary>
    public void SetOnChangeFilterColorListener(Action<Color>? callback) => onChangeColorCallback = callback;

    /// <summary>
    /// Starts from the colour shown now, so a fade that breaks into another goes on without a jump.
    /// </summary>
    public void ColorFade(Color toColor, float duration) => ColorFade(TargetColor, toColor, duration);

    public void ColorFade(Color fromColor, Color toColor, float duration)
    {
        this.fromColor = Within(fromColor);
        this.toColor = Within(toColor);
        colorDuration = duration;
        currentTime = 0;
        IsColorFadeAnimation = true;
        Take(this.fromColor);
    }

    internal static Color Within(Color c) =>
        new(Math.Clamp(c.R, 0, 1), Math.Clamp(c.G, 0, 1), Math.Clamp(c.B, 0, 1), Math.Clamp(c.A, 0, 1));

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (IsColorFadeAnimation)
        {
            currentTime += Clock.Delta;
            // The flag is settled before the blend: with a duration of 0 it is already false, so
            // nothing is divided by 0 and the end colour comes at once. Half a second into a fade
            // of 2 seconds gives a quarter of the way.
            IsColorFadeAnimation = currentTime < colorDuration;
            Take(IsColorFadeAnimation ? Color.Lerp(fromColor, toColor, currentTime / colorDuration) : toColor);
        }
        Material.Set(color, TargetColor);
    }

    void Take(Color c)
    {
        TargetColor = c;
        onChangeColorCallback?.Invoke(c);
    }

    /// <summary>Its colour comes and goes by colour fades alone.</summary>
    public override void FadeIn(float duration) { }

    public override void FadeOut(float duration) { }

    internal override void Renew()
    {
        base.Renew();
        IsColorFadeAnimation = false;
        // Written here as well, so that the old colour is gone before the next update.
        Material.Set(color, TargetColor);
    }

    public override void SetTargetObject(Node? target)
    {
        Node.MoveTo(target);
        (Node.Place, Node.Turn) = (OffsetPos, default);
    }
}
