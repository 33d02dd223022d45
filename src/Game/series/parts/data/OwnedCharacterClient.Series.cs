/*
 * Changes owned characters, found by id: experience, MP counts, corrections, abilities, equipment,
 * commands, status and magic stone. An ability is held both in OwnedAbilityList and, when placed,
 * in a slot of OwnedAbilitySlotDataList, so removal and exchange have to treat the two together.
 * Adding or removing a command ends with a sort of the character's battle commands. Where Find is
 * given a text, it names the error for an unknown id.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;

namespace Vorn.Management;

partial class OwnedCharacterClient
{
    /// <summary>Levels follow only where a battle's result works them out.</summary>
    public OwnedCharacterData? AddExp(int characterId, int addValue) => Change(characterId, c => c.AdditionalExp += addValue);

    public OwnedCharacterData? AddMpCount(int characterId, int addValue) => Change(characterId, c =>
        {
            // The full amount goes to each of the levels 1 to 8; it is not divided among them.
            for (int level = 1; level <= 8; level++)
                AddMpCountOfLevel(c, level, addValue);
        });

    public void ResetCorrectionParameter(int targetId)
    {
        if (Find(targetId, "ResetCorrectionParameter Error : id not found") is { } character)
            ResetCorrectionParameter(character);
    }

    /// <summary>Of several bonuses the highest counts, for each value on its own.</summary>
    public void UpdateCorrectionParameter(int targetId, ParameterCorrection? master)
    {
        if (Find(targetId, "UpdateCorrectionParameter Error : id not found") is { } character)
            UpdateCorrectionParameter(character, master);
    }

    /// <summary>Empties the place and forgets what was in it.</summary>
    public bool RemoveAbility(int characterId, int level, AbilitySlotType slot)
    {
        if (Find(characterId, "SetAbility Error : characterId not found") is not { } character)
            return false;
        // Slots are grouped by level. A missing group is logged as an error, whereas an empty slot
        // further down is an ordinary false.
        if (character.OwnedAbilitySlotDataList.Find(s => s.Level == level) is not { } slots)
        {
            Log.Error($"OwnedCharacterClient AddAbility Error : AbilityLv not found : {level}");
            return false;
        }
        if (slots.GetAbility((int)slot) is not { } owned)
            return false;
        // The ability's id comes from the slot, so the slot is read before it is emptied. Both
        // steps are needed: without the second, the slot would go on holding an ability the
        // character has forgotten.
        RemoveAbility(characterId, owned.Ability.Id);
        slots.SetAbility((int)slot, null);
        return true;
    }

    /// <summary>True when the character had it, in a place of its level if so asked.</summary>
    public bool ForgetAbility(int characterId, int abilityId, bool isSlot)
    {
        if (Find(characterId, $"ForgetAbility Error : characterId not found  = {characterId}") is not { } character)
            return false;
        if (character.OwnedAbilityList.Find(a => a.Ability.Id == abilityId) is not { } owned)
            return false;
        // Without isSlot the slots are not consulted, so an ability that was never placed can be
        // forgotten too.
        if (!isSlot)
        {
            RemoveAbility(characterId, abilityId);
            return true;
        }
        // Searches the slots of the ability's own level for its id. When none matches,
        // FirstOrDefault yields a default pair whose key is 0, and a missing level group also ends
        // as 0. So 0 means not placed, and a real slot must have another number.
        int slot = character
            .OwnedAbilitySlotDataList.Find(s => s.Level == owned.Ability.AbilityLv)
            ?.SlotInfo.FirstOrDefault(s => s.Value?.Ability.Id == abilityId)
            .Key
            ?? 0;
        // An ability that is owned but not placed gives false here and stays with the character.
        return slot != 0 && RemoveAbility(characterId, owned.Ability.AbilityLv, (AbilitySlotType)slot);
    }

    /// <summary>
    /// The two characters trade the lists themselves and nothing is copied. Slots and list move
    /// together, since a slot holds an ability that its owner's list should also contain.
    /// </summary>
    public void ExchangeAbility(int targetCharacterId, int exchangeTargetCharacterId)
    {
        // Both are looked up before anything moves, so one unknown id leaves the other character
        // as it was.
        if (Find(targetCharacterId) is not { } one || Find(exchangeTargetCharacterId) is not { } other)
            return;
        (one.OwnedAbilitySlotDataList, other.OwnedAbilitySlotDataList) = (other.OwnedAbilitySlotDataList, one.OwnedAbilitySlotDataList);
        (one.OwnedAbilityList, other.OwnedAbilityList) = (other.OwnedAbilityList, one.OwnedAbilityList);
    }

    /// <summary>Learns an ability to the full; false when that was so already.</summary>
    public bool LearningAbility(int characterId, int abilityId)
    {
        // An ability already owned is used as it is, and otherwise it is added first. If
        // AddAbility gives null as well, there is nothing to raise and the answer is false.
        if (
            (Find(characterId)?.OwnedAbilityList.Find(a => a.Ability.Id == abilityId) ?? AddAbility(characterId, abilityId))
            is not { } owned
        )
            return false;
        int full = Title.MagicStoneProvider.GetLearnigValueMax();
        // With a full value of 100, an ability at 100 gives false, while one at 40 is set to 100
        // and gives true.
        if (owned.SkillLevel == full)
            return false;
        owned.SkillLevel = full;
        return true;
    }

    /// <summary>
    /// An empty place is an entry whose IsRemoveItem is true. A slot with no entry at all gives
    /// false, because null does not equal true.
    /// </summary>
    public bool IsEmptySlot(OwnedCharacterData character, EquipSlotType slot) =>
        character.EquipmentData.GetValueOrDefault(slot)?.IsRemoveItem == true;

    /// <summary>
    /// An unknown id is passed over, and no error text is handed to Find.
    /// </summary>
    public void RemoveEquipOfTargetSlot(int id, EquipSlotType slot)
    {
        if (Find(id) is { } character)
            Empty(character, Items, slot);
    }

    public void AddCommand(int id, int commandId)
    {
        if (Find(id, "AddCommand Error : id not found") is not { } character)
            return;
        // AddOnce gives false for a command that is refused as a duplicate, which is logged. Only
        // a real addition leads to the sort.
        if (MasterManager.GetData<Command>(commandId) is not { } command)
            Log.Error("OwnedCharacterClient AddCommand Error : commandId not found");
        else if (!character.CommandList.AddOnce(command))
            Log.Error("OwnedCharacterClient AddCommand Error : id Duplicate");
        else
            Title.CommandSortProvider.SortBattleCommand(character);
    }

    public void RemoveCommand(int id, int commandId)
    {
        if (Find(id, "RemoveCommand Error : id not found") is not { } character)
            return;
        // Takes out the first command with this id, and sorts only when one was found.
        if (RemoveFirst(character.CommandList, c => c.Id == commandId))
            Title.CommandSortProvider.SortBattleCommand(character);
        else
            Log.Error("OwnedCharacterClient RemoveCommand Error : commandId not found");
    }

    public void ChangeChracterStatusId(int characterId, int statusId)
    {
        // An unknown character and an unknown status end in the same log entry, and in both cases
        // no status is set.
        if (Find(characterId) is { } character && MasterManager.GetData<CharacterStatus>(statusId) is { } status)
            character.SetCharacterStatus(status, true);
        else
            Log.Error("OwnedCharacterClient ChangeChracterStatusId Error : id not found");
    }

    public void SetMagicStone(int characterId, int contentId)
    {
        if (Find(characterId, "EquipMagicStone Error : id not found") is not { } character)
            return;
        // Expects a content id whose type is MagicStone; when either check fails, the stone set
        // before stays.
        if (MasterManager.GetData<Content>(contentId) is not { } content)
            Log.Error("OwnedCharacterClient EquipMagicStone Error : content not found");
        else if (content.TypeId != (int)ContentType.MagicStone)
            Log.Error("OwnedCharacterClient EquipMagicStone Error : content type not MagicStone");
        else
            character.MagicStoneId = contentId;
    }

    public void RemoveMagicStone(int characterId)
    {
        // An id of 0 stands for no stone.
        if (Find(characterId, "RemoveMagicStone Error : id not found") is { } character)
            character.MagicStoneId = 0;
    }
}
