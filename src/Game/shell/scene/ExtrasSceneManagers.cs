/*
 * Names the asset group and the engine scene of each extra that the title leads to. The gallery
 * and the music player consist of their main scene alone and have no table of further scenes,
 * while the bestiary changes between states and adds scenes for its fights.
 */
using Vorn.Scene;

namespace Vorn.Management;

/// <summary>The bestiary. What its fights need is loaded when somebody wants to fight.</summary>
public sealed class SubSceneManagerExtraLibrary()
    : StateSceneManager<SubSceneManagerExtraLibrary.State>("scene_extralibrary", "LibraryMain", arena)
{
    /// <summary>
    /// Static, because it is handed to the base constructor, where no instance can be used yet.
    /// </summary>
    static readonly string[] arena = ["ArBattle", "ArBattleMenu", "ArBattleMessageWindow"];

    public enum State
    {
        Init,
        List,
        Field,
        Dungeon,
        Info,
        ArTop,
        ArBattle,
        GotoTitle,
    }

    /// <summary>
    /// ArBattle alone has scenes of its own; ArTop, for example, gets an empty list.
    /// </summary>
    protected override IReadOnlyList<string> GetScenes(State state) => state == State.ArBattle ? arena : [];
}

/// <summary>The gallery of pictures.</summary>
public sealed class SubSceneManagerExtraGallery : SubSceneManager
{
    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => "scene_extragallery";

    public override string GetLoadEngineSceneName() => "GalleryMain";
}

/// <summary>The music player.</summary>
public sealed class SubSceneManagerExtraSound : SubSceneManager
{
    public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

    public override string GetLoadAssetGroupName() => "scene_extrasound";

    public override string GetLoadEngineSceneName() => "SoundMain";
}
