/*
 * Lets the player choose which member learns a bought craft and in which of three places. The
 * caller hands over the craft and the final question through For before opening; OnOpen then
 * empties the list, and Refresh fills it and picks the first cursor place. Choosing an empty place
 * leads straight to the count screen, while a filled one first asks whether the old craft may be
 * forgotten. LearnerView shows the state of one member beside the places.
 */
using System.Globalization;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Who may learn a craft: they cheer. The others stand in the dark, and a word tells why.</summary>
public sealed partial class LearnerView : Component
{
    partial Fan figure { get; set; }
    partial Label nameText { get; set; }
    partial Label stateText { get; set; }

    /// <summary>
    /// A gap in the party hides the whole view, and the old texts stay in it unseen.
    /// </summary>
    public void Show(Learner? learner)
    {
        Node.Active = learner is not null;
        if (learner is null)
            return;
        figure.Show(learner.Member, learner.CanLearn, isPale: !learner.CanLearn);
        nameText.Text = learner.Member.Name;
        nameText.Color = learner.CanLearn ? TextColors.White : TextColors.Gray;
        // Known is tested first, so a member who has the craft already reads as having learned it
        // even if he is not allowed it.
        stateText.Text =
            learner.IsKnown ? MenuText.Of("MENU_SHOP_LEARNED")
            : learner.IsAllowed ? ""
            : MenuText.Of("MENU_SHOP_LEARN_CAN_NOT");
    }
}

/// <summary>In titles whose shops teach one member: who learns it, and in which place? What lies there is forgotten, and that is asked first.</summary>
public sealed partial class LearnScreen : MenuScreen
{
    /// <summary>The members as they stand: the first and the third on the left.</summary>
    static readonly int[] order = [0, 2, 1, 3];

    readonly LiveList<LearnerView> learners = new();
    Choice<CraftPlace, CraftPlaceRow> places = null!;
    Goods craft = null!;
    Func<CraftPlace, CountQuestion> purchase = null!;

    partial Label questionText { get; set; }
    partial IconTextView craftName { get; set; }
    partial Label priceText { get; set; }
    partial Label levelText { get; set; }
    partial Node placeList { get; set; }
    partial ItemTale descriptionController { get; set; }
    partial CountScreen count { get; set; }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>To be said before it is opened.</summary>
    /// <param name="purchase">What is asked at last, for the place that was chosen.</param>
    public void For(Goods craft, Func<CraftPlace, CountQuestion> purchase) => (this.craft, this.purchase) = (craft, purchase);

    protected override IChoice?[] Lists()
    {
        // The test reads the field only when a key is pressed, by which time it is assigned. The
        // bound is needed because the list is empty between OnOpen and Refresh.
        places = new(placeList, new CraftPlaceKeys(i => i < places.Entries.Count && places.Entries[i].IsOpen))
        {
            Remembers = false,
            Focused = Describe,
            Chosen = Choose,
            IsPossible = static p => p.IsOpen,
        };
        return [places];
    }

    /// <summary>
    /// The empty list is the sign by which Refresh knows a fresh opening, so this has to run before
    /// it.
    /// </summary>
    protected override void OnOpen() => places.Show([]);

    protected override void Refresh()
    {
        MessageManager.Instance?.SetValue("MAGC_N", IconTextUtility.GetRepraceIconText(craft.Name));
        questionText.Text = MenuText.Of("MENU_SHOP_ISOLATION_LEARNED");
        craftName.SetIconText(craft.Name);
        priceText.Text = craft.Price.ToString(CultureInfo.InvariantCulture);
        levelText.Text = craft.Craft!.AbilityLv.ToString(CultureInfo.InvariantCulture);
        var members = Data.GetMemberIndexList().Select(static i => Data.GetMemberData(i)!).ToList();
        // Gaps are kept as null: with members A, B and C the result is A, C, B, null.
        var all = order.Select(i => members.ElementAtOrDefault(i) is { } member ? Learner.Of(member, craft) : null).ToList();
        for (int i = 0; i < learners.Count; i++)
            learners[i]?.Show(all.ElementAtOrDefault(i));
        // Must be read before Show fills the list. Later refreshes then leave First alone.
        bool isNew = places.Entries.Count == 0;
        places.Show([.. all.SelectMany(PlacesOf)]);
        // An open place with nothing in it is preferred, then any open one. If place 0 is open but
        // filled and place 4 is open and empty, First is 4; if none is open, Find gives -1 and Max
        // makes it 0.
        if (isNew)
            places.First = Math.Max(
                0,
                Find(static p => p is { IsOpen: true, Old: null }) is >= 0 and var free ? free : Find(static p => p.IsOpen)
            );
    }

    int Find(Predicate<CraftPlace> which) => places.Entries.ToList().FindIndex(which);

    IEnumerable<CraftPlace> PlacesOf(Learner? learner)
    {
        // A gap still yields its three places, without learner or craft, so that each member keeps
        // a fixed block in the list and the keys' columns of six hold.
        var slots = learner is null ? null : Learner.SlotsOf(learner.Member, craft);
        return Enumerable.Range(1, CraftPlace.Each).Select(slot => new CraftPlace(learner, slot, slots?.GetAbility(slot)));
    }

    /// <summary>What would be forgotten, or what is new.</summary>
    void Describe(CraftPlace place) =>
        descriptionController.Show(
            place.Old is { } old ? MenuText.Named(MasterManager.GetData<Content>(old.ContentId)?.MesIdDescription) : craft.About
        );

    void Choose(CraftPlace place)
    {
        if (place.Old is not { } old)
        {
            Buy(place);
            return;
        }
        // Both names are set before the question is asked, so that its text can name what goes and
        // what comes.
        MessageManager.Instance?.SetValue("FG_MAGC_N", MenuText.Named(MasterManager.GetData<Content>(old.ContentId)?.MesIdName));
        MessageManager.Instance?.SetValue("LE_MAGC_N", IconTextUtility.GetRepraceIconText(craft.Name));
        Ask(["MENU_SHOP_ISOLATION_FORGET"], () => Buy(place), beginsWithNo: true);
    }

    void Buy(CraftPlace place)
    {
        var asked = purchase(place);
        // The question is copied with a new Chosen that calls the one in asked, then closes this
        // screen. As asked itself is unchanged, the inner call does not come back here.
        count.For(
            asked with
            {
                Chosen = n =>
                {
                    asked.Chosen(n);
                    Close();
                },
            }
        );
        Enter(count);
    }
}
