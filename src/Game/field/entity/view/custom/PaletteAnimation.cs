using Engine;

namespace Vorn.Map.Custom;

/// <summary>Colours of the tile set that take turns: fire, lamps, light on water.</summary>
public static class PaletteAnimation
{
    public const string kPalAnimTex = "_PalAnimTex",
        kPalAnimSpeed = "_PalAnimSpeed";
    const string kTexSuffix = "_pal_anim";

    /// <summary>A tile set has them if there is a texture of its name and "_pal_anim".</summary>
    public static void Setup(MapCustomProperties properties, Material material, float speed)
    {
        string name = material.Texture("_MainTex")?.Name + kTexSuffix;
        properties.PaletteAnimTex = MapTextures.Find(properties.AssetGroupName, name);
        properties.PaletteAnimTex?.Wrap = Wrap.Across;
        material.Set(kPalAnimTex, properties.PaletteAnimTex);
        material[kPalAnimSpeed] = properties.PaletteAnimTex is null ? 1 : speed;
    }
}
