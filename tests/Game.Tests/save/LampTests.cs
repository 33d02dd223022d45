using System.Numerics;
using Engine;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The log is signed at the lamp of the harbour, or a bookmark left, and opened at the title, with whatever the player holds.</summary>
[Trait("Speed", "Slow")]
public sealed class LampTests : IDisposable
{
    public enum Hand
    {
        Keys,
        Pad,
        Mouse,
        Finger,
    }

    PlayedField field = null!;
    Hand hand;

    /// <summary>Whatever is seen is chosen where it stands.</summary>
    bool Points => hand is Hand.Mouse or Hand.Finger;

    public void Dispose()
    {
        Choose(isTouch: false);
        field.Dispose();
        Size = (320, 180);
    }

    static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    void Press(Key key, PadAction button, int times = 1)
    {
        for (; times > 0; times--)
        {
            if (hand == Hand.Pad)
                field.Host.Tap(button);
            else
                field.Host.Tap(key);
            field.Host.Step(20);
        }
    }

    /// <summary>Fingers and the mouse take the row, the others press so often for the way there, and choose.</summary>
    /// <param name="taps">Of a finger; for the mouse one click is enough.</param>
    void Take<T>(Func<T, bool> isWanted, int up = 0, int taps = 1)
        where T : Component
    {
        if (!Points)
        {
            Press(Key.UpArrow, PadAction.Up, up);
            Press(Key.Z, PadAction.Enter);
            return;
        }
        var rows = new LiveList<T>();
        Scenes.Gather(rows);
        var row = rows.Living().First(r => r.Node.IsShown && isWanted(r)).Node;
        for (int i = 0; i < (hand == Hand.Finger ? taps : 1); i++)
            Click(row);
    }

    void Click(Node node)
    {
        var place = node.Box!.ToWindow(new(node.Box.Area.X + node.Box.Area.Width / 2, node.Box.Area.Y + node.Box.Area.Height / 2));
        field.Host.Click(place.X, place.Y);
        field.Host.Step(20);
    }

    /// <summary>Onto the plate before the lamp, two steps away.</summary>
    void WalkToLamp()
    {
        if (!Points)
        {
            field.Walk(-2, 0);
            return;
        }
        var target = Place - new Vector2(2, 0);
        if (hand == Hand.Mouse)
        {
            const int cell = 16 * 4; // in pixels of the window
            field.Host.Click(Size.Item1 / 2 - 2 * cell, Size.Item2 / 2);
            field.Host.Until(() => Place == target && !Player.IsMoving, 5);
            field.Host.Step(30);
            return;
        }
        field.Host.Point(172, 150);
        Input.Put(InputEvent.Press(Key.Mouse0));
        field.Host.Step(2);
        field.Host.Point(130, 150);
        field.Host.Point(60, 150);
        field.Host.Until(() => CellOf(Player.IsMovingDestPosition ? Player.DestPosition : Player.Node.WorldPlace) == target);
        Input.Put(InputEvent.Release(Key.Mouse0));
        field.Host.Step(30);
    }

    void OpenMenu()
    {
        if (hand == Hand.Finger)
            field.Host.Click(85, 652);
        else if (hand == Hand.Mouse)
            Click(Scenes.Any<Vorn.UI.FieldHud>()!.Node.Find("signs/menuGuide")!);
        else
            Press(Key.Return, PadAction.Menu);
        field.Until(State.Menu);
        field.Host.Until(() => MenuManager.Instance.IsOpen, 3);
        field.Host.Step(60);
    }

    void Agree() => Take<CommonCommand>(static r => r.Entry?.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES"));

    [Theory]
    [InlineData(Hand.Keys)]
    [InlineData(Hand.Pad)]
    [InlineData(Hand.Mouse)]
    [InlineData(Hand.Finger)]
    public void Whoever_signs_at_the_lamp_goes_on_there_and_leaves_a_bookmark(Hand hand)
    {
        this.hand = hand;
        Size = (1280, 720);
        field = On("saltmouth", 1, () => Choose(isTouch: hand == Hand.Finger));
        WalkToLamp();
        var place = Place;
        OpenMenu();
        Take<MenuCommandRow>(r => r.Entry?.Id == MenuCommandId.Save, up: 3);
        Take<SaveContentController>(static r => r.Entry?.Id == 1, taps: 2);
        Assert.True(SaveSlotManager.Instance.SaveSlotDataList[0].IsSuccess);
        Take<CommonCommand>(static _ => true); // "signed"

        field.ToTitleAgain();
        if (Points)
            field.Host.Click(30, 30);
        else
            Press(Key.Return, PadAction.Start);
        field.Host.Step(20);
        Take<TitleCommandContentView>(static r => r.CommandId == TitleCommandId.LoadGame);
        field.Host.Until(() => Scenes.Any<TitleLogScreen>() is { IsOpen: true }, 3);
        field.Host.Step(20);
        Take<SaveContentController>(static r => r.Entry?.Id == 1, taps: 2);
        Agree();
        field.Host.Until(() => Scenes.Any<Scene.MainGame>() is { SubScenesReady: true } game && game.CurrentState() == State.Player, 20);
        Assert.Equal(place, Place);

        field.Host.Step(60);
        OpenMenu();
        Take<MenuCommandRow>(static r => r.Entry?.Id == MenuCommandId.Interruption, up: 4);
        if (!Points)
            Press(Key.LeftArrow, PadAction.Left); // it begins with "no"
        Agree();
        Assert.True(SaveSlotManager.Instance.SuspendedSlot.IsSuccess);
    }
}
