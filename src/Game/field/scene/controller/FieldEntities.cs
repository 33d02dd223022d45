/*
 * Holds the entities of the present map in All and Walls, and the residents in a list of their own
 * that outlives the map. CreateResidents fills that list; for each map RegisterResidents puts them
 * into All, Add brings the map's own groups, and Clear empties the lists when the map is left.
 * Some searches go through All and others through the list of the EntityManager, so an entity has
 * to be in both to be found by each of them. The other methods fit chests, doors, pits, vehicle
 * walls and flyers to the state of the game.
 */
using System.Numerics;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.FieldGround;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Who and what stands on the present map, and who of them moves or can be acted on.</summary>
public sealed class FieldEntities(FieldGround ground, FieldView view)
{
    /// <summary>Things that are on every map, hidden until a scene or a map wants them.</summary>
    readonly LiveList<FieldEntity> residentMapobject = new();

    public LiveList<FieldEntity> All { get; } = new();
    public LiveList<FieldColliderEntity> Walls { get; } = new();

    /// <summary>Those who move by themselves.</summary>
    public FieldNonPlayerControllerManager Walkers { get; } = new();

    /// <summary>Those whom the player can act on.</summary>
    public InteractiveTargetObserver Targets { get; } = new();

    static void Register(Entities entity) => EntityManager.Instance.RegisterEntity(entity);

    public void CreateResidents(MapManager mapManager)
    {
        foreach (var thing in mapManager.CreateResidentEntity())
        {
            thing.Hide(0);
            residentMapobject.Add(thing);
        }
    }

    /// <summary>
    /// Clear drops the residents from All, so they have to join anew on each map. Init puts them
    /// back to the origin, facing down, and Hide undoes whatever an earlier map showed.
    /// </summary>
    public void RegisterResidents()
    {
        foreach (var thing in residentMapobject)
        {
            All.Add(thing);
            thing.Init(default, Layer.UpperLayer, DirectionBitDown);
            thing.Hide(0);
            Register(thing);
        }
    }

    /// <summary>A group of those who stand on the map joins the others.</summary>
    public void Add(LiveList<FieldEntity> entities, LiveList<FieldColliderEntity>? walls)
    {
        foreach (var entity in entities)
            All.Add(entity);
        foreach (var wall in walls ?? new())
            Walls.Add(wall);
    }

    public FieldEntity? Find(int entityId) => All.Find(e => e.Property?.EntityId == entityId);

    /// <summary>
    /// Looks by ObjectId where Find looks by EntityId. 0 stands for no link, and the early null
    /// keeps it from matching a region whose own ObjectId is 0.
    /// </summary>
    public FieldTileAnimRegionEntity? SearchTileAnimRegionEnitity(int objectId) =>
        objectId == 0
            ? null
            : All.Find(e => e is FieldTileAnimRegionEntity && e.Property?.ObjectId == objectId) as FieldTileAnimRegionEntity;

