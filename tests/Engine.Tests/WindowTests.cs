/*
 * Plays the game in a real window under a virtual X display and checks the size of a window on a
 * small screen. The first two tests start this same assembly again as a separate program, with
 * "window" or "orphan" as argument, and compare what it prints. Play and Orphan are the game's
 * side of this, so their printed words and the expected strings must change together. On systems
 * other than Linux these two tests return without checking anything.
 */
using System.Diagnostics;

namespace Engine.Tests;

/// <summary>The same host with a window that anybody could click into.</summary>
[Trait("Speed", "Slow")]
public sealed partial class WindowTests
{
    [Fact, Trait("Speed", "Slow")]
    public void A_real_window_is_played_with_keys_and_mouse()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var screen = Process.Start(
            new ProcessStartInfo(
                "xvfb-run",
                ["-a", "-s", "-screen 0 1280x720x24", "dotnet", typeof(WindowTests).Assembly.Location, "window"]
            )
            {
                RedirectStandardOutput = true,
            }
        )!;
        // Read to the end before waiting, since a child whose output nobody reads can block on a
        // full pipe. Play quits by itself after 100 seconds, which ends this read if the keys
        // never arrive.
        string heard = screen.StandardOutput.ReadToEnd();
        Assert.True(screen.WaitForExit(60_000));
        // Mouse places count from the lower edge, while the script counts from the upper one: 100
        // down in a window 500 high is 499 - 100 = 399.
        Assert.Equal("Z, A, Keypad5, Mouse0 at <100, 399>, Mouse1 at <0, 0>, 640 x 480, Escape", heard.Trim());
    }

    [Fact, Trait("Speed", "Slow")]
    public void A_game_whose_display_has_gone_may_still_save()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // With this option the server chooses a free display and writes its number to standard
        // output, where it is read below. That read also waits until the server is ready.
        using var screen = Process.Start(
            new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "640x480x24"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        string folder = Directory.CreateTempSubdirectory("orphan").FullName;
        var start = new ProcessStartInfo("dotnet", [typeof(WindowTests).Assembly.Location, "orphan", folder])
        {
            RedirectStandardOutput = true,
        };
        start.Environment["DISPLAY"] = $":{screen.StandardOutput.ReadLine()}";
        using var game = Process.Start(start)!;
        // The window must be open before the display is taken away, or the game would fail at its
        // start instead.
        Assert.Equal("open", game.StandardOutput.ReadLine());
        screen.Kill();
        Assert.Equal("saved", game.StandardOutput.ReadToEnd().Trim());
        Assert.True(game.WaitForExit(60_000));
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// The display is 1280 x 720. The huge square shrinks to 720 x 720 and keeps its shape, a tiny
    /// size is raised to 320 x 180, and one that fits is left alone.
    /// </summary>
    [Theory]
    [InlineData(3840, 2160, 1280, 720)] // left on a large display
    [InlineData(100_000, 100_000, 720, 720)] // a damaged file
    [InlineData(1, 1, 320, 180)]
    [InlineData(1024, 600, 1024, 600)]
    public void A_window_fits_into_a_small_display(int width, int height, int wide, int high) =>
        Assert.Equal((wide, high), Window.Fit((width, height), (1280, 720)));

    /// <summary>Writes down that the program ends.</summary>
    sealed partial class Diary : Component
    {
        /// <summary>
        /// The word comes late and from file work, so it is printed only if the program waits for
        /// that work before it ends. It reads "saved" only if the window has been stopped by then.
        /// </summary>
        protected override void OnQuit() =>
            FileWork.Do(() =>
            {
                Thread.Sleep(200); // a slow disk
                Console.WriteLine(Window.IsStopped ? "saved" : "left");
                return true;
            });
    }

    internal static class Orphan
    {
        internal static void Run(string folder)
        {
            using var host = new Host(new() { Size = (320, 180), SaveFolder = folder });
            new Node("game").Add<Diary>();
            // Tells the waiting test that the window is there, so it must come after the host is
            // made and before the loop runs.
            Console.WriteLine("open");
            host.Run();
        }
    }

    internal static class Play
    {
        internal static void Run()
        {
            string folder = Directory.CreateTempSubdirectory("window").FullName;
            using var host = new Host(new() { Size = (800, 500), SaveFolder = folder });
            // Runs beside the game and first waits for its visible window. The pauses around the
            // resize keep it apart from the clicks before and the Escape after it, as the test
            // expects a fixed order.
            using var hands = Process.Start(
                "bash",
                [
                    "-c",
                    """
                    xdotool search --sync --onlyvisible --name Game >/dev/null
                    xdotool key z A KP_5
                    xdotool search --name Game mousemove --window %1 100 100 click 1 mousemove --window %1 0 499 click 3
                    sleep .3
                    xdotool search --name Game windowsize 640 480
                    sleep .3
                    xdotool key Escape
                    """,
                ]
            );
            List<string> heard = [];
            var size = Window.Size;
            Loop.Inner[3] += () =>
            {
                if (size != Window.Size) // before the keys: a busy machine may hear of both in one frame
                    heard.Add($"{Window.Size.Width} x {Window.Size.Height}");
                size = Window.Size;
                // Mouse buttons have the highest key values, so they are picked out first and
                // noted with their place. Shift is skipped below because typing a capital A
                // presses it as well.
                if (Input.FirstDown is >= Key.Mouse0 and var button)
                    heard.Add($"{button} at {Input.Mouse}");
                else if (Input.FirstDown is not (Key.None or Key.LeftShift) and var key)
                    heard.Add(key.ToString());
                // Checked after the key has been noted, so Escape still appears as the last entry.
                if (Input.Down(Key.Escape) || Clock.RealTime > 100)
                    Window.Quit();
            };
            host.Run();
            Directory.Delete(folder, true);
            Console.WriteLine(string.Join(", ", heard));
        }
    }
}
