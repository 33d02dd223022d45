using Engine;
using Engine.Tests;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The main menu as the player has it: from the field and back.</summary>
[Trait("Speed", "Slow")]
public sealed class MainMenuTests : IDisposable
{
    readonly PlayedField field;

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

    [Fact]
    public void Opens_on_the_field_and_closes()
    {
        OpenMenu();
        field.Host.Save("/tmp/menu1.png");
        Press(Key.Z);
        field.Host.Save("/tmp/menu2.png");
        Press(Key.DownArrow, Key.Z);
        field.Host.Save("/tmp/menu3.png");
        Press(Key.X, Key.X);
        field.Host.Save("/tmp/menu4.png");
        Press(Key.X);
        field.Until(State.Player);
        field.Host.Save("/tmp/menu5.png");
    }
}
