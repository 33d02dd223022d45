/*
 * Gives short programs to the Integrator and checks what its host hears and which values remain.
 * Run turns the text into a script, executes it, steps the loop until the machine is free or the
 * frames run out, and joins what the Listener heard. The machine, the DataStorage and the table of
 * external instructions are reached through statics, so the constructor sets up a new machine and
 * empties the storage, and Dispose removes the machine's node. Operators and storage are also
 * tested directly, without a script.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using static Vorn.Tests.ScriptText;

namespace Vorn.Tests;

/// <summary>Runs scripts on the real machine, frame by frame.</summary>
public sealed partial class ScriptTests : IDisposable
{
    /// <summary>Remembers what the machine told it.</summary>
    sealed class Listener : ICallbacks
    {
        public readonly List<string> Heard = [];

        /// <summary>
        /// Wait 0.5 and Exit give "kExit 31 32": the wait is looked at in 31 frames, and each look
        /// counts as a clock, as does the Exit.
        /// </summary>
        public void End(EndCondition end, long frames, long clocks) => Heard.Add($"{end} {frames} {clocks}");

        public void Error(ErrorFactorBase e) => Heard.Add(e.logMessage);

        public void Warning(WarningFactorBase e) => Heard.Add("warning " + e.logMessage);
    }

    sealed class Scripts : Dictionary<string, string>, IScriptSource
    {
        /// <summary>
        /// An unknown name gives null instead of throwing.
        /// </summary>
        public string? GetScriptData(string name) => this.GetValueOrDefault(name);
    }

    partial Integrator machine { get; set; }
    readonly Listener host = new();
    readonly Scripts scripts = [];

    /// <summary>
    /// Adds instructions that only these tests use: one changes the script, one warns and one
    /// throws an ordinary exception. The table is static, so filling it once is enough.
    /// </summary>
    static ScriptTests()
    {
        External.Table["Test.ChangeScript"] = c => Integrator.Instance!.ChangeScript(c.Text(0), c.Int(0) == 1) ? Result.Next : Result.End;
        External.Table["Test.Warn"] = c => throw new WarningFactorBase("careful");
        External.Table["Test.Break"] = c => throw new KeyNotFoundException("gone");
    }

    public ScriptTests()
    {
        machine = new Node("machine").Add<Integrator>();
        machine.ScriptSource = scripts;
        // The storage outlives a test, so values left by the previous one are cleared here.
        DataStorage.Instance.Initialize();
    }

    public void Dispose() => machine.Node.DestroyNow();

    /// <summary>
    /// Starts a program and returns all the host has heard so far. The list is not emptied here, so
    /// clear it before a second run. The frame limit keeps a program that does not end from hanging
    /// the test.
    /// </summary>
    string Run(string lines, int frames = 400)
    {
        Assert.True(machine.Execute(Script(lines), host, false));
        for (int i = 0; i < frames && machine.working; i++)
            Loop.Step();
        return string.Join(", ", host.Heard);
    }

    static int Local(int index) => DataStorage.Instance.GetScriptLocalValues()[index];

    /// <summary>
    /// Instructions run on within one frame until one waits: two Nops and Exit take 1 frame and 3
    /// clocks. A Blank is met twice, before and after its frame, so two of them make 3 frames and 5
    /// clocks. A warning costs a frame, but the script goes on; an error ends it.
    /// </summary>
    [Theory]
    [InlineData("Exit", "kExit 1 1")]
    [InlineData("Nop; Nop; Exit", "kExit 1 3")]
    [InlineData("Blank; Blank; Exit", "kExit 3 5")]
    [InlineData("Wait 0.0; Exit", "kExit 2 3")]
    [InlineData("Wait 0.5; Exit", "kExit 31 32")]
    [InlineData("Jump 2; Nop; Exit; Exit", "kExit 1 2")]
    [InlineData("Nop", "Invalid instruction address")]
    [InlineData("Jump 9; Exit", "Invalid Jump Address")]
    [InlineData("Return; Exit", "Stack Underflow")]
    [InlineData("Jump", "Missing Operand M0-Jump at 0: iValues[0]")]
    [InlineData("Sing", "MainCore:Unknown Instruction [Sing] at 0")]
    [InlineData("Nop; Jump 0", "MainCore:A loop without a wait at 1")]
    [InlineData("Test.Break; Exit", "KeyNotFoundException: gone")]
    [InlineData("Test.Warn; Exit", "warning careful, kExit 2 1")]
    public void A_script_ends_and_its_host_hears_how(string lines, string heard)
    {
        Assert.Equal(heard, Run(lines));
        Assert.False(machine.working);
        host.Heard.Clear();
        // However the first program ended, the machine must take the next one and count from the
        // beginning.
        Assert.Equal("kExit 1 1", Run("Exit"));
    }

    /// <summary>
    /// Dividing by 0 leaves the left side, and the remainder by 0 is 0. Overflow wraps around:
    /// 65536 × 65536 is 2 to the 32nd, of which 0 remains. Comparisons give 1 or 0.
    /// </summary>
    [Theory]
    [InlineData(7, "÷", 0, 7)]
    [InlineData(7, "％", 0, 0)]
    [InlineData(-7, "％", 3, -1)]
    [InlineData(-7, "÷", 2, -3)]
    [InlineData(int.MinValue, "÷", -1, int.MinValue)]
    [InlineData(65536, "×", 65536, 0)]
    [InlineData(int.MaxValue, "＋", 1, int.MinValue)]
    [InlineData(3, "≧", 3, 1)]
    [InlineData(3, "＜", 3, 0)]
    [InlineData(3, "←", 9, 9)]
    public void Operators_never_fail(int left, string symbol, int right, int result) =>
        Assert.Equal(result, Internal.Main.OperationMain(left, right, symbol));

    [Fact]
    public void Calls_come_back_and_branches_choose()
    {
        const string V = "ScriptLocalVariable";
        // A jump goes on behind the address it names. Jump 3 therefore reaches the first Call, and
        // each Call 1 runs the Calc at 2, which makes 2 in all. The branch to 7 skips the 99, so
        // value 1 stays 0.
        Run(
            $"Jump 3; Nop; Calc {V} ＋ imm 0 1; Return; Call 1; Call 1; Branch {V} ＝ imm 0 2 7; Calc {V} ← imm 1 99; Calc {V} ← imm 2 5; SetFlag ScenarioFlag2 5; FlipFlag ScenarioFlag2 6; Exit"
        );
        Assert.Equal((2, 0, 5), (Local(0), Local(1), Local(2)));
        // The flags form one row of blocks of 256: number 5 of ScenarioFlag2 is 256 + 5 = 261 of
        // ScenarioFlag1.
        Assert.Equal((1, 1), (DataStorage.Instance.Get("ScenarioFlag1", 261), DataStorage.Instance.Get("ScenarioFlag1", 262)));
    }

    [Fact]
    public void A_called_script_comes_back_to_the_place_behind_the_call()
    {
        const string V = "ScriptLocalVariable";
        // The guest begins at address 1, behind its Exit; otherwise it would end before setting
        // anything.
        scripts["guest"] = Script($"Exit; Calc {V} ← imm 0 7; Calc ScenarioVariable ← {V} 0 0; Blank; Exit", 1);
        // The caller's local 3 is still 4 after the guest has run. The count starts anew on
        // return, hence 1 frame and 2 clocks for the last two instructions.
        Assert.Equal("kExit 1 2", Run($"Calc {V} ← imm 3 4; Test.ChangeScript guest 1; Calc ScenarioVariable ← {V} 1 3; Exit"));
        Assert.Equal((7, 4), (DataStorage.Instance.Get("ScenarioVariable", 0), DataStorage.Instance.Get("ScenarioVariable", 1)));

        // A script that was itself called may not make another returnable call; trying it is an
        // error that frees the machine.
        scripts["greedy"] = Script("Nop; Test.ChangeScript guest 1; Exit");
        host.Heard.Clear();
        Assert.Equal("Returnable Change Script has been called more than twice!", Run("Test.ChangeScript greedy 1; Exit"));
        Assert.False(machine.working);
    }

    /// <summary>
    /// While the machine is paused nothing is called, but the time still passes, so both calls come
    /// in the first frame after resuming. One added during a call waits for the next frame.
    /// </summary>
    [Fact]
    public void Delayed_calls_keep_their_order_and_outlive_the_script()
    {
        var calls = new List<string>();
        machine.AddInstantTimer(0.1, () =>
        {
            calls.Add("first");
            machine.AddInstantTimer(0, () => calls.Add("added"));
        });
        machine.AddInstantTimer(0.1, () => calls.Add("second"));
        machine.PauseScript();
        for (int i = 0; i < 10; i++)
            Loop.Step();
        Assert.Empty(calls);
        machine.ResumeScript();
        Loop.Step();
        Assert.Equal(["first", "second"], calls);
        Loop.Step();
        Assert.Equal(["first", "second", "added"], calls);
    }

    [Fact]
    public void Kept_values_survive_a_save_and_a_broken_text_changes_nothing()
    {
        var data = DataStorage.Instance;
        // Any value other than 0 sets a flag. Bit 31 alone makes 2147483648, and the flag reads
        // back as 1.
        data.Set("ScenarioFlag1", 31, 7);
        data.Set("ScenarioVariable", 3, -42);
        data.SetMessageSelection(2);
        string text = data.Serialize();
        Assert.StartsWith("{\"scenario\":[2147483648,0,", text);
        Assert.EndsWith("\"selected\":2,\"itemSelected\":0,\"transportation\":[]}", text);
        data.Initialize();
        data.Deserialize(text);
        Assert.Equal((1, -42, 2), (data.Get("ScenarioFlag1", 31), data.Get("ScenarioVariable", 3), data.GetMessageSelection()));

        // 129 treasure values are too many. The scenario part before them was readable, yet it
        // must not be taken over either.
        Assert.Throws<OverflowException>(() => data.Deserialize($$"""{"scenario":[0],"treasure":[{{string.Join(',', new int[129])}}]}"""));
        Assert.Equal(text, data.Serialize());
        // Shorter lists are accepted, and the storage keeps its full size: variable 15 can still
        // be set.
        data.Deserialize("""{"scenario":[1],"global":[5]}""");
        data.Set("ScenarioVariable", 15, 1);
        Assert.Equal((1, 5), (data.Get("ScenarioFlag1", 0), data.Get("ScenarioVariable", 0)));
    }

    /// <summary>
    /// Both indices are the first ones past the end: blocks have 256 flags, and there are 16
    /// variables.
    /// </summary>
    [Theory]
    [InlineData("ScenarioFlag4", 256, "Flag Index Out of Range")]
    [InlineData("ScenarioVariable", 16, "Index Out Of Range (category:kScenarioVariable, index:16)\n(there are 16)")]
    [InlineData("Diary", 0, "Invalid Data Storage Category")]
    public void A_wrong_place_is_named(string category, int index, string message) =>
        Assert.Equal(message, Assert.Throws<ErrorFactorBase>(() => DataStorage.Instance.Get(category, index)).logMessage);

    /// <summary>Ten thousand nonsense programs: whatever they do, the machine is free again in the end.</summary>
    [Fact]
    public void No_program_takes_the_machine_away()
    {
        // The fixed seed makes the same programs each time, so a failure can be repeated.
        var chance = new Chance(7);
        string[] names =
        [
            "Nop",
            "Blank",
            "Wait",
            "Jump",
            "Call",
            "Return",
            "Calc",
            "Branch",
            "SetFlag",
            "FlipFlag",
            "Exit",
            "Test.Warn",
            "Test.Break",
            "None",
        ];
        string[] texts = ["ScenarioVariable", "ScriptLocalVariable", "ScenarioFlag1", "imm", "＋", "÷", "＝", "←", "?"];
        Log.Sink = _ => { };
        for (int n = 0; n < 10_000; n++)
        {
            // Gives a known word, a number from -2 to 8 or a short time, so that operands are
            // often missing, of the wrong kind or out of range.
            string Word() =>
                chance.Int(0, 3) switch
                {
                    0 => texts[chance.Int(0, texts.Length)],
                    1 => chance.Int(-2, 9).ToString(),
                    _ => "0.05",
                };
            string lines = string.Join(
                ';',
                Enumerable
                    .Range(0, chance.Int(1, 9))
                    .Select(_ =>
                        names[chance.Int(0, names.Length)] + string.Concat(Enumerable.Range(0, chance.Int(0, 7)).Select(_ => " " + Word()))
                    )
            );
            machine.Execute(Script(lines), host, false);
            for (int frame = 0; frame < 20 && machine.working; frame++)
                Loop.Step();
            // Programs that still wait after 20 frames are cut off here, so that the next one
            // finds the machine free.
            machine.Purge();
        }
        Assert.False(machine.working);
    }
}
