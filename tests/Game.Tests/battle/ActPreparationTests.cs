/*
 * Checks how an act is made ready before it is carried out. A test builds a BattleActData, hands
 * it to FunctionProvider.CreateActFunction through Stage, and looks at the type of the staging
 * that comes back. Staging can also change the act itself, such as its ability or its items, so
 * some tests read the act afterwards. The constructor puts one member and one monster into the
 * shared battle status, and the Duel is disposed of after each test.
 */
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

public sealed class ActPreparationTests : IDisposable
{
    /// <summary>
    /// Has to stay the first field: initializers run in the order of the text, and those below
    /// already read the member and the master tables.
    /// </summary>
    readonly Duel duel = new();
    readonly BattlePlayerData member = new() { ownedCharacterData = Duel.Member };
    readonly BattleEnemyData monster = new() { UniqueId = 1, MonsterMaster = MasterManager.GetData<Monster>(1) };

    public void Dispose() => duel.Dispose();

    public ActPreparationTests()
    {
        (member.BattleUnitDataInfo.Parameter, monster.BattleUnitDataInfo.Parameter) = (
            Duel.Member.Parameter,
            new EnemyCharacterParameter(monster.MonsterMaster!)
        );
        // The battle status is shared, and staging looks there for others who could be hit or
        // helped, so both sides have to be entered and not just named in the act.
        var battle = BattlePlugManager.Instance.BattleStatusControl;
        battle.BattleStatusControlInfo.BattlePlayerDatasList.Add(member);
        battle.BattleStatusControlInfo.BattleEnemyDatasList.Add(monster);
    }

    /// <summary>
    /// Without a user the member acts on the monster; with one, the target is the member. Ability 0
    /// stands for an act with no ability at all, which gives an empty list.
    /// </summary>
    BattleActData Act(int ability, int command = 0, BattleUnitData? user = null) =>
        new(
            user ?? member,
            [user is null ? monster : member],
            MasterManager.GetData<Command>(command),
            ability == 0 ? [] : [MasterManager.GetData<Ability>(ability)!],
            BattleActData.ActType.Normal
        );

    static ActFunctionBase Stage(BattleActData act) => FunctionProvider.CreateActFunction(act);

    [Theory]
    [
        InlineData(1, typeof(FightActFunctionQelt)),
        InlineData(7, typeof(KickEffectActFunction)),
        InlineData(10, typeof(NonMesViewActFunction)),
        InlineData(0, typeof(NonEffectActFunction))
    ]
    public void Every_kind_is_staged_in_its_way(int ability, Type staging) =>
        Assert.IsType(staging, Stage(Act(ability, ability == 1 ? 1 : 0)));

    [Fact]
    public void Without_MP_a_spell_fails_unless_somebody_else_paid()
    {
        // Picked by its properties and not by a number, so that the test outlives changes to the
        // table. It must cost something, or 0 MP would be enough.
        int spell = MasterManager.GetList<Ability>().First(a => a.ProcessProg == "ELEMENT_DAMAGE" && a.UseValue > 0 && a.TypeId == 2).Id;
        Duel.Member.Parameter.CurrentMP = 0;
        var act = Act(spell);
        Assert.IsType<UnexplodedActFunction>(Stage(act));
        Assert.False(act.IsExecuteMp);
        // The same act is staged again with 0 MP still, so the flag alone makes the difference.
        act.isCopiedAct = true;
        Assert.IsType<ChantingActFunction>(Stage(act));
    }

    [Fact]
    public void Nobody_left_to_hit()
    {
        // The monster is the only enemy in the list, so no other target can take its place.
        monster.BattleUnitDataInfo.Parameter!.CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
        Assert.IsType<UnexplodedActFunction>(Stage(Act(1, 1)));
    }

    [Fact]
    public void Two_things_make_a_third_and_others_are_given_back()
    {
        var mix = BattleExtraDesc.Current.formulation_combination[0];
        (BattleActData, ActFunctionBase) Mix(int one, int other)
        {
            // Recipes name items, but an owned thing also needs its content row, which is found by
            // type 1 and the item's id. The objects are new and are not those in the bag.
            OwnedItemData Thing(int item) =>
                new(
                    MasterManager.GetList<Content>().First(c => c.TypeId == 1 && c.TypeValue == item),
                    MasterManager.GetData<Item>(item)!,
                    1
                );
            var act = new BattleActData(
                member,
                [member],
                null,
                null,
                [Thing(one), Thing(other)],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.SingleMember,
                BattleActData.UseType.Item,
                BattleActData.ArmType.Non,
                true,
                false
            );
            return (act, Stage(act));
        }
        // The bag is counted by content id, so the recipe's two item ids are translated first.
        int[] bag =
        [
            .. new[] { mix.itemId_1, mix.itemId_2 }.Select(i =>
                MasterManager.GetList<Content>().First(c => c.TypeId == 1 && c.TypeValue == i).Id
            ),
        ];
        // Brings both to exactly 5, whatever the Duel gave at the start.
        foreach (int content in bag)
            new OwnedItemClient().AddOwnedItem(content, 5 - Count(content));
        // The ids are handed over in the opposite order to the recipe's, so a match must not
        // depend on which comes first. Staging then sets the ability and empties the item list.
        var (good, staged) = Mix(mix.itemId_2, mix.itemId_1);
        Assert.Equal((mix.ability_id, typeof(ChantingActFunction), 0), (good.Ability!.Id, staged.GetType(), good.itemList.Count));
        // One thing taken twice matches no recipe and becomes ability 31, which fails.
        var (bad, refused) = Mix(mix.itemId_1, mix.itemId_1);
        Assert.Equal((31, typeof(UnexplodedActFunction)), (bad.Ability!.Id, refused.GetType()));
        // The good mixture takes one of each, 5 - 1 = 4. Had the bad one not been given back, the
        // first thing would be down to 2.
        BattlePlugManager.Instance.FixedStatusInfo.SaveItem();
        Assert.Equal([4, 4], bag.Select(Count)); // one mixture is gone
        static int Count(int content) => UserDataManager.Instance.SearchOwnedItem(content)?.Count ?? 0;
    }

