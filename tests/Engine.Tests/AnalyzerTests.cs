/*
 * Tests of two analyzers and a generator, run on small pieces of game code compiled in memory. A
 * test hands a rule's id and a snippet to Check, which compiles it against the assemblies this
 * process runs on and compares the reports of that rule with the places marked in the snippet. An
 * unmarked snippet is a test too: it must bring no report of that rule.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Engine.Tests;

/// What the compiler says about game code that holds on to things for too long.
[Trait("Speed", "Slow")]
public sealed class AnalyzerTests
{
    static readonly MetadataReference[] references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
            .Split(Path.PathSeparator)
            .Select(p => MetadataReference.CreateFromFile(p)),
    ];

    /// The marked places, «like this», must be exactly those that are reported.
    static void Check(string id, string code)
    {
        // The usings share a line with the snippet's start, and positions count from the beginning
        // of this whole text.
        string text = "using Engine; using System; using System.Collections.Generic; using System.Threading.Tasks;\n" + code;
        // Positions are those in the text without marks. From "a «b» c" comes "2: b" and the text
        // "a b c".
        var expected = new List<string>();
        for (int open; (open = text.IndexOf('«')) >= 0; )
        {
            // Pairs are taken from left to right and must not nest, as the first closing mark is
            // taken to belong to the first opening one.
            int close = text.IndexOf('»');
            expected.Add($"{open}: {text[(open + 1)..close]}");
            // The later mark goes first, so that the index of the earlier one still holds. Marks
            // before this pair are gone already, which makes its index final.
            text = text.Remove(close, 1).Remove(open, 1);
        }
        var compilation = CSharpCompilation.Create(
            "Game",
            [CSharpSyntaxTree.ParseText(text, new(LanguageVersion.Preview))],
            references,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable)
        );
        // Partial properties such as slot need their generated half, or the snippet would not
        // compile.
        CSharpGeneratorDriver
            .Create([new SlotGenerator().AsSourceGenerator()], parseOptions: new(LanguageVersion.Preview))
            .RunGeneratorsAndUpdateCompilation(compilation, out var whole, out _);
        // A snippet with a mistake of its own fails here instead of passing for one without
        // reports. The analyzers have not run yet, so their findings cannot count as errors here.
        Assert.Empty(whole.GetDiagnostics().Where(d => d.Severity == DiagnosticSeverity.Error));
        // Both analyzers run, but only the rule under test is compared; a snippet may break
        // another one unnoticed.
        var told = whole.WithAnalyzers([new LifeAnalyzer(), new WaitAnalyzer()]).GetAnalyzerDiagnosticsAsync().Result;
        // Reports come in no promised order, so they are sorted by place, as the marks were found.
        Assert.Equal(
            expected,
            told.Where(d => d.Id == id)
                .OrderBy(d => d.Location.SourceSpan.Start)
                .Select(d => $"{d.Location.SourceSpan.Start}: {text.Substring(d.Location.SourceSpan.Start, d.Location.SourceSpan.Length)}")
        );
    }

    /// <summary>
    /// Accepted are the partial property, the Live collections, and tasks, delegates and loadings
    /// that merely name a node in their type.
    /// </summary>
    [Theory]
    [InlineData("Node? «bare»; partial Node? slot { get; set; }")]
    [InlineData("Sprite? «Auto» { get; set; }")]
    [InlineData("static Other? «shared»;")]
    [InlineData(
        "Node[] «several» = []; Dictionary<int, List<Node>> «deep» = new(); readonly LiveList<Node> good = new(); readonly LiveMap<int, Node> map = new();"
    )]
    [InlineData("Task<Node>? task; Action<Node>? call; Func<Node>? make; Loading<Sprite>? loading;")]
    public void Fields_must_notice_the_end_of_what_they_hold(string members) =>
        Check("ENG001", $"partial class Other : Component {{ {members} }}");

    /// <summary>
    /// A component nested in a plain class is reported as well, though nothing around it is a
    /// component.
    /// </summary>
    [Fact]
    public void Components_must_be_partial() =>
        Check(
            "ENG003",
            "class «Lone» : Component; partial class Good : Component { public partial class Inner : Record; } class Plain { class «Inside» : Record; }"
        );

    /// <summary>
    /// A constructor with parameters is accepted as long as one without stands beside it.
    /// </summary>
    [Fact]
    public void Components_must_be_made_without_values() =>
        Check(
            "ENG004",
            "partial class «Picky»(int a) : Component { int b = a; } partial class Good : Component { public Good() { } public Good(int a) { } }"
        );

    /// <summary>
    /// What counts is whether a wait can lie on the way to a use. Assigning anew or asking Live()
    /// after the wait clears a local, and a lambda's own parameter starts afresh while the value
    /// handed to it does not.
    /// </summary>
    [Theory]
    [InlineData("await Wait.Frame; «n».Active = true;")]
    [InlineData("n.Active = true; await Wait.Frame; n.Live()?.Active = true;")]
    [InlineData("await Wait.Frame; n = new Node(\"new\"); n.Active = true;")]
    [InlineData("while (true) { «n».Active = true; await Wait.Frame; }")] // earlier in the text, later in time
    [InlineData("while (true) { n = new Node(\"new\"); n.Active = true; await Wait.Frame; }")]
    [InlineData("foreach (var k in n.Gather<Node>()) { k.Active = true; await Wait.Frame; «k».Active = false; }")]
    [InlineData("if (n.Active) { await Wait.Frame; return; } n.Active = true;")] // no wait on the way here
    [InlineData("if (n.Active) await Wait.Frame; «n».Active = true;")]
    [InlineData("try { await Wait.Frame; } finally { «n».Active = true; }")]
    [InlineData("await Wait.Frame; Action a = () => «n».Active = true; a();")]
    [InlineData("Func<Task> f = async () => { n.Active = true; await Wait.Frame; «n».Active = true; }; await f();")]
    [InlineData("if (n.Find(\"a\") is { } a) { a.Active = true; await Wait.Frame; «a».Active = true; }")]
    [InlineData("await Wait.Frame; Action<Node> a = m => m.Active = true; a(«n»);")]
    public void Locals_must_not_be_trusted_after_a_wait(string body) => Check("ENG002", $"class C {{ async Task M(Node n) {{ {body} }} }}");

    /// <summary>
    /// In an iterator the yield return is the wait: the use before it is accepted, the same use
    /// after it is not.
    /// </summary>
    [Fact]
    public void Routines_wait_too() =>
        Check("ENG002", "class C { IEnumerator<Wait> M(Node n) { n.Active = true; yield return Wait.Frame; «n».Active = true; } }");
}
