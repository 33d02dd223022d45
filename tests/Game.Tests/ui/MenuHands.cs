/*
 * Plays the menu screen it is given with keys, a pad, a mouse or fingers, so that one test can run
 * with all four. Choose and PointAt ask Find for the entry, which goes back from screen to screen
 * until it is there. Keys then walk to it by KeyTo, while mouse and fingers go to the row that
 * RowOf has brought into sight. Screens need frames to follow the input, so the host is stepped in
 * between.
 */
using System.Numerics;
using Engine;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>What somebody plays with; fingers have screens of their own.</summary>
public enum By
{
    Keys,
    Pad,
    Mouse,
    Fingers,
}

/// <summary>Finds things in whatever screen is open, and chooses them as a player would.</summary>
sealed class MenuHands(Host host, By by, Func<MenuScreen> screen)
{
    /// <summary>
    /// Limits Find to four times Back. It looks five times in all, and fails when the fifth look
    /// finds nothing.
    /// </summary>
    const int mostLists = 4;

    static readonly Dictionary<string, (Key Key, PadAction Action)> arrows = new()
    {
        [System.Input.Key.Left.Name] = (Key.LeftArrow, PadAction.Left),
        [System.Input.Key.Right.Name] = (Key.RightArrow, PadAction.Right),
        [System.Input.Key.Up.Name] = (Key.UpArrow, PadAction.Up),
        [System.Input.Key.Down.Name] = (Key.DownArrow, PadAction.Down),
    };

    public bool AreFingers => by == By.Fingers;
    bool HaveKeys => by is By.Keys or By.Pad;

    public void Press(Key key, PadAction action)
    {
        if (by == By.Pad)
            host.Tap(action);
        else
            host.Tap(key);
    }

    /// <summary>In a window of 1280 x 720.</summary>
    public void OpenMenu()
    {
        if (AreFingers)
            host.Click(85, 652); // the button in the corner
        else
            Press(Key.Return, PadAction.Menu);
    }

    public void Click(Node node)
    {
        var place = CenterOf(node);
        host.Click(place.X, place.Y);
    }

    static Vector2 CenterOf(Node node)
    {
        var area = Box.Of(node).Area;
        return Box.Of(node).ToWindow(new(area.X + area.Width / 2, area.Y + area.Height / 2));
    }

    /// <summary>A button that only fingers have.</summary>
    public void Tap(string button) => Click(screen().Find(button)!.Node);

    /// <summary>Back, if it is not among what can be chosen here; then to it, and that is taken.</summary>
    public void Choose<T>(Func<T, bool> isWanted)
    {
        if (HaveKeys)
        {
            PointAt(isWanted);
            Press(Key.Z, PadAction.Enter);
            return;
        }
        var (list, index) = Find(isWanted);
        // Read before the click, which can itself move the index. In a finger list that needs two
        // taps the first only marks a new entry, while one already marked is taken at once.
        bool isNew = list.Index != index;
        Click(RowOf(list, index));
        host.Step(20);
        if (list is { Turn: ListTurn.Fingers, IsOneTap: false } && isNew)
            Click(RowOf(list, index));
    }

    /// <summary>Only to it, to read about it.</summary>
    public void PointAt<T>(Func<T, bool> isWanted)
    {
        var (list, index) = Find(isWanted);
        if (!HaveKeys)
        {
            var place = CenterOf(RowOf(list, index));
            host.Point(place.X, place.Y);
            // Only where it isn't marked already: another tap on it could take it.
            if (AreFingers && list.Index != index)
                host.Tap(Key.Mouse0);
        }
        // The way is asked for anew after each press, because it depends on where the cursor has
        // come. Count presses are the limit, and the check below tells if they were not enough.
        for (int i = 0; HaveKeys && list.Index != index && i < list.Count; i++)
        {
            var (key, action) = arrows[list.KeyTo(index).Name];
            Press(key, action);
        }
        Assert.Equal(index, list.Index);
        host.Step(2);
    }

    (IChoice List, int Index) Find<T>(Func<T, bool> isWanted)
    {
        host.Step(40);
        (IChoice, int)? found;
        for (int i = 0; (found = screen().Find(e => e is T entry && isWanted(entry))) is null; i++)
        {
            Assert.True(i < mostLists, $"There is no such {typeof(T).Name} in {screen()}");
            Back();
        }
        return found.Value;
    }

    /// <summary>A row that is out of sight is scrolled there.</summary>
    Node RowOf(IChoice list, int index)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (((dynamic)list).RowOf(index) is Component { Node: var row } && IsInSight(row))
                return row;
            // The drag starts on the first row in sight. With 2 there and 9 wanted it goes up by
            // 100, which brings later rows; for an earlier one it goes down. Y grows upwards here.
            var shown = Enumerable.Range(0, list.Count).First(r => ((dynamic)list).RowOf(r) is Component c && IsInSight(c.Node));
            var from = CenterOf(((Component)((dynamic)list).RowOf(shown)).Node);
            host.Drag(from, from + new Vector2(0, index > shown ? 100 : -100));
            host.Step(30);
        }
        throw new InvalidOperationException($"Entry {index} of {list.Count} does not come into sight");
    }

    /// <summary>
    /// The centre decides, since that is where the click goes. A row outside any scroll view counts
    /// as seen.
    /// </summary>
    static bool IsInSight(Node row)
    {
        if (row.Above<CustomScrollView>() is not { } view)
            return true;
        var place = CenterOf(row);
        var (low, high) = (
            view.Viewport.ToWindow(new(view.Viewport.Area.X, view.Viewport.Area.Y)),
            view.Viewport.ToWindow(new(view.Viewport.Area.Right, view.Viewport.Area.Top))
        );
        return place.Y > low.Y && place.Y < high.Y;
    }

    public void Back()
    {
        host.Step(20);
        if (AreFingers)
            Tap("back");
        else if (by == By.Mouse)
            host.Tap(Key.Mouse1);
        else
            Press(Key.X, PadAction.Cancel);
        host.Step(20);
    }

    /// <summary>So many, and that is the answer.</summary>
    public void HowMany(int count)
    {
        var asked = screen().Node.Gather<CountScreen>()[0]!;
        if (asked.Count != count)
        {
            // For mouse and fingers the pointer must be on the button for more before it is held.
            // The holding only counts up, and if it passes the wanted number the check after it
            // fails.
            var place = CenterOf(asked.Node.Find("window/more")!);
            if (!HaveKeys)
                host.Point(place.X, place.Y);
            Hold(true);
            host.Until(() => asked.Count >= count, 20);
            Hold(false);
        }
        Assert.Equal(count, asked.Count);
        Answer();

        void Hold(bool isHeld)
        {
            if (by == By.Pad)
                Input.Put(InputEvent.Pad(Input.Pad!.Id, PadAction.Right, isHeld ? 1 : 0));
            else if ((HaveKeys ? Key.RightArrow : Key.Mouse0) is var key)
                Input.Put(isHeld ? InputEvent.Press(key) : InputEvent.Release(key));
            // The release gets a frame of its own, so that the answer doesn't come together with
            // it.
            if (!isHeld)
                host.Step();
        }
    }

    /// <summary>As many as are offered.</summary>
    public void Answer()
    {
        if (AreFingers)
            Tap("yes");
        else if (by == By.Mouse)
            Click(screen().Node.Gather<CountScreen>()[0]!.Node.Find("window/countText")!);
        else
            Press(Key.Z, PadAction.Enter);
    }
}
