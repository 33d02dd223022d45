/*
 * Tries the composition shader with six settings in one window and compares the result with a
 * stored picture. One camera draws a map into the game's texture, another draws bars into the
 * overlay's texture, and a third shows the canvas. Each call of Show adds a picture that mixes
 * both textures in its own way. Everything is drawn in the one step at the end.
 */
using Engine;
using Engine.Tests;

namespace Game.Tests;

[Trait("Speed", "Slow")]
public sealed class CompositionTests
{
    /// The game's picture at two and a half times its size, with an overlay in the window's pixels, as options and scenes show it.
    [Fact]
    public void The_whole_screen()
    {
        using var host = new Host(new() { Hidden = true, Size = (600, 240) });
        // A fixed time keeps effects that depend on it the same in every run.
        Shader.Time = 1.3;
        var shore = Studio.Art("shore");
        var game = new RenderTarget("Field", 160, 96);
        var overlay = new RenderTarget("Overlay", 400, 240);
        // Half heights are 48 for the 96 rows of the game and 120 for the 240 of the overlay, so
        // one unit is one pixel in both. The orders -2 and -1 place these two cameras ahead of the
        // window's.
        var field = new Node("field").Add<Camera>();
        (field.Target, field.HalfHeight, field.Mask, field.Order) = (game, 48, 1 << (int)Layer.TileMap, -2);
        var map = new Node("map") { Layer = Layer.TileMap }.Add<SpriteView>();
        map.Sprite = new(shore, new(0, 0, 160, 96), new(.5f));
        var events = new Node("events").Add<Camera>();
        (events.Target, events.HalfHeight, events.Mask, events.Order) = (overlay, 120, 1 << (int)Layer.Effect, -1);
        // Five bars from bottom to top with an alpha of 0.2 to 1, to show how the overlay mixes at
        // each strength.
        for (int i = 0; i < 5; i++)
        {
            var bar = new Node("bar") { Layer = Layer.Effect }.Add<SpriteView>();
            bar.Sprite = new(Texture.White, new(0, 0, 32, 32), new(.5f));
            bar.Node.Place = new(-120, i * 50 - 100, 0);
            bar.Node.Scale = new(3, .5f, 1);
            bar.Color = new(1, 1, 1, (i + 1) / 5f);
        }

        var front = new Node("front").Add<Camera>();
        front.Mask = 1 << (int)Layer.UI;
        var screen = new Node("screen") { Layer = Layer.UI };
        screen.Add<Canvas>();
        int next = 0;
        void Show(params ReadOnlySpan<(string Name, float Value)> values)
        {
            var picture = new Node("picture", screen).Add<Picture>();
            picture.Box.Tie(Anchor.Center);
            // The canvas is 2700 by 1080 units, so a cell is 900 by 540 and the 6 taken off leave
            // a gap.
            picture.Box.Size = new(1080 * 600f / 240 / 3 - 6, 534);
            // The column is read before next goes up: the fourth call has next = 3 and lands at
            // the left of the lower row.
            picture.Box.Offset = new((next % 3 - 1) * 900, next++ < 3 ? 270 : -270);
            var m = picture.Material = new(Shader.Named("Vorn/Composition"));
            m.Set("_MainGameTex", game);
            m.Set("_OverlayTex", overlay);
            foreach (var (name, value) in values)
                m[name] = value;
            // Colours don't fit into the list of numbers, so they are chosen here by the settings
            // just made.
            if (m["BLUR_MAIN_GAME"] != 0)
                m.Set("_MainGameFilterColor", new Color(0, 0, 0, .5f));
            if (m["_SepiaRatio"] == 0)
                return;
            m.Set("_MainGameMonochromeColor", Color.White);
            m.Set("_MainGameFilterColor", Color.FromBytes(240, 145, 40, 70));
        }
        game.Filter = Filter.Smooth; // as the game has it for blur and the old screen
        Show();
        Show(("FAKE_CRT", 1));
        Show(("BLUR_MAIN_GAME", 1), ("_BlurDistance", 1), ("_OverlayAlpha", .5f));
        Show(("_Brightness", 1.75f), ("_MainGameUL", .2f), ("_MainGameUH", .8f));
        Show(("SEPIA_NON_COVERD_BLACK", 1), ("_SepiaRatio", .5f));
        Show(("PARTIAL_FADE_OVERLAY", 1), ("_NonFadeAreaSize", .2f), ("_FadeAreaSize", .1f), ("_Brightness", .5f));
        host.Step();
        Reference.Check(host.Snapshot(), "composition");
        Shader.Time = null;
    }
}
