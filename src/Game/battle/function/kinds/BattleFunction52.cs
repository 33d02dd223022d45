/*
 * Steals an item from the first target and keeps the function open while the message is seen.
 * StealFunction holds the outcome, the adding of items and the timing; BattleFunction52Qelt
 * decides the outcome. Its HitCalc only corrects a result that is already there, UpdateParameter
 * draws the item and adds it, and the first call of IsFunctionEnd shows the message that belongs
 * to stealResultType.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Content;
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
        // The item's name must be in place before ShowMessage brings up the text.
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
        // Without a message the time counts as used up, so IsFunctionEnd closes at its next check
        // instead of waiting 1.5 for nothing.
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

    /// <summary>
    /// True as well for an enemy without a monster row and for one whose two slots are both 0.
    /// </summary>
    public static bool HasNothingLeft(BattleEnemyData enemy) =>
        enemy.MonsterMaster is not { } monster
        || (monster.StealContentId1, monster.StealContentId2) == (0, 0)
        || IsRobbed((enemy, monster));

    static bool IsRobbed((BattleEnemyData Unit, Monster Monster) victim) =>
        Battle.BattleStealItemPlug.StealCountMaxByMonster(Key(victim), once);

    /// <summary>
    /// Place and kind in one number: place 3 with monster 25 gives 2503. Keys stay distinct while
    /// places are below 100, and another kind of monster in the same place has a count of its own.
    /// </summary>
    static int Key((BattleEnemyData Unit, Monster Monster) victim) => victim.Unit.UniqueId + monsters * victim.Monster.Id;

    /// <summary>Who has nothing left is not missed.</summary>
    public override void HitCalc()
    {
        // Turns a possible miss into a hit, so that StealItem gets to the branch for nothing left
        // and not to a failed attempt.
        if (Victim is { } victim && ICalcResultDic.TryGetValue(victim.Unit, out var result) && IsRobbed(victim))
            result.SetStatus(result.GetValue(false), HitType.Hit);
    }

    public override void UpdateParameter()
    {
        StealItem();
        // With a full stock the theft still counts and is announced, but nothing is added.
        if (stealResultType == StealResultType.Success && !IsFull(stealItemContent!.Id))
            AddItem(stealItemContent);
    }

    void StealItem()
    {
        // Stands unless a later step replaces it, so an early return without a victim reports a
        // failure.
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
            // The rare slot needs a draw of 9 or less and a second item. If only the second item
            // exists, other draws give id 0: a failure that isn't counted, so the monster can be
            // tried again.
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
        // After a miss, a monster that never had anything is still reported as such.
        if (hasNothing)
            stealResultType = StealResultType.MaxStealCount;
    }

    public override void CreateViewEntity(BattleUnitData unit, bool isRecovery) { }

    public override bool IsFunctionEnd()
    {
        // ShowMessage sets the time back, so calling it on each poll would keep the wait from
        // running out.
        if (isFirst)
            ShowMessage();
        isFirst = false;
        return base.IsFunctionEnd();
    }
}
