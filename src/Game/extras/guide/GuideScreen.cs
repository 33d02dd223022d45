using System.Globalization;
using Engine;
using Vorn.Management;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>The bestiary: who has been met, and where the one under the pen lives.</summary>
    public abstract partial class GuideScreen : ExtraScreen
    {
        static readonly KeyHelpIconData look = CreateIconData("MONSTER_BOOK_CONFIRMATION", false, Key.Action);

        readonly List<Sighting> sightings = Sighting.All();
        readonly AssetSet files = new();
        Choice<Sighting, SightingRow> list = null!;
        bool hasLooked;

        partial CustomScrollView sightingList { get; set; }
        partial HabitatChart chart { get; set; }
        partial Node specimen { get; set; }
        partial Picture stamp { get; set; }
        partial Label countText { get; set; }
        partial Label maxCountText { get; set; }
        partial SightingScreen single { get; set; }

        protected override KeyHelpIconData ChooseHelp => look;

        protected override IChoice?[] Lists()
        {
            list = new(sightingList, new() { PageLines = 13 })
            {
                Remembers = false,
                IsPossible = static s => s.IsKnown,
                Focused = ShowHabitat,
                Chosen = Look,
            };
            return [list];
        }

        /// <summary>The cursor comes back to whom the player has seen last.</summary>
        protected override void Refresh()
        {
            countText.Text = sightings.Count(static s => s.IsKnown).ToString(CultureInfo.InvariantCulture);
            maxCountText.Text = $"/{sightings.Count}";
            list.Show(sightings, hasLooked ? sightings.IndexOf(single.Shown) : 0);
        }

        void ShowHabitat(Sighting sighting)
        {
            chart.Show(sighting);
            specimen.Active = sighting.IsKnown;
            stamp.Sprite = sighting.IsKnown ? sighting.Stamp(files) : null;
        }

        void Look(Sighting sighting)
        {
            single.For(sightings.FindAll(static s => s.IsKnown), sighting);
            Enter(single);
            hasLooked = true;
        }

        /// <summary>The button that fingers have.</summary>
        public void Look() => list.Choose();

        protected override void OnTeardown()
        {
            files.Release();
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
