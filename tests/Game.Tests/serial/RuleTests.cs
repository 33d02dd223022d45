/*
 * Checks the title's rules for weapons, commands, abilities, break-ups in battle and a number of
 * small lookups. The constructor puts the title's providers in place and lets one member join,
 * whom the tests then equip and change. Most tests fill a few master rows, set the member up, ask
 * a provider through Rules and compare the answer. Rules that need a running battle find one in
 * BattleUtility.Current, where a small Fight is placed. That battle, the touch setting and the
 * stored data are shared, so Dispose sets them back.
 */
using Game.Tests.Data;
using Serial;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Interpreter;
using Vorn.Management;
using static Vorn.Battle.BattlePopPlug;

namespace Game.Tests.Serials;

/// <summary>Weapons, commands, abilities and small tables of the title.</summary>
public sealed class RuleTests : IDisposable
{
    readonly Party party = new();
    readonly OwnedCharacterData member;

    public RuleTests()
    {
        Title.Use();
        member = party.Join(1);
    }

    public void Dispose()
    {
        BattleUtility.Current = null;
        SystemConfig.Instance.IsTouchGamepadEnabled = true;
        DataStorage.Instance.Initialize();
        UserDataManager.Instance.Initialize();
        party.Dispose();
    }

    static ProviderManager Rules => ProviderManager.Instance;
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// A hand is written as type and attack, so "1:20" is a weapon of type 1 with attack 20. Two of
    /// type 1 add up to 30, and an empty hand or one with type 2 and attack 0 changes nothing. Type
    /// 3 beside a weapon makes the rule take the attack of all equipment, the 99 passed in below.
    /// </summary>
    [Theory]
    [InlineData("1:20", "", 20)] // one weapon
    [InlineData("1:20", "2:0", 20)]
    [InlineData("", "1:10", 10)]
    [InlineData("2:0", "1:10", 10)]
    [InlineData("1:20", "1:10", 30)] // two
    [InlineData("1:20", "3:7", 99)] // another thing: all equipment counts
    [InlineData("", "2:6", 6)]
    [InlineData("", "", 0)]
    public void Attack_comes_from_the_hands(string right, string left, int attack)
    {
        // The right hand gets id 101 and the left 102. The index is taken before empty hands are
        // dropped, so a left weapon alone is still 102. The type must be a single digit, as the
        // attack is read from the third character on.
        Tables.Fill<Weapon>([
            .. new[] { right, left }.Select((w, i) => w == "" ? null : $"id={101 + i} type_id={w[0]} attack={w[2..]}").OfType<string>(),
        ]);
        member.EquipmentData.Clear();
        foreach (int hand in new[] { 1, 2 })
            if (MasterManager.GetData<Weapon>(100 + hand) is { } weapon)
                member.EquipmentData[(EquipSlotType)hand] = new(MasterManager.GetData<Content>(100 + hand)!, weapon, 1, null);
        Assert.Equal(
            attack,
            Rules.ParameterProvider.GetWeaponOffensivePower(
                new Dictionary<ParameterBase.Type, ParameterBase> { [ParameterBase.Type.Equipment] = new() { Attack = 99 } },
                member
            )
        );
    }

