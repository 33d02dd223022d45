/*
 * Opens the windows that scenes use, a defeat popup, the save window and a choice of answers, and
 * checks that they can be seen and answered. Each test starts on a small field already switched to
 * State.Event. The static PlayedField.Size is set before the field is built and put back by
 * Dispose.
 */
using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.Message;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>What scenes open can be seen and answered, however they left the screen.</summary>
[Trait("Speed", "Slow")]
public sealed class SceneWindowTests : IDisposable
{
    readonly PlayedField field;

    public SceneWindowTests()
    {
        PlayedField.Size = (1280, 720);
        field = new("@..");
        Scenes.Any<Scene.MainGame>()!.ChangeState(State.Event);
        field.Host.Step(2);
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    void Press(params Key[] keys)
    {
        // Ten frames after each tap let a window react before the next key comes.
        foreach (var key in keys)
        {
            field.Host.Tap(key);
            field.Host.Step(10);
        }
    }

    [Fact]
    public void A_defeat_told_in_the_dark_is_answered()
    {
        // The screen is dark before the popup opens, so opening it has to bring the light back.
        FadeManager.Instance!.FadeOut(0);
        field.Host.Step(2);
        FieldGameOverPopupClient.Instance.Open();
        field.Host.Until(() => FadeManager.Instance.IsStateFadeIn(), 5);
        field.Host.Step(30);
        Press(Key.Z); // once more, from the last page
        field.Host.Until(() => PlayedField.Now != State.Event, 20);
    }

    [Fact]
    public void The_log_shows_its_pages_after_a_last_one_was_declined()
    {
        var client = SaveWindowClient.Instance;
        client.Open(true);
        field.Host.Step(30);
        // Declining leaves the window without shown pages, and the second opening must show some
        // again.
        Press(Key.X, Key.LeftArrow, Key.Z); // no page; yes, without one
        Assert.False(client.IsOpen());
        client.Open(false);
        field.Host.Step(30);
        Assert.Contains(Scenes.Any<UI.Save.LastPageScreen>()!.Node.Gather<SaveContentController>().Living(), r => r.Node.IsShown);
    }

    [Fact]
    public void A_long_answer_stays_on_the_screen()
    {
        MessageChoiceWindowManager.Instance!.Play(["Yes", "I would rather hear the whole story of the ferry board first"]);
        field.Host.Step(30);
        var answers = Scenes.Any<MessageMultipleController>()!.Node.Box!;
        // The right edge is turned into window coordinates and compared with the width of 1280 set
        // in the constructor.
        Assert.InRange(answers.ToWindow(new(answers.Area.Right, 0)).X, 0, 1280);
    }
}
