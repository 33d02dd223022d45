/*
 * Passes a member's trance value and its switch unchanged to playerInfoController.
 */
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

partial class BattleInfomationController
{
    public void UpdateTranceView(BattlePlayerData player, float value, bool isEnable) =>
        playerInfoController.UpdateTrance(player, value, isEnable);
}
