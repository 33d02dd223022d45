/*
 * Compares a tree built from the old text with one built from the new and writes what differs to
 * the living tree. Apply does one node: its own members, its box and the settings of its
 * components. Children then pairs the nodes below by name and calls Apply for each pair. Where
 * both texts agree nothing is written, so what the game set there stays.
 */
namespace Engine;

/// <summary>Carries over to a living copy what differs between two texts of a template, and leaves alone what the game has done since.</summary>
sealed class TemplatePatch(TemplateBuilder was, TemplateBuilder now)
{
    internal void Apply(Node old, Node made, Node live)
    {
        if (old.Place != made.Place && made.Box is null)
            live.Place = made.Place;
        if (old.Turn != made.Turn)
            live.Turn = made.Turn;
        if (old.Scale != made.Scale)
            live.Scale = made.Scale;
        if (old.Active != made.Active)
            live.Active = made.Active;
        if (old.Layer != made.Layer)
            live.Layer = made.Layer;
        if (old.Box is { } o && made.Box is { } m && live.Box is { } l)
            Apply(o, m, l);

        // A setting counts as new when its text was not there before: Size=44 changed to Size=48
        // is put, an unchanged Size is not. The values get a builder whose Root is the living
        // node.
        var before = was.SettingsOf(old).Select(Text).ToHashSet();
        var values = new TemplateBuilder(now.Template, live);
        foreach (var (target, s) in now.SettingsOf(made))
            if (!before.Contains(Text((target, s))))
                foreach (var c in live.Components)
                    if (c.GetType() == target.GetType())
                    {
                        values.Put(c, s with { Value = s.Value with { Builder = values } });
                        break;
                    }

        Children(old, made, live);
    }

    static void Apply(Box old, Box made, Box live)
    {
        if (old.AnchorMin != made.AnchorMin)
            live.AnchorMin = made.AnchorMin;
        if (old.AnchorMax != made.AnchorMax)
            live.AnchorMax = made.AnchorMax;
        if (old.Pivot != made.Pivot)
            live.Pivot = made.Pivot;
        if (old.Size != made.Size)
            live.Size = made.Size;
        if (old.Offset != made.Offset)
            live.Offset = made.Offset;
    }

    void Children(Node old, Node made, Node live)
    {
        var gone = old.Children.ToArray().ToList();
        var living = live.Children.ToArray().ToList();
        for (int i = 0; i < made.Children.Length; i++)
        {
            var kid = made.Children[i];
            var known = gone.Find(k => k.Name == kid.Name);
            var copy = living.Find(k => k.Name == kid.Name);
            if (known != null)
                gone.Remove(known);
            if (copy != null)
                living.Remove(copy);
            // A node of both texts that the game has removed stays away; one that only the new
            // text has is copied in. So a new name in the text means another node, and the old one
            // is destroyed below.
            if (known != null && copy != null)
                Apply(known, kid, copy);
            else if (known is null)
            {
                var added = kid.Copy(live);
                added.Name = kid.Name;
                added.Order = i;
            }
        }
        foreach (var k in gone)
            living.Find(l => l.Name == k.Name)?.Destroy();
    }

    static string Text((Component Target, TemplateSetting Setting) s) => $"{s.Target.GetType().Name} {Text(s.Setting)}";

    /// <summary>
    /// The line number is left out, so settings that only moved in the file are equal. Records are
    /// compared with all they hold.
    /// </summary>
    static string Text(TemplateSetting s) =>
        $"{s.Member}={s.Value.Text}{(s.Value.Inner is { } inner ? $"({string.Join(' ', inner.Select(Text))})" : "")}";
}
