using Engine;
using Serial;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>
    /// The main menu: what can be done, and with whom. Each command opens a screen of its own (<see cref="MenuCommands"/>), but for the party's order, which is
    /// changed here.
    /// </summary>
    public abstract partial class MainMenuScreen : MenuScreen
    {
        static readonly KeyHelpIconData order = CreateIconData("MENU_KEY_HELP_FORMATION", false, Key.Right);

        readonly LiveMap<MenuCommandId, MenuScreen> screens = new();
        Choice<MenuCommandEntry, MenuCommandRow> commands = null!;
        Choice<PartyPlace, PartyRow> members = null!;
        bool isSavePoint;

        partial Node commandList { get; set; }
        partial Node memberList { get; set; }
        partial Label locationText { get; set; }

        /// <summary>The picture of each command, by its name.</summary>
        partial Node signs { get; set; }

        static UserDataManager Data => UserDataManager.Instance;
        MenuCommandId Command => commands.Current?.Id ?? MenuCommandId.Non;

        /// <summary>The screen of a command, for others that lead there.</summary>
        public MenuScreen? ScreenOf(MenuCommandId command) => screens[command];

        internal void Add(MenuCommandId command, MenuScreen screen) => screens[command] = screen;

        public void Open(bool isSavePoint)
        {
            this.isSavePoint = isSavePoint;
            Open();
        }

        protected override IChoice?[] Lists()
        {
            commands = new(commandList) { Chosen = Choose, IsPossible = CanChoose };
            members = new(memberList, new PartyKeys(IsOpenPlace)) { Chosen = Choose };
            return [commands, members];
        }

        protected override void Refresh()
        {
            locationText.Text = MenuText.InOneLine(Data.GetLocationText());
            commands.Show([
                .. SystemConfig
                    .Instance.GetCommandMenuData()
                    .Contents.Select(c => new MenuCommandEntry(c.Id, c.Name) { Sign = signs.Find($"{c.Id}")?.Get<Picture>()?.Sprite }),
            ]);
            members.Show(PartyPlace.All());
        }

        bool CanChoose(MenuCommandEntry command) =>
            command.Id switch
            {
                MenuCommandId.Back or MenuCommandId.Sort => true,
                MenuCommandId.Save when !isSavePoint => false,
                var id => screens[id] is not null && ProviderManager.Instance.SpcialFlagProvider.IsUsableCommand(id),
            };

        void Choose(MenuCommandEntry command)
        {
            if (command.Id == MenuCommandId.Back)
                OnCloseMenu?.Invoke();
            else if (command.Id == MenuCommandId.Sort || screens[command.Id] is MemberScreen)
                Next();
            else if (screens[command.Id] is { } screen)
                Enter(screen);
        }

        void Choose(PartyPlace place)
        {
            if (screens[Command] is MemberScreen screen)
                Enter(screen, place.Index);
        }

        bool IsOpenPlace(int index) => Command == MenuCommandId.Sort || members.Entries[index].Member is not null;

        protected override void OnStep()
        {
            members.Owner = (int)Command;
            if (Step == 1 && !IsOpenPlace(members.Index))
                members.Select(Data.GetMemberIndexList().FirstOrDefault());
        }

        /// <summary>The game comes back while the menu can still be seen.</summary>
        protected override void Leave() => OnCloseMenu?.Invoke();

        protected override void UpdateKeys()
        {
            if (Step != 0 || IsSideBySide || !MenuKeys.Take(Key.Right))
                return;
            MenuSound.Play(SystemSeDefine.ChoiceId);
            commands.Select(commands.Entries.ToList().FindIndex(c => c.Id == MenuCommandId.Sort));
            Next();
        }

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (Step == 0)
                help.Add(order);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class MainMenuController : MainMenuScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class MainMenuController : MainMenuScreen;
}
