namespace Engine;

/// <summary>How a host is opened.</summary>
public sealed record HostOptions
{
    public string Title { get; init; } = "Game";
    public (int Width, int Height) Size { get; init; } = (1280, 720);

    /// <summary>No display and no clock of its own: tests and tools move it by hand and look at its pictures.</summary>
    public bool Hidden { get; init; }

    /// <summary>Makes all chance repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>The asset tree; otherwise the nearest one.</summary>
    public string? AssetFolder { get; init; }

    /// <summary>The private folder; otherwise the player's own, or a new empty one for a hidden host.</summary>
    public string? SaveFolder { get; init; }

    /// <summary>The address of the first scene; all its nodes are switched on. A template is shown by itself.</summary>
    public string? StartScene { get; init; }

    /// <summary>In place of the system's cameras; a hidden host has none of those.</summary>
    public IReadOnlyList<CameraDevice>? Cameras { get; init; }

    /// <summary>A file that takes down all input, and one whose input is given again.</summary>
    public string? Record { get; init; }
    public string? Replay { get; init; }
}
