using Engine;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Interpreter.Instructions;

namespace Vorn.Battle.AI;

/// <summary>A mind as its writer sees it, beside what the game runs.</summary>
sealed class ScriptSource
{
    const string group = "monster_ai";

    /// <summary>Instructions whose numbers are all abilities.</summary>
    static readonly string[] acts = ["Act", "LoopAct", "CounterAct", "CounterActByHit", "FirstAttackAct", "FinalAttackAct"];

    readonly string address,
        builtPath,
        sourcePath;
    DateTime saved,
        built;

    public string Name { get; }
    public Format.Mnemonic[] Program { get; private set; } = [];

    /// <summary>Empty where the game is only played.</summary>
    public string[] Lines { get; private set; } = [];

    public ScriptSource(Monster monster)
    {
        Name = MasterManager.GetData<MonsterAiScript>(monster.ScriptId)?.ScriptName ?? "sc_ai_template";
        address = Assets.Table.Find(group, Name) ?? "";
        builtPath = Path.Combine(Assets.Folder, address);
        sourcePath = Path.Combine(Workshop.Content, Path.ChangeExtension(address, "script"));
        Read();
        IsSaved();
    }

    /// <summary>What stands there now.</summary>
    void Read()
    {
        built = File.GetLastWriteTimeUtc(builtPath);
        Program = Format.Parse(File.ReadAllText(builtPath)).Mnemonics;
        Lines = File.Exists(sourcePath) ? File.ReadAllLines(sourcePath) : [];
    }

    /// <summary>True once after each time that its writer has saved it.</summary>
    public bool IsSaved()
    {
        var before = saved;
        saved = File.GetLastWriteTimeUtc(sourcePath);
        return saved != before;
    }

    /// <summary>True when there is something new to run. What is just being written is new a little later.</summary>
    public bool Renew()
    {
        if (File.GetLastWriteTimeUtc(builtPath) == built)
            return false;
        try
        {
            Read();
            Assets.Release(address); // the next fight takes the new one, too
            return true;
        }
        catch (Exception e) when (e is IOException or FormatException)
        {
            built = default;
            return false;
        }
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

    /// <summary>What the script calls an ability that it lets the monster use.</summary>
    public string? NameOf(int ability)
    {
        foreach (var act in Program.Where(m => acts.Contains(m.mnemonic)))
            if (Array.IndexOf(act.operands.iValues ?? [], ability) is >= 0 and var place && int.TryParse(act.label, out int line))
                return Lines.ElementAtOrDefault(line - 1)?.Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(place + 1);
        return null;
    }

    public string Describe(string line) =>
        $"{Name} {line}: {(int.TryParse(line, out int number) ? Lines.ElementAtOrDefault(number - 1)?.Trim() : "")}";
}
