using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>Decides for a member without any screen, as fast as the fight asks: strikes only, or has a plan.</summary>
sealed class Traveller(Traveller.Watch watch, bool plans) : ActSelect
{
    /// <summary>Below these parts of his HP somebody is hurt, or nearly out.</summary>
    const double hurt = .55,
        nearlyOut = .35,
        whole = .75;

    /// <summary>Seconds for each choice.</summary>
    const double reading = 2;

    /// <summary>What all of them know, and what they did.</summary>
    public sealed class Watch
    {
        /// <summary>Acts that were over when the screen told to brace; -1 for none.</summary>
        public int Warned = -1;

        /// <summary>The screen says that nobody should attack.</summary>
        public bool WaitsForBlows;
        public readonly Dictionary<string, int> Used = [];

        /// <summary>Who is being asked, and since when: the fight goes on while he reads his commands.</summary>
        BattleUnitData? asked;
        double since;

        public bool HasRead(BattleUnitData member)
        {
            if (asked is null || Clock.Time - since > 3 * reading)
                (asked, since) = (member, Clock.Time);
            if (asked != member || Clock.Time - since < reading)
                return false;
            asked = null;
            return true;
        }

        /// <summary>What was announced has not come yet; an answer to a blow is not it.</summary>
        public bool IsWarned =>
            Warned >= 0
            && !BattleActLog
                .battleActLogDataList.Skip(Warned + 1)
                .Any(l => l.BattleActData is { AttackUnitData: BattleEnemyData, CurrentActType: not BattleActData.ActType.Interrupt });
    }

    static BattlePlayerData[] Friends => PlayedBattle.Players;
    static BattleEnemyData[] Foes => [.. PlayedBattle.Enemies.Where(e => !BattleUtility.IsNotTargeting(e))];
    static List<OwnedItemData> Bag => PlayedBattle.Parts.FixedStatusInfo.haveItems;

    public override void ActSelectNormal()
    {
        if (!BattleUIManager.IsAvailable || Foes.Length == 0 || !watch.HasRead(BattleUnitData))
            return;
        if (BattleUIManager.GetSelectedTarget() != null)
            BattleUIManager.ForceExit();
        var act = (plans ? Plan() : null) ?? Strike() ?? Brace();
        string name = act.Item is { } thing
            ? Named(MasterManager.GetData<Content>(thing.ContentId)!.MesIdName)
            : Named(ContentUtitlity.GetMesIdAbilityName(act.Ability));
        watch.Used[name] = watch.Used.GetValueOrDefault(name) + 1;
        SetActData(act);
    }

    /// <summary>"fight" for "ABILITY_FIGHT".</summary>
    static string Named(string key) => key[(key.IndexOf('_') + 1)..].ToLowerInvariant().Replace('_', ' ');

    BattleActData? Plan()
    {
        if (watch.IsWarned)
            return Brace();
        BattlePlayerData[] up = [.. Friends.Where(f => Skirmish.Of(f).CurrentHP > 0)];
        if (Array.Find(Friends, f => Skirmish.Of(f).CurrentHP <= 0) is { } fallen && Use(Rows.Content.name_tag, fallen) is { } call)
            return call;
        if (Array.Find(up, IsCrossedOut) is { } lost && Use(Rows.Content.name_tag, lost) is { } name)
            return name;
        int hurtOnes = up.Count(f => Health(f) < hurt);
        if (hurtOnes >= 3 && (Work(Rows.Ability.hearth, up) ?? Work(Rows.Ability.candle, up)) is { } light)
            return light;
        var worst = up.MinBy(Health)!;
        if (Health(worst) < (worst == BattleUnitData ? hurt : nearlyOut))
            if (Mend(worst) is { } help)
                return help;
        return watch.WaitsForBlows
            ? Rain(worst) ?? (Health(worst) < whole ? Mend(worst) : null) ?? Brace()
            : Steel() ?? Weather() ?? Rain(worst);
    }

    /// <summary>Into the blade, what a foe can't stand that takes more than a few blows. Against several there is no time for it.</summary>
    BattleActData? Steel()
    {
        int[] steel = [Rows.Ability.live_iron, Rows.Ability.hot_iron, Rows.Ability.cold_iron];
        if (BattleUnitData.HasCondition(ConditionType.MagicSword) || Foes is not [var large])
            return null;
        return Skirmish.Of(large).CurrentHP < 12 * Blow(large) ? null
            : Array.Find(steel, s => IsWeak(large, MasterManager.GetData<Ability>(s)!)) is not 0 and var fit ? Work(fit, BattleUnitData)
            : null;
    }

