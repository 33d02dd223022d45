using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>What reactions have in common, also with the conditions that tint a figure.</summary>
public static partial class ReactionProvider
{
    public const string TempShaderPropertyGroup = "ReactionDamage";
    static readonly Prop color1 = "_Color1",
        color2 = "_Color2",
        colorWeight = "_ColorWeight",
        colorSpeed = "_ColorSpeed",
        colorStepVertical = "_ColorStepVertical",
        override1 = "_Override1",
        overrideWeight1 = "_OverrideWeight1",
        targetColor1 = "_TargetColor1",
        overrideKeyword = "OVERRIDE_COLOR1";

    static readonly Kept<bool> keptIsFirstAttack = new(static () => true, endsWithGame: true);

    /// <summary>Shared by all flights from target to target: where in the series the present one stands.</summary>
    internal static ref bool isFirstAttack => ref keptIsFirstAttack.Value;
    internal static partial EntityMeshRenderer? lastTarget { get; set; }
    static readonly Kept<int> keptCount = new(static () => 0, endsWithGame: true);
    internal static ref int count => ref keptCount.Value;

    /// <summary>Chance for what is only seen, so that battles repeat.</summary>
    internal static readonly Chance Looks = new(Environment.TickCount);

    /// <summary>A light that pulses between two colours.</summary>
    /// <param name="share">How much of it.</param>
    public static void SetDamageColorShader(EffectProperty effectProperty, Material material, float share = 1)
    {
        var look = effectProperty.shaderProperty;
        material.Set(color1, look.DamageColor1);
        material.Set(color2, look.DamageColor2);
        (material[colorWeight], material[colorSpeed], material[colorStepVertical]) = (look.DamageWeight * share, look.DamageSpeed, 1);
    }

    public static void StopDamageColorShader(Material material) => material[colorWeight] = material[colorSpeed] = 0;

    /// <summary>One colour of the picture becomes another.</summary>
    public static void SetOverrideColorShader(EffectProperty effectProperty, Material material)
    {
        StartOverrideColorShader(material);
        material[overrideKeyword] = 1;
        material.Set(targetColor1, effectProperty.shaderProperty.OverrideTargetColor);
    }

    public static void StartOverrideColorShader(Material material) => material[overrideWeight1] = material[override1] = 1;

    public static void StopOverrideColorShader(Material material) =>
        material[overrideWeight1] = material[override1] = material[overrideKeyword] = 0;

    public static bool IsStopOverrideShader(Material material) => material[overrideWeight1] == 0 && material[override1] == 0;

    /// <summary>Keeps the light that a condition has given the figure while a reaction has another one.</summary>
    public static void SaveTempShaderProperty(EntityMeshRenderer figure)
    {
        if (!(figure.material[colorWeight] > 0) || figure.SavedTempShaderProperty(TempShaderPropertyGroup))
            return;
        foreach (var key in (ReadOnlySpan<Prop>)[color1, color2])
            figure.AddTempShaderProperty(TempShaderPropertyGroup, key.ToString(), figure.material.Color(key));
        foreach (var key in (ReadOnlySpan<Prop>)[colorWeight, colorSpeed, colorStepVertical])
            figure.AddTempShaderProperty(TempShaderPropertyGroup, key.ToString(), figure.material[key]);
    }

    public static void ReturnTempShaderProperty(EntityMeshRenderer figure) => figure.ReturnTempShaderProperty(TempShaderPropertyGroup);

    /// <summary>A part on its way; the pictures of effect cameras are mirrored as a whole, so that mirrored ways lead the other way there.</summary>
    public static Vector2 MoveReactionMoveEffect(Node part, Vector2 start, Vector2 end, float valueX, float valueY, bool isReverse)
    {
        if (isReverse && EffectUtility.GetStringType(part) != EffectUtility.BattleCamera)
            end.X = -end.X;
        return start + (end - start) * new Vector2(valueX, valueY);
    }

    /// <summary>The same with an end that is told from the start.</summary>
    public static Vector2 MoveReactionMoveEffectLocal(Node part, Vector2 start, Vector2 end, float valueX, float valueY, bool isReverse)
    {
        if (isReverse && EffectUtility.GetStringType(part) != EffectUtility.BattleCamera)
            end.X = -end.X;
        return start + end * new Vector2(valueX, valueY);
    }
}
