/*
 * Answers scripts, events and entities by handing each call to the part of the field that owns the
 * matter: Ground for cells, Party and Companion for figures, View and Looks for the picture. A few
 * methods do more. GetFieldEntity turns a number into an entity, and ChangeCameraTarget relies on
 * it; ForceStopMoveEntity puts a figure on its cell and calls OnLayerChanged if that changes its
 * height; ChangePlayableCharacter stores the choice before ChangeAssetPartyCharacter renews the
 * looks. Where a map, player or renderer may be absent, the answer is usually an empty list, null
 * or 0.
 */
using System.FunctionCurves;
using System.Numerics;
using Common;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Custom;
using Vorn.Map.Filter;
using Vorn.UI;
using static Vorn.Map.MapConstants;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// What scripts and events ask the field for: each line names the part that does it.
partial class FieldController
{
    // Cells and places.
    public List<int[,]> GetCurrentMappingData() => Ground.Map?.CurrentMappingData ?? [];

    /// <summary>
    /// Floor 0 is BottomLayer, and each number above it is one layer higher.
    /// </summary>
    public IEnumerable<(int X, int Y)> BadGround(int floor) => Ground.BadGround((Layer)((int)Layer.BottomLayer + floor));

    public Vector3 ConvertCellPositionToWorldPosition(Vector3 cellPos) => Ground.ConvertCellPositionToWorldPosition(cellPos);

    public Vector3 ConvertWorldPositionToCellPosition(Vector3 worldPos) => Ground.ConvertWorldPositionToCellPosition(worldPos);

    public Vector3 ConvertWorldToVisualPosition(Vector3 targetWorldPos) => Placement.ConvertWorldToVisualPosition(targetWorldPos);

    public bool CheckCellAreaForMap(Vector3 cellPos) => Ground.CheckCellAreaForMap(cellPos);

    /// <summary>
    /// Width and height are those of the part that is played on, the same range whose corner
    /// ConversionMapRangeCell subtracts.
    /// </summary>
    public int GetCollisionLayerWidth() => Ground.Range.width;

    public int GetCollisionLayerHeight() => Ground.Range.height;

    /// <summary>
    /// 0 as long as no renderer is shown, so callers must not divide by it unasked.
    /// </summary>
    public int GetMapHorizontalCellLength() => View.ShownRenderer?.MapCellHorizontalLength ?? 0;

    public int GetMapVerticalCellLength() => View.ShownRenderer?.MapCellVerticalLength ?? 0;

    public Engine.Area GetMapArea() => Ground.GetMapArea();

    public bool IsPlaceHiddenPassage(Vector3 worldPos) => Steps.HiddenPassages.IsPlaceHiddenPassage(worldPos);

    public int GetCellAttribute(Vector2 cellPosition) => Ground.GetCellAttribute(cellPosition);

    /// <summary>
    /// Takes the corner of the range away: with the range starting at (10, 4), cell (14, 9) becomes
    /// (4, 5). The result is not checked and is negative for cells left of the range or above it.
    /// </summary>
    public void ConversionMapRangeCell(ref int cellX, ref int cellY) => (cellX, cellY) = (cellX - Ground.Range.x, cellY - Ground.Range.y);

    public Vector3 GetOnChangeLayerPosition(Vector3 destPosition) => Ground.GetOnChangeLayerPosition(destPosition);

    public bool CheckCurrentWorldMap() => Ground.IsWorld;

    // Who and what is there.
    public FieldEntity? GetFieldEntity(int entityId)
    {
        // The party may put another number in place of the one asked for, and everything below
        // goes by the result.
        int id = Party.GetPartyLeaderAssetIdWithCondition(entityId);
        // This number must be caught before the switch, which would otherwise look for it by its
        // sign alone. Without a companion the answer is null.
        if (id == (int)PuppetClones.kCompanionClonePuppet)
            return FieldCompanion.Exists ? Companion.Puppet : null;
        // The sign tells where to look: 0 is the dummy that the view scrolls with, positive
        // numbers are entities of the map, and negative ones are figures of the party.
        return id switch
        {
            0 => View.ScrollDummy,
            > 0 => Entities.Find(id),
            _ => Party.GetFigure(id),
        };
    }

