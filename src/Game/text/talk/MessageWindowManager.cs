using System.Common;
using System.Input;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Message;
using Vorn.UI;
using Vorn.UI.Message;
using Key = System.Input.Key;

namespace Vorn.Message;

/// <summary>
/// The windows in which people talk. A message is shown page by page; pages, stops and the end wait for the player, unless it goes on by
/// itself.
/// </summary>
public sealed partial class MessageWindowManager : SingletonComponent<MessageWindowManager>
{
    public enum State
    {
        None,
        Play,
        Playing,
        NewPage,
        NewPageInputWait,
        PressInputWait,
        TimeWait,
        InputWait,
        EndWait,
    }

    /// <summary>Seconds after the last letter of a page in which no key counts: who pressed for the text before has not read this one.</summary>
    const float inputWait = .3f;

    /// <summary>What goes on by itself stands for a second, and for each letter twice as long as that would take.</summary>
    const float glance = 1,
        readingOfLetter = 2;

    static readonly float[] speeds = [.5f, .75f, 1, 1.5f, 2];

    /// <summary>Seconds a letter would take, as the player has set it. Texts come in whole stretches, so nobody waits for letters at any setting.</summary>
    public float messageSpeed { get; set; }

    public static float SetDefaultSpeed() =>
        .03f
        / speeds.ElementAtOrDefault(UserDataManager.Instance.Config.MessageSpeed) switch
        {
            0 => 1,
            var speed => speed,
        };

    readonly SteppedMachine<State> stateMachine = new();
    readonly TimeFunction inputAction = new();
    List<MessagePage> pages = [MessagePage.Empty];
    int currentPageNumber,
        stop;
    double since;
    float readingTime;
    bool isPlaying,
        isAuto,
        turnsItself,
        isForListener;
    Action? inputCallback;

    partial Node FieldParentObject { get; set; }
    partial Node BattleParentObject { get; set; }
    partial MessageParentControlerBase? fieldParent { get; set; }
    partial MessageParentControlerBase? battleParent { get; set; }
    partial MessageWindowController? fieldWindowController { get; set; }
    partial MessageWindowController? battleWindowController { get; set; }
    partial MessageWindowController? fieldScreenController { get; set; }

    /// <summary>The window that talks now.</summary>
    public partial MessageWindowController? currentWindowController { get; private set; }

    MessagePage Page => pages[currentPageNumber];
    bool IsLastPage => currentPageNumber == pages.Count - 1;

    public void Initialize()
    {
        fieldParent = Create<MessageParentControlerBase>("message_parent", FieldParentObject);
        battleParent = Create<MessageParentControlerBase>("message_parent", BattleParentObject);
        fieldWindowController = CreateWindow("message_window", fieldParent);
        battleWindowController = CreateWindow("battle_message_window", battleParent);
        fieldScreenController = CreateWindow("screen_message", fieldParent);
        fieldParent?.Touched = () =>
        {
            if (!isAuto || inputCallback != null)
                Press(isFresh: true);
        };
        battleParent?.SetTouch(false);
        messageSpeed = SetDefaultSpeed();

        stateMachine.Add(State.None, () => isPlaying = false);
        stateMachine.Add(State.Play, BeginPage);
        stateMachine.Add(State.Playing, update: GoOn);
        stateMachine.Add(State.TimeWait, Wait, () => Until(Page.Stops[stop].Time ?? 0, State.Playing), PassStop);
        stateMachine.Add(State.PressInputWait, Wait, WaitForReader, PassStop);
        stateMachine.Add(State.NewPageInputWait, Wait, () => Until(inputWait, State.NewPage));
        stateMachine.Add(
            State.NewPage,
            () => currentWindowController?.SetEnableNewPageIcon(!isAuto),
            WaitForReader,
            () => currentWindowController?.SetEnableNewPageIcon(false)
        );
        stateMachine.Add(State.InputWait, Wait, () => Until(inputWait, State.EndWait));
        stateMachine.Add(
            State.EndWait,
            () =>
            {
                if (isAuto && !turnsItself)
                    isPlaying = false;
            },
            WaitForReader
        );
        stateMachine.Go(State.None);
    }

