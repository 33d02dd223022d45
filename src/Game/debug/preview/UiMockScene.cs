/*
 * Shows the camp menu of a fresh party, with a small list of lines from which it is opened. Begin
 * creates the party, opens the list and starts Load, which prepares the menu's screens over
 * several frames and then sets IsLoaded. Show hides the list and opens the menu; OnUpdate passes
 * control to whichever of the two is in use and brings the list back when the menu has closed.
 */
using Engine;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>The menus of a new game, without a land around them.</summary>
public sealed partial class UiMockScene : PreviewScene
{
    sealed class Lines(UiMockScene scene) : BaseDebugController
    {
        /// <summary>
        /// Only the number last written here; it is not read from the members, and shows 1 until
        /// someone sets it.
        /// </summary>
        int level = 1;

        public override string GetViewName() => "メニュー";

        public override string? Missing => null;

        public override IEnumerable<DebugPartsBase> Parts() =>
            [
                new CommonNumber("Everybody's level", () => level, SetLevel) { Least = 1, Most = 99 },
                new CommonButton("Open the menu", scene.Show) { IsPossible = () => scene.IsLoaded },
            ];

        void SetLevel(int value)
        {
            level = value;
            foreach (OwnedCharacterData member in Encounter.Party)
                Battle.Damage.PlayerDataController.Raise(member, level, 0);
        }
    }

    partial CampMenu camp { get; set; }
    partial DebugMenuController lines { get; set; }

    /// <summary>All screens are made.</summary>
    internal bool IsLoaded { get; private set; }

    protected override void Begin()
    {
        DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 4, 0);
        MenuManager.s_on_close_action = static () => MenuManager.Instance.CloseMenu();
        lines.Pages = () => [new Lines(this)];
        lines.OnClose = static _ => SceneTitle.Open().Forget();
        lines.Open();
        Run(Load());
    }

    IEnumerator<Wait> Load()
    {
        camp.UiCanvas!.Camera = uiCanvas!.Camera;
        // Moves the preparation on by one step a frame. If Prepare returns null, the loop ends at
        // once and the menu counts as loaded.
        for (var steps = camp.Prepare(); steps?.MoveNext() == true; )
            yield return Wait.Frame;
        camp.UiCanvas.Node.Layer = Layer.UI;
        IsLoaded = true;
    }

    internal void Show()
    {
        // The inactive list is how OnUpdate later knows that it has to be opened again.
        lines.Node.Active = false;
        MenuManager.Instance.Show(isSavePoint: false);
    }

    protected override void OnUpdate()
    {
        if (DebugUIManager.Instance?.IsShow == true)
            return;
        if (MenuManager.Instance.IsOpen)
            MenuManager.Instance.UpdateController();
        else if (lines.Node.Active)
            lines.UpdateController();
        else
            lines.Open();
    }

    /// <summary>
    /// The screen and the close action are held outside this scene, so they are let go here and do
    /// not reach into the next one.
    /// </summary>
    public override void DestroyInstance()
    {
        (MenuManager.Instance.Screen, MenuManager.s_on_close_action) = (null, null);
        base.DestroyInstance();
    }
}
