/*
 * Tests of the analyzer that holds the folders of a game to the arrows written in arrows.txt. Told
 * builds a small game of fixed files in memory, adds one file with the code under test, and
 * returns the reports as sorted strings of id, column and message. The fixed files use each arrow
 * of the usual table, so a report comes from the added file or from a changed table.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Engine.Tests;

/// What the compiler says of folders that use each other.
[Trait("Speed", "Slow")]
public sealed class ArrowTests
{
    /// <summary>
    /// Hands the table to the analyzer from memory, as a build would hand over an additional file.
    /// </summary>
    sealed class Rooms(string text) : AdditionalText
    {
        /// <summary>
        /// The source files get paths under the same /game/, so the first folder below it is the
        /// one a line of the table names.
        /// </summary>
        public override string Path => "/game/arrows.txt";

        public override SourceText GetText(CancellationToken stop = default) => SourceText.From(text);
    }

    /// <summary>
    /// Screens may use both others, fights may use rules, and rules may use nobody.
    /// </summary>
    const string usual = "# Who may use whom\nscreens : rules | fights\nrules :\nfights : rules\n";

    const string rules = "public static partial class Rule { public const int Most = 9; public static bool Holds(this int n) => n > 0; }";

    /// <summary>
    /// The number is the column of the offending name. In "class A { Screen? s; }" ten characters
    /// precede Screen; in My.Page it is Page that is marked, at 28, not the namespace. A folder
    /// further down, such as fights/kinds, counts as fights.
    /// </summary>
    [Theory]
    [InlineData("screens", "class A { int n = Rule.Most; Fight f; }", "")]
    [InlineData("fights/kinds", "class A { Screen? s; }", "ROOM001 10 'fights' may not use 'screens' (Screen)")]
    [InlineData("fights", "class A { object s = new My.Page(); }", "ROOM001 28 'fights' may not use 'screens' (Page)")]
    [InlineData("rules", "class A { object s = Fight.Begin(); }", "ROOM001 21 'rules' may not use 'fights' (Fight)")]
    [InlineData("rules", "class A { bool b = 3.Wins(); }", "ROOM001 21 'rules' may not use 'fights' (Luck)")]
    [InlineData("rules", "class A { int n = Rule.Rare; }", "ROOM001 23 'rules' may not use 'fights' (Rare)")] // the rest of the class is at home
    [InlineData("cellar", "class A;", "ROOM003 0 No line of arrows.txt is for this folder")]
    public void An_arrow_is_told_where_it_is_written(string room, string code, string told) =>
        Assert.Equal(told == "" ? [] : [told], Told(usual, room, code));

    /// <summary>
    /// Here the report points into the table: in "rules : screens" the unused name starts at column
    /// 8. The added file is empty, so nothing else can be told.
    /// </summary>
    [Fact]
    public void What_is_no_longer_used_has_to_go() =>
        Assert.Equal(["ROOM002 8 'rules' no longer uses 'screens'"], Told(usual.Replace("rules :", "rules : screens"), "screens", ""));

    static string[] Told(string rooms, string room, string code)
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        // The names in brackets show what is looked up: an extension method leads to its class,
        // Luck, but a member of the partial Rule to the folder that declares that member.
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        (string Path, string Text)[] files =
        [
            ("rules/Rule.cs", rules),
            ("fights/Fight.cs", "public class Fight { public static object Begin() => Rule.Most; } "),
            ("fights/Luck.cs", "public static class Luck { public static bool Wins(this int n) => n.Holds(); }"),
            ("fights/Rule.cs", "partial class Rule { public const int Rare = 1; }"),
            ("screens/Screen.cs", "public class Screen { Fight? f; int n = Rule.Most; } namespace My { public class Page; }"),
            (room + "/A.cs", code),
        ];
        var compilation = CSharpCompilation.Create(
            "Game",
            files.Select(f => CSharpSyntaxTree.ParseText(f.Text, options, "/game/" + f.Path)),
            references.Select(r => MetadataReference.CreateFromFile(r)),
            new(OutputKind.DynamicallyLinkedLibrary)
        );
        // Warnings are let through, since Screen? without a nullable context brings one.
        Assert.DoesNotContain(compilation.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        // Only the message up to its first semicolon is compared.
        return
        [
            .. compilation
                .WithAnalyzers([new ArrowAnalyzer()], new AnalyzerOptions([new Rooms(rooms)]))
                .GetAnalyzerDiagnosticsAsync()
                .Result.Select(d => $"{d.Id} {d.Location.GetLineSpan().StartLinePosition.Character} {d.GetMessage()}".Split(';')[0])
                .Order(),
        ];
    }
}
