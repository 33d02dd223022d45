using System.Numerics;

namespace Vorn.Battle;

/// <summary>Ladders of rows one pixel high, so that each row of a picture can move on its own. The pivot goes from -1 to 1; four points belong to a row.</summary>
public static class MeshRendererLogic
{
    /// <summary>The middle of the picture's lower edge.</summary>
    public static readonly Vector2 Feet = new(0, -1);

    /// <summary>One row more than the picture has: the last one closes it and shows nothing.</summary>
    public static int CountPoints(int height) => 4 * (height + 1);

    public static int CountTriangles(int height) => 4 * height;

    public static void CreateVertices(Span<Vector3> points, int width, int height, Vector2 pivot) =>
        UpdateVertices(points, width, height, 0, 0, default, pivot);

    /// <summary>A wave runs through the rows.</summary>
    public static void UpdateVertices(
        Span<Vector3> points,
        int width,
        int height,
        float startDegree,
        float frequency,
        Vector2 distortionFactor,
        Vector2 pivot
    )
    {
        for (int row = 0; row <= height; row++)
            Row(
                points,
                row,
                width,
                width / 2,
                height,
                pivot,
                distortionFactor == default ? default : distortionFactor * MathF.Sin(startDegree + row * frequency)
            );
    }

    /// <summary>Cut across: the upper part slides to the left, the lower one to the right.</summary>
    public static void Cutting(Span<Vector3> points, int width, int height, float range, float cutValue, Vector2 pivot)
    {
        for (int row = 0; row <= height; row++)
            Row(points, row, width, width * .5f, height, pivot, new(row > height * cutValue ? -range : range, 0));
    }

    /// <summary>Leans over, more with each row.</summary>
    public static void CreateDiagonalVertices(
        Span<Vector3> points,
        int width,
        int height,
        Vector2 pivot,
        float animCurrentTime,
        float animEndTime,
        bool isReverse,
        float power
    )
    {
        float t = animCurrentTime / animEndTime is var part && float.IsNaN(part) ? 0 : Math.Clamp(part, 0, 1);
        for (int row = 0; row <= height; row++)
            Row(points, row, width, width / 2, height, pivot, new((isReverse ? 1 - t : t) * power * row, 0));
    }

    /// <summary>Where a body grows when it breathes in: a pixel above its hips, and one at the chest of large ones.</summary>
    const float hips = .36f,
        chest = .6f;

    /// <summary>Breathes in by so many pixels, and throws its upper end to the right.</summary>
    public static void Pose(Span<Vector3> points, int height, int breath, float right)
    {
        for (int row = 0; row <= height; row++)
        {
            float part = (float)row / height;
            Vector3 shift = new(
                MathF.Round(right * part * part),
                (breath > 0 && part > hips ? 1 : 0) + (breath > 1 && part > chest ? 1 : 0),
                0
            );
            if (shift == default)
                continue;
            foreach (ref var point in points.Slice(row * 4, 4))
                point += shift;
        }
    }

    static void Row(Span<Vector3> points, int row, int width, float half, int height, Vector2 pivot, Vector2 shift)
    {
        float middle = width * .5f * -pivot.X + shift.X,
            y = row - (pivot.Y + 1) / 2 * height + shift.Y;
        var four = points.Slice(row * 4, 4);
        four[0] = new(middle - half, y, 0);
        four[1] = new(middle + half, y, 0);
        four[2] = new(middle - half, y + 1, 0);
        four[3] = new(middle + half, y + 1, 0);
    }

    /// <summary>The whole texture on the whole ladder.</summary>
    public static void CreateUv(Span<Vector2> uv, int height) => Uv(uv, height, 1, 1f / Math.Max(1, height), 0);

    /// <summary>A texture that is so many times as high as the ladder, pixel on pixel.</summary>
    public static void CreateUv(Span<Vector2> uv, int width, int height, float weight, float scroll) =>
        Uv(uv, height, (float)width / height / weight, 1f / height / weight, scroll);

    static void Uv(Span<Vector2> uv, int height, float right, float step, float scroll)
    {
        for (int row = 0; row <= height; row++)
        {
            float low = row * step + scroll,
                high = (row + 1) * step + scroll;
            (uv[row * 4], uv[row * 4 + 1], uv[row * 4 + 2], uv[row * 4 + 3]) = (
                new(0, low),
                new(right, low),
                new(0, high),
                new(right, high)
            );
        }
    }

    /// <summary>Two for each row, and two between it and the next.</summary>
    public static void CreateTrianges(Span<int> triangles, int height)
    {
        for (int k = 0, at = 0; k < 2 * height; k++)
            foreach (int corner in (ReadOnlySpan<int>)[2 * k + 1, 2 * k, 2 * k + 2, 2 * k + 1, 2 * k + 2, 2 * k + 3])
                triangles[at++] = corner;
    }
}
