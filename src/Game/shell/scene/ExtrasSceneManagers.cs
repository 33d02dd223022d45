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
public sealed class SubSceneManagerExtraGallery()
    : StateSceneManager<SubSceneManagerExtraGallery.State>("scene_extragallery", "GalleryMain", "GalleryUi", "GalleryDetailsUi")
{
    public enum State
    {
        Init,
        View,
        Details,
        GotoTitle,
    }

    protected override IReadOnlyList<string> GetScenes(State state) =>
        state switch
        {
            State.View => ["GalleryUi"],
            State.Details => ["GalleryDetailsUi"],
            _ => [],
        };
}

/// <summary>The music player.</summary>
public sealed class SubSceneManagerExtraSound()
    : StateSceneManager<SubSceneManagerExtraSound.State>("scene_extrasound", "SoundMain", "SoundUi")
{
    public enum State
    {
        Init,
        View,
        GotoTitle,
    }

    protected override IReadOnlyList<string> GetScenes(State state) => state == State.View ? ["SoundUi"] : [];
}
