/*
 * Pairs an ability from the master data with a member's skill in it, and converts it to and from a
 * saved form that holds only ids and the skill level.
 */
using Engine;
using Vorn.Data.Master;

namespace Vorn.Data.User;

[JsonRecord]
public sealed partial class OwnedAbilitySaveData
{
    public int AbilityId { get; set; }
    public int ContentId { get; set; }
    public int SkillLevel { get; set; }

    /// <summary>
    /// Only a missing ability gives null; missing content is accepted, and ContentId is then 0.
    /// </summary>
    public OwnedAbility? ToAbility() =>
        MasterManager.GetData<Ability>(AbilityId) is { } ability
            ? new(ability, MasterManager.GetData<Content>(ContentId), SkillLevel)
            : null;
}

/// <summary>An ability that a member has, with its skill in it.</summary>
public sealed partial class OwnedAbility(Ability ability, Content? content, int skillLevel)
{
    public Ability Ability { get; } = ability;
    public Content? Content { get; } = content;
    public int SkillLevel { get; set; } = skillLevel;

    /// <summary>
    /// The copy shares the master rows but has a skill level of its own.
    /// </summary>
    public OwnedAbility(OwnedAbility source)
        : this(source.Ability, source.Content, source.SkillLevel) { }

    public int ContentId => Content?.Id ?? 0;
    public string MesIdDescription => Content?.MesIdDescription ?? "";

    public OwnedAbilitySaveData ToSaveData() =>
        new()
        {
            AbilityId = Ability.Id,
            ContentId = ContentId,
            SkillLevel = SkillLevel,
        };
}