    public FieldEntity? GetPlayerEntity() => Party.Player;

    /// <summary>
    /// The puppet at place 0 of the party, which is another entity than the player.
    /// </summary>
    public FieldEntity? GetPlayerPuppetEntity() => Party.GetPartyPuppetEntity(0);

    public FieldEntity? GetCompanionEntity() => Companion.Entity;

    public FieldEntity? GetPartyEntitySearchCharacterStatusId(int characterStatusId) =>
        Party.GetPartyEntitySearchCharacterStatusId(characterStatusId);

    public int GetPartyLeaderAssetIdWithCondition(int entityId) => Party.GetPartyLeaderAssetIdWithCondition(entityId);

    public int GetPartyLeaderPlace() => FieldParty.GetPartyLeaderPlace();

    public int GetResidentPartyEntityId(int assetId) => FieldParty.GetResidentPartyEntityId(assetId);

    public FieldNonPlayer? GetFieldNonPlayerEntityInFront(FieldNonPlayer nonPlayerEntity) =>
        Entities.GetFieldNonPlayerEntityInFront(nonPlayerEntity);

    public IInteractiveEntity? GetNearestInteractiveTargetEntity() => Entities.Targets.InteractiveTargetEntity;

    /// <summary>
    /// Switches the observing that belongs to the same Targets object from which
    /// GetNearestInteractiveTargetEntity reads its answer.
    /// </summary>
    public void SetInteractiveTargetObservationEnabled(bool enabled) => Entities.Targets.IsObserving = enabled;

    /// <summary>
    /// Nothing happens if no target is locked or the target has no icon.
    /// </summary>
    public void SwitchDrawEnabledLockInteractiveTarget(bool drawEnable) =>
        Entities.Targets.FindLockTarget()?.InteractiveIcon?.SetDrawEnable(drawEnable);

    public bool IsDuplicateEntityOnTrigger(FieldEntity? confirmDuplicateEntity, out int scriptId) =>
        Entities.IsDuplicateEntityOnTrigger(confirmDuplicateEntity, out scriptId);

    public void SetRouteMoveEntityInstruction(int entityId, int routeMoveInstructionId, bool loop) =>
        Entities.SetRouteMoveEntityInstruction(entityId, routeMoveInstructionId, loop);

    /// <summary>
    /// Without a map the list is empty, so callers can loop over it without asking first.
    /// </summary>
    public List<T> GetPropertyEntityList<T>()
        where T : PropertyEntity => Ground.Map?.GetCurrentEntityPropertyList<T>() ?? [];

    /// <summary>
    /// Searches the map's default entities, with the same search that FieldArrival uses for an
    /// arrival. The place is that of the entity itself; its height is not set anew from the layer,
    /// as it is on arrival.
    /// </summary>
    public Vector3? PlaceOfEntry(int entry) =>
        Ground.Map?.GetEntitysDefault() is { } things ? MapManager.SearchPointInEntity(things, entry)?.Node.WorldPlace : null;

    public void SetMapColliderEnabled(bool enabled) => mapManager.SetMapColliderEnabled(enabled);

    /// <summary>
    /// Party, companion puppet and the entities of the map are kept apart, so each has to be told.
    /// One left out would still collide, or fail to, unlike the rest.
    /// </summary>
    public void SetEntityCollisionEnabled(bool enabled)
    {
        Party.SetCollisionEnabled(enabled);
        Companion.Puppet?.SetCollisionEnabled(enabled);
        foreach (var entity in Entities.All)
            entity.SetCollisionEnabled(enabled);
    }

