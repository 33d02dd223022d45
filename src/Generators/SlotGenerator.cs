/*
 * Writes a second part for partial types that have slots or derive from the engine's Component or
 * Record. Write builds the source of one type: slot bodies first, then the overrides for filling
 * and copying, and for components also those for settling and calls. The names of components that
 * can be made with new are collected from all types, and WriteTable turns them into one table that
 * registers itself when the module loads. The written overrides call their base versions, so each
 * class handles just its own members.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// For every partial class: the bodies of its slots. For components and records also: how a template fills them, how they are
/// copied, and which calls they want. For the assembly: the table that finds components by name.
[Generator]
public sealed class SlotGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Each word is used twice: with "On" before it as the method to look for, and as a member of
    /// Engine.Calls. A new one needs both.
    /// </summary>
    static readonly string[] Calls = ["FixedStep", "Update", "LateUpdate", "Pause", "Focus", "Quit"];
    static readonly SpecialType[] Arguments =
    [
        SpecialType.System_Boolean,
        SpecialType.System_Int32,
        SpecialType.System_Single,
        SpecialType.System_String,
    ];

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The first function looks at syntax alone and so stays cheap; symbols are asked for just
        // the nodes it lets through. What leaves this step is a tuple of strings, which compares
        // by value, so a type whose text stays equal is not written out again.
        var classes = context
            .SyntaxProvider.CreateSyntaxProvider(
                (n, _) => n is TypeDeclarationSyntax t and not InterfaceDeclarationSyntax && t.Modifiers.Any(m => m.Text == "partial"),
                (c, stop) => c.SemanticModel.GetDeclaredSymbol(c.Node, stop) is INamedTypeSymbol t && IsFirst(t, c.Node) ? Write(t) : null
            )
            .Where(w => w is not null)
            .Select((w, _) => w!.Value);
        context.RegisterSourceOutput(classes, (output, w) => output.AddSource(w.File, w.Source));
        context.RegisterSourceOutput(classes.Select((w, _) => w.Component).Where(c => c is not null).Collect(), WriteTable);
    }

    /// A class in several files is written once.
    static bool IsFirst(INamedTypeSymbol t, SyntaxNode node) =>
        t.DeclaringSyntaxReferences[0] is var r && r.SyntaxTree == node.SyntaxTree && r.Span == node.Span;

    /// <summary>
    /// Returns null for a type that needs nothing, and also when it or a type around it is not
    /// partial, as no further part could be added then.
    /// </summary>
    static (string File, string Source, string? Component)? Write(INamedTypeSymbol type)
    {
        bool component = type.Is("Component"),
            record = type.Is("Record");
        var slots = Slot.Of(type).ToList();
        if (!component && !record && slots.Count == 0 || type.Nest().Any(t => !t.IsPartial()))
            return null;

        var s = new StringBuilder("#nullable enable\n#pragma warning disable\n");
        if (!type.ContainingNamespace.IsGlobalNamespace)
            s.Append($"namespace {type.ContainingNamespace.ToDisplayString()};\n");
        // A nested type can be extended only inside its outer types, so each is opened again,
        // outermost first. The loop at the end closes the same number of braces.
        foreach (var t in type.Nest())
            s.Append($"partial {(t.IsRecord ? "record " : "")}{(t.IsValueType ? "struct" : t.IsRecord ? "" : "class")} {Head(t)}\n{{\n");
        foreach (var p in slots)
            s.Append(Slot.Write(p));
        if (component || record)
            WriteMembers(s, type, Member.Of(type));
        if (component)
            WriteComponent(s, type, slots, Member.Of(type).Where(m => m.MustBeFilled));
        foreach (var _ in type.Nest())
            s.Append("}\n");

        string name = type.ToDisplayString();
        // Characters that do not suit a file name are replaced: "Game.Map<K, V>" becomes
        // "Game.Map_K_V_.g.cs". The third value is the name for the table, or null if the table
        // could not write new for this type.
        return (
            name.Replace('<', '_').Replace('>', '_').Replace(',', '_').Replace(" ", "") + ".g.cs",
            s.ToString(),
            component && !type.IsAbstract && !type.IsGenericType && CanReach(type) ? name : null
        );
    }

    /// <summary>
    /// The table stands outside the type, so every type around it must be visible in the whole
    /// assembly; one private or file-local level is enough to rule it out.
    /// </summary>
    static bool CanReach(INamedTypeSymbol type) =>
        type.CanBeMade()
        && type.Nest()
            .All(t =>
                !t.IsFileLocal
                && t.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal
            );

    static string Head(INamedTypeSymbol t) => t.Name + (t.TypeParameters.Length > 0 ? $"<{string.Join(", ", t.TypeParameters)}>" : "");

    static void WriteMembers(StringBuilder s, INamedTypeSymbol type, IReadOnlyList<Member> members)
    {
        s.Append(
            "    protected override bool Fill(string member, global::Engine.TemplateValue value)\n    {\n        switch (member)\n        {\n"
        );
        // No break follows, so the text from Fill() has to leave the case itself, or the written
        // switch does not compile.
        foreach (var m in members.Where(m => !m.IsHidden))
            s.Append($"            case \"{m.Name}\": {{ {m.Fill()} }}\n");
        s.Append("            default: return base.Fill(member, value);\n        }\n    }\n");
        // Names are parted by spaces, and events carry a ">" at the end: a member Size and an
        // event Closed give "Size Closed> " before the names of the base.
        s.Append(
            $"    protected override string MemberNames => \"{string.Join(" ", members.Where(m => !m.IsHidden).Select(m => m.Name).Concat(Events(type)))} \" + base.MemberNames;\n"
        );
        s.Append(
            $"    protected override void CopyFrom(object source, global::Engine.Copier copier)\n    {{\n        base.CopyFrom(source, copier);\n        var from = ({type.Name()})source;\n"
        );
        // Hidden members are copied too, though templates cannot fill them; a member whose Copy()
        // is null gets no line.
        foreach (var m in members)
            if (m.Copy() is { } line)
                s.Append($"        {line}\n");
        s.Append("    }\n");
        // CanBeMade is true for abstract types as well, hence the separate test.
        if (!type.IsAbstract && type.CanBeMade())
            s.Append($"    protected override object Blank() => new {type.Name()}();\n");
    }

    /// Members that others listen to; templates may link them to operations.
    static IEnumerable<string> Events(INamedTypeSymbol type) =>
        type.GetMembers()
            .Where(m =>
                !m.IsStatic
                && !m.IsImplicitlyDeclared
                && m
                    is IEventSymbol
                        or IPropertySymbol { Type.TypeKind: TypeKind.Delegate }
                        or IFieldSymbol { Type.TypeKind: TypeKind.Delegate }
            )
            .Select(m => m.Name + ">");

    /// <summary>
    /// Writes Settle, Call and WantedCalls. In Settle a slot "Door Door" of a component type gives
    /// _Door ??= Node.Get&lt;Door&gt;() and then missing("Door", true) if it is still null, while
    /// "Door? Door" gives just missing("Door", false). A value that was filled in before therefore
    /// wins over the search.
    /// </summary>
    static void WriteComponent(StringBuilder s, INamedTypeSymbol type, List<IPropertySymbol> slots, IEnumerable<Member> lists)
    {
        s.Append("    protected override void Settle(global::System.Action<string, bool> missing)\n    {\n        base.Settle(missing);\n");
        foreach (var p in slots.Where(p => !p.IsStatic && !p.Type.IsValueType))
        {
            bool required = p.NullableAnnotation != NullableAnnotation.Annotated;
            if (required && (p.Type.Is("Component") || p.Type.TypeKind == TypeKind.Interface))
                s.Append($"        _{p.Name} ??= Node.Get<{p.Type.Bare()}>();\n");
            // The test reads the field, not the property, because the getter of a required slot
            // throws on null.
            s.Append($"        if (_{p.Name} is null) missing(\"{p.Name}\", {(required ? "true" : "false")});\n");
        }
        foreach (var m in lists)
            s.Append($"        if (this.{m.Name}.Count == 0) missing(\"{m.Name}\", true);\n");
        s.Append(
            "    }\n    protected override bool Call(string operation, global::Engine.TemplateValue argument, bool ask)\n    {\n        switch (operation)\n        {\n"
        );
        // Overloads of one name share a case and are tried in turn. If none fits the argument, the
        // break leads on to base.Call.
        foreach (var same in Operations(type))
            s.Append($"            case \"{same.Key}\":\n{string.Concat(same.Select(Perform))}                break;\n");
        s.Append("        }\n        return base.Call(operation, argument, ask);\n    }\n");
        // The whole chain of base classes is searched, so inherited overrides count without asking
        // the base; Component's own are left out. Overrides of OnUpdate and OnQuit give
        // Calls.Update | Calls.Quit, and none gives 0, which C# converts to any enum.
        var calls = Calls
            .Where(c => type.Chain().Any(b => !b.IsEngine("Component") && b.GetMembers("On" + c).Any(m => m.IsOverride)))
            .Select(c => $"global::Engine.Calls.{c}");
        s.Append($"    protected override global::Engine.Calls WantedCalls => {string.Join(" | ", calls.DefaultIfEmpty("0"))};\n");
    }

    /// What a template may link to an event: public methods with simple arguments. A text takes anything, so it is tried last.
    static IEnumerable<IGrouping<string, IMethodSymbol>> Operations(INamedTypeSymbol type) =>
        type.GetMembers()
            .OfType<IMethodSymbol>()
            .Where(m =>
                m
                    is {
                        MethodKind: MethodKind.Ordinary,
                        IsStatic: false,
                        IsOverride: false,
                        DeclaredAccessibility: Accessibility.Public,
                        Arity: 0
                    }
                && m.Parameters.All(p => p.RefKind == RefKind.None && Arguments.Contains(p.Type.SpecialType))
            )
            .OrderBy(m => m.Parameters.Count(p => p.Type.SpecialType == SpecialType.System_String))
            .GroupBy(m => m.Name);

    /// <summary>
    /// For Move(int, string) this tests Fits(2), then Part(0, 2) as int and Part(1, 2) as string,
    /// and calls this.Move(a0, a1). With ask set it returns true without calling. The outer braces
    /// keep a0 and a1 of one overload apart from those of the next, since variables declared in an
    /// if condition reach into the block around it.
    /// </summary>
    static string Perform(IMethodSymbol m)
    {
        int count = m.Parameters.Length;
        string tests = string.Concat(m.Parameters.Select((p, i) => $" && argument.Part({i}, {count}).Is<{p.Type.Bare()}>(out var a{i})"));
        string arguments = string.Join(", ", Enumerable.Range(0, count).Select(i => $"a{i}"));
        return $"                {{ if (argument.Fits({count}){tests}) {{ if (!ask) this.{m.Name}({arguments}); return true; }} }}\n";
    }

    /// One list of names, and makers in small groups, so that nothing is compiled before it is needed.
    static void WriteTable(SourceProductionContext output, System.Collections.Immutable.ImmutableArray<string?> found)
    {
        const int group = 32;
        // The position in this sorted list is the number that Make receives, so the names passed
        // to ClassTable.Add and the arms below must both follow it.
        var names = found.Distinct().OrderBy(n => n, StringComparer.Ordinal).ToList();
        if (names.Count == 0)
            return;
        var s = new StringBuilder("#nullable enable\n#pragma warning disable\nnamespace Engine.Generated;\nstatic file class Table\n{\n");
        s.Append(
            $"    [global::System.Runtime.CompilerServices.ModuleInitializer]\n    internal static void Register() => global::Engine.ClassTable.Add(\"{string.Join(" ", names)}\", Make);\n"
        );
        const string otherwise = "_ => throw new global::System.ArgumentOutOfRangeException()";
        // Rounds up: 32 names need one group, 33 need two.
        int groups = (names.Count + group - 1) / group;
        string makers = string.Concat(Enumerable.Range(0, groups).Select(g => $"{g} => Make{g}(i), "));
        s.Append($"    static global::Engine.Component Make(int i) => (i / {group}) switch {{ {makers}{otherwise} }};\n");
        for (int g = 0; g < groups; g++)
        {
            // The arms keep the number from the whole list, not from the group: name 32 is the
            // first of Make1 and is written as "32 =>".
            string made = string.Concat(names.Skip(g * group).Take(group).Select((n, i) => $"{g * group + i} => new global::{n}(), "));
            s.Append($"    static global::Engine.Component Make{g}(int i) => i switch {{ {made}{otherwise} }};\n");
        }
        output.AddSource("ClassTable.g.cs", s.Append("}\n").ToString());
    }
}
