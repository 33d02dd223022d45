using Engine;
using Serial;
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
        static readonly KeyHelpIconData order = CreateIconData("MENU_KEY_HELP_FORMATION", false, Key.Right),
            frontOrBack = CreateIconData("MENU_KEY_HELP_FORMATION_CHANGE", false, Key.Left, Key.Right);

        readonly LiveMap<MenuCommandId, MenuScreen> screens = new();
        Choice<MenuCommandEntry, MenuCommandRow> commands = null!;
        bool isSavePoint;

        partial Node commandList { get; set; }
        partial PartyWindow party { get; set; }

        /// <summary>The commands lie where the player's thumb is.</summary>
        protected void ChangeSides()
        {
            party.Settle();
            Handed.Mirror(commandList);
            Handed.Mirror(party.Node);
        }

        partial Label locationText { get; set; }
        partial Label goalText { get; set; }

        /// <summary>The picture of each command, by its name.</summary>
        partial Node signs { get; set; }

        MenuCommandId Command => commands.Current?.Id ?? MenuCommandId.Non;

        /// <summary>The screen of a command, for others that lead there.</summary>
        public MenuScreen? ScreenOf(MenuCommandId command) => screens[command];

        internal void Add(MenuCommandId command, MenuScreen screen) => screens[command] = screen;

        public void Open(bool isSavePoint)
        {
            this.isSavePoint = isSavePoint;
            Open();
            party.Appear();
        }

        protected override IChoice?[] Lists()
        {
            commands = new(commandList)
            {
                Chosen = Choose,
                IsPossible = CanChoose,
                IsOneTap = true,
                Focused = Tell,
                Refused = Tell, // a finger that taps on it does not take the cursor there
            };
            return [commands, party.Create(ChooseMember)];
        }

        protected override void Refresh()
        {
            TellPlace();
            goalText.Text = Goal.Told;
            commands.Show([
                .. SystemConfig
                    .Instance.GetCommandMenuData()
                    .Contents.Where(c => !IsSideBySide || c.Id != MenuCommandId.Back) // fingers have a button for it
                    .Select(c => new MenuCommandEntry(c.Id, c.Name) { Sign = signs.Find($"{c.Id}")?.Get<Picture>()?.Sprite }),
            ]);
            party.Refresh(isOrdering: false);
        }

        /// <summary>The first line says where one is; while the cursor is on a command that needs a word, it says that.</summary>
        void Tell(MenuCommandEntry command)
        {
            if (!CanChoose(command))
                TellOf(WhyNot(command.Id));
            else if (command.Id == MenuCommandId.Interruption)
                TellOf("MENU_REST_ABOUT");
            else if (command.Id == MenuCommandId.Sort && IsSideBySide)
                TellOf("MENU_ORDER_ABOUT"); // keys have their help below
            else
                TellPlace();
        }

        void TellPlace()
        {
            locationText.Text = MenuText.InOneLine(UserDataManager.Instance.GetLocationText());
            locationText.Color = locationText.Color.WithAlpha(locationText.Text == UserDataManager.RubbedOut ? .5f : 1);
            goalText.Node.Active = true;
        }

        void TellOf(string message)
        {
            locationText.Text = MenuText.Of(message);
            locationText.Color = locationText.Color.WithAlpha(1);
            goalText.Node.Active = false; // there is no room for both
        }

        bool CanChoose(MenuCommandEntry command) =>
            command.Id switch
            {
                MenuCommandId.Back or MenuCommandId.Sort => true,
                MenuCommandId.Save when !isSavePoint => false,
                var id => screens[id] is not null && ProviderManager.Instance.SpcialFlagProvider.IsUsableCommand(id),
            };

        static string WhyNot(MenuCommandId command) =>
            command switch
            {
                MenuCommandId.Save => "MENU_WHY_NOT_SAVE",
                MenuCommandId.Job or MenuCommandId.Ability => "MENU_WHY_NO_TRADES",
                _ => "MENU_ITEM_CANNOT_USE",
            };

        void Choose(MenuCommandEntry command)
        {
            if (command.Id == MenuCommandId.Back)
                OnCloseMenu?.Invoke();
            else if (IsForMember(command.Id))
            {
                party.Places.Owner = (int)command.Id;
                Next();
                ShowParty();
                if (IsSideBySide && command.Id != MenuCommandId.Sort)
                    TellOf("MENU_WHOSE_ABOUT"); // nothing else shows that it waits
            }
            else if (screens[command.Id] is { } screen)
            {
                MenuPlaces.GoTo(command.Id);
                Enter(screen);
            }
        }

        bool IsForMember(MenuCommandId command) => command == MenuCommandId.Sort || screens[command] is MemberScreen;

        /// <summary>A click on a member before a command is mostly to see what he wears.</summary>
        protected override void LeadTo(int step)
        {
            if (commands.Current is not { } command || !IsForMember(command.Id) || !CanChoose(command))
                Select(MenuCommandId.Equipment);
        }

        /// <summary>Fingers may choose a member before a command; that is mostly to see what he wears.</summary>
        void ChooseMember(int index)
        {
            if (screens[Command] is MemberScreen screen)
                Enter(screen, index);
            else
                Select(MenuCommandId.Equipment);
        }

        void Select(MenuCommandId command)
        {
            for (int i = 0; i < commands.Entries.Count; i++)
                if (commands.Entries[i].Id == command)
                    commands.Select(i);
        }

        /// <summary>Whoever draws a friend onto another doesn't want to leave the order.</summary>
        protected bool IsOnOrder(System.Numerics.Vector2 pixel) => party.IsOrdering && System.Touch.HitChecker.IsIn(party.Node, pixel);

        /// <summary>To the next command that can be chosen, or the one before.</summary>
        protected void GoOn(int way)
        {
            if (!IsOnTop)
                return;
            int count = commands.Entries.Count,
                next = commands.Index;
            do next = (next + way + count) % count;
            while (next != commands.Index && !CanChoose(commands.Entries[next]));
            if (next == commands.Index)
                return;
            MenuSound.Play(SystemSeDefine.ChoiceId);
            commands.Select(next);
            ShowParty();
        }

        void ShowParty()
        {
            MenuPlaces.GoTo(IsSideBySide || Step == 1 ? Command : MenuCommandId.Non);
            party.Places.Owner = (int)Command;
            party.Refresh(Command == MenuCommandId.Sort && (Step == 1 || IsSideBySide));
        }

        protected override void OnStep()
        {
            if (IsSideBySide && commands.Current is { } command && !CanChoose(command))
                Select(MenuCommandId.Equipment);
            ShowParty();
        }

        protected override bool IsBusy
        {
            get => base.IsBusy || party.IsMoving;
        }

        protected override bool LetGo() => party.LetGo();

        /// <summary>The game comes back while the menu can still be seen.</summary>
        protected override void Leave() => OnCloseMenu?.Invoke();

        protected override void UpdateKeys()
        {
            if (IsSideBySide)
                return;
            if (Step == 1)
                party.UpdateKeys();
            else if (MenuKeys.Take(Key.Right))
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Select(MenuCommandId.Sort);
                party.Places.Owner = (int)MenuCommandId.Sort;
                Next();
            }
        }

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (Step == 0)
                help.Add(order);
            else if (party.IsOrdering)
                help.Add(frontOrBack);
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
    /// <summary>A finger that is drawn up or down goes from command to command.</summary>
    public sealed partial class MainMenuController : MainMenuScreen, IDragListener
    {
        const float leastWay = 50;

        /// <summary>As the template has them.</summary>
        bool isLeft = true;

        protected override void OnOpen()
        {
            base.OnOpen();
            if (isLeft == UserDataManager.Instance.Config.IsLeftMenuCommand)
                return;
            isLeft = !isLeft;
            ChangeSides();
        }

        public void OnDragBegin(Pointer pointer) { }

        public void OnDrag(Pointer pointer) { }

        public void OnDragEnd(Pointer pointer)
        {
            float way = pointer.Place.Y - pointer.Start.Y;
            if (MathF.Abs(way) >= leastWay && !IsOnOrder(pointer.Start))
                GoOn(way < 0 ? 1 : -1);
        }
    }
}
