using System.Text.Json.Nodes;
namespace ContentBuilder.Pictures.Figures;

/// <summary>People as they walk over maps: for each an atlas and its animations, in a group called like them.</summary>
sealed class FigureConverter : IConverter
{
    const int Width = 16, Height = 32;

    static readonly (string Name, View View, bool Right)[] directions = [("Default", View.Front, false), ("WalkB", View.Back, false), ("WalkL", View.Side, false), ("WalkR", View.Side, true)];
    static readonly string[] steps = ["stand", "step_1", "step_2"];

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] parts = [.. sources.Take("figures/people/*.csv"), .. sources.Take("figures/people/*.drawing")];
        if (parts.Length == 0) yield break;
        yield return new("figures", parts, output =>
        {
            var wardrobe = new Wardrobe(parts, output);
            if (output.Problems.Count > 0) return;
            foreach (var person in wardrobe.People) Write(output, person.Name, wardrobe, person, person.Own);
        });
    }

    static void Write(Output output, string group, Wardrobe wardrobe, Person who, Outfit wear)
    {
        var sprites = from d in directions
                      from i in Enumerable.Range(0, steps.Length)
                      let pose = wardrobe.Poses[d.View == View.Side ? "side_" + steps[i] : steps[i]]
                      select ($"{d.Name}_{i:00}", Figure.Draw(wardrobe, who, wear, pose, d.View, Width, Height, d.Right));
        output.WriteAtlas($"{group}/{group.ToUpperInvariant()}", sprites, "0.5 0");
        output.Write($"pictures/{group}/anim_info.json", Walks.ToJsonString());
    }

    /// <summary>One foot a cell: each walk is followed by its other half, and ends on the standing picture.</summary>
    static JsonObject Walks => new()
    {
        ["shader_type"] = 0,
        ["animation"] = new JsonArray([.. from d in directions from foot in new[] { 1, 2 } select new JsonObject
        {
            ["name"] = Half(d.Name, foot), ["play_speed"] = .4, ["play_mode"] = 3, ["is_reverse"] = false, ["next_anim_name"] = Half(d.Name, 3 - foot),
            ["frames"] = new JsonArray(new JsonObject { ["sprite_name"] = $"{d.Name}_{foot:00}" }, new JsonObject { ["sprite_name"] = d.Name + "_00" }),
        }]),
    };
    static string Half(string name, int foot) => foot == 1 ? name : name + "2";
}
