using System.Fade;
using Engine;
using Vorn.Scene;

namespace Vorn.Management;

/// <summary>Any scene of the group "scene_debug", in which something is tried out alone. Everything that the title needs is loaded by then.</summary>
public sealed class SubSceneManagerPreview : SubSceneManager
{
    const string group = "scene_debug";

    /// <summary>The program goes there in place of the title.</summary>
    public static string? Wanted { get; set; }

    public static IEnumerable<string> Scenes =>
        Assets.Table.Keys(group).Where(static s => Assets.Table.Find(group, s)?.StartsWith("scenes/", StringComparison.Ordinal) == true); // others nobody has made

    /// <summary>From wherever the player is; a game that is played is left.</summary>
    public static void Open(string scene)
    {
        Wanted = scene;
        Go().Forget();
    }

    static async Task Go()
    {
        FadeManager.Instance!.FadeOut(.2f);
        MainGame.StopSounds();
        await Wait.Until(FadeManager.Instance.IsStateFadeOut);
        MainGame.ClearPicture();
        await Wait.For(SceneManager.Instance.Goto<SubSceneManagerPreview>());
    }

    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => group;

    public override string GetLoadEngineSceneName() => Wanted!;
}

/// <summary>A map and a battle outside the main game.</summary>
public sealed class SubSceneManagerFieldMock : SubSceneManager
{
    public enum TableId
    {
        FieldMap,
        Battle,
    }

    static readonly string[][] SceneSetTable =
    [
        ["scene_fieldmock:FieldMockScene"],
        ["scene_fieldmock:Battle"],
    ];

    public override IReadOnlyList<string> GetSceneTable(int tableId) => SceneSetTable[tableId];

    public override string GetLoadAssetGroupName() => "scene_fieldmock";

    public override string GetLoadEngineSceneName() => "SceneFieldMockMain";
}
