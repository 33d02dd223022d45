/*
 * Finds figures by number and changes the state of party members. Numbers above 0 are entities of
 * the map, 0 is the scroll dummy, and negative ones are puppets of the party, of resident
 * characters or of the companion. GetFieldEntity first replaces the player's number by that of a
 * figure, then picks the list by range. Searches by status id go through Newest, because several
 * owned characters can share one.
 */
using System.Numerics;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map.Filter;

namespace Vorn.Map;

/// Who is who on the map.
partial class FieldController
{
    public FieldEntity? GetPlayerEntity() => player;

    public FieldEntity? GetPlayerPuppetEntity() => GetPartyPuppetEntity(0);

    /// <summary>
    /// The index is translated by GetPickupCharacterIndex first, so it is not a position in
    /// residentPartyEntityList.
    /// </summary>
    FieldNonPlayer? GetPartyPuppetEntity(int index) => residentPartyEntityList[GetPickupCharacterIndex(index)];

    public FieldEntity? GetCompanionEntity() => HasCompanion ? companionEntity : null;

    static bool HasCompanion => SaveMapManager.Instance.CompanionEntity is { FieldCharacterAssetId: > 0 };

    public FieldEntity? GetFieldEntity(int entityId)
    {
        // Has to come before the ranges are tested, as the player's number names no fixed figure.
        entityId = GetPartyLeaderAssetIdWithCondition(entityId);
        if (entityId == (int)PuppetClones.kCompanionClonePuppet && HasCompanion)
            return companionPuppetEntity;
        if (entityId == 0)
            return scrollDummy;
        if (entityId > 0)
            return entityList.Find(e => e.Property?.EntityId == entityId);
        // The negated number is an asset id. For -3 in this range, resident 3 is looked up: if it
        // has place 1 in the party the puppet of that place is returned, otherwise entry 3 of
        // residentCharaEntityList.
        if (entityId >= (int)PuppetClones.kEndOfResidentPuppetClone)
            return GetResidentPartyEntityId(-entityId) is >= 0 and var place
                ? GetPartyPuppetEntity(place)
                : residentCharaEntityList[-entityId];
        // Party numbers run downwards from kPartyPuppetClone1, so the one two below it gives place
        // 2.
        if (entityId >= (int)PuppetClones.kPartyPuppetClone5)
            return GetPartyPuppetEntity((int)PuppetClones.kPartyPuppetClone1 - entityId);
        // The companion's number without a companion is an expected case and gives null without an
        // error. Other numbers that get this far are logged.
        if (entityId != (int)PuppetClones.kCompanionClonePuppet)
            LogManager.Instance.LogError(LogManager.Tag.General, $"IEntityAccessor.GetFieldEntity() - Invalid entity ID ({entityId})");
        return null;
    }

    /// <summary>The player's number stands for the member that walks in front, or for the figure that shows what has become of it.</summary>
    public int GetPartyLeaderAssetIdWithCondition(int entityId)
    {
        if (entityId != (int)PuppetClones.kPlayerPuppetClone)
            return entityId;
        // Both results are in the form that GetFieldEntity reads. A figure that shows a condition
        // is its negated id; otherwise the place is taken off kPartyPuppetClone1, so place 0 gives
        // that number itself.
        return CurrentPlayerCharacterData() is { } leader && conditionAssetControl.SearchConditionCharacterId(leader) is >= 1 and var other
            ? -other
            : (int)PuppetClones.kPartyPuppetClone1 - GetPartyLeaderPlace();
    }

    /// <summary>
    /// If the picked character is not among those shown, IndexOf gives -1, which is raised to place
    /// 0.
    /// </summary>
    public int GetPartyLeaderPlace() => Math.Max(0, ShownMembers.IndexOf(GetPickupCharacterCorpsId()));

    public int GetResidentPartyEntityId(int assetId)
    {
        if (Array.Find(MiscAssetDescAccessor.Desc?.resident_characters ?? [], r => r.asset_id == assetId) is not { is_corps: true } row)
            return kNotResidentPartyEntityId;
        if (Newest(row.character_id) is not { } id)
            return kNotResidentPartyEntityId;
        // This is a place among ShownMembers, not in corpsList. A member who is owned but not
        // shown gives -1, which GetFieldEntity takes as not in the party.
        return ShownMembers.FindIndex(i => Data.corpsList[i].CharacterId == id);
    }

    /// <summary>
    /// Here the position in corpsList counts, which residentPartyEntityList is indexed by, unlike
    /// the shown place of GetResidentPartyEntityId.
    /// </summary>
    public FieldEntity? GetPartyEntitySearchCharacterStatusId(int characterStatusId) =>
        Newest(characterStatusId) is { } id && Data.corpsList.FindIndex(c => c.CharacterId == id) is >= 0 and var position
            ? residentPartyEntityList[position]
            : null;

    /// <summary>Who joined last of those with this status.</summary>
    static int? Newest(int characterStatusId) =>
        Data.OwnedCharacterList.Where(c => c.IsEnableCorps && c.characterStatusId == characterStatusId).MaxBy(c => c.Id)?.Id;

    public FieldNonPlayer? GetFieldNonPlayerEntityInFront(FieldNonPlayer nonPlayerEntity)
    {
        var front = InFrontOf(nonPlayerEntity);
        // Places are compared exactly, so a figure halfway between two cells is not found.
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (entity is FieldNonPlayer other && other.Node.WorldPlace == front)
                return other;
        return null;
    }

    /// <summary>
    /// One cell ahead in the direction faced. GetOnChangeLayerPosition then adjusts the place, so
    /// that a change of layer there is taken into account.
    /// </summary>
    Vector3 InFrontOf(FieldEntity entity) =>
        GetOnChangeLayerPosition(entity.Node.WorldPlace + new Vector3(entity.GetNormalizedDirectionVector() * MapConstants.DotPerCell, 0));

    /// <summary>
    /// The walking companion has no step of its own here; it is reached through entityList as long
    /// as it is listed.
    /// </summary>
    public void SetEntityCollisionEnabled(bool enabled)
    {
        foreach (var (_, figure) in residentCharaEntityList)
            figure.SetCollisionEnabled(enabled);
        companionPuppetEntity?.SetCollisionEnabled(enabled);
        foreach (var puppet in residentPartyEntityList)
            puppet.SetCollisionEnabled(enabled);
        foreach (var entity in entityList)
            entity.SetCollisionEnabled(enabled);
    }

    public void AddConditionToPartyCharacter(int characterId, int conditionId)
    {
        // An unknown condition id is passed over without an error.
        if (MasterManager.GetData<Condition>(conditionId) != null)
            new OwnedCharacterClient().AddCondition(characterId, conditionId);
    }

    public void AddHpToPartyCharacter(int characterId, int addValue) => new OwnedCharacterClient().AddHp(characterId, addValue);

    public void SubtractionHpToPartyCharacter(int characterId, int subtractValue, bool allowZero) =>
        new OwnedCharacterClient().SubtractionHp(characterId, subtractValue, allowZero);

    /// <summary>
    /// Throws instead of giving null, so callers can use the result without a test.
    /// </summary>
    public FilterEntityBase GetFilterEntity(Category category, int id) =>
        filterManager.GetFilterEntity(category, id) ?? throw new InvalidOperationException($"FilterEntity Not Found. [{category} , {id}]");
}
