/*
 * Shows the tunes of one music version at a time and joins the list with its cursor, the
 * TunePlayer that sounds and keeps time, and the stage that dances to it. Lists builds the player
 * and the list, Refresh fills the list, and then UpdateKeys has to run each frame, since it moves
 * the player's clock. Keys and touch buttons end in the same methods. The version in sight and the
 * version that sounds are separate, so a tune plays on while the other list is shown.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.UI.KeyInput;
using static Vorn.Management.AudioManager;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>The barrel organ: all music that the player has heard, to listen to again, and a stage where people walk and dance to it.</summary>
    public abstract partial class SoundPlayerScreen : ExtraScreen
    {
        static readonly KeyHelpIconData play = CreateIconData("SOUND_PLAYER_PLAY", false, Key.Action),
            stop = CreateIconData("SOUND_PLAYER_STOP", false, Key.Action);

        /// <summary>One for each version of the music, and where the cursor is in it.</summary>
        readonly List<Tune>[] tunes = [Tune.All(BgmType.Vorn), Tune.All(BgmType.Original)];
        /// <summary>
        /// Null until its version is first left. Both arrays are indexed by the number of the
        /// BgmType, so their order must follow the enum.
        /// </summary>
        readonly int?[] places = new int?[2];
        Choice<Tune, TuneRow> list = null!;
        TunePlayer player = null!;
        BgmType version;

        /// <summary>Of the names.</summary>
        public EvenLetters Letters => field ??= new(() => tunes.SelectMany(static v => v).Select(static t => t.Name));

        partial CustomScrollView tuneList { get; set; }
        partial MusicStage stage { get; set; }
        partial Node? loopOn { get; set; }
        partial Node? loopOff { get; set; }
        partial KeyIconController? loopKey { get; set; }
        partial KeyIconController? versionKey { get; set; }
        partial Label? bandText { get; set; }
        partial Label? organText { get; set; }

        /// <summary>
        /// Nothing for an unheard tune, since IsPossible refuses it. A paused tune is not
        /// IsPlaying, so it offers play again.
        /// </summary>
        protected override KeyHelpIconData? ChooseHelp =>
            list.Current is not { IsKnown: true } tune ? null
            : player.IsPlaying && tune == player.Current ? stop
            : play;

        protected override IChoice?[] Lists()
        {
            // Building the player notes the music version set in SystemConfig, which its Leave
            // puts back, so this has to come before the first tune.
            player = new() { Tunes = v => tunes[(int)v], Followed = Follow };
            list = new(tuneList, new() { PageLines = 8 })
            {
                Remembers = false,
                IsOneTap = true,
                IsPossible = static t => t.IsKnown,
                Focused = _ => ShowHelp(),
                Chosen = t =>
                {
                    player.Press(t);
                    ShowHelp();
                },
            };
            return [list];
        }

        protected override void Refresh()
        {
            list.Show(tunes[(int)version], places[(int)version]); // at first where the same piece is in the other one
            ShowWays();
        }

        /// <summary>The cursor goes along, if the list that plays is the one in sight.</summary>
        void Follow(Tune tune)
        {
            // Step moves within the version that sounds; in the other list IndexOf would find
            // nothing and give -1.
            if (tune.Version == version)
                list.Select(tunes[(int)version].IndexOf(tune));
        }

        void ShowWays()
        {
            if (player.GoesOn)
                loopKey?.SetIconData("MENU_CONFIG_ITEMS_DETAIL_OPTION_1", Key.Shortcut);
            else
                loopKey?.SetIconData("MENU_CONFIG_ITEMS_DETAIL_OPTION_2", Key.Shortcut);
            loopKey?.SetTextColor(player.GoesOn ? TextColors.Yellow : TextColors.White);
            loopOn?.Active = player.GoesOn;
            loopOff?.Active = !player.GoesOn;
            bool isBand = version == BgmType.Vorn;
            if (isBand)
                versionKey?.SetIconData("MENU_CONFIG_ITEMS_DETAIL_OPTION_13", Key.Menu);
            else
                versionKey?.SetIconData("MENU_CONFIG_ITEMS_DETAIL_OPTION_12", Key.Menu);
            versionKey?.SetTextColor(TextColors.Yellow);
            bandText?.Color = isBand ? TextColors.Yellow : TextColors.White;
            organText?.Color = isBand ? TextColors.White : TextColors.Yellow;
        }

        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.Shortcut))
                SwitchLoop();
            if (MenuKeys.Take(Key.Menu))
                Use(version == BgmType.Vorn ? BgmType.Original : BgmType.Vorn);
            player.Update(Clock.Delta);
            // The stage still holds the state of the last frame, so the help is renewed here only
            // on a change, such as the breath between two tunes.
            if (stage.IsPlaying == player.IsPlaying)
                return;
            stage.IsPlaying = player.IsPlaying;
            ShowHelp(); // a tune has come to its end, or another one follows
        }

        // The buttons that fingers have

        public void Play() => list.Choose();

        /// <summary>
        /// Pauses a playing tune where it is, or calls off the one due after the breath. The help
        /// follows in UpdateKeys.
        /// </summary>
        public void Stop()
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            player.Stop();
        }

        public void PlayNext() => Skip(1);

        public void PlayPrev() => Skip(-1);

        void Skip(int by)
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // The row counts only while no tune has been started; after that Step goes from the
            // player's own. From the last of 10, index 9, one forward gives (9 + 1 + 10) % 10 = 0.
            if (list.Current is { } here)
                player.Step(by, here);
        }

        public void SwitchLoop()
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // What follows is decided when the breath ends, so a switch in the middle of a tune
            // still counts for it.
            player.GoesOn = !player.GoesOn;
            ShowWays();
        }

        public void UseBand() => Use(BgmType.Vorn);

        public void UseOrgan() => Use(BgmType.Original);

        /// <summary>Shows the tunes of the other version; what sounds goes on.</summary>
        void Use(BgmType next)
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            if (next == version)
                return;
            // Before version changes, or the cursor's place would be kept for the wrong list.
            places[(int)version] = list.Index;
            version = next;
            Refresh();
        }

        protected override void Leave()
        {
            player.Leave();
            stage.IsPlaying = false;
            base.Leave();
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ExtraSoundController : SoundPlayerScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ExtraSoundController : SoundPlayerScreen;
}
