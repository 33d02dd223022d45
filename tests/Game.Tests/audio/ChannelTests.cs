using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Management;
namespace Vorn.Tests;

/// The rules of the channels, listened to with pure tones in place of the music.
public sealed class ChannelTests : IDisposable
{
    const int Town = 1, Field = 2, Bell = 53;
    const double TownTone = 220, FieldTone = 330, BellTone = 550;

    readonly Host host = new(new() { Hidden = true });
    static AudioManager audio => AudioManager.Instance!;

    public ChannelTests()
    {
        foreach (var table in MasterTableInfo.All) table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        foreach (var (address, tone) in ((string, double)[])[("music/town.bank", TownTone), ("music/field.bank", FieldTone), ("sounds/bell.bank", BellTone)])
            Assets.Put(address, new TextAsset(address, Tone.File(20, (float)tone, """{"category":"Master"}""", 2, Mixer.Rate, 0.2f)));
        var node = new Node("sounds");
        node.Add<ResourceManager>();
        node.Add<KauvInitializer>().KauvConfigFile = "sounds/mixer";
        node.Get<KauvInitializer>()!.Initialize();
        node.Add<AudioManager>();
        audio.Initialize();
    }

    public void Dispose()
    {
        host.Dispose();
        Ear.Listen(1);
    }

    /// How loud town, field and bell are after so many frames.
    void Hear(int frames, double town, double field, double bell = 0)
    {
        host.Step(frames);
        var heard = Ear.Listen(0.1);
        Assert.Equal((town, field, bell), (Level(TownTone), Level(FieldTone), Level(BellTone)));
        double Level(double tone) => Math.Round(Ear.Tone(heard, tone) / 0.2, 1);
    }

    [Fact]
    public void A_fight_interrupts_the_music_of_the_place()
    {
        int play = audio.PlayBgm(Town);
        Hear(20, 1, 0);
        Assert.Equal(play, audio.PlayBgm(Town)); // goes on
        audio.Suspend(BgmChannel.Primary);
        audio.PlayBgm(Field, BgmChannel.Secondary);
        Hear(20, 0, 1);
        float stoodAt = audio.GetElapsedTime(BgmChannel.Primary);
        audio.Stop(BgmChannel.Secondary);
        audio.Resume(BgmChannel.Primary, 0.2f);
        Assert.Equal(stoodAt, audio.GetElapsedTime(BgmChannel.Primary));
        Hear(20, 1, 0);
        Assert.Equal(Town, audio.GetPlayingBgmId(BgmChannel.Primary));
    }

    [Fact]
    public void New_music_takes_the_place_of_the_old_which_fades_away()
    {
        audio.PlayBgm(Town);
        host.Step(20);
        audio.PlayBgm(Field, fadeTime: 0.5f);
        host.Step(12);
        var both = Ear.Listen(0.1);
        Assert.InRange(Ear.Tone(both, TownTone) / 0.2, 0.2, 0.8);
        Assert.InRange(Ear.Tone(both, FieldTone) / 0.2, 0.2, 0.8);
        Hear(30, 0, 1);
    }

    [Fact]
    public void A_pause_quietens_music_and_halts_effects()
    {
        audio.PlayBgm(Town);
        int bell = audio.PlaySe(Bell);
        Hear(20, 1, 0, 1);
        audio.SuspendAll();
        audio.SuspendAll(); // a second one forgets nothing
        Hear(5, 0.5, 0, 0);
        Assert.True(audio.IsPaused(bell));
        audio.ResumeAll();
        Hear(5, 1, 0, 1);
        audio.StopSeByMasterId(Bell);
        Hear(5, 1, 0, 0);
        Assert.False(audio.IsPlaying(bell));
    }

    [Fact]
    public void What_is_stopped_while_it_loads_is_never_heard()
    {
        audio.PlayBgm(Town);
        audio.Stop(BgmChannel.Primary);
        Hear(30, 0, 0);
        Assert.Equal(0, audio.PlaySe(99999));
        audio.SetMuteSe([Bell]);
        Assert.Equal(0, audio.PlaySe(Bell));
    }
}
