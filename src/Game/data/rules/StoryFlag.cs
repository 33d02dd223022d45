using Vorn.Interpreter;

namespace Vorn.Systems;

/// <summary>Flags of the story as tables number them: through the categories, 256 in each, from the scenario flags or from the treasure flags on.</summary>
public static class StoryFlag
{
    public static bool IsSet(int number, DataStorage.Category first = DataStorage.Category.kScenarioFlag1) => Get(number, first) != 0;

    public static int Get(int number, DataStorage.Category first = DataStorage.Category.kScenarioFlag1) =>
        DataStorage.Instance.Get(Category(number, first), number % DataStorage.kFlagSegment);

    public static void Set(int number, bool value, DataStorage.Category first = DataStorage.Category.kScenarioFlag1) =>
        DataStorage.Instance.Set(Category(number, first), number % DataStorage.kFlagSegment, value ? 1 : 0);

    static DataStorage.Category Category(int number, DataStorage.Category first)
    {
        var category = first + number / DataStorage.kFlagSegment;
        if (number >= 0 && Enum.IsDefined(category))
            return category;
        string kind = first == DataStorage.Category.kTreasureFlag1 ? "Treasure" : "Scenario";
        throw new IndexOutOfRangeException($"Index Out Of Range. DataStorage [{kind}] : {number}");
    }
}
