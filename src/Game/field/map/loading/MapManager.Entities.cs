/*
 * Turns the property records of a map into living field entities. CreateEntities goes through the
 * records and calls CreateEntity, which chooses class and template by ObjectType, places the node,
 * and leaves the box to SetBox and the rest to Init. Marks such as icons and points of arrival
 * become no entities; SetMinimapIconIconTargetLayer and CreateTelepoPointList work on their
 * records instead. CreateTelepoPointList looks up entities in the model, so they must have been
 * created and stored there before it runs.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Makes the things on a map out of what the designer said about them.
partial class MapManager
{
    const string kTemplates = "chara_field";

    /// <summary>Things that are not on the map yet wait here.</summary>
    static readonly Vector2 standby = new(30000);

    /// <summary>
    /// Effects of single objects, in Init, and those of the scenery, in SetPictures, are both
    /// created through this one.
    /// </summary>
    public FieldEffectInstanceManager FieldEffectInstanceManager { get; } = new();

    /// <summary>Marks and places that others ask for by their properties.</summary>
    static bool IsNoThing(PropertyEntity property) => property is PropertyNonEncountArea or PropertyTelepoPoint or PropertyMinimapIcon;

    LiveList<FieldEntity> CreateEntities(MapModel model, List<PropertyEntity> properties)
    {
        var entities = new LiveList<FieldEntity>();
        var area = model.AssetData.MapRange.LoopArea(model.LoopType);
        // The try stands inside the loop, so a thing that fails is logged and left out of the list
        // while the others are still made.
        foreach (var property in properties.Where(p => !IsNoThing(p)))
            try
            {
                var entity = CreateEntity(property, model.RootObject!, model);
                entity.SetMovementArea(area);
                entity.Reset();
                entities.Add(entity);
            }
            catch (Exception e)
            {
                Log.Error($"The map \"{model.GetMapName()}\" has no object {property.TmeId} \"{property.Name}\": {e}");
            }
        return entities;
    }

    /// <summary>Without a map, for those who are on every map.</summary>
    FieldEntity CreateEntity(PropertyEntity property, Node parent, MapModel? model)
    {
        var floor = (Layer)property.MyLayer;
        // IgnoreRoute has no arm of its own: it falls to the last one, like every type not listed,
        // and gets a bare FieldEntity on a new node.
        var entity = (ObjectType)property.ObjectType switch
        {
            ObjectType.PointIn => Make<FieldEntity>("PointIn"),
            ObjectType.TileAnimation => Make<FieldTileAnimRegionEntity>("TileAnimRegion"),
            ObjectType.Event or ObjectType.TransportationEventAction => Make<EventTriggerEntity>("Event"),
            ObjectType.GotoMap => Make<GotoMapEventEntity>("GotoMap"),
            ObjectType.ToLayer => Make<SwitchLayerEventEntity>("ToLayer"),
            ObjectType.Entity => Make<FieldMapObjectDefault>("FieldMapObjectDefault"),
            ObjectType.NPC or ObjectType.ShopNPC => Make<FieldNonPlayer>("FieldNpc"),
            ObjectType.TreasureBox => Make<FieldTresureBox>("FieldTresureBox"),
            ObjectType.OpenTrigger => Make<FieldOpenTriggerEntity>("OpenTrigger"),
            ObjectType.SavePoint => Make<SavePointEventEntity>("SavePoint"),
            ObjectType.AnimEntity => Make<FieldMapObjectAnimDefault>("FieldMapObjectAnimDefault"),
            ObjectType.EffectEntity => Make<FieldEffectBoardEntity>("FieldEffectBoardEntity"),
            ObjectType.ScreenEffect => Make<FieldScreenEffectEntity>("FieldScreenEffect"),
            ObjectType.MoveArea => Make<FieldEntity>("MoveArea"),
            ObjectType.Polyline => Make<FieldEntity>("Polyline"),
            ObjectType.ChangeOffset => Make<ChangeOffsetEventEntity>("ChangeOffset"),
            ObjectType.RelayInteraction => Make<FieldRelayInteraction>("RelayInteraction"),
            ObjectType.CollisionEntity => Make<FieldColliderEntity>("FieldMapCollisionEntity"),
            ObjectType.TimeSwitchingGimmickArea => Make<FieldTimeSwitchingGimmickAreaEntity>("TimeSwitchingGimmickArea"),
            ObjectType.SlidingFloorGimmickArea => Make<FieldSlidingFloorGimmickAreaEntity>("SlidingFloorGimmickArea"),
            ObjectType.DamageFloorGimmickArea => Make<FieldDamageFloorGimmickAreaEntity>("DamageFloorGimmickArea"),
            ObjectType.RandomEvent => Make<EventRandomTriggerEntity>("EventRandom"),
            _ => new Node("IgnoreRoute", parent).Add<FieldEntity>(),
        };
        // A thing without a name keeps the one its node was made with.
        if (property.Name != "")
            entity.Node.Name = property.Name;
        entity.Node.Layer = floor;
        // Layer and Place must be set before Init, which reads the place back from the node and,
        // for effects that cover the screen, replaces both.
        entity.Node.Place = CreateOutOfRangeMapPosition(model, property);
        entity.SetProperty(property);
        SetBox(entity, property);
        Init(entity, property, model);
        return entity;

        T Make<T>(string template)
            where T : FieldEntity, new()
        {
            var node = Copy(template, parent);
            // A template may bring the component along; only when it does not is one added, so the
            // node does not get a second.
            var made = node.Get<T>() ?? node.Add<T>();
            made.InitInstance();
            return made;
        }
    }

    /// <summary>A new object like one of the field's templates; an empty one, if there is no such template.</summary>
    internal static Node Copy(string template, Node parent) =>
        AssetSet.Get<Template>(kTemplates, template)?.Copy(parent) ?? new(template, parent);

    /// <summary>Triggers are as large as a cell; other things that stop or notice people are as large as the map says.</summary>
    static void SetBox(FieldEntity entity, PropertyEntity property)
    {
        // Other kinds keep whatever box their template has.
        if (entity is not (EventTriggerEntity or FieldOpenTriggerEntity or FieldColliderEntity))
            return;
        var box = entity.Node.Get<BoxShape>() ?? entity.Node.Add<BoxShape>();
        // Goes by the property, not the entity: a PropertyColliderEntity gets its box from its
        // CollisionType, and IsTrigger is not touched here.
        if (property is PropertyColliderEntity wall)
            MapUtility.SetBoxCollision(wall.CollisionType, box);
        else
        {
            // Open triggers and offset changes take the size from the map, the others DotPerCell
            // each way. IsTrigger is true only for an EventTriggerEntity.
            box.Size = entity is FieldOpenTriggerEntity or ChangeOffsetEventEntity ? property.Size : new(DotPerCell);
            box.IsTrigger = entity is EventTriggerEntity;
        }
    }

    void Init(FieldEntity entity, PropertyEntity property, MapModel? model)
    {
        // Read from the node and not from the property, so a thing beside the map starts at the
        // standby place that CreateOutOfRangeMapPosition gave it.
        var (place, floor) = (entity.Node.Place, (Layer)property.MyLayer);
        // Entity and property must both fit a case; a pair that fits none gets no Init call here.
        switch (entity, property)
        {
            case (FieldTileAnimRegionEntity region, PropertyTileAnimRegion p):
                // Needs a map with its TileInfo, so such a property cannot be created without a
                // model. AllLayers passes null in place of a floor.
                var tiles = model!.AssetData.TileInfo!.MapTileGroupData.GetMapTileUVList(p.WorldArea, p.AllLayers ? null : floor);
                foreach (var tile in tiles)
                    tile.InitTrigger(p.IsLoop, p.IsReverse);
                region.Init([.. tiles]);
                break;
            case (SwitchLayerEventEntity stairs, _):
                stairs.Init();
                break;
            case (FieldNonPlayer person, PropertyNpc p):
                person.Init(place, floor, p.Direction, LookOf(p.AssetId, p.AssetName));
                break;
            case (FieldMapObjectAnimDefault thing, PropertyDefaultAnimEntity p):
                thing.Init(LookOf(p.AssetId, p.AssetName));
                break;
            case (FieldTresureBox chest, _):
                chest.Init();
                break;
            // An AssetId below 1 means no look: with 0 this case is passed over and the next one
            // calls Init without any. RequestLook draws the same line, so both must change
            // together.
            case (FieldMapObjectDefault thing, PropertyDefaultEntity { AssetId: >= 1 } p):
                thing.Init(LookOf(p.AssetId, p.AssetName!), model?.IsAreaTypeWorld == true);
                break;
            case (FieldMapObjectDefault thing, _):
                thing.Init();
                break;
            case (FieldEffectBoardEntity board, PropertyEffectEntity p):
                // An effect for the whole screen leaves its spot on the map for a fixed one on the
                // ceiling layer. The property's own MyLayer changes too, not just the node, so
                // whoever reads the property later sees the new layer.
                if (p.IsScreen)
                    (p.MyLayer, board.Node.Layer, board.Node.Place) = ((int)Layer.CeilLayer, Layer.CeilLayer, new(0, 0, ZOrderOnCeilLayer));
                // Without the effect the thing is given up; when it belongs to a map,
                // CreateEntities logs this and goes on.
                var effect = FieldEffectInstanceManager.CreateEffect(p.AssetGroupName, p.PlayOnAwake, Wrap.Clamp)
                    ?? throw new FileNotFoundException($"there is no asset {p.AssetGroupName}/{p.AssetName}");
                board.Init(effect, effect.EffectMaterial!);
                break;
            case (FieldScreenEffectEntity screen, PropertyScreenEffect p):
                // Empty names leave texture and shader as they are. The entity starts hidden,
                // whatever it has been given.
                if (p.TextureAssetName != "")
                    screen.SetTexture(AssetSet.Get<Sprite>(p.TextureAssetGroupName, p.TextureAssetName));
                if (p.ShaderAssetName != "")
                    screen.SetShader(Shader.Named(kShaders + p.ShaderAssetName));
                screen.Init(default, floor, 0);
                screen.Hide(0);
                break;
            case (FieldColliderEntity wall, PropertyColliderEntity p):
                // Two different overloads: the first takes the kind of collision, the second
                // place, floor and direction.
                wall.Init((int)p.CollisionType);
                wall.Init(place, floor, p.Direction);
                break;
            case (_, { ObjectType: (int)ObjectType.IgnoreRoute }):
                entity.Init(property.Pos, floor, DirectionBitDown);
                break;
        }
        // The row must exist in the Mapobject table: GetAssetStructure reads its members at once
        // and fails on null.
        FieldEntityAssetStructure LookOf(int row, string name) => GetAssetStructure(MasterManager.GetData<Mapobject>(row)!, name);
    }

    /// <summary>Its place; what lies beside the map waits far away.</summary>
    static Vector3 CreateOutOfRangeMapPosition(MapModel? model, PropertyEntity property)
    {
        var cell = property.TilePosition / DotPerCell;
        bool isArea = property is PropertyAreaObject or PropertyGimmick or PropertyPolyline or PropertyTileAnimRegion;
        // Areas, gimmicks, polylines and tile animations keep their place wherever it is; so does
        // everything when there is no tilemap to measure against.
        if (isArea || model?.AssetData.TileInfo?.TileMap is not { } map)
            return property.Pos;
        // X counts from 0 up to but not including the width, Y from above 0 up to and including
        // the height. On a map of 40 by 30 cells, (0, 30) is on the map, while (0, 0) and (40, 30)
        // are not.
        bool isOnMap = cell.X >= 0 && cell.X < map.width && cell.Y > 0 && cell.Y <= map.height;
        return isOnMap ? property.Pos : new(standby, property.Pos.Z);
    }

    /// <summary>Marks of gates belong to the floor of the way out on which they lie.</summary>
    static void SetMinimapIconIconTargetLayer(List<PropertyEntity> properties)
    {
        const int gate = 2,
            gotoWorld = 3;
        // The first way in the list that lies near the icon decides. Its layer is counted from
        // BottomLayer, so a way one layer above that gives 1. An icon with no way near it keeps
        // its layer.
        foreach (var icon in properties.OfType<PropertyMinimapIcon>().Where(i => i.IconType is gate or gotoWorld))
            if (
                properties.Find(p =>
                    (ObjectType)p.ObjectType is ObjectType.GotoMap or ObjectType.IgnoreRoute && p.TilePosition.IsNear(icon.TilePosition)
                ) is
                { } way
            )
                icon.MyLayer = way.MyLayer - (int)Layer.BottomLayer;
    }

    /// <summary>Where the map says nothing else, one comes back to the place of arrival that is nearest to the way out.</summary>
    static TelepoPointData[] CreateTelepoPointList(MapModel model, IEnumerable<List<PropertyEntity>> groups)
    {
        var entities = model.EntityKeyList.SelectMany(k => model.GetEntitiesEvent(k)!.Living()).ToList();
        var things = groups.SelectMany(static g => g).ToList();
        var arrivals = things.OfType<PropertyPointIn>().ToList();
        var marked = things.OfType<PropertyTelepoPoint>().ToList();
        // A way already marked by the designer is left out. Without any arrival there are no ways
        // at all, which keeps MinBy below from yielding null. For arrivals 3 and 5 away it
        // compares 9 and 25 and takes the first; squares keep the order.
        var ways = things.OfType<PropertyGotoMap>().Where(w => arrivals.Count > 0 && !marked.Exists(m => m.GotoEntityId == w.EntityId));
        return
        [
            .. marked
                .Concat(ways.Select(w => Mark(w, arrivals.MinBy(a => Vector3.DistanceSquared(a.Pos, w.Pos))!)))
                .Select(p => new TelepoPointData(model.GetId(), p, entities.Find(e => e.Property?.EntityId == p.PointInEntityId))),
        ];
        // The made mark takes the way's own id, both as its id and as the way it belongs to.
        static PropertyTelepoPoint Mark(PropertyGotoMap way, PropertyPointIn arrival) =>
            new(new(way.EntityId) { goto_entity_id = way.EntityId, pointin_entity_id = arrival.EntityId });
    }
}
