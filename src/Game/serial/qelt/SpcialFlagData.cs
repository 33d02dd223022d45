/*
 * Decides what the party may do outside battle: which menu commands are open, which items are
 * refused on a map, what worn or learned abilities reveal, and which monster parties are
 * exchanged. The answers are read from story flags, master data and the current party at each
 * call. SetSpecialEncountFlag writes the flags that SpecialEncountExchangePartyId reads later, and
 * both go by the same table.
 */
using Misc;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>What the party can do on the field of this title.</summary>
public sealed class SpcialFlagData : Template.Management.SpcialFlagData, IQeltProvider
{
    /// <summary>
    /// Key of the constant whose Value1 is the content id that CreateInvalidContentsIdList refuses.
    /// </summary>
    const string ALARM_CONTENT_NAME = "FOR_ENCOUNTER_CONTENTS_DECISION_1";

    // Flags of the story.
    const int coatsAreLent = Rows.Flags.guild_kept,
        mapIsTakenAway = 125,
        mapIsBack = 133;

    /// <summary>Metal weighs nobody down in this title.</summary>
    static readonly int[] magneticForceAreaIds = [];

    static readonly MasterIndex<GameConstantInt, string> constants = new(r => r.KeyName);

    public override bool IsExecutionMagneticForce() => IsMagneticForceAreaId();

    /// <summary>
    /// The list is empty, so this is false in any area, and IsExecutionMagneticForce follows it. An
    /// area id added to the list would turn on both.
    /// </summary>
    public override bool IsMagneticForceAreaId() => magneticForceAreaIds.Contains(UserDataManager.Instance.CurrentAreaId);

    /// <summary>
    /// Only Job and Ability wait for the flag; other commands are open from the start.
    /// </summary>
    public override bool IsUsableCommand(MenuCommandId id) =>
        id is not (MenuCommandId.Job or MenuCommandId.Ability) || StoryFlag.IsSet(coatsAreLent);

    /// <summary>For a part of the story there is no map.</summary>
    public override bool IsUsableMapCommand() =>
        StoryFlag.IsSet(mapIsBack)
        || Integrator.Instance?.scriptName is not ("sc_e_0125_2" or "sc_e_0125_3") && StoryFlag.Get(mapIsTakenAway) != 1;

    /// <summary>What calls monsters is of no use where there are none.</summary>
    public override List<int> CreateInvalidContentsIdList(int mapId) =>
        MasterManager.GetData<Vorn.Data.Master.Map>(mapId) is { MonsterSetId: 0 } map
        && MasterManager.GetData<Area>(map.AreaId) is { MapType: not 0 }
        && constants.First(ALARM_CONTENT_NAME) is { } alarm
            ? [alarm.Value1]
            : [];

    public override bool CanDash() => SomebodyHas(Rows.Content.running_late);

    public override bool CanVisibleHiddenPassage() => SomebodyHas(Rows.Content.loose_brick);

    public override bool CanVisiblePitfall() => SomebodyHas(Rows.Content.tap_first);

    public override bool IsEquipmentDamageFloor() => SomebodyHas(Rows.Content.thick_soles);

    /// <summary>In a free slot, or by the job. Asked at every step.</summary>
    static bool SomebodyHas(int content)
    {
        // Goes through the characters placed in the party, not all that are owned, so an ability
        // of someone left behind doesn't help.
        foreach (var position in UserDataManager.Instance.corpsList)
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
        {
            if (member.Id != position.CharacterId)
                continue;
            // Two separate sources: abilities set in slots are content ids already, while learned
            // ones are compared by their ContentId.
            if (member.EquipmentAbilitys.Contains(content))
                return true;
            foreach (var ability in member.OwnedAbilityList)
                if (ability.ContentId == content)
                    return true;
        }
        return false;
    }

    /// <summary>
    /// Without the table this is an empty array, so nothing is exchanged and no flag is set.
    /// </summary>
    static SpecialEncountExchangePartyTable[] SpecialMonsters => MiscAssetDescAccessor.Desc?.special_encount_exchange_party_table ?? [];

    /// <summary>Once they were met, others come in their place.</summary>
    public override MonsterParty? SpecialEncountExchangePartyId(MonsterParty? monsterParty)
    {
        // The first entry with its flag set and a fitting exchange decides; within it, the last
        // fitting row wins. If the new party has no master row, the old one stays. A null party
        // matches no row and comes back as null.
        foreach (var met in SpecialMonsters)
            if (
                StoryFlag.Get(met.scenario_number) == 1
                && Array.FindLast(met.exchange_monster_party, e => e.before_party_id == monsterParty?.Id) is { } exchange
            )
                return MasterManager.GetData<MonsterParty>(exchange.after_party_id) ?? monsterParty;
        return monsterParty;
    }

    public override void SetSpecialEncountFlag(int[]? monsterIdList)
    {
        // A null list does nothing. A monster listed twice only sets the same flag again, and one
        // monster may set the flags of several entries.
        foreach (int monster in monsterIdList ?? [])
        foreach (var special in SpecialMonsters)
            if (special.monster_id == monster)
                StoryFlag.Set(special.scenario_number, true);
    }
}
