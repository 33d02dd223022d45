using Engine;
using Vorn.Data.Master;
using Vorn.Management;
namespace Vorn.Map;

/// <summary>What every map needs, loaded behind the title and kept as long as the program runs.</summary>
public sealed class FieldResourceLoader
{
    static readonly string[] groups = ["map_common", "chara_field", "map_filter"];

    public static FieldResourceLoader Instance => field ??= new();

    internal AssetSet Resident { get; } = new();
    /// <summary>Scripts that all maps have.</summary>
    public MapAssetData? ResidentScripts { get; private set; }

    public async Task Load()
    {
        foreach (string group in groups) foreach (string name in Assets.Table.Keys(group)) Resident.Request<object>(group, name);
        foreach (var row in MasterManager.GetList<FieldCharacterAsset>()) MapManager.RequestFigure(Resident, row.AssetName, row.AssetName.ToUpperInvariant());
        await Wait.Until(() => Resident.IsLoaded);
    }
}
