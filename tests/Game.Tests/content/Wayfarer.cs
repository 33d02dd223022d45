using System.Text.RegularExpressions;
using Engine;
using Serial;
using Serial.Template.Map;
using Vorn.Data.Master;

namespace Game.Tests;

/// <summary>
/// Whoever goes everywhere: from the map where new games begin through all exits, and into every scene that plays on the way. What lies elsewhere
/// is met by nobody, however often it is written down.
/// </summary>
sealed partial class Wayfarer
{
    [GeneratedRegex("""  "(map_id|script_id)","type":"int","value":"(\d+)"  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Ways();

    [GeneratedRegex("""  "ChangeMap","operands":\{"iValues":\[(\d+)  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Travels();

    [GeneratedRegex("\"(\\w+)\"")]
    private static partial Regex Words();

    readonly ILookup<string, string> scripts,
        things;
    readonly Dictionary<int, string> maps = MasterManager.GetList<Map>().ToDictionary(m => m.Id, m => m.MapName),
        names = MasterManager.GetList<Script>().ToDictionary(s => s.Id, s => s.ScriptName);

    public HashSet<string> Maps { get; } = [];
    public HashSet<string> Scenes { get; } = [];
    public IEnumerable<string> AllMaps => maps.Values;
    public IEnumerable<string> AllScenes => scripts.Select(static s => s.Key);

    /// <summary>What stands on the maps, and what the scenes do, as the game reads it.</summary>
    public IEnumerable<string> Things => Maps.SelectMany(m => things[m]);
    public IEnumerable<string> Deeds => Scenes.SelectMany(s => scripts[s]);

    public Wayfarer()
    {
        var files = Directory.EnumerateFiles(Path.Combine(Assets.Folder, "maps"), "*.json", SearchOption.AllDirectories).ToList();
        files.AddRange(Directory.EnumerateFiles(Path.Combine(Assets.Folder, "story/map_script"), "*.json"));
        var texts = files.Select(static f => (Name: Path.GetFileNameWithoutExtension(f), Text: File.ReadAllText(f))).ToList();
        scripts = texts
            .Where(static t => t.Text.StartsWith("{\"SystemFlag\"", StringComparison.Ordinal))
            .ToLookup(t => t.Name, t => t.Text);
        things = texts.Where(t => MapOf(t.Name) != "").ToLookup(t => MapOf(t.Name), t => t.Text);

        Visit(MasterManager.GetList<InitializeData>().First(static d => d.KeyName == "INT_START_MAP_ID").Value1);
        foreach (string scene in Directory.EnumerateFiles(Path.Combine(Assets.Folder, "story/map_script"), "*.json"))
            Watch(Path.GetFileNameWithoutExtension(scene)); // things, crafts and the game itself ask for them
    }

    /// <summary>"quay_ent_from_dusk" tells what stands on the quay in a part of the story.</summary>
    string MapOf(string file) =>
        maps.Values.FirstOrDefault(m => file == m + "_ent" || file.StartsWith(m + "_ent_", StringComparison.Ordinal)) ?? "";

    void Visit(int id)
    {
        if (!maps.TryGetValue(id, out string? map) || !Maps.Add(map))
            return;
        Watch("sc_map_" + map);
        foreach (var sea in ProviderManager.Instance.Rules<TransportationEvent>().SubmarineTransitionList)
            if (sea.groundMapId == id)
                Visit(sea.seabedMapId);
        foreach (Match way in things[map].SelectMany(t => Ways().Matches(t)))
            if (way.Groups[1].Value == "map_id")
                Visit(int.Parse(way.Groups[2].Value));
            else
                Watch(names.GetValueOrDefault(int.Parse(way.Groups[2].Value), ""));
    }

    void Watch(string scene)
    {
        if (!scripts.Contains(scene) || !Scenes.Add(scene))
            return;
        foreach (Match travel in scripts[scene].SelectMany(t => Travels().Matches(t)))
            Visit(int.Parse(travel.Groups[1].Value));
        foreach (Match word in scripts[scene].SelectMany(t => Words().Matches(t)))
            Watch(word.Groups[1].Value);
        Watch(scene + "_over"); // after a fight for a stake
    }
}
