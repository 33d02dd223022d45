using System.Numerics;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>From the open door of the Low Guild to the coats, and on board.</summary>
[Trait("Speed", "Slow")]
public sealed class LowGuildTests() : PlayedStory(PlayedField.On("bellhithe", 4, () => Begin(91)))
{
    /// <summary>Where one pulls the rope that lets the water out.</summary>
    static readonly (int X, int Y) rope = (7, 20);

    /// <summary>As Bellhithe leaves it: four walk, and Bram stays with the lamp.</summary>
    internal static void Begin(int first)
    {
        for (int flag = first; flag <= 165; flag++)
            if (flag is 91 or >= 110)
                DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        for (int flag = 82; flag <= 84; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        Membership.SecededCharacter(2, false);
        Membership.JoinCharacter(4);
        Membership.ComeFromTheLamp(5);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_guild_can_be_played_from_end_to_end(bool otherwise)
    {
        var player = otherwise ? new ScenePlayer(field.Host, 1, 2) : new ScenePlayer(field.Host); // the rope; the name
        Enter(player, "wet_stairs");
        Go(player, rope.X, rope.Y, 0, -1);
        Assert.Equal("dry_stairs", Here);
        Assert.Equal((true, otherwise), (Has(111), Has(112)));
        Enter(player, "dining_hall");
        if (otherwise)
            ComeBack();
        Go(player, 8, 9); // past a word about the carpet
        Go(player, 8, 9, 0, -1); // soup
        Assert.True(Has(113));
        Enter(player, "back_corridor");
        Enter(player, "cloakroom", then: "bellhithe");
        Assert.Equal(Rows.BgmAsset.bellhithe_rings, AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary));
        Assert.Equal((true, true), (Has(91), Has(116)));
        Assert.Equal(22, UserDataManager.Instance.ReleasedJobs.Count);
        Assert.True(Serial.ProviderManager.Instance.SpcialFlagProvider.IsUsableCommand(MenuCommandId.Job)); // and can be put on

        Enter(player, "shore");
        Assert.True(Has(120));
        Go(player, 178, 181);
        field.Walk(-1, 0);
        field.Host.Step(60);
        Assert.Equal(2, Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id);
        Assert.Empty(errors);
    }

    /// <summary>A thing of the map turns, and the vehicle takes its place: nobody sees the change.</summary>
    [Fact]
    public void The_ferry_that_Bram_has_turned_is_the_one_that_waits()
    {
        for (int flag = 91; flag <= 116; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 1);
        Dictionary<string, Vector2> ferries = [];
        Enter(new(field.Host) { Seen = Look }, "shore");
        Assert.Equal(2, ferries.Count);
        Assert.Single(ferries.Values.Distinct());

        void Look()
        {
            foreach (var figure in TourTests.All<FieldSpriteEntity>())
                if (figure.Node.IsShown && figure.GetCurrentAnimKey() is "WalkLRest" or "Stop")
                    ferries.TryAdd(figure.Node.Name, PlaceOf(figure.SpriteRenderer!.Node.WorldPlace)); // later the view moves
        }

        static Vector2 PlaceOf(Vector3 place) => new(place.X, place.Y);
    }

    /// <summary>The last scene ends on another map, and the coats are lent all the same.</summary>
    [Fact]
    public void Who_leaves_the_scenes_has_the_coats_too()
    {
        Array.Fill(PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host) { Leaves = true };
        Enter(player, "wet_stairs");
        Go(player, rope.X, rope.Y, 0, -1);
        foreach (string map in new[] { "dining_hall", "back_corridor" })
            Enter(player, map);
        Enter(player, "cloakroom", then: "bellhithe");
        Assert.Equal(Rows.BgmAsset.bellhithe_rings, AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary));
        Assert.Equal((true, true, 22), (Has(91), Has(116), UserDataManager.Instance.ReleasedJobs.Count));
        new UserDataClient().RemoveReleaseJob(Rows.Job.docker); // as a lesson once did
        Game.Tests.Data.Party.Load(UserDataManager.Instance.ToJSON(false), anew: false);
        Assert.Equal(22, UserDataManager.Instance.ReleasedJobs.Count);
        Assert.Empty(errors);
    }
}
