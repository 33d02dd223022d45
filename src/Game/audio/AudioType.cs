namespace Vorn.Management;

/// <summary>The kinds of sounds. Effects and surroundings are rows of one table.</summary>
public enum AudioType
{
    SE,
    ENV,
    BGM,
}

/// <summary>Music plays on two channels: what belongs to the place, and what interrupts it.</summary>
public enum BgmChannel
{
    Primary,
    Secondary,
    Num,
}

/// <summary>So do the sounds of the surroundings.</summary>
public enum EnvSeChannel
{
    Primary,
    Secondary,
    Num,
}
