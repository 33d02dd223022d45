using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>An entry of the bestiary. Monsters of one group share it; it is known when the first of them has fallen once.</summary>
public sealed class Sighting
{
    static readonly string[] shadows = ["_Shadow", "_Shadow_S", "_Shadow_M", "_Shadow_L", "_Shadow_LL"];

    readonly MonsterAsset? picture;

    Sighting(int number, PictureBook entry, Monster monster)
    {
        (Number, Monster, ShowsValues) = (number, monster, entry.StatusDisplay == 1);
        IsKnown = PictureBookSaveManager.Instance.MonsterDefeats.TryGetValue(monster.Id, out int beaten);
        Beaten = beaten;
        picture = MasterManager.GetData<MonsterAsset>(entry.OverwriteAssetId > 0 ? entry.OverwriteAssetId : monster.MonsterAssetId);
        var groups = MasterManager.GetList<HabitatPointGroup>().Where(g => g.GroupId == entry.HabitatPointGroupId);
        Places =
        [
            .. groups
                .SelectMany(static g => Enumerable.Range(g.BaseId, g.PointMax))
                .Select(MasterManager.GetData<HabitatPoint>)
                .OfType<HabitatPoint>(),
        ];
    }

    public int Number { get; }
    public Monster Monster { get; }
    public bool IsKnown { get; }
    public int Beaten { get; }

    /// <summary>Some keep theirs to themselves.</summary>
    public bool ShowsValues { get; }
    public IReadOnlyList<HabitatPoint> Places { get; }
    public string Name => IsKnown ? MenuText.Named(Monster.MesIdName) : MenuText.Of("MONSTER_BOOK_UNKNOWN");

    /// <summary>In the order of the bestiary.</summary>
    public static List<Sighting> All() =>
        [
            .. MasterManager
                .GetList<PictureBookGroup>()
                .DistinctBy(static g => g.Group)
                .Select(static g =>
                    MasterManager.GetData<PictureBook>(g.PictureBookId) is { } entry
                    && MasterManager.GetData<Monster>(entry.MonsterId) is { } monster
                        ? new Sighting(g.Group, entry, monster)
                        : null
                )
                .OfType<Sighting>(),
        ];

    public Sprite? Stamp(AssetSet files) => Load(files, $"{picture?.GroupName}_{picture?.AssetName}".Replace("mn_", "mt_"), "Thumbnail");

    public Sprite? Figure(AssetSet files) =>
        Load(files, picture?.GroupName ?? "", $"{picture?.GroupName}_{picture?.AssetName}".ToUpperInvariant());

    /// <summary>It has one of these, or none.</summary>
    public Sprite? Shadow(AssetSet files) =>
        shadows
            .Select(s => Load(files, picture?.GroupName ?? "", picture?.GroupName.ToUpperInvariant() + s))
            .LastOrDefault(static s => s != null);

    static Sprite? Load(AssetSet files, string group, string name) =>
        files.Request<Sprite>(group, name, optional: true) ? AssetSet.Get<Sprite>(group, name) : null;
}
