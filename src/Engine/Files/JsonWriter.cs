/*
 * Builds JSON in one growing character buffer. Record calls the record's own Write, which comes
 * back through Member for its members; Member puts down the key, and Value picks the form by type.
 * JsonText values go through Inside, which raises "escapes" so that everything written meanwhile,
 * at any depth, gets its backslashes at once instead of being escaped again as a finished string.
 * After an exception depth and escapes are left as they were, so Clear must come before the next
 * use.
 */
using System.Buffers;
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Writes records as JSON; generated code calls it with the members of marked classes.</summary>
public sealed class JsonWriter
{
    /// <summary>
    /// Records that hold each other in a circle would otherwise be written until the stack ends.
    /// </summary>
    const int DeepestRecord = 64;
    static readonly SearchValues<char> escaped = SearchValues.Create([.. Enumerable.Range(0, ' ').Select(c => (char)c), '"', '\\']);
    char[] text = new char[1 << 12];
    int length,
        depth;

    /// <summary>The backslashes before each quote: none, and in a text in a text 1, 3, 7, ...</summary>
    int escapes;

    public override string ToString() => new(text, 0, length);

    /// <summary>
    /// The buffer keeps its size for the next text.
    /// </summary>
    internal void Clear() => length = depth = escapes = 0;

    /// <summary>A missing text is written as an empty one, a missing list as an empty one, a missing record not at all.</summary>
    public void Member<T>(string key, T value)
    {
        // The key is left out as well, so that on reading the member keeps what its constructor
        // gave.
        if (value is null && typeof(T) != typeof(string))
            return;
        Key(key);
        Value(value);
    }

