/*
 * Steals from the first target, and makes the actor pay if he is caught. HitCalc lets the base
 * reckon, books the blow through TakeBlow, has StealItem settle stealResultType, and calls Keep
 * only on success. ViewEntity and UpdateParameter later read the blow from attackCalcResult. The
 * derived class takes no blow and sends stolen gil down the same path of StealItem, Keep and
 * message.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Who is caught takes a blow. Another title of the series.</summary>
public class BattleFunction52 : StealFunction
{
    const int once = 1;

    /// <summary>The third title lets one steal but once from a monster.</summary>
    protected virtual bool IsLimited => false;

    protected readonly CalcResult attackCalcResult = new();

    public override void HitCalc()
    {
        base.HitCalc();
        // A miss that still carries a value means the actor was caught, and the value is the
        // damage he takes. A miss with 0 is a plain failure.
        if (
            FirstTarget is { } target
            && Actor is { } actor
            && ICalcResultDic.TryGetValue(target, out var result)
            && result.GetHitType() == HitType.Miss
            && result.GetValue(false) > 0
        )
            TakeBlow(actor, result.GetValue(false));
        StealItem();
        if (stealResultType == StealResultType.Success)
            Keep();
    }

    protected virtual void TakeBlow(BattleUnitData actor, int value)
    {
        attackCalcResult.SetStatus(value, HitType.Hit);
        ICalcResultDic[actor] = attackCalcResult;
    }

    protected virtual void Keep() => AddItem(stealItemContent);

    protected virtual void StealItem()
    {
        // This is the outcome that stands if no later step replaces it. It reads attackCalcResult,
        // so TakeBlow has to come before StealItem.
        stealResultType = attackCalcResult.GetHitType() == HitType.Hit ? StealResultType.Counter : StealResultType.Failure;
        if (FirstTarget is not BattleEnemyData { MonsterMaster: { } monster } enemy || IsMiss(enemy))
            return;
        if (IsLimited && Battle.BattleStealItemPlug.StealCountMaxByMonster(enemy.UniqueId, once))
            stealResultType = StealResultType.MaxStealCount;
        else
            TakeFrom(enemy, monster);
    }

    protected void TakeFrom(BattleEnemyData enemy, Monster monster)
    {
        // A result that is no IStealCalcInfo, or none at all, counts as slot 0. If the slot leads
        // to no content, or IsFull holds for it, stealResultType stays as the caller set it.
        int slot = (ICalcResultDic.GetValueOrDefault(enemy) as IStealCalcInfo)?.GetStealContentId() ?? 0;
        if (
            MasterManager.GetData<Content>(Battle.BattleStealItemPlug.StealContentId(monster, slot)) is not { } content
            || IsFull(content.Id)
        )
            return;
        (stealItemContent, stealResultType) = (content, StealResultType.Success);
    }

    public override void ViewEntity()
    {
        ShowMessage();
        if (attackCalcResult.GetHitType() == HitType.Hit && Actor is { } actor)
            CreateViewEntity(actor, false);
    }

    public override void UpdateParameter()
    {
        // The blow is taken from HP only here; HitCalc merely records it.
        if (attackCalcResult.GetHitType() == HitType.Hit && Actor?.BattleUnitDataInfo.Parameter is { } thief)
            thief.CurrentHP -= attackCalcResult.GetValue(false);
    }
}

/// <summary>Monsters take money from the party, too. Another title of the series.</summary>
public sealed class BattleFunction52Tiro : BattleFunction52
{
    const int mostGil = 8724;

    int playerGil;

    protected override void TakeBlow(BattleUnitData actor, int value) { }

    protected override void StealItem()
    {
        stealResultType = StealResultType.Failure;
        if (FirstTarget is not { } target || IsMiss(target))
            return;
        if (target is BattleEnemyData { MonsterMaster: { } monster } enemy)
            TakeFrom(enemy, monster);
        // Past this point there is only a monster whose target is not a monster, and that is the
        // one case in which money is taken.
        if (stealResultType == StealResultType.Success || target is BattleEnemyData || Actor is not BattleEnemyData)
            return;
        if (UserDataManager.Instance.OwendGil == 0)
        {
            stealResultType = StealResultType.NotHave;
            return;
        }
        // With 5000 gil the party loses all 5000, with 20000 it loses 8724. The gil is gone as
        // soon as this runs, during HitCalc, and not in UpdateParameter.
        playerGil = Math.Min(UserDataManager.Instance.OwendGil, mostGil);
        new OwnedItemClient().RemoveGil(playerGil);
        (stealItemContent, stealResultType) = (MasterManager.GetData<Content>(Rows.Content.marks), StealResultType.Success);
    }

    protected override void Keep()
    {
        // A positive playerGil marks a theft of money, so the amount is noted on the thief and no
        // item is added.
        if (playerGil <= 0)
            base.Keep();
        else if (Actor is BattleEnemyData thief)
            thief.stealGil = playerGil;
    }

    protected override string GetMessageIdStealResult()
    {
        if (stealResultType == StealResultType.MaxStealCount)
            return "";
        // An item theft leaves playerGil at 0 and so gets the usual message; the amount is put in
        // only for money.
        if (stealResultType != StealResultType.Success || playerGil == 0)
            return base.GetMessageIdStealResult();
        BattleMessage.SetValue("NUM", playerGil.ToString());
        return BattleMessage.Of("BATTLE_STEAL_GILL");
    }
}
