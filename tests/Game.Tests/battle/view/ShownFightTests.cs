/*
 * Runs whole battles and checks what the figures show while acts are staged. A test usually makes
 * a PlayedBattle, prepares health, magic points or conditions, hands an act to BattleProgress and
 * steps until a state is reached. Players, enemies and parts are reached through static members of
 * PlayedBattle, so the battle has to be made before they are read. Some tests forbid both sides to
 * act by themselves, so that only the given act is seen.
 */
using System.Numerics;
using Engine;
using Serial;
using Serial.Template.Management;
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Camera;

namespace Game.Tests.Battle;

/// <summary>What is seen of those who fight while their acts are staged.</summary>
[Trait("Speed", "Slow")]
public sealed class ShownFightTests
{
    /// <summary>
    /// Only for units that already have a figure in the battle, since the result is not checked for
    /// null.
    /// </summary>
    static BattleSpriteEntity FigureOf(BattleUnitData unit) => unit.BattleUnitDataInfo.BattleSpriteEntity!;

    /// <summary>
    /// Adding the condition is followed at once by the controller's check for added conditions, so
    /// that tests need not remember the second call.
    /// </summary>
    static void Give(BattleUnitData unit, ConditionType type)
    {
        BattleUtility.AddCondition(unit, type);
        PlayedBattle.Parts.BattleConditionController.CheckAddCondition();
    }

