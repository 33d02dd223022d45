/*
 * Rebuilds a character from its saved JSON and adds it to the party's list. AddFromJson first
 * fills the new object from the save: commands, abilities, jobs, equipment, parameters and slots.
 * Then it lets the job provider update the values, adds the character to the list, and completes
 * it with BringAlong and a sort. Many saved fields are JSON texts themselves and are read one by
 * one through SavedText; a list or map that comes back as null counts as empty.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

// Characters of a saved game.
partial class OwnedCharacterClient
{
    /// <summary>
    /// Rebuilds a saved character; its things must be in the inventory already. What the tables no longer know is left out, with a line in the log.
    /// </summary>
    public void AddFromJson(string json, bool isClear, bool isExtraLibrary)
    {
        if (SavedText.Record<OwnedCharacterSaveData>(json) is not { } saved)
        {
            Log.Error("OwnedCharacter Json Not Found");
            return;
        }
        // Both early returns come before any shared list is changed, so a character that cannot be
        // read leaves the party as it was.
        if (MasterManager.GetData<CharacterStatus>(saved.CharacterStatusId) is not { } status)
        {
            Log.Error("OwnedCharacterClient Add Error : id not found");
            return;
        }
        // A saved job that the tables lack gives way to the job of the status row.
        var character = new OwnedCharacterData(status)
        {
            Id = saved.Id,
            Name = PresentName(status, saved.Name),
            JobId = SavedText.Known<Job>(saved.JobId, saved.Name)?.Id ?? status.JobId,
            IsEnableCorps = saved.IsEnableCorps,
            AdditionalExp = saved.AdditionalExp,
            OwnedMonsterId = saved.OwnedMonsterId,
            MagicStoneId = saved.MagicStoneId,
            MagicLearningValue = saved.MagicLearningValue,
            NumberOfButtles = saved.NumberOfButtles,
        };
        // Known gives null for an id without a row, and OfType drops those nulls.
        character.CommandList.AddRange(Ids(saved.CommandList).Select(id => SavedText.Known<Command>(id, saved.Name)).OfType<Command>());
        AddCommandsOfStatus(character); // older games lack some
        // Comes after both sources of commands, so it judges the whole list. With isExtraLibrary
        // the touch commands are chosen, whatever the settings say.
        SettleSystemCommands(character.CommandList, isExtraLibrary || SystemConfig.Instance.IsTouchOperation());

        // Without a readable list in the save, the character keeps the slot data it was created
        // with.
        if (SavedText.List<string>(saved.AbilitySlotDataList) != null)
            character.OwnedAbilitySlotDataList =
            [
                .. SavedText.Records<OwnedAbilitySlotSaveData>(saved.AbilitySlotDataList).Select(s => new OwnedAbilitySlotData(s)),
            ];
        character.OwnedAbilityList.AddRange(
            SavedText.Records<OwnedAbilitySaveData>(saved.AbilityList).Select(a => a.ToAbility()).OfType<OwnedAbility>()
        );
        // The party's own record is completed from what each loaded character can do.
        foreach (var ability in character.OwnedAbilityList)
            Data.LearnedAbilityList.AddOnce(ability.Ability.Id);
        character.OwnedJobDataList.AddRange(SavedText.Records<OwnedJobData>(saved.JobList));

        // The key is the slot number and the value the JSON of one item, which is read in a second
        // step.
        foreach (var (slot, text) in SavedText.Map<int, string>(saved.EquipmentList) ?? [])
            Wear(character, (EquipSlotType)slot, SavedText.Record<OwnedItemSaveData>(text), isClear);
        // Copies the content ids without calling Grant, which would add a second entry for
        // whatever the saved lists above already brought.
        character.EquipmentAbilitys.AddRange(Ids(saved.EquipmentAbilitys));
        character.Parameter.FromJson(saved.Parameter);
        character.UpdateParameter();
        character.AdditionOrderOwnedAbilityIds.AddRange(Ids(saved.AdditionOrderOwnedAbilityIds));
        character.LearningAbilitys.AddRange(Ids(saved.LearningAbilitys));
        character.SortOrderOwnedAbilityIds.AddRange(Ids(saved.SortOrderOwnedAbilityIds));
        // Keys are command ids, values are JSON lists of abilities. An entry that cannot be read
        // stays in the list as null, so the others keep their positions.
        foreach (var (id, text) in SavedText.Map<int, string>(saved.AbilityDictionary) ?? [])
            if (SavedText.Known<Command>(id, saved.Name) is { } command)
                character.AbilityDictionary[command] =
                [
                    .. (SavedText.List<string>(text) ?? []).Select(a => SavedText.Record<OwnedAbilitySaveData>(a)?.ToAbility()),
                ];
        foreach (var (target, level) in SavedText.Map<SkillLevelTarget, int>(saved.SkillLevelTargets) ?? [])
            character.SkillLevelTargets[target] = level;

        Title.JobInfomationProvider.ChangeParameter(character, character.JobId);
        Title.JobInfomationProvider.UpdateAbilityParameter(character);
        character.Parameter.RestoreCurrentHpAndMp();
        // Must come before the next two calls: UpdateNameTag searches this list, and BringAlong
        // may call SetJobAbility, which finds its character here by id.
        Characters.Add(character);
        UpdateNameTag(character.characterStatusId);
        BringAlong(character);
        // SetJobAbility sorts only when it has set something, so this call covers the load in
        // which BringAlong found nothing to set.
        Title.CommandSortProvider.SortBattleCommand(character);
    }

    /// <summary>Who never got another name has that of the present language, in whichever the game was saved.</summary>
    static string PresentName(CharacterStatus status, string saved)
    {
        // The text lists the default name in each language, parted by '|'. With "Held|Hero", a
        // saved Held becomes the name of the present language, while a name that is not in the
        // list stays as saved.
        string inAllLanguages = ContentUtitlity.Text(status.MesIdName + "_IN_ALL");
        return inAllLanguages.Split('|').Contains(saved) ? ContentUtitlity.Text(status.MesIdName) : saved;
    }

    static List<int> Ids(string text) => SavedText.List<int>(text) ?? [];

    /// <summary>
    /// Puts a saved piece on again, or leaves the slot empty when the party does not have it. Who is away brings things along; beyond
    /// the ending the title decides.
    /// </summary>
    void Wear(OwnedCharacterData character, EquipSlotType slot, OwnedItemSaveData? saved, bool isClear)
    {
        // A piece missing from the inventory empties the slot for somebody in the party, and after
        // the ending for anybody unless DressesAbsent says otherwise. Before the ending, somebody
        // absent wears it all the same.
        if (
            saved is null
            || MasterManager.GetData<Content>(saved.ContentId) is not { } content
            || !new OwnedItemClient().HasItem(content.Id) && (character.IsEnableCorps || isClear && !Title.CompleteData.DressesAbsent())
        )
            Empty(character, Items, slot);
        else
            SetEquip(character, slot, content, false);
        // SetEquip is given the content and not the saved record, so the count is carried over
        // afterwards. The comparison of ids skips a slot that was left empty or holds something
        // else.
        if (character.EquipmentData.GetValueOrDefault(slot) is { } worn && worn.ContentId == saved?.ContentId)
            worn.Count = saved.Count;
    }

    /// <summary>A game saved with other screens has their system commands: it gets those of the present ones.</summary>
    static void SettleSystemCommands(List<Command> commands, bool touch)
    {
        foreach (var command in MasterManager.GetList<Command>())
        {
            // Commands of other types are left alone, and so are those without a SubCommand row,
            // which IsForScreens allows on both kinds of screens.
            if (
                (CommandType)command.CommandType is not (CommandType.Extra or CommandType.LimitedTurnBattle or CommandType.LimitedATBBattle)
                || subCommands.First(command.Id) is null
            )
                continue;
            bool hasLike = commands.Exists(c => IsLike(c, command));
            if (!IsForScreens(command, touch))
            {
                if (hasLike)
                    commands.Remove(command);
            }
            else if (!hasLike)
                commands.Add(command);
        }
    }

    /// <summary>
    /// Goes by type and name instead of id, so the touch and the key variant of one command count
    /// as alike.
    /// </summary>
    static bool IsLike(Command a, Command b) => a.CommandType == b.CommandType && a.MesIdName == b.MesIdName;
}
