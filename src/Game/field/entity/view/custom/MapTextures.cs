using Engine;
using Vorn.Management;

namespace Vorn.Map.Custom;

/// <summary>Pictures that maps name for their shaders.</summary>
static class MapTextures
{
    /// <summary>Null when the group has none of this name.</summary>
    public static Texture? Find(string group, string name) =>
        Assets.Table.Find(group, name) is { } address ? Assets.Get<Texture>(address) : null;

    /// <summary>The usual one, unless the map has its own; of its names the last that exists counts.</summary>
    public static Texture? Find(string group, string usual, params ReadOnlySpan<string?> own)
    {
        var found = Find("map_common", usual);
        foreach (string? name in own)
        {
            if (string.IsNullOrEmpty(name))
                continue;
            if (Find(group, name) is { } texture)
                found = texture;
            else
                LogManager.Instance.LogWarning(
                    LogManager.Tag.General,
                    $"カスタムプロパティテクスチャのロードに失敗しました:{name} / The map names a texture that does not exist"
                );
        }
        return found;
    }
}
