using Engine;

namespace Vorn.Management;

// A scene sets its flags one by one. Whoever is torn out of it goes on where it began.
partial class SaveSlotManager
{
    static readonly Kept<SavedGame?> beforeScene = new(static () => null, endsWithGame: true);

    /// <summary>The player has not had the control since a scene began, and nothing was saved in it.</summary>
    public static bool IsWithinScene => beforeScene.Value is not null;

    /// <param name="again">It begins again on arrival, for nothing on the map would lead into it once more.</param>
    public void BeginScene(string again = "") => beforeScene.Value = Take(AutoSlotId, isClear: false, again);

    public static void EndScene() => beforeScene.Value = null;

    /// <summary>The system ends the program in the middle of a scene.</summary>
    public void LeaveScene() => (saving = SaveNow(AutoSlotId, isClear: false, beforeScene.Value)).Forget();
}
