using Engine;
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

    /// <summary>How to play. Keys are told as they are called on the device that the player holds.</summary>
    public abstract partial class LessonScreen : FieldHelpScreen
    {
        static readonly KeyHelpIconData[] all =
        [
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_14", true, Key.Up),
            CreateIconData("FIELD_HELP_ACT", false, Key.Action),
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_13", false, Key.Cancel),
            CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2", false, Key.Menu),
            CreateIconData("FIELD_HELP_MAPS", false, Key.Shortcut),
            CreateIconData("FIELD_HELP_SMALL_MAP", false, Key.Start),
            CreateIconData("CS_MENU_PAUSE_00", false, Key.PageDown),
            CreateIconData("FIELD_HELP_FLY", false, Key.Action),
            CreateIconData("FIELD_HELP_HEIGHT", false, Key.Up, Key.Down),
        ];

        [MayBeEmpty] // for fingers all of it stands in the template
        readonly LiveList<KeyIconController> lessons = new();

        protected override IChoice?[] Lists() => [];

        protected override void Refresh()
        {
            for (int i = 0; i < lessons.Count; i++)
                lessons[i]?.SetIconData(all[i]);
        }

        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.Start))
                Back();
        }
    }
}

namespace Vorn.UI.Touch
{
    public sealed partial class FieldHelpController : LessonScreen;
}

namespace Vorn.UI.KeyInput
{
    public sealed partial class LessonController : LessonScreen;

    /// <summary>A breath on the way: go on, see what the keys do, or leave for the title.</summary>
    public sealed partial class FieldHelpController : FieldHelpScreen
    {
        Choice<CommandEntry, CommonCommand> commands = null!;

        partial Node commandList { get; set; }
        partial LessonController lessons { get; set; }

        public override void ShowLessons() => GoOn(lessons, lessons.Open);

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
