/*
 * Plays the main menu in a running field and checks what it leaves behind in the party, its
 * equipment, the screens and the game state. A test makes the field, mostly through Open, which
 * waits in UntilOpen until the menu can be used; then Press sends keys, or Tap clicks on what lies
 * in a named list. Order and Worn read the outcome from the game's shared data, not from the
 * screen. Window size and touch are static, so Dispose sets them back for whoever comes next.
 */
using Engine;
using Engine.Tests;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The main menu as the player has it: from the field and back.</summary>
[Trait("Speed", "Slow")]
public sealed class MainMenuTests : IDisposable
{
    PlayedField field = null!;

    /// <summary>
    /// Goes before the field is made: the places clicked at, such as 85, 652, are counted in a
    /// window of this size. Tests that need another size set it again before they make theirs.
    /// </summary>
    public MainMenuTests() => PlayedField.Size = (1280, 720);

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static MainMenuScreen Menu => MenuManager.Instance.Screen!;
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// Starts with flag 91 at 0, which keeps trades locked, and with two more of each content of
    /// type 2 or 3, so that the best equipment can differ from what is worn.
    /// </summary>
    void Open(bool isTouch = false)
    {
        field = PlayedField.On("saltmouth", 1, static () => Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 91, 0), isTouch); // no coats yet
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        if (isTouch)
            field.Host.Click(85, 652); // the button in the corner
        else
            field.Host.Tap(Key.Return);
        UntilOpen();
    }

    /// <summary>
    /// IsOpen is already true while the window is on its way in, so the 60 steps at the end let it
    /// come to rest before anything is pressed or measured.
    /// </summary>
    void UntilOpen()
    {
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);
        field.Host.Step(60);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field.Host.Tap(key);
    }

    /// <summary>Who stands where; small letters in the back row.</summary>
    static string Order =>
        string.Concat(
            Data.corpsList.Select(
                (c, i) =>
                    Data.GetMemberData(i)?.Name[..1] is not { } name ? "-"
                    : c.Id == CorpsId.Back ? name.ToLowerInvariant()
                    : name
            )
        );

    /// <summary>
    /// Counts places as Order does: 0 is the first letter there. The slot has to be filled, or
    /// there is no name to read.
    /// </summary>
    static string Worn(int index, EquipSlotType slot) => Data.GetMemberData(index)!.EquipmentData[slot]!.Name;

    /// <summary>
    /// With keys, Up on the first entry goes around to the end of the list, so three presses reach
    /// Save as the third from below. Fingers find it by its id and don't depend on the order.
    /// </summary>
    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Fingers)]
    public void A_grey_command_tells_why(By by)
    {
        Open(by == By.Fingers);
        if (by == By.Keys)
            Press(Key.UpArrow, Key.UpArrow, Key.UpArrow);
        else
            new MenuHands(field.Host, by, static () => Menu).Click(
                Menu.Node.Gather<MenuCommandRow>().Living().First(static r => r.Entry?.Id == MenuCommandId.Save).Node
            );
        field.Host.Step(5);
        string why = MenuText.Of("MENU_WHY_NOT_SAVE");
        Assert.Contains(Menu.Node.Gather<Label>().Living(), l => l.Node.IsShown && l.Text == why);
    }

    /// <summary>Where sentences are long, and the purse is full.</summary>
    [Theory]
    [InlineData(Language.Ja, 3)]
    [InlineData(Language.De, 4)]
    public void What_is_told_of_a_command_ends_before_the_time(Language language, int up)
    {
        // Narrower than the constructor has it, so title and time come closer together. Open takes
        // no language, so the field is made here.
        PlayedField.Size = (960, 720);
        field = new(language);
        Data.OwendGil = 9999999;
        field.Host.Tap(Key.Return);
        UntilOpen();
        Press([.. Enumerable.Repeat(Key.UpArrow, up)]);
        field.Host.Step(5);
        var texts = Menu.Node.Gather<MenuHead>()[0]!.Node.Gather<Label>().Living();
        Box title = texts.First(static l => l.Node.Name == "title").Box,
            time = texts.First(static l => l.Node.Name == "timeLabel").Box;
        Assert.True(title.ToWindow(new(title.Area.Right, 0)).X < time.ToWindow(new(time.Area.X, 0)).X);
        // Boxes that stand apart don't prove enough, for a text can be longer than its box; so the
        // title must also fit into its own.
        Assert.True(
            TextRoomTests.HasRoom(texts.First(static l => l.Node.Name == "title"), texts.First(static l => l.Node.Name == "title").Text)
        );
    }

    [Fact]
    public void What_is_done_there_counts_in_the_next_fight()
    {
        Open();
        string before = Worn(1, EquipSlotType.Slot1);
        Press(Key.Z, Key.DownArrow, Key.Z, Key.RightArrow, Key.Z); // Bram wears the best
        string best = Worn(1, EquipSlotType.Slot1);
        Assert.NotEqual(before, best);
        Press(Key.X, Key.X, Key.RightArrow); // the order, from anywhere in the list
        Assert.Equal("IBO-", Order);
        // Traced from IBO-: the first Right puts Ilse in the back row (iBO-), Z takes her up, Down
        // goes to Bram, and the second Z exchanges the two, each keeping the row they had.
        Press(Key.RightArrow, Key.Z, Key.DownArrow, Key.Z); // Ilse goes behind, and changes her place
        field.Host.Step(40);
        Assert.Equal("BiO-", Order);
        // Taking somebody up and putting them down on their own place changes their row, which is
        // how i becomes I.
        Press(Key.Z, Key.Z, Key.S); // the same place twice; and somebody else walks in front
        Assert.Equal("BIO-", Order);
        Assert.Equal(2, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        Press(Key.Return);
        field.Until(State.Player);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(2)!, true, 0, 0, 0);
        field.Host.Until(() => BattlePlugManager.Instance.GetPlayerUnits() is { Length: 3 }, 10);
        var first = BattlePlugManager.Instance.GetPlayerUnits().First(u => u.corpsIndex == 0).ownedCharacterData!;
        Assert.Equal(("Bram", best), (first.Name, first.EquipmentData[EquipSlotType.Slot1]!.Name));
    }

    [Fact]
    public void Whoever_was_taken_up_changes_his_row_and_nobody_on_the_way_there()
    {
        Open();
        // Ilse is held while the cursor has gone on to Bram. The row that changes is hers, giving
        // iBO-; had it gone by the cursor, it would be IbO-.
        Press(Key.RightArrow, Key.Z, Key.DownArrow, Key.RightArrow);
        Assert.Equal("iBO-", Order);
        // If she were still held, Z would exchange her with another and the order would change.
        // Nobody is held, so Z only takes somebody up and X lets them go.
        Press(Key.DownArrow, Key.Z, Key.X); // he was put down with it
        Assert.Equal("iBO-", Order);
    }

    [Fact]
    public void Why_a_command_waits_is_told_in_place_of_where_one_goes()
    {
        Open();
        var goal = Menu.Node.Gather<Label>().Find(static l => l.Node.Name == "goal")!;
        // Looks for the labels anew at each call, so one that is made only when the reason is told
        // is found too. The two asserted values change together: goal without reason, reason
        // without goal, and back once the cursor leaves the entry.
        bool IsTold() => Menu.Node.Gather<Label>().Living().Any(static l => l.Node.IsShown && l.Text == MenuText.Of("MENU_WHY_NO_TRADES"));
        Assert.Equal((true, false), (goal.Node.IsShown, IsTold()));
        Press(Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.Z);
        field.Host.Step(2);
        Assert.Equal((false, true), (goal.Node.IsShown, IsTold()));
        Press(Key.UpArrow);
        field.Host.Step(2);
        Assert.Equal((true, false), (goal.Node.IsShown, IsTold()));
    }

    /// <summary>
    /// The search begins one node above the menu, so that screens beside it are found as well. Row
    /// counts the shown hit areas under that name, not entries: where each member has a button
    /// beside the row, member 2 is at 2 * 2 = 4. If there are too few, ElementAt throws.
    /// </summary>
    void Tap(string list, int row = 0)
    {
        var nodes = Menu.Node.Parent!.Gather<HitArea>().Living().Select(h => h.Node);
        var box = nodes.Where(n => n.IsShown && IsIn(n, list)).ElementAt(row).Box!;
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        field.Host.Click(place.X, place.Y);
        field.Host.Step(2);
    }

    /// <summary>
    /// The node itself counts, so a button can be named directly. The climb ends at the root, which
    /// has no parent.
    /// </summary>
    static bool IsIn(Node node, string list)
    {
        for (var up = node; up != null; up = up.Parent!)
            if (up.Name == list)
                return true;
        return false;
    }

    [Fact]
    public void Fingers_find_everything_side_by_side()
    {
        Open(isTouch: true);
        Tap("commandList", 3); // a trade can't be changed yet
        // Trying the locked trades leaves the chosen command as it was, so a member still leads to
        // the equipment.
        Tap("memberList", 1);
        Assert.True(Scenes.Any<EquipmentScreen>() is { IsOpen: true, TargetIndex: 1 });
        Tap("bar", 3);
        Tap("commandList", 6);
        Tap("leadButton", 1);
        Assert.Equal(1, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        Tap("memberList", 0);
        Tap("stepButton", 0);
        Assert.Equal("iBO-", Order);
        Tap("memberList", 0);
        Tap("memberList", 4); // a row has its button beside it
        field.Host.Step(40);
        Assert.Equal("OBi-", Order);
        field.Host.Drag(new(800, 500), new(800, 300), 10); // as one sorts other lists: that leads to no other command
        Tap("leadButton", 0);
        Assert.Equal(0, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        Tap("bar");
        field.Until(State.Player);
    }

    [Fact]
    public void A_menu_that_was_closed_at_once_stands_in_its_place_on_the_other_side()
    {
        Open(isTouch: true);
        var party = Menu.Node.Gather<PartyWindow>()[0]!.Node.Box!;
        float place = party.Offset.X;
        bool isLeft = Data.Config.IsLeftMenuCommand;
        // The side is changed while the menu is closed, first to the other and then back, so after
        // two rounds the window has to stand where it stood. A place kept from the closing in
        // mid-movement would show as a difference.
        foreach (bool side in (bool[])[!isLeft, isLeft])
        {
            field.Host.Tap(Key.X);
            field.Until(State.Player);
            field.Host.Step(40);
            field.Host.Click(85, 652);
            field.Host.Until(() => Menu is { IsOpen: true }, 3);
            field.Host.Tap(Key.X); // while the window still comes in
            field.Until(State.Player);
            field.Host.Step(40);
            Data.Config.IsLeftMenuCommand = side;
            field.Host.Click(85, 652);
            UntilOpen();
        }
        Assert.Equal(place, party.Offset.X, .5f);
    }

    [Fact]
    public void The_mouse_does_what_keys_do()
    {
        Open();
        Tap("commandList", 0);
        Tap("memberList", 2);
        Assert.True(Scenes.Any<EquipmentScreen>() is { IsOpen: true, TargetIndex: 2 });
        Assert.Equal(GameSubStates.InGame_MainMenu_Equipment, GameStateTracker.Instance!.CurrentSubState);
        field.Host.Tap(Key.Mouse1);
        field.Host.Tap(Key.Mouse1);
        Assert.Equal(GameSubStates.InGame_MainMenu_Main, GameStateTracker.Instance.CurrentSubState);
        Tap("commandList", 11);
        field.Until(State.Player);
        Assert.Equal(GameSubStates.InGame_Field, GameStateTracker.Instance.CurrentSubState);
    }

    [Fact]
    public void So_does_a_pad()
    {
        Open();
        // The same way as Right, Right, Z, Down, Z on the keys: Ilse goes to the back row, is
        // taken up, and changes places with Bram.
        foreach (var action in (PadAction[])[PadAction.Right, PadAction.Right, PadAction.Enter, PadAction.Down, PadAction.Enter])
            field.Host.Tap(action);
        field.Host.Step(40);
        Assert.Equal("BiO-", Order);
        field.Host.Tap(PadAction.Cancel);
        field.Host.Tap(PadAction.Cancel);
        field.Until(State.Player);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_pressed_the_party_stays_whole(int seed)
    {
        Open();
        foreach (var command in (MenuCommandId[])[MenuCommandId.Item, MenuCommandId.Interruption, MenuCommandId.Config])
            Menu.ScreenOf(command)?.Node.DestroyNow(); // they use things up, or end the game
        // The seed fixes both the released jobs and the keys, so a failing run can be repeated.
        var chance = new Random(seed);
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 91, 1); // trades can be changed
        Data.ReleasedJobs.AddRange(MasterManager.GetList<Job>().Where(j => !Data.ReleasedJobs.Contains(j) && chance.Next(2) == 0));
        // Of twelve entries three are Z and one is X, so it goes in more often than out, and Down
        // comes twice as often as Up.
        Key[] keys =
        [
            Key.Z,
            Key.Z,
            Key.Z,
            Key.X,
            Key.UpArrow,
            Key.DownArrow,
            Key.DownArrow,
            Key.LeftArrow,
            Key.RightArrow,
            Key.A,
            Key.S,
            Key.D,
        ];
        var owned = Things();
        for (int i = 0; i < 1500; i++)
        {
            if (PlayedField.Now == State.Player)
            {
                field.Host.Step(90);
                field.Host.Tap(Key.Return);
                UntilOpen();
            }
            field.Host.Tap(keys[chance.Next(keys.Length)]);
            // Places and rows may change, but small letters in order turn both iBO- and OBi- into
            // bio; a member lost or doubled would not give that.
            Assert.Equal("bio", string.Concat(Order.ToLowerInvariant().Where(char.IsLetter).Order()));
            Assert.Equal(owned, Things());
            foreach (int index in Data.GetMemberIndexList())
                AssertValues(index);
        }
    }

    /// <summary>How many there are of each, worn or not.</summary>
    static string Things() =>
        string.Join(
            ' ',
            Data.NormalOwnedItems.Values.Where(i => !i.IsRemoveItem).OrderBy(i => i.ContentId).Select(i => $"{i.ContentId}:{i.Count}")
        );

    /// <summary>Nothing is worn by more members than there are of it, and the values are those that the rules give.</summary>
    static void AssertValues(int index)
    {
        var member = Data.GetMemberData(index)!;
        foreach (var item in member.EquipmentData.Values)
            Assert.True(
                item is null or { IsRemoveItem: true } || Data.SearchOwnedItem(item.ContentId) is { } all && all.EquipCount <= all.Count
            );
        // The value is read before it is worked out anew. If some step in the menu had changed
        // what it depends on without doing so, the two would differ.
        int attack = ParameterUtility.GetValue(member, ParameterType.Attack);
        new OwnedCharacterClient().UpdateParameter();
        Assert.Equal(attack, ParameterUtility.GetValue(Data.GetMemberData(index), ParameterType.Attack));
    }

    /// <summary>Not even the first time. In a tiny window: to fill pixels is the card's work, which a program does here.</summary>
    [Fact]
    public void No_frame_on_the_way_there_and_back_takes_long()
    {
        PlayedField.Size = (64, 36);
        double slowest = ProcessorTime.SlowestFrame(SlowestOnTheWay);
        Assert.True(slowest < 16, $"{slowest} ms");
    }

    /// <summary>
    /// Drops the field of an earlier run and makes a new one, so that each run again opens the menu
    /// for the first time in its field.
    /// </summary>
    double SlowestOnTheWay()
    {
        field?.Dispose();
        field = PlayedField.On("saltmouth", 1, static () => { });
        field.Host.Step(60);
        double slowest = 0;
        foreach (var key in (Key[])[Key.Return, Key.Z, Key.Z, Key.X, Key.X, Key.X])
        {
            Input.Put(InputEvent.Press(key));
            // Each frame is timed alone, since an average would hide a single slow one. The key is
            // down through all 60, and the release after them isn't timed.
            for (int i = 0; i < 60; i++)
                slowest = Math.Max(slowest, ProcessorTime.MillisecondsOf(() => field.Host.Step()));
            Input.Put(InputEvent.Release(key));
            field.Host.Step();
        }
        // Proves that the keys led in and out again; otherwise only a part of the way was
        // measured.
        Assert.Equal(State.Player, PlayedField.Now);
        return slowest;
    }

    [Fact]
    public void It_takes_no_memory_while_it_stands_still()
    {
        Open();
        Check();
        Press(Key.RightArrow);
        Check();
        Press(Key.X, Key.UpArrow, Key.Z, Key.Z); // the status
        Check();

        // The first 30 steps let what the last key began come to an end. Then 50 updates in a row
        // must take nothing; only the menu's own update is counted, not whole frames.
        void Check()
        {
            field.Host.Step(30);
            Assert.Equal(
                0,
                Allocation.Of(() =>
                {
                    for (int i = 0; i < 50; i++)
                        Menu.UpdateController();
                })
            );
        }
    }
}
