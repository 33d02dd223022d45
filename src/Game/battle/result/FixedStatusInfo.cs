/*
 * Holds the party's items during a battle and writes items, equipment, places, money and
 * conditions back to the user's data afterwards. During the fight UseItem only counts uses and
 * AddItemData extends the list; the Save methods then carry the outcome over, each for its own
 * part. Party is read anew from the battle's units at each use, so the Save methods need those
 * units to be still there.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Keeps the party's things as they are in a battle, and writes what came of it into the game.</summary>
public sealed partial class FixedStatusInfo
{
    /// <summary>
    /// Uses per item, settled only in SaveItem; UseItem does not lower the item's own Count.
    /// </summary>
    readonly Dictionary<OwnedItemData, int> usedItems = [];

    public List<OwnedItemData> haveItems { get; private set; } = [];

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    /// <summary>
    /// Units without an owned character are left out.
    /// </summary>
    static IEnumerable<OwnedCharacterData> Party => Battle.GetPlayerUnits().Select(p => p.ownedCharacterData).OfType<OwnedCharacterData>();

    /// <summary>The menus show this very list.</summary>
    public void SetItemData(List<OwnedItemData> items) => haveItems = items;

    public OwnedItemData? GetItemData(int id) => haveItems.Find(i => i.Id == id);

    public void UseItem(OwnedItemData item) => usedItems[item] = usedItems.GetValueOrDefault(item) + 1;

    public bool IsMaxHaveItem(int contentId) =>
        (haveItems.Find(i => i.ContentId == contentId)?.Count ?? 0) >= SystemConfig.Instance.GetItemMaxCount();

    public void AddItemData(int contentId, int count)
    {
        // A held item is raised in place. Otherwise a new one is made, and nothing is added when
        // the content is unknown or no item could be created.
        if (haveItems.Find(i => i.ContentId == contentId) is { } item)
            item.Count += count;
        else if (
            MasterManager.GetData<Content>(contentId) is { } content
            && new OwnedItemClient().CreateOwnedItem(content, count) is { } created
        )
            haveItems.Add(created);
    }

    public void SetCharacterParameter()
    {
        foreach (var member in Party)
            member.SetParameter(member.Parameter);
    }

    /// <summary>Who was pulled out of the back row against his will. After the battle he stands there again.</summary>
    public HashSet<Corps> PulledForward { get; } = [];

    /// <summary>Rows that were changed in the battle stay.</summary>
    public void SaveCorpList()
    {
        var places = Battle.InstantiateManager?.battlePlayerInstanceData.corpsList ?? [];
        // Places are matched by index, so the order of corpsList has to be that of the stored
        // rows.
        for (int i = 0; i < places.Count; i++)
            CorpsClient.Instance.SwitchByIndex(i, PulledForward.Contains(places[i]) ? CorpsId.Back : places[i].Id);
    }

    public void Save()
    {
        foreach (var member in Party)
            new OwnedCharacterClient().SetOwnedCharacter(member);
        SaveCharacterEquipment();
        new OwnedItemClient().FiexedEquipCount();
    }

    public void SaveCharacterEquipment()
    {
        // With this flag the stored equipment stays as it was before the battle.
        if (Battle.IsMatchBattleFlagTypes(BattleFlagType.NoExp))
            return;
        foreach (var member in Party)
        {
            // A member whom the user does not own has no place to write to and is passed over.
            if (UserDataManager.Instance.OwnedCharacterList.Find(c => c.Id == member.Id) is not { } owner)
                continue;
            // Cleared first, so that a slot emptied in the battle does not keep its old item. Each
            // item is then put in as a new object rather than shared with the battle's member.
            owner.EquipmentData.Clear();
            foreach (var (slot, item) in member.EquipmentData)
                owner.EquipmentData[slot] = new(item);
            owner.EquipmentAbilitys.Clear();
            owner.EquipmentAbilitys.AddRange(member.EquipmentAbilitys);
        }
    }

    /// <summary>What was used has made room for what was stolen, and may have been stolen itself.</summary>
    public void SaveItem()
    {
        var inventory = new OwnedItemClient();
        // Works on a copy, so the counts in the steal plug stay untouched. Stolen and used are set
        // off by content: 2 stolen and 3 used gives -1 and removes one, while 1 and 1 gives 0 and
        // changes nothing.
        var changes = new Dictionary<int, int>(Battle.BattleStealItemPlug.stealItems);
        // With NoSaveItem used items are not taken away, yet stolen ones and drops are still
        // added.
        if (!Battle.IsMatchBattleFlagTypes(BattleFlagType.NoSaveItem))
            foreach (var (item, count) in usedItems)
                changes[item.ContentId] = changes.GetValueOrDefault(item.ContentId) - count;
        foreach (var (content, change) in changes)
            if (change > 0)
                inventory.AddOwnedItem(content, change);
            else if (change < 0)
                inventory.RemoveOwnedItem(content, -change);
        // Drops are added on their own after the removals, not set off against what was used.
        foreach (var drop in Battle.BattleItemDropPlug.dropItemList)
            inventory.AddOwnedItem(drop.ContentId, drop.DropValue);
    }

    public void SaveGil(int getGil) => new OwnedItemClient().AddGil(getGil);

    /// <summary>Most conditions end with the battle, for those who waited elsewhere, too.</summary>
    public void SaveRecoveryCondition()
    {
        // Goes through the owned characters and not the battle's party, so the changes reach the
        // game only through SetOwnedCharacter below.
        foreach (var character in UserDataManager.Instance.GetOwnedCharactersClone(isAll: true))
        {
            character.Parameter.CurrentConditionList.RemoveAll(c =>
                (ConditionUntilType)c.UntilType
                    is not (ConditionUntilType.Continuation or ConditionUntilType.ContinuationAndHitCountForMagic)
            );
            // Has to follow the removal, because LieDown judges by the conditions that are left. A
            // member with 0 HP whose Zombie condition has just ended gets UnableFight here.
            LieDown(character.Parameter);
            new OwnedCharacterClient().SetOwnedCharacter(character);
        }
    }

    /// <summary>Something may have kept him on his feet that ends with the battle.</summary>
    static void LieDown(CharacterParameterBase parameter)
    {
        bool isUp = parameter.CurrentHP > 0 || ConditionUtility.IsHavingCondition(parameter, ConditionType.Zombie);
        // Nothing is added if the remaining conditions already count as game over, so UnableFight
        // is not given twice.
        if (!isUp && !ConditionUtility.IsGameOverByUnit(parameter) && ConditionUtility.First(ConditionType.UnableFight) is { } fallen)
            parameter.CurrentConditionList.Add(fallen);
    }
}
