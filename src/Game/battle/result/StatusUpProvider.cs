/*
 * Raises a member's level from its experience and its job's level from its points, and hands out
 * the growth and abilities that go with them. Execution changes the given member itself in a fixed
 * order: Grow for each level gained, Practise for the job, then Learn for what GetLearningAbility
 * finds in the battle log. Callers must have added experience and job points beforehand. Learn
 * also writes to the user's data at once, while the member itself is left for the caller to store.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>Brings a member's levels up to what its experience and its job's points are worth, with all that comes with them.</summary>
public sealed class StatusUpProvider
{
    /// <summary>
    /// Practise hands out only lessons of this type.
    /// </summary>
    const int taughtByJob = 5;

    static readonly MasterIndex<GrowthCurve, (int, int)> curves = new(r => (r.GroupId, r.Lv));
    static readonly MasterIndex<ParameterSet, int> sets = new(r => r.GrowthCurveGroupId);
    static readonly MasterIndex<Learning, int> lessons = new(r => r.JobId);

    static readonly MasterIndex<Ability, int> abilities = new(r => r.TypeId);
    static readonly MasterIndex<Content, (int, int)> contents = new(r => (r.TypeId, r.TypeValue));

    /// <summary>The battle's points are in the job's own already. The same seed gives the same gains.</summary>
    public OwnedCharacterData Execution(OwnedCharacterData target, int seed, BattleSkillUpInformation? battle = null)
    {
        int before = target.Parameter.ConfirmedLevel(),
            level = ExpUtility.GetExpLevel(target.GetExpTableGroupId(), target.CurrentExp, ExpTableType.LevelExp);
        if (level != before)
            target.Parameter.AddtionalLevel = level;
        // One Grow for each level gained: from 3 to 5 it runs for 4 and 5. The last term gives
        // each level its own seed; with Id 2, seed 100, before 3 and level 5 they are 602 and 604.
        // If the level did not rise, the loop does not run.
        for (int next = before + 1; next <= level; next++)
            Grow(target, next, level + target.Id * seed * before - before + (next - before - 1) * (level - before));
        // The old points are worked out backwards, so the boost must be the one
        // BattleResultProvider used when it added them. Otherwise Practise would compare with a
        // wrong old level.
        if (target.OwnedJob is { } job)
            Practise(target, job, job.CurrentProficiency - CheatSettingsClient.Instance.GetResultAbp(battle?.AP ?? 0));
        foreach (int ability in GetLearningAbility(target, battle))
            Learn(target, ability);
        return target;
    }

    static void Grow(OwnedCharacterData target, int level, int seed)
    {
        // A missing row costs the member only this level's growth; the level itself has already
        // been set.
        if (curves.First((target.GetGrowthCurveGroupId(), level)) is not { } row)
        {
            Log.Error($"GrowthCurve is null id : {target.CharacterStatus.GrowthCurveGroupId}level : {level}");
            return;
        }
        var parameter = target.Parameter;
        switch ((GrowthCurveInsertType1)row.InsertType1)
        {
            case GrowthCurveInsertType1.Default:
                parameter.AddtionalMaxHp += row.HpValue1;
                parameter.AddtionalMaxMp += row.MpValue1;
                break;
            case GrowthCurveInsertType1.RandomRange:
                parameter.AddtionalMaxHp += GrowthCurveUtility.GetRandomRangeAddtionalHp(row, seed);
                parameter.AddtionalMaxMp += GrowthCurveUtility.GetRandomRangeAddtionalMp(row, seed);
                break;
            case GrowthCurveInsertType1.Calculation:
                // Here the maximum is left to the job provider, so no amount from the row is
                // added.
                ProviderManager.Instance.JobInfomationProvider.UpdateMaxHP(target);
                ProviderManager.Instance.JobInfomationProvider.UpdateMaxMP(target);
                break;
            default:
                Log.Warn($"StatusUpProvider : GrowthCurveInsertType1 Error {row.InsertType1}");
                break;
        }
        switch ((GrowthCurveInsertType2)row.InsertType2)
        {
            case GrowthCurveInsertType2.Default:
                GrowthCurveUtility.SetDefaultParameter(row, target);
                break;
            case GrowthCurveInsertType2.OtherTables:
                // Picks one of the group's parameter sets by the seed, so a repeated run with the
                // same seed picks the same one. A group without sets gives nothing.
                if (sets[row.GroupId] is { Length: > 0 } all)
                    GrowthCurveUtility.Add(all[new Chance(seed).Int(0, all.Length)], target);
                break;
            case GrowthCurveInsertType2.Calculation:
                break;
            default:
                Log.Warn($"StatusUpProvider : GrowthCurveInsertType2 Error {row.InsertType2}");
                break;
        }
    }

    /// <summary>A job level that is reached teaches what it has to teach.</summary>
    internal static void Practise(OwnedCharacterData target, OwnedJobData job, int pointsBefore)
    {
        int before = ExpUtility.GetExpLevel(job.Id, pointsBefore, ExpTableType.JobExp),
            level = ExpUtility.GetExpLevel(job.Id, job.CurrentProficiency, ExpTableType.JobExp);
        // Without a new level nothing is taught, and job.Level is left as it is.
        if (level == before)
            return;
        job.Level = level;
        // Only lessons above the old level and up to the new one count: a rise from 2 to 4 teaches
        // those of 3 and 4. AddOnce keeps a lesson from being listed twice.
        foreach (var lesson in lessons[job.Id])
            if (
                lesson.TypeId == taughtByJob
                && lesson.Value1 > before
                && lesson.Value1 <= level
                && MasterManager.GetData<Content>(lesson.ContentId) != null
            )
                target.LearningAbilitys.AddOnce(lesson.ContentId);
    }

    /// <summary>What the member has learned from enemies that hit him with it.</summary>
    public List<int> GetLearningAbility(OwnedCharacterData target, BattleSkillUpInformation? battle)
    {
        List<int> learned = [];
        // Learning needs a battle and the ability take_notes, and below also a unit of this member
        // in the fight; otherwise the list stays empty.
        if (battle is null || !target.OwnedAbilityList.Exists(a => a.Ability.Id == Rows.Ability.take_notes))
            return learned;
        if (Array.Find(BattlePlugManager.Instance.GetPlayerUnits(), u => u.ownedCharacterData?.Id == target.Id) is not { } unit)
            return learned;
        // An act counts if an enemy did it, this unit was among its targets and has a result for
        // it, and that result is not a miss.
        var suffered = battle
            .BattleActLogDataList.Where(a =>
                a.BattleActData.GetAttackData() is BattleEnemyData
                && a.BattleActData.TargetUnitDatas.Contains(unit)
                && a.CalcResult.TryGetValue(unit, out var result)
                && result.GetHitType() != HitType.Miss
            )
            .ToList();
        // The ability the enemy used is translated into the one a member can own, so two that lead
        // to the same one are learned once.
        foreach (var ability in abilities[(int)AbilityType.BlueMagic])
            if (suffered.Exists(a => a.BattleActData.abilityList.Contains(ability)))
                learned.AddOnce(ProviderManager.Instance.BlueMagicProvider.GetLearningAbilityId(ability.Id));
        return learned;
    }

    static void Learn(OwnedCharacterData target, int abilityId)
    {
        // Both the content and the ability row are needed, since the user's magic is stored by
        // content id and the learned list by ability id.
        if (
            contents.First(((int)ContentType.Ability, abilityId)) is not { } content
            || MasterManager.GetData<Ability>(abilityId) is not { } ability
        )
        {
            Log.Error($"Nobody can own the ability {abilityId}");
            return;
        }
        new UserDataClient().AddOwnedMagic(content.Id);
        UserDataManager.Instance.LearnedAbilityList.AddOnce(abilityId);
        // The battle may bring up an ability the member already has; this keeps it from being
        // added a second time.
        if (!target.OwnedAbilityList.Exists(a => a.Ability.Id == abilityId))
            target.OwnedAbilityList.Add(new(ability, content, 0));
    }
}
