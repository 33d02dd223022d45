using Engine;

namespace Vorn.UI;

partial class PopupManager
{
    /// <summary>Questions that this title never asks; to be loaded beside the others.</summary>
    public IEnumerator<Wait> LoadFurther()
    {
        string group = Group;
        yield return Wait.For(Load<KeyInput.ChangeMagicStonePopup>(group, "change_magic_stone_popup"));
        yield return Wait.For(Load<KeyInput.GameOverSelectPopup>(group, "game_over_select_popup"));
    }

    public void SetKeyHelpParent(Node node) => node.MoveTo(keyHelpParent, Keep.World);

    public Canvas? RootCanvas => rootCanvas;
}
