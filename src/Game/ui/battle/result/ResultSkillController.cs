/*
 * Turns what the members have learned into lines of text and shows them in a scrolling list, nine
 * at most at a time. Show collects the lines for the given members and ShowPage puts the first of
 * them into rows. The menu then asks HasMore and calls ShowMore, which first scrolls to the end of
 * the page and only then drops it for the next. UpdateKeys must be called each frame for the
 * scrolling, and its answer tells the menu whether the keys are taken.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Who has learned what, a line each. Up and down scroll; what is too much for a page follows when the player goes on.</summary>
public sealed partial class ResultSkillController : Component
{
    public const int PageContentMax = 9;

    [MayBeEmpty]
    readonly LiveList<IconTextView> contentList = new();
    readonly List<string> lines = [];
    readonly RepeatMoves keys;

    partial CustomScrollView scrollView { get; set; }

    /// <summary>
    /// The moves look up scrollView when a key is used, not while the constructor runs, so it need
    /// not be set yet at that time.
    /// </summary>
    public ResultSkillController() => keys = new((Key.Up, () => scrollView.Scroll(1)), (Key.Down, () => scrollView.Scroll(-1)));

    /// <summary>
    /// Two things may be left: further pages in lines, or a part of this page below the visible
    /// area.
    /// </summary>
    public bool HasMore => lines.Count > PageContentMax || Node.Active && !scrollView.IsAtEnd;

    public void Show(BattleResultData data) => Show(data, data.CharacterList);

    public void Show(BattleResultData data, IReadOnlyList<BattleResultData.BattleResultCharacterData> members)
    {
        lines.Clear();
        // AddRange runs the iterators to their end here, so the message values they set are used
        // line by line, in order.
        lines.AddRange(data.IsSkillLevel ? GetLevelUps(members) : GetLearned(members));
        if (SystemConfig.Instance.IsDisplayBattleResultJobLevelUp())
            lines.AddRange(GetJobLevelUps(members));
        ShowPage();
    }

    /// <summary>Nobody goes on before he has seen every line.</summary>
    public void ShowMore()
    {
        if (!scrollView.IsAtEnd)
        {
            scrollView.TurnPage();
            return;
        }
        // Reached at the end of a page, and needs HasMore to be true: then more than nine lines
        // are left, and RemoveRange cannot run past the end. 20 lines give pages of 9, 9 and 2.
        lines.RemoveRange(0, PageContentMax);
        ShowPage();
    }

    void ShowPage()
    {
        Node.Active = lines.Count > 0;
        // Rows are made only when a page needs more than there are, and are kept for later. If 9
        // exist and 2 lines remain, the loop below hides the other 7.
        while (contentList.Count < Math.Min(lines.Count, PageContentMax))
            contentList.Add(
                UIResourceLoader.Create<IconTextView>(UIResourceLoader.GroupName.Battle, "skill_contents", scrollView.Content.Node)
            );
        for (int i = 0; i < contentList.Count; i++)
        {
            contentList[i]?.Node.Active = i < lines.Count;
            if (i < lines.Count)
                contentList[i]?.SetIconText(lines[i]);
        }
        scrollView.ResetPostion();
    }

    /// <summary>True while these keys scroll, and so mean nothing else.</summary>
    public bool UpdateKeys()
    {
        // A hidden or short list leaves Up and Down free, so there they lead on like other keys.
        if (!Node.Active || !scrollView.IsScroll)
            return false;
        keys.Update();
        return MenuKeys.Held(Key.Up) || MenuKeys.Held(Key.Down);
    }

    /// <summary>What enemies taught several members at once is told for the first of them.</summary>
    static IEnumerable<string> GetLearned(IEnumerable<BattleResultData.BattleResultCharacterData> characters)
    {
        // Shared by all members of one call, so a spell that two of them were taught gives one
        // line, under the first name.
        HashSet<int> told = [];
        foreach (var member in characters)
        {
            foreach (var ability in member.AbilityList)
            {
                bool isTaught = ability.Ability.TypeId == (int)AbilityType.BlueMagic;
                // Add is reached only for taught abilities and returns false for an id already
                // told. Other abilities give a line for each member who learned them.
                if (!isTaught || told.Add(ability.ContentId))
                    yield return Tell(
                        isTaught ? "MENU_BATTLE_MASTERING_ABILITY" : "MENU_BATTLE_LEARN_ABILITY",
                        member.AfterData,
                        ability.Content
                    );
            }
            // Ids without master data fail the pattern and drop out, as does content that is
            // neither an ability nor a command.
            var learned = member
                .LearningList.Select(static id => MasterManager.GetData<Content>(id))
                .Where(static c => c is { TypeId: (int)ContentType.Ability or (int)ContentType.Command })
                .DistinctBy(ContentUtitlity.NameWithIcon); // levels of a command share its name
            // The state before the battle decides the wording: a name already known then is told
            // as grown, a new one as learned.
            foreach (var content in learned)
                yield return Knows(member.BeforData, content)
                    ? TellGrown(member.BeforData, content)
                    : Tell("MENU_BATTLE_LEARN_ABILITY", member.AfterData, content);
        }
    }

    /// <summary>A lower level of the same command, which has the same name.</summary>
    static bool Knows(OwnedCharacterData member, Content? command) =>
        member.LearningAbilitys.Exists(id =>
            MasterManager.GetData<Content>(id) is { } known && ContentUtitlity.NameWithIcon(known) == ContentUtitlity.NameWithIcon(command)
        );

    /// <summary>
    /// The craft's name is put in front here, so Tell gets no content of its own.
    /// </summary>
    static string TellGrown(OwnedCharacterData member, Content? craft) =>
        $"{member.Name}: {ContentUtitlity.NameWithIcon(craft)}. {Tell("MENU_BATTLE_MAGICAL_LEVEL_UP", member, null)}";

    static IEnumerable<string> GetLevelUps(IEnumerable<BattleResultData.BattleResultCharacterData> characters)
    {
        foreach (var member in characters)
        {
            foreach (var ability in member.AbilityList)
                yield return TellGrown(member.BeforData, ability.Content);
            foreach (var weapon in member.GrouthWeaponSkillList)
                yield return $"{member.BeforData.Name}: {GetMessageByWeaponType(weapon)}. {Tell("MENU_BATTLE_WEAPON_SKILL_LEVEL_UP", member.BeforData, null)}";
        }
    }

    static IEnumerable<string> GetJobLevelUps(IEnumerable<BattleResultData.BattleResultCharacterData> characters)
    {
        foreach (var member in characters)
        {
            // The flag alone is not enough: the level is read from the job held after the battle,
            // so a member without one is passed over.
            if (!member.IsJobProficiencyLevelUp || member.AfterData.OwnedJob is not { } job)
                continue;
            // Set right before Tell, since MessageManager is shared and the next member overwrites
            // the value.
            MessageManager.Instance?.SetValue("S_LV", $"{ExpUtility.GetExpLevel(job.Id, job.CurrentProficiency, ExpTableType.JobExp)}");
            yield return Tell("MENU_BATTLE_SKILL_LEVEL_UP", member.BeforData, null);
        }
    }

    /// <summary>
    /// Both values are handed over before MenuText.Of is called; keep that order, or the message
    /// could meet the values of the line before.
    /// </summary>
    static string Tell(string message, OwnedCharacterData member, Content? content)
    {
        string name = ContentUtitlity.NameWithIcon(content);
        MessageManager.Instance?.SetValue("CHA_N", member.Name);
        MessageManager.Instance?.SetValue("MAGC_N", name);
        return IconTextUtility.Parse(name) + MenuText.Of(message);
    }

    /// <summary>
    /// Builds the message key from a short code: WeaponSword gives
    /// MENU_PARAMETER_SKILL_LEVEL_SRD_WORD. Each target not listed falls to GLOV.
    /// </summary>
    static string GetMessageByWeaponType(SkillLevelTarget target) =>
        MenuText.Of(
            $"MENU_PARAMETER_SKILL_LEVEL_{target switch
    {
        SkillLevelTarget.WeaponSword => "SRD", SkillLevelTarget.WeaponKnife => "NIF", SkillLevelTarget.WeaponSpear => "SPR", SkillLevelTarget.WeaponAxe => "AX",
        SkillLevelTarget.WeaponCane => "WND", SkillLevelTarget.WeaponBow => "BOW", SkillLevelTarget.WeaponShield => "SHIELD", _ => "GLOV",
    }}_WORD"
        );
}
