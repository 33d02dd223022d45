namespace Engine;

/// <summary>
/// Marks a partial class that goes to and from JSON. Written are its public fields and settable properties in order of declaration, base class first:
/// numbers, switches, texts, enum members, vectors, <see cref="JsonText"/>, other marked classes, and lists and arrays of these. Everything
/// else, maps too, stays out.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JsonRecordAttribute : Attribute;

/// <summary>Gives a member another key than its name with a small first letter (a field: its very name), or lets a private one take part.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class JsonKeyAttribute(string? key = null) : Attribute
{
    public string? Key => key;
}

/// <summary>Leaves a public member out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class JsonSkipAttribute : Attribute;

/// <summary>A record that has something to do before it is written and after it was read.</summary>
public interface IJsonCallbacks
{
    void OnBeforeSerialize();
    void OnAfterDeserialize();
}

/// <summary>What generated code adds to a marked class.</summary>
public interface IJsonRecord
{
    void Write(JsonWriter json);

    /// <summary>Reads the value of one key; false when there is no such member.</summary>
    bool Read(ReadOnlySpan<char> key, ref JsonReader json);
}
