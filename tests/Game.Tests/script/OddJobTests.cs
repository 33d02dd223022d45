/*
 * Plays side scenes by keys on the real field and then looks at the party, the flags and the lines
 * that were read. The field is made with Begin, which sets the flags and the party; a test then
 * enters a map, goes to a cell and lets its ScenePlayer hear the scene out. Whatever the log
 * reports meanwhile gathers in errors, which has to be empty at the end. The second class starts
 * on nearly_low without such preparation and goes through a game over.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>What nobody has to do: scenes beside the story in which something of the menus is met.</summary>
[Trait("Speed", "Slow")]
public sealed class OddJobTests() : PlayedStory(PlayedField.On("shore", 1, Begin))
{
    const int corvinJoined = 81,
        staysBram = 82;

    /// <summary>Bram sits at the lamp.</summary>
    static void Begin()
    {
        // Flags 81 and 82 become 1, and 83 to 85 become 0.
        for (int flag = corvinJoined; flag <= 85; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, flag <= staysBram ? 1 : 0);
        Membership.SecededCharacter(2, false);
        Membership.JoinCharacter(4);
        Membership.ComeFromTheLamp(5);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Fact]
    public void Somebody_else_stays_with_the_lamp()
    {
        var player = new ScenePlayer(field.Host);
        Enter(player, "saltmouth");
        // Party is put together anew at each reading, so the old line-up has to be kept before the
        // scene changes it.
        string before = Party;
        Go(player, 24, 30, 0, -1);
        Assert.DoesNotContain("2", before);
        Assert.Contains("2", Party);
        Assert.False(Has(staysBram));
        // Looks at 82 to 85. As 82 was just found unset, the one flag that is set must be among 83
        // to 85.
        Assert.Single(Enumerable.Range(staysBram, 4), f => Has(f));
        Assert.Empty(errors);
    }

    [Fact]
    public void Whoever_is_a_parcel_is_posted()
    {
        var player = new ScenePlayer(field.Host, 0, 1);
        Go(player, 131, 173, 0, -1);
        Assert.Empty(errors);
        Assert.Equal((State.Player, new Vector2(170, 171)), (PlayedField.Now, PlayedField.Place));
        Assert.Empty(errors);
    }

    [Fact]
    public void Customs_see_what_one_carries()
    {
        new OwnedItemClient().AddOwnedItem(Rows.Content.red_cordial, 1);
        new OwnedItemClient().AddOwnedItem(Rows.Content.blank_chart, 1);
        var player = new ScenePlayer(field.Host);
        Enter(player, "wrenstow");
        Go(player, 18, 19, 1, 0);
        // Answers the question of the second talk; the first talk goes without one.
        player.Answer(1);
        Go(player, 18, 19, 1, 0);
        // The order counts: the lines of both talks stand here as they were read, those with other
        // words left out.
        Assert.Equal(
            [
                "I'll write that down. I've kept the pencil sharp all the time.",
                "Priceless, then. That saves us both the sum.",
                "Nothing. Good. I can spell that.",
                "Priceless, then. That saves us both the sum.",
            ],
            player.Read.Where(r => r.Contains("write") || r.Contains("spell") || r.Contains("sum"))
        );
        Assert.Empty(errors);
    }

    [Fact]
    public void A_lent_coat_is_taught_and_hung_back()
    {
        foreach (int later in new[] { 142, 143, 180 })
            DataStorage.Instance.Set("ScenarioFlag1", later, 0);
        var player = new ScenePlayer(field.Host);
        Enter(player, "bellhithe");
        // Kept before the talk, so that the check afterwards shows the same job on member 0 again.
        var wore = UserDataManager.Instance.GetMemberData(0)!.JobId;
        Go(player, 39, 17, 1, 0);
        Assert.Equal(
            (1, wore),
            (UserDataManager.Instance.GetMemberData(0)!.characterStatusId, UserDataManager.Instance.GetMemberData(0)!.JobId)
        );
        Assert.Contains(player.Read, static line => line.StartsWith("There. Everything is back where it hung."));
        Assert.Empty(errors);
    }
}

/// <summary>The sea comes in when the board says so.</summary>
[Trait("Speed", "Slow")]
public sealed class HighWaterTests() : PlayedStory(PlayedField.On("nearly_low", 1, () => { }))
{
    [Fact]
    public void Whoever_waits_on_the_sand_goes_on_from_a_page_kept_there()
    {
        var player = new ScenePlayer(field.Host, 1);
        // Travel and not Go, because Go would watch the scene to its end, while this one has to be
        // held where the popup opens.
        TourTests.Travel(field, new(11, 12), PlayedField.Player.Node.Layer);
        field.Turn(0, -1);
        field.Host.Tap(Key.Z);
        player.Watch(until: () => FieldGameOverPopupClient.Instance.IsOpen);
        field.Host.Step(60);
        field.Host.Tap(Key.Z);
        field.Host.Step(60);
        // A closed popup is not enough, as the map may still be loading; the player must have the
        // control back too.
        field.Host.Until(() => !FieldGameOverPopupClient.Instance.IsOpen && PlayedField.Now == State.Player, 20);
        Assert.Equal(("nearly_low", true), (Here, System.Fade.FadeManager.Instance!.IsStateFadeIn()));
        Assert.Empty(errors);
    }
}
