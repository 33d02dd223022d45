/*
 * Brings new characters into the party, keeps their names in the texts up to date, and holds the
 * lookups that the whole class uses. AddFromMaster builds a character from its status row with
 * commands, abilities, equipment and level, adds it to the list, and only then runs the job steps,
 * which find it by id. The fields here are indexes over master tables; the characters themselves
 * live in UserDataManager and are reached through it at each access. Names flow from the character
 * through UpdateNameTag or UpdateChracterName into MessageManager and the name provider.
 */
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Changes the characters of the game in progress by its rules.</summary>
public sealed partial class OwnedCharacterClient
{
    /// <summary>
    /// These indexes are asked in two ways: the indexer gives the rows of a key to loop over, and
    /// First gives one row or null.
    /// </summary>
    static readonly MasterIndex<AbilityRandomGroup, int> startingAbilities = new(r => r.GroupId);
    static readonly MasterIndex<CharacterDefaultName, int> names = new(r => r.CharacterId);
    static readonly MasterIndex<SubCommand, int> subCommands = new(r => r.CommandId);

    static UserDataManager Data => UserDataManager.Instance;
    static List<OwnedCharacterData> Characters => Data.OwnedCharacterList;
    static ProviderManager Title => ProviderManager.Instance;

    /// <summary>
    /// Gives null without a line in the log; the overload with a complaint writes one.
    /// </summary>
    static OwnedCharacterData? Find(int id) => Characters.Find(c => c.Id == id);

    /// <summary>The character, or a line in the log.</summary>
    static OwnedCharacterData? Find(int id, string complaint)
    {
        var character = Find(id);
        if (character is null)
            Log.Error("OwnedCharacterClient " + complaint);
        return character;
    }

    /// <summary>
    /// Empties the existing list instead of replacing it, so whoever holds a reference to it sees
    /// the change.
    /// </summary>
    public void Initialize() => Characters.Clear();

    /// <summary>A new character joins, with all that its row gives it. Without a name it has its default one.</summary>
    public void AddFromMaster(CharacterStatus? master, string name)
    {
        if (master is null)
        {
            Log.Error("OwnedCharacterClient Add Error : id not found");
            return;
        }
        // The id is one above the highest in use: 1, 2 and 5 lead to 6, and an empty party starts
        // with 1.
        var character = new OwnedCharacterData(master)
        {
            Id = Characters.Select(c => c.Id).DefaultIfEmpty(0).Max() + 1,
            IsEnableCorps = true,
            Name = name != "" ? name : ContentUtitlity.Text(master.MesIdName),
            JobId = master.JobId,
        };
        AddCommandsOfStatus(character);
        foreach (var row in startingAbilities[master.AbilityRandomGroupId])
            AddStartingAbility(character, row.AbilityId);
        Title.InitialPossessionAbilityProvider.UpdateAbilityData(character);
        AbilityUtility.SetTargetAbilityList(character);

        Dress(character, master);
        character.UpdateParameter();
        // The first job is entered here, so ReleaseJob below finds it and does not add it a second
        // time.
        character.OwnedJobDataList.Add(new() { Id = master.JobId, Level = 1 });
        character.Parameter.AddtionalLevel = ExpUtility.GetExpLevel(
            character.GetExpTableGroupId(),
            character.CurrentExp,
            ExpTableType.LevelExp
        );

        bool touch = SystemConfig.Instance.IsTouchOperation();
        // Both tests must pass: a Defence command whose SubCommand row is for touch is left out
        // when the game is played with keys.
        character.CommandList.AddRange(MasterManager.GetList<Command>().Where(c => IsForEverybody(c) && IsForScreens(c, touch)));
        // From here on the character can be found by id. ReleaseJob, ChangeCommand, SwitchJob and
        // the SetJobAbility inside BringAlong would not find it earlier and would change nothing.
        Characters.Add(character);
        UpdateNameTag(character.characterStatusId);

        foreach (var job in Data.ReleasedJobs.ToArray())
            ReleaseJob(character.Id, job.Id);
        if (SystemConfig.Instance.IsAddMagicFromHistry())
            UpdateOwnedMagicFromHisotry();
        // The job is the present one already, so its commands are taken out and added again. What
        // counts is that this also opens the free slots, which BringAlong needs below.
        ChangeCommand(character.Id, character.JobId);
        // Takes effect only if the party has released this job; otherwise it returns without
        // updating anything.
        SwitchJob(character.Id, character.JobId);
        BringAlong(character);
        Title.JobInfomationProvider.SetSkillLevel(character);
        // A character with a base maximum of its own is finished here. For the others the job
        // provider sets the maxima first, and then HP and MP are filled up to them.
        if (character.Parameter.BaseMaxHp != 0)
            return;
        Title.JobInfomationProvider.UpdateMaxHP(character);
        Title.JobInfomationProvider.UpdateMaxMP(character);
        (character.Parameter.CurrentHP, character.Parameter.CurrentMP) = (
            character.Parameter.ConfirmedMaxHp(),
            character.Parameter.ConfirmedMaxMp()
        );
    }

