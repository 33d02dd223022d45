namespace ContentBuilder.Maps;

/// <summary>
/// Signs on the large map of a place: one for each way out, however many cells it is wide, and one for every store, which the map tells of with
/// "sign=inn". What the story takes away again has none.
/// </summary>
static class MapSigns
{
    public const string Sign = "sign";

    public static IEnumerable<MapObject> Of(MapFile map)
    {
        int id = 5000;
        foreach (
            var group in map
                .Objects.Where(o => !o.Words.ContainsKey(MapFile.Until) && (o.Kind == "exit" || o.Words.ContainsKey(Sign)))
                .GroupBy(o => o.Kind == "exit" ? $"{o.Words.GetValueOrDefault("to")} {o.Words.GetValueOrDefault("point")}" : $"{o.Id}")
        )
        {
            var middle = group.ElementAt(group.Count() / 2);
            string sign = middle.Words.GetValueOrDefault(Sign) ?? "gate";
            yield return new(
                middle.Line,
                middle.Floor,
                middle.X,
                middle.Y,
                "icon",
                "",
                id++,
                new Dictionary<string, string> { [Sign] = sign }
            );
        }
    }
}
