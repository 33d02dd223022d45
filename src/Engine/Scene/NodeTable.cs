using System.Numerics;

namespace Engine;

/// <summary>One column per property, so that a pass over all nodes reads only what it needs.</summary>
sealed class NodeTable
{
    internal Vector3[] Place = [],
        Turn = [],
        Scale = [];
    internal Matrix4x4[] Matrix = [];
    internal int[] Parent = []; // 0 for a root
    internal bool[] Active = [],
        Shown = [],
        Stale = [];
    internal Layer[] Layer = [];
    readonly Stack<int> free = [];
    int count;

    internal int Take()
    {
        if (!free.TryPop(out int row))
            row = count++;
        if (row >= Place.Length)
        {
            int n = Math.Max(1024, Place.Length * 2);
            Array.Resize(ref Place, n);
            Array.Resize(ref Turn, n);
            Array.Resize(ref Scale, n);
            Array.Resize(ref Matrix, n);
            Array.Resize(ref Parent, n);
            Array.Resize(ref Active, n);
            Array.Resize(ref Shown, n);
            Array.Resize(ref Stale, n);
            Array.Resize(ref Layer, n);
        }
        Place[row] = Turn[row] = default;
        Scale[row] = Vector3.One;
        Active[row] = Shown[row] = false;
        Stale[row] = true;
        Layer[row] = default;
        Parent[row] = 0;
        return row;
    }

    internal void Give(int row)
    {
        if (row != 0)
            free.Push(row);
    }

    /// <summary>Forgets what stale references wrote into row 0.</summary>
    internal void Clean()
    {
        Place[0] = Turn[0] = default;
        Scale[0] = Vector3.One;
        Layer[0] = default;
        Stale[0] = true;
    }

    internal void Copy(int from, int to)
    {
        Place[to] = Place[from];
        Turn[to] = Turn[from];
        Scale[to] = Scale[from];
        Layer[to] = Layer[from];
        Active[to] = Active[from];
        Stale[to] = true;
    }

    /// <summary>From a node's own space to the world, after all that moved above it.</summary>
    internal ref readonly Matrix4x4 Settled(int row)
    {
        if (Stale[row])
        {
            if (Parent[row] is not 0 and var parent)
                Settle(row, Settled(parent));
            else
                Matrix[row] = Own(row);
            Stale[row] = false;
        }
        return ref Matrix[row];
    }

    void Settle(int row, in Matrix4x4 parent)
    {
        if (Turn[row] != default)
        {
            Matrix[row] = Own(row) * parent;
            return;
        }
        var (scale, place) = (Scale[row], Place[row]);
        ref var m = ref Matrix[row];
        m.X = parent.X * scale.X;
        m.Y = parent.Y * scale.Y;
        m.Z = parent.Z * scale.Z;
        m.W = Vector4.Transform(new Vector4(place, 1), parent);
    }

    /// <summary>The matrix of a node within its parent. Most nodes are only moved.</summary>
    internal Matrix4x4 Own(int row)
    {
        var m = Matrix4x4.CreateScale(Scale[row]);
        var turn = Turn[row];
        if (turn != default)
            m *=
                Matrix4x4.CreateRotationZ(Angles.ToRadians(turn.Z))
                * Matrix4x4.CreateRotationX(Angles.ToRadians(turn.X))
                * Matrix4x4.CreateRotationY(Angles.ToRadians(turn.Y));
        m.Translation = Place[row];
        return m;
    }
}
