namespace Engine;

/// <summary>How a move spends its time: evenly, slow at first (In), slow at the end (Out), slow at both (InOut), or all at the end (Hold).</summary>
public enum Ease : byte
{
    Linear,
    InQuad,
    OutQuad,
    InCubic,
    OutCubic,
    InQuart,
    OutQuart,
    InQuint,
    OutQuint,
    InExpo,
    OutExpo,
    InOut,
    Hold,
}

/// <summary>The curves behind the names.</summary>
public static class EaseExtensions
{
    /// <summary>
    /// From the share of time that has passed to the share of the way. Nothing is clamped, and the exponential ones miss their slow end by
    /// a thousandth.
    /// </summary>
    public static float At(this Ease ease, float t)
    {
        float u = t - 1;
        return ease switch
        {
            Ease.InQuad => t * t,
            Ease.OutQuad => -t * (t - 2),
            Ease.InCubic => t * t * t,
            Ease.OutCubic => u * u * u + 1,
            Ease.InQuart => t * t * t * t,
            Ease.OutQuart => 1 - u * u * u * u,
            Ease.InQuint => t * t * t * t * t,
            Ease.OutQuint => u * u * u * u * u + 1,
            Ease.InExpo => MathF.Pow(2, 10 * u),
            Ease.OutExpo => 1 - MathF.Pow(2, -10 * t),
            Ease.InOut => t * t * (3 - 2 * t),
            Ease.Hold => t < 1 ? 0 : 1,
            _ => t,
        };
    }
}
