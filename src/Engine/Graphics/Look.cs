using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What a colour is multiplied with before it is added to the picture; materials store the numbers.</summary>
public enum BlendFactor : byte
{
    Zero,
    One,
    DestinationColor,
    SourceColor,
    OneMinusDestinationColor,
    SourceAlpha,
    OneMinusSourceColor,
    DestinationAlpha,
    OneMinusDestinationAlpha,
    SourceAlphaSaturate,
    OneMinusSourceAlpha,
}

/// <summary>When a pixel is drawn, by its distance and the one that is there; materials store the numbers.</summary>
public enum DepthTest : byte
{
    Off,
    Never,
    Less,
    Equal,
    LessEqual,
    Greater,
    NotEqual,
    GreaterEqual,
    Always,
}

/// <summary>Whether a material leaves marks in the picture, or is drawn only where none is higher than its own number.</summary>
enum StencilUse : byte
{
    None,
    Test,
    Mark,
}

/// <summary>How pixels get into the picture: blending, depth and stencil.</summary>
readonly record struct Look(
    BlendFactor Source,
    BlendFactor Destination,
    DepthTest Depth,
    bool WritesDepth,
    StencilUse Stencil,
    byte Reference
)
{
    /// <summary>Clear pixels change nothing.</summary>
    internal bool KeepsGround =>
        Destination == BlendFactor.OneMinusSourceAlpha && Source is BlendFactor.One or BlendFactor.SourceAlpha && !WritesDepth;

    internal static BlendingFactor Factor(BlendFactor f) =>
        f switch
        {
            BlendFactor.Zero => BlendingFactor.Zero,
            BlendFactor.DestinationColor => BlendingFactor.DstColor,
            BlendFactor.SourceColor => BlendingFactor.SrcColor,
            BlendFactor.OneMinusDestinationColor => BlendingFactor.OneMinusDstColor,
            BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
            BlendFactor.OneMinusSourceColor => BlendingFactor.OneMinusSrcColor,
            BlendFactor.DestinationAlpha => BlendingFactor.DstAlpha,
            BlendFactor.OneMinusDestinationAlpha => BlendingFactor.OneMinusDstAlpha,
            BlendFactor.SourceAlphaSaturate => BlendingFactor.SrcAlphaSaturate,
            BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
            _ => BlendingFactor.One,
        };

    internal static DepthFunction Function(DepthTest t) =>
        t == DepthTest.Off ? DepthFunction.Always : DepthFunction.Never + (t - DepthTest.Never);
}
