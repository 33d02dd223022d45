using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

// What a careful beginner sees to before he goes on striking.
partial class ActSelectAuto
{
    /// <summary>Below this part of his HP somebody gets a craft, or a cordial.</summary>
    const double hurt = .5,
        badlyHurt = .4;

    /// <summary>Friends first: whoever lies down or has lost a command is called, whoever is hurt is mended.</summary>
    BattleActData? Care()
    {
        var party = BattlePlugManager.Instance.GetPlayerUnits();
        if (IsWorthTag(party) && Thing(Rows.Content.name_tag) is { } call)
            foreach (var member in party.OrderBy(Needs.Health))
                if (Needs.Helps(call, member) && !Needs.IsHelpComing(member, Needs.IsRecovery))
                    return For(call, member);
        var hurtOnes = party
            .Where(m => Needs.Health(m) is > 0 and < hurt && !Needs.IsHelpComing(m, Needs.IsRecovery))
            .OrderBy(Needs.Health)
            .ToArray();
        if (hurtOnes.Length == 0)
            return null;
        if (Mending(hurtOnes[0]) is { } craft)
            return craft;
        if (Needs.Health(hurtOnes[0]) >= badlyHurt)
            return null;
        var parameter = Of(hurtOnes[0]);
        int lacking = parameter.ConfirmedMaxHp() - parameter.CurrentHP;
        var cordials = BattlePlugManager.Instance.FixedStatusInfo.haveItems.Where(static i => Strength(i) > 0).OrderBy(Strength);
        return
            (lacking > largeLack ? cordials.Reverse() : cordials).Select(i => Thing(i.ContentId)).OfType<BattleActData>().FirstOrDefault()
                is { } cordial
            ? For(cordial, hurtOnes[0])
            : null;
    }

    /// <summary>How many HP a medicine gives back; 0 for everything else.</summary>
    static int Strength(OwnedItemData thing) =>
        CalcMaster.GetItemProg(thing.Item?.Id ?? 0) is { item_prog: "HEALING_POTION" } key ? key.data_a * key.data_b : 0;

    /// <summary>They are dear: in a common fight two can finish it without the others.</summary>
    static bool IsWorthTag(BattlePlayerData[] party)
    {
        bool isBoss = Array.Exists(BattlePlugManager.Instance.GetEnemyUnits(), e => e.GetMonster()?.IsBoss() == true);
        return isBoss || party.Count(m => Needs.Health(m) > 0) < Math.Min(2, party.Length);
    }

    /// <summary>More than two red cordials would give.</summary>
    const int largeLack = 120;

    static BattleActData For(BattleActData act, BattleUnitData member)
    {
        act.TargetUnitDatas = [member];
        return act;
    }

    BattleActData? Thing(int content)
    {
        var items = MasterManager.GetData<Command>(Rows.Command.items)!;
        return
            BattlePlugManager.Instance.FixedStatusInfo.haveItems.Find(i => i.ContentId == content && i.Count > 0) is { } thing
            && Owner.CommandList.Exists(c => c.Id == items.Id)
            && ActUtility.IsUsableCommand(BattleUnitData, items)
            ? new(BattleUnitData, [BattleUnitData], items, [thing], ActType.Normal, TargetType.SingleMember, ArmType.Non)
            : null;
    }

    /// <summary>The cheapest of his crafts that gives back half of all HP, or else the strongest.</summary>
    BattleActData? Mending(BattleUnitData member)
    {
        BattleActData? best = null;
        foreach (var owned in Owner.OwnedAbilityList.Where(a => a.Ability.ProcessProg == "HEAL").OrderBy(a => a.Ability.UseValue))
        {
            if (Craft(owned, member, TargetType.SingleMember) is not { } act)
                continue;
            best = act;
            var parameter = Of(BattleUnitData);
            int gives = owned.Ability.DataB * (parameter.ConfirmedLevel() * parameter.ConfirmedMagic() / 256 + 4);
            if (gives >= Of(member).ConfirmedMaxHp() / 2)
                break;
        }
        return best;
    }

    /// <summary>Weather that an enemy can't stand, as long as half of the MP are left for worse.</summary>
    BattleActData? Weather()
    {
        var parameter = Of(BattleUnitData);
        BattleActData? best = null;
        foreach (var owned in Owner.OwnedAbilityList)
        {
            var ability = owned.Ability;
            bool isPlain = ability is { TypeId: (int)AbilityType.Black, ProcessProg: "ELEMENT_DAMAGE" };
            if (
                !isPlain
                || ability.DataB <= best?.Ability!.DataB
                || parameter.CurrentMP - ability.UseValue < parameter.ConfirmedMaxMp() / 2
            )
                continue;
            var elements = GroupMasterUtility.GetActiveAttributeList(ability.AttributeGroupId);
            BattleUnitData[] weak =
            [
                .. BattlePlugManager
                    .Instance.GetEnemyUnits()
                    .Where(e =>
                        !BattleUtility.IsNotTargeting(e)
                        && elements.Any(a =>
                            Of(e).ConfirmedResistanceAttributeList().GetValueOrDefault(a) == (int)ResistanceAttributeType.Weak
                        )
                    ),
            ];
            bool isForAll = weak.Length > 2 && BattleTargetSelectUtility.IsEnemyAll((AbilityRangeType)ability.RengeId);
            if (weak.Length > 0)
                best = isForAll ? Craft(owned, weak, TargetType.AllEnemy) : Craft(owned, weak[0], TargetType.SingleEnemy);
        }
        return best;
    }

    BattleActData? Craft(OwnedAbility owned, BattleUnitData target, TargetType type) => Craft(owned, [target], type);

    BattleActData? Craft(OwnedAbility owned, BattleUnitData[] targets, TargetType type) =>
        AbilityUtility.GetHighestLevelCommand(Owner, owned.Ability) is { } command
        && command.CommandLv >= owned.Ability.AbilityLv
        && ActUtility.IsUsableCommand(BattleUnitData, command)
        && AbilityUtility.CanUseBattleAbility(Owner, command, owned, skipsCost: false)
            ? new(BattleUnitData, targets, command, [owned.Ability], ActType.Normal, type, ArmType.Non, ActAbilityType.Non)
            : null;
}