    /// <summary>He sways all the while, and lands over his own feet.</summary>
    [Fact]
    public void Who_jumps_from_stilts_comes_back_to_his_shadow()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var (member, monster) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        // Maximum and current health are both raised, so the monster outlives the blow and any
        // value below 9000 tells that it has been hit.
        Skirmish.Of(monster).BaseMaxHp = 9000;
        Skirmish.Of(monster).CurrentHP = 9000;
        Give(member, ConditionType.Rivodido);
        battle.Pass(1);
        PlayedBattle.Parts.BattleProgress.SetActData(
            new(
                member,
                [monster],
                null,
                [MasterManager.GetData<Ability>(Rows.Ability.drop_in)!],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.SingleEnemy
            )
        );
        // Damage marks the moment of the hit. The pass after it leaves him time to come back
        // before his place is looked at.
        battle.Until(() => Skirmish.Of(monster).CurrentHP < 9000, 30);
        battle.Pass(3);
        // The place is relative to the figure's own node, so zero means that he is exactly over it
        // again.
        Assert.Equal((Vector3.Zero, true), (FigureOf(member).characterSR.Node.Place, FigureOf(member).shadow!.Node.Active));
    }

    [Fact]
    public void Who_covers_somebody_from_stilts_comes_back_over_his_own_feet()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (guard, covered) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        var figure = FigureOf(guard);
        // Remembered before the condition is given, so it is his place without stilts.
        var home = figure.Node.Place;
        // With 1 health left the covered member is one whom ProtectDying applies to.
        Skirmish.Of(covered).CurrentHP = 1;
        Give(guard, ConditionType.ProtectDying);
        Give(guard, ConditionType.Rivodido);
        battle.Pass(1);
        PlayedBattle.Parts.BattleProgress.SetActData(
            new(
                PlayedBattle.Enemies[0],
                [covered],
                null,
                [MasterManager.GetData<Ability>(Rows.Ability.blow)!],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.SingleMember
            )
        );
        // He has to be seen covering first. The next wait would otherwise be over before he had
        // begun, because he is not in Protect then either.
        battle.Until(() => figure.GetAnimator().GetState() == SpriteEntityState.Protect, 10);
        battle.Until(() => figure.GetAnimator().GetState() != SpriteEntityState.Protect && BattleUtility.IsStagingEnd(), 10);
        // The stilts are taken away before comparing, since home was measured without them.
        BattleUtility.RemoveAllConditions(guard, ConditionType.Rivodido);
        battle.Pass(3);
        Assert.Equal(home.X, figure.Node.Place.X, .1f);
        Assert.Equal(home.Y, figure.Node.Place.Y, .1f);
    }

    /// <summary>The wave takes it along while it is still to be seen.</summary>
    [Fact]
    public void A_monster_that_is_cast_off_drifts_away()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (member, monster) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        (Skirmish.Of(member).BaseMaxMp, Skirmish.Of(member).CurrentMP, Skirmish.Of(member).BaseLevel) = (900, 900, 60);
        var figure = FigureOf(monster);
        var sizes = new HashSet<float>();
        // Gives up after 3600 steps. An attempt starts at step 0, 600, 1200 and so on up to 3000,
        // which makes at most six, and the loop ends as soon as the monster is no longer shown.
        for (int i = 0; i < 60 * 60 && figure.characterSR.Node.IsShown; i++)
        {
            if (i % 600 == 0) // it may miss
                PlayedBattle.Parts.BattleProgress.SetActData(
                    new(
                        member,
                        [monster],
                        null,
                        [MasterManager.GetData<Ability>(Rows.Ability.cast_off)!],
                        BattleActData.ActType.Normal,
                        BattleActData.TargetType.SingleEnemy
                    )
                );
            battle.Host.Step();
            // Collects each distinct width after every step, up to the one in which the figure
            // disappears.
            sizes.Add(figure.Node.Scale.X);
        }
        // More than ten widths show that it shrank gradually and did not vanish in one jump, and
        // the 0 shows that it shrank completely.
        Assert.True(sizes.Count > 10 && sizes.Min() == 0, $"{sizes.Count} sizes");
    }

    [Fact]
    public void Some_blows_hide_the_signs_over_a_member_and_nothing_else_of_him()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var figure = (BattlePlayerEntity)FigureOf(PlayedBattle.Players[0]);
        Give(PlayedBattle.Players[0], ConditionType.Poison);
        // The sign has to exist first, because the loop below reads entry 0 of the list.
        battle.Until(() => figure.ConditionEffectEntityController!.GetEffectCount() == 1);
        // Hides first and shows again afterwards, so both directions are checked. The figure
        // itself must stay visible in both cases.
        foreach (bool isShown in (bool[])[false, true])
        {
            figure.UseConditionEffect(isShown);
            Assert.Equal(
                (isShown, true),
                (figure.ConditionEffectEntityController!.ConditionEffectList[0]!.Node.IsShown, figure.characterSR.Node.IsShown)
            );
        }
    }

    /// <summary>A title whose fights go in rounds.</summary>
    sealed class Rounds : SystemConfigDataBase;

    [Fact]
    public void The_number_of_hits_goes_when_the_damage_is_told()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var (member, monster) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        // Replaces the provider after the battle has been set up, so the configuration counts only
        // for the calls that follow.
        ProviderManager.Instance.SetupProvider(new Rounds());
        var hits = new CalcResult();
        hits.SetStatus(12, HitType.Hit, 3);
        var blow = new BattleFunction4();
        blow.Init(
            BattleProvider.CreateFightActData(member, monster, BattleActData.ActType.Normal),
            new([KeyValuePair.Create<BattleUnitData, ICalcResult>(monster, hits)]),
            []
        );
        blow.HitCount();
        // The node is fetched while the count still exists. There is no step after HitCount, so it
        // has to create the entity at once.
        var count = Scenes.Any<HitCountEntity>()!.Node;
        blow.DestoryHitCount();
        battle.Pass(.1f);
        Assert.True(count.IsGone);
    }

    [Theory]
    [InlineData(Rows.Ability.fight), InlineData(Rows.Ability.blow)]
    public void A_monster_leans_into_its_blow(int blow)
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        var (member, monster) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        // The monster is the one who acts here and the member is the target.
        var act = BattleProvider.CreateFightActData(monster, member, BattleActData.ActType.Normal);
        // Swaps in the ability of the current case and leaves the rest of the act as the provider
        // made it.
        act.abilityList = [MasterManager.GetData<Ability>(blow)!];
        PlayedBattle.Parts.BattleProgress.SetActData(act);
        // Holds the mesh and not its points, so the condition below reads the points anew each
        // time it is asked.
        var points = FigureOf(monster).characterSR.MeshRenderer.Mesh!;
        // The lean is the distance in X between the last point and the second one, and must reach
        // 3. Nothing is asserted afterwards, so the test rests on Until failing when its limit
        // runs out.
        battle.Until(() => points.Points[^1].X - points.Points[1].X >= 3, 10);
    }

    /// <summary>The left-handed strike with the right hand last.</summary>
    [Fact]
    public void Whoever_hardly_stands_any_more_kneels_again_after_two_blows()
    {
        const int odile = 3;
        using var battle = new PlayedBattle(1, members: [odile], prepare: party =>
        {
            new OwnedCharacterClient().AddAbility(party[0].Id, Rows.Ability.one_each);
            // Each hand gets an owned item of its own, made anew in each turn of the loop.
            foreach (var hand in (EquipSlotType[])[EquipSlotType.Slot1, EquipSlotType.Slot2])
                party[0].SetEquip(hand, new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(Rows.Content.gut_knife)!, 1)!);
            // With 1 health left he kneels, which is the state the test starts from and expects
            // again at the end.
            party[0].Parameter.CurrentHP = 1;
        });
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (monster, figure) = (PlayedBattle.Enemies[0], PlayedBattle.Players[0].GetAnimStateController()!.GetAnimator());
        // Keeps the monster alive through both blows.
        Skirmish.Of(monster).CurrentHP = Skirmish.Of(monster).BaseMaxHp = 9000;
        battle.Until(() => figure.GetState() == SpriteEntityState.Dying);
        new BattlePlayController().ActDecisionDelegate(
            BattleProvider.CreateFightActData(PlayedBattle.Players[0], monster, BattleActData.ActType.Normal)
        );
        // The right hand strikes last. Without this wait the next one could be satisfied by the
        // kneeling from before the attack.
        battle.Until(() => figure.GetState() == SpriteEntityState.RightAttack);
        battle.Until(() => figure.GetState() == SpriteEntityState.Dying, 10);
    }

    /// <summary>Each stone finds its own target.</summary>
    [Fact]
    public void Whoever_was_struck_from_the_sky_breathes_again()
    {
        using var battle = new PlayedBattle(8, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        foreach (var monster in PlayedBattle.Enemies)
        {
            Skirmish.Of(monster).CurrentHP = Skirmish.Of(monster).BaseMaxHp = 9000;
            // Puts every monster into a state other than its ease, so the last check fails if the
            // act does not lead it back.
            monster.SetReactionDamageType(ReactionDamageState.Swing); // as a blow has left it
        }
        Skirmish.Of(PlayedBattle.Players[0]).CurrentMP = Skirmish.Of(PlayedBattle.Players[0]).BaseMaxMp = 900;
        PlayedBattle.Parts.BattleProgress.SetActData(
            new(
                PlayedBattle.Players[0],
                PlayedBattle.Enemies,
                null,
                [MasterManager.GetData<Ability>(Rows.Ability.four_anchors)!],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.RandomEnemy
            )
        );
        // Targets are random, so the test only asks that more than one of the monsters has lost
        // health.
        battle.Until(() => PlayedBattle.Enemies.Count(m => Skirmish.Of(m).CurrentHP < 9000) > 1, 30);
        // The hits land while the act is still being staged, so the poses are judged only after it
        // is over.
        battle.Until(() => !PlayedBattle.Parts.BattleActExection.GetStatingAct(), 30);
        // Asks it of all monsters, including those that no stone has struck.
        Assert.All(PlayedBattle.Enemies, m => Assert.True(m.GetAnimStateController()!.IsAtEase));
    }

    [Fact]
    public void Clips_of_figures_can_shake_the_picture()
    {
        using var battle = new PlayedBattle(2, members: [1]);
        // The clip hangs below the figure of an enemy, as the event has to work from within a
        // figure's tree.
        var clip = new Node("clip", FigureOf(PlayedBattle.Enemies[0]).Node);
        clip.Add<AnimationEvent>();
        // The enum value is written into the clip's text as a number, so the test follows if the
        // enum is renumbered.
        clip.Add<Animator>().Controller = new("clip.anim", $"roars 1 .1>Shaker({(int)Shaker.Type.EntireHigh},.03)");
        var moved = false;
        // The flag is only ever set, so one moment with an offset is enough, even if the picture
        // is at rest again when the wait looks.
        Shaker.Instance!.CameraOffsetCallback += (x, y) => moved |= x != 0 || y != 0;
        battle.Until(() => moved, 2);
    }

    [Fact]
    public void An_effect_that_hides_somebody_stops_his_recovery_too()
    {
        using var battle = new PlayedBattle(2, members: [1]);
        var member = PlayedBattle.Players[0];
        Give(member, ConditionType.Regeneration);
        // Hides first and then shows again, so the test sees the recovery stop and also go on.
        foreach (bool isHidden in (bool[])[true, false])
        {
            // The two flags are always opposites here, and the effect on the condition is read
            // directly afterwards, without a step.
            new EffectReactionAction().SetConditionEffectView(FigureOf(member).characterSR, !isHidden, isHidden);
            Assert.Equal(isHidden, Sickbed.Function<RegenerationConditionFunction>(member).isTimeStop);
        }
    }
}
