using Engine;

/// <summary>Makes panels for one size of screen, and shows them as large as the window allows, in its middle.</summary>
public static class GUIScreenSizeFitter
{
    public static float Width { get; set; } = 1280;
    public static float Height { get; set; } = 720;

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
