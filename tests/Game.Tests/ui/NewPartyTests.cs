/*
 * Goes from the title through the choice of a new party into the game, with keys and with fingers,
 * and checks who has set out under which name. Open sets the two switches for the kind of choice,
 * clicks New Game and returns when the list of characters is open. The tests then fill the four
 * places, confirm, and leave it to AssertBegun to wait for the main game and compare its members.
 * Going back to the title is tried as well.
 */
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>A title that lets the player choose who sets out, from its first picture into the game.</summary>
[Trait("Speed", "Slow")]
public sealed class NewPartyTests : IDisposable
{
    /// <summary>
    /// In the order of the places: the index is the slot in the party.
    /// </summary>
    static readonly string[] names = ["Odile", "Bram", "Corvin", "Ilse"];

    /// <summary>
    /// Set by Open, which each test has to call first; Dispose relies on it too.
    /// </summary>
    PlayedField played = null!;

    Host Host => played.Host;
    static CharacterContentListController Screen => Scenes.Any<CharacterContentListController>()!;

    public void Dispose() => played.Dispose();

    void Open(bool isTouch, bool hasTrades = true)
    {
        PlayedField.Size = (1280, 720);
        played = PlayedField.AtTitle(isTouch);
        PlayedField.Size = (320, 180);
        // Just one of the two is on: either trades and names can be chosen, or names alone. Both
        // are set before New Game is clicked.
        MiscAssetDescAccessor.Desc!.new_game_chooses_party = hasTrades;
        MiscAssetDescAccessor.Desc.new_game_chooses_only_names = !hasTrades;
        Host.Step(60);
        Host.Click(160, 60);
        Host.Step(60);
        var command = Scenes
            .Any<TitleMenuCommandController>()!
            .Node.Gather<TitleCommandContentView>()
            .Find(static r => r.CommandId == TitleCommandId.NewGame)!;
        new MenuHands(Host, By.Mouse, static () => Screen).Click(command.Node);
        Host.Until(static () => Scenes.Any<CharacterContentListController>() is { IsOpen: true }, 5);
        Host.Step(20);
    }

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Host.Tap(key);
            Host.Step(20);
        }
    }

    /// <summary>
    /// Takes the expected status ids in party order and pairs them with names: 5, 2, 3, 4 means
    /// that 5 is called Odile and 2 Bram. The whole sequences are compared, so a party that is too
    /// small or too large fails too.
    /// </summary>
    void AssertBegun(params int[] people)
    {
        Host.Until(static () => Scenes.Any<MainGame>() is { SubScenesReady: true }, 20);
        Assert.Equal(
            people.Zip(names),
            UserDataManager
                .Instance.GetMemberIndexList()
                .Select(UserDataManager.Instance.GetMemberData)
                .Select(static m => (m!.characterStatusId, m.Name))
        );
    }

    /// <summary>
    /// Counts only the entries that have a job. The result has the order in which the screen offers
    /// the names, so the index is also the number of steps to the right.
    /// </summary>
    static string NameInStock(int index) =>
        ContentUtitlity.Text(MasterManager.GetList<InitializeName>().Where(static n => n.JobId != 0).ElementAt(index).MesIdName);

    [Fact]
    public void Keys_make_a_party_and_the_journey_begins_with_it()
    {
        Open(isTouch: false);
        Press(Key.UpArrow, Key.Z); // nobody has a name: the way on is closed
        Assert.True(Screen.IsOpen);
        Press(Key.LeftArrow);
        foreach (string name in names)
        {
            // Open the names, walk to the wanted one, take it and agree. If a name is not in
            // stock, ElementAt throws instead of looping for ever.
            Press(Key.Z);
            for (int i = 0; NameInStock(i) != name; i++)
                Press(Key.RightArrow);
            Press(Key.Z, Key.Z);
            // The places stand two by two: after the second one the way leads left and down to the
            // next pair, past the trade below the name, otherwise just to the right.
            Press(name == names[1] ? [Key.LeftArrow, Key.DownArrow, Key.DownArrow] : [Key.RightArrow]);
        }
        Press(Key.RightArrow, Key.DownArrow, Key.Z, Key.LeftArrow, Key.Z); // somebody else has that trade
        Press(Key.RightArrow, Key.RightArrow, Key.Z);
        Press(Key.DownArrow, Key.Z, Key.LeftArrow, Key.Z);
        // Only the last place has changed its trade; the refused choice has left no trace.
        AssertBegun(1, 2, 3, 5);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Fingers_make_one(bool hasTrades)
    {
        Open(isTouch: true, hasTrades);
        var hands = new MenuHands(Host, By.Fingers, static () => Screen);
        void Agree() => hands.Choose<CommandEntry>(static c => c.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES"));
        for (int i = 0; i < names.Length; i++)
        {
            hands.Choose<CharacterSelectCommandData>(c => c.Id == CharacterSelectCommnadId.CharaName && c.Slot == i);
            hands.Choose<CommandEntry>(c => c.Text == names[i]);
            Agree();
        }
        // Without trades there is no such command to tap, and the first place keeps character 1.
        if (hasTrades)
        {
            hands.Choose<CharacterSelectCommandData>(static c => c is { Id: CharacterSelectCommnadId.Job, Slot: 0 });
            hands.Choose<CharacterStatus>(static p => p.Id == 5);
        }
        hands.Choose<CharacterSelectCommandData>(static c => c.Id == CharacterSelectCommnadId.AllDecision);
        Agree();
        AssertBegun(hasTrades ? 5 : 1, 2, 3, 4);
    }

    [Fact]
    public void Whoever_goes_back_is_asked_and_finds_the_title()
    {
        Open(isTouch: false);
        Press(Key.X, Key.Z); // begins with "No"
        Assert.True(Screen.IsOpen);
        // Left moves from "No" to "Yes"; only then is the screen gone and the title's menu back.
        Press(Key.X, Key.LeftArrow, Key.Z);
        Assert.Null(Scenes.Any<CharacterContentListController>());
        Assert.True(Scenes.Any<TitleMenuCommandController>()!.Node.IsShown);
    }
}
