namespace ContentBuilder.Pictures.Title;

/// <summary>The picture behind the title: the land, and as pictures of their own what moves on it. It is wide enough for the widest windows.</summary>
sealed class TitleConverter : IConverter
{
    const int Width = 640,
        Height = 270,
        Left = (Width - 480) / 2,
        Horizon = 134,
        LampX = Left + 374,
        LampY = 61,
        Turns = 24,
        Glints = 4;

    public IEnumerable<Work> Plan(Sources sources)
    {
        if (sources.Take("pictures/title/logo.pen") is not [var logo])
            yield break;
        yield return new(logo.Path, [logo], output =>
        {
            var name = new Logo(new Pen(logo)).Draw();
            foreach (string language in new[] { "", "_EN", "_ZH-CH" })
                output.Write($"common_title/TitleLogoImage{language}", name);
            output.Write("end_roll/logo", name);
            Demo.Write(output, new(new(logo)));
        });
        if (sources.Take("pictures/interface/small.letters").FirstOrDefault() is { } letters)
            yield return new("title name", [letters], output =>
            {
                var small = new Letters(letters);
                output.Write("title/fading_name", Name(small, "SALTMOUTH BAY", fades: true), "0 0");
                output.Write("title/name_low", Name(small, "SALTMOUTH BAY"), "0 0");
                output.Write("title/name_high", Name(small, "EVENMOUTH BAY"), "0 0");
            });
        yield return new("title land", [], output =>
        {
            var land = new Land(Width, Height, Horizon);
            var still = Draw(land, null, -1);
            output.Write("title/land", still);
            for (int i = 0; i < Glints; i++)
                output.Write($"title/glint_{i}", Draw(land, null, i).Beyond(still));
            for (int i = 0; i < Turns; i++)
                output.Write($"title/beam_{i:00}", Draw(land, i / 2.0 / Turns, -1).Beyond(still));
        });
    }

    /// <summary>A name on the chart. The sea may be taking it, letter by letter.</summary>
    static Picture Name(Letters letters, string name, bool fades = false)
    {
        var picture = new Picture(name.Length * 9, 5);
        for (int i = 0; i < name.Length; i++)
            if (name[i] != ' ')
                picture.Draw(
                    letters.Set(
                        name[i..(i + 1)],
                        !fades || i < 5 ? 's'
                            : i < 8 ? 't'
                            : i < 11 ? 'u'
                            : 'e'
                    ),
                    i * 9,
                    0
                );
        return picture;
    }

    static Picture Draw(Land land, double? turn, int glint)
    {
        var picture = new Picture(Width, Height);
        Sky.Draw(picture, Left, Horizon);
        if (turn is { } lit)
            Sky.Shine(picture, LampX, LampY, Horizon, lit);
        land.Draw(picture, glint);
        Lighthouse.Draw(picture, LampX, 155);
        land.Overgrow(picture, Left + 350, Left + 424);
        return picture;
    }
}
