/*
 * Drives the developers' music panel and the sound previewer in a hidden host. The panel is worked
 * by clicks at places on the screen, and their effect is read from the sound it holds. The
 * previewer is called directly and judged by its flags and by listening. Both tests make the host
 * before their nodes and dispose of it at the end.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using KAUV;

namespace Vorn.Tests;

/// The panels on which developers try sounds.
[Trait("Speed", "Slow")]
public sealed class PanelTests
{
    /// <summary>
    /// Three sections of equal length: 132300 / 3 = 44100.
    /// </summary>
    const string Head =
        """{"music":{"tempo":120,"end":132300,"sections":[{"name":"a","start":0},{"name":"b","start":44100},{"name":"c","start":88200}]}}""";

    /// <summary>
    /// The panel is laid out for 1280 by 720. At 1920 by 1440 the scale is 1920 / 1280 = 1.5, the
    /// picture is 1080 high, and (1440 - 1080) / 2 = 180 is left below.
    /// </summary>
    [Theory]
    [InlineData(2560, 1440, 2, 0)]
    [InlineData(1920, 1440, 1.5, 180)] // room above and below
    public void Music_is_led_from_section_to_section(int width, int height, float scale, float down)
    {
        using var host = new Host(new() { Hidden = true, Size = (width, height) });
        new Node("camera").Add<Engine.Camera>();
        API.kauvInitialize(new TextAsset("mixer", "{}"));
        Assets.Put("test music", new TextAsset("test music", Tone.File(3, _ => 220, Head)));
        var panel = new Node("panel").Add<KauvMusicGUIController>();
        (panel.Bank, panel.UIPosition) = ("test music", new(100, 50));
        host.Step(3);
        Click(64, 52); // Play
        var music = (KauvMusic)panel.Sound!;
        Assert.Equal((SoundState.Playing, 0), (music.State, music.NextSectionIndex));
        // Stepping wraps round: back from 0 gives 2, then forward twice gives 0 and 1.
        Click(20, 160); // <
        Assert.Equal(2, music.NextSectionIndex);
        Click(240, 160); // >
        Click(240, 160);
        Assert.Equal(1, music.NextSectionIndex);
        Click(200, 90); // the middle of the slider
        Assert.InRange(music.Volume, 0.4f, 0.6f);
        Click(64, 52); // Stop
        Assert.Equal(SoundState.Invalid, music.State);

        void Click(float x, float y)
        {
            // The host counts y from the bottom, so Play in the second case is 1440 - 102 * 1.5 -
            // 180 = 1107.
            var place = new Vector2(100 + x, 50 + y) * scale;
            host.Click(place.X, height - place.Y - down);
            host.Step(2);
        }
    }

    [Fact]
    public void A_preview_plays_what_a_file_holds()
    {
        using var host = new Host(new() { Hidden = true });
        var node = new Node("preview");
        var preview = node.Add<KauvPreviewer>();
        TextAsset drum = new("drum", Tone.File(1, _ => 440, """{"music":{"is_instrument":true}}""")),
            bell = new("bell", Tone.File(1, _ => 220, "{}"));
        preview.StartPreview();
        Assert.False(preview.IsPreviewing); // nothing to begin with
        node.Add<KauvInitializer>().KauvConfigFile = "sounds/mixer";
        preview.StartPreview();
        preview.Play(drum);
        preview.Play(bell);
        preview.Play(bell);
        Assert.True(preview.IsPreviewing && preview.IsPlaying(drum) && preview.IsPlaying(bell));
        // The drum sounds at 440, so listening at 220 picks out the bell, whose level is asked
        // after it was played twice.
        Assert.Equal(0.4, Ear.Tone(Ear.Listen(0.2), 220), 0.05);
        preview.Stop(bell);
        preview.Stop(bell);
        Assert.False(preview.IsPlaying(bell));
        preview.EndPreview();
        Assert.False(preview.IsPreviewing || preview.IsPlaying(drum) || API.kauvIsActive());
    }
}
