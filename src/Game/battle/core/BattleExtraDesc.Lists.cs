using Engine;

namespace Vorn.Battle;

// The lists as their sheets name them.
partial class BattleExtraDesc
{
    public WeaponProgList[] weapon_prog_list = [];
    public ItemProgList[] item_prog_list = [];
    public AbilityProgList[] ability_prog_list = [];
    public MonsterProgList[] monster_prog_list = [];
    public MonsterExchangeWeight[] monster_exchange_weight = [];
    public MonsterExchangeItem[] monster_exchange_item = [];
    public MonsterMeteorList[] monster_meteor_list = [];
    public AddAbilityWeapon[] add_ability_weapon = [];
    public ShieldChangeAbility[] shield_change_ability = [];
    public ChangeAbilityByWeapon[] change_ability_by_weapon = [];
    public AddConditionWeapon[] add_condition_weapon = [];
    public UseDestoryItemByWeapon[] use_destory_item_by_weapon = [];
    public AttributeEnhancementWeapon[] attribute_enhancement_weapon = [];
    public FormulationCombination[] formulation_combination = [];
    public NotManipulateMonsterList[] not_manipulate_monster_list = [];
    public NotCatchMonsterList[] not_catch_monster_list = [];
    public GetawayProbabilityList[] getaway_probability_list = [];
    public WeaponAnimationTable[] weapon_animation_table = [];
    public int[] not_reverse_target_ability_ids_for_confusion = [];
    public CriticalEffectInfo critical_effect_info = new();
    public WeaponSpecialCriticalList[] weapon_special_critical_list = [];
    public NoDuplicationAbilityList[] no_duplication_ability_list = [];
    public ArBattleMonsterAddParty[] ar_battle_monster_add_party = [];
    public NoTouchArBattleMonsterParty[] no_touch_ar_battle_monster_party = [];

    /// <summary>By which key a weapon is reckoned, its numbers, and whom it hurts most.</summary>
    [JsonRecord]
    public sealed partial class WeaponProgList
    {
        public int weapon_id,
            weak_category,
            data_a,
            data_b,
            data_c,
            content_flag_group_id;
        public string weapon_prog = "";
    }

    /// <summary>By which key an item is reckoned, and its numbers.</summary>
    [JsonRecord]
    public sealed partial class ItemProgList
    {
        public int item_id,
            data_a,
            data_b,
            data_c;
        public string item_prog = "";
    }

    /// <summary>Abilities against which some monsters are weak, and those monsters.</summary>
    [JsonRecord]
    public sealed partial class AbilityProgList
    {
        public int ability_id,
            weak_category;
    }

    [JsonRecord]
    public sealed partial class MonsterProgList
    {
        public int monster_id;
        public int[] weak_category = [];
    }

    /// <summary>What monsters give in exchange.</summary>
    [JsonRecord]
    public sealed partial class MonsterExchangeWeight
    {
        public int weight_id;
        public float weight;
    }

    [JsonRecord]
    public sealed partial class MonsterExchangeItem
    {
        public int monster_id,
            weight_id;
        public int[] exchange_content_ids = [];
    }

    [JsonRecord]
    public sealed partial class MonsterMeteorList
    {
        public int monster_id,
            meteor_flg;
    }

    /// <summary>Weapons that add an ability, or a condition, or make another ability of a blow, so often in a hundred.</summary>
    [JsonRecord]
    public sealed partial class AddAbilityWeapon
    {
        public int weapon_id,
            ability_id,
            ability_per;
    }

    [JsonRecord]
    public sealed partial class AddConditionWeapon
    {
        public int content_id,
            add_condition_id,
            add_condition_per;
    }

    [JsonRecord]
    public sealed partial class ChangeAbilityByWeapon
    {
        public int content_id,
            change_ability_id,
            ability_per;
    }

    /// <summary>A weapon that breaks when it is used like an item.</summary>
    [JsonRecord]
    public sealed partial class UseDestoryItemByWeapon
    {
        public int content_id;
    }

    /// <summary>A weapon that strengthens some elements.</summary>
    [JsonRecord]
    public sealed partial class AttributeEnhancementWeapon
    {
        public int content_id;
        public int[] attribute_ids = [];
    }

    /// <summary>The colours of the shield against these abilities.</summary>
    [JsonRecord]
    public sealed partial class ShieldChangeAbility
    {
        public int[] color_rgb1 = [],
            color_rgb2 = [],
            ability_id = [];
    }

    /// <summary>What two things make when they are mixed.</summary>
    [JsonRecord]
    public sealed partial class FormulationCombination
    {
        public int itemId_1,
            itemId_2,
            ability_id;
    }

    [JsonRecord]
    public sealed partial class NotManipulateMonsterList
    {
        public int monster_id;
    }

    [JsonRecord]
    public sealed partial class NotCatchMonsterList
    {
        public int monster_id;
    }

    [JsonRecord]
    public sealed partial class GetawayProbabilityList
    {
        public int monster_party_id,
            escape_rate;
    }

    /// <summary>The sound and the postures of a blow with this kind of weapon.</summary>
    [JsonRecord]
    public sealed partial class WeaponAnimationTable
    {
        public int equipment_asset_type_id,
            se_id;
        public float se_delay_time;
        public WeaponMotion[] weapon_motion_list = [];
    }

    [JsonRecord]
    public sealed partial class WeaponMotion
    {
        public int shake_type_id;
        public float view_second;
    }

    /// <summary>The flash of a lucky blow.</summary>
    [JsonRecord]
    public sealed partial class CriticalEffectInfo
    {
        public float flash_color_red = 255,
            flash_color_green = 255,
            flash_color_blue = 255,
            flash_color_alpha = 255,
            flash_fade_in_time = 0.4f;
    }

    [JsonRecord]
    public sealed partial class WeaponSpecialCriticalList
    {
        public int weapon_id,
            battle_effect_asset_id;
    }

    /// <summary>An ability that can't wait in line twice, and what takes its place.</summary>
    [JsonRecord]
    public sealed partial class NoDuplicationAbilityList
    {
        public int ability_id,
            change_ability_id;
    }

    [JsonRecord]
    public sealed partial class ArBattleMonsterAddParty
    {
        public int select_monster_id,
            add_monster_party_id,
            background_id;
    }

    [JsonRecord]
    public sealed partial class NoTouchArBattleMonsterParty
    {
        public int select_monster_id,
            monster_party_id;
    }
}
