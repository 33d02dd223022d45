namespace Engine;

/// <summary>A running routine; the default value is one that has ended. Holding it keeps nothing alive.</summary>
public readonly struct Routine
{
    internal readonly Routines.Entry? Entry;
    internal readonly int Id;

    internal Routine(Routines.Entry? entry, int id) => (Entry, Id) = (entry, id);

    public bool IsRunning => Entry is { } e && e.Id == Id && Id != 0 && !Routines.HasLostOwner(e);

    public void Stop()
    {
        if (Entry is { } e && e.Id == Id)
            Routines.End(e);
    }
}
