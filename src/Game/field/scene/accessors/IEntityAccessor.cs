using Vorn.Entity.Field;
using Vorn.Map.Filter;

namespace Vorn.Map;

/// <summary>Those who stand on the map, for scripts, events and those who move them.</summary>
public partial interface IEntityAccessor
{
    /// <summary>By its number on the map, or one of the numbers below 0 that stand for people of the party. Null for nobody.</summary>
    FieldEntity? GetFieldEntity(int entityId);
    FieldEntity? GetPlayerEntity();

    /// <summary>Null without a companion.</summary>
    FieldEntity? GetCompanionEntity();
    IInteractiveEntity? GetNearestInteractiveTargetEntity();
    FieldNonPlayer? GetFieldNonPlayerEntityInFront(FieldNonPlayer nonPlayerEntity);

    // Figures that play the members of the party in scenes.
    FieldEntity? GetPlayerPuppetEntity();
    FieldEntity? GetPartyEntitySearchCharacterStatusId(int characterStatusId);

    /// <summary>Who really stands for the number of the player's figure.</summary>
    int GetPartyLeaderAssetIdWithCondition(int entityId);

    /// <summary>Which of the party's figures stands for the one who walks in front, from 0.</summary>
    int GetPartyLeaderPlace();

    /// <summary>The place in the party, from 0; -1 for who is not in it.</summary>
    int GetResidentPartyEntityId(int assetId);

    void JoinCompanionEntity(int fieldCharacterAssetId, int scriptId);
    void LeaveCompanionEntity();
    void ReflectCompanionPuppetEntityAsset(bool affectedCondition);

    void AddConditionToPartyCharacter(int characterId, int conditionId);
    void AddHpToPartyCharacter(int characterId, int addValue);
    void SubtractionHpToPartyCharacter(int characterId, int subtractValue, bool allowZero);

    void SetEntityCollisionEnabled(bool enabled);
    void SetInteractiveTargetObservationEnabled(bool enabled);
    void ApplyMainViewCustomPropertiesToEntity(FieldEntity e);
    void AttachTransparentTexture(FieldEntity e);

    /// <summary>Whoever stands in deep grass or water is half clear.</summary>
    void SwitchTransparentBody(FieldEntity targetEntity);
    void OnLayerChanged(MapConstants.ChangeLayer layer, FieldEntity entity);

    /// <summary>Somebody does what a list of the map says, in place of what he usually does.</summary>
    void SetRouteMoveEntityInstruction(int entityId, int routeMoveInstructionId, bool loop);

    /// <summary>Puts somebody who walks onto the cell where he is.</summary>
    void ForceStopMoveEntity(FieldEntity movingEntity);
}

/// <summary>Colours over the field, for scripts.</summary>
public interface IFilterAccessor
{
    /// <summary>Asking for one that does not exist is an error.</summary>
    FilterEntityBase GetFilterEntity(Category category, int id);
}

/// <summary>Whether the player may move, for those who read the keys.</summary>
public interface IPlayerAccessor
{
    /// <summary>False while the last step is looked at, while a floor moves the player, and between ground and air.</summary>
    bool IsCanPlayerOperation();

    /// <summary>What to do at the end of a way that was chosen by touch.</summary>
    void SetPlayerTouchRouteMoveTakeAction(System.Action? callbackAction);
}
