using System.Runtime.CompilerServices;

namespace VornDebug;

/// <summary>What the makers' tools change on maps. The field asks here; without the tools it hears what always holds.</summary>
public static class FieldFlag
{
    static T Get<T>(T otherwise, [CallerMemberName] string name = "")
        where T : notnull => DebugFlagManager.Instance.Get(name, otherwise);

    static void Set<T>(T value, [CallerMemberName] string name = "")
        where T : notnull => DebugFlagManager.Instance.Set(name, value);

    /// <summary>Monsters come.</summary>
    public static bool EncountEnable
    {
        get => Get(true);
        set => Set(value);
    }

    /// <summary>Walls and people stop the player.</summary>
    public static bool PlayerCollisionEnable
    {
        get => Get(true);
        set => Set(value);
    }

    /// <summary>The floor whose walls are shown, from 1; 0 for none.</summary>
    public static int VisibleCollisionMode
    {
        get => Get(0);
        set => Set(value);
    }

    /// <summary>The vehicle whose ground is shown; 0 for none.</summary>
    public static int VisibleTransportationLanding
    {
        get => Get(0);
        set => Set(value);
    }

    /// <summary>The view ends where the map does.</summary>
    public static bool MapClamp
    {
        get => Get(true);
        set => Set(value);
    }

    /// <summary>Scenes pass fast by themselves, as long as nobody speaks.</summary>
    public static bool EventFastForward
    {
        get => Get(false);
        set => Set(value);
    }

    /// <summary>Cells that begin a scene do nothing.</summary>
    public static bool IgnoreEventTrigger
    {
        get => Get(false);
        set => Set(value);
    }

    /// <summary>So many times as fast as usual.</summary>
    public static int MovementSpeed
    {
        get => Get(1);
        set => Set(value);
    }
}
