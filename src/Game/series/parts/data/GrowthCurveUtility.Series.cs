using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Systems;

partial class GrowthCurveUtility
{
    /// <summary>The gains of curves that train the eye and the craft in place of the body.</summary>
    public static void SetDefaultParameterByInsertType3(GrowthCurve row, OwnedCharacterData character)
    {
        character.Parameter.AddtionalAccuracyRate += row.AccuracyRate;
        character.Parameter.AddtionalAbilityEvasionRate += row.MagicEvasionRate;
    }
}
