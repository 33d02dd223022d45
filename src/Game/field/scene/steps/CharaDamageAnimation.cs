using Engine;

namespace Vorn.Map;

/// <summary>What a step hurts with; the party's figure flashes in its colour.</summary>
public enum DamageType
{
    None,
    Tile,
    Poison,
    PoisonFlower,
}

/// <summary>A flash that begins in full colour and fades within a tenth of a second.</summary>
public sealed class CharaDamageAnimation(DamageType type)
{
    const float AnimSpeed = 1000,
        SeekTime = 90,
        MaxTime = 180;
    static readonly Prop color = "_Color",
        blendScale = "_BlendScale";
    static readonly Dictionary<DamageType, Color> ColorTable = new()
    {
        [DamageType.None] = Color.White,
        [DamageType.Tile] = new(.70703f, .70703f, 0),
        [DamageType.Poison] = new(0, .664f, .332f),
        [DamageType.PoisonFlower] = new(.5f, 0, .5f),
    };

    readonly Color targetColor = ColorTable.GetValueOrDefault(type, Color.White);

    /// <summary>In degrees: the sine is what is left of the colour.</summary>
    float currentTime = MaxTime;

    public bool IsAnimationCompleted() => currentTime >= MaxTime;

    public void StartAnimation() => currentTime = SeekTime;

    public void Update(Material[] materials)
    {
        currentTime = Math.Clamp(currentTime + AnimSpeed * Clock.Delta, 0, MaxTime);
        Show(materials, Math.Min(1, MathF.Abs(MathF.Sin(float.DegreesToRadians(currentTime)))));
    }

    public void Reset(Material[] materials) => Show(materials, 0);

    void Show(Material[] materials, float share)
    {
        var now = Color.Lerp(Color.White, targetColor, share);
        foreach (var material in materials)
        {
            material.Set(color, now);
            material[blendScale] = 1 - share;
        }
    }
}

/// <summary>Plays one flash at a time on the figure that was hurt.</summary>
public sealed class ShaderAnimation
{
    Material[] materials = [];
    CharaDamageAnimation? animation;

    public void SetMaterials(IEnumerable<Material> materials) => this.materials = [.. materials];

    public void StartAnimation(CharaDamageAnimation animation)
    {
        this.animation = animation;
        animation.StartAnimation();
    }

    public bool IsAnimationCompleted() => animation is null || animation.IsAnimationCompleted();

    public void UpdateAnim()
    {
        animation?.Update(materials);
        if (animation?.IsAnimationCompleted() == true)
            animation = null;
    }

    public void ResetAnimation()
    {
        animation?.Reset(materials);
        animation = null;
    }

    public void Destroy() => (materials, animation) = ([], null);
}
