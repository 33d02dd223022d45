/*
 * Turns what a member wears and what the party owns into rows of an equipment menu. WornItem.Of
 * reads the member once and stores the flags about hands in each entry, so the entries must be
 * built again after a change of equipment. EquipmentInfoContentView draws such an entry and
 * ItemListContentController an owned item, while EquipmentPlaceView shows the place being changed
 * beside pictures of the other worn things.
 */
using Engine;
using Serial;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>A place of the body and what is there, with what the screen tells about the hands.</summary>
public readonly record struct WornItem(EquipSlotType Slot, OwnedItemData? Item, bool IsBetterHand, bool IsForBothHands, bool IsTaken)
{
    /// <summary>The places in the order of the title.</summary>
    public static List<WornItem> Of(OwnedCharacterData member)
    {
        // Found once, as two flags depend on it. With a two-handed weapon in Slot1 and nothing in
        // Slot2, Slot1 becomes IsForBothHands and Slot2 IsTaken. If the result is Non, neither
        // flag is set anywhere, because Non itself is filtered out below.
        var taking = TwoHanded(member);
        return
        [
            .. SystemConfig
                .Instance.GetEquipSlot()
                .Where(s => s != EquipSlotType.Non)
                .Select(s => new WornItem(
                    s,
                    member.EquipmentData.GetValueOrDefault(s),
                    IsHand(s) && SystemConfig.Instance.IsIndicateDominantArm() && IsBetter(member, s),
                    s == taking,
                    IsHand(s) && taking != EquipSlotType.Non && s != taking
                )),
        ];
    }

    /// <summary>One place, without a word about hands.</summary>
    public static WornItem Of(OwnedCharacterData member, EquipSlotType slot) =>
        new(slot, member.EquipmentData.GetValueOrDefault(slot), false, false, false);

    static bool IsHand(EquipSlotType slot) => slot is EquipSlotType.Slot1 or EquipSlotType.Slot2;

    /// <summary>
    /// An ambidextrous member gets the mark on both hands, any other only on the dominant one.
    /// </summary>
    static bool IsBetter(OwnedCharacterData member, EquipSlotType hand) =>
        member.GetEquipDominantArmType() == EquipDominantType.Ambidextrous || member.GetDominantArm() == hand;

    /// <summary>The hand whose weapon is held with the empty one as well.</summary>
    static EquipSlotType TwoHanded(OwnedCharacterData member)
    {
        var rules = ProviderManager.Instance.EquipmentAbilityProvider;
        if (!SystemConfig.Instance.IsDisplayBothHandsInEquipWindow() || !rules.IsHaveBothHandsAbility(member))
            return EquipSlotType.Non;
        // Tries each hand with the other as its partner. The partner counts as empty when it has
        // no entry or holds the "remove" item; with a shield there, the weapon takes one hand
        // only.
        foreach (
            var (hand, other) in ((EquipSlotType, EquipSlotType)[])
                [(EquipSlotType.Slot1, EquipSlotType.Slot2), (EquipSlotType.Slot2, EquipSlotType.Slot1)]
        )
            if (
                member.EquipmentData.GetValueOrDefault(hand)?.Weapon is { } weapon
                && rules.IsBothHandsWeaponByWeaponId(weapon.Id)
                && member.EquipmentData.GetValueOrDefault(other) is null or { IsRemoveItem: true }
            )
                return hand;
        return EquipSlotType.Non;
    }
}

public sealed partial class EquipmentInfoContentView : ChoiceRow<WornItem>
{
    Color? caption;

    partial Label partText { get; set; }
    partial Label optionText { get; set; }
    partial IconTextView equipTextView { get; set; }

    protected override void Show(WornItem entry)
    {
        // Kept from the first Show, before any fading, so a row used again starts from the
        // template's colour.
        caption ??= partText.Color;
        partText.Text = MenuText.Of(entry.IsForBothHands ? "MENU_EQUIPMENT_BOTH_HANDED" : EquipUtility.GetSlotMessageId(entry.Slot));
        partText.Color = caption.Value.WithAlpha(entry.IsTaken ? .5f : 1);
        optionText.Text = entry.IsBetterHand ? MenuText.Of("MENU_EQUIPMENT_DOMINANT_ARM") : "";
        equipTextView.SetIconText(entry.Item?.Name ?? "");
    }

    /// <summary>
    /// Colours only the item's name; the caption keeps the fading that marks a taken hand.
    /// </summary>
    protected override void SetTextColor(Color color) => equipTextView.SetTextColor(color);
}

/// <summary>A thing of the party's, and how many of them nobody wears.</summary>
public sealed partial class ItemListContentController : ChoiceRow<OwnedItemData>
{
    partial IconTextView iconTextView { get; set; }
    partial Label countText { get; set; }

    protected override void Show(OwnedItemData entry)
    {
        iconTextView.SetIconText(entry.IsRemoveItem ? MenuText.Of("MENU_EQUIPMENT_REMOVE") : entry.Name);
        // Owning 5 with 2 worn shows 3. The entry for taking something off has no count.
        countText.Text = entry.IsRemoveItem ? "" : $"{entry.Count - entry.EquipCount}";
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}

/// <summary>What is changed: a place, what is there now, and small pictures of what is worn elsewhere.</summary>
public sealed partial class EquipmentPlaceView : Component
{
    readonly LiveList<IconTextView> others = new();

    partial Label partText { get; set; }
    partial IconTextView itemNameText { get; set; }

    public void Show(WornItem place, IReadOnlyList<WornItem> all)
    {
        partText.Text = MenuText.Of(EquipUtility.GetSlotMessageId(place.Slot));
        itemNameText.SetIconText(place.Item?.Name ?? "");
        int shown = 0;
        // Empty places are skipped without using up a picture, so the pictures fill from the front
        // with no gaps.
        foreach (var worn in all)
            if (worn.Slot != place.Slot && worn.Item is { IsRemoveItem: false } item)
                others[shown++]?.SetIconText(item.Name);
        // Hides what an earlier call left over: with 6 pictures and 4 things worn elsewhere, the
        // last 2 go dark.
        for (int i = 0; i < others.Count; i++)
            others[i]?.Node.Active = i < shown;
    }
}
