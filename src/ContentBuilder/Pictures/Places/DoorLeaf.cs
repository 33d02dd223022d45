/*
 * Makes a picture of a door at a given stage of opening by squeezing each leaf towards its hinge.
 * Stage 0 returns the door as it came; later stages keep the frame and fill the opened part with
 * darkness above a strip of floor. A door wider than 16 pixels has two leaves, hinged at the outer
 * sides.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>What one sees of a house door while it opens inwards: less and less of it, and a dark room.</summary>
static class DoorLeaf
{
    /// <summary>The pictures of the movement, the closed door first.</summary>
    public const int Stages = 3;

    const char Frame = 'u',
        Line = 'q',
        Dark = 'k',
        Floor = 'r';
    const int Sill = 3;

    public static Picture Open(Picture door, int stage)
    {
        if (stage == 0)
            return door;
        bool isDouble = door.Width > 16;
        // A 16-pixel door has a leaf of 10, of which 6 columns are seen at stage 1 and 2 after
        // that.
        int edge = isDouble ? 4 : 3,
            width = (door.Width - 2 * edge) / (isDouble ? 2 : 1),
            seen = stage == 1 ? width * 5 / 8 : width / 4;
        bool IsLeaf(int x, int y) =>
            x >= edge
            && x < door.Width - edge
            && y >= edge
            && y < door.Height - (isDouble ? Sill + 1 : Sill)
            && door[x, y] != Frame
            && !(door[x, y] == Line && (door[x - 1, y] == Frame || door[x + 1, y] == Frame));
        return door.Map(
            (x, y, c) =>
            {
                if (!IsLeaf(x, y))
                    return c;
                int hinge = isDouble && x >= door.Width / 2 ? door.Width - edge - 1 : edge,
                    away = Math.Abs(x - hinge);
                if (away == seen)
                    return Line;
                if (away > seen)
                    return IsLeaf(x, y + 2) ? Dark : Floor;
                // Stretches the seen columns back over the whole leaf: at stage 1 of that door,
                // away 3 reads 3 * 10 / 6 = 5 columns from the hinge.
                int from = hinge + Math.Sign(door.Width / 2 - hinge) * (away * width / Math.Max(1, seen));
                return IsLeaf(from, y) ? door[from, y] : Line;
            }
        );
    }
}
