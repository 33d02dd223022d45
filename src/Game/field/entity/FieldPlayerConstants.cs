namespace Vorn.Entity.Field;

/// <summary>How much faster than the usual step the player moves, by the way of moving.</summary>
public static class FieldPlayerConstants
{
    public const float MovementWalkSpeedMagnification = 1.2f,
        MovementDashSpeedMagnification = 2.4f,
        MovementAirShipSpeedMagnification = 4,
        MovementShipSpeedMagnification = 2.4f,
        MovementKelparSpeedMagnification = 1.8f,
        MovementLowFlyingSpeedMagnification = 1.8f,
        NonDashAbilityMagnification = 1,
        DashAbilityMagnification = 1.5f;

    public enum MoveState
    {
        Walk,
        Dush,
        AirShip,
        Ship,
        LowFlying,
        Kelpar,
        Gimmick,
        Unique,
    }
}
