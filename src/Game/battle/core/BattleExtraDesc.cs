using Engine;
using Vorn.Management;
namespace Vorn.Battle;

/// <summary>What battles and healing know of weapons, items, abilities and monsters beyond the master tables.</summary>
[JsonRecord]
public sealed partial class BattleExtraDesc
{
    const string group = "battle_extra", asset = "desc";

    /// <summary>By which key an item is reckoned, and its numbers.</summary>
    [JsonRecord]
    public sealed partial class ItemProgList
    {
        public int item_id, data_a, data_b, data_c;
        public string item_prog = "";
    }

    /// <summary>A weapon that breaks when it is used like an item.</summary>
    [JsonRecord]
    public sealed partial class UseDestoryItemByWeapon { public int content_id; }

    public ItemProgList[] item_prog_list = [];
    public UseDestoryItemByWeapon[] use_destory_item_by_weapon = [];

    public static BattleExtraDesc Current { get; internal set; } = new();

    /// <summary>Of several entries the last counts.</summary>
    public ItemProgList? GetItemProg(int itemId) => Array.FindLast(item_prog_list, e => e.item_id == itemId);

    public static async Task LoadTask()
    {
        if (!ResourceManager.Instance!.RequestLoadAssetBundle<TextAsset>(group, asset)) return;
        await Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(group, asset));
        Current = Json.Read<BattleExtraDesc>(ResourceManager.Instance!.GetAssetData<TextAsset>(group, asset)?.Text) ?? new();
    }
}
