using Vorn.UI;
using ResultCode = Systems.Files.FileOperationUtility.ResultCode;

namespace Vorn.Management;

/// <summary>Tells the player that the game could not be saved by itself: a text over the field that goes again, as nothing has to be answered.</summary>
static class SaveTrouble
{
    const int fontSize = 56;
    const float fadeTime = .4f,
        readTime = 5,
        height = 360;

    public static void Tell(ResultCode result) =>
        FadeMessageClient.Instance.PlayText(
            Of("MENU_SAVE_FAILRE", result),
            TextColors.Yellow,
            fontSize,
            fadeTime,
            fadeTime,
            readTime,
            true,
            0,
            height
        );

    /// <summary>What went wrong, and why if the player can do something about it.</summary>
    public static string Of([Data.Master.KeyOf("message_conclusion")] string failure, ResultCode result) =>
        result == ResultCode.Storage ? $"{MenuText.Of(failure)}\n{MenuText.Of("MENU_SAVE_INSUFFICIENT_STORAGE")}" : MenuText.Of(failure);
}
