using Engine;

namespace Vorn.Entity;

/// <summary>How an animation of sprites goes on at its end.</summary>
public enum AnimationPlayMode
{
    One,
    Loop,
    BackAndForth,

    /// <summary>It shows how far the present step has come.</summary>
    LinkToMovement,
}

/// <summary>All animations of a figure, as the text beside its sprites tells them.</summary>
[JsonRecord]
public sealed partial class AnimAssetDatas
{
    public AnimAssetData[] animation = [];

    /// <summary>0 for usual pictures, 1 for light that is added.</summary>
    public int shader_type;

    public AnimAssetData? GetDataByName(string name)
    {
        foreach (var a in animation)
            if (a.name == name)
                return a;
        return null;
    }
}

/// <summary>Sprites shown one after the other.</summary>
[JsonRecord]
public sealed partial class AnimAssetData
{
    /// <summary>Down, up, left and right; every figure has them.</summary>
    public const string CommonAnimDefault = "Default",
        CommonAnimWalkB = "WalkB",
        CommonAnimWalkL = "WalkL",
        CommonAnimWalkR = "WalkR";

    public string name = "";
    public AnimAssetFrameData[] frames = [];

    /// <summary>Seconds for all frames together.</summary>
    public float play_speed;
    public int play_mode;
    public bool is_reverse;

    /// <summary>What follows when it is over, or played again while it runs.</summary>
    public string next_anim_name = "";
}

/// <summary>One sprite of an animation, and how it is shown.</summary>
[JsonRecord]
public sealed partial class AnimAssetFrameData
{
    public string sprite_name = "";
    public float offsetx,
        offsety,
        alpha = 1;
    public AnimAssetColor rgb = new();

    /// <summary>Mirrored against the rest of the animation.</summary>
    public bool flip;
}

/// <summary>A colour as the texts write it.</summary>
[JsonRecord]
public sealed partial class AnimAssetColor
{
    public float r = 1,
        g = 1,
        b = 1,
        a = 1;
    public Color Color => new(r, g, b, a);
}
