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
