/*
 * Loads the assets shared by the maps into one resident set, in two rounds: first the common
 * groups, the figures of the field characters and the script package, then the scripts which that
 * package lists. Load has to finish before GetScript can find anything, as the list of scripts is
 * empty until then.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Map;

/// <summary>What every map needs, loaded behind the title and kept as long as the program runs.</summary>
public sealed class FieldResourceLoader
{
    const string scriptGroup = "map_script",
        scriptEntry = "Resident";
    static readonly string[] groups = ["map_common", "chara_field", "map_filter", "world_skybox"];

    AssetPackageElement[] scripts = [];

    static readonly Kept<FieldResourceLoader> own = new(static () => new());
    public static FieldResourceLoader Instance => own.Value;

    /// <summary>What stays when a map goes.</summary>
    internal AssetSet Resident { get; private set; } = new();

    public async Task Load()
    {
        // A repeated Load starts with a fresh set, so the waits below look at the new requests
        // alone.
        Resident = new();
        foreach (string group in groups)
        foreach (string name in Assets.Table.Keys(group))
            Resident.Request<object>(group, name);
        foreach (var row in MasterManager.GetList<FieldCharacterAsset>())
            MapManager.RequestFigure(Resident, row.AssetName, row.AssetName.ToUpperInvariant());
        Resident.Request<TextAsset>(scriptGroup, AssetMapPackage.AssetPackageName);
        // The package has to be there before it can be read, for it tells which script assets to
        // request next.
        await Wait.Until(() => Resident.IsLoaded);
        // A package without the resident entry gives an empty list; the second round then requests
        // nothing, and GetScript returns null for any name.
        scripts = Json.Read<AssetMapPackage>(AssetSet.Get<TextAsset>(scriptGroup, AssetMapPackage.AssetPackageName)?.Text)
            ?.GetMap(scriptEntry)
            ?.script
            ?? [];
        foreach (var script in scripts)
            Resident.Request<TextAsset>(scriptGroup, script.asset);
        await Wait.Until(() => Resident.IsLoaded);
    }

    /// <summary>A script that all maps have.</summary>
    public TextAsset? GetScript(string name) =>
        Array.Find(scripts, s => s.name == name) is { } script ? AssetSet.Get<TextAsset>(scriptGroup, script.asset) : null;
}
