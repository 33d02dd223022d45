using Engine;

namespace Vorn.Camera;

/// <summary>Lets animations change the material of a sprite.</summary>
public sealed partial class PlayShader : Component
{
    string colorSpeedId = "";
    partial SpriteView? targetSR { get; set; }
    SpriteView? Target => targetSR ??= Node.Get<SpriteView>();

    public void SetMaterial(Material material) => Target?.Material = material;

    /// <summary>Remembers the value's name and sets it back to 0 at its end.</summary>
    public void SetMaterialColorSpeed(string colorSpeedId_, float value)
    {
        colorSpeedId = colorSpeedId_;
        Target?.Material[colorSpeedId] = value;
    }

    public void SetMaterialColor(string nameId1, Color color1, string nameId2, Color color2)
    {
        Target?.Material.Set(nameId1, color1);
        Target?.Material.Set(nameId2, color2);
    }

    public void DestoryComponent() => Destroy();

    protected override void OnTeardown()
    {
        if (colorSpeedId != "")
            Target?.Material[colorSpeedId] = 0;
    }
}
