using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Takes something from the first target and tells what. An earlier function of the act decides whether the hand reaches it.</summary>
public abstract class StealFunction : BattleBasicFunction
{
    protected enum StealResultType
    {
        Non,
        Success,
        Counter,
        Failure,
        MaxStealCount,
        NotHave,
    }

    const float messageTime = 1.5f;

    protected Content? stealItemContent;
    protected StealResultType stealResultType;
    float messageViewTime;

    protected static bool IsFull(int contentId) => Battle.FixedStatusInfo.IsMaxHaveItem(contentId);

    protected void AddItem(Content? content)
    {
        if (content is null)
            return;
        Battle.BattleStealItemPlug.StealItem(content.Id, 1);
        Battle.FixedStatusInfo.AddItemData(content.Id, 1);
    }

    protected virtual string GetMessageIdStealResult()
    {
        if (stealResultType == StealResultType.Success && stealItemContent is { } content)
            BattleMessage.SetValue(ContentReplaceText.ReplaceItemName, ContentUtitlity.Text(content.MesIdName));
        return stealResultType switch
        {
            StealResultType.Success => BattleMessage.Of("BATTLE_STEAL_SUCCESSFUL"),
            StealResultType.Counter => BattleMessage.Of("BATTLE_STEAL_FAILURE_2"),
            StealResultType.Failure => BattleMessage.Of("BATTLE_STEAL_FAILURE_1"),
            StealResultType.MaxStealCount or StealResultType.NotHave => BattleMessage.Of("BATTLE_STEAL_DO_NOT_HAVE"),
            _ => "",
        };
    }

    protected void ShowMessage()
    {
        string id = GetMessageIdStealResult();
        messageViewTime = id == "" ? messageTime : 0;
        if (id != "")
            BattleMessage.Show(id);
    }

    public override bool IsFunctionEnd()
    {
        messageViewTime += Clock.Delta;
        if (messageViewTime < messageTime)
            return false;
        BattleMessage.Hide();
        return true;
    }
}

/// <summary>Each monster of a battle can be robbed once.</summary>
public sealed class BattleFunction52Qelt : StealFunction
{
    const int once = 1,
        monsters = 100,
        common = 1,
        rare = 2,
        rareDraws = 9,
        draws = 256;

    bool isFirst = true;

    (BattleEnemyData Unit, Monster Monster)? Victim =>
        FirstTarget is BattleEnemyData { MonsterMaster: { } monster } enemy ? (enemy, monster) : null;

    static bool IsRobbed((BattleEnemyData Unit, Monster Monster) victim) =>
        Battle.BattleStealItemPlug.StealCountMaxByMonster(Key(victim), once);

    static int Key((BattleEnemyData Unit, Monster Monster) victim) => victim.Unit.UniqueId + monsters * victim.Monster.Id;

    /// <summary>Who has nothing left is not missed.</summary>
    public override void HitCalc()
    {
        if (Victim is { } victim && ICalcResultDic.TryGetValue(victim.Unit, out var result) && IsRobbed(victim))
            result.SetStatus(result.GetValue(false), HitType.Hit);
    }

    public override void UpdateParameter()
    {
        StealItem();
        if (stealResultType == StealResultType.Success && !IsFull(stealItemContent!.Id))
            AddItem(stealItemContent);
    }

    void StealItem()
    {
        stealResultType = StealResultType.Failure;
        if (Victim is not { } victim)
            return;
        var (first, second) = (victim.Monster.StealContentId1, victim.Monster.StealContentId2);
        bool hasNothing = (first, second) == (0, 0);
        if (!IsMiss(victim.Unit))
        {
            if (hasNothing || IsRobbed(victim))
            {
                stealResultType = StealResultType.MaxStealCount;
                return;
            }
            int slot = CommonUtility.GetRand(draws) <= rareDraws && second != 0 ? rare : common,
                id = slot == rare ? second : first;
            if (id != 0)
            {
                Battle.BattleStealItemPlug.CountUpStealMonster(Key(victim), once);
                stealItemContent = MasterManager.GetData<Content>(id);
                if (stealItemContent != null)
                {
                    stealResultType = StealResultType.Success;
                    return;
                }
            }
        }
        if (hasNothing)
            stealResultType = StealResultType.MaxStealCount;
    }

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery) { }

    public override bool IsFunctionEnd()
    {
        if (isFirst)
            ShowMessage();
        isFirst = false;
        return base.IsFunctionEnd();
    }
}

/// <summary>Who is caught takes a blow. Another title of the series.</summary>
public class BattleFunction52 : StealFunction
{
    const int titleWithLimit = 3,
        once = 1;

    protected readonly CalcResult attackCalcResult = new();

    public override void HitCalc()
    {
        base.HitCalc();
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
        stealResultType = attackCalcResult.GetHitType() == HitType.Hit ? StealResultType.Counter : StealResultType.Failure;
        if (FirstTarget is not BattleEnemyData { MonsterMaster: { } monster } enemy || IsMiss(enemy))
            return;
        if (
            SystemConfig.Instance.GetSerialType() == titleWithLimit
            && Battle.BattleStealItemPlug.StealCountMaxByMonster(enemy.UniqueId, once)
        )
            stealResultType = StealResultType.MaxStealCount;
        else
            TakeFrom(enemy, monster);
    }

    protected void TakeFrom(BattleEnemyData enemy, Monster monster)
    {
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
        if (stealResultType == StealResultType.Success || target is BattleEnemyData || Actor is not BattleEnemyData)
            return;
        if (UserDataManager.Instance.OwendGil == 0)
        {
            stealResultType = StealResultType.NotHave;
            return;
        }
        playerGil = Math.Min(UserDataManager.Instance.OwendGil, mostGil);
        new OwnedItemClient().RemoveGil(playerGil);
        (stealItemContent, stealResultType) = (MasterManager.GetData<Content>(Rows.Content.marks), StealResultType.Success);
    }

    protected override void Keep()
    {
        if (playerGil <= 0)
            base.Keep();
        else if (Actor is BattleEnemyData thief)
            thief.stealGil = playerGil;
    }

    protected override string GetMessageIdStealResult()
    {
        if (stealResultType == StealResultType.MaxStealCount)
            return "";
        if (stealResultType != StealResultType.Success || playerGil == 0)
            return base.GetMessageIdStealResult();
        BattleMessage.SetValue("NUM", playerGil.ToString());
        return BattleMessage.Of("BATTLE_STEAL_GILL");
    }
}
