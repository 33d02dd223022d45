/*
 * Lists the sightings beside a chart of where the current one lives, and leads from there into the
 * land itself. Lists ties the parts together: each new choice in the list goes to ShowHabitat,
 * while the menu key, or choosing the chart, leads to Visit, which runs Go to close the cover and
 * enter the land screen. Meanwhile ExpectLand begins to load the first chart's land ahead of time,
 * and Leave drops it again.
 */
using Engine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>The bestiary: who has been met, and where the one under the pen lives.</summary>
    public abstract partial class GuideScreen : ExhibitionScreen<Sighting, SightingRow, SightingScreen>
    {
        static readonly KeyHelpIconData visit = CreateIconData("MONSTER_BOOK_MAP_DISPLAY", false, Key.Menu),
            visitHere = CreateIconData("MONSTER_BOOK_MAP_DISPLAY", false, Key.Action),
            otherChart = CreateIconData("MONSTER_BOOK_MAP_SWITCH", false, Key.Left, Key.Right);

        readonly Bestiary book = new();

        /// <summary>Where one can fight them.</summary>
        public IArena? Arena { get; set; }

        partial HabitatChart chart { get; set; }
        partial StampRow specimen { get; set; }
        partial SightingCount count { get; set; }
        partial LandScreen land { get; set; }
        partial DungeonScreen dungeon { get; set; }
        partial Cover cover { get; set; }
        partial CameraScreen camera { get; set; }
        partial Node? visitButton { get; set; }

        protected override IReadOnlyList<Sighting> Exhibits => book.Sightings;
        /// <summary>
        /// Lists returns the sightings first and the chart second, so step 1 is the chart.
        /// </summary>
        bool IsOnChart => Step == 1;
        protected override KeyHelpIconData? ChooseHelp =>
            !IsOnChart ? base.ChooseHelp
            : chart.IsOpen ? visitHere
            : null;

        protected override IChoice?[] Lists()
        {
            UIResourceLoader.Request<SpriteAtlas>(UIResourceLoader.GroupName.Icons, "ContentIconAtlas");
            // The land screen uses these without a test for null, so they have to be handed over
            // before it is entered.
            land.single = dungeon.single = single;
            (land.dungeon, land.cover) = (dungeon, cover);
            (camera.cover, camera.Arena) = (cover, Arena);
            if (Arena is { HasParty: true })
                (single!.camera, single.cover) = (camera, cover);
            // Called when the pen goes left from the first chart, so that it comes back to the
            // list.
            chart.Before = Previous;
            chart.Chosen = ChooseChart;
            return [MakeList(new() { PageLines = 13 }, ShowHabitat), chart];
        }

        IEnumerator<Wait> ExpectLand()
        {
            yield return Wait.Seconds(.6f); // once the screen is there
            // The player may have gone elsewhere during the wait. Only the first chart is loaded
            // ahead.
            if (IsOnTop && book.Charts[0].IsOpen)
                HabitatLand.Expect(book.Charts[0]);
        }

        protected override void Leave()
        {
            HabitatLand.Forget();
            base.Leave();
        }

        protected override void Refresh()
        {
            count.Show(Exhibits);
            base.Refresh();
            Run(ExpectLand());
        }

        void ShowHabitat(Sighting sighting)
        {
            // The chart comes first, since IsOpen below is worked out from what it now shows.
            chart.Show(sighting, book.Charts);
            specimen.Stick(sighting);
            visitButton?.Active = chart.IsOpen;
        }

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            // On an open chart ChooseHelp already tells of the visit, so only the switch is left
            // to add there.
            if (!IsOnChart && chart.IsOpen)
                help.Add(visit);
            else if (chart.Count > 1)
                help.Add(otherChart);
        }

        protected override void UpdateKeys()
        {
            // The chart takes Left, Right and Action by itself while it has the keys.
            if (IsOnChart)
                return;
            // For one who was not met Right is not even taken, as IsKnown is tested first.
            if (MenuKeys.Take(Key.Menu))
                Visit();
            else if (List.Current is { IsKnown: true } && MenuKeys.Take(Key.Right))
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Next();
            }
        }

        /// <summary>The key, or a click on the chart: a first one only takes the pen there.</summary>
        void ChooseChart()
        {
            if (!IsOnTop || List.Current is not { IsKnown: true })
                return;
            if (IsOnChart || IsSideBySide)
                Visit();
            else
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Next();
            }
        }

        /// <summary>Into the land itself; fingers have a button for it.</summary>
        public void Visit()
        {
            if (!IsOnTop || List.Current is not { } sighting || chart.Current is not { } here)
                return;
            if (!chart.IsOpen)
            {
                MenuSound.Play(SystemSeDefine.BeepId);
                return;
            }
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // Go clears this once the cover is closed, just before it enters the land.
            IsBusy = true;
            Run(Go(sighting, here));
        }

        IEnumerator<Wait> Go(Sighting sighting, LandChart here)
        {
            yield return Wait.For(cover.Close());
            IsBusy = false;
            // Has to come before Enter, as the land screen loads this chart when it opens. The
            // cover stays closed until that screen has finished loading.
            land.For(book, here, sighting);
            Enter(land);
        }

        protected override void OnTeardown()
        {
            book.Files.Release();
            base.OnTeardown();
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class LibraryMenuController : GuideScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class LibraryMenuController : GuideScreen;
}
