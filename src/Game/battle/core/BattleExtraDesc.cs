using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>What battles and healing know of weapons, items, abilities and monsters beyond the master tables.</summary>
[JsonRecord]
public sealed partial class BattleExtraDesc
{
    static readonly Kept<BattleExtraDesc> keptCurrent = new(static () => new());
    public static BattleExtraDesc Current
    {
        get => keptCurrent.Value;
        internal set => keptCurrent.Value = value;
    }

    /// <summary>What two things make when they are mixed, in either order; nothing for those that do not go together.</summary>
    public Ability? MixtureOf(OwnedItemData one, OwnedItemData other)
    {
        foreach (var mix in formulation_combination)
            if (
                mix.ability_id != 0
                && (
                    mix.itemId_1 == one.ItemId && mix.itemId_2 == other.ItemId || mix.itemId_1 == other.ItemId && mix.itemId_2 == one.ItemId
                )
            )
                return MasterManager.GetData<Ability>(mix.ability_id);
        return null;
    }

    /// <summary>Of several entries the last counts.</summary>
    public ItemProgList? GetItemProg(int itemId) => Array.FindLast(item_prog_list, e => e.item_id == itemId);

    public WeaponProgList? GetWeaponProg(int weaponId) => Array.FindLast(weapon_prog_list, e => e.weapon_id == weaponId);

    /// <summary>After the title's settings, which name the sheets; the last one counts.</summary>
    public static async Task LoadTask()
    {
        foreach (var sheet in MiscAssetDescAccessor.Desc?.battle_extra_params ?? [])
        {
            var (group, name) = (sheet.className, sheet.fileName);
            if (!ResourceManager.Instance!.RequestLoadAssetBundle<TextAsset>(group, name))
                continue;
            await Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(group, name));
            Current = Json.Read<BattleExtraDesc>(ResourceManager.Instance!.GetAssetData<TextAsset>(group, name)) ?? new();
        }
    }
}
