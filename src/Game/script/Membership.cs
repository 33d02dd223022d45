using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Interpreter.Instructions;

/// <summary>People join the party, leave it and come back. Scenes name them by their status, the row that they were made from.</summary>
static class Membership
{
    /// <summary>Behind it stands where each of them stood: the position, and ten times the row; or the row alone.</summary>
    const int kCharaSaveIndexOffset = 10;
    const DataStorage.Category places = DataStorage.Category.kScenarioVariable;

    static readonly OwnedCharacterClient characters = new();
    static readonly OwnedItemClient items = new();

    static UserDataManager Data => UserDataManager.Instance;
    static CorpsClient Party => CorpsClient.Instance;

    public static OwnedCharacterData? Find(int status) => Data.OwnedCharacterList.Find(c => c.characterStatusId == status);

    public static int GetCharacterIdFromStatusId(int status) =>
        Find(status)?.Id ?? throw new ErrorFactorBase($"Character is not found from OwnedCharacter. character_status_id : {status}");

    public static void UnlockCharacter(int status)
    {
        if (Find(status) is null)
            characters.AddFromMaster(MasterManager.GetData<CharacterStatus>(status), "");
    }

    /// <summary>Takes the first free position, in the row where it stood before, with all that it wears. False when there is none, or it has one.</summary>
    public static bool JoinCharacter(int status, bool needRecovery = true)
    {
        bool joinedBefore = Find(status) != null;
        UnlockCharacter(status);
        int id = GetCharacterIdFromStatusId(status),
            place = Data.corpsList.FindIndex(c => c.CharacterId == 0);
        bool joins = place >= 0 && AddMemberToCorps(status, place, Remembered(status).Row);
        if (joins && joinedBefore)
            BringEquipment(status);
        if (joins && Find(status)!.OwnedMonsterId != 0)
            Health.AddCondition(id, (int)ConditionType.Catch);
        if (needRecovery)
        {
            Health.RecoveryHp(id, 0);
            Health.RecoveryMp(id, 0, false);
        }
        return joins;
    }

    /// <summary>Whoever has stayed behind has kept up with the others. Nothing happens to who is there already.</summary>
    public static void ComeFromTheLamp(int status)
    {
        if (Find(status) is { } present && Data.corpsList.Exists(c => c.CharacterId == present.Id))
            return;
        int least = Data.GetMemberIndexList().Select(i => Data.GetMemberData(i)!.CurrentExp).DefaultIfEmpty(0).Min();
        JoinCharacter(status);
        var member = new OwnedCharacterData(Find(status)!);
        member.AdditionalExp += Math.Max(0, least - member.CurrentExp);
        characters.SetOwnedCharacter(new StatusUpProvider().Execution(member, 0));
        Health.RemoveCondition(member.Id, 0); // whoever lay down when he stayed has slept it off
        Health.RecoveryHp(member.Id, 0);
        Health.RecoveryMp(member.Id, 0, false);
    }

    /// <summary>False for who is there already.</summary>
    static bool AddMemberToCorps(int status, int position, CorpsId row)
    {
        var character = Find(status)!;
        characters.SetEnableCorps(character.Id, true);
        new UserDataClient().AddReleaseJob(character.JobId);
        if (Data.corpsList.Exists(c => c.CharacterId == character.Id))
            return false;
        Party.Set(position, character.Id, row);
        return true;
    }

    static void BringEquipment(int status)
    {
        var character = Find(status)!;
        items.AddEquipmentsItems(character.Id);
        items.FiexedEquipCount();
        foreach (var (slot, item) in character.EquipmentData.ToArray())
            if (!item.IsRemoveItem)
                characters.SetEquip(character.Id, slot, item);
    }

    /// <summary>Its things go with it; who was not in the party leaves nothing and takes nothing.</summary>
    public static void SecededCharacter(int status, bool isRemoveCondition)
    {
        int id = GetCharacterIdFromStatusId(status),
            place = Data.corpsList.FindIndex(c => c.CharacterId == id);
        if (place >= 0)
            DataStorage.Instance.Set(places, status + kCharaSaveIndexOffset, (int)Data.corpsList[place].Id);
        bool wasThere = Find(status)!.IsEnableCorps;
        characters.SetEnableCorps(id, false);
        if (place >= 0)
            Party.Remove(place);
        if (wasThere)
            items.RemoveEquipmentsItems(id);
        items.FiexedEquipCount();
        if (isRemoveCondition)
            Health.RemoveCondition(id, 0);
    }

    static (int? Position, CorpsId Row) Remembered(int status)
    {
        int value = DataStorage.Instance.Get(places, status + kCharaSaveIndexOffset),
            row = value < 10 ? value : value / 10;
        return (value < 10 ? null : value % 10, row == (int)CorpsId.Back ? CorpsId.Back : CorpsId.Front);
    }

    public static void SaveCorps()
    {
        for (int i = 0; i < Data.corpsList.Count; i++)
            if (
                Data.corpsList[i] is { CharacterId: not 0 } corps
                && Data.OwnedCharacterList.Find(c => c.Id == corps.CharacterId) is { } member
            )
                DataStorage.Instance.Set(places, member.characterStatusId + kCharaSaveIndexOffset, i + 10 * (int)corps.Id);
    }

    /// <summary>Who has no place of his own, or finds it taken, gets a free one.</summary>
    public static void RestoreCorps()
    {
        for (int i = 0; i < Data.corpsList.Count; i++)
            Party.Remove(i);
        foreach (
            var member in Data.OwnedCharacterList.Where(c => c.IsEnableCorps).OrderBy(c => Remembered(c.characterStatusId).Position is null)
        )
        {
            var (position, row) = Remembered(member.characterStatusId);
            int place =
                position is { } p && p < Data.corpsList.Count && Data.corpsList[p].CharacterId == 0
                    ? p
                    : Data.corpsList.FindIndex(c => c.CharacterId == 0);
            if (place >= 0)
                Party.Set(place, member.Id, row);
        }
    }

    /// <summary>Somebody goes on with all that another one has learned and wears.</summary>
    public static void TakeOver(int from, int to)
    {
        UnlockCharacter(to);
        var source = Find(from) ?? throw new ErrorFactorBase($"Character is not found from OwnedCharacter. character_status_id : {from}");
        items.AddEquipmentsItems(source.Id);
        items.FiexedEquipCount();

        var target = new OwnedCharacterData(Find(to)!) { AdditionalExp = source.CurrentExp };
        target.LearningAbilitys.AddRange(source.LearningAbilitys);
        target.OwnedJobDataList.Clear();
        target.OwnedJobDataList.AddRange(source.OwnedJobDataList.Select(j => j.Clone()));
        target = new StatusUpProvider().Execution(target, 0);
        characters.SetOwnedCharacter(target);
        characters.ChangeCommand(target.Id, source.JobId);
        characters.SwitchJob(target.Id, source.JobId);
        for (int i = 0; i < source.EquipmentAbilitys.Count; i++)
            if (source.EquipmentAbilitys[i] != 0)
                characters.SetJobAbility(target.Id, i, source.EquipmentAbilitys[i]);
            else
                characters.RemoveJobAbility(target.Id, i);
        foreach (var owned in source.OwnedAbilityList)
            if (!Find(to)!.OwnedAbilityList.Exists(a => a.Ability.Id == owned.Ability.Id))
                characters.AddAbility(target.Id, owned.Ability.Id);
        foreach (var (slot, item) in source.EquipmentData.ToArray())
            if (!item.IsRemoveItem)
                characters.SetEquip(target.Id, slot, item);
        SecededCharacter(to, true);
    }
}
