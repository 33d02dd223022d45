/*
 * Shows messages on the field, and the shop and the naming screen that may have a message before
 * and after them. The public methods change the state at once where needed, collect the rest as a
 * list of tasks and hand it to RequestInOrder, which runs them one after another as a single task
 * of the scene. EventTalkTask is the step that shows one message and waits for it. A row begun
 * here ends with a change of state, so that the field does not stay in Message or Shop.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// Talk, and what begins and ends with talk.
partial class EventProcedure
{
    void Change(State state) => sceneHandle?.ChangeState(state);

    /// <summary>
    /// Makes a step out of a plain action. A task from a bool function is over when it gives true,
    /// so this one is done after one call, while a condition such as !shop.InShopping is asked
    /// again until it holds.
    /// </summary>
    static bool Done(Action deed)
    {
        deed();
        return true;
    }

    TaskBase ChangeTask(State state) => TaskManager.CreateTask(() => Done(() => Change(state)));

    void RequestInOrder(params ReadOnlySpan<ITask> steps)
    {
        if (sceneHandle != null)
            RequestInOrder(sceneHandle, steps);
    }

    /// <summary>
    /// Gives back the task of the whole row, so that a caller such as the chest can wait for its
    /// end.
    /// </summary>
    internal static ITask RequestInOrder(ISceneParentAccessor scene, params ReadOnlySpan<ITask> steps)
    {
        var machine = new TaskMachine(TaskRunType.Sequential);
        machine.AddTasks(steps);
        var task = TaskManager.CreateTask(machine);
        scene.RequestTask(task);
        return task;
    }

    public void EventTalk(string messageId, Vector3 worldPos, int changeCharacterStatusId)
    {
        Change(State.Message);
        ITask talk = TaskManager.CreateTask(EventTalkTask(messageId, worldPos, true)),
            end = ChangeTask(State.Player);
        if (changeCharacterStatusId == PropertyTalk.DefaultChangeCharacterStatusId)
            RequestInOrder(talk, end);
        else
            RequestInOrder(
                TaskManager.CreateTask(() => StandIn(changeCharacterStatusId, true)),
                talk,
                TaskManager.CreateTask(() => StandIn(changeCharacterStatusId, false)),
                end
            );
    }

    /// <summary>A member of the party steps forward in place of the player's figure, or back again. One who is not there does not.</summary>
    bool StandIn(int characterStatusId, bool isForward)
    {
        // Gives true even when there is no member or player, or the row would stop here and never
        // come back to Player.
        if (
            entityAccessor?.GetPartyEntitySearchCharacterStatusId(characterStatusId) is not { } member
            || entityAccessor.GetPlayerEntity() is not { } player
        )
            return true;
        if (isForward)
        {
            member.OverwriteEntityPosition(player);
            member.Node.Layer = player.Node.Layer;
            member.Show(0);
            member.CueAnimation(player.GetCurrentAnimKey(), -1);
            player.Hide(0);
        }
        else
        {
            player.Show(0);
            member.Hide(0);
        }
        return true;
    }

    public IEnumerator<Tick> EventTalkTask(string messageId, Vector3 worldPos, bool isClose)
    {
        // A missing or empty text ends this step without a window, and the row goes on with the
        // next one.
        if (MessageManager.Instance?.GetMessage(messageId) is not { Length: > 0 })
        {
            Log.Warn($"Nobody speaks an empty window: there is no text '{messageId}'");
            yield break;
        }
        // The window goes to the side away from the speaker: under a high one, above any other.
        MessageWindowClient.Instance.Play(
            messageId,
            WindowType.Field,
            IsHigh(worldPos) ? WindowAnchor.Under : WindowAnchor.Upper,
            true,
            SpeakerAnchor.Left,
            false
        );
        yield return Tick.Next;
        while (MessageWindowClient.Instance.IsPlaying())
            yield return Tick.Next;
        // Left open, the window stays for the next message in the row, so the last message has to
        // close it.
        if (isClose)
            MessageWindowClient.Instance.Stop();
        yield return Tick.Next;
    }

    /// <summary>The window hides no head in the upper third of the screen.</summary>
    static bool IsHigh(Vector3 worldPos) =>
        CommonCamera.Instance?.CameraFieldMain is { } camera
        && camera.ToScreen(worldPos + new Vector3(0, kHeadHeight, 0)).Y >= camera.Size.Height * 2 / 3;

    /// <summary>
    /// Added to the place so that the head is measured and not the feet. Y grows upwards here: with
    /// a camera 720 high the limit is 480, so a head at 500 puts the window under. Without a camera
    /// the window is above.
    /// </summary>
    const float kHeadHeight = 24;

    public void EventShowShop(int groupId, string startMessageId, string closeMessageId, Vector3 worldPos, State nextState)
    {
        var (steps, menu, shop) = (new List<ITask>(), MenuManager.Instance, ShopUIManager.Instance);
        Visit(steps, startMessageId, worldPos, State.Shop);
        // The order matters: the shop is opened after the HUD has faded out and closed after the
        // menu has faded out. The wait on InShopping has to follow Open, or it could be over
        // before the shop begins.
        steps.AddRange([
            TaskManager.CreateTask(() => Done(shop.Enter)),
            TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutHud)),
            TaskManager.CreateTask(() => Done(() => shop.Open(groupId))),
            TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInMenu)),
            TaskManager.CreateTask(menu.SetupMenuBackground(MenuManager.DisableFieldMapMode.kBoth)),
            TaskManager.CreateTask(() => !shop.InShopping),
            TaskManager.CreateTask(menu.DestroyMenuBackground()),
            TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutMenu)),
            TaskManager.CreateTask(() => Done(shop.Close)),
            TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInHud)),
        ]);
        AddLastWords(steps, closeMessageId, worldPos);
        // The scene that led into the shop may have broken off meanwhile.
        steps.Add(
            TaskManager.CreateTask(() =>
                Done(() => Change(nextState == State.Event && Integrator.Instance is not { working: true } ? State.Player : nextState))
            )
        );
        RequestInOrder([.. steps]);
    }

    /// <summary>
    /// The place is never used, as there is no message to show.
    /// </summary>
    public void ShowShopInScript(int groupId) => EventShowShop(groupId, "", "", default, State.Event);

    public void EventShowChangeName(string startMessageId, string closeMessageId, Vector3 worldPos)
    {
        var (steps, names) = (new List<ITask>(), ChangeNameUIManager.Instance);
        Visit(steps, startMessageId, worldPos, State.ChangeName);
        steps.AddRange([TaskManager.CreateTask(() => Done(names.Open)), TaskManager.CreateTask(() => !names.IsOpen)]);
        AddLastWords(steps, closeMessageId, worldPos);
        steps.Add(ChangeTask(State.Player));
        RequestInOrder([.. steps]);
    }

    /// <summary>First somebody may say something.</summary>
    void Visit(List<ITask> steps, string message, Vector3 worldPos, State state)
    {
        // With a message the state is Message now and the wanted one follows as a step after the
        // talk; without one the wanted state comes at once and no step is added.
        Change(message != "" ? State.Message : state);
        if (message != "")
            steps.AddRange([TaskManager.CreateTask(EventTalkTask(message, worldPos, true)), ChangeTask(state)]);
    }

    void AddLastWords(List<ITask> steps, string message, Vector3 worldPos)
    {
        // Leaves the state at Message, so the caller has to add the final change of state after
        // this.
        if (message != "")
            steps.AddRange([ChangeTask(State.Message), TaskManager.CreateTask(EventTalkTask(message, worldPos, true))]);
    }
}
