using Engine;
using Vorn.Management;

// Whom the parts of the main game drive, as far as they need an answer, until somebody has made them. Whoever makes one takes its class
// from here into its own folder.

namespace Vorn.UI
{
    /// <summary>The large map of a place.</summary>
    public static class ExpandMinimapUIManager
    {
        public static void Show(Action onClose, Action onRequestGps)
        {
            Log.Info("The large map is not there yet");
            onClose();
        }
    }

    /// <summary>What the keys do on the field.</summary>
    public static class FieldHelpClient
    {
        public static void Open(Action onCancelAction)
        {
            Log.Info("The help is not there yet");
            onCancelAction();
        }
    }

    partial class MapUIManager
    {
        /// <summary>What the map of the world shows here; nothing where there is none.</summary>
        public static IEnumerator<Tick> SetupGpsAsset(Action<Gps.GpsData?> callback)
        {
            Log.Info("The map of the world is not there yet");
            callback(null);
            yield break;
        }
    }
}

namespace Vorn.UI.Gps
{
    /// <summary>The map of the world as it is asked for.</summary>
    public sealed class GpsData
    {
        public bool UseMagic { get; set; }
        public bool UseCommand { get; set; }
        public int CurrentAreaId { get; set; }
    }

    /// <summary>The map of the world.</summary>
    public static class GpsMenuUIManager
    {
        public static void Show(GpsData gpsData, Action onClose, bool isFromExpandMinimap, Action onRequestExpandMinimap) => onClose();
    }
}

namespace Vorn.Scene
{
    partial class SecondMenu
    {
        static readonly Kept<bool> keptHasScreens = new(static () => false);

        /// <summary>Without maps and help the player stays on the field.</summary>
        internal static ref bool HasScreens => ref keptHasScreens.Value;
    }
}