    /// <summary>What does clearly more than a blow, to one of them or to all.</summary>
    BattleActData? Weather()
    {
        BattleUnitData[] foes = Foes;
        double most = 1.3 * foes.Max(f => Math.Min(Blow(f), Skirmish.Of(f).CurrentHP));
        BattleActData? best = null;
        foreach (var owned in BattleUnitData.GetOwnedCharacterData()!.OwnedAbilityList)
        {
            if (owned.Ability is not { ProcessProg: "ELEMENT_DAMAGE", TypeId: (int)AbilityType.Black } ability)
                continue;
            foreach (var targets in foes.Select(f => (BattleUnitData[])[f]).Append(foes))
            {
                double harm = targets.Sum(t => Math.Min(Harm(ability, t) / (targets.Length > 1 ? 2 : 1), Skirmish.Of(t).CurrentHP));
                if (harm > most && Work(ability.Id, targets) is { } act)
                    (most, best) = (harm, act);
            }
        }
        return best;
    }

    /// <summary>In a long fight there is time for it.</summary>
    BattleActData? Rain(BattlePlayerData worst) =>
        Health(worst) < .8 && !worst.HasCondition(ConditionType.Regeneration) && Foes.Sum(f => Skirmish.Of(f).CurrentHP) > 5 * Blow(Foes[0])
            ? Work(Rows.Ability.soft_rain, worst)
            : null;

    static bool IsWeak(BattleUnitData foe, Ability ability) => Takes(foe, ability, ResistanceAttributeType.Weak);

    static bool Takes(BattleUnitData foe, Ability ability, ResistanceAttributeType how) =>
        GroupMasterUtility
            .GetActiveAttributeList(ability.AttributeGroupId)
            .Any(a => Skirmish.Of(foe).ConfirmedResistanceAttributeList().GetValueOrDefault(a) == (int)how);

    double Blow(BattleUnitData foe)
    {
        var own = Skirmish.Of(BattleUnitData);
        return Math.Max(1, own.ConfirmedAttack() - Skirmish.Of(foe).ConfirmedDefense())
            * (own.ConfirmedLevel() * own.ConfirmedPower() / 128 + 2);
    }

    /// <summary>Whoever has a plan looks whom his blade gets through.</summary>
    double BlowsFor(BattleEnemyData foe) => Skirmish.Of(foe).CurrentHP / (plans ? Blow(foe) : 1);

    double Harm(Ability ability, BattleUnitData foe)
    {
        var own = Skirmish.Of(BattleUnitData);
        int hits = own.ConfirmedLevel() * own.ConfirmedMagic() / 256 + 4;
        return IsWeak(foe, ability) ? 2 * ability.DataB * hits
            : Takes(foe, ability, ResistanceAttributeType.Absorption) ? -ability.DataB * hits
            : Math.Max(0, ability.DataB - Skirmish.Of(foe).ConfirmedAbilityDefense()) * hits;
    }

    BattleActData? Mend(BattlePlayerData member) =>
        Work(Rows.Ability.hearth, member)
        ?? Work(Rows.Ability.candle, member)
        ?? Use(Rows.Content.plum_cordial, member)
        ?? Use(Rows.Content.red_cordial, member);

    static bool IsCrossedOut(BattlePlayerData member) =>
        Skirmish.Of(member).CurrentConditionList.Exists(c => c.Id == Rows.Condition.crossed_name || c.Id == Rows.Condition.crossed_out);

    static double Health(BattlePlayerData member) => (double)Skirmish.Of(member).CurrentHP / Skirmish.Of(member).ConfirmedMaxHp();

    BattleActData Brace() =>
        CreateActData(MasterManager.GetData<Ability>(Rows.Ability.brace)!, [BattleUnitData], BattleActData.ActType.Normal);

    bool Can(int command) =>
        BattleUnitData.GetOwnedCharacterData()!.CommandList.Find(c => c.Id == command) is { } c
        && ActUtility.IsUsableCommand(BattleUnitData, c);

    BattleActData? Strike() =>
        Can(Rows.Command.fight)
            ? BattleProvider.CreateFightActData(BattleUnitData, Foes.MinBy(BlowsFor)!, BattleActData.ActType.Normal)
            : null;

    /// <summary>With a craft that the member's trade knows and that he has the MP for.</summary>
    BattleActData? Work(int id, params BattleUnitData[] targets)
    {
        var ability = MasterManager.GetData<Ability>(id)!;
        var owner = BattleUnitData.GetOwnedCharacterData()!;
        var command = owner.CommandList.Find(c => c.AbilityGroupId == ability.AbilityGroupId && c.CommandLv >= ability.AbilityLv);
        return
            command is null
            || !ActUtility.IsUsableCommand(BattleUnitData, command)
            || !owner.OwnedAbilityList.Exists(a => a.Ability.Id == id)
            || Skirmish.Of(BattleUnitData).CurrentMP < ability.UseValue
            ? null
            : CreateActData(ability, targets, BattleActData.ActType.Normal, command);
    }

    BattleActData? Use(int content, BattleUnitData target) =>
        Can(Rows.Command.items) && Bag.Find(i => i.ContentId == content && i.Count > 0) is { } thing
            ? new(BattleUnitData, [target], MasterManager.GetData<Command>(Rows.Command.items), [thing], BattleActData.ActType.Normal)
            : null;
}
