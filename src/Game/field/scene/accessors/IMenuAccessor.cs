using Vorn.UI;

namespace Vorn.Map;

/// <summary>What the main menu may do to the field behind it.</summary>
public interface IMenuAccessor
{
    /// <summary>An item was used whose script runs when the player is back on the map.</summary>
    void RequestItemScript(int scriptId);
    bool FieldMapIsActive();
    void DisableFieldMap(MenuManager.DisableFieldMapMode mode);
    void EnableFieldMap();
}
