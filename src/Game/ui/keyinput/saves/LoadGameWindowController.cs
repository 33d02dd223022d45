/*
 * Lets the player pick a saved game on the title and starts it. The title's state machine shows
 * the window and updates it; a choice is confirmed by a question, and Load then reads the game
 * while the screen darkens. A success goes on through the title's scene loading, a failure returns
 * to the list with a message.
 */
using System.Fade;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.Systems.Indicator;

namespace Vorn.UI.KeyInput;

/// <summary>From the title on with a saved game.</summary>
public sealed partial class LoadGameWindowController : SaveSlotWindow, ITitleSubScreen
{
    const float kMusicFadeTime = 2,
        kFadeTime = .5f;

    /// <summary>
    /// Keeps all keys from the list and its question while a game is being read or started.
    /// </summary>
    bool isLoading;
    partial TitleWindowController? parentController { get; set; }

    protected override string Caption => "MENU_TITLE_LOAD_GAME";
    protected override string Question => "MENU_LOAD_GAME_THIS_BY_START_IS";
    protected override bool IsRisky => false;

    public Action? OnKeyCancel { get; set; }
    public bool IsAvailable => SaveSlotManager.Instance.IsSaveExist();

    public void Initialize(TitleWindowController controller)
    {
        parentController = controller;
        Initialize(SaveListController.Mode.Load);
    }

    public void SetActive(bool isActive)
    {
        Node.Active = isActive;
        parentController?.SetEnableTitleWindow(!isActive);
        if (isActive)
            Show();
    }

    public override void UpdateController()
    {
        if (!isLoading)
            base.UpdateController();
    }

    protected override void Leave()
    {
        // Uncovering the title already enters the main menu, so a cancel handler that leads
        // elsewhere must run after it.
        SetActive(false);
        OnKeyCancel?.Invoke();
    }

    protected override void Choose(SaveSlotData slot)
    {
        if (slot.IsSuccess)
            Ask(slot, () => Load(slot.Id).Forget());
        else
            MenuSound.Play(SystemSeDefine.BeepId);
    }

    /// <summary>While the screen gets dark. A game that can't be read leaves the player in the list.</summary>
    async Task Load(int slotId)
    {
        isLoading = true;
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Primary, kMusicFadeTime));
        // Fading and reading run side by side; both are awaited, so what follows happens on a dark
        // screen.
        var dark = FadeManager.Instance!.FadeOutAsync(kFadeTime, Color.Black);
        bool isRead = await SaveSlotManager.Instance.LoadAsync(slotId);
        await dark;
        // Lifted so that the message about a damaged game can be answered; set again below once
        // the game really starts.
        isLoading = false;
        if (!isRead || parentController is not { } title)
        {
            FadeManager.Instance?.FadeIn(kFadeTime);
            popup = CommonPopup.Tell([slotId == SaveSlotManager.SuspendedSlotId ? "MENU_REST_DAMAGE" : "MENU_SAVE_DAMAGE"], ClosePopup);
            return;
        }
        isLoading = true;
        SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        new OwnedCharacterClient().UpdateChracterName();
        var start = new LoadData();
        start.RestoreSaveData();
        MapLoadProcessor.Instance.Start(start);
        // No fade is asked for, as the screen is dark already.
        title.Run(title.SubSceneLoadingWait(false));
    }
}
