using Engine;

namespace Misc;

/// What vehicles have beyond their table.
partial class MiscAssetDesc
{
    public TransportationTwoStepActionAssetData transportation_two_step_asset_data = new();
    public TransportationUniqueSpeedScale[] transportation_unique_speed_scale_list = [];
    public TransPortationMessageKey[] transportation_messagekey = [];
}

/// <summary>The arrows where a vehicle can go up or down; 0 for none.</summary>
[JsonRecord]
public sealed partial class TransportationTwoStepActionAssetData
{
    public int up_arrow_resident_mapobject_id,
        down_arrow_resident_mapobject_id;
}

[JsonRecord]
public sealed partial class TransportationUniqueSpeedScale
{
    public int transportation_id;
    public float speed_scale;
}

/// <summary>The help for getting off, and the name of its key.</summary>
[JsonRecord]
public sealed partial class TransPortationMessageKey
{
    public int transportation_id;
    public string message_key = "",
        game_key = "";
}
