using System.Numerics;
using Engine;

namespace Vorn.Camera;

/// <summary>A picture behind the game's own, which shows through where that one is clear.</summary>
public static partial class BackdropTarget
{
    public static partial Node? Transform { get; private set; }
    public static partial Picture? Image { get; private set; }

    public static Material? GetMaterial() => Image?.Material;

    public static void RegisterTransform(Node node)
    {
        Transform = node;
        Image = node.Get<Picture>();
        Image?.Material ??= new(Shader.Named("Vorn/Backdrop"));
    }

    public static void Enable(bool f)
    {
        Transform?.Active = f;
        if (f)
            PostProcessLite.SetNormaBlend();
        else
            PostProcessLite.SetDecalBlend();
    }

    public static void SetTexture(Texture? texture) => GetMaterial()?.Set("_BackdropTex", texture);

    /// <summary>Cuts off a part at each side, and at top and bottom.</summary>
    public static void SetMerginUV(Vector2 mergin)
    {
        if (GetMaterial() is not { } m)
            return;
        (m["_BackdropUL"], m["_BackdropUH"], m["_BackdropVL"], m["_BackdropVH"]) = (mergin.X, 1 - mergin.X, mergin.Y, 1 - mergin.Y);
    }

    public static void ResetMaterialColor()
    {
        if (GetMaterial() is { } m)
            m["_IsAddition"] = m["IS_ADDITION"] = 0;
    }
}
