using System.Numerics;

namespace Vorn.InGame.Effects;

/// <summary>The picture of the map is drawn into the place where a boss stands, and he comes out of it.</summary>
public sealed partial class BossEcAnimation : LitAnimation
{
    bool requestBossAnimation;

    public override void Initialize()
    {
        base.Initialize();
        requestBossAnimation = false;
    }

    /// <summary>From the middle of the screen, -0.5 to 0.5.</summary>
    public void SetCenterPosition(Vector2 place) =>
        (screenshotRenderer.Material["_BasePosX"], screenshotRenderer.Material["_BasePosY"]) = (place.X, place.Y);

    /// <summary>Called by the clip.</summary>
    public void OnBossAnimation() => requestBossAnimation = true;

    public override bool UpdateController(IBattleEncountAccessor? battle)
    {
        if (battle != null && requestBossAnimation)
        {
            battle.PlayEntity(Battle.UnitType.Enemy, true);
            requestBossAnimation = false;
        }
        return IsOver;
    }
}
