/*
 * Carries the rewards of a won battle together with a before and after comparison for each member.
 * The constructor of BattleResultCharacterData compares the two states once and stores the flags
 * and lists, while the gains in experience and ABP are worked out at each reading. Both states
 * must therefore be complete before the constructor runs: a later change would show in the gains
 * but not in the flags.
 */
using Serial;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Data;

/// <summary>What a won battle gave, for the screens that show it.</summary>
public sealed partial class BattleResultData
{
    public bool IsSkillLevel { get; set; }
    public int GetGil { get; set; }
    public int GetExp { get; set; }
    public int GetAbp { get; set; }
    public bool ShowAbp { get; set; } = true;

    /// <summary>The enemies have run away, and taken everything along.</summary>
    public bool IsEmpty => GetExp == 0 && GetGil == 0;

    /// <summary>How many members share the experience.</summary>
    public int DistributionExpCount { get; set; }
    public List<DropItemData> ItemList { get; set; } = [];
    public List<BattleResultCharacterData> CharacterList { get; } = [];
    public int RandomSeed { get; set; }

    /// <summary>A member before and after, and what lies between. The later state is a copy of the earlier one in which things were only added.</summary>
    public sealed class BattleResultCharacterData
    {
        public OwnedCharacterData BeforData { get; }
        public OwnedCharacterData AfterData { get; }
        public int GetExp => AfterData.CurrentExp - BeforData.CurrentExp;
        /// <summary>
        /// Compares the proficiency of whatever job each state has, so the difference is a gain
        /// only while the job is the same.
        /// </summary>
        public int GetABP => Proficiency(AfterData) - Proficiency(BeforData);

        /// <summary>Any lasting value has changed.</summary>
        public bool IsLevelUp { get; }
        public bool IsJobLevelUp { get; }
        public bool IsStatusUp => IsLevelUp || IsJobLevelUp;
        public bool IsJobProficiencyLevelUp { get; }
        public bool IsAbilityLevelUp { get; }
        public bool IsAbilityLearnedSkillPoint { get; }
        public bool IsWeaponSkillLevelUp => GrouthWeaponSkillList.Count > 0;

        /// <summary>New abilities, then those now fully learned.</summary>
        public List<OwnedAbility> AbilityList { get; }

        /// <summary>Contents newly learned through the job.</summary>
        public List<int> LearningList { get; }
        public List<SkillLevelTarget> GrouthWeaponSkillList { get; }

        public BattleResultCharacterData(OwnedCharacterData befor, OwnedCharacterData after)
        {
            (BeforData, AfterData) = (befor, after);
            // The two avoidance skills are left out even if they rose. A skill missing from a
            // state counts as 0 experience, and since levels are compared, a gain within one level
            // is not listed.
            GrouthWeaponSkillList =
            [
                .. Enum.GetValues<SkillLevelTarget>()
                    .Where(t =>
                        t is not (SkillLevelTarget.PhysicalAvoidance or SkillLevelTarget.AbilityAvoidance)
                        && SkillLevel(befor.SkillLevelTargets.GetValueOrDefault(t))
                            < SkillLevel(after.SkillLevelTargets.GetValueOrDefault(t))
                    ),
            ];
            IsLevelUp = befor.Parameter.SaveData.HasGrownInto(after.Parameter.SaveData);
            // Any difference counts, including a job that is present in only one of the states.
            IsJobLevelUp = befor.OwnedJob?.Level != after.OwnedJob?.Level;
            IsJobProficiencyLevelUp = JobLevel(befor) < JobLevel(after);

            // Zip pairs by position and stops at the shorter list, so the later list must keep the
            // earlier order with new abilities at its end; sorting it would compare different
            // abilities.
            var pairs = befor.OwnedAbilityList.Zip(after.OwnedAbilityList);
            IsAbilityLevelUp = pairs.Any(p => SkillLevel(p.First.SkillLevel) < SkillLevel(p.Second.SkillLevel));
            int full = ProviderManager.Instance.MagicStoneProvider.GetLearnigValueMax();
            // If full were 100, going from 90 to 100 would count, but staying at 100 would not.
            // The entries kept are those of the earlier state, so they still show the old skill
            // level.
            var learned = pairs.Where(p => p.First.SkillLevel != full && p.Second.SkillLevel == full).Select(p => p.First).ToList();
            IsAbilityLearnedSkillPoint = learned.Count > 0;
            // An ability that arrives fully learned is listed once, because the pairs above do not
            // reach it.
            AbilityList = [.. after.OwnedAbilityList.Where(a => !befor.OwnedAbilityList.Exists(b => b.Ability == a.Ability)), .. learned];
            LearningList = [.. after.LearningAbilitys.Except(befor.LearningAbilitys)];
        }

        static int Proficiency(OwnedCharacterData member) => member.OwnedJob?.CurrentProficiency ?? 0;

        static int JobLevel(OwnedCharacterData member) => ExpUtility.GetExpLevel(member.JobId, Proficiency(member), ExpTableType.JobExp);

        /// <summary>
        /// The first argument is the same for each skill, so equal experience means an equal level
        /// whatever the skill.
        /// </summary>
        static int SkillLevel(int experience) => ExpUtility.GetExpLevel(1, experience, ExpTableType.LevelExp);
    }
}
