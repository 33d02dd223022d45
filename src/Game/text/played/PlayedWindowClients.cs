using Engine;
using Vorn.Message;
using Vorn.Systems.Message;

namespace Vorn.Management;

/// <summary>A text over the scene that comes and goes by itself.</summary>
public sealed partial class FadeMessageClient
{
    static readonly Kept<FadeMessageClient> own = new(static () => new());
    public static FadeMessageClient Instance => own.Value;
    static FadeMessageManager? Manager => FadeMessageManager.IsAvailable ? FadeMessageManager.Instance : null;

    public string CurrentMessageId { get; private set; } = "";

    /// <summary>Counts for nothing while another one is shown.</summary>
    public void Play(
        string messageId,
        Color color,
        int fontSize,
        float fadeinTime,
        float fadeoutTime,
        float waitTime,
        bool isCenterAnchor,
        float postionX,
        float postionY
    )
    {
        if (IsPlaying())
            return;
        CurrentMessageId = messageId;
        PlayText(
            MessageManager.Instance!.GetMessage(messageId),
            color,
            fontSize,
            fadeinTime,
            fadeoutTime,
            waitTime,
            isCenterAnchor,
            postionX,
            postionY
        );
    }

    /// <summary>The text itself, in place of its key.</summary>
    public void PlayText(
        string text,
        Color color,
        int fontSize,
        float fadeinTime,
        float fadeoutTime,
        float waitTime,
        bool isCenterAnchor,
        float postionX,
        float postionY
    )
    {
        if (!IsPlaying())
            Manager?.Play(new(text, fontSize, color, fadeinTime, fadeoutTime, waitTime, isCenterAnchor, new(postionX, postionY)));
    }

    public void FoaceEnd()
    {
        Manager?.FoceEnd();
        CurrentMessageId = "";
    }

    public bool IsPlaying() => Manager?.IsPlaying() == true;
}

/// <summary>A long text that moves over the screen.</summary>
public sealed partial class ScrollMessageClient
{
    /// <summary>Where the end of the text comes to rest: above the frame, in its middle, at its lower edge.</summary>
    public enum ScrollType
    {
        Top,
        Center,
        Bottom,
    }

    static readonly Kept<ScrollMessageClient> own = new(static () => new());
    public static ScrollMessageClient Instance => own.Value;
    static ScrollMessageManager? Manager => ScrollMessageManager.IsAvailable ? ScrollMessageManager.Instance : null;

    public string CurrentMessageId { get; private set; } = "";

    /// <summary>The text itself, in place of its key.</summary>
    public void PlayMessageValue(
        ScrollType type,
        string message,
        float scrollTime,
        Color color,
        int fontSize,
        Align textAnchor,
        int marginRight,
        int marginTop,
        int marginLeft,
        int marginBottom
    )
    {
        if (!IsPlaying())
            Manager?.Play(
                type,
                MessageParser.ParseMacro(message),
                scrollTime,
                fontSize,
                color,
                textAnchor,
                new(marginLeft, marginBottom, marginRight, marginTop)
            );
    }

    public void FoaceEnd()
    {
        Manager?.FoceEnd();
        CurrentMessageId = "";
    }

    public bool IsPlaying() => Manager?.IsPlaying() == true;
}
