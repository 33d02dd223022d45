using Serial;
using Serial.Qelt.Management;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a member has learned, or a place where it can be set.</summary>
/// <param name="ContentId">0 for an empty place, and for the choice to empty one.</param>
/// <param name="Content">None for what is still to be learned.</param>
/// <param name="IsFixed">The trade's own; nobody can take it away.</param>
/// <param name="IsEquiped">It is at hand already.</param>
public sealed record AbilityEquipData(int ContentId, Content? Content, bool IsFixed, bool IsEquiped)
{
    static JobInfomationData.JobId Trade(OwnedCharacterData member) => (JobInfomationData.JobId)member.JobId;

    /// <summary>Only commands have a picture.</summary>
    public string Name =>
        Content is { TypeId: (int)ContentType.Command } ? ContentUtitlity.NameWithIcon(Content) : MenuText.Named(Content?.MesIdName);

    /// <summary>Who teaches it, and what it does. The trade's own needs no teacher.</summary>
    public string Description
    {
        get
        {
            if (Content is null)
                return "";
            var rules = ProviderManager.Instance.JobInfomationProvider;
            string about = MenuText.Named(Content.MesIdDescription);
            if (IsFixed || MasterManager.GetData<Job>(rules.GetAbilityLearningJob(ContentId)) is not { } job)
                return about;
            MessageManager.Instance?.SetValue("JOB_N", MenuText.Named(job.MesIdName));
            MessageManager.Instance?.SetValue("MAGC_L", $"{rules.GetAbilityLearningLevel(ContentId)}");
            return $"{MenuText.Of("MENU_TRUE_ABILITY_ABILITY_DETAIL")}\n{about}";
        }
    }

    /// <summary>The places of a member, the trade's own command first.</summary>
    public static List<AbilityEquipData> Places(OwnedCharacterData member)
    {
        List<AbilityEquipData> places = [];
        if (Own(member) is { } own)
            places.Add(own);
        int free = Trade(member) == JobInfomationData.JobId.Berserker ? 1 : member.EquipmentAbilitys.Count;
        places.AddRange(member.EquipmentAbilitys.Take(free).Select(static id => new AbilityEquipData(id, Find(id), false, false)));
        return places;
    }

    /// <summary>What the trade itself brings. Who imitates others has nothing of the kind, and who rages nothing with a name.</summary>
    static AbilityEquipData? Own(OwnedCharacterData member) =>
        Trade(member) switch
        {
            JobInfomationData.JobId.Impressionist => null,
            JobInfomationData.JobId.Berserker => new(0, null, true, false),
            _ => MasterManager.GetData<Job>(member.JobId) is { } job
            && ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommandAt(2)) is { } content
                ? new(content.Id, content, true, false)
                : null,
        };

    /// <summary>What can go there: nothing, then what the member has learned, then room for what is still to come.</summary>
    public static List<AbilityEquipData> Choices(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        var learned = rules.GetLearnedJobAbilitys(member).ToHashSet();
        var own = rules.GetAbilityCategoryContentIdList(Own(member)?.ContentId ?? 0);
        var all = rules
            .GetLearnedAbilityAllIds(member)
            .Select(id =>
                learned.Contains(id)
                    ? new AbilityEquipData(id, Find(id), false, member.EquipmentAbilitys.Contains(id) || own.Contains(id))
                    : new AbilityEquipData(id, null, false, false)
            );
        return [new(0, null, false, false), .. all.OrderBy(static a => a.Content is null)];
    }

    static Content? Find(int id) => MasterManager.GetData<Content>(id);
}
