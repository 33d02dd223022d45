/*
 * Turns the messages of TemplateCheck.Run into problems, naming the owner of each address, or the
 * address itself if it has none.
 */
using ContentBuilder.Assets;
using Engine;

namespace ContentBuilder.Checks;

/// <summary>Screens, figures, effects and scenes: classes, members, styles and parts that they name.</summary>
static class TemplateChecks
{
    public static IEnumerable<Problem> All(IReadOnlyDictionary<string, string> owners)
    {
        foreach (string problem in TemplateCheck.Run())
        {
            if (problem.StartsWith(StandIns.Folder))
                continue;
            // "address:line: text"
            string[] parts = problem.Split(':', 3);
            int line = parts.Length == 3 && int.TryParse(parts[1], out int number) ? number : 0;
            yield return new(
                owners.GetValueOrDefault(parts[0], parts[0]),
                line,
                line > 0 ? parts[2].Trim() : problem[(parts[0].Length + 1)..].Trim()
            );
        }
    }
}
