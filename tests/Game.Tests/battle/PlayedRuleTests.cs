/*
 * Checks rules of battle that need a running fight: summons, counters, extra blows, conditions,
 * items, herding, and where things stand on the screen. Most tests set the stage by hand, with
 * Strengthen for known HP, Give for conditions and the NoAct switches to silence a side, and then
 * push one act in through BattlePlayController or the executor. They let game time pass and read
 * the act log, HP or conditions. Herd is the shared opening of the tests on driven monsters and
 * leaves the target choice open.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>Rules that only show in a whole fight.</summary>
[Trait("Speed", "Slow")]
public sealed class PlayedRuleTests
{
    const int hareAndMoss = 7,
        twoTings = 1;

    /// <summary>
    /// Gives both sides the same current and highest HP, so that nobody falls too early and any
    /// loss shows against a known number.
    /// </summary>
    static void Strengthen(int health)
    {
        foreach (var unit in PlayedBattle.Parts.GetUnits())
            (Skirmish.Of(unit).BaseMaxHp, Skirmish.Of(unit).CurrentHP) = (health, health);
    }

    /// <summary>
    /// Puts the condition straight into the list, without the way through
    /// BattleUtility.AddCondition.
    /// </summary>
    static void Give(BattleUnitData unit, int condition) =>
        Skirmish.Of(unit).CurrentConditionList.Add(MasterManager.GetData<Condition>(condition)!);

    [Fact]
    public void A_dinner_bell_left_alone_calls_one_guest()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.dinner, members: [1, 2, 3, 4]);
        Strengthen(9000);
        var bell = PlayedBattle.Enemies.Single(static e => e.MonsterMaster!.Id == Rows.Monster.dinner_bell);
        // Looked up anew at each use: whoever is there besides the bell and can still be targeted.
        // Felled guests drop out, and newly called ones come in.
        IEnumerable<BattleEnemyData> Guests() => PlayedBattle.Enemies.Where(e => e != bell && !BattleUtility.IsNotTargeting(e));
        // Leaves the bell alone in the fight.
        PlayedBattle.Fell(Guests());
        battle.Until(() => Guests().Any(static e => e.MonsterMaster!.Id == Rows.Monster.doorbell), 60);
        battle.Pass(3);
        PlayedBattle.Fell(Guests());
        // Time enough for a second call; the guest felled just before must not be replaced.
        battle.Pass(20);
        Assert.Empty(Guests());
    }

    [Fact]
    public void Monsters_answer_blows()
    {
        using var battle = new PlayedBattle(hareAndMoss, members: [1, 2, 3, 4]);
        Strengthen(9000);
        var moss = Array.Find(PlayedBattle.Enemies, e => e.MonsterMaster!.Id == Rows.Monster.doormoss)!;
        // An answer is not certain for a single blow, so up to twelve are struck, and the loop
        // ends with the first answer.
        for (int i = 0; i < 12 && !HasAnswered(); i++)
        {
            // Decides the act directly, without menu or turn.
            new BattlePlayController().ActDecisionDelegate(
                BattleProvider.CreateFightActData(PlayedBattle.Players[0], moss, BattleActData.ActType.Interrupt)
            );
            battle.Pass(4);
        }
        Assert.True(HasAnswered());
        // Only an act marked as a counter and done by the moss itself will do; its ordinary
        // attacks don't count.
        bool HasAnswered() =>
            BattleActLog.battleActLogDataList.Exists(l => l.BattleActData.isCounter && l.BattleActData.AttackUnitData == moss);
    }

    /// <summary>
    /// The number is that of all blows from one decision, the chosen one included: 1 means that
    /// nothing is added, 4 that three more follow.
    /// </summary>
    [Theory]
    [InlineData(Rows.Content.toll_bar, 1), InlineData(Rows.Content.knock_knock, 2), InlineData(Rows.Content.woodpecker, 4)]
    public void Some_weapons_strike_once_more_by_themselves(int weapon, int blows)
    {
        using var battle = new PlayedBattle(twoTings, members: [1], prepare: party =>
        {
            // The weapon has to be in the bag and in the hand before the fight begins.
            var content = MasterManager.GetData<Content>(weapon)!;
            new OwnedItemClient().AddOwnedItem(content, 1);
            new OwnedCharacterClient().SetEquip(party[0], EquipSlotType.Slot1, content, false);
        });
        Strengthen(9000);
        // With both sides silent, only the blows decided below can enter the log.
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var log = BattleActLog.battleActLogDataList;
        int most = 0;
        for (int i = 0; i < 5 && most < blows; i++) // a hammer may miss
        {
            int before = log.Count;
            new BattlePlayController().ActDecisionDelegate(
                BattleProvider.CreateFightActData(PlayedBattle.Players[0], PlayedBattle.Enemies[0], BattleActData.ActType.Normal)
            );
            battle.Until(() => log.Count > before, 10);
            // The further blows come after the first, so they get eight seconds before the log is
            // counted.
            battle.Pass(8);
            // Keeps the best of the tries. A try with too many blows would also stay and break the
            // equality below.
            most = Math.Max(most, log.Count - before);
        }
        Assert.Equal(blows, most);
    }

    [Fact]
    public void The_confused_strike_their_own_side()
    {
        using var battle = new PlayedBattle(twoTings, members: [1, 2]);
        Strengthen(9000);
        // As the party does nothing, HP lost by a monster point to another monster.
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        foreach (var enemy in PlayedBattle.Enemies)
            Give(enemy, Rows.Condition.turned_round);
        battle.Until(() => Array.Exists(PlayedBattle.Enemies, e => Skirmish.Of(e).CurrentHP < 9000), 60);
    }

    [Fact]
    public void What_belongs_to_a_fight_ends_with_it()
    {
        using var battle = new PlayedBattle(twoTings, members: [1, 2]);
        var member = PlayedBattle.Players[0];
        // These five must be gone after the fight. Queasy, given along with them, must stay, which
        // proves that the list isn't simply emptied.
        int[] passing =
        [
            Rows.Condition.flood,
            Rows.Condition.furious,
            Rows.Condition.sharper,
            Rows.Condition.cast,
            Rows.Condition.birthdays,
        ];
        foreach (int condition in (int[])[.. passing, Rows.Condition.queasy])
            Give(member, condition);
        // Lets some frames run with the conditions in place before the fight is ended.
        battle.Pass(.2f);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(() => PlayedBattle.Controller.State != BattleController.BattleState.Play);
        battle.LeaveResult();
        // Read after the return to the field, and the whole list is compared, so a leftover
        // condition fails it as well as a missing one.
        Assert.Equal([Rows.Condition.queasy], Skirmish.Of(member).CurrentConditionList.Select(c => c.Id));
    }

    /// <summary>He has taken the last cordial out of the bag, and before it is his turn something else decides for him: automatic play, or what ails him.</summary>
    [Theory]
    [InlineData(0, 0), InlineData(Rows.Condition.dazed, 0), InlineData(Rows.Condition.wrong_side, 1)]
    public void A_cordial_is_drunk_or_still_there(int condition, int left)
    {
        // A condition of 0 stands for automatic play; the second number is how many cordials must
        // be left at the end.
        using var battle = new PlayedBattle(twoTings, members: [1, 2]);
        Strengthen(9000);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var cordial = PlayedBattle.Parts.FixedStatusInfo.haveItems.Find(static i => i.ContentId == Rows.Content.red_cordial)!;
        // Just one, so that the count at the end tells plainly whether it was drunk.
        cordial.Count = 1;
        var (member, friend) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        var control = new BattlePlayController();
        // A monster's act against the friend keeps the stage busy. The member's choice, made while
        // it runs, has to wait, and in that gap something else can decide for him.
        control.ActDecisionDelegate(BattleProvider.CreateFightActData(PlayedBattle.Enemies[0], friend, BattleActData.ActType.Interrupt));
        battle.Until(static () => PlayedBattle.Parts.BattleActExection.IsStaging());
        // The cordial is chosen here but not yet drunk; the lines below come between the choice
        // and the act.
        control.ActDecisionDelegate(new(member, [friend], null, [cordial], BattleActData.ActType.Normal));
        if (condition == 0)
            BattleUIManager.SetIsAuto(true);
        else
            Give(member, condition);
        // Waits for any act of the member, whether it is the cordial or what took its place.
        battle.Until(() => BattleActLog.battleActLogDataList.Exists(l => l.BattleActData.AttackUnitData == member), 10);
        Assert.Equal(left, cordial.Count);
    }

    /// <summary>Conditions reckon everybody's strength anew when they come and go.</summary>
    [Theory]
    [InlineData(Rows.Ability.haul_away, ParameterType.Power)]
    [InlineData(Rows.Ability.brisk_trot, ParameterType.Agility)]
    [InlineData(Rows.Ability.deep_breath, ParameterType.Magic)]
    [InlineData(Rows.Ability.up_a_tone, ParameterType.Level)]
    public void What_a_shanty_gives_outlasts_conditions(int shanty, ParameterType given)
    {
        // Both sides are silenced, so that the song is the only act that can change the listener's
        // values.
        using var battle = new PlayedBattle(twoTings, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var (singer, listener) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        int before = Value();
        // Sung to the whole party, but measured on the second member, so that the gain is seen on
        // somebody other than the singer.
        new BattlePlayController().ActDecisionDelegate(
            new(singer, PlayedBattle.Players, null, [MasterManager.GetData<Ability>(shanty)!], BattleActData.ActType.Normal)
        );
        battle.Until(() => Value() > before, 20);
        int sung = Value();
        // Each condition is put on and taken off again, with 18 frames after either step in which
        // the values can be reckoned anew.
        foreach (int condition in (int[])[Rows.Condition.fogged, Rows.Condition.braced])
        {
            Give(listener, condition);
            battle.Pass(.3f);
            // A condition may add to the value but not push it below what the song gave, hence a
            // lower bound and no upper one.
            Assert.InRange(Value(), sung, int.MaxValue);
            Skirmish.Of(listener).CurrentConditionList.RemoveAll(c => c.Id == condition);
            battle.Pass(.3f);
            Assert.InRange(Value(), sung, int.MaxValue);
        }
        int Value() => BattleUtility.GetParameterValue(Skirmish.Of(listener), given);
    }

    [Fact]
    public void Nothing_happens_behind_the_question_whether_to_quit()
    {
        using var battle = new PlayedBattle(twoTings, members: [1, 2]);
        Strengthen(9000);
        QuitQuestion.Instance!.Open(null);
        // A moment for the question to open before the clock is read.
        battle.Pass(.1f);
        float before = PlayedBattle.Parts.elapsedTime;
        battle.Pass(20);
        // Compared exactly: over 20 seconds of frames the clock of the fight may not move at all.
        Assert.Equal(before, PlayedBattle.Parts.elapsedTime);
        Assert.All(PlayedBattle.Players, p => Assert.Equal(9000, Skirmish.Of(p).CurrentHP));
    }

    [Theory]
    [InlineData(BattlePopPlug.PreeMptiveState.Normal, false), InlineData(BattlePopPlug.PreeMptiveState.Normal, true)]
    [InlineData(BattlePopPlug.PreeMptiveState.BackAttack, false), InlineData(BattlePopPlug.PreeMptiveState.BackAttack, true)]
    public void No_enemy_stands_under_the_signs(BattlePopPlug.PreeMptiveState opening, bool isTouch)
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.hares_and_rain, members: [1, 2], opening: opening, isTouch: isTouch);
        battle.Until(static () => BattleUIManager.GetSelectedTarget() != null, 20);
        var menu = Engine.Scenes.Any<Vorn.UI.KeyInput.BattleMenuController>()!;
        foreach (string name in (string[])["pauseButton", "escapeButton", "autoButton"])
        {
            // The button is looked for by its name among the living parts of the menu; First
            // throws if it is missing, so a renamed button fails the test.
            var sign = Engine.Box.Of(menu.Node.Gather<Engine.Component>().Living().First(c => c.Node.Name == name).Node);
            // Both edges are brought to window coordinates, as are those of the monsters below, or
            // the two could not be compared.
            float left = sign.ToWindow(new(sign.Area.X, 0)).X,
                right = sign.ToWindow(new(sign.Area.Right, 0)).X;
            foreach (var enemy in PlayedBattle.Enemies)
            {
                // The bounds of the body take two steps, first to the canvas and then to the
                // window.
                var body = BattleCursorUtility.BoundsOf(enemy);
                float from = Engine.Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(body.X, 0))).X,
                    to = Engine.Canvas.ToWindow(BattleCursorUtility.ToCanvas(new(body.Right, 0))).X;
                // Two spans overlap when each begins before the other ends. A sign from 900 to 980
                // and a body from 850 to 900 only touch, since 900 < 900 is false. Heights are
                // left out, so a monster far below a sign still counts as under it.
                Assert.False(from < right && left < to, $"{name} hides {enemy.MonsterMaster!.MesIdName}");
            }
        }
    }

    [Fact]
    public void What_the_highest_boss_loses_is_not_hidden_by_the_lists()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.boss_unwriter);
        fight.Until(static () => BattleUIManager.GetSelectedTarget() != null, 20);
        // Makes the number directly, without a blow, so that its place doesn't hang on a hit.
        var number = BattleUtility.CreateDamageView(PlayedBattle.Enemies[0], 1234, isRecovery: false, isMiss: false)!;
        var list = Engine.Scenes.Any<Vorn.UI.KeyInput.BattleEnemyInfomationController>()!;
        var area = Engine.Box.Of(list.Node);
        var place = number.Node.WorldPlace;
        // The number must stand between the upper edge of the enemy list and the height of the
        // window.
        Assert.InRange(Engine.Canvas.ToWindow(new(place.X, place.Y)).Y, area.ToWindow(new(0, area.Area.Top)).Y, Engine.Window.Size.Height);
    }

    [Fact]
    public void A_countdown_is_seen_in_fights_too()
    {
        using var fight = new PlayedBattle(1);
        var clock = Engine.Scenes.Any<Vorn.UI.KeyInput.BattleMenuController>()!.Node.Below<ScreenTimerController>()!;
        // No label may be seen before the timer is set, or the check at the end would prove
        // nothing.
        Assert.Null(clock.Node.Gather<Engine.Label>().Living().FirstOrDefault(l => l.Node.IsShown));
        // The timer is given the present state, that of the fight, as the one it belongs to.
        Vorn.Tests.PlayedField.Map.SetTimer(75.5f, [PlayedBattle.Now], ["nothing"], true);
        fight.Pass(.2f);
        var time = clock.Node.Below<Engine.Label>()!;
        // About 75 seconds are left after the short wait; the fraction is dropped, which makes one
        // minute and 15.
        Assert.Equal((true, "01:15"), (time.Node.IsShown, time.Text));
    }

    /// <summary>The first monster obeys the first member, whose turn it is.</summary>
    static void Herd(PlayedBattle fight)
    {
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var (member, monster) = (PlayedBattle.Players[0], PlayedBattle.Enemies[0]);
        // The bond is written on both sides, the member's target and the monster's master, and the
        // condition comes on top.
        member.BattleUnitDataInfo.TargetedUnitDatas = [monster];
        monster.SetManipulatedUnitData(member);
        Give(monster, Rows.Condition.herded);
        // The fight has to take up the bond first; only then may the party act again, so that the
        // member's turn already finds him as a herder.
        fight.Until(() => monster.IsManipulate && member.HasCondition(ConditionType.Manipulate));
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(false);
        fight.Until(() => BattleUIManager.GetSelectedTarget() == member, 30);
        // Half a second for the new list to listen; the key then takes the first command and opens
        // the choice of a target.
        fight.Pass(.5f);
        fight.Press(Engine.Key.Z);
        fight.Pass(.5f);
    }

    /// <summary>Whoever drives a monster means the others first.</summary>
    [Fact]
    public void A_herded_monster_does_not_point_at_itself()
    {
        using var fight = new PlayedBattle(twoTings, members: [1]);
        Herd(fight);
        // Two monsters are there and the first is the driven one, so the pointer has to begin at
        // the second.
        Assert.Equal([PlayedBattle.Enemies[1]], Engine.Scenes.Any<Vorn.UI.KeyInput.BattleTargetSelectController>()!.GetEnemyTarget());
    }

    /// <summary>What a monster that is let out would do for somebody who lies there comes to nothing: nobody gains from it, and nobody is left in pain.</summary>
    [Fact]
    public void What_has_no_effect_has_none()
    {
        using var fight = new PlayedBattle(twoTings, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var (member, fallen) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        PlayedBattle.Fell([fallen]);
        // HP of 0 are not enough: the act needs a target that already carries the condition of the
        // fallen.
        fight.Until(() => fallen.HasCondition(ConditionType.UnableFight));
        // With 1 HP, the smallest gain shows in the comparison at the end.
        Skirmish.Of(member).CurrentHP = 1;
        var execution = PlayedBattle.Parts.BattleActExection;
        // Handed straight to the executor as a release, so neither menu nor turn has a part in it.
        execution.SetBattleActData(
            new BattleActData(
                member,
                [fallen],
                MasterManager.GetData<Command>(Rows.Command.diary),
                [MasterManager.GetData<Ability>(Rows.Ability.page_torn)!],
                BattleActData.ActType.Interrupt
            )
            {
                isRelease = true,
            }
        );
        // First the act must be found to have no effect, then its staging must end; the figure is
        // judged only after both.
        fight.Until(() => execution.GetActFunction() is DoEffectUnexplodedActFunction);
        fight.Until(() => !execution.GetStatingAct(), 10);
        var figure = member.GetAnimStateController()!;
        // HP unchanged, no pose of pain left, and the figure back at rest.
        Assert.Equal((1, false, true), (Skirmish.Of(member).CurrentHP, figure.isDamage, figure.IsIdle()));
    }

    /// <summary>Whether it was driven by hand before, or its herder has done nothing since he herded it.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_herded_monster_goes_on_when_nobody_chooses(bool isDriven)
    {
        using var fight = new PlayedBattle(twoTings, members: [1]);
        Strengthen(900);
        Herd(fight);
        var (owner, herd) = (PlayedBattle.Players[0].ownedCharacterData!, MasterManager.GetData<Command>(Rows.Command.herd)!);
        // The herder knows the command, and his history names herding as his last act, so
        // automatic play could be drawn to repeat it instead of driving the monster.
        owner.CommandList.Add(herd);
        owner.CommandHistoryData.ActDataList =
        [
            new BattleActData(
                PlayedBattle.Players[0],
                [PlayedBattle.Enemies[0]],
                herd,
                [MasterManager.GetData<Ability>(herd.AbilityId)!],
                BattleActData.ActType.Normal
            ),
        ];
        var acts = BattleActLog.battleActLogDataList;
        if (isDriven)
        {
            // Confirms the target that Herd left open, so that one act is done by hand before
            // automatic play takes over.
            fight.Press(Engine.Key.Z);
            fight.Until(() => acts.Count == 1, 20);
        }
        BattleUIManager.SetIsAuto(true);
        // Three acts in all: one by hand and two automatic if it was driven before, else three
        // automatic ones.
        fight.Until(() => acts.Count == 3, 60);
        // Each act must be the prod, done by the herded monster against the other one. Single also
        // throws if an act has more than one target.
        Assert.All(acts.Select(l => l.BattleActData), a =>
            Assert.Equal(
                (Rows.Command.prod, PlayedBattle.Enemies[0], PlayedBattle.Enemies[1]),
                (a.Command?.Id, a.AttackUnitData, a.TargetUnitDatas.Single())
            )
        );
    }
}