    public void ForceStopMoveEntity(FieldEntity movingEntity)
    {
        // A figure that stands still is left exactly where it is and is not moved onto its cell.
        if (!movingEntity.IsMoving)
            return;
        // The movement must end before the place is set, or it could carry the figure on from
        // there.
        movingEntity.ClearAutoMove(true);
        var before = movingEntity.Node.WorldPlace;
        var cell = Ground.CellOf(movingEntity);
        // Going to the cell and back drops the part of a step already made. The old height is put
        // in first, so that GetOnChangeLayerPosition starts from the floor the figure was on.
        var place = Ground.GetOnChangeLayerPosition(Ground.ConvertCellPositionToWorldPosition(cell) with { Z = before.Z });
        movingEntity.Node.WorldPlace = place;
        // An equal height means the same floor, and no one needs to hear of a change.
        if (place.Z == before.Z)
            return;
        // The layer is set before OnLayerChanged, which reads it from the node.
        movingEntity.Node.Layer = MapUtility.GetLayerByZOrder((int)place.Z);
        // ChangeLayer counts from the lowest floor: BottomLayer gives 0, the layer above it 1.
        OnLayerChanged((ChangeLayer)(movingEntity.Node.Layer - Layer.BottomLayer), movingEntity);
    }

    /// <summary>
    /// Tells everything that depends on the floor. It does not move the entity: the node must
    /// already have its new layer, because OnChangeLayer is given the layer of the node and not the
    /// argument.
    /// </summary>
    public void OnLayerChanged(ChangeLayer layer, FieldEntity entity)
    {
        Serial.ProviderManager.Instance.EventTrigger.ToLayerAction(layer, entity, this);
        // The look of the picture can differ from layer to layer, as the layer lists of the shader
        // methods show, so the entity takes it over anew.
        View.ApplyMainViewCustomPropertiesToEntity(entity);
        (entity as FieldCharaEntity)?.OnChangeLayer(entity.Node.Layer);
        FieldView.AttachTransparentTexture(entity);
    }

    // The party.
    public void ChangeAssetPartyCharacter(bool setDummy)
    {
        // The player, the puppets and the companion each change their own looks; setDummy concerns
        // only the puppets. Collision by condition is renewed last, when all of them have changed.
        Party.ChangeAssetOfPlayer();
        Party.ChangeAssetOfPartyPuppet(setDummy);
        Companion.ChangeAsset();
        Party.ChangeConditionCollisionEntity();
    }

    public void ChangePlayableCharacter(int corpsId)
    {
        // Stored first, so that whatever reads the save while the looks change finds the new
        // character.
        SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId = corpsId;
        ChangeAssetPartyCharacter(true);
    }

    public void AddConditionToPartyCharacter(int characterId, int conditionId)
    {
        // A number that the master data does not know is passed over in silence.
        if (MasterManager.GetData<Condition>(conditionId) != null)
            new OwnedCharacterClient().AddCondition(characterId, conditionId);
    }

    public void AddHpToPartyCharacter(int characterId, int addValue) => new OwnedCharacterClient().AddHp(characterId, addValue);

    /// <summary>
    /// With allowZero the caller decides whether the loss may take the last point.
    /// </summary>
    public void SubtractionHpToPartyCharacter(int characterId, int subtractValue, bool allowZero) =>
        new OwnedCharacterClient().SubtractionHp(characterId, subtractValue, allowZero);

    public void JoinCompanionEntity(int fieldCharacterAssetId, int scriptId) => Companion.Join(fieldCharacterAssetId, scriptId);

    public void LeaveCompanionEntity() => Companion.Leave(this);

    public void ReflectCompanionPuppetEntityAsset(bool affectedCondition) => Companion.ReflectPuppetAsset(affectedCondition);

    /// <summary>
    /// Asks the saved companion and not the figure on the map; without a saved one the answer is
    /// false.
    /// </summary>
    public bool EqualCompanionCondition(ConditionType conditionType) =>
        SaveMapManager.Instance.CompanionEntity?.ConditionTypeList.Contains((int)conditionType) == true;

    public bool IsMovingCompanion => Companion.IsStillComing();

