using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>A question with yes and no, or a notice with one way out. Its owner updates it once a frame and closes it from the actions.</summary>
public partial class CommonPopup : Popup
{
    static readonly ListKeys besides = new()
    {
        Columns = 2,
        Acceleration = 0,
        LeastWait = 0,
    };
    readonly CommandEntry?[] commands = new CommandEntry?[2];
    Choice<CommandEntry, CommonCommand>? list;
    int defaultIndex;
    bool isOnly,
        isPlayPositiveActionSe = true,
        isPlayNegativeActionSe = true,
        isPlayChoiceSe;

    partial Label? titleText { get; set; }
    partial Label? messageText { get; set; }
    partial Node? image_text_root { get; set; }
    partial Picture? imageText { get; set; }
    partial Label? imageTextMessage { get; set; }
    partial Node choices { get; set; }

    internal IChoice? Choices => list;

    /// <summary>How the answers lie.</summary>
    protected virtual ListKeys Keys => besides;

    /// <summary>Whether the key that leads back is an answer, too.</summary>
    protected virtual bool HearsCancel => true;

    /// <summary>For fingers the positive answer lies on the right; the template says so.</summary>
    public bool IsReversed { get; set; }
    public Action? OnPositiveAction { get; set; }
    public Action? OnNegativeAction { get; set; }

    /// <summary>Opens a question of these messages, a line each; nothing while there are no popups.</summary>
    public static CommonPopup? Ask(
        [KeyOf("message_conclusion")] ReadOnlySpan<string> messages,
        Action yes,
        Action no,
        bool beginsWithNo = false
    ) => Ask(Create<CommonPopup>(messages), yes, no, beginsWithNo);

    protected static CommonPopup? Ask(CommonPopup? popup, Action yes, Action no, bool beginsWithNo)
    {
        if (popup is null)
            return null;
        popup.SetPositiveCommand(Text("MENU_NEW_GAME_OPTION_YES"), yes);
        popup.SetNegativeCommand(Text("MENU_NEW_GAME_OPTION_NO"), no);
        popup.SetDefaultCursor(beginsWithNo ? 1 : 0);
        popup.Open();
        return popup;
    }

    /// <summary>The same for what needs no answer.</summary>
    public static CommonPopup? Tell([KeyOf("message_conclusion")] ReadOnlySpan<string> messages, Action close) =>
        Tell(Create<CommonPopup>(messages), close);

    /// <summary>The text itself, in place of its keys.</summary>
    public static CommonPopup? Tell(string text, Action close)
    {
        var popup = Create<CommonPopup>([]);
        popup?.Message = text;
        return Tell(popup, close);
    }

    static CommonPopup? Tell(CommonPopup? popup, Action close)
    {
        if (popup is null)
            return null;
        popup.SetPositiveCommand(Text("MENU_KEY_HELP_CLOSE"), close, isOnly: true);
        popup.Open();
        return popup;
    }

    protected static T? Create<T>(ReadOnlySpan<string> messages)
        where T : CommonPopup
    {
        if (PopupManager.Instance?.GetOrCreate<T>() is not { } popup)
            return null;
        popup.Title = popup.Message = "";
        foreach (string key in messages)
            popup.Message += (popup.Message == "" ? "" : "\n") + Text(key);
        return popup;
    }

    static string Text(string key) => MessageManager.Instance?.GetMessageByMessageConclusion(key) ?? "";

    /// <summary>An empty title takes no room.</summary>
    public string Title
    {
        set
        {
            titleText?.Node.Active = value != "";
            titleText?.Text = value;
        }
    }
    public string? Message
    {
        get => messageText?.Text;
        set => messageText?.Text = value ?? "";
    }
    public Sprite? ImageText
    {
        get => imageText?.Sprite;
        set => imageText?.Sprite = value;
    }
    public string? ImageTextMessage
    {
        get => imageTextMessage?.Text;
        set => imageTextMessage?.Text = value ?? "";
    }

    public void SetIcontextColor(Color color) => titleText?.Color = color;

    /// <summary>The picture is hidden until somebody asks for it after opening.</summary>
    public void SetEnableImageText(bool isEnable) => image_text_root?.Active = isEnable;

    /// <summary>When it is the only way out, going back is the same as choosing it.</summary>
    public void SetPositiveCommand(string text, Action? action, bool isOnly = false, bool isPossible = true)
    {
        this.isOnly = isOnly;
        OnPositiveAction = action;
        commands[0] = new(text, ChoosePositive, isPossible);
    }

    public void SetNegativeCommand(string text, Action? action)
    {
        OnNegativeAction = action;
        commands[1] = new(text, ChooseNegative);
    }

    public void SetDefaultCursor(int index) => defaultIndex = index;

    public override void Open()
    {
        base.Open();
        list = new(choices, Keys)
        {
            Chosen = static command => command.Do!(),
            IsPossible = static command => command.IsPossible,
            HearsMenuKey = true,
            IsSilent = true,
        };
        CommandEntry[] answers = [.. commands.OfType<CommandEntry>()];
        if (IsReversed)
            Array.Reverse(answers);
        list.Show(answers, IsReversed ? answers.Length - 1 - defaultIndex : defaultIndex);
        list.Turn = ListTurn.Keys;
        SetEnableImageText(false);
    }

    /// <summary>One frame. The sounds of choosing and of going back can be left to the owner.</summary>
    public void UpdateCommand(bool isPlayPositiveActionSe = true, bool isPlayNegativeActionSe = true, bool ignoreBlocking = false)
    {
        if (!IsOnTop)
            return;
        (this.isPlayPositiveActionSe, this.isPlayNegativeActionSe) = (isPlayPositiveActionSe, isPlayNegativeActionSe);
        list?.IgnoresBlocking = ignoreBlocking;
        list?.Update();
        if (IsOpen && HearsCancel && MenuKeys.Take(Key.Cancel, ignoreBlocking))
            Cancel();
    }

    void ChoosePositive()
    {
        if (isPlayPositiveActionSe)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        OnPositiveAction?.Invoke();
    }

    void ChooseNegative()
    {
        if (isPlayNegativeActionSe)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        isPlayChoiceSe = isPlayNegativeActionSe;
        OnNegativeAction?.Invoke();
    }

    void Cancel()
    {
        if (isPlayNegativeActionSe)
            MenuSound.Play(SystemSeDefine.CancelId);
        if (isOnly)
            OnPositiveAction?.Invoke();
        OnNegativeAction?.Invoke();
    }
}
