namespace Engine;

/// <summary>
/// A member that holds a record, a list or a map as a text of its own. It is written straight into its place, however deep texts lie in
/// texts.
/// </summary>
public readonly struct JsonText
{
    readonly string? text;
    readonly Action<JsonWriter>? write;

    JsonText(string text) => this.text = text;

    JsonText(Action<JsonWriter> write) => this.write = write;

    /// <summary>A missing record is an empty text.</summary>
    public static JsonText Of(IJsonRecord? record) => record is null ? default : new(json => json.Record(record));

    public static JsonText List<T>(IEnumerable<T> items) => new(json => json.List(items));

    public static JsonText Map<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> map) => new(json => json.Map(map));

    /// <summary>A list in which each record is a text again.</summary>
    public static JsonText Texts(IEnumerable<IJsonRecord?> records) => List(records.Select(Of));

    public static implicit operator JsonText(string text) => new(text);

    public static implicit operator string(JsonText text) => text.ToString();

    public override string ToString() => write is null ? text ?? "" : Json.Write(write, static (json, w) => w(json));

    internal void Write(JsonWriter json)
    {
        if (write is null)
            json.Text(text ?? "");
        else
            json.Inside(write);
    }
}
