/*
 * Gives a character the commands of a job, makes that job the present one, and fills the free
 * slots with learned content. ChangeCommand has to run while JobId still names the old job,
 * because it takes back that job's commands; SwitchJob then writes JobId and updates what follows
 * from it. A slot is an index into EquipmentAbilitys, whose entry is a content id, or 0 when the
 * slot is free. Content set into a slot is also granted to OwnedAbilityList or CommandList, and is
 * taken back from there when the slot is changed or emptied.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Systems;

namespace Vorn.Management;

// Jobs, the commands that come with them, and the free slots into which learned abilities and commands are set.
partial class OwnedCharacterClient
{
    public sealed class JobNotFoundException(int jobId) : Exception($"Job is not found : {jobId}");

    /// <summary>Rows of the lessons that tell what somebody could do before he had any trade: value1 is who.</summary>
    const int broughtAlong = 6;
    /// <summary>
    /// Rows of other types all get key 0, so a lookup by a nonzero characterStatusId does not meet
    /// them.
    /// </summary>
    static readonly MasterIndex<Learning, int> ownCommands = new(r => r.TypeId == broughtAlong ? r.Value1 : 0);

    /// <summary>
    /// Throws for an unknown id, where Find answers null. The methods that change a character call
    /// it before their first change, so a wrong job leaves nothing half done.
    /// </summary>
    static Job GetJob(int jobId) => MasterManager.GetData<Job>(jobId) ?? throw new JobNotFoundException(jobId);

    /// <summary>
    /// Reads places 1 to 5 and drops the empty ones: a job with 7, 0, 0, 9, 0 yields 7 and 9.
    /// </summary>
    static IEnumerable<int> Commands(Job job) => Enumerable.Range(1, 5).Select(job.ChangeCommandAt).Where(id => id != 0);

    /// <summary>The commands of this job take the place of those of the present one. Comes before <see cref="SwitchJob"/>.</summary>
    public void ChangeCommand(int characterId, int jobId)
    {
        if (Find(characterId, "AddCommand Error : id not found") is not { } character)
            return;
        // Called just for its exception: an unknown job must stop here, before the old commands
        // are gone and no new ones can follow.
        GetJob(jobId);
        RemoveJobCommand(character, character.JobId);
        AddJobCommand(character, jobId);
        Title.JobInfomationProvider.ChangeCommand(character, jobId);
    }

    /// <summary>
    /// Takes out one entry for each command id, so a second copy, for instance one granted through
    /// a slot, stays in the list.
    /// </summary>
    public void RemoveJobCommand(OwnedCharacterData character, int jobId)
    {
        foreach (int id in Commands(GetJob(jobId)))
            RemoveFirst(character.CommandList, c => c.Id == id);
    }

    /// <summary>Empties the free slots, of which the new job has one for each of its middle places without a command, and adds its commands.</summary>
    public void AddJobCommand(OwnedCharacterData character, int jobId)
    {
        var job = GetJob(jobId);
        // Has to run before the Clear below, while the slots still name what they granted.
        // Otherwise those abilities and commands would stay with no slot to account for them.
        foreach (int contentId in character.EquipmentAbilitys)
            if (MasterManager.GetData<Content>(contentId) is { } content)
                TakeBack(character, content);
        character.EquipmentAbilitys.Clear();
        // Places 1 and 5 give no slot. If places 2 to 4 hold 12, 0 and 0, and 12 has a command
        // content, the job gets two slots, both free.
        for (int place = 2; place <= 4; place++)
            if (ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommandAt(place)) is null)
                character.EquipmentAbilitys.Add(0);
        foreach (int id in Commands(job))
            if (MasterManager.GetData<Command>(id) is { } command)
                character.CommandList.AddOnce(command);
    }

    /// <summary>Makes it the present job, if the party has it.</summary>
    public void SwitchJob(int characterId, int jobId)
    {
        // GetJob comes first, so an unknown job throws even if there is no such character. A known
        // job that is not released ends here without a line in the log.
        if (!Data.ReleasedJobs.Contains(GetJob(jobId)) || Find(characterId) is not { } character)
            return;
        // The sort and the name tag below are not told the job, so JobId has to be right before
        // they run.
        character.JobId = jobId;
        ChangeParameter(characterId, jobId);
        Title.CommandSortProvider.SortBattleCommand(character);
        Title.NameReplaceProvider.UpdateMemberNameTag(characterId);
    }

    public void ChangeParameter(int characterId, int jobId)
    {
        if (Find(characterId, "ChangeParameter Error : id not found") is { } character)
            Title.JobInfomationProvider.ChangeParameter(character, jobId);
    }

    /// <summary>What he is known for lies in a free place, as if a trade had taught it. Older games lack it.</summary>
    void BringAlong(OwnedCharacterData character)
    {
        // AddFromMaster has added these already, and the check keeps them from standing twice.
        // After a load, the loop adds those that the save lacks.
        foreach (var row in startingAbilities[character.CharacterStatus.AbilityRandomGroupId])
            if (!character.OwnedAbilityList.Exists(a => a.Ability.Id == row.AbilityId))
                AddStartingAbility(character, row.AbilityId);
        foreach (var own in ownCommands[character.characterStatusId])
        {
            // Looked up anew for each row, because SetJobAbility may have filled a slot in the
            // pass before. IndexOf gives -1 when none is free.
            int free = character.EquipmentAbilitys.IndexOf(0);
            // AddOnce stands first, so the content is learned even when it cannot be set. Content
            // learned earlier is not set again, so a slot that was emptied on purpose stays empty
            // after the next load.
            if (character.LearningAbilitys.AddOnce(own.ContentId) && free >= 0 && Title.JobInfomationProvider.IsSuppinJob(character.JobId))
                SetJobAbility(character.Id, free, own.ContentId);
        }
    }

    /// <summary>
    /// A job already in the list keeps its level, so repeated calls do no harm. Data.ReleasedJobs,
    /// which SwitchJob asks, is not touched here.
    /// </summary>
    public void ReleaseJob(int characterId, int jobId)
    {
        if (
            MasterManager.GetData<Job>(jobId) != null
            && Find(characterId) is { } character
            && !character.OwnedJobDataList.Exists(j => j.Id == jobId)
        )
            character.OwnedJobDataList.Add(new() { Id = jobId, Level = 1 });
    }

    /// <summary>Sets a learned ability or command into a free slot. What cannot be set changes nothing.</summary>
    public void SetJobAbility(int characterId, int slotIndex, int contentId)
    {
        if (GetSlotOwner(characterId, slotIndex, "SetJobAbility") is not { } character)
            return;
        if (MasterManager.GetData<Content>(contentId) is not { } content)
        {
            Complain($"SetJobAbility content Not Found : Id = {contentId}");
            return;
        }
        // Grant depends on this check: it takes whatever is not an ability for a command, and
        // looks up the row without a test for null.
        if (!CanGrant(content))
        {
            Complain($"SetJobAbility invalited content Type : {content.TypeId}");
            return;
        }
        // The old content goes before the new one comes, so setting what the slot already holds
        // takes one entry out and puts one in.
        if (MasterManager.GetData<Content>(character.EquipmentAbilitys[slotIndex]) is { } old)
            TakeBack(character, old);
        character.EquipmentAbilitys[slotIndex] = contentId;
        Grant(character, content);
        Title.JobInfomationProvider.UpdateAbilityParameter(character);
        Title.CommandSortProvider.SortBattleCommand(character);
    }

    public void RemoveJobAbility(int characterId, int slotIndex)
    {
        if (GetSlotOwner(characterId, slotIndex, "RemoveJobAbility") is not { } character)
            return;
        if (MasterManager.GetData<Content>(character.EquipmentAbilitys[slotIndex]) is { } old)
            TakeBack(character, old);
        // The slot is marked free, not removed, so the indexes of the other slots keep their
        // meaning.
        character.EquipmentAbilitys[slotIndex] = 0;
        Title.JobInfomationProvider.UpdateAbilityParameter(character);
    }

    /// <summary>
    /// Answers the character only if the slot exists. The cast to uint turns -1 into 4294967295, so
    /// one comparison refuses negative indexes as well as those past the end.
    /// </summary>
    static OwnedCharacterData? GetSlotOwner(int characterId, int slotIndex, string operation)
    {
        var character = Find(characterId);
        if (character is null)
            Complain($"{operation} OwnedCharacter Not Found : Id = {characterId}");
        else if ((uint)slotIndex >= character.EquipmentAbilitys.Count)
            Complain($"{operation} : {character.Name} has no slot {slotIndex}");
        else
            return character;
        return null;
    }

    static void Complain(string text) => LogManager.Instance.LogError(LogManager.Tag.General, text);

    /// <summary>
    /// Besides the type, the row behind TypeValue must exist.
    /// </summary>
    static bool CanGrant(Content content) =>
        (ContentType)content.TypeId switch
        {
            ContentType.Ability => MasterManager.GetData<Ability>(content.TypeValue) != null,
            ContentType.Command => MasterManager.GetData<Command>(content.TypeValue) != null,
            _ => false,
        };

    /// <summary>
    /// Adds without looking for an equal entry, so an ability owned already stands twice. TakeBack
    /// removes one entry, and the character keeps the other.
    /// </summary>
    void Grant(OwnedCharacterData character, Content content)
    {
        if (content.TypeId == (int)ContentType.Ability)
            character.OwnedAbilityList.Add(new(MasterManager.GetData<Ability>(content.TypeValue)!, content, 0));
        else
        {
            character.CommandList.Add(MasterManager.GetData<Command>(content.TypeValue)!);
            CorrectAccessoryChangeCommand(character);
        }
    }

    static void TakeBack(OwnedCharacterData character, Content content)
    {
        if (content.TypeId == (int)ContentType.Ability)
            RemoveFirst(character.OwnedAbilityList, a => a.Ability.Id == content.TypeValue);
        else if (content.TypeId == (int)ContentType.Command)
            RemoveFirst(character.CommandList, c => c.Id == content.TypeValue);
    }

    /// <summary>
    /// FindIndex gives -1 when nothing matches; the list then stays as it is and the answer is
    /// false.
    /// </summary>
    static bool RemoveFirst<T>(List<T> list, Predicate<T> match)
    {
        int place = list.FindIndex(match);
        if (place >= 0)
            list.RemoveAt(place);
        return place >= 0;
    }
}
