/*
 * Fades a dark picture in with Close, which is to be waited for before the place changes, and out
 * again with Open, after which Vanish switches the node off.
 */
using Engine;

namespace Vorn.UI;

/// <summary>Hides everything while one place gives way to another.</summary>
public sealed partial class Cover : Component
{
    const float closeTime = .4f,
        openTime = .5f;

    partial Picture dark { get; set; }

    public bool IsClosed { get; private set; }

    public IEnumerator<Wait> Close()
    {
        if (IsClosed)
            yield break;
        Node.Active = IsClosed = true;
        dark.Tone = Color.Clear;
        dark.Fade(Color.White, closeTime);
        yield return Wait.Seconds(closeTime);
    }

    public void Open()
    {
        IsClosed = false;
        dark.Fade(Color.Clear, openTime);
        Run(Vanish());
    }

    IEnumerator<Wait> Vanish()
    {
        yield return Wait.Seconds(openTime);
        // Close may have come again during the wait, and then the node must stay active.
        if (!IsClosed)
            Node.Active = false;
    }
}
