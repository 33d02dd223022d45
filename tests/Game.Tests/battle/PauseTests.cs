using Engine;
using Vorn.Battle;
using Vorn.UI;
using static Vorn.Battle.BattleController;

namespace Game.Tests.Battle;

[Trait("Speed", "Slow")]
public sealed class PauseTests
{
    /// <summary>While a boss comes there are no menus, and whoever hurried through the talk before still presses the key.</summary>
    [Fact]
    public void Nothing_stands_still_before_the_pause_can_be_seen()
    {
        using var fight = new PlayedBattle(44, until: BattleState.InBattle);
        fight.Host.Tap(Key.Space);
        fight.Until(BattleState.Play, 10);
        fight.Host.Until(() => BattleUIManager.GetSelectedTarget() != null, 10);
        fight.Host.Tap(Key.Space);
        fight.Host.Step(2);
        Assert.True(BattleUIManager.IsPause());
    }
}
