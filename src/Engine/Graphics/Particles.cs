using System.Numerics;

namespace Engine;

/// <summary>
/// A stream of sprites that live for a while. Values with two numbers are drawn anew for each of them, from the first to the second.
/// It starts when it is shown, and anew each time that it is shown again.
/// </summary>
public sealed partial class Particles : Renderer, IMain
{
    public string Main => nameof(Sprite);
    public partial Sprite? Sprite { get; set; }

    /// <summary>Shown one after the other over the life of each, in place of one sprite.</summary>
    [MayBeEmpty]
    public LiveList<Sprite> Frames { get; } = new();

    /// <summary>With four points: the shape and the colours of each, in place of the sprite's rectangle.</summary>
    public partial Mesh? Mesh { get; set; }
    public bool Flip { get; set; }

    /// <summary>Seconds for which it sends out; then it ends or begins anew.</summary>
    public float Length { get; set; } = 1;
    public bool Loops { get; set; }

    /// <summary>How many come at once at its beginning, and how many in each second after that.</summary>
    public int Burst { get; set; }
    public float Rate { get; set; }

    /// <summary>Where they are born: a rectangle around its place, or what fits into it round.</summary>
    public Vector2 Area { get; set; }
    public bool IsRound { get; set; }

    /// <summary>Colours them by their place in the rectangle, so that they form this picture.</summary>
    public partial Texture? Picture { get; set; }

    /// <summary>Seconds.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    /// <summary>Degrees, 0 to the right and 90 up.</summary>
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>Units in a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>What is added to the speed in each second.</summary>
    public Vector2 Pull { get; set; }
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Degrees at birth, and degrees in a second.</summary>
    public Vector2 Turn { get; set; }
    public Vector2 Spin { get; set; }
    public Curve? SizeOverLife { get; set; }
    public Gradient? ColorOverLife { get; set; }

    /// <summary>Those that were sent out stay where they are when it moves.</summary>
    public bool InWorld { get; set; }

    /// <summary>Until the last one is gone.</summary>
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>Goes on after a pause; otherwise begins anew.</summary>
    public void Play()
    {
        if (!IsPaused)
            Begin();
        (IsPlaying, IsPaused) = (true, false);
    }

    public void Pause() => (IsPlaying, IsPaused) = (false, IsPlaying || IsPaused);

    /// <summary>Sends out no more; what is there lives on.</summary>
    public void Stop() => hasEnded = true;

    protected override void OnShown()
    {
        base.OnShown();
        IsPaused = false;
        Play();
    }
}
