/*
 * Builds the numbers and hit counts over units, and the names of the sprites they use. In battle
 * both views come from DamageViewUIManager, and the damage number then queues at the unit's
 * figure; the second CreateDamageView copies a template below a given node instead.
 * ViewDamageEntity and HitCountEntity call the name methods while they fill themselves.
 */
using Engine;
using Vorn.Data.Parameters;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

// What is seen over units, and what it is called in each language.
partial class BattleUtility
{
    /// <summary>Over higher ones numbers would leave the window; they have them at their feet.</summary>
    const float highestHead = 70;

    /// <summary>Nothing over units that don't show what they suffer.</summary>
    public static ViewDamageEntity? CreateDamageView(BattleUnitData unit, int damage, bool isRecovery, bool isMiss)
    {
        var info = unit.BattleUnitDataInfo;
        if (unit is BattleEnemyData)
        {
            // A unit without a monster is looked up as group 0. Leaving here or in the loop below
            // also skips the sound.
            if (MonsterFlagGroupUtility.IsMatcthingFlag(unit.GetMonster()?.MonsterFlagGroupId ?? 0, (int)MonsterFragType.NoDamageNumber))
                return null;
            foreach (var condition in info.BattleConditionFunction)
                if (condition is ViewEntityOptionInterface option && !option.GetDamageView())
                    return null;
        }
        // Without a figure or a manager there is neither number nor sound.
        if (info.BattleSpriteEntity is not { } figure || !DamageViewUIManager.IsAvailable)
            return null;
        var view = DamageViewUIManager.Instance!.CreateDamgeView(damage, isRecovery, isMiss, figure.Node);
        float head = figure.characterSR?.bounds.Y ?? 0;
        // With feet at 20, a head of 50 ends at 70 and still lifts the number; one of 51 does not.
        // Then an enemy's number rises by half a digit, and anyone else's stays.
        if (head > 0 && figure.Node.WorldPlace.Y + head <= highestHead)
            view?.Raise(head);
        else if (unit is BattleEnemyData)
            view?.EnemyPositionMove();
        if (view != null)
            figure.SetViewDamage(view); // one after the other can be read
        // Sounds even if no view came back. A recovery of 0 stays silent.
        if (!isRecovery && (isMiss || damage == 0))
            PlaySe(GameConstantIntUtility.GetValue1ByKey(isMiss ? "SE_ATTACK_MISS" : "SE_ATTACK_DISABLING"), 0);
        return view;
    }

    /// <summary>The same below any node, for views without a battle.</summary>
    public static ViewDamageEntity? CreateDamageView(BattleSpriteEntity figure, Node parent, int damage, bool isRecovery, bool isMiss)
    {
        var view = AssetSet.Get<Template>("view_damage", "ViewDamage")?.Copy(parent).Get<ViewDamageEntity>();
        // The number follows the figure's node although it hangs below parent. It does not join
        // the figure's queue, so it waits for no earlier one.
        view?.CreateDamageValue(figure.Node, damage, isRecovery, isMiss);
        if (isMiss || damage == 0)
            PlaySe(
                GameConstantIntUtility.GetValue1ByKey(isMiss ? "SE_ATTACK_MISS" : "SE_ATTACK_DISABLING"),
                GetSePosition(figure.Node.WorldPlace)
            );
        return view;
    }

    public static HitCountEntity? CreateHitCount(BattleSpriteEntity? attacker, BattleSpriteEntity? target, int hitCount) =>
        hitCount < 1 || target is null || !DamageViewUIManager.IsAvailable
            ? null
            : DamageViewUIManager.Instance!.CreateHitCount(hitCount, attacker, target);

    public static string GetMissSpriteName() =>
        BattleConstants.DamageNumberPrefix + "Miss_" + GetViewTextStafix(SystemConfig.Instance.Language);

    public static string GetHitSpriteName() =>
        BattleConstants.DamageNumberPrefix + "HIT_" + GetViewTextStafix(SystemConfig.Instance.Language);

    public static string GetHitsSpriteName() =>
        BattleConstants.DamageNumberPrefix + "HITS_" + GetViewTextStafix(SystemConfig.Instance.Language);

    /// <summary>
    /// The enum's number, not its name: value 2 gives "2", so renumbering Language would break the
    /// sprite names.
    /// </summary>
    public static string GetViewTextStafix(Language language) => $"{(int)language}";
}
