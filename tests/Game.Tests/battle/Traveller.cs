using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Systems;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>Decides for a member without any screen, as fast as the fight asks: strikes only, or has a plan.</summary>
sealed class Traveller(Traveller.Watch watch, bool plans) : ActSelect
{
    /// <summary>Below these parts of his HP somebody is hurt, or nearly out.</summary>
    const double hurt = .55,
        nearlyOut = .35;

    /// <summary>What all of them know, and what they did.</summary>
    public sealed class Watch
    {
        /// <summary>Acts that were over when the screen told to brace; -1 for none.</summary>
        public int Warned = -1;
        public readonly Dictionary<string, int> Used = [];
        public int Turns => Used.Values.Sum();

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
        if (!BattleUIManager.IsAvailable || Foes.Length == 0)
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
        if (hurtOnes >= 2 && (Work(Rows.Ability.hearth, up) ?? Work(Rows.Ability.candle, up)) is { } light)
            return light;
        var worst = up.MinBy(Health)!;
        if (Health(worst) < (worst == BattleUnitData ? hurt : nearlyOut))
            if (Mend(worst) is { } help)
                return help;
        BattleUnitData[] foes = Foes;
        int[] weather = [Rows.Ability.barn_fire, Rows.Ability.kindling, Rows.Ability.cold_snap, Rows.Ability.rumble];
        foreach (int ability in weather)
            if (Work(ability, foes) is { } harm)
                return harm;
        return null;
    }

    BattleActData? Mend(BattlePlayerData member) =>
        Work(Rows.Ability.hearth, member)
        ?? Work(Rows.Ability.candle, member)
        ?? Use(Rows.Content.plum_cordial, member)
        ?? Use(Rows.Content.red_cordial, member);

    static bool IsCrossedOut(BattlePlayerData member) =>
        Skirmish.Of(member).CurrentConditionList.Exists(c => c.Id == Rows.Condition.crossed_fight || c.Id == Rows.Condition.crossed_out);

    static double Health(BattlePlayerData member) => (double)Skirmish.Of(member).CurrentHP / Skirmish.Of(member).ConfirmedMaxHp();

    BattleActData Brace() =>
        CreateActData(MasterManager.GetData<Ability>(Rows.Ability.brace)!, [BattleUnitData], BattleActData.ActType.Normal);

    bool Can(int command) =>
        BattleUnitData.GetOwnedCharacterData()!.CommandList.Find(c => c.Id == command) is { } c
        && ActUtility.IsUsableCommand(BattleUnitData, c);

    BattleActData? Strike() =>
        Can(Rows.Command.fight)
            ? BattleProvider.CreateFightActData(BattleUnitData, Foes.MinBy(e => Skirmish.Of(e).CurrentHP)!, BattleActData.ActType.Normal)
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
            ? new(
                BattleUnitData,
                [target],
                MasterManager.GetData<Command>(Rows.Command.items),
                [thing],
                BattleActData.ActType.Normal,
                BattleActData.TargetType.Non,
                BattleActData.ArmType.Non
            )
            : null;
}
