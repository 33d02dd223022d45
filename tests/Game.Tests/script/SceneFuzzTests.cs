/*
 * Puts together random scenes from the instruction tables of the game and plays thousands of them
 * on one small field, to see that the player gets the control back. Scene builds the text out of
 * Line and Number, which draw from the seeded chance; Play stores it as a script of the map, runs
 * it for a few frames, breaks it off if need be and checks what it left behind. The field is not
 * made anew between scenes, so Play must bring it back to rest before the next one starts. When
 * something fails, the number, the scene and the last log lines go into the exception.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Scenes that nobody would write, on the real field.</summary>
[Trait("Speed", "Slow")]
public sealed class SceneFuzzTests
{
    /// <summary>They lead away from the field, which costs seconds; tests of their own play them.</summary>
    static readonly string[] away =
    [
        "ChangeMap",
        "GoToTitle",
        "CastTelepo",
        "Encount",
        "EncountBoss",
        "FightForStake",
        "コンティニュー画面を表示",
        "飛空艇潜水",
        "DiveAirShip",
    ];
    /// <summary>
    /// "scene" is the name under which Play stores the script, so an instruction that takes a
    /// script name can meet the running one.
    /// </summary>
    static readonly string[] texts =
    [
        "ScenarioVariable",
        "ScriptLocalVariable",
        "ScenarioFlag1",
        "imm",
        "＋",
        "＝",
        "←",
        "Default",
        "WalkL",
        "scene",
        "nothing",
        "MSG_CHAR_NAME_01",
        "?",
    ];

    /// <summary>
    /// Replaced by the test with its own seed. The same luck gives the same draws, but a change in
    /// the tables or in the order of drawing gives other scenes.
    /// </summary>
    Chance chance = new(0);

    /// <summary>Mostly enough operands of each kind, so that something happens.</summary>
    string Line(string[] names)
    {
        // One line in ten gets only 0 to 3 operands of each kind, the others 6. With 6 that makes
        // 18 after the name: numbers, then decimals, then texts.
        int amount = chance.Int(0, 10) == 0 ? chance.Int(0, 4) : 6;
        return string.Join(
            ' ',
            [
                names[chance.Int(0, names.Length)],
                .. Many(Number),
                .. Many(() =>
                    chance.Int(0, 4) switch
                    {
                        0 => "0.0",
                        1 => "-1.0",
                        _ => "0.05",
                    }
                ),
                .. Many(() => texts[chance.Int(0, texts.Length)]),
            ]
        );
        IEnumerable<string> Many(Func<string> one) => Enumerable.Range(0, amount).Select(_ => one());
    }

    /// <summary>
    /// Of twelve draws, one gives -2 to 299, one gives -1001 to -1006, and the rest give 0 to 4,
    /// where ids and switches that exist are likelier.
    /// </summary>
    string Number() =>
        chance.Int(0, 12) switch
        {
            0 => $"{chance.Int(-2, 300)}",
            1 => $"{-1001 - chance.Int(0, 6)}",
            _ => $"{chance.Int(0, 5)}",
        };

    string Line(string[] names, string[] calls) => chance.Int(0, 6) == 0 ? $"SysCall {calls[chance.Int(0, calls.Length)]}" : Line(names);

    /// <summary>The main part first, then two for figures.</summary>
    string Scene(string[] main, string[] calls, string[] figure)
    {
        var lines = Enumerable.Range(0, chance.Int(1, 6)).Select(_ => Line(main, calls)).ToList();
        // The line, counted from 0, where the first figure part begins: the lines so far, the 3
        // inserted below, and "Exit". With 3 lines, these are 0 to 5, "Exit" is 6 and the part
        // starts at 7; if it has 2 lines, its "Exit" is 9 and the second part starts at 10.
        int first = lines.Count + 4;
        var part = Enumerable.Range(0, chance.Int(1, 4)).Select(_ => Line(figure)).ToList();
        // The three may land anywhere in the main part; its length is the same wherever they go,
        // so the line numbers hold.
        lines.InsertRange(
            chance.Int(0, lines.Count + 1),
            [$"SetPuppet 0 3 {first}", $"SetPuppet 1 -1001 {first + part.Count + 1}", $"ExecPuppet {chance.Int(0, 2)}"]
        );
        return string.Join(
            ';',
            [.. lines, "Exit", .. part, "Exit", .. Enumerable.Range(0, chance.Int(1, 4)).Select(_ => Line(figure)), "Exit"]
        );
    }

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Thousands_of_scenes_give_the_control_back(int luck)
    {
        chance = new(luck);
        string[] main =

            [
                .. Internal.Table.Keys,
                .. Internal.Main.Table.Keys,
                .. External.Table.Keys.Where(k => !away.Contains(k) && !k.StartsWith("Test.")),
            ],
            calls = [.. External.SystemCallTable.Keys.Except(away)],
            figure = [.. Internal.Table.Keys, .. Puppet.Table.Keys];
        // Kept before the sink is replaced and put back in the finally, as the sink is shared with
        // other tests.
        var sink = Log.Sink;
        using var field = new PlayedField(
            "......../......../..@...../........",
            "5,1 NPC direction=4",
            "6,2 TreasureBox content_id=1 flag_id=3",
            "1,3 Event action_id=1 script_id=901"
        );
        var lines = new Queue<string>();
        Log.Sink = line =>
        {
            // Keeps the last 12 lines, enough to go with a failure without the log of thousands of
            // scenes.
            lines.Enqueue(line);
            if (lines.Count > 12)
                lines.Dequeue();
        };
        try
        {
            // A failure at n may have its cause in an earlier scene, since they share the field.
            for (int n = 0; n < 6_000; n++)
            {
                string scene = Scene(main, calls, figure);
                try
                {
                    Play(field, scene);
                }
                catch (Exception e)
                {
                    throw new InvalidOperationException($"{n}: {scene}\n{string.Join('\n', lines)}", e);
                }
            }
        }
        finally
        {
            Log.Sink = sink;
        }
    }

    /// <summary>What waits for something that never comes is broken off; that has to work from everywhere.</summary>
    static void Play(PlayedField field, string scene)
    {
        var machine = Integrator.Instance!;
        MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new("scene", ScriptText.Script(scene));
        machine.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
        // 20 frames at most, with the key at 5, 12 and 19, so that a scene waiting for it gets on.
        for (int frame = 0; frame < 20 && machine.working; frame++)
        {
            if (frame % 7 == 5)
                field.Host.Tap(Key.Z);
            else
                field.Host.Step();
        }
        // Reserved scripts and the timer go first, or a new scene could begin right after this one
        // was broken off.
        machine.CancelReservedScript();
        machine.mapAccessor!.RemoveTimer(); // it would begin the scene again
        // Has to be read before Fail, because the wait further down depends on it.
        bool isBrokenOff = machine.working;
        if (isBrokenOff)
            machine.Fail(new("enough"));
        for (int frame = 0; Now != State.Player || !Scenes.Any<MainGame>()!.IsPlayable(State.Player); frame++)
        {
            if (frame == 600)
                throw new TimeoutException($"The game stays in {Now}");
            // Something may still have begun after the first break, so a machine at work is broken
            // off again at frames 59, 119 and so on.
            if (machine.working && frame % 60 == 59)
                machine.Fail(new("enough"));
            // As 7 is odd, the frames 5, 12, 19 and 26 take turns: X, Z, X, Z.
            if (frame % 7 == 5)
                field.Host.Tap(
                    TextField.Focused is not null ? Key.Escape // letters are written there
                    : frame % 2 == 0 ? Key.Z
                    : Key.X // maps and menus are left with another key
                );
            else
                field.Host.Step();
        }
        // Breaking off can leave a fade or words on the screen for a moment; the checks below wait
        // for them to go.
        if (isBrokenOff)
            field.Host.Until(() => System.Fade.FadeManager.Instance!.IsStateFadeIn() && Words == "", 2);
        if (UI.PopupManager.Instance!.PopupParent.Gather<UI.Popup>().Living().Any(static p => p.IsOpen))
            throw new InvalidOperationException("Something is still asked");
        // Scripts can hide the player, switch off walls and change the speed of time. Left so, it
        // would spoil the scenes that follow.
        if (!Player.Node.Active || !Player.IsOnCollision || Clock.Scale != 1)
            throw new InvalidOperationException(
                $"The player is {(Player.Node.Active ? "there" : "gone")}, walls {Player.IsOnCollision}, time {Clock.Scale}"
            );
    }
}
