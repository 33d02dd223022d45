namespace Vorn.Management.Audio;

/// <summary>A few channels with one sound each. Whoever is pushed out of his channel fades away and is forgotten.</summary>
public sealed class StaticChannelController(int num) : ChannelController
{
    const float kFadeOutTime = 0.5f;
    readonly PlayInstance?[] channels = new PlayInstance?[num];

    /// <summary>A sound that has ended stays until the channel is stopped or used anew.</summary>
    public PlayInstance? this[int channel] => channels[channel];

    public void AddToChannel(int channel, PlayInstance instance)
    {
        channels[channel]?.Stop(kFadeOutTime);
        RemoveFromChannel(channel);
        channels[channel] = instance;
    }

    public void RemoveFromChannel(int channel)
    {
        if (channels[channel] is { IsFinished: false } leaving)
            Add(leaving);
        channels[channel] = null;
    }

    public override void Update()
    {
        foreach (var instance in channels)
            instance?.Update();
        base.Update();
    }

    /// <summary>Turns down what plays, and gives its ids.</summary>
    public IEnumerable<int> SupressAllChannels()
    {
        var running = channels.OfType<PlayInstance>().Where(i => i.IsRunning).ToArray();
        foreach (var instance in running)
            instance.SupressVolume();
        return running.Select(i => i.Serial);
    }

    public void ResumeAllSupressedChannels(ICollection<int> ids)
    {
        foreach (var instance in channels)
            if (instance is not null && ids.Contains(instance.Serial))
                instance.ResumeVolume();
    }
}
