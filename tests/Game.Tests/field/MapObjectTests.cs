/*
 * Follows map objects from the file's JSON to the typed properties that entities read. MapUtility
 * parses groups and ranges into MapObjectProperty, and the Property classes wrap one of these and
 * supply defaults, unit conversions and lookups in the master tables. Most tests build a
 * MapObjectProperty by hand and read a wrapper's values straight away. The constructor fills the
 * two tables these wrappers ask, so asset_id 1 is a sailor and 2 a barrel.
 */
using System.Numerics;
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Map;
using Area = Engine.Area;

namespace Game.Tests.Field;

public sealed class MapObjectTests
{
    public MapObjectTests()
    {
        Tables.Fill<Mapobject>("ID=1 asset_name=sailor", "ID=2 asset_name=barrel");
        // The ids differ from the types on purpose of the talk test: vehicle 4 has type 11.
        Tables.Fill<Transportation>("ID=1 type_id=1", "ID=2 type_id=2", "ID=3 type_id=3", "ID=4 type_id=11");
    }

    /// <summary>
    /// Values may be numbers or strings. Of two script_id entries the later one, 5, wins. Collision
    /// with a capital letter isn't recognised, and gimmick has the type file instead of bool, so
    /// both stay false.
    /// </summary>
    [Fact]
    public void Things_stand_where_the_file_says()
    {
        var layer = Json.Read<TileMapLayerGroupData>(
            """
            {"name":"any","layers":[{"id":1,"name":"GroundObject","objects":[{"id":7,"name":"in","x":48,"y":64,"width":16,"height":16,"rotation":0,"visible":true,"properties":[
            {"name":"object_id","type":"int","value":3},{"name":"script_id","type":"int","value":"3"},{"name":"script_id","type":"int","value":"5"},{"name":"Collision","type":"bool","value":true},
            {"name":"direction","type":"int","value":"4"},{"name":"gimmick","type":"file","value":"true"}]}]}]}
            """
        )!;
        var group = Assert.Single(MapUtility.ParseMapObjectGroupData(layer, new(0, 0, 40, 20)));
        var thing = Assert.Single(group.properties);
        Assert.Equal(
            (Layer.GroundLayer, 7, "in", 3, 5, false, 4, false),
            (group.layer, thing.TmeId, thing.name, thing.object_id, thing.script_id, thing.collision, thing.direction, thing.gimmick)
        );
        // The file's y is the lower edge of the object: x is 48 + 8 - 320 = -264, and y is 160 -
        // 64 + 8 = 104. The depth 249 comes from the ground layer.
        Assert.Equal((new(48, 64), new(-264, 104, 249)), (thing.TilePos, thing.pos));
        // A range beginning at cell (2, 2) takes 32 units off both coordinates.
        Assert.Equal(new Vector2(16, 32), MapUtility.ParseMapObjectGroupData(layer, new(2, 2, 10, 10))[0].properties[0].TilePos);
    }

    /// <summary>
    /// An object of type 27 marks the part to keep. Its pixels are divided by 16, so 32, 48, 320,
    /// 240 become 2, 3, 20, 15. Without such an object the whole range is returned, and of two the
    /// first wins.
    /// </summary>
    [Fact]
    public void A_designer_may_cut_a_part_out_of_a_map()
    {
        var whole = new MapRange(0, 0, 40, 20);
        TileMapObjectData Range(int x) =>
            new()
            {
                x = x,
                y = 48,
                width = 320,
                height = 240,
                properties =
                [
                    new()
                    {
                        name = "object_type",
                        type = "int",
                        value = "27",
                    },
                ],
            };
        Assert.Equal(whole, MapUtility.ParseMapRange(new() { layers = [new() { objects = [new()] }] }, whole));
        Assert.Equal(
            new(2, 3, 20, 15),
            MapUtility.ParseMapRange(new() { layers = [new() { objects = [new(), Range(32), Range(64)] }] }, whole)
        );
    }

    [Fact]
    public void What_is_not_said_has_its_own_meaning()
    {
        var plain = new MapObjectProperty(9) { asset_id = 1 };
        // A direction left out is 0 for an event, but 15, all four sides, for an open trigger.
        Assert.Equal(
            (0, 15, 9, -1),
            (
                new PropertyEvent(plain).Direction,
                new PropertyOpenTrigger(plain).Direction,
                new PropertyEvent(plain).TmeId,
                new PropertyEvent(plain).IgnoreRouteLinkObjectId
            )
        );
        // The derived class hides these members instead of overriding them, so the type of the
        // variable decides the answer: the same object is in front as PropertyDefaultAnimEntity
        // and not in front as PropertyDefaultEntity. Code that holds the base type gets the base
        // values.
        var anim = new PropertyDefaultAnimEntity(plain);
        Assert.Equal(
            (true, false, "SAILOR", "Default_00", 2),
            (anim.IsFront, ((PropertyDefaultEntity)anim).IsFront, anim.AssetName, ((PropertyDefaultEntity)anim).AssetName, anim.ZOffset)
        );
        Assert.Equal(-1, new PropertyDefaultAnimEntity(new(1) { asset_id = 1, front = false }).ZOffset);
        var house = new PropertyEffectEntity(
            new(1)
            {
                asset_id = 2,
                building = true,
                split = true,
                birdview_puppet = true,
            }
        );
        Assert.Equal(
            (false, false, "barrel", DepthTest.LessEqual),
            (house.IsSplit, house.BirdviewPuppet, house.AssetGroupName, house.ZTestCmpFunc)
        );
        // A direction written as 0 differs from one left out: the first becomes 4, the second
        // stays 0.
        Assert.Equal(
            (4, 0, -1),
            (
                new PropertyMinimapIcon(new(1) { direction = 0 }).Direction,
                new PropertyMinimapIcon(new(1)).Direction,
                new PropertyMinimapIcon(new(1)).MyLayer
            )
        );
        // A missing asset_id gives a null name, while an id without a row throws with the id in
        // its message.
        Assert.Null(new PropertyDefaultEntity(new(1)).AssetGroupName);
        Assert.Contains("8", Assert.Throws<KeyNotFoundException>(() => new PropertyNpc(new(1) { asset_id = 8 })).Message);
    }

