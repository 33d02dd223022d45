using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Buying and selling in the running game, by keys and by taps.</summary>
[Trait("Speed", "Slow")]
public sealed class ShopTests : IDisposable
{
    PlayedField? field;

    static UserDataManager Data => UserDataManager.Instance;
    static ShopScreen Screen => Scenes.Any<ShopScreen>()!;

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

    void Open(int group, bool isTouch = false, int money = 1000)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => Choose(isTouch));
        new OwnedItemClient().AddGil(money - Data.OwendGil);
        Interpreter.Integrator.Instance!.eventAccessor!.ShowShopInScript(group);
        field.Host.Until(() => Scenes.Any<ShopScreen>() is { IsOpen: true }, 5);
        field.Host.Step(60);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field!.Host.Tap(key);
    }

    static int Count(int content) => Data.SearchOwnedItem(content)?.Count ?? 0;

    void Picture(string name)
    {
        field!.Host.Step(30);
        field.Host.Save($"/tmp/st/{name}.png");
    }

    [Fact]
    public void By_keys()
    {
        Open(Rows.ProductGroup.chandler_gear);
        Picture("gear");
        int had = Count(Rows.Content.ferry_sabre);
        Press(Key.DownArrow);
        Picture("gear2");
        Press(Key.Z, Key.RightArrow);
        Picture("count");
        Press(Key.Z);
        field!.Host.Step(5);
        Assert.Equal(had + 2, Count(Rows.Content.ferry_sabre));
        int money = Data.OwendGil;
        Assert.True(money < 1000);
        Press(Key.X, Key.DownArrow);
        Picture("sell0");
        Press(Key.Z);
        Picture("sell");
        Press(Key.Z, Key.Z);
        Picture("sold");
        Assert.True(Data.OwendGil > money);
        Press(Key.X, Key.DownArrow, Key.Z);
        Picture("wear");
        Press(Key.X, Key.X);
        field.Until(State.Player);
        Assert.Null(Scenes.Any<ShopScreen>());
    }
}
