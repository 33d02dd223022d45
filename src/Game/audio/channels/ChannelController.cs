namespace Vorn.Management.Audio;

/// <summary>Sounds that play side by side, found by their play ids.</summary>
public class ChannelController
{
    protected readonly List<PlayInstance> instances = [];

    public PlayInstance? Get(int id)
    {
        foreach (var instance in instances)
            if (instance.Serial == id)
                return instance;
        return null;
    }

    public void Add(PlayInstance instance) => instances.Add(instance);

    /// <summary>A sound that ends may begin another one, so they are counted anew each time.</summary>
    public virtual void Update()
    {
        for (int i = 0; i < instances.Count; i++)
            instances[i].Update();
        instances.RemoveAll(static i => i.IsFinished);
    }

    public void StopAll(float fadeTime, Predicate<PlayInstance> which)
    {
        foreach (var instance in instances)
            if (which(instance))
                instance.Stop(fadeTime);
    }

    /// <summary>Gives the ids of those that played.</summary>
    public IEnumerable<int> SuspendAll(float fadeTime = 0)
    {
        var running = instances.FindAll(i => i.IsRunning);
        foreach (var instance in running)
            instance.Pause(true, fadeTime);
        return running.Select(i => i.Serial);
    }

    public void ResumeAll(float fadeTime, Predicate<PlayInstance> which)
    {
        foreach (var instance in instances)
            if (which(instance))
                instance.Pause(false, fadeTime);
    }
}
