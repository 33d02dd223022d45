/*
 * Gives battle code one place for shader value names and for some screen and background sizes.
 * Callers pick a ShaderProperty and look its string up in ShaderPropertyKeys, which is built from
 * the enum's member names, so renaming a member changes the name the shader is asked for.
 */
using System.Numerics;

namespace Vorn.Battle.Effect;

/// <summary>Names of shader values that many parts of a battle change.</summary>
public static class EffectConstents
{
    public enum ShaderProperty
    {
        ColorStepVertical,
        EnableOverrideSkinColor,
        EnableOverrideSkin,
        TargetSkinColor1,
        OverrideSkinColor1,
        OverrideSkinWeight1,
        TargetSkinColor2,
        OverrideSkinColor2,
        OverrideSkinWeight2,
        TargetSkinColor3,
        OverrideSkinColor3,
        OverrideSkinWeight3,
        TargetSkinColor4,
        OverrideSkinColor4,
        OverrideSkinWeight4,
        TargetSkinColor5,
        OverrideSkinColor5,
        OverrideSkinWeight5,
    }

    /// <summary>
    /// TargetSkinColor1 becomes "_TargetSkinColor1"; EnableOverrideSkinColor is the one exception
    /// and maps to an upper-case word.
    /// </summary>
    public static readonly IReadOnlyDictionary<ShaderProperty, string> ShaderPropertyKeys = Enum.GetValues<ShaderProperty>()
        .ToDictionary(p => p, p => p == ShaderProperty.EnableOverrideSkinColor ? "ENABLE_OVERRIDE_SKIN_COLOR" : $"_{p}");

    /// <summary>Wider screens than this show a wider ground.</summary>
    public const float StandardResolution = 19 / 9f,
        UltraWideMagnification = 21 / 19f;
    public const int BackGroundWidth = 512,
        BackGroundHeight = 256;
    public static readonly Vector2 BackGroundPivot = default;
}
