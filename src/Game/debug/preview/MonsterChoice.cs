using Vorn.Data.Master;

namespace Vorn.Debugs;

/// <summary>One of all monsters, by its name. It stays the same one when the tables are read anew.</summary>
sealed class MonsterChoice
{
    Monster[] all = [];
    string[] names = [];
    int index;

    public Monster Monster => all[index];

    public MonsterChoice() => Read();

    public void Read()
    {
        var rows = MasterManager.GetList<Monster>();
        string chosen = names.ElementAtOrDefault(index) ?? RowNames.Monster(rows.First());
        all = [.. rows.OrderBy(RowNames.Monster, StringComparer.Ordinal)];
        names = [.. all.Select(RowNames.Monster)];
        index = Math.Max(0, Array.IndexOf(names, chosen));
    }

    /// <param name="changed">Another one was chosen.</param>
    public CommonDropdown Line(Action changed) =>
        new(
            "Monster",
            () => names,
            () => index,
            v =>
            {
                index = v;
                changed();
            }
        );
}
