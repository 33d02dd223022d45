namespace Vorn.Systems;

/// <summary>Times, in seconds, that fades and music share all over the game.</summary>
public static partial class CommonConstants
{
    public const float SceneFadeinTimeInChangeMap = 0.5f;
    public const float SceneFadeTimeGameStart = 0.5f;
    public const float AudioFadeoutTimeInGotoTitle = 0.2f;
}
