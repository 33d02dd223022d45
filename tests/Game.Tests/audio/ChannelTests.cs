/*
 * Plays music, surroundings and effects through the AudioManager and measures what the mixer
 * renders. Pure tones of different pitch are put under the addresses of two pieces of music and
 * one effect, so the level of a pitch tells which of them is heard and how loud. Most cases are
 * lists of steps in a table: an action is done, frames are stepped, and the three levels are
 * compared. Volumes, provider manager and assets are shared static state, which the constructor
 * sets up and Dispose partly puts back.
 */
using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Management;
using Action = System.Action;

namespace Vorn.Tests;

/// The rules of the channels, listened to with pure tones in place of the music.
[Trait("Speed", "Slow")]
public sealed class ChannelTests : IDisposable
{
    /// <summary>
    /// Ids of rows in the master tables; they must be the rows whose addresses the tones are put
    /// under.
    /// </summary>
    const int Town = 1,
        Field = 2,
        Bell = 53;
    /// <summary>
    /// Field is one and a half times Town, which the rule about pitch relies on.
    /// </summary>
    const double TownTone = 220,
        FieldTone = 330,
        BellTone = 550;

    readonly Host host = new(new() { Hidden = true });
    /// <summary>
    /// Taken before the constructor body puts a new manager in its place, so that Dispose can give
    /// it back.
    /// </summary>
    readonly Serial.ProviderManager title = Serial.ProviderManager.Instance;
    static AudioManager audio => AudioManager.Instance!;

    public ChannelTests()
    {
        // The tables are the real ones from the asset folder, so the ids above and the effect's
        // volume depend on their content.
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        PutTones();
        Serial.ProviderManager.Instance = new();
        var node = new Node("sounds");
        // The initializer gets its config file and is initialised before the AudioManager is added
        // and initialised.
        node.Add<ResourceManager>();
        node.Add<KauvInitializer>().KauvConfigFile = "sounds/mixer";
        node.Get<KauvInitializer>()!.Initialize();
        node.Add<AudioManager>();
        audio.Initialize();
        // Full volume throughout, so that a tone at its own level is heard as 1.
        SetVolumes(100, 10);
    }

    /// <summary>
    /// The tones last 20 seconds, which the seeks to 19.2 and 19.8 rely on to reach the end soon.
    /// </summary>
    static readonly (string Address, byte[] File)[] tones =
    [
        ("music/town.bank", Tone.File(20, _ => (float)TownTone, """{"category":"Music_Brul"}""")),
        ("music/field.bank", Tone.File(20, _ => (float)FieldTone, """{"category":"Music_Brul"}""")),
        ("sounds/bell.bank", Tone.File(20, _ => (float)BellTone, """{"category":"Se_Battle_Master"}""")),
    ];

    static void PutTones()
    {
        foreach (var (address, file) in tones)
            Assets.Put(address, new TextAsset(address, file));
    }

    /// <summary>
    /// The last second of sound is rendered and thrown away, so that what still rings out isn't
    /// heard by the next test.
    /// </summary>
    public void Dispose()
    {
        SetVolumes(AudioManager.DefaultMasterVolume, AudioManager.DefaultVolume);
        Serial.ProviderManager.Instance = title;
        host.Dispose();
        Ear.Listen(1);
    }

    /// How loud town, field and bell are after so many frames.
    void Hear(int frames, double town, double field, double bell = 0)
    {
        host.Step(frames);
        // A tenth of a second holds 22, 33 and 55 whole waves of the three pitches, so one tone
        // doesn't leak into the measure of another.
        var heard = Ear.Listen(0.1);
        Assert.Equal((town, field, bell), (Level(TownTone), Level(FieldTone), Level(BellTone)));
        // A strength of 0.2 counts as 1, so 0.1 gives 0.5. Rounding to one decimal allows for
        // small errors.
        double Level(double tone) => Math.Round(Ear.Tone(heard, tone) / 0.2, 1);
    }

    [Fact]
    public void A_fight_interrupts_the_music_of_the_place()
    {
        int play = audio.PlayBgm(Town);
        Hear(20, 1, 0);
        // The same play id comes back, which shows that the running music was not begun again.
        Assert.Equal(play, audio.PlayBgm(Town)); // goes on
        audio.Suspend(BgmChannel.Primary);
        audio.PlayBgm(Field, BgmChannel.Secondary);
        Hear(20, 0, 1);
        // Read while the channel is paused and compared after Resume: the position must not have
        // moved meanwhile.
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
        // Twelve frames fall inside the half-second fade, so both pieces are partly heard; after
        // 30 more the old one is gone.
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
        // Music goes on at half level while the effect is silent but keeps its play id, and one
        // ResumeAll undoes both calls.
        Hear(5, 0.5, 0, 0);
        Assert.True(audio.IsPaused(bell));
        audio.ResumeAll();
        Hear(5, 1, 0, 1);
        // Stops by the id in the master table, not by the play id that PlaySe returned.
        audio.StopSeByMasterId(Bell);
        Hear(5, 1, 0, 0);
        Assert.False(audio.IsPlaying(bell));
    }

