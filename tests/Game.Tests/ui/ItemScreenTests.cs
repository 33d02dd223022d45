/*
 * Plays the bags in a running game and checks the counts, the order of things, the leader's health
 * and the messages shown. Open starts a field with the given things, hurts the leader and goes
 * through the main menu; each test then goes on with keys, taps or clicks. Tests name an item by
 * its own number, while the bags count by content id, so Id and Owned translate. Two tests go
 * further: one presses thousands of random keys, the other measures a very long list.
 */
using Engine;
using Engine.Tests;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The bags in the main menu, by keys and by taps in the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class ItemScreenTests : WindowTests
{
    static ItemScreen Screen => Scenes.Any<ItemScreen>()!;
    static OwnedCharacterData Leader => Data.OwnedCharacterList[0];

    /// <summary>The bags hold this, in this order, and are open.</summary>
    void Open(bool isTouch, params (int Item, int Count)[] things)
    {
        // The size is static and has to be set before the field is made.
        PlayedField.Size = (1280, 720);
        field = new("@..", [], () => PlayedField.Choose(isTouch));
        var client = new OwnedItemClient();
        // The bags are set up afresh before the things go in, so that the tests can compare whole
        // lists and exact counts.
        client.Initialize();
        foreach (var (item, count) in things)
            client.AddOwnedItem(Id(item), count);
        // A hurt leader gives healing things something to do; at full health they are refused with
        // a message.
        Leader.Parameter.CurrentHP = 1;
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        // The menu state is reached before the screen is open, so both are waited for before any
        // key or tap.
        field.Host.Until(() => Scenes.Any<MainMenuScreen>() is { IsOpen: true }, 3);
        field.Host.Step(30);
        if (isTouch)
            Tap(Scenes.Any<MainMenuScreen>()!, "commandList", 1);
        else
            Press(Key.DownArrow, Key.Z);
    }

    /// <summary>
    /// Content numbers its kinds separately, so the type has to match as well as the value. An
    /// unknown item throws.
    /// </summary>
    static int Id(int item) => MasterManager.GetList<Content>().First(c => c.TypeId == 1 && c.TypeValue == item).Id;

    /// <summary>
    /// A thing that is used up has no entry any more, which counts as zero.
    /// </summary>
    static int Owned(int item) => Data.SearchOwnedItem(Id(item))?.Count ?? 0;

    static IEnumerable<int> Order => Bags.Things().Select(i => i.ItemId);

    [Fact]
    public void Things_are_used_sorted_and_thrown_away()
    {
        Open(isTouch: false, (1, 3), (2, 1), (4, 2));
        Press(Key.Z, Key.Z, Key.Z); // the first thing, for the first member
        Assert.Equal((2, Leader.Parameter.ConfirmedMaxHp()), (Owned(1), Leader.Parameter.CurrentHP));
        Press(Key.Z); // he is well
        Assert.Equal((2, MenuText.Of("MENU_ITEM_NO_USE")), (Owned(1), Told));

        Press(Key.X, Key.X, Key.LeftArrow, Key.Z, Key.Z, Key.Z, Key.RightArrow, Key.RightArrow, Key.Z); // by hand: the first in the place of the third
        // The two things change places: 1, 2, 4 becomes 4, 2, 1. Pushing the first in at the third
        // place would have given 2, 4, 1.
        Assert.Equal([4, 2, 1], Order);
        Press(Key.X, Key.Z, Key.DownArrow, Key.Z);
        Assert.Equal([1, 2, 4], Order);

        Press(Key.LeftArrow, Key.Z, Key.UpArrow, Key.Z, Key.Z, Key.RightArrow, Key.RightArrow, Key.Z); // away with all of them
        // Two of item 1 were left after the first was used. Throwing both away takes out its
        // entry, and the others keep their counts.
        Assert.Equal([2, 4], Order);
        Assert.Equal((1, 2), (Owned(2), Owned(4)));
    }

    /// <summary>Most important things are only looked at.</summary>
    [Theory]
    [InlineData(55, false)] // the chart
    [InlineData(0, true)] // the notebook, which is there with the first name
    public void What_can_be_opened_is_opened(int thing, bool isNotebook)
    {
        Open(isTouch: false, thing == 0 ? [] : [(thing, 1)]);
        // Any keyword will do, since the notebook is there as soon as one is known.
        if (isNotebook)
            new UserDataClient().AddKeyWord(
                MasterManager.GetList<Content>().First(c => c.TypeId == (int)Defaine.Content.ContentType.Keyword).Id
            );
        Press(Key.RightArrow, Key.Z, Key.Z);
        // The notebook has to be open right after the keys, while the chart's screen is given time
        // to appear.
        if (isNotebook)
            Assert.True(Scenes.Any<WordsScreen>() is { IsOpen: true });
        else
            field!.Host.Until(() => Scenes.Any<UI.Gps.GpsMenuScreen>() is { IsOpen: true }, 5);
    }

    /// <summary>The arrows count, and only the window beside them is an answer.</summary>
    [Fact]
    public void How_many_by_the_mouse()
    {
        Open(isTouch: false, (1, 9));
        Press(Key.LeftArrow, Key.Z, Key.UpArrow, Key.Z, Key.Z);
        var asked = Scenes.Any<CountScreen>()!;
        Click(asked.Node.Find("window/more")!);
        Click(asked.Node.Find("window/more")!);
        Click(asked.Node.Find("window/more")!);
        Click(asked.Node.Find("window/less")!);
        // The count begins at 1, so three up and one down make 3. Nothing is thrown away yet; the
        // click on the number confirms it and leaves 9 - 3 = 6.
        Assert.Equal((3, true, 9), (asked.Count, asked.IsOpen, Owned(1)));
        Click(asked.Node.Find("window/countText")!);
        Assert.Equal((false, 6), (asked.IsOpen, Owned(1)));
    }

    /// <summary>The last one is gone when its work is seen, and with the last thing of all the list is left.</summary>
    [Fact]
    public void The_last_one_leads_back()
    {
        Open(isTouch: false, (1, 1));
        Press(Key.Z, Key.Z, Key.Z);
        // The count falls at once, but the screen returns to its first step only after one more
        // press.
        Assert.Equal(0, Owned(1));
        Press(Key.Z);
        field!.Host.Step(60);
        Assert.Equal(0, Screen.Step);
        // With an empty list there is nothing to choose, so this press must not lead on to another
        // step.
        Press(Key.Z);
        Assert.Equal(0, Screen.Step);
    }

    /// <summary>What runs a scene closes the menu before it.</summary>
    [Fact]
    public void The_lamp_gives_a_good_night()
    {
        Open(isTouch: false, (12, 2));
        Data.CurrentlyInvalidContentIds.Clear();
        Press(Key.X, Key.Z, Key.Z, Key.Z);
        field!.Until(State.Event);
        // Goes through the night's scene sentence by sentence. The limit of sixty rounds keeps a
        // scene that does not end from hanging the test.
        for (int i = 0; i < 60 && PlayedField.Now != State.Player; i++)
        {
            field.Host.Step(20);
            Press(Key.Z); // the last sentence
        }
        Assert.Equal((1, Leader.Parameter.ConfirmedMaxHp()), (Owned(12), Leader.Parameter.CurrentHP));
    }

    /// <summary>It would still be there in the morning.</summary>
    [Fact]
    public void Nobody_lights_the_lamp_for_a_monster_in_the_basket()
    {
        Open(isTouch: false, (12, 2));
        // Clears the list of barred contents, so that a refusal can only come from the member's
        // condition.
        Data.CurrentlyInvalidContentIds.Clear();
        // At full health the condition is all that is left to mend, and the lamp has to be refused
        // for it.
        Leader.Parameter.CurrentHP = Leader.Parameter.ConfirmedMaxHp();
        new OwnedCharacterClient().AddCondition(Leader.Id, Rows.Condition.cooped);
        Press(Key.X, Key.Z, Key.Z, Key.Z);
        Assert.Equal((2, MenuText.Of("MENU_ITEM_NO_USE")), (Owned(12), Told));
    }

    [Fact]
    public void By_taps()
    {
        Open(isTouch: true, (1, 3), (13, 2), (4, 2));
        // The first tap points at an entry and the second chooses it, which is why the taps on the
        // list come in pairs.
        Tap(Screen, "itemList", 1);
        Tap(Screen, "itemList", 1);
        Assert.Equal(MenuText.Of("MENU_ITEM_ONLY_FIGHTS"), Told);
        Tap(Screen, "itemList", 0);
        Tap(Screen, "itemList", 0);
        Tap(Screen, "memberList", 0);
        Assert.Equal(2, Owned(1));
        Press(Key.X);
        Tap(Screen, "tabList", 2);
        Tap(Screen, "wayList", 0);
        // By hand the second and third thing change places: 1, 13, 4 becomes 1, 4, 13.
        Tap(Screen, "itemList", 1);
        Tap(Screen, "itemList", 1);
        Tap(Screen, "itemList", 2);
        Tap(Screen, "itemList", 2);
        Assert.Equal([1, 4, 13], Order);
    }

    /// <summary>Whatever somebody presses: what is used or thrown away is gone, and nothing else.</summary>
    [Fact]
    public void Nothing_is_lost_or_doubled()
    {
        // Nine of each item from 1 to 30. Numbers without content are skipped, as Id would throw
        // for them.
        Open(
            isTouch: false,
            [
                .. Enumerable
                    .Range(1, 30)
                    .Where(i => MasterManager.GetList<Content>().Any(c => c.TypeId == 1 && c.TypeValue == i))
                    .Select(i => (i, 9)),
            ]
        );
        // A fixed seed gives the same keys in each run, so a failure can be repeated.
        var chance = new Random(4);
        Key[] keys = [Key.Z, Key.Z, Key.Z, Key.X, Key.UpArrow, Key.DownArrow, Key.LeftArrow, Key.RightArrow, Key.W, Key.Backspace];
        var before = Count();
        for (int i = 0; i < 4000 && Screen is { } screen; i++)
        {
            // At the first step without a small menu only the arrows, indexes 4 to 7, are drawn,
            // and half of those draws then become Z. This keeps X from closing the bags; should
            // the screen be gone all the same, the loop ends.
            var key = screen is { Step: 0 } && Scenes.Any<SmallMenu>() is null ? keys[chance.Next(4, 8)] : keys[chance.Next(keys.Length)];
            if (screen.Step == 0 && chance.Next(2) == 0)
                key = Key.Z;
            // Both windows are read before the press, because the press may close them.
            int thrown = Scenes.Any<CountScreen>() is { IsOpen: true } asked && key == Key.Z ? asked.Count : 0;
            bool isUsing = Scenes.Any<TargetScreen>() is { IsOpen: true };
            // Hurt again in each round, or healing things would soon be refused and no longer used
            // up.
            Leader.Parameter.CurrentHP = 1;
            Press(key);
            var now = Count();
            var gone = before.Where(p => now.GetValueOrDefault(p.Key) != p.Value).ToList();
            Assert.True(gone.Count <= 1);
            // Only changed counts get here, so expecting 0 always fails: a change is allowed only
            // by a confirmed count, which must match it exactly, or by using one thing on a
            // member.
            foreach (var (content, count) in gone)
                Assert.Equal(
                    thrown > 0 ? thrown
                        : isUsing ? 1
                        : 0,
                    count - now.GetValueOrDefault(content)
                );
            Assert.Equal(Bags.Things().Count, Data.NormalOwnedItems.Count);
            before = now;
        }
        // Of at most 30 times 9 pieces fewer than 180 may be left, so the random keys must really
        // have used things up.
        Assert.True(before.Values.Sum() < 9 * 20);

        static Dictionary<int, int> Count() =>
            Data.NormalOwnedItems.Concat(Data.ImportantOwendItems).ToDictionary(i => i.ContentId, i => i.Count);
    }

    [Fact]
    public void Five_hundred_kinds_scroll_at_ease()
    {
        Open(isTouch: false, (1, 3));
        var cordial = Data.SearchOwnedItem(Id(1))!;
        // Makes rows for ids 5000 to 5499 that borrow the cordial's name and are read like the
        // real table.
        string rows = string.Concat(Enumerable.Range(5000, 500).Select(i => $"\r\n{i},{cordial.Content!.MesIdName},,,1,1,1"));
        foreach (var content in MasterBase.Parse<Content>(Content.Table.Header + rows))
            Data.NormalOwnedItems.Add(new(content, cordial.Item!, 9));
        Press(Key.X, Key.Z, Key.Z);
        // Pressed and not released, so that the list scrolls through all 400 measured steps.
        Input.Put(InputEvent.Press(Key.DownArrow));
        double slowest = ProcessorTime.SlowestFrame(() =>
            Enumerable.Range(0, 400).Max(_ => ProcessorTime.MillisecondsOf(() => field!.Host.Step()))
        );
        Input.Put(InputEvent.Release(Key.DownArrow));
        Assert.True(slowest < 16, $"{slowest} ms");
        field!.Host.Step(60);
        // Once the list has come to rest, a hundred updates of the menu must allocate nothing.
        Assert.Equal(
            0,
            Allocation.Of(() =>
            {
                for (int i = 0; i < 100; i++)
                    MenuManager.Instance.UpdateController();
            })
        );
    }
}
