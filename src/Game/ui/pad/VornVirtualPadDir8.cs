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

    /// <summary>The same figure in one colour, a pixel aside: its outline.</summary>
    readonly LiveList<Picture> rims = new();

    /// <summary>Who stands on the lever is so many times as large.</summary>
    public float LeverCharaScale
    {
        get;
        set
        {
            field = value;
            who.Sprite = null; // drawn anew
        }
    } = 1;
    static readonly Vector2[] sides = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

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
        float size =
            Math.Clamp(MathF.Floor(ProportionalityFactor / Math.Max(sprite.Area.Width, sprite.Area.Height)), 1, MaxCharaScale)
            * LeverCharaScale;
        who.Box.Size = new Vector2(sprite.Area.Width, sprite.Area.Height) * size;
        who.Node.Scale = new(body.Flip ? -1 : 1, 1, 1);
        for (int i = 0; i < rims.Count; i++)
            if (rims[i] is { } rim)
            {
                rim.Sprite = sprite;
                rim.Box.Size = who.Box.Size;
                rim.Box.Offset = who.Box.Offset + sides[i] * size;
                rim.Node.Scale = who.Node.Scale;
            }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        (lever.Active, leverHeld.Active) = (!IsTouchArea, IsTouchArea);
    }
}
