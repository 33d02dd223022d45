/*
 * Loads the game's real CSV tables and plays through what a new game must allow: the first party,
 * changes of job, the choice of the best equipment, passes, commands and magic. Most tests start
 * with Begin, which fills the shared managers and creates the new game, and then act through the
 * client classes on UserDataManager's characters. Dispose puts fresh providers, battle
 * descriptions and user data in place, because those are shared with other tests. Two tests also
 * write the game as JSON and read it back through Party.Load.
 */
using Engine;
using Serial.Qelt.UI.KeyInput;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Xunit.Abstractions;

namespace Game.Tests.Data;

/// <summary>The game's own tables: who begins, and whether everybody can become everything.</summary>
public sealed class OwnPartyTests(ITestOutputHelper output) : IDisposable
{
    static readonly string folder = Path.Combine(Assets.Folder, MasterTableInfo.GroupName);

    /// <summary>Waits for the table of the new game to name a party.</summary>
    sealed class WithOwnTablesAttribute : FactAttribute
    {
        /// <summary>
        /// Setting Skip in the constructor makes xUnit report the test as skipped instead of
        /// running it. The condition is only that the text of initialize_data.csv contains the name
        /// in INIT_PARTY; a missing file throws.
        /// </summary>
        public WithOwnTablesAttribute()
        {
            if (!File.ReadAllText(Path.Combine(folder, "initialize_data.csv")).Contains(GameConstants.INIT_PARTY))
                Skip = "Nobody has written who begins a new game";
        }
    }

    public void Dispose()
    {
        Serial.ProviderManager.Instance = new();
        BattleExtraDesc.Current = new();
        UserDataManager.Instance.Initialize();
    }

