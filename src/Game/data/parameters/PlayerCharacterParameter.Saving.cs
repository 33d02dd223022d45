using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Data;

// To and from the text of a saved game. Base values, equipment and job bonuses are not in it: they are worked out again.
partial class PlayerCharacterParameter
{
    public PlayerCharacterParameterSaveData ToSaveData()
    {
        var saved = saveData.Clone();
        saved.currentConditionList = JsonText.List(CurrentConditionList.Select(c => c.Id));
        saved.currentMpCountList = JsonText.Map(CurrentMpCountList);
        saved.addtionalMaxMpCountList = JsonText.Map(AddtionalMaxMpCountList);
        (saved.currentHP, saved.currentMP) = (CurrentHP, CurrentMP);
        return saved;
    }

    /// <summary>HP and MP wait for <see cref="RestoreCurrentHpAndMp"/>, when job and equipment have settled their limits.</summary>
    public void FromJson(string text)
    {
        saveData = Json.Read<PlayerCharacterParameterSaveData>(text) ?? new();
        if (SavedText.List<int>(saveData.currentConditionList) is { } conditions)
        {
            CurrentConditionList.Clear();
            CurrentConditionList.AddRange(conditions.Select(MasterManager.GetData<Condition>).OfType<Condition>());
        }
        if (SavedText.Map<int, int>(saveData.currentMpCountList) is { } current)
            CurrentMpCountList.Set(current);
        if (SavedText.Map<int, int>(saveData.addtionalMaxMpCountList) is { } gained)
            AddtionalMaxMpCountList.Set(gained);
    }

    public void RestoreCurrentHpAndMp() => (CurrentHP, CurrentMP) = (saveData.currentHP, saveData.currentMP);
}
