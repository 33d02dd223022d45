/*
 * Plays one long errand with each way of input: buying and fitting gear, filling the bags, using,
 * sorting and throwing away things, storing and fetching them, and selling. The steps build on
 * each other, since later counts rest on what was bought before. GoTo and SpeakTo bring the player
 * to a window, MenuHands works it, and Leave returns to the field. With fingers the walking is
 * skipped and Find opens the windows directly.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>An afternoon in Saltmouth: through the doors, to the people, and through every window they open, with whatever the player has in his hands.</summary>
[Trait("Speed", "Slow")]
public sealed class ErrandTests : WindowTests
{
    const int cordial = Rows.Content.red_cordial,
        tonic = Rows.Content.moss_tonic,
        sage = Rows.Content.lamp_sage,
        tag = Rows.Content.name_tag,
        sabre = Rows.Content.ferry_sabre;

    /// <summary>
    /// Set at the start of the test, before any helper runs, because they all work through it.
    /// </summary>
    MenuHands hands = null!;

    public ErrandTests() => PlayedField.Size = (1280, 720);

    /// <summary>What the player is in.</summary>
    static MenuScreen Screen =>
        Scenes.Any<ShopScreen>() is { IsOpen: true } shop ? shop
        : Scenes.Any<WarehouseScreen>() is { IsOpen: true } luggage ? luggage
        : Scenes.Any<ItemScreen>() is { IsOpen: true } bags ? bags
        : Scenes.Any<MainMenuScreen>()!;

    static int Count(int content) => Data.SearchOwnedItem(content)?.Count ?? 0;

    /// <summary>
    /// Worn pieces are taken off the count, as they are not in the bags to be stored.
    /// </summary>
    static int Carried => Data.GetOwnedItemsClone().Where(static i => !i.IsRemoveItem).Sum(static i => i.Count - i.EquipCount);

    static int Stored => Data.WarehouseItemList.Sum(static i => i.Count);

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Pad)]
    [InlineData(By.Mouse)]
    [InlineData(By.Fingers)]
    public void Things_are_bought_compared_used_sorted_thrown_away_stored_and_sold(By by)
    {
        field = PlayedField.On("saltmouth", 1, static () => { }, isTouch: by == By.Fingers);
        // The hands get a function and not a window, so they find whichever one is open at the
        // moment.
        hands = new(field.Host, by, static () => Screen);
        // Adds the difference, so the purse holds exactly 12,000 whatever the game began with.
        new OwnedItemClient().AddGil(12_000 - Data.OwendGil);

        GoTo("chandler");
        var shop = SpeakTo<ShopScreen>("docker");
        Choose("MENU_SHOP_BUY");
        hands.PointAt<Goods>(g => g.ContentId == sabre);
        // Before the sabre is bought, at least one visible member must show a value that it would
        // change.
        Assert.Contains(shop.Node.Gather<FittingView>().Living(), static f =>
            f.Node.IsShown && Change(f) is var (now, then) && now != then
        );
        Choose<Goods>(g => g.ContentId == sabre);
        HowMany(1);
        Choose<Goods>(static g => g.ContentId == Rows.Content.wool_cap);
        HowMany(Data.GetMemberIndexList().Count);
        // Taken before the best gear is put on, to find out afterwards what came off.
        int[] worn = Worn;
        Choose("MENU_COMMAND_EQUIPMENT");
        if (hands.AreFingers)
            hands.Tap("best");
        else
            Choose("MENU_EQUIPMENT_MOST_POWERFUL");
        // What was worn and is no longer worn lies in the bags and can be sold. First throws if
        // the best gear changed nothing.
        int old = worn.Except(Worn).First();
        int money = Data.OwendGil;
        Choose("MENU_SHOP_SELL");
        Choose<Goods>(g => g.ContentId == old);
        HowMany(1);
        Assert.True(Data.OwendGil > money);
        Leave();

        SpeakTo<ShopScreen>("chandler");
        Choose("MENU_SHOP_BUY");
        // Fills each up to 99: with 3 in the bags, 96 are bought. The counts 98, 95 and 99 further
        // on rest on this.
        foreach (int thing in (int[])[cordial, tonic, sage])
        {
            Choose<Goods>(g => g.ContentId == thing);
            HowMany(99 - Count(thing));
        }
        Choose<Goods>(static g => g.ContentId == Rows.Content.black_tea);
        HowMany(10);
        Choose<Goods>(static g => g.ContentId == tag);
        HowMany(2);
        Leave();

        UseSortAndThrowAway();

        // GoTo needs a way on the present map that leads to the target, so the route from shop to
        // inn passes through the town.
        GoTo("saltmouth");
        GoTo("dry_anchor");
        StoryFlag.Set(211, true); // he has shown how it is done
        SpeakTo<WarehouseScreen>("porter");
        int all = Carried;
        // After the use and the throwing away, 98 cordials, 95 tonics, 99 sage and 10 teas already
        // make 302.
        Assert.True(all >= 300);
        Choose("MENU_WAREHOUSE_DEPOSIT");
        MoveAll();
        Assert.Equal((0, all), (Carried, Stored));
        Choose("MENU_WAREHOUSE_DRAW_OUT");
        MoveAll();
        Assert.Equal((all, 0), (Carried, Stored));
        Leave();

        GoTo("saltmouth");
        GoTo("chandler");
        SpeakTo<ShopScreen>("chandler");
        money = Data.OwendGil;
        Choose("MENU_SHOP_SELL");
        Choose<Goods>(static g => g.ContentId == sage);
        HowMany(99);
        // All 99 are sold at 9 each, which adds 891.
        Assert.Equal((0, money + 99 * 9), (Count(sage), Data.OwendGil));
        Leave();
    }

    /// <summary>
    /// Needs the bags filled to 99 by the chandler. One member is left with 1 HP for the cordial,
    /// another with 0 HP and the condition for the tag.
    /// </summary>
    void UseSortAndThrowAway()
    {
        var hurt = Data.OwnedCharacterList[0];
        var fallen = Data.OwnedCharacterList[1];
        int tags = Count(tag);
        hurt.Parameter.CurrentHP = 1;
        fallen.Parameter.CurrentHP = 0;
        new OwnedCharacterClient().AddCondition(fallen.Id, Rows.Condition.lamp_out);
        field!.Host.Step(20);
        hands.OpenMenu();
        field.Until(State.Menu);
        field.Host.Until(static () => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 3);
        Choose<MenuCommandEntry>(static c => c.Id == MenuCommandId.Item);

        Choose("MENU_USE");
        Choose<OwnedItemData>(static i => i.ContentId == cordial);
        Choose<OwnedCharacterData>(m => m.Id == hurt.Id);
        Assert.True(hurt.Parameter.CurrentHP > 1);
        Assert.Equal(98, Count(cordial));
        // Leaves the choice of a member, so that another item can be chosen.
        hands.Back();
        Choose<OwnedItemData>(static i => i.ContentId == tag);
        Choose<OwnedCharacterData>(m => m.Id == fallen.Id);
        Assert.True(fallen.Parameter.CurrentHP > 0);
        Assert.Equal(tags - 1, Count(tag));

        Choose("MENU_ITEM_TIDYDINESS");
        Choose("MENU_ITEM_SORT_ARMOR");
        if (hands.AreFingers)
            Choose<CommandEntry>(static c => c.Text == "Yes"); // it was asked
        Assert.NotNull(Bags.Things()[0].Armor);
        Choose("MENU_ITEM_TIDYDINESS");
        Choose("MENU_ITEM_THROW");
        Choose<OwnedItemData>(static i => i.ContentId == tonic);
        HowMany(4);
        Assert.Equal(95, Count(tonic));
        Leave();
    }

    /// <summary>As many as there are of the first thing, until there is none.</summary>
    void MoveAll()
    {
        // The bound ends the loop if a parcel does not go; the caller's comparison of carried and
        // stored then fails.
        for (int i = 0; i < 100 && Screen.Find(static e => e is Parcel) is not null; i++)
        {
            Choose<Parcel>(static _ => true);
            hands.Answer();
        }
    }

    static int[] Worn =>
        [.. Data.GetMemberData(0)!.EquipmentData.Values.Where(static i => i is { IsRemoveItem: false }).Select(static i => i!.ContentId)];

    static (string Now, string Then) Change(FittingView member) =>
        (member.Node.Find("change/beforValueText")!.Get<Label>()!.Text, member.Node.Find("change/afterValueText")!.Get<Label>()!.Text);

    /// <summary>
    /// Compares with the text that MenuText gives for the key, as the entries hold the shown words
    /// and not the key.
    /// </summary>
    void Choose([KeyOf("message_conclusion")] string text) => Choose<CommandEntry>(c => c.Text == MenuText.Of(text));

    void Choose<T>(Func<T, bool> isWanted) => hands.Choose(isWanted);

    void HowMany(int count) => hands.HowMany(count);

    /// <summary>Out of everything that is open.</summary>
    void Leave()
    {
        for (int i = 0; i < 8 && Screen is { IsOpen: true }; i++)
        {
            hands.Back();
            field!.Host.Step(30);
        }
        // Find put the game into the message state for the porter without a talk that would end
        // it, so the state is set back here.
        if (hands.AreFingers && PlayedField.Now == State.Message)
            Scenes.Any<MainGame>()!.ChangeState(State.Player);
        field!.Until(State.Player);
    }

    /// <summary>Across the counter, if there is one. Fingers are there at once: how they walk and speak is another test's.</summary>
    T SpeakTo<T>(string name)
        where T : MenuScreen
    {
        if (hands.AreFingers)
            return Find<T>(name);
        // The start of the name is enough, and the first match is taken.
        var person = TourTests
            .All<IInteractiveEntity>()
            .Select(static e => e.IntaractiveFieldEntity)
            .First(e => e.Property?.Name?.StartsWith(name, StringComparison.Ordinal) == true);
        var cell = PlayedField.CellOf(person);
        // Tried in this order: next to the person, two cells off across a counter, then the two
        // sides. Travel moves the player, and First stops at the first place he reaches or throws
        // if there is none.
        Vector2[] places = [new(0, 1), new(0, 2), new(-1, 0), new(1, 0)];
        var side = places.First(p => TourTests.Travel(field!, cell + p, person.Node.Layer));
        // Turns against the offset: from (0, 2) the player looks to (0, -1), towards the person.
        field!.Turn(-Math.Sign(side.X), -Math.Sign(side.Y));
        Press(Key.Z);
        for (int i = 0; i < 60 && Scenes.Any<T>() is not { IsOpen: true }; i++)
        {
            field.Host.Step(8);
            // Pressed just while a message plays and no shop has begun, so that the key does not
            // choose something in the opening window.
            if (MessageWindowClient.Instance.IsPlaying() && PlayedField.Now != State.Shop)
                Press(Key.Z);
        }
        Assert.True(
            Scenes.Any<T>() is { IsOpen: true },
            $"{name} at {cell} opens nothing from {PlayedField.Place}: {PlayedField.Now} {PlayedField.Words}"
        );
        field.Host.Step(40);
        return Scenes.Any<T>()!;
    }

    T Find<T>(string name)
        where T : MenuScreen
    {
        // The porter's window opens through its client, and the game is put into the message state
        // by hand. The shops go through the event handler: "docker" gets the gear, other names the
        // chandler's goods.
        var game = Scenes.Any<MainGame>()!;
        if (name == "porter")
        {
            WarehouseWindowClient.Instance.Open();
            game.ChangeState(State.Message);
        }
        else
            game.GetEventProcedureHandle()!
                .EventShowShop(
                    name == "docker" ? Rows.ProductGroup.chandler_gear : Rows.ProductGroup.chandler,
                    "",
                    "",
                    default,
                    State.Player
                );
        field!.Host.Until(static () => Scenes.Any<T>() is { IsOpen: true }, 5);
        field.Host.Step(40);
        return Scenes.Any<T>()!;
    }

    void GoTo(string map)
    {
        if (hands.AreFingers)
            return;
        int target = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id;
        // A try may do no more than open the door, so up to three are made. The check after the
        // loop fails if the map was not reached.
        for (int tries = 0; tries < 3 && Data.CurrentMapId != target; tries++) // the door opens first
        {
            var way = TourTests.All<GotoMapEventEntity>().First(e => ((PropertyGotoMap)e.Property!).MapId == target);
            TourTests.Travel(field!, PlayedField.CellOf(way), way.Node.Layer);
            TourTests.Settle(field!);
        }
        Assert.Equal(target, Data.CurrentMapId);
    }
}
