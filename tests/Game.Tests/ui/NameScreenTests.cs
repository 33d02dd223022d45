using Engine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The Name Desk in the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class NameScreenTests
{
    [Fact]
    public void A_member_gets_another_name_and_the_old_one_back()
    {
        PlayedField.Size = (1280, 720);
        using var field = new PlayedField();
        PlayedField.Size = (320, 180);
        var host = field.Host;
        string Name() => UserDataManager.Instance.GetMemberData(1)!.Name;
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                host.Tap(key);
                host.Step(3);
            }
        }
        string before = Name();
        Scenes.Any<Vorn.Scene.MainGame>()!.ChangeState(State.ChangeName);
        ChangeNameUIManager.Instance.Open();
        host.Until(() => Scenes.Any<NameScreen>() is { IsOpen: true }, 3);
        host.Step(5);
        Press(Key.RightArrow);
        Press(Key.Z);
        host.Type("Zacharias the Old");
        host.Step(3);
        Press(Key.Return);
        Press(Key.Z);
        Assert.Equal("Zacharias th", Name());
        Press(Key.Backspace);
        Assert.Equal(before, Name());
        Press(Key.X);
        Assert.False(ChangeNameUIManager.Instance.IsOpen);
    }
}
