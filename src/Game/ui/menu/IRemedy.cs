using Vorn.Battle.Calc;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a menu can use on members: a thing, or a craft.</summary>
public interface IRemedy
{
    /// <summary>With the tag of its picture.</summary>
    string Name { get; }
    string Description { get; }

    /// <summary>How often it can still be used; 0 ends the choice.</summary>
    int Left { get; }
    bool IsForAll { get; }

    /// <summary>The player says whether it is for one or for all.</summary>
    bool CanBeForAll => false;

    /// <summary>Stands beside the name: how many there are, or what it costs.</summary>
    int Number => Left;
    int Sound { get; }

    /// <summary>It gives MP back, not HP.</summary>
    bool IsForMp => false;

    bool Helps(int memberId);

    /// <summary>Once for all of them together.</summary>
    void Use(params int[] memberIds);
}

public sealed class UsedItem(int contentId) : IRemedy
{
    static readonly OwnedItemClient client = new();

    static OwnedItemData? Find(int contentId) => UserDataManager.Instance.SearchOwnedItem(contentId);

    readonly OwnedItemData item = new(Find(contentId)!); // the last one leaves the bags while it is still shown

    public string Name => item.Name;
    public string Description => item.Deiscription;
    public int Left => Find(contentId)?.Count ?? 0;
    public bool IsForAll => BattleTargetSelectUtility.IsMemberAll(item.MenuRengeId);
    public int Sound => item.Item?.MenuSeAssetId ?? 0;

    public bool IsForMp => new KeyTraits(CalcMaster.GetItemProg(item.Item?.Id ?? 0)?.item_prog).IsMedicineForMp;

    public bool Helps(int memberId) => client.IsUseFunction(contentId, memberId);

    public void Use(params int[] memberIds) => client.UseFunction(contentId, memberIds);
}
