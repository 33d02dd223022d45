/*
 * Drives the whole game with random input and then checks that it can still be brought to a calm
 * place and that no log line spoke of an exception. Play sends the events frame by frame, and the
 * test then taps keys until IsCalm holds. The seed feeds both the host and the input. Log.Sink and
 * the map manager outlive a test, so they are put back at the end.
 */
using System.Numerics;
using Engine;
using Vorn.Map;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>Somebody hits keys, mouse and pad at random, pulls the pad out and closes the window, from the first frame on.</summary>
[Trait("Speed", "Slow")]
public sealed class WildPlayerTests
{
    static readonly Key[] keys =
    [
        Key.Z,
        Key.X,
        Key.Return,
        Key.Escape,
        Key.UpArrow,
        Key.DownArrow,
        Key.LeftArrow,
        Key.RightArrow,
        Key.Space,
        Key.Mouse0,
        Key.Mouse1,
        Key.A,
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(26)] // once closed the window while the splash was fading
    [InlineData(27)]
    public void Whatever_is_pressed_the_game_goes_on(int seed)
    {
        var (sink, errors) = (Log.Sink, new List<string>());
        // Logged exceptions need not reach the test, so the lines are gathered here and judged at
        // the end.
        Log.Sink = line =>
        {
            if (line.Contains("Exception"))
                errors.Add(line);
        };
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (960, 540), Seed = seed });
        try
        {
            Play(host, new(seed), 4000);
            // Up to 60 rounds of a tap and 60 frames lead out of whatever is open, with X in every
            // third round and Z in the others.
            for (int i = 0; i < 60 && !IsCalm(); i++)
            {
                host.Tap(i % 3 == 0 ? Key.X : Key.Z);
                host.Step(60);
            }
            Assert.True(IsCalm(), $"In {Scenes.Active?.Name} nothing goes on");
            Assert.True(errors.Count == 0, string.Join('\n', errors));
        }
        finally
        {
            // This block runs before the host is disposed, since the host is declared outside it.
            Log.Sink = sink;
            MapLoadProcessor.DestroyMapManager();
        }
    }

    /// <summary>
    /// The draws from chance follow a fixed order, so adding, removing or moving one changes what
    /// each seed plays, including the seeds kept for a special case.
    /// </summary>
    static void Play(Host host, Random chance, int frames)
    {
        var held = new HashSet<Key>();
        for (int frame = 0; frame < frames; frame++)
        {
            if (chance.Next(6) == 0)
            {
                var key = keys[chance.Next(keys.Length)];
                // The set mirrors what the game believes is down: a held key is released, another
                // is pressed only while fewer than three are held.
                if (held.Remove(key))
                    Input.Put(InputEvent.Release(key));
                else if (held.Count < 3 && held.Add(key))
                    Input.Put(InputEvent.Press(key));
            }
            // The position stays inside the 960 by 540 window that the test opens.
            if (chance.Next(20) == 0)
                Input.Put(InputEvent.Mouse(new Vector2(chance.Next(960), chance.Next(540))));
            // Pad 4 may act before it was ever found or after it was lost; that belongs to the
            // play.
            if (chance.Next(30) == 0)
                Input.Put(InputEvent.Pad(4, (PadAction)chance.Next(15), chance.Next(2)));
            if (chance.Next(200) == 0)
                Input.Put(InputEvent.Found(new(4, "pad", "", 0, 0, PadFamily.Xbox)));
            if (chance.Next(200) == 0)
                Input.Put(InputEvent.Lost(4));
            if (chance.Next(900) == 0)
                Window.AskToClose();
            host.Step();
        }
        // Keys still down or a pad still present would disturb the taps that follow.
        foreach (var key in held)
            Input.Put(InputEvent.Release(key));
        Input.Put(InputEvent.Lost(4));
        host.Step(5);
    }

    /// <summary>The title's menu is open, or the hero can walk.</summary>
    static bool IsCalm() =>
        Scenes.Any<Popup>() is null
        && Clock.Scale == 1
        && (
            Scenes.Any<TitleMenuCommandController>() is not null
            || Scenes.Any<MainGame>()?.CurrentState() == SubSceneManagerMainGame.State.Player
        );
}
