using System.Fade;
using Engine;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Scene;

/// <summary>The field. There is no map yet: the player reads so and goes back to the title.</summary>
public sealed partial class FieldMap : MainGamePart
{
    public override void StateInit(State state)
    {
        if (state != State.ChangeMap) return;
        Log.Info("The field: not there yet");
        Game?.FieldReady = true;
        Game?.RequestTask(Management.TaskManager.CreateTask(() =>
        {
            Game?.ChangeState(State.Player);
            return true;
        }));
    }

    public override void StateUpdate(State state)
    {
        if (state != State.Player || Game is not { SubScenesReady: true } game || !FadeManager.Instance!.IsFadeFinish()) return;
        if (Input.FirstDown == Key.None && Input.Value(PadAction.Enter) == 0 && Input.Value(PadAction.Cancel) == 0) return;
        FadeManager.Instance.FadeOut(.5f);
        game.ChangeState(State.GotoTitle);
    }
}
