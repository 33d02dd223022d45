/*
 * Reads tables.txt and writes one row class per table, plus the list MasterTableInfo.All. Read
 * turns the text into Table objects, in which a line without indent starts a table and the
 * indented lines after it add its columns. Row then writes the class of one table from them. Lines
 * that fit neither form are reported as TAB001, and reading goes on.
 */
using System.Text;
using Microsoft.CodeAnalysis;

/// Writes the row classes of the master tables from their list, tables.txt.
[Generator]
public sealed class TableGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor BadLine = new(
        "TAB001",
        "Not a column",
        "tables.txt: '{0}' is no table and no column",
        "Tables",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.AdditionalTextsProvider.Where(f => Path.GetFileName(f.Path) == "tables.txt"), (output, file) =>
        {
            var tables = Read(output, file.GetText()!.ToString());
            var list = new StringBuilder(
                "#nullable enable\nnamespace Vorn.Data.Master;\npartial record MasterTableInfo\n{\n    /// <summary>All tables, in the order of their numbers.</summary>\n"
            ).Append("    public static global::System.Collections.Generic.IReadOnlyList<MasterTableInfo> All { get; } =\n    [\n");
            // Tables come in the order of their lines and nothing sorts them, so the numbers in
            // tables.txt have to ascend for All to be in their order. A table with "-" for its
            // number still gets a class but no entry.
            foreach (var t in tables)
            {
                output.AddSource($"Master.{t.Class}.g.cs", Row(t));
                if (t.Number >= 0)
                    list.Append($"        {t.Class}.Table,\n");
            }
            output.AddSource("Master.All.g.cs", list.Append("    ];\n}\n").ToString());
        });

    sealed class Table(int number, string name)
    {
        public readonly int Number = number;
        public readonly string Name = name,
            Class = Pascal(name);
        /// <summary>
        /// The order matters: Row writes the calls that read the values in this order.
        /// </summary>
        public readonly List<(string Name, bool IsText, string Target)> Columns = [];
        /// <summary>
        /// Name still holds its # here, as Numbered needs it later.
        /// </summary>
        public readonly List<(string Name, int Count)> Runs = [];
    }

    static List<Table> Read(SourceProductionContext output, string text)
    {
        var tables = new List<Table>();
        // TrimEnd also removes the \r of Windows line ends and empties lines of mere spaces, so
        // line[0] and words[0] exist below.
        foreach (string line in text.Split('\n').Select(l => l.TrimEnd()).Where(l => l.Length > 0 && l[0] != '#'))
        {
            var words = line.Split([' '], StringSplitOptions.RemoveEmptyEntries);
            if (line[0] != ' ' && words.Length == 2 && (words[0] == "-" || int.TryParse(words[0], out _)))
                tables.Add(new(words[0] == "-" ? -1 : int.Parse(words[0]), words[1]));
            else if (line[0] == ' ' && tables.Count > 0 && words.Length == 1)
                tables.Last().Columns.Add(Column(words[0]));
            else if (line[0] == ' ' && tables.Count > 0 && words[0].EndsWith("x") && int.TryParse(words[0].TrimEnd('x'), out int count))
            {
                // "  3x item_# num_#" adds item_1, num_1, item_2, num_2, item_3, num_3: the
                // columns alternate as in the table, not item by item.
                for (int n = 1; n <= count; n++)
                    foreach (string column in words.Skip(1))
                        tables.Last().Columns.Add(Column(Numbered(column, n)));
                foreach (string column in words.Skip(1))
                    tables.Last().Runs.Add((Column(column).Name, count));
            }
            else
                output.ReportDiagnostic(Diagnostic.Create(BadLine, null, line));
        }
        return tables;
    }

    /// <summary>"name", "name:text", "name->target" or all of it.</summary>
    static (string Name, bool IsText, string Target) Column(string word)
    {
        // "content:text->item" gives the name "content", IsText true and the target "item"; plain
        // "content" gives false and "".
        int arrow = word.IndexOf("->");
        string name = arrow < 0 ? word : word.Substring(0, arrow);
        return (name.Replace(":text", ""), name.EndsWith(":text"), arrow < 0 ? "" : word.Substring(arrow + 2));
    }

    /// <summary>
    /// PrimaryKey returns Id, so each table needs a column "id" or "ID".
    /// </summary>
    static string Row(Table t)
    {
        var s = new StringBuilder(
            $"#nullable enable\nnamespace Vorn.Data.Master;\npublic sealed partial class {t.Class} : MasterBase, IMasterRow<{t.Class}>\n{{\n"
        );
        s.Append(
                $"    public static MasterTableInfo Table {{ get; }} = new({t.Number}, \"{t.Name}\", static text => MasterManager.SetMaster(MasterBase.Parse<{t.Class}>(text)),\n        ["
            )
            .Append(string.Join(", ", t.Columns.Select(c => $"new(\"{c.Name}\", {(c.IsText ? "true" : "false")}, \"{c.Target}\")")))
            .Append("]);\n");
        foreach (var (name, isText, _) in t.Columns)
            s.Append($"    public {(isText ? "string" : "int")} {Pascal(name)} {{ get; init; }}{(isText ? " = \"\";" : "")}\n");
        // A run item_# of 3 becomes ItemAt(number) with arms for 1 to 3. It returns int, so a text
        // column in a run would not compile.
        foreach (var (name, count) in t.Runs)
        {
            string first = Pascal(Numbered(name, 1)),
                last = Pascal(Numbered(name, count)),
                cells = string.Concat(Enumerable.Range(1, count).Select(n => $"{n} => {Pascal(Numbered(name, n))}, "));
            s.Append($"    /// <summary>{first} to {last} by number; 0 for any other.</summary>\n");
            s.Append($"    public int {Pascal(name.Replace("#", ""))}At(int number) => number switch {{ {cells}_ => 0 }};\n");
        }
        s.Append(
            $"    public override int PrimaryKey() => Id;\n    public static {t.Class} Read(ref MasterValues values) => new()\n    {{\n"
        );
        // An object initializer runs in written order, so values is read column by column.
        foreach (var (name, isText, _) in t.Columns)
            s.Append($"        {Pascal(name)} = values.{(isText ? "Text" : "Int")}(),\n");
        return s.Append("    };\n}\n").ToString();
    }

    /// <summary>
    /// "##" must go first: with 3, "item_##" becomes "item_03", but replacing single # first would
    /// make it "item_33".
    /// </summary>
    static string Numbered(string column, int n) => column.Replace("##", n.ToString("00")).Replace("#", n.ToString());

    /// <summary>
    /// "bump_into" becomes "BumpInto"; letters after the first of each word stay as they are.
    /// RowGenerator names its classes with this too, so a change here renames both.
    /// </summary>
    internal static string Pascal(string name) =>
        name == "ID"
            ? "Id"
            : string.Concat(name.Split('_').Where(w => w.Length > 0).Select(w => char.ToUpperInvariant(w[0]) + w.Substring(1)));
}
