using Engine;
using Serial;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>What a member carries from other trades: the places for it, and what can go there.</summary>
    public abstract partial class AbilitiesScreen : MemberScreen
    {
        static readonly OwnedCharacterClient client = new();
        static readonly ListKeys pages = new() { Columns = 2, PageLines = 4 };

        Choice<AbilityEquipData, AbilityChangeEquipedController> places = null!;
        Choice<AbilityEquipData, AbilityChangeContentController> abilities = null!;

        /// <summary>A new trade brought the player here.</summary>
        bool isAfterTrade;

        /// <summary>As they were when the player came to this member.</summary>
        List<int>? before;

        partial Node placeList { get; set; }
        partial CustomScrollView abilityList { get; set; }
        partial TradeSheet? present { get; set; }
        partial ItemTale descriptionController { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Ability;

        /// <summary>A new trade, or an ability that allows more than the trade does, may forbid what the member wears: he leaves with what fits.</summary>
        protected override bool MustFinish => isAfterTrade || before is not null && IsDressChanged();

        public override bool CanLeaf => base.CanLeaf && !MustFinish;

        public void OpenAfterTrade(int targetIndex)
        {
            isAfterTrade = true;
            Open(targetIndex);
            if (abilities.Entries.Any(static a => a.Content is not null) || TutorialUIClient.Instance.IsPlay())
                descriptionController.Show(MenuText.Of("MENU_JOB_CHANGE_ABILITY_SET"));
            else
                Leave(); // there is nothing to choose from yet
        }

        protected override IChoice?[] Lists()
        {
            places = new(placeList)
            {
                Focused = p => descriptionController.Show(p.Description),
                Chosen = _ => Next(),
                IsPossible = static p => !p.IsFixed,
            };
            abilities = new(abilityList, pages)
            {
                Remembers = false,
                IsGap = static a => a.IsToLearn,
                Focused = a => descriptionController.Show(a.Description),
                Chosen = Set,
                IsPossible = a => IsPlaceFree && (a.ContentId == 0 || a.Content is not null) && !a.IsTheTrades,
            };
            return [places, abilities];
        }

        /// <summary>The abilities can be clicked whichever place is under the cursor.</summary>
        bool IsPlaceFree => places.Current is { IsFixed: false } || !IsSideBySide && Step == 0;

        protected override void LeadTo(int step)
        {
            if (places.Current is { IsFixed: true })
                places.Select(Math.Max(0, places.Entries.ToList().FindIndex(static p => !p.IsFixed)));
        }

        protected override void OnOpen() => before = null;

        protected override void Refresh()
        {
            base.Refresh();
            before ??= [.. Member.EquipmentAbilitys];
            var entries = AbilityEquipData.Places(Member);
            places.Owner = Member.Id;
            places.First = IsSideBySide ? Math.Max(0, entries.FindIndex(static p => !p.IsFixed)) : 0;
            places.Show(entries);
            present?.Show(Member, Member.JobId);
            abilities.Show(Page(AbilityEquipData.Choices(Member)), 0);
        }

        /// <summary>What is still to be learned fills the page and no more: there is nothing to scroll for. Trades that nobody knows yet aren't told.</summary>
        List<AbilityEquipData> Page(List<AbilityEquipData> choices)
        {
            var known = Data.ReleasedJobs.Select(static j => j.Id).ToHashSet();
            int learned = choices.Count(static a => !a.IsToLearn);
            int room = Math.Max(0, pages.Columns * pages.PageLines - learned);
            return
            [
                .. choices.Take(learned),
                .. choices.Skip(learned).Where(a => a.Coat is { } coat && known.Contains(coat.Job.Id)).Take(room),
            ];
        }

        protected override void OnLeafed()
        {
            before = [.. Member.EquipmentAbilitys];
            Previous();
            places.Begin();
        }

        void Set(AbilityEquipData ability)
        {
            int place = places.Index - places.Entries.Count(static p => p.IsFixed);
            if (ability.ContentId == 0)
                client.RemoveJobAbility(Member.Id, place);
            else
                Move(ability.ContentId, place);
            Refresh();
            Previous();
        }

        /// <summary>Out of the place where it was: nobody carries anything twice.</summary>
        void Move(int contentId, int place)
        {
            var levels = ProviderManager.Instance.JobInfomationProvider.GetAbilityCategoryContentIdList(contentId);
            for (int i = 0; i < Member.EquipmentAbilitys.Count; i++)
                if (i != place && levels.Contains(Member.EquipmentAbilitys[i]))
                    client.RemoveJobAbility(Member.Id, i);
            client.SetJobAbility(Member.Id, place, contentId);
        }

        protected override void UpdateKeys()
        {
            if (Step == 0)
                base.UpdateKeys();
            if (MustFinish && MenuKeys.Take(Key.Menu) && Step == 0)
                Leave();
        }

        protected override void Leave()
        {
            var jobs = ProviderManager.Instance.JobInfomationProvider;
            foreach (var member in Data.OwnedCharacterList)
            {
                jobs.UpdateMaxHP(member);
                jobs.UpdateMaxMP(member);
            }
            if (!isAfterTrade && !IsDressChanged())
            {
                base.Leave();
                return;
            }
            Dress();
            if (IsBestPutOn && IsUnarmed())
                Ask((close, _) => CommonPopup.Tell(["MENU_JOB_CHANGE_UNARMED"], close), GoOn);
            else
                GoOn();
        }

        static bool IsBestPutOn => SystemConfig.Instance.ReequipMode == ReequipMode.MostPowerful;

        /// <summary>Nothing in the bags fits the trade, though it does fight with weapons.</summary>
        bool IsUnarmed() =>
            !ProviderManager.Instance.JobInfomationProvider.IsNothingAllEquip(Member.JobId)
            && !Data.GetMemberData(TargetIndex)!.EquipmentData.Values.Any(static i => i is { IsRemoveItem: false, Weapon: not null });

        /// <summary>Some abilities allow what a trade does not.</summary>
        bool IsDressChanged()
        {
            var rules = ProviderManager.Instance.EquipmentAbilityProvider;
            var now = Member.EquipmentAbilitys;
            return before!.Except(now).Concat(now.Except(before!)).Any(rules.IsChangeEquipmentAfterChangeAbility);
        }

        void Dress()
        {
            if (IsBestPutOn)
                client.SetStrongestEquip(Member.Id);
            else
                client.RemoveAllEquip(Member.Id);
        }

        void GoOn()
        {
            isAfterTrade = false;
            if (MenuManager.Instance.Screen?.ScreenOf(MenuCommandId.Equipment) is EquipmentScreen equipment)
                GoOn(equipment, () => equipment.OpenDressed(TargetIndex, IsBestPutOn));
            else
                base.Leave();
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class AbilityChangeController : AbilitiesScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class AbilityChangeController : AbilitiesScreen;
}