    /// <summary>Puts on the equipment of the row, and adds it to the party's things.</summary>
    void Dress(OwnedCharacterData character, CharacterStatus master)
    {
        // The number of the column is also the number of the slot, so the third content goes into
        // slot 3. Columns without a known content are skipped.
        for (int i = 1; i <= 6; i++)
        {
            if (MasterManager.GetData<Content>(master.ContentIdAt(i)) is not { } content)
                continue;
            // The piece has to be in the inventory too: when the game is loaded, Wear empties a
            // party member's slot whose item is not there.
            new OwnedItemClient().AddOwnedItem(content, 1);
            SetEquip(character, (EquipSlotType)i, content, false);
        }
    }

    /// <summary>
    /// AddFromMaster gives commands of these types to each new character, whatever the status row
    /// or the job says.
    /// </summary>
    static bool IsForEverybody(Command command) =>
        (CommandType)command.CommandType
            is CommandType.Extra
                or CommandType.LimitedTurnBattle
                or CommandType.LimitedATBBattle
                or CommandType.Change
                or CommandType.Defence;

    /// <summary>What the character could do in any trade.</summary>
    static void AddCommandsOfStatus(OwnedCharacterData character)
    {
        // AddOnce lets a load run this after the saved commands without doubling them.
        for (int i = 1; i <= 6; i++)
            if (MasterManager.GetData<Command>(character.CharacterStatus.CommandIdAt(i)) is { } command)
                character.CommandList.AddOnce(command);
    }

