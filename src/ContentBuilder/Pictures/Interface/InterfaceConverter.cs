/*
 * Turns drawings into the frames, controls, key signs, icons and damage numbers of the interface,
 * and gives each picture its output path. Plan yields one piece of work per group of source files;
 * the drawing happens in the lambda that receives the output. The controls file feeds both Windows
 * and Keys, the two icon files feed IconsOf, and the remaining groups are drawn inside Plan.
 * Shapes and colours come largely from Frames, Controls, Signs, Icons and Numbers, while this
 * class matches them to names, so the order and spelling of its lists matter.
 */
namespace ContentBuilder.Pictures.Interface;

/// <summary>Windows, controls, icons and signs.</summary>
sealed class InterfaceConverter : IConverter
{
    /// <summary>
    /// The position sets the number of the attribute icon: fire becomes 01, light 08. Each name
    /// must also be a drawing in the icons file.
    /// </summary>
    static readonly string[] elements = ["fire", "water", "ice", "lightning", "antidote", "earth", "wind", "light"];
    const int languages = 12;

    /// <summary>Icons that the game also asks for by another name.</summary>
    static readonly (string Name, string Place)[] elsewhere =
    [
        ("potion", "common/Sprites/UI_Common_ItemIcon_Sample01"),
        ("potion", "touch_serial_common/BattleIcon/UI_Touch_Battle_Icon_Item"),
        ("sword", "touch_serial_common/BattleIcon/UI_Touch_Battle_Icon_Equipment"),
    ];

