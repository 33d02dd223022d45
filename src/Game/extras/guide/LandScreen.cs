/*
 * Runs a HabitatLand and lays its name, aim and help over it. For names the chart and the visited
 * one, OnOpen creates the land, and Go runs Arrive, which loads a chart behind the closed cover,
 * both at first and when Switch changes it. After that UpdateKeys moves the view and follows the
 * land's Target, which it keeps in shown; Look enters the page or the dungeon of that target.
 * Leave runs GoBack, which takes the land down behind the cover before the screen closes.
 */
using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems.Indicator;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>What lies over the bestiary's land: whom the view has come to, and the ways on from there.</summary>
public sealed partial class LandScreen : MenuScreen, IDragListener, IClickListener
{
    const float walk = 120, // units a second
        dash = 480,
        finger = 90, // rows of a window with 1080 of them
        drag = 1 / 5f, // units for a row of a window with 1080 of them: the land goes along with the finger
        rows = 1080;

    static readonly KeyHelpIconData other = CreateIconData("MONSTER_BOOK_MAP_SWITCH", false, Key.PageUp, Key.PageDown),
        move = CreateIconData("MENU_KEY_HELP_MOVE", true, Key.Up, Key.Down, Key.Left, Key.Right),
        fast = CreateIconData("MONSTER_BOOK_HIGH_SPEED_SCROLLING", false, Key.Menu),
        look = CreateIconData("MONSTER_BOOK_CONFIRMATION", false, Key.Action);

    Bestiary book = null!;
    LandChart chart = null!;
    /// <summary>
    /// Kept when the chart is switched, so each land that is entered looks for the same one to
    /// start at.
    /// </summary>
    Sighting? visited;
    /// <summary>
    /// The target that labels and help were last made for; they are made anew only when the land's
    /// Target differs.
    /// </summary>
    HabitatLand.Mark? shown;
    /// <summary>
    /// Where the pointer was at the last drag event, so that each event moves the land by the
    /// difference alone.
    /// </summary>
    Vector2 dragged;

    partial HabitatLand? land { get; set; }
    partial Node aim { get; set; }
    partial GUIClickController clickController { get; set; }
    partial Label nameText { get; set; }
    partial SightingCount count { get; set; }
    partial Node? otherChart { get; set; }
    partial Node? lookHere { get; set; }

    // They belong to the screen that opens this one, too.
    public partial SightingScreen? single { get; set; }
    public partial DungeonScreen? dungeon { get; set; }
    public partial Cover? cover { get; set; }

    List<LandChart> OpenCharts => [.. book.Charts.Where(static c => c.IsOpen)];

    /// <summary>To be said before it is opened, behind a covered screen.</summary>
    public void For(Bestiary book, LandChart chart, Sighting visited) => (this.book, this.chart, this.visited) = (book, chart, visited);

    protected override IChoice?[] Lists()
    {
        clickController.OnActionClick = Look;
        return [];
    }

    protected override void OnOpen()
    {
        land = new Node("land").Add<HabitatLand>();
        Go(chart);
    }

    void Go(LandChart next)
    {
        chart = next;
        IsBusy = true;
        Run(Arrive());
    }

    static void Play(int music) => AudioManager.Bind(audio => audio.PlayBgm(music));

    IEnumerator<Wait> Arrive()
    {
        // When coming from the bestiary the cover is closed already; on a switch it closes here.
        yield return Wait.For(cover!.Close());
        SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        yield return Wait.For(land!.Enter(book, chart, visited));
        SystemIndicator.Instance?.Hide();
        IsBusy = false;
        if (land is { IsReady: true } here)
        {
            cover!.Open();
            // Zero means that there is no music to play for this land, so what is playing goes on.
            if (here.Music > 0)
                Play(here.Music);
        }
        else
            Leave(); // the log tells why
    }

    protected override void Refresh()
    {
        // Look switches the land off before it enters another screen; this brings it back.
        land?.Node.Active = true;
        count.Show(book.Sightings);
        otherChart?.Active = OpenCharts.Count > 1;
        // Clears the old target; UpdateKeys sets it again as soon as it finds that the land has
        // one.
        ShowTarget(null);
    }

    protected override void AddHelp(List<KeyHelpIconData> help)
    {
        if (OpenCharts.Count > 1)
            help.Add(other);
        help.Add(move);
        help.Add(fast);
        if (shown is not null)
            help.Add(look);
    }

