using System.Text.RegularExpressions;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
namespace Serial.Qelt.Management;

/// <summary>Where this title bends the rules of battles.</summary>
public sealed partial class SerialBattleUtility : SerialBattleUtilityBase, IQeltProvider
{
    /// <summary>So many good deeds make up for an escape.</summary>
    const int harrowsteelRemediesValueDenominator = 5;

    public override int GetHarrowsteelRemediesValue() => UserDataManager.Instance.HarrowsteelReliefCount / harrowsteelRemediesValueDenominator;
    public override int GetStandardHarrowsteelAttackValue() => MasterManager.GetData<Weapon>(ParameterProvider.WeaponHarrowsteelId)?.Attack ?? 0;

    /// <summary>Only age and death leave a character the clothes of his trade.</summary>
    public override string GetFormChangeGroupNameBase(int characterStatusId, int jobId, ConditionType conditionType)
    {
        string name = base.GetFormChangeGroupNameBase(characterStatusId, jobId, conditionType);
        return conditionType is ConditionType.Aging or ConditionType.Zombie ? name : Trade().Replace(name, "");
    }
    [GeneratedRegex("_j[0-9]+")] private static partial Regex Trade();
}
