/*
 * Moves a key help node below keyHelpParent without shifting it in the world.
 */
using Engine;

namespace Vorn.UI;

partial class PopupManager
{
    public void SetKeyHelpParent(Node node) => node.MoveTo(keyHelpParent, Keep.World);
}
