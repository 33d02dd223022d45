using System.Numerics;

namespace Vorn.UI;

/// <summary>Takes the view onto what it has found once the player lets it rest: quickly at first, gently at the end.</summary>
public sealed class Landing
{
    const float speed = 150, // units a second
        gentle = 1f / 6,
        there = 2;

    float whole = -1;
    Vector2 before;

    /// <summary>The player has moved since the land was entered.</summary>
    public bool HasMoved { get; set; }

    public void Begin(Vector2 place) => (before, HasMoved, whole) = (place, false, -1);

    /// <summary>Once a frame: where the view is next.</summary>
    public Vector2 Step(Vector2 place, Vector2? target, float seconds)
    {
        if (Vector2.DistanceSquared(place, before) > 1e-10f)
        {
            (before, HasMoved, whole) = (place, true, -1);
            return place;
        }
        if (target is { } goal && HasMoved)
            before = Move(place, goal, speed * seconds);
        return before;
    }

    Vector2 Move(Vector2 place, Vector2 goal, float step)
    {
        float way = Vector2.Distance(place, goal);
        if (whole < 0)
            whole = way;
        if (way < there)
        {
            whole = -1;
            return goal;
        }
        if (way <= whole * gentle)
            step *= way / whole;
        return place + (goal - place) / way * step;
    }
}
