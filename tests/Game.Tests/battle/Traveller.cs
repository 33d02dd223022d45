using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>Decides for a member without any screen, as fast as the fight asks: strikes only, keeps to one rule, or has a plan.</summary>
sealed class Traveller(Traveller.Watch watch, Traveller.Habit habit) : ActSelect
{
    public enum Habit
    {
        Strikes,

        /// <summary>Whatever a warning says, all brace. Else the first one casts, the last one heals, and the others strike.</summary>
        Braces,
        Plans,
    }

    /// <summary>Below these parts of his HP somebody is hurt, or nearly out.</summary>
    const double hurt = .55,
        nearlyOut = .35,
        whole = .75;

    /// <summary>What all of them know, and what they did.</summary>
    public sealed class Watch
    {
        /// <summary>What the screen tells of what is to come.</summary>
        public string Riddle = "";

        /// <summary>The screen says that nobody should attack.</summary>
        public bool WaitsForBlows;
        public readonly Dictionary<string, int> Used = [];

        /// <summary>Seconds for each choice.</summary>
        public required double Reading { get; init; }

        /// <summary>Who is being asked, and since when: the fight goes on while he reads his commands.</summary>
        BattleUnitData? asked;
        double since;

        public bool HasRead(BattleUnitData member)
        {
            if (asked is null || Clock.Time - since > 3 * Reading)
                (asked, since) = (member, Clock.Time);
            if (asked != member || Clock.Time - since < Reading)
                return false;
            asked = null;
            return true;
        }
    }

    static BattlePlayerData[] Friends => PlayedBattle.Players;
    static BattlePlayerData[] Up => [.. Friends.Where(f => Skirmish.Of(f).CurrentHP > 0)];
    static BattleEnemyData[] Foes => [.. PlayedBattle.Enemies.Where(e => !BattleUtility.IsNotTargeting(e))];
    static List<OwnedItemData> Bag => PlayedBattle.Parts.FixedStatusInfo.haveItems;

    public override void ActSelectNormal()
    {
        if (!BattleUIManager.IsAvailable || Foes.Length == 0 || !watch.HasRead(BattleUnitData))
            return;
        if (BattleUIManager.GetSelectedTarget() != null)
            BattleUIManager.ForceExit();
        var choice = habit switch
        {
            Habit.Braces => Rule(),
            Habit.Plans => Plan(),
            _ => null,
        };
        var act = choice ?? Strike() ?? Brace();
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
        var up = Up;
        if (IsWarned && (riddles.TryGetValue(watch.Riddle, out var answer) ? answer(this, up) : Brace()) is { } reply)
            return reply;
        if (Help(up) is { } care)
            return care;
        var worst = up.MinBy(Health)!;
        if (Health(worst) < (worst == BattleUnitData ? hurt : nearlyOut))
            if (Mend(worst) is { } help)
                return help;
        return watch.WaitsForBlows
            ? Rain(worst) ?? (Health(worst) < whole ? Mend(worst) : null) ?? Brace()
            : Steel() ?? Weather() ?? Rain(worst);
    }

    static bool IsWarned =>
        Array.Exists(BattlePlugManager.Instance.GetEnemyUnits(), static m => Skirmish.Of(m).CurrentHP > 0 && Warning.Of(m) >= 0);

    /// <summary>What some warnings ask for instead of a brace; null leaves it to the usual plan.</summary>
    static readonly Dictionary<string, Func<Traveller, BattlePlayerData[], BattleActData?>> riddles = new()
    {
        ["LOW_CLOUD_HOLDS"] = (t, _) =>
            t.BattleUnitData.HasCondition(ConditionType.MagicSword)
                ? t.Strike()
                : t.Work(Rows.Ability.struck_match, Foes[0]) ?? t.Work(Rows.Ability.hot_iron, t.BattleUnitData),
        ["CORVIN_SALUTES_ILSE"] = (t, _) => t.Is(Rows.CharacterStatus.ilse) && !t.HasStruck ? t.Strike() : t.Brace(),
        ["CORVIN_SALUTES_ODILE"] = (t, _) => t.Is(Rows.CharacterStatus.odile) && !t.HasStruck ? t.Strike() : t.Brace(),
        ["PORTER_COUNTS"] = (t, _) => t.IsInFront ? t.StepBack() : null,
        ["TOLL_THREE_OCLOCK"] = (t, up) => t.BattleUnitData == up[^1] ? t.Brace() : t.Strike(),
        ["HOUSE_COMES_ROUND"] = (t, up) =>
            Waiting(up, f => f.HasCondition(ConditionType.Sleep)) is { } guest ? t.Use(Rows.Content.black_tea, guest) : null,
        ["PENCIL_SHORTENS"] = (t, up) => Waiting(up, f => f.HasCondition(ConditionType.Dying)) is { } dot ? t.Mend(dot) : null,
        ["MAP_UNFOLDS"] = (t, _) => t.Strike(Array.Find(Foes, f => Warning.Of(f) >= 0)),
        ["BOSS_UNWRITER_NAME"] = Call,
        ["BOSS_UNSTEERED_NAMES"] = Call,
    };

