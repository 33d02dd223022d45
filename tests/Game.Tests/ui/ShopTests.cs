/*
 * Trades in shops, stores luggage and learns crafts in the running game by keys, mouse, pad and
 * taps, and checks purse, bags and store after it. A test calls Begin first, which builds the
 * shared field with its party and money, and then Enter or OpenLuggage, which need that field and
 * wait until the screen is open. Scripted tests follow one path with known prices. The random one
 * takes a Books snapshot after each key and checks it against the one before.
 */
using Engine;
using Engine.Tests;
using Game.Tests.Data;
using Serial;
using Serial.Template.Management;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Stores and left luggage in the running game, by keys and by taps.</summary>
[Trait("Speed", "Slow")]
public sealed class ShopTests : WindowTests
{
    const int sabre = Rows.Content.ferry_sabre;

    void Begin(bool isTouch, int money = 1000)
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => PlayedField.Choose(isTouch));
        for (int member = 2; member <= 4; member++) // the fifth has a sabre of his own
            Interpreter.Instructions.Membership.JoinCharacter(member);
        // Adds the difference, so the purse holds just the wanted sum whatever the game began
        // with: from 200 to 1000 it adds 800.
        new OwnedItemClient().AddGil(money - Data.OwendGil);
    }

    /// <summary>
    /// Opens the shop as a script would. The player must be free to move first, and the steps at
    /// the end let the screen settle before keys arrive.
    /// </summary>
    void Enter(int group)
    {
        field!.Until(State.Player);
        Interpreter.Integrator.Instance!.eventAccessor!.ShowShopInScript(group);
        field.Host.Until(() => Scenes.Any<ShopScreen>() is { IsOpen: true }, 5);
        field.Host.Step(40);
    }

    void OpenLuggage()
    {
        field!.Until(State.Player);
        WarehouseWindowClient.Instance.Open();
        // The window is opened here without a script, so the state is changed by hand; whoever
        // goes on playing afterwards must set it back to Player.
        Scenes.Any<MainGame>()!.ChangeState(State.Message);
        field!.Host.Until(() => Scenes.Any<WarehouseScreen>() is { IsOpen: true }, 5);
        field.Host.Step(20);
    }

    /// <summary>
    /// A thing the party does not own has no entry and counts as 0.
    /// </summary>
    static int Count(int content) => Data.SearchOwnedItem(content)?.Count ?? 0;

    static int Stored(int content) => Data.WarehouseItemList.Find(i => i.ContentId == content)?.Count ?? 0;

    [Fact]
    public void By_keys()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.chandler_gear);
        Press(Key.DownArrow); // a sabre
        // The count starts at 1, one step right makes it 2, and Z pays 560 of the 1000.
        Press(Key.Z, Key.RightArrow, Key.Z);
        Assert.Equal((2, 1000 - 2 * 280), (Count(sabre), Data.OwendGil));
        // With 440 left only one more sabre at 280 can be paid, so the three steps right leave the
        // count at 1 and 160 remains.
        Press(Key.Z, Key.RightArrow, Key.RightArrow, Key.RightArrow, Key.Z); // money for one more
        Assert.Equal(3, Count(sabre));
        // 160 is less than 280, so the shop says so and no count is asked for.
        Press(Key.Z);
        Assert.Equal(MenuText.Of("MENU_SHOP_TOO_DEAR"), Told);
        Press(Key.X, Key.DownArrow, Key.Z);
        // Up from the first row goes around to the last. One sabre brings 140, half its price,
        // which makes 300.
        Press(Key.UpArrow, Key.Z, Key.Z); // the newest thing is the last one
        Assert.Equal((2, 160 + 140), (Count(sabre), Data.OwendGil));
        Press(Key.X, Key.DownArrow, Key.Z);
        Assert.True(Scenes.Any<EquipmentScreen>()!.IsOpen);
        // The first X closes the equipment, the second the shop.
        Press(Key.X, Key.X);
        field!.Until(State.Player);
        Assert.Null(Scenes.Any<ShopScreen>());
    }

    /// <summary>What nobody here can wear tells for which trades it is, also when the player turns from values to words.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void For_whom_it_is(bool isTouch)
    {
        Begin(isTouch);
        Enter(Rows.ProductGroup.bell_armour);
        var shop = Scenes.Any<ShopScreen>()!;
        void GoTo(int row)
        {
            // A tap names the row itself, while keys go on from where the cursor is. After
            // GoTo(3), GoTo(1) therefore means row 1 by touch but row 4 by keys; both hold
            // something for everybody.
            if (isTouch)
                Tap(shop, "goodsList", row);
            else
                Press([.. Enumerable.Repeat(Key.DownArrow, row)]);
        }
        // The slash stands only between names of trades, so its absence means that none are
        // listed.
        Assert.DoesNotContain("/", Told);
        GoTo(3); // a robe, and they are all walkers
        string values = Told;
        shop.SwitchDescription();
        Assert.NotEqual(values, Told);
        Assert.All([values, Told], static t => Assert.StartsWith("Copyist / Lamplighter / Inkwright / ", t));
        GoTo(1); // a hat, or socks: for everybody
        Assert.DoesNotContain("/", Told);
    }

    [Fact]
    public void What_a_ring_does_for_its_wearer_stands_beside_its_values()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.last_stores);
        Press(Key.UpArrow); // around to the thirsty ring
        Assert.Equal("Defence +1 Craft defence +1\nWeather that your gear holds off does you good.", Told);
    }

    [Fact]
    public void It_closes_when_its_scene_breaks_off()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.chandler_gear);
        // Clears up the running scene from outside while the shop is still open.
        Interpreter.Instructions.Aftermath.Tidy();
        field!.Until(State.Player, 5);
        Assert.False(Scenes.Any<ShopScreen>() is { IsOpen: true });
        // The state alone would not prove that the player is free again, so he takes a step from 0
        // to 1.
        field.Walk(1, 0);
        Assert.Equal(1, PlayedField.Place.X);
    }

    [Fact]
    public void By_pad()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.chandler_gear);
        // The same way as in By_keys: a sabre, count from 1 to 2, paid.
        foreach (var button in (PadAction[])[PadAction.Down, PadAction.Enter, PadAction.Right, PadAction.Enter])
            field!.Host.Tap(button);
        Assert.Equal((2, 1000 - 2 * 280), (Count(sabre), Data.OwendGil));
        field!.Host.Tap(PadAction.Cancel);
        field.Host.Tap(PadAction.Cancel);
        field.Until(State.Player);
    }

    /// <summary>With the screens for keys: a click chooses, and the signs of the keys can be clicked, too.</summary>
    [Fact]
    public void By_the_mouse_alone()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.chandler_gear);
        var shop = Scenes.Any<ShopScreen>()!;
        // With these screens a single click on a row already opens the count; "more" then raises
        // it from 1 to 2.
        Tap(shop, "goodsList", 1);
        Tap(shop, "more");
        Click(Scenes.Any<CountScreen>()!.Node.Gather<IconTextView>().Living().First().Node); // whoever clicks beside the signs has bought nothing
        Assert.Equal(0, Count(sabre));
        KeyCap[] signs = [.. shop.Node.Gather<KeyCap>().Living().Where(static k => k.Node.IsShown)];
        // The last sign goes back and the one before it confirms, so a further sign at the end
        // would shift both.
        Click(signs[^2].Node);
        Assert.Equal((2, 1000 - 2 * 280), (Count(sabre), Data.OwendGil));
        // Gathered again, since the signs on show can change with each step of the shop.
        Click(shop.Node.Gather<KeyCap>().Living().Last(static k => k.Node.IsShown).Node);
        Assert.Equal(0, shop.Step);
        Tap(shop, "goodsList", 1); // no need to say "Buy" once more
        Assert.True(Scenes.Any<CountScreen>()!.IsOpen);
        // Once out of the count, once out of the goods, which leads to the commands at step 0.
        for (int back = 0; back < 2; back++)
            Click(shop.Node.Gather<KeyCap>().Living().Last(static k => k.Node.IsShown).Node);
        Assert.Equal(0, shop.Step);
        Tap(shop, "commandList", 3);
        field!.Until(State.Player);
    }

    [Fact]
    public void By_taps()
    {
        Begin(isTouch: true);
        Enter(Rows.ProductGroup.chandler_gear);
        var shop = Scenes.Any<ShopScreen>()!;
        Tap(shop, "goodsList", 1);
        // By touch the first tap only chooses the row; the second opens the count, which "yes"
        // takes at 1.
        Tap(shop, "goodsList", 1);
        Tap(shop, "yes");
        Assert.Equal((1, 720), (Count(sabre), Data.OwendGil));
        Tap(shop, "commandList", 1);
        // From the goods "back" leaves the shop at once, without a stop at the commands.
        Tap(shop, "back");
        field!.Until(State.Player);
    }

    /// <summary>Also for who has begun with keys and goes on with his fingers.</summary>
    [Fact]
    public void Luggage_by_taps()
    {
        Begin(isTouch: false);
        OpenLuggage();
        Press(Key.X);
        // Loads the present state again with touch chosen, so the luggage is opened anew with the
        // screens for fingers.
        field!.Load(SaveMapManager.Instance.ToJson(false), static () => PlayedField.Choose(isTouch: true));
        new OwnedItemClient().AddOwnedItem(sabre, 3);
        OpenLuggage();
        var luggage = Scenes.Any<WarehouseScreen>()!;
        // Looked up, because the sabres' row depends on what else is in the bags.
        int row = Parcel.InBags().FindIndex(static p => p.Thing.ContentId == sabre);
        Tap(luggage, "itemList", row);
        Tap(luggage, "itemList", row);
        // The count for luggage starts at the whole pile, so all three go without a further tap.
        Tap(luggage, "yes");
        Assert.Equal((0, 3), (Count(sabre), Stored(sabre)));
        Tap(luggage, "commandList", 1);
        Tap(luggage, "move"); // the button does what a second tap does
        // From three down to two, so one stays in the store.
        Tap(luggage, "less");
        Tap(luggage, "yes");
        Assert.Equal((2, 1), (Count(sabre), Stored(sabre)));
        Tap(luggage, "back");
        Assert.False(WarehouseWindowClient.Instance.IsOpen);
    }

    /// <summary>
    /// Stands in for the title's own configuration and changes just this answer, which makes the
    /// shop ask who shall learn.
    /// </summary>
    sealed class TeachesOne : SystemConfigDataBase
    {
        public override bool IsShopToSelectAbilityTarget() => true;
    }

    /// <summary>In titles whose shops teach one member, a craft goes into one of his places, and what lay there is forgotten.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_learns_it(bool isTouch)
    {
        Begin(isTouch);
        // Set after Begin has built the game and before Enter opens the shop that asks for it.
        ProviderManager.Instance.SetupProvider(new TeachesOne());
        var craft = ShopUtility
            .GetProducts(Rows.ProductGroup.bell_craft)
            .ConvertAll(static p => MasterManager.GetData<Ability>(p.ContentValue)!);
        var learner = Data.GetMemberData(1)!;
        // Forgets whatever this shop teaches, so the learner's places hold only what is put there
        // below.
        foreach (var brought in craft)
            new OwnedCharacterClient().RemoveAbility(learner.Id, brought.Id);
        // Lets the learner's job use the group of the first craft, the one that is bought.
        Tables.Fill<JobGroup>($"id={craft[0].UseJobGroupId} job{learner.JobId}_accept=1");
        // Puts the second and third craft of the first one's level into places and leaves the
        // third place free.
        foreach (var known in craft.Where(c => c.AbilityLv == craft[0].AbilityLv).Skip(1).Take(2))
            Assert.True(new OwnedCharacterClient().SetSlotAbility(learner.Id, known.Id));
        Enter(Rows.ProductGroup.bell_craft);
        var shop = Scenes.Any<ShopScreen>()!;
        // Writes each place as the index of its craft in the shop's list. An empty place has no id
        // to match and so becomes -1.
        string[] Places() =>
            [
                .. Data.GetMemberData(1)!
                    .OwnedAbilitySlotDataList.Find(s => s.Level == craft[0].AbilityLv)!
                    .SlotInfo.Values.Select(a => $"{craft.FindIndex(c => c.Id == a?.Ability.Id)}"),
            ];
        Assert.Equal(["1", "2", "-1"], Places());
        int money = Data.OwendGil;
        if (isTouch)
        {
            Tap(shop, "goodsList");
            Tap(shop, "place7"); // the second member stands on the right
            Tap(shop, "place7");
        }
        else
            Press(Key.Z, Key.RightArrow, Key.Z); // beside the first member's free place
        field!.Host.Step(20);
        // A place that is taken raises a question first, and nothing is replaced before the
        // answer.
        Assert.Equal(["1", "2", "-1"], Places());
        if (isTouch)
        {
            Tap(PopupManager.Instance!, "choices");
            Tap(shop, "yes");
        }
        else
            Press(Key.LeftArrow, Key.Z, Key.Z); // it begins with No
        // Craft 0 has pushed out craft 1 in the first place, and the others are as they were.
        Assert.Equal(["0", "2", "-1"], Places());
        Assert.Equal(money - ShopUtility.GetProducts(Rows.ProductGroup.bell_craft)[0].Buy, Data.OwendGil);
        Assert.Null(Scenes.Any<LearnScreen>());
    }

    [Fact]
    public void It_takes_no_memory_while_it_stands_still()
    {
        Begin(isTouch: false);
        Enter(Rows.ProductGroup.chandler_gear);
        Press(Key.DownArrow);
        // Lets the effects of the key die down, so that only the idle updates are measured.
        field!.Host.Step(10);
        Assert.Equal(
            0,
            Allocation.Of(static () =>
            {
                for (int i = 0; i < 100; i++)
                    ShopUIManager.Instance.UpdateController();
            })
        );
    }

    [Fact]
    public void Everything_can_be_left_and_taken_back()
    {
        Begin(isTouch: false);
        var things = MasterManager.GetList<Content>().Where(static c => c.TypeId is 1 or 2 or 3).ToList();
        // Four of each, so that whole piles are moved and not just single pieces.
        foreach (var content in things)
            new OwnedItemClient().AddOwnedItem(content.Id, 4);
        var before = Carried();
        // Makes sure that there is enough to carry for the comparison at the end to mean
        // something.
        Assert.True(before.Values.Sum() > 300);
        OpenLuggage();
        Press(Key.Z);
        Press(Key.Z);
        Press(Key.Z);
        // One Z opens the count and one moves the pile. The limit of 500 makes a screen that is
        // stuck fail instead of running for ever.
        for (int i = 0; i < 500 && Carried().Count > 0; i++)
            Press(Key.Z, Key.Z);
        Assert.Empty(Carried());
        // With nothing left to store, the screen has gone back to the commands by itself.
        Assert.Equal(0, Scenes.Any<WarehouseScreen>()!.Step);
        Press(Key.DownArrow, Key.Z);
        for (int i = 0; i < 500 && Data.WarehouseItemList.Exists(static i => i.Count > 0); i++)
            Press(Key.Z, Key.Z);
        Assert.Equal(before, Carried());
        Press(Key.X);
        Assert.False(WarehouseWindowClient.Instance.IsOpen);
    }

    /// <summary>
    /// What can be put away, by content: worn pieces are taken off, so five with two worn count as
    /// three, and a thing that is worn throughout is left out.
    /// </summary>
    static Dictionary<int, int> Carried() =>
        Data.GetOwnedItemsClone()
            .Where(static i => !i.IsRemoveItem && i.Count > i.EquipCount)
            .OrderBy(static i => i.ContentId)
            .ToDictionary(static i => i.ContentId, static i => i.Count - i.EquipCount);

    /// <summary>
    /// A key that stands here more often is drawn more often: Z four times in twelve, X once, so
    /// that visits last long enough for trades.
    /// </summary>
    static readonly Key[] habits =
    [
        Key.Z,
        Key.Z,
        Key.Z,
        Key.Z,
        Key.DownArrow,
        Key.DownArrow,
        Key.UpArrow,
        Key.RightArrow,
        Key.RightArrow,
        Key.LeftArrow,
        Key.W,
        Key.X,
    ];

    /// <summary>Whoever presses keys at random pays for what he gets, is paid for what he gives, and carries and stores no more than fits.</summary>
    [Fact]
    public void The_books_balance()
    {
        Begin(isTouch: false, money: 4000);
        // Contents whose id divides by three start at 97, close to the limit of 99; the rest start
        // at two and can soon run out.
        foreach (var content in MasterManager.GetList<Content>().Where(static c => c.TypeId is 1 or 2 or 3))
            new OwnedItemClient().AddOwnedItem(content.Id, content.Id % 3 == 0 ? 97 : 2);
        int[] groups = [Rows.ProductGroup.chandler, Rows.ProductGroup.chandler_gear, Rows.ProductGroup.bell_craft];
        // The fixed seed makes each run press the same keys, so a failure can be repeated.
        var random = new Random(5);
        int trades = 0,
            moves = 0,
            pressed = 0;
        for (int visit = 0; pressed < 10_000; visit++)
        {
            // Each group serves two visits, first the shop and then the luggage: visits 0 and 1
            // take the first group, 2 and 3 the second, and 6 begins again.
            int group = groups[visit / 2 % groups.Length];
            bool isShop = visit % 2 == 0;
            if (isShop)
                Enter(group);
            else
                OpenLuggage();
            var prices = ShopUtility.GetProducts(group).ToDictionary(static p => p.ContentId, static p => p.Buy);
            var before = Books.Now;
            for (int i = 0; i < 500 && IsInside; i++, pressed++)
            {
                Press(Any(random));
                var now = Books.Now;
                now.Check(before, isShop ? prices : null);
                // A change of money counts as a trade; only without one does a change in the store
                // count as a move.
                if (now.Money != before.Money)
                    trades++;
                else if (!now.Stored.SequenceEqual(before.Stored))
                    moves++;
                // Each check thus covers the effect of a single key.
                before = now;
            }
            // A visit can be cut off at 500 keys deep inside a screen, so X is pressed until it is
            // left, at most ten times.
            for (int i = 0; i < 10 && IsInside; i++)
                Press(Key.X);
            Assert.False(IsInside);
            if (!isShop)
                Scenes.Any<MainGame>()!.ChangeState(State.Player);
        }
        // Without this the test could pass although hardly anything was bought or stored.
        Assert.True(trades > 100 && moves > 100, $"{trades} trades, {moves} moves");
    }

    static bool IsInside => ShopUIManager.Instance.InShopping || WarehouseWindowClient.Instance.IsOpen;

    /// <summary>Whoever stands at the commands mostly takes one.</summary>
    static Key Any(Random random)
    {
        // Asks for the shop first; if there is none, the caller's check of IsInside means that the
        // luggage is open.
        MenuScreen screen = Scenes.Any<ShopScreen>() is { } shop ? shop : Scenes.Any<WarehouseScreen>()!;
        // The equipment opens over the shop while that stays at its commands, so step 0 alone is
        // not enough.
        bool isAtCommands = screen.Step == 0 && Scenes.Any<EquipmentScreen>() is null;
        // At the commands Down comes once in three times and Z otherwise. X is not drawn there, as
        // it would end the visit.
        return !isAtCommands ? habits[random.Next(habits.Length)]
            : random.Next(3) == 0 ? Key.DownArrow
            : Key.Z;
    }

    /// <summary>All that the party has, as of one moment.</summary>
    sealed record Books(int Money, int[] Craft, Dictionary<int, int> Owned, Dictionary<int, int> Stored)
    {
        /// <summary>
        /// Copies everything into collections of its own, so later trades cannot alter an earlier
        /// snapshot. Worn pieces count here, unlike in Carried, since putting on gear must not look
        /// like a loss.
        /// </summary>
        public static Books Now =>
            new(
                Data.OwendGil,
                [.. Data.OwnedMagicList],
                Data.GetAllOwnedItemsClone()
                    .Where(static i => !i.IsRemoveItem && i.Count > 0)
                    .ToDictionary(static i => i.ContentId, static i => i.Count),
                Data.WarehouseItemList.Where(static i => i.Count > 0).ToDictionary(static i => i.ContentId, static i => i.Count)
            );

        /// <param name="prices">What the shop asks; none where nothing is for sale.</param>
        public void Check(Books before, Dictionary<int, int>? prices)
        {
            // Begins with the old purse and takes off the price of each craft that is newly known;
            // a craft without a price here costs 0. In the luggage prices is null and is touched
            // only if a craft was learnt.
            int money = before.Money - Craft.Except(before.Craft).Sum(c => prices!.GetValueOrDefault(c));
            // Takes in the keys from before as well, so a thing that has gone entirely still
            // counts as a loss.
            foreach (int thing in Owned.Keys.Union(before.Owned.Keys).Union(Stored.Keys).Union(before.Stored.Keys))
            {
                int more = Owned.GetValueOrDefault(thing) - before.Owned.GetValueOrDefault(thing),
                    stored = Stored.GetValueOrDefault(thing) - before.Stored.GetValueOrDefault(thing);
                Assert.InRange(Owned.GetValueOrDefault(thing), 0, 99);
                Assert.InRange(Stored.GetValueOrDefault(thing), 0, 99);
                // In the luggage what leaves one side must reach the other: two more in the bags
                // and two fewer in the store make 0. In a shop three bought at 280 take 840 off,
                // while a loss is negative, so minus 2 at 140 adds 280.
                if (prices is null)
                    Assert.Equal(0, more + stored);
                else if (more > 0)
                    money -= more * prices[thing];
                else if (more < 0)
                    money -= more * new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(thing)!, 1)!.Sell;
            }
            // The purse must match to the coin what the goods and crafts account for.
            Assert.Equal(money, Money);
            Assert.True(Money >= 0);
        }
    }
}
