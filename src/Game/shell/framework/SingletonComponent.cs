using Engine;

namespace System;

/// <summary>A component of which one lives at a time: the first to wake wins, a later one removes its own object.</summary>
public abstract partial class SingletonComponent<T> : Component
    where T : SingletonComponent<T>
{
    static partial T? instance { get; set; }

    /// <summary>The living one; looked for in the loaded scenes when none has woken yet.</summary>
    public static T? Instance
    {
        get
        {
            if (instance is { } known)
                return known;
            Log.Warn($"{typeof(T).Name}.Instance was asked for before the component woke; the scenes are searched");
            instance = Scenes.Any<T>();
            if (instance is null)
                Log.Warn($"{typeof(T).Name} is nothing");
            return instance;
        }
    }

    public static bool IsAvailable => instance is not null;

    /// <summary>Runs the callback if there is an instance. Neither searches nor logs, so it suits teardown.</summary>
    public static void Bind(Action<T> callback)
    {
        if (instance is { } known)
            callback(known);
    }

    /// <summary>Takes the place of the instance if it is free. False: this one was a duplicate and is gone.</summary>
    protected bool CheckInstance()
    {
        if (instance is { } known && known != this)
        {
            Node.DestroyNow();
            return false;
        }
        instance = (T)this;
        return true;
    }

    protected override void OnWake() => CheckInstance();

    protected override void OnTeardown()
    {
        if (instance == this)
            instance = null;
    }
}
