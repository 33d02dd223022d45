using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Those who belong to no map: the player, who follows, and whoever scenes bring along.
partial class MapManager
{
    /// <summary>Out of sight until somebody brings them in.</summary>
    static readonly Vector3 parked = new(1000, 1000, -1000);

    public FieldPlayer CreateFieldPlayer() => New<FieldPlayer>("FieldPlayer");

    public FieldNonPlayer CreateNonPlayer() => New<FieldNonPlayer>("FieldNpc");

    public FieldCompanionEntity CreateCompanion() => New<FieldCompanionEntity>("FieldCompanionNpc");

    public FieldLibraryObject CreateLibraryObject() => New<FieldLibraryObject>("FieldLibraryObject");

    public FieldScrollDummyEntity CreateScrollDummtEntity() => New<FieldScrollDummyEntity>("ScrollDummy");

    T New<T>(string template)
        where T : FieldEntity, new()
    {
        var node = Copy(template, RootObject!);
        node.Place = parked;
        var entity = node.Get<T>() ?? node.Add<T>();
        entity.InitInstance();
        return entity;
    }

    /// <summary>Things that every map has, as their table says; whoever takes them hides them first.</summary>
    public LiveList<FieldEntity> CreateResidentEntity()
    {
        var entities = new LiveList<FieldEntity>();
        foreach (var row in MasterManager.GetList<ResidentMapobject>())
        {
            var type = (ObjectType)row.ObjectType;
            if (type is not (ObjectType.Entity or ObjectType.NPC or ObjectType.AnimEntity or ObjectType.EffectEntity))
                continue;
            try
            {
                var property = PropertyFactory.Create(
                    new(row.EntityId)
                    {
                        entity_id = row.EntityId,
                        asset_id = row.MapobjectId,
                        object_type = row.ObjectType,
                        origin_width = DotPerCell,
                        origin_height = DotPerCell,
                        direction = type == ObjectType.NPC ? DirectionBitDown : AcceptActionAniwhare,
                        play_on_awake = type != ObjectType.EffectEntity,
                    }
                )!;
                property.MyLayer = (int)Layer.UpperLayer;
                RequestLook(FieldResourceLoader.Instance.Resident, property); // it stays when a map that shows the same goes
                var entity = CreateEntity(property, RootObject!, null);
                if (entity is FieldMapObjectDefault { SpriteRenderer: { } view })
                    view.Material.Queue = RenderQueue.Body;
                entities.Add(entity);
            }
            catch (Exception e)
            {
                Log.Error($"The resident thing {row.Id} cannot be made: {e.Message}");
            }
        }
        return entities;
    }

    /// <summary>Where one arrives under this number; null, and a line in the log, when the map has no such place.</summary>
    public static FieldEntity? SearchPointInEntity(LiveList<FieldEntity> entities, int searchObjId)
    {
        FieldEntity? found = null;
        foreach (var entity in entities)
        {
            if (entity.Property is not PropertyPointIn { ObjectId: var id } || id != searchObjId)
                continue;
            if (found != null)
            {
                LogManager.Instance.LogWarning(
                    LogManager.Tag.General,
                    $"FieldMockScene#MapSetup >>> Multiple Entities. Search Name is \"{searchObjId}\""
                );
                break;
            }
            found = entity;
        }
        if (found is null)
            Log.Error($"FieldMockScene#MapSetup >>> \"PointIn\" Not Found. Search Name is \"{searchObjId}\"");
        return found;
    }

    /// <summary>The floor it was made for; the lowest when nothing was said.</summary>
    public static Layer GetEntityLayer(FieldEntity? entity) =>
        MapUtility.GetLayerByInt(entity?.Property?.MyLayer ?? 0) is not Layer.Default and var layer ? layer : Layer.BottomLayer;
}
