using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>A question with yes and no, or a notice with one way out. Its owner updates it once a frame and closes it from the actions.</summary>
public partial class CommonPopup : Popup
{
    readonly RepeatKeys keys;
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
    partial Cursor? selectCursor { get; set; }
    readonly LiveList<CommonCommand> commandList = new();

    public Action? OnPositiveAction { get; set; }
    public Action? OnNegativeAction { get; set; }

    /// <summary>Opens a question of these messages, a line each; nothing while there are no popups.</summary>
    public static CommonPopup? Ask(ReadOnlySpan<string> messages, Action yes, Action no, bool beginsWithNo = false)
    {
        if (Create(messages) is not { } popup)
            return null;
        popup.SetPositiveCommand(Text("MENU_NEW_GAME_OPTION_YES"), yes);
        popup.SetNegativeCommand(Text("MENU_NEW_GAME_OPTION_NO"), no);
        popup.SetDefaultCursor(beginsWithNo ? 1 : 0);
        popup.Open();
        return popup;
    }

    /// <summary>The same for what needs no answer.</summary>
    public static CommonPopup? Tell(ReadOnlySpan<string> messages, Action close)
    {
        if (Create(messages) is not { } popup)
            return null;
        popup.SetPositiveCommand(Text("MENU_KEY_HELP_CLOSE"), close, isOnly: true);
        popup.SetEnableNegativeButton(false);
        popup.Open();
        return popup;
    }

    static CommonPopup? Create(ReadOnlySpan<string> messages)
    {
        if (PopupManager.Instance?.GetOrCreate<CommonPopup>() is not { } popup)
            return null;
        popup.Title = popup.Message = "";
        foreach (string key in messages)
            popup.Message += (popup.Message == "" ? "" : "\n") + Text(key);
        return popup;
    }

    static string Text(string key) => MessageManager.Instance?.GetMessageByMessageConclusion(key) ?? "";

    public CommonPopup() => keys = new(Key.Left, Key.Right, Move, 0, 0);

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

    public void SetImageTextColor(Color color) => imageText?.Color = color;

    public void SetImageTextMessageColor(Color color) => imageTextMessage?.Color = color;

    /// <summary>The picture is hidden until somebody asks for it after opening.</summary>
    public void SetEnableImageText(bool isEnable) => image_text_root?.Active = isEnable;

    /// <summary>When it is the only way out, going back is the same as choosing it.</summary>
    public void SetPositiveCommand(string text, Action? action, bool isOnly = false)
    {
        this.isOnly = isOnly;
        commandList[0]?.Text = text;
        OnPositiveAction = action;
    }

    public void SetNegativeCommand(string text, Action? action)
    {
        commandList[1]?.Text = text;
        OnNegativeAction = action;
    }

    public void SetEnablePostiveButton(bool isEnable) => commandList[0]?.Node.Active = isEnable;

    public void SetEnableNegativeButton(bool isEnable) => commandList[1]?.Node.Active = isEnable;

    public void SetDefaultCursor(int index)
    {
        if (commandList[index] is not null)
            defaultIndex = index;
    }

    public override void Open()
    {
        base.Open();
        for (int i = 0; i < commandList.Count; i++)
        {
            int index = i;
            commandList[i]?.clickController.OnActionClick = () => Click(index);
        }
        selectCursor ??= Cursor.Genelate(commandList[0]?.cursorParent);
        SetCursor(defaultIndex);
        SetEnableImageText(false);
    }

    void SetCursor(int index)
    {
        if (commandList[index] is not { } command)
            return;
        selectCursor?.Index = index;
        selectCursor?.Node.Parent = command.cursorParent;
        UpdateFocus();
    }

    public void ResetCursor()
    {
        selectCursor?.SetFocus(false);
        SetCursor(0);
    }

    void UpdateFocus()
    {
        for (int i = 0; i < commandList.Count; i++)
            commandList[i]?.SetFocus(i == selectCursor?.Index);
    }

    /// <summary>One frame. The sounds of choosing and of going back can be left to the owner.</summary>
    public void UpdateCommand(bool isPlayPositiveActionSe = true, bool isPlayNegativeActionSe = true, bool ignoreBlocking = false)
    {
        (this.isPlayPositiveActionSe, this.isPlayNegativeActionSe) = (isPlayPositiveActionSe, isPlayNegativeActionSe);
        UpdateFocus();
        if (Count > 1)
            keys.Update(ignoreBlocking);
        if (MenuKeys.Chosen(ignoreBlocking))
            Choose(isKey: true);
        else if (MenuKeys.Down(Key.Cancel, ignoreBlocking))
            Cancel();
    }

    int Count
    {
        get
        {
            int count = 0;
            foreach (var command in commandList)
                if (command.IsThere)
                    count++;
            return count;
        }
    }

    void Move(int step)
    {
        if (step < 0)
            selectCursor?.PrevIndex(SetCursor, Count, true);
        else
            selectCursor?.NextIndex(SetCursor, Count, true);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Choose(bool isKey)
    {
        bool isPositive = selectCursor is null or { Index: 0 },
            isHeard = isPositive ? isPlayPositiveActionSe : isPlayNegativeActionSe;
        if (isHeard)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        isPlayChoiceSe |= isKey && isHeard && !isPositive;
        (isPositive ? OnPositiveAction : OnNegativeAction)?.Invoke();
    }

    void Cancel()
    {
        if (isPlayNegativeActionSe)
            MenuSound.Play(SystemSeDefine.CancelId);
        if (isOnly)
            OnPositiveAction?.Invoke();
        OnNegativeAction?.Invoke();
    }

    void Click(int index)
    {
        if (selectCursor?.Index == index)
        {
            Choose(isKey: false);
            return;
        }
        SetCursor(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>Whether the negative command was just heard as a choice, so that its action need not sound again; asking forgets it.</summary>
    public bool GetIsPlayCancelSe()
    {
        bool was = isPlayChoiceSe;
        isPlayChoiceSe = false;
        return was;
    }
}
