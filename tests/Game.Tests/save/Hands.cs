/*
 * Drives a PlayedField through saving, loading and bookmarks as a player with one device would.
 * The public methods each play a whole errand and are built on Choose, which picks a list entry
 * either by clicking its row or by moving the cursor to it and confirming. Every press or click is
 * followed by enough frames for the screen to react, and changes of scene are awaited by state.
 * Clicks at fixed places and the reckoning in WalkTo rely on a window of 1280 by 720.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using static Vorn.Tests.PlayedField;
using GameKey = System.Input.Key;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>What a player holds.</summary>
public enum Hand
{
    Keys,
    Pad,
    Mouse,

    /// <summary>With the screens made for it.</summary>
    Finger,
}

/// <summary>Finds his way through the game's screens with one device and nothing else.</summary>
sealed class Hands(PlayedField field, Hand hand)
{
    /// <summary>
    /// Maps the name of each game key to its keyboard key and its pad action, so the errands need
    /// not know the device.
    /// </summary>
    static readonly Dictionary<string, (Key, PadAction)> keys = new()
    {
        [GameKey.Up.Name] = (Key.UpArrow, PadAction.Up),
        [GameKey.Down.Name] = (Key.DownArrow, PadAction.Down),
        [GameKey.Left.Name] = (Key.LeftArrow, PadAction.Left),
        [GameKey.Right.Name] = (Key.RightArrow, PadAction.Right),
        [GameKey.Action.Name] = (Key.Z, PadAction.Enter),
        [GameKey.Cancel.Name] = (Key.X, PadAction.Cancel),
        [GameKey.Menu.Name] = (Key.Return, PadAction.Menu),
    };

    /// <summary>
    /// These hands aim at places on the screen; the others move a cursor.
    /// </summary>
    bool Points => hand is Hand.Mouse or Hand.Finger;

    void Press(GameKey key)
    {
        if (hand == Hand.Pad)
            field.Host.Tap(keys[key.Name].Item2);
        else
            field.Host.Tap(keys[key.Name].Item1);
        field.Host.Step(20);
    }

    /// <summary>
    /// Pointing comes two frames before the click, so that what lies under the pointer is known
    /// when the click arrives.
    /// </summary>
    void Click(Vector2 place)
    {
        field.Host.Point(place.X, place.Y);
        field.Host.Step(2);
        field.Host.Click(place.X, place.Y);
        field.Host.Step(20);
    }

    /// <summary>
    /// Clicks the middle of the first shown component that fits: an area starting at 10 and 40 wide
    /// is hit at 30, then converted to window coordinates. Throws if none fits.
    /// </summary>
    void Click<T>(Func<T, bool> isWanted)
        where T : Component
    {
        var found = new LiveList<T>();
        Scenes.Gather(found);
        var box = found.Living().First(c => c.Node.IsShown && isWanted(c)).Node.Box!;
        Click(box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2)));
    }

    /// <summary>An entry of a list that is open in this screen, or in one that was opened from it.</summary>
    /// <param name="looksFirst">A finger taps it twice.</param>
    void Choose<TRow, T>(MenuScreen screen, Func<T, bool> isWanted, bool looksFirst = false)
        where TRow : ChoiceRow<T>
    {
        if (Points)
        {
            // The first tap of a finger only looks at a page and the second takes it; a mouse
            // needs one click.
            for (int taps = looksFirst && hand == Hand.Finger ? 2 : 1; taps > 0; taps--)
                Click<TRow>(r => r.Entry is { } entry && isWanted(entry));
            return;
        }
        // Find also tells which list holds the entry, since it may be in a screen opened from this
        // one. The list names the key that leads towards the index, and 30 presses are the limit.
        var (list, index) = screen.Find(e => e is T entry && isWanted(entry))!.Value;
        for (int i = 0; i < 30 && list.Index != index; i++)
            Press(list.KeyTo(index));
        Press(GameKey.Action);
    }

    void Agree(MenuScreen screen) =>
        Choose<CommonCommand, CommandEntry>(screen, static c => c.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES"));

    void ChoosePage(MenuScreen screen, int id) => Choose<SaveContentController, SaveSlotData>(screen, p => p.Id == id, looksFirst: true);

    /// <summary>To a cell in sight.</summary>
    public void WalkTo(Vector2 cell)
    {
        if (!Points)
        {
            var way = cell - Place;
            field.Walk((int)way.X, (int)way.Y);
            return;
        }
        // The camera's place is the middle of the window, (640, 360), and one unit of the world is
        // four pixels. A cell 16 units right of the camera is thus clicked at x = 704.
        var middle = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(cell.X, cell.Y, 0));
        Click(new Vector2(640, 360) + new Vector2(place.X - middle.X, place.Y - middle.Y) * 4);
        // Leaving the player's state also ends the wait, because the way may lead through an exit
        // and the cell is then never reached.
        field.Host.Until(() => Now != State.Player || Place == cell && !Player.IsMoving, 5);
        field.Host.Step(5);
    }

    public MenuScreen OpenMenu(MenuCommandId command)
    {
        if (!Points)
            Press(GameKey.Menu);
        else if (hand == Hand.Finger)
            Click(new Vector2(85, 652));
        else
        {
            field.Host.Point(600, 300); // a mouse that moves brings the buttons for it
            field.Host.Step(2);
            field.Host.Point(640, 300);
            field.Host.Step(5);
            // The button is recognised by the node named "menuGuide" above it.
            Click<KeyCap>(static c => c.Node.Above<KeyIconController>()?.Node.Name == "menuGuide");
        }
        // The state changes before the menu can be used, so the open screen is awaited separately
        // and then given time to settle.
        field.Until(State.Menu);
        field.Host.Until(() => MenuManager.Instance.IsOpen, 3);
        field.Host.Step(60);
        var menu = MenuManager.Instance.Screen!;
        Choose<MenuCommandRow, MenuCommandEntry>(menu, c => c.Id == command);
        return menu;
    }

    /// <summary>Back to the field, screen by screen.</summary>
    void LeaveMenu()
    {
        // Each pass closes one screen. The count stops the loop if a screen does not react, and
        // the wait below then fails.
        for (int i = 0; i < 5 && Now == State.Menu; i++)
        {
            if (hand == Hand.Finger)
                Click<BackButton>(static _ => true);
            else if (hand == Hand.Mouse)
            {
                field.Host.Tap(Key.Mouse1);
                field.Host.Step(20);
            }
            else
                Press(GameKey.Cancel);
            field.Host.Step(30);
        }
        field.Until(State.Player);
    }

    public void Sign(int page)
    {
        var menu = OpenMenu(MenuCommandId.Save);
        ChoosePage(menu, page);
        // Any entry will do here, as the first shown one closes the message.
        Choose<CommonCommand, CommandEntry>(menu, static _ => true); // "signed"
        LeaveMenu();
    }

    public void LeaveBookmark()
    {
        var menu = OpenMenu(MenuCommandId.Interruption);
        if (hand == Hand.Finger)
            Click<Button>(static b => b.Node.Name == "pause"); // the party is seen first
        Agree(menu);
        Choose<CommonCommand, CommandEntry>(menu, static _ => true);
        LeaveMenu();
    }

    /// <summary>From within the game that is played.</summary>
    public void GoOnWith(int page)
    {
        var menu = OpenMenu(MenuCommandId.Load);
        GoOnFrom(menu, page);
    }

    /// <summary>From the title's first picture on.</summary>
    public void GoOnAtTitleWith(int page)
    {
        // Nothing has to be left if the title is already there.
        if (Scenes.Any<Scene.MainGame>() is not null)
            field.ToTitleAgain();
        field.Host.Step(20);
        if (Points)
            Click(new Vector2(30, 30));
        else
            Press(GameKey.Action);
        // Pointing hands look for the row itself, so they do not depend on where the cursor is.
        if (Points)
            Click<TitleCommandContentView>(static c => c.CommandId == TitleCommandId.LoadGame);
        else
            Press(GameKey.Action); // the cursor begins there
        field.Host.Until(() => Scenes.Any<TitleLogScreen>() is { IsOpen: true }, 3);
        field.Host.Step(20);
        GoOnFrom(Scenes.Any<TitleLogScreen>()!, page);
    }

    void GoOnFrom(MenuScreen log, int page)
    {
        ChoosePage(log, page);
        Agree(log);
        // The dark screen has to be seen first. When loading from within a game, the old one is
        // still in the player's state and would satisfy the next wait at once.
        field.Host.Until(() => System.Fade.FadeManager.Instance!.IsFadeBlockingDisplay(), 3);
        field.Host.Until(
            () =>
                Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game
                && game.CurrentState() == State.Player
                && System.Fade.FadeManager.Instance!.IsStateFadeIn(),
            20
        );
        field.Host.Step(60);
    }
}
