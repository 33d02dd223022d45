/*
 * Turns the letters at the reader's position into numbers, keys and texts. Number serves the value
 * types that the general Read doesn't treat itself, Key the names in objects, and Text what stands
 * in quotes. They share the position "at" with the rest of the struct and leave it just behind
 * what they took.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Engine;

// Numbers and texts, letter by letter.
ref partial struct JsonReader
{
    void Number<T>(char c, ref T value)
    {
        if (c is not (>= '0' and <= '9' or '-' or 'N' or 'I'))
        {
            Skip();
            return;
        }
        if (typeof(T) == typeof(float))
        {
            value = (T)(object)float.Parse(Digits(), NumberStyles.Float, CultureInfo.InvariantCulture);
            return;
        }
        if (typeof(T) == typeof(double))
        {
            value = (T)(object)double.Parse(Digits(), NumberStyles.Float, CultureInfo.InvariantCulture);
            return;
        }
        long whole = Whole();
        // The size alone chooses the case, as signed, unsigned and enum types of one size take the
        // same bits.
        switch (Unsafe.SizeOf<T>()) // whole numbers and enum members
        {
            case 1:
                Unsafe.As<T, byte>(ref value) = (byte)whole;
                break;
            case 2:
                Unsafe.As<T, short>(ref value) = (short)whole;
                break;
            case 4:
                Unsafe.As<T, int>(ref value) = (int)whole;
                break;
            default:
                Unsafe.As<T, long>(ref value) = whole;
                break;
        }
    }

    long Whole()
    {
        int i = at;
        bool negative = text[i] == '-';
        if (negative)
            i++;
        long n = 0;
        // The quick way for plain digits. It stops after 18 characters, sign included, so n can't
        // overflow a long.
        for (; i < text.Length && (uint)(text[i] - '0') <= 9 && i - at < 18; i++)
            n = n * 10 + (text[i] - '0');
        if (i < text.Length && text[i] is ',' or ']' or '}' && i > at + (negative ? 1 : 0))
        {
            at = i;
            return negative ? -n : n;
        }
        // Longer numbers, fractions, exponents and numbers before a space come here. A large ulong
        // keeps its bits in the long; 2.7 becomes 2 and 1e3 becomes 1000.
        var digits = Digits();
        return long.TryParse(digits, CultureInfo.InvariantCulture, out n) ? n
            : ulong.TryParse(digits, CultureInfo.InvariantCulture, out ulong large) ? (long)large
            : (long)double.Parse(digits, NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    ReadOnlySpan<char> Digits()
    {
        int start = at;
        var token = Token();
        if (!double.TryParse(token, NumberStyles.Float, CultureInfo.InvariantCulture, out _))
        {
            // Back to the start, so that the error shows the whole token.
            at = start;
            throw Bad("a number");
        }
        return token;
    }

    ReadOnlySpan<char> Key()
    {
        if (Next() != '"')
            throw Bad("a key");
        // Without a quote or backslash ahead, end equals at, and Text reports the error. A key
        // without escapes is a slice of the input and costs no new string.
        int end = text[(at + 1)..].IndexOfAny('"', '\\') + at + 1;
        ReadOnlySpan<char> key;
        if (end > at && text[end] == '"')
        {
            key = text[(at + 1)..end];
            at = end + 1;
        }
        else
            key = Text();
        Expect(':');
        return key;
    }

    string Text()
    {
        int start = ++at,
            end = text[start..].IndexOfAny('"', '\\');
        if (end < 0)
            throw Bad("the end of a text");
        at = start + end;
        if (text[at] == '"')
            return text[start..at++].ToString();
        // Long enough for whatever follows, since an escape is never shorter than what it stands
        // for.
        char[] plain = System.Buffers.ArrayPool<char>.Shared.Rent(text.Length - start);
        int n = 0;
        for (int from = start; ; from = at)
        {
            // what lies before the next escape, then the run of backslashes: half of them stay
            int next = text[from..].IndexOfAny('"', '\\');
            if (next < 0)
                throw Bad("the end of a text");
            int run = text[from + next] == '"' ? 0 : text[(from + next)..].IndexOfAnyExcept('\\');
            if (run < 0)
                throw Bad("the end of a text");
            text.Slice(from, next).CopyTo(plain.AsSpan(n));
            n += next;
            at = from + next + run;
            plain.AsSpan(n, run / 2).Fill('\\');
            n += run / 2;
            // An odd run leaves one backslash that belongs to the next letter: three and a quote
            // give a backslash and a quote, and the text goes on. After an even run a quote ends
            // it. The position moves past the letter first, because Code reads its digits from
            // there.
            if (run % 2 == 1)
                plain[n++] = Escaped(text[at++]);
            else if (text[at] == '"')
                break;
        }
        at++;
        string result = new(plain, 0, n);
        System.Buffers.ArrayPool<char>.Shared.Return(plain);
        return result;
    }

    char Escaped(char c) =>
        c switch
        {
            '"' or '/' => c,
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'b' => '\b',
            'f' => '\f',
            'u' => Code(),
            _ => throw Bad("an escape"),
        };

    char Code()
    {
        if (
            at + 4 > text.Length
            || !ushort.TryParse(text.Slice(at, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort code)
        )
            throw Bad("four hexadecimal digits");
        at += 4;
        return (char)code;
    }
}
