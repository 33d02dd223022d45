using Serial;
using Vorn.Management;

namespace Vorn.Battle;

// Each unit gets an animator of its own, of the running title's kind.
partial class BattleProviderManager
{
    public static BattleAnimatorBase GetPlayerAnim() => New<BattlePlayerAnimatorBase>();

    public static BattleAnimatorBase GetEnemyAnim() => New<BattleEnemyAnimatorBase>();

    static T New<T>()
        where T : BattleAnimatorBase
    {
        T[] known = [.. PlugIns.Animators.Select(make => make()).OfType<T>()];
        return Array.FindLast(known, a => a.GetSerialType() == SystemConfig.Instance.GetSerialType()) ?? known[^1];
    }
}
