/*
 * Generates a WriteJson and a ReadJson method for each class that carries the record attribute.
 * Initialize finds the classes, Source turns each symbol into a name and a text, and the output
 * step adds the text or, where it is null, reports the class as not partial. Members chooses what
 * is written, with Fits and IsOne judging the types. The topmost marked class implements the
 * interface; marked classes below it override its methods and call the base for what they don't
 * know.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// For every class marked [JsonRecord]: the code that writes its members and reads them by key, so that nothing is looked up while playing.
[Generator]
public sealed class JsonGenerator : IIncrementalGenerator
{
    const string Mark = "Engine.JsonRecordAttribute";
    static readonly DiagnosticDescriptor NotPartial = new(
        "ENG010",
        "JSON record that is not partial",
        "'{0}' is marked [JsonRecord]: write 'partial class {0}', and so around it",
        "Engine",
        DiagnosticSeverity.Error,
        true
    );

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Source hands on strings only. They compare by value, so an edit that leaves the text the
        // same doesn't cause the output to be made again.
        var sources = context.SyntaxProvider.ForAttributeWithMetadataName(
            Mark,
            (n, _) => n is ClassDeclarationSyntax,
            (c, _) => Source((INamedTypeSymbol)c.TargetSymbol)
        );
        context.RegisterSourceOutput(sources, (output, s) =>
        {
            // Without code, Name is the plain class name for the message; otherwise it is the name
            // of the generated file.
            if (s.Code is null)
                output.ReportDiagnostic(Diagnostic.Create(NotPartial, Location.None, s.Name));
            else
                output.AddSource(s.Name, s.Code);
        });
    }

    static (string Name, string? Code) Source(INamedTypeSymbol type)
    {
        // Outermost type first, the class itself last. The generated text reopens each of them, so
        // they must all be partial.
        var outer = new List<INamedTypeSymbol>();
        for (INamedTypeSymbol? t = type; t != null; t = t.ContainingType)
            outer.Insert(0, t);
        if (!outer.All(IsPartial))
            return (type.Name, null);

        // A marked class anywhere up the chain counts, not just the direct base.
        bool derived = Bases(type).Any(IsMarked);
        // A sealed class can't declare virtual methods, so without a marked base its methods stay
        // private.
        string access =
            type.IsSealed && !derived ? ""
            : derived ? "protected override "
            : "protected virtual ";
        var s = new StringBuilder("#nullable disable\n");
        if (!type.ContainingNamespace.IsGlobalNamespace)
            s.Append($"namespace {type.ContainingNamespace.ToDisplayString()};\n");
        foreach (var t in outer)
        {
            // Only the topmost marked class names the interface; the types around it are reopened
            // as they are.
            bool isRecord = t.Equals(type, SymbolEqualityComparer.Default) && !derived;
            string name = t.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat);
            s.Append($"partial class {name}{(isRecord ? " : global::Engine.IJsonRecord" : "")}\n{{\n");
        }
        // The interface methods forward to the virtual ones, so a call through the interface
        // reaches the overrides of derived classes.
        if (!derived)
            s.Append(
                "    void global::Engine.IJsonRecord.Write(global::Engine.JsonWriter json) => WriteJson(json);\n    bool global::Engine.IJsonRecord.Read(global::System.ReadOnlySpan<char> key, ref global::Engine.JsonReader json) => ReadJson(key, ref json);\n"
            );

        var members = Members(type).ToList();
        s.Append(
            $"    {access}void WriteJson(global::Engine.JsonWriter json)\n    {{\n{(derived ? "        base.WriteJson(json);\n" : "")}"
        );
        // The @ lets a member be named like a C# keyword.
        foreach (var (key, member) in members)
            s.Append($"        json.Member(\"{key}\", this.@{member.Name});\n");
        s.Append(
            $"    }}\n    {access}bool ReadJson(global::System.ReadOnlySpan<char> key, ref global::Engine.JsonReader json)\n    {{\n        switch (key)\n        {{\n"
        );
        // A field is read by reference. A property can't be passed by ref, so it goes through a
        // local and is set afterwards. Keys within one class must differ, since each becomes a
        // case label of the same switch.
        foreach (var (key, member) in members)
            s.Append(
                $"            case \"{key}\": "
                    + (
                        member is IFieldSymbol
                            ? $"json.Read(ref this.@{member.Name}); return true;\n"
                            : $"{{ var v = this.@{member.Name}; json.Read(ref v); this.@{member.Name} = v; return true; }}\n"
                    )
            );
        // An unknown key climbs from class to class until the topmost one answers false.
        s.Append($"            default: return {(derived ? "base.ReadJson(key, ref json)" : "false")};\n        }}\n    }}\n");
        foreach (var _ in outer)
            s.Append("}\n");
        // Generic names hold characters that are replaced for the file name: "Game.Box<A, B>"
        // becomes "Game.Box_A__B_.json.g.cs".
        return (
            $"{type.ToDisplayString().Replace('<', '_').Replace('>', '_').Replace(',', '_').Replace(' ', '_')}.json.g.cs",
            s.ToString()
        );
    }

    static IEnumerable<(string Key, ISymbol Member)> Members(INamedTypeSymbol type)
    {
        // Gives only what the class itself declares; inherited members are left to the base call.
        // Skipping implicit members keeps out the backing fields of properties.
        foreach (var m in type.GetMembers())
        {
            if (m.IsStatic || m.IsImplicitlyDeclared || Find(m, "JsonSkipAttribute") != null)
                continue;
            var key = Find(m, "JsonKeyAttribute");
            // A key attribute also lets in members that aren't public.
            if (m.DeclaredAccessibility != Accessibility.Public && key is null)
                continue;
            // Reading has to assign the member later, so readonly fields and properties without a
            // plain setter fall out.
            var kind = m switch
            {
                IFieldSymbol { IsReadOnly: false, IsConst: false } f => f.Type,
                IPropertySymbol { IsIndexer: false, IsOverride: false, GetMethod: not null, SetMethod.IsInitOnly: false } p => p.Type,
                _ => null,
            };
            if (kind is null || !Fits(kind))
                continue;
            // A property MaxHp gets the key "maxHp", while a field keeps its name. A text in the
            // key attribute goes before both.
            string name = m is IPropertySymbol ? char.ToLowerInvariant(m.Name[0]) + m.Name.Substring(1) : m.Name;
            yield return (key?.ConstructorArguments[0].Value as string ?? name, m);
        }
    }

    /// <summary>
    /// One level of collection at most: int[] and List&lt;int&gt; fit, List&lt;int[]&gt; doesn't.
    /// </summary>
    static bool Fits(ITypeSymbol t) =>
        t switch
        {
            IArrayTypeSymbol { Rank: 1 } a => IsOne(a.ElementType),
            INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } l => IsOne(l.TypeArguments[0]),
            _ => IsOne(t),
        };

    /// <summary>
    /// The range runs over the built-in types from bool to string, here without char and decimal. A
    /// type parameter is accepted unseen; int? matches none of the cases.
    /// </summary>
    static bool IsOne(ITypeSymbol t) =>
        t is ITypeParameterSymbol
        || t.TypeKind == TypeKind.Enum
        || t.SpecialType
            is >= SpecialType.System_Boolean
                and <= SpecialType.System_String
                and not SpecialType.System_Char
                and not SpecialType.System_Decimal
        || t
            is { Name: "Vector2" or "Vector3", ContainingNamespace.Name: "Numerics" }
                or { Name: "JsonText", ContainingNamespace.Name: "Engine" }
        || IsMarked(t);

    static AttributeData? Find(ISymbol s, string name) =>
        s.GetAttributes().FirstOrDefault(a => a.AttributeClass is { ContainingNamespace.Name: "Engine" } c && c.Name == name);

    /// <summary>
    /// The attribute stands on the definition, so Box&lt;int&gt; has to be asked as Box&lt;T&gt;.
    /// </summary>
    static bool IsMarked(ITypeSymbol t) => Find(t.OriginalDefinition, "JsonRecordAttribute") != null;

    static IEnumerable<INamedTypeSymbol> Bases(INamedTypeSymbol t)
    {
        for (var b = t.BaseType; b != null; b = b.BaseType)
            yield return b;
    }

    static bool IsPartial(INamedTypeSymbol t) =>
        t.DeclaringSyntaxReferences.Any(r => ((TypeDeclarationSyntax)r.GetSyntax()).Modifiers.Any(m => m.Text == "partial"));
}
