using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Debugs;

/// <summary>Practice with weapons and abilities, and what abilities become by it.</summary>
static class MemberSkill
{
    const int evasionStep = 100;

    static bool IsEvasion(SkillLevelTarget target) => target is SkillLevelTarget.PhysicalAvoidance or SkillLevelTarget.AbilityAvoidance;

    public static int LevelOf(int practice) => ExpUtility.GetExpLevel(1, practice, ExpTableType.LevelExp);

    public static int LevelOf(SkillLevelTarget target, int practice) =>
        target switch
        {
            _ when IsEvasion(target) => practice / evasionStep + 1,
            SkillLevelTarget.RightArm or SkillLevelTarget.LeftArm => ExpUtility.GetExpLevel(1, practice, ExpTableType.SkillExp),
            _ => LevelOf(practice),
        };

    /// <summary>The practice that a level takes.</summary>
    public static int Reach(int level) => ExpUtility.GetLevelExp(level, ExpTableType.LevelExp);

    public static int Reach(SkillLevelTarget target, int level) => IsEvasion(target) ? (level - 1) * evasionStep : Reach(level);

    /// <summary>An ability that has higher and lower forms turns into the one of its level, in its old place.</summary>
    public static void Train(OwnedCharacterData member, int contentId, int practice, MagicLevelAcquisitionTableList[] forms)
    {
        int place = member.OwnedAbilityList.FindIndex(a => a.ContentId == contentId);
        var old = member.OwnedAbilityList[place];
        old.SkillLevel = practice;
        int id = FormOf(old.Ability.Id, LevelOf(practice), forms);
        if (
            member.OwnedAbilityList.Exists(a => a.Ability.Id == id)
            || MasterManager.GetData<Ability>(id) is not { } ability
            || ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, id) is not { } content
        )
            return;
        member.OwnedAbilityList[place] = new(ability, content, practice);
        member.AbilityDictionary.Clear();
        AbilityUtility.SetTargetAbilityList(member);
        if (member.SortOrderOwnedAbilityIds.IndexOf(old.Ability.Id) is >= 0 and var order)
            member.SortOrderOwnedAbilityIds[order] = id;
    }

    static int FormOf(int abilityId, int level, MagicLevelAcquisitionTableList[] forms)
    {
        // As many steps as there are forms at most: a table may lead round in a circle.
        for (int i = 0; i < forms.Length && Array.Find(forms, f => f.next_ability_id == abilityId) is { } lower; i++)
            abilityId = lower.current_ability_id;
        for (int i = 1; i < level && Array.Find(forms, f => f.current_ability_id == abilityId) is { next_ability_id: not 0 } form; i++)
            abilityId = form.next_ability_id;
        return abilityId;
    }
}
