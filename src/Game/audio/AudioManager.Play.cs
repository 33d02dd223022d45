/*
 * Turns a sound's id into a PlayInstance and hands it to the channel that will keep it. Effects
 * are added side by side, while music and surroundings go through PlayOnStaticChannel, which first
 * looks whether the same sound is already there. Both ways meet in Play, which starts the sound or
 * lets it wait for its file. The id returned is the play's Serial, given even when the file is
 * still loading.
 */
using Engine;
using Vorn.Management.Audio;

namespace Vorn.Management;

/// Begins sounds.
partial class AudioManager
{
    /// <summary>
    /// Written by Stop with isSavePitch, and read by Play only when a piece is to restore it; 1
    /// until then.
    /// </summary>
    float savedBgmPitch = 1;

    /// <summary>Effects that are not to be heard for now.</summary>
    public void SetMuteSe(int[] list) => muteSeId = list;

    public int PlaySe(int soundId, float fadeTime = 0, float seekTime = 0, float position = 0)
    {
        // Checked only as a sound begins, so effects already playing are not silenced. The 0 comes
        // without a warning, unlike that of a failure.
        if (muteSeId.Contains(soundId))
            return 0;
        if (Play(AudioType.SE, soundId, fadeTime, seekTime, position, false) is { } play)
        {
            seChannel.Add(play);
            return play.Serial;
        }
        Log.Warn($"AudioManager : PlaySe : Failed to play SE (id:{soundId})");
        return 0;
    }

    /// <summary>What plays on the channel already goes on; anything else fades out.</summary>
    public int PlayBgm(
        int soundId,
        BgmChannel channel = BgmChannel.Primary,
        float fadeTime = 0,
        float seekTime = 0,
        float position = 0,
        bool isRestorePitch = false
    ) => PlayOnStaticChannel(AudioType.BGM, soundId, (int)channel, fadeTime, seekTime, position, isRestorePitch);

    public int PlayEnvSe(
        int soundId,
        EnvSeChannel channel = EnvSeChannel.Primary,
        float fadeTime = 0,
        float seekTime = 0,
        float position = 0
    ) => PlayOnStaticChannel(AudioType.ENV, soundId, (int)channel, fadeTime, seekTime, position, false);

    /// <summary>What plays begins anew in the other version.</summary>
    public static void ChangeMusic(BgmType type) =>
        Bind(audio =>
        {
            // The order matters: the id is read before Stop empties the channel, Stop saves the
            // pitch, and the new type is set before the piece begins. With piece 7 at pitch 1.2,
            // playing is 7 and PlayBgm starts 7 again at 1.2. Only the primary channel is begun
            // again.
            int playing = audio.GetPlayingBgmId(BgmChannel.Primary);
            audio.Stop(BgmChannel.Primary, isSavePitch: true);
            audio.RemoveBgmAssetInstance();
            SystemConfig.Instance.BgmType = type;
            if (playing != 0)
                audio.PlayBgm(playing, isRestorePitch: true);
        });

    /// <summary>
    /// If the title music is already on the primary channel, it goes on instead of starting over.
    /// </summary>
    public static void PlayTitleBgm() => Bind(audio => audio.PlayBgm(TitleBgmId));

    int PlayOnStaticChannel(AudioType type, int soundId, int channel, float fadeTime, float seekTime, float position, bool isRestorePitch)
    {
        var set = type == AudioType.BGM ? bgmChannel : envSeChannel;
        // A seek time always begins a new play. With 12 on the channel, asking for 12 returns the
        // Serial it has, but asking for 12 from second 30 makes a new one.
        if (seekTime == 0 && set[channel] is { IsFinished: false } same && same.Asset.MasterId == soundId)
        {
            // The sound may be there but held back; without this the caller would get an id and
            // hear nothing.
            if (same.IsHeldBack)
                same.Pause(false, fadeTime);
            same.Panning(position, fadeTime);
            return same.Serial;
        }
        if (Play(type, soundId, fadeTime, seekTime, 0, isRestorePitch) is { } play)
        {
            // Reached only when a play was made, so an unknown sound leaves the channel as it was.
            set.AddToChannel(channel, play);
            // Remembers the piece for the picture book; going on with the same piece skips this.
            if (type == AudioType.BGM)
                PictureBookSaveManager.Instance.HeardMusic.Add(soundId);
            return play.Serial;
        }
        LogManager.Instance.LogWarning(
            LogManager.Tag.General,
            $"AudioManager : SmartlyPlay : Failed to play {type} (id:{soundId}, channe:{channel}"
        );
        return 0;
    }

    /// <summary>A new play, which begins as soon as its file is there. Nothing when the tables do not know the sound.</summary>
    PlayInstance? Play(AudioType type, int id, float fadeTime, float seekTime, float position, bool isRestorePitch)
    {
        // Before Initialize there is no play, and callers answer 0.
        if (!isInitialized)
            return null;
        try
        {
            var asset = AssetInstance.Get(type, id);
            var play = new PlayInstance(asset);
            float pitch = isRestorePitch ? savedBgmPitch : 1;
            if (asset.IsReady)
                play.Play(fadeTime, seekTime, position, pitch);
            else
            {
                // A load under way is not requested a second time; the play just waits for it.
                if (!asset.IsLoading)
                    RequestLoad(asset);
                // Hands over the same values as a direct start, to be used once the file is there.
                play.PlayOnLoad(fadeTime, seekTime, position, pitch);
            }
            return play;
        }
        catch (AssetMasterInfo.InvalidAudioAssetException e)
        {
            // A bad row costs only this sound: the error is logged here and the caller gets null.
            Log.Error($"AudioManager: Invalid Audio Data Assignment: {e.Message}");
            return null;
        }
    }
}
