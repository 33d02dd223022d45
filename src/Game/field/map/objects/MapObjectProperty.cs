using System.Numerics;
using Vorn.Data.Master;

namespace Vorn.Map;

/// <summary>
/// Everything that a designer may say about a thing on a map, under the names of the map's editor. Each kind of thing takes what concerns
/// it.
/// </summary>
public sealed class MapObjectProperty(int uniqueId)
{
    // What the file says of every object.
    public int TmeId = uniqueId;
    public string name = "";

    /// <summary>Pixels from the upper left corner of the map to the lower left one of the object.</summary>
    public Vector2 TilePos;

    /// <summary>The middle of the object in the world.</summary>
    public Vector3 pos;
    public int origin_width,
        origin_height;
    public TileMapPolyLineData[]? polyLineDatas,
        polygonDatas;

    // What it is.
    public int object_id,
        object_type,
        entity_id,
        asset_id,
        link_object_id;
    public int? direction;
    public string target_transportation_ids = "";
    public bool affected,
        birdview_puppet,
        visible_minimap,
        confirm_landing;
    public float flight_altitude_ratio = 1;

    // What happens there.
    public int action_id,
        script_id,
        se_id,
        ignore_route_link_object_id = -1,
        percentage,
        percentage_rate;
    public bool gimmick;
    public int layer,
        map_id,
        point_id,
        goto_entity_id,
        pointin_entity_id;
    public string title_id = "";
    public int title_type;
    public int offset_x,
        offset_y,
        shadow_offset_x,
        shadow_offset_y;

    // Talk and trade.
    public string message_key = "",
        close_message_key = "";
    public int interactive_icon_type,
        accept_action_direction = MapConstants.AcceptActionAniwhare,
        product_group_id,
        target_character_status_id;
    public string talk_target_transportation_ids = "";
    public int content_id,
        content_num,
        flag_id;
    public bool pick_up;

    // How it looks.
    public int width,
        height,
        zoffset = -1,
        blend_type,
        minimap_icon_type;
    public bool background,
        play_on_awake = true,
        building,
        ignore_depth_test,
        screen,
        is_loop,
        reverse;
    public bool? front,
        split,
        all_layers;
    public int v_top_height,
        v_center_height = int.MaxValue,
        v_bottom_height,
        h_right_width,
        h_center_width = int.MaxValue,
        h_left_width;
    public string texture_asset_group_name = "",
        texture_asset_name = "",
        shader_asset_group_name = "",
        shader_asset_name = "";

    // What stops people, and how they move.
    public bool collision;
    public int collision_type = 1,
        through_condition_type;
    public int move_type,
        move_speed_id,
        move_interval_id,
        move_step;
    public bool idling,
        pushed = true,
        eye_contact = true,
        turn_around = true,
        move_while_display_message;

    // Floors that do something.
    public bool gimmick_enabled;
    public float switch_seconds;
    public int sliding_direction,
        sliding_speed_id;
    public string sliding_anim_name = "";

    /// <summary>The asset group of its looks, and the name of the sprites in it.</summary>
    public (string Group, string Name) GetAssetName()
    {
        var row = MasterManager.GetData<Mapobject>(asset_id)
            ?? throw new KeyNotFoundException($"Not Found \"Mapobject\" Master. >>> MasterID : {asset_id}");
        return (row.AssetName, row.AssetName.ToUpperInvariant());
    }
}
