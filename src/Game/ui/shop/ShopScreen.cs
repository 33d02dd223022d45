/*
 * Runs a shop as two lists, commands and goods, where the first two commands switch between buying
 * and selling. For sets the products before the screen opens, Lists wires both lists, and Refresh
 * fills them from the current state. Moving the cursor leads through Turn to ShowGoods, or through
 * Describe to the panels beside the list. Choosing an entry goes to Offer, which opens the count
 * or the learn screen with a callback that makes the trade and rings the till. The flag isSelling
 * is shared by nearly all of this and must agree with the goods in the list.
 */
using Engine;
using Serial;
using Vorn.Data;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>A counter: what is for sale, and what the party would part with. Beside it stands what a trade would change.</summary>
    public abstract partial class ShopScreen : MenuScreen
    {
        static readonly ListKeys counter = new() { PageLines = 11 };

        IReadOnlyList<ShopProductData> products = [];
        ContentType kind;
        bool isSelling;
        string name = "";
        Choice<CommandEntry, CommonCommand> commands = null!;
        Choice<Goods, GoodsRow> goods = null!;

        partial Label nameText { get; set; }
        partial Picture kindSign { get; set; }

        /// <summary>The picture of each kind of shop, by its name.</summary>
        partial Node signs { get; set; }
        partial Node commandList { get; set; }
        partial CustomScrollView goodsList { get; set; }
        partial Label haveCaption { get; set; }
        partial Label wornCaption { get; set; }
        partial Label noItemText { get; set; }
        partial FittingColumn party { get; set; }

        /// <summary>What one piece would change for the purse and the bags.</summary>
        partial Node sums { get; set; }
        partial EquipmentStatusContentController purse { get; set; }
        partial EquipmentStatusContentController bags { get; set; }
        partial ItemTale descriptionController { get; set; }
        protected override ItemTale Tale => descriptionController;
        partial CountScreen count { get; set; }
        partial LearnScreen learn { get; set; }

        /// <summary>For fingers: on the button that does the same as a second tap.</summary>
        partial Label? tradeText { get; set; }

        /// <summary>What was bought can be put on here.</summary>
        public partial EquipmentScreen? Equipment { get; set; }

        string Verb => MenuText.Of(isSelling ? "MENU_SHOP_SELL_KANJI" : "MENU_SHOP_BUY_KANJI");

        static UserDataManager Data => UserDataManager.Instance;

        /// <summary>To be said before it is opened.</summary>
        public void For(string name, IReadOnlyList<ShopProductData> products)
        {
            (this.name, this.products, isSelling) = (name, products, false);
            // The kind is taken from the products as a whole; it picks the sign, the captions and
            // whether equipment is on offer.
            kind = ShopUtility.GetContentType(products);
        }

        protected override IChoice?[] Lists()
        {
            commands = new(commandList)
            {
                Remembers = false,
                IsOneTap = true,
                Focused = _ => Turn(),
                Chosen = static c => c.Do!(),
                IsPossible = static c => c.IsPossible,
            };
            // Only entries with Most above zero reach Offer. The others are answered by WhyNot,
            // whose reasons make sense only at zero.
            goods = new(goodsList, counter)
            {
                Remembers = false,
                Focused = Describe,
                Chosen = Offer,
                Refused = g => descriptionController.Tell(g.WhyNot()),
                IsPossible = static g => g.Most > 0,
            };
            return [commands, goods];
        }

        /// <summary>Whoever comes in sees the goods first.</summary>
        protected override int FirstStep => !IsSideBySide && goods.Entries.Count > 0 ? 1 : 0;

        /// <summary>Whoever comes in wants to know what things are worth.</summary>
        protected override void OnOpen() => descriptionController.ShowsValues = true;

        protected override void Refresh()
        {
            nameText.Text = name;
            kindSign.Sprite = signs.Find($"{kind}")?.Get<Picture>()?.Sprite;
            List<CommandEntry> all =
            [
                new(MenuText.Of("MENU_SHOP_BUY"), GoOn),
                new(MenuText.Of("MENU_SHOP_SELL"), GoOn),
                new(
                    MenuText.Of("MENU_COMMAND_EQUIPMENT"),
                    Wear,
                    Equipment is not null && kind is not (ContentType.Item or ContentType.MagicItem)
                ),
            ];
            if (!IsSideBySide) // fingers have a button for it
                all.Add(new(MenuText.Of("MENU_SHOP_COME_OUT"), Leave));
            int shown = isSelling ? 1 : 0;
            commands.Show(all, IsSideBySide ? shown : null); // fingers come back to the leaf that they left
            ShowGoods();
        }

        /// <summary>The command under the cursor shows what it is about.</summary>
        void Turn()
        {
            // Commands beyond the first two leave the goods as they are. Coming back to the
            // command whose goods are already shown does nothing either, so the cursor in the
            // goods isn't thrown back to the top.
            if (commands.Index > 1 || isSelling == (commands.Index == 1))
                return;
            isSelling = commands.Index == 1;
            ShowGoods(0);
        }

        /// <summary>
        /// Without an index this is a refresh, and the list settles its own cursor, except after a
        /// sale that emptied an entry.
        /// </summary>
        void ShowGoods(int? index = null)
        {
            List<Goods> shown = isSelling ? [.. Bags.Everything().Select(Goods.Of)] : [.. products.Select(Goods.Of)];
            noItemText.Node.Active = shown.Count == 0;
            bool isCraft = !isSelling && kind == ContentType.Ability;
            haveCaption.Text = MenuText.Of(isCraft ? "MENU_PARAMETER_LV" : "MENU_SHOP_POSSESSION_COUNT");
            wornCaption.Text = shown.Exists(static g => g.IsWearable) ? MenuText.Of("MENU_SHOP_EQUIPMENT_NUMBER") : "";
            tradeText?.Text = Verb;
            // Must be worked out before goods.Show, while the list still has its old count. If 5
            // entries become 4 with the cursor at 3, it goes to 2; at 0 it stays there.
            bool isSoldOut = isSelling && index is null && shown.Count < goods.Count;
            goods.Show(shown, isSoldOut ? Math.Max(0, goods.Index - 1) : index);
        }

        /// <summary>What is under the cursor, by a button.</summary>
        public void Choose()
        {
            if (IsOnTop)
                goods.Choose();
        }

        /// <summary>
        /// Equipment can't be null here, since Refresh makes the command possible only where it is
        /// set.
        /// </summary>
        void Wear() => Enter(Equipment!, 0);

        /// <summary>
        /// Puts the command cursor on the side that the goods belong to; it may have been resting
        /// on a command that doesn't turn them.
        /// </summary>
        protected override void LeadTo(int step) => commands.Select(isSelling ? 1 : 0);

        void GoOn()
        {
            if (goods.Entries.Count > 0)
                Next();
        }

        protected override void OnStep()
        {
            // A sale can empty the list while the cursor is in it, and an empty list has nothing
            // to stand on.
            if (Step > 0 && goods.Entries.Count == 0) // the last one is sold
                Previous();
            // Where the goods are in use, Describe looks after the panels. Otherwise they are
            // cleared, so that nothing tells of an entry that isn't under the cursor.
            if (Step > 0 || IsSideBySide && goods.Entries.Count > 0)
                return;
            descriptionController.Show(null);
            party.Node.Active = sums.Active = false;
        }

        void Describe(Goods entry)
        {
            if (entry.Thing is { } thing)
                descriptionController.Show(thing);
            else
                descriptionController.Show(entry.About);
            // The party is of interest only when buying craft, lessons or things to wear; all
            // else, and every sale, shows the sums.
            var lesson = isSelling ? null : entry.Lesson;
            bool isForSomebody = !isSelling && (lesson is not null || entry.Craft is not null || entry.IsWearable);
            party.Node.Active = isForSomebody;
            sums.Active = !isForSomebody;
            bags.Node.Active = entry.Craft is null;
            // The pattern matches only if there is a lesson, so a null one falls through to craft
            // that the whole party learns.
            if (lesson is var (craft, content))
                party.Show(craft, content);
            else if (!isSelling && entry.Craft is { } shared)
                party.ShowUsers(shared);
            else if (isForSomebody)
            {
                party.Show(entry.Thing!);
                // If nobody in the party can use it, the description names the trades that can.
                if (!party.IsForAnybody)
                    descriptionController.Show(entry.Thing, entry.Wearers);
            }
            else
            {
                // The sign is that of the purse, and the bags go the other way. Buying at 120 with
                // 500 in the purse and 2 in the bags shows 380 and 3; selling shows 620 and 1.
                // Where Most is zero, both stay as they are.
                int one = isSelling ? 1 : -1;
                purse.Show(
                    MenuText.Of("MENU_TOP_GILL"),
                    Data.OwendGil,
                    entry.Most == 0 ? Data.OwendGil : Data.OwendGil + one * entry.Price
                );
                bags.Show(MenuText.Of("MENU_SHOP_POSSESSION_COUNT"), entry.InBags, entry.Most == 0 ? entry.InBags : entry.InBags - one);
            }
            ShowHelp();
        }

        void Offer(Goods entry)
        {
            if (entry.Craft is not null && SystemConfig.Instance.IsShopToSelectAbilityTarget())
            {
                // The question is built only once a member and a slot are picked. Its number is
                // ignored, because craft is learned once.
                learn.For(entry, place =>
                    HowMany(entry, _ => Ring(ShopUtility.BuyMagic(entry.Product!, place.Learner!.Member.Id, place.Slot)))
                );
                Enter(learn);
                return;
            }
            count.For(HowMany(entry, n => Ring(Trade(entry, n))));
            Enter(count);
        }

        /// <summary>
        /// Product tells the direction: it is set for what is for sale, and without it Thing is
        /// what the party owns.
        /// </summary>
        static bool Trade(Goods entry, int count) =>
            entry.Product is { } product ? ShopUtility.BuyItem(product, count) : ShopUtility.Sell(entry.Thing!, count);

        /// <summary>The till, if money changed hands.</summary>
        static void Ring(bool isDone) => MenuSound.Play(isDone ? SystemSeDefine.ShopAccounting : SystemSeDefine.BeepId);

        CountQuestion HowMany(Goods entry, Action<int> trade)
        {
            // Here the sign is that of the bags, opposite to the one in Describe. Selling 3 at 50
            // with 200 in the purse and 5 in the bags gives 200 + 150 = 350 and 5 - 3 = 2.
            int sign = isSelling ? -1 : 1;
            // Only buying asks for a discount, and it does so with the number, so the total need
            // not be price times count.
            Func<int, int> total = isSelling
                ? n => n * entry.Price
                : n => ProviderManager.Instance.ShopDiscountProvider.GetDiscountPrice(entry.Price, n);
            string title =
                entry.Craft is not null ? MenuText.Of("MENU_SHOP_BUY_ABILITY")
                : isSelling ? MenuText.Of("MENU_SHOP_SELL_HOW_MANY")
                : MenuText.Of("MENU_SHOP_BUY_HOW_MANY");
            List<CountedSum> changes =
            [
                new(MenuText.Of(entry.Craft is null ? "MENU_SHOP_TOTAL" : "MENU_SHOP_PRICE"), null, total),
                new(MenuText.Of("MENU_TOP_GILL"), Data.OwendGil, n => Data.OwendGil - sign * total(n)),
            ];
            // Craft never lies in the bags, so its level is shown first and the line for the bags
            // is left out.
            if (entry.Craft is { } craft)
                changes.Insert(0, new(MenuText.Of("MENU_PARAMETER_LV"), null, _ => craft.AbilityLv));
            else
                changes.Add(new(MenuText.Of("MENU_SHOP_POSSESSION_COUNT"), entry.InBags, n => entry.InBags + sign * n));
            return new(title, entry.Name, entry.Craft is null ? entry.Most : 1, trade)
            {
                Sums = changes,
                IsOnly = entry.Craft is not null,
                Verb = Verb,
            };
        }

        /// <summary>The game comes back while the counter can still be seen.</summary>
        protected override void Leave() => OnCancel?.Invoke();
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ShopController : ShopScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ShopController : ShopScreen;
}
