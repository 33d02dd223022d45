/*
 * Renames a party member at the Name Desk, once with keys and once with fingers, and checks which
 * name a loaded character gets. Both ways in need ChangeState before ChangeNameUIManager opens,
 * and then wait until NameScreen says that it is open. The static window size is set only while
 * the field is built and put back straight after, so other tests do not inherit it.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The Name Desk in the running game.</summary>
[Trait("Speed", "Slow")]
public sealed class NameScreenTests
{
    /// <summary>
    /// The second member of the party, whom both renaming tests change.
    /// </summary>
    static string Name() => UserDataManager.Instance.GetMemberData(1)!.Name;

    [Fact]
    public void A_member_gets_another_name_and_the_old_one_back()
    {
        PlayedField.Size = (1280, 720);
        using var field = new PlayedField();
        PlayedField.Size = (320, 180);
        var host = field.Host;
        // The three frames after each key let the screen react before the next one comes.
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                host.Tap(key);
                host.Step(3);
            }
        }
        string before = Name();
        Scenes.Any<Vorn.Scene.MainGame>()!.ChangeState(State.ChangeName);
        ChangeNameUIManager.Instance.Open();
        host.Until(() => Scenes.Any<NameScreen>() is { IsOpen: true }, 3);
        host.Step(5);
        // One step from the first member to the second, then choose him.
        Press(Key.RightArrow, Key.Z);
        Press(Key.RightArrow, Key.Z, Key.Z); // the second name in stock
        // Conversations look up the speaker by message id, so the new name has to arrive there as
        // well as in the user data.
        Assert.Equal(("Piet", "Piet"), (Name(), MessageManager.Instance!.GetMessage("SPEAKER_BRAM")));
        Press(Key.Z, Key.LeftArrow, Key.Z); // an own one
        host.Type("Zacharias the Old");
        host.Step(3);
        Press(Key.Return);
        Press(Key.Z);
        // Only twelve characters are kept, the blank included: "Zacharias" is nine, " th" makes
        // twelve.
        Assert.Equal("Zacharias th", Name());
        Press(Key.Backspace);
        // One press undoes both renamings, not just the last one.
        Assert.Equal(before, Name());
        Press(Key.X);
        Assert.False(ChangeNameUIManager.Instance.IsOpen);
    }

    [Fact]
    public void Who_was_never_renamed_has_the_name_of_the_present_language()
    {
        using var field = new PlayedField();
        var client = new OwnedCharacterClient();
        var people = UserDataManager.Instance.OwnedCharacterList;
        // Writes the name into the first character, sends it through JSON and reads the copy,
        // which loading puts at the end of the list.
        string NameAfterLoading(string saved)
        {
            people[0].Name = saved;
            string text = people[0].ToJSON();
            client.AddFromJson(text, false, false);
            return people[^1].Name;
        }
        // The Japanese default name counts as never renamed and becomes the one of the present
        // language; "Piet" is no default of hers and stays.
        Assert.Equal(("Ilse", "Piet"), (NameAfterLoading("イルゼ"), NameAfterLoading("Piet")));
    }

    [Fact]
    public void Fingers_write_a_name()
    {
        PlayedField.Size = (1280, 720);
        using var field = new PlayedField(isTouch: true);
        PlayedField.Size = (320, 180);
        // Clicks the middle of the first shown component that fits: with X 10 and width 100 that
        // is 60. If none fits, First throws and the test fails there.
        void Tap<T>(Func<T, bool> isWanted)
            where T : Component
        {
            var rows = new LiveList<T>();
            Scenes.Gather(rows);
            var box = rows.Living().First(r => r.Node.IsShown && isWanted(r)).Node.Box!;
            var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
            field.Host.Click(place.X, place.Y);
            field.Host.Step(5);
        }
        Scenes.Any<Vorn.Scene.MainGame>()!.ChangeState(State.ChangeName);
        ChangeNameUIManager.Instance.Open();
        field.Host.Until(() => Scenes.Any<NameScreen>() is { IsOpen: true }, 3);
        field.Host.Step(5);
        // The first tap only moves the cursor to the card, the second one chooses it.
        Tap<MemberCard>(r => r.Entry?.Name == Name());
        Tap<MemberCard>(r => r.Entry?.Name == Name());
        Tap<CommonCommand>(static r => r.Text == MenuText.Of("MENU_NEW_GAME_INPUT_AT_SELF"));
        foreach (string letter in (string[])["J", "o", "x"])
            Tap<LetterRow>(r => r.Entry == letter);
        // Takes away the "x", so "Jo" is left.
        Tap<Button>(static b => b.Node.Name == "erase");
        Tap<Button>(static b => b.Node.Name == "done");
        Tap<CommonCommand>(static r => r.Text == MenuText.Of("MENU_NEW_GAME_OPTION_YES"));
        Assert.Equal("Jo", Name());
    }
}
