/*
 * Goes through the menu's screens with MenuHands, so that the same journey runs with different
 * kinds of input, and checks that what is changed there reaches the characters, the pages and a
 * fight. Each test makes its field, prepares the shared game data and then opens a screen. The
 * hands choose entries by what they are, not by their place, and go back by themselves where an
 * entry isn't on the open screen.
 */
using Engine;
using Misc;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Through the whole menu and into a fight, with whatever the player has in his hands.</summary>
[Trait("Speed", "Slow")]
public sealed class MenuJourneyTests : IDisposable
{
    PlayedField field = null!;

    public MenuJourneyTests() => PlayedField.Size = (1280, 720);

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static MainMenuScreen Menu => MenuManager.Instance.Screen!;

    /// <summary>
    /// Finds by character, not by place in the party, so it still holds after the order was
    /// changed. The character has to be in the list already; Find gives null for others.
    /// </summary>
    static OwnedCharacterData Member(int status) => UserDataManager.Instance.OwnedCharacterList.Find(c => c.characterStatusId == status)!;

    static OwnedCharacterData Ilse => Member(Rows.CharacterStatus.ilse);
    static OwnedCharacterData Bram => Member(Rows.CharacterStatus.bram);

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Fingers)]
    public void The_status_page_leads_to_commands_and_shows_what_was_changed(By by)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: by == By.Fingers);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", Rows.Flags.guild_kept, 1); // trades can be changed
        var hands = new MenuHands(field.Host, by, static () => Menu);
        // Put straight into the data before the page is opened: an ability to equip and a
        // condition to read about.
        Bram.LearningAbilitys.Add(Rows.Content.run_up);
        Bram.Parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.fogged)!);
        hands.OpenMenu();
        field.Until(State.Menu);
        field.Host.Until(static () => Menu is { IsOpen: true }, 3);
        hands.Choose<MenuCommandEntry>(static c => c.Id == MenuCommandId.Status);
        hands.Choose<PartyPlace>(static p => p.Member?.Id == Bram.Id);
        field.Host.Step(20);
        Assert.Contains(Scenes.Any<StatusScreen>()!.Node.Gather<Label>().Living(), static l =>
            l.Node.IsShown && l.Text == "Fogged: Lamp Sage"
        );
        // Read before the change, so that Except below leaves only what the change has added.
        var before = FightCommands.Of(Bram);
        if (hands.AreFingers)
            hands.Tap("change");
        else
            field.Host.Tap(Key.Backspace);
        // ContentId 0 is a place with nothing in it, and fixed ones are passed over. This choice
        // takes the place, the next one what goes into it.
        hands.Choose<AbilityEquipData>(static a => a is { IsFixed: false, ContentId: 0 });
        hands.Choose<AbilityEquipData>(static a => a.ContentId == Rows.Content.run_up);
        hands.Back();
        var status = Scenes.Any<StatusScreen>()!;
        field.Host.Until(() => status.Node.IsShown, 3);
        Assert.Contains(Rows.Content.run_up, Bram.EquipmentAbilitys);
        string added = Assert.Single(FightCommands.Of(Bram).Except(before));
        // Some label must show the command, or the end of its text. Labels without text are left
        // out, since they would match any command.
        Assert.Contains(status.Node.Gather<Label>().Living(), l => l.Node.IsShown && l.Text != "" && added.EndsWith(l.Text));
    }

    /// <summary>The main menu sleeps there: what is opened in it has the keys, and nobody sees it.</summary>
    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Fingers)]
    public void The_status_page_of_a_scene_leads_only_back(By by)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: by == By.Fingers);
        // With trades open, it is only the scene that can keep the page from leading on.
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", Rows.Flags.guild_kept, 1);
        Scenes.Any<MainGame>()!.ChangeState(State.Event);
        field.Until(State.Event);
        PartySettingClient.Instance.AskWhoStays(static _ => { });
        field.Host.Step(30);
        var groups = Scenes.Any<GroupsScreen>()!;
        // The hands look at this screen and not at the main menu, which isn't the one being played
        // here.
        var hands = new MenuHands(field.Host, by, () => groups);
        // Keys press Backspace whatever the name. For fingers a missing button is no error: the
        // page may offer no such way, and what counts is that it stays shown.
        void Press(string button)
        {
            if (!hands.AreFingers)
                field.Host.Tap(Key.Backspace);
            else if (groups.Find(button) is { } there)
                hands.Click(there.Node);
            field.Host.Step(30);
        }
        Press("status");
        var page = groups.Node.Gather<StatusScreen>()[0]!;
        Press("change");
        Assert.True(page.Node.IsShown);
        // One Back for the page, one for the question under it.
        hands.Back();
        hands.Back();
        Assert.False(PartySettingClient.Instance.IsOpen);
    }

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Pad)]
    [InlineData(By.Mouse)]
    [InlineData(By.Fingers)]
    public void All_of_it_counts_in_the_next_fight(By by)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: by == By.Fingers);
        var hands = new MenuHands(field.Host, by, static () => Menu);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 91, 1); // trades can be changed
        new UserDataClient().AddReleaseJob(Rows.Job.lamplighter);
        Ilse.LearningAbilitys.Add(Rows.Content.run_up);
        // An ability with a menu function, so that there is a craft to use on Bram later; his
        // single hit point lets its effect show.
        new OwnedCharacterClient().AddAbility(
            Ilse.Id,
            MasterManager.GetList<Ability>().First(a => a is { AbilityGroupId: 1, AbilityLv: 1, MenuFunctionGroupId: not 0 }).Id
        );
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        Bram.Parameter.CurrentHP = 1;
        string worn = Bram.EquipmentData[EquipSlotType.Slot1]!.Name;

        hands.OpenMenu();
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);

        hands.Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Job);
        hands.Choose<PartyPlace>(p => p.Member?.Id == Ilse.Id);
        field.Host.Step(20);
        if (hands.AreFingers) // they can read what a trade is, too
            Assert.True(Scenes.Any<TradesScreen>()!.Node.Find("bar/describe")!.IsShown);
        hands.Choose<Coat>(c => c.Job.Id == Rows.Job.lamplighter);
        hands.Choose<CommandEntry>(c => c.Text == "Yes"); // fingers have it on the right
        if (!hands.AreFingers) // they begin at the first place that can be filled
            hands.Choose<AbilityEquipData>(a => a is { IsFixed: false, ContentId: 0 });
        hands.Choose<AbilityEquipData>(a => a.ContentId == Rows.Content.run_up);
        // One Back is enough: the next Choose goes back further until it finds the command.
        hands.Back();
        hands.Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Equipment);
        hands.Choose<PartyPlace>(p => p.Member?.Id == Bram.Id);
        if (hands.AreFingers)
            hands.Tap("best");
        else
            hands.Choose<CommandEntry>(c => c.Text == MenuText.Of("MENU_EQUIPMENT_MOST_POWERFUL"));
        hands.Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Magic);
        hands.Choose<PartyPlace>(p => p.Member?.Id == Ilse.Id);
        hands.Choose<CraftKind>(k => k.IsKnown);
        hands.Choose<Craft>(c => c.IsUsable);
        hands.Choose<OwnedCharacterData>(m => m.Id == Bram.Id);
        hands.Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Sort);
        hands.Choose<PartyPlace>(p => p.Index == 0);
        hands.Choose<PartyPlace>(p => p.Index == 1);
        field.Host.Step(60);
        // How many screens are left open can differ with the hands, so it goes back until the menu
        // is gone, four times at most.
        for (int i = 0; i < 4 && PlayedField.Now == State.Menu; i++)
            hands.Back();
        field.Until(State.Player);

        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(2)!, true, 0, 0, 0);
        field.Host.Until(() => BattlePlugManager.Instance.GetPlayerUnits() is { Length: 3 }, 10);
        // Put in the order of places: 0 and 1 were exchanged, so Bram has to come first and Ilse
        // second.
        var fighters = BattlePlugManager.Instance.GetPlayerUnits().OrderBy(u => u.corpsIndex).Select(u => u.ownedCharacterData!).ToList();
        Assert.Equal((Bram.Id, Ilse.Id), (fighters[0].Id, fighters[1].Id));
        Assert.NotEqual(worn, fighters[0].EquipmentData[EquipSlotType.Slot1]!.Name);
        // He went in with 1, so more than that shows the craft was used on him.
        Assert.True(fighters[0].Parameter.CurrentHP > 1);
        Assert.Equal(Rows.Job.lamplighter, fighters[1].JobId);
        Assert.Contains(fighters[1].CommandList, c => c.Id == Rows.Command.run_up);
    }
}
