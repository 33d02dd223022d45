using System.Fade;
using System.Input;
using Engine;
using Vorn;
using Vorn.Battle.AI;
using Vorn.Debugs;
using Vorn.Interpreter;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = Engine.Key;

namespace VornDebug;

/// <summary>
/// The makers' tools over the game: a few figures, a log, and the menu. They are only there when the program was started with them. F1, both sticks of a pad pressed
/// at once, or a click on the figures open the menu; Shift and Z hide the figures.
/// </summary>
public sealed partial class DebugUIManager : SingletonComponent<DebugUIManager>
{
    public const string Template = "screens/debug/overlay.tree";

    /// <summary>Of the window's width, in pixels, what a finger need not cross to hide the figures or to bring them back.</summary>
    const int touchRange = 150;

    /// <summary>So long a notice can be read, and so much longer for each of its letters.</summary>
    const double noticeSeconds = 4,
        letterSeconds = .05;

    /// <summary>The page that opens by itself at the title.</summary>
    public static string? FirstPage { get; set; }

    Standstill standstill;
    bool isForcedDebug = true,
        isLeaving,
        hasBegun;
    Action? then;
    float swipeStart;
    double noticeEnd;
    string told = "",
        work = "";

    partial Node baseRoot { get; set; }
    partial FrameReadout frames { get; set; }
    partial DebugLogController debugLogController { get; set; }
    partial DebugMenuController menu { get; set; }
    partial ConditionEffectTimeUiManager conditionTimes { get; set; }
    partial Node notice { get; set; }
    partial Label noticeText { get; set; }

    public DebugLogController DebugLog => debugLogController;
    public DebugMenuController Menu => menu;
    public bool ViewConditionEffectTime
    {
        get => conditionTimes.Node.Active;
        set => conditionTimes.Node.Active = value;
    }
    public bool IsDrawFps
    {
        get => frames.Node.Active;
        set => frames.Node.Active = value;
    }

    /// <summary>Before anybody else reads the keys of this frame.</summary>
    protected override int Rank => Ranks.InputObserver;

    protected override void OnWake()
    {
        if (!CheckInstance())
            return;
        Node.SurvivesScenes = true;
        menu.OnClose = Close;
        FightFlag.Listener = Hear;
    }

    /// <summary>Of what a monster decides, the line of its script says most.</summary>
    void Hear(string text)
    {
        if (!debugLogController.IsActive)
            return;
        if (Integrator.Instance?.Thinking is { myUnit.MonsterMaster: { } monster } mind)
            text = new ScriptSource(monster).Describe(mind.SourceLine);
        debugLogController.Log(text);
    }

    /// <summary>Tells something to whoever works with the tools.</summary>
    public static void Say(string text) =>
        Bind(tools =>
        {
            Engine.Log.Info(text);
            tools.debugLogController.Log(text);
            tools.menu.Say(text);
            bool fitsMenu = tools.IsShow && !text.Contains('\n');
            tools.told = fitsMenu ? "" : text;
            tools.noticeEnd = Clock.RealTime + noticeSeconds + letterSeconds * text.Length;
        });

    /// <summary>What takes its time just now: it is seen until it ends, whatever else is told or shown meanwhile.</summary>
    public static string Work
    {
        get => IsAvailable ? Instance!.work : "";
        set => Bind(tools => tools.work = value);
    }

    public bool IsShow => menu.Node.Active;

    /// <summary>Not while something else stops the game, nor before there is anything to draw a menu with.</summary>
    public void Show()
    {
        if (
            IsShow
            || isLeaving
            || InputListener.Instance?.blockKeyConfig != false
            || PopupManager.Instance?.IsLoaded<CommonPopup>() != true
        )
            return;
        standstill.Begin();
        menu.Open();
    }

    /// <param name="then">Done when the game goes on.</param>
    public void Close(Action? then = null)
    {
        if (!IsShow)
            return;
        menu.Close();
        (isLeaving, this.then) = (true, then);
    }

    protected override void OnUpdate()
    {
        if (isLeaving)
            GoOn();
        else if (!hasBegun && FirstPage is { } page && Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish())
        {
            Show();
            hasBegun = IsShow;
            if (hasBegun)
                menu.ChangeView(page);
        }
        else if (Input.Down(Key.F1) || Input.Held(PadAction.StickL) && Input.Held(PadAction.StickR) && !IsShow)
        {
            if (IsShow)
                Close();
            else
                Show();
        }
        else if (IsShow)
            menu.UpdateController();
        if (Input.Held(Key.LeftShift) && Input.Down(Key.Z) || IsSwiped())
            isForcedDebug = !isForcedDebug;
        baseRoot.Active = isForcedDebug && !IsShow && !MenuManager.Instance.IsOpen;
        ShowMessages();
    }

    /// <summary>The menu has a line for short ones.</summary>
    void ShowMessages()
    {
        bool isTelling = told != "" && Clock.RealTime < noticeEnd;
        noticeText.Text =
            isTelling ? told
            : IsShow ? ""
            : work;
        notice.Active = noticeText.Text != "";
        menu.ShowMessage(work, isCovered: notice.Active);
    }

    /// <summary>A frame later, so that the key that closed the menu means nothing else.</summary>
    void GoOn()
    {
        isLeaving = false;
        standstill.End();
        var what = then;
        then = null;
        what?.Invoke();
    }

    /// <summary>From one side of the screen to the other.</summary>
    bool IsSwiped()
    {
        var finger = Input.Touches[0];
        if (finger.Phase == TouchPhase.Began)
            swipeStart = finger.Place.X;
        return finger.Phase == TouchPhase.Ended && Math.Abs(finger.Place.X - swipeStart) > Window.Size.Width - touchRange;
    }

    /// <summary>60, 30 and 20 frames a second, which the game then really has.</summary>
    public void OnClickFpsChange() =>
        Host.Rate = Host.Rate switch
        {
            60 => 30,
            30 => 20,
            20 => 60,
            var other => other,
        };
}
