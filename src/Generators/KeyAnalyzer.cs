/*
 * Compares texts passed to marked parameters with the keys of tables found among the additional
 * files. Check reads the table's name from the parameter's attribute, lets Written collect the
 * texts the argument can give, and reports those that no key matches, with the nearest key as a
 * hint. Read builds the tables once per compilation, when the first marked argument asks for them.
 * Arguments that name a table Read didn't find are left alone.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

/// Looks up the keys that code asks a table for: whatever is written where a parameter is marked [KeyOf("game_constant_int")].
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class KeyAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Unknown = new(
        "ROW002",
        "No such key",
        "'{0}' has no key '{1}'{2}",
        "Tables",
        DiagnosticSeverity.Error,
        true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Unknown];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            // Operation actions run concurrently; Lazy lets one thread read the files while the
            // others wait for its result.
            var tables = new Lazy<Dictionary<string, HashSet<string>>>(() => Read(start.Options.AdditionalFiles));
            start.RegisterOperationAction(c => Check((IArgumentOperation)c.Operation, tables, c.ReportDiagnostic), OperationKind.Argument);
        });
    }

    static void Check(IArgumentOperation argument, Lazy<Dictionary<string, HashSet<string>>> tables, Action<Diagnostic> report)
    {
        var mark = argument.Parameter?.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == "KeyOfAttribute");
        if (mark?.ConstructorArguments[0].Value is not string table || !tables.Value.TryGetValue(table, out var keys))
            return;
        // A whole text must be a key. A beginning must start at least one: $"gold_{n}" gives
        // "gold_", which passes if some key begins so. An empty text isn't checked.
        foreach (var (key, isWhole, place) in Written(argument.Value))
            if (key != "" && !(isWhole ? keys.Contains(key) : keys.Any(k => k.StartsWith(key, StringComparison.Ordinal))))
                report(Diagnostic.Create(Unknown, place.Syntax.GetLocation(), table, key, Hint(key, keys)));
    }

    /// <summary>Every text that the expression can give; of one that is put together the beginning.</summary>
    static IEnumerable<(string Key, bool IsWhole, IOperation Place)> Written(IOperation? value) =>
        value switch
        {
            null => [],
            { ConstantValue: { HasValue: true, Value: string text } } => [(text, true, value)],
            IInterpolatedStringOperation whole
                when whole.Parts[0] is IInterpolatedStringTextOperation { Text.ConstantValue.Value: string text } => [(text, false, value)],
            IBinaryOperation { OperatorKind: BinaryOperatorKind.Add, LeftOperand.ConstantValue: { HasValue: true, Value: string text } } =>
            [
                (text, false, value),
            ],
            IInterpolatedStringOperation or IBinaryOperation or IInvocationOperation or IMemberReferenceOperation => [],
            IConditionalOperation choice => Written(choice.WhenTrue).Concat(Written(choice.WhenFalse)),
            ISwitchExpressionOperation choice => choice.Arms.SelectMany(a => Written(a.Value)),
            _ => value.ChildOperations.SelectMany(Written), // conversions, lists, "??"
        };

    static Dictionary<string, HashSet<string>> Read(ImmutableArray<AdditionalText> files)
    {
        var tables = new Dictionary<string, HashSet<string>>();
        foreach (var file in files)
        {
            // The table's name ends at the first dot, so "item.csv" and "item.extra.csv" both feed
            // "item".
            string name = Path.GetFileName(file.Path).Split('.')[0];
            if (name == "ui_messages") // each of them has a message under this name
                Add("message_conclusion", MessageKeyGenerator.Read(file).Select(n => n.Key));
            else if (Path.GetFileName(Path.GetDirectoryName(file.Path)) == "master" && file.Path.EndsWith(".csv"))
            {
                // Empty lines and those starting with # are dropped before the header is looked
                // for. Cells are cut at each comma, without regard to quotes.
                string[][] rows =
                [
                    .. file.GetText()!
                        .Lines.Select(l => l.ToString())
                        .Where(l => l != "" && l[0] != '#')
                        .Select(l => l.Split(',').Select(v => v.Trim()).ToArray()),
                ];
                // The first row left is the header. A file without a key_name column adds no
                // table, so its keys aren't checked; rows too short to reach the column are
                // skipped.
                if (rows.Length > 0 && Array.IndexOf(rows[0], "key_name") is >= 0 and var column)
                    Add(name, rows.Skip(1).Where(r => r.Length > column).Select(r => r[column]));
            }
        }
        return tables;

        void Add(string table, IEnumerable<string> keys)
        {
            if (!tables.TryGetValue(table, out var all))
                tables[table] = all = [];
            // Files of the same table add to one set, and duplicate keys collapse.
            all.UnionWith(keys);
        }
    }

    /// <summary>
    /// Offers a key only if it is near enough: up to 2 edits for short texts, a third of the length
    /// for longer ones, so 4 for 12 letters. With no known keys the default tuple has a null name
    /// and the hint stays empty.
    /// </summary>
    static string Hint(string wrong, IEnumerable<string> known)
    {
        var (near, distance) = known.Select(k => (k, Distance(wrong, k))).OrderBy(k => k.Item2).FirstOrDefault();
        return near != null && distance <= Math.Max(2, wrong.Length / 3) ? $"; did you mean '{near}'?" : "";
    }

    /// <summary>
    /// Counts the insertions, deletions and replacements between two texts, keeping a single row of
    /// the table. Before round i, row[j] is the distance from the first i-1 letters of a to the
    /// first j of b. For "ab" and "b" the row goes from 0,1 to 1,1 to 2,1, so the distance is 1.
    /// </summary>
    static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            // Keeps the old corner for the first comparison while the column for an empty b grows
            // to i.
            int diagonal = row[0]++;
            // The right side of the tuple is evaluated first, so the old row[j] becomes the next
            // diagonal before it is overwritten.
            for (int j = 1; j <= b.Length; j++)
                (diagonal, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1)));
        }
        return row[b.Length];
    }
}
