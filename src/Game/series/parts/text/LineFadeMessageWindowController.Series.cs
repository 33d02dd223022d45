/*
 * Calls the longer SetData with -1 between the fade-in time and the wait time.
 */
using Engine;

namespace Vorn.UI.Message;

partial class LineFadeMessageWindowController
{
    public void SetData(IReadOnlyList<string> messages, Color color, float fadeInTime, float waitTime) =>
        SetData(messages, color, fadeInTime, -1, waitTime);
}
