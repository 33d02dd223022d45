using Engine;
using Vorn.Data.Master;
using Vorn.Message;
using Vorn.Systems.Message;
using Vorn.UI;

namespace Vorn.Management;

public enum WindowType
{
    Field,
    Battle,
    AllScreen,
}

public enum WindowAnchor
{
    Non,
    Upper,
    Center,
    Under,
}

public enum SpeakerAnchor
{
    Left,
    Right,
}

/// <summary>Everybody who wants something said asks here, with the key of the message.</summary>
public sealed partial class MessageWindowClient
{
    /// <summary>SPEAKER_ILSE has the face content/figures/faces/ilse.face.</summary>
    const string speakers = "SPEAKER_";

    WindowAnchor place;
    object? talk;

    static readonly Kept<MessageWindowClient> own = new(static () => new());
    public static MessageWindowClient Instance => own.Value;

    /// <summary>The message that was played last; empty after <see cref="Stop"/>.</summary>
    public string CurrentMessageId { get; private set; } = "";

    static MessageWindowManager? Window => MessageWindowManager.IsAvailable ? MessageWindowManager.Instance : null;

    /// <summary>Finds text and speaker, and lets a window say it page by page.</summary>
    /// <param name="talk">What it is a part of, even if the window closes in between.</param>
    /// <param name="following">What else will be said there: the window has room for that from the beginning.</param>
    public void Play(
        string? messageId,
        WindowType type,
        WindowAnchor anchor,
        bool showWindow,
        SpeakerAnchor speaker,
        bool isAuto,
        object? talk = null,
        IEnumerable<string>? following = null
    )
    {
        bool isFirst = talk is null || !talk.Equals(this.talk);
        this.talk = talk;
        if (CurrentMessageId != "")
            following = null; // the open window knows
        CurrentMessageId = KeyOf(messageId ?? "");
        if (Window is not { } window || MessageManager.Instance is not { } texts)
            return;
        var content = MessageParser.Parse(texts.GetMessage(CurrentMessageId));

        window.SetWindowType(type);
        if (window.currentWindowController is { } shown)
        {
            string nameId = SpeakerOf(CurrentMessageId);
            bool isOverPanels = type == WindowType.Field && BattleUIManager.HasAnyData(); // of a fight
            var plate = nameId == "" ? null : MasterManager.GetList<SpeakerAsset>().FirstOrDefault(s => s.MessageId == nameId);
            foreach (string next in following ?? [])
                MakeRoom(KeyOf(next));
            MakeRoom(CurrentMessageId);
            shown.SetSpeker(texts.GetSpeaker(CurrentMessageId));
            shown.SetSpekerColor(plate is null ? TextColors.White : ConvertColorCode(plate.ColorCode));
            shown.SetSpekerAnchor(speaker);
            shown.SetSpeakerAsset(plate?.AssetName);
            shown.SetTextAnchor(type == WindowType.Battle || content.Exists(c => c is CenterContent) ? Align.Center : Align.TopLeft);
            shown.SetTextColor(
                MasterManager.GetList<PlayerLines>().Any(l => l.Type == CurrentMessageId) ? TextColors.LightBlue : TextColors.White
            );
            shown.ShowWindow(showWindow);

            void MakeRoom(string key)
            {
                shown.SetFace(showWindow ? FaceOf(SpeakerOf(key)) : null); // lines end elsewhere beside it
                shown.MakeRoom(MessageParser.Parse(texts.GetMessage(key)), isFirst, isOverPanels);
                isFirst = false;
            }
        }
        place = anchor == WindowAnchor.Non ? GetDefaultAnchor(type) : anchor;
        window.SetAnchor(type, place);
        window.SetContent(content);
        window.Play(isAuto, turnsItself: content.Exists(c => c is AutoPageContent));
    }

    static string KeyOf(string messageId) =>
        messageId == "" ? "" : Serial.ProviderManager.Instance.InputTypeMessageProvider.GetMessageId(messageId);

    static string SpeakerOf(string messageId) =>
        MessageManager.Instance is { } texts && texts.GetSpeaker(messageId) != "" ? texts.GetSpeakerMessageId(messageId) ?? "" : "";

    static Sprite? FaceOf(string speaker) =>
        speaker.StartsWith(speakers) ? AssetSet.Get<Sprite>("talk", speaker[speakers.Length..].ToLowerInvariant()) : null;

    /// <summary>What is said in fights stands beside their buttons, on whichever side those are.</summary>
    public void MirrorBattle() => Window?.MirrorBattle();

    /// <summary>Where this talk has begun, if it has.</summary>
    public WindowAnchor? PlaceOf(object talk) => talk.Equals(this.talk) ? place : null;

    public void Stop()
    {
        Window?.Close();
        CurrentMessageId = "";
    }

    /// <summary>Goes on as if the player had pressed a key.</summary>
    public void ExecutionInputAction() => Window?.ExecutionInputAction();

    /// <summary>The same, but only when the player had time to read.</summary>
    public void GoOnWhenRead() => Window?.GoOnWhenRead();

    /// <summary>Until the player has closed the message. The window stays until <see cref="Stop"/>, so that another message can follow in it.</summary>
    public bool IsPlaying() => Window?.IsOpen() == true;

    /// <summary>What a sentence takes of the screen of a fight; 0 without one.</summary>
    public float HeightOverBattle => Window?.HeightOverBattle ?? 0;

    public bool IsUnread => Window?.IsUnread == true;

    /// <summary>A text of a fight, in the lines that it has when it is said there.</summary>
    public string InBattleLines(string text) => Window?.InBattleLines(text) ?? text;

    /// <summary>All of it was shown, and the next press closes it.</summary>
    public bool IsEndWaiting() => Window?.IsEndWaiting() == true;

    public bool IsCompleteMessage() => Window?.IsCompleteMessage() == true;

    public bool IsNewPageInputWaiting() => Window?.IsNewPageInputWaiting() == true;

    /// <summary>The next press goes to the caller, not to the message.</summary>
    public void AddListener(Action callback) => Window?.SetInputCallback(callback);

    /// <summary>From now on (TAG) reads as the text of this message.</summary>
    public void SetValue(string tag, string messageId) =>
        MessageManager.Instance?.SetValue(tag, MessageManager.Instance.GetMessage(messageId));

    public static WindowAnchor GetDefaultAnchor(WindowType type) => type == WindowType.AllScreen ? WindowAnchor.Center : WindowAnchor.Upper;

    public static Color ConvertColorCode(string colorCode) => Color.TryParse(colorCode, out var color) ? color : TextColors.White;
}
