/*
 * Turns the sheets and drawings of figures into persons, outfits, poses and motions that hold each
 * other as objects instead of names. The constructor works in a fixed order, because the row
 * readers look names up in what it has already filled: drawings and materials come before outfits
 * and persons, poses before motions. A name that is not found is blamed on its row through
 * Unknown, and the reader goes on with null, a default or the bare name. Dress and Head then serve
 * the code that draws a figure.
 */
using System.Globalization;

namespace ContentBuilder.Pictures.Figures;

/// <summary>Everything that figures are put together from, read from the sheets and drawings of one folder.</summary>
sealed class Wardrobe
{
    readonly Output output;
    readonly Dictionary<string, Material> materials;
    readonly Drawings heads,
        chests;
    /// <summary>
    /// Unread until People is asked for, so a caller that never asks may leave people.csv out of
    /// the sources, as PlateConverter does.
    /// </summary>
    readonly Lazy<IReadOnlyList<Person>> people;

    public IReadOnlyDictionary<string, Material> Materials => materials;

    /// <summary>How everybody looks as something else, by the name of the shape.</summary>
    public IReadOnlyDictionary<string, Drawings> Shapes { get; }
    public Drawings Keepsakes { get; }
    public Dictionary<string, Pose> Poses { get; }
    public IReadOnlyList<Person> Companions { get; }

    /// <summary>Everybody else; read when first asked for.</summary>
    public IReadOnlyList<Person> People => people.Value;

    /// <summary>By the number of the trade.</summary>
    public Dictionary<int, Outfit> Trades { get; }
    public IReadOnlyList<Motion> Walks { get; }
    public IReadOnlyList<Motion> Motions { get; }

    public Wardrobe(IReadOnlyList<Source> sources, Output output)
    {
        this.output = output;
        // The slash makes the whole file name count and not just its end. First throws if the file
        // is not among the sources.
        Source Find(string name) => sources.First(s => s.Path.EndsWith("/" + name, StringComparison.Ordinal));
        Sheet Sheet(string name) => new(Find(name), ',', output);
        heads = new(Find("heads.drawing"));
        Shapes = OtherShape.All.ToDictionary(s => s.Name, s => new Drawings(Find(s.Name + ".drawing")));
        Keepsakes = new(Find("keepsakes.drawing"));
        chests = new(Find("chests.drawing"));
        materials = ReadMaterials(Find("materials.csv"), output);
        // ToDictionary throws on a second pose of the same name, and likewise below on a trade
        // number that occurs twice.
        Poses = Sheet("poses.csv").Rows.Select(Pose.Read).ToDictionary(p => p.Name);
        Walks = [.. Sheet("walks.csv").Rows.Select(ReadMotion)];
        Motions = [.. Sheet("motions.csv").Rows.Select(ReadMotion)];
        Trades = Sheet("trades.csv").Rows.ToDictionary(r => int.Parse(r["job"], CultureInfo.InvariantCulture), ReadOutfit);
        Companions = [.. Sheet("companions.csv").Rows.Select(ReadPerson)];
        people = new(() => [.. Sheet("people.csv").Rows.Select(ReadPerson)]);
    }

    /// <summary>The clothes of a trade lie ready for everybody: the scarf, the band of the hat and the cape have the colour of whoever wears them. Who has a cape at home keeps it.</summary>
    public (Person Who, Outfit Wear) Dress(Person who, int trade) =>
        !Trades.TryGetValue(trade, out var clothes) ? (who, who.Own)
        : who.Mark is not { } mark ? (who, clothes)
        : (
            who with
            {
                Scarf = mark,
                HasLongScarf = true,
            },
            clothes with
            {
                HatTrim = mark,
                Cape = who.Own.Cape ?? (clothes.Cape is null ? null : mark),
            }
        );

    /// <summary>
    /// Static, so that ThingConverter can read the colours without loading a whole wardrobe. Two
    /// rows with the same name throw.
    /// </summary>
    public static Dictionary<string, Material> ReadMaterials(Source source, Output output) =>
        new Sheet(source, ',', output).Rows.ToDictionary(r => r["name"], r => new Material(r["tones"]));

