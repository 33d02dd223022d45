/*
 * Gives static access to the battle menu and its information window. While Menu or Own is null,
 * the view calls do nothing and FilterParent is null.
 */
using Engine;
using Vorn.Battle;

namespace Vorn.UI;

partial class BattleUIManager
{
    public static void UpdateTranceView(BattlePlayerData player, float value, bool isEnable) =>
        Menu?.infomationController.UpdateTranceView(player, value, isEnable);

    public static void SetSystemMessage(string messageId) => SetCommadnMessage(messageId);

    public static void SetEnablePlayerInfo(bool isEnable) => Menu?.infomationController.SetEnablePlayerInfo(isEnable);

    public static Node? FilterParent => Own?.filterParent;
}
