/*
 * Shows the found items page by page, a page being as many entries as there are rows. SetList
 * fills left, Show draws the front of it, and ShowNext cuts off the page already seen.
 */
using Engine;
using Vorn.Data;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>What the beaten have left behind, as much as fits on a page at a time.</summary>
public sealed partial class ResultItemController : Component
{
    readonly LiveList<ResultItemContentController> itemContentList = new();
    /// <summary>
    /// Starts empty, because the menu's help line asks for HasMore before there is any list.
    /// </summary>
    List<ItemListContentData> left = [];

    partial Label titleText { get; set; }

    public bool HasMore => left.Count > itemContentList.Count;

    public void SetList(IReadOnlyList<DropItemData> list)
    {
        titleText.Text = MenuText.Of("MENU_BATTLE_EARN_ITEM");
        left = ListItemFormatter.GetContentDataList(list);
        Show();
    }

    /// <summary>
    /// Call it only while HasMore is true, since RemoveRange throws when less than a page is left.
    /// With 8 rows and 20 entries, left goes 20, 12, 4.
    /// </summary>
    public void ShowNext()
    {
        left.RemoveRange(0, itemContentList.Count);
        Show();
    }

    void Show()
    {
        for (int i = 0; i < itemContentList.Count; i++)
            itemContentList[i]?.SetData(i < left.Count ? left[i] : null);
    }
}

/// <summary>A thing and how many of it.</summary>
public sealed partial class ResultItemContentController : Component
{
    partial IconTextView iconTextView { get; set; }
    partial Label countText { get; set; }

    public void SetData(ItemListContentData? data)
    {
        Node.Active = data is not null;
        iconTextView.SetIconText(data?.Name ?? "");
        countText.Text = $"{data?.Count}";
    }
}
