/*
 * Fills the public members of an object by reflection: each value whose name passes the filter is
 * read from text into an int, float, bool, string or Color, then stored in a field or, failing
 * that, a writable property.
 */
using System.Globalization;
using System.Reflection;
using Engine;

namespace Vorn.Map;

public static partial class MapUtility
{
    /// <summary>
    /// Sets the public members that the values name, letter for letter. A filter "ground_%" takes only names with this beginning, and cuts it off.
    /// What fits no member is passed over.
    /// </summary>
    public static void ParseTileMapCustomPropertyData<T>(
        T target,
        IEnumerable<TileMapCustomPropertyData>? customProperties,
        string nameFilter = "%"
    )
        where T : class
    {
        int mark = nameFilter.IndexOf('%');
        // A filter without % lets all names through uncut, as "%" does.
        var (prefix, suffix) = mark < 0 ? ("", "") : (nameFilter[..mark], nameFilter[(mark + 1)..]);
        foreach (var property in customProperties ?? [])
        {
            // The name must be longer than both ends together, so that they cannot overlap and a
            // member name is left between them.
            string name = property.name;
            if (
                name.Length <= prefix.Length + suffix.Length
                || !name.StartsWith(prefix, StringComparison.Ordinal)
                || !name.EndsWith(suffix, StringComparison.Ordinal)
            )
                continue;
            // An unreadable value gives null and leaves the member as it was.
            if (Read(property) is { } value)
                Set(target, name[prefix.Length..^suffix.Length], value);
        }
    }

    /// <summary>
    /// A colour is one sign and eight hex digits, alpha first: "#80FF0000" gives red 1, green and
    /// blue 0, alpha 128/255.
    /// </summary>
    static object? Read(TileMapCustomPropertyData property) =>
        property.type switch
        {
            "int" => int.TryParse(property.value, CultureInfo.InvariantCulture, out int i) ? i : null,
            "float" => float.TryParse(property.value, NumberStyles.Float, CultureInfo.InvariantCulture, out float f) ? f : null,
            "bool" => bool.TryParse(property.value, out bool b) ? b : null,
            "string" => property.value,
            "color" => property.value.Length == 9
            && uint.TryParse(property.value.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint c)
                ? new Color((c >> 16 & 255) / 255f, (c >> 8 & 255) / 255f, (c & 255) / 255f, (c >> 24) / 255f)
                : null,
            _ => null,
        };

    static void Set<T>(T target, string name, object value)
    {
        const BindingFlags open = BindingFlags.Public | BindingFlags.Instance;
        // Looks in T, not in the target's runtime type.
        if (typeof(T).GetField(name, open) is { } field)
        {
            if (Fits(field.FieldType))
                field.SetValue(target, value);
        }
        else if (typeof(T).GetProperty(name, open) is { CanWrite: true } property && Fits(property.PropertyType))
            property.SetValue(target, value);
        // Nothing is converted: an int is passed over for a float member, but fits an int? one.
        bool Fits(Type type) => (Nullable.GetUnderlyingType(type) ?? type) == value.GetType();
    }
}