    /// <summary>
    /// A group whose sources are not all found is skipped without an error. Where two files are
    /// named, both are needed: without the conditions file the ordinary icons are not planned
    /// either.
    /// </summary>
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source? Find(string name) => sources.Take($"pictures/interface/{name}").FirstOrDefault();
        if (Find("controls.drawing") is { } controls && Find("small.letters") is { } letters)
            yield return new(controls.Path, [controls, letters], output =>
            {
                var parts = new Drawings(controls);
                Windows(output, parts);
                Keys(output, new(new(letters), parts));
            });
        if (Find("icons.drawing") is { } icons && Find("conditions.drawing") is { } conditions)
            yield return new(icons.Path, [icons, conditions], output => IconsOf(output, new(icons), new(conditions)));
        if (Find("digits.drawing") is { } digits)
            yield return new(digits.Path, [digits], output =>
            {
                // Numbers.Set looks up one drawing per character, so this file needs the ten
                // digits and also the letters of Miss, Hit and Hits.
                var drawings = new Drawings(digits);
                for (int i = 0; i < 10; i++)
                    output.Write($"view_damage/Battle_Common_DamageNumber_{i}", Numbers.Set(drawings, $"{i}", Numbers.Blow), "0.5 0");
                // Numbering starts at 1 and includes the last language. The pictures are
                // identical; the number in the name is what differs.
                for (int language = 1; language <= languages; language++) // these are said in all of them
                {
                    output.Write(
                        $"miss_sprite/Battle_Common_DamageNumber_Miss_{language}",
                        Numbers.Set(drawings, "Miss", Numbers.Miss),
                        "0.5 0"
                    );
                    output.Write(
                        $"hit_sprite/Battle_Common_DamageNumber_HIT_{language}",
                        Numbers.Set(drawings, "Hit", Numbers.Blow),
                        "0.5 0"
                    );
                    output.Write(
                        $"hit_sprite/Battle_Common_DamageNumber_HITS_{language}",
                        Numbers.Set(drawings, "Hits", Numbers.Blow),
                        "0.5 0"
                    );
                }
            });
        if (Find("elsewhere.drawing") is { } elsewhere)
            yield return new(elsewhere.Path, [elsewhere], output =>
            {
                // The name of a drawing is its whole output path. A single note "plain" keeps the
                // picture as drawn; any other notes, or none, give it an outline.
                foreach (var (place, notes, picture) in new Drawings(elsewhere).All)
                    output.Write(place, notes is ["plain"] ? picture : picture.Outlined());
            });
    }

    static void Windows(Output output, Drawings parts)
    {
        // The border equals the corner size the frame was built with: 8 + 2 * 16 + 8 = 48 pixels,
        // so the stretch between the corners holds one light and one dark unit and can repeat
        // without a break.
        output.Write("ui/night", Frames.Night, border: Frames.Corner);
        output.Write("ui/paper", Frames.Paper, border: Frames.Corner);
        output.Write("ui/shadow", Frames.Shadow, border: Frames.Corner);
        output.Write("common_message/UI_Common_speaker_c00", Frames.Dusk, border: Frames.Corner);
        output.Write("ui/choice", Controls.Choice, border: 1);
        output.Write("ui/track", Controls.Track, border: 1);
        output.Write("ui/thumb", Controls.Thumb, border: 1);
        output.Write("ui/tab", Controls.Tab(chosen: false), border: 3);
        output.Write("ui/tab_chosen", Controls.Tab(chosen: true), border: 3);
        output.Write("ui/gauge", Controls.EmptyGauge, border: 1);
        output.Write("ui/gauge_hp", Controls.Gauge("ghi"), border: 1);
        output.Write("ui/gauge_low", Controls.Gauge("BCD"), border: 1);
        output.Write("ui/gauge_mp", Controls.Gauge("mno"), border: 1);
        output.Write("ui/gauge_time", Controls.Gauge("GHJ"), border: 1);
        output.Write("ui/gauge_full", Controls.Gauge("IJ5"), border: 1);
        // Each word is both the name of a drawing in the controls file and the name of the output.
        foreach (string part in new[] { "cursor", "page", "turn", "knob", "bead", "up", "check", "seal", "auto", "pause" })
            output.Write($"ui/{part}", parts[part].Outlined('k'));
    }

    static void Keys(Output output, Signs signs)
    {
        // A number asks for a blank cap of that width; the overload that takes text sizes the cap
        // to its label.
        output.Write("key_icon/keyboard_s", Signs.Key(16));
        output.Write("key_icon/keyboard_l", Signs.Key(42));
        output.Write("key_icon/mouse_l", signs.Mouse("left"));
        output.Write("key_icon/mouse_r", signs.Mouse("right"));
        output.Write("key_icon/mouse_rad", signs.Mouse("wheel"));

        // Buttons are listed up, right, down, left, as Signs.Pad reads them: for Xbox, J is on top
        // and n at the left. Of the two grips the first tone is the left half, the second the
        // right.
        foreach (
            var (pad, buttons, light, grips) in new[]
            {
                ("Xbox", "JCin", '5', "22"),
                ("PS4", "5555", 'n', "22"),
                ("Switch", "1111", '4', "nC"),
                ("Generic", "1111", '4', "22"),
            }
        )
            output.Write($"key_icon_gamepadmode/title/UI_Common_TitleGamepad_{pad}", Signs.Pad(buttons, light, grips));
        foreach (string language in new[] { "de", "en", "es", "fr", "it", "ja", "ko", "pt", "zh" })
            output.Write($"touch_common_gamepadmode/UI_Touch_Title_Icon_{language}", signs.Key(language.ToUpperInvariant()));
        foreach (string mark in new[] { "R", "TM" })
            output.Write($"touch_common_gamepadmode/UI_Touch_Title_Icon_Sarnik_{mark}", signs.Key("I"));
        void Write(string family, string name, Picture picture) => output.Write($"key_icon_gamepadmode/{family}/UI_Common_{name}", picture);
        // The order must follow the places in Signs.Button: 0 up is Triangle, 1 right Circle, 2
        // down Cross, 3 left Square.
        string[] places = ["Triangle", "Circle", "Cross", "Square"];
        for (int place = 0; place < 4; place++)
            Write("dualshok", $"{places[place]}button01", Signs.Button(place));
        foreach (string letter in new[] { "A", "B", "X", "Y" })
            Write("xinput", $"{letter}button01", signs.Button(letter));
        foreach (string shoulder in new[] { "L1", "R1", "L2", "R2" })
            Write("dualshok", $"{shoulder}button01", signs.Shoulder(shoulder));
        foreach (string shoulder in new[] { "LB", "RB", "LT", "RT" })
            Write("xinput", $"{shoulder}button01", signs.Shoulder(shoulder));
        Write("dualshok", "Option01", Signs.Start());
        Write("xinput", "Menubutton01", Signs.Start());
        foreach (string family in new[] { "dualshok", "xinput" })
        {
            foreach (string side in new[] { "L", "R" })
                Write(family, $"{side}3button01", signs.Stick(side));
            // Signs.Cross gets the index less one: "01" passes -1 and lights no arm, "_up" passes
            // 0, "_l" passes 3.
            string[] arms = ["01", "_up", "_r", "_down", "_l"];
            for (int arm = 0; arm < arms.Length; arm++)
                Write(family, $"Tenkeybutton{arms[arm]}", signs.Cross(arm - 1));
        }
    }

    /// <summary>The game finds them by the numbers that stand behind the names of the drawings.</summary>
    static void IconsOf(Output output, Drawings icons, Drawings conditions)
    {
        // Each note is a number, and a drawing enters the atlas once per number; without notes it
        // is left out here. "7" gives UI_Common_Icon07, and a note that is no number throws.
        output.WriteAtlas(
            "ui_icons/content/ContentIconAtlas",
            icons.All.SelectMany(d => d.Notes.Select(id => ($"UI_Common_Icon{int.Parse(id):00}", Icons.Thing(d.Picture))))
        );
        // The first note holds the token's two tones, ground then rim, so the numbers start at the
        // second.
        output.WriteAtlas(
            "ui_icons/condition/ConditionIconAtlas",
            conditions.All.SelectMany(d =>
                d.Notes.Skip(1).Select(id => ($"UI_Condition_Icon{int.Parse(id):00}", Icons.Condition(d.Picture, d.Notes[0])))
            )
        );
        output.WriteAtlas(
            "ui_icons/attribute/AttributeIconAtlas",
            elements.Select((name, i) => ($"UI_Tiro_AttributeIcon{i + 1:00}", Icons.Thing(icons[name])))
        );
        // Frame 0 maps each tone to itself, frame 1 turns 5 into J and J into I, frame 2 changes
        // all four, and frame 3 repeats frame 1 so that the cycle leads back to the start.
        string[] flames = ["5JED", "JIED", "IIDC", "JIED"]; // a lamp that somebody keeps
        for (int i = 0; i < flames.Length; i++)
            output.Write($"loading/lamp_{i}", Icons.Thing(icons["lantern"].Recolour("5JED", flames[i])));
        foreach (var (name, place) in elsewhere)
            output.Write(place, Icons.Thing(icons[name]));
        // The sample is whichever condition stands first in its file; that file must hold at least
        // one drawing, with its tones noted.
        output.Write(
            "common/Sprites/UI_Common_StatusIcon_Sample01",
            Icons.Condition(conditions.All.First().Picture, conditions.All.First().Notes[0])
        );
        // Here each icon is written under its own name, including those without a number.
        foreach (var drawing in icons.All)
            output.Write($"icons/{drawing.Name}", Icons.Thing(drawing.Picture));
    }
}
