using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>The party beside a list of things: who could use the one under the cursor cheers, the others stand in the dark.</summary>
public sealed partial class FittingColumn : Component
{
    readonly LiveList<FittingView> members = new();

    /// <summary>What the numbers are, or that there are none.</summary>
    partial Label captionText { get; set; }

    /// <summary>Somebody has it, or could use it.</summary>
    public bool IsForAnybody { get; private set; }

    public void Show(OwnedItemData thing) =>
        Show(
            m => Fitting.Of(m, thing),
            MenuText.Of(ParameterUtility.GetMessageId(Fitting.ValueOf(thing))),
            MenuText.Of("MENU_SHOP_FITS_NOBODY"),
            hasValues: true
        );

    public void Show(Ability craft, int contentId) =>
        Show(
            m => Fitting.Of(m, craft, contentId),
            MenuText.Of("MENU_SHOP_LEARNING_STATUS"),
            MenuText.Of("MENU_SHOP_LEARN_CAN_NOT"),
            hasValues: false
        );

    /// <summary>Everybody learns it, but only some trades can use it.</summary>
    public void ShowUsers(Ability craft) =>
        Show(
            m => new(CraftKind.Reaches(m.CommandList, craft), false, 0, 0),
            MenuText.Of("MENU_SHOP_CRAFT_WHO"),
            MenuText.Of("MENU_SHOP_CRAFT_NOBODY"),
            hasValues: false
        );

    void Show(Func<OwnedCharacterData, Fitting> fittingOf, string caption, string forNobody, bool hasValues)
    {
        var places = UserDataManager.Instance.GetMemberIndexList();
        IsForAnybody = false;
        for (int i = 0; i < members.Count; i++)
        {
            members[i]?.Node.Active = i < places.Count;
            if (i >= places.Count || UserDataManager.Instance.GetMemberData(places[i]) is not { } member)
                continue;
            var fitting = fittingOf(member);
            members[i]?.Show(member, fitting, hasValues);
            IsForAnybody |= fitting.IsPossible || fitting.IsOwn;
        }
        captionText.Text = IsForAnybody ? caption : forNobody;
    }
}

/// <summary>What something would do for one member.</summary>
public sealed partial class FittingView : Component
{
    partial Fan figure { get; set; }
    partial EquipmentStatusContentController change { get; set; }

    /// <summary>Worn or known already.</summary>
    partial Node tick { get; set; }
    partial Node useless { get; set; }

    public void Show(OwnedCharacterData member, Fitting fitting, bool hasValue)
    {
        bool isAny = fitting.IsPossible || fitting.IsOwn;
        figure.Show(member, fitting.IsPossible, isPale: !isAny);
        tick.Active = fitting.IsOwn;
        useless.Active = !isAny;
        change.Node.Active = hasValue && isAny;
        change.Show("", fitting.Now, fitting.Then);
    }
}
