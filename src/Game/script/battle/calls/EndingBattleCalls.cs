/*
 * Gives the script what it needs to stage a short battle in the ending. Instructions that take
 * time are called again on each clock: they return Blank while they still run and Next when the
 * script may go on. What they must remember between clocks lies in the registers c.i and c.r of
 * the running core, filled on the first clock. The fades of enemy and background share Passed as
 * their clock, and the darkened background stays so until its reset is called. The remaining calls
 * do their work at once.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using static Vorn.Interpreter.Instructions.BattleCalls;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>A short fight in the ending: the first member shows what his trade can do, the monster fades, and it grows dark.</summary>
static class EndingBattleCalls
{
    /// <summary>
    /// Only the jobs that are treated apart are named. Comparisons go by the row each is set to,
    /// and the names differ from those rows.
    /// </summary>
    enum Job
    {
        Doragoon = Rows.Job.steeplejack,
        Pharmacist = Rows.Job.botanist,
        MysticKnight = Rows.Job.bellfounder,
        Beastmaster = Rows.Job.gooseherd,
    }

    /// <summary>By job, from 1 on.</summary>
    static readonly int[] jobAbility =
    [
        Rows.Ability.old_hands_1,
        Rows.Ability.old_hands_2,
        Rows.Ability.old_hands_1,
        Rows.Ability.old_hands_14,
        Rows.Ability.old_hands_9,
        Rows.Ability.old_hands_10,
        Rows.Ability.old_hands_1,
        Rows.Ability.old_hands_5,
        Rows.Ability.old_hands_7,
        Rows.Ability.old_hands_16,
        Rows.Ability.old_hands_3,
        Rows.Ability.old_hands_17,
        Rows.Ability.old_hands_12,
        Rows.Ability.old_hands_1,
        Rows.Ability.old_hands_6,
        Rows.Ability.old_hands_11,
        Rows.Ability.old_hands_15,
        Rows.Ability.old_hands_18,
        Rows.Ability.old_hands_13,
        Rows.Ability.old_hands_8,
        Rows.Ability.let_out,
        Rows.Ability.old_hands_19,
    ];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["EDバトル:アビリティ発動"] = ActioEndingBattle,
        ["EDバトル:敵FO"] = FadeOutEnemyEndingBattle,
        ["EDバトル:背景変更"] = ChangeBackGroundEndingBattle,
        ["EDバトル:背景リセット"] = Do(ResetBackGroundEndingBattle),
        ["TakeCoatOff"] = Do(TakeCoatOff),
        ["IsHelpNeeded"] = Do(static () =>
        {
            // Below half counts, exactly half does not. Local 3 is only ever set here: when nobody
            // needs help it keeps the value it had.
            if (Array.Exists(Accessor.GetPlayerData(), static m => Needs.Health(m) < .5))
                Local(3, 1);
        }),
        ["LetOthersEnd"] = LetOthersEnd,
        ["MendAll"] = Do(MendAll),
        ["WriteOnWave"] = Do(WriteOnWave),
    };

    /// <summary>Nobody speaks into a stroke whose harm can't be seen yet, nor into other words, nor to those who have lost.</summary>
    static Result LetOthersEnd(MainCore _) =>
        Accessor.IsNowAttackStaging() || MessageWindowClient.Instance.CurrentMessageId != "" || AreOut(Accessor.GetPlayerData())
            ? Blank
            : Next;

    /// <summary>Whoever still stands gets a part of his HP back.</summary>
    static void MendAll()
    {
        const int part = 5;
        foreach (var member in Accessor.GetPlayerData())
        {
            // AreOut judges a group, so each member is asked about as a group of one.
            if (AreOut([member]) || member.BattleUnitDataInfo.Parameter is not { } parameter)
                continue;
            // Whole-number division drops the rest: a maximum of 1234 gives 246.
            int given = parameter.ConfirmedMaxHp() / part;
            parameter.CurrentHP += given;
            BattleUtility.CreateDamageView(member, given, isRecovery: true, isMiss: false);
        }
    }

    /// <summary>
    /// Runs one or two acts in turn. i[0] holds the member, i[1] the enemy, and i[2] the job, which
    /// also tells whether a second act is still due.
    /// </summary>
    static Result ActioEndingBattle(MainCore c)
    {
        if (c.IsFirstClock)
        {
            var member = Accessor.GetPlayerData()[0].ownedCharacterData!;
            (c.i[0], c.i[1], c.i[2]) = (member.characterStatusId, First.UniqueId, member.JobId);
            // The list begins with job 1, so job 4 reads index 3. Ids outside the list are drawn
            // to its nearest end: 0 counts as 1, and 30 as the last entry.
            int ability = jobAbility[Math.Clamp(member.JobId, 1, jobAbility.Length) - 1];
            if ((Job)member.JobId == Job.Beastmaster)
                member.OwnedMonsterId = Rows.Monster.kept_monster;
            // These two turn their first act on themselves. For the MysticKnight value a blow at
            // the enemy follows below; for the Pharmacist value it ends with this one.
            if ((Job)member.JobId is Job.Pharmacist or Job.MysticKnight)
                Accessor.PlayerAttackToPlayer(c.i[0], c.i[0], ability);
            else
                Accessor.PlayerAttackToEnemy(c.i[0], c.i[1], ability);
            // The staging is asked about from the next clock on, not in the one that ordered the
            // act.
            return Blank;
        }
        if (Accessor.IsNowAttackStaging())
            return Blank;
        int then = (Job)c.i[2] switch
        {
            Job.Doragoon => Rows.Ability.old_hands_4,
            Job.MysticKnight => Rows.Ability.old_hands_1,
            _ => 0,
        };
        if (then == 0)
            return Next;
        Accessor.PlayerAttackToEnemy(c.i[0], c.i[1], then);
        // Zero matches no case above, so once this second act has been staged the switch gives 0
        // and the script goes on.
        c.i[2] = 0;
        return Blank;
    }

    /// <summary>She writes as herself: no trade's coat hides who it is.</summary>
    static void TakeCoatOff()
    {
        const int ilse = 1;
        // Only the figure's motions are exchanged; no job of the member is written here.
        foreach (var unit in Accessor.GetPlayerData())
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is BattlePlayerEntity { characterStatusId: ilse } figure)
                InstantiateManager.ChangePlayerMotions(figure, ilse, Rows.Job.walker, ConditionType.Non);
    }

    /// <summary>First her name for it; each further time brings the next thing that is seen there.</summary>
    static void WriteOnWave()
    {
        // The writing found in the scene is the only memory of earlier calls. Were it removed, the
        // next call would begin again with a new one.
        if (Scenes.Any<WaveWriting>() is { } writing)
            writing.GoOn();
        else if (First.BattleUnitDataInfo.BattleSpriteEntity is { } wave)
            DamageViewUIManager.Instance?.CreateWaveWriting(wave);
    }

    /// <summary>How much of that time has passed since the instruction began, 0 to 1.</summary>
    static float Passed(MainCore c, double seconds)
    {
        // The start is noted only on the first clock, so an instruction must call this then,
        // before any early return. With .7 seconds, .35 seconds later gives .5.
        if (c.IsFirstClock)
            c.r[0] = Clock.Time;
        return (float)Math.Clamp((Clock.Time - c.r[0]) / seconds, 0, 1);
    }

    static Result FadeOutEnemyEndingBattle(MainCore c)
    {
        float passed = Passed(c, .7);
        // Without a figure there is nothing to fade, and waiting would only hold up the scene.
        if (Integrator.Instance!.battleEntityAccessor?.GetEnemyEntity(First.UniqueId) is not { } figure)
            return Next;
        figure.characterSR.SetInt("_TintColorWeight", 1);
        figure.characterSR.SetColor("_TintColor", new(1, 1, 1, 1 - passed));
        // The shadow starts at half strength and fades in step: halfway through, the figure has
        // alpha .5 and the shadow .25.
        figure.shadow?.SetColor("_TintColor", new(1, 1, 1, (1 - passed) / 2));
        // Judged after the colours are set, so the last clock still draws the figure at alpha 0.
        return passed < 1 ? Blank : Next;
    }

    /// <summary>
    /// Null while there is no effect controller; both users then leave the background alone.
    /// </summary>
    static Material? Ground => BattlePlugManager.Instance.EffectEntityController.EffectController?.BattleBackgroundController.GetMaterial();

    static Result ChangeBackGroundEndingBattle(MainCore c)
    {
        // The colour sinks while alpha stays 1, so the ground turns black instead of transparent.
        // After 1.4 of the 3.5 seconds light is .6.
        float light = 1 - Passed(c, 3.5);
        if (Ground is not { } ground)
            return Next;
        ground["_TintColorWeight"] = 1;
        ground.Set("_TintColor", new Color(light, light, light, 1));
        return light > 0 ? Blank : Next;
    }

    static void ResetBackGroundEndingBattle()
    {
        if (Ground is not { } ground)
            return;
        // Takes back the weight that ChangeBackGroundEndingBattle set and clears two addition
        // switches as well. The tint returns to white, so no darkness is left in the material.
        ground["_TintColorWeight"] = ground["_IsAddition"] = ground["IS_ADDITION"] = 0;
        ground.Set("_TintColor", new Color(1, 1, 1, 1));
    }
}
