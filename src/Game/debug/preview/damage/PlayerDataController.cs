using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Damage;

/// <summary>A member as he is, or as he would be at another level or with other things on. He himself stays as he is.</summary>
sealed class PlayerDataController
{
    /// <summary>What he wears in place of his own things.</summary>
    readonly Dictionary<EquipSlotType, Content> equipData = [];

    /// <summary>0: his own.</summary>
    public int Level { get; set; }

    /// <summary>The luck with which he grows to another level.</summary>
    public int Seed { get; set; }

    public void SetEquip(EquipSlotType slot, Content? content)
    {
        if (content is null)
            equipData.Remove(slot);
        else
            equipData[slot] = content;
    }

    public Content? GetEquipData(EquipSlotType slot) => equipData.GetValueOrDefault(slot);

    public void ClearEquip() => equipData.Clear();

    /// <summary>All that goes into the slot, whoever may wear it.</summary>
    public static Content[] GetContent(OwnedCharacterData member, EquipSlotType slot) =>
        [
            .. MasterManager
                .GetList<Content>()
                .Where(c =>
                    (ContentType)c.TypeId is ContentType.Weapon or ContentType.Armor
                    && new OwnedItemClient().CreateOwnedItem(c, 1) is { IsRemoveItem: false } thing
                    && EquipUtility.IsEquipSlot(thing.PartsGroup, slot, member.GetDominantArm(), member.HasTwoSwordStyle)
                ),
        ];

    public OwnedCharacterData CreateCharacter(OwnedCharacterData member)
    {
        var copy = new OwnedCharacterData(member);
        if (Level > 0)
            Raise(copy, Level, Seed);
        var things = UserDataManager.Instance.NormalOwnedItemList;
        foreach (var (slot, content) in equipData)
            if (new OwnedItemClient().CreateOwnedItem(content, 1) is { } thing)
                new OwnedCharacterClient().SetEquip(copy, things, slot, thing, isTemporaryEquipment: true);
        return copy;
    }

    /// <summary>As fights do it.</summary>
    public static void Raise(OwnedCharacterData member, int level, int seed)
    {
        member.AdditionalExp = ExpUtility.GetLevelExp(level, ExpTableType.LevelExp) - member.CharacterStatus.Exp;
        new StatusUpProvider().Execution(member, seed);
        var rules = Serial.ProviderManager.Instance.JobInfomationProvider;
        rules.UpdateMaxHP(member);
        rules.UpdateMaxMP(member);
        (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (member.Parameter.ConfirmedMaxHp(), member.Parameter.ConfirmedMaxMp());
    }
}
