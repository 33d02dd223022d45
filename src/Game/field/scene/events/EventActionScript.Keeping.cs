using System.Numerics;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

// The game as it is before a scene, for whoever can't see its end.
partial class EventActionScript
{
    /// <summary>What was used in the menu is paid for already, so its script is no place to go on from.</summary>
    public bool IsFromMenu { get; set; }

    /// <summary>
    /// A booked script goes on on the next map with what had begun before; after a fight it begins anew. The first map is where a saved
    /// game or a new one begins, and there is nothing to keep.
    /// </summary>
    void KeepGame(bool isBooked)
    {
        var (saves, booked) = (SaveSlotManager.Instance, Integrator.Instance?.ReservedScript);
        bool isArriving = sceneHandle.CurrentState() == State.ChangeMap;
        if (IsFromMenu || Integrator.Instance is not { working: false })
            return;
        if (isBooked)
        {
            if (!isArriving && booked is { Length: > 0 })
                saves.BeginScene(booked);
        }
        else if (isArriving ? eventHandle.GetLoadMapData() is not null : !SaveSlotManager.IsWithinScene)
            BeforeLastStep(() => saves.BeginScene());
    }

    /// <summary>What lies under the player's feet happens only to who steps on it, so he is kept beside it.</summary>
    void BeforeLastStep(Action keep)
    {
        if (
            Integrator.Instance?.entityAccessor?.GetPlayerEntity() is not { } player
            || !FieldMapProvisionInformation.Instance.IsExistEventTypeAtFoot(MapConstants.ObjectType.Event)
        )
        {
            keep();
            return;
        }
        var (place, way) = (player.Node.WorldPlace, player.GetNormalizedDirectionVector());
        var cell = mapHandle.ConvertWorldPositionToCellPosition(place) - new Vector3(way.X, -way.Y, 0);
        player.Node.WorldPlace = mapHandle.ConvertCellPositionToWorldPosition(cell) with { Z = place.Z };
        keep();
        player.Node.WorldPlace = place;
    }
}
