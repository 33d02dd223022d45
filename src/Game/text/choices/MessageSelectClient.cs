using Vorn.Message;

namespace Vorn.Management;

/// <summary>Scripts ask the player here. The number of the answer is then the message selection of <see cref="Interpreter.DataStorage"/>.</summary>
public sealed class MessageSelectClient
{
    public enum WindowAnchor
    {
        Non,
        UpperLeft,
        UpperRight,
        UnderLeft,
        UnderRight,
        UnderCenter,
    }

    WindowAnchor windowAnchor;

    static readonly Kept<MessageSelectClient> own = new(static () => new());
    public static MessageSelectClient Instance => own.Value;

    /// <summary>Yes or no, beginning at one of them.</summary>
    public void Play(WindowAnchor windowAnchor, int defaultIndex)
    {
        this.windowAnchor = windowAnchor;
        MessageSelectWindowManager.Instance?.Play(defaultIndex);
    }

    /// <summary>One of these texts; without any, yes or no.</summary>
    /// <param name="first">Where the cursor begins.</param>
    /// <param name="back">The answer that going back gives; below 0 there is none.</param>
    public void Play(WindowAnchor windowAnchor, string[] values, int back = -1, int first = 0)
    {
        this.windowAnchor = windowAnchor;
        if (windowAnchor == WindowAnchor.UnderCenter)
            MessageChoiceWindowManager.Instance?.Play(values, back, first);
        else if (values.Length > 0)
            MessageMultipleWindowManager.Instance?.Play(values);
        else
            MessageSelectWindowManager.Instance?.Play(0);
    }

    public void Stop()
    {
        MessageChoiceWindowManager.Bind(w => w.Close());
        MessageSelectWindowManager.Bind(w => w.Close());
        MessageMultipleWindowManager.Bind(w => w.Close());
    }

    public bool IsSelecting()
    {
        if (windowAnchor == WindowAnchor.UnderCenter)
            return MessageChoiceWindowManager.IsAvailable && MessageChoiceWindowManager.Instance!.IsOpen();
        return MessageSelectWindowManager.IsAvailable && MessageSelectWindowManager.Instance!.IsOpen()
            || MessageMultipleWindowManager.IsAvailable && MessageMultipleWindowManager.Instance!.IsOpen();
    }
}
