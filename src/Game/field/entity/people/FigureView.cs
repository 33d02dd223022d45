using Engine;

namespace Vorn.Entity.Field;

/// <summary>A sprite that is drawn twice, below and above a line: half-transparent tiles cover only the body, not the head.</summary>
public static class FigureView
{
    static readonly Prop border = "_AlphaThreshold",
        minU = "_MinU",
        maxU = "_MaxU",
        minV = "_MinV",
        maxV = "_MaxV",
        flipX = "_FlipX",
        srcBlend = "_SrcBlend",
        dstBlend = "_DstBlend";

    /// <summary>The head follows the body. When the sprite is another one, both learn where it lies in its texture.</summary>
    public static void Follow(SpriteView body, SpriteView? head, bool changeSprite)
    {
        if (head != null)
            (head.Node.Place, head.Flip, head.Color) = (body.Node.Place, body.Flip, body.Color);
        if (!changeSprite)
            return;
        Measure(body);
        if (head is null)
            return;
        head.Sprite = body.Sprite;
        Measure(head);
    }

    static void Measure(SpriteView view)
    {
        var (material, uv) = (view.Material, view.Sprite?.Uv ?? default);
        material[minU] = uv.X;
        material[maxU] = uv.Right;
        material[minV] = uv.Y;
        material[maxV] = uv.Top;
        material[flipX] = view.Flip ? -1 : 1;
    }

    /// <summary>Where the line is, as a part of the height.</summary>
    public static void SetBorder(SpriteView? body, SpriteView? head, float value)
    {
        body?.Material[border] = value;
        head?.Material[border] = value;
    }

    public static void CopyBlending(SpriteView? body, SpriteView? head)
    {
        if (body is null || head is null)
            return;
        (head.Material[srcBlend], head.Material[dstBlend]) = (body.Material[srcBlend], body.Material[dstBlend]);
    }
}
