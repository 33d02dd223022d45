/*
 * Plays real maps to check hidden passages, and things that are added to a map or outlive it.
 * HiddenWayTests puts the player beside a passage and reads from its tiles whether it is open,
 * after walking, clicking or changing an ability. LaterThingTests builds small fields out of text,
 * some with things that wait for an event group. PlayedField holds the map, the player and the
 * later things in static members, so a field has to be disposed before the next one begins.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Tests.PlayedField;

namespace Vorn.Tests;

/// <summary>Ways behind walls, in the back corridor of the guild.</summary>
[Trait("Speed", "Slow")]
public sealed class HiddenWayTests : IDisposable
{
    const int seesHiddenWays = 345;
    static readonly Vector2 before = new(6, 14); // the way begins to the right of it

    /// <summary>
    /// Encounters are off so that no fight breaks into the counted steps. The initializer runs
    /// before the constructor's body, which already needs the player and the map.
    /// </summary>
    readonly PlayedField field = On("back_corridor", 1, () => SaveMapManager.Instance.SetEncountEnable(false));

    public HiddenWayTests()
    {
        Player.Init(
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(before, 1)),
            Engine.Layer.GroundLayer,
            MapConstants.DirectionBitDown
        );
        field.Host.Step(3);
    }

    public void Dispose() => field.Dispose();

    /// <summary>
    /// A tile counts as open when it shows the last frame of its animation. Distinct leaves one
    /// value if the whole group agrees, so Assert.Single fails on a half open group and on an empty
    /// one too.
    /// </summary>
    static bool IsOpen(int group)
    {
        var tiles = ((FieldController)PlayedField.Map).Ground.Map!.HiddenPassageGroupList[group].MapTileUVDatas;
        var open = tiles.Select(t => t.GetCurrentTileId(0) == t.TileAnimDatas![^1].tileid).Distinct().ToArray();
        return Assert.Single(open); // all of them or none
    }

    [Fact]
    public void Open_for_who_walks_in_and_close_behind()
    {
        Assert.False(IsOpen(1));
        // One step to 7, 14 is enough to open the way, a second one keeps it open, and two steps
        // back to 6, 14 close it.
        field.Walk(1, 0);
        Assert.Equal((before + new Vector2(1, 0), true), (Place, IsOpen(1)));
        field.Walk(1, 0);
        Assert.True(IsOpen(1));
        field.Walk(-2, 0);
        Assert.Equal((before, false), (Place, IsOpen(1)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)] // its other side
    public void Can_be_walked_with_the_mouse_alone(int depth)
    {
        // Whether the click falls one or three cells to the right, the player ends at 7, 14, one
        // cell in. Only the next click leads on to 8, 14.
        Click(depth); // against the wall
        Assert.Equal((before + new Vector2(1, 0), true), (Place, IsOpen(1)));
        Click(1);
        Assert.Equal(before + new Vector2(2, 0), Place);
        Click(-2);
        Assert.Equal((before, false), (Place, IsOpen(1)));

        void Click(int cells)
        {
            // 160, 90 is the middle of the picture and a cell is 16 dots wide. With the player in
            // the middle, Click(3) lands at 160 + 48 = 208. The offset from the camera is taken
            // anew each time, because the player may stand elsewhere in the picture by then.
            var way = Player.Node.WorldPlace - Camera.CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
            field.Host.Click(160 + (int)way.X + 16 * cells, 90 + (int)way.Y);
            field.Host.Step(60);
        }
    }

    [Fact]
    public void Are_seen_from_afar_by_who_has_learned_it()
    {
        var abilities = UserDataManager.Instance.OwnedCharacterList.Find(c => c.IsEnableCorps)!.EquipmentAbilitys;
        // Writing the ability is not enough: the tiles are checked after InitPlayerStatePlay has
        // run. The player still stands outside at 6, 14, so walking in cannot be what opened the
        // way.
        abilities[0] = seesHiddenWays;
        var field = (FieldController)PlayedField.Map;
        field.InitPlayerStatePlay(); // back from a menu
        Assert.True(IsOpen(1));
        // Just the floor changes, x and y stay. The passage has to close again although the player
        // is now on another layer.
        Player.Init(
            Player.Node.WorldPlace with
            {
                Z = MapConstants.ZOrderOnCeilLayer,
            },
            Engine.Layer.CeilLayer,
            MapConstants.DirectionBitUp
        );
        abilities[0] = 0; // on a floor without hidden ways, too
        field.InitPlayerStatePlay();
        Assert.False(IsOpen(1));
    }
}

/// <summary>What comes onto a map later, and what goes with it.</summary>
[Trait("Speed", "Slow")]
public sealed class LaterThingTests
{
    static PlayedField With(string walls, string[] things, params string[] later)
    {
        // The things have to be set before the constructor runs. They are emptied even if it
        // throws, or the next field would get them as well.
        Later = later;
        try
        {
            return new PlayedField(walls, things);
        }
        finally
        {
            Later = [];
        }
    }

    [Fact]
    public void Follow_the_same_rules_as_those_that_were_there()
    {
        using var field = With(
            "@....",
            [],
            "1,0 NonEncountArea cells=2",
            "3,0 NPC entity_id=8 target_transportation_ids=2,3",
            "4,0 NPC entity_id=9 target_transportation_ids=1,3"
        );
        var controller = (FieldController)PlayedField.Map;
        // Asked before and after the group is set, so that the area is known to come from the
        // group. Of the two figures only 9 has transportation 1 in its list, and only 9 is active.
        Assert.False(controller.Encounters.Lottery.StandingInExclusionArea(new(1, 0, 0)));
        controller.SetEventEntityGroup("later");
        Assert.True(controller.Encounters.Lottery.StandingInExclusionArea(new(1, 0, 0)));
        Assert.Equal((false, true), (Find<FieldNonPlayer>(8).Node.Active, Find<FieldNonPlayer>(9).Node.Active)); // only for the ferry, and on foot
    }

    [Fact]
    public void Stairs_lead_to_the_floor_where_things_happen()
    {
        using var field = new PlayedField("@....", "2,0 ToLayer layer=2");
        field.Walk(2, 0);
        Assert.Equal((Engine.Layer.UpperLayer, 149f), (Player.Node.Layer, Player.Node.WorldPlace.Z));
    }

    /// The arrow that is on every map, and one that a map has itself.
    [Fact]
    public void Those_of_every_map_keep_their_look_when_a_map_goes()
    {
        // The map's own thing uses the same asset as the resident arrow, so letting go of the map
        // must not take the picture from the arrow.
        int arrow = Data.Master.MasterManager.GetList<Data.Master.ResidentMapobject>().First(r => r.ObjectType == 10).MapobjectId;
        using var field = new PlayedField("@....", $"2,0 AnimEntity asset_id={arrow}");
        var request = new LoadData();
        request.NextMapData(Data.Master.MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "shore").Id, 1, ViewType.Normal);
        Scenes.Any<Scene.MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
        // ChangeMap is awaited first, because the state is still Player right after the request
        // and the second wait could end at once on the old map.
        field.Until(Scene.SubSceneManagerMainGame.State.ChangeMap);
        field.Until(Scene.SubSceneManagerMainGame.State.Player, 10);
        var resident = (FieldSpriteEntity)((FieldController)PlayedField.Map).GetFieldEntity(7001)!;
        Assert.NotNull(resident.SpriteRenderer!.Sprite?.Texture);
    }

    [Fact]
    public void Animals_stand_behind_who_walks_in_front_of_them()
    {
        using var field = new PlayedField();
        var animals = EntityManager
            .Instance.GetRegisterEntityList()
            .Living()
            .OfType<FieldMapObjectAnimDefault>()
            .Where(a => a.Property!.EntityId < 7000);
        // Assert.All passes on an empty list, so this line makes sure that there are animals to
        // check.
        Assert.NotEmpty(animals);
        Assert.All(animals, a => Assert.True(a.SpriteRenderer!.Material.Queue <= MapConstants.RenderQueue.Body));
    }
}
