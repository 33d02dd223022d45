/*
 * Keeps the companion who follows the player, in two bodies: an entity that walks on the map and a
 * puppet that plays it in scenes. Who follows is kept in SaveMapManager, so both bodies can exist
 * while nobody does. Create makes them, and without it the other methods find no body to work on;
 * Setup then fits the walking one to the map that is entered. Join and Leave change the saved
 * record together with the lists of entities and walkers. ChangeAsset dresses both bodies alike,
 * after the party's conditions were carried over.
 */
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Who follows the player. In scenes a second figure plays the same part.</summary>
public sealed partial class FieldCompanion(MapManager mapManager, FieldParty party, FieldEntities entities, FieldPlacement placement)
{
    const int kTalkActionId = 2,
        kTalkIcon = 1;
    /// <summary>
    /// In calls of IsStillComing, not in time: the 31st in a row that finds the companion stuck
    /// ends its walk.
    /// </summary>
    const int kPatience = 30;
    static readonly ConditionType[] bodyConditions = [ConditionType.Child, ConditionType.Frog];

    partial FieldCompanionEntity? companionEntity { get; set; }
    public partial FieldNonPlayer? Puppet { get; private set; }

    /// <summary>
    /// A saved record with asset id 0 counts as nobody.
    /// </summary>
    public static bool Exists => SaveMapManager.Instance.CompanionEntity is { FieldCharacterAssetId: > 0 };
    /// <summary>
    /// The body outlives the companion, so callers get it only while somebody follows.
    /// </summary>
    public FieldCompanionEntity? Entity => Exists ? companionEntity : null;

    /// <summary>What has become of the companion's body; null for one whom nothing happens to.</summary>
    public static List<int>? SharedConditions =>
        SaveMapManager.Instance.CompanionEntity is { } saved && IsAffected(saved.FieldCharacterAssetId) ? saved.ConditionTypeList : null;

    /// <summary>Once, for all maps.</summary>
    public void Create(Action<FieldCompanionEntity, System.Numerics.Vector2> onHitCollider)
    {
        var companion = mapManager.CreateCompanion();
        companion.OnHitColliderCallback = onHitCollider;
        companionEntity = companion;
        Puppet = party.CreateFigure("ResidentCompanionEntity");
        Puppet.Hide(0);
    }

    /// <summary>Where a game that was saved had left it, or beside the player.</summary>
    public void Place(System.Numerics.Vector3 place, Layer floor, int direction, Engine.Area mapArea)
    {
        companionEntity?.Init(place, floor, direction);
        companionEntity?.SetMovementArea(mapArea);
    }

    int framesOfStanding;

    /// <summary>Asked every frame by those who wait for the companion. People stand still meanwhile: one who stands in the way would stand there for ever.</summary>
    public bool IsStillComing()
    {
        // Stuck means still under way but not getting nearer to a destination. One call that finds
        // it otherwise, or finds no companion, starts the count again at 0.
        framesOfStanding = Entity is { IsMovingDestPosition: false, IsMoving: true } ? framesOfStanding + 1 : 0;
        if (framesOfStanding > kPatience)
            Entity?.ClearAutoMove(false);
        // Asked anew, because ClearAutoMove may just have ended the walk; without a companion the
        // answer is no, so nobody waits.
        return Entity is { IsMoving: true };
    }

    /// <summary>On a map that is entered. Null without one.</summary>
    public FieldCompanionEntity? Setup()
    {
        if (companionEntity is not { } companion)
            return null;
        if (!Exists || SaveMapManager.Instance.CompanionEntity is not { } saved)
        {
            // The same body serves for all maps, so it has to be hidden here when nobody follows
            // any more.
            companion.Hide(0);
            return null;
        }
        companion.Show(0);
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
        // Reads the saved record again and dresses the puppet too, so a scene on this map starts
        // with the right look.
        ChangeAsset();
        EntityManager.Instance.RegisterEntity(companion);
        return companion;
    }

