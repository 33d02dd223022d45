/*
 * Moves items between the party's bags and a storage shelf, with one list of commands that picks
 * the direction and one of parcels that shows the side things leave. The flag isTaking is the
 * shared state: Turn sets it from the command cursor, and captions, speech, parcels and the client
 * call in Move follow it. A chosen command steps on to the parcels, a chosen parcel opens the
 * count screen, and the number confirmed there goes to Move.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>Left luggage: the bags and the shelf in one list, and which way things go.</summary>
    public abstract partial class WarehouseScreen : MenuScreen
    {
        static readonly OwnedItemClient client = new();
        static readonly ListKeys shelves = new() { Columns = 2, PageLines = 7 };

        readonly LiveList<Label> fromCaptions = new(),
            intoCaptions = new();
        Choice<CommandEntry, CommonCommand> commands = null!;
        Choice<Parcel, ParcelRow> parcels = null!;

        /// <summary>From the shelf, not onto it.</summary>
        bool isTaking;

        partial Node commandList { get; set; }
        partial CustomScrollView itemList { get; set; }
        partial Label commentText { get; set; }
        partial Label noItemText { get; set; }
        partial FittingColumn party { get; set; }
        partial ItemTale descriptionController { get; set; }
        protected override ItemTale Tale => descriptionController;
        partial CountScreen count { get; set; }

        /// <summary>For fingers: on the button that does the same as a second tap.</summary>
        partial Label? moveText { get; set; }

        string Verb => MenuText.Of(isTaking ? "MENU_WAREHOUSE_DRAW_OUT" : "MENU_WAREHOUSE_DEPOSIT");

        protected override IChoice?[] Lists()
        {
            commands = new(commandList)
            {
                IsOneTap = true,
                Focused = _ => Turn(),
                Chosen = static c => c.Do!(),
            };
            // IsPossible turns away a parcel whose Most is 0, so AskHowMany can count on at least
            // one to move.
            parcels = new(itemList, shelves)
            {
                Remembers = false,
                Focused = Describe,
                Chosen = AskHowMany,
                Refused = _ => descriptionController.Tell(MenuText.Of("MENU_SHOP_NO_ROOM")),
                IsPossible = static p => p.Most > 0,
            };
            return [commands, parcels];
        }

        protected override void Refresh()
        {
            // The order matters: Turn and LeadTo take index 0 for deposit and index 1 for drawing
            // out, so further commands must come after these two. Both run GoOn, because the
            // cursor has already set the direction.
            List<CommandEntry> all = [new(MenuText.Of("MENU_WAREHOUSE_DEPOSIT"), GoOn), new(MenuText.Of("MENU_WAREHOUSE_DRAW_OUT"), GoOn)];
            if (!IsSideBySide) // fingers have a button for it
                all.Add(new(MenuText.Of("MENU_SHOP_COME_OUT"), Leave));
            commands.Show(all);
            ShowParcels(IsSideBySide ? null : 0); // fingers stay where they were
        }

        /// <summary>The command under the cursor shows the side that it is about.</summary>
        void Turn()
        {
            // Index 2 is the way out and has no side, so the last one stays on show. The second
            // test ends the call when nothing changes: with isTaking false at index 0, both sides
            // of it are false, and the list keeps its cursor.
            if (commands.Index > 1 || isTaking == (commands.Index == 1))
                return;
            isTaking = commands.Index == 1;
            ShowParcels(0);
            // The step is the same, but the speech depends on the side and on whether its list is
            // empty, so it is written again here.
            OnStep();
        }

        void ShowParcels(int? index)
        {
            var shown = isTaking ? Parcel.OnShelf() : Parcel.InBags();
            noItemText.Node.Active = shown.Count == 0;
            noItemText.Text = MenuText.Of(isTaking ? "MENU_WAREHOUSE_NOTHING_NO_SAVINGS" : "MENU_NONE_ITEM");
            string bags = MenuText.Of("MENU_WAREHOUSE_BAGS"),
                shelf = MenuText.Of("MENU_WAREHOUSE_SHELF");
            foreach (var caption in fromCaptions)
                caption.Text = isTaking ? shelf : bags;
            foreach (var caption in intoCaptions)
                caption.Text = isTaking ? bags : shelf;
            moveText?.Text = Verb;
            parcels.Show(shown, index);
        }

        /// <summary>What is under the cursor, by a button.</summary>
        public void Choose()
        {
            if (IsOnTop)
                parcels.Choose();
        }

        /// <summary>
        /// Keeps the command cursor on the side that is shown, whichever step is entered.
        /// </summary>
        protected override void LeadTo(int step) => commands.Select(isTaking ? 1 : 0);

        void GoOn()
        {
            // An empty side is not entered, as there would be nothing to choose in it.
            if (parcels.Entries.Count > 0)
                Next();
        }

        protected override void OnStep()
        {
            if (Step > 0 && parcels.Entries.Count == 0) // everything has gone to the other side
            {
                Previous();
                return;
            }
            bool isChoosing = Step > 0 || IsSideBySide;
            string comment = MenuText.Of(
                !isChoosing ? "MENU_WAREHOUSE_GREETING"
                : isTaking ? "MENU_WAREHOUSE_DRAW_OUT_SPEECH"
                : "MENU_WAREHOUSE_DEPOSIT_SPEECH"
            );
            // The speech has two homes. While a parcel is described, it goes to commentText;
            // otherwise it takes the place of the description, and the party column, which belongs
            // to a parcel, is hidden.
            bool isTelling = isChoosing && parcels.Entries.Count > 0; // of the thing under the cursor
            commentText.Text = isTelling ? comment : "";
            if (isTelling)
                return;
            descriptionController.Show(comment);
            party.Node.Active = false;
        }

        void Describe(Parcel parcel)
        {
            descriptionController.Show(parcel.Thing);
            // The party column is for things without Item data; for the rest it is hidden and not
            // filled.
            party.Node.Active = parcel.Thing.Item is null;
            if (parcel.Thing.Item is null)
                party.Show(parcel.Thing);
            ShowHelp();
        }

        void AskHowMany(Parcel parcel)
        {
            var (here, there) = isTaking
                ? ("MENU_WAREHOUSE_SHELF", "MENU_WAREHOUSE_BAGS")
                : ("MENU_WAREHOUSE_BAGS", "MENU_WAREHOUSE_SHELF");
            // The count begins at the most that can go. The sums follow the number: with 5 here
            // and 2 there, choosing 3 shows 2 and 5.
            count.For(
                new(
                    MenuText.Of(isTaking ? "MENU_WAREHOUSE_HOW_MANY_WANT" : "MENU_WAREHOUSE_HOW_MANY_GIVE"),
                    parcel.Thing.Name,
                    parcel.Most,
                    n => Move(parcel, n)
                )
                {
                    First = parcel.Most,
                    Verb = Verb,
                    Sums =
                    [
                        new(MenuText.Of(here), parcel.Here, n => parcel.Here - n),
                        new(MenuText.Of(there), parcel.There, n => parcel.There + n),
                    ],
                }
            );
            Enter(count);
        }

        void Move(Parcel parcel, int count)
        {
            int thing = parcel.Thing.ContentId;
            // The client's answer decides: false means that the move was turned down, and the
            // player hears a beep.
            if (!(isTaking ? client.WithdrawByWarehouse(thing, count) : client.EntrustByWarehouse(thing, count)))
                MenuSound.Play(SystemSeDefine.BeepId);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class WarehouseController : WarehouseScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class WarehouseController : WarehouseScreen;
}
