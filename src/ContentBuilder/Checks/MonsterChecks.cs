/*
 * Checks monsters and the parties and sets in which they appear for values that would break a
 * fight or its end. Monsters asks whether the bestiary lists a monster, through 'picture_book' and
 * then 'picture_book_group', and looks at its first condition and its script. Parties reads the
 * numbered columns of a party or a set by their index. Some problems fail the check, others are
 * only marked with fails: false.
 */
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Monsters and the parties in which they are met.</summary>
static class MonsterChecks
{
    public static IEnumerable<Problem> Monsters(GameData data)
    {
        // A lookup gives an empty sequence for an unknown key, so the loop needs no test for
        // monsters or groups without rows.
        var groups = data.All<ConditionGroup>().ToLookup(g => g.GroupId, g => g.ConditionId);
        var entries = data.All<PictureBook>().ToLookup(p => p.MonsterId, p => p.Id);
        var listed = data.All<PictureBookGroup>().Select(g => g.PictureBookId).ToHashSet();
        foreach (var m in data.All<Monster>())
        {
            if (!entries[m.Id].Any(listed.Contains))
                yield return data.Wrong(
                    m,
                    "the bestiary does not list it ('picture_book' and 'picture_book_group'), and the first victory over it would fail"
                );
            // The group with the same number has to hold exactly that one condition: for 7, a
            // group of 7 alone passes, while 7 and 8 together or no group at all are reported.
            if (
                m.InitialCondition != 0
                && groups[m.InitialCondition].ToArray() is var inGroup
                && !inGroup.SequenceEqual([m.InitialCondition])
            )
                yield return data.Wrong(
                    m,
                    $"initial_condition {m.InitialCondition} is read as a condition and as a group; condition_group {m.InitialCondition} has to hold just that condition",
                    fails: false
                );
            if (m.DisappearTypeId is < 1 or > 5)
                yield return data.Wrong(m, $"disappear_type_id is {m.DisappearTypeId}; there are 1 to 5");
            if (m.ScriptId == 0)
                yield return data.Wrong(m, "script_id is 0: in a battle everybody would wait for it");
        }
    }

    public static IEnumerable<Problem> Parties(GameData data)
    {
        foreach (var p in data.All<MonsterParty>())
        {
            if (Enumerable.Range(1, 6).All(n => p.BattlePatternAt(n) <= 0))
                yield return data.Wrong(p, "all of battle_pattern1 to 6 are 0, so no battle can begin");
            if (p.BattleBackgroundAssetId == 0)
                yield return data.Wrong(p, "battle_background_asset_id is 0");
            if (p.BattleBgmAssetId == 0)
                yield return data.Wrong(p, "battle_bgm_asset_id is 0", fails: false);
            // Places with 0 are empty and dropped. An id without a row stays in the array as null,
            // so it still counts as a monster here, and the test for bosses has to allow for null.
            var monsters = Enumerable.Range(1, 9).Select(p.MonsterAt).Where(id => id != 0).Select(id => data.All<Monster>()[id]).ToArray();
            if (monsters.Length == 0)
                yield return data.Wrong(p, "has no monsters");
            if (p.NotEscape == 0 && monsters.FirstOrDefault(m => m?.Boss > 0) is { } boss)
                yield return data.Wrong(p, $"not_escape is 0, but monster {boss.Id} is a boss", fails: false);
        }
        // The sixteen rates are shares of 1000: 16 times 62 gives 992 and is reported, even if the
        // difference is small.
        foreach (var set in data.All<MonsterSet>())
            if (Enumerable.Range(1, 16).Sum(set.MonsterSetRateAt) is not 1000 and var sum)
                yield return data.Wrong(set, $"the rates add up to {sum} in place of 1000", fails: false);
    }
}