    public void Join(int fieldCharacterAssetId, int scriptId)
    {
        // Comes first, because Setup below shows the companion only if the record names one. The
        // record is also kept when the bodies are not made yet.
        SaveMapManager.Instance.SetCompanionEntity(fieldCharacterAssetId, scriptId);
        if (companionEntity is not { } companion || Puppet is not { } puppet)
            return;
        // Joining again while somebody already follows must not enter the same body twice.
        if (!entities.All.Contains(companion))
            entities.All.Add(companion);
        Setup();
        if (companion.InteractiveIcon is { } icon)
            EntityManager.Instance.RegisterEntity(icon);
        // Scenes show the party's first figure in the player's place; outside of them it waits far away.
        var leader = party.LeaderFigure is { Node.Active: true } figure ? figure : (FieldCharaEntity?)party.Player;
        if (leader != null)
        {
            companion.OverwriteEntityParameter(leader);
            puppet.OverwriteEntityParameter(leader);
        }
        entities.Walkers.AddController(companion, entities.IsCanMoveToDestPosition);
        placement.SetupUpdateLocationEntityList();
        // Setup has just shown the walking body. Only the puppet stays in view, or the companion
        // would be seen double.
        companion.Hide(0);
        puppet.Show(0);
    }

    public void Leave(IMapAccessor map)
    {
        // Remove is both test and deed: if the body was not in the list, the record and the
        // registrations stay as they are.
        if (companionEntity is { } companion && entities.All.Remove(companion))
        {
            SaveMapManager.Instance.SetCompanionEntity(null, map);
            entities.Walkers.RemoveController(companion);
            EntityManager.Instance.UnregisterEntity(companion);
            if (companion.InteractiveIcon is { } icon)
                EntityManager.Instance.UnregisterEntity(icon);
        }
        // With the record emptied, this takes the branch that hides the walking body.
        Setup();
        placement.SetupUpdateLocationEntityList();
        Puppet?.Hide(0);
    }

    /// <summary>
    /// With affectedCondition the puppet copies what the walking body wears now, a changed shape
    /// included; otherwise, or if that body has no look yet, it gets the plain one of its row. An
    /// id without a row throws, while ChangeAsset passes over it in silence.
    /// </summary>
    public void ReflectPuppetAsset(bool affectedCondition)
    {
        if (SaveMapManager.Instance.CompanionEntity is not { FieldCharacterAssetId: var id } || Puppet is not { } puppet)
            return;
        var row = MasterManager.GetData<FieldCharacterAsset>(id)
            ?? throw new InvalidOperationException($"not found field character asset target!\nid : {id}");
        FieldParty.Dress(puppet, affectedCondition && companionEntity?.AssetStructure is { } own ? own : mapManager.GetAssetStructure(row));
    }

    public void ChangeAsset()
    {
        if (
            SaveMapManager.Instance.CompanionEntity is not { } saved
            || MasterManager.GetData<FieldCharacterAsset>(saved.FieldCharacterAssetId) is not { } row
        )
            return;
        // Must precede the search below, which picks the look by the list that is updated here.
        UpdateConditions(row.Id);
        var look = party.Conditions.SearchConditionCharacterAsset(saved.ConditionTypeList) ?? mapManager.GetAssetStructure(row);
        if (companionEntity is { } companion)
            FieldParty.Dress(companion, look);
        if (Puppet is { } puppet)
            FieldParty.Dress(puppet, look);
    }

    /// <summary>
    /// No only for an entry whose affected is false; a null from the search passes as yes.
    /// </summary>
    static bool IsAffected(int companionAssetId) =>
        Array.Find(MiscAssetDescAccessor.Desc?.affected_condition_companion_list ?? [], r => r.character_asset_id == companionAssetId)
            is not { affected: false };

    /// <summary>What has happened to all of the party happens to the companion, and ends with the last who has it.</summary>
    static void UpdateConditions(int fieldCharacterAssetId)
    {
        if (!IsAffected(fieldCharacterAssetId) || SaveMapManager.Instance.CompanionEntity is not { ConditionTypeList: var worn })
            return;
        var data = UserDataManager.Instance;
        var members = data.GetMemberIndexList().ConvertAll(i => data.GetMemberData(i)!);
        foreach (var type in bodyConditions)
        {
            // In a party of three, 3 frogs make the companion a frog, 2 or 1 leave it as it is,
            // and 0 turn it back. An empty party also counts 0 and so ends the condition.
            int count = members.Sum(m => m.Parameter.CurrentConditionList.Count(c => c.ConditionType == (int)type));
            if (count == 0)
                worn.Remove((int)type);
            else if (count == members.Count && !worn.Contains((int)type))
                worn.Add((int)type);
        }
    }
}