    /// <summary>
    /// Half the escapes sharpen the knife: 9 / 2 = 4, so 1 becomes 5, and both results stop at 127.
    /// The other weapon loses one for each escape, less a fifth of the deeds: 30 - 55 / 5 = 19, so
    /// 100 becomes 81. More relief than escapes gives no bonus. In hand the attack ends at 0, while
    /// the lists show the full -200.
    /// </summary>
    [Theory]
    [InlineData(Rows.Weapon.farewell_knife, 1, 9, 0, 5, 4)] // sharpened
    [InlineData(Rows.Weapon.farewell_knife, 1, 300, 0, 127, 127)]
    [InlineData(Rows.Weapon.harrowsteel, 100, 30, 0, 70, -30)]
    [InlineData(Rows.Weapon.harrowsteel, 100, 30, 55, 81, -19)] // a good deed in five makes up for one
    [InlineData(Rows.Weapon.harrowsteel, 100, 3, 55, 100, 0)]
    [InlineData(Rows.Weapon.harrowsteel, 100, 200, 0, 0, -200)]
    public void Two_weapons_remember_escapes(int id, int attack, int escapes, int deeds, int inHand, int inLists)
    {
        Tables.Fill<Weapon>($"id={id} type_id=1 attack={attack}");
        Tables.Fill<Content>($"id={id} type_id=2 type_value={id}");
        member.EquipmentData.Clear();
        member.EquipmentData[EquipSlotType.Slot1] = new(MasterManager.GetData<Content>(id)!, MasterManager.GetData<Weapon>(id)!, 1, null);
        (Data.EscapeCount, Data.HarrowsteelEscapeCount, Data.HarrowsteelReliefCount) = (escapes, escapes, deeds);
        // The first call gives the whole attack in hand and gets no parameters, so the weapon
        // alone decides. AddAttack gives just the change. Both escape counters hold the same
        // number, so one column serves either weapon.
        Assert.Equal(
            (inHand, inLists),
            (
                Rules.ParameterProvider.GetWeaponOffensivePower(new Dictionary<ParameterBase.Type, ParameterBase>(), member),
                Rules.WeaponProvider.AddAttack(id)
            )
        );
    }

    /// <summary>
    /// data_a is the accuracy for BOW1, but not for SWORD, where 1 does not mean one percent and
    /// the answer is the full 100.
    /// </summary>
    [Theory]
    [InlineData("SWORD", 1, 100)] // the number means something else
    [InlineData("BOW1", 85, 85)]
    public void Weapons_tell_how_sure_they_are(string way, int number, int accuracy)
    {
        Tables.Fill<Weapon>("id=14 type_id=1");
        Tables.Fill<Content>("id=14 type_id=2 type_value=14");
        // The entry is found by weapon_id, so it must carry the id of the weapon equipped below.
        Vorn.Battle.BattleExtraDesc.Current.weapon_prog_list =
        [
            new()
            {
                weapon_id = 14,
                weapon_prog = way,
                data_a = number,
            },
        ];
        member.EquipmentData.Clear();
        member.EquipmentData[EquipSlotType.Slot1] = new(MasterManager.GetData<Content>(14)!, MasterManager.GetData<Weapon>(14)!, 1, null);
        Assert.Equal(accuracy, Rules.ParameterProvider.GetAccuracyRate(member));
        Vorn.Battle.BattleExtraDesc.Current = new();
    }

    /// <summary>
    /// The results are cut to whole numbers, and a second ability works on what the first has
    /// raised. With 999 HP, 30 percent is 299.7, so 299; then 20 percent of 1298 is 259.6, so 259,
    /// and together 558. Adding both parts of 999 would give 498. Abilities that do not concern HP
    /// give 0.
    /// </summary>
    [Theory]
    [InlineData("330 0", 299)]
    [InlineData("330 329", 558)]
    [InlineData("331 317", 0)]
    public void Abilities_give_a_part_of_all_HP(string abilities, int more)
    {
        // The expected numbers are parts of this base of 999.
        member.SetCharacterStatus(new() { Id = 1, Hp = 999 }, false);
        member.EquipmentAbilitys.Clear();
        member.EquipmentAbilitys.AddRange(abilities.Split(' ').Select(int.Parse));
        Assert.Equal(more, Rules.PassiveAbilityProvider.GetValue(member, ParameterType.HP));
    }

