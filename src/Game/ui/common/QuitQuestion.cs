using System.Fade;
using System.Input;
using Engine;
using Vorn.Battle;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.UI;

/// <summary>Asks before the program ends, wherever the player is. The game stands still meanwhile.</summary>
public sealed partial class QuitQuestion : SingletonComponent<QuitQuestion>
{
    /// <summary>Whoever wants to go is not kept for longer by a screen that stays dark.</summary>
    const float patience = 3;

    float waited;
    bool isAsked,
        isAnswered;
    Standstill standstill;
    Action? stay;

    partial CommonPopup? popup { get; set; }

    public bool IsOpen => isAsked;

    /// <summary>Until then it waits for a clear screen, and whatever clears the screen has to go on.</summary>
    public bool IsShown => popup is not null || isAnswered;

    /// <summary>Before anybody else reads the keys of this frame.</summary>
    protected override int Rank => Ranks.InputObserver;

    protected override void OnWake()
    {
        if (CheckInstance())
            Window.Closing += Ask;
    }

    protected override void OnTeardown()
    {
        base.OnTeardown();
        Window.Closing -= Ask;
    }

    /// <summary>False keeps the window: the player will answer. Before there are popups, there is nothing to lose.</summary>
    bool Ask()
    {
        if (PopupManager.Instance?.IsLoaded<CommonPopup>() != true)
            return true;
        Open(null);
        return false;
    }

    /// <summary>What follows when the player stays.</summary>
    public void Open(Action? stay)
    {
        if (isAsked)
            return;
        (isAsked, this.stay, waited) = (true, stay, 0);
        Show();
    }

    protected override void OnUpdate()
    {
        if (!isAsked)
        {
            if (InputListener.WantsToLeave && (IsWalking() || IsReading()))
                Open(null);
            return;
        }
        if (isAnswered)
            GoOn();
        else if (popup is { } question)
            question.UpdateCommand(ignoreBlocking: true);
        else if ((waited += Clock.RealDelta) > patience)
            Window.Quit();
        else
            Show();
    }

    /// <summary>Elsewhere Escape leads back.</summary>
    static bool IsWalking() => Scenes.Any<MainGame>() is { } game && game.CurrentState() == State.Player && game.IsPlayable(State.Player);

    /// <summary>In a talk or a scene, unless something is asked that the key would answer.</summary>
    static bool IsReading() =>
        Scenes.Any<MainGame>()?.CurrentState() is State.Message or State.Event
        && MessageWindowClient.Instance.IsPlaying()
        && !MessageSelectClient.Instance.IsSelecting()
        && Scenes.Any<Popup>() is null;

    /// <summary>Behind a covered screen nobody could read it, so it waits; also while the game is taken down to come back.</summary>
    void Show()
    {
        if (
            FadeManager.Instance?.IsStateFadeIn() == false
            || Scenes.Any<BattleController>() is { IsCovered: true }
            || GamepadPopupManager.Instance is { isExecutingRestart: true }
        )
            return;
        GamepadPopupManager.Bind(m => m.Postpone());
        popup = CommonPopup.Ask(
            ["ANDROID_BACK_KEY_OPERATION_TITLE", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7"],
            Window.Quit,
            Stay,
            beginsWithNo: true
        );
        if (popup is null)
            return;
        standstill.Begin();
    }

    void Stay()
    {
        popup?.Close();
        popup = null;
        isAnswered = true;
    }

    /// <summary>A frame later, so that the answer's key means nothing else.</summary>
    void GoOn()
    {
        standstill.End();
        isAsked = isAnswered = false;
        stay?.Invoke();
    }
}
