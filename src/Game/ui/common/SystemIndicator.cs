/*
 * Puts up a loading sign and moves its parts while it stands. Show lays out the word for a mode,
 * makes the group transparent and notes the time; OnUpdate makes the group visible once kPatience
 * has passed since then, and from there on steps the dots and the lamp. LoadLoadingIconTask
 * supplies the settings and sprites for these steps. As long as no settings were found, the word
 * still appears, but dots and lamp stand still.
 */
using Engine;
using Misc;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Systems.Indicator;

/// <summary>Says that the game is loading: a word, three dots that come one after the other, and a lamp. It stands over everything, even a covered screen.</summary>
public sealed partial class SystemIndicator : SingletonComponent<SystemIndicator>
{
    public enum Mode
    {
        kNone,
        kTitleLoading,
        kMainGameLoding,
        kCommonLoading,
    }

    /// <summary>Where the word stands, as a part of half the screen's height, its size and its colour.</summary>
    readonly record struct TextProperties(float ypos, float size, Color color);

    const string kNowLoadingMessageKey = "DISPLAY_DURING_LOADING";
    const float kHalfHeight = 540;

    /// <summary>Whatever is there sooner needs no word.</summary>
    const float kPatience = .4f;
    /// <summary>
    /// Indexed by the number of the Mode, so both must keep the same order and length. For
    /// kTitleLoading the word stands at -.4 * 540 = -216.
    /// </summary>
    static readonly TextProperties[] s_text_properties =
    [
        new(0, 20, Color.Clear),
        new(-.4f, 40, TextColors.Blue),
        new(0, 42, TextColors.White),
        new(0, 42, TextColors.White),
    ];

    readonly LiveList<Label> periodTexts = new();

    [MayBeEmpty]
    readonly LiveList<Sprite> loadingIconSprites = new();
    LoadingAnimeSettings? settings;
    double time;
    float periodAnimTime,
        loadingIconAnimTime;
    int currentSpriteIndex;

    partial Node root { get; set; }
    partial Group group { get; set; }
    partial Label text { get; set; }
    partial Node periodTextRoot { get; set; }
    partial Picture loadingIcon { get; set; }

    /// <summary>False before there are texts.</summary>
    public bool Show(Mode mode)
    {
        if (!MessageManager.IsAvailable)
            return false;
        var look = s_text_properties[(int)mode];
        text.Node.Place = text.Node.Place with { Y = look.ypos * kHalfHeight };
        text.Size = look.size;
        text.Color = look.color;
        text.Text = MessageManager.Instance!.GetMessageByMessageConclusion(kNowLoadingMessageKey);
        // Half the word's width to the side, so size and text have to be set before the width is
        // read.
        periodTextRoot.Place = new(text.FullWidth / 2, 0, 0);
        foreach (var dot in periodTexts)
            (dot.Size, dot.Color) = (look.size, look.color);
        (group.Alpha, time) = (0, Clock.RealTime);
        // Hiding runs through the same steps as showing; only the inactive root makes OnUpdate
        // stop.
        root.Active = mode != Mode.kNone;
        return true;
    }

    public bool Hide() => Show(Mode.kNone);

    /// <summary>Loads the pictures of the lamp that the title's settings name.</summary>
    public async Task LoadLoadingIconTask()
    {
        settings = MiscAssetDescAccessor.Desc?.loading_anime_settings is [var first, ..] ? first : null;
        var resources = ResourceManager.Instance!;
        // Names whose request is refused drop out here, so the wait below is only for those that
        // were accepted. Without settings the list is empty and neither lambda touches them.
        string[] names = [.. (settings?.sprite_names ?? []).Where(n => resources.RequestLoadAssetBundle<Sprite>(settings!.group, n))];
        await Wait.Until(() => Array.TrueForAll(names, n => ResourceManager.Instance!.CheckLoadAssetCompleted(settings!.group, n)));
        // Cleared only after the wait, so the former pictures stay in use while the new ones load.
        loadingIconSprites.Clear();
        foreach (string name in names)
            if (ResourceManager.Instance!.GetAssetData<Sprite>(settings!.group, name) is { } sprite)
                loadingIconSprites.Add(sprite);
        loadingIcon.Node.Active = loadingIconSprites.Count > 0;
        loadingIcon.Sprite = loadingIconSprites[0];
    }

    protected override void OnUpdate()
    {
        if (!root.Active || Clock.RealTime - time < kPatience)
            return;
        group.Alpha = 1;
        if (settings is null)
            return;
        // IsDue comes first so that its timer runs even without sprites. The index goes round:
        // with three sprites 0, 1, 2, 0.
        if (IsDue(ref loadingIconAnimTime, settings.icon_anime_time_interval) && loadingIconSprites.Count > 0)
            loadingIcon.Sprite = loadingIconSprites[currentSpriteIndex = (currentSpriteIndex + 1) % loadingIconSprites.Count];
        if (IsDue(ref periodAnimTime, settings.period_anime_time_interval))
            ShowNextDot();
    }

    static bool IsDue(ref float passed, float interval)
    {
        // What exceeds the interval is dropped: with .1 and frames of .04 the third call is due at
        // .12, and counting starts again from 0, not .02.
        if ((passed += Clock.RealDelta) < interval)
            return false;
        passed = 0;
        return true;
    }

    /// <summary>One, two, three, none.</summary>
    void ShowNextDot()
    {
        foreach (var dot in periodTexts)
            if (!dot.Node.Active)
            {
                dot.Node.Active = true;
                return;
            }
        foreach (var dot in periodTexts)
            dot.Node.Active = false;
    }
}
