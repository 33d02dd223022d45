/*
 * Builds a user interface of two pages, and a world behind it, from template files and small
 * pictures drawn in letters. The constructor first fills Assets with the sprites and the font,
 * then looks the templates up, copies the gallery and wires its buttons; OpenWorld adds the
 * harbour and a camera. Clicks and Sound keep what was pressed and played, so that a test can look
 * at them. Show opens a Host before it creates the gallery, and runs it last.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>
/// All that the engine shows and plays on two pages, made from the template files beside this one. To play with it: dotnet run --project
/// tests/Engine.Tests gallery
/// </summary>
sealed partial class Gallery
{
    const int Songs = 30;
    /// <summary>
    /// The lowest byte comes first in the pixels on a little-endian machine: 0xff4088c8 gives c8 88
    /// 40 ff. Draw throws on a letter that has no entry here.
    /// </summary>
    static readonly Dictionary<char, uint> palette = new()
    {
        ['.'] = 0,
        ['k'] = 0xff17101a,
        ['g'] = 0xff4088c8,
        ['y'] = 0xff78d8f8,
        ['n'] = 0xff5f3227,
        ['b'] = 0xff9c5a3c,
        ['w'] = 0xfff0f0f0,
        ['d'] = 0xff402010,
    };

    readonly TemplateLibrary library = new(name => File.ReadAllText(Path.Combine(Folder(), name + ".tree")));
    public partial Node Root { get; private set; }
    public List<string> Clicks { get; } = [];

    /// <summary>What was played last.</summary>
    public Sound Sound { get; private set; }

    public Gallery()
    {
        library.AddStyles(File.ReadAllText(Path.Combine(Folder(), "gallery.style")));
        Draw("frame", 3, "kkkkkkkk kggggggg kgyyyyyy kgynnnnn kgynnnnn kgynnnnn kgynnnnn kgynnnnn", true);
        Draw("key", 3, "kkkkkkkk kbbbbbbb kbbbbbbb kbbnnnnn kbbnnnnn kbbnnnnn kbbnnnnn kbbnnnnn", true);
        Draw("track", 1, "kkkk kddd kddd kddd", true);
        Draw("knob", 1, "kkkk kyyy kygg kygg", true);
        Draw("mark", 0, "......yy .....yyk ....yyk. yy.yyk.. yyyyk... .yyk.... ..k..... ........", false);
        Draw("arrow", 0, "kk...... kyk..... kyyk.... kyyyk... kyyyk... kyyk.... kyk..... kk......", false);
        Draw("plain", 0, "w", false);
        Draw(
            "boat",
            0,
            "......k....... ......kww..... ......kwwww... ......kwwwww.. ......kwww.... ......k....... kkkkkkkkkkkkkk kggggggggggggk .kggggggggggk. ..kkkkkkkkkk..",
            false
        );
        Draw("beacon", 0, "kyyyyyyk kggggggk .kggggk. ..kggk.. ..kggk.. ..kggk.. ..kggk.. .kkkkkk.", false);
        Draw("keeper", 0, "..nnnn.. .nnnnnn. ..yyyk.. ..yyyy.. .bbbbbb. .bbbbbby .bbbbbb. ..bbbb.. ..kkkk.. ..k..k..", false);
        Draw("moon", 0, "..wwww.. .wwww... wwww.... www..... www..... wwww.... .wwww.w. ..wwww..", false);
        Assets.Put("unifont", TestFonts.Unifont);
        // A template that reports a problem stops the construction here, in the window as well as
        // in a test.
        foreach (string file in (string[])["scroll_list", "song", "gallery", "harbour"])
            Assert.Empty(library.Find(file)!.Problems);

        Root = library.Find("gallery")!.Copy();
        var content = Root.Find("page/list/songs/Viewport/Content")!;
        for (int i = 0; i < Songs; i++)
        {
            var row = library.Find("song")!.Copy(content);
            string name = row.Name = $"Song {i + 1}";
            row.Find("caption")!.Get<Label>()!.Text = name;
            row.Get<Button>()!.Clicked = () => Choose(row);
        }
        Root.Find("page/list/songs/Viewport/cursor")!.Get<Follow>()!.Source = content.Children[0].Find("anchor");
        var languages = Root.Find("page/choices/language")!.Get<DropDown>()!;
        languages.Options.AddRange(["English", "Deutsch", "Français", "Italiano", "Español", "日本語", "한국어", "中文"]);
        languages.Refresh();
        Root.Find("page/buttons/plain")!.Get<Button>()!.Clicked = () => Clicks.Add("plain");
        Root.Find("page/buttons/refused")!.Get<Button>()!.Clicked = () => Clicks.Add("refused");
        var keys = Root.Find("harbour/notes")!.Gather<Button>(asleep: true);
        for (int i = 0; i < keys.Count; i++)
        {
            // A copy for the handler, since the handlers would otherwise share i and see its last
            // value. The eight letters below also set a limit: a ninth key would throw.
            int note = i;
            keys[i]!.Node.Find("name")!.Get<Label>()!.Text = "CDEFGABC"[i..(i + 1)];
            keys[i]!.Clicked = () => Play(note);
        }
    }

    /// <summary>Opens what lies behind the second page, and the camera that sees it all.</summary>
    public Node OpenWorld()
    {
        var world = library.Find("harbour")!.Copy();
        new Node("camera", world).Add<Camera>().Background = new(.05f, .06f, .14f);
        return world;
    }

    static readonly SoundBank tone = Tone.Bank(.6, 262);
    static readonly int[] scale = [0, 2, 4, 5, 7, 9, 11, 12];

    void Play(int note)
    {
        Sound = Mixer.Play(tone);
        // The scale counts in twelfths of an octave. Note 1 stands at 2, so its pitch is 2^(2/12),
        // about 1.122; note 7 stands at 12, which doubles the pitch.
        Sound.SetPitch(MathF.Pow(2, scale[note] / 12f));
        // Spreads the notes evenly from -1 for note 0 to 1 for note 7.
        Sound.SetPan(note / 3.5f - 1);
    }

    /// <summary>The gallery in a window.</summary>
    internal static void Show()
    {
        using var host = new Host(new() { Title = "Gallery" });
        new Gallery().OpenWorld();
        host.Run();
    }

    void Choose(Node row)
    {
        Clicks.Add(row.Name);
        Root.Find("page/list/songs/Viewport/cursor")!.Get<Follow>()!.Source = row.Find("anchor");
    }

    /// <summary>A small picture in letters, row by row from the top; the quarter of a frame is mirrored to a whole one.</summary>
    static void Draw(string name, int border, string art, bool isQuarter)
    {
        var rows = art.Split(' ').ToList();
        if (isQuarter)
        {
            // Each row gets its mirror image on the right, then the rows get theirs below: kyyy
            // becomes kyyyyyyk, and 4 by 4 letters become 8 by 8.
            rows = rows.ConvertAll(r => r + new string([.. r.Reverse()]));
            rows.AddRange(Enumerable.Reverse(rows).ToArray());
        }
        // The art is listed from the top, but the pixels are handed over from the bottom row up.
        // The width is taken from one row, so the rows must be equally long.
        rows.Reverse();
        var pixels = rows.SelectMany(r => r.SelectMany(c => BitConverter.GetBytes(palette[c]))).ToArray();
        var texture = new Texture(name, rows[0].Length, rows.Count, pixels);
        Assets.Put(
            name,
            new Sprite(texture, new(0, 0, texture.Width, texture.Height), new(.5f), name) { Border = new(border, border, border, border) }
        );
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the templates are read from the
    /// source folder, which must exist where the program runs.
    /// </summary>
    static string Folder([CallerFilePath] string here = "") => Path.GetDirectoryName(here)!;
}
