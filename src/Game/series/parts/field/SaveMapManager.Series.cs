/*
 * Keeps the companion's condition types free of duplicates when adding, so removing one occurrence
 * is enough.
 */
namespace Vorn.Map;

partial class SaveMapManager
{
    public void AddCompanionEntityConditionType(int type)
    {
        // Without a companion or a list, nothing is added.
        if (CompanionEntity?.ConditionTypeList is { } list && !list.Contains(type))
            list.Add(type);
    }

    public void RemoveCompanionEntityConditionType(int type) => CompanionEntity?.ConditionTypeList.Remove(type);
}
