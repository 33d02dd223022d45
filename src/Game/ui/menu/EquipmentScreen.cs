using Engine;
using Serial;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>What a member wears: a command, a place of the body, and what fits there with what would change by it.</summary>
    public abstract partial class EquipmentScreen : MemberScreen
    {
        static readonly OwnedCharacterClient client = new();
        static readonly ListKeys bar = new()
        {
            Columns = 3,
            Acceleration = 0,
            LeastWait = 0,
        };
        static readonly ListKeys grid = new() { Columns = 2, Sides = Ends.Stop };
        static readonly ListKeys pages = new() { PageLines = 6 };

        Choice<CommandEntry, CommonCommand>? commands;
        Choice<WornItem, EquipmentInfoContentView> slots = null!;
        Choice<OwnedItemData, ItemListContentController> items = null!;

        /// <summary>Only with keys: fingers have buttons.</summary>
        partial Node? commandList { get; set; }
        partial Node slotList { get; set; }
        partial CustomScrollView itemList { get; set; }
        partial EquipmentPlaceView? place { get; set; }
        partial EquipmentStatusController statusController { get; set; }
        partial ItemTale descriptionController { get; set; }
        protected override ItemTale Tale => descriptionController;

        protected override MenuCommandId CommandId => MenuCommandId.Equipment;
        bool IsOnlyAccessory =>
            ProviderManager.Instance.CharacterInfomationProvider.IsChangeEquipmentOnlyAccessory(Member.characterStatusId);

        protected override IChoice?[] Lists()
        {
            commands = commandList is null
                ? null
                : new(commandList, bar)
                {
                    Focused = _ => Tell(),
                    Chosen = static c => c.Do!(),
                    IsPossible = static c => c.IsPossible,
                };
            slots = new(slotList, IsSideBySide ? ListKeys.Usual : grid)
            {
                Focused = LookAt,
                Chosen = _ => ChooseFor(),
                IsPossible = w => CanChange(w.Slot),
            };
            items = new(itemList, pages)
            {
                First = 1, // the first entry is to wear nothing
                Remembers = false,
                Focused = Compare,
                Chosen = Wear,
                IsPossible = i => CanChange(slots.Current.Slot) && !(IsSideBySide && IsWorn(i)) && !(i.IsRemoveItem && IsBare),
            };
            return [commands, slots, items];
        }

        /// <summary>There is nothing to take off.</summary>
        bool IsBare => slots.Current.Item is null or { IsRemoveItem: true };

        void ChooseFor()
        {
            if (IsSideBySide || items.Entries.Any(i => !i.IsRemoveItem || !IsBare))
                Next();
            else
                descriptionController.Tell(MenuText.Of("MENU_EQUIPMENT_NOTHING_FITS"));
        }

        bool IsWorn(OwnedItemData item) => item.ContentId == slots.Current.Item?.ContentId;

        bool CanChange(EquipSlotType slot) => slot is EquipSlotType.Slot5 or EquipSlotType.Slot6 || !IsOnlyAccessory;

        /// <summary>After a new trade: says what has become of the clothes.</summary>
        public void OpenDressed(int targetIndex, bool isBest)
        {
            Open(targetIndex, canLeaf: false);
            descriptionController.Tell(MenuText.Of(isBest ? "MENU_JOB_CHANGE_EQUIP_MOST_POWERFUL" : "MENU_JOB_CHANGE_EQUIP_REMOVE"));
        }

        /// <summary>Whose cursors remember their places comes back to the place that was looked at.</summary>
        protected override int FirstStep => Data.Config.IsCursorMemory ? Math.Min(Step, 1) : 0;

        protected override void Refresh()
        {
            base.Refresh();
            slots.Owner = Member.Id;
            descriptionController.Show(null);
            statusController.Show(Member, null);
            commands?.Show([
                new(MenuText.Of("MENU_COMMAND_EQUIPMENT"), Next) { About = MenuText.Of("MENU_EQUIPMENT_ABOUT") },
                new(MenuText.Of("MENU_EQUIPMENT_MOST_POWERFUL"), Strongest, !IsOnlyAccessory)
                {
                    About = MenuText.Of("MENU_EQUIPMENT_MOST_POWERFUL_ABOUT"),
                },
                new(MenuText.Of("MENU_EQUIPMENT_UNSET_GROSS"), RemoveEverything, !IsOnlyAccessory)
                {
                    About = MenuText.Of("MENU_EQUIPMENT_UNSET_GROSS_ABOUT"),
                },
            ]);
            slots.Show(WornItem.Of(Member));
            Tell();
        }

        /// <summary>What the command under the cursor does.</summary>
        void Tell()
        {
            if (Step == 0 && commands is { Count: > 0 })
                descriptionController.Show(commands.Current!.About);
        }

        protected override void LeadTo(int step) => commands?.Select(0);

        /// <summary>With keys the things that fit take the place of all others.</summary>
        protected override void OnStep()
        {
            if (IsSideBySide)
                return;
            Tell();
            bool isChoosing = Step == 2;
            slotList.Active = !isChoosing;
            commandList?.Active = !isChoosing;
            place?.Node.Active = isChoosing;
            if (isChoosing)
                place?.Show(slots.Current, slots.Entries);
        }

        protected override void OnLeafed()
        {
            if (Step == 2)
                Previous(); // what is in sight fits somebody else
            slots.Begin();
        }

        void LookAt(WornItem place)
        {
            statusController.Show(Member, null);
            descriptionController.Show(place.Item);
            items.Show(Candidates(place), 1);
            ShowHelp();
        }

        /// <summary>Fingers see what is worn among the others, greyed; for keys it stands above the list.</summary>
        List<OwnedItemData> Candidates(WornItem place)
        {
            var owned = Data.GetOwnedItemsClone();
            bool isBoth = Member.GetEquipDominantArmType() == EquipDominantType.Ambidextrous;
            var fitting = ItemFilters.GetEquipItems(owned, place.Slot, Member);
            if (!IsSideBySide)
                fitting.RemoveAll(i => i.ContentId == place.Item?.ContentId);
            if (ItemFilters.GetNonEquipItem(owned, place.Slot, Member.GetDominantArm(), isBoth) is { } nothing)
                fitting.Insert(0, nothing);
            return fitting;
        }

        void Compare(OwnedItemData item)
        {
            descriptionController.Show(item);
            statusController.Show(Member, Wearing(item));
            ShowHelp();
        }

        /// <summary>The member as he would be with it.</summary>
        OwnedCharacterData? Wearing(OwnedItemData item)
        {
            if (item.Content is not { } content || IsWorn(item))
                return null;
            var then = new OwnedCharacterData(Member);
            client.SetEquip(then, slots.Current.Slot, content, isTemporaryEquipment: true);
            return then;
        }

        void Wear(OwnedItemData item)
        {
            client.SetEquip(Member.Id, slots.Current.Slot, Data.SearchOwnedItem(item.ContentId)!);
            Refresh();
            Previous();
        }

        /// <summary>A command, or a button for fingers.</summary>
        public void Strongest() => Change(() => client.SetStrongestEquip(Member.Id), "MENU_JOB_CHANGE_EQUIP_MOST_POWERFUL");

        /// <summary>What follows is mostly to put something on.</summary>
        public void RemoveEverything()
        {
            commands?.Select(0);
            Change(() => client.RemoveAllEquip(Member.Id), "MENU_EQUIPMENT_NOTHING_ON");
        }

        /// <summary>Says what has become of the clothes: nobody shall go into a fight without them and not know.</summary>
        void Change(Action change, string told)
        {
            if (IsOnlyAccessory)
                return;
            change();
            Refresh();
            descriptionController.Tell(MenuText.Of(told));
        }

        protected override void UpdateKeys()
        {
            if (Step < 2)
                base.UpdateKeys();
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class EquipmentWindowController : EquipmentScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class EquipmentWindowController : EquipmentScreen;
}
