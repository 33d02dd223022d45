using Engine;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Interpreter.Instructions;
using Vorn.Management;

namespace Vorn.Battle.AI;

/// <summary>A mind as its writer sees it, beside what the game runs.</summary>
sealed class ScriptSource
{
    const string group = "monster_ai";

    /// <summary>Instructions whose numbers are all abilities.</summary>
    static readonly string[] acts = ["Act", "LoopAct", "CounterAct", "CounterActByHit", "FirstAttackAct", "FinalAttackAct"];

    readonly string builtPath,
        sourcePath;
    DateTime seen;

    public string Name { get; }
    public Format.Mnemonic[] Program { get; private set; } = [];

    /// <summary>Empty where the game is only played.</summary>
    public string[] Lines { get; private set; } = [];

    public ScriptSource(Monster monster)
    {
        Name = MasterManager.GetData<MonsterAiScript>(monster.ScriptId)?.ScriptName ?? "sc_ai_template";
        string address = Assets.Table.Find(group, Name) ?? "";
        builtPath = Path.Combine(Assets.Folder, address);
        sourcePath = Path.Combine(Workshop.Content, Path.ChangeExtension(address, "script"));
        Read();
    }

    /// <summary>What stands there now.</summary>
    public void Read()
    {
        Program = Format.Parse(File.ReadAllText(builtPath)).Mnemonics;
        Lines = File.Exists(sourcePath) ? File.ReadAllLines(sourcePath) : [];
        seen = File.GetLastWriteTimeUtc(sourcePath);
    }

    /// <summary>What it lets the monster do, in the order of its lines.</summary>
    public Ability[] Acts =>
        [
            .. Program
                .Where(m => acts.Contains(m.mnemonic))
                .SelectMany(m => m.operands.iValues ?? [])
                .Distinct()
                .Select(MasterManager.GetData<Ability>)
                .OfType<Ability>(),
        ];

    public string Describe(string line) =>
        $"{Name} {line}: {(int.TryParse(line, out int number) ? Lines.ElementAtOrDefault(number - 1)?.Trim() : "")}";

    public bool HasChanged => File.GetLastWriteTimeUtc(sourcePath) != seen;
}
