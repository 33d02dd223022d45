/*
 * Shows one thing to wear: its values, how many pieces are free, and the trades that can wear it.
 * For hands the thing over before the screen is entered; Refresh then loads everything and starts
 * at page 0, and ShowPage lays that page's jobs on a fixed set of TradeViews. Whether the
 * description shows values is shared with the tale the player came from: Refresh takes the setting
 * over and SwitchDescription hands it back.
 */
using System.Globalization;
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A trade, as the first who can be in the party would look in it.</summary>
public sealed partial class TradeView : Component
{
    const string Standing = "Default_00";

    partial Picture characterImageView { get; set; }
    partial Label nameText { get; set; }

    public void Show(Job job)
    {
        // Falls back to status 0 when nobody can be in the party.
        int status = UserDataManager.Instance.OwnedCharacterList.Find(static c => c.IsEnableCorps)?.characterStatusId ?? 0;
        characterImageView.Sprite = AssetSet.Get<Sprite>(CharacterAssetNameProvider.GetAssetName(status, job.Id), Standing);
        nameText.Text = MenuText.Named(job.MesIdName);
    }
}

/// <summary>What a thing to wear is worth, and which trades can wear it, page by page.</summary>
public sealed partial class WearScreen : MenuScreen, ILeafed
{
    static readonly KeyHelpIconData turn = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.SwitchLeft, Key.SwitchRight);

    readonly LiveList<TradeView> trades = new();
    OwnedItemData item = null!;
    List<Job> jobs = [];
    int page;

    partial IconTextView itemName { get; set; }
    partial Label countText { get; set; }
    partial ItemWorth worth { get; set; }
    partial Label nobodyText { get; set; }
    partial PageTurner? turner { get; set; }
    partial ItemTale descriptionController { get; set; }
    partial ItemTale? before { get; set; }
    protected override ItemTale Tale => descriptionController;

    /// <summary>
    /// Rounds up: 13 jobs on 6 views give 18 / 6 = 3 pages, and no jobs give 5 / 6 = 0. There must
    /// be at least one view to divide by.
    /// </summary>
    int Pages => (jobs.Count + trades.Count - 1) / trades.Count;

    /// <summary>To be said before it is opened.</summary>
    /// <param name="tale">Where the player has read of it: what he wants to see is the same here and there.</param>
    public void For(OwnedItemData item, ItemTale tale) => (this.item, before) = (item, tale);

    protected override IChoice?[] Lists() => [];

    public override void SwitchDescription()
    {
        base.SwitchDescription();
        // Copied after the base call, which does the switching.
        before?.ShowsValues = descriptionController.ShowsValues;
    }

    protected override void Refresh()
    {
        itemName.SetIconText(item.Name);
        // Only pieces that nobody wears are counted.
        countText.Text = (item.Count - item.EquipCount).ToString(CultureInfo.InvariantCulture);
        worth.Show(item);
        descriptionController.ShowsValues = before?.ShowsValues == true;
        descriptionController.Show(item);
        jobs = ItemFilters.WhoCanWear(item);
        page = 0;
        ShowPage();
    }

    void ShowPage()
    {
        for (int i = 0; i < trades.Count; i++)
        {
            // Past the end this is null, and the view is hidden: on page 2 of 13 jobs with 6
            // views, only index 12 is filled.
            var job = jobs.ElementAtOrDefault(page * trades.Count + i);
            trades[i]?.Node.Active = job is not null;
            if (job is not null)
                trades[i]?.Show(job);
        }
        nobodyText.Node.Active = jobs.Count == 0;
        turner?.Node.Active = Pages > 1;
        turner?.Show(Pages, page);
    }

    /// <summary>Behind the last page comes the first.</summary>
    public void Leaf(int way)
    {
        // Also keeps the remainder below from dividing by 0 pages.
        if (Pages < 2)
            return;
        // Adding Pages keeps a step to the left from going negative: of 3 pages, (0 - 1 + 3) % 3
        // is 2, and (2 + 1 + 3) % 3 is 0.
        page = (page + way + Pages) % Pages;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ShowPage();
    }

    protected override void UpdateKeys()
    {
        if (MenuKeys.Take(Key.SwitchLeft))
            Leaf(-1);
        else if (MenuKeys.Take(Key.SwitchRight))
            Leaf(1);
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        if (Pages > 1)
            help.Add(turn);
    }
}
