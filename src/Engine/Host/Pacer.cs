namespace Engine;

/// <summary>
/// Decides how many logic frames are due before each picture, so that their rate is right whatever the display does.
/// Time is counted in logic frames.
/// </summary>
struct Pacer
{
    const int Most = 5; // of a hitch no more is caught up; further time is dropped
    const double Slack = .75; // a display of about the same rate gets one frame a picture, however unevenly it ticks
    double owed; // may be less than 0: the game is a little ahead

    internal int Take(double passed)
    {
        owed = Math.Min(owed + passed, Most);
        int due = Math.Max(0, (int)Math.Floor(owed + .5));
        if (passed is > .5 and < 1.5 && Math.Abs(owed - 1) < Slack)
            due = 1;
        owed -= due;
        return due;
    }

    /// <summary>Until the next one is due.</summary>
    internal readonly double Left => Math.Max(0, .5 - owed);
}
