/*
 * Collects the fade times shared by scene and audio changes. Being compile-time constants, they
 * cannot be tuned while the game runs.
 */
namespace Vorn.Systems;

partial class CommonConstants
{
    /// <summary>A cell of a master table that means "no value".</summary>
    public const string MasterValueEmpty = "None";

    /// <summary>
    /// Leaving takes longer than arriving: 0.5 out against 0.2 in, and the menu's audio fades use
    /// the same pair.
    /// </summary>
    public const float SceneFadeoutTimeInMenu = 0.5f;

    public const float SceneFadeinTimeInMenu = 0.2f;

    public const float SceneFadeoutTimeInChangeMap = 0.4f;

    public const float SceneFadeTimeMenuMonsterLibrary = 0.7f;

    public const float AudioGapTime = 0.1f;

    public const float AudioFadeoutTimeInEncount = 0.2f;

    public const float AudioFadeoutTimeInMenu = 0.5f;

    public const float AudioFadinTimeInMenu = 0.2f;

    public const float AudioFadoutTimeInChangeMap = 1.0f;

    public const float AudioFadeoutTimeInResume = 0.5f;
}
