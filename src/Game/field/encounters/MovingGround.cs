using System.Numerics;
using Engine;

namespace Vorn.InGame.Effects;

/// <summary>The ground of the battle comes nearer behind a transition, and clears.</summary>
static class MovingGround
{
    public static void Show(IBattleEncountAccessor? battle, float scale, float alpha)
    {
        if (battle?.GetBackGroundObject() is not { } ground)
            return;
        ground.Scale = new Vector3(scale, scale, ground.Scale.Z);
        if (ground.Below<SpriteView>() is { } picture)
            picture.Color = picture.Color.WithAlpha(alpha);
    }
}
