/*
 * Tells which part of the game owns a numbered flag or variable, by looking it up in a fixed list
 * of ranges, each bound to one store.
 */
namespace ContentBuilder.Scripts;

/// <summary>Flags and variables that the game itself writes.</summary>
static class Reserved
{
    static readonly (string Store, int First, int Last, string Owner)[] all =
    [
        ("ScenarioFlag1", 47, 47, "the countdown's music"),
        ("ScenarioFlag1", 125, 125, "the chart that is taken away"),
        ("ScenarioFlag1", 166, 166, "the bestiary"),
        ("ScenarioFlag1", 200, 200, "a cleared game"),
        ("ScenarioFlag1", 220, 227, "special encounters"),
        ("TreasureFlag2", 5, 16, "special chests"),
        ("ScenarioVariable", 0, 6, "battles, lessons and the arena"),
        ("ScenarioVariable", 11, 15, "the remembered formation"),
        ("AreaLocalVariable", 0, 2, "gimmicks"),
        ("MapLocalVariable", 0, 0, "answers of the game"),
    ];

    /// <summary>
    /// Both ends of a range count: TreasureFlag2 16 belongs to the special chests, 17 to nobody.
    /// Without a match the default tuple comes back, whose Owner is null.
    /// </summary>
    public static string? Owner(string store, int index) =>
        all.FirstOrDefault(r => r.Store == store && index >= r.First && index <= r.Last).Owner;
}
