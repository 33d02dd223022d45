namespace Vorn.Data;

partial class CharacterAssetLoader
{
    /// <summary>The asset groups with the keys that are loaded of each.</summary>
    public IReadOnlyDictionary<string, string[]> SpriteList => spriteList;

    public int GetListCount() => spriteRequestList.Length;

    public int GetRequestedCount() => countRequested;

    public int GetLoadedCount() => countLoaded;

    public static string GetPlayerAssetKey(int id, string motion) => $"playerAsset_{id}_{motion}";
}
