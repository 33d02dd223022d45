using Engine;
using Vorn.Management;

namespace Vorn.UI.Message;

/// <summary>A text that moves over the screen.</summary>
public sealed partial class ScrollMessageWindowController : RollingWindow
{
    ScrollMessageClient.ScrollType type;

    partial Label messageText { get; set; }
    partial Box marginRect { get; set; }

    /// <summary>It goes until its end has left the frame, is in the middle, or stands at the lower edge.</summary>
    protected override float Beyond =>
        type switch
        {
            ScrollMessageClient.ScrollType.Top => 1,
            ScrollMessageClient.ScrollType.Center => .5f,
            _ => 0,
        };

    public void SetData(ScrollMessageClient.ScrollType type, string message, int fontSize, Color color, Align anchor, Edges margin)
    {
        this.type = type;
        (messageText.Text, messageText.Size, messageText.Color, messageText.Align) = (message, fontSize, color, anchor);
        marginRect.Tie(Anchor.Fill, margin);
    }

    protected override void Begin()
    {
        Layout.Now(contentRect.Node);
        messageText.Text = MessageWindowUtility.Break(messageText.Text, messageText, SystemConfig.Instance.Language);
    }

    protected override void Reset()
    {
        messageText.Text = "";
        base.Reset();
    }
}
