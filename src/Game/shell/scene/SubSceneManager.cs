namespace Vorn.Scene;

/// <summary>Loads the parts of a main scene by named tables, shows and hides them in sets, and takes them down with the scene.</summary>
public abstract partial class SubSceneManager : SceneManagerBase
{
    readonly Dictionary<string, SceneElement> sceneList = [];
    readonly List<SceneElement> currentSceneList = [];

    public SceneElement? parentSceneElement { get; set; }

    /// <summary>The entries of a table, each "AssetGroupName:SceneName".</summary>
    public abstract IReadOnlyList<string>? GetSceneTable(int tableId);
    public abstract string GetLoadAssetGroupName();
    public abstract string GetLoadEngineSceneName();

    public MainSceneBase? GetParentScene() => parentSceneElement?.SceneComponent as MainSceneBase;

    /// <summary>The loaded part of this name.</summary>
    protected SubSceneBase? Find(string name) => sceneList.GetValueOrDefault(name)?.SceneComponent as SubSceneBase;

    public void LoadSubScene(int tableId)
    {
        foreach (string entry in GetSceneTable(tableId) ?? [])
        {
            if (entry.Split(':') is not [var group, var name, ..])
                throw new ArgumentException($"{GetType().Name}#LoadSubScene : {entry} is not \"AssetGroupName:SceneName\"");
            LoadEngineScene(group, name);
        }
        BeginWait();
    }

    /// <summary>True while the table is still on its way, whatever the name says.</summary>
    public bool CheckResourceLoadCompleted() => IsLoading;

    /// <summary>Wakes, registers and creates what was loaded.</summary>
    public void AdditiveActiveScene()
    {
        foreach (var scene in ChangeActiveScene())
        {
            sceneList[scene.SceneName] = scene;
            (scene.SceneComponent as SubSceneBase)?.Setup(scene.SceneName, GetParentScene());
            scene.SceneComponent?.CreateInstance();
            currentSceneList.Add(scene);
        }
    }

    /// <summary>Moves the parts of this set into view, in order, and all others out of it. Names that are not loaded are skipped.</summary>
    public void ChangeSubScenes(IReadOnlyList<string> names)
    {
        foreach (var scene in currentSceneList)
            if (!names.Contains(scene.SceneName) || sceneList.GetValueOrDefault(scene.SceneName) != scene)
                (scene.SceneComponent as SubSceneBase)?.SetEnable(false);
        currentSceneList.Clear();
        foreach (string name in names)
        {
            if (!sceneList.TryGetValue(name, out var scene))
                continue;
            currentSceneList.Add(scene);
            (scene.SceneComponent as SubSceneBase)?.SetEnable(true);
        }
    }

    /// <summary>Takes down all parts, then the main scene's own component.</summary>
    public virtual void Destroy()
    {
        currentSceneList.Clear();
        foreach (var scene in sceneList.Values)
            scene.Destroy();
        sceneList.Clear();
        parentSceneElement?.Destroy();
        parentSceneElement = null;
    }
}

/// <summary>The splash has no parts.</summary>
public sealed class SubSceneManagerSplash : SubSceneManager
{
    public const string kTemplateGroup = "common",
        kTemplateAsset = "Splash/splash";

    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => "scene_splash";

    public override string GetLoadEngineSceneName() => "Splash";
}

public sealed class SubSceneManagerTitle : SubSceneManager
{
    public enum TableId
    {
        Title,
        NewGame,
        CloudSave,
    }

    public const string SceneTitle = "TitleScreen",
        ArgsFocusCommand = "FocusCommand";
    static readonly string[][] tables =
    [
        ["scene_title:TitleScreen"],
        ["scene_title:NewGame"],
        ["scene_title:CloudSave"],
    ];

    public bool IsDisplayCloudSave { get; set; }
    public bool InitTitleCompleteFlag { get; private set; }

    public override IReadOnlyList<string> GetSceneTable(int tableId) => tables[tableId];

    public override string GetLoadAssetGroupName() => "scene_title";

    public override string GetLoadEngineSceneName() => "Title";

    public void SetSceneFlag(string sceneName, bool flag)
    {
        if (sceneName == SceneTitle)
            InitTitleCompleteFlag = flag;
    }

    /// <summary>For the extras' way back: the title opens on the command that led to them.</summary>
    public static Arguments CreateArguments(int focusCommandId)
    {
        var arguments = new Arguments();
        arguments.SetInt(ArgsFocusCommand, focusCommandId);
        return arguments;
    }
}
