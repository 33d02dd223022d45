/*
 * Plays acts through a staged fight, from the choice of a command to damage, costs, items and
 * learning. Most tests queue acts straight into staged.Execution, let staged.Finish run them, and
 * then read the units' parameters and BattleActLog, which records what was done and in which
 * order. Conditions put into a list by hand are followed by CheckAddCondition where the battle has
 * to take notice of them before the next act. The fight is built anew for each test and disposed
 * of afterwards.
 */
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;
using static Game.Tests.Battle.StagedFight;
using ActType = Vorn.Battle.BattleActData.ActType;

namespace Game.Tests.Battle;

/// <summary>From a full gauge over the decision to what comes of it.</summary>
[Trait("Speed", "Slow")]
public sealed class ActTests : IDisposable
{
    /// <summary>
    /// Ability id of the plain blow, used to build acts and to recognise them in the log.
    /// </summary>
    const int fight = 1;

    readonly StagedFight staged = new();

    public void Dispose() => staged.Dispose();

    BattlePlayerData Hero => staged.Skirmish.Hero;
    BattlePlayerData Friend => staged.Skirmish.Friend;
    BattleEnemyData Enemy => staged.Skirmish.Enemies[0];

    [Fact]
    public void A_blow_is_prepared_struck_and_paid_for_with_the_gauge()
    {
        // The gauge has to fill before the hero may choose. SetActData then takes the decision,
        // and he can no longer be asked.
        staged.Until(() => staged.Progress.IsActSelectCheck(Hero));
        staged.Progress.SetActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        Assert.False(staged.Progress.IsActSelectCheck(Hero)); // decided
        staged.Until(() => staged.Execution.GetStatingAct());
        // Measured once the act has begun, so that what is gained later shows whether gauges stand
        // still during a blow.
        float others = staged.Progress.GetAtbGaugeByUnitData(Friend);
        Assert.InRange(staged.Finish(), 30, 400);
        Assert.True(Of(Enemy).CurrentHP < 500);
        Assert.Equal(
            (1, Hero),
            (BattleActLog.battleActLogDataList.Count, BattleActLog.battleActLogDataList[0].BattleActData.AttackUnitData)
        );
        // The hero's gauge was full, so a value near 0 means it was spent. The 5 leaves room for a
        // few steps after the act.
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Hero), 0, 5);
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Friend), others, others + 5); // everybody else waited
    }

    [Fact]
    public void Whoever_strikes_back_before_his_own_blow_pays_for_that_all_the_same()
    {
        staged.Until(() => staged.Progress.IsActSelectCheck(Hero));
        // The normal blow is queued first, and the interrupt overtakes it. Both belong to the
        // hero, so the answer must not make the gauge be forgotten.
        staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        var answer = BattleProvider.CreateFightActData(Hero, Enemy, ActType.Interrupt);
        answer.isCounter = true;
        staged.Execution.SetBattleActData(answer);
        staged.Finish();
        Assert.InRange(staged.Progress.GetAtbGaugeByUnitData(Hero), 0, 5);
    }

    /// <summary>Whoever waits for a command can let others go first: forwards, backwards, or one by name.</summary>
    [Theory]
    [InlineData("s", "B C A")]
    [InlineData("r", "C B A")]
    [InlineData("rr", "B A C")]
    [InlineData("rs", "A B C")]
    [InlineData("t", "C B A")]
    public void Skipping(string skips, string order)
    {
        BattlePlayerData[] members = [new(), new(), new()];
        var stack = new BattleATBOrderUiStack();
        // The first member is added twice on purpose: he must neither appear twice nor lose his
        // place in front.
        foreach (var member in (BattlePlayerData[])[.. members, members[0]])
            stack.Add(member);
        foreach (char skip in skips)
            stack.Swap(
                skip switch
                {
                    's' => AbilityType.Skip,
                    'r' => AbilityType.ReverseSkip,
                    _ => AbilityType.TargetCharacterSkip,
                },
                members[2]
            );
        Assert.Equal(order, string.Join(' ', stack.Order.Select(m => "ABC"[Array.IndexOf(members, m)])));
    }

    [Fact]
    public void What_comes_before_everybodys_turn_happens_first_and_the_fallen_keep_only_their_last_act()
    {
        var execution = staged.Execution;
        // Queued with the normal act first, so the log shows whether the kind of act decides the
        // order and not the time of queuing.
        execution.SetBattleActData([
            Act(Hero, fight, ActType.Normal, Enemy),
            Act(Friend, fight, ActType.Interrupt, Enemy),
            Act(staged.Skirmish.Enemies[1], fight, ActType.Interrupt, Hero),
            Act(Enemy, fight, ActType.Final, Hero),
        ]);
        // Done after queuing, so the acts of both enemies are already waiting. The interrupt of
        // the second is dropped, while the final act of the first still happens before the hero's
        // turn.
        Enemy.SetActNotPossible(true);
        staged.Skirmish.Enemies[1].SetActNotPossible(true);
        staged.Finish();
        Assert.Equal([Friend, Enemy, Hero], BattleActLog.battleActLogDataList.Select(l => l.BattleActData.AttackUnitData));
    }

    [Fact]
    public void Both_things_of_a_brew_come_back_when_its_brewer_is_kept_from_it()
    {
        OwnedItemData[] things =
        [
            .. new[] { Rows.Content.red_cordial, Rows.Content.sea_pepper }.Select(static id =>
                new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(id)!, 2)!
            ),
        ];
        staged.Execution.SetBattleActData(
            new BattleActData(Hero, [Friend], MasterManager.GetData<Command>(Rows.Command.brew), things, ActType.Normal)
        );
        // Two of each were made, and the one given back makes 2 + 1 = 3.
        staged.Execution.RemoveAct(Hero);
        Assert.All(things, static thing => Assert.Equal(3, thing.Count));
    }

    /// <summary>Somebody has his hand in his pocket when it is crossed out.</summary>
    [Theory]
    [InlineData(Rows.Command.items, Rows.Content.red_cordial, Rows.Condition.crossed_items)]
    [InlineData(Rows.Command.toss, Rows.Content.sea_urchin, Rows.Condition.crossed_name)]
    public void What_comes_to_nothing_uses_nothing_up(int command, int content, int trouble)
    {
        var thing = new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(content)!, 1)!;
        // Goes through the player's decision and not straight into the queue, because the trouble
        // has to come between deciding and acting.
        new BattlePlayController().ActDecisionDelegate(
            new(Hero, [Enemy], MasterManager.GetData<Command>(command), [thing], ActType.Normal)
        );
        Of(Hero).CurrentConditionList.Add(MasterManager.GetData<Condition>(trouble)!);
        staged.Finish();
        // The act is still logged once, but the enemy keeps its 500 HP and the thing is there
        // again.
        Assert.Equal((1, 500, 1), (BattleActLog.battleActLogDataList.Count, Of(Enemy).CurrentHP, thing.Count));
    }

    [Fact]
    public void An_act_that_breaks_does_not_end_the_battle()
    {
        // The ability is made by hand and stands in no table, so carrying it out fails. The
        // friend's blow is queued behind it and shows that the queue goes on.
        var broken = new BattleActData(
            Hero,
            [Enemy],
            null,
            [
                new Ability
                {
                    Id = 77777,
                    TypeId = (int)AbilityType.White,
                    BattleFunctionGroupId = -1,
                },
            ],
            ActType.Interrupt
        );
        staged.Execution.SetBattleActData([broken, Act(Friend, fight, ActType.Interrupt, Enemy)]);
        staged.Finish();
        Assert.True(Of(Enemy).CurrentHP < 500);
    }

    [Fact]
    public void A_spell_costs_its_points()
    {
        const int spell = 126;
        // Read before the act is queued; afterwards the difference must be exactly the UseValue in
        // the table.
        int before = Of(Hero).CurrentMP;
        staged.Execution.SetBattleActData(Act(Hero, spell, ActType.Interrupt, Enemy));
        staged.Finish();
        Assert.Equal(before - MasterManager.GetData<Ability>(spell)!.UseValue, Of(Hero).CurrentMP);
    }

    /// <summary>Bronze fells who fears its element, and a gravestone whomever it can.</summary>
    [Theory]
    [InlineData(Rows.Ability.live_bronze), InlineData(Rows.Ability.gravestone)]
    public void Some_casts_fell_with_one_blow(int cast)
    {
        // The knife is for the blow that follows. The hero also gets 99 points, so that neither
        // cast fails for want of MP.
        Hold(Rows.Content.gut_knife);
        (Of(Hero).BaseMaxMp, Of(Hero).CurrentMP) = (99, 99);
        staged.Execution.SetBattleActData(Act(Hero, cast, ActType.Interrupt, Hero));
        staged.Finish();
        // Lets the battle take up what the cast has put on the hero before he strikes. The enemy
        // is then made weak to thunder, which the bronze case needs.
        BattlePlugManager.Instance.BattleConditionController.CheckAddCondition();
        ((EnemyCharacterParameter)Of(Enemy)).ChangeResistanceAttributeList((int)AttributeType.Thunder, (int)ResistanceAttributeType.Weak);
        staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        staged.Finish();
        Assert.True(ConditionUtility.IsGameOverByUnit(Of(Enemy)));
    }

    /// <summary>They strike like spells, but no harder than they are.</summary>
    [Fact]
    public void A_quill_is_a_weak_weapon()
    {
        Hold(Rows.Content.goose_quill);
        // Whole numbers, so the division drops its remainder: level 20 and magic 30 would give 600
        // / 256 = 2, and 2 + 2 = 4.
        int attack = Hero.ownedCharacterData!.EquipmentData[EquipSlotType.Slot1].Weapon!.Attack,
            multiply = Of(Hero).ConfirmedLevel() * Of(Hero).ConfirmedProgMagic() / 256 + 2;
        for (int i = 0; i < 5; i++)
        {
            staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
            staged.Finish();
        }
        // Five blows, each at most twice attack times multiply. With attack 5 and multiply 4 that
        // would be 5 * 2 * 5 * 4 = 200. At least one point must be lost, or the quill would not
        // have hit at all.
        Assert.InRange(500 - Of(Enemy).CurrentHP, 1, 5 * 2 * attack * multiply);
    }

    [Theory]
    [InlineData(Rows.Ability.tip_out_the_pouch, Rows.Ability.tip_it_out)]
    [InlineData(Rows.Ability.as_stated_above, Rows.Ability.see_above)]
    public void Whoever_takes_notes_learns_what_hits_him(int suffered, int learned)
    {
        var owner = Hero.ownedCharacterData!;
        // Notes are taken only by whoever has this ability, so it is given before the enemy acts.
        owner.OwnedAbilityList.Add(new(MasterManager.GetData<Ability>(Rows.Ability.take_notes)!, null, 0));
        staged.Execution.SetBattleActData(Act(Enemy, suffered, ActType.Interrupt, Hero));
        staged.Finish();
        // The local fight hides the constant of that name here; it sums up the log for the growth
        // after a battle.
        var (growth, fight) = (new StatusUpProvider(), new BattleSkillUpInformation(BattleActLog.battleActLogDataList, 0, 0, 0));
        // What is learned has another id than what was suffered. GetLearningAbility only tells it,
        // and Execution below enters it among the learned abilities.
        Assert.Equal([learned], growth.GetLearningAbility(owner, fight));
        growth.Execution(owner, 0, fight);
        Assert.Contains(learned, UserDataManager.Instance.LearnedAbilityList);
    }

    /// <summary>The hand that one prefers strikes first. A quill strikes like a spell.</summary>
    [Theory]
    [InlineData(Rows.CharacterStatus.ilse, Rows.Content.gut_knife, Rows.Content.goose_quill)]
    [InlineData(Rows.CharacterStatus.odile, Rows.Content.goose_quill, Rows.Content.gut_knife)]
    public void With_a_weapon_in_each_hand_one_strikes_twice(int member, int right, int left)
    {
        var owner = Hero.ownedCharacterData!;
        // Turns the hero into another member, since the preferred hand comes with the character.
        owner.SetCharacterStatus(MasterManager.GetData<CharacterStatus>(member)!, false);
        owner.OwnedAbilityList.Add(new(MasterManager.GetData<Ability>(Rows.Ability.one_each)!, null, 0));
        Hold(right, left);
        staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, Enemy, ActType.Normal));
        staged.Finish();
        // The same log is expected in both rows although the weapons have changed hands, so the
        // order must follow the member and not the slot.
        Assert.Equal([fight, Rows.Ability.afterthought], BattleActLog.battleActLogDataList.Select(l => l.BattleActData.Ability!.Id));
    }

    /// <summary>Between the blows of two fists everybody's conditions are asked.</summary>
    [Fact]
    public void A_herded_monster_keeps_still_while_others_strike_twice()
    {
        // Both hands are bare, which gives two blows and so a moment between them when conditions
        // are looked at.
        Hold(Rows.Content.bare_hand);
        Enemy.SetManipulatedUnitData(Friend);
        Of(Enemy).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.herded)!);
        BattlePlugManager.Instance.BattleConditionController.CheckAddCondition();
        // Aimed at the other enemy, so that the herded one is not struck and has no reason to come
        // free.
        staged.Execution.SetBattleActData(BattleProvider.CreateFightActData(Hero, staged.Skirmish.Enemies[1], ActType.Normal));
        staged.Finish();
        Assert.Equal((2, true, false), (BattleActLog.battleActLogDataList.Count, Enemy.IsManipulate, Enemy.IsActable()));
    }

    [Fact]
    public void Whoever_has_herded_a_monster_can_cast_at_it_once_it_is_free()
    {
        const int spell = 126;
        var herded = MasterManager.GetData<Condition>(Rows.Condition.herded)!;
        // The herder is the caster himself, and this link is not undone by hand. After the
        // condition is removed, the second check must be enough for him to aim at the monster
        // again.
        Enemy.SetManipulatedUnitData(Hero);
        Of(Enemy).CurrentConditionList.Add(herded);
        BattlePlugManager.Instance.BattleConditionController.CheckAddCondition();
        Of(Enemy).CurrentConditionList.Remove(herded);
        BattlePlugManager.Instance.BattleConditionController.CheckAddCondition();
        staged.Execution.SetBattleActData(Act(Hero, spell, ActType.Normal, Enemy));
        staged.Finish();
        Assert.Equal(spell, BattleActLog.battleActLogDataList[^1].BattleActData.Ability!.Id);
    }

    /// <summary>Whoever does likewise rubs the lamp, too, and so the next guest comes. What the first one does later calls nobody.</summary>
    [Fact]
    public void One_lamp_rubbed_is_one_guest()
    {
        const int spell = 126;
        var lamp = new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(Rows.Content.odd_lamp)!, 1)!;
        // Enough HP for both enemies to outlast the guests and the spells, so that no act is lost
        // for want of a target.
        foreach (var enemy in staged.Skirmish.Enemies)
            (Of(enemy).BaseMaxHp, Of(enemy).CurrentHP) = (9999, 9999);
        void Do(BattleActData act)
        {
            staged.Execution.SetBattleActData(act);
            staged.Finish();
        }
        void DoLikewise() => Do(Act(Friend, Rows.Ability.likewise, ActType.Normal, Friend));
        // An act without an ability, such as using the lamp, is shown as 0.
        int[] Done() => [.. BattleActLog.battleActLogDataList.Select(l => l.BattleActData.Ability?.Id ?? 0)];

        Do(new(Hero, [Enemy], MasterManager.GetData<Command>(Rows.Command.items), [lamp], ActType.Normal));
        DoLikewise();
        // The lamp calls guest 16. Likewise repeats the use of the lamp and not the guest, so a
        // second 0 follows and then guest 15.
        Assert.Equal([0, Rows.Ability.lamp_guest_16, Rows.Ability.likewise, 0, Rows.Ability.lamp_guest_15], Done());
        // Emptied so that the next list holds nothing from the lamp. The hero's spell and its
        // repetition must then bring no guest.
        BattleActLog.Clear();
        Do(Act(Hero, spell, ActType.Normal, Enemy));
        DoLikewise();
        Assert.Equal([spell, Rows.Ability.likewise, spell], Done());
    }

    /// <summary>What was done before is only known when her turn comes.</summary>
    [Theory]
    [InlineData(Rows.Ability.page_torn), InlineData(Rows.Ability.hat_wheel), InlineData(Rows.Ability.settle_up)]
    public void Who_plays_by_himself_strikes_when_likewise_would_cost_lives_or_marks(int craft)
    {
        var info = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        // What the automatic choice decides goes straight into the queue that staged.Finish works
        // off.
        info.SetActDecisionDelegate(staged.Execution.SetBattleActData);
        var (likewise, owner) = (MasterManager.GetData<Command>(Rows.Command.likewise)!, Friend.ownedCharacterData!);
        owner.CommandList.Add(likewise);
        // The friend's last choice was likewise, so the automatic choice has something to repeat.
        owner.CommandHistoryData.ActDataList =
        [
            new BattleActData(Friend, [Enemy], likewise, [MasterManager.GetData<Ability>(Rows.Ability.likewise)!], ActType.Normal),
        ];
        ActSelectAuto auto = new();
        auto.Init(Friend, info);
        // The craft is only entered in the log, with no results, and is not carried out. It stands
        // as the last thing done when likewise looks back, and a plain blow must come instead of
        // it.
        BattleActLog.AddLog(Act(Hero, craft, ActType.Normal, Friend), new Dictionary<BattleUnitData, ICalcResult>());
        auto.CreateActDataAuto();
        staged.Finish();
        Assert.Equal(
            [craft, Rows.Ability.likewise, fight],
            BattleActLog.battleActLogDataList.Select(static l => l.BattleActData.Ability!.Id)
        );
    }

    /// <summary>
    /// Fills both slots every time, with a bare hand on the left unless told otherwise, so nothing
    /// from an earlier call stays equipped. A new item is made for each hand, because only owned
    /// things are equipped.
    /// </summary>
    void Hold(int right, int left = Rows.Content.bare_hand)
    {
        foreach (var (hand, content) in (ReadOnlySpan<(EquipSlotType, int)>)[(EquipSlotType.Slot1, right), (EquipSlotType.Slot2, left)])
            Hero.ownedCharacterData!.SetEquip(hand, new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(content)!, 1)!);
    }
}