    public void Member<T>(string key, List<T>? items)
    {
        Key(key);
        // A null list gives an empty span here, and so "[]".
        Items(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items));
    }

    public void Member<T>(string key, T[]? items)
    {
        Key(key);
        Items<T>(items);
    }

    internal void Record(IJsonRecord record)
    {
        // Counts records within records; lists and vectors don't add to it.
        if (++depth > DeepestRecord)
            throw new InvalidOperationException($"{record.GetType().Name} holds itself");
        (record as IJsonCallbacks)?.OnBeforeSerialize();
        Put('{');
        record.Write(this);
        Put('}');
        depth--;
    }

    /// <summary>Lists and maps that stand alone.</summary>
    internal void List<T>(IEnumerable<T> items)
    {
        Put('{');
        Member("target", items as List<T> ?? [.. items]);
        Put('}');
    }

    internal void Map<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> map)
    {
        // Goes through the map only once, so that keys and values surely stand in the same order.
        KeyValuePair<TKey, TValue>[] pairs = [.. map];
        Put('{');
        Member("keys", Array.ConvertAll(pairs, p => p.Key));
        Member("values", Array.ConvertAll(pairs, p => p.Value));
        Put('}');
    }

    /// <summary>What is written meanwhile is the content of a text.</summary>
    internal void Inside(Action<JsonWriter> write)
    {
        Quote();
        // The quotes around the text belong to the outer level and are written before and after
        // the change. Going in makes 0, 1, 3, 7; the whole-number division on the way out leads
        // back through the same steps.
        escapes = escapes * 2 + 1;
        write(this);
        escapes /= 2;
        Quote();
    }

    void Key(string key)
    {
        // Only an object that has just been opened ends in a brace like this, as a text ends in
        // its quote. There must be something in the buffer already.
        if (text[length - 1] != '{')
            Put(',');
        Quote();
        Put(key);
        Quote();
        Put(':');
    }

    void Items<T>(ReadOnlySpan<T> items)
    {
        Put('[');
        for (int i = 0; i < items.Length; i++)
        {
            if (i > 0)
                Put(',');
            Value(items[i]);
        }
        Put(']');
    }

    /// <summary>
    /// Types are told apart at compile time where possible, and the rest by what the value is. Enum
    /// members are written as numbers by size: one of ushort with 65535 comes out as -1, which the
    /// reader turns into the same bits. A null record in a list becomes "{}", so the entries after
    /// it keep their places.
    /// </summary>
    void Value<T>(T value)
    {
        // For a type of numbers only its own line is left when this is compiled.
        if (typeof(T) == typeof(int))
            Number((int)(object)value!);
        else if (typeof(T) == typeof(float))
            Number((float)(object)value!);
        else if (typeof(T) == typeof(bool))
            Put((bool)(object)value! ? "true" : "false");
        else if (typeof(T) == typeof(long))
            Number((long)(object)value!);
        else if (typeof(T) == typeof(double))
            Number((double)(object)value!);
        else if (typeof(T) == typeof(byte))
            Number((byte)(object)value!);
        else if (typeof(T) == typeof(short))
            Number((short)(object)value!);
        else if (typeof(T) == typeof(sbyte))
            Number((sbyte)(object)value!);
        else if (typeof(T) == typeof(ushort))
            Number((ushort)(object)value!);
        else if (typeof(T) == typeof(uint))
            Number((uint)(object)value!);
        else if (typeof(T) == typeof(ulong))
            Number((ulong)(object)value!);
        else if (typeof(T).IsEnum)
            Number(
                Unsafe.SizeOf<T>() switch
                {
                    1 => Unsafe.As<T, byte>(ref value),
                    2 => Unsafe.As<T, short>(ref value),
                    4 => Unsafe.As<T, int>(ref value),
                    _ => Unsafe.As<T, long>(ref value),
                }
            );
        else if (typeof(T) == typeof(Vector2))
        {
            var v = (Vector2)(object)value!;
            Vector(v.X, v.Y);
        }
        else if (typeof(T) == typeof(Vector3))
        {
            var v = (Vector3)(object)value!;
            Vector(v.X, v.Y, v.Z);
        }
        else if (typeof(T) == typeof(JsonText))
            ((JsonText)(object)value!).Write(this);
        else if (value is string s)
            Text(s);
        else if (value is IJsonRecord record)
            Record(record);
        else if (typeof(T) == typeof(string))
            Text("");
        else
            Put("{}");
    }

    void Vector(float x, float y, float? z = null)
    {
        Put('{');
        Member("x", x);
        Member("y", y);
        if (z is { } depth)
            Member("z", depth);
        Put('}');
    }

    void Number<T>(T value)
        where T : ISpanFormattable
    {
        // Must be enough for the longest number, since the result of TryFormat isn't looked at. A
        // double such as -2.2250738585072014E-308 takes 24 characters.
        Room(32);
        value.TryFormat(text.AsSpan(length), out int written, default, CultureInfo.InvariantCulture);
        length += written;
    }

    internal void Text(string s)
    {
        Quote();
        for (var rest = s.AsSpan(); ; )
        {
            int plain = rest.IndexOfAny(escaped);
            Put(plain < 0 ? rest : rest[..plain]);
            if (plain < 0)
                break;
            rest = rest[plain..];
            if (rest[0] == '\\')
            {
                int run = rest.IndexOfAnyExcept('\\') is >= 0 and var end ? end : rest.Length;
                // Each level of text doubles a backslash once more. With escapes at 1, one
                // backslash becomes four; a whole run is done in one step.
                Escape(run * 2 * (escapes + 1));
                rest = rest[run..];
                continue;
            }
            // With escapes at 1, a quote gets three backslashes and a line break two before its n:
            // the inner text's own escape, escaped again by the outer one.
            Escape(rest[0] == '"' ? escapes * 2 + 1 : escapes + 1);
            Put(
                rest[0] switch
                {
                    '"' => "\"",
                    '\n' => "n",
                    '\r' => "r",
                    '\t' => "t",
                    '\b' => "b",
                    '\f' => "f",
                    var c => $"u{(int)c:x4}",
                }
            );
            rest = rest[1..];
        }
        Quote();
    }

    void Quote()
    {
        // A quote that bounds a text in a text is itself content of the outer one, so it carries
        // that level's backslashes.
        Escape(escapes);
        Put('"');
    }

    void Escape(int count)
    {
        Room(count);
        text.AsSpan(length, count).Fill('\\');
        length += count;
    }

    void Put(char c)
    {
        Room(1);
        text[length++] = c;
    }

    void Put(ReadOnlySpan<char> s)
    {
        Room(s.Length);
        s.CopyTo(text.AsSpan(length));
        length += s.Length;
    }

    void Room(int more)
    {
        // May replace the array, so a span of it must be taken only after this call. Doubling
        // keeps the copying rare.
        if (length + more > text.Length)
            Array.Resize(ref text, Math.Max(text.Length * 2, length + more));
    }
}
