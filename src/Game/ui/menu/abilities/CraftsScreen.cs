using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>What a member can do with his crafts outside fights: a kind, a craft of it, and whom it is for.</summary>
    public abstract partial class CraftsScreen : MemberScreen
    {
        static readonly ListKeys cells = new() { Columns = 3, PageLines = 7 };
        static readonly KeyHelpIconData order = CreateIconData("MENU_ABILITY_SORT_OPTION", false, Key.Shortcut);

        /// <summary>The player puts them in order by hand.</summary>
        bool isArranging;

        /// <summary>What waits for its new place.</summary>
        int lifted;

        /// <summary>The member knows at least one of the kind.</summary>
        bool isSomeKnown;

        Choice<CraftKind, CraftKindRow> kinds = null!;
        Choice<Craft, CraftRow> crafts = null!;

        /// <summary>Gives way to <see cref="byHand"/>.</summary>
        partial Node kindColumn { get; set; }
        partial Node byHand { get; set; }
        partial Node kindList { get; set; }
        partial CustomScrollView craftList { get; set; }
        partial LevelColumn levelColumn { get; set; }

        /// <summary>Why the list is empty.</summary>
        partial Label noCraftText { get; set; }
        partial ItemTale descriptionController { get; set; }
        partial SmallMenu ways { get; set; }
        partial TargetScreen targets { get; set; }

        /// <summary>The button that fingers have for their order.</summary>
        partial Node? orderButton { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Magic;

        protected override IChoice?[] Lists()
        {
            kinds = new(kindList)
            {
                Focused = LookAt,
                Chosen = _ => Next(),
                IsPossible = static k => k.IsKnown,
            };
            crafts = new(craftList, cells)
            {
                Focused = c => descriptionController.Show(MenuText.Named(c.Owned?.MesIdDescription)),
                Chosen = Choose,
                Refused = TellWhyNot,
                IsPossible = IsPossible,
                IsMarked = c => c.Owned?.Ability.Id == lifted,
            };
            ways.Told = text => descriptionController.Show(text);
            return [kinds, crafts];
        }

        protected override void OnOpen()
        {
            base.OnOpen();
            (isArranging, lifted) = (false, 0);
        }

        protected override void Refresh()
        {
            base.Refresh();
            kindColumn.Active = !isArranging;
            byHand.Active = isArranging;
            var known = CraftKind.Of(Member);
            kinds.Owner = Member.Id;
            kinds.First = Math.Max(0, known.FindIndex(static k => k.IsKnown));
            kinds.Show(known);
            ShowCrafts(crafts.Index);
        }

        void LookAt(CraftKind kind)
        {
            descriptionController.Show(kind.Description);
            ShowCrafts(0);
        }

        void ShowCrafts(int index)
        {
            var entries = kinds.Current?.Crafts(Member, isArranging ? 1 : cells.Columns) ?? [];
            crafts.Owner = kinds.Current is { } kind ? (Member.Id << 16) + kind.Command.AbilityGroupId : 0;
            crafts.Show(entries, index);
            isSomeKnown = entries.Exists(static c => c.Owned is not null);
            levelColumn.Show(
                craftList,
                (entries.Count + cells.Columns - 1) / cells.Columns,
                isSomeKnown && !isArranging ? kinds.Current?.Levels(Member, cells.Columns) ?? [] : []
            );
            noCraftText.Node.Active = !isSomeKnown;
            noCraftText.Text = MenuText.Of(entries.Count == 0 ? "MENU_ABILITY_UNUSABLE" : "MENU_ABILITY_NOTHING_LEARNT");
            orderButton?.Active = CanOrder;
        }

        protected override void OnLeafed()
        {
            Previous();
            kinds.Begin();
        }

        /// <summary>While they are put in order, whatever the member knows can be taken up, and any place will do.</summary>
        bool IsPossible(Craft craft) => isArranging ? craft.Owned is not null || lifted != 0 : craft.IsUsable;

        void TellWhyNot(Craft craft)
        {
            if (craft.Owned is not { } owned)
                return;
            if (owned.Ability.MenuFunctionGroupId == 0)
                descriptionController.Tell(MenuText.Of("MENU_ITEM_ONLY_FIGHTS"));
            else if (UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(owned.ContentId))
                descriptionController.Tell(MenuText.Of("MENU_ITEM_CANNOT_USE"));
        }

        void Choose(Craft craft)
        {
            if (isArranging)
                Place(craft);
            else
                Use(craft.Owned!);
        }

        bool CanOrder => isSomeKnown && !isArranging;

        public override bool CanLeaf => base.CanLeaf && !isArranging;

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (Step == 1 && CanOrder)
                help.Add(order);
        }

        protected override void UpdateKeys()
        {
            base.UpdateKeys();
            if (Step == 1 && CanOrder && MenuKeys.Take(Key.Shortcut))
                AskForOrder();
        }

        /// <summary>The key for it, or a button.</summary>
        public void AskForOrder()
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            ways.Offer(AbilityOrder.Ways(PutInOrder));
            Enter(ways);
        }

        void PutInOrder(OrderlyType way)
        {
            isArranging = way == OrderlyType.Self;
            if (isArranging)
            {
                crafts.Select(0);
                return;
            }
            AbilityOrder.Sort(Member.Id, kinds.Current!.Command, crafts.Entries.Select(static c => c.Owned), way);
            crafts.Begin();
        }

        /// <summary>The first choice takes a craft up, the second one is its new place.</summary>
        void Place(Craft craft)
        {
            if (lifted == 0)
            {
                lifted = craft.Owned!.Ability.Id;
                return;
            }
            int from = crafts.Find(c => c is Craft { Owned: { } owned } && owned.Ability.Id == lifted);
            AbilityOrder.Swap(Member.Id, kinds.Current!.Command, crafts.Entries.Select(static c => c.Owned), from, crafts.Index);
            lifted = 0;
            Refresh();
        }

        protected override bool LetGo()
        {
            if (lifted != 0)
                lifted = 0;
            else if (isArranging)
            {
                isArranging = false;
                Refresh();
                crafts.Begin();
                ShowHelp();
            }
            else
                return false;
            return true;
        }

        void Use(OwnedAbility owned)
        {
            if (
                MasterManager.GetData<FunctionGroup>(owned.Ability.MenuFunctionGroupId) is
                { Function1Id: (int)FunctionType.ScriptExecution } group
            )
            {
                new OwnedCharacterClient().UseNontarget(Member.Id, owned.Ability.Id, isPaid =>
                {
                    if (isPaid)
                        MenuManager.Instance.RequestScript(group.Function1Value1);
                    else
                        MenuSound.Play(SystemSeDefine.BeepId);
                });
                return;
            }
            targets.For(new UsedCraft(Member.Id, owned));
            Enter(targets);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class AbilityWindowController : CraftsScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class AbilityWindowController : CraftsScreen;
}
