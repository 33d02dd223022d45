/*
 * Keeps two lists for the view from above, the flyers and the upright things, and brings both onto
 * the bent ground. Each frame UpdateVisualInstancePosition rebuilds that ground, stands up the
 * buildings, updates the flyers, shows the land and sets the camera; PlaceOver turns flat places
 * into places of the scene. Things enter the building list through Raise, which prepares them, and
 * the Remove methods undo this. AddPuppet registers the shadows of flyers with EntityManager, and
 * Clear unregisters them.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Those who fly, and what stands upright on the land.
partial class BirdViewController
{
    readonly List<BirdViewPuppet> puppetList = [];

    [MayBeEmpty]
    readonly LiveList<FieldEntity> buildingEntityList = new();

    /// <summary>
    /// Good for one frame: UpdateVisualInstancePosition sets it, and a PlaceOver before that works
    /// with the bend of an earlier frame.
    /// </summary>
    BentGround ground;

    internal Quaternion CameraRotation => birdView?.CameraParent?.Rotation ?? Quaternion.Identity;
    internal Quaternion FlatRotation => Flat.Node.Rotation;

    // The party's own vehicle.
    /// <summary>The player looks as the present vehicle does, and flies.</summary>
    public void SetCharacterAsset(TransportationController? transportation, FieldPlayer player)
    {
        transportation?.SetupCharaAsset(player);
        SetAirshipPuppet(player);
    }

    public void SetAirshipPuppet(FieldPlayer player)
    {
        airShip.SetPuppet(player, birdView?.AirShipShadowEntity, true, false);
        airShip.Initialize(BirdViewFlightAltitude);
    }

    /// <summary>
    /// The flying shadow takes the place of the player's own. RemoveMoveCallback has to follow, or
    /// the one stays registered and the other hidden.
    /// </summary>
    public void SetMoveCallback(FieldPlayer player)
    {
        player.ShadowHide();
        if (birdView?.AirShipShadowEntity is { } shadow)
            EntityManager.Instance.RegisterEntity(shadow);
    }

    public void RemoveMoveCallback(FieldPlayer player)
    {
        airShip.ReleasePuppet();
        player.ShadowShow();
        if (birdView?.AirShipShadowEntity is { } shadow)
            EntityManager.Instance.UnregisterEntity(shadow);
    }

    // Others that the map lets fly.
    /// <summary>Only people and things have one, if their looks have any.</summary>
    public FieldSpriteEntity? NewShadow(FieldEntity flyer)
    {
        // An entity without a Property fails this test and so gets no shadow.
        bool isBody = flyer.Property?.ObjectType is (int)ObjectType.Entity or (int)ObjectType.NPC;
        if (
            !isBody
            || birdView?.AirShipShadowEntity?.Node.Parent is not { } map
            || flyer is not FieldSpriteEntity { AssetStructure.ShadowInfo.ShadowType: not FieldShadowEntity.ShadowType.None }
        )
            return null;
        return BirdView.NewShadow("FlyerShadow", map);
    }

    public void AddPuppet(IEnumerable<BirdViewPuppet> list, bool isBird)
    {
        foreach (var puppet in list)
        {
            // A second entry would register the shadow again and update the flyer twice a frame.
            if (puppetList.Contains(puppet))
                continue;
            puppetList.Add(puppet);
            if (puppet.ShadowEntity is { } shadow)
                EntityManager.Instance.RegisterEntity(shadow);
            // A bird begins as after a finished takeoff, the others in the normal view. Both then
            // take the present height, so they fit in even in the middle of a climb.
            if (isBird)
                puppet.StartTakeOff(true, 1);
            else
                puppet.SetupNormalView();
            puppet.UpdateFlightAltitude(HeightNormalize);
        }
    }

    /// <summary>
    /// Each flyer goes back to the normal view and loses its shadow before it is disposed of; the
    /// list is emptied only after the loop that walks it.
    /// </summary>
    public void Clear()
    {
        foreach (var puppet in puppetList)
        {
            if (puppet.ShadowEntity is { } shadow)
                EntityManager.Instance.UnregisterEntity(shadow);
            puppet.SetupNormalView();
            puppet.ShadowEntity?.Hide(0);
            puppet.Dispose();
        }
        puppetList.Clear();
        RemovePerspectiveTransformEntityAll();
    }

    public BirdViewPuppet? GetEntity(int entityId) => puppetList.Find(p => p.ContainsEntityId(entityId));

    public void SetEntityPosition(int entityId, float yPos) => GetEntity(entityId)?.SetFlightAltitude(yPos);

    /// <summary>
    /// 0 also stands for an entity that is not in the list; GetEntity tells the two apart by null.
    /// </summary>
    public float GetEntityPosition(int entityId) => GetEntity(entityId)?.GetFlightAltitude() ?? 0;

    // What stands.
    void BuildingSetup()
    {
        // Runs at each takeoff, so things registered since the last one are found too. An animated
        // object counts only if its property says Building; effects are left to
        // AddEffectPerspectiveTransformEntityAll.
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldMapObjectDefault
                || entity is FieldMapObjectAnimDefault { Property: PropertyDefaultAnimEntity { Building: true } }
            )
                Raise((FieldEntity)entity);
    }

    public void AddEffectPerspectiveTransformEntityAll()
    {
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldEffectBoardEntity { Property: PropertyEffectEntity { Building: true } } board)
                Raise(board);
    }

    void Raise(FieldEntity entity)
    {
        // What is raised already stays as it is, so callers may ask again. The cast below throws
        // for an entity that is no IBuildingEntity.
        if (buildingEntityList.Contains(entity))
            return;
        ((IBuildingEntity)entity).SetupBuilding(fogTexture, fogSecondary);
        entity.SetTextureFilter(PostProcessLite.CurrentFilterMode);
        buildingEntityList.Add(entity);
    }

    public void AddPerspectiveTransformEntity(FieldSpriteEntity? entity)
    {
        if (entity is null)
            throw new ArgumentException("add target entity is null");
        entity.PlayTransformBirdAnim();
        Raise(entity);
    }

    public void RemovePerspectiveTransformEntity(FieldSpriteEntity? entity)
    {
        if (entity is null)
            throw new ArgumentException("remove target entity is null");
        // Must be asked before ResetBuilding. RemovePerspectiveTransformEntityAll, in contrast,
        // leaves directions alone.
        if (entity.IsPlayTransforBirdAnim())
            entity.LookAt(-Vector2.UnitX, true);
        entity.ResetBuilding();
        entity.SetTextureFilter(Engine.Filter.Point);
        buildingEntityList.Remove(entity);
    }

    public void RemovePerspectiveTransformEntityAll()
    {
        foreach (var entity in buildingEntityList)
        {
            ((IBuildingEntity)entity).ResetBuilding();
            entity.SetTextureFilter(Engine.Filter.Point);
        }
        buildingEntityList.Clear();
    }

    /// <summary>Where a place of the flat picture, counted from its middle, lies on the bent ground.</summary>
    internal Vector3 PlaceOver(Vector2 flat)
    {
        // The row runs from 0 at the lower edge to 1, with .5 in the middle. The place (0, 0)
        // gives row .5, the end of the first, level strip: z is -h/2 + .5h = 0 and the height 0,
        // so it lies exactly on this node.
        var (x, y) = OnPicture(flat);
        var (z, height) = ground.At(.5f + y * BirdViewScale / (birdView?.BirdViewMeshCmp?.MeshHeight ?? 1));
        return Node.WorldPlace + new Vector3(x * BirdViewScale, height, z);
    }

    /// <summary>The map may be turned.</summary>
    (float X, float Y) OnPicture(Vector2 flat)
    {
        // Turns the place against the turn of the map: with Turn at 90, (0, 1) comes to (1, 0).
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(-Turn));
        return (flat.X * cos - flat.Y * sin, flat.X * sin + flat.Y * cos);
    }

    float MeshHeight => birdView?.BirdViewMeshCmp?.MeshHeight ?? 1;

    /// <summary>Once a frame, after everybody was placed on the flat map.</summary>
    /// <param name="centre">The place of the map in the middle of the picture.</param>
    public void UpdateVisualInstancePosition(Vector2 centre)
    {
        if (GetCurrentMode() == ViewMode.None || birdView is not { BirdViewMeshCmp: { } mesh } view)
            return;
        // Has to come before the loop, because Stand reads the ground through PlaceOver.
        ground = new(mesh.MeshHeight, mesh.Bend);
        Flat.Eye = new(centre, 0);
        foreach (var building in buildingEntityList)
            Stand(building, mesh);
        airShip.Update(this);
        foreach (var puppet in puppetList)
            puppet.Update(this);
        view.Land?.Show(
            new(
                centre,
                Turn,
                Tilt,
                HeightNormalize,
                ground,
                new Vector2(mesh.MeshWidth, mesh.MeshHeight) / BirdViewScale,
                GetCurrentMode() == ViewMode.Transportation,
                airShip.ShadowAnimationSuffix == ""
            )
        );
        view.PlaceCamera();
    }

    /// <summary>Turned like the camera; far ones are lower. Their feet stay where they are.</summary>
    void Stand(FieldEntity entity, BirdViewMesh mesh)
    {
        if (entity.VisualParent is not { } visual || !entity.Node.Active)
            return;
        var building = (IBuildingEntity)entity;
        float foot = entity.GetEntityOffset().Y,
            size = entity is FieldNonPlayer ? BirdViewPuppet.SizeAt(HeightNormalize) : 1, // vehicles are as large as the one that flies
            wide = building.GetDefaultScale() * BirdViewScale * size;
        // Reads the place on the flat map from the same node that is moved onto the bent ground
        // below. It must therefore be placed flat again before each call, or the bent place would
        // be taken for a flat one.
        var flat = new Vector2(visual.WorldPlace.X, visual.WorldPlace.Y + foot);
        var (x, y) = OnPicture(flat);
        // Rows are drawn a tenth towards the middle (1 counts as .95) and then measured between
        // the two ratios: growth is 0 up to the start and 1 from the end on. Only the height
        // shrinks with it, down to the limit, and only as far as the view has risen; on the ground
        // high equals wide.
        float row = .5f + y * BirdViewScale / mesh.MeshHeight,
            growth = Math.Clamp(
                (.5f + (row - .5f) * .9f - BuildingStartScaleRatio) / (BuildingEndScaleRatio - BuildingStartScaleRatio),
                0,
                1
            ),
            high = float.Lerp(wide, float.Lerp(wide, BuildingScaleMinLimit * size, growth), HeightNormalize);
        if (entity is FieldNonPlayer) // it is lost in the distance before it would hang in the sky
        {
            const float distance = .15f;
            // At full height it keeps its size up to row .82, has half of it at .895 and none from
            // .97 on. On the ground the factor is 1 in every row.
            float near = float.Lerp(1, Math.Clamp((.97f - row) / distance, 0, 1), HeightNormalize);
            (wide, high) = (wide * near, high * near);
        }
        float nearer = entity is FieldMapObjectAnimDefault ? 2 : 0; // as long as it lies on the ground, it would be half in it
        // The foot offset is scaled by the final height, so a picture that was made lower still
        // has its feet on the same spot. This is why it comes after all changes to high.
        visual.WorldPlace = PlaceOver(flat) + Vector3.Transform(new(0, 1 - foot * high, -nearer), CameraRotation);
        building.SetVisualLocalScale(new(wide, high, 1));
        building.SetVisualLocalRotation(CameraRotation);
        var cells = entity.Property?.Size ?? new(DotPerCell);
        // Told in parts of the mesh: width, middle across, height and row. Without a Property the
        // size is one cell.
        building.SetScreenRatio(cells.X / mesh.MeshWidth, .5f + x * BirdViewScale / mesh.MeshWidth, cells.Y / mesh.MeshHeight, row);
        building.SetFogRatio(HeightNormalize);
        (entity as FieldSpriteEntity)?.UpdateTransformBirdAnim(Math.Clamp(birdPuppetEasingFunc(HeightNormalize), 0, 1));
    }
}