    /// <summary>
    /// If nobody has set the action, the call does nothing and moveFinishedCallback is not called
    /// from here.
    /// </summary>
    public void StartWaitMoveCompanion(System.Action? moveFinishedCallback) => StartWaitMoveCompanionAction?.Invoke(moveFinishedCallback);

    // Steps.
    public bool IsCanPlayerOperation() => Steps.IsCanPlayerOperation();

    /// <summary>
    /// There is room for one callback: a new one takes the place of the last, and null removes it.
    /// </summary>
    public void SetPlayerTouchRouteMoveTakeAction(System.Action? callbackAction) => Steps.TouchRouteMoveTakeAction = callbackAction;

    public void SetDelayInvokeRequestTimerEventCallback(Action<bool>? requestTimerEvent) => Steps.DelayedTimerEvent = requestTimerEvent;

    public void DamageFloorExcute(FieldEntity entity, int cellX, int cellY) => Steps.DamageFloorExcute(entity, cellX, cellY);

    public ITelepoCacheAccessor GetTelepoCasheAccessor() => Steps.TelepoCache;

    public int GetEncountEffectIdFromCurrentMap() => Encounters.EffectId;

    /// <summary>
    /// Null without a player, and also when the encounter search finds nothing under him.
    /// </summary>
    public FootInformation? GetCurrentFootInformation(bool useNonEncountObject) =>
        Party.Player is { } player ? Encounters.GetEncountInfo(player, useNonEncountObject)?.FootInfo : null;

    public void EncountShuffle() => Encounters.Lottery.Shuffle();

    /// <summary>Only a way that was chosen by touch goes on by itself.</summary>
    public void DeactivateAction() => TouchRoute?.StopPlayerMovement(true);

    // Vehicles.
    public TransportationInfo? GetTransportation(int id) => Vehicles.Fleet.GetTransportation(id);

    public TransportationInfo? GetCurrentTransportation() => Vehicles.Current;

    /// <summary>
    /// Two places know of a start or landing, the flight and the player's own figure. Either one is
    /// enough.
    /// </summary>
    public bool IsDuringTakeoffAndLanding => Flight.IsDuringTakeoffAndLanding || Party.Player is { IsDuringTakeoffAndLanding: true };

    public void ChangeTransportation(int transportationId, bool changeCollisionEnable, bool isBackground, ViewType viewType) =>
        Vehicles.Change(transportationId, changeCollisionEnable, isBackground, viewType);

    public void ChangeTransportationStayMap(int mapId) => Vehicles.ChangeTransportationStayMap(mapId);

    public void TransportationEnabled(
        int transportationId,
        bool enable,
        int stayMapId,
        Vector2? mapPos,
        Layer? layer,
        int? direction,
        bool isScript
    ) => Vehicles.TransportationEnabled(transportationId, enable, stayMapId, mapPos, layer, direction);

    public void SwitchActiveToAllExistingTransportation(bool active) => Vehicles.Fleet.SwitchActiveToAllExistingTransportation(active);

    public void SetPositionToTransportation(int destTransportationId, bool callScript) =>
        Vehicles.SetPositionToTransportation(destTransportationId, callScript);

    public void SwitchTransparentBody(FieldEntity targetEntity) => Vehicles.SwitchTransparentBody(targetEntity);

    // The view.
    public Vector2 MapScrollOffset => View.MapScrollOffset;

    public bool EqualViewType(ViewType viewType) => viewType == View.MapViewType;

    public void ChangeCameraTarget(int? entityId = null)
    {
        // Only a missing number means the player. A given 0 goes through GetFieldEntity and so
        // follows the scroll dummy. If nobody is found, the camera keeps its present target and a
        // warning is logged.
        if ((entityId is { } id ? GetFieldEntity(id) : Party.Player) is { } target)
            View.ChangeCameraTarget(target);
        else
            Log.Warn($"The camera cannot follow {entityId}: nobody has this number");
    }

