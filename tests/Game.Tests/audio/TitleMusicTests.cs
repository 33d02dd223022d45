/*
 * Starts the game up to its title scene and measures what can be heard there, once with its own
 * mixer configuration and once with one that cannot be read. Both tests wait until the title is
 * active and its fade has finished, because loudness is only compared after that.
 */
using System.Fade;
using Engine;
using Vorn.Management;

namespace Vorn.Tests;

/// What a player hears at the title.
[Trait("Speed", "Slow")]
public sealed class TitleMusicTests
{
    [Fact]
    public void The_title_has_its_music_and_menus_answer()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        // The name is asked first, so the fade manager is not touched before the title is there.
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        host.Step(120);
        Assert.Equal(AudioManager.TitleBgmId, AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary));
        float music = Ear.Loudness(1);
        Assert.InRange(music, 0.005f, 0.5f);

        AudioManager.Instance.Suspend(BgmChannel.Primary);
        // The music may still die away during this half second. The next tenth must be wholly
        // silent, so that the sound after Return can only be the menu's answer.
        Assert.InRange(Ear.Loudness(0.5), 0, music / 2);
        Assert.Equal(0, Ear.Loudness(0.1));
        host.Tap(Key.Return);
        Assert.InRange(Ear.Loudness(0.2), 0.001f, 0.5f);
    }

    [Fact]
    public void With_a_broken_mixer_the_game_is_silent_but_begins()
    {
        var (log, sink) = (new List<string>(), Log.Sink);
        Log.Sink = log.Add;
        try
        {
            using var host = new Host(new() { Hidden = true });
            // These options name no start scene, so the broken text is in place before the scene
            // is fetched and its roots are woken by hand.
            Assets.Put(Assets.Resolve("sounds/mixer"), new TextAsset("mixer", "{ broken"));
            Scenes.Active = Assets.Get<Engine.Scene>(UnwrittenShore.Options.StartScene!);
            foreach (var root in Scenes.Active!.Roots)
                root.Active = true;
            host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
            Assert.Equal(0, Ear.Loudness(0.5));
            Assert.Contains(log, l => l.StartsWith("The sound configuration mixer is broken"));
        }
        finally
        {
            // The sink is static. The host is disposed of at the end of the try block, so its last
            // messages still go to the list.
            Log.Sink = sink;
        }
    }
}
