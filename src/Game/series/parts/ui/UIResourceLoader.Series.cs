/*
 * Requests the listed templates, sprites and atlases group by group, and tells when they have
 * arrived. The request comes first; CheckLoadAssetCompleted can then be asked repeatedly.
 */
using Engine;

namespace Vorn.UI;

partial class UIResourceLoader
{
    /// <summary>Everything that the screens use.</summary>
    public void RequestLoadAssetBundle()
    {
        foreach (string group in TemplateList.Keys)
            RequestLoadListedAssets<Template>(group, TemplateList);
        foreach (string group in SpriteList.Keys)
            RequestLoadListedAssets<Sprite>(group, SpriteList);
        foreach (string group in AtlasList.Keys)
            RequestLoadListedAssets<SpriteAtlas>(group, AtlasList);
    }

    /// <summary>
    /// The checks stop at the first list that is incomplete, so sprites are not looked at before
    /// the templates are there.
    /// </summary>
    public bool CheckLoadAssetCompleted() =>
        CheckLoadListedAssets(TemplateList.Keys, TemplateList)
        && CheckLoadListedAssets(SpriteList.Keys, SpriteList)
        && CheckLoadListedAssets(AtlasList.Keys, AtlasList);
}
