namespace ContentBuilder.Pictures.Monsters.Grounds;

/// <summary>
/// A place to fight. It is painted on a sheet that is taller than the picture, so that clouds and tree tops may run out of it: row 36 is
/// the picture's first, and 56 to 271 are seen.
/// Fighters stand from row 126 down, where only two neighbouring tones lie; what has a shape of its own keeps to the sides and above that.
/// </summary>
abstract class Ground(BeastFile props)
{
    protected const int Width = 512,
        Height = 292;
    const int pictureHeight = 256;

    protected Scene Scene { get; } = new(Width, Height);
    public Picture Picture
    {
        get
        {
            Paint();
            return Scene.Picture.Part(0, Height - pictureHeight, Width, pictureHeight);
        }
    }

    /// <summary>A small thing of "battle/props.beast".</summary>
    protected Picture Prop(string name) => props.Draw(name);

    protected void Put(string prop, int x, int y, bool isTurned = false)
    {
        var picture = Prop(prop);
        Scene.Picture.Draw(isTurned ? picture.Map((i, j, _) => picture[picture.Width - 1 - i, j]) : picture, x, y);
    }

    protected abstract void Paint();

    /// <summary>A floor of wood, from this row down. Planks run to a point far behind it; some are a tone lighter, and none ends where the next one does.</summary>
    protected void Planks(int floor)
    {
        const int vanish = 40;
        for (int y = floor; y < Height; y++)
        for (int x = 0; x < Width; x++)
        {
            double across = (x - Width / 2) / (double)(y - vanish) * 5.2 + 60;
            int plank = (int)across;
            int end = (int)((Math.Log(y - vanish) + Chance.Of(plank, 0, 7)) * 2.2);
            bool isJoint = (int)((x - 1 - Width / 2) / (double)(y - vanish) * 5.2 + 60) != plank;
            Scene.Picture[x, y] = Ramp.Tone(
                isJoint ? "earth1"
                : Chance.Of(plank, end, 9) < .25 ? "skin2"
                : "earth2"
            );
        }
        Scene.Strokes(floor + 2, Height, .05, 12, "earth1", 26);
    }
}