    static T? Create<T>(string name, Node parent)
        where T : class => UIResourceLoader.Create<T>(UIResourceLoader.GroupName.TypeCommon, name, parent);

    static MessageWindowController? CreateWindow(string name, MessageParentControlerBase? parent)
    {
        var window = parent?.UpperParent is { } upper ? Create<MessageWindowController>(name, upper) : null;
        window?.Initialize();
        return window;
    }

    public void SetWindowType(WindowType type)
    {
        foreach (var window in new[] { fieldWindowController, battleWindowController, fieldScreenController })
            window?.Node.Active = false;
        currentWindowController = type switch
        {
            WindowType.AllScreen => fieldScreenController,
            WindowType.Battle => battleWindowController,
            _ => fieldWindowController,
        };
    }

    public void SetAnchor(WindowType type, WindowAnchor anchor)
    {
        var parent = type == WindowType.Battle ? battleParent : fieldParent;
        currentWindowController?.PutAt(
            anchor switch
            {
                WindowAnchor.Under => parent?.UnderParent,
                WindowAnchor.Center => parent?.CenterParent,
                _ => parent?.UpperParent,
            }
        );
    }

    public void SetContent(List<BaseContent> content)
    {
        currentPageNumber = 0;
        if (currentWindowController is { } window)
            pages = window.MakePages(content);
    }

    /// <summary>Fights that are seen from the other side have their buttons there, too.</summary>
    public void MirrorBattle() => Handed.Mirror(BattleParentObject);

    /// <summary>Where the windows for answers stand; null without a window.</summary>
    public Node? SelectedParent => currentWindowController?.SelectedParent;
    public Node? MultipleParent => currentWindowController?.MultipleParent;

    /// <summary>The player turns the pages; or the caller does (isAuto), by <see cref="ExecutionInputAction"/>; or they turn themselves.</summary>
    public void Play(bool isAuto, bool turnsItself = false)
    {
        (this.isAuto, this.turnsItself) = (isAuto || turnsItself, turnsItself && !isAuto);
        isPlaying = true;
        currentPageNumber = 0;
        currentWindowController?.Node.Active = true;
        stateMachine.Go(State.Play);
    }

    public void Close()
    {
        stateMachine.Go(State.None);
        currentWindowController?.Node.Active = false;
    }

    /// <summary>Ends the message and leaves its window.</summary>
    public void Finish() => stateMachine.Go(State.None);

    public bool IsOpen() => isPlaying && currentWindowController is { IsRunning: true };

    public bool IsEndWaiting() => stateMachine.Current == State.EndWait;

    public bool IsCompleteMessage() => stateMachine.Current is State.InputWait or State.EndWait;

    public bool IsNewPageInputWaiting() => stateMachine.Current is State.NewPageInputWait or State.NewPage;

    public float HeightOverBattle => battleWindowController is { IsRunning: true } window ? Box.Of(window.Node).Measured.Y : 0;

    /// <summary>In the lines that it has when it is said in a fight.</summary>
    public string InBattleLines(string text) =>
        battleWindowController?.MakePages(MessageParser.Parse(text)) is { } pages
            ? string.Join('\n', pages.Select(static p => p.Text))
            : text;

    /// <summary>Whoever looks at it has had no time to read it yet.</summary>
    public bool IsUnread =>
        currentWindowController is { IsRunning: true }
        && (stateMachine.Current is State.Play or State.Playing || Clock.Time - since < readingTime * Clock.Scale);

    /// <summary>The upper part of the screen is taken.</summary>
    public bool IsAbove => currentWindowController is { IsRunning: true } window && window.Node.Parent == fieldParent?.UpperParent;

    public bool IsOpenFieldMessage() => fieldWindowController is { IsRunning: true };

    public bool IsTouchFiledMessage() => SystemConfig.Instance.IsTouchOperation() && fieldParent is { IsTouched: true };

    /// <summary>The next press goes to this action, in place of the message.</summary>
    public void SetInputCallback(Action? action) => inputCallback = action;

    /// <summary>Does what a press of the player would do: turns the page, or passes a stop.</summary>
    public void ExecutionInputAction()
    {
        if (inputCallback is { } call)
        {
            inputCallback = null;
            call();
        }
        else
            GoFurther();
    }

