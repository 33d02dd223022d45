/*
 * Checks that members of the party can grow through all levels and take up all trades. Growth
 * takes the top level from MAX_LV, looks for gaps in the growth curves and experience tables that
 * are referred to, and then for steps that do not rise. Jobs crosses the members with the trades
 * and looks up each pair in two sets.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace ContentBuilder.Checks;

/// <summary>Members of the party: what they need on every level and in every trade.</summary>
static class PartyChecks
{
    /// <summary>
    /// The highest id in 'character_status' that counts as a member; rows above it are not asked
    /// for trades.
    /// </summary>
    const int Members = 5;

    /// <summary>Each level has a row in every growth curve, and asks for more experience than the one before.</summary>
    public static IEnumerable<Problem> Growth(GameData data)
    {
        // If MAX_LV is missing, the top is 0 and the ranges below are empty, so no gaps are
        // reported; the steps of experience are still compared.
        int top = data.All<GameConstantInt>().FirstOrDefault(c => c.KeyName == "MAX_LV")?.Value1 ?? 0;
        var curves = data.All<GrowthCurve>().ToLookup(g => g.GroupId, g => g.Lv);
        // Groups come from the members and from their trades, each taken once, and 0 means none.
        // Only the first gap is told: if rows 50 to 99 are missing, the problem names 50.
        foreach (
            int group in data.All<CharacterStatus>()
                .Select(c => c.GrowthCurveGroupId)
                .Concat(data.All<IntermediateGrowthCurve>().Select(i => i.GrowthCurveGroupId))
                .Where(g => g != 0)
                .Distinct()
        )
            if (Enumerable.Range(1, top).Except(curves[group]).ToArray() is [var level, ..])
                yield return GameData.Missing<GrowthCurve>($"group {group} has no row for level {level}");
        // The experience table holds several types under the same group numbers, so only rows of
        // LevelExp may fill a gap here.
        foreach (int group in data.All<IntermediateGrowthCurve>().Select(i => i.ExpTableGroupId).Where(g => g != 0).Distinct())
            if (
                Enumerable
                    .Range(1, top)
                    .Except(data.All<ExpTable>().Where(e => e.TypeId == (int)ExpTableType.LevelExp && e.GroupId == group).Select(e => e.Lv))
                    .ToArray()
                is [var level, ..]
            )
                yield return GameData.Missing<ExpTable>($"group {group} has no row for level {level}");
        // Here all types count, each apart from the others. Sorted by level, rows 1, 2 and 3 are
        // compared as 1 with 2 and 2 with 3; equal totals are reported as well.
        foreach (var steps in data.All<ExpTable>().GroupBy(e => (e.TypeId, e.GroupId)))
        foreach (var (before, after) in steps.OrderBy(e => e.Lv).Zip(steps.OrderBy(e => e.Lv).Skip(1)))
            if (after.TotalExp <= before.TotalExp)
                yield return data.Wrong(
                    after,
                    $"level {after.Lv} needs {after.TotalExp}, no more than level {before.Lv} with {before.TotalExp}"
                );
    }

    /// <summary>Every member can take up every trade: there is a way to grow in it, and a figure that wears it.</summary>
    public static IEnumerable<Problem> Jobs(GameData data)
    {
        // With either table empty there are no pairs to check.
        if (!data.Uses<CharacterStatus>() || !data.Uses<Job>())
            yield break;
        var grows = data.All<IntermediateGrowthCurve>().Select(i => (i.CharacterId, i.JobId)).ToHashSet();
        var figures = data.All<CharacterAsset>().Where(a => a.AssetType == 1).Select(a => (a.CharacterStatusId, a.JobId)).ToHashSet();
        foreach (var character in data.All<CharacterStatus>().Where(c => c.Id <= Members))
        foreach (var job in data.All<Job>())
        {
            if (!grows.Contains((character.Id, job.Id)))
                yield return data.Wrong(character, $"'intermediate_growth_curve' has no row for job {job.Id}");
            if (!figures.Contains((character.Id, job.Id)))
                yield return data.Wrong(character, $"'character_asset' has no figure (asset_type 1) for job {job.Id}");
        }
    }
}
