/*
 * Works out targets from an ability's or item's system and range, the side of the unit that acts
 * and the targets already given. The public overloads reduce act, item and ability to those
 * values, Choose picks the units, and the private GetDefaultTarget then sets which way their
 * figures face. Results are arrays that may be empty.
 */
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

// Whom acts are meant for when nobody has said so.
partial class ActUtility
{
    public const int Male = 1,
        Female = 2;

    /// <summary>The usual targets of the act's ability or item.</summary>
    public static BattleUnitData[] GetDefaultTarget(BattleActData act, bool isDefaultTarget, bool isRandom)
    {
        // Without an attacker there is no side to judge from, so the targets stay as they are.
        if (act.GetAttackData() is not { } user)
            return act.TargetUnitDatas;
        if (act.CurrentUseType == BattleActData.UseType.Item && act.Item is { } item)
            return GetDefaultTarget(item, user, act.TargetUnitDatas, isDefaultTarget, isRandom);
        if (act.Ability is { } ability)
            return GetDefaultTarget(ability, user, act.TargetUnitDatas, isDefaultTarget, isRandom);
        return [];
    }

    /// <summary>
    /// Items never count as raising the dead here, so their foes are filtered in the usual way.
    /// </summary>
    public static BattleUnitData[] GetDefaultTarget(
        OwnedItemData item,
        BattleUnitData attack,
        BattleUnitData[] targets,
        bool isDefaultTarget,
        bool isRandom
    ) => GetDefaultTarget(item.SystemType, item.BattleRengeId, attack, targets, isDefaultTarget, isRandom, isZombie: false);

    public static BattleUnitData[] GetDefaultTarget(
        Ability ability,
        BattleUnitData attack,
        BattleUnitData[] targets,
        bool isDefaultTarget,
        bool isRandom
    ) =>
        GetDefaultTarget(
            (AbilitySystemType)ability.SystemId,
            (AbilityRangeType)ability.RengeId,
            attack,
            targets,
            isDefaultTarget,
            isRandom,
            ability.Traits.RaisesZombies
        );

    /// <summary>Who looks after the others while the party is taken from behind turns round to them.</summary>
    static BattleUnitData[] GetDefaultTarget(
        AbilitySystemType system,
        AbilityRangeType range,
        BattleUnitData attack,
        BattleUnitData[] targets,
        bool isDefaultTarget,
        bool isRandom,
        bool isZombie
    )
    {
        var chosen = Choose(system, range, attack, targets, isDefaultTarget, isRandom, isZombie);
        bool turns =
            range == AbilityRangeType.AllOtherSelf
            && isDefaultTarget
            && BattlePlugManager.Instance.BattlePopPlug.fixedPreeMptiveState == BattlePopPlug.PreeMptiveState.BackAttack;
        foreach (var unit in chosen)
        {
            if (unit.BattleUnitDataInfo.BattleSpriteEntity?.characterSR is not { } figure)
                continue;
            // Done for each chosen figure, turning or not, so that a direction from an earlier act
            // doesn't persist.
            figure.SetIsTemporaryDirection(false);
            if (!turns)
                continue;
            figure.SetTemporaryDirection(
                figure.GetDirection() == EntityMeshRenderer.Direction.Right
                    ? EntityMeshRenderer.Direction.Left
                    : EntityMeshRenderer.Direction.Right
            );
            figure.SetIsTemporaryDirection(true);
        }
        return chosen;
    }

