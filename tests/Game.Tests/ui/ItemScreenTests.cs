using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The bags in the main menu, by keys and by taps in the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class ItemScreenTests : IDisposable
{
    PlayedField? field;

    static UserDataManager Data => UserDataManager.Instance;
    static ItemScreen Screen => Scenes.Any<ItemScreen>()!;

    public void Dispose()
    {
        Choose(isTouch: false);
        field?.Dispose();
        PlayedField.Size = (320, 180);
    }

    static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    static int Id(int item) => MasterManager.GetList<Content>().First(c => c.TypeId == 1 && c.TypeValue == item).Id;

    void Open(bool isTouch)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => Choose(isTouch));
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 1 or 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 3);
        field.Host.Step(60);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field!.Host.Tap(key);
    }

    void Picture(string name)
    {
        field!.Host.Step(30);
        field.Host.Save($"/tmp/things_{name}.png");
    }

    void Tap(string name, int row = 0)
    {
        var node = Screen
            .Node.Gather<GUIClickController>()
            .Living()
            .Select(c => c.Node)
            .Where(n => IsIn(n, name) && n.IsShown)
            .ElementAt(row);
        Tap(node);
    }

    void Tap(Node node)
    {
        var box = Box.Of(node);
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        field!.Host.Point(place.X, place.Y);
        Press(Key.Mouse0);
        field.Host.Step(2);
    }

    static bool IsIn(Node node, string name)
    {
        for (var up = node; up != null; up = up.Parent!)
            if (up.Name == name)
                return true;
        return false;
    }

    [Fact]
    public void By_keys()
    {
        Open(isTouch: false);
        Press(Key.DownArrow, Key.Z);
        Data.OwnedCharacterList[0].Parameter.CurrentHP = 5;
        Press(Key.Z);
        Picture("1");
        Press(Key.Z);
        Picture("2");
        Press(Key.Z);
        field!.Host.Step(10);
        field.Host.Save("/tmp/things_3.png");
        Picture("4");
        Press(Key.X, Key.DownArrow, Key.DownArrow, Key.Z);
        Picture("5");
        Press(Key.X, Key.X, Key.LeftArrow, Key.Z, Key.UpArrow);
        Picture("6");
        Press(Key.Z);
        Picture("7");
        Press(Key.Z, Key.RightArrow, Key.RightArrow);
        Picture("8");
        Press(Key.Z);
        Picture("9");
        Press(Key.X, Key.Z, Key.DownArrow, Key.DownArrow, Key.Z, Key.Z, Key.Z);
        Picture("10");
    }

    [Fact]
    public void By_taps()
    {
        Open(isTouch: true);
        Picture("11");
        var menu = Scenes.Any<MainMenuScreen>()!;
        Tap(menu.Node.Gather<GUIClickController>().Living().Select(c => c.Node).Where(n => IsIn(n, "commandList")).ElementAt(1));
        Picture("12");
        Tap("itemList", 0);
        Picture("13");
        Press(Key.X);
        Tap("itemList", 4);
        Tap("itemList", 4);
        Picture("14");
        Press(Key.X);
        Tap("tabList", 2);
        Picture("15");
        Tap("wayList", 4);
        Tap("itemList", 2);
        Tap("itemList", 2);
        Picture("16");
    }
}
