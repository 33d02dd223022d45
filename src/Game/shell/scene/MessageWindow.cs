/*
 * Prepares the windows for speech and for what events ask, and drives them. SetUp first steps
 * through CreateSpeech, which loads the templates and lays out the speech windows once, and then
 * initializes the other managers. The base class runs SetUp tick by tick and calls Ready once the
 * whole game is set up, while StateUpdate hands each update on to the managers and clients.
 */
using Engine;
using Vorn.Endroll;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Message;
using Vorn.UI;
using static Vorn.UI.UIResourceLoader;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The windows in which people talk, and what events ask the player.</summary>
public sealed partial class MessageWindow : MainGamePart
{
    partial Canvas? canvas { get; set; }

    /// <summary>For screens that a scene opens.</summary>
    public Node? Place => uiCanvas?.Node;

    /// <summary>
    /// The base class gives these the UI camera and switches their layer, so a canvas missing here
    /// would not be hidden and revealed with the others. Null entries are skipped there.
    /// </summary>
    protected override ReadOnlySpan<Canvas?> Canvases => new Canvas?[] { uiCanvas, canvas };

    protected override IEnumerator<Tick>? SetUp()
    {
        // Stepped by hand so that each wait inside CreateSpeech becomes a wait of this routine.
        // The managers below are initialized only after its assets have loaded.
        for (var steps = CreateSpeech(); steps.MoveNext(); )
            yield return Tick.Next;
        MessageSelectWindowManager.Instance?.Initialize();
        MessageMultipleWindowManager.Instance?.Initialize();
        MessageChoiceWindowManager.Instance?.Initialize();
        ScrollMessageManager.Instance?.Initialize();
        FadeMessageManager.Instance?.Initialize();
        LineFadeMessageManager.Instance?.Initialize();
        EndRollStatusManager.Instance?.Initialize();
    }

    /// <summary>What scripts need to say something, wherever they run.</summary>
    internal static IEnumerator<Tick> CreateSpeech()
    {
        // Both loads are requested before the wait, and the loop goes on until both are complete,
        // since the windows are initialized right after it.
        var screens = UIResourceLoader.Instance;
        screens.RequestLoadListedAssets<Template>(GroupName.TypeCommon, screens.TemplateList);
        ResourceManager.Instance!.RequestGroupLoadAssetBundle(GroupName.CommonMessage);
        while (
            !screens.CheckLoadListedAssets([GroupName.TypeCommon], screens.TemplateList)
            || !ResourceManager.Instance!.CheckGroupLoadAssetCompleted(GroupName.CommonMessage)
        )
            yield return Tick.Next;
        MessageWindowManager.Instance?.Initialize();
        SystemMessageWindowManager.Instance?.Initialize();

        // The first words come without a stop if the windows have been laid out before, unseen.
        foreach (var type in (WindowType[])[WindowType.Field, WindowType.Battle])
        {
            MessageWindowClient.Instance.Play(
                MessageManager.Instance?.GetMessageConclusionIdByKey("MENU_KEY_HELP_DESCRIPTION_SWITCHING"),
                type,
                WindowAnchor.Non,
                true,
                SpeakerAnchor.Left,
                false
            );
            // The window stays up for one tick before Stop, so two types cost two ticks.
            yield return Tick.Next;
            MessageWindowClient.Instance.Stop();
        }
    }

    /// <summary>
    /// The state is not looked at: everything here is updated in whatever state the call comes.
    /// Managers without an instance are skipped.
    /// </summary>
    public override void StateUpdate(State state)
    {
        MessageSelectWindowManager.Instance?.UpdateController();
        MessageMultipleWindowManager.Instance?.UpdateController();
        ScrollMessageManager.Instance?.UpdateController();
        FadeMessageManager.Instance?.UpdateController();
        LineFadeMessageManager.Instance?.UpdateController();
        MessageChoiceWindowManager.Instance?.UpdateController();
        EndRollManager.Instance?.UpdateController();
        EndRollStatusManager.Instance?.UpdateController();
        SaveWindowClient.Instance.Update();
        FieldGameOverPopupClient.Instance.Update();
        PartySettingClient.Instance.Update();
        SecretWordUIClient.Instance.Update();
        ChangeNameUIManager.Instance.Update();
        ChangeSingleNameManager.Instance.Update();
        SelectFieldContentClient.Instance.Update();
        WarehouseWindowClient.Instance.Update();
        ColosseumWindowClient.Instance.Update();
        PlayDataClient.Instance.Update();
    }

    /// <summary>
    /// MainGame.DestroyInstance takes this flag back.
    /// </summary>
    protected override void Ready() => Integrator.Instance?.MessageReady = true;
}
