/*
 * Builds a small two-list screen from a text template and drives it with injected keys and clicks,
 * to check how MenuScreen handles steps, going back, nested screens, questions, cursor memory and
 * touch. In ShelfScreen the first list fills the second whenever its cursor moves, a choice leads
 * on to the second list, and a choice there ends in Take. MenuScreenTests boots the game up to the
 * title, switches that off and hangs the screen under the popup parent. Step then runs a frame and
 * the screen's UpdateController, in that order, and Press is built on it.
 */
using System.Fade;
using Engine;
using Engine.Tests;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>A screen of two lists, as small as one can be: a shelf, and what stands on it.</summary>
public sealed partial class ShelfScreen : MenuScreen
{
    /// <summary>
    /// Three things, one thing and none: the empty shelf is there to be refused, the single bell to
    /// be under the cursor at once.
    /// </summary>
    readonly string[][] shelves =
    [
        ["lamp", "rope", "map"],
        ["bell"],
        [],
    ];
    /// <summary>
    /// Set in Lists, so Shelf and Thing can be read only after the screen has asked for its lists.
    /// </summary>
    Choice<int, NumberRow> first = null!;
    Choice<string, WordRow> second = null!;

    partial Node shelfList { get; set; }
    partial CustomScrollView thingList { get; set; }

    /// <summary>
    /// Entered when the map is chosen; while it is null the map is taken like any other thing.
    /// </summary>
    public partial MenuScreen? Other { get; set; }
    public string Taken { get; private set; } = "";
    public int Shelf => first.Index;
    public int Thing => second.Index;

    /// <summary>
    /// The order of the returned array is the order of the steps: 0 is the shelf, 1 the thing.
    /// Focused refills the second list with its cursor at 0, so it shows the shelf under the first
    /// cursor even before a choice.
    /// </summary>
    protected override IChoice?[] Lists()
    {
        first = new(shelfList)
        {
            Focused = i => second.Show(shelves[i], 0),
            Chosen = _ => Next(),
            IsPossible = i => shelves[i].Length > 0,
        };
        second = new(thingList) { Chosen = Take };
        return [first, second];
    }

    /// <summary>
    /// Each entry equals its own position, which lets the callbacks above use it as an index into
    /// shelves.
    /// </summary>
    protected override void Refresh() => first.Show([0, 1, 2]);

    /// <summary>
    /// Only the plain case goes back to the shelves. With the map or the bell the screen stays in
    /// step 1, and the bell counts only once the question is answered. Taken is added to and not
    /// replaced, so a thing taken twice would show.
    /// </summary>
    void Take(string thing)
    {
        if (thing == "map" && Other is { } other)
        {
            Enter(other);
            return;
        }
        if (thing == "bell")
        {
            Ask(["MENU_COMMAND_BACK"], () => Taken += thing);
            return;
        }
        Taken += thing;
        Previous();
    }
}

public sealed partial class NumberRow : TextRow<int>
{
    protected override string TextOf(int entry) => $"Shelf {entry}";
}

public sealed partial class WordRow : TextRow<string>
{
    protected override string TextOf(string entry) => entry;
}

[Trait("Speed", "Slow")]
public sealed class MenuScreenTests : IDisposable
{
    /// <summary>
    /// The placeholder becomes "on" or "off". The nodes shelfList and thingList bear the names of
    /// the screen's partial properties, so a change of name has to be made in both places.
    /// </summary>
    const string template = """
        + ShelfScreen IsSideBySide={0} 800x600
        shelfList Stack:Down 300x600 left
          row NumberRow 300x60
            clickController GUIClickController HitArea fill
            cursorParent 0x0 left
            text Label TakesHits=off fill
        thingList CustomScrollView ScrollArea HitArea 300x100 right
          Viewport fill
            Content 0x60 wide-top
              row WordRow 0x60
                clickController GUIClickController HitArea fill
                cursorParent 0x0 left
                text Label TakesHits=off fill
        """;

    readonly Host host = new(
        new()
        {
            Hidden = true,
            Size = (960, 540),
            StartScene = "scenes/scene_boot/Boot.scene",
        }
    );

    /// <summary>
    /// The title must have finished its fade before it is switched off; afterwards the keys of the
    /// tests meet only the screen under test.
    /// </summary>
    public MenuScreenTests()
    {
        host.Until(() => Scenes.Any<TitleWindowController>() != null && FadeManager.Instance!.IsFadeFinish(), 10);
        Scenes.Any<TitleWindowController>()!.Node.Active = false;
    }

    public void Dispose() => host.Dispose();

    static ShelfScreen Open(string isSideBySide = "off")
    {
        // A raw string has the line endings of the source file, so they are made the same on every
        // system before the template is read.
        var made = new TemplateLibrary(_ => template.Replace("{0}", isSideBySide).ReplaceLineEndings("\n")).Find("shelf")!;
        Assert.Empty(made.Problems);
        var shelf = made.Copy(PopupManager.Instance!.PopupParent).Get<ShelfScreen>()!;
        shelf.Open();
        return shelf;
    }

    void Step(ShelfScreen shelf, int frames = 1)
    {
        while (frames-- > 0)
        {
            host.Step();
            shelf.UpdateController();
        }
    }

