using Vorn.Data.Master;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Battle.Function;

/// <summary>The line of a battle that tells what an act has brought.</summary>
static class BattleMessage
{
    /// <param name="about">Whom it tells of, if not of whoever acts.</param>
    public static void Show(string messageId, BattleUnitData? about = null)
    {
        BattleUIManager.SetCommadnMessage(messageId, about);
        BattleUIManager.SetActiveCommadnMessage(true);
    }

    public static void ShowKey([KeyOf("message_conclusion")] string key) => Show(Of(key));

    public static void Hide() => BattleUIManager.SetActiveCommadnMessage(false);

    /// <summary>The message for a key; empty if there is none.</summary>
    public static string Of([KeyOf("message_conclusion")] string key) => MessageManager.Instance?.GetMessageConclusionIdByKey(key) ?? "";

    public static void SetValue(string placeholder, string text) => MessageManager.Instance?.SetValue(placeholder, text);
}
