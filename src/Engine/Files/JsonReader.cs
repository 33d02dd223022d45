/*
 * Walks once through a JSON text and puts the values into records, without building a tree
 * between. Fill goes through the keys of an object and hands each to the record, which calls one
 * of the Read methods back for the member's type; nested records lead to Fill again. All of them
 * share the position "at", so the reader must be passed by reference. Next looks at the coming
 * character without taking it, and the other methods choose by that. Errors are FormatExceptions
 * made by Bad and end the reading.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads JSON into records. A value of a kind that its member cannot hold is skipped, and the member keeps what it has.</summary>
public ref partial struct JsonReader(ReadOnlySpan<char> text)
{
    /// <summary>
    /// Objects and lists are read by recursion, so this limit keeps a deeply nested text from using
    /// up the stack.
    /// </summary>
    const int Deepest = 200;
    readonly ReadOnlySpan<char> text = text;
    int at,
        depth;

    /// <summary>
    /// Has an effect: a token that starts with n is stepped over, so that End can follow at once.
    /// </summary>
    internal bool IsNull
    {
        get
        {
            if (Next() != 'n')
                return false;
            Token();
            return true;
        }
    }

    internal void End()
    {
        if (Next() != '\0')
            throw Bad("the end");
    }

    internal void Fill(IJsonRecord record)
    {
        Expect('{');
        Deeper();
        for (bool first = true; More('}', first); first = false)
        {
            var key = Key();
            // A record that doesn't know the key must leave the position before the value, for
            // Skip to step over it.
            if (!record.Read(key, ref this))
                Skip();
        }
        // The callback comes after the last member, and for inner records before that of the outer
        // one.
        depth--;
        (record as IJsonCallbacks)?.OnAfterDeserialize();
    }

    public void Read<T>(ref List<T>? items)
    {
        if (Next() != '[')
        {
            Skip();
            return;
        }
        at++;
        Deeper();
        // A new list takes the place of the old one; nothing is added to what the member held.
        items = [];
        for (bool first = true; More(']', first); first = false)
            items.Add(Item<T>());
        depth--;
    }

    public void Read<T>(ref T[]? items)
    {
        if (typeof(T) == typeof(int) && Grid() is { } grid)
        {
            items = (T[])(object)grid;
            return;
        }
        // Stays null when the value is no list, and then the array remains as it was.
        List<T>? list = null;
        Read(ref list);
        if (list != null)
            items = [.. list];
    }

    /// <summary>The cells of a large map: short whole numbers without anything between them but commas. Null for all other lists.</summary>
    int[]? Grid()
    {
        if (Next() != '[')
            return null;
        int length = text[at..].IndexOf(']');
        if (length < 2)
            return null;
        var list = text.Slice(at + 1, length - 1);
        int[] cells = new int[list.Count(',') + 1];
        int cell = 0,
            digits = 0,
            value = 0;
        // Nine digits at most, so a cell can't overflow. A sign, a space, an inner list, an empty
        // cell or a tenth digit gives null with the position still at the bracket, and the general
        // way reads the list anew. "[1,23]" has one comma, so two cells, 1 and 23.
        foreach (char c in list)
            if ((uint)(c - '0') <= 9 && ++digits < 10)
                value = value * 10 + (c - '0');
            else if (c == ',' && digits > 0)
            {
                cells[cell++] = value;
                value = digits = 0;
            }
            else
                return null;
        if (digits == 0)
            return null;
        cells[cell] = value;
        at += length + 1;
        return cells;
    }

    T Item<T>()
    {
        T item = default!;
        Read(ref item);
        // An entry of the wrong kind still takes its place with the default value: [1,"x",3] as
        // int is 1, 0, 3. A null text becomes an empty one.
        return item is null && typeof(T) == typeof(string) ? (T)(object)"" : item;
    }

    public void Read<T>(ref T value)
    {
        char c = Next();
        if (typeof(T) == typeof(string))
        {
            if (c == '"')
                value = (T)(object)Text();
            else if (c is '{' or '[')
                Skip();
            else
            {
                var token = Token();
                // Numbers and switches are taken over as they are spelled; null keeps the old
                // text.
                if (token is not "null")
                    value = (T)(object)token.ToString();
            }
        }
        else if (typeof(T) == typeof(JsonText))
        {
            if (c == '"')
                value = (T)(object)(JsonText)Text();
            else
                Skip();
        }
        else if (typeof(T) == typeof(bool))
        {
            int start = at;
            // Skip also checks the spelling, so the first letter is enough afterwards.
            Skip();
            if (c is 't' or 'f')
                value = (T)(object)(text[start] == 't');
        }
        else if (typeof(T) == typeof(Vector2) || typeof(T) == typeof(Vector3))
        {
            if (c != '{')
            {
                Skip();
                return;
            }
            // Starts from the present value, so an absent component keeps its number. A Vector2
            // goes through the same code with a z that is dropped at the end.
            var v = typeof(T) == typeof(Vector2) ? new Vector3((Vector2)(object)value!, 0) : (Vector3)(object)value!;
            at++;
            for (bool first = true; More('}', first); first = false)
                switch (Key())
                {
                    case "x":
                        Read(ref v.X);
                        break;
                    case "y":
                        Read(ref v.Y);
                        break;
                    case "z":
                        Read(ref v.Z);
                        break;
                    default:
                        Skip();
                        break;
                }
            value = typeof(T) == typeof(Vector2) ? (T)(object)new Vector2(v.X, v.Y) : (T)(object)v;
        }
        else if (typeof(T).IsValueType)
            Number(c, ref value);
        else if (c == '{' && typeof(T).IsAssignableTo(typeof(IJsonRecord)))
        {
            // A record that is already there is filled in place and keeps its identity and the
            // members that the text doesn't name.
            value ??= Activator.CreateInstance<T>();
            Fill((IJsonRecord)value!);
        }
        else
            Skip();
    }

    void Skip()
    {
        char c = Next();
        if (c == '"')
            SkipText();
        else if (c is '{' or '[')
        {
            at++;
            Deeper();
            char end = c == '{' ? '}' : ']';
            for (bool first = true; More(end, first); first = false)
            {
                if (c == '{')
                    Key();
                Skip();
            }
            depth--;
        }
        else
        {
            int start = at;
            // Skipped values are checked too: a word that is neither a literal nor a number is an
            // error.
            if (
                Token() is not ("true" or "false" or "null")
                && !double.TryParse(text[start..at], NumberStyles.Float, CultureInfo.InvariantCulture, out _)
            )
            {
                at = start;
                throw Bad("a value");
            }
        }
    }

    void SkipText()
    {
        // The character after a backslash is stepped over unseen, so an escaped quote doesn't end
        // the text.
        for (at++; at < text.Length && text[at] != '"'; at++)
            if (text[at] == '\\')
                at++;
        if (at++ >= text.Length)
            throw Bad("the end of a text");
    }

    /// <summary>Whether another entry follows; steps over the comma before it or the bracket that ends them.</summary>
    bool More(char end, bool first)
    {
        char c = Next();
        if (c == end)
        {
            at++;
            return false;
        }
        // No comma is due before the first entry. After a comma an entry must come: in "[1,]" this
        // says true, and reading the entry then fails at the bracket.
        if (first)
            return true;
        if (c != ',')
            throw Bad($"',' or '{end}'");
        at++;
        return true;
    }

    ReadOnlySpan<char> Token()
    {
        int start = at;
        while (at < text.Length && (char.IsAsciiLetterOrDigit(text[at]) || text[at] is '-' or '+' or '.'))
            at++;
        if (at == start)
            throw Bad("a value");
        return text[start..at];
    }

    char Next()
    {
        while (at < text.Length && text[at] is ' ' or '\n' or '\r' or '\t' or '\uFEFF')
            at++;
        return at < text.Length ? text[at] : '\0';
    }

    void Expect(char c)
    {
        if (Next() != c)
            throw Bad($"'{c}'");
        at++;
    }

    void Deeper()
    {
        // Whoever calls this lowers depth again after the closing bracket.
        if (++depth > Deepest)
            throw Bad("fewer levels");
    }

    readonly FormatException Bad(string expected) =>
        new(
            $"JSON: expected {expected} at character {at}{(at < text.Length ? $", found '{text[at..Math.Min(text.Length, at + 20)]}'" : "")}"
        );
}
