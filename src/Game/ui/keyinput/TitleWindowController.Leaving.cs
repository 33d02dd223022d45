using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// The ways out of the title: into the game, out of the program, and the attract demo.
partial class TitleWindowController : ITitleWindowForAdvertisement
{
    const float kMusicFadeTime = 2;

    StateMachine<State>? freezedStateMachine;
    bool isAdvertisement;

    /// <summary>Loads the main game behind the covered screen and changes to it; run by the window that prepared the game.</summary>
    public IEnumerator<Wait> SubSceneLoadingWait(bool useFade)
    {
        if (useFade)
            FadeManager.Instance?.FadeOut(2, Color.Black);
        SceneManager.Instance.RequestLoadScene<SubSceneManagerMainGame>();
        yield return Wait.Until(() =>
            SceneManager.Instance.CheckSceneLoadingCompleted() && FadeManager.Instance?.IsStateFadeOut() != false
        );
        SceneManager.Instance.ChangeScene();
    }

    /// <summary>Into a saved game. False when it can't be read.</summary>
    public async Task<bool> GoOnWith(SaveSlotData page)
    {
        if (!await SaveSlotManager.Instance.LoadAsync(page))
            return false;
        AudioManager.Instance?.Stop(BgmChannel.Primary, kMusicFadeTime);
        new OwnedCharacterClient().UpdateChracterName();
        var start = new LoadData();
        start.RestoreSaveData();
        MapLoadProcessor.Instance.Start(start);
        Run(SubSceneLoadingWait(false));
        return true;
    }

    static bool AsksToQuit() => Engine.Input.Down(Engine.Key.Escape) && !IsPaused;

    /// <summary>The sign for it, for whoever has only a mouse. It comes with the menu, after the click that woke the title.</summary>
    public void Leave()
    {
        if (IsReady() && !IsPaused && stateMachine?.Current is not (null or State.EndGamePopup))
            ChangeState(State.EndGamePopup);
    }

    void InitEndGamePopup() => QuitQuestion.Instance?.Open(() => ChangeState(stateMachine!.Previous));

    public Node GetRootTransform() => TitleAccessor?.GetParentTransform() ?? Node;

    public bool IsIdleState() => stateMachine?.Current != State.Select;

    public bool ReturnedFromOutGame() => returnedFromOutGame;

    public void FreezeStateMachine(bool flag)
    {
        if (flag == (stateMachine is null))
            return;
        (stateMachine, freezedStateMachine) = (freezedStateMachine, stateMachine);
    }

    static bool IsPaused =>
        SubScene?.IsDisplayCloudSave == true
        || QuitQuestion.Instance is { IsOpen: true }
        || System.Input.InputListener.Instance is { blockKeyConfig: true };

    public bool NeedPause() => IsPaused;

    public void SetTitleFadeCallback() { }

    public void OnAdvertisement(bool enter) => isAdvertisement = enter;
}
