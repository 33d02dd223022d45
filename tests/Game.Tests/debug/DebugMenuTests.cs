/*
 * Runs the whole program in a hidden host and works the tools by keys, pad and calls to their
 * menu. A test calls Start, which waits for the title, and then BeginGame, which waits until the
 * player can walk. The longest test goes through the pages with Open and Press; when a line leads
 * out of the tools, Press uses ComesBack and, if need be, BeginAnew, so that the next line finds a
 * running game. Start sets static wishes before it builds the host, and Dispose clears them.
 */
using System.Fade;
using Engine;
using Vorn.Debugs;
using Vorn.Event;
using Vorn.Management;
using Vorn.Scene;
using VornDebug;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The makers' tools in the real program.</summary>
[Trait("Speed", "Slow")]
public sealed class DebugMenuTests : IDisposable
{
    /// <summary>
    /// Names the folder for a picture of each page. If it is not set, none is saved and the window
    /// stays at 320 by 180.
    /// </summary>
    static readonly string? pictures = Environment.GetEnvironmentVariable("PICTURES");

    /// <summary>
    /// Beginning and Overlay must be set before the host is built. The caller owns the host and
    /// disposes it.
    /// </summary>
    static Host Start(bool hasTools = true)
    {
        DataInitializeManager.Beginning = "saltmouth:1:20-59:1,2,3,4";
        SceneBoot.Overlay = hasTools ? DebugUIManager.Template : null;
        var host = new Host(UnwrittenShore.Options with { Hidden = true, Seed = 1, Size = pictures is null ? (320, 180) : (1280, 720) });
        host.Until(() => IsAt("Title"), 10);
        return host;
    }

    public void Dispose() => DataInitializeManager.Beginning = SceneBoot.Overlay = SubSceneManagerPreview.Wanted = null;

    /// <summary>
    /// The name alone is not enough: a scene counts as reached only once the fade is over.
    /// </summary>
    static bool IsAt(string scene) => Scenes.Active?.Name == scene && FadeManager.Instance!.IsFadeFinish();

    static bool IsWalking =>
        IsAt("MainGame") && Scenes.Any<MainGame>() is { } game && game.CurrentState() == State.Player && game.IsPlayable(State.Player);

    /// <summary>
    /// Starts a game without going through the title's menu. Initialize goes before Create because
    /// it empties the party and its goods. The fade takes no time, and the waiting ends only when
    /// the player can be moved.
    /// </summary>
    static void BeginGame(Host host)
    {
        UserDataManager.Instance.Initialize();
        DataInitializeManager.Instance.Create();
        FadeManager.Instance!.FadeOut(0);
        Scenes.Any<MainSceneBase>()!.Run(SceneManager.Instance.Goto<SubSceneManagerMainGame>());
        host.Until(() => IsWalking, 20);
    }

    /// <summary>Whatever opens them elsewhere does nothing, and none of their files was read.</summary>
    [Fact]
    public void Players_never_meet_the_tools()
    {
        using var host = Start(hasTools: false);
        BeginGame(host);
        host.Tap(Key.F1);
        host.Tap(PadAction.StickL);
        // The left stick is held while the right one is tapped, so both together are tried as
        // well; the 0 lets go again.
        Input.Put(InputEvent.Pad(Input.Pad!.Id, PadAction.StickL, 1));
        host.Tap(PadAction.StickR);
        Input.Put(InputEvent.Pad(Input.Pad.Id, PadAction.StickL, 0));
        host.Click(10, Window.Size.Height - 5);
        host.Step(5);
        Assert.False(DebugUIManager.IsAvailable);
        Assert.Null(Scenes.Any<DebugMenuController>());
        // Paths are made relative to the asset folder and given forward slashes, the form in which
        // IsDone is asked about them.
        string[] files =
        [
            .. new[] { "screens/debug", "screens/debug_battle", "scenes/scene_debug" }
                .SelectMany(folder => Directory.GetFiles(Path.Combine(Assets.Folder, folder)))
                .Select(file => Path.GetRelativePath(Assets.Folder, file).Replace('\\', '/')),
        ];
        // With an empty list the next check would pass without having looked at anything.
        Assert.NotEmpty(files);
        Assert.DoesNotContain(files, Assets.IsDone);
    }

