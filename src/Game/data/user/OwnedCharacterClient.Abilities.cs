/*
 * Teaches abilities to characters, takes them away, and keeps the orders in which they are listed.
 * AddAbility is the step through which the learning methods go; the slot methods first find the
 * places for the ability's level and fill one only after AddAbility has succeeded. A character's
 * abilities are tracked in several lists at once: the owned objects, the content ids in order of
 * learning, the lists per command and the preferred order of ability ids. Adding, removing and
 * sorting must keep these in step. Sort stores a command's list and then passes its order on to
 * KeepPlaces.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Management;

// Learning, forgetting, and the order in which menus list abilities.
partial class OwnedCharacterClient
{
    static readonly MasterIndex<NameSort, int> nameSorts = new(r => r.ContentId);
    /// <summary>
    /// Maps a content id to the position of its row in the NameSort list. Only the first row of a
    /// content counts; without DistinctBy, a second one would make ToDictionary throw.
    /// </summary>
    static readonly MasterCache<Dictionary<int, int>> alphabet = new(() =>
        MasterManager.GetList<NameSort>().Select((row, place) => (row.ContentId, place)).DistinctBy(n => n.ContentId).ToDictionary()
    );

    /// <summary>Null, with a line in the log, when the character cannot have it or has it already.</summary>
    public OwnedAbility? AddAbility(int characterId, int abilityId)
    {
        // All checks and lookups come before the first change, so a refusal leaves the character
        // as it was.
        if (Find(characterId, $"AddAbility Error : characterId not found : {characterId}") is not { } character)
            return null;
        if (character.OwnedAbilityList.Exists(a => a.Ability.Id == abilityId))
        {
            Log.Error($"OwnedCharacterClient AddAbility Error : characterId Duplicate : {characterId}");
            return null;
        }
        if (MasterManager.GetData<Ability>(abilityId) is not { } ability)
        {
            Log.Error($"OwnedCharacterClient AddAbility Error : abilityId not found : {abilityId}");
            return null;
        }
        if (ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, abilityId) is not { } content)
        {
            Log.Error($"OwnedCharacterClient AddAbility Error : content not found : abilityId {abilityId}");
            return null;
        }
        var owned = new OwnedAbility(ability, content, 0);
        character.OwnedAbilityList.Add(owned);
        // This list holds content ids, whereas the duplicate check above and LearnedAbilityList
        // use ability ids. Sorting by learning order reads it.
        character.AdditionOrderOwnedAbilityIds.AddOnce(content.Id);
        AbilityUtility.SetTargetAbilityList(character);
        Data.LearnedAbilityList.AddOnce(abilityId);
        return owned;
    }

    /// <summary>The party still remembers that somebody had it.</summary>
    public void RemoveAbility(int characterId, int abilityId)
    {
        if (Find(characterId, "RemoveAbility Error : characterId not found") is not { } character)
            return;
        if (character.OwnedAbilityList.Find(a => a.Ability.Id == abilityId) is not { } owned)
        {
            Log.Error("OwnedCharacterClient RemoveAbility Error : abilityId not found");
            return;
        }
        // The lists per command may contain null for a gap, hence the null-conditional test.
        foreach (var list in character.AbilityDictionary.Values)
            RemoveFirst(list, a => a?.Ability.Id == abilityId);
        character.OwnedAbilityList.Remove(owned);
        // The content id has to go as well, or an ability learned again would keep its old place
        // in the learning order, since AddOnce does not add it twice.
        character.AdditionOrderOwnedAbilityIds.Remove(owned.ContentId);
    }

    /// <summary>Learns the ability into the first free place of its level.</summary>
    public bool SetSlotAbility(int characterId, int abilityId) =>
        GetSlots(characterId, abilityId) is { } slots
        && slots.SlotInfo.Where(s => s.Value is null).Select(s => s.Key).FirstOrDefault() is not 0 and var free
        && Place(characterId, abilityId, slots, free);

    /// <summary>Learns the ability into this place of its level; what was there is forgotten.</summary>
    public bool SetAbility(int characterId, int abilityId, AbilitySlotType slot)
    {
        // An unknown slot is refused here because SetAbility on the slots would ignore it
        // silently, after the ability had already been learned.
        if (GetSlots(characterId, abilityId) is not { } slots || !slots.SlotInfo.ContainsKey((int)slot))
            return false;
        // Must be read before Place overwrites the slot.
        var old = slots.GetAbility((int)slot);
        if (!Place(characterId, abilityId, slots, (int)slot))
            return false;
        // The old ability goes only once the new one is in place, so a failed attempt costs
        // nothing. Choosing an ability that the character already has, even the one in this slot,
        // fails in AddAbility and returns false.
        if (old != null)
            RemoveAbility(characterId, old.Ability.Id);
        return true;
    }

    /// <summary>
    /// The slot receives the same object as the character's ability list, so both show one skill
    /// level.
    /// </summary>
    bool Place(int characterId, int abilityId, OwnedAbilitySlotData slots, int slot)
    {
        if (AddAbility(characterId, abilityId) is not { } owned)
            return false;
        slots.SetAbility(slot, owned);
        return true;
    }

    /// <summary>
    /// Picks the slots whose level equals the ability's AbilityLv. An unknown character, ability or
    /// level gives null and a line in the log.
    /// </summary>
    static OwnedAbilitySlotData? GetSlots(int characterId, int abilityId)
    {
        if (Find(characterId, "SetAbility Error : characterId not found") is not { } character)
            return null;
        if (MasterManager.GetData<Ability>(abilityId) is not { } ability)
        {
            Log.Error($"OwnedCharacterClient AddAbility Error : abilityId not found : {abilityId}");
            return null;
        }
        var slots = character.OwnedAbilitySlotDataList.Find(s => s.Level == ability.AbilityLv);
        if (slots is null)
            Log.Error($"OwnedCharacterClient AddAbility Error : AbilityLv not found : {ability.AbilityLv}");
        return slots;
    }

    /// <summary>Everybody knows all the magic that the party owns.</summary>
    public void UpdateOwnedMagicFromHisotry()
    {
        // OwnedMagicList holds content ids, while AddAbility expects an ability id, which is the
        // content's TypeValue. Content that cannot be found is passed over.
        foreach (var character in Characters)
        foreach (int contentId in Data.OwnedMagicList)
            if (!AbilityUtility.IsEquipped(character, contentId) && MasterManager.GetData<Content>(contentId) is { } content)
                AddAbility(character.Id, content.TypeValue);
    }

    /// <summary>Keeps this list under the command, in the order asked for. Gaps gather at the end, unless the player has made the order.</summary>
    public OrderedMap<Command, List<OwnedAbility?>> Sort(
        int characterId,
        Command command,
        List<OwnedAbility?> onwedAbilityList,
        OrderlyType type
    )
    {
        // Unlike the other methods, this one throws for an unknown character, as it has no
        // dictionary to return.
        var character = Find(characterId) ?? throw new KeyNotFoundException($"There is no character {characterId}");
        var listed = onwedAbilityList.OfType<OwnedAbility>().ToList();
        // An ability without a known place in the learning order or the alphabet gets int.MaxValue
        // and goes last; a bare -1 from IndexOf would put it first. Equal MP costs are settled by
        // the NameSort id.
        var sorted = type switch
        {
            OrderlyType.LearningOrder => listed.OrderBy(a =>
                character.AdditionOrderOwnedAbilityIds.IndexOf(a.ContentId) is >= 0 and var place ? place : int.MaxValue
            ),
            OrderlyType.MpAscendingOrder => listed.OrderBy(a => a.Ability.UseValue).ThenBy(a => nameSorts.First(a.ContentId)?.Id ?? 0),
            OrderlyType.MpDescendingOrder => listed
                .OrderByDescending(a => a.Ability.UseValue)
                .ThenBy(a => nameSorts.First(a.ContentId)?.Id ?? 0),
            OrderlyType.Name => listed.OrderBy(a => alphabet.Value.GetValueOrDefault(a.ContentId, int.MaxValue)),
            _ => null,
        };
        // Sorting keeps the length of the list: 5 entries with 2 gaps become 3 abilities followed
        // by 2 nulls. Other order types keep the caller's list object itself, gaps included.
        List<OwnedAbility?> order = sorted is null
            ? onwedAbilityList
            : [.. sorted, .. Enumerable.Repeat<OwnedAbility?>(null, onwedAbilityList.Count - listed.Count)];
        character.AbilityDictionary[command] = order;
        KeepPlaces(character, command, order);
        return character.AbilityDictionary;
    }

    /// <summary>All lists show them so from now on. What is still to be learned waits in the gaps.</summary>
    static void KeepPlaces(OwnedCharacterData character, Command command, List<OwnedAbility?> order)
    {
        // Collects the abilities of the command's group that the list does not show, by the places
        // they have had so far. Group 0 is left out, so a command with that group collects none.
        var others = new Queue<int>(
            MasterManager
                .GetList<Ability>()
                .Where(a => a.AbilityGroupId != 0 && a.AbilityGroupId == command.AbilityGroupId)
                .Where(a => !order.Exists(o => o?.Ability.Id == a.Id))
                .OrderBy(character.PlaceOf)
                .Select(a => a.Id)
        );
        // Gaps are filled from the queue and the rest goes to the end. With the order 12, gap, 7
        // and 5 and 9 waiting, the places are 12, 5, 7, 9. A gap that finds the queue empty adds
        // nothing.
        List<int> places = [];
        foreach (var owned in order)
            if (owned is not null)
                places.Add(owned.Ability.Id);
            else if (others.TryDequeue(out int next))
                places.Add(next);
        places.AddRange(others);
        // Removing the ids before appending them keeps each from being listed twice. Ids that do
        // not belong to this command keep their order among themselves, ahead of the appended
        // ones.
        character.SortOrderOwnedAbilityIds.RemoveAll(places.Contains);
        character.SortOrderOwnedAbilityIds.AddRange(places);
    }
}
