/*
 * Checks when the gauges of a fight run and when they stand still while the player is choosing.
 * The test fills one member's gauge to bring up his commands, then measures with Gain after each
 * key whether time has passed.
 */
using Engine;
using Vorn.Battle;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>A fight that waits for the player does so where he looks for something, not over a member's commands.</summary>
[Trait("Speed", "Slow")]
public sealed class WaitingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each gets its own fight, and Dispose closes it.
    /// </summary>
    readonly PlayedBattle fight = new(Vorn.Data.Master.Rows.MonsterParty.spills, [1, 2, 3, 4]);

    public void Dispose() => fight.Dispose();

    static BattleProgressATB Progress => (BattleProgressATB)PlayedBattle.Parts.BattleProgress;

    /// <summary>
    /// Adds up the gauges of all units before and after .3 seconds. A positive result means that
    /// time runs, exactly 0 that it stands. A unit that spends its gauge in between would lower the
    /// sum.
    /// </summary>
    float Gain()
    {
        float before = Sum();
        fight.Pass(.3f);
        return Sum() - before;

        static float Sum() => PlayedBattle.Parts.GetUnits().Sum(Progress.GetAtbGaugeByUnitData);
    }

    [Fact]
    public void Time_goes_on_over_the_commands_so_that_a_friend_can_be_waited_for()
    {
        // One full gauge decides who is asked first; the others start at 50 and so have room to
        // rise.
        foreach (var member in PlayedBattle.Players)
            Progress.ChangeATBGaugeByUnitData(member, member == PlayedBattle.Players[0] ? BattleProgressATB.MaxATBGauge : 50);
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 10);
        var first = BattleUIManager.GetSelectedTarget()!;
        Assert.True(Gain() > 0);
        fight.Press(Key.Z);
        // Z leads on from the commands, where time must stand still; X leads back and it runs
        // again.
        Assert.Equal(0, Gain());
        fight.Press(Key.X);
        Assert.True(Gain() > 0);

        // W can pass to somebody else once a second member is ready, hence the wait.
        fight.Until(() => PlayedBattle.Players.Count(Progress.IsActSelectCheck) > 1, 10);
        fight.Press(Key.W);
        Assert.NotNull(BattleUIManager.GetSelectedTarget());
        Assert.NotSame(first, BattleUIManager.GetSelectedTarget());
    }
}
