namespace Vorn.Entity.Field;

/// <summary>Speeds, pauses and ways of moving on the field, by the numbers that maps and scripts use.</summary>
public static class FieldEntityConstants
{
    public const float MoveSecondsPerCellDefault = .24f,
        PlayerCharaZOffset = .5f,
        CompanionCharaZOffset = .25f,
        MoveIntervalDefault = 3.15f,
        MovePlayRange = .2f,
        BaseYOffset = 2;

    public enum FieldSpriteSpeedID
    {
        FieldPlayer,
        Half,
        Double,
        Quarter,
        Quadruple,
        OneEighth,
        OneAndHarf,
    }

    public enum MoveIntervalID
    {
        None,
        Default,
        Half,
        Double,
        Triple,
    }

    /// <summary>What moves somebody who is not the player.</summary>
    public enum MoveType
    {
        None,
        Stamp,
        Area,
        Route,
        Following = 100,
        CrossoverScreen,
        RoutePuppet,
    }

    /// <summary>Seconds for a step over one cell.</summary>
    public static float GetFieldSpriteMoveSecondsPerCell(FieldSpriteSpeedID? speedId, float entityMoveMagnification) =>
        speedId switch
        {
            FieldSpriteSpeedID.Half => .48f,
            FieldSpriteSpeedID.Double => .12f,
            FieldSpriteSpeedID.Quarter => .96f,
            FieldSpriteSpeedID.Quadruple => .06f,
            FieldSpriteSpeedID.OneEighth => 1.92f,
            FieldSpriteSpeedID.OneAndHarf => .16f,
            _ => MoveSecondsPerCellDefault,
        } / entityMoveMagnification;

    /// <summary>Seconds that somebody who wanders stands still.</summary>
    public static float GetMoveInterval(MoveIntervalID id) =>
        id switch
        {
            MoveIntervalID.None => 0,
            MoveIntervalID.Half => 1.575f,
            MoveIntervalID.Double => 6.3f,
            MoveIntervalID.Triple => 9.45f,
            _ => MoveIntervalDefault,
        };
}
