using Vorn.Management;

namespace System.Text;

/// <summary>The texts among the assets.</summary>
public static class TextReader
{
    /// <summary>Nothing when it is missing or not loaded.</summary>
    public static string? ReadTextFile(string groupName, string assetName) =>
        ResourceManager.Instance is { } resources && resources.IsExist(groupName, assetName)
            ? resources.GetAssetData<Engine.TextAsset>(groupName, assetName)?.Text
            : null;
}
