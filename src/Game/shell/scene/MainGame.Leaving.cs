using Engine;
using Vorn.InGame.Effects;
using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// What happens when the program ends around the game.
partial class MainGame
{
    /// <summary>Whoever could not be asked goes on where he was. His own bookmark stays.</summary>
    protected override void OnQuit()
    {
        if (!Window.IsStopped)
            return;
        if (SaveSlotManager.IsWithinScene)
            SaveSlotManager.Instance.LeaveScene();
        else if (CanBeLeft)
            SaveSlotManager.Instance.Save(SaveSlotManager.AutoSlotId).Forget();
    }

    /// <summary>In the middle of a scene half of its flags would be set. Who leaves a fight, or the way into one, has not had it.</summary>
    bool CanBeLeft =>
        SubScenesReady
        && CurrentState() is not (State.Init or State.ChangeMap or State.FieldReady or State.Transport or State.GotoTitle)
        && (CurrentState() != State.Event || IsFightComing)
        && Integrator.Instance is { ExistsReserveScript: false } scripts
        && !(scripts.working && scripts.isFieldScript); // a fight has one of its own

    static bool IsFightComing => EncountEffectManager.Instance?.IsFinishedAnimation() == false;
}
