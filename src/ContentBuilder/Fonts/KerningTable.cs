/*
 * Builds the GPOS table of a font from a function that tells how far each pair moves. First
 * letters with equal rows of distances share a class, and so do second letters with equal columns,
 * so the matrix needs one number for each pair of classes.
 */
namespace ContentBuilder.Fonts;

/// <summary>Pairs that stand nearer or farther, by classes of letters that behave alike.</summary>
static class KerningTable
{
    public static BigEndian Write(char[] characters, Func<char, char, int> kern)
    {
        int[][] moved = Array.ConvertAll(characters, a => Array.ConvertAll(characters, b => kern(a, b)));
        var (left, firsts) = Classes(moved);
        var (right, seconds) = Classes([.. characters.Index().Select(c => Array.ConvertAll(moved, row => row[c.Index]))]);
        // The head takes 16 bytes and each number 2: with 2 by 2 classes start is 24, and the
        // first class table follows the 10 bytes of coverage at 34.
        int start = 16 + firsts.Count * seconds.Count * 2;
        var pairs = new BigEndian().U16(2, start, 4, 0, start + 10, start + 10 + left.Length, firsts.Count, seconds.Count); // 4: the first letter's advance changes
        foreach (int a in firsts)
        foreach (int b in seconds)
            pairs.U16(moved[a][b]);
        pairs.U16(2, 1, 1, characters.Length, 0).Add(left.ToArray()).Add(right.ToArray());
        // 10, 30 and 44 are where the lists of scripts, features and lookups begin; a longer list
        // moves those after it.
        return new BigEndian()
            .U32(0x10000)
            .U16(10, 30, 44)
            .U16(1)
            .Add("DFLT"u8)
            .U16(8, 4, 0, 0, 0xffff, 1, 0)
            .U16(1)
            .Add("kern"u8)
            .U16(8, 0, 1, 0)
            .U16(1, 4, 2, 0, 1, 8)
            .Add(pairs.ToArray());
    }

    /// <summary>The class of each letter, and one letter of each class.</summary>
    static (BigEndian Table, List<int> Samples) Classes(int[][] behaviours)
    {
        var known = new Dictionary<string, int>();
        var samples = new List<int>();
        var table = new BigEndian().U16(2, behaviours.Length);
        foreach (var (i, behaviour) in behaviours.Index())
        {
            string key = string.Join(' ', behaviour);
            // Count is read before the key goes in, so classes run from 0 and samples[n] is the
            // first letter of class n.
            if (known.TryAdd(key, known.Count))
                samples.Add(i);
            table.U16(i + 1, i + 1, known[key]);
        }
        return (table, samples);
    }
}