    /// <summary>
    /// Command 1 comes first, then those in the slots in slot order, then the rest, with 3 before 4
    /// though it was given later. Job 2 has 9 ahead of its slots. Job 22 begins with 44 instead,
    /// and 1 moves behind the slots.
    /// </summary>
    [Theory]
    [InlineData(1, "20 7", "3 7 1 20", "1 20 7 3")]
    [InlineData(1, "0 7", "4 3 7 1", "1 7 3 4")]
    [InlineData(22, "5 6 9", "1 9 44 5 6", "44 5 6 9 1")]
    [InlineData(2, "5", "3 9 5 1", "1 9 5 3")]
    public void Commands_have_their_places(int job, string slots, string commands, string sorted)
    {
        int[] Ids(string text) => [.. text.Split(' ').Select(int.Parse)];
        Tables.Fill<Command>([.. Ids(commands).Select(id => $"id={id}")]);
        // A slot holds the id of a content and not of a command: command 20 is reached through
        // content 320, whose type_value is 20. Zero is an empty slot and gets no row.
        Tables.Fill<Content>([.. Ids(slots).Where(id => id != 0).Select(id => $"id={300 + id} type_id=7 type_value={id}")]);
        member.JobId = job;
        member.CommandList.Clear();
        member.CommandList.AddRange(Ids(commands).Select(id => MasterManager.GetData<Command>(id)!));
        member.EquipmentAbilitys.Clear();
        member.EquipmentAbilitys.AddRange(Ids(slots).Select(id => id == 0 ? 0 : 300 + id));
        Rules.CommandSortProvider.SortBattleCommand(member);
        Assert.Equal(sorted, string.Join(' ', member.CommandList.Select(c => c.Id)));
    }

    /// <summary>
    /// Command 31 goes to the index that 30 had before anything moved. In "30 5 31" that is 0, so
    /// 31 lands in front; in "31 5 30" it is 2, and once 31 is taken out, index 2 is the end,
    /// behind 30. Without 30 the order stays.
    /// </summary>
    [Theory]
    [InlineData("30 5 31", "31 30 5")]
    [InlineData("31 5 30", "5 30 31")]
    [InlineData("31 5", "31 5")]
    public void To_let_go_stands_beside_to_catch(string commands, string sorted)
    {
        List<Command> list = [.. commands.Split(' ').Select(id => new Command { Id = int.Parse(id) })];
        Assert.Same(list, Rules.CommandSortProvider.SortBattleCommand(1, list));
        Assert.Equal(sorted, string.Join(' ', list.Select(c => c.Id)));
        member.CommandList.Clear();
        member.CommandList.AddRange(list);
        // Three commands mean that 30 is among them. Command 31 counts as present just then, even
        // though "31 5" contains it, while 8 counts as present without being in the list.
        Assert.Equal(
            (list.Count == 3, true),
            (Rules.CommandProvider.HasCommand(member, new() { Id = 31 }), Rules.CommandProvider.HasCommand(member, new() { Id = 8 }))
        );
    }

    /// <summary>
    /// An ability is written as type, id and level. Type 1 goes by level and then by id, so 8 with
    /// level 1 precedes 7 and 9 with level 2. Type 504 goes by id whatever the level. Types follow
    /// each other in ascending order, and type 4 keeps the order given, 9 before 8.
    /// </summary>
    [Theory]
    [InlineData("1:9:2 1:8:1 1:7:2", "8 7 9")] // spells by level
    [InlineData("504:9:1 504:8:2", "8 9")] // others by number
    [InlineData("502:3:1 11:9:1", "9 3")]
    [InlineData("4:9:1 4:8:1 3:7:1", "7 9 8")] // the rest as it was, by kind
    public void Abilities_are_listed_in_order(string abilities, string sorted) =>
        Assert.Equal(
            sorted,
            string.Join(
                ' ',
                Rules
                    .AbilitySortProvider.SortAbilityList([
                        .. abilities
                            .Split(' ')
                            .Select(a => a.Split(':'))
                            .Select(a => new OwnedAbility(
                                new()
                                {
                                    TypeId = int.Parse(a[0]),
                                    Id = int.Parse(a[1]),
                                    AbilityLv = int.Parse(a[2]),
                                },
                                null,
                                0
                            )),
                    ])
                    .Select(a => a.Ability.Id)
            )
        );

