/*
 * Finds what would spoil the view of a fight: damage numbers with too few digits, effects without
 * a position, and effects that loop. Numbers compares the damage view with MAX_HIT_VALUE. End goes
 * first through the prefabs of the effects, then through the lines of the source files in their
 * folders. Both are iterators, so the work is done only while a caller goes through the result.
 */
using ContentBuilder.Assets;
using Vorn.Battle;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>A fight goes on when the effect of an act is over, so it has to be over some time.</summary>
static class EffectChecks
{
    /// <summary>Numbers over heads have a digit for all that the rules allow.</summary>
    public static IEnumerable<Problem> Numbers(GameData data)
    {
        if (
            data.All<GameConstantInt>().FirstOrDefault(c => c.KeyName == "MAX_HIT_VALUE") is not { } most
            || data.Assets.Find("view_damage", "ViewDamage") is not { } address
        )
            yield break;
        if (Engine.Assets.Get<Engine.Template>(address)?.Root.Get<ViewDamageEntity>() is { } number && number.Highest < most.Value1)
            yield return data.Wrong(most, $"{address} shows numbers up to {number.Highest} only: it needs more digits");
    }

    public static IEnumerable<Problem> End(GameData data, IEnumerable<Source> files)
    {
        var signs = data.All<Condition>().Select(c => c.BattleEffectAssetId).ToHashSet(); // these stay as long as the condition
        var effects = data.All<BattleEffectAsset>().Where(e => !signs.Contains(e.Id)).Select(e => e.AssetName).ToHashSet();
        // Signs of conditions are checked here too; only the search for loops below leaves them
        // out. An address without a template gives null and is reported like a prefab without a
        // position.
        foreach (var effect in data.All<BattleEffectAsset>().Where(e => e.AssetName != ""))
            if (
                data.Assets.Find(effect.AssetName, "Prefabs/EffectPrefab") is { } address
                && !address.StartsWith(StandIns.Folder, StringComparison.Ordinal)
                && Engine.Assets.Get<Engine.Template>(address)?.Root.Below<EffectPositionInfo>(asleep: true) is null
            )
                yield return data.Wrong(effect, $"no part of {address} tells where it belongs (.middle, .foot or .own)");
        // One whole part of the folder path has to equal the asset name: 'fx/fire' belongs to
        // 'fire', 'fx/fire2' does not.
        foreach (var file in files.Where(f => f.Folder.Split('/').Any(effects.Contains)))
        {
            string[] lines = file.Lines;
            // What follows '#' is cut off before the line is split into words, and only the first
            // hit in a line is reported.
            for (int i = 0; i < lines.Length; i++)
                if (
                    Array.Find(lines[i].Split('#')[0].Split(' '), w =>
                        w is "Loops=on" or "isRepert=on" || w == "loop" && file.EndsWith(".anim")
                    ) is
                    { } word
                )
                    yield return new(file.Path, i + 1, $"'{word}': the effect of an act never ends, and the fight waits for it");
        }
    }
}
