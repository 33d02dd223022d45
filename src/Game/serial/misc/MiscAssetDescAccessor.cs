using Engine;
using Vorn.Management;
namespace Misc;

/// <summary>The title's own switches and small tables, from one file of settings.</summary>
[JsonRecord]
public sealed partial class MiscAssetDesc
{
    /// <summary>The splash leaves through black, not white.</summary>
    public bool black_fadeout_splash;
    /// <summary>The title opens with the attract demo.</summary>
    public bool start_with_advertisement;
    /// <summary>The title's menu can be left for the start screen.</summary>
    public bool free_idling_title;
}

/// <summary>Loads the settings while the game starts.</summary>
public sealed class MiscAssetDescAccessor
{
    const string kGroup = "misc", kAsset = "serial_misc_assets";

    public static MiscAssetDescAccessor Instance => field ??= new();

    /// <summary>Nothing before the settings are loaded.</summary>
    public static MiscAssetDesc? Desc { get; private set; }

    public async Task LoadTask()
    {
        if (!ResourceManager.Instance!.RequestLoadAssetBundle<TextAsset>(kGroup, kAsset)) return;
        await Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(kGroup, kAsset));
        string text = ResourceManager.Instance!.GetAssetData<TextAsset>(kGroup, kAsset)?.Text ?? "{}";
        Desc = await Tasks.InBackground(() => Json.Read<MiscAssetDesc>(text));
    }
}
