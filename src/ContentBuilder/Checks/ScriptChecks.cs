/*
 * Walks the scripts of the game data and yields a problem where a command that battles depend on
 * is absent.
 */
namespace ContentBuilder.Checks;

/// <summary>What battles expect of scripts.</summary>
static class ScriptChecks
{
    public static IEnumerable<Problem> Minds(GameData data)
    {
        foreach (var script in data.Scripts)
        {
            // Takes the first word of each line; lines that end in ':' are dropped, so one may
            // stand before SyncAI.
            string[] steps = [.. script.Lines.Where(l => !l.Text.EndsWith(':')).Select(l => l.Text.Split(' ')[0])];
            if (script.Source.Folder.EndsWith("/monster_ai") && steps is not ["SyncAI", ..])
                yield return new(
                    script.Source.Path,
                    script.Lines.FirstOrDefault()?.Number ?? 0,
                    "a monster's script begins with SyncAI, else the battle waits for it"
                );
            if (script.Source.Name == "sc_b_none" && !steps.Contains("ExecBattleAI"))
                yield return new(script.Source.Path, 0, "without ExecBattleAI no monster ever acts");
        }
    }
}
