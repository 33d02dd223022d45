using Engine;
using Vorn.Management;

namespace Vorn.Systems.Effect;

/// <summary>Colours for the corners of the particles' meshes, by the names of the meshes.</summary>
public sealed class EffectVertexColorDictionary
{
    public const string MeshGroupName = "effects_meshes",
        PackageAssetName = "package";

    static readonly Kept<EffectVertexColorDictionary> own = new(static () => new());
    public static EffectVertexColorDictionary Instance => own.Value;

    readonly Dictionary<string, uint[]> vertexColorDic = [];

    /// <summary>Reads the package, which must be loaded by then. Effects that were loaded before keep the colours they have.</summary>
    public void Initialize()
    {
        vertexColorDic.Clear();
        var package = AssetSet.Get<TextAsset>(MeshGroupName, PackageAssetName)
            ?? throw new InvalidOperationException("Not found package! Please check if you are calling before loading");
        foreach (var data in Json.Read<EffectVertexColorDataPackage>(package.Text)?.datas ?? [])
            vertexColorDic.Add(data.name, [.. data.colors.Select(c => Color.FromBytes(c.r, c.g, c.b, c.a).Packed)]);
    }

    /// <summary>A mesh that the package does not know, or that has another number of corners, stays as it is.</summary>
    public void AttachmentVertexColor(Mesh mesh)
    {
        if (vertexColorDic.TryGetValue(mesh.Name, out var colors) && colors.Length == mesh.Count)
            colors.CopyTo(mesh.Tints);
    }

    /// <summary>The same for every mesh of an effect.</summary>
    internal void AttachmentVertexColor(Template effect)
    {
        if (vertexColorDic.Count == 0)
            return;
        foreach (var particles in effect.Root.Gather<Particles>(asleep: true))
            if (particles.Mesh is { } mesh)
                AttachmentVertexColor(mesh);
    }
}

/// <summary>The file with all of them.</summary>
[JsonRecord]
public sealed partial class EffectVertexColorDataPackage
{
    public EffectVertexColorData[] datas = [];
}

/// <summary>A mesh, and a colour for each of its corners.</summary>
[JsonRecord]
public sealed partial class EffectVertexColorData
{
    public string name = "";
    public EffectVertexColor[] colors = [];
}

/// <summary>One colour, a byte for each part.</summary>
[JsonRecord]
public sealed partial class EffectVertexColor
{
    public byte r,
        g,
        b,
        a;
}
