using System.Numerics;
namespace Engine;

/// <summary>A stream of sprites that live for a while.</summary>
public sealed partial class Particles : Renderer, IMain
{
    public string Main => nameof(Sprite);
    public partial Sprite? Sprite { get; set; }
    public bool Loops { get; set; }
    public int Burst { get; set; }
    public float Rate { get; set; }
    public float Life { get; set; } = 1;
    public float Speed { get; set; }
    public Vector2 Area { get; set; }
    public Curve? SizeOverLife { get; set; }
    public Gradient? ColorOverLife { get; set; }
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }
    public void Play() => (IsPlaying, IsPaused) = (true, false);
    public void Pause() => (IsPlaying, IsPaused) = (false, true);

    internal override float Reach => 0;
    internal override void Draw(in Matrix4x4 place) { }
}
