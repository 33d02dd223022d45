/*
 * Shows how to play on the field, as leaves the player turns, and a pause menu that leads to them
 * when keys are used. LessonScreen holds the common part: Refresh fills the list of pages from
 * Headings, and focusing or choosing an entry calls Turn with its index. The touch version only
 * switches between sheets of its template, while LessonController builds its leaves in Headings
 * and fills rows of key signs from them in Turn. Headings must therefore run before Turn, and both
 * must keep the same order of pages.
 */
using System.Input;
using Engine;
using Serial;
using Vorn.Management;
using Vorn.UI.KeyInput;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>What the key for help opens on the field: for fingers the lessons, with keys the pause before them.</summary>
    public abstract partial class FieldHelpScreen : MenuScreen
    {
        /// <summary>For scenes that end with them.</summary>
        public virtual void ShowLessons() { }
    }

    /// <summary>How to play, in leaves: on the way, in a fight, in the air.</summary>
    public abstract partial class LessonScreen : FieldHelpScreen
    {
        /// <summary>
        /// Null until Lists has made it, so Lists must run before Refresh.
        /// </summary>
        Choice<CommandEntry, CommonCommand> pages = null!;

        partial Node pageList { get; set; }

        protected abstract IEnumerable<string> Headings();

        protected abstract void Turn(int page);

        /// <summary>
        /// Focusing and choosing do the same, because the entries carry no command: Refresh gives
        /// them null, and the page follows from the index alone.
        /// </summary>
        protected override IChoice?[] Lists() =>
            [
                pages = new(pageList)
                {
                    Remembers = false,
                    IsOneTap = true,
                    IsSilent = true,
                    Focused = _ => Turn(pages.Index),
                    Chosen = _ => Turn(pages.Index),
                },
            ];

        protected override void Refresh() => pages.Show([.. Headings().Select(static h => new CommandEntry(h, null))], 0);

        protected override KeyHelpIconData? ChooseHelp => null;

        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.Start))
                Back();
        }
    }
}

namespace Vorn.UI.Touch
{
    /// <summary>Each leaf lies in the template.</summary>
    public sealed partial class FieldHelpController : LessonScreen
    {
        partial Node sheets { get; set; }

        protected override IEnumerable<string> Headings() =>
            [MenuText.Of("MENU_CONFIG_ITEMS_28"), MenuText.Of("MENU_CONFIG_ITEMS_29"), MenuText.Of("MENU_HELP_AIR")];

        /// <summary>
        /// The children of sheets must stand in the order of Headings: page 1 wakes the second
        /// child and puts the others to sleep.
        /// </summary>
        protected override void Turn(int page)
        {
            for (int i = 0; i < sheets.Children.Length; i++)
                sheets.Children[i].Active = i == page;
        }
    }
}

namespace Vorn.UI.KeyInput
{
    /// <summary>The keys by what they do, as they are called on the player's device; and all of them for each device.</summary>
    public sealed partial class LessonController : LessonScreen
    {
        /// <summary>
        /// The order here is the order of the rows. If there are more entries than lessons has
        /// rows, Turn shows this leaf in the grid instead.
        /// </summary>
        static readonly KeyHelpIconData[] walking =
        [
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_14", true, Key.Up),
            CreateIconData("FIELD_HELP_ACT", false, Key.Action),
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_13", false, Key.Cancel),
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2", false, Key.Menu),
            CreateIconData("FIELD_HELP_FRONT", false, Key.SwitchLeft, Key.SwitchRight),
            CreateIconData("FIELD_HELP_MAPS", false, Key.Shortcut),
            CreateIconData("FIELD_HELP_SMALL_MAP", false, Key.Start),
            CreateIconData("CS_MENU_PAUSE_00", false, Key.PageDown),
        ];
        static readonly KeyHelpIconData[] flying =
        [
            CreateIconData("FIELD_HELP_FLY", false, Key.Action),
            CreateIconData("FIELD_HELP_HEIGHT", false, Key.Up, Key.Down),
        ];

        /// <summary>Without keys: the mouse has a leaf of its own in the template.</summary>
        sealed record Leaf(string Heading, IReadOnlyList<KeyHelpIconData> Keys, GamePadType? Device = null);

        /// <summary>
        /// Index of the second leaf built in Headings. If the leaves change places this must
        /// follow, or the signs appear on another page.
        /// </summary>
        const int fights = 1; // among the leaves

        /// <summary>
        /// Two sets of rows, for short leaves and for long ones; the number of rows in lessons is
        /// the border between them.
        /// </summary>
        readonly LiveList<KeyIconController> lessons = new(),
            uses = new();
        Leaf[] leaves = [];