    /// <summary>
    /// Carries play ids from one step of a rule to a later one. It is shared by the rules, so a
    /// rule must write an entry before it reads it.
    /// </summary>
    static readonly int[] ids = new int[2];

    /// What is done in turn, and how loud town, field and bell are half a second later.
    static readonly Dictionary<string, (Action Do, double Town, double Field, double Bell)[]> rules = new()
    {
        ["a seek begins the same music anew"] =
        [
            (() => ids[0] = audio.PlayBgm(Town), 1, 0, 0),
            (() => Assert.NotEqual(ids[0], audio.PlayBgm(Town, seekTime: 3)), 1, 0, 0),
            (() => Assert.InRange(audio.GetElapsedTime(BgmChannel.Primary), 0.4f, 1), 1, 0, 0),
        ],
        ["paused music comes back when it is asked for again"] =
        [
            (() => audio.PlayBgm(Town), 1, 0, 0),
            (() => audio.Suspend(BgmChannel.Primary), 0, 0, 0),
            (() => audio.PlayBgm(Town, fadeTime: 0.2f), 1, 0, 0),
        ],
        ["a pause during a slow return counts"] =
        [
            (() => audio.PlayBgm(Town), 1, 0, 0),
            (() => audio.Suspend(BgmChannel.Primary), 0, 0, 0),
            (
                () =>
                {
                    // The pause comes while the 0.4 second fade-in has hardly begun; it must win
                    // over the return.
                    audio.Resume(BgmChannel.Primary, 0.4f);
                    audio.Suspend(BgmChannel.Primary);
                },
                0,
                0,
                0
            ),
        ],
        ["a pause before the file is there holds it back"] =
        [
            (
                () =>
                {
                    // Both calls come before a frame is stepped, so the pause meets music that is
                    // still loading. It must be remembered until the Resume in the next step.
                    audio.PlayBgm(Town);
                    audio.Suspend(BgmChannel.Primary);
                },
                0,
                0,
                0
            ),
            (() => audio.Resume(BgmChannel.Primary), 1, 0, 0),
        ],
        ["music that is wanted back before it was silent is heard"] =
        [
            (
                () =>
                {
                    audio.PlayBgm(Town);
                    audio.Suspend(BgmChannel.Primary);
                    audio.Resume(BgmChannel.Primary); // its file still loads
                },
                1,
                0,
                0
            ),
            (
                () =>
                {
                    // The return overtakes a longer fade-out; when that fade's time is up, it must
                    // not silence the music after all.
                    audio.Suspend(BgmChannel.Primary, 0.4f);
                    audio.Resume(BgmChannel.Primary, 0.2f);
                },
                1,
                0,
                0
            ),
            (
                () =>
                {
                    // The same race, with PlayBgm instead of Resume asking for the music back.
                    audio.Suspend(BgmChannel.Primary, 0.4f);
                    audio.PlayBgm(Town, fadeTime: 0.2f);
                },
                1,
                0,
                0
            ),
        ],
        ["music that has ended keeps its channel and can begin anew"] =
        [
            (() => audio.PlayBgm(Town, seekTime: 19.8f), 0, 0, 0),
            (() => Assert.Equal((false, Town), (audio.IsPlaying(BgmChannel.Primary), audio.GetPlayingBgmId(BgmChannel.Primary))), 0, 0, 0),
            (() => audio.PlayBgm(Town), 1, 0, 0),
        ],
        ["a fanfare interrupts and the place goes on"] =
        [
            (() => audio.PlayBgm(Town), 1, 0, 0),
            (
                () =>
                {
                    audio.Suspend(BgmChannel.Primary, 0.2f);
                    // From 19.2 the tone has 0.8 seconds left: it is heard at this check and has
                    // run out by the next, which is why an empty step follows.
                    audio.PlayBgm(Field, BgmChannel.Secondary, seekTime: 19.2f);
                },
                0,
                1,
                0
            ),
            (() => { }, 0, 0, 0),
            (
                () =>
                {
                    Assert.False(audio.IsPlaying(BgmChannel.Secondary));
                    // Ended music still holds its channel, so it is stopped here although it no
                    // longer plays.
                    audio.Stop(BgmChannel.Secondary);
                    audio.Resume(BgmChannel.Primary, 0.2f);
                },
                1,
                0,
                0
            ),
        ],
        ["surroundings have channels of their own"] =
        [
            (
                () =>
                {
                    // Stopping the music in the next step leaves the bell at 1. Asking for the
                    // suspended bell again later brings it back.
                    audio.PlayBgm(Town);
                    audio.PlayEnvSe(Bell);
                },
                1,
                0,
                1
            ),
            (() => audio.Stop(BgmChannel.Primary), 0, 0, 1),
            (() => audio.Suspend(EnvSeChannel.Primary, 0.2f), 0, 0, 0),
            (() => audio.PlayEnvSe(Bell), 0, 0, 1),
        ],
        ["effects play side by side and stop by their play ids"] =
        [
            (
                () =>
                {
                    // Two plays of one effect add up to 2: the seek of 2 seconds is 1100 whole
                    // waves, so they are in step. Later, effects stopped while suspended stay
                    // silent after ResumeAllSE.
                    ids[0] = audio.PlaySe(Bell);
                    ids[1] = audio.PlaySe(Bell, seekTime: 2);
                },
                0,
                0,
                2
            ),
            (() => audio.Stop(ids[0], 0.2f), 0, 0, 1),
            (() => audio.SuspendAllSE(), 0, 0, 0),
            (() => audio.StopAllSuspendedSe(), 0, 0, 0),
            (() => audio.ResumeAllSE(), 0, 0, 0),
        ],
        ["the other version of the music goes on at the old pitch"] =
        [
            (
                () =>
                {
                    audio.PlayBgm(Town);
                    audio.Pitch(BgmChannel.Primary, 1.5f);
                },
                0,
                1,
                0
            ), // a fifth higher, the town sounds like the field
            (
                () =>
                {
                    // The last argument goes with isRestorePitch below: together they carry the
                    // pitch of 1.5 over to the new play. The tones are put again so that the music
                    // is found after its asset instance was removed.
                    audio.Stop(BgmChannel.Primary, 0, true);
                    audio.RemoveBgmAssetInstance();
                    PutTones();
                    audio.PlayBgm(Town, isRestorePitch: true);
                },
                0,
                1,
                0
            ),
            (
                () =>
                {
                    // Without those two arguments the music begins at its own pitch again, and the
                    // town tone is back.
                    audio.Stop(BgmChannel.Primary);
                    audio.PlayBgm(Town);
                },
                1,
                0,
                0
            ),
        ],
        ["volumes are the player's"] =
        [
            (
                () =>
                {
                    // Levels multiply: music is 50/100 times 8/10, which is 0.4, and the bell
                    // 50/100 times 10/10, which is 0.5. In the last step 1.7 is heard as 1, so a
                    // category volume is capped there.
                    audio.PlayBgm(Town);
                    audio.PlaySe(Bell);
                    SetVolumes(50, 8);
                },
                0.4,
                0,
                0.5
            ),
            (() => SetVolumes(100, 5), 0.5, 0, 1),
            (() => Assert.True(audio.SetVolume(AudioManager.KauvCategory.BGM, 1.7f)), 1, 0, 1),
        ],
    };

