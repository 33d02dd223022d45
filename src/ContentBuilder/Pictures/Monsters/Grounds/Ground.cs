namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>
/// A place to fight. The middle 384 x 216 is always seen. Fighters stand between y 140 and 215, where only two neighbouring tones lie;
/// what has a shape of its own keeps to the sides and above y 135.
/// </summary>
abstract class Ground(BeastFile props)
{
    protected const int Width = 512, Height = 256;

    protected Scene Scene { get; } = new(Width, Height);

    /// <summary>A small thing of "battle/props.beast".</summary>
    protected Picture Prop(string name) => props.Draw(name);
    protected void Put(string prop, int x, int y, bool isTurned = false)
    {
        var picture = Prop(prop);
        Scene.Picture.Draw(isTurned ? picture.Map((i, j, _) => picture[picture.Width - 1 - i, j]) : picture, x, y);
    }

    public abstract Picture Paint();
}
