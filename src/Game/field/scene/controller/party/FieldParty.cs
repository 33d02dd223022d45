using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.FieldController;

namespace Vorn.Map;

/// <summary>
/// The party on the field: one member walks for all, in the clothes of its job, and what a condition does to its body is seen. In scenes each member has a figure.
/// </summary>
public sealed partial class FieldParty(
    MapManager mapManager,
    TransportationController transportation,
    FieldView view,
    FieldEntities entities
)
{
    const int kDummyAssetId = Rows.FieldCharacterAsset.ilse;
    static readonly MasterIndex<CharacterAsset, (int, int)> clothes = new(r => (r.CharacterStatusId, r.JobId));

    readonly LiveMap<int, FieldNonPlayer> residentCharaEntityList = new();

    /// <summary>One for each position in the party.</summary>
    readonly LiveList<FieldNonPlayer> residentPartyEntityList = new();

    public partial FieldPlayer? Player { get; private set; }
    public ConditionAssetControl Conditions { get; } = new();

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>The positions in the party that are taken, in the order in which the party is seen.</summary>
    static List<int> ShownMembers =>
        [.. (MiscAssetDescAccessor.Desc?.corps_order ?? []).Where(i => i < Data.corpsList.Count && Data.corpsList[i].CharacterId != 0)];

    /// <summary>Once, for all maps.</summary>
    public FieldPlayer Create()
    {
        var player = mapManager.CreateFieldPlayer();
        Player = player;
        foreach (int id in MasterManager.GetList<FieldCharacterAsset>().Select(r => r.CharacterId).Distinct())
            residentCharaEntityList[id] = CreateFigure("ResidentCharaEntity");
        for (int i = 0; i < SystemConfig.Instance.MemberMaxCount; i++)
            residentPartyEntityList.Add(CreateFigure("ResidentPartyEntity"));
        Conditions.SetConditionData(residentCharaEntityList);
        foreach (var row in MasterManager.GetList<FieldCharacterAsset>())
            residentCharaEntityList[row.CharacterId]?.SetAssetStructure(mapManager.GetAssetStructure(row));
        ChangeAssetOfPartyPuppet(true);
        return player;
    }

    public FieldNonPlayer CreateFigure(string name)
    {
        var figure = mapManager.CreateNonPlayer();
        figure.Node.Name = name;
        figure.SetResidentCharaZOffset();
        return figure;
    }

    /// <summary>On another map nobody of the last scene is in the way.</summary>
    public void RegisterFigures()
    {
        foreach (var (_, figure) in residentCharaEntityList)
            Register(figure);
        foreach (var figure in residentPartyEntityList)
            Register(figure);

        static void Register(FieldNonPlayer figure)
        {
            figure.Hide(0);
            EntityManager.Instance.RegisterEntity(figure);
        }
    }

    /// <summary>The figure of somebody who can be on the field; by its character.</summary>
    public FieldNonPlayer? GetResident(int characterId) => residentCharaEntityList[characterId];

    /// <summary>The figure that plays the one who walks in front.</summary>
    public FieldNonPlayer? LeaderFigure => residentPartyEntityList[GetPickupCharacterCorpsId()];

    /// <summary>The figure of who is seen at this place in the party.</summary>
    public FieldNonPlayer? GetPartyPuppetEntity(int index) => residentPartyEntityList[GetPickupCharacterIndex(index)];

    /// <summary>By one of the numbers below 0 that stand for people of the party. Null for nobody.</summary>
    public FieldNonPlayer? GetFigure(int entityId)
    {
        if (entityId >= (int)PuppetClones.kEndOfResidentPuppetClone)
            return GetResidentPartyEntityId(-entityId) is >= 0 and var place
                ? GetPartyPuppetEntity(place)
                : residentCharaEntityList[-entityId];
        if (entityId >= (int)PuppetClones.kPartyPuppetClone5)
            return GetPartyPuppetEntity((int)PuppetClones.kPartyPuppetClone1 - entityId);
        LogManager.Instance.LogError(LogManager.Tag.General, $"IEntityAccessor.GetFieldEntity() - Invalid entity ID ({entityId})");
        return null;
    }

    public void SetCollisionEnabled(bool enabled)
    {
        foreach (var (_, figure) in residentCharaEntityList)
            figure.SetCollisionEnabled(enabled);
        foreach (var puppet in residentPartyEntityList)
            puppet.SetCollisionEnabled(enabled);
    }

    /// <summary>The position in the party of who walks in front; -1 when there is nobody.</summary>
    static int GetPickupCharacterCorpsId()
    {
        var saved = SaveMapManager.Instance.SaveData;
        int chosen = saved.PlayableCharacterCorpsId,
            leader = Data.GetLeaderIndex(chosen);
        if (chosen >= 0)
            saved.PlayableCharacterCorpsId = leader;
        return leader;
    }

    static OwnedCharacterData? CurrentPlayerCharacterData() =>
        GetPickupCharacterCorpsId() is >= 0 and var leader ? Data.GetMemberData(leader) : null;

    /// <summary>In some part of the story, and on some maps, nobody wears the coat of a trade.</summary>
    static bool IsInOwnClothes =>
        MiscAssetDescAccessor.Desc is { } misc
        && (
            misc.own_clothes_maps.Contains(Data.CurrentMapId)
            || misc.own_clothes is { from: > 0 } part && StoryFlag.IsSet(part.from) && !StoryFlag.IsSet(part.until)
        );

    /// <summary>The look of a member in its job. Null, and a line in the log, when the tables have none: the game goes on without.</summary>
    static FieldCharacterAsset? GetPartyAssetMaster(int index)
    {
        if (Data.GetMemberData(index) is not { } member)
        {
            Log.Error($"ターゲットキャラクターが存在しません。 > {index} / The party has no member at this place");
            return null;
        }
        int trade = IsInOwnClothes ? Rows.Job.walker : member.JobId,
            id = clothes.First((member.characterStatusId, trade))?.FieldCharacterAssetId ?? 0;
        var row = MasterManager.GetData<FieldCharacterAsset>(id);
        if (row is null)
            Log.Error(
                $"ターゲットキャラクターのアセットマスターが正しくありません。 > {id} / field_character_asset has no row for this member"
            );
        return row;
    }

    /// <summary>The position in the party of who is seen at this place; -1 when there are not so many.</summary>
    static int GetPickupCharacterIndex(int index) => index < 0 ? -1 : ShownMembers.Skip(index).FirstOrDefault(-1);

    /// <summary>The player's number stands for the member that walks in front, or for the figure that shows what has become of it.</summary>
    public int GetPartyLeaderAssetIdWithCondition(int entityId)
    {
        if (entityId != (int)PuppetClones.kPlayerPuppetClone)
            return entityId;
        return CurrentPlayerCharacterData() is { } leader && Conditions.SearchConditionCharacterId(leader) is >= 1 and var other
            ? -other
            : (int)PuppetClones.kPartyPuppetClone1 - GetPartyLeaderPlace();
    }

    public static int GetPartyLeaderPlace() => Math.Max(0, ShownMembers.IndexOf(GetPickupCharacterCorpsId()));

    public static int GetResidentPartyEntityId(int assetId)
    {
        if (Array.Find(MiscAssetDescAccessor.Desc?.resident_characters ?? [], r => r.asset_id == assetId) is not { is_corps: true } row)
            return kNotResidentPartyEntityId;
        if (Newest(row.character_id) is not { } id)
            return kNotResidentPartyEntityId;
        return ShownMembers.FindIndex(i => Data.corpsList[i].CharacterId == id);
    }

    public FieldEntity? GetPartyEntitySearchCharacterStatusId(int characterStatusId) =>
        Newest(characterStatusId) is { } id && Data.corpsList.FindIndex(c => c.CharacterId == id) is >= 0 and var position
            ? residentPartyEntityList[position]
            : null;

    /// <summary>Who joined last of those with this status.</summary>
    static int? Newest(int characterStatusId) =>
        Data.OwnedCharacterList.Where(c => c.IsEnableCorps && c.characterStatusId == characterStatusId).MaxBy(c => c.Id)?.Id;

    /// <summary>Somebody is always seen, even when there is no party yet; but nobody within a vehicle.</summary>
    public void ChangeAssetOfPlayer()
    {
        if (Player is not { } player || transportation.CurrentTransportation is { IsOnFoot: false } && !player.IsRiging)
            return;
        var chosen = GetPickupCharacterCorpsId() is >= 0 and var leader ? GetPartyAssetMaster(leader) : null;
        if ((chosen ?? MasterManager.GetData<FieldCharacterAsset>(kDummyAssetId)) is not { } row)
            return;
        var changed = CurrentPlayerCharacterData() is { } member ? Conditions.SearchConditionCharacterAsset(member) : null;
        Dress(player, changed ?? mapManager.GetAssetStructure(row));
        if (!player.IsRiging)
            view.SetMapScrollOffsetByCharacter(row.Id);
    }

    public void ChangeAssetOfPartyPuppet(bool setDummy)
    {
        if (MasterManager.GetData<FieldCharacterAsset>(kDummyAssetId) is not { } dummy)
            return;
        for (int i = 0; i < residentPartyEntityList.Count; i++)
        {
            if (residentPartyEntityList[i] is not { } puppet)
                continue;
            bool isTaken = i < Data.corpsList.Count && Data.corpsList[i].CharacterId != 0;
            if (isTaken || setDummy || puppet.AssetStructure is null || i >= Data.corpsList.Count)
                Dress(puppet, mapManager.GetAssetStructure((isTaken ? GetPartyAssetMaster(i) : null) ?? dummy));
        }
    }

    /// <summary>A rider changes clothes on the mount.</summary>
    public static void Dress(FieldCharaEntity figure, FieldEntityAssetStructure look)
    {
        if (figure.IsRiging)
        {
            figure.UpdateRigingCharaAsset(look);
            return;
        }
        figure.ClearSprite();
        figure.SetAssetStructure(look);
    }

    /// <summary>Some walls are none for those who are small enough.</summary>
    public void ChangeConditionCollisionEntity()
    {
        var leader = CurrentPlayerCharacterData()?.Parameter.CurrentConditionList;
        var companion = FieldCompanion.SharedConditions;
        foreach (var wall in entities.Walls)
            if (wall.Property is PropertyColliderEntity { CollisionType: not 0, ThroughConditionType: not 0 and var type })
                wall.Node.Active = !(leader?.Exists(c => c.ConditionType == type) == true && companion?.Contains(type) != false);
    }
}
