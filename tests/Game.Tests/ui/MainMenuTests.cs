using Engine;
using Engine.Tests;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The main menu as the player has it: from the field and back.</summary>
[Trait("Speed", "Slow")]
public sealed class MainMenuTests : IDisposable
{
    PlayedField field;

    public MainMenuTests()
    {
        PlayedField.Size = (1280, 720);
        field = new();
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static MainMenuScreen Menu => Scenes.Any<MainMenuScreen>()!;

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
        OpenMenu();
        field.Host.Save("/tmp/menu1.png");
        Press(Key.RightArrow); // the order, from anywhere in the list
        Assert.Equal("IBOT", Order);
        Press(Key.RightArrow, Key.DownArrow);
        Assert.Equal("iBOT", Order);
        Press(Key.S); // the next one walks in front
        field.Host.Save("/tmp/menu2.png");
        Press(Key.Z, Key.DownArrow);
        field.Host.Step(10);
        field.Host.Save("/tmp/menu3.png");
        Press(Key.Z);
        field.Host.Step(6);
        field.Host.Save("/tmp/menu4.png");
        field.Host.Step(30);
        Assert.Equal("iOBT", Order);
        Press(Key.Z, Key.Z); // the same place twice
        Assert.Equal("iObT", Order);
        Press(Key.Z, Key.UpArrow, Key.X);
        Assert.Equal(1, Menu.Step);
        field.Host.Save("/tmp/menu5.png");
        Press(Key.X, Key.X);
        field.Until(State.Player);
        Assert.Equal(2, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
    }

    [Fact]
    public void Status()
    {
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
