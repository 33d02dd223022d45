using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
namespace Serial.Qelt.Management;

/// <summary>Where this title bends the rules of battles.</summary>
public sealed partial class SerialBattleUtility : SerialBattleUtilityBase, IQeltProvider
{
    /// <summary>So many good deeds make up for an escape.</summary>
    const int harrowsteelRemediesValueDenominator = 5;

    public override int GetHarrowsteelRemediesValue() => UserDataManager.Instance.HarrowsteelReliefCount / harrowsteelRemediesValueDenominator;
    public override int GetStandardHarrowsteelAttackValue() => MasterManager.GetData<Weapon>(ParameterProvider.WeaponHarrowsteelId)?.Attack ?? 0;
}
