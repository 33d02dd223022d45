/*
 * Turns the objects of a map into the JSON that the game reads, guided by objects.txt. The static
 * constructor fills three tables from it once: kinds, words and the types of properties. Walks and
 * WaysBack derive further objects, such as routes and teleports, which are linked to the first
 * ones by their ids. Write gathers the properties of one object and adds its place and size in
 * pixels, while Read checks or translates single values. Mistakes in a map are reported through
 * output.Blame with their line, and the work goes on.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using ContentBuilder.Scripts;

namespace ContentBuilder.Maps;

/// <summary>How things on a map are told to the game: kinds and properties of objects.txt.</summary>
static class ObjectKinds
{
    /// <summary>
    /// Usual keeps its pairs as they are written; Write translates them only when an object of this
    /// kind comes along.
    /// </summary>
    sealed record Kind(int Number, bool IsArea, (string Name, string Value)[] Usual);

    /// <summary>
    /// Property is what the word becomes in the game, Values are its named values, and Table is
    /// where other names are looked up, or "" for nowhere.
    /// </summary>
    sealed record Word(string Property, string Table, Dictionary<string, string> Values);

    static readonly Dictionary<string, Kind> kinds = [];
    static readonly Dictionary<string, Word> words = [];
    static readonly Dictionary<string, string> types = [];

    /// <summary>
    /// The lines may stand in any order, because they refer to each other only by name and nothing
    /// is looked up before Write. A line that fits none of the forms is passed over without a word,
    /// and a later line for the same name replaces the earlier one.
    /// </summary>
    static ObjectKinds()
    {
        foreach (string[] w in Embedded.Lines("objects.txt").Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            if (w is ["kind", var kind, var number, .. var rest])
                kinds[kind] = new(
                    int.Parse(number),
                    rest.Contains("area"),
                    [.. rest.Select(r => r.Split('=')).Where(r => r.Length == 2).Select(r => (r[0], r[1]))]
                );
            else if (w is ["word", var word, var means])
            {
                // "speed->pace:slow=1|fast=2" gives the property speed, the table pace and the
                // values slow=1 and fast=2. "speed" alone gives no table and no values.
                string[] values = means.Split(':'),
                    target = values[0].Split("->");
                words[word] = new(
                    target[0],
                    target.ElementAtOrDefault(1) ?? "",
                    values.Length == 1 ? [] : values[1].Split('|').Select(v => v.Split('=')).ToDictionary(v => v[0], v => v[1])
                );
            }
            else if (w is ["int" or "bool" or "float" or "string", ..])
                foreach (string name in w[1..])
                    types[name] = w[0];
    }

    /// <summary>The master row that tells what a talk with it does.</summary>
    static string ActionOf(MapObject o) =>
        o.Kind switch
        {
            "event" or "chance" => "RunScript",
            "exit" => "GoToMap",
            "floor" => "LayerChange",
            "save" => "OnSavePoint",
            "door" => "OpenTrigger",
            "chest" => "OpenTresureBox",
            "shop" => "Shop",
            "person" or "look" or "thing" or "moving" or "vehicle" when o.Words.ContainsKey("script") || o.Later.Count > 0 => "RunScript",
            "person" or "look" or "thing" or "moving" when o.Words.ContainsKey("says") || o.Words.ContainsKey("message_key") => "Talk",
            _ => "",
        };

    /// <summary>"roams=5x3": whoever it is walks about where he stands.</summary>
    const string Roams = "roams";

    /// <summary>"rounds=5,0|5,3|0,3": he walks from his place over these cells, counted from it, and back to it, again and again.</summary>
    const string Rounds = "rounds";

    /// <summary>The ground on which people roam, each around his place, and the ways of those who make their rounds.</summary>
    public static IEnumerable<MapObject> Walks(MapFile map)
    {
        // A route or walk carries the id of its walker as object_id, and Write gives the walker
        // the same number as link_object_id. Rounds win over roams. The ground is laid around the
        // walker: 5x3 at cell 10,10 begins at 8,9, since the halves are rounded down.
        int id = 1000;
        foreach (var o in map.Objects)
            if (o.Words.TryGetValue(Rounds, out string? way))
                yield return new(
                    o.Line,
                    o.Floor,
                    o.X,
                    o.Y,
                    "route",
                    "",
                    id++,
                    new Dictionary<string, string> { ["object_id"] = $"{o.Id}", [Rounds] = way }
                );
            else if (
                o.Words.GetValueOrDefault(Roams)?.Split('x') is [var width, var height]
                && int.TryParse(width, out int w)
                && int.TryParse(height, out int h)
            )
                yield return new(
                    o.Line,
                    o.Floor,
                    o.X - w / 2,
                    o.Y - h / 2,
                    "walk",
                    "",
                    id++,
                    new Dictionary<string, string> { ["object_id"] = $"{o.Id}", ["size"] = $"{w}x{h}" }
                );
    }

    /// <summary>"back=6": whoever left there is led back to this entry, and not to the nearest one.</summary>
    const string Back = "back";

    /// <summary>
    /// As an iterator it reports a missing entry only when the caller runs through the result.
    /// </summary>
    public static IEnumerable<MapObject> WaysBack(MapFile map, Output output)
    {
        int id = 7000;
        foreach (var way in map.Objects)
            if (way.Words.GetValueOrDefault(Back) is not { } back)
                continue;
            else if (map.Objects.Find(o => o.Kind == "entry" && o.Name == back) is { } entry)
                yield return new(
                    way.Line,
                    way.Floor,
                    way.X,
                    way.Y,
                    "teleport",
                    "",
                    id++,
                    new Dictionary<string, string> { ["goto_entity_id"] = $"{way.Id}", ["pointin_entity_id"] = $"{entry.Id}" }
                );
            else
                output.Blame(map.Source, way.Line, $"back {back}: there is no such entry");
    }

    /// <summary>
    /// Properties are set from the general to the particular: usual values, then action and talk,
    /// then the words of the object itself. A later one replaces an earlier one of the same name,
    /// so a word on the map has the last say.
    /// </summary>
    public static JsonNode? Write(MapObject o, Source source, Names names, Output output)
    {
        if (!kinds.TryGetValue(o.Kind, out var kind))
        {
            output.Blame(source, o.Line, $"there is no '{o.Kind}'{Near.Hint(o.Kind, kinds.Keys)}");
            return null;
        }
        var properties = new Dictionary<string, string> { ["object_type"] = $"{kind.Number}", ["entity_id"] = $"{o.Id}" };
        foreach (var (name, value) in kind.Usual)
            if (words.TryGetValue(name, out var usual))
                properties[usual.Property] = Read(usual, types[usual.Property], value, name, o, source, names, output);
            else
                properties[name] = value;
        if (kind.Number == 0)
            properties["object_id"] = o.Name;
        // No action_id is written if the object has no action or the table has no such row.
        if (ActionOf(o) is { Length: > 0 } action && names.Row("action", action) is { } row)
            properties["action_id"] = $"{row}";
        if (o.Later.Count > 0 && !o.Words.ContainsKey("script"))
            properties["script_id"] = $"{names.Row("script", MapScripts.TalkOf(source, o))}";
        int width = 1,
            height = 1;
        JsonArray? corners = null;
        foreach (var (word, value) in o.Words)
        {
            // These words serve other steps and are no properties. A sign on a door or a shop only
            // asks MapSigns for an icon; on that icon itself it counts.
            if (word is MapFile.As or MapFile.On or MapFile.From or MapFile.Until or Back || word == MapSigns.Sign && o.Kind != "icon")
                continue;
            if (word == Roams)
            {
                (properties["move_type"], properties["link_object_id"]) = ("2", $"{o.Id}");
                continue;
            }
            if (word == Rounds)
            {
                // The walker only gets its way of moving. The cells are read on the route that
                // Walks made from it, so a bad list is reported there.
                if (o.Kind != "route")
                    (properties["move_type"], properties["link_object_id"]) = ("3", $"{o.Id}");
                else if ((corners = CornersOf(value)) is null)
                    output.Blame(source, o.Line, $"rounds={value}: write cells as x,y with | between them");
                continue;
            }
            if (word == "size" && value.Split('x') is [var w, var h] && int.TryParse(w, out width) && int.TryParse(h, out height))
                continue;
            // A word that objects.txt does not translate may still be the plain name of a
            // property, if it has a type.
            var known = words.GetValueOrDefault(word) ?? new(word, "", []);
            if (!types.TryGetValue(known.Property, out string? type))
            {
                output.Blame(source, o.Line, $"'{o.Kind}' knows no '{word}'{Near.Hint(word, words.Keys.Concat(types.Keys))}");
                continue;
            }
            properties[known.Property] =
                word == "says" ? MapFile.KeyOf(source, o) : Read(known, type, value, word, o, source, names, output);
        }
        // A cell has 16 pixels. An area is placed by its upper edge and other things by their
        // foot, one cell lower: at Y 3 that is 48 or 64. Each property set above needs a type in
        // objects.txt, even object_type and entity_id, or the lookup in types throws.
        var written = new JsonObject
        {
            ["id"] = o.Id,
            ["name"] = o.Name,
            ["x"] = 16 * o.X + Aside("offset_x"),
            ["y"] = 16 * (kind.IsArea ? o.Y : o.Y + 1) - Aside("offset_y"),
            ["width"] = 16 * width,
            ["height"] = 16 * height,
            ["properties"] = new JsonArray([
                .. properties.Select(p => new JsonObject
                {
                    ["name"] = p.Key,
                    ["type"] = types[p.Key],
                    ["value"] = p.Value,
                }),
            ]),
        };
        if (corners != null)
            written["polygon"] = corners;
        return written;

        // In pixels. An area of the kind "offset" stays where it is: it moves those who step on it.
        int Aside(string word) => o.Kind != "offset" && int.TryParse(o.Words.GetValueOrDefault(word), out int pixels) ? pixels : 0;
    }

    /// <summary>In pixels, beginning where he stands; null for what is no list of cells.</summary>
    static JsonArray? CornersOf(string way)
    {
        // "5,0|5,3" becomes the corners 0,0 then 80,0 then 80,48. A single bad cell makes the
        // whole list null.
        var corners = new JsonArray(new JsonObject { ["x"] = 0, ["y"] = 0 });
        foreach (string cell in way.Split('|'))
            if (cell.Split(',') is [var x, var y] && int.TryParse(x, out int right) && int.TryParse(y, out int down))
                corners.Add(new JsonObject { ["x"] = 16 * right, ["y"] = 16 * down });
            else
                return null;
        return corners;
    }

    static string Read(Word known, string type, string value, string word, MapObject o, Source source, Names names, Output output)
    {
        // Named values come first, so a name listed for the word wins even where the value would
        // fit the type as it stands.
        if (known.Values.TryGetValue(value, out string? number))
            return number;
        bool fits = type switch
        {
            "int" => int.TryParse(value, CultureInfo.InvariantCulture, out _),
            "float" => float.TryParse(value, CultureInfo.InvariantCulture, out _),
            "bool" => value is "true" or "false",
            _ => true,
        };
        // A number that the table objects to is reported but still written.
        if (fits && type == "int" && names.Wrong(known.Table, int.Parse(value, CultureInfo.InvariantCulture)) is { } why)
            output.Blame(source, o.Line, $"{word} {value}: {why}");
        if (fits)
            return value;
        // Only values that do not fit their type get here, such as a name where an int belongs;
        // the name is then replaced by the number of its row. A property of type string takes any
        // value, so it never reaches the table.
        if (known.Table != "" && names.Row(known.Table, value) is { } row)
            return $"{row}";
        output.Blame(
            source,
            o.Line,
            $"{word} '{value}' is unknown{Near.Hint(value, known.Values.Keys.Concat(known.Table == "" ? [] : names.Rows(known.Table)))}"
        );
        // The mistake is already reported; a plain 0 lets the rest of the object be written.
        return "0";
    }
}
