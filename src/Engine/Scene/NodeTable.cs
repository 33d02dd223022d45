using System.Numerics;

namespace Engine;

/// <summary>What of a node's matrix is older than what it is made from. Most nodes are only moved.</summary>
enum Stale : byte
{
    Nothing,
    Place,
    All,
}

/// <summary>What changes whenever a node moves. It lies by itself, since thousands may move in one frame.</summary>
struct NodeMotion
{
    internal Vector3 Place;
    internal Stale Stale;
    internal bool IsParent; // or was one: others needn't look for children

    internal static readonly NodeMotion Rest = new() { Stale = Stale.All };
}

/// <summary>The other numbers of one node, side by side: who needs one of them mostly needs several.</summary>
struct NodeRow
{
    internal Vector3 Turn,
        Scale;
    internal int Parent; // 0 for a root
    internal Layer Layer;
    internal bool Active,
        Shown;
    internal float Stretch; // how much larger the matrix makes things, at most
    internal Matrix4x4 Matrix;

    internal static readonly NodeRow Rest = new() { Scale = Vector3.One };
}

/// <summary>The rows of all nodes in one piece of memory.</summary>
sealed class NodeTable
{
    readonly Stack<int> free = [];
    NodeRow[] rows = new NodeRow[1024];
    NodeMotion[] motions = new NodeMotion[1024];
    int count;

    /// <summary>Not to be kept while nodes are made: the rows may move.</summary>
    internal ref NodeRow this[int row] => ref rows[row];

    internal ref NodeMotion Motion(int row) => ref motions[row];

    internal int Take()
    {
        if (!free.TryPop(out int row))
            row = count++;
        if (row == rows.Length)
        {
            Array.Resize(ref rows, row * 2);
            Array.Resize(ref motions, row * 2);
        }
        Clean(row);
        return row;
    }

    internal void Give(int row)
    {
        if (row != 0)
            free.Push(row);
    }

    /// <summary>Forgets what stale references wrote into row 0.</summary>
    internal void Clean() => Clean(0);

    void Clean(int row) => (rows[row], motions[row]) = (NodeRow.Rest, NodeMotion.Rest);

    internal void Copy(int from, int to)
    {
        var (shown, parent) = (rows[to].Shown, rows[to].Parent);
        rows[to] = rows[from] with { Shown = shown, Parent = parent };
        motions[to] = motions[from] with { Stale = Stale.All };
    }

    /// <summary>From a node's own space to the world, after all that moved above it.</summary>
    internal ref readonly Matrix4x4 Settled(int row)
    {
        Settle(row);
        return ref rows[row].Matrix;
    }

    internal void Settle(int row)
    {
        ref var motion = ref motions[row];
        if (motion.Stale != Stale.Nothing)
            Renew(row, ref motion);
    }

    void Renew(int row, ref NodeMotion motion)
    {
        ref var node = ref rows[row];
        if (node.Parent != 0)
            Settle(node.Parent);
        ref var parent = ref rows[node.Parent];
        if (motion.Stale == Stale.Place && node.Parent != 0)
            node.Matrix.W = Put(motion.Place, parent.Matrix);
        else
            RenewAll(ref node, motion.Place, parent);
        motion.Stale = Stale.Nothing;
    }

    /// <summary>Where a matrix of a node or a camera's view puts a point.</summary>
    internal static Vector4 Put(in Vector3 point, in Matrix4x4 by)
    {
        var place = by.X * point.X;
        place = Vector4.FusedMultiplyAdd(by.Y, new(point.Y), place);
        place = Vector4.FusedMultiplyAdd(by.Z, new(point.Z), place);
        return place + by.W;
    }

    static void RenewAll(ref NodeRow node, Vector3 place, in NodeRow parent)
    {
        var own = Own(node, place);
        node.Matrix = node.Parent == 0 ? own : own * parent.Matrix;
        var sides = Vector4.Abs(node.Matrix.X) + Vector4.Abs(node.Matrix.Y) + Vector4.Abs(node.Matrix.Z);
        node.Stretch = sides.X + sides.Y + sides.Z;
    }

    /// <summary>The matrix of a node within its parent.</summary>
    static Matrix4x4 Own(in NodeRow node, Vector3 place)
    {
        var m = Matrix4x4.CreateScale(node.Scale);
        var turn = node.Turn;
        if (turn != default)
            m *=
                Matrix4x4.CreateRotationZ(Angles.ToRadians(turn.Z))
                * Matrix4x4.CreateRotationX(Angles.ToRadians(turn.X))
                * Matrix4x4.CreateRotationY(Angles.ToRadians(turn.Y));
        m.Translation = place;
        return m;
    }
}
