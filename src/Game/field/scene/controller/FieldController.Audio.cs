/*
 * Carries the background music and the ambient sound across a change of map, and quiets them under
 * a menu. StopBgm compares the present map with the one in nextMap and stops only what differs; it
 * leaves a flag from which StopBgmWait knows whether there is a fade to wait for. After the change
 * PlayBgmOrLoad loads the track if needed and starts it through PlayFieldBgm. StopBgm has to run
 * while Map is still the old map, and before StopBgmWait.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Map;

/// The music of a map, and the sound of its surroundings. What two maps have in common plays on from one to the other.
partial class FieldController
{
    const float kStopSeconds = 1,
        kMenuSeconds = .5f,
        kSilence = .1f;

    bool isRequestStopBgm;

    static int SurroundingsOf(int soundId) => Serial.ProviderManager.Instance.FieldProvider.SerialEnvorimentSoundEffect(soundId);

    /// <summary>The present map is left.</summary>
    public bool StopBgm()
    {
        // Cleared first, so that an early return leaves no wait over from an earlier change of
        // map.
        isRequestStopBgm = false;
        if (
            Map is not { } map
            || nextMap is not { } request
            || MasterManager.GetData<Data.Master.Map>(request.MapId) is not { } next
            || !AudioManager.IsAvailable
        )
            return true;
        // Equal track ids play on without a gap. With SkipFadeoutBgm the old track is not stopped
        // here either, whatever the ids.
        if (!request.SkipFadeoutBgm && map.GetBgmId() != MapModel.GetBgmId(next))
        {
            AudioManager.Instance!.Stop(BgmChannel.Primary, kStopSeconds);
            isRequestStopBgm = true;
        }
        if (GetEnvorimentSeId() != SurroundingsOf(next.EnvironmentalSeId))
            AudioManager.Instance!.Stop(EnvSeChannel.Primary);
        return true;
    }

    public IEnumerator<Tick> StopBgmWait()
    {
        if (!isRequestStopBgm)
            yield break;
        // If the AudioManager is gone the comparison gives false, so the wait ends instead of
        // hanging.
        while (AudioManager.Instance?.IsPlaying(BgmChannel.Primary) == true)
            yield return Tick.Next;
        // Once the track has ended, a tenth of a second of silence follows, added up from the
        // frame times.
        for (float waited = 0; waited < kSilence; waited += Clock.Delta)
            yield return Tick.Next;
        isRequestStopBgm = false;
    }

    /// <summary>The next map is ready; its music may have to be loaded first.</summary>
    public IEnumerator<Tick> PlayBgmOrLoad()
    {
        // A vehicle's own track goes before that of the map. With a vehicle's bgmId of 0 and a map
        // track of 12 this gives 12; with neither vehicle track nor map it gives 0, and nothing is
        // played.
        int music = transportation.CurrentTransportation is { bgmId: > 0 and var own } ? own : Map?.GetBgmId() ?? 0;
        if (music < 1 || AudioManager.Instance is not { } audio)
            yield break;
        if (!audio.AssetIsReady(AudioType.BGM, music))
            for (var loading = audio.RequestLoadBGMAsset(music); !loading.IsCompleted(); )
                yield return Tick.Next;
        PlayFieldBgm();
    }

    void PlayFieldBgm()
    {
        if (Map is not { } map || AudioManager.Instance is not { } audio)
            return;
        audio.PlayBgm(transportation.CurrentTransportation is { bgmId: > 0 and var own } ? own : map.GetBgmId());
        if (GetEnvorimentSeId() is > 0 and var surroundings)
            audio.PlayEnvSe(surroundings);
    }

    /// <summary>While a menu is open. One without music of its own leaves that of the map.</summary>
    public static void SuspendAudio(bool haveMenuBgm) =>
        AudioManager.Bind(audio =>
        {
            // Without menu music the track plays on, but both ambient channels are suspended in
            // either case.
            if (haveMenuBgm)
                audio.Suspend(BgmChannel.Primary, kMenuSeconds);
            audio.Suspend(EnvSeChannel.Primary, kMenuSeconds);
            audio.Suspend(EnvSeChannel.Secondary, kMenuSeconds);
        });

    public static void ResumeBgm() =>
        AudioManager.Bind(audio =>
        {
            // Resumed even if SuspendAudio left it playing, since nothing records which channels
            // were suspended.
            audio.Resume(BgmChannel.Primary, kMenuSeconds);
            audio.Resume(EnvSeChannel.Primary, kMenuSeconds);
            audio.Resume(EnvSeChannel.Secondary, kMenuSeconds);
        });
}
