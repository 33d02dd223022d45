/*
 * Holds two rules for abilities: which commands show their abilities by level, and what a member
 * learns from an enemy's ability. The first is decided from the command's own numbers, and
 * IsSummon builds on it by looking through the ability table. The second is a fixed lookup by id
 * that keeps no state, so its calls need no order.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Serial.Qelt.Management;

/// <summary>Spells go by level, other abilities by number.</summary>
public sealed partial class AbilitySortData : Template.Management.AbilitySortData, IQeltProvider
{
    /// <summary>A craft that has no levels opens all of its abilities with this one.</summary>
    const int everyLevel = 9;

    /// <summary>Who does two at once chooses among those of another command, which shows the levels.</summary>
    public override bool IsViewAbilityLevel(Command? command) => command is { CommandLv: > 0 and < everyLevel, NumberSelect: < 2 };

    /// <summary>
    /// The level check comes first because it also turns away a null command, which makes the
    /// access after it valid, and spares the search through the table. One summon in the command's
    /// group is enough. A command of level 9 is never a summon here, even if its group holds one,
    /// since it shows no levels.
    /// </summary>
    public override bool IsSummon(Command? command) =>
        IsViewAbilityLevel(command)
        && MasterManager.GetList<Ability>().Any(a => a.AbilityGroupId == command!.AbilityGroupId && a.TypeId == (int)AbilityType.Summon);
}

/// <summary>What enemies do that members can learn by suffering it.</summary>
public sealed class BlueMagicData : Template.Management.BlueMagicData, IQeltProvider
{
    /// <summary>From the enemies' abilities to those of members.</summary>
    static readonly Dictionary<int, int> BlueMagicLearningAbilityIds = new()
    {
        [Rows.Ability.side_step_sideways] = Rows.Ability.side_step,
        [Rows.Ability.stare_of_the_lamp] = Rows.Ability.lamp_stare,
        [Rows.Ability.count_to_five] = Rows.Ability.every_fifth,
        [Rows.Ability.cut_of_paper] = Rows.Ability.paper_cut,
        [Rows.Ability.knock_three_times] = Rows.Ability.three_knocks,
        [Rows.Ability.teaching_1069] = Rows.Ability.lesson_389,
        [Rows.Ability.tip_out_the_pouch] = Rows.Ability.tip_it_out,
        [Rows.Ability.teaching_855] = Rows.Ability.tip_it_out,
        [Rows.Ability.feed_the_young] = Rows.Ability.regurgitate,
        [Rows.Ability.hum_of_bronze] = Rows.Ability.great_hum,
        [Rows.Ability.teaching_799] = Rows.Ability.lesson_393,
        [Rows.Ability.teaching_843] = Rows.Ability.lesson_394,
        [Rows.Ability.teaching_820] = Rows.Ability.great_count,
        [Rows.Ability.yarn_of_the_granny] = Rows.Ability.long_yarn,
        [Rows.Ability.teaching_731] = Rows.Ability.long_yarn,
        [Rows.Ability.call_of_the_fog] = Rows.Ability.fog_call,
        [Rows.Ability.teaching_780] = Rows.Ability.fog_call,
        [Rows.Ability.teaching_713] = Rows.Ability.lesson_398,
        [Rows.Ability.teaching_897] = Rows.Ability.lesson_398,
        [Rows.Ability.steam_of_the_kettle] = Rows.Ability.slow_steam,
        [Rows.Ability.fist_of_rope] = Rows.Ability.fair_fight,
        [Rows.Ability.as_stated_above] = Rows.Ability.see_above,
        [Rows.Ability.page_torn_by_a_monster] = Rows.Ability.page_torn,
        [Rows.Ability.teaching_941] = Rows.Ability.lesson_404,
        [Rows.Ability.teaching_984] = Rows.Ability.lesson_404,
        [Rows.Ability.teaching_789] = Rows.Ability.lesson_405,
        [Rows.Ability.teaching_795] = Rows.Ability.lesson_406,
        [Rows.Ability.teaching_1078] = Rows.Ability.lesson_407,
        [Rows.Ability.rain_of_frogs] = Rows.Ability.raining_frogs,
        [Rows.Ability.teaching_786] = Rows.Ability.lesson_409,
        [Rows.Ability.teaching_787] = Rows.Ability.lesson_410,
        [Rows.Ability.kind_word_of_a_monster] = Rows.Ability.kind_word,
    };

    /// <summary>
    /// An ability without an entry comes back as it is, so a result equal to the argument means
    /// that nothing is translated, not that nothing can be learned. Several enemy abilities may
    /// lead to one of the members': tip_out_the_pouch and teaching_855 both give tip_it_out, so the
    /// table cannot be read backwards.
    /// </summary>
    public override int GetLearningAbilityId(int usedAbilityId) =>
        BlueMagicLearningAbilityIds.GetValueOrDefault(usedAbilityId, usedAbilityId);
}
