using System.Numerics;

namespace Engine;

/// Where a node is: x right, y up, z away from the viewer; its own values, and those in the world.
partial class Node
{
    public Vector3 Place
    {
        get => World.Nodes.Motion(Row).Place;
        set
        {
            ref var motion = ref World.Nodes.Motion(Row);
            motion.Place = value;
            if (motion.Stale < Stale.Place)
                Touch(Stale.Place);
        }
    }

    /// <summary>Degrees about z, then x, then y; read back as 0 to 360.</summary>
    public Vector3 Turn
    {
        get => World.Nodes[Row].Turn;
        set
        {
            World.Nodes[Row].Turn = Angles.Wrap(value);
            Touch();
        }
    }
    public Vector3 Scale
    {
        get => World.Nodes[Row].Scale;
        set
        {
            World.Nodes[Row].Scale = value;
            Touch();
        }
    }
    public Quaternion Rotation
    {
        get => Angles.ToRotation(Turn);
        set => Turn = Angles.ToDegrees(value);
    }

    public Vector3 WorldPlace
    {
        get => Matrix.Translation;
        set => Place = parent is { } p && Matrix4x4.Invert(p.Matrix, out var back) ? Vector3.Transform(value, back) : value;
    }
    public Quaternion WorldRotation
    {
        get => parent is { } p ? p.WorldRotation * Rotation : Rotation;
        set => Rotation = parent is { } p ? Quaternion.Inverse(p.WorldRotation) * value : value;
    }
    public Vector3 WorldTurn
    {
        get => Angles.ToDegrees(WorldRotation);
        set => WorldRotation = Angles.ToRotation(value);
    }

    /// <summary>The product of all scales up to the root.</summary>
    public Vector3 WorldScale => parent is { } p ? p.WorldScale * Scale : Scale;

    /// <summary>Its own directions, as they point in the world.</summary>
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, WorldRotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, WorldRotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, WorldRotation);

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, Matrix);

    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(Matrix, out var back) ? Vector3.Transform(point, back) : default;

    /// <summary>Turns on about an axis of its own.</summary>
    public void TurnAbout(Vector3 axis, float degrees) =>
        Rotation *= Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), Angles.ToRadians(degrees));

    /// <summary>Points its forward axis at a place of the world.</summary>
    public void LookAt(Vector3 point, Vector3 up) => WorldRotation = Angles.Look(point - WorldPlace, up);

    /// <summary>Whether its place in the world changed since this was last set to false.</summary>
    public bool HasMoved
    {
        get => seen is null || seen.Value != Matrix;
        set
        {
            if (value)
                seen = null;
            else
                (seen ??= new(default)).Value = Matrix;
        }
    }
    System.Runtime.CompilerServices.StrongBox<Matrix4x4>? seen;

    /// <summary>From its own space to the world. Setting it finds the place, turn and scale that lead there.</summary>
    internal Matrix4x4 Matrix
    {
        get => Settled;
        set
        {
            var own = parent is { } p && Matrix4x4.Invert(p.Matrix, out var back) ? value * back : value;
            (Place, Rotation, Scale) = Angles.Split(own);
        }
    }

    /// <summary>The same where it lies, for those who read many.</summary>
    internal ref readonly Matrix4x4 Settled => ref World.Nodes.Settled(Row);

    void Touch(Stale what = Stale.All)
    {
        Mark(what);
        if (Space.IsUnsettled)
            Space.Settle();
    }

    void Mark(Stale what)
    {
        ref var motion = ref World.Nodes.Motion(Row);
        if (motion.Stale >= what)
            return;
        motion.Stale = what;
        if (HasShapes)
            Space.Note(this);
        if (!motion.IsParent)
            return;
        foreach (var kid in Children)
            kid.Mark(what);
    }
}
