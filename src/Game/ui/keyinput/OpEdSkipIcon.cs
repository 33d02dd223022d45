/*
 * Runs the sign that offers to skip a scene, as a state machine that OnUpdate drives and
 * Initialize fills. Hidden waits for any input, Showing holds the sign for a while, and FadeOut
 * leads back to Hidden. A press of Start leads through Showing to ShowingPopup, whose answer ends
 * in Skip or goes back to Showing. The press is remembered in isWanted, as it may come before the
 * question can be opened.
 */
using System.Fade;
using System.Input;
using Engine;
using Vorn.Camera;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Message;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Tells, once any key was pressed or the screen was touched, what leaves the scene; that asks first.</summary>
public sealed partial class OpEdSkipIcon : Component
{
    public enum State
    {
        None,
        Hidden,
        Showing,
        FadeOut,
        ShowingPopup,
        Skip,
    }

    public const string AssetName = "op_ed_skip_icon";
    const float FadeTime = .5f,
        ShowingTime = 5;

    readonly StateMachine<State> stateMachine = new();
    Action? onPositiveAction,
        onNegativeAction,
        onOpenPopup;
    string popupMessageTextKey = "";
    /// <summary>
    /// Seconds since the sign came or came back; InitShowing sets it to 0.
    /// </summary>
    float showingTimer;

    /// <summary>The touch that made it come does not mean it yet.</summary>
    bool isFirstTouch;

    /// <summary>The player has seen the sign, and needs no other one to know the key.</summary>
    bool isKnown;

    /// <summary>He has pressed it; the question comes as soon as it can be seen.</summary>
    bool isWanted;

    partial Group fadeGroup { get; set; }

    /// <summary>Fingers have none.</summary>
    partial KeyCap? cap { get; set; }
    partial GUIClickController clickController { get; set; }
    partial Label skipText { get; set; }
    partial CommonPopup? skipConfirmPopup { get; set; }

    /// <summary>Null, and a line in the log, when its template is missing.</summary>
    public static OpEdSkipIcon? Create(Node parent) =>
        UIResourceLoader.Create<OpEdSkipIcon>(UIResourceLoader.GroupName.TypeCommon, AssetName, parent);

    public void Initialize(Action onPositiveAction, Action onNegativeAction, Action onOpenPopup, string messageTextKey = "")
    {
        (this.onPositiveAction, this.onNegativeAction, this.onOpenPopup) = (onPositiveAction, onNegativeAction, onOpenPopup);
        popupMessageTextKey = messageTextKey == "" ? "CS_MENU_OP_ED_SKIP_02" : messageTextKey;
        skipText.Text = Text("CS_MENU_OP_ED_SKIP_01");
        // A click only presses Start, so it takes the same way through the states as the key does.
        clickController.OnActionClick = () =>
        {
            if (!isFirstTouch && fadeGroup.Alpha > 0)
                InputListener.Instance?.Press(Key.Start);
        };
        stateMachine.Add(State.None);
        stateMachine.Add(
            State.Hidden,
            () => fadeGroup.Alpha = 0,
            () =>
            {
                isFirstTouch = Input.Down(Engine.Key.Mouse0) || Input.TouchCount > 0;
                // Start is taken only when the sign is known. The first time it counts as any
                // other key and just brings the sign; later a single press is enough to get the
                // question.
                isWanted = isKnown && MenuKeys.Take(Key.Start);
                if (isWanted || isFirstTouch || InputListener.Instance!.AnyKeyDown())
                    stateMachine.Change(State.Showing);
            }
        );
        stateMachine.Add(State.Showing, InitShowing, UpdateShowing);
        stateMachine.Add(State.FadeOut, () => fadeGroup.Alpha = 1, UpdateFadeOut);
        stateMachine.Add(State.ShowingPopup, OpenPopup, UpdatePopup, ClosePopup);
        // Passed through at once: None has no handlers, so no input brings the sign back after a
        // skip.
        stateMachine.Add(State.Skip, () =>
        {
            fadeGroup.Alpha = 0;
            stateMachine.Change(State.None);
        });
        stateMachine.Change(State.Hidden);
    }

    static string Text(string key) => MessageManager.Instance?.GetMessageByMessageConclusion(key) ?? "";

    public bool IsOpenPopup() => skipConfirmPopup is { IsOpen: true };

