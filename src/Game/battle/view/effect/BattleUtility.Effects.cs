using Engine;
using Vorn.Battle.Effect;

namespace Vorn.Battle;

// What an effect's template tells.
partial class BattleUtility
{
    public static UsageType GetUseType(Node part) => EffectUtility.GetUseType(part);

    /// <summary>Something of it belongs to the whole screen.</summary>
    public static bool IsWorldEffect(Template? effect)
    {
        if (effect is null)
        {
            Log.Error("EffectPrefabがnullです");
            return false;
        }
        foreach (var part in effect.Root.Children)
            if (GetUseType(part) == UsageType.World)
                return true;
        return false;
    }
}
