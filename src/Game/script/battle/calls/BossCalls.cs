/*
 * Plays the special behaviour of single bosses as script instructions: diving and changing places,
 * striking the fallen, calling successors and changing shape. The methods remember their progress
 * between calls in the script variable Stage, and answer Blank while something is still under way.
 * Diving is split into three instructions that must run in the order Before, MoveEnemy, After,
 * because all three test the same counter and After clears it.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Interpreter.Instructions.BattleCalls;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What single large monsters do beside their acts. Most are asked every frame; how far they are stands in the script's second variable.</summary>
static class BossCalls
{
    /// <summary>
    /// Its meaning depends on the boss: milliseconds for the burrower, the number of monsters
    /// called for chains and new shapes, a mark that it is done for the disguised.
    /// CheckBattleResult and FinishBattleByTimeOut write to the same variable.
    /// </summary>
    const int Stage = 1;

    /// <summary>Monsters that follow each other, a row for each fight.</summary>
    static readonly int[][] summonChainTable =
    [
        [Rows.Monster.chain_2],
        [Rows.Monster.chain_1, Rows.Monster.chain_2],
        [Rows.Monster.chain_2, Rows.Monster.chain_2],
        [Rows.Monster.chain_1, Rows.Monster.chain_3, Rows.Monster.chain_3],
        [Rows.Monster.chain_3, Rows.Monster.chain_3, Rows.Monster.chain_1],
        [Rows.Monster.chain_2, Rows.Monster.chain_3],
        [Rows.Monster.chain_4, Rows.Monster.chain_1],
        [Rows.Monster.chain_3, Rows.Monster.chain_4],
        [Rows.Monster.chain_2, Rows.Monster.chain_4, Rows.Monster.chain_3],
        [
            Rows.Monster.chain_2,
            Rows.Monster.chain_3,
            Rows.Monster.chain_4,
            Rows.Monster.chain_3,
            Rows.Monster.chain_2,
            Rows.Monster.chain_1,
        ],
        [Rows.Monster.second_form],
        [Rows.Monster.rival_form],
    ];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["BurrowingBossEffectBefore"] = BurrowingBossEffectBefore,
        ["BurrowingBossEffectAfter"] = BurrowingBossEffectAfter,
        ["BurrowingBossMoveEnemy"] = BurrowingBossMoveEnemy,
        ["DraggingBossAct"] = DraggingBossAct,
        ["BeforeSummonChainBoss"] = _ => Next,
        ["MainSummonChainBoss"] = MainSummonChainBoss,
        ["RevivingBossForm"] = c =>
        {
            // NextForm raises Stage to 1 once it has called the new shape, so it is called only
            // once; after that the script waits for the arrival and jumps to the position in its
            // first operand.
            if (Local(Stage) < 1)
                return NextForm(Rows.Monster.second_form);
            if (!Accessor.InBattleActionIsOver())
                return Blank;
            c.programCounter.JumpTo(c.Int(0));
            return Next;
        },
        ["RivalChange"] = _ =>
            Local(Stage) < 1 ? NextForm(Rows.Monster.rival_form)
            : Accessor.InBattleActionIsOver() ? Next
            : Blank,
        ["RestoreFormByDisguisedBoss"] = Do(RestoreFormByDisguisedBoss),
        ["TowerSilhouette"] = Do(TowerSilhouette),
    };

    static BattleEnemyData[] Enemies => Accessor.GetEnemyData();

    /// <summary>The player looks for something, and time waits for him.</summary>
    static bool IsPlayerAsked => SystemConfig.Instance.ATBBattleType == ATBBattleType.Wait && BattleUIManager.IsWaiting();

    // ---- one that dives into the ground and comes up elsewhere

    const int coolTime = 5000;

    /// <summary>How deep they are, 0 to 1.</summary>
    static float Depth
    {
        // Read from the first monster but written to all, since they sink and rise together.
        get => First.BattleUnitDataInfo.BattleSpriteEntity?.characterSR.TextureOffset.Y ?? 0;
        set
        {
            foreach (var unit in Enemies)
            {
                if (unit.BattleUnitDataInfo.BattleSpriteEntity is not { } figure)
                    continue;
                figure.characterSR.TextureOffset = new(0, value);
                figure.shadow?.TextureOffset = new(0, value);
            }
        }
    }

    static Result BurrowingBossEffectBefore(MainCore c)
    {
        if (Accessor.IsNowAttackStaging() || IsPlayerAsked)
            return Next;
        // Time counts only while no act is staged and the player is not being waited for. With a
        // Delta of 0.016 each call adds 16, so coolTime is reached at the 313th.
        Local(Stage, Local(Stage) + (int)(Clock.Delta * 1000));
        if (Local(Stage) < coolTime)
            return Next;
        // Time is stopped once, at the start of the dive, and stays stopped until
        // BurrowingBossEffectAfter sets it going again.
        if (c.IsFirstClock)
            Accessor.SetBattleUpdateEnabled(false);
        // The unclamped sum decides the end while the figures get at most 1. From 0.99 a Delta of
        // 0.02 gives 1.01: the figures stand at 1 and the script goes on.
        float depth = Depth + Clock.Delta;
        Depth = Math.Min(1, depth);
        return depth > 1 ? Next : Blank;
    }

    static Result BurrowingBossEffectAfter(MainCore c)
    {
        if (Local(Stage) < coolTime)
            return Next;
        // The same in reverse: from 0.01 a Delta of 0.02 gives -0.01, so the figures stand at 0
        // and the dive is over.
        float depth = Depth - Clock.Delta;
        Depth = Math.Max(0, depth);
        if (depth >= 0)
            return Blank;
        // Cleared only here, at the very end; were it cleared earlier, the remaining steps would
        // be skipped and time would stay stopped.
        Local(Stage, 0);
        Accessor.SetBattleUpdateEnabled(true);
        return Next;
    }

    static Result BurrowingBossMoveEnemy(MainCore c)
    {
        if (Local(Stage) < coolTime)
            return Next;
        // When only companions are left, the first of them gives up its place to a new burrower.
        if (c.IsFirstClock && Array.TrueForAll(Enemies, u => u.MonsterMaster?.Id == Rows.Monster.burrowers_companion))
        {
            // The number is taken before the removal, because the newcomer gets the same place.
            int place = First.UniqueId;
            // Puts all figures at depth 1, the newcomer's too, so that it comes up together with
            // the others.
            Accessor.SetInBattleCallBack(() => Depth = 1);
            BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo.RemoveEnemyData(place);
            Accessor.InBattleEnemy(Rows.Monster.burrower, place, false);
        }
        // Places are exchanged only when nobody is still arriving.
        if (!Accessor.InBattleActionIsOver() || Array.Exists(Enemies, IsComing))
            return Blank;
        var units = Enemies;
        int[] places = [.. units.Select(u => u.UniqueId)];
        // Shuffles from the back, which needs GetRand(i + 1) to give 0 to i. From [2, 4, 8] a 0 at
        // i = 2 makes [8, 4, 2], and a 1 at i = 1 leaves that as it is. The pattern matches any
        // number and only names it.
        for (int i = places.Length - 1; i > 0; i--)
            if (CommonUtility.GetRand(i + 1) is var other)
                (places[i], places[other]) = (places[other], places[i]);
        for (int i = 0; i < units.Length; i++)
        {
            // UniqueId is also the number by which scripts find a monster, so from here on the
            // same number may mean another one.
            units[i].UniqueId = places[i];
            var at = BattlePlugManager.Instance.InstantiateManager!.battleEnemyInstanceData!.GetEnemyPos(places[i]);
            // Only the burrower is shifted, and only on these places: on 4 it stands 15 further in
            // X and 1 in Y.
            if (units[i].MonsterMaster?.Id == Rows.Monster.burrower)
                at += places[i] switch
                {
                    8 => new(20, -8),
                    4 => new(15, 1),
                    2 => new(25, -8),
                    _ => default,
                };
            units[i].BattleUnitDataInfo.BattleSpriteEntity?.Node.Place = new(at, 0);
        }
        return Next;
    }

    static bool IsComing(BattleUnitData unit) => BattleUtility.GetAnimState(unit) == SpriteEntityState.InBattle;

    // ---- one that drags the fallen away

    static Result DraggingBossAct(MainCore c)
    {
        const float edge = -100;
        // Waiting for an empty act stack keeps the same strike from being ordered again while
        // earlier acts are pending.
        if (!BattlePlugManager.Instance.isBattle || !Accessor.IsEndAct() || IsPlayerAsked)
            return Next;
        // Meant for members who can't fight, have not withdrawn and whose event position lies
        // beyond the edge: -120 counts, -100 does not. Each of them gets an act of his own, with
        // the ability from the second operand.
        foreach (var member in Accessor.GetPlayerData())
            if (
                member.HasCondition(ConditionType.UnableFight)
                && !member.IsWithdrawaled
                && member.BattleUnitDataInfo.BattleSpriteEntity?.GetMovePos(MovePostionType.Event).X < edge
            )
                Accessor.EnemyAttackToPlayer(First.UniqueId, member.ownedCharacterData!.characterStatusId, c.Int(1));
        return Next;
    }

    // ---- those that come one after the other, or again in another shape

    static Result MainSummonChainBoss(MainCore c)
    {
        const int place = 2;
        // Rows run from 0 to 11; any other number ends in an error.
        int[] row =
            c.Int(0) is >= 0 and var n && n < summonChainTable.Length
                ? summonChainTable[n]
                : throw new ErrorFactorBase($"There is no row {c.Int(0)} of monsters");
        int next = Local(Stage);
        if (!Accessor.InBattleActionIsOver())
            return Blank;
        // Nothing is called while a monster still has HP or is escaping, or when the row is used
        // up.
        if (
            next >= row.Length
            || Array.Exists(Enemies, u => u.HasCondition(ConditionType.Escape))
            || Array.Exists(Enemies, u => Of(u).CurrentHP > 0)
        )
            return Next;
        // One call of the instruction brings at most one monster. The Blank after it keeps the
        // script here until the arrival is over and the newcomer has HP, which leads to Next
        // above.
        if (!c.IsFirstClock)
            return Blank;
        Accessor.InBattleEnemy(row[next], place, true);
        Local(Stage, next + 1);
        return Blank;
    }

    /// <summary>
    /// Answers Next as long as the present shape stands. Once all are out it calls the monster,
    /// counts Stage up and answers Blank; the callers then see Stage at 1 and wait for the arrival
    /// themselves.
    /// </summary>
    static Result NextForm(int monster)
    {
        const int place = 5;
        if (!AreOut(Enemies))
            return Next;
        Accessor.InBattleEnemy(monster, place, true);
        Local(Stage, Local(Stage) + 1);
        return Blank;
    }

    static void RestoreFormByDisguisedBoss()
    {
        // Done once per script, and only while an act is being staged.
        if (Local(Stage) == 1 || !Accessor.IsNowAttackStaging())
            return;
        foreach (var unit in Enemies)
        {
            int ability = unit.MonsterMaster?.Id switch
            {
                Rows.Monster.disguised_by_coat => Rows.Ability.coat_back_on,
                Rows.Monster.disguised_by_hat => Rows.Ability.hat_back_on,
                _ => 0,
            };
            // A frog is passed over without setting Stage, so a later call can still restore it.
            if (ability == 0 || unit.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.Frog))
                continue;
            Accessor.EnemyAttackToEnemy(unit.UniqueId, unit.UniqueId, ability);
            // Stage is tested only before the loop, so several disguised monsters can be restored
            // in the same call.
            Local(Stage, 1);
        }
    }

    static void TowerSilhouette()
    {
        foreach (var unit in Enemies)
        {
            if (unit.BattleUnitDataInfo.BattleSpriteEntity?.characterSR is not { } body)
                continue;
            // Colour parts are fractions of 255, so 50 becomes about 0.2. The values are fixed,
            // and setting them again changes nothing.
            body.SetColor("_Color1", new(50 / 255f, 50 / 255f, 21 / 255f, 1));
            body.SetColor("_Color2", new(0, 0, 0, 1));
            body.SetFloat("_ColorWeight", 1);
            body.SetFloat("_ColorSpeed", 0);
        }
    }
}
