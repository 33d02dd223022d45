/*
 * Plays the screen that parts the party into groups, by keys in a running game. The constructor
 * sets the static window size before it starts the field and then brings the main game into its
 * event state; Dispose puts the size back for other tests. One test forms two groups and reads
 * them from the user data, the other asks who stays behind and waits for the answer in a callback.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Everybody is parted into groups, as a scene asks for it.</summary>
[Trait("Speed", "Slow")]
public sealed class GroupsScreenTests : IDisposable
{
    readonly PlayedField field;

    public GroupsScreenTests()
    {
        PlayedField.Size = (1280, 720);
        field = new();
        Scenes.Any<Scene.MainGame>()!.ChangeState(State.Event);
        field.Host.Step(2);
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

    /// <summary>
    /// Writes the members of a group in the order of their places, with 0 for an empty place: "1 0
    /// 2 0" has somebody in the first and third.
    /// </summary>
    static string Group(int slot) => string.Join(' ', UserDataManager.Instance.CorpsSlots[slot].Select(c => c.CharacterId));

    [Fact]
    public void Two_groups()
    {
        var client = PartySettingClient.Instance;
        client.Open(2, [1]);
        field.Host.Step(30);
        Press(Key.Z, Key.Return, Key.X); // who is given stays, and no group may be empty
        Assert.True(client.IsOpen);
        Press(Key.RightArrow, Key.RightArrow, Key.RightArrow, Key.RightArrow); // past the third group, into the second line
        Press(Key.Z, Key.RightArrow, Key.Z);
        Press(Key.UpArrow, Key.RightArrow, Key.RightArrow, Key.Z, Key.RightArrow, Key.RightArrow, Key.Z);
        Press(Key.Return);
        Assert.False(client.IsOpen);
        Assert.Equal(("1 0 2 0", "3 0 0 0"), (Group(0), Group(1)));
    }

    [Fact]
    public void Who_rested_changes_places_with_somebody()
    {
        Interpreter.Instructions.Membership.SecededCharacter(4, false);
        Interpreter.Instructions.Membership.UnlockCharacter(Rows.CharacterStatus.ilse_learning); // in a lesson
        Interpreter.Instructions.Membership.SecededCharacter(Rows.CharacterStatus.ilse_learning, false);
        int stays = 0;
        // The answer arrives only through this callback, so stays keeps its 0 until the choice is
        // confirmed with Return.
        PartySettingClient.Instance.AskWhoStays(who => stays = who.characterStatusId);
        field.Host.Step(30);
        int rows = Scenes.Any<GroupsScreen>()!.Node.Gather<BerthRow>().Living().Count(static r => r.Node.IsShown);
        Assert.Equal(GroupsScreen.MostGroups * GroupsScreen.Size + 1, rows); // only one rests
        Press(Key.Z); // the leader walks
        Press(Key.RightArrow, Key.Backspace); // what does he wear?
        field.Host.Step(30);
        // The status page is looked for below the groups screen. The X that follows closes just
        // this page, and the walk begun before goes on.
        var page = Scenes.Any<GroupsScreen>()!.Node.Gather<StatusScreen>()[0]!;
        Assert.True(page is { IsOpen: true, Node.IsShown: true });
        Press(Key.X);
        Press(Key.Z, Key.RightArrow, Key.RightArrow, Key.RightArrow, Key.Z);
        Press(Key.Return);
        Assert.Equal((false, 2), (PartySettingClient.Instance.IsOpen, stays));
    }
}
