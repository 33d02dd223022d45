/*
 * Turns a Sighting into titled facts for the bestiary page: Traits gives lists of marks, Figures
 * gives single numbers. Both read the monster's master data and take their words from MenuText.
 * Where the entry does not show its values the unknown text stands in, except for the number
 * beaten, which is told regardless. SightingScreen pairs the figures with its rows by position, so
 * their order is part of the contract.
 */
using System.Globalization;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Vorn.UI;

/// <summary>Something that the bestiary tells.</summary>
/// <param name="Marks">With the tags of their pictures.</param>
public readonly record struct Fact(string Title, IReadOnlyList<string> Marks, bool IsNothing = false);

/// <summary>What the bestiary tells about a monster. The title's own rules say what it keeps to itself.</summary>
public static class SightingFacts
{
    /// <summary>
    /// The content id that is told as an amount instead of a name, and the highest number beaten
    /// that is written out.
    /// </summary>
    const int money = 1,
        mostBeaten = 99999;
    /// <summary>
    /// Beginnings of text keys; the number of the species, element or condition type is appended to
    /// them.
    /// </summary>
    const string kind = "MONSTER_BOOK_SPECIES_CATEGORY_",
        element = "MONSTER_BOOK_ATTRIBUTE_CATEGORY_",
        trouble = "MONSTER_BOOK_CONDITION_TYPE_";

    static string Unknown => MenuText.Of("MONSTER_BOOK_UNKNOWN");

    public static List<Fact> Traits(Sighting sighting)
    {
        var monster = sighting.Monster;
        var rules = ProviderManager.Instance.LibraryProvider;
        // Maps each element to its kind of resistance, held as a number, hence the casts wherever
        // it is compared.
        var elements = GroupMasterUtility.GetResistanceAttributeDic(monster.ResistanceAttribute);
        // Keeps conditions whose value is 1, whose row exists, whose type is above zero and which
        // the rules do not hide, one for each type. The query is lazy: it runs only when All reads
        // it, so not at all for an entry that hides its values.
        var troubles = GroupMasterUtility
            .GetResistanceConditionDic(monster.ResistanceCondition)
            .Where(static c => c.Value == 1)
            .Select(static c => MasterManager.GetData<Condition>(c.Key))
            .OfType<Condition>()
            .Where(c => c.ConditionType > 0 && !rules.IsHideCondtion(c.ConditionType))
            .DistinctBy(static c => c.ConditionType);
        // An element of the kind AbsorptionWeakPhysics comes up twice, under weak points and under
        // absorption, with a text key of its own for each side.
        return
        [
            All(
                MenuText.Of("MONSTER_BOOK_WEAK_POINT"),
                [.. Elements(ResistanceAttributeType.Weak, ResistanceAttributeType.DoubleWeak), .. DrinksBlows("WEAK")]
            ),
            All(MenuText.Of("MONSTER_BOOK_STEAL_ITEM"), Things(DropType.Steal, Pockets(monster))),
            All(MenuText.Of("MONSTER_BOOK_DROP_ITEM"), Things(DropType.Drop, Left(monster))),
            All(
                MenuText.Of("MONSTER_BOOK_RESISTANCE"),
                troubles
                    .Select(static c => IconTextUtility.GetRepraceIconText(NameOf(c)))
                    .Concat(Elements(ResistanceAttributeType.Half, ResistanceAttributeType.DoubleHalf))
            ),
            All(MenuText.Of("MONSTER_BOOK_INVALID"), Elements(ResistanceAttributeType.Invalid)),
            All(MenuText.Of("MONSTER_BOOK_ABSORPTION"), [.. Elements(ResistanceAttributeType.Absorption), .. DrinksBlows("ABSORP")]),
            All(
                MenuText.Of("MONSTER_BOOK_SPECIES"),
                GroupMasterUtility.GetSpeciesList(monster.Species).Select(static s => MenuText.Named(kind + s))
            ),
            All(MenuText.Of("MONSTER_BOOK_POP_LOCATION"), sighting.Lairs.Where(static l => l.IsKnown).Select(static l => l.Name)),
        ];

        // Hidden values give the unknown text before the texts are even read. Otherwise blanks and
        // repeats go: "", "A", "A" leaves the one mark "A". If nothing is left the fact says none
        // and sets IsNothing, so that it can be told apart from a real mark.
        Fact All(string title, IEnumerable<string> texts) =>
            !sighting.ShowsValues ? new(title, [Unknown])
            : texts.Where(static t => t != "").Distinct().ToList() is { Count: > 0 } marks ? new(title, marks)
            : new(title, [MenuText.Of("MONSTER_BOOK_CATEGORY_NONE")], IsNothing: true);

        // Follows the order of the kinds as passed, so Weak comes before DoubleWeak whatever the
        // order of the elements.
        IEnumerable<string> Elements(params ResistanceAttributeType[] kinds) =>
            kinds
                .SelectMany(k => elements.Where(e => (ResistanceAttributeType)e.Value == k))
                .Select(static e => MenuText.Named(element + e.Key));

        // Some enjoy an element, and mind blows all the more for it.
        IEnumerable<string> DrinksBlows(string side) =>
            elements
                .Where(static e => (ResistanceAttributeType)e.Value == ResistanceAttributeType.AbsorptionWeakPhysics)
                .Select(e => MenuText.Named($"{element}{e.Key}_{(int)ResistanceAttributeType.AbsorptionWeakPhysics}_{side}"));

        // Empty slots go before the limit is applied, so they use up none of it: ids 0, 5, 0, 7
        // with a limit of 2 give 5 and 7. Repeats are dropped only later, in All, and do count
        // towards it.
        IEnumerable<string> Things(DropType type, (int Content, int Amount)[] contents) =>
            contents.Where(static c => c.Content > 0).Take(rules.SerialDropVolumeCallback(type)).Select(Thing);
    }

