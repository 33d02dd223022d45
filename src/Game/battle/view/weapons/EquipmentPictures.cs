using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Where a picture is held: its grip from the middle of the feet, its turn in degrees, and the picture's middle from its grip.</summary>
public readonly record struct Placement(Vector2 Offset, int Rotation, Vector2 Pivot)
{
    /// <summary>Puts a holder there, and the picture into it.</summary>
    public void Apply(Node holder, Node picture, float depth)
    {
        holder.Place = new(Offset, depth);
        holder.Turn = new(0, 0, Rotation);
        picture.Place = new(Pivot, 0);
    }
}

/// <summary>All pictures of something held in battle, with its postures.</summary>
public class EquipmentPictures
{
    static readonly MasterIndex<EquipmentAssetPosture, int> postures = new(p => p.EquipmentAssetTypeId);

    readonly List<AssetLoader> assetLoader = [];
    EquipmentAssetPosture[] equipmentAssetPosture = [];

    public BattleEquipmentAsset? BattleEquipmentAsset { get; private set; }

    /// <summary>Nothing without a row.</summary>
    public void LoadAsset(int battleEquipmentAssetId)
    {
        BattleEquipmentAsset = MasterManager.GetData<BattleEquipmentAsset>(battleEquipmentAssetId);
        if (BattleEquipmentAsset is null)
            return;
        equipmentAssetPosture = [.. postures[BattleEquipmentAsset.TypeId]];
        foreach (string name in equipmentAssetPosture.Select(Name).Distinct())
        {
            AssetLoader loader = new();
            loader.LoadAsset<Sprite>(BattleEquipmentAsset.AssetName, name);
            assetLoader.Add(loader);
        }
        Serial.ProviderManager.Instance.BattleWeaponProvider.LoadAsset(assetLoader, battleEquipmentAssetId);
    }

    public void UpdateLoad()
    {
        foreach (var loader in assetLoader)
            loader.UpdateLoad();
    }

    public bool IsCompleted() => assetLoader.TrueForAll(l => l.IsCompleted());

    static string Name(EquipmentAssetPosture posture) => $"Default_0{posture.StartNumber}";

    public string GetAssetName(int animNumber) =>
        equipmentAssetPosture.Length == 0
            ? ""
            : Name(equipmentAssetPosture[(uint)animNumber < (uint)equipmentAssetPosture.Length ? animNumber : 0]);

    public Sprite? GetSprite(int animNumber) => GetSprite(GetAssetName(animNumber));

    public Sprite? GetSprite(string spriteName) =>
        BattleEquipmentAsset is { } asset
        && IsCompleted()
        && ResourceManager.Instance is { } assets
        && assets.IsExist(asset.AssetName, spriteName)
            ? assets.GetAssetData<Sprite>(asset.AssetName, spriteName)
            : null;

    /// <summary>For a step of the motion. What has a single posture keeps it, if it is asked to.</summary>
    public Placement GetPositioningByType(int type, bool isSteady = false)
    {
        var posture =
            isSteady && equipmentAssetPosture.Length == 1
                ? equipmentAssetPosture[0]
                : Array.Find(equipmentAssetPosture, p => p.ShakeTypeId == type);
        return posture is null
            ? default
            : new(
                new(posture.XPosition, posture.YPosition),
                posture.Rotation,
                BattleUtility.GetPositionBySprite(GetSprite(type - 1), posture.PositionType)
            );
    }
}