    /// <param name="isDefaultTarget">Chosen afresh; otherwise the given target stays if it is on the right side.</param>
    /// <param name="isZombie">It raises the dead, so it reaches those whom nothing else does.</param>
    static BattleUnitData[] Choose(
        AbilitySystemType system,
        AbilityRangeType range,
        BattleUnitData attack,
        BattleUnitData[] targets,
        bool isDefaultTarget,
        bool isRandom,
        bool isZombie
    )
    {
        var battle = BattlePlugManager.Instance;
        BattleUnitData[] party = battle.GetPlayerUnits(),
            enemies = battle.GetEnemyUnits();
        bool isMember = attack is BattlePlayerData,
            helps = BattleActData.CheckSupportAbilitySystemType(system);
        // A member whose act had its ability changed by the weapon, and who already aims at the
        // party, keeps the party as the other side instead of being sent against the enemies.
        bool isAmongFriends =
            isMember
            && targets is [BattlePlayerData, ..]
            && battle.BattleActExection.inStagingBattleActData?.isChangeAbilityByWeapon == true;
        BattleUnitData[] own = isMember ? party : enemies,
            other = isMember && !isAmongFriends ? enemies : party;
        // Both lists normally hold only what IsTargetUnits lets through; a harmful act that raises
        // the dead takes the whole other side.
        List<BattleUnitData> friends = BattleActData.IsTargetUnits(own),
            foes = isZombie && !helps ? [.. other] : BattleActData.IsTargetUnits(other);
        // Friends are never empty after this, so friends[0] below is sure to exist. Foes stay
        // empty only if the other side has no units at all.
        if (friends.Count == 0)
            friends.Add(attack);
        if (foes.Count == 0 && other.Length > 0)
            foes.Add(other[0]);

        switch (range)
        {
            case AbilityRangeType.SingleMember:
                // A fresh choice draws from the whole own side, unfiltered and whatever isRandom
                // says.
                return isDefaultTarget ? Draw(own) : [targets.Length > 0 && IsFriend(targets[0]) ? targets[0] : friends[0]];
            case AbilityRangeType.AllMember:
                return [.. friends];
            case AbilityRangeType.AllEnemy:
                return [.. foes];
            case AbilityRangeType.Self:
                return [attack];
            case AbilityRangeType.All:
                return [.. own, .. other];
            case AbilityRangeType.AllOtherSelf:
                // Gives one unit at most. The random draw leaves out the one who acts; otherwise
                // it is the first of the own side, which can be the actor. Min keeps the slice
                // valid for an empty side.
                return !isDefaultTarget ? []
                    : isRandom ? Draw([.. own.Where(u => u != attack)])
                    : own[..Math.Min(1, own.Length)];
            case AbilityRangeType.RouletteOfDeath:
                // Friend and foe share one draw, and the one who acts can be hit as well.
                return Draw([.. party.Where(u => !BattleUtility.IsExclusionTarget(u)), .. BattleActData.IsTargetUnits(enemies)]);
            case AbilityRangeType.AllTargetOtherSelf:
                return [.. own.Where(u => u != attack && u.BattleUnitDataInfo.Parameter is { } p && !ConditionUtility.IsGameOverByUnit(p))];
            case AbilityRangeType.TargetFemaleOnly:
                // Monsters have gender 0, so they are never drawn here or for men; with no match
                // the result is empty.
                return Draw([.. foes.Where(u => GenderOf(u) == Female)]);
            case AbilityRangeType.TargetMaleOnly:
                return Draw([.. foes.Where(u => GenderOf(u) == Male)]);
        }
        var pool = helps ? friends : foes;
        if (pool.Count == 0)
            return [];
        // A given target stays if its side fits the act. A member's healing aimed at an enemy
        // compares false with true and falls back to pool[0]; aimed at a fellow member it stays.
        if (!isDefaultTarget)
            return [targets.Length > 0 && IsFriend(targets[0]) == helps ? targets[0] : pool[0]];
        if (isRandom)
            return Draw(pool);
        // Whoever acts prefers itself if the pool is its own side and contains it, as with a
        // healer; against the other side the first unit is taken.
        return [pool[0] is BattlePlayerData == isMember && pool.Contains(attack) ? attack : pool[0]];

        // Friend means the same side as the one who acts: for a monster, a unit that isn't a
        // member gives false == false, hence true.
        bool IsFriend(BattleUnitData unit) => unit is BattlePlayerData == isMember;
    }

    /// <summary>
    /// The check for an empty list comes first, so GetRand is never asked to choose among 0 units.
    /// </summary>
    static BattleUnitData[] Draw(IReadOnlyList<BattleUnitData> units) => units.Count > 0 ? [units[CommonUtility.GetRand(units.Count)]] : [];

    /// <summary>1 for men, 2 for women; 0 for monsters.</summary>
    public static int GenderOf(BattleUnitData unit) => unit.GetOwnedCharacterData()?.CharacterStatus.Gender ?? 0;
}
