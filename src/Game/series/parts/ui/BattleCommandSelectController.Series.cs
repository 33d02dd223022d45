/*
 * Puts the cursor back on the first command, index 0.
 */
namespace Vorn.UI.KeyInput;

partial class BattleCommandSelectController
{
    public void CursorClear() => list.Select(0);
}
