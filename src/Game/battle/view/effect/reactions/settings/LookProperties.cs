using System.Numerics;
using Engine;
using Vorn.Systems.Camera;

namespace Vorn.Battle.Effect;

/// <summary>Colours and cuts.</summary>
public sealed partial class ShaderProperty : Record
{
    public Gradient TintColor = new();
    public float TintWeight = 1;
    public Color DamageColor1 = Color.White,
        DamageColor2 = Color.Clear;
    public float DamageWeight = 1,
        DamageSpeed;

    /// <summary>Blend factors, as shaders number them.</summary>
    public int SrcBlend = 5,
        DstBlend = 10;

    /// <summary>Both halves slide so far apart, at this part of the height.</summary>
    public float CuttingRange,
        CuttingHeight = .5f;
    public Color OverrideTargetColor,
        HollowColor;
    public bool isFlipX;
    public Curve OffsetCurveX = new(),
        OffsetCurveY = new();
}

/// <summary>Negative colours, and large dots.</summary>
public sealed partial class BackGroundProperty : Record
{
    public float NegaPosiWeight = 1;

    /// <summary>Dots along the longer side.</summary>
    public int DotSize = 8;
}

/// <summary>Light that is added, or a colour that multiplies.</summary>
public enum ColorType
{
    Additional,
    Multiplication,
}

/// <summary>A second picture that slides over the first.</summary>
public sealed partial class MultiSpriteProperty : Record
{
    public partial Texture? Texture { get; set; }

    /// <summary>How much of the first it covers.</summary>
    public float Overlapped;
    public Vector2 ScrollSpeed;
    public RasterStatus rasterStatus = new();
    public ColorType ColorType;
    public Color Color = Color.White;
    public bool useRepeatTime;
    public float repeatTime;
}

/// <summary>Somebody slides away behind an edge that hides him.</summary>
public sealed partial class CharacterMaskProperty : Record
{
    public Curve x = new((0, 0), (1, 1)),
        y = new((0, 0), (1, 1));
    public Vector2 endPosition;
    public float scrollTime = 1,
        maskUp,
        maskDown,
        maskLeft,
        maskRight;
}

/// <summary>What is lighter in the mask goes first.</summary>
public sealed partial class DissolveProperty : Record
{
    public partial Texture? texture { get; set; }
    public Curve alpha = new((0, 1), (1, 0));
}

/// <summary>A trail of fading images.</summary>
public sealed partial class AfeterImageProperty : Record
{
    /// <summary>How many there are at most.</summary>
    public int size = 5;

    /// <summary>Units from one to the next.</summary>
    public float distance = 12;

    /// <summary>The part of the reaction's time in which new ones come.</summary>
    public float duration = 1;
    public float lifeTime,
        fadeTime = .3f,
        defalutAlpha = .6f;
}

/// <summary>For how long somebody stands on his head, and after what time.</summary>
public sealed partial class CharaReverseProperty : Record
{
    public float activeTime = 1,
        delayTime;
}

/// <summary>Whether signs of conditions are seen, and their clocks stand.</summary>
public sealed partial class ConditionEffectViewProperty : Record
{
    public bool isActiveEffectView,
        isStopDamageTimer;
}

/// <summary>How the picture shakes; Duration is the time from one jump to the next, or how far a unit trembles.</summary>
public sealed partial class CameraProperty : Record
{
    public Shaker.Type shakerType;
    public float Duration = .05f;
}
