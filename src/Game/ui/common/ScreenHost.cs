using Engine;

namespace Vorn.UI;

/// <summary>
/// Keeps a screen that is made when it is first wanted: its template is loaded, copied, opened, updated and closed. It counts as open from the moment it is asked
/// for; one that can't be made counts as closed again, so that nobody waits for it.
/// </summary>
/// <param name="group">Asked for each time: between two games the player may change the kind of screens, and the screen is made anew.</param>
public sealed partial class ScreenHost<T>(Func<string> group, string name)
    where T : MenuScreen
{
    /// <summary>Waits for the template.</summary>
    Action<T>? opening;
    string loaded = "";

    partial T? screen { get; set; }
    partial Node? parent { get; set; }

    public bool IsOpen { get; private set; }
    public T? Screen => screen;

    /// <param name="parent">The place in the scene for it.</param>
    /// <param name="open">Opens the finished screen.</param>
    public void Open(Node parent, Action<T> open)
    {
        (IsOpen, this.parent, opening) = (true, parent, open);
        if (loaded != group())
        {
            screen?.Node.Destroy();
            (screen, loaded) = (null, group());
        }
        if (screen is null)
            UIResourceLoader.Request<Template>(loaded, name);
        Begin();
    }

    public void Open(Node parent) => Open(parent, static screen => screen.Open());

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (opening is not null)
            Begin();
        else if (screen is { IsOpen: true } shown)
            shown.UpdateController();
        IsOpen = opening is not null || screen is { IsOpen: true };
    }

    public void Close()
    {
        opening = null;
        screen?.Close();
        IsOpen = false;
    }

    void Begin()
    {
        if (screen is null && !UIResourceLoader.IsReady(loaded, name) || opening is not { } open)
            return;
        opening = null;
        if (screen is null && parent is { } place)
            screen = UIResourceLoader.Create<T>(loaded, name, place);
        if (screen is { } made)
            open(made);
    }
}
