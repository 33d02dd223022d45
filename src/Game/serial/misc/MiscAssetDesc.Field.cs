using Engine;

namespace Misc;

/// How the party is shown on the field.
partial class MiscAssetDesc
{
    /// <summary>For each place in which the party is seen, the position in the party that it shows.</summary>
    public int[] corps_order = [];

    /// <summary>Meanwhile nobody wears the coat of a trade.</summary>
    public StoryPart own_clothes = new();

    /// <summary>Here neither: hats come off at table.</summary>
    public int[] own_clothes_maps = [];

    public ResidentCharacter[] resident_characters = [];
    public ChangeCharacterCondition[] change_character_condition_list = [];
    public AffectedConditionCompanion[] affected_condition_companion_list = [];
    public CharacterViewpointOffset[] character_viewpoint_offset_list = [];
    public CrossoverScreenAirShip[] crossover_screen_airship_list = [];

    /// <summary>Scripts alone decide whether the player's figure is there.</summary>
    public bool characteristics;

    /// <summary>Nobody reads these; files may have them.</summary>
    public int[] use_silhouette_mask_list = [];
}

/// <summary>From one flag of the story until another one.</summary>
[JsonRecord]
public sealed partial class StoryPart
{
    public int from,
        until;
}

/// <summary>A figure of the field that stands for somebody who may be in the party.</summary>
[JsonRecord]
public sealed partial class ResidentCharacter
{
    public int asset_id,
        character_id;
    public bool is_corps;
}

/// <summary>A condition that gives people another body.</summary>
[JsonRecord]
public sealed partial class ChangeCharacterCondition
{
    public int condition_type;
    public CharacterConditionAsset[] character_id_condtion_asset = [];
}

[JsonRecord]
public sealed partial class CharacterConditionAsset
{
    public int character_id,
        field_character_asset_cid;
}

/// <summary>Whether a companion takes part in what happens to the party's bodies.</summary>
[JsonRecord]
public sealed partial class AffectedConditionCompanion
{
    public int character_asset_id;
    public bool affected;
}

/// <summary>How far beside a large figure the camera looks.</summary>
[JsonRecord]
public sealed partial class CharacterViewpointOffset
{
    public int asset_id;
    public float viewpoint_offsetx,
        viewpoint_offsety;
}

/// <summary>Something that flies past the player now and then, on a map and from one flag of the story until another one.</summary>
[JsonRecord]
public sealed partial class CrossoverScreenAirShip
{
    public int resident_mapobject_id,
        se_id,
        map_id,
        start_flag,
        end_flag;
}
