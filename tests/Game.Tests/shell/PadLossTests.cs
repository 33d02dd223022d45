using System.Input;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Scene;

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
        field.Host.Tap(PadAction.StickL); // there is one again
        field.Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.Play }, 10);
        Assert.False(GamepadPopupManager.Instance!.IsShowing());
        Assert.Equal(1, Clock.Scale);
    }
}
