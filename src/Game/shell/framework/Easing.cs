/*
 * Offers easing curves as static methods that fit the Fuction delegate: Linear returns its input,
 * while the others here pass t on to a curve of the engine's Ease.
 */
using Engine;

namespace Common;

/// <summary>Easing functions of a share of time; nothing is clamped.</summary>
public static partial class Easing
{
    public delegate float Fuction(float t);

    public static float Linear(float t) => t;

    public static float EaseInQuad(float t) => Ease.InQuad.At(t);

    public static float EaseOutCubic(float t) => Ease.OutCubic.At(t);

    public static float EaseInQuint(float t) => Ease.InQuint.At(t);

    public static float EaseOutQuint(float t) => Ease.OutQuint.At(t);

    public static float EaseInExpo(float t) => Ease.InExpo.At(t);
}
