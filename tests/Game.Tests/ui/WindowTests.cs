/*
 * Gives window tests their hands: Tap finds a control by name, Click points at its middle, and
 * Press sends the keys to the host. All three need the field to be set first. Dispose closes it
 * and puts the touch choice and the size back, as both are static and would reach the next test.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>Windows with things in them, in the running game: what a player's hands do there.</summary>
public abstract class WindowTests : IDisposable
{
    private protected PlayedField? field;

    private protected static UserDataManager Data => UserDataManager.Instance;

    private protected static string Told => Scenes.Any<ItemTale>()!.Node.Find("descriptionText")!.Get<Label>()!.Text;

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        field?.Dispose();
        PlayedField.Size = (320, 180);
        GC.SuppressFinalize(this);
    }

    private protected void Press(params Key[] keys)
    {
        foreach (var key in keys)
            field!.Host.Tap(key);
    }

    private protected void Click(Node node)
    {
        var box = Box.Of(node);
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        field!.Host.Point(place.X, place.Y);
        Press(Key.Mouse0);
        field.Host.Step(2);
    }

    /// <summary>A row of a list, or a button, by the name of what it stands in.</summary>
    private protected void Tap(Component screen, string name, int row = 0)
    {
        // The row counts from zero through click controllers, then buttons, then step buttons, not
        // by place on the screen; too high a row throws.
        var node = screen
            .Node.Gather<GUIClickController>()
            .Living()
            .Select(static c => c.Node)
            .Concat(screen.Node.Gather<Button>().Living().Select(static b => b.Node))
            .Concat(screen.Node.Gather<StepButton>().Living().Select(static b => b.Node))
            .Where(n => IsIn(n, name) && n.IsShown)
            .ElementAt(row);
        Click(node);
    }

    static bool IsIn(Node node, string name)
    {
        // Starts at the node itself and climbs to the root, so a name above the screen matches
        // too.
        for (var up = node; up != null; up = up.Parent!)
            if (up.Name == name)
                return true;
        return false;
    }
}
