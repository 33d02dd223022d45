/*
 * Charges an act for what it uses: the item, MP or spell counts, worn weapons, and the ingredients
 * of a repeated mixture. Items and weapons that are gone pass through UseUp, which lowers the
 * count and tells the stock; MP passes through PayMp. JoinDualCast instead pairs two spells of one
 * command and stores copies of them for automatic play. UseFiexdWeapon can leave a text in the
 * shared messageKey, which the finishing stage shows. InitFinishingState calls UseMp and
 * UseFiexdWeapon once the act has struck.
 */
using Engine;
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

// What an act uses up, and what it takes from two commands.
partial class BattleActExection
{
    /// <summary>The thing was set aside when the act was chosen. Now it turns out whether it is gone.</summary>
    void FixedItemUse(BattleActData act)
    {
        // Copies, counters and other interrupts leave the bags alone; the types Normal and Quick
        // settle an item here.
        if (
            act.isCopiedAct
            || act.Item is not { } item
            || act.CurrentActType is not (BattleActData.ActType.Normal or BattleActData.ActType.Quick)
        )
            return;
        if (actFunction is UnexplodedActFunction)
        {
            GiveBack(act); // what comes to nothing costs nothing
            return;
        }
        // Takes back the setting aside, so that UseUp can count the loss properly. With 3 in the
        // bag the choice made it 2; here it is 3 again, and it falls to 2 if the thing is gone or
        // stays 3 if it survives.
        item.Count++;
        // The rate comes from whichever master entry the thing has: item, armor or weapon. With no
        // entry, or a negative rate, nothing is used up and the count stays restored.
        if ((item.Item?.DestroyRate ?? item.Armor?.DestroyRate ?? item.Weapon?.DestroyRate) is not (>= 0 and var rate))
        {
            Log.Error("アイテムデータの存在は確認しましたが、情報が取得できませんでした。 / The thing that was used is not in the bags");
            return;
        }
        // What is thrown is gone without a roll; for the rest the rate is rolled against 100.
        if ((AbilityType?)act.Ability?.TypeId is AbilityType.Throwing or AbilityType.Throw || CommonUtility.GetBoolRand(rate, 100))
            UseUp(item);
    }

    static void UseUp(OwnedItemData item)
    {
        item.Count--;
        Battle.FixedStatusInfo.UseItem(item);
    }

    static void UseMp(BattleActData act)
    {
        // Spells that come from an item, a copy, a release or a weapon cost no MP.
        if (
            !act.IsExecuteMp
            || act.AttackUnitData is not { } actor
            || act.Ability is not { } ability
            || act.Item != null
            || act is { isCopiedAct: true } or { isRelease: true } or { isChangeAbilityByWeapon: true } or { isAddAbilityByWeapon: true }
        )
            return;
        int cost = PassiveContentManagement.Instance.GetMPDiameter(actor.GetOwnedCharacterData(), ability.UseValue);
        PayMp(actor.BattleUnitDataInfo.Parameter, ability.AbilityLv, cost);
    }

    /// <summary>In points, or where the title counts spells in those of the ability's level.</summary>
    internal static void PayMp(CharacterParameterBase? parameter, int level, int cost)
    {
        // Level 0 is paid in points even where spells are counted. With counts, 4 left at level 3
        // and a cost of 1 leave 3, and a cost above what is left stops at 0. A parameter that
        // isn't a PlayerCharacterParameter has no counts here and pays nothing.
        if (level != 0 && SystemConfig.Instance.AbilityConsumptionType != 0)
        {
            if (parameter is PlayerCharacterParameter player)
                player.CurrentMpCountList[level] = Math.Max(0, player.CurrentMpCountList[level] - cost);
        }
        else if (parameter != null)
            parameter.CurrentMP = Math.Max(0, parameter.CurrentMP - cost);
    }

