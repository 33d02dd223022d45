using System.Input;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using static System.Input.KeyConfig;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Asks for a line of text. While the player writes, his keys mean letters only.</summary>
public sealed partial class InputPopup : Popup
{
    partial Label? descriptionText { get; set; }
    partial Label? keyhelpText { get; set; }
    partial TextField inputField { get; set; }

    /// <summary>Given the finished text; empty when the player has given up.</summary>
    public Action<string>? OnEndEdit { get; set; }
    public string Description
    {
        get => descriptionText?.Text ?? "";
        set => descriptionText?.Text = value;
    }
    public string DefaultText
    {
        get => inputField.Text;
        set => inputField.Text = value;
    }

    public override void Open()
    {
        base.Open();
        inputField.Changed = Change;
        inputField.Ended = text => OnEndEdit?.Invoke(inputField.Writing == Writing.Cancelled ? "" : text);
        Change(DefaultText);
        inputField.Focus();
        InputListener.Bind(l => l.blockKeyConfig = true);
    }

    /// <summary>A pad writes no letters, but whoever holds one gets out again.</summary>
    protected override void OnUpdate()
    {
        if (IsOnPad(Key.Action) || IsOnPad(Key.Menu))
            inputField.Finish();
        else if (IsOnPad(Key.Cancel))
            inputField.Cancel();
    }

    static bool IsOnPad(Key key) => InputListener.Instance?.GetKeyDown(key, InputDeviceType.GamePad, ignoreBlocking: true) == true;

    /// <summary>Nothing written: the key that ends it only closes.</summary>
    void Change(string text)
    {
        keyhelpText?.Text = MessageManager.Instance?.GetMessageByMessageConclusion(
            text == "" ? "MENU_KEY_HELP_CLOSE" : "MENU_KEY_HELP_DETERMINING"
        ) ?? "";
        if (TextUtlity.ReplaceNewLineToEmpty(text) is var line && line != text)
            inputField.Text = line;
    }

    protected override void OnHidden()
    {
        if (OnEndEdit is not null)
            GiveKeysBack().Forget();
    }

    /// <summary>A frame later: the key that ended the writing means nothing else.</summary>
    static async Task GiveKeysBack()
    {
        await Wait.Frame;
        if (InputListener.IsAvailable)
            InputListener.Instance!.blockKeyConfig = false;
    }
}
