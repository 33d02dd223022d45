using Vorn.Scene;

namespace Vorn.Management;

/// <summary>The bestiary: its lists, the places where monsters live, and battles in front of the camera.</summary>
public sealed class SubSceneManagerExtraLibrary()
    : StateSceneManager<SubSceneManagerExtraLibrary.State>(
        "scene_extralibrary",
        "LibraryMain",
        SceneLibraryField,
        "LibraryUi",
        "LibraryDungeonUi",
        "LibraryFieldUi",
        "LibraryInfo",
        "ArBattleTop",
        SceneArBattleTopUi,
        "ArBattle",
        "ArBattleMenu",
        "ArBattleMessageWindow"
    )
{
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

    const string SceneLibraryField = "LibraryField",
        SceneArBattleTopUi = "ArBattleTopUi";

    protected override IReadOnlyList<string> GetScenes(State state) =>
        state switch
        {
            State.List => ["LibraryUi"],
            State.Field => [SceneLibraryField, "LibraryFieldUi"],
            State.Dungeon => ["LibraryDungeonUi"],
            State.Info => ["LibraryInfo"],
            State.ArTop => ["ArBattleTop", SceneArBattleTopUi],
            State.ArBattle => ["ArBattle", "ArBattleMenu", "ArBattleMessageWindow"],
            _ => [],
        };

    public SubSceneBase? GetFieldSubScene() => Find(SceneLibraryField);

    public SubSceneBase? GetArBattleTopUiSubScene() => Find(SceneArBattleTopUi);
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
