namespace ContentBuilder.Messages;

/// <summary>The texts that screens ask for by key.</summary>
static class ScreenTexts
{
    /// <summary>Whatever is made with the keys is made anew with the list.</summary>
    public const string File = "src/Game/text/store/ui_messages.txt";

    public static readonly string[] Keys =
    [
        .. Embedded
            .Lines("messages.txt")
            .Where(l => !l.StartsWith('#'))
            .SelectMany(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Select(name => name[(name.IndexOf('=') + 1)..])
            .Where(key => !key.EndsWith('_')),
    ];

    /// <summary>MENU_TITLE_NEW_GAME shows "New game" until somebody writes its text.</summary>
    public static string StandIn(string key)
    {
        string[] words = key.Split('_');
        int first =
            words[0] is "TAP" ? 3
            : words[0] is "MENU" or "CS" or "MONSTER" or "CLOUD" or "VIRTUAL" or "SOUND" ? 2
            : words[0] is "BATTLE" or "MSG" or "GALLERY" ? 1
            : 0;
        string text = string.Join(' ', words[Math.Min(first, words.Length - 1)..]).ToLowerInvariant();
        return char.ToUpperInvariant(text[0]) + text[1..];
    }
}
