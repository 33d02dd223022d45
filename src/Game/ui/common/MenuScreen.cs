using Engine;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using Vorn.UI.KeyInput;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// A screen of a menu: one list after the other, each of which follows from the choice before it. With keys the player goes from list to list and back; fingers
/// have all of them side by side. A screen can open another one or ask a question, and has the keys back when that is over: so a menu is a chain of screens.
/// Whoever opens the first one updates it once a frame.
/// </summary>
public abstract partial class MenuScreen : Component
{
    static readonly KeyHelpIconData close = CreateIconData("MENU_KEY_HELP_CLOSE_MENU", false, Key.Menu),
        pages = CreateIconData("MENU_KEY_HELP_PAGING", false, Key.PageUp, Key.PageDown),
        choose = CreateIconData("MENU_KEY_HELP_DETERMINING", false, Key.Action),
        back = CreateIconData("MENU_COMMAND_BACK", false, Key.Cancel),
        other = CreateIconData("MENU_KEY_HELP_DESCRIPTION_SWITCHING", false, Key.Shortcut),
        finish = CreateIconData("MENU_KEY_HELP_DETERMINING_ALL", false, Key.Menu, Key.Cancel);

    /// <summary>For screens that turn their pages themselves.</summary>
    protected static KeyHelpIconData PageHelp => pages;

    readonly List<KeyHelpIconData> help = [];
    IChoice[] lists = [];
    bool isReplaced;

    /// <summary>Opened from here: it has the keys.</summary>
    partial MenuScreen? inner { get; set; }
    partial CommonPopup? question { get; set; }

    /// <summary>What gives way to another screen; all of it, when the template doesn't hold that screen, too.</summary>
    partial Node? own { get; set; }
    Node Own => own ?? Node;
    partial KeyHelpController? keyHelpController { get; set; }

    /// <summary>How it comes in; its trigger is "Open".</summary>
    partial Animator? motion { get; set; }

    /// <summary>For fingers; the template says so.</summary>
    public bool IsSideBySide { get; set; }

    /// <summary>Whoever opens it stays in sight; the template says so.</summary>
    public bool IsBeside { get; set; }

    /// <summary>Until the player or somebody else leaves it.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The player has gone back from the first list; the screen is closed already.</summary>
    public Action? OnCancel { get; set; }

    /// <summary>Closes the whole menu with its own key, from every screen of the chain; without it that key does nothing.</summary>
    public Action? OnCloseMenu { get; set; }

    /// <summary>What is told of the entry under the cursor, if a key leads from its description to its values and back.</summary>
    protected virtual ItemTale? Tale => null;

    /// <summary>The button for it that fingers have; with a tale it is only there while there is something to switch.</summary>
    partial Node? describe { get; set; }

    /// <summary>Something is being carried out: until it is over the player waits.</summary>
    protected virtual bool IsBusy { get; set; }

    /// <summary>Neither a question nor another screen is open over it.</summary>
    protected bool IsOnTop => IsOpen && !IsBusy && question is null && inner is null;

    /// <summary>The list that has the keys.</summary>
    public int Step { get; private set; }

    /// <summary>The list under the player's hands that has such an entry, wherever he is in this chain of screens.</summary>
    internal (IChoice List, int Index)? Find(Func<object?, bool> isWanted)
    {
        if (question is null && inner is { } other)
            return other.Find(isWanted);
        foreach (var list in question is { Choices: { } answers } ? [answers] : lists)
            if (list.Turn is ListTurn.Keys or ListTurn.Fingers && list.Find(isWanted) is >= 0 and var index)
                return (list, index);
        return null;
    }

    /// <summary>A button that fingers have there; one of two kinds.</summary>
    internal Component? Find(string button)
    {
        if (inner is { } other)
            return other.Find(button);
        bool IsMeant(Component c) => c.Node.Name == button && c.Node.IsShown;
        return (Component?)Node.Gather<Button>().Find(IsMeant) ?? Node.Gather<StepButton>().Find(IsMeant);
    }

    /// <summary>The lists that the template has, in their order; asked for once.</summary>
    protected abstract IChoice?[] Lists();

