using Engine;
using Vorn.Camera;
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>A part of the main game that holds screens. No camera sees them until every part is set up.</summary>
public abstract partial class MainGamePart : SubSceneBase, ISceneStateProcess<State>
{
    protected MainGame? Game => GetParentScene<MainGame>();
    protected virtual ReadOnlySpan<Canvas?> Canvases => new Canvas?[] { uiCanvas };

    public override void CreateInstance()
    {
        foreach (var canvas in Canvases)
            canvas?.Camera = CommonCamera.Instance!.CameraUI;
        SetLayer(Layer.SettingUp);
        Game?.RequestTask(TaskManager.CreateTask(InitComplete()));
    }

    /// <summary>Makes the screens, step by step.</summary>
    protected virtual IEnumerator<Tick>? SetUp() => null;

    /// <summary>The same outside the main game.</summary>
    internal IEnumerator<Tick>? Prepare() => SetUp();

    IEnumerator<Tick> InitComplete()
    {
        for (var steps = SetUp(); steps?.MoveNext() == true; )
            yield return Tick.Next;
        Game?.InitCompleted(SceneName);
        while (Game is { SubScenesReady: false })
            yield return Tick.Next;
        SetLayer(Layer.UI);
        Ready();
    }

    /// <summary>Everything is set up, and its screens can be seen.</summary>
    protected virtual void Ready() { }

    void SetLayer(Layer layer)
    {
        foreach (var canvas in Canvases)
            canvas?.Node.Layer = layer;
    }

    public virtual void StateInit(State state) { }

    public virtual void StateUpdate(State state) { }

    public virtual void StateExit(State state) { }
}
