using System.Input;
using Engine;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>
/// Lessons in which the menu, or the left luggage, shows by itself how it is used: the player watches his own party being changed, as if somebody else had the keys. Whoever asked for
/// one calls <see cref="Update"/> once a frame, until it is over.
/// </summary>
public sealed partial class TutorialUIClient
{
    public enum Type
    {
        Corps = 1,
        Job,
        Equipment,
        Ability,
        WhiteMagic1,
        WhiteMagic2,
        Luggage,
    }

    /// <summary>Between two presses, and before and after what matters.</summary>
    const float pressSeconds = .5f,
        lookSeconds = 1,
        away = 10000;

    /// <summary>Frames within which one lesson follows another: whoever leaves one leaves them all.</summary>
    const int following = 3;

    static readonly Kept<TutorialUIClient> own = new(static () => new());
    public static TutorialUIClient Instance => own.Value;

    IEnumerator<Tick>? lesson;
    bool isMemory,
        isAtCounter;

    /// <summary>What the lesson is about, in the place of the keys that nobody can press now.</summary>
    partial LessonWindow? words { get; set; }

    /// <summary>Puts everything back that was only shown in part.</summary>
    Action? undo;
    bool isLeft;
    int leftAt = -following;

    /// <summary>What the menu's own key did before the lesson.</summary>
    Action? closeMenu;

    /// <summary>He tries out what he was shown.</summary>
    public bool IsPlayersTurn => closeMenu is not null;

    static MenuManager Menu => MenuManager.Instance;
    static WarehouseWindowClient Counter => WarehouseWindowClient.Instance;
    MenuScreen? Screen => isAtCounter ? Counter.Screen : Menu.Screen;
    static Data.User.Config Config => UserDataManager.Instance.Config;

    public bool IsPlay() => lesson is not null;

    public void Play(Type type)
    {
        Close();
        if (Clock.Frame - leftAt <= following)
        {
            leftAt = Clock.Frame;
            return;
        }
        isLeft = false;
        undo = UndoOf(type);
        isMemory = Config.IsCursorMemory;
        Config.IsCursorMemory = false;
        HearPlayer(false);
        if (PopupManager.Instance?.AllFilter is { } place)
            words = UIResourceLoader.Create<LessonWindow>(UIResourceLoader.GroupName.TypeCommon, "lesson_window", place);
        words?.Tell($"MENU_LESSON_{type}".ToUpperInvariant());
        isAtCounter = type == Type.Luggage;
        lesson = isAtCounter ? RunAtCounter(LessonStep.Of(type)) : Run(LessonStep.Of(type), isTried: type == Type.Corps);
    }

    public void Update()
    {
        if (lesson is null)
            return;
        if (!IsPlayersTurn && MenuKeys.Take(Key.Start, ignoreBlocking: true))
            isLeft = true;
        bool isGoingOn = false;
        try
        {
            isGoingOn = lesson.MoveNext();
        }
        finally
        {
            if (!isGoingOn)
                Close();
        }
    }

    /// <summary>The player has his keys again, and sees the field, even if the lesson broke off.</summary>
    public void Close()
    {
        if (lesson is null)
            return;
        lesson = null;
        EndTurn();
        if (isAtCounter)
            Counter.Close();
        else if (Menu.IsOpen)
            BreakOff();
        words?.Node.Destroy();
        undo?.Invoke();
        undo = null;
        if (isLeft)
            leftAt = Clock.Frame;
        Config.IsCursorMemory = isMemory;
        HearPlayer(true);
    }

    /// <summary>The other lessons are about somebody who stands in.</summary>
    static Action? UndoOf(Type type)
    {
        if (type == Type.Luggage)
            return static () =>
            {
                foreach (var parcel in Parcel.OnShelf())
                    new OwnedItemClient().WithdrawByWarehouse(parcel.Thing.ContentId, parcel.Here);
            };
        if (type != Type.Corps)
            return null;
        var party = UserDataManager.Instance.corpsList.Select(static c => c.Clone()).ToArray();
        return () =>
        {
            for (int i = 0; i < party.Length; i++)
                CorpsClient.Instance.Set(i, party[i].CharacterId, party[i].Id);
        };
    }

    static void HearPlayer(bool isHeard)
    {
        InputListener.Bind(l => (l.IsAutoMode, l.autoInputKey) = (!isHeard, null));
        PopupManager.Instance?.AllFilter?.Active = !isHeard;
    }

    static void BreakOff()
    {
        Menu.CloseMenu();
        SetInSight(false);
        Menu.ClearAway();
    }

    void UpdateScreen()
    {
        if (isAtCounter)
            Counter.Update();
        else
            Menu.UpdateController();
    }

