/*
 * Holds one spell level's slots, each with an ability or null, and copies them, saves them and
 * restores them from nested saved text.
 */
using Engine;
using Vorn.Defaine.Master;

namespace Vorn.Data.User;

[JsonRecord]
public sealed partial class OwnedAbilitySlotSaveData
{
    public int Level { get; set; }
    public JsonText SlotInfo { get; set; }
}

/// <summary>The places for the spells of one level.</summary>
public sealed partial class OwnedAbilitySlotData(int level)
{
    public int Level { get; set; } = level;

    /// <summary>By <see cref="AbilitySlotType"/>.</summary>
    public OrderedMap<int, OwnedAbility?> SlotInfo { get; } =
        new(Enum.GetValues<AbilitySlotType>().Select(s => KeyValuePair.Create((int)s, (OwnedAbility?)null)));

    /// <summary>
    /// Abilities are copied one by one, so a skill level changed in the copy does not show in the
    /// source.
    /// </summary>
    public OwnedAbilitySlotData(OwnedAbilitySlotData source)
        : this(source.Level)
    {
        foreach (var (slot, ability) in source.SlotInfo)
            SlotInfo[slot] = ability is null ? null : new(ability);
    }

    public OwnedAbilitySlotData(OwnedAbilitySlotSaveData data)
        : this(data.Level)
    {
        // The slots already exist as empty from the constructor, so those absent from the text
        // stay empty. A saved ability that the master data no longer knows also becomes null.
        foreach (var (slot, text) in SavedText.Map<int, string>(data.SlotInfo) ?? [])
            SlotInfo[slot] = SavedText.Record<OwnedAbilitySaveData>(text)?.ToAbility();
    }

    public OwnedAbility? GetAbility(int slot) => SlotInfo.GetValueOrDefault(slot);

    /// <summary>
    /// A slot number that is not in the map is ignored without a message.
    /// </summary>
    public void SetAbility(int slot, OwnedAbility? ability)
    {
        if (SlotInfo.ContainsKey(slot))
            SlotInfo[slot] = ability;
    }

    public OwnedAbilitySlotSaveData ToSaveData() =>
        new()
        {
            Level = Level,
            SlotInfo = JsonText.Map(SlotInfo.Select(s => KeyValuePair.Create(s.Key, JsonText.Of(s.Value?.ToSaveData())))),
        };
}
