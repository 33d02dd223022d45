/*
 * Checks the names used in C# code against a list of which folder ("room") may use which other.
 * When a compilation starts it looks for the list among the additional files; without one nothing
 * more is registered. One Rooms object then serves the whole compilation: the tree action asks
 * whether a file has a room, and the node action binds each name and asks whether its home may be
 * used. Allowed uses are recorded on the way, so that the end action can report the listed arrows
 * nobody needed. Because actions run concurrently, what they write in Rooms lies in concurrent
 * dictionaries.
 */
using System.Collections.Concurrent;
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

/// Keeps folders to what arrows.txt lets them use.
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ArrowAnalyzer : DiagnosticAnalyzer
{
    const string List = "arrows.txt";

    static readonly DiagnosticDescriptor NotAllowed = Rule("ROOM001", "'{0}' may not use '{1}' ({2}); " + List + " tells who may use whom");
    /// <summary>
    /// The tag tells the compiler that this one comes only from a compilation end action; an arrow
    /// can't be called unused before the whole code has been seen.
    /// </summary>
    static readonly DiagnosticDescriptor Gone = Rule(
        "ROOM002",
        "'{0}' no longer uses '{1}'; take it out",
        WellKnownDiagnosticTags.CompilationEnd
    );
    static readonly DiagnosticDescriptor NoRoom = Rule("ROOM003", "No line of " + List + " is for this folder");

    static DiagnosticDescriptor Rule(string id, string text, params string[] tags) =>
        new(id, "Arrow between rooms", text, "Rooms", DiagnosticSeverity.Error, true, customTags: tags);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [NotAllowed, Gone, NoRoom];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            if (start.Options.AdditionalFiles.FirstOrDefault(f => Path.GetFileName(f.Path) == List) is not { } file)
                return;
            var rooms = new Rooms(file);
            start.RegisterSyntaxTreeAction(c =>
            {
                if (rooms.IsInside(c.Tree.FilePath) && rooms.Of(c.Tree.FilePath) is null)
                    c.ReportDiagnostic(Diagnostic.Create(NoRoom, c.Tree.GetLocation(new(0, 0))));
            });
            // A name with type arguments is a GenericName, not an IdentifierName, so both kinds
            // are needed. Longer names such as A.B are reached through their simple parts.
            start.RegisterSyntaxNodeAction(c => Check(c, rooms), SyntaxKind.IdentifierName, SyntaxKind.GenericName);
            start.RegisterCompilationEndAction(c =>
            {
                foreach (var (from, to, place) in rooms.Unused())
                    c.ReportDiagnostic(Diagnostic.Create(Gone, place, from, to));
            });
        });
    }

    static void Check(SyntaxNodeAnalysisContext context, Rooms rooms)
    {
        var name = (SimpleNameSyntax)context.Node;
        // These cheap tests come before the name is bound. Code in a file without a room may use
        // whatever it likes.
        if (name.Identifier.Text == "var" || rooms.Of(name.SyntaxTree.FilePath) is not { } from)
            return;
        var symbol = context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol;
        // A using directive doesn't count as a use, only what the code below it names.
        if (symbol is null || name.FirstAncestorOrSelf<UsingDirectiveSyntax>() != null)
            return;
        foreach (var used in Used(symbol, name))
        {
            // A partial class can have several homes. Symbols from referenced assemblies have no
            // source declaration, so their list is empty and they pass. One permitted home is
            // enough, and Any stops there, so only that arrow is marked as seen.
            string[] homes = [.. used.DeclaringSyntaxReferences.Select(r => rooms.Of(r.SyntaxTree.FilePath)).OfType<string>().Distinct()];
            if (homes.Length > 0 && !homes.Contains(from) && !homes.Any(to => rooms.Allows(from, to)))
                context.ReportDiagnostic(Diagnostic.Create(NotAllowed, name.GetLocation(), from, homes[0], used.Name));
        }
    }

    /// A type, also one whose member stands here without it, and a member itself: parts of its class may stand in other rooms.
    static IEnumerable<ISymbol> Used(ISymbol symbol, SimpleNameSyntax name)
    {
        if (symbol is INamedTypeSymbol or IMethodSymbol { MethodKind: MethodKind.Constructor })
            return [symbol as INamedTypeSymbol ?? symbol.ContainingType];
        if (symbol is not (IMethodSymbol or IPropertySymbol or IFieldSymbol or IEventSymbol) || symbol.ContainingType is not { } type)
            return [];
        // With a single declaration the member lies where its type lies. With several, the member
        // has to be looked up by itself; a local function is part of the body around it.
        bool isElsewhere =
            type.DeclaringSyntaxReferences.Length > 1 && symbol is not IMethodSymbol { MethodKind: MethodKind.LocalFunction };
        // True where the type's name isn't written at the spot: a static member used bare, or an
        // extension method called as x.M(). In A.M() the name A is visited as a node of its own.
        bool isAlone =
            symbol.IsStatic && name.Parent is not MemberAccessExpressionSyntax || symbol is IMethodSymbol { ReducedFrom: not null };
        return isAlone
            ? isElsewhere
                ? [type, symbol]
                : [type]
            : isElsewhere
                ? [symbol]
                : [];
    }

    /// The list: "field : data ui | shell". What stands behind the line should go, but may be used until then.
    sealed class Rooms
    {
        readonly string folder;
        /// <summary>
        /// Room, then the room it may use, then where that word stands in the list, for the report
        /// of unused arrows.
        /// </summary>
        readonly Dictionary<string, Dictionary<string, Location>> allowed = [];
        /// <summary>
        /// Serves as a set; only the presence of a key counts.
        /// </summary>
        readonly ConcurrentDictionary<(string, string), bool> seen = new();
        /// <summary>
        /// Remembers the room of a path, also when it is null.
        /// </summary>
        readonly ConcurrentDictionary<string, string?> homes = new();

        internal Rooms(AdditionalText file)
        {
            // The closing separator keeps a sibling folder whose name merely begins alike from
            // passing as inside.
            folder = Path.GetDirectoryName(Path.GetFullPath(file.Path)) + Path.DirectorySeparatorChar;
            var text = file.GetText()!;
            foreach (var line in text.Lines)
            {
                string words = line.ToString();
                if (words.Trim() == "" || words[0] == '#')
                    continue;
                int colon = words.IndexOf(':');
                // Needs a colon in the line, as Substring throws on -1. A second line for the same
                // room replaces the first.
                var uses = allowed[words.Substring(0, colon).Trim()] = [];
                // Walks word by word: in "field : data ui | shell" it starts at 7, finds an empty
                // word, then "data" at 8 to 12, "ui" at 13 to 15, skips the bar at 16 and ends
                // with "shell" at 18 to 23. Words on both sides of the bar are stored alike.
                for (int at = colon + 1, end; at < words.Length; at = end + 1)
                {
                    end = words.IndexOf(' ', at) is >= 0 and var space ? space : words.Length;
                    var span = new TextSpan(line.Start + at, end - at);
                    if (end > at && words[at] != '|')
                        uses[words.Substring(at, end - at)] = Location.Create(file.Path, span, text.Lines.GetLinePositionSpan(span));
                }
            }
        }

        /// Files beside the list belong to no room.
        internal bool IsInside(string path) =>
            Path.GetFullPath(path) is var full
            && full.StartsWith(folder, StringComparison.Ordinal)
            && full.IndexOf(Path.DirectorySeparatorChar, folder.Length) > 0;

        /// The longest name that fits: "shell/framework" is a room of its own, "shell" the rest of that folder.
        internal string? Of(string path) =>
            homes.GetOrAdd(path, p =>
                IsInside(p) && Path.GetFullPath(p).Substring(folder.Length).Replace('\\', '/') is var inside
                    ? allowed
                        .Keys.Where(r => inside.StartsWith(r + "/", StringComparison.Ordinal))
                        .OrderByDescending(r => r.Length)
                        .FirstOrDefault()
                    : null
            );

        /// <summary>
        /// The assignment yields true, so a permitted arrow is recorded and confirmed in one step.
        /// "from" must be a listed room, which holds for what Of returns.
        /// </summary>
        internal bool Allows(string from, string to) => allowed[from].ContainsKey(to) && (seen[(from, to)] = true);

        internal IEnumerable<(string From, string To, Location Place)> Unused() =>
            allowed.SelectMany(a => a.Value.Where(to => !seen.ContainsKey((a.Key, to.Key))).Select(to => (a.Key, to.Key, to.Value)));
    }
}
