using Vorn.Message;
using Vorn.Systems.Message;
namespace Vorn.Management;

/// <summary>Everybody who wants something said asks here, with the key of the message.</summary>
public sealed class MessageWindowClient
{
    public static MessageWindowClient Instance => field ??= new();

    /// <summary>The message that was played last; empty after <see cref="Stop"/>.</summary>
    public string CurrentMessageId { get; private set; } = "";

    public void Play(string? messageId, WindowType type, WindowAnchor anchor, bool showWindow, SpeakerAnchor speaker, bool isAuto)
    {
        CurrentMessageId = messageId ?? "";
        var texts = MessageManager.Instance!;
        MessageWindowManager.Instance?.Play(texts.GetSpeaker(CurrentMessageId), MessageParser.Parse(texts.GetMessage(messageId)), anchor);
    }

    /// <summary>Until the player has closed the message. The window stays until <see cref="Stop"/>, so that another message can follow in it.</summary>
    public bool IsPlaying() => MessageWindowManager.IsAvailable && MessageWindowManager.Instance!.IsOpen();
    public bool IsEndWaiting() => MessageWindowManager.IsAvailable && MessageWindowManager.Instance!.IsEndWaiting();
    public void Stop()
    {
        if (MessageWindowManager.IsAvailable) MessageWindowManager.Instance!.Close();
        CurrentMessageId = "";
    }
}
