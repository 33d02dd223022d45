/*
 * Examines each named type by itself and keeps nothing between them. Check first asks of classes
 * based on Component or Record that they be partial and can be made without values. Then, outside
 * the Engine assembly, it goes through the fields and reports those that hold a Mortal directly
 * or, by way of HoldsMany, in a plain collection.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

/// Objects that can be destroyed may only be held where their end is noticed.
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LifeAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor BareField = new(
        "ENG001",
        "Mortal object in a bare field",
        "'{0}' holds what can be destroyed: write 'partial {1} {0} {{ get; set; }}' in a partial class",
        "Engine",
        DiagnosticSeverity.Error,
        true
    );
    /// <summary>
    /// Shares its id with BareField, so a setting or suppression for ENG001 covers both; only the
    /// advice differs.
    /// </summary>
    static readonly DiagnosticDescriptor BareList = new(
        "ENG001",
        "Mortal objects in a plain collection",
        "'{0}' holds what can be destroyed: use a LiveList, or a LiveMap for keys",
        "Engine",
        DiagnosticSeverity.Error,
        true
    );
    static readonly DiagnosticDescriptor NotPartial = new(
        "ENG003",
        "Component or record that is not partial",
        "'{0}' must be partial, and so must be the types around it: otherwise it gets no frame calls and templates cannot fill it",
        "Engine",
        DiagnosticSeverity.Error,
        true
    );

    static readonly DiagnosticDescriptor NeedsValues = new(
        "ENG004",
        "Component or record that cannot be made by itself",
        "'{0}' needs a constructor without parameters: templates and copies make it and fill it afterwards",
        "Engine",
        DiagnosticSeverity.Error,
        true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [BareField, BareList, NotPartial, NeedsValues];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSymbolAction(c => Check((INamedTypeSymbol)c.Symbol, c.ReportDiagnostic), SymbolKind.NamedType);
    }

    static void Check(INamedTypeSymbol type, Action<Diagnostic> report)
    {
        // The question goes to the base type, not to the class itself. Both reports below can come
        // for the same class.
        if (type.TypeKind == TypeKind.Class && (type.BaseType.Is("Component") || type.BaseType.Is("Record")))
        {
            // Another part of a nested class can only be written inside parts of the types around
            // it, so one type in the nest that isn't partial is enough to fail.
            if (type.Nest().Any(t => !t.IsPartial()))
                report(Diagnostic.Create(NotPartial, type.Locations[0], type.Name));
            if (!type.CanBeMade())
                report(Diagnostic.Create(NeedsValues, type.Locations[0], type.Name));
        }
        if (type.ContainingAssembly.Name == "Engine")
            return; // it looks after its own
        // Properties need no walk of their own, as an auto property shows up through its backing
        // field.
        foreach (var f in type.GetMembers().OfType<IFieldSymbol>())
        {
            // For a backing field this is the property, so that the report names and marks what
            // the programmer wrote.
            var holder = f.AssociatedSymbol ?? f;
            // Partial properties are the form BareField asks for, and a holder without a
            // declaration in source has no place to report.
            if (holder is IPropertySymbol { IsPartialDefinition: true } || holder.DeclaringSyntaxReferences.Length == 0 || IsGenerated(f))
                continue;
            if (f.Type.Is("Mortal"))
                report(
                    Diagnostic.Create(
                        BareField,
                        holder.Locations[0],
                        holder.Name,
                        f.Type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)
                    )
                );
            else if (HoldsMany(f.Type))
                report(Diagnostic.Create(BareList, holder.Locations[0], holder.Name));
        }
    }

    /// <summary>
    /// Needed although generated code is excluded above: the symbol of a partial class written by
    /// hand also carries the fields from its generated parts.
    /// </summary>
    static bool IsGenerated(IFieldSymbol f) => f.Locations[0].SourceTree?.FilePath.EndsWith(".g.cs") == true;

    /// <summary>
    /// Looks into type arguments to any depth. With Enemy as a Mortal, Dictionary&lt;int,
    /// List&lt;Enemy&gt;&gt; is caught through its second argument, while Func&lt;Enemy&gt; passes
    /// because it can't be enumerated. LiveList and LiveMap end the search.
    /// </summary>
    static bool HoldsMany(ITypeSymbol t) =>
        t is IArrayTypeSymbol array
            ? array.ElementType.Is("Mortal")
            : t is INamedTypeSymbol n
                && !n.IsEngine("LiveList")
                && !n.IsEngine("LiveMap")
                && n.AllInterfaces.Any(i => i.Name == "IEnumerable")
                && n.TypeArguments.Any(a => a.Is("Mortal") || HoldsMany(a));
}
