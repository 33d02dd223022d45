/*
 * Watches a Sum while rules work on it and notes which rule altered which field. Note is called
 * after a rule with the Sum as it then is, compares it with the last snapshot and keeps a count
 * and a first example by rule.
 */
using System.Reflection;
using System.Text;
using Engine;
using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Debugs;

namespace Vorn.Battle.Damage;

/// <summary>Which rules have changed the blows that it saw, how often, and what it was the first time.</summary>
sealed class RuleTrail
{
    /// <summary>Enough to meet what is not quite rare.</summary>
    const int mostBlows = 100;
    /// <summary>
    /// Their order ties each text in a snapshot to its field.
    /// </summary>
    static readonly FieldInfo[] parts = typeof(Sum).GetFields();

    readonly OrderedMap<string, (int Count, string Example)> changes = [];
    int blows;
    Sum? present;
    string[] before = [];

    public void Note(string rule, Sum sum)
    {
        if (sum != present)
        {
            // Later blows are passed over whole, since present stays at the last one taken.
            if (blows == mostBlows)
                return;
            (present, before) = (sum, Read(new()));
            blows++;
        }
        string[] now = Read(sum);
        var changed = parts.Select((p, i) => (p.Name, Old: before[i], New: now[i])).Where(static c => c.Old != c.New);
        string example = string.Join(", ", changed.Select(static c => $"{c.Name} {c.Old} > {c.New}"));
        var (count, first) = changes.GetValueOrDefault(rule, (0, ""));
        changes[rule] = example == "" ? (count, first) : (count + 1, first == "" ? example : first); // all, so that they keep their order
        before = now;
    }

    static string[] Read(Sum sum) => [.. parts.Select(p => Show(p.GetValue(sum)))];

    /// <summary>
    /// Lists are written out, because a snapshot holding the list itself would change along with
    /// it.
    /// </summary>
    static string Show(object? value) =>
        value is List<Condition> conditions
            ? $"[{string.Join(", ", conditions.Select(static c => RowNames.Of<Condition>(c.Id)))}]"
            : $"{value}";

    public string GetText()
    {
        var text = new StringBuilder();
        // Rules that altered nothing are held in the map for their order and left out here.
        foreach (var (rule, (count, example)) in changes)
            if (count > 0)
                text.Append($"{100 * count / blows, 3} %  <color=#43deff>{rule}</color>  {example}\n");
        return text.ToString();
    }
}