    static BattleActData? Call(Traveller t, BattlePlayerData[] up) =>
        Waiting(up, IsCrossedOut) is { } lost ? t.Use(Rows.Content.name_tag, lost) : null;

    /// <summary>Somebody in need to whom no friend has turned yet.</summary>
    static BattlePlayerData? Waiting(BattlePlayerData[] up, Predicate<BattlePlayerData> isInNeed) =>
        Array.Find(up, f => isInNeed(f) && !Needs.IsHelpComing(f, Needs.IsRecovery));

    /// <summary>For those who have fallen or lost their names, and for many at once.</summary>
    BattleActData? Help(BattlePlayerData[] up)
    {
        if (Waiting(Friends, f => Skirmish.Of(f).CurrentHP <= 0) is { } fallen && Use(Rows.Content.name_tag, fallen) is { } call)
            return call;
        if (Call(this, up) is { } name)
            return name;
        int hurtOnes = up.Count(f => Health(f) < hurt);
        return hurtOnes >= 3 ? Work(Rows.Ability.hearth, up) ?? Work(Rows.Ability.candle, up) : null;
    }

    /// <summary>Reads no warning.</summary>
    BattleActData? Rule()
    {
        if (Warning.Told() != "")
            return Brace();
        var up = Up;
        var worst = up.MinBy(Health)!;
        if (BattleUnitData == up[^1] && (Help(up) ?? (Health(worst) < hurt ? Mend(worst) : null)) is { } care)
            return care;
        return BattleUnitData == up[0] ? Strongest(Foes.MinBy(BlowsFor)!) : null;
    }

    /// <summary>The craft that did most when it was cast last. Of one that he has not tried he expects what its strength promises.</summary>
    BattleActData? Strongest(BattleUnitData foe) =>
        BattleUnitData
            .GetOwnedCharacterData()!
            .OwnedAbilityList.Select(a => a.Ability)
            .Where(a => a is { ProcessProg: "ELEMENT_DAMAGE", TypeId: (int)AbilityType.Black } && LastHarm(a) > 0)
            .OrderByDescending(LastHarm)
            .Select(a => Work(a.Id, foe))
            .FirstOrDefault(act => act != null);

    double LastHarm(Ability ability)
    {
        var last = BattleActLog.battleActLogDataList.FindLast(l =>
            l.BattleActData.AttackUnitData == BattleUnitData && l.BattleActData.Ability?.Id == ability.Id
        );
        return last is null
            ? ability.DataB * Hits()
            : last.CalcResult.Values.Where(r => r.GetHitType() is HitType.Hit or HitType.Critical).Sum(r => r.GetValue(true));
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
    double BlowsFor(BattleEnemyData foe) => Skirmish.Of(foe).CurrentHP / (habit == Habit.Plans ? Blow(foe) : 1);

    double Harm(Ability ability, BattleUnitData foe)
    {
        int hits = Hits();
        return IsWeak(foe, ability) ? 2 * ability.DataB * hits
            : Takes(foe, ability, ResistanceAttributeType.Absorption) ? -ability.DataB * hits
            : Math.Max(0, ability.DataB - Skirmish.Of(foe).ConfirmedAbilityDefense()) * hits;
    }

    /// <summary>Of any craft of his.</summary>
    int Hits()
    {
        var own = Skirmish.Of(BattleUnitData);
        return own.ConfirmedLevel() * own.ConfirmedMagic() / 256 + 4;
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

    bool Is(int member) => BattleUnitData.GetOwnedCharacterData()!.characterStatusId == member;

    /// <summary>Since the warning: whoever is asked again then has done his part.</summary>
    bool HasStruck
    {
        get
        {
            var log = BattleActLog.battleActLogDataList;
            int told = log.FindLastIndex(l => Warning.IsAnnouncement(l.BattleActData.Ability));
            return log.Skip(told + 1)
                .Any(l => l.BattleActData.AttackUnitData == BattleUnitData && l.BattleActData.Ability?.Id == Rows.Ability.fight);
        }
    }

    bool IsInFront => BattleUnitData is BattlePlayerData { corps.Id: CorpsId.Front };

    BattleActData StepBack() =>
        CreateActData(MasterManager.GetData<Ability>(Rows.Ability.swap_rows)!, [BattleUnitData], BattleActData.ActType.Normal);

    bool Can(int command) =>
        BattleUnitData.GetOwnedCharacterData()!.CommandList.Find(c => c.Id == command) is { } c
        && ActUtility.IsUsableCommand(BattleUnitData, c);

    BattleActData? Strike(BattleEnemyData? foe = null) =>
        Can(Rows.Command.fight)
            ? BattleProvider.CreateFightActData(BattleUnitData, foe ?? Foes.MinBy(BlowsFor)!, BattleActData.ActType.Normal)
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
