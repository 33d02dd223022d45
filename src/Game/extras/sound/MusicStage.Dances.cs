using Engine;
using Vorn.Data.Master;

namespace Vorn.UI;

/// What two people do when they meet. Without music they go on with what they have begun, and begin nothing new.
partial class MusicStage
{
    const int spins = 2, // what a guest does; others just wait
        leaps = 3,
        swaps = 4;
    const int waves = 1, // what whoever walks there answers; others nod
        turns = 2;
    const float leap = 480; // units in a second

    IEnumerator<Wait> Dance(SoundNpcList visit) =>
        visit.NpcAnimeType switch
        {
            leaps => Leap(),
            swaps => Swap(),
            _ => Greet(visit.NpcAnimeType == spins, visit.PcAnimeType),
        };

    IEnumerator<Wait> Greet(bool isSpinning, int answer)
    {
        yield return Wait.For(Approach(guest.Width));
        Halt();
        guest.Stand();
        if (isSpinning)
            guest.Pose("Default_00");
        var spin = isSpinning ? Run(Turn(isGuest: true, .55f, .3f)) : default;
        yield return Wait.For(
            answer switch
            {
                waves => Wave(),
                turns => Turn(isGuest: false, 0, .6f),
                _ => Nod(),
            }
        );
        yield return Wait.For(spin);
        isRolling = true;
    }

    /// <summary>In silence without end.</summary>
    IEnumerator<Wait> Wave()
    {
        yield return Rest(host, "Default_00", .35f);
        for (int i = 0; i < 5 || !IsPlaying; i++)
            yield return Hold(host, i % 2 == 0 ? "HandUp_00" : "HandUp_01", .35f);
        yield return Rest(host, "Default_00", .35f);
    }

    IEnumerator<Wait> Nod()
    {
        yield return Rest(host, "Default_00", .35f);
        for (int i = 0; i < 3; i++)
            yield return Hold(host, i % 2 == 0 ? "LookDown_00" : "Default_01", .4f);
        yield return Rest(host, "Default_00", .25f);
    }

    /// <summary>Once about oneself.</summary>
    IEnumerator<Wait> Turn(bool isGuest, float before, float after)
    {
        const float step = .15f;
        yield return Hold(Who(), "Default_00", before + step);
        yield return Hold(Who(), "WalkB_00", step);
        yield return Hold(Who(), "WalkL_00", step, isTurned: true);
        yield return Rest(Who(), "Default_00", step + after);

        StageFigure Who() => isGuest ? guest : host;
    }

    /// <summary>Past whoever stops for it, no higher than the valance hangs.</summary>
    IEnumerator<Wait> Leap()
    {
        yield return Wait.For(Approach(guest.Width));
        Halt();
        yield return Wait.For(Approach(0));
        guest.Stand();
        for (float top = host.Height / 2; guest.Y < top; guest.Y = Math.Min(top, guest.Y + leap * Clock.Delta))
            yield return Wait.Frame;
        yield return Hold(guest, "WalkB_00", .15f);
        yield return Hold(guest, "WalkL_00", .15f);
        yield return Hold(guest, "Default_00", .15f);
        for (; guest.Y > 0; guest.Y = Math.Max(0, guest.Y - leap * Clock.Delta))
            yield return Wait.Frame;
        yield return Wait.For(Music(0));
        isRolling = true;
    }

    /// <summary>They run into each other, and get up as each other.</summary>
    IEnumerator<Wait> Swap()
    {
        yield return Wait.For(Approach(host.Width / 2));
        Halt();
        guest.X = host.X;
        string group = host.Group;
        host.Become(guest.Group);
        guest.Become(group);
        host.Pose("Down_00");
        yield return Rest(guest, "Down_00", 1);
        yield return Hold(guest, "LookDown_00", .6f);
        yield return Rest(guest, "Default_00", .6f);
        Run(GetUp());
    }

    IEnumerator<Wait> GetUp()
    {
        yield return Hold(host, "LookDown_00", .6f);
        yield return Rest(host, "Default_00", 1.2f);
        isRolling = true;
    }

    void Halt()
    {
        isRolling = false;
        host.Stand();
    }

    IEnumerator<Wait> Approach(float distance)
    {
        while (guest.X < host.X - distance)
        {
            GuestWalks(.8f);
            yield return Wait.Frame;
        }
        guest.X = host.X - distance;
    }

    /// <summary>A little faster than the land, which takes everybody along while it rolls; at a pace of his own while it rests.</summary>
    void GuestWalks(float pace)
    {
        if (!IsPlaying)
        {
            guest.Stand();
            return;
        }
        guest.X += (isRolling ? 1.3f : pace) * Speed * Clock.Delta;
        guest.Walk();
    }

    static Wait Hold(StageFigure who, string pose, float seconds, bool isTurned = false)
    {
        who.Pose(pose, isTurned);
        return Wait.Seconds(seconds);
    }

    /// <summary>So long, and on until music plays.</summary>
    Wait Rest(StageFigure who, string pose, float seconds)
    {
        who.Pose(pose);
        return Wait.For(Music(seconds));
    }
}
