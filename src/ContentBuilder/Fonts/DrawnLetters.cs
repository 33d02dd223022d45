/*
 * Reads a text file of drawn letters line by line and gives back the letters with a function for
 * the space between them. The names and rows of a block gather in fields until a blank line, the
 * next heading or the end of the text turns them into letters. Lines that compose letters or move
 * pairs look up what was read before them, so the order of lines matters. The spacing function
 * goes on using these tables after the reading is done.
 */
namespace ContentBuilder.Fonts;

/// <summary>
/// Letters that are drawn in a text file, with marks over them and pairs that stand nearer or farther. How it is written tells
/// content/font/README.md.
/// </summary>
sealed class DrawnLetters
{
    readonly SortedDictionary<char, DotLetter> letters = [];
    readonly Dictionary<char, char> bases = []; // whose pairs a letter shares
    readonly Dictionary<(char, char), int> pairs = [];
    bool isEven;

    string[] names = [];
    readonly List<string[]> rows = [];
    int line = -1; // before which row the line runs that letters stand on

    public static DotFont Read(Source source)
    {
        var drawn = new DrawnLetters();
        // The added empty line closes a block that runs to the end of the text.
        foreach (var (i, text) in source.Lines.Append("").Index())
            try
            {
                drawn.Read(text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                throw new ProblemException(source.Path, i + 1, e.Message);
            }
        if (drawn.letters.TryGetValue(' ', out var space))
            drawn.letters['\u00A0'] = space;
        return new(source.Name, drawn.letters, drawn.Kern);
    }

    void Read(string[] words)
    {
        switch (words)
        {
            case []:
                Finish();
                break;
            case ["//", ..]:
                break;
            case ["=", ..]:
                Finish();
                names = words[1..];
                break;
            // Only finished blocks are in letters, so a blank line or a new heading must come
            // between the drawing of a mark and its use. Without a number moved stays 0.
            case ["+", var mark, .. var more]:
                bool isMoved = int.TryParse(more[0], out int moved);
                foreach (string pair in isMoved ? more[1..] : more)
                    Compose(pair, letters[mark[0]], moved);
                break;
            case ["<>", "even"]:
                isEven = true;
                break;
            // Bases are looked up now, so a composed letter named here shares the pair with its
            // base only if it was composed further up.
            case ["<>", var dots, var left, var right]:
                foreach (char a in left)
                foreach (char b in right)
                    pairs[(BaseOf(a), BaseOf(b))] = int.Parse(dots);
                break;
            case [['~', ..]]:
                line = rows.Count;
                break;
            default:
                if (words.Length != names.Length)
                    throw new FormatException($"{names.Length} letters, but {words.Length} pieces");
                // If no piece is odd, FirstOrDefault gives a tuple whose Item is null, and the
                // pattern does not match.
                if (
                    rows.Count > 0
                    && words.Index().FirstOrDefault(w => w.Item.Length != rows[0][w.Index].Length) is { Item: { } odd } wrong
                )
                    throw new FormatException($"'{odd}' of {names[wrong.Index]} is not as long as the row above");
                rows.Add(words);
                break;
        }
    }

    void Finish()
    {
        for (int i = 0; i < names.Length && rows.Count > 0; i++)
        {
            // Without a "~" all rows stand above the line; with one after 7 of 9 rows, top is 7
            // and two rows hang below.
            var letter = DotLetter.Of([.. rows.Select(r => r[i])], line < 0 ? rows.Count : line);
            string same = names[i] == "space" ? " " : names[i];
            foreach (char c in same)
                (letters[c], bases[c]) = (letter, same[0]);
        }
        (names, line) = ([], -1);
        rows.Clear();
    }

    void Compose(string pair, DotLetter mark, int moved)
    {
        letters[pair[0]] = letters[pair[1]].With(mark, moved);
        // Takes the base of the base, so a letter with two marks composed in two steps still
        // shares the pairs of the plain one.
        bases[pair[0]] = BaseOf(pair[1]);
    }

    char BaseOf(char letter) => bases.GetValueOrDefault(letter, letter);

    /// <summary>
    /// A written pair wins, even if it says 0. Even spacing measures the letters themselves with
    /// their marks, not their bases.
    /// </summary>
    int Kern(char a, char b) =>
        pairs.TryGetValue((BaseOf(a), BaseOf(b)), out int known) ? known
        : isEven ? EvenSpacing.Kern(letters[a], letters[b])
        : 0;
}
