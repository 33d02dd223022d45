using System.Globalization;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a trade is to a member: how far he has come in it, what it does in fights, and what it lets him wear; or what is told about it.</summary>
public sealed partial class TradeSheet : Component
{
    partial Label nameText { get; set; }
    partial Node? progress { get; set; }
    partial Label? jobLevelText { get; set; }
    partial Node? abpParent { get; set; }
    partial Label? currentABPText { get; set; }
    partial Node? jobMasterText { get; set; }
    partial TradeKinds wear { get; set; }

    /// <summary>What the trade does in fights.</summary>
    partial IconTextView? deedText { get; set; }
    partial Label? deedDescriptionText { get; set; }

    partial Label? suitsText { get; set; }

    /// <summary>Takes the place of the facts.</summary>
    partial Label? descriptionText { get; set; }
    partial Node? facts { get; set; }

    public void Show(OwnedCharacterData member, int jobId)
    {
        var job = MasterManager.GetData<Job>(jobId);
        nameText.Text = MenuText.Named(job?.MesIdName);
        if (job is not null)
            descriptionText?.Text = $"{MenuText.Named(job.MesIdDescription)}\n\n{TradeSuits.HoldsIn(job, member)}";
        if (progress is not null && !ProviderManager.Instance.JobInfomationProvider.IsSuppinJob(jobId))
            ShowProgress(member, jobId);
        progress?.Active = !ProviderManager.Instance.JobInfomationProvider.IsSuppinJob(jobId);
        var deed = job is null ? null : DeedOf(job);
        deedText?.SetIconText(ContentUtitlity.NameWithIcon(deed));
        deedDescriptionText?.Text = MenuText.Named(deed?.MesIdDescription);
        wear.Show(jobId);
        string[] suited = job is null ? [] : [.. TradeSuits.Of(job).Select(static m => m.Name)];
        suitsText?.Text = suited.Length > 0 ? $"{MenuText.Of("MENU_JOB_SUITS")} {string.Join(", ", suited)}" : "";
    }

    /// <summary>Its own command stands second, but for those who only do as others do. The cook is not asked.</summary>
    static Content? DeedOf(Job job) =>
        job.Id switch
        {
            Rows.Job.sea_cook => MasterManager.GetData<Content>(Rows.Content.dinner_rush),
            Rows.Job.understudy => Command(job, 1),
            _ => Command(job, 2) ?? Command(job, 1),
        };

    static Content? Command(Job job, int place) => ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommandAt(place));

    void ShowProgress(OwnedCharacterData member, int jobId)
    {
        bool isMaster = ProviderManager.Instance.JobInfomationProvider.IsJobMaster(member, jobId);
        var (practice, needed) = JobProgress.Of(member, jobId);
        jobLevelText?.Text = JobProgress.LevelOf(member, jobId).ToString(CultureInfo.InvariantCulture);
        currentABPText?.Text = string.Create(CultureInfo.InvariantCulture, $"{practice}{MenuText.Of("MENU_TOP_SLASH")}{needed}");
        abpParent?.Active = !isMaster;
        jobMasterText?.Active = isMaster;
    }

    public void Tell(bool isDescription)
    {
        descriptionText?.Node.Active = isDescription;
        facts?.Active = !isDescription;
    }
}

/// <summary>What a trade lets its wearer put on, kind by kind.</summary>
public sealed partial class TradeKinds : Component
{
    readonly LiveList<IconTextView> kinds = new();

    /// <summary>Both in place of single kinds.</summary>
    partial Node everythingText { get; set; }
    partial Node nothingText { get; set; }

    public void Show(int jobId)
    {
        var rules = ProviderManager.Instance.JobInfomationProvider;
        everythingText.Active = rules.IsAll(jobId);
        nothingText.Active = rules.IsNothingAllEquip(jobId);
        bool isListed = !everythingText.Active && !nothingText.Active;
        int[] worn = [.. KindsFor(jobId)];
        var icons = rules.GetEquipIconList(jobId).Intersect(worn).Union(worn).Select(MasterManager.GetData<Icon>).OfType<Icon>().ToList();
        for (int i = 0; i < kinds.Count; i++)
        {
            var icon = isListed ? icons.ElementAtOrDefault(i) : null;
            kinds[i]?.Node.Active = icon is not null;
            if (icon is not null)
                kinds[i]?.SetIconText($"<{icon.TagName}>");
        }
    }

    /// <summary>The pictures of all weapons and shields that it lets somebody take into a hand.</summary>
    static IEnumerable<int> KindsFor(int jobId) =>
        MasterManager
            .GetList<Content>()
            .Where(static c => (ContentType)c.TypeId is ContentType.Weapon or ContentType.Armor)
            .Where(c => new OwnedItemClient().CreateOwnedItem(c, 1) is { } thing && IsHeld(thing) && EquipUtility.CanEquipped(thing, jobId))
            .Select(static c => c.IconId)
            .Distinct();

    static bool IsHeld(OwnedItemData thing) =>
        thing is { IsRemoveItem: false, IsArrow: false, PartsGroup: { } parts } && (parts.IsEquip1() || parts.IsEquip2());
}
