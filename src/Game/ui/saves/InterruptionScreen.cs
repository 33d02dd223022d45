using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.UI
{
    /// <summary>Leaves a bookmark: a save from anywhere, for whoever has to stop now. It is a question over the menu and nothing else.</summary>
    public abstract partial class InterruptionScreen : MenuScreen
    {
        protected override IChoice?[] Lists() => [];

        protected override void Refresh() =>
            Ask(
                (yes, no) =>
                    SavePopup.Ask(
                        MenuText.Of("MENU_REST_CONFIRMATION_SENTENCE"),
                        null,
                        SaveSlotManager.SuspendedSlotId,
                        yes,
                        no,
                        beginsWithNo: false
                    ),
                Save,
                Close
            );

        async void Save()
        {
            IsBusy = true;
            var result = await SaveSlotManager.Instance.Save(SaveSlotManager.SuspendedSlotId);
            IsBusy = false;
            if (IsGone || !IsOpen)
                return;
            bool isSaved = result == ResultCode.Success;
            MenuSound.Play(isSaved ? SystemSeDefine.SaveComplete : SystemSeDefine.BeepId);
            string text = isSaved ? MenuText.Of("MENU_REST_COMPLETED") : SaveTrouble.Of("MENU_REST_FAILRE", result);
            Ask((close, _) => CommonPopup.Tell(text, close), Close);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class InterruptionWindowController : InterruptionScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class InterruptionWindowController : InterruptionScreen;
}
