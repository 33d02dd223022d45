using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>The music of a map, and the sound of its surroundings. What two maps have in common plays on from one to the other.</summary>
public sealed class FieldMusic(FieldGround ground, TransportationController transportation)
{
    const float kStopSeconds = 1,
        kMenuSeconds = .5f,
        kSilence = .1f;

    bool isRequestStopBgm;

    /// <summary>The party's vehicle may have music of its own.</summary>
    int BgmId => transportation.CurrentTransportation is { bgmId: > 0 and var own } ? own : ground.Map?.GetBgmId() ?? 0;

    public int SurroundingsId => SurroundingsOf(ground.Map?.GetEnvironmentalSeId() ?? 0);

    static int SurroundingsOf(int soundId) => Serial.ProviderManager.Instance.FieldProvider.SerialEnvorimentSoundEffect(soundId);

    /// <summary>The present map is left for another one.</summary>
    public void Stop(LoadData? request)
    {
        isRequestStopBgm = false;
        if (
            ground.Map is not { } map
            || request is null
            || MasterManager.GetData<Data.Master.Map>(request.MapId) is not { } next
            || !AudioManager.IsAvailable
        )
            return;
        if (!request.SkipFadeoutBgm && map.GetBgmId() != MapModel.GetBgmId(next))
        {
            AudioManager.Instance!.Stop(BgmChannel.Primary, kStopSeconds);
            isRequestStopBgm = true;
        }
        if (SurroundingsId != SurroundingsOf(next.EnvironmentalSeId))
            AudioManager.Instance!.Stop(EnvSeChannel.Primary);
    }

    public IEnumerator<Tick> StopWait()
    {
        if (!isRequestStopBgm)
            yield break;
        while (AudioManager.Instance?.IsPlaying(BgmChannel.Primary) == true)
            yield return Tick.Next;
        for (float waited = 0; waited < kSilence; waited += Clock.Delta)
            yield return Tick.Next;
        isRequestStopBgm = false;
    }

    /// <summary>The next map is ready; its music may have to be loaded first.</summary>
    public IEnumerator<Tick> PlayOrLoad()
    {
        int music = BgmId;
        if (music < 1 || AudioManager.Instance is not { } audio)
            yield break;
        if (!audio.AssetIsReady(AudioType.BGM, music))
            for (var loading = audio.RequestLoadBGMAsset(music); !loading.IsCompleted(); )
                yield return Tick.Next;
        Play();
    }

    public void Play()
    {
        if (ground.Map is null || AudioManager.Instance is not { } audio)
            return;
        audio.PlayBgm(BgmId);
        var vehicle = transportation.CurrentTransportation;
        if (vehicle is { bgmId: > 0 })
            audio.Stop(EnvSeChannel.Primary);
        else if (SurroundingsId is > 0 and var surroundings)
            audio.PlayEnvSe(surroundings);
        if (vehicle is { seId: > 0 })
            audio.PlayEnvSe(vehicle.seId, EnvSeChannel.Secondary);
        else
            audio.Stop(EnvSeChannel.Secondary);
    }

    /// <summary>While a menu is open. One without music of its own leaves that of the map.</summary>
    public static void Suspend(bool haveMenuBgm) =>
        AudioManager.Bind(audio =>
        {
            if (haveMenuBgm)
                audio.Suspend(BgmChannel.Primary, kMenuSeconds);
            audio.Suspend(EnvSeChannel.Primary, kMenuSeconds);
            audio.Suspend(EnvSeChannel.Secondary, kMenuSeconds);
        });

    public static void Resume() =>
        AudioManager.Bind(audio =>
        {
            audio.Resume(BgmChannel.Primary, kMenuSeconds);
            audio.Resume(EnvSeChannel.Primary, kMenuSeconds);
            audio.Resume(EnvSeChannel.Secondary, kMenuSeconds);
        });
}
