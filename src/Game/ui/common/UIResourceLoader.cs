using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Knows under which group and name each template, sprite and atlas of the screens lies, for the kind of screens in use.</summary>
public sealed partial class UIResourceLoader
{
    static readonly Kept<(UIResourceLoader? Own, UIResourceLoader? Previous)> keptTables = new(static () => default);
    static ref (UIResourceLoader? Own, UIResourceLoader? Previous) tables => ref keptTables.Value;

    public static UIResourceLoader Instance => tables.Own ??= new();

    public UIResourceTable TemplateList { get; } = [];
    public UIResourceTable SpriteList { get; } = [];
    public UIResourceTable AtlasList { get; } = [];

    /// <summary>From the tag that a text carries to the name of its sprite.</summary>
    public Dictionary<string, string> CommonIconList { get; } = [];
    public Dictionary<string, string> AttributeIconList { get; } = [];
    public readonly string kCursorAssetName;

    UIResourceLoader()
    {
        bool isKey = InputSettingUtility.IsTouchGamepadEnabledAfterLoad;
        GroupName.Use(isKey);
        kCursorAssetName = isKey ? "common_cursor" : "Prefabs/common_cursor";

        foreach (var (kind, group, names) in UIResourceTable.Read(isKey))
            (
                kind switch
                {
                    "template" => TemplateList,
                    "sprite" => SpriteList,
                    _ => AtlasList,
                }
            ).Add(group, names);
        SpriteList.Add(
            GroupName.CommonMessage,
            MasterManager.GetList<SpeakerAsset>().Where(s => s.AssetName != "").Select(s => (s.AssetName, s.AssetName))
        );
        SpriteList.Add(GroupName.Menu, []);
        AddTitle(isKey);
        foreach (var icon in MasterManager.GetList<Icon>())
            CommonIconList[icon.TagName] = $"UI_Common_Icon{icon.Id:00}";
        AttributeType[] attributes =
        [
            AttributeType.Flame,
            AttributeType.Water,
            AttributeType.Ice,
            AttributeType.Thunder,
            AttributeType.Poison,
            AttributeType.Ground,
            AttributeType.Wind,
            AttributeType.holy,
        ];
        for (int i = 0; i < attributes.Length; i++)
            AttributeIconList[attributes[i].ToString()] = $"UI_Tiro_AttributeIcon{i + 1:00}";

        if (tables.Previous is not { } previous)
            return;
        InputSettingUtility.DestroyUnused(TemplateList.ByGroup, previous.TemplateList.ByGroup);
        InputSettingUtility.DestroyUnused(SpriteList.ByGroup, previous.SpriteList.ByGroup);
        tables.Previous = null;
    }

    /// <summary>Screens that only this title has.</summary>
    void AddTitle(bool isKey)
    {
        var title = ProviderManager.Instance.UiResourceTable;
        title.SetMenuTable(TemplateList[GroupName.Menu]);
        title.SetBattleTable(TemplateList[GroupName.Battle]);
        if (!isKey)
            title.SetShopTable(TemplateList[GroupName.Shop]);
        title.SetBrightnesSpriteTable(SpriteList[GroupName.Menu]);
    }

    /// <summary>For a change of the kind of screens. What only the former kind used is released when the new tables are made.</summary>
    public static void DestroyInstance() => tables = (null, tables.Own ?? tables.Previous);

    /// <summary>Empty when the tables do not have it.</summary>
    public string GetResouceName<T>(string groupName, string assetName) => TableOf<T>()?.Find(groupName, assetName) ?? "";

    UIResourceTable? TableOf<T>() =>
        typeof(T) == typeof(Template) ? TemplateList
        : typeof(T) == typeof(Sprite) ? SpriteList
        : typeof(T) == typeof(SpriteAtlas) ? AtlasList
        : null;

    /// <summary>Begins to load what a screen asks for by this name.</summary>
    public static void Request<T>(string group, string name)
        where T : class => ResourceManager.Instance?.RequestLoadAssetBundle<T>(group, AssetName<T>(group, name));

    /// <summary>It is loaded, or will never be.</summary>
    public static bool IsReady(string group, string name) => IsLoaded(group, AssetName<Template>(group, name));

    /// <summary>Groups that the tables don't have are asked for by the names of their assets.</summary>
    static string AssetName<T>(string group, string name) =>
        Instance.TableOf<T>()?.ContainsKey(group) == true ? Instance.GetResouceName<T>(group, name) : name;

    /// <summary>The loaded asset behind a screen's name for it; nothing, after a line in the log, when there is none.</summary>
    public static T? Get<T>(string group, string name)
        where T : class
    {
        if (
            AssetName<T>(group, name) is not "" and var asset
            && ResourceManager.Instance is { } resources
            && resources.IsExist(group, asset)
        )
            return resources.GetAssetData<T>(group, asset);
        LogManager.Instance.LogError(LogManager.Tag.General, $"No {typeof(T).Name} {group}/{name}");
        return null;
    }

    /// <summary>A new screen below a node, by the component that drives it.</summary>
    public static T? Create<T>(string group, string name, Node parent)
        where T : class
    {
        if (Get<Template>(group, name)?.Copy(parent) is not { } node)
            return null;
        if (node.Get<T>() is { } screen)
            return screen;
        LogManager.Instance.LogError(LogManager.Tag.General, $"{group}/{name} is no {typeof(T).Name}");
        node.Destroy();
        return null;
    }

    public void RequestLoadListedAssets<T>(string group, UIResourceTable list)
        where T : class
    {
        foreach (string asset in list.Assets(group))
            ResourceManager.Instance?.RequestLoadAssetBundle<T>(group, asset);
    }

    public bool CheckLoadListedAssets(IEnumerable<string> groups, UIResourceTable list) =>
        groups.All(group => list.Assets(group).All(asset => IsLoaded(group, asset)));

    public void UnloadListedAssets(IEnumerable<string> groups, UIResourceTable list)
    {
        foreach (string group in groups)
        foreach (string asset in list.Assets(group))
            if (ResourceManager.Instance is { } resources && resources.IsExist(group, asset))
                resources.DestroyAsset(group, asset);
    }

    /// <summary>What the address table lacks was told when it was asked for; nobody waits for it.</summary>
    static bool IsLoaded(string group, string asset) =>
        ResourceManager.Instance is { } resources && (!resources.IsExist(group, asset) || resources.CheckLoadAssetCompleted(group, asset));
}