    [Fact]
    public void Groups_of_weapons_say_what_can_be_done_with_them()
    {
        // Group 1 opens a weapon to magic, group 2 to both hands. The mail stands in group 1 too
        // and is still refused, so the group alone does not decide.
        Tables.Fill<WeaponGroup>(
            $"id=1 group_id=1 weapon_id={Party.Sword}",
            $"id=2 group_id=2 weapon_id={Party.Claymore}",
            $"id=3 group_id=1 weapon_id={Party.Mail}"
        );
        var (equipment, abilities) = (Rules.EquipmentItemProvider, Rules.EquipmentAbilityProvider);
        Assert.Equal(
            (true, false, false),
            (equipment.CanMagicSword(Party.Sword), equipment.CanMagicSword(Party.Claymore), equipment.CanMagicSword(Party.Mail))
        );
        Assert.Equal(
            (true, true, false),
            (
                equipment.CanTwoHandEquip(Party.Claymore),
                abilities.IsBothHandsWeaponByWeaponId(Party.Claymore),
                abilities.IsBothHandsWeaponByWeaponId(Party.Sword)
            )
        );
        // The id is the same in both calls. The category has to fit as well: 12 passes and 13 does
        // not.
        Assert.Equal(
            (true, false),
            (
                equipment.IsOneHandEquipBow(new() { Id = Rows.Weapon.magic_bow, CategoryType = 12 }),
                equipment.IsOneHandEquipBow(new() { Id = Rows.Weapon.magic_bow, CategoryType = 13 })
            )
        );
        // Three calls leave a single 356: neither the repeated 392 nor the call with 391 adds
        // another entry.
        Rules.MagicSwordProvider.UpdateOwnedData(392);
        Rules.MagicSwordProvider.UpdateOwnedData(392);
        Rules.MagicSwordProvider.UpdateOwnedData(391);
        Assert.Equal([356], Data.OwnedMagicList);
    }

    /// <summary>
    /// The least a rule needs of a battle. The same figures stand on both sides, and IsUser says
    /// yes to Quick for whoever asks, which decides the outcome where no condition does.
    /// </summary>
    sealed class Fight : ICurrentBattle
    {
        public IReadOnlyCollection<CharacterParameterBase> Players { get; init; } = [];
        public IReadOnlyCollection<CharacterParameterBase> Enemies => Players;

        public bool IsMatchBattleFlagTypes(BattleFlagType type) => false;

        public bool IsUser(FieldConditionType type, BattleUnitData unit) => type == FieldConditionType.Quick;

        public BattleActData? StagingAct { get; init; }
        public List<OwnedItemData> Used { get; } = [];

        /// <summary>
        /// Takes note of the thing and leaves its Count alone, so a smaller Count in a test comes
        /// from the rule itself.
        /// </summary>
        public void UseItem(OwnedItemData item) => Used.Add(item);
    }

    sealed class Unit : BattleUnitData;

    [Theory]
    [InlineData(false, "BATTLE_EQUIPMENT_BREAK", 1)]
    [InlineData(true, "", 2)] // whoever imitates it has no such thing
    public void Some_weapons_break_when_they_are_used(bool isCopied, string message, int left)
    {
        Tables.Fill<Weapon>("id=9");
        Tables.Fill<Content>("id=209 type_id=2 type_value=9 mes_id_name=N9");
        // The settings in force are kept here, because the test replaces the shared object and
        // must put it back.
        var (before, item) = (
            BattleExtraDesc.Current,
            new OwnedItemData(MasterManager.GetData<Content>(209)!, MasterManager.GetData<Weapon>(9)!, 2, null)
        );
        var fight = new Fight { StagingAct = new() { isCopiedAct = isCopied } };
        BattleUtility.Current = fight;
        // The old text shows that the rule empties the key even when nothing breaks.
        string key = "old";
        Rules.BattleActExeProvider.UseFixedWeaponByItem(member, item, ref key);
        Assert.Equal(("", 2), (key, item.Count));
        try
        {
            // A weapon breaks if its content is listed, so the entry names content 209 and not
            // weapon 9. The same call just before, without the entry, left both pieces whole.
            BattleExtraDesc.Current = new() { use_destory_item_by_weapon = [new() { content_id = 209 }] };
            Rules.BattleActExeProvider.UseFixedWeaponByItem(member, item, ref key);
            // The name of the thing is noted for a copied act as well, but then there is no
            // message, both pieces remain and nothing is used. Otherwise one of two is left and
            // one use is recorded, 2 - 1 = 1.
            Assert.Equal((message, left, "N9", 2 - left), (key, item.Count, fight.StagingAct!.useItemMessageId, fight.Used.Count));
        }
        finally
        {
            BattleExtraDesc.Current = before;
        }
    }

