using Engine;
using Vorn;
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

    /// <summary>Before a journey the player chooses who sets out; or only what they are called.</summary>
    public bool new_game_chooses_party,
        new_game_chooses_only_names;

    /// <summary>What a member can do in fights is changed on his status page, too.</summary>
    public bool status_changes_commands;

    /// <summary>Who makes the demo: a name of <see cref="MiscAssetDescAccessor.Initializers"/>, or none.</summary>
    public string advertisement_demo_initializer = "";
}

/// <summary>Loads the settings while the game starts.</summary>
public sealed class MiscAssetDescAccessor
{
    const string kGroup = "misc",
        kAsset = "serial_misc_assets";

    static readonly Kept<MiscAssetDescAccessor> own = new(static () => new());
    public static MiscAssetDescAccessor Instance => own.Value;

    static readonly Kept<MiscAssetDesc?> keptDesc = new(static () => null);

    /// <summary>Nothing before the settings are loaded.</summary>
    public static MiscAssetDesc? Desc
    {
        get => keptDesc.Value;
        private set => keptDesc.Value = value;
    }

    /// <summary>What the title comes out of and leaves through.</summary>
    public static Color TitleFade => Desc?.black_fadeout_splash == true ? Color.Black : Color.White;

    /// <summary>What the settings can call, by name.</summary>
    public static IReadOnlyDictionary<string, Action> Initializers { get; } =
        new Dictionary<string, Action> { ["AdvertisementInitializer"] = Vorn.Qelt.Demo.AdvertisementInitializer.Initialize };

    /// <summary>Only where the title has one.</summary>
    public AdverteisementDemo? AdvertisementDemo { get; set; }

    /// <summary>Without it the title goes on without a demo.</summary>
    public void InitAdvertisementInstance()
    {
        AdvertisementDemo = null;
        if (Desc?.advertisement_demo_initializer is not { Length: > 0 } name)
            return;
        if (!Initializers.TryGetValue(name, out var initialize))
        {
            Log.Error($"static class 名 {name} が定義されていません / No such class");
            return;
        }
        try
        {
            initialize();
        }
        catch (Exception e)
        {
            Log.Error(
                $"static class {name} に Initialize メソッドが public で定義されていません\n{e.Message} / The class has no public method Initialize"
            );
            return;
        }
        if (AdvertisementDemo is null)
            Log.Error($"{name}.Initialize() で AdvertisementDemo インスタンスが設定されませんでした / Its method Initialize made no demo");
    }

    public static void CreateStaticMessageTags()
    {
        foreach (var tag in Desc?.static_message_tags ?? [])
            MessageWindowClient.Instance.SetValue(tag.key, tag.val);
    }

    public async Task LoadTask()
    {
        if (!ResourceManager.Instance!.RequestLoadAssetBundle<TextAsset>(kGroup, kAsset))
            return;
        await Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(kGroup, kAsset));
        var file = ResourceManager.Instance!.GetAssetData<TextAsset>(kGroup, kAsset);
        Desc = await Tasks.InBackground(() => Json.Read<MiscAssetDesc>(file)) ?? new();
    }
}