    /// <summary>Shows everything anew: at the beginning, after a change, and after another screen was open.</summary>
    protected abstract void Refresh();

    /// <summary>The player comes from outside.</summary>
    protected virtual void OnOpen() { }

    /// <summary>Something follows when the player leaves: both keys for that lead there.</summary>
    protected virtual bool MustFinish => false;

    /// <summary>The list to begin with.</summary>
    protected virtual int FirstStep => 0;

    public void Open()
    {
        Node.Active = Own.Active = IsOpen = true;
        motion?.Fire("Open");
        if (lists.Length == 0)
            lists = [.. Lists().OfType<IChoice>()];
        isReplaced = false;
        OnOpen();
        Refresh();
        int first = FirstStep;
        for (int i = 0; i < lists.Length; i++)
            if (IsSideBySide || i <= first)
                lists[i].Begin();
        Go(first);
        MenuKeys.LetSee();
    }

    /// <summary>With all that was opened from here.</summary>
    public void Close()
    {
        inner?.Close();
        inner = null;
        question?.Close();
        question = null;
        Node.Active = IsOpen = false;
    }

    /// <summary>On to the list that follows from the choice. Fingers are there already.</summary>
    protected void Next()
    {
        if (IsSideBySide || Step + 1 >= lists.Length)
            return;
        lists[Step + 1].Begin();
        Go(Step + 1);
    }

    /// <summary>As after a choice that was carried out.</summary>
    protected void Previous()
    {
        if (!IsSideBySide && Step > 0)
            Go(Step - 1);
    }

    void Go(int step)
    {
        Step = step;
        for (int i = lists.Length - 1; i >= 0; i--) // what follows from a choice rests before that is looked at again
            lists[i].Turn =
                IsSideBySide ? ListTurn.Fingers
                : i < step ? ListTurn.Held
                : i == step ? ListTurn.Keys
                : ListTurn.NotYet;
        OnStep();
        ShowHelp();
    }

    /// <summary>Another list has the keys. What the screen shows beside it may change.</summary>
    protected virtual void OnStep() { }

    /// <summary>Opens another screen, which has the keys until the player leaves it.</summary>
    protected void Enter(MenuScreen screen) => Enter(screen, screen.Open);

    /// <summary>The same for the member at this place of the party.</summary>
    protected void Enter(MemberScreen screen, int member) => Enter(screen, () => screen.Open(member));

    protected void Enter(MemberScreen screen, OwnedCharacterData somebody) => Enter(screen, () => screen.Open(somebody));

    void Enter(MenuScreen screen, Action open)
    {
        inner = screen;
        screen.OnCloseMenu ??= OnCloseMenu;
        Own.Active = screen.IsBeside;
        keyHelpController?.Node.Active = false;
        open();
    }

    /// <summary>Another screen takes the place of this one: who leaves it has left both.</summary>
    protected void GoOn(MenuScreen screen, Action open)
    {
        Enter(screen, open);
        isReplaced = true;
    }

    /// <summary>Asks yes or no before something is done.</summary>
    protected void Ask(ReadOnlySpan<string> messages, Action yes, Action? no = null, bool beginsWithNo = false)
    {
        question?.Close(); // two keys can ask in one frame
        question = CommonPopup.Ask(messages, () => Answer(yes), () => Answer(no), beginsWithNo);
    }

    /// <summary>Any other popup; it is opened with what its two answers do.</summary>
    protected void Ask(Func<Action, Action, CommonPopup?> open, Action yes, Action? no = null)
    {
        question?.Close();
        question = open(() => Answer(yes), () => Answer(no));
    }

    /// <summary>Asks whether the player wants to leave the game for the title.</summary>
    protected void AskForTitle() =>
        Ask(
            ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"],
            () =>
            {
                IsBusy = true;
                System.Fade.FadeManager.Instance?.FadeOut(.3f);
                Scenes.Any<Scene.MainGame>()?.ChangeState(Scene.SubSceneManagerMainGame.State.GotoTitle);
            },
            beginsWithNo: true
        );

    void Answer(Action? what)
    {
        question?.Close();
        question = null;
        what?.Invoke();
    }

