using System.Input;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>A player whose pad is gone hears of it, and nothing happens to him meanwhile.</summary>
[Trait("Speed", "Slow")]
public sealed class PadLossTests
{
    const int pad = 4;

    static void Plug() => Input.Put(InputEvent.Found(new(pad, "pad", "", 0, 0, PadFamily.Other)));

    /// <param name="frames">From the first sign of the fight on.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void A_pad_lost_as_a_fight_begins_is_told_when_one_can_fight(int frames)
    {
        using var field = new PlayedField("####/#@.#/####");
        Plug();
        field.Host.Step(120); // until the tracker knows
        field.Host.Hold(PadAction.SwitchLeft, 2);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(2)!, true, 0, 0, 0);
        field.Host.Step(frames);
        Input.Put(InputEvent.Lost(pad));
        var manager = GamepadPopupManager.Instance!;
        field.Host.Until(() => PlayedBattle.Controller is { State: BattleController.BattleState.Play } && manager.IsShowing(), 10);
        field.Host.Step(60);
        Assert.Equal((true, 0), (manager.IsShowing(), Clock.Scale));
        Plug();
        field.Host.Until(() => !manager.IsShowing(), 1);
        field.Host.Step(2);
        Assert.Equal(1, Clock.Scale);
    }
}
