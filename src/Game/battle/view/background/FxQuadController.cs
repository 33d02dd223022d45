/*
 * Puts the render targets of the effect cameras on quads as high as the battle camera's view, and
 * does so again when the screen size changes. Reverse mirrors the quads and remembers the side for
 * whoever asks.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;

namespace Vorn.Battle;

/// <summary>Shows the pictures of the four cameras that look at effects, turned round when the effect comes from the other side.</summary>
public sealed partial class FxQuadController : Component
{
    readonly LiveList<SpriteView> meshRenderers = new();
    bool isReverse;

    public void Init()
    {
        float height = 2 * CommonCamera.Instance!.CameraBattle.HalfHeight;
        // Quad i belongs to camera Effect1 + i; a missing quad or target is passed over.
        for (int i = 0; i < Math.Min(4, meshRenderers.Count); i++)
        {
            if (
                meshRenderers[i] is not { } quad
                || CommonCamera.Instance.GetCamera(CommonCamera.CameraType.Effect1 + i).Target is not { } picture
            )
                continue;
            quad.Sprite = new(picture, new(0, 0, picture.Width, picture.Height), new(.5f));
            // Fills the height and keeps the proportions: 640 by 320 with a HalfHeight of 5
            // becomes 20 by 10.
            quad.Size = new Vector2(picture.Width, picture.Height) * height / picture.Height;
        }
    }

    protected override void OnUpdate()
    {
        if (CommonCamera.Instance!.ScreenSizeIsChanged())
            Init();
    }

    public void Reverse(bool isReverse)
    {
        this.isReverse = isReverse;
        foreach (var quad in meshRenderers)
            quad.Node.Scale = quad.Node.Scale with { X = MathF.Abs(quad.Node.Scale.X) * (isReverse ? -1 : 1) };
    }

    public bool IsRverse() => isReverse;
}