    /// <summary>
    /// Press and release each get a frame of their own. Without the release in between, the same
    /// key twice in a row would not be two presses.
    /// </summary>
    void Press(ShelfScreen shelf, params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Put(InputEvent.Press(key));
            Step(shelf);
            Input.Put(InputEvent.Release(key));
            Step(shelf);
        }
    }

    [Fact]
    public void One_press_chooses_in_one_list_and_one_leads_back()
    {
        var shelf = Open();
        Press(shelf, Key.Z);
        Assert.Equal((1, "", 0), (shelf.Step, shelf.Taken, shelf.Thing));
        Press(shelf, Key.DownArrow, Key.Z);
        Assert.Equal((0, "rope"), (shelf.Step, shelf.Taken));
        // Up from shelf 0 wraps round to shelf 2, which is empty, so IsPossible keeps the step at
        // 0.
        Press(shelf, Key.UpArrow, Key.Z); // nothing stands there
        Assert.Equal((0, 2), (shelf.Step, shelf.Shelf));
        // Shelf 1 can be entered, and X leads back from there. Only the next X, pressed in the
        // first list, closes the screen.
        Press(shelf, Key.UpArrow, Key.Z, Key.X);
        Assert.Equal((0, true), (shelf.Step, shelf.IsOpen));
        Press(shelf, Key.X);
        Assert.False(shelf.IsOpen);
    }

    [Fact]
    public void Another_screen_and_a_question_have_the_keys_until_they_are_over()
    {
        ShelfScreen shelf = Open(),
            other = Open();
        // Closed again, so that it can be open later only because the map was chosen.
        other.Close();
        shelf.Other = other;
        Press(shelf, Key.Z, Key.UpArrow, Key.Z);
        Assert.Equal((true, false), (other.IsOpen, shelf.Node.Active));
        // The other screen gets these keys: two choices take its lamp and X closes it. The first
        // screen then stands where it was left, in step 1 on the map.
        Press(shelf, Key.Z, Key.Z, Key.X);
        Assert.Equal(("lamp", "", false), (other.Taken, shelf.Taken, other.IsOpen));
        Assert.Equal((1, 2, true), (shelf.Step, shelf.Thing, shelf.Node.Active));
        // Back to the shelves, down to the bell and choose it: now the question is open and
        // nothing has been taken yet.
        Press(shelf, Key.X, Key.DownArrow, Key.Z, Key.Z);
        Assert.Equal("", shelf.Taken);
        Press(shelf, Key.Z);
        Assert.Equal(("bell", 1), (shelf.Taken, shelf.Step));
    }

    [Fact]
    public void The_cursor_remembers_its_place_if_the_player_wants_that()
    {
        var shelf = Open();
        foreach (bool isRemembered in (bool[])[false, true])
        {
            UserDataManager.Instance.Config.IsCursorMemory = isRemembered;
            // Down brings the cursor from 0 to 1 and X closes the screen; the next Open shows
            // whether the 1 was kept.
            Press(shelf, Key.DownArrow, Key.X);
            shelf.Open();
            Assert.Equal(isRemembered ? 1 : 0, shelf.Shelf);
        }
    }

    [Fact]
    public void Fingers_have_all_lists_beside_each_other_and_look_before_they_choose()
    {
        var shelf = Open("on");
        Step(shelf, 2);
        // Aims at the shown label with this text, since a hidden one may have the same.
        void Tap(string text)
        {
            var labels = shelf.Node.Gather<Label>();
            var place = labels.Find(l => l.Text == text && l.Node.IsShown)!.Node.Box!.ToWindow(default);
            host.Point(place.X, place.Y);
            Press(shelf, Key.Mouse0);
        }
        // The cursor is on the lamp, so the first tap only moves it to the rope and the second one
        // takes it.
        Tap("rope");
        Assert.Equal("", shelf.Taken);
        Tap("rope");
        Assert.Equal("rope", shelf.Taken);
        Tap("Shelf 1");
        Tap("bell"); // the only one: the cursor is there
        Assert.NotNull(Scenes.Any<CommonPopup>());
    }

    [Fact]
    public void The_mouse_takes_what_it_sees()
    {
        var shelf = Open();
        Step(shelf, 2);
        void Click(string text)
        {
            var place = shelf.Node.Gather<Label>().Find(l => l.Text == text && l.Node.IsShown)!.Node.Box!.ToWindow(default);
            host.Point(place.X, place.Y);
            Press(shelf, Key.Mouse0);
        }
        Click("rope"); // its list would only come after a choice
        Assert.Equal("rope", shelf.Taken);
        Press(shelf, Key.Z);
        Assert.Equal(1, shelf.Step);
        Click("Shelf 1"); // that one waits
        Assert.Equal((1, 1), (shelf.Shelf, shelf.Step));
    }

    [Fact]
    public void A_screen_that_stands_still_takes_no_memory()
    {
        var shelf = Open();
        // The first frames may still allocate. Only UpdateController is measured after them, as a
        // frame of the whole host would bring in the memory of everything else.
        Step(shelf, 10);
        Assert.Equal(
            0,
            Allocation.Of(() =>
            {
                for (int i = 0; i < 100; i++)
                    shelf.UpdateController();
            })
        );
    }
}