    /// <summary>
    /// Master is out of 100, the others out of 10, and effects stay at 10. The config is filled
    /// first, then SetUpVolume applies it.
    /// </summary>
    static void SetVolumes(float master, float music)
    {
        (SystemConfig.Instance.MasterVolume, SystemConfig.Instance.BgmVolume, SystemConfig.Instance.SeVolume) = (master, music, 10);
        AudioManager.SetUpVolume();
    }

    /// <summary>
    /// Hands over the names alone; the test looks up the steps by name.
    /// </summary>
    public static TheoryData<string> Rules => [.. rules.Keys];

    [Theory]
    [MemberData(nameof(Rules))]
    public void Channels_keep_their_rules(string rule)
    {
        // The steps build on each other within one host, so their order matters. The wait before
        // listening outlasts 0.4 seconds, the longest fade in the table.
        foreach (var (act, town, field, bell) in rules[rule])
        {
            act();
            Hear(35, town, field, bell);
        }
    }

    [Fact]
    public void Nobody_waits_for_a_file_that_is_missing()
    {
        var (log, sink) = (new List<string>(), Log.Sink);
        Log.Sink = log.Add;
        // The tone is released and the folder points elsewhere, so the town's file is found
        // neither in memory nor on disk. The bell's tone stays in memory.
        Assets.Release("music/town.bank");
        string folder = Assets.Folder;
        Assets.Folder = Path.GetTempPath();
        try
        {
            audio.PlayBgm(Town);
            int ended = 0;
            int effect = audio.PlaySe(Bell);
            audio.SetOnFinishedCallback(effect, _ => ended++);
            host.Step(5);
            Assert.False(audio.IsPlaying(BgmChannel.Primary));
            // A missing file counts as ready, so code that polls for it goes on.
            Assert.True(audio.AssetIsReady(AudioType.BGM, Town));
            audio.PlayBgm(Town);
            host.Step(5);
            // Asking for the music twice leaves a single line in the log.
            Assert.Contains("music/town.bank', asked for by AudioLoader as music/town", Assert.Single(log));
            audio.Stop(effect);
            host.Step(2);
            // Stopping the effect calls its callback, and does so once.
            Assert.Equal(1, ended);
        }
        finally
        {
            (Log.Sink, Assets.Folder) = (sink, folder);
        }
    }

    [Fact]
    public void What_is_stopped_while_it_loads_is_never_heard()
    {
        audio.PlayBgm(Town);
        // The stop comes before a frame is stepped, so the load that is under way must not start
        // the music later.
        audio.Stop(BgmChannel.Primary);
        Hear(30, 0, 0);
        // Zero means nothing was played: first for an id without a row, then for an effect that is
        // muted.
        Assert.Equal(0, audio.PlaySe(99999));
        audio.SetMuteSe([Bell]);
        Assert.Equal(0, audio.PlaySe(Bell));
    }
}
