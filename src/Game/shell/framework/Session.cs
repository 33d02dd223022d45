using System.Runtime.CompilerServices;
using Engine;

namespace Vorn;

/// <summary>
/// Owns the state of the running program. Whatever is reached by a static name and changes is <see cref="Kept{T}"/> here, so that nothing of one run, one game or one test
/// lives on in the next.
/// </summary>
public static class Session
{
    static readonly List<IKept> all = [];

    [ModuleInitializer]
    internal static void Attach() => Host.Renewed += Begin;

    /// <summary>Everything begins anew; every host does so.</summary>
    public static void Begin() => Forget(_ => true);

    /// <summary>A new game, or one that was saved: nothing of the last one is left but what its own data replace.</summary>
    public static void BeginGame() => Forget(k => k.EndsWithGame);

    internal static void Add(IKept kept)
    {
        lock (all) // code is also warmed up on another thread
            all.Add(kept);
    }

    static void Forget(Predicate<IKept> which)
    {
        lock (all)
            foreach (var kept in all)
                if (which(kept))
                    kept.Forget();
    }
}

interface IKept
{
    bool EndsWithGame { get; }
    void Forget();
}

/// <summary>State behind a static name, made when it is first asked for.</summary>
/// <param name="endsWithGame">Not only the next run of the program, but also the next game begins with a new one.</param>
public sealed class Kept<T> : IKept
{
    readonly Func<T> make;
    T value = default!;
    bool isMade;

    public Kept(Func<T> make, bool endsWithGame = false)
    {
        (this.make, EndsWithGame) = (make, endsWithGame);
        Session.Add(this);
    }

    public bool EndsWithGame { get; }

    public ref T Value
    {
        get
        {
            if (!isMade)
                (value, isMade) = (make(), true);
            return ref value;
        }
    }

    public void Forget() => (value, isMade) = (default!, false);
}
