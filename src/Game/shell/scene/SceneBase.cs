using Engine;
using Vorn.Management;

namespace Vorn.Scene;

/// <summary>The component that stands for a whole scene. The scene managers, not the engine, create and destroy it.</summary>
public abstract partial class SceneBase : Component
{
    protected partial Canvas? uiCanvas { get; set; }

    public string SceneName { get; set; } = "";
    public Canvas? UiCanvas => uiCanvas;

    public abstract void CreateInstance();

    public virtual void DestroyInstance() => uiCanvas = null;

    public abstract Arguments? GetArguments();
}

/// <summary>One of the scenes of which a single one is current: splash, title, main game and the extras.</summary>
public abstract partial class MainSceneBase : SceneBase
{
    protected TaskMachine? residentMultiTask;
    protected Arguments? arguments;

    public override Arguments? GetArguments() => arguments;

    public void SetArguments(Arguments? value) => arguments = value;
}

/// <summary>A part of a main scene. It is hidden by moving it aside; its objects stay awake.</summary>
public abstract partial class SubSceneBase : SceneBase
{
    const float Aside = 10000;

    [MayBeEmpty]
    readonly LiveList<Node> rootObjects = new();
    partial MainSceneBase? parentScene { get; set; }

    public void Setup(string sceneName, MainSceneBase? parent) => (SceneName, parentScene) = (sceneName, parent);

    public T? GetParentScene<T>()
        where T : class => parentScene as T;

    public override Arguments? GetArguments() => parentScene?.GetArguments();

    public virtual bool IsPlayable() => true;

    public virtual void SetEnable(bool isEnable)
    {
        foreach (var node in rootObjects)
            Move(node, isEnable);
        if (rootObjects.Count == 0)
            Move(Node, isEnable);
    }

    protected static void Move(Node node, bool isEnable) => node.Place = new(isEnable ? 0 : Aside, 0, 0);

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        parentScene = null;
    }
}
