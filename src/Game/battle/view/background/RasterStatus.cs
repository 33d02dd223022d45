using System.Numerics;
using Engine;

namespace Vorn.Battle;

/// <summary>A wave that runs through a picture: the step of its phase from row to row, how far it shifts, and the phase in a second.</summary>
public sealed partial class RasterStatus : Record
{
    public float frequency,
        speed;
    public Vector2 amplitude;
}
