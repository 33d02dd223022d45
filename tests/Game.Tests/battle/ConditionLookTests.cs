/*
 * Plays real battles through PlayedBattle and compares what the figures show with the conditions
 * their units hold. A test adds rows to a unit's CurrentConditionList, waits with battle.Until for
 * the running battle to show them, takes the rows out and waits for the usual look. Players,
 * Enemies and Parts are static members of PlayedBattle, so they are read after the test has made
 * its battle. Where other acts would disturb the scene, SetNoActPlayer and SetNoActEnemy keep a
 * side from acting.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>What is seen of conditions in a real battle, and that nothing of it stays.</summary>
[Trait("Speed", "Slow")]
public sealed class ConditionLookTests
{
    /// <summary>
    /// The id of a condition row, fetched directly, whereas the other cases take the first row of a
    /// type.
    /// </summary>
    const int furious = 137;

    [Fact]
    public void Conditions_are_seen_until_they_end()
    {
        using var battle = new PlayedBattle(1, [1, 2, 3, 4]);
        var member = PlayedBattle.Players[1];
        var figure = (BattlePlayerEntity)member.BattleUnitDataInfo.BattleSpriteEntity!;
        float Skin(Prop value) => figure.characterSR.GetFloat(value);
        // Images are separate nodes beside the figure's own sprite, so they are counted among its
        // parent's children.
        int Images() => figure.characterSR.Node.Parent!.Children.ToArray().Count(c => c.Name == "image");
        int Signs() => figure.ConditionEffectEntityController!.GetEffectCount();
        var rows = member.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        // Measured before the first condition, to be compared with the shrunken figure of Child
        // and with the figure at the end.
        var usual = figure.characterSR.bounds;

        (Condition Row, Func<bool> IsSeen)[] cases =
        [
            (ConditionUtility.First(ConditionType.Sleep)!, () => Signs() == 1 && !member.IsActable()),
            (ConditionUtility.First(ConditionType.Mineralization)!, () => Skin("_StoneLine") == 1),
            (ConditionUtility.First(ConditionType.SlowlyMineralization)!, () => Skin("_StoneLine") is > 0 and < 1),
            (MasterManager.GetData<Condition>(furious)!, () => Skin("_EnableOverrideSkin") == 1),
            (ConditionUtility.First(ConditionType.Blink)!, () => Images() == 2),
            (ConditionUtility.First(ConditionType.Rivodido)!, () => figure.GetTotalMovePos().Y > 0),
            (ConditionUtility.First(ConditionType.Child)!, () => figure.characterSR.bounds.Y < usual.Y),
        ];
        // The cases run one after the other on the same member. Both kinds of stone use the same
        // skin value: the full one sets it to 1, the slow one has to be caught strictly between 0
        // and 1.
        foreach (var (row, isSeen) in cases)
        {
            rows.Add(row);
            battle.Until(isSeen, 15);
            rows.Clear();
            // Waits for the look and for the functions, as either may go first; a remainder would
            // spoil the next case.
            battle.Until(() => !isSeen() && member.BattleUnitDataInfo.BattleConditionFunction.Count == 0, 15);
            // Enemies are not held back in this test, so the member's HP is filled up after each
            // case to keep him from falling.
            member.BattleUnitDataInfo.Parameter.CurrentHP = int.MaxValue;
        }
        // Looks at all signs together once more, so that something an earlier case left behind, or
        // that came back later, is found too.
        Assert.Equal((0, 0, 0f, 0f, 0f), (Signs(), Images(), Skin("_StoneLine"), Skin("_EnableOverrideSkin"), figure.GetTotalMovePos().Y));
        Assert.Equal(usual, figure.characterSR.bounds);
    }

    [Fact]
    public void Whoever_has_a_house_is_inside_it_as_long_as_blows_pass_him_by()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_last_light, [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var crab = PlayedBattle.Enemies[0].BattleUnitDataInfo;
        var shape = crab.BattleSpriteEntity!.characterSR;
        var outside = shape.bounds;
        // For this monster Blink makes the figure lower instead of putting images beside it, which
        // the next two checks tell apart.
        crab.Parameter!.CurrentConditionList.Add(ConditionUtility.First(ConditionType.Blink)!);
        battle.Until(() => shape.bounds.Y < outside.Y, 15);
        Assert.DoesNotContain(shape.Node.Parent!.Children.ToArray(), static c => c.Name == "image");
        crab.Parameter.CurrentConditionList.Clear();
        // Demands exactly the first bounds, so nothing of the lower shape may remain.
        battle.Until(() => shape.bounds == outside, 15);
    }

    [Fact]
    public void What_an_egg_hides_comes_out()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.nest, [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var egg = PlayedBattle.Enemies[1];
        var shape = egg.BattleUnitDataInfo.BattleSpriteEntity!.characterSR;
        // The test gives no condition here: the monster brings Mysteregg itself, and the battle
        // needs some time to put it into effect.
        battle.Until(() => egg.HasCondition(ConditionType.Mysteregg));
        // Name and sprite are taken while it is still an egg; both must differ afterwards.
        var (name, hidden) = (egg.GetMesIdName(), shape.Sprite);
        // The predicate also acts: with each check it refills the players' HP, because the enemies
        // may strike during the up to 60 seconds until the egg opens.
        battle.Until(
            () =>
            {
                foreach (var member in PlayedBattle.Players)
                    member.BattleUnitDataInfo.Parameter!.CurrentHP = int.MaxValue; // they only watch
                return !egg.HasCondition(ConditionType.Mysteregg);
            },
            60
        );
        Assert.NotEqual(name, egg.GetMesIdName());
        Assert.NotEqual(hidden, shape.Sprite);
    }

    [Fact]
    public void An_egg_stays_one_whatever_else_befalls_it()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.nest, [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var egg = PlayedBattle.Enemies[1].BattleUnitDataInfo;
        var shape = egg.BattleSpriteEntity!.characterSR;
        // The one function is the egg's own. Waiting for it makes sure that the hidden sprite is
        // read, and that the counts of 2 and 1 below mean the added condition.
        battle.Until(() => egg.BattleConditionFunction.Count == 1);
        var hidden = shape.Sprite;
        foreach (var type in (ConditionType[])[ConditionType.Child, ConditionType.Frog])
        {
            var row = ConditionUtility.First(type)!;
            egg.Parameter!.CurrentConditionList.Add(row);
            battle.Until(() => egg.BattleConditionFunction.Count == 2);
            // Child leaves the egg's sprite alone, while Frog has to change it: for Frog the left
            // side is false, so the sprites must differ.
            Assert.Equal(type == ConditionType.Child, shape.Sprite == hidden);
            // Removes just this row; clearing the list would take the egg's own condition with it.
            egg.Parameter.CurrentConditionList.Remove(row);
            battle.Until(() => egg.BattleConditionFunction.Count == 1);
            Assert.Equal(hidden, shape.Sprite);
        }
    }

    /// <summary>A confused member stands apart from his row and looks the other way. The fight waits for whoever is on his way.</summary>
    [Theory]
    [InlineData(ConditionType.Sleep), InlineData(ConditionType.Paralysis), InlineData(ConditionType.Stop)]
    public void Whoever_was_held_in_confusion_finds_back_to_his_row(ConditionType hold)
    {
        using var battle = new PlayedBattle(1, [1, 2, 3, 4]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var member = PlayedBattle.Players[1];
        var figure = member.BattleUnitDataInfo.BattleSpriteEntity!.Node;
        var rows = member.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        var (confusion, held) = (ConditionUtility.First(ConditionType.Confusion)!, ConditionUtility.First(hold)!);
        // Gives the figures time to reach their places, as place and direction are read next and
        // serve as the measure for both rounds.
        battle.Pass(1);
        var (row, look) = (figure.Place.X, figure.Scale.X);

        // In the first round he is held while he still stands apart, and the confusion ends during
        // the hold. In the second the confusion ends first and the hold catches him three frames
        // later, on his way back.
        foreach (bool isOnHisWay in (bool[])[false, true])
        {
            rows.Add(confusion);
            // More than 20 to the left of his place and mirrored: only then has the confusion
            // moved him far enough for the way back to mean something.
            battle.Until(() => figure.Place.X < row - 20 && figure.Scale.X == -look);
            if (!isOnHisWay)
            {
                rows.Add(held);
                battle.Pass(.2f);
            }
            rows.Remove(confusion);
            battle.Host.Step(3);
            if (isOnHisWay)
                rows.Add(held);
            battle.Pass(.5f);
            rows.Clear();
            // The place may be off by less than half a unit, since he walks there; the direction
            // must be exactly as before.
            battle.Until(() => MathF.Abs(figure.Place.X - row) < .5f && figure.Scale.X == look, 10);
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_confused_monster_looks_at_its_own_side_also_when_somebody_herds_it(bool isConfusedFirst)
    {
        using var battle = new PlayedBattle(1, [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var monster = PlayedBattle.Enemies[0];
        var rows = monster.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        var figure = monster.BattleUnitDataInfo.BattleSpriteEntity!.characterSR.Node;
        // Names the controller before EnemyManipulate is added in either order.
        monster.SetManipulatedUnitData(PlayedBattle.Players[0]);
        ConditionType[] both = [ConditionType.Confusion, ConditionType.EnemyManipulate];
        foreach (var type in isConfusedFirst ? both : both.Reverse())
        {
            rows.Add(ConditionUtility.First(type)!);
            // Waits for each function before the next row is added, so that the two really take
            // effect in the order of the case.
            battle.Until(() => monster.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == type));
        }
        // The control ends while the confusion row stays. Its end must not turn the monster back,
        // so the scale is still negative.
        battle.Until(() => !monster.HasCondition(ConditionType.EnemyManipulate) && !monster.IsManipulate);
        Assert.True(figure.Scale.X < 0);
    }

    [Fact]
    public void Whoever_comes_to_himself_no_longer_stands_as_if_he_cast_something()
    {
        const int spell = 126;
        using var battle = new PlayedBattle(1, [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (member, friend, acts) = (PlayedBattle.Players[0], PlayedBattle.Players[1], PlayedBattle.Parts.BattleActExection);
        var figure = member.GetAnimStateController()!;
        // Enough HP for the enemy to outlast the spells; the maximum is raised as well, so that
        // the two agree.
        Skirmish.Of(PlayedBattle.Enemies[0]).CurrentHP = Skirmish.Of(PlayedBattle.Enemies[0]).BaseMaxHp = 9000;
        BattleUtility.AddCondition(member, ConditionType.Confusion);
        battle.Until(() => figure.IsConfusion() && figure.GetStandingState() == StandingState.Idle);
        // The friend's act is handed in first, so it is on stage while the member's own is still
        // waiting. Both get MP for the spell.
        foreach (var unit in (BattleUnitData[])[friend, member])
        {
            Skirmish.Of(unit).CurrentMP = Skirmish.Of(unit).BaseMaxMp = 99;
            PlayedBattle.Parts.BattleProgress.SetActData(
                new(unit, [PlayedBattle.Enemies[0]], null, [MasterManager.GetData<Ability>(spell)!], BattleActData.ActType.Normal)
            );
        }
        // This is the moment the test needs: the friend is acting and the member's act is queued
        // but not begun. The confusion is taken from him right then.
        battle.Until(() => acts.IsStagingByUnit(friend) && acts.IsStackActNormal(member));
        BattleUtility.RemoveAllConditions(member, ConditionType.Confusion);
        battle.Until(() => !acts.GetStatingAct() && !figure.IsConfusion(), 20);
        battle.Pass(1);
        // Read one second after the last act, when a pose left over from casting would still be
        // seen.
        Assert.Equal(SpriteEntityState.Default, figure.GetAnimator().GetState());
    }

    [Theory]
    [InlineData(ConditionType.Sleep), InlineData(ConditionType.Paralysis), InlineData(ConditionType.Stop)]
    public void Whoever_was_pulled_forward_while_he_was_held_goes_there_as_soon_as_he_can(ConditionType hold)
    {
        using var battle = new PlayedBattle(1, [1, 2, 3, 4]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var member = PlayedBattle.Players[1];
        var figure = member.BattleUnitDataInfo.BattleSpriteEntity!.Node;
        var rows = member.BattleUnitDataInfo.Parameter!.CurrentConditionList;
        // Where the member stands in the given row, reckoned from his index in the party.
        float Row(CorpsId row) => BattleUtility.GetPositionPlayer(row, member.corpsIndex).X;
        void Send(CorpsId row) // as whoever pulls does
        {
            member.corps!.Id = row;
            member.SetStandingState(row == CorpsId.Front ? StandingState.CorpsFront : StandingState.CorpsBack);
        }
        // Starts him from the back whichever row he had, and waits until he has arrived, so that
        // the later move to the front is a real one.
        Send(CorpsId.Back);
        battle.Until(() => figure.Place.X == Row(CorpsId.Back));
        rows.Add(ConditionUtility.First(hold)!);
        // The order to go forward must reach him when his figure has already stopped; sent
        // earlier, he might simply walk.
        battle.Until(() => member.GetAnimStateController()!.isStop);
        Send(CorpsId.Front);
        battle.Pass(.5f);
        rows.Clear();
        // Nobody sends him again after the hold ends, so he has to remember where he was ordered
        // to go.
        battle.Until(() => MathF.Abs(figure.Place.X - Row(CorpsId.Front)) < .5f, 10);
    }

    [Fact]
    public void Numbers_over_one_figure_are_read_one_after_the_other()
    {
        using var battle = new PlayedBattle(1, [1, 2]);
        // Both numbers are made without a frame between them, so they compete for the same place.
        // The second has to exist already but stay inactive.
        var (first, second) = (Show(35), Show(12));
        Assert.Equal((true, false), (first.Node.Active, second.Node.Active));
        // Live gives null once the entity is gone; the second number may show only then.
        battle.Until(() => first.Live() is null && second.Live()?.Node.Active == true);
        battle.Until(() => second.Live() is null);
        static ViewDamageEntity Show(int damage) => BattleUtility.CreateDamageView(PlayedBattle.Enemies[0], damage, false, false)!;
    }
}