    protected override void OnTeardown() => ClosePopup();

    protected override void OnUpdate() => stateMachine.Update();

    void InitShowing()
    {
        cap?.Show(Key.Start, InputUtil.GetHeldGamePadType());
        StandBeside();
        (fadeGroup.Alpha, showingTimer, isKnown) = (1, 0, true);
    }

    /// <summary>In the upper corner, below what fades there; or in the lower one while somebody talks at the top.</summary>
    void StandBeside()
    {
        const float margin = 24;
        bool isBelow = MessageWindowManager.IsAvailable && MessageWindowManager.Instance!.IsAbove;
        float side = isBelow ? 0 : 1;
        var box = Box.Of(fadeGroup.Node);
        (box.AnchorMin, box.AnchorMax, box.Pivot) = (
            box.AnchorMin with
            {
                Y = side,
            },
            box.AnchorMax with
            {
                Y = side,
            },
            box.Pivot with
            {
                Y = side,
            }
        );
        // Counted from the edge that the anchors were just set to, so the sign flips. With a faded
        // edge of .1 and an area 1000 high, the upper place is -24 - 100 = -124, the lower one 24.
        box.Offset = box.Offset with { Y = isBelow ? margin : -margin - PostProcessLite.FadedEdge * Box.Of(Node).Area.Height };
    }

    void UpdateShowing()
    {
        // Asked again each time, as the message window may change its place while the sign is
        // there.
        StandBeside();
        // The frame of the release still belongs to the first touch, so that a click reported with
        // it does not press Start.
        if (!Input.Held(Engine.Key.Mouse0) && !Input.Up(Engine.Key.Mouse0) && Input.TouchCount == 0)
            isFirstTouch = false;
        isWanted |= MenuKeys.Take(Key.Start);
        // While the press waits for the fade the timer stands still, so the sign can't fade out
        // from under it.
        if (isWanted)
        {
            if (FadeManager.Instance!.IsStateFadeIn())
                stateMachine.Change(State.ShowingPopup);
        }
        else if ((showingTimer += Clock.Delta) >= ShowingTime)
            stateMachine.Change(State.FadeOut);
    }

    void UpdateFadeOut()
    {
        // From 1 to 0 in FadeTime: a frame of .1 seconds takes away .1 / .5 = .2.
        fadeGroup.Alpha = Math.Max(0, fadeGroup.Alpha - Clock.Delta / FadeTime);
        if (fadeGroup.Alpha == 0)
            stateMachine.Change(State.Hidden);
        else if (MenuKeys.Take(Key.Start))
        {
            stateMachine.Change(State.Showing);
            // Take has used the press up, so Showing could not read it again; it is handed on
            // here.
            isWanted = true;
        }
    }

    void OpenPopup()
    {
        fadeGroup.Alpha = 1;
        // Otherwise a no, which leads back to Showing, would open the question again at once.
        isWanted = false;
        onOpenPopup?.Invoke();
        skipConfirmPopup = CommonPopup.Ask(
            [popupMessageTextKey],
            () => Answer(onPositiveAction, State.Skip),
            () => Answer(onNegativeAction, State.Showing),
            beginsWithNo: true
        );
        // Without a popup nobody could answer, so it counts as a no and the scene goes on.
        if (skipConfirmPopup is null)
            Answer(onNegativeAction, State.Showing);
    }

    void UpdatePopup()
    {
        // Start pressed again, while nothing lies above the question, is a no as well.
        if (skipConfirmPopup is { IsOnTop: true } && MenuKeys.Take(Key.Start, ignoreBlocking: true))
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Answer(onNegativeAction, State.Showing);
        }
        else
            skipConfirmPopup?.UpdateCommand(ignoreBlocking: true);
    }

    /// <summary>
    /// The popup is closed and the next state asked for before the action runs, so the action finds
    /// no question open.
    /// </summary>
    void Answer(Action? action, State next)
    {
        ClosePopup();
        stateMachine.Change(next);
        action?.Invoke();
    }

    /// <summary>
    /// Comes by several ways for one popup: from Answer, on leaving ShowingPopup and at teardown.
    /// Setting it to null makes a second call do nothing.
    /// </summary>
    void ClosePopup()
    {
        skipConfirmPopup?.Close();
        skipConfirmPopup = null;
    }
}
