/*
 * Shows the local save pages next to those of the cloud copy and lets the player replace one side
 * with the other. OnOpen starts Look, which reads the cloud copy into copy; Refresh then builds
 * both panes and the four commands from it. Sending or fetching goes through a question to Carry,
 * which runs the transfer and then leaves, reads the folder again or offers another try.
 * LogLineRow draws the lines of both panes, and PagesScreen shows the pages of one side in full.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Management.Cloud;
using Vorn.Systems.Indicator;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>The log of this device beside the one in the player's folder. Either can take the place of the other; the one that would go is lit.</summary>
public sealed partial class ShoreLogScreen : MenuScreen, ITitleSubScreen
{
    Choice<CommandEntry, CommonCommand> commands = null!;
    Choice<SaveSlotData, LogLineRow> aboard = null!,
        ashore = null!;
    /// <summary>
    /// Refresh makes these anew, and LookAt compares the focused command with them to find the side
    /// that would be replaced.
    /// </summary>
    CommandEntry send = null!,
        fetch = null!;
    /// <summary>
    /// Null while the folder is read and also when it could not be opened. A copy whose Data is
    /// null counts as damaged.
    /// </summary>
    CloudCopy? copy;
    int visits;

    partial TitleWindowController? parentController { get; set; }
    partial Node commandList { get; set; }
    partial ShoreLogView view { get; set; }

    /// <summary>All that a page shows, for whoever wants to know more than its line.</summary>
    partial PagesScreen pages { get; set; }

    static SaveSlotManager Slots => SaveSlotManager.Instance;

    public Action? OnKeyCancel { get; set; }

    public void Initialize(TitleWindowController controller)
    {
        parentController = controller;
        this.Begin();
    }

    public void SetActive(bool isActive) => this.Show(parentController, isActive);

    protected override IChoice?[] Lists()
    {
        aboard = Pane(view.aboardList);
        ashore = Pane(view.ashoreList);
        commands = new(commandList)
        {
            Remembers = false,
            HearsMenuKey = true,
            Focused = LookAt,
            Chosen = static c => c.Do!(),
            IsPossible = static c => c.IsPossible,
        };
        // Only the commands are handed over; the two panes are kept in fields and get their
        // updates from UpdateKeys.
        return [commands];
    }

    static Choice<SaveSlotData, LogLineRow> Pane(CustomScrollView list) =>
        new(list) { Chosen = static _ => { }, IsMarked = static _ => true };

    /// <summary>All lines of the log that would go are marked.</summary>
    void LookAt(CommandEntry command)
    {
        view.descriptionController.Show(copy is null ? MenuText.Of("CLOUD_SAVE_SYNCHRONIZING") : command.About);
        // Fetching replaces the local pages and sending those in the folder, so the lit side is
        // the one that receives. The two detail commands light neither.
        aboard.Turn = command == fetch ? ListTurn.Held : ListTurn.NotYet;
        ashore.Turn = command == send ? ListTurn.Held : ListTurn.NotYet;
    }

    protected override void OnOpen() => Look().Forget();

    /// <summary>The player may leave while the folder is read, and come back.</summary>
    async Task Look()
    {
        copy = null;
        // Numbers this reading. If the player leaves and returns, visits goes from 1 to 2, and the
        // answer to reading 1 is thrown away below although the screen is open again.
        int visit = ++visits;
        var found = await CloudSaveClient.Open();
        if (IsGone || !IsOpen || visit != visits)
            return;
        copy = found;
        // Runs even when copy is null: the local pages are still listed, while send and fetch stay
        // impossible.
        Refresh();
        if (copy is null)
            Tell("CLOUD_SAVE_SYNC_FAILURE", "CLOUD_SAVE_COMMUNICATION_STATUS_CONFIRMATION", SystemSeDefine.BeepId, Leave);
    }

    protected override void Refresh()
    {
        // Only readable games pass. False sorts before true, so ids from AutoSlotId upward come
        // first, and the order within each group is kept.
        SaveSlotData[] own = Games(Slots.All),
            other = Games(copy?.Pages ?? []);
        bool isDamaged = copy is { Data: null };
        send = new(MenuText.Of("CLOUD_SAVE_UPLOAD"), AskToSend, copy is not null && own.Length > 0)
        {
            About = About("CLOUD_SAVE_UPLOAD_DESCRIPTION_1", "CLOUD_SAVE_UPLOAD_DESCRIPTION_2"),
        };
        fetch = new(MenuText.Of("CLOUD_SAVE_DOWNLOAD"), AskToFetch, other.Length > 0)
        {
            About = About("CLOUD_SAVE_DOWNLOAD_DESCRIPTION_1", "CLOUD_SAVE_DOWNLOAD_DESCRIPTION_2"),
        };
        aboard.Show(own);
        ashore.Show(other);
        commands.Show([send, fetch, Details("CLOUD_SAVE_IN_GAME_DATA", own), Details("CLOUD_SAVE_OUTER_CLOUD_DATA", other)]);
        view.nothingAboard.Active = own.Length == 0;
        // While copy is null nothing is known about the folder, so it is not called empty.
        view.nothingAshore.Node.Active = copy is not null && other.Length == 0;
        view.nothingAshore.Text = MenuText.Of(isDamaged ? "CLOUD_SAVE_DAMAGED" : "MENU_SAVE_EMPTY");
    }

    /// <summary>What the game has saved by itself comes first.</summary>
    static SaveSlotData[] Games(IReadOnlyList<SaveSlotData> all) =>
        [.. all.Where(s => s.IsSuccess).OrderBy(s => s.Id < SaveSlotManager.AutoSlotId)];

    static string About(string first, string second) => $"{MenuText.Of(first)}\n{MenuText.Of(second)}";

    /// <summary>
    /// For has to run before the screen is entered, as PagesScreen lists whatever it was given
    /// last.
    /// </summary>
    CommandEntry Details(string name, SaveSlotData[] games) =>
        new(MenuText.Of(name), () => Enter(pages.For(games)), games.Length > 0) { About = MenuText.Of("CLOUD_SAVE_DETAIL") };

    void AskToSend() =>
        Ask(
            ["CLOUD_SAVE_UPLOAD_CONFIRMATION", "CLOUD_SAVE_UPLOAD_DESCRIPTION_1"],
            () => Carry(CloudSaveClient.Upload, "CLOUD_SAVE_UPLOAD_COMPLETED", "CLOUD_SAVE_UPLOAD_FAILURE"),
            beginsWithNo: true
        );

    void AskToFetch() =>
        Ask(
            ["CLOUD_SAVE_DOWNLOAD_CONFIRMATION", "CLOUD_SAVE_DOWNLOAD_DESCRIPTION_1"],
            () => Carry(CloudSaveClient.Download, "CLOUD_SAVE_DOWNLOAD_COMPLETED", "CLOUD_SAVE_DOWNLOAD_FAILURE"),
            beginsWithNo: true
        );

    async void Carry(Func<CloudCopy, Task<CloudSaveStatus>> work, string done, string failed)
    {
        IsBusy = true;
        SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        // copy is set here, since Refresh allows sending only with a copy and fetching only with
        // pages out of one.
        var result = await work(copy!);
        SystemIndicator.Instance?.Hide();
        // Cleared before the check for a closed screen, so that leaving during the transfer does
        // not keep it busy.
        IsBusy = false;
        if (IsGone || !IsOpen)
            return;
        // Changed reads the folder again before anything else is tried. Any other failure asks
        // with the same work and texts, so a retry repeats the same transfer.
        if (result == CloudSaveStatus.Success)
            Tell(done, "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", SystemSeDefine.SaveComplete, Leave);
        else if (result == CloudSaveStatus.Changed)
            Tell("CLOUD_SAVE_CHANGED", "CLOUD_SAVE_SYNCHRONIZING", SystemSeDefine.BeepId, () => Look().Forget());
        else
            Ask([failed, "CLOUD_SAVE_RETRY"], () => Carry(work, done, failed), beginsWithNo: true);
    }

    void Tell(string first, string second, int sound, Action close)
    {
        MenuSound.Play(sound);
        Ask((a, _) => CommonPopup.Tell($"{MenuText.Of(first)}\n{MenuText.Of(second)}", a), close);
    }

    protected override void UpdateKeys()
    {
        aboard.Update();
        ashore.Update();
    }
}

/// <summary>The parts that both templates have in common.</summary>
public sealed partial class ShoreLogView : Component
{
    public partial CustomScrollView aboardList { get; set; }
    public partial CustomScrollView ashoreList { get; set; }
    public partial Node nothingAboard { get; set; }
    public partial Label nothingAshore { get; set; }
    public partial ItemTale descriptionController { get; set; }
}

/// <summary>A page of the log in two short lines.</summary>
public sealed partial class LogLineRow : ChoiceRow<SaveSlotData>
{
    partial Label text { get; set; }
    partial Label leaderText { get; set; }
    partial Label timeStampText { get; set; }
    partial Label timeText { get; set; }

    protected override void Show(SaveSlotData entry)
    {
        text.Text = SaveContentController.NameOf(entry.Id);
        // Without a leader the label is emptied, so a row that is filled again shows nobody from
        // an earlier page.
        leaderText.Text = SaveContentController.LeaderOf(entry.PartyList) is { } leader
            ? $"{leader.Name}  {SaveContentController.LevelOf(leader)}"
            : "";
        timeStampText.Text = SaveContentController.StampOf(entry.Time.ToLocalTime());
        timeText.Text = SaveContentController.TimeOf(entry.PlayTime);
    }

    protected override void SetTextColor(Color color) => text.Color = color;
}

/// <summary>Pages of a log, only to be looked at.</summary>
public sealed partial class PagesScreen : LogScreen
{
    IReadOnlyList<SaveSlotData> shown = [];

    /// <summary>To be said before it is opened.</summary>
    public PagesScreen For(IReadOnlyList<SaveSlotData> pages)
    {
        shown = pages;
        return this;
    }

    protected override IReadOnlyList<SaveSlotData> Pages => shown;

    /// <summary>
    /// Choosing has nothing to carry out here, so it only leads back.
    /// </summary>
    protected override void Choose(SaveSlotData page) => Back();
}
