using Engine;
using Vorn.Data.Master;
using Vorn.Management;
namespace Vorn.Battle;

/// <summary>Somebody who stands by.</summary>
public sealed partial class BattleNpcEntity : Entity.Entities { public partial SpriteView spriteRenderer { get; set; } }

/// <summary>Loads the picture of somebody from the field who comes into a battle.</summary>
public sealed class NpcEntityLoader
{
    const string assetName = "Default_00";
    readonly AssetLoader loader = new();

    public Mapobject? Mapobject { get; private set; }

    public void Load(int mapObjectId)
    {
        Mapobject = MasterManager.GetData<Mapobject>(mapObjectId);
        if (Mapobject is { } row) loader.LoadAsset<Sprite>(row.AssetName, assetName);
    }
    public void UpdateLoad() => loader.UpdateLoad();
    public bool IsCompleted() => Mapobject is null || loader.IsCompleted();
    public Sprite? GetSprite() => Mapobject is { } row ? ResourceManager.Instance?.GetAssetData<Sprite>(row.AssetName, assetName) : null;
}