    /// <summary>
    /// The order matters: the tables and the battle descriptions are there before user data is
    /// emptied, and only then does Create make the new game out of them. A test must call this
    /// before it asks for a character.
    /// </summary>
    static void Begin()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(folder, table.Name + ".csv")));
        BattleExtraDesc.Current = Json.Read<BattleExtraDesc>(File.ReadAllText(Path.Combine(Assets.Folder, "battle_extra", "desc.json")))!;
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
    }

    /// <summary>
    /// Describes a member in a few lines, for the test output and as the message of a failed check.
    /// An empty place shows as a dash. The status and the job must have rows, since both are looked
    /// up without a test for null.
    /// </summary>
    static string Sheet(OwnedCharacterData member)
    {
        var p = member.Parameter;
        return $"""
            {MasterManager.GetData<CharacterStatus>(
                member.characterStatusId
            )!.MesIdName}, level {p.ConfirmedLevel()}, {MasterManager.GetData<Job>(
                member.JobId
            )!.MesIdName}, {p.CurrentHP}/{p.ConfirmedMaxHp()} HP, {p.CurrentMP}/{p.ConfirmedMaxMp()} MP
              strength {p.ConfirmedPower()}, agility {p.ConfirmedAgility()}, vitality {p.ConfirmedVitality()}, magic {p.ConfirmedMagic()}, attack {p.ConfirmedAttack()}, defence {p.ConfirmedDefense()}
              commands: {string.Join(", ", member.CommandList.Select(c => c.MesIdName))}; {member.EquipmentAbilitys.Count} free
              wears: {string.Join(", ", member.EquipmentData.Values.Select(i => i.IsRemoveItem ? "-" : i.GetNameMessageId))}
            """;
    }

    /// <summary>Lessons, seeds and scripts are the item client's and the screens'.</summary>
    [Fact]
    public void The_menu_knows_every_function_of_abilities_and_items()
    {
        // Only the tables are needed here, so no new game is created.
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(folder, table.Name + ".csv")));
        // Abilities and items name their groups by number, and many share one, so each number is
        // taken once.
        var groups = MasterManager
            .GetList<Ability>()
            .Select(a => a.MenuFunctionGroupId)
            .Concat(MasterManager.GetList<Item>().Select(i => i.MenuFunctionGroupId))
            .Distinct();
        // OfType drops the numbers that have no group, and the pattern drops halves without a
        // function or with type 0. A group can therefore give two uses, one or none.
        var uses = groups
            .Select(MasterManager.GetData<FunctionGroup>)
            .OfType<FunctionGroup>()
            .SelectMany(g => new[] { g.First, g.Second })
            .Where(u => u.Function is { TypeId: not 0 })
            .ToList();
        // Assert.All is content with an empty list, so a table that failed to load would otherwise
        // go unnoticed.
        Assert.NotEmpty(uses);
        // These four kinds are left out of the check below, because GetIFunction is not where they
        // are carried out.
        FunctionType[] elsewhere =
        [
            FunctionType.LearningAbility,
            FunctionType.PersistenceParameterFixed,
            FunctionType.PersistenceParameterRange,
            FunctionType.ScriptExecution,
        ];
        Assert.All(uses.Where(u => !elsewhere.Contains((FunctionType)u.Function!.TypeId)), u =>
            Assert.NotNull(
                Vorn.Battle.Function.ParameterActFunctionManagment.GetIFunction(
                    (FunctionType)u.Function!.TypeId,
                    u.Value1,
                    u.Value2,
                    u.Value3,
                    Vorn.Battle.BattleActData.TargetType.SingleMember
                )
            )
        );
    }

    [WithOwnTables]
    public void The_best_is_not_weaker_than_what_was_held_and_suits_the_trade()
    {
        Begin();
        var client = new OwnedCharacterClient();
        var ilse = UserDataManager.Instance.OwnedCharacterList[0];
        void Find(int content) => new OwnedItemClient().AddOwnedItem(content, 1);
        // Lets the client dress Ilse anew from all that she has, and tells what ends up in her
        // dominant arm. Each call builds on the things found so far.
        int Best()
        {
            client.SetStrongestEquip(ilse.Id);
            return ilse.EquipmentData[ilse.GetDominantArm()]!.ContentId;
        }
        Find(Rows.Content.lamp_pole);
        Assert.Equal(Rows.Content.lamp_pole, Best());
        // The sabre is the newer find but the weaker choice, so the pole has to stay in her hand.
        Find(Rows.Content.ferry_sabre);
        Assert.Equal(Rows.Content.lamp_pole, Best());
        Find(Rows.Content.oyster_knife);
        Find(Rows.Content.goose_quill);
        // The quill is in the bag as well but is not chosen yet; the same bag gives another answer
        // once her trade changes.
        Assert.Equal(Rows.Content.oyster_knife, Best());
        // The job is released first, then the commands are changed and the job switched, and only
        // after that is the best thing chosen again by the new trade.
        new UserDataClient().AddReleaseJob(Rows.Job.inkwright);
        client.ChangeCommand(ilse.Id, Rows.Job.inkwright);
        client.SwitchJob(ilse.Id, Rows.Job.inkwright);
        Assert.Equal(Rows.Content.goose_quill, Best());

        Find(Rows.Content.soup_ladle); // it feeds whoever it hits
        // GetWorth takes an owned item, so a content has to be found before it can be weighed. The
        // trade is passed in and need not be that of any member.
        int Worth(int content) => OwnedCharacterClient.GetWorth(UserDataManager.Instance.SearchOwnedItem(content)!, Rows.Job.copyist);
        Assert.True(Worth(Rows.Content.soup_ladle) < Worth(Rows.Content.ferry_sabre));
    }

    /// <summary>Odile casts on blades: a quill would hit harder, and leave her without.</summary>
    [WithOwnTables]
    public void The_best_takes_nobody_his_own_command()
    {
        Begin();
        var client = new OwnedCharacterClient();
        // A character added from the master goes to the end of the list, which is where the next
        // line picks her up.
        client.AddFromMaster(MasterManager.GetData<CharacterStatus>(3), "");
        var odile = UserDataManager.Instance.OwnedCharacterList[^1];
        // Both things lie in the bag before the choice is made, so the knife wins against the
        // quill and not for want of it.
        foreach (int thing in (int[])[Rows.Content.gut_knife, Rows.Content.goose_quill])
            new OwnedItemClient().AddOwnedItem(thing, 1);
        client.SetStrongestEquip(odile.Id);
        Assert.Equal(Rows.Content.gut_knife, odile.EquipmentData[odile.GetDominantArm()]!.ContentId);
    }

    [WithOwnTables]
    public void A_new_game_has_a_party_that_can_do_every_job()
    {
        Begin();
        var data = UserDataManager.Instance;
        var client = new OwnedCharacterClient();
        Assert.NotEmpty(data.GetMemberIndexList());
        foreach (var member in data.OwnedCharacterList)
            output.WriteLine(Sheet(member));
        // Each job is released before the first change, so that the loops below can go through the
        // whole table.
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
        foreach (var member in data.OwnedCharacterList)
        {
            // Kept before the loop, because SwitchJob changes JobId. The first job is appended to
            // the list, so each member also has to find the way back and ends in the trade he
            // began with.
            int first = member.JobId;
            foreach (var job in MasterManager.GetList<Job>().Append(MasterManager.GetData<Job>(first)!))
            {
                // The same three steps as a change of job in the test above: commands, then job,
                // then equipment, which depends on the job.
                client.ChangeCommand(member.Id, job.Id);
                client.SwitchJob(member.Id, job.Id);
                client.SetStrongestEquip(member.Id);
                // The six places must be filled even if only with the item that stands for
                // nothing, and a change of job may neither kill a member nor leave him without
                // commands.
                Assert.True(
                    member.EquipmentData.Count == 6
                        && member.Parameter.ConfirmedMaxHp() > 0
                        && member.Parameter.CurrentHP > 0
                        && member.CommandList.Count > 0,
                    Sheet(member)
                );
                // A thing may be worn for one of three reasons: it stands for an empty place, the
                // job allows it, or the member himself may wear it, for instance through a pass.
                Assert.All(member.EquipmentData.Values, i =>
                    Assert.True(
                        i.IsRemoveItem
                            || EquipUtility.CanEquipped(i, job.Id)
                            || Serial.ProviderManager.Instance.JobInfomationProvider.CanEquipped(member, i.ContentId),
                        Sheet(member)
                    )
                );
            }
        }
        foreach (var member in data.OwnedCharacterList)
            Serial.ProviderManager.Instance.CommandSortProvider.SortBattleCommand(member); // as loading does
        // The saved text, read and written again, has to come out the same to the letter, so a
        // field that is lost or changed on the way shows up here.
        string text = data.ToJSON(false);
        Party.Load(text);
        // Set by hand, so that the comparison does not depend on what loading leaves in this flag.
        data.IsTakeOverHarrowsteelEscapeCount = false;
        Assert.Equal(text, data.ToJSON(false));
    }

    /// <summary>What undoes a command takes its place as long as there is something to undo; games saved before there was such a thing learn it.</summary>
    [Theory]
    [InlineData(Rows.Command.coop, Rows.Content.coop, Rows.Condition.cooped, Rows.Command.let_out)]
    [InlineData(Rows.Command.bow_out, Rows.Content.bow_out, Rows.Condition.backstage, Rows.Command.encore)]
    public void What_is_done_can_be_undone(int doing, int content, int done, int undoing)
    {
        Begin();
        var data = UserDataManager.Instance;
        new OwnedCharacterClient().SetJobAbility(data.OwnedCharacterList[0].Id, 0, content);
        // Imitates a game that was saved before the undoing command existed; loading has to add it
        // again.
        data.OwnedCharacterList[0].CommandList.RemoveAll(c => c.Id == undoing);
        Party.Load(data.ToJSON(false));
        // Fetched again, because loading empties the user data and builds the characters anew.
        var member = data.OwnedCharacterList[0];
        int place = Offered().IndexOf(doing);
        // IndexOf gives -1 for a missing command. Asking for more than 0 therefore makes sure that
        // it is offered, and not in the first place; with -1 the comparison further down could
        // pass with both commands missing.
        Assert.True(place > 0 && !Offered().Contains(undoing));
        // The condition alone makes the exchange: the undoing command now stands at the very index
        // where the other was, and that one is gone.
        member.Parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(done)!);
        Assert.Equal(place, Offered().IndexOf(undoing));
        Assert.DoesNotContain(doing, Offered());
        // Works out the offer anew at each call, from the commands of type 1 and the member's
        // conditions at that moment.
        List<int> Offered() =>
            [.. CommandUtility.GetReleaseCommand(member, member.CommandList.FindAll(c => c.CommandType == 1)).Select(c => c.Id)];
    }

    [Fact]
    public void Light_feet_are_faster()
    {
        Begin();
        var member = UserDataManager.Instance.OwnedCharacterList[0];
        int before = member.Parameter.ConfirmedAgility();
        new OwnedCharacterClient().SetJobAbility(member.Id, 0, Rows.Content.light_feet);
        // Both ends count, so the agility must rise by at least 1 and stay within 99.
        Assert.InRange(member.Parameter.ConfirmedAgility(), before + 1, 99);
    }

    /// <summary>Whoever casts twice has no more to choose from, unless another command of his brings it.</summary>
    [Theory]
    [InlineData(Rows.Command.copybook), InlineData(Rows.Command.both_pages)]
    public void Copyists_know_lamp_and_ink_as_far_as_level_three(int command)
    {
        Begin();
        var member = UserDataManager.Instance.OwnedCharacterList[0];
        // The member knows each ability that has a level, so what is missing from the result was
        // held back by the command and not by ignorance.
        foreach (var craft in MasterManager.GetList<Ability>().Where(a => a.AbilityLv > 0))
            new OwnedCharacterClient().AddAbility(member.Id, craft.Id);
        var copied = MasterManager.GetData<Command>(command)!;
        // Another command could bring higher levels, so the one under test has to be alone.
        member.CommandList.Clear();
        member.CommandList.Add(copied);
        // The right-hand assignment runs first: the maximum is raised before the current MP is
        // filled, and no spell drops out for lack of MP.
        member.Parameter.CurrentMP = member.Parameter.AddtionalMaxMp = 999;
        // Reduces the usable abilities to the highest level of each kind. A third kind would add a
        // pair and fail, and White must come first, since GroupBy keeps the order in which kinds
        // appear.
        Assert.Equal(
            [(AbilityType.White, 3), (AbilityType.Black, 3)],
            BattleQuantityAbilityInfomationController
                .GetAbilityListData(member, copied, member.OwnedAbilityList)
                .Where(a => BattleQuantityAbilityInfomationController.CanUseAbility(member, copied, a))
                .GroupBy(a => (AbilityType)a.Ability.TypeId, a => a.Ability.AbilityLv)
                .Select(kind => (kind.Key, kind.Max()))
        );
    }

    [Fact]
    public void Each_cast_comes_with_a_spell_of_its_element()
    {
        Begin();
        var owned = UserDataManager.Instance.OwnedMagicList;
        // Starts with each magic sword ability and loses those that come along with some spell;
        // what is left at the end could not be learned this way.
        var missing = MasterManager.GetList<Ability>().Where(a => a.TypeId == (int)AbilityType.MagicSword).Select(a => a.Id).ToHashSet();
        foreach (var spell in MasterManager.GetList<Ability>().Where(a => a.TypeId is (int)AbilityType.White or (int)AbilityType.Black))
        {
            // Emptied for each spell, so that the first entry is the spell itself and the rest
            // came with it. Skip(1) relies on that.
            owned.Clear();
            new UserDataClient().AddOwnedMagic(ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, spell.Id)!.Id);
            foreach (int content in owned.Skip(1))
            {
                // The list holds content numbers, so the way to the ability leads through the
                // content's TypeValue.
                var cast = MasterManager.GetData<Ability>(MasterManager.GetData<Content>(content)!.TypeValue)!;
                // The spell's number stands on both sides only so that a failure tells which spell
                // it was.
                Assert.Equal((spell.Id, spell.AttributeGroupId), (spell.Id, cast.AttributeGroupId));
                missing.Remove(cast.Id);
            }
        }
        Assert.Empty(missing);
    }

    [Theory]
    [InlineData(Rows.Content.shield_pass, Rows.JobGroup.shield)]
    [InlineData(Rows.Content.armour_pass, Rows.JobGroup.heavy)]
    [InlineData(Rows.Content.dance_pass, Rows.JobGroup.dancer)]
    [InlineData(Rows.Content.sword_pass, Rows.JobGroup.sword, Rows.JobGroup.greatsword)]
    [InlineData(Rows.Content.spear_pass, Rows.JobGroup.spear)]
    [InlineData(Rows.Content.blade_pass, Rows.JobGroup.blade)]
    [InlineData(Rows.Content.axe_pass, Rows.JobGroup.axe, Rows.JobGroup.hammer)]
    [InlineData(Rows.Content.bow_pass, Rows.JobGroup.bow)]
    [InlineData(Rows.Content.whip_pass, Rows.JobGroup.whip)]
    [InlineData(Rows.Content.harp_pass, Rows.JobGroup.harp)]
    [InlineData(Rows.Content.rod_pass, Rows.JobGroup.rod, Rows.JobGroup.staff)]
    public void A_pass_allows_all_that_it_names(int pass, params int[] groups)
    {
        Begin();
        var member = UserDataManager.Instance.OwnedCharacterList[0];
        new OwnedCharacterClient().SetJobAbility(member.Id, 0, pass);
        // A group may belong to weapons or to armour, so both tables are searched. The sword pass,
        // for example, has to cover the weapons of two groups, sword and greatsword.
        var named = MasterManager
            .GetList<Weapon>()
            .Where(w => groups.Contains(w.EquipJobGroupId))
            .Select(w => ContentUtitlity.GetContentOfTypeValue(ContentType.Weapon, w.Id)!)
            .Concat(
                MasterManager
                    .GetList<Armor>()
                    .Where(a => groups.Contains(a.EquipJobGroupId))
                    .Select(a => ContentUtitlity.GetContentOfTypeValue(ContentType.Armor, a.Id)!)
            );
        Assert.All(named, c => Assert.True(Serial.ProviderManager.Instance.JobInfomationProvider.CanEquipped(member, c.Id), c.MesIdName));
    }
}
