namespace ContentBuilder.Pictures.Figures;

/// <summary>
/// People: an atlas and its animations for everybody who walks over maps; for the members of the party also their battles in every trade,
/// and their faces.
/// </summary>
sealed class FigureConverter : IConverter
{
    /// <summary>
    /// Figures on maps take the narrow size unless they lie down; battles use the wide one
    /// throughout, except for other shapes, which bring their own size.
    /// </summary>
    static readonly (int Width, int Height) field = (16, 32),
        wide = (32, 32);

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] parts = [.. sources.Take("figures/people/*.csv"), .. sources.Take("figures/people/*.drawing")],
            faces = sources.Take("figures/faces/*.face");
        // Without any parts nothing is planned, even if there are faces, since these take their
        // materials from the parts.
        if (parts.Length == 0)
            yield break;
        yield return new("figures", parts, output =>
        {
            var wardrobe = new Wardrobe(parts, output);
            foreach (var person in wardrobe.People)
                Walk(output, person.Name, wardrobe, m => Draw(wardrobe, person, person.Own, m));
            var somebody = wardrobe.People[0];
            Fight(output, Members.Somebody, wardrobe.Motions, m =>
                Figure.Draw(wardrobe, somebody, somebody.Own, m, wide.Width, wide.Height)
            );
        });

        Source[] own = [.. parts.Where(p => p.Name != "people")]; // whoever else there is concerns no companion
        yield return new("talking faces", [.. own, .. faces], output =>
        {
            var materials = new Wardrobe(own, output).Materials;
            foreach (var face in faces)
                output.Write($"talk/{face.Name}", Portrait.Framed(face, materials));
        });
        // Keeps the problems met while the shared wardrobe is built, as that happens once and
        // belongs to no single piece of work.
        var heard = new Output("");
        var shared = new Lazy<Wardrobe>(() => new(own, heard));
        Work ForMember(string name, Source[] from, Action<Output, Wardrobe> make) => new(name, from, output =>
            {
                // Has to come before the problems are looked at: reading the value is what builds
                // the wardrobe and fills them. With any problem the piece reports it and draws
                // nothing.
                var wardrobe = shared.Value;
                output.Problems.AddRange(heard.Problems);
                if (heard.Problems.Count == 0)
                    make(output, wardrobe);
            });
        for (int i = 1; i <= Members.Count; i++)
        {
            // A copy for the delegates below. They run later and would all see the one loop
            // variable, which stands at 6 once the loop is over; the trade is copied for the same
            // reason.
            int member = i;
            for (int j = 1; j <= Members.Trades; j++)
            {
                int trade = j;
                yield return ForMember($"figures {member} {trade}", own, (output, wardrobe) => WriteTrade(output, wardrobe, member, trade));
            }
            foreach (var shape in OtherShape.All)
                yield return ForMember($"figures {member} {shape.Name}", own, (output, wardrobe) =>
                {
                    // Members count from 1 and companions from 0, so the order of the companions
                    // decides who gets which number in the file names.
                    var who = wardrobe.Companions[member - 1];
                    Walk(output, Members.Field(member, shape), wardrobe, m => shape.Draw(wardrobe, who, m, field.Width, field.Height));
                    Fight(output, Members.Battle(member, shape), wardrobe.Motions.Where(m => !m.IsForScenes), m =>
                        shape.Draw(wardrobe, who, m, shape.BattleSize, shape.BattleSize)
                    );
                });
            yield return ForMember($"face {member}", [.. own, .. faces], (output, wardrobe) => WriteFace(output, wardrobe, member, faces));
        }
    }

    /// <summary>
    /// Member 2 in trade 9 gets the ninth entry of the trades, "13", and so the battle group
    /// bc_qelt_p002_j13. One outfit serves for the walks, the battle and both altered battles.
    /// </summary>
    static void WriteTrade(Output output, Wardrobe wardrobe, int member, int trade)
    {
        var (who, wear) = wardrobe.Dress(wardrobe.Companions[member - 1], trade);
        // Only the first trade has keys for its walks; the animations are written for each trade.
        Walk(output, Members.Field(member, trade), wardrobe, m => Draw(wardrobe, who, wear, m), hasKeys: trade == 1);
        string battle = Members.Battle(member, trade);
        Fight(output, battle, wardrobe.Motions, m => Figure.Draw(wardrobe, who, wear, m, wide.Width, wide.Height));
        // Altered copies of the person in the same clothes, one with white hair, one with other
        // skin and eyes. Their groups carry the ending, and motions for scenes are left out.
        foreach (
            var (ending, changed) in new[]
            {
                ("_o", who with { Hair = wardrobe.Materials["white"] }),
                ("_z", who with { Skin = wardrobe.Materials["drowned"], Eye = wardrobe.Materials["fire"] }),
            }
        )
            Fight(output, battle + ending, wardrobe.Motions.Where(m => !m.IsForScenes), m =>
                Figure.Draw(wardrobe, changed, wear, m, wide.Width, wide.Height)
            );
    }

    static void WriteFace(Output output, Wardrobe wardrobe, int member, Source[] faces)
    {
        var who = wardrobe.Companions[member - 1];
        // Faces are matched to companions by name, so renaming one without the other ends here.
        if (Array.Find(faces, f => f.Name == who.Name) is not { } face)
            throw new ProblemException("content/figures/faces", 0, $"'{who.Name}' has no face");
        // The one word names both the shape whose "face" drawing is laid on top and the material
        // that replaces the skin. A drawing without a place "at" goes to the upper left corner.
        Picture Changed(string shape)
        {
            var features = wardrobe.Shapes[shape].Find("face")!;
            var (x, y) = features.Place("at") ?? default;
            return Portrait.Draw(face, wardrobe.Materials, skin: shape).Draw(features.Picture, x, y);
        }
        // A standing figure of 16 x 32 at 16, 16 fills columns 16 to 31 and rows 16 to 47: in the
        // middle, with its feet on the lower edge.
        var distance = new Picture(Portrait.Size, Portrait.Size).Draw(
            Draw(wardrobe, who, who.Own, wardrobe.Walks[0]),
            16,
            Portrait.Size - field.Height
        );
        (string Name, Picture Face)[] changed = [("Mini_00", distance), ("Toad_00", Changed("frog")), ("Pig_00", Changed("pig"))];
        string group = Members.Face(member);
        // Eight sprites: the face and its three changes, each plain and framed, as in "Toad_00"
        // and "Framed_Toad_00".
        output.WriteAtlas(
            $"{group}/{group.ToUpperInvariant()}",
            [
                ("Default_00", Portrait.Draw(face, wardrobe.Materials)),
                ("Framed_00", Portrait.Framed(face, wardrobe.Materials)),
                .. changed,
                .. changed.Select(c => ("Framed_" + c.Name, Portrait.Framed(face, wardrobe.Materials, c.Face))),
            ],
            hasKeys: true
        );
    }

    static Picture Draw(Wardrobe wardrobe, Person who, Outfit wear, Motion m)
    {
        var (width, height) = m.Pose.Lying ? wide : field;
        return Figure.Draw(wardrobe, who, wear, m, width, height);
    }

    static void Fight(Output output, string group, IEnumerable<Motion> motions, Func<Motion, Picture> draw) =>
        output.WriteAtlas($"{group}/{group.ToUpperInvariant()}", motions.Select(m => (m.Name, draw(m))), "0.5 0", hasKeys: true);

    /// <summary>
    /// Atlas and animations take their names from the same walks, so every animation finds its
    /// sprites in the atlas of its group.
    /// </summary>
    static void Walk(Output output, string group, Wardrobe wardrobe, Func<Motion, Picture> draw, bool hasKeys = true)
    {
        output.WriteAtlas($"{group}/{group.ToUpperInvariant()}", wardrobe.Walks.Select(m => (m.Name, draw(m))), "0.5 0", hasKeys);
        output.WriteAnimations(group, Plays(wardrobe.Walks.Select(m => m.Name)));
    }

    /// <summary>
    /// Sprites of one name are an animation. Walks have three, standing first: they take one foot a cell, each half is followed by the
    /// other, and both end standing.
    /// </summary>
    static IEnumerable<AnimationFile.Play> Plays(IEnumerable<string> sprites)
    {
        // Cuts the number off, so "Default_00" and "Default_01" both fall under "Default". Groups
        // keep the order of the walks, and the standing sprite has to be listed first because
        // First() picks it.
        foreach (var one in sprites.GroupBy(s => s[..^3]))
            if (one.Key == "Default" || one.Key.StartsWith("Walk"))
                foreach (int foot in new[] { 1, 2 })
                    yield return new(
                        Half(one.Key, foot),
                        AnimationFile.WithSteps,
                        [$"{one.Key}_{foot:00}", one.First()],
                        Half(one.Key, 3 - foot)
                    );
            else
                yield return new(one.Key, AnimationFile.Loop, one);

        // "Default" shows Default_01, then Default_00, and leads to "Default2", which shows
        // Default_02, then Default_00, and leads back. 3 - foot swaps 1 and 2.
        static string Half(string name, int foot) => foot == 1 ? name : name + "2";
    }
}
