/*
 * Turns one "member=keys" word of a state into a value over time and applies it to a puppet. The
 * constructor picks the kind from the member's name and fills the one store that kind needs: a
 * curve, a gradient or a list of steps. Show switches on the same kind and relies on that store
 * being there, so a new kind needs a matching branch in both.
 */
namespace Engine;

/// <summary>One value over a clip, for the animator's node or one below it.</summary>
sealed class Track
{
    enum What : byte
    {
        X,
        Y,
        Z,
        Turn,
        Scale,
        ScaleX,
        ScaleY,
        Alpha,
        Color,
        Sprite,
        Active,
        Value,
    }

    readonly What what;
    readonly Prop value;
    readonly Curve? curve;
    readonly Gradient? colors;
    readonly (float Time, string Text)[] steps = [];
    Sprite?[]? sprites;

    /// <summary>The place in <see cref="Controller.Targets"/>.</summary>
    internal int Target { get; }

    internal Track(Controller file, string name, string keys)
    {
        // The last dot cuts, so the node's part may hold dots itself; without a dot the target is
        // looked up under an empty name.
        int dot = name.LastIndexOf('.');
        Target = file.TargetOf(dot < 0 ? "" : name[..dot]);
        string member = name[(dot + 1)..];
        if (member.StartsWith('_'))
            (what, value) = (What.Value, member);
        else if (!Enum.TryParse(member, true, out what))
            throw new FormatException($"'{member}' cannot be animated{NearName.Hint(member, Enum.GetNames<What>())}");

        bool good = true;
        if (what == What.Color)
            good = Gradient.TryParse(keys, out colors);
        else if (what is What.Sprite or What.Active)
            steps = Array.ConvertAll(keys.Split(','), k =>
                k.IndexOf(':') is >= 0 and var cut ? (Controller.Number(k[..cut]), k[(cut + 1)..]) : (0, k)
            );
        else
            good = Curve.TryParse(keys, out curve);
        if (!good)
            throw new FormatException($"'{keys}' are no keys of {member}");
    }

    /// <summary>Shows the value of a part of the clip, 0 to 1.</summary>
    internal void Show(Puppet puppet, float time)
    {
        switch (what)
        {
            case What.X:
                puppet.Move(0, curve!.At(time));
                break;
            case What.Y:
                puppet.Move(1, curve!.At(time));
                break;
            case What.Z:
                puppet.Move(2, curve!.At(time));
                break;
            case What.Turn:
                puppet.Turn(curve!.At(time));
                break;
            case What.Scale:
                puppet.Grow(new(curve!.At(time)));
                break;
            case What.ScaleX:
                // NaN keeps the other axis, so separate tracks for X and Y can work on one node.
                puppet.Grow(new(curve!.At(time), float.NaN));
                break;
            case What.ScaleY:
                puppet.Grow(new(float.NaN, curve!.At(time)));
                break;
            case What.Alpha:
                puppet.Fade(curve!.At(time));
                break;
            case What.Color:
                puppet.Tint(colors!.At(time));
                break;
            case What.Sprite:
                puppet.Show(SpriteAt(time));
                break;
            case What.Active:
                puppet.Node.Active = steps[StepAt(time)].Text is "on" or "1";
                break;
            case What.Value:
                puppet.Material?[value] = curve!.At(time);
                break;
        }
    }

    /// <summary>
    /// Keys must stand in rising time, as the search stops at the first later one. With steps at 0,
    /// 0.25 and 0.5, time 0.3 gives index 1; a time before the first step still gives 0.
    /// </summary>
    int StepAt(float time)
    {
        int i = 0;
        while (i + 1 < steps.Length && steps[i + 1].Time <= time)
            i++;
        return i;
    }

    Sprite? SpriteAt(float time)
    {
        // Loaded at the first showing and kept, so later frames only pick by index.
        sprites ??= Array.ConvertAll(steps, s => Assets.Get<Sprite>(Assets.Resolve(s.Text)));
        return sprites[StepAt(time)].Live();
    }
}