    [Theory]
    [InlineData(99)] // the one that was used has left room
    [InlineData(0)] // the stolen one itself was used
    public void Whoever_uses_one_and_steals_one_has_as_many_as_before(int before)
    {
        const int cordial = Rows.Content.red_cordial;
        static int Count() => UserDataManager.Instance.SearchOwnedItem(cordial)?.Count ?? 0;
        // Starts from nothing, so that the count is known before the wanted number is added.
        new OwnedItemClient().RemoveOwnedItem(cordial, Count());
        if (before > 0)
            new OwnedItemClient().AddOwnedItem(cordial, before);
        var content = MasterManager.GetData<Content>(cordial)!;
        // Use and theft are only noted until SaveItem settles them together: 99 - 1 + 1 = 99, and
        // 0 - 1 + 1 = 0. Settled one by one, the first case could run into the limit and the
        // second below zero.
        BattlePlugManager.Instance.FixedStatusInfo.UseItem(new(content, MasterManager.GetData<Item>(content.TypeValue)!, 1));
        BattlePlugManager.Instance.BattleStealItemPlug.StealItem(cordial, 1);
        BattlePlugManager.Instance.FixedStatusInfo.SaveItem();
        Assert.Equal(before, Count());
    }

    [Fact]
    public void Whoever_imitates_a_spoilt_mixture_spoils_one_too()
    {
        var act = Act(Rows.Ability.oh_dear);
        // Being copied frees an act from its MP cost, but it must not turn this ability into a
        // success.
        act.isCopiedAct = true;
        Assert.IsType<UnexplodedActFunction>(Stage(act));
    }

    /// <summary>Another friend would be taken for the fallen one, or the user himself.</summary>
    [Fact]
    public void Nobody_gives_himself_up_for_a_friend_who_has_fallen_meanwhile()
    {
        new OwnedCharacterClient().AddFromMaster(MasterManager.GetData<CharacterStatus>(2), "");
        var friend = new BattlePlayerData { ownedCharacterData = UserDataManager.Instance.OwnedCharacterList[^1] };
        // Friend and owned character share one parameter object, so the condition added below is
        // seen through both.
        var parameter = friend.BattleUnitDataInfo.Parameter = friend.ownedCharacterData.Parameter;
        BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo.BattlePlayerDatasList.Add(friend);
        Assert.IsType<ChantingActFunction>(GiveUp());
        parameter.CurrentConditionList.Add(ConditionUtility.First(ConditionType.UnableFight)!);
        Assert.IsType<DoEffectUnexplodedActFunction>(GiveUp());

        // Builds a new act for each call, so nothing from the first staging can carry over to the
        // second.
        ActFunctionBase GiveUp() =>
            Stage(
                new(
                    member,
                    [friend],
                    MasterManager.GetData<Command>(Rows.Command.diary),
                    [MasterManager.GetData<Ability>(Rows.Ability.page_torn)!],
                    BattleActData.ActType.Normal
                )
            );
    }

    [Theory]
    [InlineData(Rows.Ability.herd), InlineData(Rows.Ability.coop)]
    public void No_boss_follows_anybody_or_fits_into_a_basket(int ability)
    {
        foreach (var boss in MasterManager.GetList<Monster>().Where(static m => m.IsBoss()))
        {
            monster.MonsterMaster = boss;
            // The name stands on both sides, so it cannot fail by itself but tells in the message
            // which boss did.
            Assert.Equal((boss.MesIdName, typeof(UnexplodedActFunction)), (boss.MesIdName, Stage(Act(ability)).GetType()));
        }
    }

    [Fact]
    public void The_furious_monster_swings_wildly()
    {
        monster.BattleUnitDataInfo.Parameter!.CurrentConditionList.Add(ConditionUtility.First(ConditionType.Bersak)!);
        var act = Act(1, user: monster);
        // Staged for its effect on the act: the plain blow is replaced by ability 381.
        Stage(act);
        Assert.Equal(381, act.Ability!.Id);
    }

    /// <summary>
    /// Three stand in front, counted from the id of the first monster. With first 4, 6 - 4 = 2 is
    /// still in front and 7 - 4 = 3 is behind.
    /// </summary>
    [Theory]
    [InlineData(1, 3, false), InlineData(1, 4, true), InlineData(4, 6, false), InlineData(4, 7, true)]
    public void Rows_of_monsters_move_up(int first, int asked, bool isBehind)
    {
        monster.UniqueId = first;
        Assert.Equal(isBehind, BattleProviderManager.GetSerialBattleUtility().GetCorpsIdEnemy(asked) == Vorn.Defaine.User.CorpsId.Back);
    }
}
