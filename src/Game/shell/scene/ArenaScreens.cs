using Engine;
using Vorn.Camera;
using Vorn.Management;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>A part of the bestiary's arena that holds screens. They are seen in fights alone.</summary>
public abstract partial class ArenaScreens : SubSceneBase, ISceneStateProcess<State>
{
    /// <summary>All screens are made.</summary>
    public bool IsReady { get; private set; }

    public override void CreateInstance()
    {
        uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
        Run(SetUp());
    }

    IEnumerator<Wait> SetUp()
    {
        for (var steps = CreateScreens(); steps.MoveNext(); )
            yield return Wait.Frame;
        IsReady = true;
    }

    /// <summary>Step by step.</summary>
    protected abstract IEnumerator<Tick> CreateScreens();

    public virtual void StateInit(State state) => uiCanvas?.Node.Layer = Layer.UI;

    public virtual void StateUpdate(State state) { }

    public virtual void StateExit(State state) => uiCanvas?.Node.Layer = Layer.SettingUp;
}
