/*
 * Starts and stops sprite shaders for two reaction types, OverrideColor and DamageColor; both
 * methods pass over any other type without an error.
 */
using Engine;

namespace Vorn.Battle.Effect;

partial class ReactionProvider
{
    public static void StartSpriteReaction(ReactitonType reactitonType, Material material, EffectProperty effectProperty)
    {
        if (reactitonType == ReactitonType.OverrideColor)
            SetOverrideColorShader(effectProperty, material);
        else if (reactitonType == ReactitonType.DamageColor)
            SetDamageColorShader(effectProperty, material);
    }

    /// <summary>
    /// Needs the same type as the start did, since the type alone chooses which stop routine runs
    /// on the material.
    /// </summary>
    public static void StopShader(ReactitonType reactitonType, Material material)
    {
        if (reactitonType == ReactitonType.OverrideColor)
            StopOverrideColorShader(material);
        else if (reactitonType == ReactitonType.DamageColor)
            StopDamageColorShader(material);
    }
}
