using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>An entry of the bestiary. Monsters of one group share it; it is known when the first of them has fallen once.</summary>
public sealed class Sighting : IExhibit
{
    static readonly string[] shadows = ["_Shadow", "_Shadow_S", "_Shadow_M", "_Shadow_L", "_Shadow_LL"];

    readonly AssetSet files;
    readonly PictureBook entry;
    readonly MonsterAsset? picture;

    Sighting(AssetSet files, int number, PictureBook entry, Monster monster, Sighting? first)
    {
        (this.files, Number, Monster, this.entry) = (files, number, monster, entry);
        IsKnown = PictureBookSaveManager.Instance.MonsterDefeats.TryGetValue(first?.Monster.Id ?? monster.Id, out int beaten);
        (Beaten, Lairs) = (beaten, first?.Lairs ?? []);
        first?.Others.Add(this);
        picture = MasterManager.GetData<MonsterAsset>(entry.OverwriteAssetId > 0 ? entry.OverwriteAssetId : monster.MonsterAssetId);
    }

    /// <summary>Nothing for a row that leads nowhere.</summary>
    /// <param name="first">Whose other side it is.</param>
    public static Sighting? Create(AssetSet files, int number, PictureBook? entry, Sighting? first = null) =>
        entry != null && MasterManager.GetData<Monster>(entry.MonsterId) is { } monster ? new(files, number, entry, monster, first) : null;

    public int Number { get; }
    public Monster Monster { get; }
    public bool IsKnown { get; }
    public int Beaten { get; }

    /// <summary>Some keep theirs to themselves.</summary>
    public bool ShowsValues => entry.StatusDisplay == 1;

    /// <summary>Where some live is told only once the story has come so far.</summary>
    public bool HasOpenCharts => entry.ScenarioNumber == 0 || Lair.HasHappened(entry.ScenarioNumber);
    public int HabitatGroup => entry.HabitatPointGroupId;
    public List<Lair> Lairs { get; }

    /// <summary>What else it can be: they are known with it, and share its number.</summary>
    public List<Sighting> Others { get; } = [];
    public string Name => IsKnown ? MenuText.Named(Monster.MesIdName) : MenuText.Of("MONSTER_BOOK_UNKNOWN");

    public Sprite? Stamp => files.Load<Sprite>($"{picture?.GroupName}_{picture?.AssetName}".Replace("mn_", "mt_"), "Thumbnail");

    public Sprite? Figure => files.Load<Sprite>(picture?.GroupName ?? "", picture?.PictureName ?? "");

    /// <summary>It has one of these, or none.</summary>
    public Sprite? Shadow =>
        shadows
            .Select(s => files.Load<Sprite>(picture?.GroupName ?? "", picture?.GroupName.ToUpperInvariant() + s))
            .FirstOrDefault(static s => s != null);
}
