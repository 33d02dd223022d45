/*
 * Keeps a second set of renderers on the minimap layer that copies those of another entity. Init
 * builds one mirror for each source and nests the mirrors in the same way. UpdateSprite then
 * copies place, colour and sprite, and must be called again after a change, since nothing here
 * watches the sources.
 */
using System.Numerics;
using Engine;

namespace Vorn.Entity.Field;

/// <summary>Shows the same as an entity once more, for the small map only.</summary>
public sealed partial class FieldMinimapEntity : FieldEntity
{
    /// <summary>
    /// The same index in both lists makes a pair, so they are filled and cleared together.
    /// </summary>
    [MayBeEmpty]
    readonly LiveList<Renderer> sources = new(),
        mirrors = new();
    partial Node? offsetObject { get; set; }

    public void Init(LiveList<Renderer> renderers, Vector3 offset)
    {
        offsetObject?.Place = offset;
        sources.Clear();
        foreach (var mirror in mirrors)
            mirror.Node.Destroy();
        mirrors.Clear();
        // A parent is found only if it came earlier in the list: of three rows, the first hangs on
        // offsetObject, the second on the first mirror, the third on the second.
        foreach (var source in renderers)
        {
            // Rows of a tall thing stand on each other.
            var parent = sources.IndexOf(source.Node.Parent?.Get<Renderer>()!) is >= 0 and var below
                ? mirrors[below]!.Node
                : offsetObject ?? Node;
            var node = new Node(source.Node.Name, parent) { Layer = Layer.MinimapRender };
            Renderer mirror = source is MeshView mesh ? Of(mesh) : node.Add<SpriteView>();
            mirror.Material = source.Material;
            sources.Add(source);
            mirrors.Add(mirror);

            MeshView Of(MeshView mesh)
            {
                var view = node.Add<MeshView>();
                view.Mesh = mesh.Mesh;
                return view;
            }
        }
        UpdateSprite();
    }

    /// <summary>The entity looks different or stands elsewhere within its place.</summary>
    public void UpdateSprite()
    {
        // Places are copied as they are, which fits only because Init rebuilt the nesting. Mesh
        // and material are handed over in Init alone.
        for (int i = 0; i < sources.Count; i++)
        {
            if (sources[i] is not { } source || mirrors[i] is not { } mirror)
                continue;
            (mirror.Node.Place, mirror.Color) = (source.Node.Place, source.Color);
            if (source is SpriteView from && mirror is SpriteView to)
                (to.Sprite, to.Flip, to.Size, to.Repeats) = (from.Sprite, from.Flip, from.Size, from.Repeats);
        }
    }
}
