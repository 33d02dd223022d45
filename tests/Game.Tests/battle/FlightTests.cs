using Engine;
using Vorn.Defaine;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Who holds both keys runs, whoever is asked for a command just then.</summary>
[Trait("Speed", "Slow")]
public sealed class FlightTests
{
    /// <param name="isAiming">Time stands still while the player looks for a target, but not for whoever wants to get away.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Both_keys_lead_out_of_a_fight_although_a_command_is_waited_for(bool isAiming)
    {
        using var fight = new PlayedBattle(Vorn.Data.Master.Rows.MonsterParty.spills);
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        fight.Pass(.5f);
        if (isAiming)
            fight.Press(Key.Z);
        Assert.Equal(isAiming, BattleUIManager.IsWaiting());
        Input.Put(InputEvent.Press(Key.A));
        Input.Put(InputEvent.Press(Key.S));
        fight.Until(() => PlayedBattle.Controller.State != BattleState.Play, 40);
        Assert.All(PlayedBattle.Players, p => Assert.True(p.HasCondition(ConditionType.Escape)));
        Assert.All(PlayedBattle.Enemies, e => Assert.True(Skirmish.Of(e).CurrentHP > 0));
    }
}
