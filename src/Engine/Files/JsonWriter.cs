using System.Buffers;
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
namespace Engine;

/// <summary>Writes records as JSON; generated code calls it with the members of marked classes.</summary>
public sealed class JsonWriter
{
    const int DeepestRecord = 64;
    static readonly SearchValues<char> escaped = SearchValues.Create([.. Enumerable.Range(0, ' ').Select(c => (char)c), '"', '\\']);
    char[] text = new char[1 << 12];
    int length, depth;

    public override string ToString() => new(text, 0, length);
    internal void Clear() => length = depth = 0;

    /// <summary>A missing text is written as an empty one, a missing list as an empty one, a missing record not at all.</summary>
    public void Member<T>(string key, T value)
    {
        if (value is null && typeof(T) != typeof(string)) return;
        Key(key);
        Value(value);
    }
    public void Member<T>(string key, List<T>? items) { Key(key); Items(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items)); }
    public void Member<T>(string key, T[]? items) { Key(key); Items<T>(items); }

    internal void Record(IJsonRecord record)
    {
        if (++depth > DeepestRecord) throw new InvalidOperationException($"{record.GetType().Name} holds itself");
        (record as IJsonCallbacks)?.OnBeforeSerialize();
        Put('{');
        record.Write(this);
        Put('}');
        depth--;
    }

    /// <summary>A list that stands alone; a map is made of two.</summary>
    internal void Pack<T>(string key, IEnumerable<T> items, bool first = true, bool last = true)
    {
        if (first) Put('{');
        Member(key, items as List<T> ?? [.. items]);
        if (last) Put('}');
    }

    void Key(string key)
    {
        if (text[length - 1] != '{') Put(',');
        Put('"'); Put(key); Put('"'); Put(':');
    }

    void Items<T>(ReadOnlySpan<T> items)
    {
        Put('[');
        for (int i = 0; i < items.Length; i++)
        {
            if (i > 0) Put(',');
            Value(items[i]);
        }
        Put(']');
    }

    void Value<T>(T value)
    {
        // For a type of numbers only its own line is left when this is compiled.
        if (typeof(T) == typeof(int)) Number((int)(object)value!);
        else if (typeof(T) == typeof(float)) Number((float)(object)value!);
        else if (typeof(T) == typeof(bool)) Put((bool)(object)value! ? "true" : "false");
        else if (typeof(T) == typeof(long)) Number((long)(object)value!);
        else if (typeof(T) == typeof(double)) Number((double)(object)value!);
        else if (typeof(T) == typeof(byte)) Number((byte)(object)value!);
        else if (typeof(T) == typeof(short)) Number((short)(object)value!);
        else if (typeof(T) == typeof(sbyte)) Number((sbyte)(object)value!);
        else if (typeof(T) == typeof(ushort)) Number((ushort)(object)value!);
        else if (typeof(T) == typeof(uint)) Number((uint)(object)value!);
        else if (typeof(T) == typeof(ulong)) Number((ulong)(object)value!);
        else if (typeof(T).IsEnum) Number(Unsafe.SizeOf<T>() switch
        {
            1 => Unsafe.As<T, byte>(ref value),
            2 => Unsafe.As<T, short>(ref value),
            4 => Unsafe.As<T, int>(ref value),
            _ => Unsafe.As<T, long>(ref value),
        });
        else if (typeof(T) == typeof(Vector2)) { var v = (Vector2)(object)value!; Vector(v.X, v.Y); }
        else if (typeof(T) == typeof(Vector3)) { var v = (Vector3)(object)value!; Vector(v.X, v.Y, v.Z); }
        else if (value is string s) Text(s);
        else if (value is IJsonRecord record) Record(record);
        else if (typeof(T) == typeof(string)) Put("\"\"");
        else Put("{}");
    }

    void Vector(float x, float y, float? z = null)
    {
        Put("{\"x\":"); Number(x);
        Put(",\"y\":"); Number(y);
        if (z is { } depth) { Put(",\"z\":"); Number(depth); }
        Put('}');
    }

    void Number<T>(T value) where T : ISpanFormattable
    {
        Room(32);
        value.TryFormat(text.AsSpan(length), out int written, default, CultureInfo.InvariantCulture);
        length += written;
    }

    void Text(string s)
    {
        Put('"');
        for (var rest = s.AsSpan(); ; )
        {
            int plain = rest.IndexOfAny(escaped);
            Put(plain < 0 ? rest : rest[..plain]);
            if (plain < 0) break;
            rest = rest[plain..];
            // Texts in texts have their escapes side by side.
            Room(rest.Length * 2);
            var to = text.AsSpan(length);
            int from = 0, n = 0, since = 0;
            for (; from < rest.Length && since < 16; from++, since++)
            {
                char c = rest[from];
                if (c is '"' or '\\') { to[n++] = '\\'; since = 0; }
                else if (c < ' ') break;
                to[n++] = c;
            }
            length += n;
            rest = rest[from..];
            if (rest is [< ' ', ..]) { Control(rest[0]); rest = rest[1..]; }
        }
        Put('"');
    }

    void Control(char c) => Put(c switch { '\n' => "\\n", '\r' => "\\r", '\t' => "\\t", '\b' => "\\b", '\f' => "\\f", _ => $"\\u{(int)c:x4}" });

    void Put(char c) { Room(1); text[length++] = c; }
    void Put(ReadOnlySpan<char> s) { Room(s.Length); s.CopyTo(text.AsSpan(length)); length += s.Length; }
    void Room(int more) { if (length + more > text.Length) Array.Resize(ref text, Math.Max(text.Length * 2, length + more)); }
}
