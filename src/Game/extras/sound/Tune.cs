using Serial;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A piece that the barrel organ plays, in one of the versions of the music.</summary>
public sealed class Tune(SoundPlayerList row, int number, AudioManager.BgmType version)
{
    const int firstOriginal = 100;

    public int Number => number;
    public AudioManager.BgmType Version => version;
    public int MusicId => row.BgmAssetId;

    /// <summary>Seconds after which it ends.</summary>
    public int Length => row.Time;
    public bool FadesOut => row.FadeoutFlag == 0;

    /// <summary>The player has heard it somewhere; nothing is told of the others.</summary>
    public bool IsKnown { get; } = PictureBookSaveManager.Instance.HeardMusic.Contains(row.BgmAssetId);
    public string Name => IsKnown ? MenuText.Named(row.MessageId) : ExhibitText.Riddle(row.MessageId);

    /// <summary>What its row shows: its length, or how long it has been playing.</summary>
    public float ShownTime { get; set; } = row.Time;
    public bool IsSounding { get; set; }

    /// <summary>Without rows of their own the originals are the same pieces.</summary>
    public static List<Tune> All(AudioManager.BgmType version)
    {
        var rows = MasterManager.GetList<SoundPlayerList>().ToList();
        bool isOriginal = version == AudioManager.BgmType.Original;
        if (rows.Exists(r => r.Id >= firstOriginal))
            rows.RemoveAll(r => r.Id >= firstOriginal != isOriginal);
        if (isOriginal)
        {
            var hidden = ProviderManager.Instance.SoundPlayerProvider.GetNotViewMusicIdList(isArrange: false);
            rows.RemoveAll(r => hidden.Contains(r.Id));
        }
        return [.. rows.Select((r, i) => new Tune(r, i + 1, version))];
    }
}
