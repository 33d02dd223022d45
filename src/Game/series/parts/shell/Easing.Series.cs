/*
 * Forwards each easing call to the engine's curve of the same name, so the curve's shape is set
 * there, not here.
 */
using Engine;

namespace Common;

partial class Easing
{
    public static float EaseOutQuad(float t) => Ease.OutQuad.At(t);

    public static float EaseInCubic(float t) => Ease.InCubic.At(t);

    public static float EaseInQuart(float t) => Ease.InQuart.At(t);

    public static float EaseOutQuart(float t) => Ease.OutQuart.At(t);

    public static float EaseOutExpo(float t) => Ease.OutExpo.At(t);
}
