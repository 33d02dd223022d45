using System.Numerics;
using Engine;
using Vorn.Camera;

namespace Vorn.Battle.Effect;

/// <summary>Where parts of effects belong. Those that the battle's camera sees are mirrored themselves; the pictures of the other cameras are mirrored as a whole.</summary>
public static class EffectUtility
{
    /// <summary>The number of the battle's own camera; those of effects come before it.</summary>
    public const int BattleCamera = 4;
    const float playerTop = 8,
        playerCenter = 4; // members of the party are smaller than their pictures

    /// <summary>From where a unit stands to a point of its picture.</summary>
    public static Vector3 EffectPositioning(EntityMeshRenderer? figure, PositionType positionType, bool isReverse)
    {
        if (figure is null)
            return default;
        float half = figure.bounds.X / 2,
            top = figure.bounds.Y,
            center = top / 2;
        if (figure.IsPlayer)
            (top, center) = (top - playerTop, center - playerCenter);
        var place = positionType switch
        {
            PositionType.RightTop => new(half, top),
            PositionType.RightCenter => new(half, center),
            PositionType.RightBottom => new(half, 0),
            PositionType.CenterTop => new(0, top),
            PositionType.Center => new(0, center),
            PositionType.LeftTop => new(-half, top),
            PositionType.LeftCenter => new(-half, center),
            PositionType.leftBottom => new(-half, 0),
            PositionType.Face => figure.FacePosition + new Vector2(0, figure.bounds.Y / 2),
            PositionType.Mouth => figure.MouthPosition + new Vector2(0, figure.bounds.Y / 2),
            _ => Vector2.Zero,
        };
        return new(isReverse ? -place.X : place.X, place.Y, 0);
    }

    public static Vector3 EffectPositioning(Node? transform, PositionType positionType, bool isReverse) =>
        EffectPositioning(transform?.Below<EntityMeshRenderer>(asleep: true), positionType, isReverse);

    /// <summary>What each camera looks at.</summary>
    public static Vector3 EffectDisplayType(int displayPositionNum)
    {
        if (CommonCamera.Instance is not { } cameras)
            return default;
        var camera = displayPositionNum is >= 0 and < BattleCamera
            ? cameras.GetCamera(CommonCamera.CameraType.Effect1 + displayPositionNum)
            : cameras.CameraBattle;
        return camera.Node.WorldPlace with { Z = 0 };
    }

    /// <summary>Which camera sees a part; a name may tell it by its last letter.</summary>
    public static int GetStringType(Node part) =>
        part.Get<EffectPositionInfo>()?.selectedCameraType
        ?? (part.Name is [.., >= '0' and <= '4' and var digit] ? digit - '0' : BattleCamera);

    /// <summary>Whom a part belongs to; a name may tell it by its fifth letter from the end.</summary>
    public static UsageType GetUseType(Node part) =>
        part.Get<EffectPositionInfo>()?.usageType
        ?? (
            part.Name is [.., var letter, _, _, _, _]
                ? letter switch
                {
                    'W' => UsageType.World,
                    'A' => UsageType.Aura,
                    'S' => UsageType.Splash,
                    _ => UsageType.Hit,
                }
                : UsageType.Hit
        );

    public static Vector3 EffectOccurrencePosition(
        UsageType useType,
        PositionType positionType,
        Node attack,
        Node target,
        bool isReverse
    ) =>
        useType switch
        {
            UsageType.Aura or UsageType.Splash => attack.WorldPlace + EffectPositioning(attack, positionType, isReverse),
            UsageType.Hit => target.WorldPlace + EffectPositioning(target, positionType, isReverse),
            _ => default,
        };

    public static void Reverse(Node part, bool isReverse)
    {
        if (!isReverse)
            return;
        if (GetStringType(part) == BattleCamera)
            part.Scale *= new Vector3(-1, 1, 1);
        else
            part.Place *= new Vector3(-1, 1, 1);
    }

    public static void ReverseScale(Node? part, bool isReverse)
    {
        if (isReverse && part != null)
            part.Scale *= new Vector3(-1, 1, 1);
    }

    public static bool GetIsReverse(EntityMeshRenderer? firstTarget) => firstTarget?.GetDirection() == EntityMeshRenderer.Direction.Left;
}
