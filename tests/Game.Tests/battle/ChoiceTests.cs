/*
 * Checks which act a unit decides on when nobody chooses for it: in fury, confusion or undeath,
 * when it repeats itself, or in the ring. The constructor makes the battle report each decision to
 * the list acts, so decisions can be read without being carried out. Tests either give a unit's
 * controller a strategy through Acts, or make an ActSelectAuto or ActSelectColosseum, Init it and
 * call CreateActDataAuto. The list keeps growing, so it must be cleared before a second decision
 * is read with Single. Many tests decide twice, with one thing changed between, to show that this
 * thing makes the difference.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Game.Tests.Battle;

/// <summary>What units decide who aren't asked, or aren't themselves.</summary>
public sealed class ChoiceTests : IDisposable
{
    /// <summary>
    /// Made before the constructor's body runs, which already reads the battle parts and units from
    /// BattlePlugManager.
    /// </summary>
    readonly Skirmish skirmish = new();
    /// <summary>
    /// The battle keeps a delegate bound to this very list, so it may be cleared but not replaced.
    /// </summary>
    readonly List<BattleActData> acts = [];
    readonly BattleStatusControlInfo info;

    public ChoiceTests()
    {
        info = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        // Every decision of every unit ends up here, in the order in which it is made.
        info.SetActDecisionDelegate(acts.Add);
        // Members and monsters need different controllers. Each is assigned to its unit first and
        // then initialised with the unit and the shared battle info.
        foreach (var unit in info.BattleUnitDataList)
            (
                unit.BattleUnitDataInfo.ActSelectController =
                    unit is BattlePlayerData ? new ActSelectPlayerController() : new ActSelectEnemyController()
            ).Init(unit, info);
    }

    public void Dispose() => skirmish.Dispose();

    BattlePlayerData Hero => skirmish.Hero;

    static Ability Ability(int id) => MasterManager.GetData<Ability>(id)!;

    /// <summary>All that it does: at once, and in so many turns.</summary>
    List<BattleActData> Acts(BattleUnitData unit, ActSelect strategy, int turns)
    {
        acts.Clear();
        var controller = unit.BattleUnitDataInfo.ActSelectController!;
        // Setting a strategy can already bring forth an act, so the list may hold one more than
        // there are turns.
        controller.SetAct(strategy, false);
        for (int i = 0; i < turns; i++)
            controller.ActSelectNormal();
        // A copy, since acts is emptied by the next call and the caller may still be reading.
        return [.. acts];
    }

    /// <summary>
    /// An act without targets counts as false; TrueForAll alone would accept an empty array.
    /// </summary>
    static bool IsOn<T>(BattleActData act) => act.TargetUnitDatas.Length > 0 && Array.TrueForAll(act.TargetUnitDatas, t => t is T);

    [Fact]
    public void The_furious_strike_the_others_and_the_undead_their_own()
    {
        Assert.All(Acts(Hero, new ActSelectBersak(), 20), a => Assert.True(IsOn<BattleEnemyData>(a)));
        // The same strategy in a monster must turn on the members: who "the others" are depends on
        // who is furious.
        Assert.All(Acts(skirmish.Enemies[0], new ActSelectBersak(), 20), a => Assert.True(IsOn<BattlePlayerData>(a)));
        var undead = Acts(Hero, new ActSelectZombie(), 20);
        Assert.All(undead, a => Assert.True(IsOn<BattlePlayerData>(a)));
        // The first act comes from setting the strategy and overwrites whatever was planned; those
        // after it are ordinary turns.
        Assert.Equal((ActType.OverWriting, ActType.Normal), (undead[0].CurrentActType, undead[1].CurrentActType));
    }

    [Fact]
    public void The_confused_turn_on_their_friends_and_when_they_come_to_on_the_monsters()
    {
        Hero.ownedCharacterData!.CommandList.Add(MasterManager.GetData<Command>(1)!);
        Assert.All(Acts(Hero, new QeltActSelectConfusion(ConfusionActionType.Member), 40), a => Assert.True(IsOn<BattlePlayerData>(a)));
        acts.Clear();
        // Back to the usual strategy, which decides at once and, unlike confusion before it, aims
        // at a monster.
        Hero.BattleUnitDataInfo.ActSelectController!.SetDafaultAct();
        Assert.True(IsOn<BattleEnemyData>(acts.Single()));
    }

    [Fact]
    public void The_confused_begin_no_fight_anew()
    {
        var owner = Hero.ownedCharacterData!;
        Data.TrainedParty.Raise(owner, 30);
        // The command is equipped through its Content row, so its id has to be looked up by kind
        // and value first.
        owner.EquipmentAbilitys.Add(
            ContentUtitlity.GetContentOfTypeValue(Vorn.Defaine.Content.ContentType.Command, Rows.Command.tide_6)!.Id
        );
        // Leaves the restarting spell as the only one he knows, with MP enough for it, so that if
        // he never casts it, neither choice nor cost is the reason.
        owner.OwnedAbilityList.Clear();
        owner.OwnedAbilityList.Add(new(Ability(Rows.Ability.second_draft), null, 0));
        owner.Parameter.CurrentMP = 99;
        Assert.All(Acts(Hero, new QeltActSelectConfusion(ConfusionActionType.Member), 30), static a =>
            Assert.Equal(Rows.Ability.fight, a.Ability!.Id)
        );
    }

    [Fact]
    public void Who_repeats_himself_does_his_last_act_again_as_far_as_he_can()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        // A healing spell that costs MP is needed, because the second half of the test takes the
        // MP away.
        Ability heals = MasterManager.GetList<Ability>().First(a => a is { TypeId: 1, UseValue: > 0, ProcessProg: "HEAL" });
        // A command without an ability of its own opens a whole group; this one opens the group to
        // which the spell belongs.
        var command = MasterManager.GetList<Command>().First(c => c.AbilityId == 0 && c.AbilityGroupId == heals.AbilityGroupId);
        Hero.ownedCharacterData!.CommandList.Add(command);
        Hero.ownedCharacterData.OwnedAbilityList.Add(new(heals, null, 0));
        // The last act healed himself. What is repeated is the spell and not the target, which is
        // chosen afresh below.
        Hero.ownedCharacterData.CommandHistoryData.ActDataList = [new BattleActData(Hero, [Hero], command, [heals], ActType.Normal)];
        Skirmish.Of(Hero).CurrentMP = 99;
        Skirmish.Of(skirmish.Friend).CurrentHP = 1;
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal((heals.Id, skirmish.Friend), (acts.Single().Ability!.Id, acts[0].TargetUnitDatas.Single())); // whoever needs it most
        // Without MP the spell can't be repeated, and the choice falls back to command 1 against
        // the first monster.
        Skirmish.Of(Hero).CurrentMP = 0;
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal((1, skirmish.Enemies[0]), (acts.Single().Command!.Id, acts[0].TargetUnitDatas.Single()));
    }

    [Fact]
    public void Who_plays_by_himself_spares_the_monster_that_fights_for_him()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        // The first monster now fights for him, so the blow must go to the second, although the
        // first would otherwise be the usual target.
        skirmish.Enemies[0].SetManipulate(true);
        auto.CreateActDataAuto();
        Assert.Equal(skirmish.Enemies[1], acts.Single().TargetUnitDatas.Single());
        // The others are brought down and marked as unable to fight as well, so that by either
        // sign they are no longer targets.
        PlayedBattle.Fell(skirmish.Enemies[1..]);
        foreach (var other in skirmish.Enemies[1..])
            Skirmish.Of(other).CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(skirmish.Enemies[0], acts.Single().TargetUnitDatas.Single()); // nobody else is left
    }

    [Fact]
    public void Who_repeats_himself_spends_nothing_on_those_who_need_nothing()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var command = MasterManager.GetData<Command>(3)!;
        Hero.ownedCharacterData!.CommandList.Add(command);
        var content = MasterManager.GetData<Content>(Rows.Content.name_tag)!;
        var tag = new OwnedItemData(content, MasterManager.GetData<Item>(Rows.Item.name_tag)!, 5);
        // The five tags are put into the battle's own stock, from which a repeated use would have
        // to be supplied.
        BattlePlugManager.Instance.FixedStatusInfo.SetItemData([tag]);
        Hero.ownedCharacterData.CommandHistoryData.ActDataList =
        [
            new BattleActData(Hero, [Hero], command, [tag], ActType.Normal, TargetType.SingleMember),
        ];
        auto.CreateActDataAuto();
        // The tag was used last and there are five left, but nobody has what it cures, so he
        // fights.
        Assert.Equal(1, acts.Single().Command!.Id);
        // Now the friend has the complaint that the tag removes, and the same history leads to the
        // item, aimed at him and not at the old target.
        Skirmish.Of(skirmish.Friend).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_out)!);
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal((command, skirmish.Friend), (acts.Single().Command, acts[0].TargetUnitDatas.Single()));

        // The friend's own use of a tag on himself is already waiting to be carried out, so a
        // second one would be wasted.
        BattlePlugManager.Instance.BattleActExection.SetBattleActData(
            new BattleActData(skirmish.Friend, [skirmish.Friend], command, [tag], ActType.Normal, TargetType.SingleMember)
        );
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(1, acts.Single().Command!.Id); // he is about to get one
    }

    [Fact]
    public void A_weapon_that_mends_is_of_use_to_whoever_is_hurt()
    {
        var (content, weapon) = (new Content { TypeId = (int)Vorn.Defaine.Content.ContentType.Weapon }, new Weapon());
        // A weapon in the form of an item, with candle as the ability it has when used; content
        // and weapon are otherwise bare, since only the effect matters to Needs.Helps.
        var thing = new OwnedItemData(content, weapon, 1, Ability(Rows.Ability.candle));
        var act = new BattleActData(
            Hero,
            [Hero],
            MasterManager.GetData<Command>(Rows.Command.items),
            [thing],
            ActType.Normal,
            TargetType.SingleMember
        );
        // The act is still aimed at the hero; Helps is asked about the friend, who is unhurt at
        // first.
        Assert.False(Needs.Helps(act, skirmish.Friend));
        Skirmish.Of(skirmish.Friend).CurrentHP = 1;
        Assert.True(Needs.Helps(act, skirmish.Friend));
    }

    [Theory]
    [InlineData(Rows.Item.lamp_sage, Rows.Condition.fogged), InlineData(Rows.Item.hand_mirror, Rows.Condition.frog)]
    public void Who_repeats_himself_helps_a_friend_whose_blows_are_in_vain(int thing, int condition)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        Hero.ownedCharacterData!.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.items)!);
        var content = new Content
        {
            Id = 1000000, // whatever has the same effect will do
            TypeId = (int)Vorn.Defaine.Content.ContentType.Item,
            TypeValue = thing,
        };
        BattlePlugManager.Instance.FixedStatusInfo.SetItemData([new OwnedItemData(content, MasterManager.GetData<Item>(thing)!, 1)]);
        // There is no history here: with the thing in stock and nobody ailing, the choice is to
        // fight.
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
        // The complaint makes the friend's blows useless, and that alone must be reason enough to
        // spend the only piece on him.
        Skirmish.Of(skirmish.Friend).CurrentConditionList.Add(MasterManager.GetData<Condition>(condition)!);
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal((Rows.Command.items, skirmish.Friend), (acts.Single().Command!.Id, acts[0].TargetUnitDatas.Single()));
    }

    [Theory]
    [InlineData(Rows.Ability.hot_iron, Rows.Condition.cast)]
    [InlineData(Rows.Ability.ebb, Rows.Condition.ebb)]
    public void Who_repeats_himself_gives_nobody_twice_what_he_still_has(int craft, int condition)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var ability = MasterManager.GetData<Ability>(craft)!;
        // Looks for the command that opens the spell's group, as a spell without a matching
        // command could not be chosen.
        var command = MasterManager.GetList<Command>().First(c => c.AbilityId == 0 && c.AbilityGroupId == ability.AbilityGroupId);
        Hero.ownedCharacterData!.CommandList.Add(command);
        Hero.ownedCharacterData.OwnedAbilityList.Add(new(ability, null, 0));
        // One spell is laid on a monster and the other on himself, so the last act needs the
        // fitting target.
        BattleUnitData target = craft == Rows.Ability.ebb ? skirmish.Enemies[0] : Hero;
        Hero.ownedCharacterData.CommandHistoryData.ActDataList = [new BattleActData(Hero, [target], command, [ability], ActType.Normal)];
        Skirmish.Of(Hero).CurrentMP = 99;
        auto.CreateActDataAuto();
        // Nobody has the condition yet, so the last act is worth doing again.
        Assert.Equal(craft, acts.Single().Ability!.Id);
        // The condition goes to the hero and all monsters, so that no untouched target is left for
        // the spell.
        foreach (BattleUnitData unit in (BattleUnitData[])[Hero, .. skirmish.Enemies])
            Skirmish.Of(unit).CurrentConditionList.Add(MasterManager.GetData<Condition>(condition)!);
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
    }

    /// <param name="isOfUse">Makes it worth a turn again.</param>
    void RepeatsOnlyWhenOfUse(int craft, BattleUnitData target, TargetType type, System.Action isOfUse)
    {
        // Decides twice from the same history. The first time the act must be passed over for a
        // plain fight; then isOfUse changes the battle, and the act must come back with the given
        // target among its targets.
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var (ability, owner) = (Ability(craft), Hero.ownedCharacterData!);
        Data.TrainedParty.Raise(owner, 30); // the dearest costs 24 MP
        // A command fits if it names the ability itself or opens its group. The check for a group
        // above 0 keeps abilities without one from matching every command without one.
        var command = MasterManager
            .GetList<Command>()
            .Last(c =>
                c.AbilityId == craft || c.AbilityId == 0 && ability.AbilityGroupId > 0 && c.AbilityGroupId == ability.AbilityGroupId
            );
        owner.CommandList.Add(command);
        // Nothing else is known to him, so he can't answer the need with some better spell and
        // hide the result.
        owner.OwnedAbilityList.Clear();
        owner.OwnedAbilityList.Add(new(ability, null, 0));
        owner.CommandHistoryData.ActDataList = [new BattleActData(Hero, [target], command, [ability], ActType.Normal, type)];
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
        isOfUse();
        acts.Clear();
        auto.CreateActDataAuto();
        // First fails if the target isn't there at all; with a whole party as target the others
        // may stand beside him.
        Assert.Equal((craft, target), (acts.Single().Ability!.Id, acts[0].TargetUnitDatas.First(t => t == target)));
    }

    [Theory]
    [InlineData(Rows.Ability.candle, TargetType.SingleMember, .7, 0)]
    [InlineData(Rows.Ability.soft_rain, TargetType.SingleMember, .7, Rows.Condition.soft_rain)]
    [InlineData(Rows.Ability.candle, TargetType.AllMember, .7, 0)]
    [InlineData(Rows.Ability.soup_round, TargetType.AllMember, .7, 0)]
    [InlineData(Rows.Ability.rinse, TargetType.SingleMember, 1, Rows.Condition.queasy)]
    [InlineData(Rows.Ability.salts, TargetType.SingleMember, 1, Rows.Condition.queasy)]
    [InlineData(Rows.Ability.roll_call, TargetType.SingleMember, 0, Rows.Condition.lamp_out)]
    public void Who_repeats_himself_mends_only_those_who_need_it(int craft, TargetType type, double health, int condition)
    {
        // Fetched once, before the first decision; the change below then works on the same friend
        // that the strategy looks at.
        var friend = Skirmish.Of(skirmish.Friend);
        RepeatsOnlyWhenOfUse(craft, skirmish.Friend, type, () =>
        {
            // Health is a share of the maximum: .7 of 200 would be 140, 1 leaves him unhurt and 0
            // fells him.
            friend.CurrentHP = (int)(health * friend.ConfirmedMaxHp());
            // 0 stands for no complaint: where the table has no row, the pattern fails and only
            // the hit points change.
            if (MasterManager.GetData<Condition>(condition) is { } complaint)
                friend.CurrentConditionList.Add(complaint);
        });
    }

    /// <summary>
    /// The first decision meets a monster in full health and must be a fight; only at 50 HP is the
    /// same monster worth catching.
    /// </summary>
    [Fact]
    public void Who_repeats_himself_catches_only_the_weary() =>
        RepeatsOnlyWhenOfUse(Rows.Ability.coop, skirmish.Enemies[1], TargetType.SingleEnemy, () =>
            Skirmish.Of(skirmish.Enemies[1]).CurrentHP = 50
        );

    [Fact]
    public void Who_repeats_himself_leaves_weather_that_hardly_harms()
    {
        // Sets the ability defense of all monsters alike, so that the spell finds no softer target
        // among them.
        void Ward(int defense) => Array.ForEach(skirmish.Enemies, e => Skirmish.Of(e).BaseAbilityDefense = defense);
        // Against 200 the spell does next to nothing and he prefers to fight; with 0 the same
        // spell is worth its cost.
        Ward(200);
        RepeatsOnlyWhenOfUse(Rows.Ability.cold_snap, skirmish.Enemies[0], TargetType.SingleEnemy, () => Ward(0));
    }

    /// <summary>It would hit himself.</summary>
    [Theory]
    [InlineData(Rows.Ability.cold_snap), InlineData(Rows.Ability.muffle)]
    public void Who_repeats_himself_casts_nothing_into_a_millpond(int craft)
    {
        // All monsters get it, so the first decision has no free target; later only the first one
        // is freed, and the spell must find exactly that one.
        foreach (var enemy in skirmish.Enemies)
            Skirmish.Of(enemy).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.millpond)!);
        RepeatsOnlyWhenOfUse(craft, skirmish.Enemies[0], TargetType.SingleEnemy, () =>
            Skirmish.Of(skirmish.Enemies[0]).CurrentConditionList.Clear()
        );
    }

    /// <summary>Pens and harps strike like spells.</summary>
    [Fact]
    public void Who_plays_by_himself_strikes_with_no_pen_into_a_millpond()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        // Without spells only the weapon is left to decide between striking and bracing.
        Hero.ownedCharacterData!.OwnedAbilityList.Clear();
        Hero.ownedCharacterData.EquipmentData[EquipSlotType.Slot1] = new OwnedItemClient().CreateOwnedItem(
            MasterManager.GetData<Content>(Rows.Content.almanac_pen)!,
            1
        )!;
        auto.CreateActDataAuto();
        // The pen is of use as long as nobody is behind a millpond; this shows that the second
        // result comes from the condition and not from the weapon.
        Assert.Equal(Rows.Ability.fight, acts.Single().Ability!.Id);
        foreach (var enemy in skirmish.Enemies)
            Skirmish.Of(enemy).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.millpond)!);
        acts.Clear();
        auto.CreateActDataAuto();
        // All targets would send the blow back, so he braces and doesn't strike.
        Assert.Equal(Rows.Ability.brace, acts.Single().Ability!.Id);
    }

    [Theory]
    [InlineData(0, true), InlineData(-1, false)]
    public void Nobody_throws_marks_that_he_has_not(int more, bool isPossible)
    {
        var command = MasterManager.GetData<Command>(Rows.Command.settle_up)!;
        // The price is level x DataA. If that came to 10 x 30, then 300 gil would be enough and
        // 299 not; the case with 0 shows that the exact sum will do.
        UserDataManager.Instance.OwendGil = Skirmish.Of(Hero).ConfirmedLevel() * Ability(Rows.Ability.settle_up).DataA + more;
        Assert.Equal(isPossible, ActUtility.CanPay(Hero.ownedCharacterData!, command));
    }

    [Fact]
    public void Who_repeats_himself_pays_no_marks_again()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var command = MasterManager.GetData<Command>(Rows.Command.settle_up)!;
        // He still has the command and used it last, so repeating would be possible in form; it
        // must be refused all the same, because it spends the party's gil.
        Hero.ownedCharacterData!.CommandList.Add(command);
        Hero.ownedCharacterData.CommandHistoryData.ActDataList =
        [
            new BattleActData(Hero, [skirmish.Enemies[0]], command, [Ability(19)], ActType.Normal),
        ];
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
    }

    [Theory]
    [InlineData(0, Rows.Ability.brace), InlineData(Rows.Command.stand_fast, Rows.Ability.stand_firm)]
    public void Who_repeats_himself_braces_as_his_coat_does_when_his_blows_are_crossed_out(int command, int stance)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        // For 0 there is no row and he keeps his commands as they are. Otherwise the stance of his
        // trade goes to the front of the list.
        if (MasterManager.GetData<Command>(command) is { } own)
            Hero.ownedCharacterData!.CommandList.Insert(0, own);
        // With this condition his blow is no choice, and what remains is the stance: the plain
        // one, or that of his own command where he has it.
        Skirmish.Of(Hero).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        auto.CreateActDataAuto();
        Assert.Equal(stance, acts.Single().Ability!.Id);
    }

    [Fact]
    public void Who_repeats_himself_does_by_trade_what_he_still_can_when_his_name_is_crossed_out()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var (candle, owner) = (Ability(Rows.Ability.candle), Hero.ownedCharacterData!);
        owner.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.lamp_1)!);
        // The spell is known, its command is there and the MP suffice, so only the condition can
        // keep him from casting it.
        owner.OwnedAbilityList.Add(new(candle, null, 0));
        Skirmish.Of(Hero).CurrentMP = 99;
        Skirmish.Of(Hero).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.crossed_name)!);
        owner.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.soup_round)!);
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Ability.brace, acts.Single().Ability!.Id); // nobody is hungry
        Skirmish.Of(skirmish.Friend).CurrentHP = 1;
        acts.Clear();
        auto.CreateActDataAuto();
        // The friend now needs help, and he gets it through the trade's command; candle would heal
        // too but stays barred.
        Assert.Equal(Rows.Ability.soup_round, acts.Single().Ability!.Id);
    }

    /// <summary>It would heal a monster.</summary>
    [Fact]
    public void Who_plays_by_himself_casts_nothing_on_a_friend_behind_a_millpond()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var (candle, owner, friend) = (Ability(Rows.Ability.candle), Hero.ownedCharacterData!, Skirmish.Of(skirmish.Friend));
        owner.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.lamp_1)!);
        // The spell comes with its Content row here, and there is no history, so the first choice
        // is wholly his own.
        owner.OwnedAbilityList.Add(
            new(candle, ContentUtitlity.GetContentOfTypeValue(Vorn.Defaine.Content.ContentType.Ability, candle.Id), 0)
        );
        (Skirmish.Of(Hero).CurrentMP, friend.CurrentHP) = (99, 1);
        // Without the millpond he heals the friend, which proves that spell, MP and need are all
        // in order.
        auto.CreateActDataAuto();
        Assert.Equal((candle, skirmish.Friend), (acts.Single().Ability, acts[0].TargetUnitDatas.Single()));
        friend.CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.millpond)!);
        // His own healing act becomes the last act, so that it is tempting both as a repetition
        // and as a free choice; he must refuse it in either way.
        owner.CommandHistoryData.ActDataList = [acts[0]];
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Ability.fight, acts.Single().Ability!.Id);
    }

    /// <summary>Everybody knows what a kettle can't stand. What a boss can't is the player's to find out, even if Odile has named it.</summary>
    [Theory]
    [InlineData(Rows.Monster.kettlewort, true), InlineData(Rows.Monster.old_toll, false)]
    public void Who_repeats_himself_has_listened_to_what_a_monster_cannot_stand(int monster, bool isTold)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var frost = Ability(Rows.Ability.cold_snap);
        var owner = Hero.ownedCharacterData!;
        Data.TrainedParty.Raise(owner, 30); // a blow is not much worse than weather
        ((Vorn.Data.PlayerCharacterParameter)owner.Parameter).AddtionalPower = 999;
        owner.CommandList.Add(MasterManager.GetList<Command>().Last(c => c.AbilityId == 0 && c.AbilityGroupId == frost.AbilityGroupId));
        owner.OwnedAbilityList.Add(new(frost, MasterManager.GetData<Content>(Rows.Content.cold_snap), 0));
        var large = skirmish.Enemies[0];
        // Only the master row differs between the two cases. The values in the fight are the same
        // for both, so the decision can depend only on what is commonly known of the monster.
        large.MonsterMaster = MasterManager.GetData<Monster>(monster)!;
        large.BattleUnitDataInfo.Parameter = new Vorn.Data.EnemyCharacterParameter(MasterManager.GetData<Monster>(Rows.Monster.old_toll)!)
        {
            BaseDefense = 0,
        };
        auto.CreateActDataAuto();
        // With the kettle he must choose the frost, with the boss anything but that.
        Assert.Equal(isTold, acts.Single().Ability!.Id == frost.Id);
    }

    /// <summary>Nor does he think of what he struck last.</summary>
    [Fact]
    public void Who_repeats_himself_strikes_whom_he_can_harm_and_braces_when_there_is_nobody()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        Hero.ownedCharacterData!.OwnedAbilityList.Clear(); // no weather either
        // The last blow went to the first monster, so a mere repetition would go there again.
        Hero.ownedCharacterData.CommandHistoryData.ActDataList =
        [
            BattleProvider.CreateFightActData(Hero, skirmish.Enemies[0], ActType.Normal),
        ];
        // More than his blow can get through, so striking that monster would come to nothing.
        const int shell = 250;
        Skirmish.Of(skirmish.Enemies[0]).BaseDefense = shell;
        auto.CreateActDataAuto();
        // The first monster is passed over for the second, whose defense is still low.
        Assert.Equal((Rows.Command.fight, skirmish.Enemies[1]), (acts.Single().Command!.Id, acts[0].TargetUnitDatas.Single()));
        // Once all have the shell, no blow is worth it, and he braces rather than strike in vain.
        foreach (var enemy in skirmish.Enemies)
            Skirmish.Of(enemy).BaseDefense = shell;
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Ability.brace, acts.Single().Ability!.Id);
    }

    /// <summary>Hatlifters can't stand thunder, and the snail beside them drinks it.</summary>
    [Fact]
    public void Who_repeats_himself_feeds_nobody_with_what_is_in_his_blade()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var (thunder, fire) = (Ability(Rows.Ability.live_iron), Ability(Rows.Ability.hot_iron));
        var owner = Hero.ownedCharacterData!;
        owner.CommandList.Add(MasterManager.GetList<Command>().Last(c => c.AbilityId == 0 && c.AbilityGroupId == thunder.AbilityGroupId));
        owner.OwnedAbilityList.Clear();
        // At first he knows the thunder alone, so he can't turn to another element until the test
        // allows it.
        owner.OwnedAbilityList.Add(new(thunder, MasterManager.GetData<Content>(Rows.Content.live_iron), 0));
        owner.Parameter.CurrentMP = 99;
        var (snail, hat) = (skirmish.Enemies[0], skirmish.Enemies[1]);
        // Changes how one monster takes thunder; the list belongs to monsters' parameters, hence
        // the cast.
        void TakesThunder(BattleUnitData enemy, ResistanceAttributeType how) =>
            ((Vorn.Data.EnemyCharacterParameter)Skirmish.Of(enemy)).ChangeResistanceAttributeList((int)AttributeType.Thunder, (int)how);
        TakesThunder(hat, ResistanceAttributeType.Weak);
        // The weakness has to be told as well as be there, since he may only act on what the
        // player can know.
        hat.IsWeaknessTold = true;
        auto.CreateActDataAuto();
        Assert.Equal(thunder, acts.Single().Ability);
        // The snail now gains from thunder while the hat still suffers from it; with both about,
        // he doesn't put thunder into the blade.
        TakesThunder(snail, ResistanceAttributeType.Absorption);
        acts.Clear();
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id); // he keeps it for a better moment

        var (cast, spell) = (MasterManager.GetData<Condition>(Rows.Condition.cast)!, new MagicSwordConditionFunction());
        Hero.BattleUnitDataInfo.LastAbility = thunder; // somebody chose it all the same
        // The thunder is put into the blade by hand, with the last ability, the condition and its
        // function, because acts are only recorded here and a cast would never take effect.
        Skirmish.Of(Hero).CurrentConditionList.Add(cast);
        spell.Init(Hero, cast);
        Hero.BattleUnitDataInfo.BattleConditionFunction.Add(spell);
        acts.Clear();
        auto.CreateActDataAuto();
        // With thunder in the blade he still fights, but strikes the hat, although the snail
        // stands first.
        Assert.Equal((Rows.Command.fight, hat), (acts.Single().Command!.Id, acts[0].TargetUnitDatas.Single()));

        // Removed from the battle's own list, which is what the strategy looks through. Only the
        // monster that drinks thunder is left.
        info.BattleEnemyDatasList.RemoveAll(e => e != snail);
        owner.OwnedAbilityList.Add(new(fire, MasterManager.GetData<Content>(Rows.Content.hot_iron), 0));
        acts.Clear();
        auto.CreateActDataAuto();
        // No target is left for the thunder he has, so it pays to change the blade to fire.
        Assert.Equal(fire, acts.Single().Ability);
    }

    [Theory]
    [InlineData(Rows.Ability.sorry), InlineData(Rows.Ability.wheel_smoke), InlineData(Rows.Ability.way_home)]
    public void Who_repeats_himself_does_not_run_from_the_next_fight(int escape)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var ability = Ability(escape);
        var owner = Hero.ownedCharacterData!;
        // Some escapes have a command to themselves and others belong to a group; either kind is
        // found, and a missing group doesn't match.
        var command = MasterManager
            .GetList<Command>()
            .First(c =>
                c.AbilityId == escape || c.AbilityId == 0 && ability.AbilityGroupId > 0 && c.AbilityGroupId == ability.AbilityGroupId
            );
        owner.CommandList.Add(command);
        owner.OwnedAbilityList.Add(new(ability, null, 0));
        owner.Parameter.CurrentMP = 99;
        // Command, ability and MP are all there and the escape was his last act, so only its
        // nature can keep him from doing it again.
        owner.CommandHistoryData.ActDataList = [new BattleActData(Hero, [Hero], command, [ability], ActType.Normal)];
        auto.CreateActDataAuto();
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
    }

    [Theory]
    [InlineData(Rows.Ability.page_torn), InlineData(Rows.Ability.hat_wheel)]
    public void Who_repeats_himself_gives_nobody_up(int craft)
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var (command, owner) = (MasterManager.GetData<Command>(Rows.Command.diary)!, Hero.ownedCharacterData!);
        Data.TrainedParty.Raise(owner, 30);
        owner.CommandList.Add(command);
        owner.OwnedAbilityList.Clear();
        owner.OwnedAbilityList.Add(new(Ability(craft), null, 0));
        owner.Parameter.CurrentMP = 99;
        owner.CommandHistoryData.ActDataList =
        [
            new BattleActData(Hero, [skirmish.Friend], command, [Ability(craft)], ActType.Normal, TargetType.SingleMember),
        ];
        // The friend is somewhat hurt, so there is a need that could tempt him to use the craft on
        // him.
        Skirmish.Of(skirmish.Friend).CurrentHP = (int)(.7 * Skirmish.Of(skirmish.Friend).ConfirmedMaxHp());
        // Twenty decisions are gathered without clearing between them, and not one may be the
        // craft.
        for (int i = 0; i < 20; i++)
            auto.CreateActDataAuto();
        Assert.All(acts, static a => Assert.Equal(Rows.Command.fight, a.Command!.Id));
    }

    /// <summary>Each monster can be robbed once.</summary>
    [Fact]
    public void Who_repeats_himself_goes_through_each_pocket_once()
    {
        var auto = new ActSelectAuto();
        auto.Init(Hero, info);
        var command = MasterManager.GetData<Command>(Rows.Command.salvage)!;
        var owner = Hero.ownedCharacterData!;
        owner.CommandList.Add(command);
        owner.CommandHistoryData.ActDataList =
        [
            new BattleActData(Hero, [skirmish.Enemies[0]], command, [Ability(Rows.Ability.salvage)], ActType.Normal),
        ];
        auto.CreateActDataAuto();
        // Nothing has been taken yet, so the last act is repeated on the same monster.
        Assert.Equal((command, skirmish.Enemies[0]), (acts.Single().Command, acts[0].TargetUnitDatas.Single()));
        // A monster row with nothing to steal stands for one that has been robbed.
        Monster empty = new() { Id = 9000 };
        skirmish.Enemies[0].MonsterMaster = empty;
        acts.Clear();
        auto.CreateActDataAuto();
        // The repetition moves on to the next monster that still has something, and the command
        // stays the same.
        Assert.Equal((command, skirmish.Enemies[1]), (acts.Single().Command, acts[0].TargetUnitDatas.Single()));
        foreach (var enemy in skirmish.Enemies)
            enemy.MonsterMaster = empty;
        acts.Clear();
        auto.CreateActDataAuto();
        // With every pocket empty the command is of no more use, and he fights.
        Assert.Equal(Rows.Command.fight, acts.Single().Command!.Id);
    }

    [Fact]
    public void Dances_and_rages_are_drawn_from_their_lists()
    {
        // Group 39 is the list from which the dance under test must draw; whatever falls outside
        // it fails the check below.
        int[] dance = [.. MasterManager.GetList<AbilityRandomGroup>().Where(g => g.GroupId == 39).Select(g => g.AbilityId)];
        var steps = Acts(Hero, new ActSelectDance(166), 60);
        // The dance begins with an interrupting act, made as soon as the strategy is set and
        // marked with its own kind.
        Assert.Equal((ActType.Interrupt, ActAbilityType.Dance_Desertlullaby), (steps[0].CurrentActType, steps[0].UseActAbilityType));
        Assert.All(steps, a => Assert.Contains(a.Ability!.Id, dance));
        // More than one step in sixty shows that they are drawn and not one and the same repeated.
        Assert.True(steps.DistinctBy(a => a.Ability!.Id).Count() > 1);
        // For 0 there is no list to draw from, so no act may come at all, neither at once nor in
        // the three turns.
        Assert.Empty(Acts(Hero, new ActSelectRampage(0), 3));
    }

    [Fact]
    public void The_crowd_sees_a_fight_whatever_the_fighter_can()
    {
        var fighter = new ActSelectColosseum();
        fighter.Init(Hero, info);
        for (int i = 0; i < 100; i++)
            fighter.CreateActDataAuto();
        // One decision may bring forth more than one act, so the count is a lower limit; what
        // matters is that no call stays without one.
        Assert.True(acts.Count >= 100);
        Assert.All(acts, a => Assert.NotEmpty(a.TargetUnitDatas));
    }

    [Fact]
    public void The_fighter_in_the_ring_does_what_his_trade_can()
    {
        var owner = Hero.ownedCharacterData!;
        // Begins with an empty list, so that the fighter has just the commands named here. All but
        // the fight use up things or gil, lead out of the ring or are otherwise not for it.
        owner.CommandList.Clear();
        foreach (
            int command in (int[])
                [
                    Rows.Command.fight,
                    Rows.Command.items,
                    Rows.Command.toss,
                    Rows.Command.sorry,
                    Rows.Command.settle_up,
                    Rows.Command.let_out,
                ]
        )
            owner.CommandList.Add(MasterManager.GetData<Command>(command)!);
        var fighter = new ActSelectColosseum();
        fighter.Init(Hero, info);
        // Gathers the distinct abilities of sixty decisions; null is allowed for acts that have
        // none, and would show up as a difference.
        HashSet<int?> Seen()
        {
            acts.Clear();
            for (int i = 0; i < 60; i++)
                fighter.CreateActDataAuto();
            return [.. acts.Select(a => a.Ability?.Id)];
        }
        Assert.Equal([Rows.Ability.fight], Seen()); // he costs the party nothing, and stays

        owner.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.shove)!);
        owner.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.lamp_1)!);
        var candle = Ability(Rows.Ability.candle);
        owner.OwnedAbilityList.Add(
            new(candle, ContentUtitlity.GetContentOfTypeValue(Vorn.Defaine.Content.ContentType.Ability, candle.Id), 0)
        );
        owner.Parameter.CurrentMP = 99;
        // The set has no order, so it is sorted; the expected ids therefore have to stand in
        // ascending order.
        Assert.Equal([Rows.Ability.fight, Rows.Ability.shove, Rows.Ability.candle], Seen().Order());
    }

    [Fact]
    public void The_fighter_in_the_ring_finishes_his_fight()
    {
        var owner = Hero.ownedCharacterData!;
        owner.CommandList.Clear();
        owner.OwnedAbilityList.Clear();
        foreach (int command in (int[])[Rows.Command.fight, Rows.Command.tide_6, Rows.Command.diary])
            owner.CommandList.Add(MasterManager.GetData<Command>(command)!);
        // Each of these is known with its Content row and there is MP for it, yet in the ring none
        // of them may be chosen over the fight.
        foreach (int spell in (int[])[Rows.Ability.second_draft, Rows.Ability.way_home, Rows.Ability.two_bells, Rows.Ability.page_torn])
            owner.OwnedAbilityList.Add(
                new(Ability(spell), ContentUtitlity.GetContentOfTypeValue(Vorn.Defaine.Content.ContentType.Ability, spell), 0)
            );
        owner.Parameter.CurrentMP = 99;
        var fighter = new ActSelectColosseum();
        fighter.Init(Hero, info);
        for (int i = 0; i < 60; i++)
            fighter.CreateActDataAuto();
        Assert.All(acts, a => Assert.Equal(Rows.Ability.fight, a.Ability!.Id));
    }

    /// <summary>One that rages rages on when it has come to itself otherwise.</summary>
    [Theory]
    [InlineData(ConditionType.Zombie, typeof(ActSelectZombie))]
    [InlineData(ConditionType.Confusion, typeof(ActSelectEnemyConfusion))]
    [InlineData(ConditionType.Bersak, typeof(ActSelectBersak))]
    public void What_else_is_the_matter_with_a_monster_goes_on(ConditionType type, Type strategy)
    {
        var monster = skirmish.Enemies[0];
        Skirmish.Of(monster).CurrentConditionList.Add(ConditionUtility.First(type)!);
        // The usual strategy isn't simply restored: the conditions still on the monster are looked
        // at, and the one that remains decides.
        monster.BattleUnitDataInfo.ActSelectController!.SetDafaultAct();
        Assert.IsType(strategy, monster.BattleUnitDataInfo.ActSelectController.GetAct());
    }

    [Fact]
    public void The_black_belt_answers_three_blows_of_four()
    {
        // Made without a table row, as only the type of the condition matters for the answer.
        Skirmish.Of(Hero).CurrentConditionList.Add(new() { ConditionType = (int)ConditionType.BlackBelt });
        acts.Clear();
        // Each call reports one blow from the second monster to the hero, who then may or may not
        // answer.
        for (int i = 0; i < 1000; i++)
            Hero.BattleUnitDataInfo.ActSelectController!.ActSelectReceivedDamage(
                [Hero],
                skirmish.Enemies[1],
                HitType.Hit,
                Ability(1),
                null
            );
        // Three of four would be 750 of 1000. The usual spread is about 14, so limits of 50 to
        // either side leave room for chance and still tell 75 percent from 65 or 85.
        Assert.InRange(acts.Count, 700, 800);
        // The roles are reversed: the one who was struck attacks, the striker is his target, and
        // the act goes in between the ordinary turns.
        Assert.All(acts, a =>
            Assert.Equal((Hero, skirmish.Enemies[1], ActType.Interrupt), (a.AttackUnitData, a.TargetUnitDatas[0], a.CurrentActType))
        );
    }
}
