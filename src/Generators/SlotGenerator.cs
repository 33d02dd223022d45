using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// For every partial class: the bodies of its slots (partial properties). For components and records also: how a template
/// fills them, how they are copied, and their line in the table of classes. Refuses bare fields that hold mortal objects.
[Generator]
public sealed class SlotGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor BareField = new("ENG001", "Mortal object in a bare field",
        "'{0}' holds an object that can be destroyed: write 'partial {1} {0} {{ get; set; }}', or a LiveList or LiveMap for several", "Engine", DiagnosticSeverity.Error, true);
    static readonly DiagnosticDescriptor OverWait = new("ENG002", "Mortal object in a local over a wait",
        "'{0}' may be destroyed during the wait before this use: read it again from its slot, or write {0}.Live()", "Engine", DiagnosticSeverity.Warning, true);
    static readonly string[] Calls = ["OnFixedStep", "OnUpdate", "OnLateUpdate", "OnPause", "OnFocus", "OnQuit"];
    static readonly SymbolDisplayFormat Full = SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var classes = context.SyntaxProvider.CreateSyntaxProvider(
            (n, _) => n is ClassDeclarationSyntax or StructDeclarationSyntax or RecordDeclarationSyntax,
            (c, _) => (INamedTypeSymbol)c.SemanticModel.GetDeclaredSymbol(c.Node)!).Collect();
        context.RegisterSourceOutput(classes, (output, all) => { foreach (var t in all.Distinct<INamedTypeSymbol>(SymbolEqualityComparer.Default)) Write(output, t); });

        var stale = context.SyntaxProvider.CreateSyntaxProvider((n, _) => n is MethodDeclarationSyntax m && m.DescendantNodes().Any(IsWait), (c, _) => Stale(c).ToArray()).SelectMany((d, _) => d);
        context.RegisterSourceOutput(stale, (output, d) => output.ReportDiagnostic(d));
    }

    static bool IsWait(SyntaxNode n) => n is AwaitExpressionSyntax || n.IsKind(SyntaxKind.YieldReturnStatement);

    /// Uses of a local or parameter behind a wait that stands after its last assignment.
    static IEnumerable<Diagnostic> Stale(GeneratorSyntaxContext c)
    {
        var waits = c.Node.DescendantNodes().Where(IsWait).Select(n => n.Span.End).ToList();
        var set = new Dictionary<ISymbol, int>(SymbolEqualityComparer.Default);
        foreach (var id in c.Node.DescendantNodes().OfType<IdentifierNameSyntax>())
        {
            var s = c.SemanticModel.GetSymbolInfo(id).Symbol;
            if (((s as ILocalSymbol)?.Type ?? (s as IParameterSymbol)?.Type) is not { } t || !Is(t, "Mortal") || id.Parent is MemberAccessExpressionSyntax { Name.Identifier.Text: "Live" }) continue;
            if (id.Parent is AssignmentExpressionSyntax a && a.Left == id) { set[s!] = id.SpanStart; continue; }
            int born = set.TryGetValue(s!, out int at) ? at : s!.Locations[0].SourceSpan.Start;
            if (waits.Any(w => w > born && w <= id.SpanStart)) yield return Diagnostic.Create(OverWait, id.GetLocation(), id.Identifier.Text);
        }
    }

    static void Write(SourceProductionContext output, INamedTypeSymbol type)
    {
        bool component = Is(type, "Component"), record = Is(type, "Record");
        var slots = type.GetMembers().OfType<IPropertySymbol>().Where(p => p.IsPartialDefinition).ToList();
        var fields = type.GetMembers().OfType<IFieldSymbol>().Where(f => !f.IsStatic && !f.IsConst && !f.IsImplicitlyDeclared && (!f.IsReadOnly || f.Type.Name == "LiveList")).ToList();
        var plain = type.GetMembers().OfType<IPropertySymbol>().Where(p => !p.IsStatic && !p.IsIndexer && !p.IsPartialDefinition && !p.IsOverride && p.GetMethod != null && p.SetMethod is { IsInitOnly: false } && p.ExplicitInterfaceImplementations.Length == 0);
        if (type.ContainingAssembly.Name != "Engine") // fields, static ones, plain auto-properties, and collections of mortals
            foreach (var f in type.GetMembers().OfType<IFieldSymbol>().Where(f => Is(f.Type, "Mortal") || f.Type is IArrayTypeSymbol { ElementType: var e } && Is(e, "Mortal")
                || f.Type is INamedTypeSymbol { Name: not ("LiveList" or "LiveMap") } g && g.AllInterfaces.Any(i => i.Name == "IEnumerable") && g.TypeArguments.Any(a => Is(a, "Mortal"))))
                output.ReportDiagnostic(Diagnostic.Create(BareField, f.Locations[0], (f.AssociatedSymbol ?? f).Name, f.Type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)));
        if (!type.DeclaringSyntaxReferences.Any(r => ((TypeDeclarationSyntax)r.GetSyntax()).Modifiers.Any(m => m.Text == "partial")) || type.TypeKind != TypeKind.Class) return;
        if (!component && !record && slots.Count == 0) return;

        string self = type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat);
        var s = new StringBuilder("#nullable enable\n#pragma warning disable CS8601, CS8604, CS8618\n");
        if (!type.ContainingNamespace.IsGlobalNamespace) s.Append($"namespace {type.ContainingNamespace.ToDisplayString()};\n");
        s.Append($"partial class {self}\n{{\n");
        foreach (var p in slots)
        {
            string t = p.Type.ToDisplayString(Full), back = p.Type.IsValueType ? t : t.TrimEnd('?') + "?";
            string access = p.DeclaredAccessibility switch { Accessibility.Public => "public ", Accessibility.Internal => "internal ", Accessibility.Protected => "protected ", _ => "" } + (p.IsStatic ? "static " : "");
            string get = p.Type.IsValueType ? $"_{p.Name}" : t.EndsWith("?") ? $"global::Engine.Life.Live(_{p.Name})" : $"_{p.Name} ?? throw global::Engine.Life.Missing(this, \"{p.Name}\")";
            s.Append($"    {(p.IsStatic ? "static " : "")}{back} _{p.Name};\n    {access}partial {t} {p.Name} {{ get => {get}; {(p.SetMethod is { } m && m.DeclaredAccessibility != p.DeclaredAccessibility ? "private " : "")}set => _{p.Name} = value; }}\n");
        }
        if (component || record)
        {
            slots.RemoveAll(p => p.IsStatic);
            var members = slots.Select(p => (p.Name, Place: "_" + p.Name, p.Type)).Concat(fields.Select(f => (f.Name, Place: f.Name, f.Type))).Concat(plain.Select(p => (p.Name, Place: p.Name, p.Type)))
                .Where(m => m.Type.TypeKind != TypeKind.Delegate).ToList();
            s.Append("    protected override bool Fill(string member, global::Engine.TemplateValue value)\n    {\n        switch (member)\n        {\n");
            foreach (var (name, place, t) in members)
                s.Append($"            case \"{name}\": " + (
                    t.Name == "LiveList" ? $"return value.Into({place});\n"
                    : t is INamedTypeSymbol { Name: "List" } list && list.TypeArguments[0].ToDisplayString(Full) is var item ? Is(list.TypeArguments[0], "Record")
                        ? $"{{ var r = new {item}(); if (!value.Into(r)) return false; ({place} ??= new()).Add(r); return true; }}\n"
                        : $"{{ if (!value.Is<{item}>(out var v)) return false; ({place} ??= new()).Add(v); return true; }}\n"
                    : Is(t, "Record") ? $"return value.Into({place} ??= new());\n"
                    : $"{{ if (!value.Is<{t.ToDisplayString(Full).TrimEnd('?')}>(out var v)) return false; {place} = v; return true; }}\n"));
            s.Append("            default: return base.Fill(member, value);\n        }\n    }\n");
            s.Append($"    protected override void CopyFrom(object source, global::Engine.Copier copier)\n    {{\n        base.CopyFrom(source, copier);\n        var __from = ({self})source;\n");
            foreach (var (name, place, t) in members)
                s.Append(t.Name == "LiveList" ? $"        copier.Into(__from.{place}, {place});\n" : t.IsValueType ? $"        {place} = __from.{place};\n" : $"        {place} = copier.Own(__from.{place});\n");
            s.Append("    }\n");
            if (!type.IsAbstract) s.Append($"    protected override object Blank() => new {self}();\n");
        }
        if (component)
        {
            s.Append("    protected override void Settle(global::System.Action<string, bool> missing)\n    {\n        base.Settle(missing);\n");
            foreach (var p in slots.Where(p => Is(p.Type, "Mortal") && p.NullableAnnotation != NullableAnnotation.Annotated))
                s.Append((Is(p.Type, "Component") ? $"        _{p.Name} ??= Node.Get<{p.Type.ToDisplayString(Full)}>();\n" : "") + $"        if (_{p.Name} is null) missing(\"{p.Name}\", true);\n");
            foreach (var p in slots.Where(p => Is(p.Type, "Mortal") && p.NullableAnnotation == NullableAnnotation.Annotated)) s.Append($"        if (_{p.Name} is null) missing(\"{p.Name}\", false);\n");
            s.Append("    }\n    protected override bool Call(string operation, global::Engine.TemplateValue argument, bool ask)\n    {\n        switch (operation)\n        {\n");
            foreach (var m in type.GetMembers().OfType<IMethodSymbol>().Where(m => m is { MethodKind: MethodKind.Ordinary, ReturnsVoid: true, IsStatic: false, IsOverride: false, DeclaredAccessibility: Accessibility.Public, Arity: 0 }
                && m.Parameters.Length < 2 && m.Parameters.All(p => p.RefKind == RefKind.None && p.Type.SpecialType is SpecialType.System_Boolean or SpecialType.System_Int32 or SpecialType.System_Single or SpecialType.System_String)).GroupBy(m => m.Name).Select(g => g.First()))
                s.Append($"            case \"{m.Name}\": if (!ask) " + (m.Parameters.Length == 0 ? $"{m.Name}()" : $"{{ if (argument.Is<{m.Parameters[0].Type.ToDisplayString(Full).TrimEnd('?')}>(out var a)) {m.Name}(a); }}") + "; return true;\n");
            s.Append("            default: return base.Call(operation, argument, ask);\n        }\n    }\n");
            var calls = Calls.Where(c => Chain(type).Any(b => b.Name != "Component" && b.GetMembers(c).Length > 0)).Select(c => $"global::Engine.Calls.{c.Substring(2)}");
            s.Append($"    protected override global::Engine.Calls Wanted => {string.Join(" | ", calls.DefaultIfEmpty("0"))};\n");
            if (!type.IsAbstract && !type.IsGenericType) s.Append($"    [global::System.Runtime.CompilerServices.ModuleInitializer]\n    internal static void Register{type.Name}() => global::Engine.ClassTable.Add(\"{type.Name}\", static () => new {type.Name}());\n");
        }
        output.AddSource($"{type.ToDisplayString().Replace('<', '_').Replace('>', '_')}.g.cs", s.Append("}\n").ToString());
    }

    static IEnumerable<ITypeSymbol> Chain(ITypeSymbol? t) { for (; t != null; t = t.BaseType) yield return t; }
    static bool Is(ITypeSymbol t, string name) => Chain(t).Any(b => b.Name == name && b.ContainingNamespace?.Name == "Engine");
}
