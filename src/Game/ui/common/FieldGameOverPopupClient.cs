/*
 * Runs the questions of a defeat outside of battle. Open resets the answer and brings the picture
 * back, Update passes input on only while the fade manager reports the faded-in state, and an
 * answer goes through Leave to Go, which darkens the screen before it loads or returns to the
 * title.
 */
using System.Fade;
using Engine;
using Vorn.Scene;
using Vorn.Systems.Indicator;

namespace Vorn.Management;

/// <summary>The questions of a defeat, where the journey ends in a scene and not in a fight.</summary>
public sealed class FieldGameOverPopupClient
{
    const float kFadeTime = 1;

    static readonly Kept<FieldGameOverPopupClient> own = new(static () => new(), endsWithGame: true);
    public static FieldGameOverPopupClient Instance => own.Value;

    readonly GameOverPopupClient questions = new();
    bool isAnswered;

    public bool IsOpen => questions.IsOpen;

    public void Open()
    {
        // The instance is used again, so an answer from an earlier defeat would otherwise keep
        // Update silent.
        isAnswered = false;
        if (FadeManager.Instance?.IsStateFadeIn() == false)
            FadeManager.Instance.FadeIn(kFadeTime); // a scene may have ended in the dark
        questions.Open(
            UserDataManager.Instance.GetPartyMemberData()?.Count ?? 0,
            () => Leave(isLoading: true),
            () => Leave(isLoading: false)
        );
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (IsOpen && !isAnswered && FadeManager.Instance?.IsStateFadeIn() == true)
            questions.UpdateController();
    }

    void Leave(bool isLoading)
    {
        // Set before the fade, as the popup stays open during it and a second answer would start
        // Go again.
        isAnswered = true;
        Go(isLoading).Forget();
    }

    async Task Go(bool isLoading)
    {
        await FadeManager.Instance!.FadeOutAsync(kFadeTime, Color.Black);
        questions.Close();
        var slots = SaveSlotManager.Instance;
        if (isLoading)
            SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        // A load that does not succeed ends at the title too.
        if (!isLoading || !await slots.GoOnFromLatest())
            Scenes.Any<MainGame>()?.ChangeState(SubSceneManagerMainGame.State.GotoTitle);
    }
}
