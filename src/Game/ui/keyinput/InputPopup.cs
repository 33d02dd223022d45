using System.Globalization;
using System.Input;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using static System.Input.KeyConfig;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Asks for a short line of text. The keyboard means letters only; whoever has none at hand takes them from a list, with a pad, a finger or the mouse.</summary>
public sealed partial class InputPopup : Popup
{
    /// <summary>In narrow letters; a wide one takes the room of two.</summary>
    const int longest = 12;

    Choice<string, LetterRow>? list;

    partial Label? descriptionText { get; set; }
    partial Label? keyhelpText { get; set; }
    partial TextField inputField { get; set; }

    partial Node letters { get; set; }

    /// <summary>What keyboard and mouse end the writing with; the mouse erases there, too.</summary>
    partial Node? keys { get; set; }
    partial Node? erase { get; set; }
    partial CustomScrollView letterList { get; set; }
    partial KeyHelpController? keyHelpController { get; set; }

    /// <summary>Given the finished text; null when the player has given up.</summary>
    public Action<string?>? OnEndEdit { get; set; }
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

    /// <summary>With fingers, a pad or the mouse in his hand the player may have no keyboard there; as soon as he uses one the letters give way.</summary>
    static bool NeedsLetters => SystemConfig.Instance.IsTouchOperation() || HoldsMouse || HoldsPad;
    static bool HoldsMouse => Input.ShowsCursor;
    static bool HoldsPad => !HoldsMouse && InputListener.Instance?.GetLastInputDeviceType() == InputDeviceType.GamePad;

    public override void Open()
    {
        base.Open();
        inputField.Changed = Change;
        inputField.Ended = text =>
        {
            if (IsOnTop) // neither closed from outside nor below another question
                OnEndEdit?.Invoke(inputField.Writing == Writing.Cancelled ? null : text);
        };
        Change(DefaultText);
        inputField.Focus();
        InputListener.Bind(l => l.blockKeyConfig = true);
        ShowLetters();
    }

    void ShowLetters()
    {
        string[] lines = MenuText.Of("MENU_NAME_LETTERS").Replace("\u200B", "").Split('\n'); // without the marks between words
        int columns = lines[0].Length;
        list = new(letterList, new() { Columns = columns, PageLines = 4 })
        {
            Remembers = false,
            IsOneTap = true,
            IgnoresBlocking = true,
            Chosen = inputField.Write,
        };
        list.Show([.. lines.SelectMany(l => l.PadRight(columns)).Select(c => c.ToString())], 0);
        list.Turn = SystemConfig.Instance.IsTouchOperation() ? ListTurn.Fingers : ListTurn.Keys;
        keyHelpController?.SetValues([
            KeyHelpIconManager.CreateIconData("MENU_KEY_HELP_WRITTEN", false, Key.Menu),
            KeyHelpIconManager.CreateIconData("MENU_KEY_HELP_DETERMINING", false, Key.Action),
            KeyHelpIconManager.CreateIconData("MENU_KEY_HELP_ERASE", false, Key.Cancel),
        ]);
        Arrange();
    }

    void Arrange()
    {
        letters.Active = NeedsLetters;
        keyHelpController?.Node.Active = HoldsPad;
        keys?.Active = !HoldsPad;
        erase?.Active = letters.Active;
    }

    protected override void OnUpdate()
    {
        inputField.Interactable = IsOnTop;
        if (!IsOnTop || list is null)
            return;
        inputField.Focus();
        Arrange();
        if (letters.Active)
            list.Update();
        if (IsPressed(Key.Menu, InputDeviceType.GamePad) || IsPressed(Key.Start, InputDeviceType.GamePad))
            Finish();
        else if (IsPressed(Key.Cancel, InputDeviceType.GamePad))
            Erase();
        else if (IsPressed(Key.Cancel, InputDeviceType.Mouse))
            GiveUp();
    }

    static bool IsPressed(Key key, InputDeviceType device) => InputListener.Instance?.GetKeyDown(key, device, ignoreBlocking: true) == true;

    /// <summary>The button for it, as the three below.</summary>
    public void Finish() => inputField.Finish();

    /// <summary>Where nothing is left to erase, this leads back.</summary>
    public void Erase()
    {
        if (DefaultText == "")
            GiveUp();
        else
            inputField.Erase();
    }

    public void GiveUp() => inputField.Cancel();

    /// <summary>Nothing written: the key that ends it only closes.</summary>
    void Change(string text)
    {
        keyhelpText?.Text = MenuText.Of(text == "" ? "MENU_KEY_HELP_CLOSE" : "MENU_KEY_HELP_DETERMINING");
        string line = Legible.Letters(TextUtlity.ReplaceNewLineToEmpty(text)).SafeSubstringInByte(longest);
        if (line != text)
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

/// <summary>A letter to write with.</summary>
public sealed partial class LetterRow : TextRow<string>
{
    /// <summary>A mark that stands on letters is shown on a dash.</summary>
    protected override string TextOf(string entry) =>
        char.GetUnicodeCategory(entry[0]) == UnicodeCategory.NonSpacingMark ? "-" + entry : entry;
}
