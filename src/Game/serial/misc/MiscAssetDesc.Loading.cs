using Engine;

namespace Misc;

partial class MiscAssetDesc
{
    /// <summary>What moves while the game is loading; only the first counts.</summary>
    public LoadingAnimeSettings[] loading_anime_settings = [];
}

[JsonRecord]
public sealed partial class LoadingAnimeSettings
{
    public float period_anime_time_interval = .5f,
        icon_anime_time_interval = .2f;

    /// <summary>The asset group of the icon's pictures.</summary>
    public string group = "";
    public string[] sprite_names = [];
}
