namespace ContentBuilder.Pictures.Monsters.Effects;

/// <summary>All pictures of effects, in one group: "fx/flame_0" is the first one of a flame. The effects themselves are templates in "effects".</summary>
sealed class EffectConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        var drawings = sources.Take("effects/*.drawing");
        yield return new("effect pictures", drawings, output =>
            output.WriteAtlas(
                "fx/FX",
                Motions.All.SelectMany(m => m.Frames).Concat(new Drawings(drawings).All.Select(d => (d.Name, d.Picture))),
                hasKeys: true
            )
        );
    }
}
