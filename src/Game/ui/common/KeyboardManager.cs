using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Management;

/// <summary>Lets the player write a line: the name of somebody, for instance.</summary>
public sealed partial class KeyboardManager
{
    static readonly Kept<KeyboardManager> own = new(static () => new());
    public static KeyboardManager Instance => own.Value;

    Action<string>? doneCallback;
    Action? cancelCallback,
        giveUpCallback;

    partial InputPopup? popup { get; set; }

    /// <summary>"Done" is given the text without markup; one of which nothing can be seen counts as given up. Another window than the usual one may ask for it.</summary>
    /// <param name="giveUp">In place of "cancel", when the player leaves without a line.</param>
    public void ShowKeyboard(
        string defaultValue,
        Action<string>? done,
        Action? cancel = null,
        Action<string>? show = null,
        Action? giveUp = null
    )
    {
        (doneCallback, cancelCallback, giveUpCallback) = (done, cancel, giveUp ?? cancel);
        (show ?? ShowKeyboard)(defaultValue);
    }

    void ShowKeyboard(string defaultText)
    {
        popup = PopupManager.Instance?.GetOrCreate<InputPopup>();
        if (popup is null)
        {
            End("");
            return;
        }
        static string Text(string key) => MessageManager.Instance?.GetMessageByMessageConclusion(key) ?? "";
        popup.Description = $"{Text("MENU_NEW_GAME_DECIDE_NAME")}\n{Text("MENU_NEW_GAME_WHEN_ANNOTATION_DECIDE_NAME")}";
        popup.DefaultText = defaultText;
        popup.OnEndEdit = text =>
        {
            popup?.Close();
            if (text is null)
                giveUpCallback?.Invoke();
            else
                End(TextUtlity.ReplaceNewLineToEmpty(TextUtlity.DeleteHtmlTags(text)));
        };
        popup.Open();
    }

    /// <summary>Nobody waits for the text any more.</summary>
    public void Close() => popup?.Close();

    void End(string text)
    {
        text = Legible.Name(text);
        if (text == "")
            cancelCallback?.Invoke();
        else
            doneCallback?.Invoke(text);
    }
}
