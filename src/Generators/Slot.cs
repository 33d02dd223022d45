/*
 * Finds the partial properties of a type that have no implementation yet and writes a backing
 * field and accessors for each. SlotGenerator calls Of first and then Write for each result.
 */
using Microsoft.CodeAnalysis;

/// A partial property: its body reads null once the object in it is gone.
static class Slot
{
    public static IEnumerable<IPropertySymbol> Of(INamedTypeSymbol type) =>
        type.GetMembers()
            .OfType<IPropertySymbol>()
            .Where(p => p.IsPartialDefinition && !p.IsIndexer && p.PartialImplementationPart is null);

    public static string Write(IPropertySymbol p)
    {
        // The field of a reference type is nullable even if the property is not, because it stays
        // null until something fills it.
        string type = p.Type.Name(),
            back = p.Type.IsValueType ? type : type.TrimEnd('?') + "?",
            shared = p.IsStatic ? "static " : "";
        string owner = p.IsStatic ? $"typeof({p.ContainingType.Name()})" : "this";
        // A nullable slot reads through Life.Live; one that is not nullable throws on a null field
        // instead of returning it.
        string get =
            p.Type.IsValueType ? $"_{p.Name}"
            : type.EndsWith("?") ? $"global::Engine.Life.Live(_{p.Name})"
            : $"_{p.Name} ?? throw global::Engine.Life.Missing({owner}, \"{p.Name}\")";
        string set = p.SetMethod is { } s ? $" {Access(s, p)}set => _{p.Name} = value;" : "";
        return $$"""
                {{shared}}{{back}} _{{p.Name}};
                {{Access(p)}}{{shared}}partial {{type}} {{p.Name}} { get => {{get}};{{set}} }

            """;
    }

    /// <summary>
    /// An accessor gets a modifier just where it differs from its property: C# rejects a repeated
    /// one.
    /// </summary>
    static string Access(ISymbol s, ISymbol? around = null) =>
        s.DeclaredAccessibility == around?.DeclaredAccessibility
            ? ""
            : s.DeclaredAccessibility switch
            {
                Accessibility.Public => "public ",
                Accessibility.Internal => "internal ",
                Accessibility.Protected => "protected ",
                Accessibility.ProtectedOrInternal => "protected internal ",
                Accessibility.ProtectedAndInternal => "private protected ",
                _ => around is null ? "" : "private ",
            };
}
