/*
 * Requests, checks and releases the assets of the title. RequestLoadTitleAssets only starts the
 * loading; a caller then either polls CheckLoadTitleAssets or awaits CheckLoadTitleAssetsTask, and
 * both rest on IsTitleLoaded. UnloadTitleAssets releases a part of what was requested. OwnGroups
 * is used in all three steps, so a group added there is loaded, waited for and released alike.
 */
using Engine;
using Misc;
using Vorn.Management;

namespace Vorn.UI;

/// What the title needs before it can be shown, and what it opens at once.
partial class UIResourceLoader
{
    /// <summary>
    /// Names as screens use them; GetResouceName turns them into asset names for both the request
    /// and the check.
    /// </summary>
    static readonly string[] s_title_menues = ["save_popup"];

    const string kCharacterSpriteName = "Default_00";

    /// <summary>
    /// Read anew at each use; without a description there are no groups, and the check for them
    /// passes.
    /// </summary>
    static string[] CharacterGroups => MiscAssetDescAccessor.Desc?.title_preload_character_assets ?? [];
    static string[] OwnGroups => [GroupName.Title, GroupName.LoadGame, GroupName.NewGame];

    public void RequestLoadTitleAssets()
    {
        var resources = ResourceManager.Instance;
        resources?.RequestLoadAssetBundle<Template>(GroupName.TypeCommon, kCursorAssetName);
        // Templates of ConditionEffect, Option and License are requested here, but IsTitleLoaded
        // doesn't wait for them.
        foreach (string group in (string[])[.. OwnGroups, GroupName.ConditionEffect, GroupName.Option, GroupName.License])
            RequestLoadListedAssets<Template>(group, TemplateList);
        foreach (
            string group in (string[])
                [GroupName.TypeCommonGamepadMode, GroupName.KeyIconGamepadMode, GroupName.CommonTitle, GroupName.ConditionEffect]
        )
            RequestLoadListedAssets<Sprite>(group, SpriteList);
        foreach (string name in s_title_menues)
            resources?.RequestLoadAssetBundle<Template>(GroupName.Menu, GetResouceName<Template>(GroupName.Menu, name));
        foreach (string group in CharacterGroups)
            resources?.RequestLoadAssetBundle<Sprite>(group, kCharacterSpriteName);
        resources?.RequestGroupLoadAssetBundle(GroupName.SerialLicenseText);
    }

    public bool CheckLoadTitleAssets() => IsTitleLoaded() && CheckLoadListedAssets([GroupName.KeyIconGamepadMode], SpriteList);

    /// <summary>The icons of the pads may come later.</summary>
    public async Task CheckLoadTitleAssetsTask() => await Wait.Until(IsTitleLoaded);

    /// <summary>
    /// Without a resource manager this is false, so the task goes on waiting. A group without
    /// listed assets counts as loaded.
    /// </summary>
    bool IsTitleLoaded() =>
        IsLoaded(GroupName.TypeCommon, kCursorAssetName)
        && CheckLoadListedAssets(OwnGroups, TemplateList)
        && CheckLoadListedAssets([GroupName.CommonTitle], SpriteList)
        && s_title_menues.All(name => IsLoaded(GroupName.Menu, GetResouceName<Template>(GroupName.Menu, name)))
        && CharacterGroups.All(group => IsLoaded(group, kCharacterSpriteName))
        && ResourceManager.Instance?.CheckGroupLoadAssetCompleted(GroupName.SerialLicenseText) == true;

    /// <summary>The title's own screens and the licence texts go. Its logos stay: the gallery shows them, too.</summary>
    public void UnloadTitleAssets()
    {
        UnloadListedAssets(OwnGroups, TemplateList);
        ResourceManager.Instance?.DestroyGroupAsset(GroupName.SerialLicenseText);
    }
}
