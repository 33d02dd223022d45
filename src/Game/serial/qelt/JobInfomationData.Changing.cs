/*
 * Carries out a change of job: which passive abilities come and go, which equipment the free slots
 * open, and how attributes, HP and MP follow. ChangeCommand needs the old job still in place, as
 * it reads it to know what to take away. ChangeParameter starts the corrections anew for the given
 * job, and UpdateAbilityParameter adds those of the equipped abilities to that. Mastered supplies
 * the further jobs that count for whoever has none or imitates others.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// What a job does to who takes it on.
partial class JobInfomationData
{
    /// <summary>Abilities (contents) that a job's wearer has from birth.</summary>
    static readonly Dictionary<int, int[]> passivesList = new()
    {
        [Rows.Job.beachcomber] = [Rows.Content.running_late, Rows.Content.side_eye, Rows.Content.loose_brick],
        [Rows.Job.docker] = [Rows.Content.crate_hands, Rows.Content.shove_back],
        [Rows.Job.seawaller] = [Rows.Content.lee_side],
        [Rows.Job.grinder] = [Rows.Content.one_each, Rows.Content.first_word],
        [Rows.Job.surveyor] = [Rows.Content.tap_first, Rows.Content.thick_soles],
        [Rows.Job.sea_cook] = [Rows.Content.dinner_rush],
        [Rows.Job.duelist] = [Rows.Content.old_habit],
        [Rows.Job.botanist] = [Rows.Content.good_measure],
        [Rows.Job.diarist] = [Rows.Content.take_notes],
        [Rows.Job.bellfounder] = [Rows.Content.wax_seal],
    };

    /// <summary>Equipment (contents) that an ability in a free slot allows to anybody, and with it whatever else is made for the same trades.</summary>
    static readonly Dictionary<int, (int First, int Last)[]> equipAbilityList = new()
    {
        [Rows.Content.shield_pass] = [(178, 188)],
        [Rows.Content.armour_pass] = [(215, 215), (218, 225), (234, 240)],
        [Rows.Content.dance_pass] = [(70, 70), (198, 198), (203, 203), (216, 216), (253, 253)],
        [Rows.Content.sword_pass] = [(77, 86), (88, 93), (95, 95)],
        [Rows.Content.spear_pass] = [(96, 105)],
        [Rows.Content.blade_pass] = [(118, 125)],
        [Rows.Content.axe_pass] = [(107, 116)],
        [Rows.Content.bow_pass] = [(145, 156)],
        [Rows.Content.whip_pass] = [(162, 167)],
        [Rows.Content.harp_pass] = [(158, 161)],
        [Rows.Content.rod_pass] = [(127, 134), (136, 141), (143, 144)],
    };

    /// <summary>
    /// Found by kind and number: for a job the number is a job id, for an ability it is a content
    /// id.
    /// </summary>
    static readonly MasterIndex<ParameterCorrection, (ParameterCorrectionType, int)> corrections = new(r =>
        ((ParameterCorrectionType)r.TypeId, r.TypeValue)
    );
    /// <summary>
    /// One row for each growth group and level.
    /// </summary>
    static readonly MasterIndex<GrowthCurve, (int, int)> curves = new(r => (r.GroupId, r.Lv));

    /// <summary>
    /// Only abilities now in the slots count, not all that are learned. A thing fits if its id lies
    /// in a range, both ends included, or if it is made for the same group of jobs as something in
    /// that range.
    /// </summary>
    public override bool CanEquipped(OwnedCharacterData target, int contentId) =>
        target.EquipmentAbilitys.Any(a =>
            equipAbilityList.TryGetValue(a, out var ranges)
            && Array.Exists(ranges, r => contentId >= r.First && contentId <= r.Last || IsLikeOneOf(r, contentId))
        );

    /// <summary>
    /// If content 300 has job group 7 and any of 178 to 188 has it too, shield_pass allows 300 as
    /// well. Group 0 is turned away first; otherwise all things without a group would count as
    /// alike.
    /// </summary>
    static bool IsLikeOneOf((int First, int Last) range, int contentId)
    {
        if (TradesFor(contentId) is not (> 0 and var trades))
            return false;
        for (int id = range.First; id <= range.Last; id++)
            if (TradesFor(id) == trades)
                return true;
        return false;
    }

    /// <summary>The group of jobs that a weapon or a piece of armour is made for; 0 for everything else.</summary>
    static int TradesFor(int contentId) =>
        MasterManager.GetData<Content>(contentId) is not { } content ? 0
        : content.TypeId == (int)ContentType.Weapon ? MasterManager.GetData<Weapon>(content.TypeValue)?.EquipJobGroupId ?? 0
        : content.TypeId == (int)ContentType.Armor ? MasterManager.GetData<Armor>(content.TypeValue)?.EquipJobGroupId ?? 0
        : 0;

    /// <summary>Jobs that count beside this one.</summary>
    IEnumerable<OwnedJobData> Mastered(OwnedCharacterData member, int jobId) =>
        jobId is (int)JobId.Suppin or (int)JobId.Impressionist ? member.OwnedJobDataList.Where(j => base.IsJobMaster(member, j.Id)) : [];

    /// <summary>Comes while the member still has the old job.</summary>
    public override void ChangeCommand(OwnedCharacterData targetData, int nextJobId)
    {
        // Taking away comes before giving. A grinder who has mastered his job and gives it up
        // loses one_each and first_word here and gets them back below; the other way round he
        // would end without them.
        foreach (var content in Passives(targetData, targetData.JobId, true))
            if (targetData.OwnedAbilityList.FindIndex(a => a.Ability.Id == content.TypeValue) is >= 0 and var place)
                targetData.OwnedAbilityList.RemoveAt(place);
        // Nothing is added twice, for jobs may share an ability and the member may have it
        // already. Contents without an ability row are passed over.
        foreach (var content in Passives(targetData, nextJobId, false))
            if (
                MasterManager.GetData<Ability>(content.TypeValue) is { } ability
                && !targetData.OwnedAbilityList.Exists(a => a.Ability.Id == ability.Id)
            )
                targetData.OwnedAbilityList.Add(new(ability, content, 0));
        if (nextJobId == (int)JobId.Impressionist) // it would stand there without a blow of its own
            new OwnedCharacterClient().SetJobAbility(targetData.Id, 0, Rows.Content.fight);
    }

    /// <summary>Whoever has no job, or imitates others, knows what the mastered ones know; only fury is not carried over.</summary>
    IEnumerable<Content> Passives(OwnedCharacterData member, int jobId, bool withFury) =>
        new[] { jobId }
            .Concat(Mastered(member, jobId).Select(j => j.Id).Where(id => withFury || id != (int)JobId.Berserker))
            .SelectMany(id => passivesList.GetValueOrDefault(id, []))
            .Select(id => MasterManager.GetData<Content>(id))
            .OfType<Content>()
            .ToArray();

    /// <summary>Of all corrections that apply the highest counts.</summary>
    public override void ChangeParameter(OwnedCharacterData targetData, int nextJobId)
    {
        // The reset has to come first, or corrections of the former job would still be among those
        // compared.
        var client = new OwnedCharacterClient();
        client.ResetCorrectionParameter(targetData);
        client.UpdateCorrectionParameter(targetData, corrections.First((ParameterCorrectionType.Job, nextJobId)));
        foreach (var job in Mastered(targetData, nextJobId))
            client.UpdateCorrectionParameter(targetData, corrections.First((ParameterCorrectionType.Job, job.Id)));
        // The job's five command places are read, and empty ones, which hold 0, are dropped.
        // Corrections are kept by content, so each command id is turned into its content id before
        // Correct looks for a row.
        var commands = MasterManager.GetData<Job>(nextJobId) is { } next
            ? Enumerable.Range(1, 5).Select(next.ChangeCommandAt).Where(id => id != 0)
            : [];
        Correct(targetData, commands.Select(id => ContentUtitlity.GetContentOfTypeValue(ContentType.Command, id)?.Id ?? 0));
    }

    public override void UpdateAbilityParameter(OwnedCharacterData targetData)
    {
        // This resets everything and sets the job's share again, so the abilities must follow it.
        // Called alone, ChangeParameter leaves the corrections of the equipped abilities out.
        ChangeParameter(targetData, targetData.JobId);
        Correct(targetData, targetData.EquipmentAbilitys);
    }

    /// <summary>
    /// Most abilities need no row here; those without one change nothing.
    /// </summary>
    static void Correct(OwnedCharacterData member, IEnumerable<int> contents)
    {
        foreach (int id in contents)
            if (corrections.First((ParameterCorrectionType.Content, id)) is { } row)
                new OwnedCharacterClient().UpdateCorrectionParameter(member, row);
    }

    /// <summary>
    /// Without a row for this group and level the base is 0, and so is the result, whatever the
    /// vitality.
    /// </summary>
    public override int GetFormulaHp(OwnedCharacterData target, int level) =>
        Grown(curves.First((target.GetGrowthCurveGroupId(), level))?.HpValue1 ?? 0, target.Parameter.NaturalVitality());

    public override int GetFormulaMp(OwnedCharacterData target, int level) =>
        Grown(curves.First((target.GetGrowthCurveGroupId(), level))?.MpValue1 ?? 0, target.Parameter.NaturalMagic());

    /// <summary>
    /// Each point of the attribute adds a 32nd of the value, rounded down at the end: 100 with
    /// attribute 20 gives 100 + 2000 / 32 = 162. Dividing the attribute first would lose everything
    /// below 32.
    /// </summary>
    static int Grown(int value, int attribute) => value + attribute * value / 32;

    public override void UpdateMaxHP(OwnedCharacterData targetData)
    {
        var parameter = targetData.Parameter;
        // The new maximum is set before the current HP are held against it. They are only ever
        // lowered here: a higher maximum doesn't heal.
        parameter.AddtionalMaxHp = GetFormulaHp(targetData, parameter.ConfirmedLevel());
        parameter.CurrentHP = Math.Min(parameter.CurrentHP, parameter.ConfirmedMaxHp());
    }

    public override void UpdateMaxMP(OwnedCharacterData targetData)
    {
        // The same as for HP, with the curve's MP and the natural magic.
        var parameter = targetData.Parameter;
        parameter.AddtionalMaxMp = GetFormulaMp(targetData, parameter.ConfirmedLevel());
        parameter.CurrentMP = Math.Min(parameter.CurrentMP, parameter.ConfirmedMaxMp());
    }
}
