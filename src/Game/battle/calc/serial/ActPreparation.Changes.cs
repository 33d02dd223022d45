/*
 * Turns a decided act into the one that is carried out: a drawn animal or summon, a weapon's
 * special move, a wand's whim, a mixture, or a series of strikes. Stage calls ChangeByKind first,
 * which may end the act by returning an outcome, then Mix and WaveWand, and last
 * AddContinuousBattleAct, which copies the finished act for its followers. All of them edit the
 * shared act in place. The field type is kept apart from the act's ability, because it picks the
 * staging: some changes move it along, others deliberately leave it.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Function;

// What becomes of an act on its way.
partial class ActPreparation
{
    /// <summary>Which animal comes: the better the higher the user's level, up to this draw.</summary>
    static readonly (int Most, int Ability)[] animals =
    [
        (0, Rows.Ability.sandhopper),
        (4, Rows.Ability.hedgehog),
        (9, Rows.Ability.marsh_frogs),
        (19, Rows.Ability.otter),
        (29, Rows.Ability.gannets),
        (39, Rows.Ability.badger),
        (49, Rows.Ability.swan),
        (59, Rows.Ability.grey_seal),
        (99, Rows.Ability.whale),
    ];
    /// <summary>
    /// Groups the rows by GroupId, so that GetRandomAbilityId finds a group's candidates without
    /// searching the whole table.
    /// </summary>
    static readonly MasterIndex<AbilityRandomGroup, int> randomAbilities = new(r => r.GroupId);

    /// <summary>An outcome when the act ends here.</summary>
    ActFunctionBase? ChangeByKind()
    {
        // This comes before the switch, so the kind examined below is that of the ability the
        // weapon may have put in place.
        if (ActUtility.IsFight(act.Ability) && owner != null && BattleUtility.GetExcludeSubWeaponEquipData(owner) is { } worn)
            ChangeByWeapon([.. worn.Values.Select(i => i.ContentId)]);
        if (act.Ability!.Id == Rows.Ability.slack_water && Battle.IsMatchBattleFlagTypes(BattleFlagType.MuteOff))
            return Fizzle();
        switch ((AbilityType)act.Ability.TypeId)
        {
            case AbilityType.Animal:
                // The cap at the last entry makes sure that Find meets a row; a miss would yield
                // ability 0. A draw of 12 passes 0, 4 and 9 and stops at 19, the otter.
                int draw = Math.Min(CommonUtility.GetRandPlus(Parameter?.ConfirmedLevel() ?? 0), animals[^1].Most);
                Become(Array.Find(animals, a => draw <= a.Most).Ability, true, true);
                break;
            case AbilityType.Loose:
                // The flag is set before anything can fizzle. IsBarred later lets an act so marked
                // through, as its ability was drawn and not chosen.
                act.isRelease = true;
                if (owner is null or { OwnedMonsterId: 0 })
                    return Fizzle();
                Become(
                    GetRandomAbilityId(MasterManager.GetData<Monster>(owner.OwnedMonsterId)?.ReleaseAbilityRandomGroupId ?? 1),
                    true,
                    true
                );
                // The Catch condition goes only after the animal's ability has been drawn, and not
                // at all when there was no animal.
                if (ConditionUtility.First(ConditionType.Catch) is { } caught)
                    Parameter!.CurrentConditionList.Remove(caught);
                break;
            case AbilityType.CallSummon:
                act.isCallSummon = true;
                // A missing owner gives null here, which fails the pattern just as an empty list
                // does.
                if (owner?.OwnedAbilityList.FindAll(a => a.Ability.TypeId == (int)AbilityType.Summon) is not { Count: > 0 } summons)
                    return Fizzle();
                // Stage compared MP with the cost of the calling ability before this draw, so the
                // summon's own cost isn't checked. The type stays CallSummon.
                Become(summons[CommonUtility.GetRand(summons.Count)].Ability.Id, true, false);
                act.IsExecuteMp = false;
                break;
        }
        // A settled outcome skips Choose and Override, and with them IsBarred, so whether the
        // command may be used has to be asked here.
        if (meteors.Contains(act.Ability!.Id))
            return BattleUtility.IsSelectableCommand(Parameter!, act.Ability, act.Command) ? new MeteorActFunction() : Fizzle();
        // The ability stays run_up, but Choose will look for a staging under 0 instead of
        // Accumulate.
        if (type == AbilityType.Accumulate && act.Ability.Id == Rows.Ability.run_up)
            type = 0;
        return null;
    }

    /// <summary>
    /// The ability has to change first, because the default target is worked out from the act as it
    /// then stands.
    /// </summary>
    void Become(int abilityId, bool isDefaultTarget, bool isRandom)
    {
        Change(abilityId);
        Aim(isDefaultTarget, isRandom);
    }

    void Aim(bool isDefaultTarget, bool isRandom) => act.ChangeTargetUnits(ActUtility.GetDefaultTarget(act, isDefaultTarget, isRandom));

    /// <summary>By weight; the plain blow for a group without rows.</summary>
    static int GetRandomAbilityId(int groupId) =>
        randomAbilities[groupId] is { Length: > 0 } rows
            ? rows[CommonUtility.GetRandWeight([.. rows.Select(r => r.InvocationRate)])].AbilityId
            : Rows.Ability.fight;

    /// <summary>Some weapons now and then do something else than strike.</summary>
    void ChangeByWeapon(int[] worn)
    {
        // The first row that matches a worn item decides, and only if its ability exists.
        if (
            Array.Find(BattleExtraDesc.Current.change_ability_by_weapon, w => worn.Contains(w.content_id)) is { } change
            && MasterManager.GetData<Ability>(change.change_ability_id) is { } other
        )
        {
            bool isUnsure =
                worn.Contains(Rows.Content.budding_hook)
                && (Parameter!.ConfirmedConditionList().Exists(c => c.ConditionType == (int)ConditionType.Confusion) || beganAsBump);
            // The last line binds together: bump_into is barred only when the target is a player's
            // unit.
            bool isBarred =
                isUnsure
                || act.isCounter
                || Has(user, ConditionType.Zombie)
                || other.Id == Rows.Ability.bump_into && Target is BattlePlayerData;
            act.isAddOrChangeAbilityEffectiveWeapon = true;
            // A chance of -1 can't be met by any roll, so what is barred doesn't happen by luck.
            // An act that already carries the flag changes regardless; followers of wild shots get
            // it from AddContinuousBattleAct.
            if (CommonUtility.GetRand(100) < (isBarred ? -1 : change.ability_per) || act.isChangeAbilityByWeapon)
            {
                ChangeTo(other);
                if (type == AbilityType.DisorderlyShoot)
                {
                    Aim(true, true);
                    // Stage asked this before the ability changed, so it must be asked again. The
                    // call also multiplies the number of strikes by 4: two hands, counted as 2,
                    // now make 8.
                    isShoot = ShootsWildly();
                }
                else if (type != AbilityType.DanceQelt)
                    Aim(false, false);
            }
        }
        // This applies whether or not a weapon row was found.
        if (act.isRelease)
            Change(Rows.Ability.let_out, false);
    }

    void ChangeTo(Ability ability)
    {
        // The copy must be taken before the ability is overwritten, since AddContinuousBattleAct
        // gives the followers the ability and targets kept in it. Unlike Change, this moves type
        // along with the ability.
        before = new(act);
        act.SetChangeAbility(ability, true);
        (type, act.isChangeAbilityByWeapon) = ((AbilityType)ability.TypeId, true);
    }

    /// <summary>The wand decides what comes of a blow or a spell.</summary>
    void WaveWand()
    {
        if (!wandCommands.Contains(CommandId) || CommandId == Rows.Command.fight && !ActUtility.IsFight(act.Ability) || act.isCounter)
            return;
        // The wonder is fetched last, because fetching it also moves on to the next one; a user
        // without the pen must not use it up.
        if (
            BattleUtility.GetExcludeSubWeaponEquipData(owner)?.Values.Any(i => i.ContentId == Rows.Content.almanac_pen) == true
            && Battle.BattleWonderWandPlug.GetCurrentAbilityAndSetNext() is { } wonder
        )
            ChangeTo(wonder);
    }

    /// <summary>Two things make a third, in either order. What makes nothing is given back.</summary>
    void Mix()
    {
        // A copy is needed, as the list is emptied below while the items are still to be used or
        // returned. Stage calls this only with two items.
        var items = act.itemList.ToArray();
        // A negative count means there isn't enough of an item, and then nothing is mixed.
        var made = Array.TrueForAll(items, i => i.Count >= 0) ? BattleExtraDesc.Current.MixtureOf(items[0], items[1]) : null;
        if (made is null && act.abilityList.Count > 0)
            return;
        // From here on the act counts as an ability, which decides where LeadsToAnother looks and
        // how IsBarred judges it.
        act.itemList.Clear();
        act.ChangeUseType(BattleActData.UseType.Ability);
        if (made != null)
        {
            foreach (var item in items)
                Battle.FixedStatusInfo.UseItem(item);
            Change(made.Id);
            Aim(false, false);
            if (owner?.CommandHistoryData is { } history)
                history.formulationItemDataList = [.. items];
            // Change leaves type alone, so it is set here for Choose to find the staging of a
            // mixture.
            type = AbilityType.Formulation;
            return;
        }
        // Override makes this ability fizzle. Each entry gets one back, and the same item given
        // twice gets two.
        Change(Rows.Ability.oh_dear);
        foreach (var item in items)
            item.Count++;
    }

    /// <summary>The second hand follows, and wild shots one another.</summary>
    void AddContinuousBattleAct()
    {
        // A follower doesn't breed followers of its own, unless it shoots wildly.
        if (
            act.continuousCount < 2
            || act.ContinuousFight is BattleActData.ContinuousFightStatus.OnTheWay or BattleActData.ContinuousFightStatus.Last && !isShoot
        )
            return;
        act.ContinuousFight = BattleActData.ContinuousFightStatus.First;
        // A confused user whose target can't be attacked any more turns to a random player unit;
        // if there is none, the target stays.
        if (
            Has(user, ConditionType.Confusion)
            && Target is { } first
            && !ConditionUtility.IsAttackTargetByUnit(first.BattleUnitDataInfo.Parameter!)
            && BattleUtility.GetRandomAttackTargetDecision(Battle.GetPlayerUnits()) is { } instead
        )
            act.ChangeTargetUnits(instead);

        // The act itself is the first strike, so 8 strikes need 7 followers, the one with index 6
        // being the last. With 2 strikes the only follower is the last at once.
        for (int i = 0; i < act.continuousCount - 1; i++)
        {
            var next = new BattleActData(act)
            {
                isCounter = act.isCounter,
                ContinuousFight =
                    i == act.continuousCount - 2 ? BattleActData.ContinuousFightStatus.Last : BattleActData.ContinuousFightStatus.OnTheWay,
            };
            next.ChangeActType(BattleActData.ActType.Interrupt);
            // Each follower starts again from the plain ability and its targets, so the weapon
            // rolls anew for it. After wild shots the flag is kept, which forces the same change
            // every time.
            if (act.isChangeAbilityByWeapon && before?.Ability is { } plain)
            {
                next.SetChangeAbility(plain, false);
                next.ChangeTargetUnits(before.TargetUnitDatas);
                next.isChangeAbilityByWeapon = act.Ability?.TypeId == (int)AbilityType.DisorderlyShoot;
            }
            if (isTwin)
                Alternate(next, i);
            Battle.BattleActExection.SetBattleActData(next);
        }
    }

    /// <summary>Both hands take turns; of wild shots each right one finds a target of its own.</summary>
    void Alternate(BattleActData next, int index)
    {
        if (!isShoot)
        {
            next.ChangeActType(BattleActData.ActType.Two);
            return;
        }
        // Of 8 shots the even indexes 0, 2, 4 and 6 go to the second hand. The first act and
        // indexes 1, 3 and 5 belong to the other, and these three draw a target among the present
        // ones or, failing that, from the opposing side. If nobody is found the old targets
        // remain.
        if (index % 2 == 0)
        {
            next.ChangeActType(BattleActData.ActType.Two);
            next.SetTargetType(BattleActData.TargetType.SingleEnemy);
        }
        else if (
            (
                BattleUtility.GetRandomAttackTargetDecision(next.TargetUnitDatas)
                ?? BattleUtility.GetRandomAttackTargetDecision(user is BattlePlayerData ? Battle.GetEnemyUnits() : Battle.GetPlayerUnits())
            ) is
            { } target
        )
            next.ChangeTargetUnits(target);
    }
}
