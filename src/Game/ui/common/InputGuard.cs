using Engine;

namespace Vorn.UI;

/// <summary>A key that is still held from the window before counts again only after a moment.</summary>
public struct InputGuard
{
    public const float Time = 0.23f;
    float waited;

    /// <param name="longer">Seconds beyond the usual moment.</param>
    public void Begin(float longer = 0) => waited = -longer;

    /// <summary>Once a frame. True when the moment has passed.</summary>
    public bool Update()
    {
        if (waited <= Time)
            waited += Clock.Delta;
        return waited >= Time;
    }

    public readonly bool IsOver => waited >= Time;

    /// <summary>Pressed now, which uses the press up, or held since the window before.</summary>
    public readonly bool Wants(System.Input.Key key) => MenuKeys.Take(key) || waited >= Time && MenuKeys.Held(key);
}
