using System.Input;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// One frame of the field: keys, steps, picture.
partial class FieldMap
{
    /// <summary>While the player walks: who steers his figure hears the keys, everybody walks on, and is drawn where he is by then.</summary>
    void UpdatePlayerStatePlay()
    {
        var field = fieldController!;
        if (IsGameUiOperable())
        {
            SaveSlotManager.EndScene();
            if (hasWon) // a scene may come between
                AutoSave();
        }
        inputDevice.SetActive(!eventProcedure!.IsRunningAction);
        inputDevice.ObserveInput(); // a held direction: FieldPlayerKeyController.OnDirection
        TimerInstanceManager.Instance.UpdateTimer(State.Player);
        MoveEntities(field);
        if (Game!.CurrentState() == State.Player)
            field.UpdateObserver();
        Show(field);
        helpTimerObserver?.Obserse();
        if (!IsGameUiOperable())
            return;
        ReadCommands();
        if (InputListener.WantsToLeave)
            QuitQuestion.Instance?.Open(null);
        if (QuitQuestion.Instance is { IsOpen: true })
            playerStateMachine.Change(PlayerState.GameEndPopup);
    }

    /// <summary>While nobody steers.</summary>
    static void FieldStep(FieldController field)
    {
        MoveEntities(field);
        Show(field);
    }

    /// <summary>Each begins its next step, or goes on with the present one (<see cref="Entity.Field.FieldEntity.UpdateEntity"/>).</summary>
    static void MoveEntities(FieldController field)
    {
        field.UpdateNonPlayerController();
        EntityManager.Instance.UpdateEntities();
        field.LateUpdateNonPlayerController();
    }

    static void Show(FieldController field)
    {
        var view = field.View;
        field.Looks.Backdrop.Update();
        field.Flight.Update();

        // The camera follows the player's figure and slides the ground along below it. Then all figures come before it.
        view.UpdateMapScrollOffset();
        view.Following?.UpdateController(new(view.MapScrollOffset, 0));
        field.Steps.Update();
        field.Placement.UpdateVisualInstancePosition(); // brings them there

        if (field.Party.Player is { } player && view.MapViewType == ViewType.Normal)
        {
            field.Vehicles.Fleet.MakeWayFor(player);
            field.Vehicles.Fleet.Float(field.Ground, player);
        }
        field.Flight.UpdateVisuals();
        field.Minimap.Update();
        field.UpdateFieldEventAction();
    }
}
