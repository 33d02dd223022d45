using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.UI
{
    /// <summary>
    /// Leaves a bookmark: a save from anywhere, for whoever has to stop now. With keys it is a question over the menu and nothing else; fingers have the party in
    /// sight, and a button that asks.
    /// </summary>
    public abstract partial class InterruptionScreen : MenuScreen
    {
        partial PartyWindow? party { get; set; }

        /// <summary>To be looked at: nothing follows from a member.</summary>
        protected override IChoice?[] Lists()
        {
            party?.Create(static _ => { });
            return [];
        }

        protected override void Refresh()
        {
            if (party is null)
                AskForBookmark();
            else
                party.Refresh(isOrdering: false);
        }

        /// <summary>The button for it.</summary>
        public void Pause()
        {
            if (!IsOnTop)
                return;
            MenuSound.Play(SystemSeDefine.ChoiceId);
            AskForBookmark();
        }

        void AskForBookmark() =>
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
                Finish
            );

        void Finish()
        {
            if (party is null)
                Close();
        }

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
            Ask((close, _) => CommonPopup.Tell(text, close), Finish);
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
