/*
 * Runs the real menu and checks the order in which the leader's crafts stand there, in the menu
 * itself and in the list for battle. Open builds the field, teaches the crafts and lets GoTo walk
 * to the magic screen; AskForOrder then brings up the ways of sorting. Shown and Order read the
 * result back from the list on screen, so a craft list has to be open when they are used.
 * MenuHands does the same steps by keys, mouse or fingers.
 */
using Engine;
using Serial.Qelt.UI.KeyInput;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The player puts a member's crafts in order, in the running menu.</summary>
[Trait("Speed", "Slow")]
public sealed class CraftOrderTests : WindowTests
{
    static MainMenuScreen Menu => MenuManager.Instance.Screen!;
    static OwnedCharacterData Leader => Data.GetMemberData(0)!;

    /// <summary>Of the first kind, as the table has them.</summary>
    static List<Ability> Lamp => [.. MasterManager.GetList<Ability>().Where(static a => a.AbilityGroupId == 1)];

    MenuHands Open(By by, int trade = Rows.Job.lamplighter)
    {
        PlayedField.Size = (1280, 720);
        field = new(isTouch: by == By.Fingers);
        var client = new OwnedCharacterClient();
        client.ChangeCommand(Leader.Id, trade);
        client.SwitchJob(Leader.Id, trade);
        // Learned in the order 3, 0, 1, so that the order of learning differs from that of the
        // table and the two can be told apart.
        foreach (int place in (int[])[3, 0, 1]) // 4, 4 and 1 MP
            client.AddAbility(Leader.Id, Lamp[place].Id);
        var hands = new MenuHands(field.Host, by, static () => Menu);
        GoTo(hands);
        return hands;
    }

    /// <summary>
    /// Also used to come back after the menu was closed. It waits for the state and then for the
    /// open screen, since the choices need entries to be there.
    /// </summary>
    void GoTo(MenuHands hands)
    {
        hands.OpenMenu();
        field!.Until(State.Menu);
        field.Host.Until(static () => Menu is { IsOpen: true }, 3);
        hands.Choose<MenuCommandEntry>(static c => c.Id == MenuCommandId.Magic);
        hands.Choose<PartyPlace>(static p => p.Member?.Id == Leader.Id);
        // Keys and mouse have to pick a kind before they reach its crafts; fingers go on without
        // this step.
        if (!hands.AreFingers)
            hands.Choose<CraftKind>(static k => k.IsKnown);
    }

    static void AskForOrder(MenuHands hands)
    {
        if (hands.AreFingers)
            hands.Tap("orderButton");
        else
            hands.Press(Key.Backspace, PadAction.Shortcut);
    }

    /// <summary>
    /// The list is found through an entry that is a Craft; if none is on screen, this throws
    /// instead of returning an empty list.
    /// </summary>
    static IReadOnlyList<Craft> Shown => ((Choice<Craft, CraftRow>)Menu.Find(static e => e is Craft)!.Value.List).Entries;

    /// <summary>The places of the table that stand in the first places now; a gap for what is not learned.</summary>
    static string Order =>
        string.Join(' ', Shown.Take(6).Select(static c => c.Owned is null ? "-" : $"{Lamp.FindIndex(a => a.Id == c.Owned.Ability.Id)}"));

