using Engine;

namespace Vorn.Map;

/// <summary>How scenery is cut and scrolled across, or up and down; both work alike. Sizes are in pixels of its picture.</summary>
sealed class ScrollAxis(Prop offset, Prop drift, Prop manual, Prop loopSize, Prop firstSize, Prop start)
{
    const int Endless = int.MaxValue;

    /// <summary>Edges at the left or below, and at the right or above, keep their size; the centre repeats between them.</summary>
    public int First,
        Centre = Endless,
        Last;

    /// <summary>Of the layer without its edges, its picture, the map and the view.</summary>
    public float Size,
        Picture,
        Map,
        View;

    /// <summary>It follows the camera, this many times as fast as the tiles.</summary>
    public bool Follows;
    public float Speed = 1;

    /// <summary>Pixels a second by itself.</summary>
    public float DriftSpeed;

    /// <summary>After so many rounds over a map without end the picture is where it was; 0: it does not go round.</summary>
    public int LapLimit;

    int laps;
    float before,
        drifted;

    /// <summary>The middle piece is never wider than the view that it follows.</summary>
    public float PieceSize(int side) =>
        side < 0 ? First
        : side > 0 ? Last
        : Follows ? Math.Min(Size, View)
        : Size;

    float Low => First / Picture;
    float High => (Size - Last - View) / Picture;

    public void FindLapLimit(bool loops)
    {
        int round = (int)MathF.Round(Size / Speed),
            map = (int)Map;
        LapLimit = loops && Follows && round >= map ? map / Gcd(round, map) : 0;
        static int Gcd(int a, int b) => b == 0 ? a : Gcd(b, a % b);
    }

    /// <summary>Tells a piece which part of the picture it shows.</summary>
    public void Setup(Material material, int side)
    {
        int centre = Centre;
        bool goesRound = DriftSpeed != 0 || LapLimit > 0;
        if (centre == Endless && goesRound)
            centre = (int)Picture - First - Last;
        material[loopSize] = (side == 0 ? centre : Endless) / Picture;
        material[start] = side == 0 ? Low - MathF.Floor(Low) : 0;
        material[firstSize] = side == 0 ? Low : 0;
        material[offset] = side > 0 ? (Picture - Last) / Picture : 0;
        material[manual] = Follows ? 1 : 0;
        material[drift] = drifted;
    }

    /// <summary>Where the layer stands when it does not follow the camera. The pivot is a part of the view.</summary>
    public float Fixed(float pivot, float view, bool isCentred) =>
        (.5f - pivot) * (Size - view) + (isCentred ? 0 : (1 - pivot) * First - pivot * Last);

    /// <summary>Counts the rounds over a map without end.</summary>
    public float Travelled(float camera)
    {
        if (LapLimit > 0)
        {
            if (Math.Abs(camera - before) >= Map - MapConstants.DotPerCell)
                laps = (laps - (camera >= 0 ? 1 : -1)) % LapLimit;
            before = camera;
        }
        return camera + Map * laps;
    }

    /// <summary>Where the picture's part begins for a distance in pixels. At the edge of the picture the whole layer moves: gives how far.</summary>
    public float Follow(float pixels, LiveList<MapMultipleScrollMeshView> pieces, bool isAcross)
    {
        float wanted = pixels / Picture,
            held = wanted,
            aside = 0;
        bool isSmallerThanView = High < 0;
        if (LapLimit == 0 && isSmallerThanView)
            (held, aside) = (0, High / 2 - wanted);
        else if (LapLimit == 0)
        {
            held = Math.Clamp(wanted, Math.Min(Low, High), High);
            aside = held - wanted;
        }
        foreach (var piece in pieces)
            if ((isAcross ? piece.Side.X : piece.Side.Y) == 0)
                piece.Material[offset] = held;
        return aside * Picture;
    }

    public void Drift(float seconds) => drifted -= seconds * DriftSpeed / Picture;

    public void ShowDrift(Material material) => material[drift] = drifted;

    public void CopyDrift(ScrollAxis from) => drifted = from.drifted;
}
