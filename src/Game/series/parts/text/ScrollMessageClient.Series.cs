/*
 * Plays a scrolling message by its id and steers it through the Manager. Without a Manager the
 * steering calls do nothing and IsEndWaiting is false.
 */
using Engine;

namespace Vorn.Management;

partial class ScrollMessageClient
{
    public void PlayMessageId(
        ScrollType type,
        string messageId,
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
        // A request during a running message is dropped, so CurrentMessageId keeps naming the one
        // that is being shown.
        if (IsPlaying())
            return;
        CurrentMessageId = messageId;
        PlayMessageValue(
            type,
            MessageManager.Instance!.GetMessage(messageId),
            scrollTime,
            color,
            fontSize,
            textAnchor,
            marginRight,
            marginTop,
            marginLeft,
            marginBottom
        );
    }

    public void Finish() => Manager?.Finish();

    public void Pause() => Manager?.Pause();

    public void Resume() => Manager?.Resume();

    public bool IsEndWaiting() => Manager?.IsEndWaiting() == true;
}