    /// <summary>Each line of each page is chosen, its question answered with yes, the first of its names taken. No line fails, and afterwards the player walks as before.</summary>
    [Fact]
    public void Whatever_is_pressed_leaves_the_game_whole()
    {
        using var host = Start();
        Assert.True(Assets.IsDone(DebugUIManager.Template));
        BeginGame(host);
        var menu = DebugUIManager.Instance!.Menu;
        int page = 0;
        do
        {
            Open(host, page);
            if (pictures is not null)
                host.Save($"{pictures}/tools{page:00}.png");
            // The count is read anew on each turn, and on long pages lines past the limit are left
            // out.
            for (int line = 0; line < Math.Min(menu.Lines.Count, most); line++)
            {
                // The line before may have closed the tools or begun another game, so the page is
                // opened again for each line.
                Open(host, page);
                menu.Select(line);
                // Name and last error are noted before the press, since the page may be a
                // different one afterwards. An error that was already logged earlier is not held
                // against this line.
                string what = $"{menu.Page.GetType().Name}, {menu.Lines[line].Text}";
                string? error = Log.LastError;
                Press(host, menu.Lines[line].Question is not null);
                Assert.True(error == Log.LastError, $"{what}: {Log.LastError}");
                Assert.True(Window.Failure is null, $"{what}: {Window.Failure}");
            }
        } while (++page < menu.PageCount);
        if (DebugUIManager.Instance.IsShow)
            host.Tap(Key.F1);
        host.Step(5);
        Assert.True(IsWalking);
    }

    [Fact]
    public void A_word_moves_a_figure_to_another_floor()
    {
        using var host = Start();
        BeginGame(host);
        var figure = new Node("figure");
        var script = new EventScript();
        int ended = 0;
        script.SetEventEndDelegate(() => ended++);
        script.SetScript("ToGround");
        script.StartEvent(); // for nobody
        // Without a scene object the script does not even report its end, so the 1 below comes
        // from the second start alone.
        Assert.Equal(0, ended);
        script.SetSceneObject(figure);
        script.StartEvent();
        // No frame passes between start and check: the word has done its work when StartEvent
        // returns.
        Assert.Equal((249f, Layer.GroundLayer, 1), (figure.Place.Z, figure.Layer, ended));
        script.SetScript("Event");
        script.StartEvent();
        host.Until(static () => MessageWindowClient.Instance.IsEndWaiting(), 5);
        host.Tap(Key.Z);
        host.Until(static () => IsWalking, 5);
    }