        partial Node list { get; set; }

        /// <summary>For whole keyboards.</summary>
        partial Node grid { get; set; }
        partial Node mouse { get; set; }

        /// <summary>What is seen in fights.</summary>
        partial Node signs { get; set; }

        /// <summary>
        /// Builds the leaves anew at each call, so a pad or key settings changed since the last one
        /// are taken up. The array is complete before the headings are handed back, so Turn can use
        /// it at once.
        /// </summary>
        protected override IEnumerable<string> Headings()
        {
            var keys = ProviderManager.Instance.KeyConfigSystemProvider;
            var pad = InputUtil.GetCurrentGamePadType();
            // The pad's leaf comes last and only if there is a pad: five leaves without one, six
            // with it, and no other index moves. The mouse has an empty list of keys, by which
            // Turn knows it. Device is given only for the two leaves that list the keys of one
            // device; the others leave it null.
            leaves =
            [
                new(MenuText.Of("MENU_CONFIG_ITEMS_28"), walking),
                new(MenuText.Of("MENU_CONFIG_ITEMS_29"), [.. SystemConfig.Instance.GetBattlePauseKeyHelps(default)]),
                new(MenuText.Of("MENU_HELP_AIR"), flying),
                new(
                    MenuText.Of("MENU_CONFIG_ITEMS_35"),
                    Uses(keys.GetKeyboardHelpContentList().Where(static k => InputDeviceUtility.GetKeyCodeName(k.TargetKey) != "")),
                    GamePadType.Non
                ),
                new(MenuText.Of("MENU_CONFIG_ITEMS_36"), []),
                .. pad == GamePadType.Non
                    ? (Leaf[])[]
                    : [new(MenuText.Of("MENU_CONFIG_ITEMS_14"), Uses(keys.GetGamePadHelpContentList()), pad)],
            ];
            return leaves.Select(static l => l.Heading);
        }

        /// <summary>
        /// Each content needs at least one message id; a second one is optional, and the default
        /// value stands in where it is missing.
        /// </summary>
        static KeyHelpIconData[] Uses(IEnumerable<KeyConfigContentData> keys) =>
            [.. keys.Select(static k => new KeyHelpIconData(k.MessageIds[0], k.MessageIds.ElementAtOrDefault(1), [k.TargetKey], false))];

        protected override void Turn(int page)
        {
            var (_, keys, device) = leaves[page];
            // A leaf is long when it has more keys than lessons has rows: with 8 rows, 8 keys
            // still go to the list and 9 go to the grid. Of list, grid and mouse just one is
            // awake, since a leaf without keys is neither long nor listed.
            bool isLong = keys.Count > lessons.Count;
            list.Active = keys.Count > 0 && !isLong;
            grid.Active = isLong;
            mouse.Active = keys.Count == 0;
            signs.Active = page == fights;
            var rows = isLong ? uses : lessons;
            // Runs over the rows and not the keys, so rows left from a longer leaf are put to
            // sleep. Only the chosen set is touched; the other is hidden with its parent.
            for (int i = 0; i < rows.Count; i++)
            {
                rows[i]?.Node.Active = i < keys.Count;
                if (i < keys.Count)
                    rows[i]?.SetIconData(keys[i], device);
            }
        }
    }

    /// <summary>A breath on the way: go on, see what the keys do, or leave for the title.</summary>
    public sealed partial class FieldHelpController : FieldHelpScreen
    {
        Choice<CommandEntry, CommonCommand> commands = null!;

        partial Node commandList { get; set; }
        partial LessonController lessons { get; set; }

        /// <summary>
        /// The method is empty in the base class, so a call for lessons has an effect here and none
        /// on a LessonScreen.
        /// </summary>
        public override void ShowLessons() => GoOn(lessons, lessons.Open);

        /// <summary>
        /// Each entry brings its own command, so entries can change places in Refresh without a
        /// change here. One without a command would throw when chosen.
        /// </summary>
        protected override IChoice?[] Lists() => [commands = new(commandList) { Remembers = false, Chosen = static c => c.Do!() }];

        protected override void Refresh() =>
            commands.Show([
                new(MenuText.Of("MENU_PAUSE_GO_ON"), Leave),
                new(MenuText.Of("MENU_BATTLE_MANIPULATION_DESCRIPTION"), () => Enter(lessons)),
                new(MenuText.Of("MENU_CONFIG_ITEMS_16"), AskForTitle),
            ]);

        /// <summary>The key that opened it closes it, too.</summary>
        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.PageDown))
                Back();
        }
    }
}
