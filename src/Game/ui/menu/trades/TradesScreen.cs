/*
 * Lets the player pick a trade for a member, compare it with the present one, and confirm the
 * change. Lists builds the choice and Refresh fills it, so Lists has to run first. Moving the
 * cursor updates the chosen sheet; choosing asks in a popup, and agreeing leads to Change, which
 * switches the trade, refreshes the screen and goes on to the abilities.
 */
using Engine;
using Serial;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>Gives a member another trade. What he can do and wear changes with it, so his abilities and his equipment follow at once.</summary>
    public abstract partial class TradesScreen : MemberScreen
    {
        static readonly CoatLines lines = new() { Columns = 5 };
        static readonly KeyHelpIconData other = CreateIconData("MENU_KEY_HELP_DESCRIPTION_SWITCHING", false, Key.Shortcut);

        Choice<Coat, CoatRow> trades = null!;
        /// <summary>
        /// Mirrors what the chosen sheet shows; Tell sets both together, so write it only through
        /// there.
        /// </summary>
        bool isDescription;

        partial Node tradeList { get; set; }

        /// <summary>The trade under the cursor, and the one that the member has.</summary>
        partial TradeSheet chosen { get; set; }
        /// <summary>
        /// Stays on its facts, since Tell switches the chosen sheet alone.
        /// </summary>
        partial TradeSheet present { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Job;

        protected override IChoice?[] Lists()
        {
            // The callbacks read Member when they run, not when the list is built, so one list
            // serves whichever member is shown. The trade he already has can't be chosen.
            trades = new(tradeList, lines)
            {
                Focused = c => chosen.Show(Member, c.Job.Id),
                IsPossible = c => c.Job.Id != Member.JobId,
                Chosen = c => Ask((yes, no) => JobChangePopup.Ask(Member, c.Job, yes, no), () => Change(c.Job.Id)),
            };
            return [trades];
        }

        protected override void Refresh()
        {
            base.Refresh();
            trades.Owner = Member.Id;
            present.Show(Member, Member.JobId);
            var rules = ProviderManager.Instance.JobInfomationProvider;
            // Copied to a list because IndexOf is asked for each released trade below. A trade
            // missing from this order gets -1 and so sorts to the front.
            var order = rules.GetSortJobList().ToList();
            trades.Show([
                .. Data.ReleasedJobs.OrderBy(j => order.IndexOf(j.Id)).Select(j => new Coat(j, Member, rules.IsJobMaster(Member, j.Id))),
            ]);
            // Each refresh returns to the facts, also after a trade was changed while the
            // description was open.
            Tell(false);
        }

        protected override void OnLeafed() => trades.Begin();

        /// <summary>
        /// Runs only after the popup was agreed to.
        /// </summary>
        void Change(int jobId)
        {
            var client = new OwnedCharacterClient();
            client.ChangeCommand(Member.Id, jobId);
            client.SwitchJob(Member.Id, jobId);
            // Has to follow the switch: the present sheet, the worn mark and IsPossible all depend
            // on Member.JobId.
            Refresh();
            // Without an abilities screen in the menu the change still stands, and the player
            // simply remains here.
            if (MenuManager.Instance.Screen?.ScreenOf(MenuCommandId.Ability) is AbilitiesScreen abilities)
                GoOn(abilities, () => abilities.OpenAfterTrade(TargetIndex));
        }

        /// <summary>
        /// The inner assignment stores the flag and hands the same value to the sheet.
        /// </summary>
        void Tell(bool isDescription) => chosen.Tell(this.isDescription = isDescription);

        /// <summary>The key for it, or a button.</summary>
        public override void SwitchDescription()
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Tell(!isDescription);
        }

        /// <summary>A button for fingers.</summary>
        public void Choose() => trades.Choose();

        protected override void UpdateKeys()
        {
            base.UpdateKeys();
            if (MenuKeys.Take(Key.Shortcut))
                SwitchDescription();
        }

        protected override void AddHelp(List<KeyHelpIconData> help) => help.Add(other);
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class JobChangeWindowController : TradesScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class JobChangeWindowController : TradesScreen;
}
