/*
 * Brings up the services on which the later scenes rely, then goes to the splash. OnStart calls
 * CreateInstance itself, a call that SceneManager.ChangeScene makes for the scenes after this one.
 * CreateInstance initializes the singletons in turn and starts Load as a routine, which checks the
 * file list, sets up the input and waits for the change of scene.
 */
using System.Fade;
using Engine;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Scene;

/// <summary>The first scene. Its roots stay for the whole run: services, cameras, input. It hands over to the splash.</summary>
public sealed partial class SceneBoot : SceneBase
{
    partial Node singletonObject { get; set; }
    partial Node camerasObject { get; set; }
    partial Node touchSingleton { get; set; }
    partial Node keySingleton { get; set; }

    /// <summary>The address of a template that lies over the whole run: the makers' tools, if they are wanted.</summary>
    public static string? Overlay { get; set; }

    protected override void OnStart() => CreateInstance();

    public override void CreateInstance()
    {
        if (Host.IsWatched)
            CodeWarmer.Begin(typeof(SceneBoot).Assembly);
        Host.Rate = 60;
        // A fade of length 0 covers the screen at once; the splash uncovers it when its logos are
        // there.
        FadeManager.Instance!.FadeOut(0);
        foreach (var root in (ReadOnlySpan<Node>)[singletonObject, camerasObject, touchSingleton, keySingleton])
            root.SurvivesScenes = true;
        InputSettingUtility.SetInputSingletons(touchSingleton, keySingleton);
        Serial.SerialTypeManager.Instance.Initialize();
        Serial.ProviderManager.Instance.Initialize();
        SystemConfig.Instance.Initialize();
        // A new manager has no current scene, so the first ChangeScene finds nothing to destroy.
        SceneManager.Instance = new();
        MasterManager.Instance!.Initialize();
        FadeManager.Instance.Initialize();
        DataStorage.Instance.Initialize();
        TimerInstanceManager.Instance.Clear();
        Run(Load());
    }

    public override Arguments? GetArguments() => null;

    IEnumerator<Wait> Load()
    {
        if (!ResourceManager.IsInitAddressed)
        {
            Window.Fail($"The game is incomplete: there is no list of its files in {Assets.Folder}");
            yield break;
        }
        InputSettingUtility.SetTouchGamepadEnabled(SystemConfig.Instance.IsTouchGamepadEnabled);
        InputSettingUtility.DestroyInstances();
        if (Overlay is { } address)
            Assets.Get<Template>(address)?.Copy().Active = true;
        // Asked for ahead of time: SceneSplash.CreateSplashScreen requests the same template and
        // waits for it.
        ResourceManager.Instance!.RequestLoadAssetBundle<Template>(
            SubSceneManagerSplash.kTemplateGroup,
            SubSceneManagerSplash.kTemplateAsset
        );
        yield return Wait.For(SceneManager.Instance.Goto<SubSceneManagerSplash>());
    }
}
