using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>How whoever is steered in the view from above gathers way and loses it again.</summary>
public static class FieldPlayerAirshipConstants
{
    public const float DeltaRotateValue = .2f,
        LimitRotateAccelerator = 2,
        PlayRotateAccelerator = .4f,
        RotateDecelerateScale = .5f,
        DeltaRiseAndFallValue = .005f,
        LimitRiseAndFallAccelerator = .02f,
        PlayRiseAndFallAccelerator = .01f,
        RiseAndFallDeclerateScale = .25f,
        LimitBankAngle = 5,
        LimitLookUpValue = 27,
        BankTimeScale = 1,
        LookUpTimeScale = 1;

    /// <summary>By climb (down, level, up) and turn (left, straight, right).</summary>
    public static readonly string[,] LookAnimationKeyTable =
    {
        { "LookDownL", "LookDown", "LookDownR" },
        { "LookLeft", "Forward", "LookRight" },
        { "LookUpL", "LookUp", "LookUpR" },
    };
}

/// <summary>
/// Flying, whatever hands do it: the map turns and the ship climbs with some inertia, the camera banks and looks where it goes. The numbers
/// count for sixtieths of a second.
/// </summary>
public sealed class AirshipSteering
{
    const float framesPerSecond = 60;

    float rotateAccelerator,
        riseAndFallAccelerator,
        lookUpValue,
        bankValue;

    public string SelectedAnimKey { get; private set; } = "";

    static float Frames => Clock.Delta * framesPerSecond;

    /// <summary>A cell into this direction, as the screen shows it.</summary>
    public static void Move(FieldEntity target, Vector2 axis, float turn, Speed speedId, string animation, bool keepMoving)
    {
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(turn));
        var way = new Vector3(axis.X * cos - axis.Y * sin, axis.X * sin + axis.Y * cos, 0) * MapConstants.DotPerCell;
        target.MoveTo(target.Node.WorldPlace + way, speedId, animation, keepMoving, axis, 0);
    }

    /// <summary>The camera banks into the turn while one flies on.</summary>
    public void TurnAndBank(IMapAccessor map, float side, float scale, bool isForward)
    {
        float turn = Gather(
            ref rotateAccelerator,
            side * scale,
            FieldPlayerAirshipConstants.LimitRotateAccelerator * scale,
            FieldPlayerAirshipConstants.DeltaRotateValue,
            FieldPlayerAirshipConstants.RotateDecelerateScale
        );
        if (turn != 0)
            map.SetZAxisRotateBirdCamera(map.GetZAxisRotateBirdCamera() + turn);
        if (
            Lean(
                ref bankValue,
                isForward ? -side : 0,
                FieldPlayerAirshipConstants.LimitBankAngle,
                FieldPlayerAirshipConstants.BankTimeScale
            )
        )
            map.BankBirdCamera(bankValue);
    }

    /// <param name="down">Above 0 it sinks.</param>
    public void ClimbAndLook(IMapAccessor map, float down, bool isForward)
    {
        float climb = Gather(
            ref riseAndFallAccelerator,
            down,
            FieldPlayerAirshipConstants.LimitRiseAndFallAccelerator,
            FieldPlayerAirshipConstants.DeltaRiseAndFallValue,
            FieldPlayerAirshipConstants.RiseAndFallDeclerateScale
        );
        if (climb != 0)
            map.SetFlightAltitudeAndFieldOfViewRatio(Math.Clamp(map.GetFlightAltitudeFieldOfViewRatio(true) + climb, 0, 1));
        if (
            Lean(
                ref lookUpValue,
                isForward ? -down : 0,
                FieldPlayerAirshipConstants.LimitLookUpValue,
                FieldPlayerAirshipConstants.LookUpTimeScale
            )
        )
            map.LookUpBirdCamera(lookUpValue);
    }

    /// <summary>The way of this frame. The speed grows against the wish, and shrinks a little each time.</summary>
    static float Gather(ref float speed, float wish, float limit, float growth, float loss)
    {
        float frames = Frames,
            now = Math.Clamp(speed - wish * growth * frames, -limit, limit);
        speed = Shrink(now, growth * loss * frames);
        return now * frames;
    }

    /// <summary>Whether it has moved: towards one side as long as that is wished, and back to the middle.</summary>
    static bool Lean(ref float angle, float side, float limit, float timeScale)
    {
        float before = angle,
            step = limit * timeScale * Clock.Delta;
        angle = side != 0 ? Math.Clamp(angle + MathF.Sign(side) * step, -limit, limit) : Shrink(angle, step);
        return angle != before;
    }

    static float Shrink(float value, float by) => MathF.Sign(value) * Math.Max(0, Math.Abs(value) - by);

    public void SelectAnimation(bool onGround = false, bool isForward = true)
    {
        int turn = Side(rotateAccelerator, FieldPlayerAirshipConstants.PlayRotateAccelerator),
            climb = onGround ? 0 : Side(riseAndFallAccelerator, FieldPlayerAirshipConstants.PlayRiseAndFallAccelerator);
        bool isStanding = onGround && turn == 0 && !isForward;
        SelectedAnimKey = isStanding ? "RunDefault" : FieldPlayerAirshipConstants.LookAnimationKeyTable[1 + climb, 1 - turn];
    }

    /// <summary>1 or -1 as soon as it moves enough to be seen; 0 before.</summary>
    static int Side(float speed, float seen) => Math.Abs(speed) >= seen ? Math.Sign(speed) : 0;

    /// <summary>Slides over the land without turning.</summary>
    public void Level(IMapAccessor? map)
    {
        rotateAccelerator = riseAndFallAccelerator = 0;
        if (lookUpValue != 0)
            map?.LookUpBirdCamera(0);
        if (bankValue != 0)
            map?.BankBirdCamera(0);
        lookUpValue = bankValue = 0;
        SelectAnimation();
    }

    /// <summary>Only a change of it is played.</summary>
    public void Animate(FieldPlayer player, bool loops = false)
    {
        bool isNew = player.GetCurrentAnimKey() != SelectedAnimKey,
            isOver = loops && player.LoopAnim && !player.IsPlayingAnim;
        if ((isNew || isOver) && player.ContainsAnimationKey(SelectedAnimKey))
            player.PlayAnimation(SelectedAnimKey);
    }
}
