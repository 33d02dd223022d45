/*
 * Draws one victim at random and plays a cursor roulette that ends on it. Ready gathers the
 * candidates, draws the index and sets the target; StartPlayEffectParent only shows the cursor,
 * and UpdateAttackEffect calls Turn until the cursor rests on the drawn index. Only then does the
 * base class start its effect, and from the next update on it runs its own attack update.
 */
using Engine;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Hits anybody at all. A cursor runs over everybody, slows down and stops at the one who was drawn before it began.</summary>
public sealed partial class RouletteOfDeathFunction : DoEffectActFunction
{
    const float CursorMoveSecondInterval = 0.05f,
        ConfirmedCursorMoveSecondInterval = 0.5f,
        ToConfirmedSecond = 1;

    BattleUnitData[] candidates = [];
    int rouletteHitIndex,
        index;
    float elapsedTimeSecond,
        totalElapsedTimeSecond;
    bool isRouletteEnd;

    partial Cursor? selectCursor { get; set; }

    protected override void Ready()
    {
        candidates =
        [
            .. Battle.GetPlayerUnits().Where(m => !BattleUtility.IsExclusionTarget(m)),
            .. Battle.GetEnemyUnits().Where(e => !BattleUtility.IsNotTargeting(e)),
        ];
        if (candidates.Length == 0)
        {
            Execution.SkipBattleAct();
            return;
        }
        rouletteHitIndex = Systems.CommonUtility.GetRand(candidates.Length);
        // The target is replaced before base.Ready, so the base class already prepares for the
        // drawn unit; the cursor only reveals it later.
        BattleActData.ChangeTargetUnits(candidates[rouletteHitIndex]);
        base.Ready();
    }

    protected override void StartPlayEffectParent()
    {
        selectCursor ??= Cursor.Genelate(BattleUIManager.MenuParent);
        // IndexOf gives -1 for an actor who is not a candidate; the cursor then starts at 0.
        index = Math.Max(0, Array.IndexOf(candidates, Actor));
        (totalElapsedTimeSecond, elapsedTimeSecond, isRouletteEnd) = (0, 0, false);
        selectCursor?.Node.Active = true;
        Point();
    }

    void Point()
    {
        if (candidates[index] is BattlePlayerData member)
            BattleCursorUtility.SetTargetPlayer(selectCursor, member);
        else
            BattleCursorUtility.SetTargetEnemy(selectCursor, candidates[index] as BattleEnemyData);
    }

    protected override void UpdateAttackEffect()
    {
        if (!isRouletteEnd)
        {
            Turn();
            return;
        }
        Clear();
        base.UpdateAttackEffect();
    }

    void Turn()
    {
        bool isSlow = (totalElapsedTimeSecond += Clock.Delta) >= ToConfirmedSecond;
        if (elapsedTimeSecond < (isSlow ? ConfirmedCursorMoveSecondInterval : CursorMoveSecondInterval))
        {
            elapsedTimeSecond += Clock.Delta;
            return;
        }
        // Stopping needs the slow phase and a full wait on the drawn unit. With 4 candidates, the
        // draw at 2 and the cursor at 3 when it slows, it still steps 0, 1, 2 and rests there
        // before it ends.
        if (isSlow && index == rouletteHitIndex)
        {
            isRouletteEnd = true;
            base.StartPlayEffectParent();
            return;
        }
        index = (index + 1) % candidates.Length;
        elapsedTimeSecond = 0;
        Point();
    }

    public override void Clear()
    {
        selectCursor?.Node.Destroy();
        selectCursor = null;
    }
}
