using System.Fade;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems.Indicator;

namespace Vorn.UI
{
    /// <summary>Goes on from a page of the log. Those that the game has filled by itself come first.</summary>
    public abstract partial class OpenLogScreen : LogScreen
    {
        /// <summary>What is asked about the chosen page.</summary>
        protected abstract string Question { get; }

        /// <summary>A hasty yes would lose the game in progress.</summary>
        protected virtual bool IsRisky => true;

        /// <summary>The game would soon write over what it has kept by itself since then.</summary>
        bool LosesNewer(SaveSlotData page) => Slots.AutoSlot is { IsSuccess: true } kept && kept.Time > page.Time;

        protected override IReadOnlyList<SaveSlotData> Pages => [Slots.AutoSlot, Slots.SuspendedSlot, .. Slots.SaveSlotDataList];

        protected override bool BeginsWithOwn => false;

        protected override bool CanChoose(SaveSlotData page) => page.IsSuccess || page.Former is not null;

        protected override void Choose(SaveSlotData page)
        {
            if (page.IsSuccess)
            {
                bool losesNewer = LosesNewer(page);
                string warning = MenuText.Of(losesNewer ? "MENU_SAVE_AUTO_NEWER" : "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5");
                string question = losesNewer || IsRisky ? $"{Question}\n<color=#ff4040>{warning}</color>" : Question;
                Ask(question, page, 0, () => Load(page).Forget(), beginsWithNo: losesNewer || IsRisky);
            }
            else if (page.Former is { } former)
                Ask(MenuText.Of("MENU_SAVE_FORMER"), former, 0, () => Load(former).Forget());
        }

        /// <summary>While the screen gets dark. A game that can't be read leaves the player in the list.</summary>
        async Task Load(SaveSlotData page)
        {
            IsBusy = true;
            await FadeManager.Instance!.FadeOutAsync(FadeTime, Color.Black);
            SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
            if (await Begin(page))
                return;
            SystemIndicator.Instance?.Hide();
            FadeManager.Instance?.FadeIn(FadeTime);
            IsBusy = false;
            Refresh();
            Tell(MenuText.Of(page.Id == SaveSlotManager.SuspendedSlotId ? "MENU_REST_DAMAGE" : "MENU_SAVE_DAMAGE"), SystemSeDefine.BeepId);
        }

        protected abstract float FadeTime { get; }

        /// <summary>Puts the saved game in force and leads into it.</summary>
        protected abstract Task<bool> Begin(SaveSlotData page);
    }

    /// <summary>From within another game.</summary>
    public abstract partial class ReopenLogScreen : OpenLogScreen
    {
        protected override float FadeTime => 1;

        protected override string Question => MenuText.Of("MENU_LOAD_GAME_CONFIRMATION");

        protected override async Task<bool> Begin(SaveSlotData page)
        {
            if (!await Slots.GotoLoadSaveData(page))
                return false;
            IsBusy = false;
            MenuManager.Instance.CloseMenu();
            MenuManager.Instance.DeleteMenuBackground();
            MenuManager.Instance.ResetMenuTransitionState();
            Camera.PostProcessLite.SetMainGameBlur(0);
            Camera.PostProcessLite.SetMainGameFilterColor(Color.Clear);
            return true;
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class LoadWindowController : ReopenLogScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class LoadWindowController : ReopenLogScreen;
}
