using Vorn.Scene;

namespace Vorn.Management;

/// <summary>Effects of battles on an empty stage. Only developers start the program there.</summary>
public sealed class SubSceneManagerEffectTest : SubSceneManager
{
    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => "scene_debug";

    public override string GetLoadEngineSceneName() => "EffectTest";
}

/// <summary>A single map, to be looked at.</summary>
public sealed class SubSceneManagerMapPreview : SubSceneManager
{
    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => "scene_debug";

    public override string GetLoadEngineSceneName() => "MapPreview";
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
