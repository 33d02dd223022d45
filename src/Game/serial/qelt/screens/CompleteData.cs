using Vorn.Interpreter;

namespace Serial.Qelt.InGameComplete;

public sealed class CompleteData : Template.InGameComplete.CompleteData, IQeltProvider
{
    const int ClearResetScenarioFlag = 200;

    public override void ModifyCompleteData(DataStorage? dataStorage)
    {
        var (category, flag) = ConvertScenarioFlag(ClearResetScenarioFlag);
        dataStorage?.Set(category, flag, 0);
    }

    /// <summary>One of the five always stays with the lamp, and walks again later.</summary>
    public override bool DressesAbsent() => true;
}
