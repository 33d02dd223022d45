using System.Numerics;

namespace Engine;

/// <summary>Degrees, rotations and directions. Turns are about z, then x, then y.</summary>
public static class Angles
{
    public static float ToRadians(float degrees) => degrees * (MathF.PI / 180);

    public static float ToDegrees(float radians) => radians * (180 / MathF.PI);

    /// <summary>The same angle from 0 up to 360.</summary>
    public static float Wrap(float degrees) => degrees is >= 0 and < 360 ? degrees : (degrees % 360 + 360) % 360;

    public static Vector3 Wrap(Vector3 degrees) => new(Wrap(degrees.X), Wrap(degrees.Y), Wrap(degrees.Z));

    public static Quaternion ToRotation(Vector3 degrees) =>
        degrees == default
            ? Quaternion.Identity
            : Quaternion.CreateFromYawPitchRoll(ToRadians(degrees.Y), ToRadians(degrees.X), ToRadians(degrees.Z));

    public static Vector3 ToDegrees(Quaternion rotation)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        float sin = -m.M32;
        if (Math.Abs(sin) > .99999f)
            return Wrap(new Vector3(sin > 0 ? 90 : 270, ToDegrees(MathF.Atan2(-m.M13, m.M11)), 0)); // looking straight down or up: only one of two turns counts
        return Wrap(new Vector3(ToDegrees(MathF.Asin(sin)), ToDegrees(MathF.Atan2(m.M31, m.M33)), ToDegrees(MathF.Atan2(m.M12, m.M22))));
    }

    /// <summary>The rotation whose forward axis points along a direction, with its top towards up.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Cross(up, forward);
        right = right.LengthSquared() < 1e-12f ? Vector3.Cross(Math.Abs(forward.Y) < .9f ? Vector3.UnitY : Vector3.UnitZ, forward) : right;
        right = Vector3.Normalize(right);
        var top = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(
            new(right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)
        );
    }

    /// <summary>From one direction to another about an axis, -180 to 180.</summary>
    public static float Between(Vector3 from, Vector3 to, Vector3 axis)
    {
        var cross = Vector3.Cross(from, to);
        float angle = ToDegrees(MathF.Atan2(cross.Length(), Vector3.Dot(from, to)));
        return Vector3.Dot(axis, cross) < 0 ? -angle : angle;
    }

    /// <summary>Takes a matrix apart. A mirrored one gives a negative x scale, which is how flat things are mirrored.</summary>
    internal static (Vector3 Place, Quaternion Rotation, Vector3 Scale) Split(Matrix4x4 m)
    {
        Vector3 x = new(m.M11, m.M12, m.M13),
            y = new(m.M21, m.M22, m.M23),
            z = new(m.M31, m.M32, m.M33);
        var scale = new Vector3(x.Length(), y.Length(), z.Length());
        if (m.GetDeterminant() < 0)
        {
            scale.X = -scale.X;
        }
        if (scale.X != 0)
            x /= scale.X;
        if (scale.Y != 0)
            y /= scale.Y;
        z = scale.Z != 0 ? z / scale.Z : Vector3.Cross(x, y); // flattened things still have a rotation
        var rotation =
            x == default || y == default
                ? Quaternion.Identity
                : Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
        return (m.Translation, rotation, scale);
    }
}
