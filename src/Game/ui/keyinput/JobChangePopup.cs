/*
 * Builds the yes/no question that comes before a member changes his job. Ask makes the popup,
 * gives it the title and the picture, and lengthens its message by up to two lines: the weapon
 * text, if there is any, and what he would lose. The inherited Ask then opens it with the cursor
 * on no. Left only works out names; the change itself is up to the yes action.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>Asks whether a member is to take a trade, and shows him in its coat.</summary>
public sealed partial class JobChangePopup : CommonPopup
{
    const string Proud = "Win_00";

    partial Picture characterImage { get; set; }

    public static CommonPopup? Ask(OwnedCharacterData member, Job job, Action yes, Action no)
    {
        var popup = Create<JobChangePopup>(["MENU_JOB_CHANGE"]);
        popup?.Title = MenuText.Named(job.MesIdName);
        popup?.characterImage.Sprite = AssetSet.Get<Sprite>(
            CharacterAssetNameProvider.GetAssetName(member.characterStatusId, job.Id),
            Proud
        );
        if (TradeSuits.HoldsIn(job, member) is { Length: > 0 } weapon)
            popup?.Message += $"\n{weapon}";
        string[] left = [.. Left(member, job)];
        if (left.Length > 0)
            popup?.Message += $"\n{MenuText.Of("MENU_JOB_CHANGE_LEAVES")} {string.Join(", ", left)}";
        return Ask(popup, yes, no, beginsWithNo: true);
    }

    /// <summary>The abilities in his free places, which are emptied, and what the new coat can't wear.</summary>
    static IEnumerable<string> Left(OwnedCharacterData member, Job job)
    {
        var known = Enumerable.Range(1, 5).Select(job.ChangeCommandAt).Select(MasterManager.GetData<Command>).OfType<Command>().ToArray();
        // Compared by group, not by id: an ability of group 7 is known if one of the job's
        // commands at places 1 to 5 is also of group 7. Group 0 matches nothing, so such an
        // ability is listed as left.
        bool IsKnown(Content ability) =>
            ability.TypeId == (int)ContentType.Command
            && MasterManager.GetData<Command>(ability.TypeValue) is { AbilityGroupId: > 0 } own
            && Array.Exists(known, c => c.AbilityGroupId == own.AbilityGroupId);
        var abilities = member.EquipmentAbilitys.Select(MasterManager.GetData<Content>).OfType<Content>().Where(c => !IsKnown(c));
        var gear = member
            .EquipmentData.Values.Where(i => (i.Weapon ?? (object?)i.Armor) is not null && !EquipUtility.CanEquipped(i, job.Id))
            .Select(i => MasterManager.GetData<Content>(i.ContentId))
            .OfType<Content>();
        // Two things with the same name are told once.
        return abilities.Concat(gear).Select(c => ContentUtitlity.WithoutIcon(MenuText.Named(c.MesIdName))).Distinct();
    }
}
