using Engine;
using KAUV;

/// <summary>The volume of one category of sounds.</summary>
public sealed class KauvCategoryController(API.Info info)
{
    public string Name => info.Name;
    /// <summary>What was last set here.</summary>
    public float Volume { get; private set; } = 1;

    public void SetVolume(float volume, float fadeTime)
    {
        Volume = volume;
        API.kauvCategorySetVolume(Name, volume, fadeTime);
    }
    public void Stop(float fadeTime) => API.kauvCategoryStop(Name, fadeTime);
    public void Suspend(float fadeTime) => API.kauvCategorySuspend(Name, fadeTime);
    public void Resume(float fadeTime) => API.kauvCategoryResume(Name, fadeTime);
}

/// <summary>All categories that the sound library knows.</summary>
public sealed class KauvCategoryList
{
    readonly List<KauvCategoryController> categories = [];

    public int Count => categories.Count;
    public KauvCategoryController? this[int index] => categories.ElementAtOrDefault(index);
    public KauvCategoryController? this[string name] => categories.Find(c => c.Name == name);

    public void Iniatilize()
    {
        if (API.kauvIsActive()) categories.AddRange(API.GetCategoryInfo().Select(info => new KauvCategoryController(info)));
        else Log.Error("KauvCategoryList.Initialize() Kauv is NOT active!");
    }
}
