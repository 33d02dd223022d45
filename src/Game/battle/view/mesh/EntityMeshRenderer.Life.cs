using Engine;

namespace Vorn.Battle;

// A still picture that lives: it breathes, and a blow goes through it.
partial class EntityMeshRenderer
{
    const float leanTime = .22f;
    static readonly Kept<int> keptBirths = new(static () => 0);
    static ref int births => ref keptBirths.Value;

    /// <summary>Nobody breathes in time with his neighbour.</summary>
    float breath = births++ * .37f % 1;
    int lift;
    float lean,
        swayed,
        swayTime;

    public bool Breathes { get; set; }

    /// <summary>Throws its upper end so many pixels to the right; it swings back by itself.</summary>
    public void Sway(float pixels) => (swayed, swayTime) = (pixels, leanTime);

    /// <summary>False when there is nothing to be seen of it.</summary>
    bool Live()
    {
        swayTime = Math.Max(0, swayTime - Clock.Delta);
        lean = swayed * Ease(swayTime / leanTime);
        if (Breathes)
            breath = (breath + Clock.Delta / (1.5f + Height / 60f)) % 1;
        lift = !Breathes ? 0 : (int)MathF.Round((Height > 90 ? 2 : 1) * (.5f - .5f * MathF.Cos(breath * MathF.Tau)));
        return lift > 0 || MathF.Abs(lean) >= .5f;
    }

    static float Ease(float t) => t * t * (3 - 2 * t);
}
