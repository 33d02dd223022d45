using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

/// Makes the named rows of the master tables known to the compiler: Rows.Ability.bump_into is the number of that row. What the story remembers is one, too:
/// Rows.Flags.lamps_lit.
[Generator]
public sealed class RowGenerator : IIncrementalGenerator
{
    const string Absent = "absent_rows.txt";

    /// <summary>Rows of these tables can be owned: their column "content" is a row of that table, too. Of two with one name the first counts.</summary>
    static readonly string[] owned = ["content", "item", "weapon", "armor", "command", "ability"];

    static readonly DiagnosticDescriptor NotAbsent = new(
        "ROW001",
        "Not absent",
        Absent + ": '{0}' stands in the tables by now; remove it here",
        "Tables",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var rows = context
            .AdditionalTextsProvider.Where(f =>
                Path.GetFileName(f.Path) == Absent || Path.GetFileName(Path.GetDirectoryName(f.Path)) == "master" && f.Path.EndsWith(".csv")
            )
            .Select(
                (f, stop) => string.Join("\n", Named(Path.GetFileName(f.Path), f.GetText(stop)!.Lines.Select(l => l.ToString().Trim())))
            )
            .Collect()
            .Select((all, _) => string.Join("\n", all.Where(a => a != "").OrderBy(a => a, StringComparer.Ordinal)));
        context.RegisterSourceOutput(rows, Write);
    }

    /// <summary>"ability bump_into 12", and "content" lines for what can be owned.</summary>
    static IEnumerable<string> Named(string file, IEnumerable<string> lines)
    {
        lines = lines.Where(l => l != "" && l[0] != '#');
        if (file == Absent)
            // No row has a number below 0, so rules that know an absent one never mean another by mistake.
            return lines
                .Select(l => l.Split([' '], StringSplitOptions.RemoveEmptyEntries))
                .Select((w, i) => $"{w[0]} {w[1]} {-1 - i} absent");
        string table = file.Split('.')[0];
        string[][] cells = [.. lines.Select(l => l.Split(',').Select(v => v.Trim()).ToArray())];
        string[] columns = cells.FirstOrDefault() ?? [];
        int name = Array.IndexOf(columns, "name"),
            id = Array.FindIndex(columns, c => c.Equals("id", StringComparison.OrdinalIgnoreCase) || c == "index"),
            store = Array.IndexOf(columns, "store"),
            content = Array.IndexOf(columns, "content");
        return name < 0 || id < 0
            ? []
            : cells
                .Skip(1)
                .Where(c => c.Length > id && SyntaxFacts.IsValidIdentifier(c[name]))
                .Where(c => store < 0 || c[store] == "") // others are no flags of the story but numbers
                .SelectMany(c => Lines(c).Where(l => int.TryParse(l.Split(' ')[2], out _)));
        IEnumerable<string> Lines(string[] row)
        {
            yield return $"{table} {row[name]} {row[id]}";
            if (content >= 0 && content < row.Length)
                yield return $"content {row[name]} {row[content]} {table}";
        }
    }

    static void Write(SourceProductionContext output, string all)
    {
        if (all == "")
            return; // the engine has no tables
        var source = new StringBuilder(
            "namespace Vorn.Data.Master;\n/// <summary>The numbers of rows by the names that the tables give them.</summary>\npublic static class Rows\n{\n"
        );
        foreach (var table in all.Split(['\n'], StringSplitOptions.RemoveEmptyEntries).Select(l => l.Split(' ')).GroupBy(w => w[0]))
        {
            var names = new HashSet<string>();
            source.Append($"    public static class {TableGenerator.Pascal(table.Key)}\n    {{\n");
            foreach (
                string[] row in table.OrderBy(w =>
                    w.Length == 3 ? 0
                    : w[3] == "absent" ? 9
                    : Array.IndexOf(owned, w[3])
                )
            )
            {
                if (names.Add(row[1]))
                    source.Append($"        public const int @{row[1]} = {row[2]};\n");
                else if (row[row.Length - 1] == "absent")
                    output.ReportDiagnostic(Diagnostic.Create(NotAbsent, null, $"{row[0]} {row[1]}"));
            }
            source.Append("    }\n");
        }
        output.AddSource("Rows.g.cs", source.Append("}\n").ToString());
    }
}
