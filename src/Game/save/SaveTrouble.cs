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

    /// <summary>Some disks and networks take their time.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(6);

    public static void Tell(ResultCode result) => Tell(Of("MENU_SAVE_FAILRE", result));

    /// <summary>Nobody should switch off while a save is still on its way.</summary>
    public static async Task TellWhenSlow(Task saving)
    {
        if (!saving.IsCompleted && await Task.WhenAny(saving, Task.Delay(patience)) != saving)
            Tell(MenuText.Of("MENU_SAVE_SLOW"));
    }

    static void Tell(string text) =>
        FadeMessageClient.Instance.PlayText(text, TextColors.Yellow, fontSize, fadeTime, fadeTime, readTime, true, 0, height);

    /// <summary>What went wrong, and why if the player can do something about it.</summary>
    public static string Of([Data.Master.KeyOf("message_conclusion")] string failure, ResultCode result) =>
        result == ResultCode.Storage ? $"{MenuText.Of(failure)}\n{MenuText.Of("MENU_SAVE_INSUFFICIENT_STORAGE")}" : MenuText.Of(failure);
}
