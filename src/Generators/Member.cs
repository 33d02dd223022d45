/*
 * Sorts the fields and properties of a type by what they hold and writes the C# text that fills or
 * copies them. Of is the way in: it makes a Member for each candidate, whose constructor settles
 * the kind, and drops those that can't be handled. Fill and Copy then choose their text from the
 * kind and from whether the member can be set and is stored. That text speaks of "value", "from"
 * and "copier", which the code around it must supply.
 */
using Microsoft.CodeAnalysis;

/// A member that templates fill and copies take over, with the code for both. Members of other kinds are the object's own business.
sealed class Member
{
    /// <summary>
    /// Value types recognised by name alone. They become Value; other unmanaged structs become
    /// Data, which IsHidden singles out.
    /// </summary>
    static readonly string[] Numbers = ["Vector2", "Vector3", "Vector4", "Quaternion", "Color", "Area", "Edges", "LayerMask"];

    enum Kind
    {
        None,
        Value,
        Data,
        Reference,
        Shared,
        Owned,
        Settings,
        Record,
        List,
        Array,
        LiveList,
    }

    readonly Kind kind;
    readonly ITypeSymbol type;
    /// <summary>
    /// How generated code reaches the member, such as "this.Speed", or "this._Target" for a partial
    /// property Target.
    /// </summary>
    readonly string place;
    /// <summary>
    /// Whether it can be assigned, whether it has storage of its own rather than being computed,
    /// and whether it carries the MayBeEmpty mark.
    /// </summary>
    readonly bool canSet,
        isStored,
        mayBeEmpty;

    public string Name { get; }

    /// Plain data that only code writes; copies take them over.
    public bool IsHidden => kind == Kind.Data;

    /// A list for what the template holds; code fills those that are marked.
    public bool MustBeFilled => kind == Kind.LiveList && isStored && !mayBeEmpty;

    Member(ISymbol member, string place, ITypeSymbol type, bool canSet, bool isStored)
    {
        (Name, this.place, this.type, this.canSet, this.isStored) = (member.Name, "this." + place, type, canSet, isStored);
        kind = KindOf(type);
        mayBeEmpty = member.GetAttributes().Any(a => a.AttributeClass?.Name == "MayBeEmptyAttribute");
    }

    public static IReadOnlyList<Member> Of(INamedTypeSymbol type)
    {
        var members = new List<Member>();
        var all = type.GetMembers();
        // Properties with a backing field, which tells auto properties from computed ones.
        // Ordinary fields add a null, which matches no property.
        var stored = new HashSet<ISymbol?>(all.OfType<IFieldSymbol>().Select(f => f.AssociatedSymbol), SymbolEqualityComparer.Default);
        foreach (var m in all.Where(m => !m.IsStatic))
            if (m is IFieldSymbol { IsConst: false, IsImplicitlyDeclared: false } f)
                members.Add(new(f, f.Name, f.Type, !f.IsReadOnly, true));
            else if (
                m is IPropertySymbol
                {
                    IsIndexer: false,
                    IsOverride: false,
                    GetMethod: not null,
                    ExplicitInterfaceImplementations.Length: 0
                } p
            )
                members.Add(
                    p.IsPartialDefinition
                        ? new(p, "_" + p.Name, p.Type, true, true)
                        : new(p, p.Name, p.Type, p.SetMethod is { IsInitOnly: false }, stored.Contains(p))
                );
        // A member that can't be set stays only if its object can be filled in place; a get-only
        // number or array is dropped.
        return members
            .Where(m => m.kind != Kind.None && (m.canSet || m.kind is Kind.Settings or Kind.Record or Kind.List or Kind.LiveList))
            .ToList();
    }

