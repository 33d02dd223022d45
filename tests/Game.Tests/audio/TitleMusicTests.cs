using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.UI.KeyInput;
namespace Vorn.Tests;

/// What a player hears at the title.
public sealed class TitleMusicTests
{
    [Fact]
    public void The_title_has_its_music_and_menus_answer()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        host.Step(120);
        Assert.Equal(AudioManager.TitleBgmId, AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary));
        float music = Ear.Loudness(1);
        Assert.InRange(music, 0.005f, 0.5f);

        AudioManager.Instance.Suspend(BgmChannel.Primary);
        Assert.InRange(Ear.Loudness(0.5), 0, music / 2);
        Assert.Equal(0, Ear.Loudness(0.1));
        host.Tap(Key.Return);
        Assert.InRange(Ear.Loudness(0.2), 0.001f, 0.5f);
    }
}
