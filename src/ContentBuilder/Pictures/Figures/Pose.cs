using System.Globalization;

namespace ContentBuilder.Pictures.Figures;

enum View
{
    Front,
    Side,
    Back,
}

/// <summary>Where the joints are, seen from the middle of the feet: left and up are negative; seen from the side, a figure looks to the left.</summary>
/// <param name="NearArm">Elbow and hand of the arm that holds the tool; from the front, the one on the right.</param>
/// <param name="Nod">Where the head is held beside its usual place.</param>
/// <param name="Sway">How far hair and scarf swing to the side.</param>
sealed record Pose(
    string Name,
    (double X, double Y) Neck,
    (double X, double Y) Hip,
    (double X, double Y)[] NearArm,
    (double X, double Y)[] FarArm,
    (double X, double Y)[] NearLeg,
    (double X, double Y)[] FarLeg,
    (int X, int Y) Nod,
    int Sway,
    string[] Notes
)
{
    /// <summary>The drawing of the face.</summary>
    public string Face { get; } = Notes.FirstOrDefault(n => n is "wink" or "laugh" or "gape", "face");
    public bool Lying { get; } = Notes.Contains("lying");
    public bool EyesShut { get; } = Notes.Contains("asleep");

    public static Pose Read(Sheet.Row row)
    {
        (double, double)[] Points(string column)
        {
            double[] n =
            [
                .. row[column].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(v => double.Parse(v, CultureInfo.InvariantCulture)),
            ];
            return [.. n.Chunk(2).Select(p => (p[0], p[1]))];
        }
        return new(
            row["name"],
            Points("neck")[0],
            Points("hip")[0],
            Points("near_arm"),
            Points("far_arm"),
            Points("near_leg"),
            Points("far_leg"),
            Points("nod") is [var (x, y)] ? ((int)x, (int)y) : default,
            row["sway"] == "" ? 0 : int.Parse(row["sway"], CultureInfo.InvariantCulture),
            row["notes"].Split(' ')
        );
    }
}

/// <summary>A sprite that every figure has.</summary>
sealed record Motion(string Name, Pose Pose, View View, bool IsRight, bool IsForScenes);
