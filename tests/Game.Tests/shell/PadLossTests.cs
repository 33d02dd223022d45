using System.Input;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Endroll;
using Vorn.Management;
using Vorn.Scene;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>A player whose pad is gone hears of it, and nothing happens to him meanwhile.</summary>
[Trait("Speed", "Slow")]
public sealed class PadLossTests
{
    /// <param name="frames">From the first sign of the fight on.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(60)]
    public void A_pad_lost_as_a_fight_begins_is_told_until_it_is_back(int frames)
    {
        using var field = new PlayedField("####/#@.#/####");
        field.Host.Step(120); // until the tracker knows
        field.Host.Hold(PadAction.Up, 20);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(2)!, true, 0, 0, 0);
        field.Host.Step(frames);
        Input.Put(InputEvent.Lost(0));
        int told = 0;
        field.Host.Until(() => (told = GamepadPopupManager.Instance!.IsShowing() ? told + 1 : 0) > 90, 10);
        Assert.Equal(0, Clock.Scale);
        Assert.False(PlayedBattle.Controller.IsCovered); // it can be read
        field.Host.Tap(PadAction.StickL); // there is one again
        field.Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.Play }, 10);
        Assert.False(GamepadPopupManager.Instance!.IsShowing());
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>Whoever plays with his fingers is asked whether to go on with the pad that he has put in.</summary>
    [Fact]
    public void A_pad_that_was_put_in_and_pulled_out_again_is_asked_about_no_more()
    {
        using var field = new PlayedField(isTouch: true);
        var questions = GamepadPopupManager.Instance!;
        field.Host.Step(120); // until the tracker knows
        for (int i = 0; i < 2; i++)
        {
            field.Host.Tap(PadAction.StickL); // there is one
            field.Host.Until(questions.IsShowing, 3);
            Assert.Equal(0, Clock.Scale);
            Input.Put(InputEvent.Lost(0));
            field.Host.Step(2);
            Assert.Equal((1, false), (Clock.Scale, questions.IsShowing()));
        }
    }

    /// <summary>Pads switch themselves off when nobody touches them.</summary>
    [Fact]
    public void A_pad_that_falls_asleep_during_the_ending_is_told_on_the_last_page()
    {
        using var field = new PlayedField();
        field.Host.Step(120);
        field.Host.Hold(PadAction.Up, 20);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("ending", true, true);
        field.Host.Step(120);
        Input.Put(InputEvent.Lost(0));
        bool wasTold = false;
        void PlayUntil(Func<bool> test) => field.Host.Until(() => (wasTold |= GamepadPopupManager.Instance!.IsShowing()) || test(), 100);

        PlayUntil(() => GameStateTracker.Instance!.CurrentState == GameStates.Credits && EndRollClinet.Instance.IsPlaying());
        field.Host.Step(60);
        foreach (var key in (Key[])[Key.Z, Key.Space, Key.LeftArrow, Key.Z]) // away with them
        {
            field.Host.Tap(key);
            field.Host.Step(23);
        }
        PlayUntil(SaveWindowClient.Instance.IsOpen);
        Assert.False(wasTold);
        field.Host.Until(GamepadPopupManager.Instance!.IsShowing, 5);
    }
}
