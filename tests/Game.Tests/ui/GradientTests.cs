/*
 * Checks how a gradient from top to bottom and one from left to right mix with a picture's own
 * colour. Look, an effect added to the same node after the gradient, reads the corners as the
 * gradient left them while a hidden host makes one step.
 */
using System.Numerics;
using Engine;
using Vorn.UI;

namespace Game.Tests.UI;

[Trait("Speed", "Slow")]
public sealed partial class GradientTests
{
    /// <summary>Looks at what the effects before it have made.</summary>
    sealed partial class Look : MeshEffect
    {
        public readonly Dictionary<Vector2, Color> Corners = [];

        protected override void Change(Quads quads, int first)
        {
            // Clamping turns the corners of a picture of more than unit size into -1 and 1, so
            // they can be sorted without knowing its size.
            foreach (var c in quads.From(first))
                Corners[Vector2.Clamp(new(c.Place.X, c.Place.Y), -Vector2.One, Vector2.One)] = Color.FromPacked(c.Tint);
        }
    }

    [Fact]
    public void A_picture_is_tinted_from_side_to_side()
    {
        using var host = new Host(new() { Hidden = true, Size = (64, 64) });
        var screen = new Node("screen").Add<Canvas>();
        var node = new Node("picture", screen.Node);
        node.Add<Picture>().Color = new(1, .5f, 1);
        var gradient = node.Add<UIGradientColor>();
        (gradient.ColorTop, gradient.ColorBottom) = (Color.White, new(0, 1, 1));
        (gradient.ColorLeft, gradient.ColorRight) = (Color.White, new(1, 1, 1, 0));
        var look = node.Add<Look>();
        Host.IsWatched = true; // no camera looks at it
        host.Step();
        Host.IsWatched = false;
        // The order is by rising y, then falling x, so the bottom right comes first: (1, .5, 1)
        // times bottom (0, 1, 1) times right (1, 1, 1, 0) gives (0, .5, 1, 0). Green is rounded,
        // as a half does not survive packing exactly.
        Assert.Equal(
            [new(0, .5f, 1, 0), new(0, .5f, 1), new(1, .5f, 1, 0), new(1, .5f, 1)],
            look.Corners.OrderBy(c => (c.Key.Y, -c.Key.X))
                .Select(c => new Color(c.Value.R, MathF.Round(c.Value.G, 1), c.Value.B, c.Value.A))
        );
    }
}
