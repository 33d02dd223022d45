using Vorn.Interpreter;
using Vorn.Systems;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class MapUtility
{
    /// <summary>Whether the story is between two flags; 0 is no bound.</summary>
    public static bool EnableRangeFlag(int startFlag, int endFlag, DataStorage.Category category = DataStorage.Category.kScenarioFlag1) =>
        (startFlag < 1 || StoryFlag.IsSet(startFlag, category)) && (endFlag < 1 || !StoryFlag.IsSet(endFlag, category));

    /// <summary>Whether one can talk to such a thing over a counter.</summary>
    public static bool CanRelayInteraction(ObjectType objectType) => CanRelayInteractiveObjectTypeList.Contains(objectType);
}
