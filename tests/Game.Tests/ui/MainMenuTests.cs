using Engine;
using Engine.Tests;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The main menu as the player has it: from the field and back.</summary>
[Trait("Speed", "Slow")]
public sealed class MainMenuTests : IDisposable
{
    PlayedField field = null!;

    public MainMenuTests() => PlayedField.Size = (1280, 720);

    void Begin(bool isTouch = false) => field = PlayedField.On("saltmouth", 1, () => Choose(isTouch));

    public void Dispose()
    {
        Choose(isTouch: false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static void Choose(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    static MainMenuScreen Menu => MenuManager.Instance.Screen!;

    void OpenMenu()
    {
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);
        field.Host.Step(60);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field.Host.Tap(key);
    }

    /// <summary>Who stands where; small letters in the back row.</summary>
    static string Order =>
        string.Concat(
            UserDataManager.Instance.corpsList.Select(
                (c, i) =>
                    UserDataManager.Instance.GetMemberData(i)?.Name[..1] is not { } name ? "-"
                    : c.Id == CorpsId.Back ? name.ToLowerInvariant()
                    : name
            )
        );

    [Fact]
    public void The_party_is_put_in_order()
    {
        Begin();
        OpenMenu();
        field.Host.Save("/tmp/menu1.png");
        Press(Key.RightArrow); // the order, from anywhere in the list
        Assert.Equal("IBO-", Order);
        Press(Key.RightArrow, Key.DownArrow);
        Assert.Equal("iBO-", Order);
        Press(Key.S); // the next one walks in front
        field.Host.Save("/tmp/menu2.png");
        Press(Key.Z, Key.DownArrow);
        field.Host.Step(10);
        field.Host.Save("/tmp/menu3.png");
        Press(Key.Z);
        field.Host.Step(6);
        field.Host.Save("/tmp/menu4.png");
        field.Host.Step(30);
        Assert.Equal("iOB-", Order);
        Press(Key.Z, Key.Z); // the same place twice
        Assert.Equal("iOb-", Order);
        Press(Key.Z, Key.UpArrow, Key.X);
        Assert.Equal(1, Menu.Step);
        field.Host.Save("/tmp/menu5.png");
        Press(Key.X, Key.X);
        field.Until(State.Player);
        Assert.Equal(2, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
    }

    void Tap(string name, int index = 0)
    {
        var node = Menu.Node.Parent!.Gather<HitArea>().Living().Where(h => IsIn(h.Node, name) && h.Node.IsShown).ToList()[index].Node;
        var place = node.Box!.ToWindow(default);
        field.Host.Click(place.X, place.Y);
        field.Host.Step(2);
    }

    static bool IsIn(Node node, string list)
    {
        for (var up = node; up != null; up = up.Parent!)
            if (up.Name == list)
                return true;
        return false;
    }

    [Fact]
    public void Fingers()
    {
        Begin(isTouch: true);
        field.Host.Save("/tmp/touch0.png");
        field.Host.Click(1280 - 90, 720 - 50);
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);
        field.Host.Step(60);
        field.Host.Save("/tmp/touch1.png");
        Tap("commandList", 5);
        Tap("memberList", 1);
        field.Host.Save("/tmp/touch2.png");
        Tap("bar");
        Tap("commandList", 6);
        field.Host.Save("/tmp/touch3.png");
        Tap("memberList", 1);
        field.Host.Save("/tmp/touch4.png");
    }

    [Fact]
    public void Status()
    {
        Begin();
        OpenMenu();
        for (int i = 0; i < 5; i++)
            Press(Key.DownArrow);
        Press(Key.Z, Key.Z);
        field.Host.Save("/tmp/menu6.png");
        Press(Key.S);
        field.Host.Save("/tmp/menu7.png");
        Press(Key.Return);
        field.Until(State.Player);
    }
}