    /// <summary>
    /// A move_step of 0 is raised to 1; larger steps are kept.
    /// </summary>
    [Theory]
    [InlineData(3, FieldEntityConstants.FieldSpriteSpeedID.FieldPlayer, 0, 1)]
    [InlineData(8, FieldEntityConstants.FieldSpriteSpeedID.OneEighth, 1, 1)]
    [InlineData(4, FieldEntityConstants.FieldSpriteSpeedID.Quarter, 5, 5)]
    public void People_have_their_pace(int speed, FieldEntityConstants.FieldSpriteSpeedID expected, int step, int steps) =>
        Assert.Equal(
            (expected, steps),
            (
                new PropertyNpc(
                    new(1)
                    {
                        asset_id = 1,
                        move_speed_id = speed,
                        move_step = step,
                    }
                ).MoveSpeedId,
                new PropertyNpc(new(1) { asset_id = 1, move_step = step }).MoveStep
            )
        );

    /// <summary>
    /// Without a list, any vehicle is a target, even 9, which has no row, but talking leaves out
    /// vehicle 3. A list replaces these rules completely: 12 is accepted for talking though the
    /// table doesn't know it.
    /// </summary>
    [Fact]
    public void Vehicles_may_be_chosen()
    {
        var all = new PropertyTalk(new(1));
        Assert.True(all.CheckTargetTransportationIds(9));
        Assert.Equal([1, 2, 4], Enumerable.Range(1, 4).Where(all.IsTalkTargetTransportation));
        var some = new PropertyTalk(new(1) { target_transportation_ids = "3,5", talk_target_transportation_ids = "1,12" });
        Assert.Equal([3, 5], Enumerable.Range(1, 12).Where(some.CheckTargetTransportationIds));
        Assert.Equal([1, 12], Enumerable.Range(1, 12).Where(some.IsTalkTargetTransportation));
    }

    [Fact]
    public void Areas_are_counted_in_cells()
    {
        // Halves go to the even number: 8 / 16 = .5 becomes 0, 24 / 16 = 1.5 becomes 2, and 40 /
        // 16 = 2.5 becomes 2.
        Assert.Equal(
            new Area(0, 2, 2, 2),
            new PropertyNonEncountArea(
                new(1)
                {
                    TilePos = new(8, 24),
                    origin_width = 40,
                    origin_height = 24,
                }
            ).CellArea
        );
        // Cells are listed row by row, three across and two down from (2, 1).
        Assert.Equal(
            [new(2, 1), new(3, 1), new(4, 1), new(2, 2), new(3, 2), new(4, 2)],
            new PropertyDamageFloorGimmickArea(
                new(1)
                {
                    TilePos = new(32, 16),
                    origin_width = 48,
                    origin_height = 32,
                }
            ).TargetCellList
        );
        var counter = new PropertyRelayInteraction(new(1) { origin_width = 40, origin_height = 16 });
        Assert.Equal((2, 1), (counter.HorizontalCellLimit, counter.VerticalCellLimit));
        // This area is in world units, not cells. pos is its centre, so its corner is (100 - 20,
        // 100 - 8).
        Assert.Equal(
            new Area(80, 92, 40, 16),
            new PropertyMoveArea(
                new(1)
                {
                    pos = new(100, 100, 0),
                    origin_width = 40,
                    origin_height = 16,
                }
            ).MoveArea
        );
    }

    /// <summary>
    /// Corners are relative to pos with y downwards, so 32,20 becomes 42,0. Each edge is cut into
    /// equal steps of about a cell: 20 units make one step, the slanting way back of about 37.7
    /// makes two, through 26,10. The start isn't repeated at the end of a round, and a round of a
    /// single corner has no route.
    /// </summary>
    [Theory]
    [InlineData(false, "0,0 64,0", "10,20 26,20 42,20 58,20 74,20")]
    [InlineData(false, "5,0", "15,20")]
    [InlineData(true, "5,0", "")]
    [InlineData(true, "0,0 32,0 32,20", "10,20 26,20 42,20 42,0 26,10")] // the last edge leads back to the start
    public void A_route_goes_from_cell_to_cell(bool isRound, string corners, string route)
    {
        TileMapPolyLineData[] points =
        [
            .. corners
                .Split(' ')
                .Select(c => c.Split(','))
                .Select(c => new TileMapPolyLineData { x = int.Parse(c[0]), y = int.Parse(c[1]) }),
        ];
        var way = new PropertyPolyline(
            new(1)
            {
                pos = new(10, 20, 3),
                polygonDatas = isRound ? points : null,
                polyLineDatas = isRound ? null : points,
            }
        );
        Assert.Equal((isRound, route), (way.IsRouteLinked, string.Join(' ', way.Route.Select(p => $"{p.X},{p.Y}"))));
    }
}
