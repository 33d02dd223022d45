/*
 * Runs a mini game as one state of the main game, if the title supplies a factory and a loader for
 * it. SetUp builds the puzzle and then the game, and keeps their controllers. The state methods
 * show, update and close the game only for State.MiniGame, and the game leaves through the
 * callback it got at Initialize.
 */
using Engine;
using Serial;
using Serial.Brul.MiniGame;
using Vorn.Camera;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>A game within the game, in titles that have one.</summary>
public sealed partial class MiniGame : MainGamePart
{
    /// <summary>What the title's own template is driven by.</summary>
    public interface IMiniGameController
    {
        void Initialize(BaseMiniGamePuzzleController? controller, Action callBack);
        void Show();
        void Close();
        void UpdateController();
    }

    /// <summary>
    /// Stays null in a title without a mini game, so each call on it is conditional.
    /// </summary>
    IMiniGameController? controller;

    partial BaseMiniGamePuzzleController? puzzle { get; set; }
    partial Node? filterParent { get; set; }
    partial Node? parentObject { get; set; }
    partial Node? puzzleParent { get; set; }

    protected override IEnumerator<Tick>? SetUp()
    {
        filterParent?.Active = false;
        var title = ProviderManager.Instance;
        // Ending early still counts as a finished set-up: the base class reports this part as
        // complete, and loading goes on.
        if (title.MiniGameFactory is not { } factory || title.MiniGameResourceLoader is not { } loader)
            yield break;
        // The puzzle has to be made first, because TakeGame passes it to Initialize.
        for (
            var steps = factory.CreateTemplate(loader.GetGroupName(1), loader.PuzzleBaseTemplate, puzzleParent ?? Node, TakePuzzle);
            steps.MoveNext();

        )
            yield return Tick.Next;
        for (
            var steps = factory.CreateTemplate(loader.GetGroupName(0), loader.MiniGameTemplate, parentObject ?? Node, TakeGame);
            steps.MoveNext();

        )
            yield return Tick.Next;
    }

    void TakePuzzle(Node made) => puzzle = made.Get<BaseMiniGamePuzzleController>();

    void TakeGame(Node made)
    {
        controller = made.Get<IMiniGameController>();
        controller?.Initialize(puzzle, onExitMiniGame);
    }

    public override void StateInit(State state)
    {
        if (state != State.MiniGame)
            return;
        Show(true);
        controller?.Show();
    }

    public override void StateUpdate(State state)
    {
        if (state == State.MiniGame)
            controller?.UpdateController();
    }

    public override void StateExit(State state)
    {
        if (state != State.MiniGame)
            return;
        Show(false);
        controller?.Close();
    }

    /// <summary>The field is dark behind it.</summary>
    void Show(bool isShown)
    {
        // Clear takes the black filter off again, so each Show(true) needs its Show(false).
        PostProcessLite.SetMainGameFilterColor(isShown ? Color.Black : Color.Clear);
        CommonCamera.Instance!.CameraMiniGame.Node.Active = isShown;
        filterParent?.Active = isShown;
    }

    void onExitMiniGame()
    {
        AudioManager.Bind(audio =>
        {
            audio.Stop(BgmChannel.Secondary);
            audio.Resume(BgmChannel.Primary, .5f);
        });
        // Only the state is changed here. Hiding the screen and closing the controller belong to
        // StateExit.
        Game?.ChangeState(State.Player);
    }

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        // The loader is held by ProviderManager, not by this part, and is destroyed after the base
        // class has cleaned up.
        ProviderManager.Instance.MiniGameResourceLoader?.Destroy();
    }
}

/// <summary>The world as a part of its own, in titles that have one.</summary>
public sealed partial class WorldMap : MainGamePart;