    /// <summary>
    /// Compares places exactly, height included, so somebody even slightly off that spot is not
    /// found.
    /// </summary>
    public FieldNonPlayer? GetFieldNonPlayerEntityInFront(FieldNonPlayer nonPlayerEntity)
    {
        var front = ground.InFrontOf(nonPlayerEntity);
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldNonPlayer other && other.Node.WorldPlace == front)
                return other;
        return null;
    }

    /// <summary>Nobody goes where somebody stands or is about to be.</summary>
    public bool IsCanMoveToDestPosition(FieldEntity fieldEntity, Vector3 destPos)
    {
        // Gives the goal the height of a stair that lies there, so that it is compared with the
        // others' places on the floor where the step ends.
        destPos = ground.GetOnChangeLayerPosition(destPos);
        var way = Flat(destPos - fieldEntity.Node.WorldPlace);
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            // Passed over are those who do not block: things that are no figures, the walker
            // himself, the inactive, and whoever lets him in from this direction.
            if (entity is not FieldCharaEntity other || other == fieldEntity || !other.Node.Active || other.CanEnter(fieldEntity, way))
                continue;
            // Somebody walking from x 0 to x 10 counts as standing at 10: that spot is taken, and
            // 0 is already free.
            if (PlaceToBe(other).IsNear(destPos))
                return false;
        }
        return true;
    }

    /// <summary>Where it stands, or will stand.</summary>
    public static Vector3 PlaceToBe(FieldEntity entity) => entity.IsMovingDestPosition ? entity.DestPosition : entity.Node.WorldPlace;

    /// <summary>Whether somebody stands on a trigger that runs a script, and on which.</summary>
    public bool IsDuplicateEntityOnTrigger(FieldEntity? confirmDuplicateEntity, out int scriptId)
    {
        scriptId = 0;
        if (confirmDuplicateEntity is not { Node: var node })
            return false;
        var cell = ground.ConvertWorldPositionToCellPosition(node.WorldPlace);
        // Rounds the place to its cell, since the figure may stand a little off it. The cell has Z
        // 0, which converts to the height of the bottom floor, so the figure's own Z is put back
        // to find triggers on its floor.
        var place = ground.ConvertCellPositionToWorldPosition(cell) with { Z = node.WorldPlace.Z };
        foreach (var entity in All)
        {
            if (
                entity is not EventTriggerEntity { Property: PropertyEvent { ScriptId: >= 1 and var script } }
                || !entity.Node.WorldPlace.IsNear(place)
            )
                continue;
            scriptId = script;
            return true;
        }
        return false;
    }

    public void SetRouteMoveEntityInstruction(int entityId, int routeMoveInstructionId, bool loop)
    {
        if (ground.Map?.AssetData.RouteMoveInstructions.GetValueOrDefault(routeMoveInstructionId) is not { } instructions)
        {
            Log.Error($"The map has no list {routeMoveInstructionId} of instructions");
            return;
        }
        if (Find(entityId) is not FieldNonPlayer person)
            return;
        Walkers.RemoveController(person);
        Walkers.CreateRouteMoveInstructionController(person, instructions, loop, IsCanMoveToDestPosition);
    }

    /// <summary>Walls and things that are there only for some vehicles.</summary>
    public static void ChangeTransportationCollisionEntity(int transportationId, LiveList<FieldEntity> things)
    {
        foreach (var entity in things)
        {
            if (entity.Property is not { } property || !property.CheckIfNeedTargetTransportation())
                continue;
            // The state from before the last vehicle comes back first, then it is stored again,
            // and only then does this vehicle show or hide the thing. Stored after Show or Hide,
            // the vehicle's effect would pass for the thing's own state.
            entity.RestoreCacheActive((int)ActiveCacheIndex.Transportation, true);
            bool isThere = property.CheckTargetTransportationIds(transportationId);
            entity.CacheActive((int)ActiveCacheIndex.Transportation);
            if (isThere)
                entity.Show(0);
            else
                entity.Hide(0);
        }
    }

    /// <summary>Chests that were opened before are open.</summary>
    public void OpenChests(LiveList<FieldEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (
                entity is not FieldTresureBox { Property: PropertyTresureBox box } chest
                || StoryFlag.Get(box.FlagId, DataStorage.Category.kTreasureFlag1) != 1
            )
                continue;
            chest.Open();
            // A box whose link is 0 gets null here, so only the chest itself opens.
            SearchTileAnimRegionEnitity(box.LinkObjectId)?.ForceUpdateAnimationLastFrame();
        }
        view.Renderer?.ReflectUvDatas();
    }

    /// <summary>One comes through a door: it is open.</summary>
    public void ShowOpen(int doorId)
    {
        if (All.Find(e => e is FieldOpenTriggerEntity && e.Property?.ObjectId == doorId) is not FieldOpenTriggerEntity door)
            return;
        // The door is put into its finished state, and so are the tiles linked to it; a link below
        // 1 means that there are none.
        door.OnFinishedAnimation();
        if (door.Property is PropertyEvent { LinkObjectId: >= 1 and var tiles })
            SearchTileAnimRegionEnitity(tiles)?.ForceUpdateAnimationLastFrame();
    }

    /// <summary>Those whom one can act on, with their signs.</summary>
    public static IInteractiveEntity[] Interactive(LiveList<FieldEntity> entities)
    {
        var all = entities.Living().OfType<IInteractiveEntity>().Distinct().ToArray();
        // Signs are registered even for those who cannot be acted on now; the filter below leaves
        // these out of the result, except the companion, who stays in it either way.
        foreach (var entity in all)
            if (entity.InteractiveIcon is { } icon)
                Register(icon);
        return [.. all.Where(e => e.CanAction || e is FieldCompanionEntity)];
    }

    /// <summary>Figures that fly past the player on some maps now and then.</summary>
    public void SetupCrossoverScreenAirshipEntityList()
    {
        foreach (var row in MiscAssetDescAccessor.Desc?.crossover_screen_airship_list ?? [])
        {
            int id = MasterManager.GetData<ResidentMapobject>(row.resident_mapobject_id)?.EntityId ?? 0;
            if (residentMapobject.Find(e => e.Property?.EntityId == id) is not FieldNonPlayer { Property: PropertyNpc property } flyer)
                continue;
            // A flyer is a resident and outlives the map, so it is stopped and hidden where its
            // row does not hold. One that already has a controller is left alone, so a repeated
            // call does not start its flight anew.
            if (row.map_id != ground.MapId || !MapUtility.EnableRangeFlag(row.start_flag, row.end_flag))
            {
                Walkers.RemoveController(flyer);
                flyer.Hide(0);
            }
            else if (!Walkers.IsExistController(flyer))
            {
                property.MoveType = FieldEntityConstants.MoveType.CrossoverScreen;
                Walkers.AddController(flyer, IsCanMoveToDestPosition);
            }
        }
    }

    /// <summary>Pits lie open for a party in which somebody sees them.</summary>
    public void UpdateAbilityVisiblePitfall()
    {
        if (Array.Find(MiscAssetDescAccessor.Desc?.pit_entity_list ?? [], r => r.map_id == ground.MapId) is not { } pits)
            return;
        float shown = Serial.ProviderManager.Instance.SpcialFlagProvider.CanVisiblePitfall() ? 1 : 0;
        // An id that is missing or belongs to no tile region is logged, and the remaining pits are
        // still set.
        foreach (int id in pits.tile_anim_region_entity_id_list)
            if (Find(id) is FieldTileAnimRegionEntity pit)
                pit.CueAnimation("", shown);
            else
                Log.Error($"not found entity id : {id}\nplease check define entity ids!");
        view.Renderer?.ReflectUvDatas();
    }

    /// <summary>The map is left.</summary>
    public void Clear()
    {
        All.Clear();
        Walls.Clear();
        Walkers.Clear();
    }

    public void Destroy()
    {
        Targets.Destroy();
        Walkers.Destroy();
    }
}
