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
    /// <summary>The trade that teaches it, as the member looks in it; none for what everybody can do.</summary>
    public Coat? Coat { get; init; }

    /// <summary>Learned, too, but the present trade brings it anyway: a free place is too good for it.</summary>
    public bool IsTheTrades { get; init; }

    /// <summary>There is room for it, but it is still to be learned.</summary>
    public bool IsToLearn => ContentId != 0 && Content is null;

    static JobInfomationData.JobId Trade(OwnedCharacterData member) => (JobInfomationData.JobId)member.JobId;

    public string Name => IsToLearn ? Lesson : MenuText.Named(Content?.MesIdName);

    /// <summary>Who teaches it, and when.</summary>
    string Lesson
    {
        get
        {
            if (Coat is not { } coat)
                return "";
            MessageManager.Instance?.SetValue("JOB_N", MenuText.Named(coat.Job.MesIdName));
            MessageManager.Instance?.SetValue(
                "MAGC_L",
                $"{ProviderManager.Instance.JobInfomationProvider.GetAbilityLearningLevel(ContentId)}"
            );
            return MenuText.Of("MENU_TRUE_ABILITY_ABILITY_DETAIL");
        }
    }

    /// <summary>Who teaches it, and what it does. The trade's own needs no teacher, and an empty place says what it is for.</summary>
    public string Description
    {
        get
        {
            if (Content is null)
                return ContentId == 0 && !IsFixed ? MenuText.Of("MENU_JOB_CHANGE_ABILITY_SET") : "";
            string about = MenuText.Named(Content.MesIdDescription);
            return IsFixed || Coat is null ? about : $"{(IsTheTrades ? MenuText.Of("MENU_TRUE_ABILITY_JOB_COMMAND") : Lesson)}\n{about}";
        }
    }

    /// <summary>The places of a member, the trade's own command first.</summary>
    public static List<AbilityEquipData> Places(OwnedCharacterData member)
    {
        List<AbilityEquipData> places = [];
        if (Own(member) is { } own)
            places.Add(own);
        int free = Trade(member) == JobInfomationData.JobId.Berserker ? 1 : member.EquipmentAbilitys.Count;
        places.AddRange(
            member
                .EquipmentAbilitys.Take(free)
                .Select(id => new AbilityEquipData(id, Find(id), false, false) { Coat = Teacher(member, id) })
        );
        return places;
    }

    /// <summary>What the trade itself brings. Who imitates others has nothing of the kind, and who rages nothing with a name.</summary>
    static AbilityEquipData? Own(OwnedCharacterData member) =>
        Trade(member) switch
        {
            JobInfomationData.JobId.Impressionist => null,
            JobInfomationData.JobId.Berserker => new(0, null, true, false) { Coat = Worn(member) },
            _ => CommandOf(member, 2) is { } content ? new(content.Id, content, true, false) { Coat = Worn(member) } : null,
        };

    static Content? CommandOf(OwnedCharacterData member, int place) =>
        MasterManager.GetData<Job>(member.JobId) is { } job
            ? ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommandAt(place))
            : null;

    /// <summary>What can go there: nothing, then what the member has learned, then room for what is still to come, the present trade's first.</summary>
    public static List<AbilityEquipData> Choices(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        var learned = rules.GetLearnedJobAbilitys(member).ToHashSet();
        var own = rules.GetAbilityCategoryContentIdList(Own(member)?.ContentId ?? CommandOf(member, 1)?.Id ?? 0); // who imitates others has that in place of a fight
        var all = rules
            .GetLearnedAbilityAllIds(member)
            .Select(id =>
                learned.Contains(id)
                    ? new AbilityEquipData(id, Find(id), false, member.EquipmentAbilitys.Contains(id) || own.Contains(id))
                    {
                        Coat = Teacher(member, id),
                        IsTheTrades = own.Contains(id),
                    }
                    : new AbilityEquipData(id, null, false, false) { Coat = Teacher(member, id) }
            );
        return
        [
            new(0, null, false, false),
            .. all.OrderBy(static a => a.IsToLearn).ThenBy(a => a.IsToLearn && a.Coat?.Job.Id != member.JobId),
        ];
    }

    static Content? Find(int id) => MasterManager.GetData<Content>(id);

    static Coat? Worn(OwnedCharacterData member) => CoatOf(member, member.JobId);

    static Coat? Teacher(OwnedCharacterData member, int contentId) =>
        CoatOf(member, ProviderManager.Instance.JobInfomationProvider.GetAbilityLearningJob(contentId));

    static Coat? CoatOf(OwnedCharacterData member, int jobId) =>
        MasterManager.GetData<Job>(jobId) is { } job ? new(job, member, false) : null;
}