    void ShowTarget(HabitatLand.Mark? target)
    {
        shown = target;
        aim.Active = target is not null;
        lookHere?.Active = target is not null;
        if (target is not null)
            nameText.Text = target.Beast?.Name ?? target.Lair.Name;
        // The help for looking depends on shown, so it has to be renewed after the change.
        ShowHelp();
    }

    protected override void UpdateKeys()
    {
        if (land is not { IsReady: true } here)
            return;
        if (here.Target != shown)
            ShowTarget(here.Target);
        // Turns window pixels into rows of 1080: in a window 2160 high, a place 1000 pixels up
        // becomes an offset of 500.
        if (shown is { } found && HabitatLand.PlaceInWindow(found) is { } place)
            aim.Box!.Offset = place * (rows / Window.Size.Height);
        var way = new Vector2(
            (MenuKeys.Held(Key.Right) ? 1 : 0) - (MenuKeys.Held(Key.Left) ? 1 : 0),
            (MenuKeys.Held(Key.Up) ? 1 : 0) - (MenuKeys.Held(Key.Down) ? 1 : 0)
        );
        // Move drops the goal set by a click, so it must not be called while no key is held. In a
        // frame of 1/60 second a walk makes 2 units, a dash 8.
        if (way != default)
            here.Move(way * ((MenuKeys.Held(Key.Menu) ? dash : walk) * Clock.Delta));
        if (MenuKeys.Take(Key.Action))
            Look();
        else if (MenuKeys.Take(Key.PageUp))
            Switch(-1);
        else if (MenuKeys.Take(Key.PageDown))
            Switch(1);
    }

    // The buttons that fingers have

    /// <summary>On to the page of whoever lives here, or into the place.</summary>
    public void Look()
    {
        if (!IsOnTop || shown is not { } found)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        land?.Node.Active = false;
        if (found.Beast is { } beast)
        {
            // The land only takes known marks as its target, so this beast passes the filter as
            // well.
            single!.For([.. book.Sightings.Where(static s => s.IsKnown)], beast);
            Enter(single);
        }
        else
        {
            dungeon!.For(found.Lair);
            Enter(dungeon);
        }
    }

    public void OtherChart() => Switch(1);

    void Switch(int by)
    {
        if (!IsOnTop || OpenCharts.Count < 2)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        var open = OpenCharts;
        // Adding the count keeps the index from going below zero: with three open charts, one back
        // from 0 gives (0 - 1 + 3) % 3 = 2, the last.
        Go(open[(open.IndexOf(chart) + by + open.Count) % open.Count]);
    }

    public void OnDragBegin(Pointer pointer) => dragged = pointer.Place;

    public void OnDrag(Pointer pointer)
    {
        // Old place minus new, since the view has to go against the finger for the land to go with
        // it. At 1080 rows 10 pixels make 2 units; at 2160 it takes 20.
        if (IsOnTop)
            land?.Move((dragged - pointer.Place) * (drag * rows / Window.Size.Height));
        // Noted even when the screen is not on top, so that the land does not jump afterwards.
        dragged = pointer.Place;
    }

    public void OnDragEnd(Pointer pointer) { }

    public void OnPointerClick(Pointer pointer)
    {
        // The reach grows with the window: 90 pixels at 1080 rows, 120 at 1440.
        if (IsOnTop)
            land?.Visit(pointer.Place, finger * Window.Size.Height / rows);
    }

    protected override void Leave()
    {
        // The base's Leave has to wait until the land is gone, so GoBack calls it.
        IsBusy = true;
        Run(GoBack());
    }

    IEnumerator<Wait> GoBack()
    {
        yield return Wait.For(cover!.Close());
        // Gone at once, while the cover hides it: its teardown clears the map and gives the
        // cameras back to the screens.
        land?.Node.DestroyNow();
        IsBusy = false;
        AudioManager.PlayTitleBgm();
        base.Leave();
        cover!.Open();
    }

    protected override void OnTeardown()
    {
        // For when the screen is torn down without GoBack.
        land?.Node.Destroy();
        base.OnTeardown();
    }
}

/// <summary>How many of the monsters of a page have been met.</summary>
public sealed partial class SightingCount : Component
{
    partial Label countText { get; set; }
    partial Label maxCountText { get; set; }

    /// <summary>
    /// With 3 met out of 10 the labels read "3" and "/10".
    /// </summary>
    public void Show(IReadOnlyList<Sighting> sightings) =>
        (countText.Text, maxCountText.Text) = ($"{sightings.Count(static s => s.IsKnown)}", $"/{sightings.Count}");
}