    /// <summary>The key for it, or the button that fingers have.</summary>
    public void Back()
    {
        if (inner is { IsOpen: true } other) // it lies beside this one
        {
            other.Back();
            return;
        }
        MenuSound.Play(SystemSeDefine.CancelId);
        if (LetGo())
            return;
        if (Step > 0 && !IsSideBySide)
            Previous();
        else
            Leave();
    }

    /// <summary>Whether something that was begun in the list had to be given up first.</summary>
    protected virtual bool LetGo() => false;

    /// <summary>Back from the first list.</summary>
    protected virtual void Leave()
    {
        Close();
        OnCancel?.Invoke();
    }

    /// <summary>Once a frame.</summary>
    public void UpdateController()
    {
        if (IsBusy)
            return;
        if (question is { } asked)
            asked.UpdateCommand();
        else if (inner is { } other)
            UpdateInner(other);
        else if (IsOpen)
            UpdateOwn();
    }

    void UpdateInner(MenuScreen other)
    {
        other.UpdateController();
        if (other.IsOpen || inner != other)
            return;
        inner = null;
        if (isReplaced)
        {
            Close();
            OnCancel?.Invoke();
            return;
        }
        Own.Active = true;
        Refresh();
        Go(Step);
    }

    /// <summary>The mouse takes what it sees: in a list that waits, or in one that keys come to later.</summary>
    bool GoToClicked()
    {
        for (int i = 0; i < lists.Length; i++)
        {
            if (i == Step || lists[i].TakeClick() is not { } index)
                continue;
            while (LetGo()) { }
            if (i > Step)
            {
                LeadTo(i);
                lists[i].Begin();
            }
            Go(i);
            if (Step == i)
            {
                lists[i].Select(index);
                lists[i].Choose();
            }
            return true;
        }
        return false;
    }

    /// <summary>The mouse goes to a list without the choice that leads there: it is made up for here.</summary>
    protected virtual void LeadTo(int step) { }

    void UpdateOwn()
    {
        if (!IsSideBySide && GoToClicked())
            return;
        foreach (var list in lists)
            list.Update();
        UpdateKeys();
        if (Tale is { } tale)
            describe?.Active = tale.HasBoth;
        if (Tale is { HasBoth: true } && MenuKeys.Take(Key.Shortcut))
            SwitchDescription();
        if (OnCloseMenu is { } closeMenu && MenuKeys.Take(Key.Menu))
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            closeMenu();
        }
        else if (MenuKeys.Take(Key.Cancel))
            Back();
    }

    /// <summary>The key for it, or a button.</summary>
    public virtual void SwitchDescription() => Tale?.Switch();

    /// <summary>Further keys of this screen.</summary>
    protected virtual void UpdateKeys() { }

    /// <summary>Tells what the keys do now; to be called when that changes with the entry under the cursor.</summary>
    protected void ShowHelp()
    {
        if (keyHelpController is not { } bar)
            return;
        bar.Node.Active = System.Input.InputListener.Instance is not { IsAutoMode: true }; // a lesson presses them
        help.Clear();
        if (OnCloseMenu is not null && !MustFinish)
            help.Add(close);
        var list = lists.ElementAtOrDefault(Step);
        if (list?.HasPages == true)
            help.Add(pages);
        AddHelp(help);
        if (Tale is { HasBoth: true })
            help.Add(other);
        if (list is not null && ChooseHelp is { } chosen)
            help.Add(chosen);
        help.Add(MustFinish && Step == 0 ? finish : back);
        bar.SetValues(help);
    }

    internal void TellKeys() => ShowHelp();

    /// <summary>While the player writes or presses a key to be taken, none does what the bar tells.</summary>
    protected void HideHelp() => keyHelpController?.Node.Active = false;

    /// <summary>What the key does with the entry under the cursor; nothing is told where it does nothing.</summary>
    protected virtual KeyHelpIconData? ChooseHelp => choose;

    /// <summary>What further keys do; the bar puts all of them in order.</summary>
    protected virtual void AddHelp(List<KeyHelpIconData> help) { }
}
