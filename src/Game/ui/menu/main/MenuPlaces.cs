/*
 * Keeps the game state tracker in step with the main menu. Entering replaces the tracker's
 * substates with the menu's main one, choosing a command pushes that command's substate on top,
 * and leaving replaces them with the field. GoTo works only after Enter, because it first checks
 * that the current substate belongs to the menu.
 */
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Tells the tracker, from which others learn where the player is, which command of the main menu he is at.</summary>
static class MenuPlaces
{
    static readonly Dictionary<MenuCommandId, GameSubStates> places = new()
    {
        [MenuCommandId.Non] = GameSubStates.InGame_MainMenu_Main,
        [MenuCommandId.Item] = GameSubStates.InGame_MainMenu_Item,
        [MenuCommandId.Magic] = GameSubStates.InGame_MainMenu_Magic,
        [MenuCommandId.Equipment] = GameSubStates.InGame_MainMenu_Equipment,
        [MenuCommandId.Status] = GameSubStates.InGame_MainMenu_Status,
        [MenuCommandId.Sort] = GameSubStates.InGame_MainMenu_Formation,
        [MenuCommandId.Words] = GameSubStates.InGame_MainMenu_Words,
        [MenuCommandId.Config] = GameSubStates.InGame_MainMenu_Config,
        [MenuCommandId.Interruption] = GameSubStates.InGame_MainMenu_QuickSave,
        [MenuCommandId.Save] = GameSubStates.InGame_MainMenu_Save,
        [MenuCommandId.Job] = GameSubStates.InGame_MainMenu_Job,
        [MenuCommandId.Ability] = GameSubStates.InGame_MainMenu_Ability,
    };

    /// <summary>
    /// Relies on enum order: a substate declared outside Main to Save counts as not in the menu. A
    /// null tracker gives false too.
    /// </summary>
    static bool IsInMenu =>
        GameStateTracker.Instance?.CurrentSubState is >= GameSubStates.InGame_MainMenu_Main and <= GameSubStates.InGame_MainMenu_Save;

    public static void Enter() => Begin(GameSubStates.InGame_MainMenu_Main);

    public static void Leave()
    {
        if (IsInMenu)
            Begin(GameSubStates.InGame_Field);
    }

    static void Begin(GameSubStates place)
    {
        GameStateTracker.Instance?.clearSubStates();
        GameStateTracker.Instance?.PushSubState(GameStates.InGame, place);
    }

    /// <summary>Pages are also opened while the game loads, where nobody is in the menu yet.</summary>
    public static void GoTo(MenuCommandId command)
    {
        // A command without an entry, such as Load, leaves the tracker as it was.
        if (IsInMenu && places.TryGetValue(command, out var place))
            GameStateTracker.Instance?.PushSubState(place);
    }
}
