using Engine;
using Vorn;

/// <summary>Makes panels for one size of screen, and shows them as large as the window allows, in its middle.</summary>
public static class GUIScreenSizeFitter
{
    static readonly Kept<float> keptWidth = new(static () => 1280);
    public static ref float Width => ref keptWidth.Value;
    static readonly Kept<float> keptHeight = new(static () => 720);
    public static ref float Height => ref keptHeight.Value;

    /// <summary>A sheet of that size. Without scaling it is the window, pixel by pixel.</summary>
    internal static Node Begin(Canvas canvas, bool scales)
    {
        (canvas.Expands, canvas.Reference) = (scales, scales ? new(Width, Height) : new(Window.Size.Width, Window.Size.Height));
        var sheet = new Node("sheet", canvas.Node);
        Box.Of(sheet).Tie(Anchor.Center);
        sheet.Box!.Size = canvas.Reference;
        return sheet;
    }
}
