/*
 * Gives the asset group names that the screens load from. The constants are the same for both
 * kinds of screens, while the properties put the current prefix in front at each read. Use
 * therefore has to run before names are read for the other kind; a string fetched earlier keeps
 * its old prefix.
 */
namespace Vorn.UI;

partial class UIResourceLoader
{
    /// <summary>The groups of the screens' assets. Most exist twice; a name means the one of the kind of screens in use.</summary>
    public static class GroupName
    {
        /// <summary>
        /// Use does not change these, even where the text itself begins with "key_" or "touch_".
        /// </summary>
        public const string Common = "common",
            CommonTitle = "common_title",
            ConditionEffect = "condition_effect",
            Icons = "ui_icons",
            MapUI = "map_ui",
            CommonExpandMinimap = "common_expand_minimap",
            CommonMessage = "common_message",
            SerialLicenseText = "common_serial_license",
            Splash = "key_splash",
            TypeCommonGamepadMode = "touch_common_gamepadmode",
            KeyIcon = "key_icon",
            KeyIconGamepadMode = "key_icon_gamepadmode";

        /// <summary>
        /// Until Use is called, names are those of the touch screens.
        /// </summary>
        static readonly Kept<string> prefix = new(static () => "touch_");
        static string own => prefix.Value;

        internal static void Use(bool isKey) => prefix.Value = isKey ? "key_" : "touch_";

        public static string Title => own + "title";
        public static string LoadGame => own + "loadgame";
        public static string NewGame => own + "newgame";
        public static string Menu => own + "menu";
        /// <summary>
        /// The key kind has no prefix here: own + "option" would give "key_option", a different
        /// group.
        /// </summary>
        public static string Option => own == "key_" ? "option" : "touch_option";
        public static string TypeCommon => own + "common";
        /// <summary>
        /// The prefix comes before "serial", so this is "key_serial_common" or
        /// "touch_serial_common".
        /// </summary>
        public static string SerialTypeCommon => own + "serial_common";
        public static string Battle => own + "battle";
        public static string Shop => own + "shop";
        public static string ChangeName => own + "change_name";
        public static string Gps => own + "gps";
        public static string Colosseum => own + "colosseum";
        public static string ExpandMinimap => own + "expand_minimap";
        public static string ScreenTimer => own + "screen_timer";
        public static string PartySetting => own + "party_setting";
        /// <summary>
        /// The group's ending differs from the property's name, as with Warehouse: "key_field_ui",
        /// not "key_field".
        /// </summary>
        public static string Field => own + "field_ui";
        public static string Warehouse => own + "warehouse_ui";
        public static string License => own + "license";
        public static string Sound => own + "sound";
        public static string Library => own + "library";
        public static string Gallery => own + "gallery";
        public static string PlayData => own + "play_data";
    }
}
