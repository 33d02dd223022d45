using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants.TransportationType;
namespace Vorn.Map;

/// <summary>Somebody or something that answers when spoken to.</summary>
public class PropertyTalk(MapObjectProperty property) : PropertyEvent(property)
{
    public const int DefaultChangeCharacterStatusId = 0;

    List<int> talkTargetTransportationIdList = [];

    public string MessageKey { get; set; } = "";
    public int InteractiveIconType { get; set; }
    /// <summary>The sides from which it can be spoken to.</summary>
    public int AcceptActionDirection { get; set; }
    public int ChangeCharacterStatusId { get; set; }
    public int ProductGroupId { get; set; }
    public string CloseMessageKey { get; set; } = "";

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        (MessageKey, CloseMessageKey, InteractiveIconType, AcceptActionDirection) = (property.message_key, property.close_message_key, property.interactive_icon_type, property.accept_action_direction);
        (ChangeCharacterStatusId, ProductGroupId) = (property.target_character_status_id, property.product_group_id);
        SetTalkTargetTransportationIds(property.talk_target_transportation_ids);
    }

    /// <summary>The vehicles from which one can speak to it. If nothing is said: all but those that fly or stand about by themselves.</summary>
    public void SetTalkTargetTransportationIds(string ids) => talkTargetTransportationIdList = ids != "" ? Numbers(ids)
        : [.. MasterManager.GetList<Transportation>().Where(t => (MapConstants.TransportationType)t.TypeId is var type && (type is Ship or Submarine || !MapConstants.SymbolTable.Contains(type))).Select(t => t.Id)];
    public bool IsTalkTargetTransportation(int vehicleId) => talkTargetTransportationIdList.Contains(vehicleId);
}

/// <summary>Somebody who stands or walks about.</summary>
public class PropertyNpc(MapObjectProperty property) : PropertyTalk(property)
{
    public int NpcId { get; set; }
    public int AssetId { get; set; }
    public string AssetGroupName { get; set; } = "";
    public string AssetName { get; set; } = "";
    public FieldEntityConstants.MoveType MoveType { get; set; }
    public FieldEntityConstants.FieldSpriteSpeedID MoveSpeedId { get; set; }
    /// <summary>Seconds between two walks.</summary>
    public float MoveInterval { get; set; }
    /// <summary>Cells of a walk.</summary>
    public int MoveStep { get; set; }
    public bool Idling { get; set; }
    public bool EyeContact { get; set; }
    public bool TurnAround { get; set; }
    public bool IsMoveWhileDisplayMessage { get; set; }
    public bool IsPushed { get; set; }
    public bool AllLayers { get; set; }

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        AssetId = property.asset_id;
        (AssetGroupName, AssetName) = property.GetAssetName();
        MoveType = (FieldEntityConstants.MoveType)property.move_type;
        MoveSpeedId = property.move_speed_id switch
        {
            2 => FieldEntityConstants.FieldSpriteSpeedID.Half,
            4 => FieldEntityConstants.FieldSpriteSpeedID.Quarter,
            8 => FieldEntityConstants.FieldSpriteSpeedID.OneEighth,
            _ => FieldEntityConstants.FieldSpriteSpeedID.FieldPlayer,
        };
        MoveInterval = FieldEntityConstants.GetMoveInterval((FieldEntityConstants.MoveIntervalID)property.move_interval_id);
        MoveStep = Math.Max(1, property.move_step);
        (Idling, EyeContact, TurnAround, IsPushed) = (property.idling, property.eye_contact, property.turn_around, property.pushed);
        (IsMoveWhileDisplayMessage, AllLayers) = (property.move_while_display_message, property.all_layers ?? false);
    }
}

/// <summary>A vehicle that stands on a map.</summary>
public class PropertyTransportation(MapObjectProperty property) : PropertyTalk(property)
{
    public int StartTakeoffScriptId { get; set; }
    public int EndLandingScriptId { get; set; }
    /// <summary>The grounds on which it asks before it lands.</summary>
    public List<int> ConfirmLandingFootIds { get; } = [];

    protected override void ConvertPropertyToData(MapObjectProperty property)
    {
        base.ConvertPropertyToData(property);
        ActionName = "Transportation";
        var row = MasterManager.GetData<Transportation>(property.object_id) ?? throw new KeyNotFoundException($"There is no vehicle {property.object_id}");
        (StartTakeoffScriptId, EndLandingScriptId) = (row.StartTakeoff, row.EndLanding);
        if (row.ConfirmLandingFootId != 0) ConfirmLandingFootIds.Add(row.ConfirmLandingFootId);
    }
}

/// <summary>A place where a vehicle does something.</summary>
public class PropertyTransportationEventAction(MapObjectProperty property) : PropertyTalk(property);
