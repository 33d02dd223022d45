/*
 * Gives each sound category an object that finds its handle once, by number, and then sends
 * volume, suspend and resume through it. The list asks the library for its categories and makes
 * one controller for each, to be found by position or by exact name.
 */
using Engine;
using KAUV;

/// <summary>The volume of one category of sounds.</summary>
public sealed partial class KauvCategoryController
{
    readonly CategoryInfo info_;
    readonly ulong hcategory_;

    public KauvCategoryController(CategoryInfo info)
    {
        info_ = info;
        API.kauvGetCategoryHandle(out hcategory_, info.Number);
    }

    public string Name => info_.Name;

    /// <summary>What was last set here.</summary>
    public float Volume { get; private set; } = 1;

    public void SetVolume(float volume, float fadeTime = 0)
    {
        // Holds the target at once, even while the fade still runs and whatever the library
        // answers.
        Volume = volume;
        API.kauvCategorySetVolume(hcategory_, volume, fadeTime);
    }

    public void Suspend(float fadeTime) => API.kauvCategorySuspend(hcategory_, fadeTime);

    public void Resume(float fadeTime) => API.kauvCategoryResume(hcategory_, fadeTime);
}

/// <summary>All categories that the sound library knows.</summary>
public sealed class KauvCategoryList
{
    readonly List<KauvCategoryController> controllers_ = [];

    public int Count => controllers_.Count;
    /// <summary>
    /// Either lookup gives null when nothing fits, also for a negative index.
    /// </summary>
    public KauvCategoryController? this[int index] => controllers_.ElementAtOrDefault(index);
    public KauvCategoryController? this[string name] => controllers_.Find(c => c.Name == name);

    /// <summary>
    /// Adds to what is there, so it is to run once, after kauvInitialize has succeeded.
    /// </summary>
    public void Iniatilize()
    {
        if (API.kauvIsActive())
            controllers_.AddRange(API.GetCategoryInfo().Select(info => new KauvCategoryController(info)));
        else
            Log.Error("KauvCategoryList.Initialize() Kauv is NOT active!");
    }
}
