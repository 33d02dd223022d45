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

    [Fact]
    public void By_keys()
    {
        Open(isTouch: false);
        Press(Key.DownArrow, Key.Z);
        Picture("1");
        Press(Key.Z);
        Picture("2");
        Press(Key.Z);
        Picture("3");
        Press(Key.Z);
        Picture("4");
        Press(Key.X, Key.X, Key.RightArrow);
        Picture("5");
        Press(Key.RightArrow, Key.Z);
        Picture("6");
        Press(Key.Z);
        Picture("7");
        Press(Key.Z, Key.DownArrow);
        Picture("8");
        Press(Key.Z, Key.X, Key.Z, Key.UpArrow, Key.UpArrow);
        Picture("9");
        Press(Key.Z);
        Picture("10");
    }
}
