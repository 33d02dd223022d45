/*
 * Walks through the game's screens with ScreenTour and measures labels with HasRoom, in each
 * language. Note checks the texts on show; Names and Entries pair labels on show with texts from
 * the master data that could stand there later. Faults are gathered over the whole tour and
 * asserted at its end, so one run tells them together. In changes the window size around such a
 * tour and puts it back.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>No text is larger than its place, and no word is broken, in any language and with both kinds of letters.</summary>
[Trait("Speed", "Slow")]
public sealed class TextRoomTests
{
    /// <summary>
    /// Built from the enum, so a language added there is tested without a change here.
    /// </summary>
    public static TheoryData<Language> Languages => [.. Enum.GetValues<Language>()];

    /// <summary>
    /// Runs the same tour at other shapes of window: 1920 by 1080 is 16:9, 960 by 720 is 4:3 and
    /// 1152 by 720 is 16:10.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, Language.En)]
    [InlineData(960, 720, Language.De)]
    [InlineData(960, 720, Language.Ru)]
    [InlineData(1152, 720, Language.De)]
    public void So_it_has_in_other_windows(int width, int height, Language language) =>
        In(width, height, () => Every_text_has_room(language));

    /// <summary>
    /// The size is static and shared with other tests, so it is put back in a finally block, even
    /// when an assertion in the look throws.
    /// </summary>
    static void In(int width, int height, System.Action look)
    {
        var usual = PlayedField.Size;
        PlayedField.Size = (width, height);
        try
        {
            look();
        }
        finally
        {
            PlayedField.Size = usual;
        }
    }

    [Theory, MemberData(nameof(Languages))]
    public void Every_text_has_room(Language language)
    {
        // A set, so a fault found twice on a screen is told once, and sorted, so the faults of one
        // screen stand together.
        var faults = new SortedSet<string>();
        ScreenTour.Go(language, (_, screen) =>
        {
            Note(faults, screen);
            // Names looks for the rows of battle lists and throws where they are missing, so it is
            // asked only on screens whose name ends with "things". Entries skips labels that it
            // does not find and can be asked on any screen.
            foreach (var (label, text) in (screen.EndsWith("things") ? Names() : []).Concat(Entries()))
                if (!HasRoom(label, text))
                    faults.Add($"{screen}: {label.Node.Name} could be '{text}'");
        });
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>A tablet is narrower than a screen.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void So_it_has_for_fingers(Language language) => In(960, 720, () =>
        {
            var faults = new SortedSet<string>();
            ScreenTour.GoWithFingers(language, screen => Note(faults, screen));
            // Comes before the assertion, which may throw, so that found faults do not leave touch
            // mode on for later tests.
            PlayedField.Choose(isTouch: false);
            Assert.True(faults.Count == 0, string.Join('\n', faults));
        });

    static void Note(SortedSet<string> faults, string screen)
    {
        // Labels that are not running or have no text are left out, since nothing of them can be
        // seen.
        foreach (var label in All<Label>().Where(l => l.IsRunning && l.Text != ""))
            if (!HasRoom(label, label.Text))
                faults.Add($"{screen}: {label.Node.Name} '{label.Text}'");
    }

    static IEnumerable<T> All<T>()
        where T : Component
    {
        // Gathers anew from the scenes on each call, so the answer fits the screen that stands
        // now.
        var all = new LiveList<T>();
        Scenes.Gather(all);
        return all.Living();
    }

    /// <summary>All that lists of a fight may have to show.</summary>
    static IEnumerable<(Label, string)> Names()
    {
        // Finds the label by its own name below a component of type T. First throws if no such row
        // is on show.
        static Label Text<T>(string name)
            where T : Component => All<T>().SelectMany(r => r.Node.Gather<Label>().Living()).First(l => l.Node.Name == name);
        // Equal keys are looked up once, icon marks are replaced as for display, and empty
        // messages are dropped.
        static IEnumerable<string> Say(IEnumerable<string> keys) =>
            keys.Distinct().Select(k => IconTextUtility.GetRepraceIconText(MessageManager.Instance!.GetMessage(k))).Where(t => t != "");

        // These two labels are found at once, but those for monsters and commands only while the
        // result is being walked. So it must be walked while the screen still stands.
        var (thing, about) = (Text<BattleItemInfomationContentController>("text"), Text<BattleItemInfomationController>("descriptionText"));
        var contents = MasterManager.GetList<Content>();
        return Say(MasterManager.GetList<Monster>().Select(m => m.MesIdName))
            .Select(t => (Text<BattleEnemyInfomationContentController>("nameText"), t))
            .Concat(
                Say(MasterManager.GetList<Command>().Select(c => c.MesIdName))
                    .Select(t => (Text<BattleCommandSelectContentController>("text"), t))
            )
            .Concat(Say(contents.Select(c => c.MesIdName)).Select(t => (thing, t)))
            .Concat(Say(contents.Select(c => c.MesIdDescription)).Select(t => (about, t)));
    }

    /// <summary>All that the lists of menus and stores may have to show, in a row of each.</summary>
    static List<(Label, string)> Entries()
    {
        // Only labels that show something now serve as a measure; a row without text is passed
        // over.
        var labels = All<Label>().Where(static l => l.IsRunning && l.Text != "").ToList();
        var entries = new List<(Label, string)>();
        void Add<T>(string name, IEnumerable<string> texts)
            where T : Component
        {
            // The name alone is not enough, since "text" occurs in many kinds of row, so the label
            // must also lie below a T. The first match stands for its whole list, and without a
            // match nothing is added.
            if (labels.Find(l => l.Node.Name == name && l.Node.Above<T>() is not null) is { } label)
                entries.AddRange(texts.Select(t => (label, t)));
        }
        string[] gear = NamesOf(ContentType.Weapon, ContentType.Armor),
            things = [.. gear, .. NamesOf(ContentType.Item)],
            trades = [.. MasterManager.GetList<Job>().Select(static j => MenuText.Named(j.MesIdName))];
        Add<ItemListContentController>("text", things);
        Add<EquipmentInfoContentView>("text", gear);
        Add<GoodsRow>("text", things);
        Add<ParcelRow>("text", things);
        // One label shows both kinds of text. ForOthers gives wearers and description with a line
        // break between them, for gear that at least one job cannot wear; WithAbout gives the
        // parameter message of gear with a wear condition group.
        Add<ShopScreen>("descriptionText", [.. ForOthers(), .. WithAbout()]);
        Add<AbilityChangeContentController>("text", NamesOf(ContentType.Command));
        Add<CraftRow>("text", NamesOf(ContentType.Ability));
        Add<CoatRow>("jobNameText", trades);
        Add<MemberView>("jobNameText", trades);
        // W is a very wide letter, so twelve of them stand for the worst name.
        Add<MemberView>("nameText", [new string('W', 12)]); // somebody will try
        // The greatest total has the most digits, so if it fits behind its slash, the smaller ones
        // should too.
        Add<StatusFacts>(
            "most",
            [$"/{MasterManager.GetList<ExpTable>().Where(static e => e.TypeId == (int)ExpTableType.LevelExp).Max(static e => e.TotalExp)}"]
        );
        return entries;
    }

    /// <summary>What stores say about gear that nobody in the party can wear.</summary>
    static IEnumerable<string> ForOthers() =>
        MasterManager
            .GetList<Content>()
            .Where(static c => (ContentType)c.TypeId is ContentType.Weapon or ContentType.Armor)
            .Select(static c => Goods.Of(new OwnedItemClient().CreateOwnedItem(c, 1)!))
            .Where(static g => MasterManager.GetList<Job>().Any(j => !EquipUtility.CanEquipped(g.Thing!, j.Id)))
            .Select(static g => $"{g.Wearers}\n{g.About}");

    /// <summary>What they say about gear that does more than its values tell.</summary>
    static IEnumerable<string> WithAbout() =>
        MasterManager
            .GetList<Content>()
            .Where(static c => (ContentType)c.TypeId is ContentType.Weapon or ContentType.Armor)
            .Select(static c => new OwnedItemClient().CreateOwnedItem(c, 1)!)
            .Where(static t => t.WearConditionGroupId != 0)
            .Select(static t => t.ParameterMessage);

    /// <summary>
    /// Names of the contents of the given types, with icon marks replaced as on the screen, so that
    /// the measured width includes the icons. Unlike Say, it keeps equal and empty names.
    /// </summary>
    static string[] NamesOf(params ContentType[] types) =>
        [
            .. MasterManager
                .GetList<Content>()
                .Where(c => types.Contains((ContentType)c.TypeId))
                .Select(static c => IconTextUtility.GetRepraceIconText(MenuText.Named(c.MesIdName))),
        ];

    internal static bool HasRoom(Label label, string text)
    {
        // Used in two ways: as the tolerance in width, and as the limit below which a side of the
        // box counts as unbounded. A room 100 wide takes a text of 101, and a room 0 wide takes
        // any width.
        const float hair = 1;
        var laid = label.Lay(text);
        Vector2 size = laid.Size,
            room = label.Box.Measured;
        // Lines are taller than their letters, so height is judged more kindly: size 24 gives 6,
        // and a room 40 high takes a text up to 46.
        float air = label.Size / 4; // between letters and the edges of their lines
        // A broken word fails whatever the room. Too much height is forgiven inside a scroll area,
        // but too much width is not.
        return !laid.BreaksWords
            && (room.X < hair || size.X <= room.X + hair)
            && (room.Y < hair || size.Y <= room.Y + air || label.Node.Above<ScrollArea>() != null);
    }
}
