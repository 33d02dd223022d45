using System.Fade;
using Engine;
using Vorn.Scene;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Management;

/// <summary>A defeat that a scene tells on a map. What the player answers leads out of the game at once: to the newest saved one, or to the title.</summary>
public sealed class FieldGameOverPopupClient
{
    const float fadeTime = 1;
    static readonly Kept<FieldGameOverPopupClient> own = new(static () => new());
    public static FieldGameOverPopupClient Instance => own.Value;

    bool isAsking;

    static GameOverPopupClient Popup => GameOverPopupClient.Instance;

    public void Open()
    {
        isAsking = true;
        Popup.Open(() => Leave(() => Load().Forget()), () => Leave(GoToTitle));
    }

    /// <summary>Once a frame. Fights have the same questions, and ask them themselves.</summary>
    public void Update()
    {
        if (isAsking)
            Popup.UpdateController();
    }

    void Leave(Action way)
    {
        if (!isAsking)
            return;
        isAsking = false;
        way();
    }

    static async Task Load()
    {
        await FadeManager.Instance!.FadeOutAsync(fadeTime);
        bool isLoaded = await SaveSlotManager.Instance.GotoLoadSaveData(SaveSlotManager.Instance.GetLatestSaveSlotData(false, false));
        Popup.Close();
        if (!isLoaded)
            Scenes.Any<MainGame>()?.ChangeState(State.GotoTitle);
    }

    static void GoToTitle()
    {
        Scenes.Any<MainGame>()?.ChangeState(State.GotoTitle);
        FadeManager.Instance!.FadeOut(fadeTime);
        FadeManager.Instance.FadeOutFinishedCallback = Popup.Close;
    }
}
