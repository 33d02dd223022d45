using System.Numerics;
using Common;
using Engine;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>The map that is played on, for scripts, events and everybody who moves on it. A cell counts from the upper left corner; its third number is the floor, from 0.</summary>
public partial interface IMapAccessor : IScriptSource
{
    // Cells and places.
    /// <summary>In which directions one may leave each cell now, floor by floor.</summary>
    List<int[,]> GetCurrentMappingData();

    /// <summary>The cells of a floor, counted from the lowest, that hurt whoever steps on them.</summary>
    IEnumerable<(int X, int Y)> BadGround(int floor);
    Vector3 ConvertCellPositionToWorldPosition(Vector3 cellPos);
    Vector3 ConvertWorldPositionToCellPosition(Vector3 worldPos);

    /// <summary>Where a place is drawn: beyond the edge of a map without end, others are nearer.</summary>
    Vector3 ConvertWorldToVisualPosition(Vector3 targetWorldPos);

    /// <summary>Only the right and the lower edge are looked at.</summary>
    bool CheckCellAreaForMap(Vector3 cellPos);
    int GetCollisionLayerWidth();
    int GetCollisionLayerHeight();

    /// <summary>The cells of the view, or of the map where that is smaller.</summary>
    int GetMapHorizontalCellLength();
    int GetMapVerticalCellLength();

    /// <summary>What goes on at its other side: left edge, upper edge and size. A direction that ends has no size.</summary>
    Area GetMapArea();

    /// <summary>The kind of ground; 0 where the map has none.</summary>
    int GetCellAttribute(Vector2 cellPosition);

    /// <summary>What the player stands on; with the question set, nothing where monsters keep away.</summary>
    FootInformation? GetCurrentFootInformation(bool useNonEncountObject);

    /// <summary>People keep out of hidden ways.</summary>
    bool IsPlaceHiddenPassage(Vector3 worldPos);

    /// <summary>From cells of the file to those of the part that is played on.</summary>
    void ConversionMapRangeCell(ref int cellX, ref int cellY);

    /// <summary>The same place on the floor to which stairs lead there.</summary>
    Vector3 GetOnChangeLayerPosition(Vector3 destPosition);

    // What is there.
    bool CheckCurrentWorldMap();
    void SetEventEntityGroup(string eventGroup);
    List<T> GetPropertyEntityList<T>()
        where T : PropertyEntity;

    /// <summary>Where one arrives by this entry; null if there is none.</summary>
    Vector3? PlaceOfEntry(int entry);
    void SetMapColliderEnabled(bool enabled);
    void SetMapLayerEnabled(int layerNum, bool enabled);

    /// <summary>What the large map of this place marks.</summary>
    IEnumerable<PropertyMinimapIcon> MinimapIcons { get; }
    void SwitchMinimapIconLayerEnable(int layerNum, bool enabled);

    /// <summary>Whether somebody stands on a trigger that runs a script, and on which.</summary>
    bool IsDuplicateEntityOnTrigger(FieldEntity? confirmDuplicateEntity, out int scriptId);
    int GetEncountEffectIdFromCurrentMap();

    /// <summary>A fight has begun: the steps to the next one are counted anew.</summary>
    void EncountShuffle();
    int GetEnvorimentSeId();
    ITelepoCacheAccessor GetTelepoCasheAccessor();

    // The view.
    void SetCameraOffset(float x, float y);

    /// <summary>Follows an entity; without a number the player.</summary>
    void ChangeCameraTarget(int? entityId = null);
    Vector2 MapScrollOffset { get; }
    void AddMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null);
    void SetMapScrollOffset(Vector2 offset, float takeScrollSec, Easing.Fuction? easing = null);
    void ClearMapScrollOffset();
    bool EqualViewType(ViewType viewType);
    bool IsTouchPlayerEntity(Vector2 screenPos);

    /// <summary>The place on the map that is seen at a pixel of the window.</summary>
    Vector3 GetTouchedPlace(Vector2 screenPos);

    /// <summary>The field's picture shows more or less of the map from now on: the tiles follow.</summary>
    void OnChangeRTScale(RenderTarget texture, float scale);

    // The party.
    /// <summary>Everybody looks as party, jobs and conditions are now.</summary>
    void ChangeAssetPartyCharacter(bool setDummy);
    void ChangePlayableCharacter(int corpsId);
    bool EqualCompanionCondition(ConditionType conditionType);
    void StartWaitMoveCompanion(System.Action? moveFinishedCallback);
    bool IsMovingCompanion { get; }

    /// <summary>A way that was chosen by touch ends.</summary>
    void DeactivateAction();
    void SwitchDrawEnabledLockInteractiveTarget(bool drawEnable);

    /// <summary>Opens the map of the world for a script.</summary>
    void ShowGpsMenu();

    /// <summary>Message keys of an area and a place in it, one of them may be empty.</summary>
    void ShowMapTitle(string area, string map);

    // Scripts and countdowns.
    void OnScriptFinished(bool scriptEndNormally, EndCondition endCondition);
    void SetTimer(float requiredSec, List<State> updateStates, string[] lotScripts, bool isDisplayUI);
    void ResetTimer();
    void RemoveTimer();

    /// <summary>Called at the end of the present step; told whether the player may go on.</summary>
    void SetDelayInvokeRequestTimerEventCallback(Action<bool>? requestTimerEvent);
}
