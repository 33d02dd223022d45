/*
 * Puts one hand-made act on the stage of a PlayedBattle and watches what its key does to the
 * figures or to the list of enemies. Do keeps both sides from acting by themselves and hands the
 * act to the play controller. The test then lets the fight run with Pass or Until and looks at the
 * scene through PlayedBattle's static members.
 */
using System.Numerics;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Game.Tests.Battle;

/// <summary>Keys that reckon nothing: what they do is seen on the stage.</summary>
[Trait("Speed", "Slow")]
public sealed class StagedKeyTests : IDisposable
{
    const int twoTings = 1;

    readonly PlayedBattle battle = new(twoTings, members: [1, 2]);

    public void Dispose() => battle.Dispose();

    static BattleEnemyData Ting => PlayedBattle.Enemies[0];

    static BattleSpriteEntity Figure(BattleUnitData unit) => unit.BattleUnitDataInfo.BattleSpriteEntity!;

    void Do(string key, int a = 0, int b = 0)
    {
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var act = new Ability
        {
            Id = 9000,
            TypeId = (int)AbilityType.EnemyMagic,
            SystemId = (int)AbilitySystemType.Intercept,
            RengeId = (int)AbilityRangeType.SingleEnemy,
            BattleFunctionGroupId = Rows.FunctionGroup.hit,
            ProcessProg = key,
            DataA = a,
            DataB = b,
        };
        // The first player is the target whatever the key does, even where it concerns somebody
        // else, such as the fallen second one.
        new BattlePlayController().ActDecisionDelegate(new(Ting, [PlayedBattle.Players[0]], null, [act], BattleActData.ActType.Normal));
    }

    [Fact]
    public void A_monster_turns_round()
    {
        Vector3 Size() => Figure(Ting).characterSR.Node.Scale;
        var before = Size();
        Do("UN_REVERSE");
        battle.Until(() => Size() == before with { X = -before.X });
        // Goes on for a while, so that a figure which turns back afterwards fails the test.
        battle.Pass(4);
        Assert.Equal(-before.X, Size().X);
    }

    [Fact]
    public void The_fallen_are_dragged_away()
    {
        var (standing, fallen) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        static float Way(BattleUnitData unit) => Figure(unit).GetMovePos(MovePostionType.Event).X;
        Do("DREVAN", 60, 2);
        battle.Pass(4);
        // Nobody has fallen yet: the act has to end by itself and leave the stage free.
        Assert.True(PlayedBattle.Parts.BattleActExection.IsEmptyActStack() && !PlayedBattle.Parts.BattleActExection.GetStatingAct());
        PlayedBattle.Fell([fallen]);
        battle.Pass(1);
        Do("DREVAN", 60, 2);
        battle.Until(() => Way(fallen) < 0, 10);
        battle.Pass(1);
        // With 60 and 2 the way is 60 long and takes two units of time. After about one it is near
        // -30, give or take 3, and after two more it rests at -60.
        Assert.InRange(Way(fallen), -33, -27);
        battle.Pass(2);
        Assert.Equal((-60, 0), (Way(fallen), Way(standing)));
    }

    [Fact]
    public void A_garden_grows()
    {
        Do("WYVERN_GRASS");
        battle.Until(() => PlayedBattle.Enemies.Length > 4, 10);
        battle.Until(() => !PlayedBattle.Parts.BattleActExection.GetStatingAct(), 10);
        // Only these five ids are compared, sorted by UniqueId, so other enemies don't matter
        // here.
        Assert.Equal(
            [
                (2, Rows.Monster.doormoss),
                (3, Rows.Monster.kettlewort),
                (6, Rows.Monster.washvine),
                (8, Rows.Monster.beanpole),
                (9, Rows.Monster.pianoak),
            ],
            PlayedBattle
                .Enemies.Select(static e => (e.UniqueId, e.MonsterMaster!.Id))
                .Where(static e => e.UniqueId is 2 or 3 or 6 or 8 or 9)
                .Order()
        );
        Assert.All(PlayedBattle.Enemies, e => Assert.True(Figure(e).Node.Active));
    }
}
