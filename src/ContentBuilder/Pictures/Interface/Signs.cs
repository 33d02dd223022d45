namespace ContentBuilder.Pictures.Interface;

/// <summary>What the player has to press: keys, mouse, and the buttons of two families of pads.</summary>
sealed class Signs(Letters letters, Drawings parts)
{
    /// <summary>A key without its letter, which the game writes on it: a pale cap on a darker skirt.</summary>
    public static Picture Key(int width) =>
        new Picture(width, 14, '4').Map(
            (x, y, _) =>
            {
                int side = Math.Min(x, width - 1 - x);
                if (side == 0 && y is 0 or 13)
                    return Palette.Clear;
                if (side == 0 || y is 0 or 13)
                    return 'k';
                if (y > 10)
                    return '2';
                return y == 1 || x == 1 ? '5'
                    : side == 1 || y == 10 ? '3'
                    : '4';
            }
        );

    /// <summary>A key with letters on it.</summary>
    public Picture Key(string text)
    {
        var label = letters.Set(text, '1');
        int width = Math.Max(16, label.Width + 8);
        return Key(width).Draw(label, (width - label.Width) / 2, 4);
    }

    /// <summary>A round button with its letter.</summary>
    public Picture Button(string letter)
    {
        var label = letters.Set(letter, '5');
        return Round().Draw(label, (14 - label.Width) / 2, 4);
    }

    /// <summary>A round button that shows its place among the four: 0 up, 1 right, 2 down, 3 left.</summary>
    public static Picture Button(int place)
    {
        var button = Round();
        var spots = new[] { (6, 3), (9, 6), (6, 9), (3, 6) };
        for (int i = 0; i < 4; i++)
            button.Fill(spots[i].Item1, spots[i].Item2, 2, 2, i == place ? 'J' : '2');
        return button;
    }

    /// <summary>A stick in its ring, which is pressed.</summary>
    public Picture Stick(string letter)
    {
        var label = letters.Set(letter, '5');
        return new Picture(16, 16)
            .Map(
                (x, y, _) =>
                    Math.Sqrt(Math.Pow(x - 7.5, 2) + Math.Pow(y - 7.5, 2)) switch
                    {
                        > 8.1 => Palette.Clear,
                        > 7 or (> 4.9 and < 5.9) => 'k',
                        >= 5.9 => '3',
                        _ => '1',
                    }
            )
            .Draw(label, (16 - label.Width) / 2, 5);
    }

    static Picture Round() =>
        new Picture(14, 14).Map(
            (x, y, _) =>
            {
                double dx = x - 6.5,
                    dy = y - 6.5,
                    distance = Math.Sqrt(dx * dx + dy * dy);
                if (distance > 7.1)
                    return Palette.Clear;
                if (distance > 6)
                    return 'k';
                if (distance > 4.9)
                    return dx + dy < -2 ? '3'
                        : dx + dy > 3 ? 'K'
                        : '2';
                return '1';
            }
        );

    /// <summary>A shoulder button: flat below, rounded above.</summary>
    public Picture Shoulder(string text)
    {
        var label = letters.Set(text, '5');
        int width = label.Width + 12;
        var body = new Picture(width, 12, '1').Map(
            (x, y, c) =>
            {
                int side = Math.Min(x, width - 1 - x);
                if (side + y < 3)
                    return Palette.Clear;
                if (side == 0 || y is 0 or 11 || side + y == 3)
                    return 'k';
                return y == 1 || side + y == 4 && x < 5 ? '3'
                    : y == 10 ? 'K'
                    : c;
            }
        );
        return body.Draw(label, 6, 4);
    }

    /// <summary>The small button that opens the menu: three lines.</summary>
    public static Picture Start() => Round().Fill(4, 4, 6, 1, '5').Fill(4, 6, 6, 1, '5').Fill(4, 8, 6, 1, '5');

    /// <summary>The cross for directions, one arm lit: 0 up, 1 right, 2 down, 3 left, none for -1.</summary>
    public Picture Cross(int arm) =>
        parts["pad"]
            .Map(
                (x, y, c) =>
                {
                    bool lit = arm switch
                    {
                        0 => y < 4,
                        1 => x > 7,
                        2 => y > 7,
                        3 => x < 4,
                        _ => false,
                    };
                    return lit
                        ? c switch
                        {
                            '4' => 'J',
                            '3' => 'I',
                            '2' => 'H',
                            _ => c,
                        }
                        : c;
                }
            )
            .Outlined('k');

    /// <summary>A mouse with a lit button or wheel.</summary>
    public Picture Mouse(string lit) =>
        parts["mouse"]
            .Map(
                (_, _, c) =>
                    c switch
                    {
                        'a' => lit == "left" ? 'J' : '4',
                        'b' => lit == "right" ? 'J' : '4',
                        'c' => lit == "wheel" ? 'J' : '2',
                        _ => c,
                    }
            )
            .Outlined('k');

    /// <summary>A whole pad, with its cross and its four buttons. The light runs along its upper edge; the grips may have colours of their own.</summary>
    public static Picture Pad(string buttons, char light, string grips) =>
        new Picture(38, 24)
            .Map(
                (x, y, _) =>
                {
                    double side = Math.Min(x, 37 - x) + .5,
                        dx = Math.Abs(x - 18.5);
                    bool isBody = y is > 1 and < 15 && dx < 17.5 - Math.Max(0, 4 - y),
                        isGrip = y >= 9 && Math.Pow((side - 7 + (y - 9) * .2) / 6.4, 2) + Math.Pow((y - 12) / 10.5, 2) < 1;
                    if (!isBody && !isGrip)
                        return Palette.Clear;
                    return isGrip && y > 10 ? grips[x < 19 ? 0 : 1]
                        : y == 2 ? light
                        : y == 3 ? '4'
                        : '3';
                }
            )
            .Outlined('k')
            .Fill(8, 7, 6, 2, '1')
            .Fill(10, 5, 2, 6, '1')
            .Fill(28, 4, 2, 2, buttons[0])
            .Fill(31, 7, 2, 2, buttons[1])
            .Fill(28, 10, 2, 2, buttons[2])
            .Fill(25, 7, 2, 2, buttons[3])
            .Fill(18, 7, 4, 1, '1');
}
