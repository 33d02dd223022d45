using Engine;

/// <summary>Draws the sprite of its node as sprites are drawn without any effect, whatever its template says.</summary>
public sealed partial class ShaderAttacher : Component
{
    protected override void OnWake() => SetShader(Shader.Named("Sprites/Default"));

    public void SetShader(Shader? shader)
    {
        if (shader is not null)
            Node.Get<SpriteView>()?.Material.Use(shader);
    }
}

/// <summary>A mark on sprites for the tools that make them.</summary>
public sealed partial class VornSpriteProperty : Component;
