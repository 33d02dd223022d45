using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>Everybody who can come along is parted into one, two or three groups of up to four.</summary>
    public abstract partial class GroupsScreen : MenuScreen
    {
        public const int MostGroups = 3,
            Size = 4;
        const int columns = 2 * MostGroups;
        static readonly KeyHelpIconData done = CreateIconData("MENU_KEY_HELP_CLOSE_MENU", false, Key.Menu),
            statusHelp = CreateIconData("MENU_COMMAND_STATUS", false, Key.Shortcut);

        /// <summary>Who stands where, as the places lie on the screen: two of each group in each of two lines.</summary>
        readonly int[] chosen = new int[MostGroups * Size];
        readonly LiveList<Label> titles = new();
        IReadOnlyList<IReadOnlyList<int>> given = [];
        List<OwnedCharacterData> people = [];
        Action<int[][]> completed = null!;
        int groups;
        Choice<Berth, BerthRow> places = null!,
            candidates = null!;

        partial Node placeList { get; set; }
        partial Node candidateList { get; set; }
        partial MemberView memberView { get; set; }

        /// <summary>Above those who rest.</summary>
        partial Label restTitle { get; set; }

        /// <summary>A page of its own: that of the main menu sleeps while a scene plays.</summary>
        partial StatusScreen? status { get; set; }

        /// <param name="groups">How many there will be.</param>
        /// <param name="given">Who is in each of them already and stays there.</param>
        /// <param name="completed">Hears the characters of each group, 0 for a free place.</param>
        public void Open(int groups, IReadOnlyList<IReadOnlyList<int>> given, Action<int[][]> completed)
        {
            (this.groups, this.given, this.completed) = (groups, given, completed);
            people = [.. UserDataManager.Instance.OwnedCharacterList.Where(c => c.IsEnableCorps).Select(c => new OwnedCharacterData(c))];
            Array.Clear(chosen);
            Place(given);
            Open();
        }

        /// <summary>Everybody who has ever joined may change places with those who walk now, but for their leader.</summary>
        public void OpenForParty(int leader, Action<int[][]> completed)
        {
            (groups, given, this.completed) = (
                1,
                [
                    [leader],
                ],
                completed
            );
            people =
            [
                .. UserDataManager
                    .Instance.OwnedCharacterList.Where(static c => c.characterStatusId != Rows.CharacterStatus.ilse_learning) // only stood in during a lesson
                    .Select(static c => new OwnedCharacterData(c)),
            ];
            Array.Clear(chosen);
            Place([
                [.. UserDataManager.Instance.corpsList.Select(static c => c.CharacterId)],
            ]);
            Open();
        }

        void Place(IReadOnlyList<IReadOnlyList<int>> given)
        {
            for (int group = 0; group < Math.Min(groups, given.Count); group++)
            for (int i = 0; i < Math.Min(Size, given[group].Count); i++)
                chosen[PlaceOf(group, i)] = given[group][i];
        }

        static int PlaceOf(int group, int index) => index / 2 * columns + group * 2 + index % 2;

        /// <summary>Who walks and who rests is one question: one change answers it.</summary>
        bool IsParty => groups == 1;

        bool IsInUse(int place) => place % columns / 2 < groups;

        bool IsComplete => Result().All(group => group.Any(id => id != 0));

        int[][] Result() =>
            [.. Enumerable.Range(0, groups).Select(g => Enumerable.Range(0, Size).Select(i => chosen[PlaceOf(g, i)]).ToArray())];

        protected override IChoice?[] Lists()
        {
            places = new(
                placeList,
                new OpenKeys(IsInUse)
                {
                    Columns = columns,
                    Lines = Ends.Stop,
                    Sides = Ends.Stop,
                }
            )
            {
                Focused = Look,
                Chosen = _ => Next(),
                IsPossible = b => IsInUse(b.Index) && !given.Any(g => g.Contains(chosen[b.Index])),
                IsOneTap = true,
                Remembers = false,
            };
            candidates = new(
                candidateList,
                new()
                {
                    Columns = 7,
                    Lines = Ends.Stop,
                    Sides = Ends.Stop,
                }
            )
            {
                Focused = Look,
                Chosen = Take,
                IsPossible = b => b.Member is not null,
                IsOneTap = true,
                Remembers = false,
            };
            return [places, candidates];
        }

        protected override void Refresh()
        {
            for (int i = 0; i < titles.Count; i++)
            {
                titles[i]?.Color = i < groups ? TextColors.White : TextColors.Gray;
                titles[i]?.Node.Active = i == 0 || !IsParty;
            }
            titles[0]?.Text = MenuText.Of(IsParty ? "PARTY_ORGANIZATION_WALKING" : "PARTY_ORGANIZATION_PARTY_ONE");
            titles[0]?.Align = IsParty ? Align.Left : Align.Center;
            restTitle.Node.Active = IsParty;
            places.Show([.. chosen.Select((id, i) => new Berth(i, people.Find(p => p.Id == id), IsInUse(i), !IsParty || IsInUse(i)))]);
            var free = people.FindAll(p => !IsParty || !chosen.Contains(p.Id));
            candidates.Show([.. free.Select((p, i) => new Berth(i, chosen.Contains(p.Id) ? null : p, true, !IsParty))]); // who has a place leaves a gap
        }

        void Look(Berth berth)
        {
            memberView.Node.Active = berth.Member is not null;
            if (berth.Member is { } member)
                memberView.Show(member);
            ShowHelp();
        }

        /// <summary>Whoever stood there is free again.</summary>
        void Take(Berth berth)
        {
            if (!places.IsPossible(places.Current!))
                return;
            chosen[places.Index] = berth.Member!.Id;
            Refresh();
            Previous();
            if (IsParty)
                Complete();
        }

        /// <summary>A key, or a button.</summary>
        public void Complete()
        {
            if (!IsComplete)
            {
                MenuSound.Play(SystemSeDefine.BeepId);
                return;
            }
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Close();
            completed(Result());
        }

        /// <summary>Several groups are needed for something: none may stay empty.</summary>
        protected override void Leave()
        {
            if (groups == 1 || IsComplete)
                base.Leave();
            else
                MenuSound.Play(SystemSeDefine.BeepId);
        }

        public void ShowStatus()
        {
            var berth = Step == 0 ? places.Current : candidates.Current;
            status ??= UIResourceLoader.Create<StatusScreen>(
                UIResourceLoader.GroupName.Menu,
                MenuCommands.Screens[MenuCommandId.Status],
                Node
            );
            if (berth?.Member is not { } member || status is not { } screen)
            {
                MenuSound.Play(SystemSeDefine.BeepId);
                return;
            }
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Enter(screen, member);
        }

        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.Shortcut))
                ShowStatus();
            else if (Step == 0 && MenuKeys.Take(Key.Menu))
                Complete();
        }

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (Step == 0)
                help.Add(done);
            if ((Step == 0 ? places.Current : candidates.Current)?.Member is not null)
                help.Add(statusHelp);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class PartySettingMenuController : GroupsScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class PartySettingMenuController : GroupsScreen;
}
