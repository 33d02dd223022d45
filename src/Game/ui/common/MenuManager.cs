using Vorn.Map;
namespace Vorn.UI;

/// <summary>The main menu.</summary>
public sealed partial class MenuManager
{
    /// <summary>What of the field rests behind a menu that covers it.</summary>
    [Flags] public enum DisableFieldMapMode { kNone, kCamera, kObject, kBoth }

    /// <summary>The field, as long as there is one.</summary>
    public static IMenuAccessor? s_menu_accessor { get; set; }
}
