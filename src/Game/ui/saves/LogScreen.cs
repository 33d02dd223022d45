/*
 * Shows saved games as a list of pages and leaves it to the derived screens which pages there are,
 * which can be chosen and what choosing does. Refresh fills the list and decides where the cursor
 * begins. Ask and Tell wrap the popups for questions and results, so that derived screens only
 * supply texts and what follows.
 */
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>The log: its pages, each of which holds a saved game or has room for one.</summary>
public abstract partial class LogScreen : MenuScreen
{
    static readonly ListKeys keys = new() { PageLines = 3 };

    Choice<SaveSlotData, SaveContentController> pages = null!;

    partial CustomScrollView slotList { get; set; }

    protected static SaveSlotManager Slots => SaveSlotManager.Instance;

    protected abstract IReadOnlyList<SaveSlotData> Pages { get; }

    /// <summary>Whoever goes on wants the newest page, whoever signs one of his own.</summary>
    protected virtual bool BeginsWithOwn => true;

    protected virtual bool CanChoose(SaveSlotData page) => true;

    protected abstract void Choose(SaveSlotData page);

    protected override IChoice?[] Lists() =>
        [
            pages = new(slotList, keys)
            {
                Chosen = Choose,
                IsPossible = CanChoose,
                HearsMenuKey = OnCloseMenu is null,
            },
        ];

    protected override void Refresh()
    {
        pages.Show(Pages);
        // Find searches the entries already shown, so Show has to come first. If the first lookup
        // gives no page in the list, the second is tried, and if that fails too, -1 becomes 0.
        pages.First = Math.Max(
            0,
            Find(Slots.GetLatestSaveSlotData(BeginsWithOwn, false)) is >= 0 and var newest
                ? newest
                : Find(Slots.GetLatestSaveSlotData(true, true))
        );
    }

    /// <summary>
    /// Pages are matched by id; without a slot nothing matches and the result is -1.
    /// </summary>
    int Find(SaveSlotData? slot)
    {
        for (int i = 0; i < pages.Entries.Count; i++)
            if (pages.Entries[i].Id == slot?.Id)
                return i;
        return -1;
    }

    /// <summary>Asks about a page.</summary>
    protected void Ask(string question, SaveSlotData? page, int present, Action yes, Action? no = null, bool beginsWithNo = true) =>
        Ask((a, b) => SavePopup.Ask(question, page, present, a, b, beginsWithNo), yes, no);

    /// <summary>Tells how something ended.</summary>
    protected void Tell(string text, int sound, Action? close = null)
    {
        MenuSound.Play(sound);
        Ask((a, _) => CommonPopup.Tell(text, a), () => close?.Invoke());
    }
}