    /// <summary>
    /// The first match wins, so the order matters: structs are settled before the class tests, and
    /// a Record that also has settings stays a Record. A nullable counts as what it wraps, so int?
    /// is a Value.
    /// </summary>
    static Kind KindOf(ITypeSymbol t)
    {
        if (t is IArrayTypeSymbol array)
            return array.Rank == 1 && IsItem(array.ElementType) ? Kind.Array : Kind.None;
        if (t is INamedTypeSymbol { OriginalDefinition.SpecialType: SpecialType.System_Nullable_T } n)
            return KindOf(n.TypeArguments[0]);
        if (t.TypeKind == TypeKind.Enum || t.SpecialType is >= SpecialType.System_Boolean and <= SpecialType.System_String)
            return Kind.Value;
        if (t.IsValueType)
            return Numbers.Contains(t.Name) ? Kind.Value
                : t.IsUnmanagedType && !t.IsEngine("Sound") ? Kind.Data
                : Kind.None;
        if (t.IsEngine("LiveList"))
            return Kind.LiveList;
        if (t is INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } list)
            return IsItem(list.TypeArguments[0]) ? Kind.List : Kind.None;
        if (t.Is("Record"))
            return Kind.Record;
        if (t.Implements("ISettings"))
            return Kind.Settings;
        // A plain interface that got this far is taken as a reference, before the test for shared
        // assets.
        if (t.Is("Mortal") || t is INamedTypeSymbol { TypeKind: TypeKind.Interface, IsGenericType: false })
            return Kind.Reference;
        if (t.IsEngine("Timeline") || t.Implements("IAsset"))
            return Kind.Shared;
        return t.IsEngine("Curve") || t.IsEngine("Gradient") ? Kind.Owned : Kind.None;
    }

    /// <summary>
    /// Keeps collections one level deep: List&lt;List&lt;int&gt;&gt; finds a List as its item and
    /// becomes None.
    /// </summary>
    static bool IsItem(ITypeSymbol t) => KindOf(t) is not (Kind.None or Kind.Data or Kind.List or Kind.Array or Kind.LiveList);

    /// <summary>
    /// Valid only for arrays and generic types, so it is asked only for Array and List.
    /// </summary>
    ITypeSymbol Item => type is IArrayTypeSymbol a ? a.ElementType : ((INamedTypeSymbol)type).TypeArguments[0];
    /// <summary>
    /// An extra argument for Into that makes new records; an abstract record can't be made, so it
    /// gets none.
    /// </summary>
    string Maker => Item.Is("Record") && !Item.IsAbstract ? $", static () => new {Item.Bare()}()" : "";

    /// What stands behind its "case" to take a template's value.
    public string Fill()
    {
        // Creates the object in the generated code if the member is still null; left out where it
        // can't be assigned or made.
        string make = canSet && !type.IsAbstract ? $" ??= new {type.Bare()}()" : "";
        string set = canSet ? $"if (!value.Is<{type.Bare()}>(out var v)) return false; {place} = v; return true;" : "return false;";
        // An array goes through a local, because a property can't be passed by ref, and is
        // assigned only if Into succeeds. Settings are first filled in place and replaced only if
        // that fails.
        return kind switch
        {
            Kind.LiveList => $"return value.Into({place});",
            Kind.List => $"return value.Into({place}{make}{Maker});",
            Kind.Array => $"var a = {place}; if (!value.Into(ref a{Maker})) return false; {place} = a; return true;",
            Kind.Record => $"return value.Into({place}{make});",
            Kind.Settings => $"if (value.Into({place})) return true; {set}",
            _ => set,
        };
    }

    /// A line that takes the member over from "from"; nothing for what is only computed from other members.
    public string? Copy()
    {
        if (!isStored)
            return null;
        // Cuts off "this.", five characters: "this._Target" becomes "from._Target".
        string other = "from." + place.Substring(5);
        // The order counts: a list that can't be set is filled in place before the general case
        // hands settable members to Own. Shared objects are assigned, so both copies hold the same
        // one. Settings or a Record that can't be set give no line.
        return kind switch
        {
            Kind.LiveList => $"copier.Into({other}, {place});",
            Kind.List when !canSet => $"copier.Into({other}, {place});",
            Kind.Value or Kind.Data or Kind.Shared => $"{place} = {other};",
            _ when canSet => $"{place} = copier.Own({other});",
            _ => null,
        };
    }
}