    /// <summary>It would be put in order by keys that nobody sees.</summary>
    [Fact]
    public void Whose_crafts_are_put_in_order_stays()
    {
        var hands = Open(By.Mouse);
        var next = Menu.ScreenOf(MenuCommandId.Magic)!.Node.Gather<Button>().Find(static b => b.Node.Name == "right")!;
        AskForOrder(hands);
        // Clicked while the choice of order is open: the screen must stay with member 0.
        hands.Click(next.Node);
        Assert.Equal(0, ((MemberScreen)Menu.ScreenOf(MenuCommandId.Magic)!).TargetIndex);
    }

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Mouse)]
    [InlineData(By.Fingers)]
    public void They_stand_where_the_player_wants_them(By by)
    {
        var hands = Open(by);
        // Asks for the order anew for each choice, then runs 20 frames before the list is read.
        void Choose(string way)
        {
            AskForOrder(hands);
            hands.Choose<CommandEntry>(e => e.Text == MenuText.Of(way));
            field!.Host.Step(20);
        }
        // Places 0, 1 and 3 are learned and 2 is not, so the table's order shows a gap in the
        // third place.
        Assert.Equal("0 1 - 3 - -", Order);
        Choose("MENU_ABILITY_SORT_LEARNING_ORDER");
        Assert.Equal("3 0 1 - - -", Order);
        Choose("MENU_ABILITY_SORT_MP_ASCENDING_ORDER");
        // Places 3 and 0 both cost 4 MP, so just the first place, the craft for 1 MP, is compared.
        Assert.Equal("1", Order[..1]);
        // Back to "3 0 1 - - -", the known start for the moves by hand below.
        Choose("MENU_ABILITY_SORT_LEARNING_ORDER");

        Choose("MENU_ITEM_SORT_IN_SELF");
        // Two choices swap two places: 3 stands first and the first gap fourth, so "3 0 1 -"
        // becomes "- 0 1 3".
        hands.Choose<Craft>(Is(3));
        hands.Choose<Craft>(static c => c.Owned is null); // a gap will do
        Assert.Equal("- 0 1 3 - -", Order);
        hands.Choose<Craft>(Is(0));
        hands.Choose<Craft>(Is(1));
        Assert.Equal("- 1 0 3 - -", Order);
        hands.Choose<Craft>(Is(3));
        hands.Back(); // only puts it down
        hands.Back();
        Assert.Equal("- 1 0 3 - -", Order);
        // Opening the choice of order and leaving it without choosing must not change what the
        // player arranged.
        AskForOrder(hands);
        if (hands.AreFingers)
            Click(Menu.ScreenOf(MenuCommandId.Magic)!.Node.Gather<SmallMenu>().Living().Single(static m => m.IsOpen).Node.Find("beside")!);
        else
            hands.Back();
        Assert.Equal("- 1 0 3 - -", Order);

        // Place 2 is learned after the player made his own order. The menu is closed and entered
        // again, and the new craft must take the gap in front without moving the others.
        new OwnedCharacterClient().AddAbility(Leader.Id, Lamp[2].Id);
        field!.Host.Tap(Key.Return);
        field.Until(State.Player);
        field.Host.Step(60);
        GoTo(hands);
        Assert.Equal("2 1 0 3 - -", Order); // what is new fills the gap

        // The battle list is given all abilities of the table, learned or not. Those the leader
        // lacks become null below, as gaps do in the menu, so both lists must agree place by
        // place.
        var fight = BattleQuantityAbilityInfomationController.GetAbilityListData(
            Leader,
            MasterManager.GetData<Command>(Rows.Command.lamp_1)!,
            [.. MasterManager.GetList<Ability>().Select(static a => new OwnedAbility(a, null, 0))]
        );
        Assert.Equal(
            Shown.Select(static c => c.Owned?.Ability.Id),
            fight.Select(static a => Leader.OwnedAbilityList.Find(o => o.Ability.Id == a.Ability.Id)?.Ability.Id)
        );

        static Func<Craft, bool> Is(int place) => c => c.Owned?.Ability.Id == Lamp[place].Id;
    }

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Fingers)]
    public void A_grey_craft_says_why(By by)
    {
        var hands = Open(by);
        // Place 1 is learned but cannot be used from the menu, so choosing it must bring up the
        // reason as a visible label.
        hands.Choose<Craft>(static c => c.Owned?.Ability.Id == Lamp[1].Id);
        field!.Host.Step(2);
        string why = MenuText.Of("MENU_ITEM_ONLY_FIGHTS");
        Assert.Contains(Menu.ScreenOf(MenuCommandId.Magic)!.Node.Gather<Label>().Living(), l => l.Node.IsShown && l.Text == why);
    }

    [Fact]
    public void What_stands_in_a_line_is_of_the_level_beside_it()
    {
        Open(By.Keys);
        foreach (var craft in MasterManager.GetList<Ability>().Where(static a => a.AbilityGroupId != 0))
            new OwnedCharacterClient().AddAbility(Leader.Id, craft.Id);
        var kinds = CraftKind
            .Of(Leader)
            .Select(static k => (k.Crafts(Leader, 3), k.Levels(Leader, 3)))
            .Where(static k => k.Item2.Count > 0);
        // Without this the loops below would pass with nothing to check.
        Assert.NotEmpty(kinds);
        // Crafts are cut into lines of three and paired with the levels. A gap has no level of its
        // own and falls back to that of its line, so it passes.
        foreach (var (crafts, levels) in kinds)
        foreach (var (line, level) in crafts.Chunk(3).Zip(levels))
            Assert.All(line, c => Assert.Equal(level, c.Owned?.Ability.AbilityLv ?? level));
    }

    /// <summary>The gaps that let each level begin a line are no places.</summary>
    [Fact]
    public void Only_two_crafts_move_when_they_change_places()
    {
        var hands = Open(By.Keys, Rows.Job.inkwright);
        int[] ink = [.. MasterManager.GetList<Ability>().Where(static a => a.AbilityGroupId == 2).Select(static a => a.Id)];
        foreach (int craft in ink)
            new OwnedCharacterClient().AddAbility(Leader.Id, craft);
        AskForOrder(hands);
        hands.Choose<CommandEntry>(static e => e.Text == MenuText.Of("MENU_ITEM_SORT_IN_SELF"));
        field!.Host.Step(20);
        hands.Choose<Craft>(c => c.Owned?.Ability.Id == ink[0]);
        hands.Choose<Craft>(c => c.Owned?.Ability.Id == ink[^1]);
        // Just the two ends change: a, b, c, d becomes d, b, c, a. A gap would count as 0 and fail
        // the comparison, so this also shows that none is left in the list.
        Assert.Equal([ink[^1], .. ink[1..^1], ink[0]], Shown.Select(static c => c.Owned?.Ability.Id ?? 0));
    }
}
