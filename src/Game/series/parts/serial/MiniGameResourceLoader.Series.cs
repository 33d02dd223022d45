/*
 * Separates requesting a bundle, checking that it is complete and fetching an asset, which may be
 * null. templateList may be null as well.
 */
namespace Serial.Template.MiniGame;

partial class MiniGameResourceLoader
{
    /// <summary>Names of assets by group.</summary>
    protected Dictionary<string, List<string>>? templateList { get; set; }

    public abstract void RequestLoadAssetBundle();

    public abstract bool CheckLoadAssetCompleted();

    public abstract T? GetAssetData<T>(string groupName, string assetName)
        where T : class;
}
