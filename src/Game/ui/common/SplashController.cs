using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Which kind of screens something is for.</summary>
public enum UseType
{
    Common,
    Key,
    Touch,
}

/// <summary>One logo of the splash, and how long it stays.</summary>
public sealed partial class SplashLogoView : Component
{
    public bool IsEnableImage { get; set; } = true;
    public bool IsFade { get; set; } = true;
    public bool IsSkip { get; set; }

    /// <summary>Seconds in full view.</summary>
    public float WaitTime { get; set; } = 3;

    /// <summary>Seconds of these before it can be skipped.</summary>
    public float SkipTime { get; set; } = 1;
    public UseType UseType { get; set; }

    /// <summary>Empty for all.</summary>
    public List<Language> LanguageList { get; } = [];

    /// <summary>The key of what stands below the logo.</summary>
    public string Message { get; set; } = "";

    partial Label? splashText { get; set; }
    partial Picture? image { get; set; }

    /// <summary>For a logo with words: the Japanese one, and the one for everybody else.</summary>
    partial Sprite? jaLangSprite { get; set; }
    partial Sprite? otherLangSprite { get; set; }

    internal void SetLogoSprite()
    {
        if (jaLangSprite is { } ja && otherLangSprite is { } other)
            image?.Sprite = SystemConfig.Instance.Language == Language.Ja ? ja : other;
    }

    /// <summary>The texts are loaded while the logo is already there.</summary>
    internal void ShowText()
    {
        if (splashText is not { } label || Message == "")
            return;
        label.Text = MessageManager.Instance?.GetMessage(Message) ?? "";
        label.Tone = Color.White.WithAlpha(0);
        label.FadeAlpha(1, kTextFadeTime);
    }

    const float kTextFadeTime = .8f;

    internal bool IsPlayed =>
        IsEnableImage && UseType != UseType.Key && (LanguageList.Count == 0 || LanguageList.Contains(SystemConfig.Instance.Language));
}

/// <summary>Shows the logos one after the other: each comes out of the dark, stays, and goes.</summary>
public sealed partial class SplashController : Component
{
    const float fadeTime = .5f;

    [MayBeEmpty]
    readonly LiveList<SplashLogoView> logoList = new();
    bool isTouch;

    /// <summary>Called once, after the last logo.</summary>
    public Action? SplashFinisheDelegate { get; set; }

    /// <summary>Everything is loaded, so that the last logo can be skipped, too.</summary>
    public bool EnableSkip { get; set; }

    /// <summary>The player does not want to wait.</summary>
    public bool IsHurried { get; private set; }

    public void ShowTexts()
    {
        foreach (var logo in logoList)
            logo.ShowText();
    }

    public void Initialize()
    {
        Node.Gather(logoList, asleep: true);
        foreach (var logo in logoList)
            logo.Node.Active = false;
        Run(PlayLogData());
    }

    protected override void OnUpdate()
    {
        isTouch |= Input.FirstDown != Key.None || Array.Exists(Enum.GetValues<PadAction>(), a => Input.Value(a) > .5f);
        IsHurried |= isTouch;
    }

    IEnumerator<Wait> PlayLogData()
    {
        yield return Wait.Frame;
        int last = logoList.Count - 1;
        while (last >= 0 && logoList[last]?.IsPlayed != true)
            last--;
        for (int i = 0; i <= last; i++)
            if (logoList[i] is { IsPlayed: true })
                yield return Wait.For(PlaySplash(i, i == last));
        SplashFinisheDelegate?.Invoke();
    }

    IEnumerator<Wait> PlaySplash(int index, bool isLast)
    {
        isTouch = false;
        var first = logoList[index]!;
        first.SetLogoSprite();
        bool isFade = first.IsFade;
        SetAlpha(index, isFade ? 0 : 1);
        first.Node.Active = true;
        for (float time = 0; isFade && time < fadeTime; time += Clock.Delta)
        {
            SetAlpha(index, time / fadeTime);
            yield return Wait.Frame;
        }
        SetAlpha(index, 1);
        for (float time = 0; logoList[index] is { } logo && time < logo.WaitTime; time += Clock.Delta)
        {
            if (logo.IsSkip && isTouch && time >= logo.SkipTime && (EnableSkip || !isLast))
            {
                isFade = false;
                break;
            }
            yield return Wait.Frame;
        }
        if (isLast)
            yield break; // it goes with the whole screen
        for (float time = 0; isFade && time < fadeTime; time += Clock.Delta)
        {
            SetAlpha(index, 1 - time / fadeTime);
            yield return Wait.Frame;
        }
        logoList[index]?.Node.Active = false;
    }

    void SetAlpha(int index, float alpha)
    {
        if (logoList[index] is { } logo)
            (logo.Node.Get<Group>() ?? logo.Node.Add<Group>()).Alpha = alpha;
    }
}
