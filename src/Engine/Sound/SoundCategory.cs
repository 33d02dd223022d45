namespace Engine;

/// <summary>Sounds that share a volume. "Master" lies over all others.</summary>
public sealed class SoundCategory
{
    internal readonly float[] Bus = new float[Mixer.Block * 2];
    internal Ramp Level = new(1);
    internal bool IsUsed;

    internal SoundCategory(string name) => Name = name;

    public string Name { get; }
    public float Volume => Level.Shown;

    /// <summary>How much of it the room gives back, where there is one: 0 to 1.</summary>
    public float Echo { get; set; } = 1;

    /// <summary>0 to 1, or more.</summary>
    public void SetVolume(float value, float over = 0)
    {
        lock (Mixer.Gate)
            Level.To(Math.Max(0, value), over);
    }

    public void Stop(float fade = 0) => Mixer.Each(this, s => s.Stop(fade));

    public void Pause(float fade = 0) => Mixer.Each(this, s => s.Pause(fade));

    public void Resume(float fade = 0) => Mixer.Each(this, s => s.Resume(fade));
}