    /// <summary>A part of a head from one side, if it can be seen from there.</summary>
    public Drawings.Drawing? Head(string name, View view) => heads.Find($"{name}.{view.ToString().ToLowerInvariant()}");

    Motion ReadMotion(Sheet.Row row)
    {
        // The first word is the side and must be a View in any case of letters; "right" and
        // "scene" may follow in either order, but only in small letters.
        string[] view = row["view"].Split(' ');
        return new(
            row["name"],
            Poses.GetValueOrDefault(row["pose"]) ?? Unknown<Pose>(row, "pose", row["pose"], Poses.Keys)!,
            Choice<View>(row, "view", view[0]),
            view.Contains("right"),
            view.Contains("scene")
        );
    }

    Person ReadPerson(Sheet.Row row)
    {
        // "red" gives the material red and true for the flag after it; any second word makes that
        // flag false. An empty cell splits into one empty word, hence no scarf, but the flag is
        // true.
        string[] scarf = row["scarf"].Split(' ');
        return new(
            row["name"],
            Tone(row, "skin")!,
            Tone(row, "hair")!,
            Part(row, "style"),
            Part(row, "beard"),
            Tone(row, "eye"),
            Number(row, "girth"),
            Number(row, "height"),
            scarf[0] == "" ? null : Find(row, "scarf", scarf[0]),
            scarf.Length == 1,
            row["mark"] == "" ? null : Find(row, "mark", row["mark"]),
            ReadOutfit(row)
        );
    }

    Outfit ReadOutfit(Sheet.Row row) =>
        new(
            Choice<Cut>(row, "cut", row["cut"]),
            Tone(row, "body")!,
            Tone(row, "sleeve"),
            Tone(row, "legs"),
            Tone(row, "boots")!,
            Tone(row, "trim")!,
            Tone(row, "cuff"),
            Tone(row, "cape"),
            Part(row, "hat"),
            Tone(row, "hat_tone"),
            Tone(row, "hat_trim"),
            row["chest"] == ""
                ? null
                : chests.Find(row["chest"])?.Picture ?? Unknown<Picture>(row, "chest", row["chest"], chests.All.Select(d => d.Name))
        );

    /// <summary>
    /// An empty cell is 0 without complaint. Other text that does not parse, such as "12x" or a
    /// number too large for an int, is blamed and counts as 0 too.
    /// </summary>
    int Number(Sheet.Row row, string column)
    {
        if (!int.TryParse(row[column], CultureInfo.InvariantCulture, out int number) && row[column] != "")
            output.Blame(row.Sheet.Source, row.Line, $"{column} '{row[column]}' is no number");
        return number;
    }

    T Choice<T>(Sheet.Row row, string column, string name)
        where T : struct, Enum
    {
        // After a failed parse the choice is the enum's zero value. Unknown is called only for its
        // report here; string merely satisfies its class constraint.
        if (!Enum.TryParse(name, ignoreCase: true, out T choice))
            Unknown<string>(row, column, name, Enum.GetNames<T>());
        return choice;
    }

    /// <summary>
    /// An empty cell means no material and is not blamed; only a name that is filled in and missing
    /// from the materials is.
    /// </summary>
    Material? Tone(Sheet.Row row, string column) => row[column] == "" ? null : Find(row, column, row[column]);

    Material? Find(Sheet.Row row, string column, string name) =>
        materials.GetValueOrDefault(name) ?? Unknown<Material>(row, column, name, materials.Keys);

    string Part(Sheet.Row row, string column)
    {
        string name = row[column];
        // A part counts as known if it has a drawing from the front; other sides may be missing,
        // and Head then returns null. The hint lists the names without their last six letters,
        // ".front".
        if (name != "" && heads.Find(name + ".front") is null)
            Unknown<Picture>(row, column, name, heads.All.Where(d => d.Name.EndsWith(".front")).Select(d => d.Name[..^6]));
        return name;
    }

    T? Unknown<T>(Sheet.Row row, string column, string name, IEnumerable<string> known)
        where T : class
    {
        output.Blame(row.Sheet.Source, row.Line, $"{column} '{name}' is unknown{Near.Hint(name, known)}");
        return null;
    }
}
