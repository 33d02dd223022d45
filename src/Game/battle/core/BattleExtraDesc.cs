using Engine;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>What battles and healing know of weapons, items, abilities and monsters beyond the master tables.</summary>
[JsonRecord]
public sealed partial class BattleExtraDesc
{
    const string group = "battle_extra",
        asset = "desc";

    static readonly Kept<BattleExtraDesc> keptCurrent = new(static () => new());
    public static BattleExtraDesc Current
    {
        get => keptCurrent.Value;
        internal set => keptCurrent.Value = value;
    }

    /// <summary>Of several entries the last counts.</summary>
    public ItemProgList? GetItemProg(int itemId) => Array.FindLast(item_prog_list, e => e.item_id == itemId);

    public WeaponProgList? GetWeaponProg(int weaponId) => Array.FindLast(weapon_prog_list, e => e.weapon_id == weaponId);

    public static async Task LoadTask()
    {
        if (!ResourceManager.Instance!.RequestLoadAssetBundle<TextAsset>(group, asset))
            return;
        await Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(group, asset));
        Current = Json.Read<BattleExtraDesc>(ResourceManager.Instance!.GetAssetData<TextAsset>(group, asset)?.Text) ?? new();
    }
}
