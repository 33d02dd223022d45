using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Serial.Template.Management;

/// <summary>What jobs are: what they let their wearers equip and learn, and how they change them.</summary>
public partial class JobInfomationData
{
    public virtual bool IsAll(int jobId) => false;

    /// <summary>The kinds of equipment, by their icons.</summary>
    public virtual IEnumerable<int> GetEquipIconList(int jobId) => [];

    public virtual IReadOnlyList<int> GetSortJobList() => [];

    /// <summary>The member takes on another job; it still has the old one.</summary>
    public virtual void ChangeCommand(OwnedCharacterData targetData, int nextJobId) { }

    public virtual void ChangeParameter(OwnedCharacterData targetData, int nextJobId) { }

    public virtual void UpdateAbilityParameter(OwnedCharacterData targetData) { }

    public virtual void UpdateMaxHP(OwnedCharacterData targetData) { }

    public virtual void UpdateMaxMP(OwnedCharacterData targetData) { }

    public virtual int GetFormulaHp(OwnedCharacterData target, int level) => 0;

    public virtual int GetFormulaMp(OwnedCharacterData target, int level) => 0;

    public virtual int GetLearnedAbilityMaxCount() => 0;

    public virtual int GetLearnedAbilityCurrentCount(OwnedCharacterData targetData) => 0;

    public virtual int GetLearnedAbilityCountInAllCharacter() => 0;

    public virtual IEnumerable<int> GetLearnedJobAbilitys(OwnedCharacterData targetData) => [];

    public virtual IEnumerable<int> GetLearnedAbilityAllIds(OwnedCharacterData targetData) => [];

    /// <summary>Whether the member's abilities allow what its job does not.</summary>
    public virtual bool CanEquipped(OwnedCharacterData target, int contentId) => false;

    public virtual int GetInitialLevel() => 1;

    public virtual bool IsEquipped(OwnedCharacterData target, int contentId) => AbilityUtility.IsEquipped(target, contentId);

    public virtual void SetSkillLevel(OwnedCharacterData target) { }

    public virtual int GetAbilityLearningLevel(int contentId) => 0;

    public virtual int GetAbilityLearningJob(int contentId) => 0;

    public virtual List<SpecialAbilityCommandId> GetSpecialAbilityCommandList(int abilityId) => [];

    /// <summary>All levels of an ability.</summary>
    public virtual IReadOnlyList<int> GetAbilityCategoryContentIdList(int contentId) => [];

    /// <summary>There is nothing left to learn in the job.</summary>
    public virtual bool IsJobMaster(OwnedCharacterData? targetData, int jobId) =>
        jobId != -1
        && targetData?.OwnedJobDataList.Find(j => j.Id == jobId) is { } job
        && ExpUtility.GetNextExp(jobId, job.CurrentProficiency, ExpTableType.JobExp) == 0;

    /// <summary>The job of those who have none.</summary>
    public virtual bool IsSuppinJob(int jobId) => false;

    public virtual bool IsNothingAllEquip(int jobId) => false;
}

/// <summary>For titles in which nobody has a job.</summary>
sealed class NoJobs : JobInfomationData
{
    public override bool IsJobMaster(OwnedCharacterData? targetData, int jobId) => false;
}
