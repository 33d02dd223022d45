using Vorn;

namespace VornDebug;

/// <summary>What the makers' tools change in fights.</summary>
public static class FightFlag
{
    /// <summary>How the two sides meet, in place of chance; -1 leaves it to that.</summary>
    public static int Formation
    {
        get => DebugFlagManager.Instance.Get(nameof(Formation), -1);
        set => DebugFlagManager.Instance.Set(nameof(Formation), value);
    }

    static readonly Kept<Action<string>?> listener = new(static () => null);

    /// <summary>Hears what fights tell developers.</summary>
    public static ref Action<string>? Listener => ref listener.Value;
}