    [Fact]
    public void Support_abilities_work_in_battles()
    {
        var passive = PassiveContentManagement.Instance;
        Tables.Fill<Weapon>("id=202");
        Tables.Fill<Content>("id=202 type_id=2 type_value=202");
        member.EquipmentData[EquipSlotType.Slot1] = new(MasterManager.GetData<Content>(202)!, MasterManager.GetData<Weapon>(202)!, 1, null);
        // No battle is running yet, so the cost of 10 stays as it is.
        Assert.Equal(10, passive.GetMPDiameter(member, 10));
        BattleUtility.Current = new Fight { Players = [member.Parameter] };
        // In battle the cost is halved and cut down, 7 to 3, but a cost of 1 does not fall to 0,
        // and what costs nothing stays free.
        Assert.Equal([5, 3, 1, 0], new[] { 10, 7, 1, 0 }.Select(cost => passive.GetMPDiameter(member, cost)));

        // The weight without any ability, against which the next results are read.
        Assert.Equal(
            (20, 20),
            (
                passive.GetPreeMptiveWeight([member], PreeMptiveState.PreeMptive, 20),
                passive.GetPreeMptiveWeight([member], PreeMptiveState.BackAttack, 20)
            )
        );
        // With these four abilities the weight of a first strike triples from 20 to 60 and an
        // attack from behind gets 0, which rules it out. The normal start keeps its 20.
        member.OwnedAbilityList = [.. new[] { 71, 75, 77, 78 }.Select(id => new OwnedAbility(new() { Id = id }, null, 0))];
        Assert.Equal(
            (60, 0, 20),
            (
                passive.GetPreeMptiveWeight([member], PreeMptiveState.PreeMptive, 20),
                passive.GetPreeMptiveWeight([member], PreeMptiveState.BackAttack, 20),
                passive.GetPreeMptiveWeight([member], PreeMptiveState.Normal, 20)
            )
        );
        // The same abilities put the member under two conditions, 61 before 34, but do not choose
        // acts in his place.
        Assert.Equal([61, 34], passive.GetPassiveCondiiton(member));
        Assert.Null(passive.GetActSelectByPassive(member));
    }

    /// <summary>
    /// With no condition the quick state decides, as Fight grants it to anybody. Any condition
    /// tried here outranks it; 12 prevails over 410, and 34 over 12.
    /// </summary>
    [Theory]
    [InlineData("", typeof(ActSelectQuick))]
    [InlineData("410", typeof(ActSelectBersak))]
    [InlineData("410 12", typeof(QeltActSelectConfusion))]
    [InlineData("12 34", typeof(ActSelectZombie))]
    public void Conditions_take_the_command_away(string conditions, Type who)
    {
        var unit = new Unit { BattleUnitDataInfo = { Parameter = member.Parameter } };
        // Id and type get the same number, so a case holds whichever of the two the rule reads.
        member.Parameter.CurrentConditionList.AddRange(
            conditions
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(c => new Condition { Id = int.Parse(c), ConditionType = int.Parse(c) })
        );
        // Outside a battle nobody takes the command away, whatever the conditions are.
        Assert.Null(PassiveContentManagement.Instance.GetActSelectByCondition(unit));
        BattleUtility.Current = new Fight { Players = [member.Parameter] };
        Assert.IsType(who, PassiveContentManagement.Instance.GetActSelectByCondition(unit));
    }

