using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>Whole fights by taps alone.</summary>
[Trait("Speed", "Slow")]
public sealed class TappedFightTests : IDisposable
{
    const int fightCommand = 1;
    PlayedBattle? fight;

    public void Dispose() => fight?.Dispose();

    void Begin(int monsters) => fight = new(monsters, [1, 2], party => party.ForEach(m => Data.TrainedParty.Raise(m, 9)), isTouch: true);

    void Tap(Node node)
    {
        var box = Box.Of(node);
        Tap(box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2)));
    }

    void Tap(Vector2 place)
    {
        fight!.Host.Click((int)place.X, (int)place.Y);
        fight.Host.Step(4);
    }

    /// <summary>Strikes whenever somebody can.</summary>
    void Fight()
    {
        for (int i = 0; i < 3600 && PlayedBattle.Controller.State == BattleState.Play; i++)
        {
            fight!.Host.Step();
            if (BattleUIManager.GetSelectedTarget() is null)
                continue;
            fight.Host.Step(20);
            var tile = Scenes
                .Any<BattleCommandSelectController>()!
                .Node.Gather<BattleCommandSelectContentController>()
                .Living()
                .FirstOrDefault(r => r.IsRunning && r.TargetCommand?.Id == fightCommand);
            if (tile is null)
                continue;
            Tap(tile.Node);
            var monster = PlayedBattle.Enemies.Last(e => !Vorn.Battle.BattleUtility.IsNotTargeting(e));
            var bounds = BattleCursorUtility.BoundsOf(monster);
            for (int tap = 0; tap < 2 && BattleUIManager.IsWaiting(); tap++)
                Tap(Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(bounds.X + bounds.Width / 2, bounds.Y + bounds.Height / 2))));
        }
    }

    [Fact]
    public void The_commands_lie_under_the_thumb_that_the_player_has_chosen()
    {
        Begin(1);
        static float Left(Component part) => Box.Of(part.Node).ToWindow(new(Box.Of(part.Node).Area.X, 0)).X;
        static bool AreRight() =>
            Left(Scenes.Any<BattleCommandSelectController>()!) > Left(Scenes.Any<BattlePlayerInfomationController>()!);
        Assert.True(AreRight());
        UserDataManager.Instance.Config.IsRightBattleCommand = false;
        fight!.Host.Step(2);
        Assert.False(AreRight());
        Fight();
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
    }

    [Fact]
    public void It_is_won_and_left()
    {
        Begin(1);
        Fight();
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
        for (int i = 0; i < 60 && PlayedBattle.Now != State.Player; i++)
        {
            Tap(new Vector2(160, 90));
            fight!.Pass(.4f);
        }
        Assert.Equal(State.Player, PlayedBattle.Now);
    }

    [Fact]
    public void It_is_lost_and_the_newest_page_goes_on()
    {
        Begin(1);
        PlayedBattle.Fell(PlayedBattle.Players);
        fight!.Until(BattleState.LoseResult);
        fight.Pass(3.1f);
        Tap(new Vector2(160, 90));
        fight.Until(BattleState.GameOverPopup, 8);
        Tap(Scenes.Any<CommonPopup>()!.Node.Gather<CommonCommand>().Living().ToList().FindLast(static c => c.Node.Active)!.Node); // "Yes" is on the right
        fight.Until(() => PlayedBattle.Now == State.Player, 12);
    }
}
