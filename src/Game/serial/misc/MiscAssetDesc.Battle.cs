using Engine;

namespace Misc;

/// What battles have beyond their tables.
partial class MiscAssetDesc
{
    /// <summary>Where the sheets of battles lie.</summary>
    public BattleExtraParams[] battle_extra_params = [];
    public BattleAnimAliasTable[] battle_anim_alias_table = [];
    public MonsterActSealNotApplicableList[] monster_act_seal_not_applicable_list = [];
    public AbilityNoContinuouseActTimesLimit ability_no_continuous_act_times_limit = new();
    public MagicLevelAcquisitionTableList[] magic_level_acquisition_table = [];
    public MagicItem[] magic_items = [];
    public SummonCharaView[] summon_chara_view = [];
    public SkinColorAssets[] skin_color = [];
    public CounterMiscInfo counter_misc_info = new();
    public RestartBattleBgmPitch[] restart_battle_bgm_pitch = [];

    /// <summary>In seconds.</summary>
    public float escaped_message_view_time = 2;
    public SpecialEncountExchangePartyTable[] special_encount_exchange_party_table = [];
    public ARBattleOverWriteBackGround[] ar_battle_overwrite_background = [];
}

/// <summary>A sheet: its group and name.</summary>
[JsonRecord]
public sealed partial class BattleExtraParams
{
    public string className = "",
        fileName = "";
}

/// <summary>The pictures of a movement.</summary>
[JsonRecord]
public sealed partial class BattleAnimAliasTable
{
    public string key = "";
    public string[] names = [];
}

/// <summary>Abilities that a monster keeps when all others are sealed.</summary>
[JsonRecord]
public sealed partial class MonsterActSealNotApplicableList
{
    public int monster_id;
    public int[] ability_table = [];
}

/// <summary>What enemies do not do again and again, and how long they wait before they try.</summary>
[JsonRecord]
public sealed partial class AbilityNoContinuouseActTimesLimit
{
    public int[] type_ids = [],
        ability_ids = [];
    public float retry_ability_wait;
}

/// <summary>A spell, and the next higher one.</summary>
[JsonRecord]
public sealed partial class MagicLevelAcquisitionTableList
{
    public int current_ability_id,
        next_ability_id;
}

/// <summary>A thing whose use counts as magic.</summary>
[JsonRecord]
public sealed partial class MagicItem
{
    public int content_id;
}

/// <summary>A summon that is seen beside who calls it.</summary>
[JsonRecord]
public sealed partial class SummonCharaView
{
    public int ability_id;
}

/// <summary>Other colours for figures under a condition.</summary>
[JsonRecord]
public sealed partial class SkinColorAssets
{
    public string group = "";
    public SkinColorData[] data = [];
}

[JsonRecord]
public sealed partial class SkinColorData
{
    public int character_id,
        job_id;
    public SkinColorRGB[] override_color_before = [],
        override_color_after = [];
}

[JsonRecord]
public sealed partial class SkinColorRGB
{
    public int red,
        green,
        blue;
}

/// <summary>So often a unit strikes back.</summary>
[JsonRecord]
public sealed partial class CounterMiscInfo
{
    public int counter_num = 1;
}

/// <summary>How the music changes when a battle begins anew.</summary>
[JsonRecord]
public sealed partial class RestartBattleBgmPitch
{
    public int monster_party_id,
        channel;
    public float pitch,
        duration;
}

/// <summary>Parties that change once a monster was met, which a flag of the story remembers.</summary>
[JsonRecord]
public sealed partial class SpecialEncountExchangePartyTable
{
    public int monster_id,
        scenario_number;
    public ExchangeMonsterParty[] exchange_monster_party = [];
}

[JsonRecord]
public sealed partial class ExchangeMonsterParty
{
    public int before_party_id,
        after_party_id;
}

[JsonRecord]
public sealed partial class ARBattleOverWriteBackGround
{
    public int party_id;
}
