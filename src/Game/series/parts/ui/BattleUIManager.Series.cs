using System.Fade;
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

partial class BattleUIManager
{
    public static void UpdateTranceView(BattlePlayerData player, float value, bool isEnable) =>
        Menu?.infomationController.UpdateTranceView(player, value, isEnable);

    public static void SetSystemMessage(string messageId) => SetCommadnMessage(messageId);

    public static void SetEnablePlayerInfo(bool isEnable) => Menu?.infomationController.SetEnablePlayerInfo(isEnable);

    public static Node? FilterParent => Own?.filterParent;
}
