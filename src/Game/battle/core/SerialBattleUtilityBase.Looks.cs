using Vorn.Data;
using Vorn.Defaine;
namespace Vorn.Battle;

partial class SerialBattleUtilityBase
{
    /// <summary>Whoever has no figure of his own looks like this one.</summary>
    protected const string AnybodysFigure = "bc_brul_p001";

    /// <summary>The name from which the figure of a changed character is made.</summary>
    public virtual string GetFormChangeGroupNameBase(int characterStatusId, int jobId, ConditionType conditionType) =>
        CharacterAssetNameProvider.GetAssetName(characterStatusId, jobId) is { Length: > 0 } own ? own : AnybodysFigure;
}
