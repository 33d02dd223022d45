/*
 * Checks the windows in which the player picks a word or a thing during a conversation, first with
 * keys and then with one finger. The clients open a window and tell whether it is done, while the
 * choice itself goes into DataStorage under kItemSelection, with 0 for nothing. PickerTests adds
 * words of its own to the master data, and TappedPickerTests runs in touch mode, so each class
 * builds its field differently and puts the static settings back afterwards.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>Names and things that the player picks in conversations.</summary>
[Trait("Speed", "Slow")]
public sealed class PickerTests : IDisposable
{
    /// <summary>
    /// The added words have the ids 9001 to 9005.
    /// </summary>
    const int firstWord = 9001;

    readonly PlayedField field;

    public PickerTests()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        var cordial = MasterManager.GetList<Content>().First(c => c is { TypeId: 1, TypeValue: 1 });
        // SetMaster puts in a whole table, so the present rows are written out again and the five
        // words added behind them; with the new rows alone, all other contents would be gone. The
        // words borrow name and description from the cordial.
        MasterManager.SetMaster(
            MasterBase.Parse<Content>(
                Content.Table.Header
                    + string.Concat(
                        MasterManager
                            .GetList<Content>()
                            .Select(c =>
                                $"\r\n{c.Id},{c.MesIdName},{c.MesIdBattle},{c.MesIdDescription},{c.IconId},{c.TypeId},{c.TypeValue}"
                            )
                    )
                    + string.Concat(
                        Enumerable
                            .Range(firstWord, 5)
                            .Select(i =>
                                $"\r\n{i},{cordial.MesIdName},,{cordial.MesIdDescription},0,{(int)Defaine.Content.ContentType.Keyword},0"
                            )
                    )
            )
        );
        // Learnt in the order 9003, 9001, 9002. The newest has neither the lowest nor the highest
        // id, so a list sorted by id could not pass for one sorted by age.
        foreach (int word in (int[])[firstWord + 2, firstWord, firstWord + 1])
            new UserDataClient().AddKeyWord(word);
    }

    public void Dispose()
    {
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field.Host.Tap(key);
    }

    static int Picked => DataStorage.Instance.Get(DataStorage.Category.kItemSelection, 0);

    [Fact]
    public void One_asks_about_the_newest_word_first()
    {
        var client = SecretWordUIClient.Instance;
        client.Open();
        field.Host.Step(10);
        // The first press chooses the word on top, the second one the command to ask about it.
        Press(Key.Z);
        Press(Key.Z);
        Assert.Equal((WordCommand.Ask, firstWord + 1, false), (client.SelectedCommand, Picked, client.IsOpen));

        // Opened with a word, the window shows that one first. Z only ends the showing, so no
        // command is selected yet and the window stays open; X then cancels and sets the choice to
        // 0.
        client.Open(firstWord); // one that was just learnt
        field.Host.Step(10);
        Press(Key.Z);
        Assert.Equal((WordCommand.None, true), (client.SelectedCommand, client.IsOpen));
        Press(Key.X);
        Assert.Equal((WordCommand.Cancel, 0, false), (client.SelectedCommand, Picked, client.IsOpen));
    }

    [Fact]
    public void A_thing_is_picked_or_nothing()
    {
        var client = SelectFieldContentClient.Instance;
        client.Open(PickedKind.UseItem);
        field.Host.Step(10);
        Press(Key.Z);
        Assert.Equal((true, Bags.Things()[0].ContentId), (client.IsSelectComplete, Picked));
        // The second round starts with the first choice still stored, so the 0 shows that leaving
        // overwrites it.
        client.Open(PickedKind.UseItem);
        field.Host.Step(10);
        Press(Key.X);
        Assert.Equal((true, 0), (client.IsSelectComplete, Picked));
    }

    [Fact]
    public void The_words_of_the_menu()
    {
        var host = new ScreenHost<WordsScreen>(static () => UIResourceLoader.GroupName.Menu, "words_info");
        host.Open(PopupManager.Instance!.PopupParent);
        // Thirty frames with the screen's own Update after each, so a failure in opening or
        // drawing would come up here.
        for (int i = 0; i < 30; i++)
        {
            field.Host.Step();
            host.Update();
        }
        Assert.True(host.IsOpen);
    }
}

/// <summary>The same with one finger.</summary>
[Trait("Speed", "Slow")]
public sealed class TappedPickerTests : IDisposable
{
    readonly PlayedField field;

    /// <summary>
    /// Touch is chosen in a callback that is handed to the field, not before the field is made.
    /// </summary>
    public TappedPickerTests()
    {
        PlayedField.Size = (1280, 720);
        field = new("@..", [], static () => PlayedField.Choose(isTouch: true));
    }

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    [Fact]
    public void One_tap_tells_of_a_thing_and_the_next_one_takes_it()
    {
        var client = SelectFieldContentClient.Instance;
        // The screen is looked up when it is needed, so the hands can be made before it is open.
        var hands = new MenuHands(field.Host, By.Fingers, static () => Scenes.Any<PickScreen>()!);
        client.Open(PickedKind.UseItem);
        field.Host.Step(20);
        // Not the first row: the cursor is there from the start, so a single tap would already
        // take it.
        var second = Scenes.Any<PickScreen>()!.Node.Gather<PickRow>().Living().Where(static r => r.Node.IsShown).ElementAt(1);
        hands.Click(second.Node);
        field.Host.Step(20);
        Assert.False(client.IsSelectComplete);
        hands.Click(second.Node);
        field.Host.Step(20);
        Assert.Equal(
            (true, Bags.Things()[1].ContentId),
            (client.IsSelectComplete, DataStorage.Instance.Get(DataStorage.Category.kItemSelection, 0))
        );

        // Now leave without choosing: the stored thing has to give way to 0.
        client.Open(PickedKind.UseItem);
        field.Host.Step(20);
        hands.Tap("back");
        field.Host.Step(20);
        Assert.Equal((true, 0), (client.IsSelectComplete, DataStorage.Instance.Get(DataStorage.Category.kItemSelection, 0)));
    }

    [Fact]
    public void Back_leads_out_after_a_new_name_was_shown()
    {
        // Any keyword of the master data will do, as this class adds none.
        int word = MasterManager.GetList<Content>().First(c => c.TypeId == (int)Defaine.Content.ContentType.Keyword).Id;
        new UserDataClient().AddKeyWord(word);
        var client = SecretWordUIClient.Instance;
        var hands = new MenuHands(field.Host, By.Fingers, static () => Scenes.Any<SecretWordScreen>()!);
        client.Open(word);
        field.Host.Step(20);
        // The first "back" only ends the showing of the new word, the second one closes the
        // window.
        hands.Tap("back"); // it has been seen
        Assert.True(client.IsOpen);
        hands.Tap("back");
        field.Host.Step(20);
        Assert.False(client.IsOpen);
    }
}