    /// <summary>Some have a shorter one here than in fights.</summary>
    static string NameOf(Condition condition) =>
        MenuText.Named(trouble + condition.ConditionType) is { Length: > 0 } name ? name : MenuText.Named(condition.MesIdName);

    /// <summary>
    /// Amounts are told for money alone; other things show just icon and name.
    /// </summary>
    static string Thing((int Content, int Amount) thing)
    {
        if (thing.Content != money)
            return ContentUtitlity.NameWithIcon(MasterManager.GetData<Content>(thing.Content));
        // NUM is shared by all money texts, so it is set right before each one is fetched; setting
        // it for several slots first would leave only the last amount.
        MessageManager.Instance?.SetValue("NUM", $"{thing.Amount}");
        return MenuText.Of("MONSTER_BOOK_DROP_GILL");
    }

    /// <summary>
    /// The amount of 1 is a filler that matters only if a slot holds money.
    /// </summary>
    static (int, int)[] Pockets(Monster m) =>
        [(m.StealContentId1, 1), (m.StealContentId2, 1), (m.StealContentId3, 1), (m.StealContentId4, 1)];

    /// <summary>
    /// Slot order decides what is told when the rules allow fewer things than there are.
    /// </summary>
    static (int, int)[] Left(Monster m) =>
        [
            (m.DropContentId1, m.DropContentId1Value),
            (m.DropContentId2, m.DropContentId2Value),
            (m.DropContentId3, m.DropContentId3Value),
            (m.DropContentId4, m.DropContentId4Value),
            (m.DropContentId5, m.DropContentId5Value),
            (m.DropContentId6, m.DropContentId6Value),
            (m.DropContentId7, m.DropContentId7Value),
            (m.DropContentId8, m.DropContentId8Value),
        ];

    /// <summary>
    /// Needs at least as many facts as the screen has rows, since the screen indexes this list by
    /// row. Inserting one in the middle moves all that follow to other rows.
    /// </summary>
    public static List<Fact> Figures(Sighting sighting)
    {
        var monster = sighting.Monster;
        return
        [
            Value(MenuText.Of("MENU_PARAMETER_LV"), monster.Lv),
            new(MenuText.Of("MONSTER_BOOK_KILLED_NUMBER"), [Math.Min(sighting.Beaten, mostBeaten).ToString(CultureInfo.InvariantCulture)]),
            Value(MenuText.Of("MENU_PARAMETER_HP"), monster.Hp),
            Value(MenuText.Of("MENU_PARAMETER_MP"), monster.Mp),
            Value(MenuText.Of("MENU_PARAMETER_ATTACK"), monster.Attack),
            Value(MenuText.Of("MENU_PARAMETER_DEFENSE"), monster.Defense),
            Value(MenuText.Of("MENU_PARAMETER_MAGIC_POWER"), monster.Magic),
            Value(MenuText.Of("MENU_PARAMETER_ABILITY_DEFENSE"), monster.AbilityDefense),
            Value(MenuText.Of("MENU_PARAMETER_EVASION_RATE"), monster.EvasionRate),
            Value(MenuText.Of("MENU_TOP_GILL"), monster.Gill),
            Value(MenuText.Of("MENU_BATTLE_EARN_EXP"), monster.Exp),
        ];

        // Zero is written as 0 here, whereas an empty trait is told as none.
        Fact Value(string title, int value) => new(title, [sighting.ShowsValues ? value.ToString(CultureInfo.InvariantCulture) : Unknown]);
    }
}
