using Engine;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI.Colosseum;

/// <summary>What does the player stake? Whatever it is, it brings somebody who wants it; then one of the party steps into the ring.</summary>
public sealed partial class ColosseumScreen : MenuScreen
{
    static readonly ListKeys bag = new() { Columns = 2, PageLines = 7 };

    Choice<OwnedItemData, ItemListContentController> things = null!;

    partial CustomScrollView itemList { get; set; }
    partial Label noItemText { get; set; }
    partial ItemTale descriptionController { get; set; }
    protected override ItemTale Tale => descriptionController;
    partial DuelScreen duel { get; set; }

    /// <summary>Hears the stake, who comes for it, and who fights; zeros when the player goes away.</summary>
    public Action<int, int, int>? Selected { get; set; }

    protected override IChoice?[] Lists()
    {
        things = new(itemList, bag) { Focused = descriptionController.Show, Chosen = Choose };
        duel.Selected = (stake, party, fighter) =>
        {
            Close();
            Selected?.Invoke(stake, party, fighter);
        };
        return [things];
    }

    /// <summary>What somebody wears stays on.</summary>
    protected override void Refresh()
    {
        things.Show([.. UserDataManager.Instance.GetOwnedItemsClone().Where(i => !i.IsRemoveItem && i.Count > i.EquipCount)]);
        noItemText.Node.Active = things.Entries.Count == 0;
        if (things.Entries.Count == 0)
            descriptionController.Show("");
    }

    void Choose(OwnedItemData stake)
    {
        duel.Offer(stake);
        Enter(duel);
    }

    protected override void Leave()
    {
        base.Leave();
        Selected?.Invoke(0, 0, 0);
    }
}
