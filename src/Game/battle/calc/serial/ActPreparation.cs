/*
 * Prepares a decided act and picks the object that stages it. Run calls Stage and then initialises
 * the result with the act. Stage settles who acts, adapts the strike to the weapon, checks
 * command, MP and reach, lets the act be transformed and followed by further strikes, and finally
 * passes what Choose finds in the stagings table through Override, which may refuse it. The steps
 * edit one shared act and the fields beside it, so their order matters and an instance serves a
 * single act. A refusal is itself a staging, so there is something to show in every case.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>
/// The moment in which a decided act begins: weapons make something else of a blow, things are mixed, a caught animal is let go, a second hand follows.
/// Then the way in which it is staged is chosen. What can't be done any more fails in front of everybody.
/// </summary>
sealed partial class ActPreparation(BattleActData act)
{
    static readonly int[] meteors = [Rows.Ability.four_anchors, Rows.Ability.cave_in],
        wandCommands = [Rows.Command.fight, Rows.Command.stay_there, Rows.Command.take_aim];

    /// <summary>
    /// Taken when the object is made, because the act's ability may be another by the time
    /// ChangeByWeapon asks.
    /// </summary>
    readonly bool beganAsBump = act.Ability?.Id == Rows.Ability.bump_into;

    /// <summary>By it the staging is chosen; steps on the way may change it apart from the ability.</summary>
    AbilityType type = (AbilityType)(act.Ability?.TypeId ?? 0);

    /// <summary>The act as it was before the weapon changed it.</summary>
    BattleActData? before;
    bool isTwin,
        isShoot;

    /// <summary>
    /// This and the next properties are read afresh from the act. Once TakeControl has put the
    /// monster in as attacker, user, owner and Parameter refer to it and no longer to the member.
    /// </summary>
    BattleUnitData? user => act.AttackUnitData;
    OwnedCharacterData? owner => user?.GetOwnedCharacterData();
    CharacterParameterBase? Parameter => user?.BattleUnitDataInfo.Parameter;
    int CommandId => act.Command?.Id ?? 0;
    /// <summary>
    /// Only the first target is looked at, and null stands for an act without any.
    /// </summary>
    BattleUnitData? Target => act.TargetUnitDatas.Length > 0 ? act.TargetUnitDatas[0] : null;
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    static ActFunctionBase Fizzle() => new UnexplodedActFunction();

    static ActFunctionBase Fizzle(string message) => new UnexplodedActFunction(message, false);

    static bool Has(BattleUnitData? unit, ConditionType type) => unit?.HasCondition(type) == true;

    /// <summary>
    /// An unknown id leaves the act as it was. The field type isn't touched, so the staging stays
    /// that of the former kind unless the caller sets it too.
    /// </summary>
    void Change(int abilityId, bool isChangeAnimReady = true)
    {
        if (MasterManager.GetData<Ability>(abilityId) is { } ability)
            act.SetChangeAbility(ability, isChangeAnimReady);
    }

    /// <summary>Makes one of each staging, so that none is new when the first act begins.</summary>
    public static void Rehearse()
    {
        // Kinds listed in one call of Each share a maker, so Distinct builds a ChantingActFunction
        // once and not for each of its kinds. The objects are dropped again.
        foreach (var make in stagings.Values.Distinct())
            make();
    }

    public ActFunctionBase Run()
    {
        // Init comes last, so the staging sees the act with its final ability and targets.
        var function = Stage();
        function.Init(act);
        return function;
    }

    ActFunctionBase Stage()
    {
        // Only a member without the Manipulate condition is asked whether the act is out of hand.
        if (Has(user, ConditionType.Manipulate))
            TakeControl();
        else if (IsOutOfHand())
        {
            Change(Rows.Ability.not_now);
            return new NonMesViewActFunction();
        }
        // This precedes the MP check, because the weapon may swap in an ability with another cost.
        StrikeWithWeapon();
        // A copied act needs neither the command nor the MP.
        if (!act.isCopiedAct)
        {
            if (CommandId == Rows.Command.both_pages && !Knows())
                return Fizzle();
            // Without a Parameter the comparison with null is false, and the act goes on.
            if (Parameter?.CurrentMP < PassiveContentManagement.Instance.GetMPDiameter(owner, act.Ability?.UseValue ?? 0))
            {
                act.IsExecuteMp = false;
                return new UnexplodedActFunction("BATTLE_NO_MP");
            }
        }
        if (!CanReachAnybody())
            return Fizzle();

        // Counted before ShootsWildly, which multiplies the count: 2 hands times 4 make 8 shots.
        // The other way round this assignment would throw the 4 away.
        isTwin = type != AbilityType.JumpDown && BattleProviderManager.GetSerialBattleUtility().IsTwinSwordStyleAttack(act, (int)type);
        if (isTwin)
            act.continuousCount = 2;
        isShoot = ShootsWildly();
        // An outcome settled here ends the preparation: nothing is mixed and no follower is made.
        if (act.Ability != null && ChangeByKind() is { } settled)
            return settled;
        if (act is { isFormulation: true, isAuto: false, itemList.Count: 2 })
            Mix();
        // It comes after ChangeByKind, so an ability that a weapon put in place of the plain blow
        // is kept.
        if (Parameter is EnemyCharacterParameter && Has(user, ConditionType.Bersak) && act.Ability?.Id == Rows.Ability.fight)
            Change(Rows.Ability.wild_swing);
        WaveWand();
        // Followers are copied from the act, so whatever changes it has to happen before. They are
        // handed over even if Override then refuses this one.
        AddContinuousBattleAct();
        return Override(Choose());
    }

    /// <summary>The member lets the monster act that he controls.</summary>
    void TakeControl()
    {
        // If the controlled monster is no longer among the enemies, the act stays the member's
        // own.
        if (owner is null || Array.Find(Battle.GetEnemyUnits(), e => e.UniqueId == owner.ManipulateMonsterPositionId) is not { } monster)
            return;
        // The latest entry with the same ability in the member's history is marked as well. This
        // must precede the swap of the attacker below, after which owner would no longer be the
        // member.
        if (
            owner.CommandHistoryData.ActDataList.OfType<BattleActData>().LastOrDefault(a => a.Ability?.Id == act.Ability?.Id) is
            { } remembered
        )
            remembered.isManipulateAttack = true;
        (act.AttackUnitData, act.isManipulateAttack) = (monster, true);
        // Here the monster is its own target.
        if (act.Ability?.Id == Rows.Ability.does_as_told)
            act.ChangeTargetUnits(monster);
    }

    /// <summary>What was decided for a monster that is nobody's any more, or by a member for whom it isn't.</summary>
    bool IsOutOfHand()
    {
        // Blue magic is settled by this line alone: a player may use it only through the diary
        // command, and the rest passes.
        if (type == AbilityType.BlueMagic)
            return Parameter is PlayerCharacterParameter && CommandId != Rows.Command.diary;
        if (Target is not { IsManipulateRemoved: true } target)
            return false;
        // The mark is cleared as soon as it is seen, so it stops one act at most.
        target.SetManipulateRemoved(false);
        // A plain fight goes on, and the user is merely released from the control below; any other
        // command is refused.
        if (user is { IsActManipulate: true } && CommandId != Rows.Command.fight)
            return true;
        user?.SetActManipulate(false);
        return false;
    }

    /// <summary>Some weapons strike like a spell.</summary>
    void StrikeWithWeapon()
    {
        if (owner is null || type is not (AbilityType.Fight or AbilityType.MagicFight))
            return;
        // ActType.Two marks the strike of the second hand, as set by Alternate.
        bool isSecond = act.CurrentActType == BattleActData.ActType.Two;
        if (BattleUtility.GetStrikingWeapon(owner, ActFunctionProvider.IsDominantArm(act)) is not { } weapon)
            return;
        if (BattleProviderManager.GetSerialBattleUtility().IsMagicAttackWeapon(BattleExtraDesc.Current.GetWeaponProg(weapon.Id)))
        {
            // The bump of the first hand stays a bump even with such a weapon. Since Change leaves
            // type alone, the spell is still staged as a fight.
            if (act.Ability?.Id != Rows.Ability.bump_into || isSecond)
                Change(Rows.Ability.afterthought);
        }
        else if (isSecond)
            Change(Rows.Ability.fight);
    }

    /// <summary>The member has a command that goes so far, and what it needs.</summary>
    bool Knows() =>
        owner != null
        && act.Ability is { } ability
        && AbilityUtility.GetHighestLevelCommand(owner, ability) is { } command
        && command.CommandLv >= ability.AbilityLv
        && (command.ReleaseType != (int)CommandReleaseType.Equipment || CommandUtility.HaveTargetEquipment(owner, command));

    bool CanReachAnybody()
    {
        // The whole side of the first target is searched, not just the chosen units: one that can
        // still be reached is enough. Without a target the enemies are searched.
        BattleUnitData[] side = Target is BattlePlayerData ? Battle.GetPlayerUnits() : Battle.GetEnemyUnits();
        // An ability for all but the user finds nobody if the user is the only one left.
        bool exceptSelf = act.Ability?.RengeId == (int)AbilityRangeType.AllOtherSelf;
        foreach (var unit in side)
            if (
                !(exceptSelf && unit == user)
                && ConditionUtility.IsAttackTargetByUnit(Parameter, unit.BattleUnitDataInfo.Parameter!, act.Ability)
            )
                return true;
        return false;
    }

    bool ShootsWildly()
    {
        // Followers are of type Interrupt or Two, so they don't count as shots of their own and
        // can't multiply again.
        bool isOwn =
            act.CurrentActType is BattleActData.ActType.Normal or BattleActData.ActType.Event or BattleActData.ActType.Quick
            || act is { CurrentActType: BattleActData.ActType.NotDelete, isCopiedAct: true };
        if (act.Ability?.TypeId != (int)AbilityType.DisorderlyShoot || !isOwn)
            return false;
        // Asking has an effect: each successful call multiplies the strikes by 4. Call it once for
        // each ability the act takes on.
        act.continuousCount *= 4;
        return true;
    }

    /// <summary>
    /// Maps each kind to a maker instead of an object, so every act gets a staging with a state of
    /// its own. ToDictionary throws on a repeated key, so a kind may be listed under one staging
    /// only; a kind in none is handled by Choose.
    /// </summary>
    static readonly Dictionary<AbilityType, Func<ActFunctionBase>> stagings = Each<ChantingActFunction>(
            AbilityType.White,
            AbilityType.Black,
            AbilityType.Ninjutsu,
            AbilityType.Protect,
            AbilityType.Throwing,
            AbilityType.Steal,
            AbilityType.Lie,
            AbilityType.Strengthen,
            AbilityType.Drug,
            AbilityType.Scan,
            AbilityType.SpiritualWave,
            AbilityType.TimeMagic,
            AbilityType.Animal,
            AbilityType.BlueMagic,
            AbilityType.Formulation,
            AbilityType.Iainuki,
            AbilityType.DanceQelt
        )
        .Concat(Each<EnemyAbilityFunction>(AbilityType.Enemy, AbilityType.EnemyMagic))
        .Concat(
            Each<FightActFunctionQelt>(
                AbilityType.Fight,
                AbilityType.Accumulate,
                AbilityType.DisorderlyShoot,
                AbilityType.Mineuchi,
                AbilityType.MagicFight,
                AbilityType.AimQelt
            )
        )
        .Concat(
            Each<NonEffectActFunction>(
                AbilityType.Defend,
                AbilityType.Escape,
                AbilityType.Change,
                AbilityType.Skip,
                AbilityType.Hide,
                AbilityType.PairSkillPrepare
            )
        )
        .Concat(Each<SummonActFunction>(AbilityType.Summon, AbilityType.CallSummon))
        .Concat(Each<ExistStackEffectActFunction>(AbilityType.Other, AbilityType.Prayer))
        .Concat(Each<NoFrontActFunction>(AbilityType.Dark))
        .Concat(Each<JumpUpEffectActFunction>(AbilityType.JumpUp))
        .Concat(Each<JumpEffectActFunction>(AbilityType.JumpDown))
        .Concat(Each<AimActFunction>(AbilityType.Aim))
        .Concat(Each<PairSkillActFunction>(AbilityType.PairSkill))
        .Concat(Each<KickEffectActFunction>(AbilityType.Kick))
        .Concat(Each<PatienceActFunction>(AbilityType.Patience))
        .Concat(Each<LastInStackEffectActFunction>(AbilityType.Recall))
        .Concat(Each<OtherActFunction>(AbilityType.RecallFailure, AbilityType.Non))
        .Concat(Each<NoActFunction>(AbilityType.NonAct, AbilityType.NotProtect))
        .Concat(Each<OnlyChantingActFunction>(AbilityType.MagicSword))
        .Concat(Each<LooseActFunction>(AbilityType.Loose))
        .Concat(Each<MeteorActFunction>(AbilityType.Meteor))
        .Concat(Each<ThrowQeltActFunction>(AbilityType.Throw))
        .ToDictionary();

    /// <summary>
    /// Pairs each given kind with a maker for T, which is why T needs a constructor without
    /// parameters.
    /// </summary>
    static IEnumerable<KeyValuePair<AbilityType, Func<ActFunctionBase>>> Each<T>(params AbilityType[] types)
        where T : ActFunctionBase, new() => types.Select(t => KeyValuePair.Create<AbilityType, Func<ActFunctionBase>>(t, () => new T()));

    ActFunctionBase Choose()
    {
        // The table would give this dance the chanting of its kind, so it is caught first.
        if (type == AbilityType.DanceQelt && act.Ability?.Id == Rows.Ability.sword_dance)
            return new DanceActFunctionQelt();
        // A kind without an entry is staged as an item if the act holds any, otherwise without
        // effect.
        if (!stagings.TryGetValue(type, out var make))
            return act.itemList.Count > 0 ? new ItemActFunction() : new NonEffectActFunction();
        var function = make();
        // A player who chose hat_wheel by hand keeps the chanting; for monsters and automatic acts
        // it becomes the roulette.
        return
            function is ChantingActFunction
            && type != AbilityType.DanceQelt
            && act.Ability?.Id == Rows.Ability.hat_wheel
            && (user is not BattlePlayerData || act.isAuto)
            ? new RouletteOfDeathFunction()
            : function;
    }

    /// <summary>Whatever the kind says, some acts are staged in another way, or not at all.</summary>
    ActFunctionBase Override(ActFunctionBase usual)
    {
        // The first check that applies decides, and the usual staging is returned only if none
        // does.
        if (act.Ability?.Id == Rows.Ability.page_torn && (Target == user || BattleUtility.IsNotTargeting(Target)))
            return new DoEffectUnexplodedActFunction(); // nobody gives himself up for nobody
        if (act.Ability?.Id == Rows.Ability.oh_dear) // whoever imitates a spoilt mixture spoils one, too
            return Fizzle();
        // A copied act gets the roulette for this range whoever performs it, and before IsBarred
        // is asked.
        if (act.isCopiedAct && act.Ability?.RengeId == (int)AbilityRangeType.RouletteOfDeath)
            return new RouletteOfDeathFunction();
        if (IsBarred())
            return Fizzle();
        if (WhyNot() is { } refusal)
            return Fizzle(refusal);
        bool isLamp = act.Item?.ContentId == Rows.Content.odd_lamp;
        if (act.Ability?.Id == Rows.Ability.sorry)
            return new NonMesViewActFunction();
        // A muted user can't use the lamp, though it is an item; otherwise the lamp is staged like
        // an act that leads to another.
        if (isLamp && Has(user, ConditionType.Mute))
            return Fizzle();
        return isLamp || LeadsToAnother() ? new NonMesViewActFunction() : usual;
    }

    /// <summary>Its user may not do it any more.</summary>
    bool IsBarred()
    {
        if (act.GetAttackParameter() is not { } parameter)
            return false;
        // For a copied act this is the whole test.
        bool isBarred = !BattleUtility.IsSelectableCommand(parameter, act.Ability, act.Command);
        if (act.isCopiedAct)
            return isBarred;
        // The ability of such acts came from a weapon, a release or a summons and not from the
        // user's choice, so they pass even when the command can't be selected.
        if (act.isRelease || act.isChangeAbilityByWeapon || act.isAddAbilityByWeapon || act.isCallSummon)
            return false;
        if (isBarred || act.CurrentUseType == BattleActData.UseType.Item || BattleUtility.IsDontOverrideActionType(act))
            return isBarred;
        // Only an ability that passed the first test and is neither an item nor of a kind that
        // keeps its action is tested for whether the unit can use it.
        return user != null && act.Ability is { } ability && !BattleProviderManager.GetSerialBattleUtility().IsUsableAbility(user, ability);
    }

    /// <summary>Not every monster can be led or caught.</summary>
    string? WhyNot()
    {
        // Without a monster as target the id is 0.
        int monster = Target?.GetMonster()?.Id ?? 0;
        // The arms are tried in order: a monster that can't be led at all gets that message even
        // if it is already being led.
        return act.Ability?.Id switch
        {
            Rows.Ability.herd when BattleExtraDesc.Current.not_manipulate_monster_list.Any(m => m.monster_id == monster) =>
                "MSG_SYSTEM_078",
            Rows.Ability.herd when Has(Target, ConditionType.EnemyManipulate) => "MSG_SYSTEM_076",
            Rows.Ability.coop when BattleExtraDesc.Current.not_catch_monster_list.Any(m => m.monster_id == monster) => "MSG_SYSTEM_079",
            _ => null,
        };
    }

    /// <summary>Another ability is drawn, and tells its own name.</summary>
    bool LeadsToAnother()
    {
        const int draw = (int)FunctionType.RandomAbility;
        // The use type decides whose function group counts. After a mixture it is the ability's,
        // as Mix has switched it.
        int? group = act.CurrentUseType switch
        {
            BattleActData.UseType.Item => act.Item?.BattleFunctionGroupId,
            BattleActData.UseType.Ability => act.Ability?.BattleFunctionGroupId,
            _ => null,
        };
        // Without a group, row 0 is asked for, and if there is no such row the answer is no.
        // Either of the two functions may be the draw.
        return MasterManager.GetData<FunctionGroup>(group ?? 0) is { } row && (row.Function1Id == draw || row.Function2Id == draw);
    }
}
