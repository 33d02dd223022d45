/*
 * Shows the party's bags in two lists, a row of tabs (step 0) and the things themselves (step 1),
 * and leads on to the screens for targets, wear, counting and maps. The field purpose decides what
 * a choice does: Turn takes it from the tab under the cursor, Begin from the small menu of ways,
 * and Choose branches on it. ShowThings has to run after a change of purpose or of the bags,
 * because it also rebuilds the set of usable things that the list asks. The listed things are
 * copies, so changes go through OwnedItemClient or Bags, and the list is then read anew.
 */
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Message;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>The bags: things are used, looked at, put in order. The important ones have a leaf of their own.</summary>
    public abstract partial class ItemScreen : MenuScreen
    {
        /// <summary>What happens to the thing that is chosen.</summary>
        enum Purpose
        {
            Use,
            Look,
            Arrange,
            ThrowAway,
        }

        static readonly OwnedItemClient client = new();
        static readonly ListKeys leaves = new()
        {
            Columns = 3,
            Lines = Ends.Stop,
            Sides = Ends.Around,
        };
        static readonly ListKeys bag = new() { Columns = 2, PageLines = 10 };

        /// <summary>
        /// ContentIds of the shown things that pass CanUse. ShowThings fills it, so it is only as
        /// fresh as the last call.
        /// </summary>
        readonly HashSet<int> usable = [];
        Choice<CommandEntry, CommonCommand> tabs = null!;
        Choice<OwnedItemData, ItemListContentController> things = null!;
        /// <summary>
        /// Starts as Use, the zero value, which fits the first tab. Arrange and ThrowAway share the
        /// third tab, so the tab's index alone doesn't tell which of them is running.
        /// </summary>
        Purpose purpose;

        /// <summary>What waits for its new place.</summary>
        int lifted;

        partial Node tabList { get; set; }
        partial CustomScrollView itemList { get; set; }
        partial Label noItemText { get; set; }
        partial PartyColumn partyColumn { get; set; }
        partial ItemTale descriptionController { get; set; }
        protected override ItemTale Tale => descriptionController;
        partial SmallMenu ways { get; set; }
        partial TargetScreen targets { get; set; }
        partial WearScreen wear { get; set; }
        partial CountScreen count { get; set; }

        /// <summary>
        /// The order gives the steps: tabs are 0 and things are 1, and FirstStep, OnStep and
        /// ShowThings count on that.
        /// </summary>
        protected override IChoice?[] Lists()
        {
            tabs = new(tabList, leaves)
            {
                IsOneTap = true,
                Focused = _ => Turn(),
                Chosen = static t => t.Do!(),
                IsPossible = static t => t.IsPossible,
            };
            // Choose and the methods under it play their own sounds, since choice or beep depends
            // on the outcome. While arranging or throwing away, everything can be chosen;
            // otherwise a thing must be in usable or be an important one without a menu function.
            things = new(itemList, bag)
            {
                IsSilent = true,
                Focused = Describe,
                Chosen = Choose,
                Refused = i => descriptionController.Tell(MenuText.Of(IsForFights(i) ? "MENU_ITEM_ONLY_FIGHTS" : "MENU_ITEM_CANNOT_USE")),
                IsPossible = i => purpose is Purpose.Arrange or Purpose.ThrowAway || usable.Contains(i.ContentId) || IsOnlyCarried(i),
                IsMarked = i => i.ContentId == lifted,
            };
            ways.Told = text => descriptionController.Show(text);
            return [tabs, things];
        }

        protected override void Refresh()
        {
            partyColumn.Show();
            ShowTabs();
            ShowThings();
        }

        /// <summary>The last one tells what is being done.</summary>
        void ShowTabs()
        {
            // Names the running job on the third tab, so ShowTabs must follow when a job ends.
            string tidying = purpose switch
            {
                Purpose.Arrange => MenuText.Of("MENU_ITEM_SORT_IN_SELF"),
                Purpose.ThrowAway => MenuText.Of("MENU_ITEM_THROW"),
                _ => MenuText.Of("MENU_ITEM_TIDYDINESS"),
            };
            // Whether the third tab can be chosen is settled here from Bags.Things, even while the
            // important things are shown, and stays so until the next ShowTabs.
            tabs.Show([
                new(MenuText.Of("MENU_USE"), GoOn),
                new(MenuText.Of("MENU_ITEM_IMPORTANT_OBJECT"), GoOn),
                new(tidying, TidyUp, Bags.Things().Count > 0),
            ]);
        }

        /// <summary>
        /// With cursor memory the screen opens in the list again, but no deeper: step 3 would give
        /// 1, and step 0 stays 0. An empty list or a tidying job opens at the tabs.
        /// </summary>
        protected override int FirstStep =>
            UserDataManager.Instance.Config.IsCursorMemory && purpose is Purpose.Use or Purpose.Look && things.Entries.Count > 0
                ? Math.Min(Step, 1)
                : 0;

        /// <summary>The leaf under the cursor shows what is on it.</summary>
        void Turn()
        {
            // The third tab keeps a running job and otherwise counts as Use. Coming from Look at
            // index 1 to index 2 therefore gives Use, and the ordinary bags are shown under it.
            var leaf = tabs.Index switch
            {
                1 => Purpose.Look,
                2 when purpose is Purpose.Arrange or Purpose.ThrowAway => purpose,
                _ => Purpose.Use,
            };
            // Going from the first tab to the third in Use changes nothing, so the list and its
            // cursor are left alone.
            if (leaf == purpose)
                return;
            // Read before purpose is overwritten: only the end of a tidying job changes the third
            // tab's name.
            bool wasTidying = purpose is Purpose.Arrange or Purpose.ThrowAway;
            (purpose, lifted) = (leaf, 0);
            if (wasTidying)
                ShowTabs();
            ShowThings(0);
        }

        /// <summary>
        /// An index of 0 asks for the first entry; null leaves the place to the list.
        /// </summary>
        void ShowThings(int? index = null)
        {
            var shown = purpose == Purpose.Look ? Bags.Important() : Bags.Things();
            usable.Clear();
            // Must be filled before things.Show below, because the list's IsPossible looks in it.
            usable.UnionWith(shown.Where(CanUse).Select(static i => i.ContentId));
            noItemText.Node.Active = shown.Count == 0;
            noItemText.Text = MenuText.Of(purpose == Purpose.Look ? "MENU_NONE_ITEM_IMPORTANT_OBJECT" : "MENU_NONE_ITEM");
            // On the tabs, or with nothing in the list, no thing is described. Otherwise Describe
            // fills the text when an entry gets the focus.
            if (Step == 0 || shown.Count == 0)
                descriptionController.Show(null);
            things.Show(shown, index);
        }

        /// <summary>
        /// The blank_chart also needs leave to open the map at present. A thing without an Item has
        /// no id that could equal it, so that last test lets it through.
        /// </summary>
        static bool CanUse(OwnedItemData item) =>
            client.IsUseNonTargetFunction(item)
            && client.CanClickEquipItem(item)
            && (item.Item?.Id != Rows.Item.blank_chart || ProviderManager.Instance.SpcialFlagProvider.IsUsableMapCommand());

        /// <summary>
        /// Chooses the refusal text: an Item with function group 0 has nothing to do in the menu. A
        /// thing without an Item gets the general refusal.
        /// </summary>
        static bool IsForFights(OwnedItemData item) => item is { Item: not null, MenuFunctionGroupId: 0 };

        /// <summary>Most important things are there to be looked at.</summary>
        bool IsOnlyCarried(OwnedItemData item) => purpose == Purpose.Look && item.MenuFunctionGroupId == 0;

        /// <summary>
        /// Things that are only carried get no hint for choosing. The notebook keeps it, because
        /// UseImportant opens the words for it without asking for a function group.
        /// </summary>
        protected override KeyHelpIconManager.KeyHelpIconData? ChooseHelp =>
            Step > 0 && things.Current is { } item && IsOnlyCarried(item) && !IsNotebook(item) ? null : base.ChooseHelp;

        /// <summary>
        /// The step doesn't matter: Look belongs to tab 1, and all other purposes lead to tab 0.
        /// </summary>
        protected override void LeadTo(int step) => tabs.Select(purpose == Purpose.Look ? 1 : 0);

        /// <summary>
        /// An empty list is not entered, as there would be nothing to stand on.
        /// </summary>
        void GoOn()
        {
            if (things.Entries.Count > 0)
                Next();
        }

        protected override void OnStep()
        {
            // A lifted thing doesn't outlast a change of step, so a later first choice can't swap
            // it by surprise.
            lifted = 0;
            if (Step > 0 && things.Entries.Count == 0) // the last one is gone
                Previous();
            else if (Step == 0 && !IsSideBySide && purpose is Purpose.Arrange or Purpose.ThrowAway)
            {
                // Going back to the tabs with keys ends the job. Purpose is set first, since both
                // calls below read it. Where the lists stand side by side the job goes on until
                // Turn ends it.
                purpose = Purpose.Use;
                ShowTabs();
                ShowThings(0);
            }
        }

        void Describe(OwnedItemData item)
        {
            // The help is told again with each focus, because ChooseHelp depends on the thing
            // under the cursor.
            descriptionController.Show(item);
            ShowHelp();
        }

        void Choose(OwnedItemData item)
        {
            // Purpose is asked before the kind of thing, so something to wear can be moved or
            // thrown away like the rest. Only in Use does a missing Item lead to the wear screen.
            if (purpose == Purpose.Arrange)
                Place(item);
            else if (purpose == Purpose.ThrowAway)
                ThrowAway(item);
            else if (purpose == Purpose.Look)
                UseImportant(item);
            else if (item.Item is null)
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                wear.For(item, descriptionController);
                Enter(wear);
            }
            else
                Use(item);
        }

        static bool IsNotebook(OwnedItemData item) => item.ContentId == Rows.Content.notebook;

        /// <summary>The map of the world, at the place where the party is.</summary>
        static MenuScreen? Chart
        {
            get
            {
                // Without map data there is no chart, and UseImportant goes on to its next branch.
                if (MapUIManager.Instance.CreateGpsData() is not { } land)
                    return null;
                land.CurrentAreaId = UserDataManager.Instance.CurrentAreaId;
                return MenuManager.Instance.Chart?.For(land);
            }
        }

        void UseImportant(OwnedItemData item)
        {
            // The branches below fall through when their screen is missing: a blank_chart without
            // a Chart still runs its script if it has one, and beeps if not.
            var use = MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId)?.First;
            if (IsNotebook(item) && MenuManager.Instance.Screen?.ScreenOf(MenuCommandId.Words) is { } names)
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Enter(names);
            }
            else if (item.Item?.Id == Rows.Item.blank_chart && Chart is { } chart)
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Enter(chart);
            }
            else if (use is { FunctionId: (int)FunctionType.ScriptExecution, Value1: var script })
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                MenuManager.Instance.RequestScript(script);
            }
            else
                MenuSound.Play(SystemSeDefine.BeepId);
        }

        void Use(OwnedItemData item)
        {
            var use = MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId)?.First;
            switch ((FunctionType?)use?.FunctionId)
            {
                case null:
                    MenuSound.Play(SystemSeDefine.BeepId);
                    break;
                // Resting when nobody needs it is turned down here, before UseAlone, so the thing
                // is not used up for nothing. The guarded case has to stand before the general one
                // for scripts.
                case FunctionType.ScriptExecution when item.MenuFunctionGroupId == Rows.FunctionGroup.rest && !IsAnybodyTired():
                    MenuSound.Play(SystemSeDefine.BeepId);
                    descriptionController.Tell(MenuText.Of("MENU_ITEM_NO_USE"));
                    break;
                case FunctionType.ScriptExecution:
                    UseAlone(item, SystemSeDefine.ChoiceId, () => MenuManager.Instance.RequestScript(use!.Value.Value1));
                    break;
                case FunctionType.LearningAbility:
                    // Value3 is the number of the message row that TellLearnt shows.
                    UseAlone(item, LessonSound(item), () => TellLearnt(use!.Value.Value3));
                    break;
                // All other functions need somebody to work on: the thing is handed over by its
                // ContentId, and the target screen does the rest.
                default:
                    MenuSound.Play(SystemSeDefine.ChoiceId);
                    targets.For(new UsedItem(item.ContentId));
                    Enter(targets);
                    break;
            }
        }

        /// <summary>
        /// Looks at each place in the party; an empty one counts as not tired. 50 of 80 HP is
        /// enough for true, but with full HP and MP a condition that outlasts sleep gives false,
        /// since rest wouldn't help.
        /// </summary>
        static bool IsAnybodyTired() =>
            Enumerable
                .Range(0, SystemConfig.Instance.MemberMaxCount)
                .Select(UserDataManager.Instance.GetMemberData)
                .Any(static m =>
                    m?.Parameter is { } p
                    && (
                        p.CurrentHP < p.ConfirmedMaxHp()
                        || p.CurrentMP < p.ConfirmedMaxMp()
                        || p.CurrentConditionList.Exists(static c => !ConditionUtility.OutlastsSleep(c.Id))
                    )
                );

        /// <summary>
        /// The thing's own sound, unless its number is 0 or there is no Item.
        /// </summary>
        static int LessonSound(OwnedItemData item) => item.Item is { MenuSeAssetId: not 0 and var own } ? own : SystemSeDefine.SaveComplete;

        /// <summary>
        /// Sound and consequence wait for the client's answer: if the use fails there is a beep,
        /// and then is not run.
        /// </summary>
        static void UseAlone(OwnedItemData item, int sound, Action then) => client.UseNontargetFunction(item.ContentId, isUsed =>
            {
                MenuSound.Play(isUsed ? sound : SystemSeDefine.BeepId);
                if (isUsed)
                    then();
            });

        void TellLearnt(int message)
        {
            // Refresh comes before the message, because showing the list writes to the same
            // description and would wipe it out.
            Refresh();
            if (MasterManager.GetData<MessageConclusion>(message) is { } row)
                descriptionController.Tell(MessageParser.ParseMacro(MessageManager.Instance!.GetMessage(row.MessageId, true)));
            // The last thing may have been used up; then the player goes back to the tabs.
            if (things.Entries.Count == 0)
                Previous();
        }

        void TidyUp()
        {
            // Sorting by name is offered in Japanese only; in other languages the spread adds
            // nothing.
            ways.Offer([
                new(MenuText.Of("MENU_ITEM_SORT_IN_SELF"), () => Begin(Purpose.Arrange))
                {
                    About = MenuText.Of("MENU_ITEM_SORT_IN_SELF_DESC"),
                },
                Sorting("MENU_COMMAND_ITEM", "MENU_ITEM_SORT_ITEM_DESC", ItemOrganizeId.Item),
                Sorting("MENU_ITEM_SORT_WEAPON", "MENU_ITEM_SORT_WEAPON_DESC", ItemOrganizeId.Wepon),
                Sorting("MENU_ITEM_SORT_ARMOR", "MENU_ITEM_SORT_ARMOR_DESC", ItemOrganizeId.Armor),
                .. SystemConfig.Instance.Language == Language.Ja
                    ? (CommandEntry[])[Sorting("MENU_ITEM_SORT_NAME", "MENU_ITEM_SORT_NAME_DESC", ItemOrganizeId.Name)]
                    : [],
                new(MenuText.Of("MENU_ITEM_THROW"), () => Begin(Purpose.ThrowAway)) { About = MenuText.Of("MENU_ITEM_THROW_DESC") },
            ]);
            Enter(ways);
        }

        /// <summary>A finger has seen nothing of it before: it is asked.</summary>
        CommandEntry Sorting([KeyOf("message_conclusion")] string text, [KeyOf("message_conclusion")] string about, ItemOrganizeId order) =>
            new(MenuText.Of(text), () =>
            {
                if (IsSideBySide)
                    Ask([about], () => Sort(order));
                else
                    Sort(order);
            }) { About = MenuText.Of(about) };

        void Sort(ItemOrganizeId order)
        {
            // The new order is saved first, because ShowThings reads it back through Bags.
            Bags.Sort(order);
            tabs.Select(0);
            ShowThings(0);
        }

        /// <summary>
        /// Purpose is set before the list is shown, so that everything in it can be chosen when
        /// Next enters it.
        /// </summary>
        void Begin(Purpose purpose)
        {
            this.purpose = purpose;
            ShowThings(0);
            Next();
        }

        /// <summary>The first choice takes a thing up, the second one is its new place.</summary>
        void Place(OwnedItemData item)
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // 0 stands for nothing lifted; any other value is a ContentId.
            if (lifted == 0)
            {
                lifted = item.ContentId;
                return;
            }
            // With A, B, C in the list, lifting A and choosing C keeps C, B, A. Choosing the
            // lifted thing again swaps it with itself and so just lays it down. If it is no longer
            // listed, nothing is swapped.
            if (things.Entries.FirstOrDefault(i => i.ContentId == lifted) is { } first)
                Bags.Swap(things.Entries, first, item);
            // Cleared before the list is shown, or IsMarked would still mark the thing.
            lifted = 0;
            ShowThings();
        }

        void ThrowAway(OwnedItemData item)
        {
            if (ShopUtility.IsPrecious(item))
            {
                MenuSound.Play(SystemSeDefine.BeepId);
                descriptionController.Tell(MenuText.Of("MENU_ITEM_THROW_NOT"));
                return;
            }
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // Worn pieces can't be thrown away: of 5 with 2 worn, 3 are free, and throwing 1 shows
            // 2 left. Bags.Things leaves out what is worn to the last piece, so this isn't 0 for a
            // listed thing.
            int free = item.Count - item.EquipCount;
            count.For(
                new(MenuText.Of("MENU_ITEM_THROW_HOW_MANY"), item.Name, free, n => client.RemoveOwnedItem(item.ContentId, n))
                {
                    Sums = [new(MenuText.Of("MENU_SHOP_POSSESSION_COUNT"), free, n => free - n)],
                    Verb = MenuText.Of("MENU_ITEM_THROW"),
                }
            );
            Enter(count);
        }

        /// <summary>
        /// True tells the caller that a lifted thing was put down, false that there was none.
        /// </summary>
        protected override bool LetGo()
        {
            bool wasLifted = lifted != 0;
            lifted = 0;
            return wasLifted;
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ItemWindowController : ItemScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ItemWindowController : ItemScreen;
}
