/*
 * Plays the running game's main menu with keys and mouse and checks what becomes of jobs,
 * abilities and equipment. The constructor gives the party what the tests need, Open goes from the
 * field into one command's screen, and Choose changes to another command while the menu stays
 * open. Results are read from labels on the screen or from the party's data in UserDataManager.
 * The last test presses keys at random and checks after each one that the party still adds up.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Trades and abilities, changed in the main menu of the running game.</summary>
[Trait("Speed", "Slow")]
public sealed partial class TradeScreenTests : IDisposable
{
    readonly PlayedField field;

    public TradeScreenTests()
    {
        // The size is static and must be set before the field is made. Dispose puts the small size
        // back for the tests that follow.
        PlayedField.Size = (1280, 720);
        field = new();
        // A job is released twice over: here for the player, and below for each member.
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
        {
            foreach (var job in MasterManager.GetList<Job>())
                new OwnedCharacterClient().ReleaseJob(member.Id, job.Id);
            // Learned but not yet set. Later tests count on finding these in the list of
            // abilities.
            member.LearningAbilitys.AddRange([Rows.Content.run_up, Rows.Content.shield_pass, Rows.Content.lamp_1, Rows.Content.light_feet]);
        }
        // Two of each, so that two members can wear the same thing.
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 91, 1);
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    /// <summary>
    /// Set by Open; a test must call that before it reads Menu or uses Choose.
    /// </summary>
    partial MainMenuScreen Menu { get; set; }
    static Data.User.OwnedCharacterData First => UserDataManager.Instance.GetMemberData(0)!;

    /// <summary>
    /// Needs the player standing in the field, since Return is what opens the menu. It ends on the
    /// command's screen for the member who stands first.
    /// </summary>
    void Open(MenuCommandId command)
    {
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        // The state changes before the window is ready, so the window itself is waited for too,
        // and keys are pressed only after 60 more frames.
        field.Host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 3);
        Menu = Scenes.Any<MainMenuScreen>()!;
        field.Host.Step(60);
        var commands = SystemConfig.Instance.GetCommandMenuData().Contents;
        // The cursor begins on the first row, so the index is the number of steps: a command at
        // index 2 takes two presses, the first one none.
        for (int i = commands.FindIndex(c => c.Id == command); i > 0; i--)
            Press(Key.DownArrow);
        // The first press takes the command, the second the member on whom the list begins.
        Press(Key.Z, Key.Z);
        field.Host.Step(10);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field.Host.Tap(key);
    }

    [Fact]
    public void The_question_names_what_the_new_coat_leaves_behind()
    {
        new OwnedCharacterClient().SetJobAbility(First.Id, 0, Rows.Content.run_up);
        Open(MenuCommandId.Job);
        // The question is asked directly, with callbacks that do nothing, so only its message is
        // tested and no job is changed.
        var question = JobChangePopup.Ask(First, MasterManager.GetData<Job>(Rows.Job.inkwright)!, () => { }, () => { });
        field.Host.Step(20);
        // The ability set in slot 0 above must be the last thing the message names.
        Assert.EndsWith("Run-Up", question!.Message);
    }

    [Fact]
    public void A_new_trade_leads_to_abilities_and_equipment()
    {
        Open(MenuCommandId.Job);
        Press(Key.RightArrow, Key.DownArrow);
        Press(Key.Z);
        // Left goes to the answer that agrees; the changed job on the next line shows it.
        Press(Key.LeftArrow, Key.Z);
        Assert.NotEqual(Rows.Job.walker, First.JobId);
        field.Host.Step(5);
        Press(Key.DownArrow, Key.Z, Key.RightArrow);
        Press(Key.Z);
        // Zero is an empty place, so any other id proves that the keys have set an ability.
        Assert.Contains(First.EquipmentAbilitys, id => id != 0);
        Press(Key.X);
        field.Host.Step(5);
        Press(Key.X);
        Assert.True(Menu.IsOpen);
        // Going back ends one step inside the menu, at the members, and not outside it. Return
        // then closes the menu from there.
        Assert.Equal(1, Menu.Step);
        Press(Key.Return);
        field.Until(State.Player);
    }

    /// <summary>
    /// Reads a label of the chosen job. The trades screen must be open, and First throws if it has
    /// no label of that name.
    /// </summary>
    static string Read(string label) =>
        Scenes.Any<TradesScreen>()!.Node.Find("chosen")!.Gather<Label>().Living().First(l => l.Node.Name == label).Text;

    [Fact]
    public void Every_coat_says_what_it_does_in_fights()
    {
        Open(MenuCommandId.Job);
        var told = new HashSet<string>();
        // The loop only counts: one press to the right for each job, so each comes by once.
        foreach (var _ in MasterManager.GetList<Job>())
        {
            Assert.NotEmpty(Read("deedDescriptionText"));
            told.Add(Read("deedDescriptionText"));
            Press(Key.RightArrow);
        }
        // As many different texts as jobs: no two say the same, and none was passed over.
        Assert.Equal(MasterManager.GetList<Job>().Count, told.Count);
    }

    [Fact]
    public void Every_coat_shows_what_can_be_held_in_it()
    {
        Open(MenuCommandId.Job);
        var wearer = First;
        foreach (var _ in MasterManager.GetList<Job>())
        {
            // The shown name leads back to the job, and Single throws if two jobs share one. The
            // id is written straight into the member's data, so that HeldBy asks for the job on
            // show without a change of trade being played.
            wearer.JobId = MasterManager.GetList<Job>().Single(static j => MenuText.Named(j.MesIdName) == Read("nameText")).Id;
            var told = Scenes.Any<TradesScreen>()!.Node.Find("chosen")!.Gather<TradeKinds>().Living().First().Node;
            // Pictures that are not shown are left out. The suffix of copied sprites is cut off so
            // that the names can be compared with the icon list.
            var pictures = told.Gather<Picture>()
                .Living()
                .Where(static p => p.Node.IsShown)
                .Select(static p => p.Sprite!.Name.Replace("(Clone)", ""));
            bool isAll = told.Find("everythingText")!.Active;
            // The walker shows a text in place of single pictures, so the pictures are compared
            // only for the other jobs.
            Assert.Equal(wearer.JobId == Rows.Job.walker, isAll);
            // Both sides are sorted, since only the set of pictures matters and not their order.
            if (!isAll)
                Assert.Equal(HeldBy(wearer).Order(), pictures.Order());
            Press(Key.RightArrow);
        }
    }

    /// <summary>
    /// Works out the expected picture names from the rules for equipment: what the member could put
    /// into the first two slots, each item's icon tag once, and the sprite name for that tag.
    /// </summary>
    static IEnumerable<string> HeldBy(Data.User.OwnedCharacterData member) =>
        new[] { EquipSlotType.Slot1, EquipSlotType.Slot2 }
            .SelectMany(slot => ItemFilters.GetEquipItems(UserDataManager.Instance.GetOwnedItemsClone(), slot, member))
            .Select(static i => MasterManager.GetData<Icon>(i.Content!.IconId)!.TagName)
            .Distinct()
            .Select(static tag => UIResourceLoader.Instance.CommonIconList[tag]);

    [Theory]
    [InlineData("inkwright", 0, true)]
    [InlineData("inkwright", 1, false)]
    [InlineData("docker", 0, false)] // needs none
    public void Who_has_no_weapon_for_a_trade_is_told_so(string trade, int knives, bool isTold)
    {
        // Equipment comes off first, so no weapon is still worn when the stock is emptied below.
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
            new OwnedCharacterClient().RemoveAllEquip(member.Id);
        foreach (var item in UserDataManager.Instance.GetOwnedItemsClone().Where(i => i is { IsRemoveItem: false, Weapon: not null }))
            new OwnedItemClient().RemoveOwnedItem(item.ContentId, item.Count);
        if (knives > 0)
            new OwnedItemClient().AddOwnedItem(Rows.Content.gut_knife, knives);
        Open(MenuCommandId.Job);
        // The message key is built from the test's parameter: "inkwright" becomes "JOB_INKWRIGHT".
        string name = MenuText.Named($"JOB_{trade.ToUpperInvariant()}");
        // Goes right until the wanted job is shown. The limit of 30 keeps a name that never comes
        // up from looping forever.
        for (int i = 0; Read("nameText") != name && i < 30; i++)
            Press(Key.RightArrow);
        Press(Key.Z);
        Press(Key.LeftArrow, Key.Z);
        field.Host.Step(5);
        Press(Key.X);
        // Without a popup the message is null, which is what is expected of a trade that can fight
        // with what there is.
        Assert.Equal(isTold ? MenuText.Of("MENU_JOB_CHANGE_UNARMED") : null, Scenes.Any<CommonPopup>()?.Message);
        if (isTold)
            return;
        // Without the warning the equipment screen is open, and its description must offer the
        // strongest equipment.
        var told = Scenes.Any<EquipmentScreen>()!.Node.Find("descriptionController")!.Gather<Label>();
        Assert.Contains(told.Living(), l => l.Text == MenuText.Of("MENU_JOB_CHANGE_EQUIP_MOST_POWERFUL"));
    }

    /// <summary>From the list of members on; the menu stays open.</summary>
    void Choose(MenuCommandId command)
    {
        // Backs out to step 0, the list of commands, before the cursor is looked for.
        while (Menu.Step > 0)
            Press(Key.X);
        var commands = SystemConfig.Instance.GetCommandMenuData().Contents;
        // The menu was not opened afresh, so the cursor may be anywhere; the lit row tells where
        // it stands.
        int now = commands.FindIndex(c =>
                c.Id == (MenuCommandId)Menu.Node.Gather<MenuCommandRow>().Living().First(r => r.Node.Find("lit")!.Active).Entry!.Id
            ),
            to = commands.FindIndex(c => c.Id == command);
        // At most one of the two loops runs: from row 1 to row 4 it is three presses down, the
        // other way three up.
        for (; now < to; now++)
            Press(Key.DownArrow);
        for (; now > to; now--)
            Press(Key.UpArrow);
        // Takes the command only. Unlike Open, it leaves the choice of a member to the caller.
        Press(Key.Z);
    }

    /// <summary>The mouse leads to somebody else while things are in sight that only the first one can hold.</summary>
    [Fact]
    public void Nobody_puts_on_what_was_looked_out_for_another()
    {
        // The second member becomes a docker and gets the strongest equipment for that trade. The
        // last line allows him no weapon, so one taken from the first member's list would show.
        var docker = UserDataManager.Instance.OwnedCharacterList[1];
        var client = new OwnedCharacterClient();
        client.ChangeCommand(docker.Id, Rows.Job.docker);
        client.SwitchJob(docker.Id, Rows.Job.docker);
        client.SetStrongestEquip(docker.Id);
        Open(MenuCommandId.Equipment);
        Press(Key.Z, Key.Z);
        var next = Menu.ScreenOf(MenuCommandId.Equipment)!.Node.Gather<Button>().Find(static b => b.Node.Name == "right")!;
        // The mouse changes the member while the list of things is open; the Z after it tries to
        // put on whatever is chosen then.
        new MenuHands(field.Host, By.Mouse, () => Menu).Click(next.Node);
        Press(Key.Z);
        Assert.All(docker.EquipmentData.Values, static i => Assert.True(i.IsRemoveItem || i.Weapon is null, i.Name));
    }

    [Fact]
    public void A_craft_heals()
    {
        var user = UserDataManager.Instance.OwnedCharacterList[0];
        var client = new OwnedCharacterClient();
        client.ChangeCommand(user.Id, Rows.Job.lamplighter);
        client.SwitchJob(user.Id, Rows.Job.lamplighter);
        // Takes the first ability of group 1 and level 1 that has a function in the menu, since
        // others could not be used from there.
        client.AddAbility(
            user.Id,
            MasterManager.GetList<Ability>().First(a => a is { AbilityGroupId: 1, AbilityLv: 1, MenuFunctionGroupId: not 0 }).Id
        );
        int mp = user.Parameter.CurrentMP;
        // With 1 HP the second member needs healing most, so the cursor begins on him and the
        // third Z heals him without a step aside.
        UserDataManager.Instance.OwnedCharacterList[1].Parameter.CurrentHP = 1;
        Open(MenuCommandId.Magic);
        Press(Key.Z);
        Press(Key.Z);
        Press(Key.Z); // it begins with whoever needs it most
        Assert.True(UserDataManager.Instance.GetMemberData(1)!.Parameter.CurrentHP > 1);
        Assert.True(First.Parameter.CurrentMP < mp);
    }

    [Fact]
    public void What_the_trade_brings_takes_no_free_place()
    {
        var client = new OwnedCharacterClient();
        client.ChangeCommand(First.Id, Rows.Job.lamplighter);
        client.SwitchJob(First.Id, Rows.Job.lamplighter);
        Open(MenuCommandId.Ability);
        var hands = new MenuHands(field.Host, By.Keys, () => Menu);
        // Looks for a place that is neither fixed by the trade nor taken; the choices after it are
        // meant for that place.
        hands.Choose<AbilityEquipData>(static a => a is { IsFixed: false, ContentId: 0 });
        // The lamplighter already brings this ability. The choice must change nothing and leave
        // the list open, so that the next one can still fill the same place.
        hands.Choose<AbilityEquipData>(static a => a.ContentId == Rows.Content.lamp_1);
        Assert.DoesNotContain(Rows.Content.lamp_1, First.EquipmentAbilitys);
        hands.Choose<AbilityEquipData>(static a => a.ContentId == Rows.Content.run_up);
        Assert.Contains(Rows.Content.run_up, First.EquipmentAbilitys);
    }

    static readonly MenuCommandId[] walked = [MenuCommandId.Job, MenuCommandId.Ability, MenuCommandId.Equipment];
    /// <summary>
    /// Z stands here three times and X once, so three presses in ten lead deeper and only one in
    /// ten leads back.
    /// </summary>
    static readonly Key[] keys = [Key.Z, Key.Z, Key.Z, Key.X, Key.UpArrow, Key.DownArrow, Key.LeftArrow, Key.RightArrow, Key.W, Key.S];

    /// <summary>Whatever the player does, in whatever order: nothing is doubled and nothing lost.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_party_stays_whole(int seed)
    {
        // The seed fixes the course of keys, so a failing run can be played again.
        var random = new Random(seed);
        var learned = MasterManager
            .GetList<Content>()
            .Where(c => c.Id is > 880 and < 1000 && c.TypeId is 4 or 7)
            .Select(c => c.Id)
            .ToList();
        // Each member learns about a third of these. Except leaves out what the constructor has
        // already taught, so nothing is learned twice.
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
            member.LearningAbilitys.AddRange(learned.Where(_ => random.Next(3) == 0).Except(member.LearningAbilitys));
        int things = Things();
        Open(MenuCommandId.Job);
        for (int i = 0; i < 600; i++)
        {
            // When the keys have led out of the three screens, one is picked anew, with zero to
            // three steps down the list of members.
            if (!walked.Any(c => Menu.ScreenOf(c) is { IsOpen: true }))
            {
                Choose(walked[random.Next(walked.Length)]);
                for (int member = random.Next(4); member > 0; member--)
                    Press(Key.DownArrow);
                Press(Key.Z);
            }
            Press(keys[random.Next(keys.Length)]);
            // Checked after each key and not just at the end, so a failure points at the press
            // that caused it.
            Assert.Equal(things, Things());
            CheckParty();
        }
        // Guards against a walk that did nothing: somebody must have changed trade, and somebody
        // must have set an ability.
        Assert.Contains(UserDataManager.Instance.OwnedCharacterList, m => m.JobId != Rows.Job.walker);
        Assert.Contains(UserDataManager.Instance.OwnedCharacterList, m => m.EquipmentAbilitys.Exists(id => id != 0));
    }

    /// <summary>
    /// Counts owned things without the entry that stands for taking something off. Putting on or
    /// taking off must not change the sum.
    /// </summary>
    static int Things() => UserDataManager.Instance.GetOwnedItemsClone().Where(i => !i.IsRemoveItem).Sum(i => i.Count);

    static void CheckParty()
    {
        var members = UserDataManager.Instance.OwnedCharacterList;
        foreach (var member in members)
        {
            // Zero marks a free place and may occur more than once, so it is left out before
            // looking for doubles.
            var set = member.EquipmentAbilitys.Where(id => id != 0).ToList();
            Assert.Equal(set.Distinct(), set);
            Assert.Equal(member.CommandList.Distinct(), member.CommandList);
            // What is set must have been learned, apart from fight and items, which need no
            // learning.
            Assert.All(set, id => Assert.Contains(id, member.LearningAbilitys.Concat([Rows.Content.fight, Rows.Content.items])));
            // Other equipment or another trade can lower the maximum, and the current HP must not
            // stay above it.
            Assert.InRange(member.Parameter.CurrentHP, 1, member.Parameter.ConfirmedMaxHp());
        }
        foreach (var item in UserDataManager.Instance.GetOwnedItemsClone().Where(i => !i.IsRemoveItem))
        {
            // Counts by content over the whole party: if two members wear the same sabre, worn is
            // 2, EquipCount must be 2, and at least 2 must be owned.
            int worn = members.Sum(m => m.EquipmentData.Values.Count(e => e.ContentId == item.ContentId));
            Assert.Equal(worn, item.EquipCount);
            Assert.True(worn <= item.Count, $"{item.Name} is worn {worn} times, and there are {item.Count}");
        }
    }
}
