using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws something in the world, with material values of its own.</summary>
public abstract partial class Renderer : Component
{
    static int births;
    static readonly List<Renderer> all = [];
    readonly int birth = ++births;
    Material? own;
    internal int Row; // of its node, while it is shown

    private protected Renderer() { }

    /// <summary>What its picture is multiplied with.</summary>
    public Color Color
    {
        get;
        set
        {
            field = value;
            tint = value.Packed;
        }
    } = Color.White;
    uint tint = uint.MaxValue;

    /// <summary>This renderer's own values; made when first asked for. Copies get copies of them.</summary>
    public Material Material
    {
        get => own ??= new(Usual);
        set => own = value;
    }

    /// <summary>All that run, in order of creation.</summary>
    internal static ReadOnlySpan<Renderer> All => CollectionsMarshal.AsSpan(all);
    internal Material Look => own ?? (plain ??= Usual.Plain);
    internal uint Tint => tint;
    static Shader Usual => usual ??= Shader.Named("Sprites/Default");
    static Shader? usual;
    static Material? plain;

    protected override void OnShown()
    {
        Row = Node.Row;
        int at = all.Count;
        if (at > 0 && all[^1].birth > birth)
            at = ~all.BinarySearch(this, byBirth);
        all.Insert(at, this);
    }

    protected override void OnHidden()
    {
        if (all.BinarySearch(this, byBirth) is >= 0 and var at)
            all.RemoveAt(at);
    }

    static readonly Comparer<Renderer> byBirth = Comparer<Renderer>.Create((a, b) => a.birth.CompareTo(b.birth));

    /// <summary>How far its picture goes from its place, before any scale; 0 for nothing to draw.</summary>
    internal abstract float Reach { get; }

    /// <summary>Adds it to the batch.</summary>
    internal abstract void Draw(in Matrix4x4 place);
}
