using System.Globalization;

namespace ContentBuilder.Scripts;

/// <summary>Who runs an instruction; the number is what the game calls it.</summary>
enum Runner
{
    Main = 1,
    Puppet = 2,
    Ai = 4,
}

enum OperandKind
{
    Int,
    Real,
    Text,
    Label,
}

/// <summary>One thing that an instruction works on, as instructions.txt tells it.</summary>
sealed record Operand(string Name, OperandKind Kind, string? Rest, bool MayBeAbsent, bool IsList, string[] Words, string Target)
{
    public bool IsRequired => Rest is null && !MayBeAbsent && !IsList;

    /// <summary>"place=2:top|middle|bottom", "who->entity", ">to", "seconds~=0", "keys$*"</summary>
    public static Operand Read(string written)
    {
        string rest = written,
            target = "",
            words = "";
        string? missing = null;
        bool isLabel = rest[0] == '>';
        if (isLabel)
            rest = rest[1..];
        if (rest.IndexOf(':') is > 0 and var colon)
            (rest, words) = (rest[..colon], rest[(colon + 1)..]);
        if (rest.IndexOf('=') is > 0 and var equals)
            (rest, missing) = (rest[..equals], rest[(equals + 1)..]);
        if (rest.IndexOf("->", StringComparison.Ordinal) is > 0 and var arrow)
            (rest, target) = (rest[..arrow], rest[(arrow + 2)..]);
        bool isList = rest[^1] == '*' || target.EndsWith('*'),
            mayBeAbsent = rest[^1] == '?';
        rest = rest.TrimEnd('*', '?');
        var kind = isLabel
            ? OperandKind.Label
            : rest[^1] switch
            {
                '~' => OperandKind.Real,
                '$' => OperandKind.Text,
                _ => OperandKind.Int,
            };
        return new(rest.TrimEnd('~', '$'), kind, missing, mayBeAbsent, isList, words == "" ? [] : words.Split('|'), target.TrimEnd('*'));
    }
}

/// <summary>What scripts can do: every instruction with its operands.</summary>
sealed record Instruction(string Name, Operand[] Operands)
{
    static readonly Dictionary<(Runner, string), Instruction> all = Read();

    public static Instruction? Find(Runner runner, string name) => all.GetValueOrDefault((runner, name));

    public static IEnumerable<string> Names(Runner runner) => all.Keys.Where(k => k.Item1 == runner).Select(k => k.Item2);

    static Dictionary<(Runner, string), Instruction> Read()
    {
        var table = new Dictionary<(Runner, string), Instruction>();
        Runner[] runners = [];
        foreach (string line in Embedded.Lines("instructions.txt"))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or ["#", ..])
                continue;
            if (words is ["all" or "main" or "puppet" or "ai"])
                runners = words[0] == "all" ? Enum.GetValues<Runner>() : [Enum.Parse<Runner>(words[0], ignoreCase: true)];
            else
                foreach (var runner in runners)
                    table.Add((runner, words[0]), new(words[0], [.. words[1..].Select(Operand.Read)]));
        }
        return table;
    }

    public static bool IsNumber(string word) => double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _);
}