    [Fact]
    public void From_a_text_that_is_read_the_arrow_keys_lead_to_its_neighbours()
    {
        using var host = Start();
        BeginGame(host);
        var menu = DebugUIManager.Instance!.Menu;
        Open(host, 0);
        while (menu.Page is not TextDebugController)
            menu.NextView();
        string[] keys = [.. menu.Lines.Select(static l => l.Text).Where(static t => t.StartsWith("MENU_", StringComparison.Ordinal))];
        // The text under test is the first of the MENU_ lines, so that its upper neighbour is
        // missing.
        menu.Choose(menu.Lines.First(l => l.Text == keys[0]));
        AssertReads(keys[0]);
        // The number is the index in keys that must be read after the key. Down and Return go on
        // from 0 to 1 to 2, Up goes back, and at the first text a further Up stays at 0. This
        // needs at least three such texts.
        foreach (var (key, text) in new[] { (Key.DownArrow, 1), (Key.Return, 2), (Key.UpArrow, 1), (Key.UpArrow, 0), (Key.UpArrow, 0) })
        {
            host.Tap(key);
            AssertReads(keys[text]);
        }
        host.Tap(Key.Backspace);
        host.Until(static () => DebugUIManager.Instance!.IsShow, 5);
        // The tools may show again before the line can be chosen, so that is waited for as well.
        host.Until(() => menu.Lines.First(l => l.Text == keys[1]).IsPossible(), 5);
        menu.Choose(menu.Lines.First(l => l.Text == keys[1]));
        AssertReads(keys[1]);
        // Q with Shift held leaves for the game itself, whereas Backspace above led back to the
        // tools.
        Input.Put(InputEvent.Press(Key.LeftShift));
        host.Tap(Key.Q);
        Input.Put(InputEvent.Release(Key.LeftShift));
        host.Until(static () => IsWalking, 5);
        Assert.False(DebugUIManager.Instance!.IsShow);

        void AssertReads(string key)
        {
            // The id is compared only once the window waits for a key, when the new text is up.
            host.Until(static () => MessageWindowClient.Instance.IsEndWaiting(), 5);
            Assert.Equal(key, MessageWindowClient.Instance.CurrentMessageId);
        }
    }

    /// <summary>Of the lines of long pages, which are all alike; and frames until something is over.</summary>
    const int most = 30,
        patience = 900;

    static bool IsFighting => Scenes.Any<MainGame>() is { } game && game.CurrentState() == State.Battle && game.IsPlayable(State.Battle);

    /// <summary>
    /// Returns at once if the page is already up. Otherwise F1 is tapped only while the tools are
    /// hidden, for it would close them if they were open.
    /// </summary>
    static void Open(Host host, int page)
    {
        var tools = DebugUIManager.Instance!;
        if (tools.IsShow && tools.Menu.PageIndex == page)
            return;
        if (!tools.IsShow)
            host.Tap(Key.F1);
        host.Step(2);
        Assert.True(tools.IsShow);
        tools.Menu.ChangeView(page);
        host.Step();
    }

    /// <summary>The line under the cursor, and whatever it asks. A game that was left for something else begins anew.</summary>
    static void Press(Host host, bool isAsked)
    {
        var tools = DebugUIManager.Instance!;
        host.Tap(Key.Z);
        host.Step(2);
        // Down moves the cursor to yes, which the Z further down then confirms.
        if (isAsked)
            host.Tap(Key.DownArrow);
        // A line may ask for text instead; Return accepts what the field holds.
        if (TextField.Focused is not null)
            host.Tap(Key.Return);
        else if (tools.Menu.IsChoosing)
            host.Tap(Key.Z);
        host.Step(2);
        if (tools.IsShow)
            return;
        // The tools are gone, so the line has started something. Either it ends with the player
        // walking, or the game is begun again.
        if (!ComesBack(host))
            BeginAnew(host);
    }

    /// <summary>Reads on through whatever is said, until the player walks or fights.</summary>
    static bool ComesBack(Host host)
    {
        for (int frame = 0; frame < patience && !IsWalking && !IsFighting; frame++)
        {
            host.Step();
            // Z is tapped on every thirtieth frame, at 29, 59 and so on, which turns pages of text
            // without flooding them.
            if (frame % 30 == 29)
                host.Tap(Key.Z);
        }
        // A fight ends the loop early but gives false, as does running out of frames, so Press
        // begins anew in both cases.
        return IsWalking;
    }

    static void BeginAnew(Host host)
    {
        // A running game goes to the title through its own state; from any other scene the change
        // is run directly. Both ways must reach the title before BeginGame.
        if (Scenes.Any<MainGame>() is { } game)
            game.ChangeState(State.GotoTitle);
        else
            Scenes.Any<MainSceneBase>()!.Run(SceneManager.Instance.Goto<SubSceneManagerTitle>());
        host.Until(() => IsAt("Title"), 20);
        BeginGame(host);
    }
}
