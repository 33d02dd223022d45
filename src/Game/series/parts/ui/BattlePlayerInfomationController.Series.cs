/*
 * Finds the member's row and sets its trance gauge; without a row nothing happens.
 */
using Vorn.Battle;

namespace Vorn.UI.KeyInput;

partial class BattlePlayerInfomationController
{
    public void UpdateTrance(BattlePlayerData player, float value, bool isEnable) => RowOf(player)?.SetTranceGauge(value, isEnable);
}
