namespace Engine;

/// <summary>The components that have one frame call, by rank, then in order of activation. Hidden ones drop out by themselves.</summary>
sealed class CallList(Calls which, Moment moment)
{
    readonly List<(Component Who, int Stamp, int Rank)> items = [],
        fresh = [];

    internal void Add(Component c)
    {
        if ((c.Calls & which) != 0)
            fresh.Add((c, c.Stamp, c.UpdateRank));
    }

    internal void Call()
    {
        Merge(); // what comes to life during this pass has its first call in the next frame
        int kept = 0;
        for (int i = 0; i < items.Count; i++)
        {
            var c = items[i].Who;
            if (!c.Running || c.Stamp != items[i].Stamp)
                continue;
            items[kept++] = items[i];
            if (c.Started)
                c.Tell(moment);
        }
        items.RemoveRange(kept, items.Count - kept);
    }

    void Merge()
    {
        foreach (var f in fresh)
        {
            int at = items.Count;
            while (at > 0 && items[at - 1].Rank > f.Rank)
                at--;
            items.Insert(at, f);
        }
        fresh.Clear();
    }
}
