/*
 * Checks the ways back out of houses and caves, from the cached gates of a map to the script
 * "way_home" run through the interpreter. The tests start on a given map and entry, run the script
 * where the journey itself matters, and wait until the game reports the expected map. The last one
 * also follows content 419, which must be refused on open land and allowed inside a house.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The craft that leads out of houses and caves.</summary>
[Trait("Speed", "Slow")]
public sealed class WayHomeTests
{
    /// <summary>Its gate in the south lies nearer to another entry.</summary>
    [Fact]
    public void The_map_says_where_one_comes_back()
    {
        using var field = On("shore", 6, static () => { });
        var map = MapLoadProcessor.GetMapManager().CurrentMapModel!;
        var gates = map
            .TelepoPoints.Select(static p => p.CreateCacheItem())
            .OfType<TelepoCacheItem>()
            .ToLookup(static i => i.PointInObjectId);
        // A lookup gives an empty sequence for a key it lacks, so a missing gate fails here as an
        // assertion and not as an exception.
        Assert.NotEmpty(gates[6]);
    }

    /// <summary>Outside the gate the balloon would take off at once.</summary>
    [Fact]
    public void From_below_Bellhithe_it_leads_to_the_pier_while_the_balloon_waits()
    {
        const int bellsAgain = 143,
            bellhitheWoken = 144;
        using var field = On("back_corridor", 1, static () => { });
        Systems.StoryFlag.Set(bellsAgain, true);
        Systems.StoryFlag.Set(bellhitheWoken, false);
        Interpreter.Integrator.Instance!.eventAccessor!.CreateActionScript().RunScript("way_home", true, true);
        field.Host.Until(
            static () => MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName == "bellhithe",
            10
        );
    }

    [Fact]
    public void The_tide_leads_out_of_a_house_and_costs_nothing_where_it_would_not()
    {
        const int wayHome = 419;
        using var field = On("saltmouth", 1, static () => { });
        var game = Scenes.Any<MainGame>()!;
        Assert.True(IsRefused());
        var door = EntityManager
            .Instance.GetRegisterEntityList()
            .Living()
            .OfType<EventTriggerEntity>()
            .First(static e =>
                e.Property is PropertyGotoMap way && MasterManager.GetData<Data.Master.Map>(way.MapId)!.MapName == "chart_house"
            );
        // Taken before the journey, while the door's own map is still the current one.
        var outside = CellOf(door);
        var steps = ((FieldController)PlayedField.Map).Steps;
        // The test asks for the change of map itself and does not walk through the door, so it
        // must also hand the door to the cache by itself, before leaving.
        steps.Monitoring.CacheTelepoPointDelegate!((PropertyGotoMap)door.Property!);
        var request = new LoadData();
        request.NextMapData((PropertyGotoMap)door.Property!, ViewType.Normal);
        game.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
        // The state is still Player when the request is made. Waiting for ChangeMap first keeps
        // the next wait from being met before the journey has begun.
        field.Until(State.ChangeMap);
        field.Until(State.Player, 10);
        Assert.False(IsRefused());
        Interpreter.Integrator.Instance!.eventAccessor!.CreateActionScript().RunScript("way_home", true, true);
        field.Until(State.ChangeMap, 5);
        field.Until(State.Player, 10);
        Assert.Equal("saltmouth", MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName);
        Assert.InRange(Vector2.Distance(Place, outside), 0, 3);

        // The list of invalid contents is worked out anew before each look; otherwise the answer
        // could belong to the place left behind.
        static bool IsRefused()
        {
            ((FieldController)PlayedField.Map).SetupCurrentInvalidContent();
            return UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(wayHome);
        }
    }
}
