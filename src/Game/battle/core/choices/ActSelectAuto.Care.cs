using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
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
        if (IsWorthTag(party) && Use(Find(static i => KeyOf(i).BringsBack)) is { } call)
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
        if (Needs.Health(hurtOnes[0]) < badlyHurt && Cordial(Of(hurtOnes[0])) is { } cordial)
            return For(cordial, hurtOnes[0]);
        return hurtOnes.Skip(1).Select(Mending).FirstOrDefault(static a => a != null); // the first one may stand behind a millpond
    }

    /// <summary>How many HP he needs to be no longer hurt, and against a boss to stand more than the next blow.</summary>
    static int Lacking(CharacterParameterBase parameter)
    {
        int most = parameter.ConfirmedMaxHp();
        int enough = IsAgainstBoss ? (most + parameter.CurrentHP) / 2 : (int)Math.Ceiling(hurt * most);
        return enough - parameter.CurrentHP;
    }

    /// <summary>A sip that gives back less than this part of all HP is not worth a turn.</summary>
    const int sip = 8;

    /// <summary>The weakest medicine that gives back what he lacks, or else the strongest: the dear ones are kept for worse.</summary>
    BattleActData? Cordial(CharacterParameterBase hurtOne)
    {
        int lacking = Lacking(hurtOne),
            least = Math.Max(1, hurtOne.ConfirmedMaxHp() / sip);
        BattleActData? best = null;
        foreach (var thing in BattlePlugManager.Instance.FixedStatusInfo.haveItems.Where(i => Strength(i) >= least).OrderBy(Strength))
        {
            if (Use(thing) is not { } act)
                continue;
            best = act;
            if (Strength(thing) >= lacking)
                break;
        }
        return best;
    }

    /// <summary>Whoever sees nothing but fog hits nothing, and whoever is a frog, or far away, hurts nobody.</summary>
    BattleActData? Restore() =>
        Cure(Find(ClearsEyes), static _ => true)
        ?? Cure(Find(GivesShapeBack), static m => m.HasCondition(ConditionType.Frog) || m.HasCondition(ConditionType.Child));

    BattleActData? Cure(OwnedItemData? thing, Predicate<BattlePlayerData> isInNeed) =>
        Use(thing) is { } cure
        && Array.Find(BattlePlugManager.Instance.GetPlayerUnits(), m =>
            isInNeed(m) && Needs.Helps(cure, m) && !Needs.IsHelpComing(m, Needs.IsRecovery)
        )
            is { } member
            ? For(cure, member)
            : null;

    static bool ClearsEyes(OwnedItemData thing) =>
        MasterManager.GetData<FunctionGroup>(thing.BattleFunctionGroupId)?.Second
            is { FunctionId: (int)FunctionType.RecoveryCondition, Value1: var cured }
        && MasterManager.GetData<Condition>(cured)?.ConditionType == (int)ConditionType.Blind;

    static bool GivesShapeBack(OwnedItemData thing) =>
        MasterManager.GetData<FunctionGroup>(thing.BattleFunctionGroupId)?.Second
            is { FunctionId: (int)FunctionType.RecoveryConditionMulti, Value1: var cured }
        && GroupMasterUtility.GetConditionMasters(cured).Any(static c => c.ConditionType == (int)ConditionType.Frog);

    /// <summary>What he holds does good to whoever it hits: that should be a friend.</summary>
    BattleActData Feed() =>
        BattlePlugManager.Instance.GetPlayerUnits().Where(static m => Needs.Health(m) is > 0 and < 1).MinBy(Needs.Health) is { } hungry
            ? BattleProvider.CreateFightActData(BattleUnitData, hungry, ActType.Normal)
            : OnSelf(Rows.Ability.brace);

    /// <summary>Whoever can neither strike nor cast may still know something by trade that does a friend good.</summary>
    BattleActData? Tend()
    {
        foreach (var command in Owner.CommandList)
        {
            if (
                MasterManager.GetData<Ability>(command.AbilityId) is not { SystemId: (int)AbilitySystemType.Recovery } craft
                || !ActUtility.IsUsableCommand(BattleUnitData, command)
            )
                continue;
            BattleUnitData[] targets =
                craft.RengeId == (int)AbilityRangeType.AllMember ? BattlePlugManager.Instance.GetPlayerUnits() : [BattleUnitData];
            var act = new BattleActData(BattleUnitData, targets, command, [craft], ActType.Normal) { IsOnlyNow = true };
            if (FindsUse(act))
                return act;
        }
        return null;
    }

    static KeyTraits KeyOf(OwnedItemData thing) => new(CalcMaster.GetItemProg(thing.Item?.Id ?? 0)?.item_prog);

    /// <summary>How many HP a medicine gives back; 0 for everything else.</summary>
    static int Strength(OwnedItemData thing) =>
        KeyOf(thing).IsMedicine && CalcMaster.GetItemProg(thing.Item!.Id) is { } key ? key.data_a * key.data_b : 0;

    static bool IsAgainstBoss => Array.Exists(BattlePlugManager.Instance.GetEnemyUnits(), static e => e.GetMonster()?.IsBoss() == true);

    /// <summary>They are dear: in a common fight two can finish it without the others.</summary>
    static bool IsWorthTag(BattlePlayerData[] party) => IsAgainstBoss || party.Count(m => Needs.Health(m) > 0) < Math.Min(2, party.Length);

    static BattleActData For(BattleActData act, BattleUnitData member)
    {
        act.TargetUnitDatas = [member];
        return act;
    }

    static OwnedItemData? Find(Predicate<OwnedItemData> isMeant) =>
        BattlePlugManager.Instance.FixedStatusInfo.haveItems.Find(i => i.Count > 0 && isMeant(i));

    BattleActData? Use(OwnedItemData? thing)
    {
        var items = MasterManager.GetData<Command>(Rows.Command.items)!;
        return
            thing is { Count: > 0 } && Owner.CommandList.Exists(c => c.Id == items.Id) && ActUtility.IsUsableCommand(BattleUnitData, items)
            ? new(BattleUnitData, [BattleUnitData], items, [thing], ActType.Normal, TargetType.SingleMember)
            : null;
    }

    /// <summary>The cheapest of his crafts that gives back half of all HP, or else the strongest.</summary>
    BattleActData? Mending(BattleUnitData member)
    {
        BattleActData? best = null;
        foreach (var owned in Owner.OwnedAbilityList.Where(a => a.Ability.Traits.Heals).OrderBy(a => a.Ability.UseValue))
        {
            if (Craft(owned, member, TargetType.SingleMember) is not { } act || TargetFunction.CheckToReflectAct(act, member))
                continue;
            best = act;
            var parameter = Of(BattleUnitData);
            int gives = owned.Ability.DataB * (parameter.ConfirmedLevel() * parameter.ConfirmedMagic() / 256 + 4);
            if (gives >= Of(member).ConfirmedMaxHp() / 2)
                break;
        }
        return best;
    }

    /// <summary>
    /// Weather that an enemy is known not to stand, as long as half of the MP are left for a boss. Whoever can hardly scratch
    /// them with what he holds spends the last of it, and on everybody.
    /// </summary>
    BattleActData? Weather()
    {
        var parameter = Of(BattleUnitData);
        var enemies = Reachable;
        bool isVain = CanStrike && Array.TrueForAll(enemies, e => Gain(e, Striking, null) <= 0);
        int most = 0;
        BattleActData? best = null;
        foreach (var owned in Owner.OwnedAbilityList)
        {
            var ability = owned.Ability;
            if (ability is not { TypeId: (int)AbilityType.Black, Traits.IsElemental: true })
                continue;
            bool isSparing = !IsAgainstBoss && parameter.CurrentMP - ability.UseValue < parameter.ConfirmedMaxMp() / 2;
            int enough = isVain ? 0 : feeble;
            var harmed = Array.FindAll(enemies, e => !isSparing && IsWeak(e, ability) || Harm(e, ability) > enough * Blow(e));
            if (harmed.Length == 0)
                continue;
            bool isForAll = harmed.Length > 2 && BattleTargetSelectUtility.IsEnemyAll((AbilityRangeType)ability.RengeId);
            var weakest = harmed.MinBy(e => Of(e).CurrentHP)!;
            int harm = isForAll ? harmed.Sum(e => Harm(e, ability)) / 2 : Harm(weakest, ability);
            var act = isForAll ? Craft(owned, harmed, TargetType.AllEnemy) : Craft(owned, weakest, TargetType.SingleEnemy);
            if (act != null && harm > most)
                (most, best) = (harm, act);
        }
        return best;
    }

    /// <summary>Monsters that fight for a member only when nobody else is left.</summary>
    static BattleEnemyData[] Reachable
    {
        get
        {
            var all = Array.FindAll(BattlePlugManager.Instance.GetEnemyUnits(), static e =>
                !BattleUtility.IsNotTargeting(e) && !IsBeyondHarm(e)
            );
            return Array.FindAll(all, static e => !e.IsManipulate) is { Length: > 0 } others ? others : all;
        }
    }

    /// <summary>
    /// Into the blade goes what an enemy is known not to stand, if he stands more than a few blows, and what none of them feeds on. When all who are
    /// left feed on what is there, anything else will do.
    /// </summary>
    BattleActData? Steel()
    {
        const int aFew = 6;
        bool isWorthIt(BattleUnitData enemy, Ability metal) => Of(enemy).CurrentHP > aFew * Blow(enemy) && IsWeak(enemy, metal);
        bool isStopped(BattleUnitData enemy, Ability metal) =>
            Array.Exists(Answers(enemy, metal), static a => a is ResistanceAttributeType.Absorption or ResistanceAttributeType.Invalid);
        if (!CanStrike)
            return null;
        var enemies = Reachable;
        bool isCast = BattleUnitData.HasCondition(ConditionType.MagicSword);
        if (isCast && !Array.TrueForAll(enemies, e => Gain(e, Striking, null) < 0))
            return null;
        foreach (var owned in Owner.OwnedAbilityList.Where(static a => a.Ability.TypeId == (int)AbilityType.MagicSword))
        {
            var metal = owned.Ability;
            bool isWanted = isCast || Array.Exists(enemies, e => isWorthIt(e, metal));
            if (
                isWanted
                && !Array.Exists(enemies, e => isStopped(e, metal))
                && Craft(owned, BattleUnitData, TargetType.SingleMember) is { } act
            )
                return act;
        }
        return null;
    }

    /// <summary>Whoever has nearly run dry drinks against a boss.</summary>
    BattleActData? Drink()
    {
        const int nearlyDry = 5;
        var own = Of(BattleUnitData);
        return
            IsAgainstBoss
            && own.CurrentMP < own.ConfirmedMaxMp() / nearlyDry
            && Owner.OwnedAbilityList.Exists(static a => a.Ability.Traits is { Heals: true } or { IsElemental: true })
            && Use(Find(static i => CalcMaster.GetItemProg(i.Item?.Id ?? 0)?.item_prog == "ETHER")) is { } water
            ? For(water, BattleUnitData)
            : null;
    }

    /// <summary>A blow is when weather does more than so many times its harm.</summary>
    const int feeble = 3;

    /// <summary>Weather that does far less than a blow, which costs nothing.</summary>
    bool IsFeeble(BattleActData act) =>
        act.Ability is { TypeId: (int)AbilityType.Black, Traits.IsElemental: true } weather
        && act.TargetUnitDatas is [BattleEnemyData first, ..]
        && feeble * act.TargetUnitDatas.Sum(e => Harm(e, weather)) < Blow(first);

    static ResistanceAttributeType[] Answers(BattleUnitData enemy, Ability ability) =>
        [
            .. GroupMasterUtility
                .GetActiveAttributeList(ability.AttributeGroupId)
                .Select(a => (ResistanceAttributeType)Of(enemy).ConfirmedResistanceAttributeList().GetValueOrDefault(a)),
        ];

    /// <summary>Only what somebody has tried is known, and what somebody has said.</summary>
    static bool IsWeak(BattleUnitData enemy, Ability ability) =>
        IsWeaknessKnown(enemy) && Answers(enemy, ability).Contains(ResistanceAttributeType.Weak);

    static bool IsWeaknessKnown(BattleUnitData enemy) =>
        enemy is BattleEnemyData { IsWeaknessTold: true }
        || MonsterFlagGroupUtility.IsMatcthingFlag(enemy.GetMonster()?.MonsterFlagGroupId ?? 0, (int)MonsterFragType.WeaknessNamed);

    /// <summary>About what a blow takes from the enemy, and what weather does. Rods strike by magic, and weakly.</summary>
    int Blow(BattleUnitData enemy)
    {
        var own = Of(BattleUnitData);
        var rod = Owner
            .EquipmentData.Values.Select(static i => i?.Weapon)
            .FirstOrDefault(static w => w?.CategoryType == (int)WeaponCategory.Cane);
        if (rod != null)
            return Math.Max(1, rod.Attack - Of(enemy).ConfirmedAbilityDefense()) * (own.ConfirmedLevel() * own.ConfirmedMagic() / 256 + 2);
        int harm =
            Math.Max(1, own.ConfirmedAttack() - Of(enemy).ConfirmedDefense()) * (own.ConfirmedLevel() * own.ConfirmedPower() / 128 + 2);
        return BattleUnitData.HasCondition(ConditionType.Blind) ? harm / 4 : harm; // one of four hits
    }

    int Harm(BattleUnitData enemy, Ability ability)
    {
        if (ThrowsBack(enemy, ability))
            return 0;
        var own = Of(BattleUnitData);
        int hits = own.ConfirmedLevel() * own.ConfirmedMagic() / 256 + 4;
        var answers = Answers(enemy, ability);
        return IsWeak(enemy, ability) ? 2 * ability.DataB * hits
            : answers.All(static a => a is ResistanceAttributeType.Normal or ResistanceAttributeType.Weak)
                ? Math.Max(0, ability.DataB - Of(enemy).ConfirmedAbilityDefense()) * hits
            : 0;
    }

    BattleActData? Craft(OwnedAbility owned, BattleUnitData target, TargetType type) => Craft(owned, [target], type);

    BattleActData? Craft(OwnedAbility owned, BattleUnitData[] targets, TargetType type) =>
        AbilityUtility.GetHighestLevelCommand(Owner, owned.Ability) is { } command
        && command.CommandLv >= owned.Ability.AbilityLv
        && ActUtility.IsUsableCommand(BattleUnitData, command)
        && AbilityUtility.CanUseBattleAbility(Owner, command, owned, skipsCost: false)
            ? new(BattleUnitData, targets, command, [owned.Ability], ActType.Normal, type)
            : null;
}
