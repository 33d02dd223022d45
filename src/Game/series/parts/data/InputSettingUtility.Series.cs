using Engine;
using Vorn.Management;

namespace Vorn.Systems;

partial class InputSettingUtility
{
    /// <summary>Whether a battle outside the main game shows the interface of the other kind.</summary>
    public static bool UseOtherBattleUI() => SystemConfig.Instance.IsTouchGamepadEnabled && Scenes.Active?.Name == "LibraryMain";
}
