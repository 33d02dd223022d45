using Vorn.Defaine.Audio;
using Vorn.Management;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.UI
{
    /// <summary>Signs the log: twenty pages for the player. What stands there already is gone over only after a question.</summary>
    public abstract partial class SignScreen : LogScreen
    {
        /// <summary>The story is over; the game can be begun anew with what it brought.</summary>
        protected virtual bool IsCompleted => false;

        /// <summary>Since it was opened.</summary>
        protected bool HasSigned { get; set; }

        protected override IReadOnlyList<SaveSlotData> Pages => Slots.SaveSlotDataList;

        protected override void Choose(SaveSlotData page)
        {
            if (page.IsSuccess)
                Ask(MenuText.Of("MENU_SAVE_CONFIRMATION_SENTENCE"), page, page.Id, () => Sign(page.Id), TellNotSigned);
            else if (Slots.IsDamaged(page.Id))
                Ask(
                    $"{MenuText.Of("MENU_SAVE_DAMAGE")}\n{MenuText.Of("MENU_SAVE_CONFIRMATION_SENTENCE")}",
                    page.Former,
                    page.Id,
                    () => Sign(page.Id),
                    TellNotSigned
                );
            else
                Sign(page.Id);
        }

        /// <summary>"No" comes first, and who only presses on would think that he has signed.</summary>
        void TellNotSigned() => Tell(MenuText.Of("MENU_SAVE_NOT"), SystemSeDefine.BeepId);

        async void Sign(int page)
        {
            var game = UserDataManager.Instance;
            game.SaveCompleteCount++; // what is saved counts itself
            IsBusy = true;
            var result = await Slots.Save(page, IsCompleted);
            IsBusy = false;
            if (result == ResultCode.Success)
                HasSigned = true;
            else
                game.SaveCompleteCount--;
            if (IsGone || !IsOpen)
                return;
            Refresh();
            if (result == ResultCode.Success)
                Tell(MenuText.Of("MENU_SAVE_COMPLETED"), SystemSeDefine.SaveComplete, IsCompleted ? Leave : null); // nothing else is left to do
            else
                Tell(SaveTrouble.Of("MENU_SAVE_FAILRE", result), SystemSeDefine.BeepId);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class SaveWindowController : SignScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class SaveWindowController : SignScreen;
}
