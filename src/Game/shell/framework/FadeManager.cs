using Engine;

namespace System.Fade;

/// <summary>The one colour over the whole screen: it covers everything before a change and clears afterwards.</summary>
public sealed partial class FadeManager : SingletonComponent<FadeManager>
{
    /// <summary>The cover's tone once the screen is clear.</summary>
    public static readonly Color FadeInColor = new(1, 1, 1, 0);

    /// <summary>How dense a cover may be over something that is read.</summary>
    const float readable = .7f;

    readonly List<Signal> covered = [];
    Action? fadeOutFinishedCallback,
        fadeInFinishedCallback;
    Color targetColor;
    bool isFadeInComplete,
        isInitialized;

    /// <summary>A fade that has just begun, or stands still with the game, is not yet to be seen.</summary>
    bool isCovering;

    partial Picture fadeImage { get; set; }

    protected override int Rank => Vorn.Ranks.FadeManager;

    /// <summary>How it looks now.</summary>
    public Color Cover
    {
        get
        {
            var (colour, tone) = (fadeImage.Color, fadeImage.Tone);
            return new(colour.R * tone.R, colour.G * tone.G, colour.B * tone.B, tone.A);
        }
    }

    /// <summary>Called once, a frame after the cover is full.</summary>
    public Action? FadeOutFinishedCallback
    {
        set => fadeOutFinishedCallback = value;
    }

    /// <summary>Called once, a frame after the screen is clear.</summary>
    public Action? FadeInFinishedCallback
    {
        set => fadeInFinishedCallback = value;
    }

    public void Initialize()
    {
        if (isFadeInComplete)
            FadeIn(0);
        targetColor = Color.Clear;
        isInitialized = true;
    }

    /// <summary>Covers the screen; from now on nothing below takes clicks. Black if no colour is given.</summary>
    public void FadeOut(float duration, Color? color = null)
    {
        var cover = color ?? Color.Black;
        Begin(duration, cover, cover.A);
        SetRaycastTargetEnable(true);
    }

    /// <summary>Clears the screen, from the colour that covers it unless another is given.</summary>
    public void FadeIn(float duration, Color? color = null)
    {
        Begin(duration, color ?? fadeImage.Color, 0);
        Release(); // they wait for a cover that will not come any more
    }

    /// <summary>Completes when the screen is covered, or when another fade has taken the cover away.</summary>
    public Task FadeOutAsync(float duration, Color? color = null)
    {
        FadeOut(duration, color);
        var done = new Signal();
        covered.Add(done);
        return done.Given;
    }

    /// <summary>Moves the whole colour, not only how much of it is there.</summary>
    public void ColorFade(Color color, float duration)
    {
        targetColor = color;
        isCovering = color.A > 0;
        fadeImage.Color = Color.White;
        fadeImage.Fade(color, duration);
    }

    public bool ColorFadeIsFinished()
    {
        var (r, g, b, a) = fadeImage.Tone;
        (r, g, b, a) = (r - targetColor.R, g - targetColor.G, b - targetColor.B, a - targetColor.A);
        return r * r + g * g + b * b + a * a < 9.99999944e-11f;
    }

    public bool IsStateFadeOut() => fadeImage.Tone.A == fadeImage.Color.A;

    public bool IsStateFadeIn() => fadeImage.Tone.A == 0;

    public bool IsFadeFinish() => IsStateFadeIn() && !IsStateFadeOut();

    public bool IsFadeBlockingDisplay() => fadeImage.Tone.A > 0 || fadeImage.TakesHits;

    /// <summary>What is said or asked now has to be read and answered: the cover goes, and no longer takes the clicks.</summary>
    public void LetRead()
    {
        if (!isCovering || targetColor.A < readable)
            return;
        FadeIn(.3f);
        SetRaycastTargetEnable(false);
    }

    public void SetRaycastTargetEnable(bool isEnable) => fadeImage.TakesHits = isEnable;

    void Begin(float duration, Color color, float alpha)
    {
        isCovering = alpha > 0;
        fadeImage.Color = color;
        fadeImage.FadeAlpha(alpha, duration);
        targetColor = color;
    }

    protected override void OnUpdate()
    {
        if (!isInitialized)
            return;
        if (IsStateFadeIn() && !isCovering)
        {
            Finish(ref fadeInFinishedCallback);
            if (IsStateFadeIn() && !isCovering) // the callback may have begun the next fade
            {
                fadeImage.Tone = FadeInColor;
                SetRaycastTargetEnable(false);
            }
        }
        if (fadeImage.Tone.A == 1)
            Finish(ref fadeOutFinishedCallback);
        if (covered.Count > 0 && IsStateFadeOut())
            Release();
    }

    /// <summary>Taken out before it runs, so that it can set the next one.</summary>
    static void Finish(ref Action? callback)
    {
        var finished = callback;
        callback = null;
        finished?.Invoke();
    }

    void Release()
    {
        foreach (var signal in covered)
            signal.Give();
        covered.Clear();
    }
}
