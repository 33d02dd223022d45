using System.Input;
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Entity.Field.FieldPlayerConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Walking with keys: cell by cell, as long as a direction is held.</summary>
public sealed partial class FieldPlayerKeyController : FieldPlayerController
{
    bool pressDashKey;

    public override void Init(FieldPlayer fieldPlayer)
    {
        base.Init(fieldPlayer);
        pressDashKey = false;
    }

    /// <summary>A request in the middle of a step is passed over, so steps follow each other without a gap.</summary>
    public override void OnDirection(Vector2 axis)
    {
        fieldPlayer?.HoldDirection(); // a ship that is led on stops at the beach
        if (axis == default || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        if (mapHandle?.CheckCurrentWorldMap() == false)
            player.ChangeMoveState(UserDataManager.Instance.Config.IsAutoDash != 0 != pressDashKey ? MoveState.Dush : MoveState.Walk);
        player.StepTowards(axis);
    }

    public override void OnKeyDown(FieldInputKey key)
    {
        if (key == FieldInputKey.Dush)
            Dash(true);
        if (key == FieldInputKey.Action && fieldPlayer is { IsMovingDestPosition: false } player && FindTarget(player) is { } target)
            Act(target);
    }

    public override void OnKey(FieldInputKey key)
    {
        if (key == FieldInputKey.Dush)
            Dash(true);
    }

    public override void OnKeyUp(FieldInputKey key)
    {
        if (key == FieldInputKey.Dush)
            Dash(false);
    }

    void Dash(bool isPressed)
    {
        if (mapHandle?.CheckCurrentWorldMap() == false)
            pressDashKey = isPressed;
    }

    /// <summary>What lies under the player's feet comes first, then what stands in front, then who is behind a counter.</summary>
    IInteractiveEntity? FindTarget(FieldPlayer player)
    {
        var (here, facing) = (player.Node.Place, player.GetNormalizedDirectionVector());
        var found = FindInteractive(here, e => IsOffered(e) && e.IntaractiveFieldEntity.Node.Place.IsNear(here));
        int reach = GetSearchRange(here, facing);
        for (int i = 1; i <= reach && found is null; i++)
            found = FindInteractive(here + new Vector3(facing * (DotPerCell * i), 0), e =>
                IsOffered(e) && (i == 1 || MapUtility.CanRelayInteraction((ObjectType)(e.IntaractiveFieldEntity.Property?.ObjectType ?? 0)))
            );
        return found;
    }

    /// <summary>What lies hidden has no sign, but can be found all the same.</summary>
    static bool IsOffered(IInteractiveEntity entity) =>
        entity.InteractiveIcon is { IsActive: true } || entity.IntaractiveFieldEntity.Property is PropertyTresureBox { Collision: false };
}
