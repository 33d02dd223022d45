/*
 * Turns message ids into texts and has the LineFadeMessageManager show them. While that manager is
 * not available, Manager is null, calls do nothing and the questions answer false.
 */
using Engine;
using Vorn.Message;

namespace Vorn.Management;

/// <summary>Lines over the scene that come one after the other.</summary>
public sealed class LineFadeMessageClient
{
    static readonly Kept<LineFadeMessageClient> own = new(static () => new());
    public static LineFadeMessageClient Instance => own.Value;
    static LineFadeMessageManager? Manager => LineFadeMessageManager.IsAvailable ? LineFadeMessageManager.Instance : null;

    /// <summary>
    /// Ignored while lines are still playing. Without a Manager the argument is not evaluated
    /// either, so no text is looked up.
    /// </summary>
    public void Play(List<string> messageIds, Color color, float fadeinTime, float waitTime)
    {
        if (!IsPlaying())
            Manager?.Play(messageIds.ConvertAll(id => MessageManager.Instance!.GetMessage(id)), color, fadeinTime, waitTime);
    }

    public void FoaceEnd() => Manager?.FoceEnd();

    public bool IsPlaying() => Manager?.IsPlaying() == true;

    public bool IsEndWaiting() => Manager?.IsEndWaiting() == true;
}
