/*
 * Compiles small programs in memory to check what RowGenerator and KeyAnalyzer make of csv tables.
 * A test hands Told some statements and tables; Told puts the statements into Code, runs the
 * generator, then the analyzer over the joined result, and returns the complaints as strings. The
 * programs are never run: a test proves a constant's value by statements that compile only with
 * that value.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Engine.Tests;

/// What the compiler makes of the tables' names, and says of those that they don't have.
[Trait("Speed", "Slow")]
public sealed class RowNameTests
{
    sealed class Table(string path, string text) : AdditionalText
    {
        public override string Path => path;

        public override SourceText GetText(CancellationToken stop = default) => SourceText.From(text);
    }

    const string Code = """
        using System;
        [AttributeUsage(AttributeTargets.Parameter)] class KeyOfAttribute(string table) : Attribute { public string Table => table; }
        static class Game
        {
            static int Limit([KeyOf("limits")] string key) => 0;
            static int All([KeyOf("limits")] ReadOnlySpan<string> keys) => 0;
            static void Run(bool yes, int n, string any)
            {
        BODY
            }
        }
        """;

    static string[] Told(string body, params (string Path, string Text)[] tables)
    {
        ImmutableArray<AdditionalText> files = [.. tables.Select(t => new Table(t.Path, t.Text))];
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        // The runtime's list of assembly paths in one string; without these references not even
        // string or Attribute would resolve.
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        var compilation = CSharpCompilation.Create(
            "Game",
            [CSharpSyntaxTree.ParseText(Code.Replace("BODY", body), options)],
            references.Select(r => MetadataReference.CreateFromFile(r)),
            new(OutputKind.DynamicallyLinkedLibrary)
        );
        // Generated code is parsed with these same options, as Roslyn refuses trees of different
        // language versions in one compilation; whole then holds both source and generated code.
        CSharpGeneratorDriver
            .Create([new RowGenerator().AsSourceGenerator()], files, options)
            .RunGeneratorsAndUpdateCompilation(compilation, out var whole, out var generated);
        // Of the compiler's own findings only errors are kept, since the bodies leave variables
        // unused and that alone brings warnings.
        return
        [
            .. generated
                .Concat(whole.GetDiagnostics().Where(d => d.Severity == DiagnosticSeverity.Error))
                .Concat(whole.WithAnalyzers([new KeyAnalyzer()], new AnalyzerOptions(files)).GetAnalyzerDiagnosticsAsync().Result)
                .Select(d => $"{d.Id} {d.GetMessage()}"),
        ];
    }

    const string items = "# Things\nname, ID, content\nlamp, 3, 40\nclass, 4, 41\n",
        weapons = "name, ID, content\nlamp, 9, 77\n";

    /// <summary>
    /// An array size of -1 is a compile error, so Content.lamp must be the item's 40 and not the
    /// weapon's 77, though the weapons are passed first. The case labels prove that rows are
    /// constants.
    /// </summary>
    [Fact]
    public void Rows_are_constants_and_a_thing_comes_before_a_weapon_of_its_name() =>
        Assert.Empty(
            Told(
                "switch (n) { case Vorn.Data.Master.Rows.Item.lamp: case Vorn.Data.Master.Rows.Item.@class: break; } int[] all = new int[Vorn.Data.Master.Rows.Content.lamp == 40 ? 1 : -1];",
                ("master/weapon.csv", weapons),
                ("master/item.few.csv", items)
            )
        );

    [Fact]
    public void A_missing_row_does_not_compile() =>
        Assert.StartsWith("CS0117", Assert.Single(Told("n = Vorn.Data.Master.Rows.Item.lantern;", ("master/item.csv", items))));

    /// <summary>
    /// lamp has ID 3 in the table, so its line in absent_rows.txt is reported; torch has no row,
    /// gets a negative constant and brings no complaint.
    /// </summary>
    [Fact]
    public void A_row_that_the_tables_have_by_now_is_no_longer_absent() =>
        Assert.Equal(
            ["ROW001 absent_rows.txt: 'item lamp' stands in the tables by now; remove it here"],
            Told(
                "int[] all = new int[Vorn.Data.Master.Rows.Item.lamp == 3 && Vorn.Data.Master.Rows.Item.torch < 0 ? 1 : -1];",
                ("master/item.csv", items),
                ("absent_rows.txt", "item lamp\nitem torch")
            )
        );

    /// <summary>
    /// Splitting at the quotes puts the message's second quoted part, the wrong key, at index 3. A
    /// plain variable passes unchecked; of an interpolated key the fixed start counts, so MAX_{n}
    /// passes and MIN_{n} fails.
    /// </summary>
    [Theory]
    [InlineData("Limit(\"MAX_HP\"); Limit(any); Limit(yes ? \"MAX_HP\" : \"MAX_MP\"); Limit($\"MAX_{n}\"); All([\"MAX_HP\", any]);", "")]
    [InlineData("Limit(\"MAX_PH\");", "MAX_PH")]
    [InlineData("Limit(yes ? \"MAX_HP\" : \"MAX_NP\");", "MAX_NP")]
    [InlineData("Limit($\"MIN_{n}\");", "MIN_")]
    [InlineData("All([\"MAX_HP\", \"MAX_HQ\"]);", "MAX_HQ")]
    public void Keys_are_looked_up(string body, string wrong) =>
        Assert.Equal(
            wrong == "" ? [] : [wrong],
            Told(body, ("master/limits.csv", "id, key_name\n, MAX_HP\n, MAX_MP\n")).Select(t => t.Split('\'')[3])
        );
}
