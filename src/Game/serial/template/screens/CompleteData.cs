using Vorn.Interpreter;

namespace Serial.Template.InGameComplete;

/// <summary>What of the story the saved game after the ending forgets.</summary>
public class CompleteData
{
    public virtual void ModifyCompleteData(DataStorage? dataStorage) { }

    /// <summary>Whoever was away at the ending still wears what only he had.</summary>
    public virtual bool DressesAbsent() => false;

    /// <summary>Where a flag of the story is kept. Numbers beyond the last one are reckoned from the start.</summary>
    public static (DataStorage.Category Category, int Flag) ConvertScenarioFlag(int checkNumber) =>
        (
            checkNumber is >= DataStorage.kFlagSegment and < 4 * DataStorage.kFlagSegment
                ? (DataStorage.Category)(checkNumber / DataStorage.kFlagSegment)
                : DataStorage.Category.kScenarioFlag1,
            checkNumber % DataStorage.kFlagSegment
        );
}
