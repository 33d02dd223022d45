namespace KAUV;

/// <summary>Values that stand for none.</summary>
public static class Define
{
    public const ulong KAUV_INVALID_HANDLE = 0,
        KAUV_INVALID_EXTERNAL_ID = ulong.MaxValue;
}

/// <summary>Where a sound is heard; here all are heard on the one device.</summary>
public enum KAUV_SOUND_PORT
{
    AUTO,
    MAIN,
    MAIN_RESTRICTED,
}

/// <summary>How music goes over from one section to another.</summary>
public enum KAUV_TRANSITION_STATE
{
    TRANSITION_STATE_INVALID,
    TRANSITION_STATE_INTRO,
    TRANSITION_STATE_READY,
    TRANSITION_STATE_WAIT,
    TRANSITION_STATE_STREAMING,
    TRANSITION_STATE_SYNCED,
    TRANSITION_STATE_PRE_ENTRY,
    TRANSITION_STATE_POST_ENTRY,
}

/// <summary>How music goes over from one mode to another.</summary>
public enum KAUV_MODE_STATE
{
    MODE_STATE_INVALID,
    MODE_STATE_READY,
    MODE_STATE_SYNC,
    MODE_STATE_FADING,
    MODE_STATE_QUANTIZE,
    MODE_STATE_BLEND,
}

/// <summary>A moment in a piece of music, counted from the beginning of its section.</summary>
public readonly record struct Timing(int bar, int beat, int unit)
{
    public override string ToString() => $"{bar}, {beat}, {unit}";
}
