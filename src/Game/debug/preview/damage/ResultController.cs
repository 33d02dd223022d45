/*
 * Counts the outcome of each blow by amount, kind of hit and condition, and turns the counts into
 * text. DamageTrial calls SetValue once for a blow, and GetText and GetTable read what has
 * gathered by then. Shares are taken of Count, which includes misses, so the shares of the amounts
 * need not add up to 100.
 */
using System.Text;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Systems;

namespace Vorn.Battle.Damage;

/// <summary>How the results of many blows are spread.</summary>
sealed class ResultController
{
    const int mostLines = 12,
        longestBar = 24;

    /// <summary>
    /// Sorted, because Least, Most and the ranges in GetText rely on rising keys.
    /// </summary>
    readonly SortedDictionary<int, int> damages = [];
    readonly Dictionary<HitType, int> hits = [];
    readonly Dictionary<int, int> conditions = [];

    public int Count { get; private set; }
    public RuleTrail Rules { get; } = new();

    public void SetValue(TrialResult result)
    {
        Count++;
        Add(hits, result.Hit);
        // A miss has no amount and would pull the average down; other kinds go in even with 0.
        if (result.Hit != HitType.Miss)
            Add(damages, result.Value);
        foreach (var condition in result.Conditions)
            Add(conditions, condition.Id);
    }

    static void Add<T>(IDictionary<T, int> counts, T key) => counts[key] = (counts.TryGetValue(key, out int count) ? count : 0) + 1;

    public int GetHits(HitType type) => hits.GetValueOrDefault(type);

    public int GetConditions(int id) => conditions.GetValueOrDefault(id);

    public int Least => damages.Keys.FirstOrDefault();
    public int Most => damages.Keys.LastOrDefault();
    /// <summary>
    /// Each amount weighs as often as it came: 10 three times and 20 once give 50 / 4 = 12.5.
    /// </summary>
    public double Average => damages.Count == 0 ? 0 : damages.Sum(d => (double)d.Key * d.Value) / damages.Values.Sum();

    /// <summary>To be read: neighbouring amounts together, if there are many.</summary>
    public string GetText()
    {
        var text = new StringBuilder();
        if (Most != 0)
            text.Append($"{Average:0.#} on average, {Least} to {Most}\n");
        // Keeps to twelve ranges at most. From 100 to 160 the width is 72 / 12 = 6 and 160 falls
        // into range 10; a spread of 11 or less gives width 1, a line for each amount.
        int width = Math.Max(1, (Most - Least + mostLines) / mostLines);
        foreach (var range in damages.GroupBy(d => (d.Key - Least) / width))
            Line(text, range.Count() == 1 ? $"{range.First().Key}" : $"{range.First().Key} - {range.Last().Key}", range.Sum(d => d.Value));
        text.Append('\n');
        foreach (var type in Enum.GetValues<HitType>())
            if (GetHits(type) is > 0 and var count)
                Line(text, $"{type}", count);
        foreach (var (id, count) in conditions)
            Line(text, RowNames.Of<Condition>(id), count);
        return text.ToString();
    }

    /// <summary>
    /// Rounded up, so that even 1 blow in 1000 shows one stroke; 250 in 1000 show 6 of 24.
    /// </summary>
    void Line(StringBuilder text, string what, int count) =>
        text.Append(
            $"{100.0 * count / Count, 5:0.0} %  {new string('|', (int)Math.Ceiling((double)longestBar * count / Count))}  {what}\n"
        );

    /// <summary>For a spreadsheet: every amount, every kind of hit, every condition.</summary>
    public string GetTable()
    {
        var text = new StringBuilder();
        Block(text, "ダメージ量", damages.Select(d => ($"{d.Key}", d.Value)));
        // Kinds that never came are listed with 0, so the block has the same rows each time.
        Block(text, "命中判定", Enum.GetValues<HitType>().Select(t => ($"{t}", GetHits(t))));
        Block(text, "状態異常付与", conditions.Select(c => (RowNames.Of<Condition>(c.Key), c.Value)));
        return text.ToString();
    }

    static void Block(StringBuilder text, string title, IEnumerable<(string, int)> rows)
    {
        text.Append($"{title}\t回数\n");
        foreach (var (what, count) in rows)
            text.Append($"{what}\t{count}\n");
        text.Append('\n');
    }
}
