/*
 * Leads from the title into a new game. SetActive asks first if an automatic save exists or is
 * damaged, and otherwise goes to Beginning; Answer goes on or returns to the title. Party stores
 * the chosen members in party, and Select builds the new game, starts loading the map and darkens
 * the screen. UpdateController drives the states each frame, and fade holds back the hand-over to
 * the title until the screen is dark.
 */
using System.Fade;
using Engine;
using Misc;
using Serial.Template.UI.KeyInput;
using Vorn.Data;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.Systems.Indicator;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Serial.Qelt.UI.KeyInput;

/// <summary>
/// Asks whether the game that was kept by itself may go, and where the title wants it, who sets out. A new game is made while the screen gets dark, and the
/// main game takes over.
/// </summary>
public sealed partial class NewGameWindowController : NewGameWindowControllerBase
{
    public enum State
    {
        None,
        Ask,
        Party,
        Select,
    }

    const float kMusicFadeTime = 2;

    readonly StateMachine<State> stateMachine = new();
    readonly ScreenHost<CharacterContentListController> setUp = new(
        static () => UIResourceLoader.GroupName.NewGame,
        "character_content_list"
    );

    /// <summary>Nothing where the table says who begins.</summary>
    IReadOnlyList<NewGameSelectData>? party;
    partial TitleWindowController? parentController { get; set; }
    partial CommonPopup? question { get; set; }

    /// <summary>The screen is getting dark, or the title has been told.</summary>
    bool fade;

    public override void Initialize(TitleWindowController controller)
    {
        parentController = controller;
        stateMachine.Add(State.None);
        stateMachine.Add(State.Ask, null, () => question?.UpdateCommand());
        stateMachine.Add(State.Party, InitParty, setUp.Update);
        stateMachine.Add(State.Select, InitSelect, UpdateSelect);
        Node.Active = false;
    }

    public override void SetActive(bool isActive)
    {
        Node.Active = isActive;
        var kept = SaveSlotManager.Instance.AutoSlot;
        // A damaged save is asked about as well. The 0 tells SavePopup that no present game is to
        // be shown beside it.
        if (kept.IsSuccess || SaveSlotManager.Instance.IsDamaged(kept.Id))
            question = SavePopup.Ask(MenuText.Of("MENU_SAVE_NEW_JOURNEY"), kept, 0, () => Answer(true), () => Answer(false));
        stateMachine.Change(question is null ? Beginning : State.Ask);
    }

    static MiscAssetDesc? Desc => MiscAssetDescAccessor.Desc;
    /// <summary>
    /// Either switch leads to the party screen. Without a description both tests fail and Select is
    /// taken.
    /// </summary>
    static State Beginning =>
        Desc is { new_game_chooses_party: true } or { new_game_chooses_only_names: true } ? State.Party : State.Select;

    /// <summary>
    /// Serves the popup and also the cancel of the party screen, where question is already null.
    /// </summary>
    void Answer(bool begins)
    {
        question?.Close();
        question = null;
        stateMachine.Change(begins ? Beginning : State.None);
        if (!begins)
            parentController?.SetEnableTitleWindow(true);
    }

    public override void UpdateController()
    {
        // The states stand still while the gamepad popup carries out a restart.
        if (System.Input.GamepadPopupManager.Instance is not { isExecutingRestart: true })
            stateMachine.Update();
    }

    public override void Reset() { }

    void InitParty()
    {
        parentController?.SetEnableTitleWindow(false);
        setUp.Open(Node, screen =>
        {
            // The option and both callbacks are set before screen.Open, so the screen has them
            // from the start.
            screen.HasOnlyNames = Desc?.new_game_chooses_only_names == true;
            screen.OnCancel = () => Answer(false);
            screen.OnAllDecision = chosen =>
            {
                // Stored before the state changes, because InitSelect reads it.
                party = chosen;
                stateMachine.Change(State.Select);
            };
            screen.Open();
        });
    }

    void InitSelect()
    {
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
        // A null party leaves what Create has made. The chosen members have to be in before the
        // restore and the map load below.
        if (party is not null)
            DataInitializeManager.Instance.CreateParty(party);
        var start = new LoadData();
        start.RestoreSaveData();
        MapLoadProcessor.Instance.Start(start); // while the screen gets dark
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Primary, kMusicFadeTime));
        fade = true;
        FadeManager.Instance!.FadeOut(CommonConstants.SceneFadeTimeGameStart, Color.Black);
        FadeManager.Instance.FadeOutFinishedCallback = () =>
        {
            fade = false;
            SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        };
    }

    void UpdateSelect()
    {
        // The callback of the fade clears the flag once the screen is dark. It is set again below,
        // so the hand-over runs once although this is called every frame.
        if (fade || parentController is not { } title)
            return;
        fade = true;
        title.SetEnableTitleWindow(false);
        Run(title.SubSceneLoadingWait(false));
    }
}
