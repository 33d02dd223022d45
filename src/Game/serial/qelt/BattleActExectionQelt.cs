/*
 * Settles what it costs to use a weapon like an item in battle. UseFixedWeaponByItem lets only the
 * listed contents through; for an act that isn't copied it takes the weapon off, lowers its count
 * and hands it to the battle's UseItem. The name of the weapon is passed on for copied acts too.
 */
using Serial.Qelt;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Management;

namespace Serial.Template.Battle;

/// <summary>Some weapons can be used like an item, and break by it.</summary>
public sealed class BattleActExectionQelt : BattleActExectionSerial, IQeltProvider
{
    public override void UseFixedWeaponByItem(OwnedCharacterData? ownedCharacterData, OwnedItemData equip, ref string messageKey)
    {
        messageKey = "";
        if (!Array.Exists(BattleExtraDesc.Current.use_destory_item_by_weapon, e => e.content_id == equip.ContentId))
            return;
        var act = BattleUtility.Current?.StagingAct;
        if (act is { isCopiedAct: false }) // what is only imitated costs nothing
        {
            // Comes before the count is lowered, so the hand is emptied while the weapon still
            // counts in full.
            if (equip.IsEquipped && ownedCharacterData is { } owner)
                TakeOff(owner, equip, BattleUtility.Current!.HaveItems);
            messageKey = "BATTLE_EQUIPMENT_BREAK";
            equip.Count--;
            BattleUtility.Current!.UseItem(equip);
        }
        act?.useItemMessageId = equip.GetNameMessageId;
        MessageManager.Instance?.SetValue("ITEM_N", equip.NaturalName);
    }

    /// <summary>The hand is empty afterwards, and the battle's own stock has one less.</summary>
    static void TakeOff(OwnedCharacterData owner, OwnedItemData equip, IReadOnlyCollection<OwnedItemData> stock)
    {
        // Without a match the pair is a default one with a null Value, and nothing is taken off.
        if (owner.EquipmentData.FirstOrDefault(e => e.Value.ContentId == equip.ContentId) is not { Value: not null } worn)
            return;
        if (ItemFilters.GetNonEquipItem(stock, worn.Key, owner.GetDominantArm(), isTwoSwordStyle: false) is { } nothing)
            new OwnedCharacterClient().SetEquip(owner, stock, worn.Key, nothing);
        // The stock can hold another object with the same Id. Only then is it lowered here, since
        // the caller lowers equip itself.
        if (stock.FirstOrDefault(i => i.Id == equip.Id) is { } held && held != equip)
            held.Count--;
    }
}
