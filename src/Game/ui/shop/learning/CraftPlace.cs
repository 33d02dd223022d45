using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Somebody who may learn a craft.</summary>
public sealed record Learner(OwnedCharacterData Member, bool IsAllowed, bool IsKnown)
{
    public bool CanLearn => IsAllowed && !IsKnown;

    public static Learner Of(OwnedCharacterData member, Goods craft) =>
        new(
            member,
            AbilityUtility.CanEquipped(MasterManager.GetData<JobGroup>(craft.Craft!.UseJobGroupId), member.JobId)
                && SlotsOf(member, craft) is not null,
            AbilityUtility.IsEquipped(member, craft.ContentId)
        );

    public static OwnedAbilitySlotData? SlotsOf(OwnedCharacterData member, Goods craft) =>
        member.OwnedAbilitySlotDataList.Find(s => s.Level == craft.Craft!.AbilityLv);
}

/// <summary>A place for crafts of one level, and what lies there.</summary>
/// <param name="Learner">Nobody, where the party has a gap.</param>
public sealed record CraftPlace(Learner? Learner, int Slot, OwnedAbility? Old)
{
    public const int Each = 3;

    public bool IsOpen => Learner?.CanLearn == true;
}

/// <summary>What is there, or a sign that tells whether something could be.</summary>
public sealed partial class CraftPlaceRow : ChoiceRow<CraftPlace>
{
    partial IconTextView iconTextView { get; set; }

    /// <summary>Room for it; room that is of no use; no room for such a craft.</summary>
    partial Engine.Node free { get; set; }
    partial Engine.Node idle { get; set; }
    partial Engine.Node shut { get; set; }

    protected override void Show(CraftPlace entry)
    {
        iconTextView.SetIconText(ContentUtitlity.NameWithIcon(MasterManager.GetData<Content>(entry.Old?.ContentId ?? 0)));
        bool isEmpty = entry is { Learner: not null, Old: null };
        free.Active = isEmpty && entry.IsOpen;
        idle.Active = isEmpty && entry.Learner is { IsAllowed: true, IsKnown: true };
        shut.Active = isEmpty && entry.Learner is { IsAllowed: false };
        clickController.Node.Active = entry.Learner is not null;
    }

    protected override void SetTextColor(Engine.Color color) => iconTextView.SetTextColor(color);
}

/// <summary>
/// Two columns of places, each with those of two members: the keys go from one open place to the next. Where nobody beside could learn it, the way beyond
/// the end of a column leads into the other one.
/// </summary>
sealed class CraftPlaceKeys(Func<int, bool> isOpen) : ListKeys
{
    public const int Column = 2 * CraftPlace.Each;

    public override bool Hears(ListMove move, int count, int columns) => move is not (ListMove.PageUp or ListMove.PageDown);

    public override int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        int own = index / Column * Column,
            other = Column - own,
            beside = other + index % Column;
        if (move is ListMove.Left or ListMove.Right)
            return isOpen(beside) ? beside : index;
        int way = move == ListMove.Up ? -1 : 1;
        for (int next = index + way; next >= own && next < own + Column; next += way)
            if (isOpen(next))
                return next;
        if (!isPress)
            return index;
        bool isCutOff = OpenIn(other).Any() && !OpenIn(0).Any(i => isOpen(i + Column));
        var further = OpenIn(isCutOff ? other : own);
        return way < 0 ? further.LastOrDefault(index) : further.FirstOrDefault(index);
    }

    IEnumerable<int> OpenIn(int column) => Enumerable.Range(column, Column).Where(isOpen);
}
