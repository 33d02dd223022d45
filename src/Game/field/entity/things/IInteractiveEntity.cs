using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>Somebody or something that the player can speak to, open or look at.</summary>
public interface IInteractiveEntity
{
    FieldEntity IntaractiveFieldEntity { get; }
    FieldInteractiveIcon? InteractiveIcon { get; }

    /// <summary>The player has chosen it, and may come from far away.</summary>
    bool IsSelectedLockTarget { get; set; }

    /// <summary>The sides from which it can be acted on.</summary>
    int AcceptActionDirection { get; set; }
    bool CanAction { get; }

    /// <summary>It turns to whoever acts on it.</summary>
    bool EyeContact => false;

    /// <summary>It can be acted on from other floors.</summary>
    bool AllLayerTarget => false;

    void TakeAction(FieldEntity actionerEntity) { }

    /// <summary>The player is near, on this way.</summary>
    void NearTarget(Vector2 dirVec)
    {
        if (CanAction)
            InteractiveIcon?.Show(dirVec);
    }
    void LeaveTaret() => InteractiveIcon?.Hide();
    void ChangeIconType(int type);

    /// <summary>Whether it can be acted on from where the actor stands, seen from here. Right at its place it always can.</summary>
    bool IsAcceptActionDirection(Vector2 normalDir)
    {
        if (normalDir.IsNear(default))
            return true;
        int side = Array.FindIndex(MapConstants.MapObjectDirection, d => d.IsNear(normalDir));
        return side >= 0 && (AcceptActionDirection >> side & 1) != 0;
    }
}

static class InteractiveEntities
{
    /// <summary>What happens to a thing of this kind does not begin by acting on it.</summary>
    internal static bool HasAction(this FieldEntity entity) =>
        !EventActionDefine.InvalidTalkIdTable.Contains((entity.Property as PropertyEvent)?.ActionId ?? 0);

    /// <summary>Sign, sides and the mark of a monster, as the map says.</summary>
    internal static void InitInteraction(this IInteractiveEntity target, int iconType)
    {
        var entity = target.IntaractiveFieldEntity;
        target.InteractiveIcon?.Init(target, iconType);
        target.PlaceIcon();
        target.AcceptActionDirection = (entity.Property as PropertyTalk)?.AcceptActionDirection ?? MapConstants.AcceptActionAniwhare;
        entity.EncountEntityModel?.Destroy();
        entity.EncountEntityModel = (entity.Property as PropertyEvent)?.ActionName == "Encount" ? new(entity) : null;
    }

    /// <summary>The sign is nearer to the viewer than everything else on the map.</summary>
    internal static void PlaceIcon(this IInteractiveEntity target)
    {
        if (target.InteractiveIcon?.Node is { } icon)
            icon.Place = icon.Place with { Z = -1 - target.IntaractiveFieldEntity.Node.Place.Z };
    }
}
