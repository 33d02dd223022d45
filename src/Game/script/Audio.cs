using Vorn.Management;
using static Vorn.Interpreter.Result;
using Category = Vorn.Management.AudioManager.KauvCategory;

namespace Vorn.Interpreter.Instructions;

/// <summary>Music and surroundings have two channels each. A sound is found again by its handle, which a script keeps in one of its locals.</summary>
static class Audio
{
    const string Handles = "ScriptLocalVariable";

    static AudioManager? Out => AudioManager.IsAvailable ? AudioManager.Instance : null;

    /// <summary>For every figure of a scene, too.</summary>
    public static readonly InstructionTable<Core> Table = new()
    {
        ["LoadBGM"] = Request(c => Out?.RequestLoadBGMAsset(c.Int(0)), c => IsReady(c, AudioType.BGM)),
        ["LoadSE"] = Request(c => Out?.RequestLoadSeAsset(c.Int(0)), c => IsReady(c, AudioType.SE)),
        ["ReadyBGM"] = Sync(c => IsReady(c, AudioType.BGM)),
        ["ReadySE"] = Sync(c => IsReady(c, AudioType.SE)),
        ["PlayBGM"] = Request(
            c => Out?.PlayBgm(c.Int(0), (BgmChannel)ChannelToPlay(c), Fade(c), (float)c.Real(1, 0), (float)c.Real(2, 0)),
            c => Out?.IsPlaying((BgmChannel)Math.Max(0, c.Int(2, 0))) != true
        ),
        ["PlayEnvSe"] = Request(
            c => Out?.PlayEnvSe(c.Int(0), (EnvSeChannel)ChannelToPlay(c), Fade(c), (float)c.Real(1, 0), (float)c.Real(2, 0)),
            c => Out?.IsPlaying((EnvSeChannel)Math.Max(0, c.Int(2, 0))) != true
        ),
        ["PlaySE"] = Request(PlaySE, c => Out?.IsPlaying(c.i[0]) != true),
        ["SyncBGM"] = Sync(c => Out?.IsPlaying((BgmChannel)Channel(c.Int(0))) != true),
        ["SyncSE"] = Sync(c => Out?.IsPlaying(Handle(c)) != true),
        ["StopBGM"] = Do(c => Out?.Stop((BgmChannel)Channel(c.Int(0)), Fade(c))),
        ["StopSE"] = Do(c => Out?.Stop(Handle(c), Fade(c))),
        ["StopEnvSe"] = Do(c => Out?.Stop((EnvSeChannel)Channel(c.Int(0)), Fade(c))),
        ["PauseBGM"] = Pause(
            c => Out?.Suspend((BgmChannel)Channel(c.Int(0)), Fade(c)),
            c => Out?.Resume((BgmChannel)Channel(c.Int(0)), Fade(c))
        ),
        ["PauseSE"] = Pause(c => Out?.Suspend(Handle(c), Fade(c)), c => Out?.Resume(Handle(c), Fade(c))),
        ["PauseEnvSe"] = Pause(
            c => Out?.Suspend((EnvSeChannel)Channel(c.Int(0)), Fade(c)),
            c => Out?.Resume((EnvSeChannel)Channel(c.Int(0)), Fade(c))
        ),
        ["PitchBGM"] = Do(c => Out?.Pitch((BgmChannel)Channel(c.Int(0)), (float)c.Real(0), (float)c.Real(1))),
        ["PitchSE"] = Do(c => Out?.Pitch(Handle(c), (float)c.Real(0, 0), (float)c.Real(1, 0))),
        ["PitchEnvSe"] = Do(c => Out?.Pitch((EnvSeChannel)Channel(c.Int(0)), (float)c.Real(0), (float)c.Real(1))),
    };

    public static readonly InstructionTable<MainCore> MainTable = new(Table.For<MainCore>())
    {
        ["ReplayBgm"] = Replay,
        ["SetVolume"] = SetVolume,
        ["WaitBgmTiming"] = WaitBgmTiming,
    };

    static Func<Core, Result> Do(Action<Core> deed) =>
        c =>
        {
            deed(c);
            return Next;
        };

    static Func<Core, Result> Sync(Func<Core, bool> isOver) => c => isOver(c) ? Next : Blank;

    /// <summary>The second number tells whether the script goes on meanwhile.</summary>
    static Func<Core, Result> Request(Action<Core> begin, Func<Core, bool> isOver) =>
        c =>
        {
            if (!c.IsFirstClock)
                return isOver(c) ? Next : Blank;
            try
            {
                begin(c);
            }
            catch (Vorn.Management.Audio.AssetMasterInfo.InvalidAudioAssetException e)
            {
                throw new WarningFactorBase(e.Message); // a scene goes on without it
            }
            return c.Int(1, 1) == 0 ? Blank : Next;
        };

    static Func<Core, Result> Pause(Action<Core> suspend, Action<Core> resume) => Do(c => (c.Int(1, 1) != 0 ? suspend : resume)(c));

    static int Channel(int index) => index is 0 or 1 ? index : throw new ErrorFactorBase($"Missing Operand - there is no channel {index}");

    static int ChannelToPlay(Core c)
    {
        if (c.Int(2, -1) is >= 0 and var channel)
            return Channel(channel);
        Engine.Log.Warn("Missing Operand for BGM Channels : It was regarded as zero (MapBGM)");
        return 0;
    }

    static int Handle(Core c) => DataStorage.Instance.Get(Handles, c.Int(0));

    static float Fade(Core c) => (float)c.Real(0, 0);

    static bool IsReady(Core c, AudioType type) => Out?.AssetIsReady(type, c.Int(0)) != false;

    static void PlaySE(Core c)
    {
        c.i[0] = Out?.PlaySe(c.Int(0), Fade(c), (float)c.Real(1, 0), (float)c.Real(2, 0)) ?? 0;
        if (c.Int(1, 0) != 0 && c.Int(2, -1) is >= 0 and var local)
            DataStorage.Instance.Set(Handles, local, c.i[0]);
    }

    /// <summary>From its beginning, one frame later.</summary>
    static Result Replay(MainCore c)
    {
        if (!c.IsFirstClock)
        {
            Out?.PlayBgm(c.i[0], BgmChannel.Primary, Fade(c));
            return Next;
        }
        c.i[0] = Out?.GetPlayingBgmId(BgmChannel.Primary) ?? 0;
        if (c.i[0] == 0)
            throw new ErrorFactorBase("Can't get bgm_id because of BGM is Stopped. Script is ReplayBgm.");
        Out?.Stop(BgmChannel.Primary);
        return Blank;
    }

    /// <summary>A part of what the player has set for music.</summary>
    static Result SetVolume(MainCore c)
    {
        double fade = c.Real(0);
        if (!c.IsFirstClock)
            return c.EntryTime - c.r[0] >= fade ? Next : Blank;
        c.r[0] = c.EntryTime;
        Out?.SetVolume(
            c.Int(0) == 0 ? Category.BGM : Category.SE_Event,
            (float)Math.Clamp(c.Real(1), 0, 1) * SystemConfig.Instance.BgmVolume / 10,
            (float)fade
        );
        return c.Int(1, 1) == 0 ? Blank : Next;
    }

    static Result WaitBgmTiming(MainCore c)
    {
        if (!c.IsFirstClock)
            return c.EntryTime - c.r[1] >= c.r[0] ? Next : Blank;
        double rest = c.Real(0) - (Out?.GetElapsedTime((BgmChannel)Channel(c.Int(0))) ?? 0);
        if (rest <= 0)
            return Next;
        (c.r[0], c.r[1]) = (rest, c.EntryTime);
        return Blank;
    }
}