    void GoFurther()
    {
        if (stateMachine.Current == State.NewPage)
        {
            currentPageNumber++;
            stateMachine.Next = State.Play;
        }
        else if (stateMachine.Current == State.PressInputWait)
            stateMachine.Next = State.Playing;
    }

    protected override void OnUpdate()
    {
        isForListener = inputCallback != null;
        if (SystemConfig.Instance.IsTouchOperation())
            fieldParent?.SetTouch(isPlaying && !IsBesideFight || isForListener);
        if (isForListener)
            ReadKeys();
        if (isPlaying)
            stateMachine.Step();
    }

    /// <summary>What is only told in a fight takes no tap away from its commands.</summary>
    bool IsBesideFight => isAuto && currentWindowController == battleWindowController;

    void BeginPage()
    {
        stop = 0;
        currentWindowController?.SetPage(Page);
        Reveal(0);
        stateMachine.Next = State.Playing;
    }

    /// <summary>The window's label shows the text up to the next stop.</summary>
    void Reveal(int from)
    {
        int to = stop < Page.Stops.Count ? Page.Stops[stop].StartIndex : Page.Text.Length;
        currentWindowController?.SetDisplayIndex(to);
        if (from == 0 || to > from) // after the last stop there may be nothing new
            readingTime = glance + readingOfLetter * messageSpeed * (to - from);
        foreach (var word in Page.Emphases)
            if (word.SeId != 0 && word.StartIndex >= from && word.StartIndex < to)
                MenuSound.Play(word.SeId);
    }

    /// <summary>Waits for what is due after the words that are shown.</summary>
    void GoOn()
    {
        if (stop < Page.Stops.Count)
            stateMachine.Next = Page.Stops[stop].Time is null ? State.PressInputWait : State.TimeWait;
        else
            stateMachine.Next = IsLastPage ? State.InputWait : State.NewPageInputWait;
    }

    void PassStop()
    {
        if (stateMachine.Next != State.Playing)
            return; // closed
        int from = Page.Stops[stop++].StartIndex;
        Reveal(from);
    }

    void Wait() => since = Clock.Time;

    void Until(float seconds, State next)
    {
        if (Clock.Time - since >= seconds)
            stateMachine.Next = next;
    }

    /// <summary>A key that was meant for a listener does not turn the page as well. Where nobody may press, a stop passes by itself.</summary>
    void WaitForReader()
    {
        if (!isAuto)
        {
            if (!isForListener)
                ReadKeys();
            return;
        }
        if (turnsItself || stateMachine.Current == State.PressInputWait)
            GoOnWhenRead();
    }

    /// <summary>Does what a press of the player would do, as soon as there was time to read.</summary>
    public void GoOnWhenRead()
    {
        bool waits = stateMachine.Current is State.PressInputWait or State.NewPage or State.EndWait;
        if (!waits || Clock.Scale == 0 || Clock.Time - since < readingTime * Clock.Scale) // fights on auto run faster than anybody reads
            return;
        GoFurther();
        if (stateMachine.Current == State.EndWait)
            isPlaying = false;
    }

    /// <summary>
    /// A press counts at once. Held, a key passes stops faster and faster, but turns no page and closes nothing. Where fingers play, keys count in fights
    /// alone, whose menus hear them, too, and a click is a tap.
    /// </summary>
    void ReadKeys()
    {
        bool isTouch = SystemConfig.Instance.IsTouchOperation();
        if (isTouch && !BattleUIManager.HasAnyData() || InputListener.Instance is not { } input)
            return;
        bool isFresh =
            input.AnyKeyDown() || !isTouch && input.GetKeyDown(Key.Action, KeyConfig.InputDeviceType.Mouse, canMouseAction: true);
        if (isFresh)
            inputAction.Reset();
        inputAction.Function(isFresh ? press : hold, isFresh ? 0 : .23f, .0035f, .05f, true);
    }

    Action press => field ??= () => Press(true);
    Action hold => field ??= () => Press(false);

    void Press(bool isFresh)
    {
        MenuKeys.HasRead();
        if (isFresh || stateMachine.Current == State.PressInputWait && InputListener.Instance!.AnyKey())
            ExecutionInputAction();
        if (isFresh && stateMachine.Current == State.EndWait)
            isPlaying = false;
    }
}
