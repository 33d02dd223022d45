using System.Numerics;
using Engine;

namespace Vorn.UI.Pad;

/// <summary>The pad of the field: a compass rose. On its lever stands whoever or whatever is steered; it lights up under the thumb.</summary>
public sealed partial class VornVirtualPadDir8 : System.Touch.VirtualPadDir8
{
    /// <summary>Units that the figure may fill, and how many of them a pixel takes.</summary>
    const float ProportionalityFactor = 160;
    const int MaxCharaScale = 8;

    partial Node lever { get; set; }
    partial Node leverHeld { get; set; }
    partial Picture who { get; set; }

    protected override void OnWake() => Init();

    public void SetPadAccessor(IPadAccessor player)
    {
        player.UpdateSpriteAnimCallback = UpdateCenterLeverChara;
        if (player.SpriteRenderer is { } body)
            UpdateCenterLeverChara(body);
    }

    void UpdateCenterLeverChara(SpriteView body)
    {
        if (body.Sprite is not { } sprite || sprite == who.Sprite && body.Flip == who.Node.Scale.X < 0)
            return;
        who.Sprite = sprite;
        float size = Math.Clamp(MathF.Floor(ProportionalityFactor / Math.Max(sprite.Area.Width, sprite.Area.Height)), 1, MaxCharaScale);
        who.Box.Size = new Vector2(sprite.Area.Width, sprite.Area.Height) * size;
        who.Node.Scale = new(body.Flip ? -1 : 1, 1, 1);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        (lever.Active, leverHeld.Active) = (!IsTouchArea, IsTouchArea);
    }
}
