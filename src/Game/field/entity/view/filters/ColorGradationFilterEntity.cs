using Engine;

namespace Vorn.Map.Filter;

/// <summary>Two colours over the field, one from below and one that comes in from above.</summary>
public sealed partial class ColorGradationFilterEntity : FilterEntityBase
{
    static readonly Prop topColor = "_TopColor",
        bottomColor = "_BottomColor",
        topColorPos = "_TopColorPos",
        topColorAmount = "_TopColorAmount";

    Color fromColor,
        toColor;
    float colorDuration,
        currentTime,
        topPos,
        amount;

    public override Category Category => Category.ColorGradation;
    public bool IsColorGradationAnimation { get; private set; }

    /// <summary>The start time is the part of the change that is over already.</summary>
    public void ColorFade(Color from, Color to, float duration, float startTime, float pos)
    {
        (fromColor, toColor, topPos) = (ColorFilterEntity.Within(from), ColorFilterEntity.Within(to), pos);
        (colorDuration, currentTime, amount, IsColorGradationAnimation) = (duration, duration * startTime, 0, true);
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (IsColorGradationAnimation)
        {
            currentTime += Clock.Delta;
            IsColorGradationAnimation = currentTime < colorDuration;
            amount = IsColorGradationAnimation ? currentTime / colorDuration : 1;
        }
        Material.Set(topColor, toColor);
        Material.Set(bottomColor, fromColor);
        (Material[topColorPos], Material[topColorAmount]) = (topPos, amount);
    }
}
