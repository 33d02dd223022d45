namespace ContentBuilder.Pictures;

/// <summary>The colours of the game, one letter each, ordered in ramps from dark to light.</summary>
static class Palette
{
    public const char Clear = '.';

    static readonly (string Letters, uint[] Colours)[] ramps =
    [
        ("kK", [0x1a1626, 0x2b2440]), // ink
        ("12345", [0x3b3f5c, 0x5b6484, 0x8b97b3, 0xc3cde0, 0xf4f7ff]), // stone
        ("abcde", [0x6b3a2e, 0xa55f42, 0xd99766, 0xf4c795, 0xffe6c4]), // skin
        ("fghij", [0x16332f, 0x1f5a45, 0x3a8a4d, 0x7bbd53, 0xc6e66e]), // leaf
        ("lmnop", [0x14264f, 0x1f4f8a, 0x2f86c4, 0x62c4e4, 0xbff2f0]), // water
        ("qrstu", [0x3a2430, 0x5f3b39, 0x8a5a44, 0xb98658, 0xe0ba83]), // earth
        ("ABCDE", [0x4a1430, 0x8a1f3a, 0xc93c3c, 0xee7a4b, 0xffc06b]), // red
        ("GHIJ", [0x7a4a1d, 0xb97a24, 0xe8b23a, 0xffe27a]), // gold
        ("VWXY", [0x2c1b52, 0x55308a, 0x8a55c4, 0xc796ec]), // violet
        ("LM", [0x1b2040, 0x27325f]), // window ground, its raised tone
        ("Q", [0xf0d8ae]), // paper
        ("F", [0xfbdab2]), // light on young skin
        ("NOPR", [0x3c3b70, 0x69497f, 0xa65f7c, 0xdb8a6e]), // dusk sky
        ("yv", [0x458f47, 0x4f9b50]), // long grass, meadow
        ("w", [0x2668a6]), // open sea
        ("xS", [0x727d9c, 0xd2a873]), // paving, sand
        ("f6789", [0x16332f, 0x1f4a50, 0x2f7674, 0x5cab98, 0xa9dcc0]), // old bronze in sea air
        ("U", [0x93dcea]), // shallow sea
        ("0%", [0x4a5170, 0x6d5a62]), // calm stone, the same under a lamp
        ("ZzT", [0x6c94bd, 0xa9cfe6, 0xfff0b8]), // glass and lamplight: only panes and lamps, so that light can be found
    ];

    // What lies on a colour like a thin cloth: shadow, a damp spot, daylight, firelight, a flame close by. On a letter it becomes a mark above the letter's bits.
    const string veils = "_-+*!";
    static readonly (uint Colour, int Alpha)[] veilTones =
    [
        (0x201a3a, 0x58),
        (0x1a1626, 0x26),
        (0xffe27a, 0x48),
        (0xffb648, 0x50),
        (0xffd060, 0xa4),
    ];
    const int veilShift = 8,
        letterBits = (1 << veilShift) - 1;

    static readonly Dictionary<char, uint> colours = [];
    static readonly Dictionary<char, char> outlines = [];

    static Palette()
    {
        foreach (var (letters, values) in ramps)
            for (int i = 0; i < letters.Length; i++)
                (colours[letters[i]], outlines[letters[i]]) = (values[i], letters[0]);
        outlines['Q'] = 'q';
        foreach (char stone in "12345")
            outlines[stone] = 'K';
        foreach (char warm in "GHIJFabcde")
            outlines[warm] = 'q';
    }

    /// <summary>Red, green, blue from the highest byte down.</summary>
    public static uint Colour(char letter)
    {
        if (letter <= letterBits)
            return veils.IndexOf(letter) is >= 0 and var alone ? veilTones[alone].Colour : colours[letter];
        uint colour = colours[(char)(letter & letterBits)];
        for (int i = 0; i < veils.Length; i++)
            if ((letter >> veilShift + i & 1) != 0)
                colour = Mix(colour, veilTones[i].Colour, veilTones[i].Alpha);
        return colour;
    }

    public static int Alpha(char letter) =>
        letter == Clear ? 0
        : veils.IndexOf(letter) is >= 0 and var i ? veilTones[i].Alpha
        : 255;

    /// <summary>What is seen where one letter lies over another.</summary>
    public static char Over(char below, char above) =>
        above == Clear ? below
        : below == Clear || veils.IndexOf(above) is not (>= 0 and var veil) ? above
        : Alpha(below) < 255 ? below
        : (char)(below | 1 << veilShift + veil);

    static uint Mix(uint a, uint b, int alpha)
    {
        uint Part(int shift) => ((a >> shift & 255) * (uint)(255 - alpha) + (b >> shift & 255) * (uint)alpha) / 255 << shift;
        return Part(16) | Part(8) | Part(0);
    }

    /// <summary>The dark tone that encloses a colour: never pure black, always of its own family.</summary>
    public static char Outline(char letter) => outlines[letter];
}
