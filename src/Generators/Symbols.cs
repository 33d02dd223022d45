using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// Questions about types that generators and analyzers share.
static class Symbols
{
    public static readonly SymbolDisplayFormat Full = SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(
        SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier
    );

    public static string Name(this ITypeSymbol t) => t.ToDisplayString(Full);

    /// The type as it stands behind "new" or in angle brackets.
    public static string Bare(this ITypeSymbol t) =>
        t.IsValueType ? t.Name() : t.WithNullableAnnotation(NullableAnnotation.NotAnnotated).Name();

    public static IEnumerable<ITypeSymbol> Chain(this ITypeSymbol? t)
    {
        for (; t != null; t = t.BaseType)
            yield return t;
    }

    public static bool IsEngine(this ITypeSymbol t, string name) =>
        t.Name == name && t.ContainingNamespace is { Name: "Engine", ContainingNamespace.IsGlobalNamespace: true };

    /// Whether it is, or derives from, a class of the engine.
    public static bool Is(this ITypeSymbol? t, string name) =>
        t.Chain().Any(b => b.IsEngine(name)) || t is ITypeParameterSymbol p && p.ConstraintTypes.Any(c => c.Is(name));

    public static bool Implements(this ITypeSymbol t, string name) => t.IsEngine(name) || t.AllInterfaces.Any(i => i.IsEngine(name));

    public static bool IsPartial(this INamedTypeSymbol t) =>
        t.DeclaringSyntaxReferences.Any(r => r.GetSyntax() is TypeDeclarationSyntax d && d.Modifiers.Any(m => m.Text == "partial"));

    public static bool CanBeMade(this INamedTypeSymbol t) => t.IsAbstract || t.InstanceConstructors.Any(c => c.Parameters.Length == 0);

    /// The type and those around it, outermost first.
    public static IReadOnlyList<INamedTypeSymbol> Nest(this INamedTypeSymbol type)
    {
        var nest = new List<INamedTypeSymbol>();
        for (INamedTypeSymbol? t = type; t != null; t = t.ContainingType)
            nest.Insert(0, t);
        return nest;
    }
}