    static void AddStartingAbility(OwnedCharacterData character, int abilityId)
    {
        if (MasterManager.GetData<Ability>(abilityId) is not { } ability)
        {
            Log.Error($"There is no ability {abilityId} for {character.Name} to start with");
            return;
        }
        // An ability without a content is still owned, but gets no place in the order of addition.
        // That list holds content ids, while LearnedAbilityList holds ability ids.
        var content = ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, abilityId);
        character.OwnedAbilityList.Add(
            new(
                ability,
                content,
                SystemConfig.Instance.IsTransferSkillLevel() ? ExpUtility.GetLevelExp(ability.UseValue, ExpTableType.LevelExp) : 0
            )
        );
        if (content != null)
            character.AdditionOrderOwnedAbilityIds.AddOnce(content.Id);
        Data.LearnedAbilityList.AddOnce(abilityId);
    }

    /// <summary>Whether the screens of this kind have the command. Most commands are in all of them.</summary>
    static bool IsForScreens(Command command, bool touch) =>
        subCommands.First(command.Id) is not { } row
        || (SubCommandType)row.TypeId == SubCommandType.Common
        || (SubCommandType)row.TypeId == (touch ? SubCommandType.Touch : SubCommandType.KeyInput);

    /// <summary>Writes a changed copy back.</summary>
    public void SetOwnedCharacter(OwnedCharacterData data)
    {
        if (Characters.FindIndex(c => c.Id == data.Id) is >= 0 and var place)
        {
            // Settled on the data first, so the new object is built from the updated conditions.
            // After that the list holds this new object, and neither data nor the earlier one is
            // the party's character any more.
            ConditionUtility.UpdateDying(data.Parameter);
            Characters[place] = new(data);
        }
        // Runs even when no character has this id.
        new OwnedItemClient().FiexedEquipCount();
    }

    public void SetEnableCorps(int characterId, bool value)
    {
        if (Find(characterId, "SetEnableCorps Error : id not found") is { } character)
            character.IsEnableCorps = value;
    }

    public void UpdateParameter() => Characters.ForEach(c => c.UpdateParameter());

    public void UpdateName(int characterId, string name)
    {
        if (Find(characterId, "UpdateName Error : id not found") is not { } character)
            return;
        // The name has to be set first, because UpdateNameTag reads it from the character.
        character.Name = name;
        UpdateNameTag(character.characterStatusId);
    }

    /// <summary>Texts call the character by its present name. While a saved game is read, they go on with the names of the present one.</summary>
    public void UpdateNameTag(int characterStatusId)
    {
        // The tag belongs to the status row and not to the character's id. If two characters share
        // a status, the first in the list gives the name.
        if (
            UserDataManager.IsReading
            || !MessageManager.IsAvailable
            || names.First(characterStatusId) is not { } row
            || Characters.Find(c => c.characterStatusId == characterStatusId) is not { } character
        )
            return;
        MessageManager.Instance!.SetName(row.TagName, character.Name);
        Title.NameReplaceProvider.UpdateMemberNameTag(character.Id);
    }

    /// <summary>Texts call everybody by the present name, and those who have not joined by their default one.</summary>
    public void UpdateChracterName()
    {
        if (!MessageManager.IsAvailable)
            return;
        // The default names go in first and are then overwritten for those who have joined. The
        // other way round, the defaults would replace chosen names.
        foreach (var row in MasterManager.GetList<CharacterDefaultName>())
            MessageManager.Instance!.SetName(row.TagName, ContentUtitlity.Text(row.MesIdName));
        foreach (var character in Characters)
            if (names.First(character.characterStatusId) is { } row)
                MessageManager.Instance!.SetName(row.TagName, character.Name);
        MessageManager.Instance!.SetValue("WRITTEN_NAME", UserDataManager.Instance.WrittenName); // a place's, not somebody's
        Title.NameReplaceProvider.UpdateAllMemberNameTag();
    }

    /// <summary>What the character learns while the game explains itself.</summary>
    public void SetTutorialData(int characterId)
    {
        if (Find(characterId, "SetTutorialData Error : id not found") is not { } character)
            return;
        // Replaces what was learned before. The numbers are content ids, like those that
        // BringAlong puts into this list.
        character.LearningAbilitys.Clear();
        character.LearningAbilitys.AddRange([882, 899, 924, 930, 337, 345]);
    }

    /// <summary>For developers: everybody takes the trade that is paired with the present one.</summary>
    public void DEBUG_JobSwitch()
    {
        // Writes JobId alone; commands, slots and parameters are not touched here, unlike with
        // ChangeCommand and SwitchJob.
        foreach (var character in Characters)
            if (MasterManager.GetData<Job>(DEBUG_SwitchJob(character.JobId)) is { } job)
                character.JobId = job.Id;
    }

    /// <summary>
    /// Pairs 1 with 7, 2 with 8 and so on up to 6 with 12, in both directions, so applying it twice
    /// gives the first value again. Values outside 1 to 12 give 0.
    /// </summary>
    public int DEBUG_SwitchJob(int value) =>
        value switch
        {
            >= 1 and <= 6 => value + 6,
            >= 7 and <= 12 => value - 6,
            _ => 0,
        };
}
