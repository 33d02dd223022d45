using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>The place where the party is, all of it, near or far. From here the player may go on to the map of the world.</summary>
    public abstract partial class ExpandMinimapScreen : MenuScreen
    {
        /// <summary>Pixels of the map that a held key scrolls in a frame.</summary>
        const float ScrollValue = 5;

        static readonly KeyHelpIconData scroll = CreateIconData("MONSTER_BOOK_SCROLLING", true, Key.Up),
            nearer = CreateIconData("MENU_KEY_HELP_SCALE", false, Key.Action),
            farther = CreateIconData("MENU_KEY_HELP_SCALE_DOWN", false, Key.Action),
            world = CreateIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_3", false, Key.Menu);

        partial ExpandMinimapMap map { get; set; }
        partial Label titleText { get; set; }

        // For fingers.
        partial Button? scaleUpButton { get; set; }
        partial Button? scaleDownButton { get; set; }
        partial Button? changeGpsButton { get; set; }

        static bool CanSeeWorld => Serial.ProviderManager.Instance.SpcialFlagProvider.IsUsableMapCommand();

        /// <summary>The player wants to see the map of the world; the screen is closed already.</summary>
        public Action? OnRequestGps { get; set; }

        /// <param name="place">Of the party, in pixels from the middle of the picture.</param>
        public void Open(Texture picture, string title, Vector2 place, int direction, IEnumerable<(Gps.IconType Type, Vector2 Place)> marks)
        {
            titleText.Text = title;
            Open();
            map.Show(picture, place, direction, marks);
            Rescaled();
        }

        protected override IChoice?[] Lists()
        {
            scaleUpButton?.Clicked = SwitchScaling;
            scaleDownButton?.Clicked = SwitchScaling;
            changeGpsButton?.Clicked = RequestShowGps;
            map.Clicked = WalkTo;
            return [];
        }

        protected override void Refresh() => changeGpsButton?.Node.Active = CanSeeWorld;

        void SwitchScaling()
        {
            map.SwitchScaling();
            Rescaled();
        }

        void Rescaled()
        {
            scaleUpButton?.Enabled = !map.IsHighScaling;
            scaleDownButton?.Enabled = map.IsHighScaling;
            ShowHelp();
        }

        /// <summary>Whoever points at a place of the town is led there.</summary>
        void WalkTo(Vector2 place)
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            MapUIManager.Instance.Destination = place;
            Leave();
        }

        void RequestShowGps()
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Close();
            OnRequestGps?.Invoke();
        }

        protected override void UpdateKeys()
        {
            var way = new Vector2(Held(Key.Right) - Held(Key.Left), Held(Key.Up) - Held(Key.Down));
            if (way != default)
                map.Scroll(way * ScrollValue);
            if (MenuKeys.Take(Key.Shortcut))
                Back();
            else if (MenuKeys.Take(Key.Action))
                SwitchScaling();
            else if (CanSeeWorld && MenuKeys.Take(Key.Menu))
                RequestShowGps();
        }

        static int Held(Key key) => MenuKeys.Held(key) ? 1 : 0;

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            help.Add(scroll);
            help.Add(map.IsHighScaling ? farther : nearer);
            if (CanSeeWorld)
                help.Add(world);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ExpandMinimapController : ExpandMinimapScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ExpandMinimapController : ExpandMinimapScreen;
}
