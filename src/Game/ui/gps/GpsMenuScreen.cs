using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI.Gps
{
    /// <summary>The map of the world, its places in a list, and what there is in each of them. It is only looked at.</summary>
    public abstract partial class GpsMenuScreen : MenuScreen
    {
        static readonly ListKeys pages = new() { PageLines = 8 };
        static readonly KeyHelpIconData minimap = CreateIconData("MONSTER_BOOK_MAP_SWITCH", false, Key.Menu);

        Choice<GpsPoint, GpsRow> places = null!;
        GpsData? data;
        float shownWidth;

        partial CustomScrollView placeList { get; set; }
        partial GpsMap map { get; set; }
        partial GpsPlace place { get; set; }

        /// <summary>Back to the large map of the place; null for whoever did not come from there.</summary>
        public Action? OnRequestMinimap { get; set; }

        public void Open(GpsData data) => For(data).Open();

        /// <summary>What it shows when another screen opens it.</summary>
        internal GpsMenuScreen For(GpsData data)
        {
            this.data = data;
            return this;
        }

        protected override IChoice?[] Lists()
        {
            places = new(placeList, pages)
            {
                IsSilent = true,
                Remembers = false,
                Focused = p =>
                {
                    place.Show(p);
                    map.Choose(p);
                },
                Chosen = static _ => { },
            };
            map.Clicked = p => places.Select(places.Entries.ToList().IndexOf(p));
            return [places];
        }

        protected override void Refresh()
        {
            if (data is null)
                return;
            shownWidth = Node.Box!.Measured.X;
            map.Show(data);
            places.Show([
                data.GpsPlayerPoint,
                .. data.Next is { } next ? [next] : Array.Empty<GpsPoint>(),
                .. data.GpsTransportationPoints,
                .. data.GpsPoints.Where(p => p is { AreaId: not 0, IsTraverse: true }),
                .. data.Named is { } named ? [named] : Array.Empty<GpsPoint>(),
            ]);
            places.First = Math.Max(0, places.Entries.ToList().FindIndex(p => p.AreaId != 0 && p.AreaId == data.CurrentAreaId));
        }

        /// <summary>The key that opened it closes it, too.</summary>
        protected override void UpdateKeys()
        {
            if (Node.Box!.Measured.X != shownWidth)
                Refresh(); // the land would lie below the list
            if (MenuKeys.Take(Key.Shortcut))
                Back();
            else if (OnRequestMinimap is { } request && MenuKeys.Take(Key.Menu))
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                Close();
                request();
            }
        }

        protected override KeyHelpIconData? ChooseHelp => null;

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (OnRequestMinimap != null)
                help.Add(minimap);
        }
    }

    /// <summary>A place, a vehicle or the party in the list beside the map.</summary>
    public sealed partial class GpsRow : TextRow<GpsPoint>
    {
        partial GpsSign sign { get; set; }

        protected override string TextOf(GpsPoint entry) => entry.Name;

        protected override void Show(GpsPoint entry)
        {
            base.Show(entry);
            sign.Show(entry.IconType);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class GpsMenuController : Gps.GpsMenuScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class GpsMenuController : Gps.GpsMenuScreen;
}
