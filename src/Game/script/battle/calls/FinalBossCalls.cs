/*
 * Serves the scripts of the last battles: it exchanges the enemies in the middle of a fight, moves
 * the boss's figure and decides when the fight enters its next stage. Stages are told through one
 * local variable of the script, which three of the calls write and BarrierBossFinalAttack also
 * reads. FinalBossInBattle has to finish before the calls that look for the last boss and its
 * parts can find them. Units are looked up anew on each call, by place or by monster id.
 */
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Interpreter.Instructions.BattleCalls;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>The last fights: a boss that outlives its helpers, a villain who doesn't die, and what comes after him.</summary>
static class FinalBossCalls
{
    /// <summary>
    /// Stage is the index of a script local, while body is a place among the enemies, as Enemy
    /// takes it.
    /// </summary>
    const int Stage = 1,
        body = 3;
    /// <summary>
    /// What must fall before the core does. The core itself, last_boss, is not in the list.
    /// </summary>
    static readonly int[] parts =
    [
        Rows.Monster.last_boss_left,
        Rows.Monster.last_boss_group,
        Rows.Monster.last_boss_right,
        Rows.Monster.last_boss_back,
    ];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["FinalBossInBattle"] = FinalBossInBattle,
        ["FinalBossMove"] = Do(FinalBossMove),
        ["BarrierBossFinalAttack"] = Do(BarrierBossFinalAttack),
        ["VillainHpBranch"] = Do(VillainHpBranch),
        ["CheckDestroyFinalBoss"] = Do(CheckDestroyFinalBoss),
    };

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleEnemyData[] Enemies => Accessor.GetEnemyData();

    /// <summary>
    /// The condition decides, not HP: a unit at 0 HP without UnableFight still counts as up.
    /// </summary>
    static bool IsDown(BattleUnitData unit) =>
        unit.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.UnableFight);

    static bool IsCameraBackdrop => Battle is { isArBattle: true, useArBackGround: true };
    static BattleBackgroundController? Ground => Battle.EffectEntityController.EffectController?.BattleBackgroundController;

    /// <summary>New monsters and another ground take the place of what is there.</summary>
    static Result FinalBossInBattle(MainCore c)
    {
        var figures = Battle.InstantiateManager ?? throw new ErrorFactorBase("There is no battle");
        if (c.IsFirstClock)
        {
            figures.SetMonstarParty(Leaving.FindParty(Rows.MonsterParty.last_boss_party).Id);
            figures.LoadEnemyAssets();
            figures.LoadBackground(Rows.BattleBackgroundAsset.last_ground, InstantiateManager.LoadCategory.kGeneral);
        }
        // Loading is ordered once and polled here on each clock. Until it is done the old enemies
        // stay in the fight.
        if (!figures.UpdateLoad())
            return Blank;
        // The old units go before the new ones are made, or both would be in the fight together.
        // The scripts start again only after that, and start conditions need the new units to
        // exist.
        RemoveBeforeUnit();
        Battle.EventCommand.CreateEnemies(figures.battleEnemyInstanceData!);
        ResetScript();
        Battle.BattleConditionController.SetStartEnemyCondition();
        figures.InstantiateBackGround(Rows.BattleBackgroundAsset.last_ground);
        // Only a starting place: FinalBossMove writes the whole Place of this same node, so the
        // shift lasts until its first call.
        if (Enemy(body).BattleUnitDataInfo.BattleSpriteEntity?.characterSR.Node is { } figure)
            figure.Place = figure.Place with { X = -320 };
        if (IsCameraBackdrop)
        {
            Ground?.SetArModeMaterial(null);
            BackdropTarget.ResetMaterialColor();
        }
        return Next;
    }

    static void RemoveBeforeUnit()
    {
        // Each unit loses its figure, its waiting act and its ATB data while it can still be
        // listed. The list itself is emptied last.
        foreach (var unit in Enemies)
        {
            unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.Destroy();
            Battle.BattleActExection.RemoveAct(unit);
            (Battle.BattleProgress as BattleProgressATB)?.RemoveData(unit);
        }
        Battle.BattleStatusControl.BattleStatusControlInfo.ClearEnemy();
    }

    static void ResetScript()
    {
        // The old AI cores are purged before new ones are entered and run, so none goes on that
        // belongs to the enemies just removed.
        var machine = Integrator.Instance!;
        machine.PurgeBattleAI();
        machine.BattleAICoreEntry();
        machine.ExecuteBattleAICores();
    }

    /// <summary>It sways on whole pixels; after its great blow it trembles while a part of it still lives.</summary>
    static void FinalBossMove()
    {
        const double radius = 5;
        var info = Enemy(body).BattleUnitDataInfo;
        if (info.BattleSpriteEntity?.characterSR.Node is not { } figure)
            return;
        double t = Clock.FixedTime;
        // Holds as long as third_wave is the last ability the body used. If the back part is down
        // or not there at all, the boss sways.
        bool trembles =
            info.LastUseAbility?.Id == Rows.Ability.third_wave
            && Array.Find(Enemies, u => u.MonsterMaster?.Id == Rows.Monster.last_boss_back) is { } part
            && !IsDown(part);
        // The sway is a circle of radius 5, one round in about 6.3 seconds, and the cast cuts
        // towards zero. At t = 1 the sums 4.2 and 2.7 give the place (4, 2).
        figure.Place = trembles
            ? new(CommonUtility.GetRand(-1, 1), CommonUtility.GetRand(-1, 1), 0)
            : new((int)(radius * Math.Sin(t)), (int)(radius * Math.Cos(t)), 0);
    }

    static void BarrierBossFinalAttack()
    {
        const int place = 5,
            almostWhole = 9998;
        var boss = Enemy(place);
        int stage = Local(Stage);
        // No decision is made while an act is being staged; the same question comes up again at
        // the next call.
        if (Battle.BattleActExection.inStagingBattleActData != null)
            return;
        int ability;
        // The first case needs stage 0 and at most one enemy that can be targeted. The second is
        // open from stage 0 as well: with several targets left and the villain at 9998, the stage
        // goes from 0 to 2, and new_point is then passed over.
        if (stage <= 0 && Enemies.Count(u => !BattleUtility.IsNotTargeting(u)) <= 1)
            (ability, stage) = (Rows.Ability.new_point, 1);
        else if (boss.MonsterMaster?.Id == Rows.Monster.villain && stage <= 1 && Of(boss).CurrentHP <= almostWhole)
            (ability, stage) = (Rows.Ability.fresh_page, 2);
        else
            return;
        if (ActUtility.CreateEnemyAiBattleActData(ability, boss, [boss], BattleActData.ActType.Event, false) is { } act)
            Battle.BattleStatusControl.BattleStatusControlInfo.ActDecision(act);
        // Written even when no act could be created, so each of the two is tried only once.
        Local(Stage, stage);
    }

    static void VillainHpBranch()
    {
        const int place = 6;
        // The turning point is 1 HP, not 0: at 2 nothing happens yet.
        if (Of(Enemy(place)).CurrentHP > 1)
            return;
        if (IsCameraBackdrop)
            Ground?.SetArModeMaterial(BackdropTarget.GetMaterial());
        Local(Stage, 1);
    }

    /// <summary>Without its parts the core can't live.</summary>
    static void CheckDestroyFinalBoss()
    {
        // A part that is not among the enemies holds nothing up; only one that is present and not
        // down does.
        if (Array.Exists(Enemies, u => parts.Contains(u.MonsterMaster?.Id ?? 0) && !IsDown(u)))
            return;
        // The core falls by condition, whatever HP it has left. A fight without a core is an error
        // and stops here.
        Accessor.AddConditionEnemy(
            (
                Array.Find(Enemies, u => u.MonsterMaster?.Id == Rows.Monster.last_boss)
                ?? throw new ErrorFactorBase("The last boss has no core")
            ).UniqueId,
            (int)ConditionType.UnableFight
        );
        Local(Stage, 2);
    }
}