    [Fact]
    public void Small_tables()
    {
        // A teaching is turned into the ability it teaches. An id without an entry, such as 500,
        // comes back unchanged.
        Assert.Equal(
            (Rows.Ability.tip_it_out, 500, Rows.Ability.lesson_404),
            (
                Rules.BlueMagicProvider.GetLearningAbilityId(Rows.Ability.teaching_855),
                Rules.BlueMagicProvider.GetLearningAbilityId(500),
                Rules.BlueMagicProvider.GetLearningAbilityId(Rows.Ability.teaching_984)
            )
        );
        // Monsters without an entry form a group under their own id and are counted, while the
        // back of the last boss goes with its group and is left out of the count.
        Assert.Equal(
            (Rows.Monster.last_boss_group, 1),
            (Rules.EnemyInfomationProvider.GetGroupingId(Rows.Monster.last_boss_back), Rules.EnemyInfomationProvider.GetGroupingId(1))
        );
        Assert.Equal(
            (false, true),
            (Rules.EnemyInfomationProvider.IsCountView(Rows.Monster.last_boss_back), Rules.EnemyInfomationProvider.IsCountView(1))
        );
        Assert.Equal("E0353_00_032_a_03", Rules.InputTypeMessageProvider.GetMessageId("E0353_00_032_a_03"));
        // Without the touch gamepad the same message is swapped for another: the number in the
        // middle and the ending both change. Dispose turns the setting on again.
        SystemConfig.Instance.IsTouchGamepadEnabled = false;
        Assert.Equal("E0354_00_032_a_01", Rules.InputTypeMessageProvider.GetMessageId("E0353_00_032_a_03"));
        Assert.Equal(
            (true, false, false),
            (
                Rules.SystemConfigData.IsBlockedEvent("sc_e_0162_l_36"),
                Rules.SystemConfigData.IsBlockedEvent("SC_E_0001"),
                Rules.SystemConfigData.IsBlockedEvent(null)
            )
        );
        Assert.Equal((12, MenuCommandId.Equipment, MenuCommandId.Back), (Menu().Count, Menu()[0].Id, Menu()[^1].Id));
        // The table goes in with the name of each category as its value and is read again after
        // the call, so the method has to write into the dictionary it is given.
        var categories = Enum.GetValues<AudioManager.KauvCategory>().ToDictionary(c => c, c => $"{c}");
        Rules.SystemConfigData.SetSerialAudioCategoryTable(categories);
        Assert.Equal("Master Music_Qelt ME SE_System SE_Battle SE_Event", string.Join(' ', categories.Values));
        List<CommandMenuContentData> Menu() => Rules.SystemConfigData.GetCommandMenuData().Contents;
    }

    /// <summary>Once, whichever bag it lies in.</summary>
    [Theory]
    [InlineData("125", true)]
    [InlineData("127", true)]
    [InlineData("125 126", false)]
    [InlineData("127 133", false)]
    [InlineData("", false)]
    public void A_lost_thing_of_the_story_comes_back(string flags, bool comes)
    {
        // Flag 125 or 127 brings the thing back, unless the flag that ends its part is set too:
        // 126 cancels 125, and 133 cancels 127. With no flag nothing comes.
        const int important = 2;
        foreach (int kind in (int[])[0, important])
        {
            // Emptied for each kind, or the thing given in the first round would be counted in the
            // second.
            Data.Initialize();
            Tables.Fill<Item>($"id=5 type_id={kind}");
            Tables.Fill<Content>("id=57 type_id=1 type_value=5");
            foreach (string flag in flags.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Vorn.Systems.StoryFlag.Set(int.Parse(flag), true);
            // The correction runs a second time, as when a save is loaded again, and must notice
            // that the thing is already there.
            for (int loading = 0; loading < 2; loading++)
                Rules.SaveDataCorrectProvider.CorrectThornHaveStatus();
            // The kind of item decides which list receives it, so both are added up.
            Assert.Equal(comes ? 1 : 0, Data.NormalOwnedItemList.Concat(Data.ImportantOwendItemList).Sum(static i => i.Count));
        }
    }
}
