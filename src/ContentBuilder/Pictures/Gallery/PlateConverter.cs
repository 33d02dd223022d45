/*
 * Composes framed story pictures from grounds, monsters and companions, following the lines of
 * .plate files, and also makes a seamless background strip. Plan yields one work for the strip and
 * one for each plate; a plate's work passes its lines in order to Put, so later lines cover
 * earlier ones, then enlarges the picture if it is "near" and mounts it on paper. Put throws a
 * FormatException for words it does not know, and Plan blames it on the line and carries on with
 * the next.
 */
using System.Globalization;
using ContentBuilder.Pictures.Figures;
using ContentBuilder.Pictures.Monsters;
using ContentBuilder.Pictures.Monsters.Grounds;

namespace ContentBuilder.Pictures.Gallery;

/// <summary>
/// Pictures of the story, put together from what the game has. Lines from back to front: "ground bg_harbour 64 34", where it happens, and
/// the upper left corner of the view;
/// "monster ting 110 190" and "member ilse Ready_00 290 182 [turned] [as 7]", with the middle of their feet, a motion of motions.csv, and
/// the number of a trade. "near" first: all of it from half as far.
/// </summary>
sealed class PlateConverter : IConverter
{
    const int Width = 384,
        Height = 216,
        Margin = 7;

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] plates = sources.Take(".plate");
        if (plates.Length == 0 || sources.Take("battle/props.beast") is not [var props])
            yield break;
        // people.csv is left out, which works because the wardrobe reads it only when People is
        // asked for, and plates use only Companions.
        Source[] beasts = sources.Take("monsters/*.beast"),
            people = [.. sources.Take("figures/people/*.csv").Where(p => p.Name != "people"), .. sources.Take("figures/people/*.drawing")];
        // The works never open these; they are named as inputs because the pictures depend on this
        // code as well as on the drawings.
        Source[] painters =
        [
            .. sources.Under("src/ContentBuilder/Pictures/Monsters", "*.cs"),
            .. sources.Under("src/ContentBuilder/Pictures/Figures", "*.cs"),
        ];
        // Both are loaded once, at the first line with words, and shared by all plates. What the
        // wardrobe blames goes to an output of its own and not to the plate's.
        var files = new Lazy<BeastFile[]>(() => [.. beasts.Select(b => new BeastFile(b))]);
        var wardrobe = new Lazy<Wardrobe>(() => new(people, new("")));
        // It goes by and by behind somebody who walks, so its ends meet: a piece of the meadow, and the same again in a mirror.
        yield return new("stage", [props, .. painters], output =>
        {
            var piece = GroundConverter.Paint("bg_meadow", props)!.Part(134, 44, 256, 128);
            // Column 256 repeats 255 and column 511 repeats 0, so both the middle and the ends
            // meet without a jump.
            output.Write("soundplayer/background", new Picture(512, 128).Map((x, y, _) => piece[x < 256 ? x : 511 - x, y]));
        });
        foreach (var plate in plates)
            yield return new(plate.Path, [plate, props, .. beasts, .. people, .. painters], output =>
            {
                string[] lines = plate.Lines;
                // The line must be exactly "near", without spaces or a remark behind it. The view
                // is then 185 by 101 instead of 370 by 202, and each pixel is doubled at the end.
                int scale = lines.Contains("near") ? 2 : 1;
                var picture = new Picture((Width - 2 * Margin) / scale, (Height - 2 * Margin) / scale);
                for (int i = 0; i < lines.Length; i++)
                {
                    string[] words = lines[i].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                    try
                    {
                        if (words.Length > 0)
                            Put(picture, words, props, files.Value, wardrobe.Value);
                    }
                    catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
                    {
                        output.Blame(plate, i + 1, e.Message);
                    }
                }
                output.Write(
                    plate.Place["pictures/".Length..],
                    Mount(new Picture(picture.Width * scale, picture.Height * scale).Map((x, y, _) => picture[x / scale, y / scale]))
                );
            });
    }

    static void Put(Picture picture, string[] words, Source props, BeastFile[] beasts, Wardrobe wardrobe)
    {
        int Number(int word) => int.Parse(words[word], CultureInfo.InvariantCulture);
        switch (words[0])
        {
            case "ground":
                // The numbers name the spot of the ground that lands in the view's upper left
                // corner, hence the minus: 64 34 draws it at -64, -34.
                picture.Draw(
                    GroundConverter.Paint(words[1], props) ?? throw Unknown(words[1], GroundConverter.Names),
                    -Number(2),
                    -Number(3)
                );
                break;
            case "near":
                break;
            case "monster":
                var beast = (
                    Array.Find(beasts, b => b.Names.Contains(words[1])) ?? throw Unknown(words[1], beasts.SelectMany(b => b.Names))
                ).Stand(words[1]);
                Stand(picture, beast.Figure, beast.Shadow.Recolour("k", "_"), Number(2), Number(3));
                break;
            case "member":
                var who = wardrobe.Companions.FirstOrDefault(c => c.Name == words[1])
                    ?? throw Unknown(words[1], wardrobe.Companions.Select(c => c.Name));
                var motion = wardrobe.Motions.FirstOrDefault(m => m.Name == words[2])
                    ?? throw Unknown(words[2], wardrobe.Motions.Select(m => m.Name));
                // Without "as" the trade is 1. In "member ilse Ready_00 290 182 as 7" it stands at
                // 5, so word 6 is read; with nothing behind it, the index error is blamed on the
                // line.
                int trade = Array.IndexOf(words, "as") is > 0 and var at ? Number(at + 1) : 1;
                var (dressed, wear) = wardrobe.Dress(who, trade);
                var figure = Figure.Draw(wardrobe, dressed, wear, motion, 32, 32);
                if (words.Contains("turned"))
                    figure = figure.Map((x, y, _) => figure[figure.Width - 1 - x, y]);
                // An ellipse around 9.5, 2: its middle row is full, the rows beside it have 18
                // pixels and the outer ones 12.
                var shadow = Picture.Paint(20, 5, (x, y) =>
                    Math.Pow((x - 9.5) / 10, 2) + Math.Pow((y - 2) / 2.5, 2) <= 1 ? '_' : Palette.Clear
                );
                Stand(picture, figure, shadow, Number(3), Number(4));
                break;
            default:
                throw new FormatException($"'{words[0]}' is none of ground, monster, member");
        }
    }

    static void Stand(Picture picture, Picture figure, Picture shadow, int x, int y)
    {
        // The figure's last row is y - 1, and the shadow is centred on it: at y 182, a shadow 5
        // high covers rows 179 to 183.
        picture.Draw(shadow, x - shadow.Width / 2, y - shadow.Height / 2 - 1);
        picture.Draw(figure, x - figure.Width / 2, y - figure.Height);
    }

    /// <summary>On a sheet of paper, with a thin line of ink around it.</summary>
    static Picture Mount(Picture picture) =>
        new Picture(Width, Height, 'Q')
            .Fill(Margin - 2, Margin - 2, Width - 2 * Margin + 4, Height - 2 * Margin + 4, 'r')
            .Fill(Margin - 1, Margin - 1, Width - 2 * Margin + 2, Height - 2 * Margin + 2, 'Q')
            .Draw(picture, Margin, Margin);

    /// <summary>
    /// Returned and not thrown, so that it fits behind "?? throw"; its type is one that Plan
    /// catches.
    /// </summary>
    static FormatException Unknown(string word, IEnumerable<string> known) => new($"'{word}' is unknown{Near.Hint(word, known)}");
}