    /// <summary>Blows may break the weapon.</summary>
    void UseFiexdWeapon(BattleActData act)
    {
        if (act.Ability?.TypeId != (int)AbilityType.Fight || act.AttackUnitData is not BattlePlayerData { ownedCharacterData: { } owner })
            return;
        // Works on a snapshot, because SetEquip may change the equipment during the loop.
        foreach (var worn in owner.EquipmentData.Reverse().ToArray())
        {
            if (worn.Value.Weapon is not { } weapon)
                continue;
            if (!CommonUtility.GetBoolRand(weapon.DestroyRate, 100))
            {
                // A weapon that holds goes to the provider, which may set messageKey through the
                // ref argument.
                ProviderManager.Instance.BattleActExeProvider.UseFiexdWeapon(owner, worn, ref messageKey);
                continue;
            }
            var stock = Battle.FixedStatusInfo.haveItems;
            // The slot is filled with the entry for wearing nothing before the weapon is used up,
            // so the owner doesn't go on wearing it.
            if (ItemFilters.GetNonEquipItem(stock, worn.Key, owner.GetDominantArm(), isTwoSwordStyle: false) is { } nothing)
                new OwnedCharacterClient().SetEquip(owner, stock, worn.Key, nothing);
            UseUp(worn.Value);
        }
    }

    /// <summary>Automatic play mixes what the player mixed last.</summary>
    static void TakeMixture(BattleActData act, OwnedCharacterData owner)
    {
        // The pattern needs at least two remembered things; the first and the last are the ones
        // taken.
        if (
            act is not { isAuto: true, isFormulation: true, Command.Id: Rows.Command.brew }
            || owner.CommandHistoryData.formulationItemDataList is not [var first, .., var last]
        )
            return;
        // Both must still be in stock before either is used, so a missing one doesn't cost the
        // other.
        if (Battle.FixedStatusInfo.GetItemData(first.Id) is not { } one || Battle.FixedStatusInfo.GetItemData(last.Id) is not { } other)
            return;
        UseUp(one);
        UseUp(other);
    }

    /// <summary>Two spells of one command belong together, and automatic play repeats both.</summary>
    void JoinDualCast(BattleActData act, OwnedCharacterData owner)
    {
        if (act.Command?.Id != Rows.Command.both_pages)
            return;
        // Same command and same unit make a partner. The interrupts are searched first, then the
        // acts still being chanted in ATB.
        bool IsPartner(BattleActData a) => a.Command?.Id == Rows.Command.both_pages && a.AttackUnitData == act.AttackUnitData;
        if (
            (
                battleActDataStackInterrupt.Find(IsPartner)
                ?? (Battle.BattleProgress as BattleProgressATB)?.GetChantingActDataList().Find(IsPartner)
            )
            is not { } partner
        )
            return;
        var history = owner.CommandHistoryData;
        // A full pair comes from an earlier cast and makes room for this one. A single leftover
        // entry stops the joining.
        if (history.dualcastActDataList.Count == 2)
            history.dualcastActDataList.Clear();
        if (history.dualcastActDataList.Count > 0)
            return;
        // Both marks are set before copying, since the copy constructor doesn't carry them and the
        // initializer below reads them from each spell.
        act.ContinuousFight = BattleActData.ContinuousFightStatus.First;
        partner.ContinuousFight = BattleActData.ContinuousFightStatus.Last;
        foreach (var spell in (BattleActData[])[act, partner])
            history.dualcastActDataList.Add(
                new BattleActData(spell) { ContinuousFight = spell.ContinuousFight, isChainAct = spell.isChainAct }
            );
        history.SetActData([partner]);
    }

    /// <summary>Some conditions end only with abilities of a certain kind.</summary>
    public static void EnableConditionsByFlag(Ability? ability, BattleUnitData member)
    {
        const int kind = 4,
            flag = 14;
        bool isOfKind = GroupMasterUtility.GetContentFlagList(ability?.ContentFlagGroupId ?? 0).Contains(flag);
        // Written for every condition, false as well as true, so the mark from the ability before
        // doesn't linger.
        foreach (var condition in member.BattleUnitDataInfo.BattleConditionFunction)
            condition.isEnableUseContentFlagGroup =
                isOfKind && condition.Condition is { UntilType: (int)ConditionUntilType.ActivateUseContentFlagGroup, UntilValue: kind };
    }
}
