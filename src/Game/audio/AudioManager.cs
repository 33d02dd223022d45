namespace Vorn.Management;

/// <summary>Plays all that is heard.</summary>
public sealed partial class AudioManager
{
    /// <summary>What has a volume of its own.</summary>
    public enum KauvCategory { Master, BGM, ME, SE_System, SE_Battle, SE_Event }
}
