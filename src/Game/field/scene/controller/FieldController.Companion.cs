/*
 * Keeps the companion as two figures: companionEntity walks on the map, companionPuppetEntity
 * takes its part in scenes. The record in SaveMapManager decides whether there is a companion.
 * JoinCompanionEntity and LeaveCompanionEntity change that record and then bring figures,
 * registration, controller and update list in line with it. SetupCompanionEntity reads the record
 * and shows or hides the walking figure accordingly, which is why both call it after the change.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Who follows the player. In scenes a second figure plays the same part.
partial class FieldController
{
    const int kTalkActionId = 2,
        kTalkIcon = 1;

    public bool IsMovingCompanion => GetCompanionEntity() is { IsMoving: true };

    public void StartWaitMoveCompanion(System.Action? moveFinishedCallback) => StartWaitMoveCompanionAction?.Invoke(moveFinishedCallback);

    /// <summary>
    /// Without a saved companion the answer is false for any condition.
    /// </summary>
    public bool EqualCompanionCondition(Defaine.ConditionType conditionType) =>
        SaveMapManager.Instance.CompanionEntity?.ConditionTypeList.Contains((int)conditionType) == true;

    /// <summary>Whether there is one.</summary>
    bool SetupCompanionEntity()
    {
        if (companionEntity is not { } companion)
            return false;
        // A record without an asset id above 0 counts as no companion, through HasCompanion. The
        // figure is then hidden, not destroyed.
        if (!HasCompanion || SaveMapManager.Instance.CompanionEntity is not { } saved)
        {
            companion.Hide(0);
            return false;
        }
        companion.Show(0);
        // The property is built here from the saved record, one cell in size. A companion who
        // joins with another script therefore needs this step again.
        companion.SetProperty(
            new PropertyNpc(
                new(0)
                {
                    object_type = (int)ObjectType.NPC,
                    origin_width = DotPerCell,
                    origin_height = DotPerCell,
                    asset_id = 1,
                    action_id = kTalkActionId,
                    move_type = (int)FieldEntityConstants.MoveType.Following,
                    script_id = saved.ScriptId,
                    eye_contact = true,
                    turn_around = false,
                    interactive_icon_type = kTalkIcon,
                }
            )
        );
        ChangeCompanionEntityAsset();
        Register(companion);
        return true;
    }

    public void JoinCompanionEntity(int fieldCharacterAssetId, int scriptId)
    {
        // Written before the figures are looked for, so the companion is recorded even when they
        // do not exist yet. SetupCompanionEntity below depends on it.
        SaveMapManager.Instance.SetCompanionEntity(fieldCharacterAssetId, scriptId);
        if (companionEntity is not { } companion || companionPuppetEntity is not { } puppet)
            return;
        // Joining while a companion is already listed must not enter the figure twice, as
        // LeaveCompanionEntity takes out one entry only.
        if (!entityList.Contains(companion))
            entityList.Add(companion);
        SetupCompanionEntity();
        if (companion.InteractiveIcon is { } icon)
            Register(icon);
        // Scenes show the party's first figure in the player's place; outside of them it waits far away.
        if (
            (residentPartyEntityList[GetPickupCharacterCorpsId()] is { Node.Active: true } figure ? figure : (FieldCharaEntity?)player) is
            { } leader
        )
        {
            // Both figures take over from the same leader. With neither an active figure nor a
            // player, both keep what they had.
            companion.OverwriteEntityParameter(leader);
            puppet.OverwriteEntityParameter(leader);
        }
        nonPlayerControllerManager.AddController(companion, IsCanMoveToDestPosition);
        SetupUpdateLocationEntityList();
        // Reverses the Show of SetupCompanionEntity: after joining, the puppet is the one to be
        // seen.
        companion.Hide(0);
        puppet.Show(0);
    }

    public void LeaveCompanionEntity()
    {
        // Remove serves as the test too. If the figure was not in the list, the record, the
        // controller and the registrations are left alone.
        if (companionEntity is { } companion && entityList.Remove(companion))
        {
            SaveMapManager.Instance.SetCompanionEntity(null, this);
            nonPlayerControllerManager.RemoveController(companion);
            EntityManager.Instance.UnregisterEntity(companion);
            if (companion.InteractiveIcon is { } icon)
                EntityManager.Instance.UnregisterEntity(icon);
        }
        // With no companion in the record this only hides the walking figure.
        SetupCompanionEntity();
        SetupUpdateLocationEntityList();
        companionPuppetEntity?.Hide(0);
    }

    public void ReflectCompanionPuppetEntityAsset(bool affectedCondition)
    {
        if (SaveMapManager.Instance.CompanionEntity is not { FieldCharacterAssetId: var id } || companionPuppetEntity is not { } puppet)
            return;
        var row = MasterManager.GetData<FieldCharacterAsset>(id)
            ?? throw new InvalidOperationException($"not found field character asset target!\nid : {id}");
        // The puppet copies the present look of the walking figure if conditions are to show and
        // that figure has a look. Otherwise it gets the plain one of its asset row.
        Dress(puppet, affectedCondition && companionEntity?.AssetStructure is { } own ? own : mapManager.GetAssetStructure(row));
    }
}