    IEnumerator<Tick> RunAtCounter(LessonStep[] steps)
    {
        Counter.Open();
        while (Counter is { IsOpen: true, Screen: null or { IsOpen: false } })
        {
            yield return Tick.Next;
            Counter.Update();
        }
        for (var part = Play(steps); part.MoveNext(); )
            yield return Tick.Next;
    }

    /// <param name="isTried">The lesson is about the party itself, and not about somebody who stands in.</param>
    IEnumerator<Tick> Run(LessonStep[] steps, bool isTried)
    {
        foreach (
            var part in (IEnumerator<Tick>[])
                [
                    Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutHud),
                    Show(),
                    Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInMenu),
                    Menu.SetupMenuBackground(MenuManager.DisableFieldMapMode.kCamera),
                    Play(steps),
                    LetPlayerTry(isTried),
                    Menu.DestroyMenuBackground(),
                    Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutMenu),
                    Hide(),
                    Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInHud),
                ]
        )
            while (part.MoveNext())
                yield return Tick.Next;
    }

    /// <summary>In the list where the lesson has ended, until he goes back from there. Fingers have all lists before them and would get lost.</summary>
    IEnumerator<Tick> LetPlayerTry(bool isTried)
    {
        if (!isTried || isLeft || Menu.Screen is not { IsSideBySide: false, Step: > 0 })
            yield break;
        words?.HandOver();
        for (float t = 0; t < lookSeconds; t += Clock.Delta)
            yield return Tick.Next;
        BeginTurn();
        while (IsPlayersTurn && Menu.Screen is { Step: > 0 })
        {
            Menu.UpdateController();
            yield return Tick.Next;
        }
        EndTurn();
        HearPlayer(false);
    }

    void BeginTurn()
    {
        if (Menu.Screen is not { } screen)
            return;
        closeMenu = screen.OnCloseMenu ?? (static () => { });
        screen.OnCloseMenu = EndTurn;
        HearPlayer(true);
        screen.TellKeys();
    }

    void EndTurn()
    {
        if (closeMenu is { } usual)
            Menu.Screen?.OnCloseMenu = usual;
        closeMenu = null;
    }

    static IEnumerator<Tick> Show()
    {
        SetInSight(true);
        Menu.Show(isSavePoint: false);
        yield break;
    }

    static IEnumerator<Tick> Hide()
    {
        Menu.CloseMenu();
        SetInSight(false);
        yield break;
    }

    /// <summary>In a scene the menu stands far away.</summary>
    static void SetInSight(bool isInSight)
    {
        if (Menu.Screen?.Node.Root is { } root)
            root.Place = new(isInSight ? 0 : away, 0, 0);
    }

    IEnumerator<Tick> Play(LessonStep[] steps)
    {
        foreach (float seconds in Teach(steps))
            for (float t = 0; t < seconds; t += Clock.Delta)
            {
                if (isLeft)
                    yield break;
                UpdateScreen();
                yield return Tick.Next;
            }
        undo = null;
    }

    /// <summary>Does one thing after the other, and tells how long the player looks at each.</summary>
    IEnumerable<float> Teach(LessonStep[] steps)
    {
        yield return lookSeconds;
        foreach (var step in steps)
        {
            if (step.IsBefore && Screen is { IsSideBySide: false, Step: > 0 })
            {
                Press(Key.Cancel);
                yield return lookSeconds;
            }
            if (Press(step))
                yield return lookSeconds;
            else if (step.IsWanted is { } isWanted && Screen?.Find(isWanted) is var (list, index))
                foreach (float seconds in Choose(list, index))
                    yield return seconds;
        }
        yield return lookSeconds;
    }

    /// <summary>Goes to the entry as the player would, and takes it.</summary>
    IEnumerable<float> Choose(IChoice list, int index)
    {
        for (int most = list.Count; list.Index != index && most > 0; most--)
        {
            if (list.Turn == ListTurn.Fingers)
                list.Select(index);
            else
                Press(list.KeyTo(index));
            yield return pressSeconds;
        }
        yield return pressSeconds;
        if (list.Turn == ListTurn.Fingers)
            list.Choose();
        else
            Press(Key.Action);
        yield return lookSeconds;
    }

    bool Press(LessonStep step)
    {
        if (Screen is { IsSideBySide: true } screen)
            return Press(screen.Find(step.Button));
        if (step.Key is not { } key)
            return false;
        Press(key);
        return true;
    }

    static bool Press(Component? button)
    {
        (button as Button)?.Click();
        (button as StepButton)?.Press();
        return button is not null;
    }

    /// <summary>For one frame.</summary>
    void Press(Key key)
    {
        InputListener.Bind(l => l.autoInputKey = key);
        UpdateScreen();
        InputListener.Bind(l => l.autoInputKey = null);
    }
}