    /// <summary>
    /// Without a target to follow the offset is dropped, not kept for the next one.
    /// </summary>
    public void SetCameraOffset(float x, float y) => View.Following?.SetOffsetPosition(x, y);

    public void SetMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null) =>
        View.SetMapScrollOffset(offset, takeScrollSec, easing);

    /// <summary>
    /// Reckons from the offset that the view reports now: (2, 0) with (1, 1) added scrolls to (3,
    /// 1).
    /// </summary>
    public void AddMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null) =>
        View.SetMapScrollOffset(View.MapScrollOffset + offset, takeScrollSec, easing);

    /// <summary>
    /// Back to no offset in 0 seconds, so without a scroll that can be seen.
    /// </summary>
    public void ClearMapScrollOffset() => View.SetMapScrollOffset(default, 0);

    public bool IsTouchPlayerEntity(Vector2 screenPos) => View.IsTouchPlayerEntity(screenPos);

    public Vector3 GetTouchedPlace(Vector2 screenPos) => FieldView.GetTouchedPlace(screenPos);

    public void OnChangeRTScale(RenderTarget texture, float scale) => View.OnChangeRTScale(texture, scale);

    public void ApplyMainViewCustomPropertiesToEntity(FieldEntity e) => View.ApplyMainViewCustomPropertiesToEntity(e);

    public void AttachTransparentTexture(FieldEntity e) => FieldView.AttachTransparentTexture(e);

    /// <summary>
    /// With targetVisibility the visuals of the player and of the first puppet are handed over,
    /// otherwise an empty list. Either entry can be null when that figure is absent.
    /// </summary>
    public Texture? CreateScreenShot(float scale, bool targetVisibility, ScreenShotOverrideChangeSize? overrideCallback = null) =>
        FieldPictures.Take(
            scale,
            targetVisibility ? [Party.Player?.VisualParent, GetPlayerPuppetEntity()?.VisualParent] : [],
            overrideCallback
        );

    public void SetMapLayerEnabled(int layerNum, bool enabled)
    {
        // The minimap is drawn by a renderer of its own that View.Change does not stand for, so it
        // is told separately or it would go on showing the old layers.
        View.Change(r => r.SetLayerEnable(layerNum, enabled));
        Minimap.Renderer?.SetLayerEnable(layerNum, enabled);
    }

    public IEnumerable<PropertyMinimapIcon> MinimapIcons => Ground.Map?.GetAllEntityPropertyList<PropertyMinimapIcon>() ?? [];

    public void SwitchMinimapIconLayerEnable(int layerNum, bool enabled)
    {
        // Only icons of this layer change; those of other layers keep their state.
        foreach (var icon in MinimapIcons)
            if (icon.MyLayer == layerNum)
                icon.Enable = enabled;
        // The signs of the HUD are searched again after the loop, when every icon has its new
        // state. Before it they would be found as they were.
        MapUIManager.Instance.Hud?.FindSignsAgain();
    }

    /// <summary>
    /// Goes through View.Change, like the other scenery and mask calls, and not to one renderer, so
    /// that the views do not drift apart.
    /// </summary>
    public void ShowScenery(int id, SceneryId sceneryId, float fadeInSec) => View.Change(r => r.ShowScenery(id, sceneryId, fadeInSec));

    public void HideScenery(int id, SceneryId sceneryId, float fadeOutSec) => View.Change(r => r.HideScenery(id, sceneryId, fadeOutSec));

    public void ScalingAlphaMask(int id, float scale, float scalingSec, Easing.Fuction? easing = null) =>
        View.Change(r => r.ScalingAlphaMask(id, scale, scalingSec, easing));

    public void ScalingAlphaMask(int id, float startScale, float endScale, float scalingSec, Easing.Fuction? easing = null) =>
        View.Change(r => r.ScalingAlphaMask(id, startScale, endScale, scalingSec, easing));

    // How it looks.
    public IBackdropColor GetBackdropColor() => Looks.Backdrop;

    public FilterEntityBase GetFilterEntity(Category category, int id) => Looks.GetFilterEntity(category, id);

    /// <summary>
    /// The ocean effect is passed on as its plain number, so both overloads end in the same method;
    /// only the other one can pass null.
    /// </summary>
    public void StartShaderEffect(string shader, WorldmapFarBgOcean.OceanEffectID id, Dictionary<string, KeyFrame[]> keys) =>
        Looks.StartShaderEffect(shader, (int)id, keys);

    public void StartShaderEffect(string shader, int? id, Dictionary<string, KeyFrame[]> keys) => Looks.StartShaderEffect(shader, id, keys);

    /// <summary>
    /// Starting goes through Looks, but whether an effect runs is asked of the view.
    /// </summary>
    public bool ShaderEffectIsActive(string shader, WorldmapFarBgOcean.OceanEffectID id) => View.ShaderEffectIsActive(shader, (int)id);

    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, Color> paramList) =>
        Looks.SetFarBgCustomShaderParams(shader, paramList);

    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, float> paramList) =>
        Looks.SetFarBgCustomShaderParams(shader, paramList);

    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, float> paramList, List<Layer> layerList) =>
        Looks.SetTileLayerCustomShaderParams(shader, paramList, layerList);

    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, Color> paramList, List<Layer> layerList) =>
        Looks.SetTileLayerCustomShaderParams(shader, paramList, layerList);

    public void SetTileLayerCustomShaderKeyword(string shader, string keyword, bool value, bool map, bool entity, List<Layer> layers) =>
        Looks.SetTileLayerCustomShaderKeyword(shader, keyword, value, map, entity, layers);

    /// <summary>
    /// Whether the map is seen as Bird is read at the moment of the call. The filter is told then
    /// and does not hear from here of a later change of view.
    /// </summary>
    public void PlayScreenEffect(ScreenEffectSetting setting) =>
        Looks.Filters.UseScreenEffectFilter(setting, View.MapViewType == ViewType.Bird);

    public void SetScreenEffectParameter(string propertyName, object value) =>
        Looks.Filters.SetScreenEffectParameter(propertyName, value, View.MapViewType == ViewType.Bird);

    public void StopScreenEffect() => Looks.Filters.StopScreenEffect();

    /// <summary>
    /// The value of propertyName goes from startValue to endValue in requiredSec. As with the other
    /// effect calls, the view type at the time of the call is passed along.
    /// </summary>
    public void AddScreenEffectTask(
        string propertyName,
        float startValue,
        float endValue,
        float requiredSec,
        Easing.Fuction? easing = null
    ) => Looks.Filters.AddScreenEffectTask(propertyName, startValue, endValue, requiredSec, View.MapViewType == ViewType.Bird, easing);

    // Everything around it.
    public string? GetScriptData(string name) => mapManager.GetScriptData(name);

    public int GetEnvorimentSeId() => Music.SurroundingsId;

    public void SetGpsId(int gpsId) => UI.MapUIManager.SetGpsId(gpsId);

    /// <summary>
    /// Nothing opens as long as nobody has set the delegate.
    /// </summary>
    public void ShowGpsMenu() => DelegateShowGpsMenu?.Invoke(true, false);

    public void ShowMapTitle(string area, string map) => ShowMapTitleAction?.Invoke(area, map);

    /// <summary>
    /// The countdown lives in one shared instance, the same that FieldArrival fills from a save.
    /// Setting one here therefore also concerns a countdown brought back on arrival.
    /// </summary>
    public void SetTimer(float requiredSec, List<State> updateStates, string[] lotScripts, bool isDisplayUI) =>
        TimerInstanceManager.Instance.SetGrobalTimer(requiredSec, updateStates, lotScripts, isDisplayUI);

    public void ResetTimer() => TimerInstanceManager.Instance.ResetGrobalTimer();

    public void RemoveTimer() => TimerInstanceManager.Instance.RemoveGrobalTimer();
}
