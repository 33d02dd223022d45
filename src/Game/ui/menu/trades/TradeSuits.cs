using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Whom of those on the journey a trade suits, and what they would hold in it.</summary>
static class TradeSuits
{
    const int taughtByTrade = 5,
        broughtAlong = 6,
        most = 2;

    static readonly MasterIndex<Learning, (int, int)> taught = new(static r => (r.TypeId, r.JobId)),
        brought = new(static r => (r.TypeId, r.Value1));

    /// <summary>Whoever came with what it teaches, or else the two who have most of what it builds on. Nobody for a trade that builds on nothing.</summary>
    public static IEnumerable<OwnedCharacterData> Of(Job job)
    {
        var party = UserDataManager.Instance.OwnedCharacterList.Where(static c => c.IsEnableCorps).DistinctBy(static c => c.Name).ToList();
        var lessons = taught[(taughtByTrade, job.Id)];
        bool IsOwnCraft(OwnedCharacterData member) =>
            Array.Exists(brought[(broughtAlong, member.characterStatusId)], own =>
                Array.Exists(lessons, l => l.ContentId == own.ContentId)
            );
        if (party.Find(IsOwnCraft) is { } master)
            return [master];
        return job.Strength + job.Vitality + job.Agility + job.Magic == 0 ? [] : party.OrderByDescending(m => Gift(m, job)).Take(most);
    }

    /// <summary>Tells the best weapon for it that nobody else holds; nothing where the player dresses everybody himself.</summary>
    public static string HoldsIn(Job job, OwnedCharacterData member)
    {
        if (SystemConfig.Instance.ReequipMode != ReequipMode.MostPowerful)
            return "";
        var weapon = UserDataManager
            .Instance.GetOwnedItemsClone()
            .Where(i => i is { Weapon: not null, IsRemoveItem: false, IsArrow: false } && EquipUtility.CanEquipped(i, job.Id))
            .Where(i => i.EquipCount < i.Count || member.EquipmentData.Values.Any(own => own.ContentId == i.ContentId))
            .MaxBy(i => OwnedCharacterClient.GetWorth(i, job.Id));
        var content = MasterManager.GetData<Content>(weapon?.ContentId ?? Rows.Content.bare_hand);
        return $"{MenuText.Of("MENU_JOB_CHANGE_HOLDS")} {ContentUtitlity.WithoutIcon(MenuText.Named(content?.MesIdName))}";
    }

    static int Gift(OwnedCharacterData member, Job job)
    {
        var own = member.CharacterStatus;
        return own.Strength * job.Strength + own.Vitality * job.Vitality + own.Agility * job.Agility + own.Magic * job.Magic;
    }
}
