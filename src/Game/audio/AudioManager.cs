using Serial;
using Vorn.Data.Master;
using Vorn.Management.Audio;

namespace Vorn.Management;

/// <summary>
/// Plays all that is heard, by the ids of the tables: effects side by side, music and surroundings on two channels each.
/// A play gives an id by which it can be changed, or 0.
/// </summary>
public sealed partial class AudioManager : SingletonComponent<AudioManager>
{
    /// <summary>What has a volume of its own.</summary>
    public enum KauvCategory
    {
        Master,
        BGM,
        ME,
        SE_System,
        SE_Battle,
        SE_Event,
    }

    /// <summary>Which version of the music is played.</summary>
    public enum BgmType
    {
        Vorn,
        Original,
    }

    public const int TitleBgmId = Rows.BgmAsset.title;
    public const float DefaultMasterVolume = 100,
        DefaultVolume = 5;

    static readonly Dictionary<KauvCategory, string> CategoryTable = new()
    {
        [KauvCategory.Master] = "Master",
        [KauvCategory.ME] = "ME",
        [KauvCategory.BGM] = "Music_Brul",
        [KauvCategory.SE_System] = "Se_System_Master",
        [KauvCategory.SE_Battle] = "Se_Battle_Master",
        [KauvCategory.SE_Event] = "Se_Original_Master",
    };

    readonly KauvCategoryList kauvCategory = new();
    readonly ChannelController seChannel = new();
    readonly StaticChannelController envSeChannel = new((int)EnvSeChannel.Num),
        bgmChannel = new((int)BgmChannel.Num);
    Dictionary<KauvCategory, string> totalCategoryTable = CategoryTable;
    ReverbController? reverbController;
    int[] muteSeId = [];
    bool isInitialized;

    protected override int Rank => Ranks.AudioManager;

    public void Initialize()
    {
        AssetInstance.Clear();
        totalCategoryTable = new(CategoryTable);
        ProviderManager.Instance.SystemConfigData.SetSerialAudioCategoryTable(totalCategoryTable);
        kauvCategory.Iniatilize();
        reverbController = new();
        isInitialized = true;
    }

    protected override void OnUpdate()
    {
        if (!isInitialized)
            return;
        AssetInstance.UpdateAll();
        envSeChannel.Update();
        bgmChannel.Update();
        seChannel.Update();
    }

    protected override void OnTeardown()
    {
        if (isInitialized)
            AssetInstance.Clear();
        base.OnTeardown();
    }

    // Volumes

    public string GetKauvCategory(KauvCategory category) => totalCategoryTable[category];

    /// <summary>0 to 1. False when the category is unknown.</summary>
    public bool SetVolume(KauvCategory category, float volume, float fadeTime = 0)
    {
        if (kauvCategory[GetKauvCategory(category)] is not { } controller)
            return false;
        controller.SetVolume(fadeTime == 0 ? Math.Clamp(volume, 0, 1) : volume, fadeTime);
        return true;
    }

    /// <summary>As the player has set them.</summary>
    public static void SetUpVolume() =>
        SetUpVolume(SystemConfig.Instance.MasterVolume, SystemConfig.Instance.BgmVolume, SystemConfig.Instance.SeVolume);

    static void SetUpVolume(float master, float bgm, float se) =>
        Bind(audio =>
        {
            audio.SetVolume(KauvCategory.Master, master / 100);
            audio.SetVolume(KauvCategory.BGM, bgm / 10);
            foreach (var category in (ReadOnlySpan<KauvCategory>)[KauvCategory.SE_Battle, KauvCategory.SE_Event, KauvCategory.SE_System])
                audio.SetVolume(category, se / 10);
        });

    /// <summary>0 none, 1 a cave, 2 indoors. Gives the one before.</summary>
    public int SetReverbEffect(int id) =>
        (int)(reverbController?.SelectPreset((ReverbController.PresetID)id, ReverbController.kDefaultFadeTime) ?? 0);

    public void SuspendDriver() => KauvInitializer.Suspend();

    public void ResumeDriver() => KauvInitializer.Resume();
}
