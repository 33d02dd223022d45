/*
 * Holds what a map says about those one can speak to, with people and vehicles as special cases.
 * PropertyTalk settles when it is made from which vehicles one may speak: the record's own list,
 * or else a choice from the master table, which therefore has to be loaded before.
 * IsTalkTargetTransportation only looks into that finished list. PropertyNpc turns raw numbers
 * into settings for walking, and PropertyTransportation adds what the master row of its vehicle
 * says.
 */
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants.TransportationType;
using SpeedId = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>Somebody or something that answers when spoken to.</summary>
public class PropertyTalk(MapObjectProperty property) : PropertyEvent(property)
{
    public const int DefaultChangeCharacterStatusId = 0;

    /// <summary>If nothing is said: all vehicles but those that fly or stand about by themselves.</summary>
    readonly List<int> talkTargetTransportationIdList =
        property.talk_target_transportation_ids != ""
            ? Numbers(property.talk_target_transportation_ids)
            :
            [
                .. MasterManager
                    .GetList<Transportation>()
                    .Where(t => IsNearPeople((MapConstants.TransportationType)t.TypeId))
                    .Select(t => t.Id),
            ];

    /// <summary>
    /// Ship and Submarine pass before SymbolTable is asked; another type passes only if it is not
    /// in that table.
    /// </summary>
    static bool IsNearPeople(MapConstants.TransportationType vehicle) =>
        vehicle is Ship or Submarine || !MapConstants.SymbolTable.Contains(vehicle);

    public string MessageKey { get; set; } = property.message_key;
    public int InteractiveIconType { get; set; } = property.interactive_icon_type;

    /// <summary>The sides from which it can be spoken to.</summary>
    public int AcceptActionDirection { get; set; } = property.accept_action_direction;
    public int ChangeCharacterStatusId { get; set; } = property.target_character_status_id;
    public int ProductGroupId { get; set; } = property.product_group_id;
    public string CloseMessageKey { get; set; } = property.close_message_key;

    /// <summary>Whether one can speak to it from a vehicle.</summary>
    public bool IsTalkTargetTransportation(int vehicleId) => talkTargetTransportationIdList.Contains(vehicleId);
}

/// <summary>Somebody who stands or walks about.</summary>
public class PropertyNpc(MapObjectProperty property) : PropertyTalk(property)
{
    public int AssetId { get; set; } = property.asset_id;
    public string AssetGroupName { get; set; } = property.GetAssetName().Group;
    public string AssetName { get; set; } = property.GetAssetName().Name;
    public FieldEntityConstants.MoveType MoveType { get; set; } = (FieldEntityConstants.MoveType)property.move_type;
    /// <summary>
    /// The number works as a divisor: 2 is half speed, 8 an eighth. Anything else, 0 and 1
    /// included, gives the speed of FieldPlayer.
    /// </summary>
    public SpeedId MoveSpeedId { get; set; } =
        property.move_speed_id switch
        {
            2 => SpeedId.Half,
            4 => SpeedId.Quarter,
            8 => SpeedId.OneEighth,
            _ => SpeedId.FieldPlayer,
        };

    /// <summary>Seconds between two walks.</summary>
    public float MoveInterval { get; set; } =
        FieldEntityConstants.GetMoveInterval((FieldEntityConstants.MoveIntervalID)property.move_interval_id);

    /// <summary>Cells of a walk.</summary>
    public int MoveStep { get; set; } = Math.Max(1, property.move_step);
    public bool Idling { get; set; } = property.idling;
    public bool EyeContact { get; set; } = property.eye_contact;
    public bool TurnAround { get; set; } = property.turn_around;
    public bool IsMoveWhileDisplayMessage { get; set; } = property.move_while_display_message;
    public bool IsPushed { get; set; } = property.pushed;
    /// <summary>
    /// Unset means no here, while gimmicks and tile regions take unset as yes.
    /// </summary>
    public bool AllLayers { get; set; } = property.all_layers ?? false;
}

/// <summary>A vehicle that stands on a map.</summary>
public class PropertyTransportation : PropertyTalk
{
    public int StartTakeoffScriptId { get; set; }
    public int EndLandingScriptId { get; set; }

    /// <summary>The grounds on which it asks before it lands.</summary>
    public List<int> ConfirmLandingFootIds { get; } = [];

    public PropertyTransportation(MapObjectProperty property)
        : base(property)
    {
        // Replaces the name that the base constructor looked up by action_id, so the record's
        // action does not count for a vehicle.
        ActionName = "Transportation";
        // Here object_id is the key of the vehicle in the master table. Without a row there are no
        // scripts or grounds to read, so the constructor throws instead of leaving a half filled
        // object.
        var row = MasterManager.GetData<Transportation>(property.object_id)
            ?? throw new KeyNotFoundException($"There is no vehicle {property.object_id}");
        (StartTakeoffScriptId, EndLandingScriptId) = (row.StartTakeoff, row.EndLanding);
        // Several grounds from the provider take the place of the single one in the row; they are
        // not added to it. If there are none and the row says 0, the list stays empty.
        if (Serial.ProviderManager.Instance.TransportationEvent.IsMultipleConfirmLandingFootIds(row.Id, out int[]? several))
            ConfirmLandingFootIds.AddRange(several);
        else if (row.ConfirmLandingFootId != 0)
            ConfirmLandingFootIds.Add(row.ConfirmLandingFootId);
    }
}

/// <summary>A place where a vehicle does something.</summary>
public class PropertyTransportationEventAction(MapObjectProperty property) : PropertyTalk(property);
