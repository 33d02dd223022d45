/*
 * Gives the lines, colour and times to the window controller before Begin, so that playing starts
 * with them.
 */
using Engine;
using Vorn.UI.Message;

namespace Vorn.Message;

partial class LineFadeMessageManager
{
    public void Play(IReadOnlyList<string> messages, Color color, float fadeInTime, float waitTime)
    {
        (controller as LineFadeMessageWindowController)?.SetData(messages, color, fadeInTime, waitTime);
        Begin();
    }
}
