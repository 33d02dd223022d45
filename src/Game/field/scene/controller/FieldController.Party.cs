using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Entity.Field;
using Vorn.Management;

namespace Vorn.Map;

/// How the party looks: one member walks for all, in the clothes of its job; what a condition does to its body is seen, too.
partial class FieldController
{
    static readonly ConditionType[] bodyConditions = [ConditionType.Child, ConditionType.Frog];
    static readonly MasterIndex<CharacterAsset, (int, int)> clothes = new(r => (r.CharacterStatusId, r.JobId));

    readonly ConditionAssetControl conditionAssetControl = new();

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>The positions in the party that are taken, in the order in which the party is seen.</summary>
    static List<int> ShownMembers =>
        [.. (MiscAssetDescAccessor.Desc?.corps_order ?? []).Where(i => i < Data.corpsList.Count && Data.corpsList[i].CharacterId != 0)];

    /// <summary>The position in the party of who walks in front; -1 when there is nobody.</summary>
    int GetPickupCharacterCorpsId()
    {
        var saved = SaveMapManager.Instance.SaveData;
        var taken = Data.GetMemberIndexList();
        int chosen = saved.PlayableCharacterCorpsId,
            leader = taken.Contains(chosen) ? chosen : taken.FirstOrDefault(-1);
        if (chosen >= 0)
            saved.PlayableCharacterCorpsId = leader;
        return leader;
    }

    OwnedCharacterData? CurrentPlayerCharacterData() =>
        GetPickupCharacterCorpsId() is >= 0 and var leader ? Data.GetMemberData(leader) : null;

    FieldCharacterAsset? GetPickupCharacter() => GetPickupCharacterCorpsId() is >= 0 and var leader ? GetPartyAssetMaster(leader) : null;

    /// <summary>The look of a member in its job. Null, and a line in the log, when the tables have none: the game goes on without.</summary>
    static FieldCharacterAsset? GetPartyAssetMaster(int index)
    {
        if (Data.GetMemberData(index) is not { } member)
        {
            Log.Error($"ターゲットキャラクターが存在しません。 > {index}");
            return null;
        }
        int id = clothes.First((member.characterStatusId, member.JobId))?.FieldCharacterAssetId ?? 0;
        var row = MasterManager.GetData<FieldCharacterAsset>(id);
        if (row is null)
            Log.Error($"ターゲットキャラクターのアセットマスターが正しくありません。 > {id}");
        return row;
    }

    /// <summary>The position in the party of who is seen at this place; -1 when there are not so many.</summary>
    static int GetPickupCharacterIndex(int index) => index < 0 ? -1 : ShownMembers.Skip(index).FirstOrDefault(-1);

    public void ChangeAssetPartyCharacter(bool setDummy)
    {
        ChangeAssetOfPlayer();
        ChangeAssetOfPartyPuppet(setDummy);
        ChangeCompanionEntityAsset();
        ChangeConditionCollisionEntity();
    }

    public void ChangePlayableCharacter(int corpsId)
    {
        SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId = corpsId;
        ChangeAssetPartyCharacter(true);
    }

    /// <summary>Somebody is always seen, even when there is no party yet.</summary>
    void ChangeAssetOfPlayer()
    {
        if (transportation.CurrentTransportation is { IsOnFoot: false })
            return;
        if (
            player is null
            || (GetPickupCharacter() ?? MasterManager.GetData<FieldCharacterAsset>(Rows.FieldCharacterAsset.ilse)) is not { } row
        )
            return;
        var changed = CurrentPlayerCharacterData() is { } leader ? conditionAssetControl.SearchConditionCharacterAsset(leader) : null;
        Dress(player, changed ?? mapManager.GetAssetStructure(row));
        SetMapScrollOffsetByCharacter(row.Id);
    }

    void ChangeAssetOfPartyPuppet(bool setDummy)
    {
        if (MasterManager.GetData<FieldCharacterAsset>(Rows.FieldCharacterAsset.ilse) is not { } dummy)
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
    static void Dress(FieldCharaEntity figure, FieldEntityAssetStructure look)
    {
        if (figure.IsRiging)
        {
            figure.UpdateRigingCharaAsset(look);
            return;
        }
        figure.ClearSprite();
        figure.SetAssetStructure(look);
    }

    /// <summary>Everybody who can be on the field gets sprites, once the tables and pictures are there.</summary>
    void SetPartyCharacterAsset()
    {
        foreach (var row in MasterManager.GetList<FieldCharacterAsset>())
            residentCharaEntityList[row.CharacterId]?.SetAssetStructure(mapManager.GetAssetStructure(row));
        ChangeAssetOfPartyPuppet(true);
    }

    void ChangeCompanionEntityAsset()
    {
        if (
            SaveMapManager.Instance.CompanionEntity is not { } saved
            || MasterManager.GetData<FieldCharacterAsset>(saved.FieldCharacterAssetId) is not { } row
        )
            return;
        UpdateCompanionEntityCondition(row.Id);
        var look = conditionAssetControl.SearchConditionCharacterAsset(saved.ConditionTypeList) ?? mapManager.GetAssetStructure(row);
        if (companionEntity is { } companion)
            Dress(companion, look);
        if (companionPuppetEntity is { } puppet)
            Dress(puppet, look);
    }

    static bool IsAffected(int companionAssetId) =>
        Array.Find(MiscAssetDescAccessor.Desc?.affected_condition_companion_list ?? [], r => r.character_asset_id == companionAssetId)
            is not { affected: false };

    /// <summary>What has happened to all of the party happens to the companion, and ends with the last who has it.</summary>
    static void UpdateCompanionEntityCondition(int fieldCharacterAssetId)
    {
        if (!IsAffected(fieldCharacterAssetId) || SaveMapManager.Instance.CompanionEntity is not { ConditionTypeList: var worn })
            return;
        var members = Data.GetMemberIndexList().ConvertAll(i => Data.GetMemberData(i)!);
        foreach (var type in bodyConditions)
        {
            int count = members.Sum(m => m.Parameter.CurrentConditionList.Count(c => c.ConditionType == (int)type));
            if (count == 0)
                worn.Remove((int)type);
            else if (count == members.Count && !worn.Contains((int)type))
                worn.Add((int)type);
        }
    }

    /// <summary>Some walls are none for those who are small enough.</summary>
    void ChangeConditionCollisionEntity()
    {
        var leader = CurrentPlayerCharacterData()?.Parameter.CurrentConditionList;
        var companion =
            SaveMapManager.Instance.CompanionEntity is { } saved && IsAffected(saved.FieldCharacterAssetId)
                ? saved.ConditionTypeList
                : null;
        foreach (var wall in colliderEntityList)
            if (wall.Property is PropertyColliderEntity { CollisionType: not 0, ThroughConditionType: not 0 and var type })
                wall.Node.Active = !(leader?.Exists(c => c.ConditionType == type) == true && companion?.Contains(type) != false);
    }
}
