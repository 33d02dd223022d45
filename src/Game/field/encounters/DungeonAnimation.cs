using Engine;

namespace Vorn.InGame.Effects;

/// <summary>The picture of the map falls to pieces, each of them with its own part of it.</summary>
public sealed partial class DungeonAnimation : LitAnimation
{
    readonly LiveList<Particles> particles = new();

    /// <summary>The battle's ground over the whole clip.</summary>
    Curve? backgroundScale { get; set; }
    Curve? backgroundAlpha { get; set; }

    partial SpriteView blackfilterRenderer { get; set; }

    public override void SetTexture(Texture? picture)
    {
        base.SetTexture(picture);
        foreach (var pieces in particles)
        {
            pieces.Picture = picture;
            if (picture != null)
                pieces.Area = new(picture.Width, picture.Height);
            pieces.Node.Active = false;
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        blackfilterRenderer.Sprite = Sprite;
    }

    /// <summary>Called by the clip.</summary>
    public void OnParticlePlay()
    {
        foreach (var pieces in particles)
            pieces.Node.Active = true;
    }

    public override bool UpdateController(IBattleEncountAccessor? battle)
    {
        MovingGround.Show(battle, backgroundScale?.At(Progress) ?? 1, backgroundAlpha?.At(Progress) ?? 1);
        return IsOver;
    }
}
