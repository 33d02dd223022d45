/*
 * Builds the rows of a menu page that edits one owned character: name, learned abilities, skill
 * practice, gained parameters and job levels. The Member dropdown sets an index into the user's
 * character list, and the getters of the rows read through Member again at each call. Most edits
 * go through Change, which copies the member, lets a delegate alter the copy and hands it to
 * OwnedCharacterClient; the name and a newly learned ability go to that client directly. Which
 * rows exist depends on the member at the time Parts is enumerated.
 */
using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Debugs;

/// <summary>One member: his name, what he can do, how strong he is, and how far he has come in his trades.</summary>
public sealed class SkillDebugController : BaseDebugController
{
    const int mostLevel = 99;

    /// <summary>
    /// Only abilities with a content row of type Ability can be chosen here. The lesson index
    /// counts within this filtered list, so it is no ability id.
    /// </summary>
    static readonly MasterCache<Ability[]> lessons = new(static () =>
        [
            .. MasterManager
                .GetList<Ability>()
                .Where(static a => ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Ability, a.Id) != null),
        ]
    );
    /// <summary>
    /// Places in lists, not ids: character counts in All, lesson in the filtered lessons.
    /// </summary>
    int character,
        lesson;

    static List<OwnedCharacterData> All => UserDataManager.Instance.OwnedCharacterList;

    static MagicLevelAcquisitionTableList[] Forms => MiscAssetDescAccessor.Desc?.magic_level_acquisition_table ?? [];

    /// <summary>
    /// If the list has become shorter, the last member is taken: with 3 members and character at 5
    /// the index is 2. At least one member must exist, since an empty list gives -1.
    /// </summary>
    OwnedCharacterData Member => All[Math.Min(character, All.Count - 1)];

    public override string GetViewName() => "キャラクターデータ調整 2";

    public override IEnumerable<DebugPartsBase> Parts()
    {
        var abilities = lessons.Value;
        // Shows the place of Member instead of character, so an index beyond the end still shows
        // the member that is really edited.
        yield return new CommonDropdown("Member", [.. All.Select(c => c.Name)], () => All.IndexOf(Member), v => character = v);
        yield return new CommonInput("Name", () => Member.Name, name => new OwnedCharacterClient().UpdateName(Member.Id, name));
        yield return new CommonDropdown("Ability", [.. abilities.Select(a => RowNames.Ability(a.Id))], () => lesson, v => lesson = v);
        yield return new CommonButton("Learn it", () => new OwnedCharacterClient().AddAbility(Member.Id, abilities[lesson].Id))
        {
            Value = () => Knows(abilities[lesson]) ? "known" : "",
            IsPossible = () => !Knows(abilities[lesson]),
        };
        foreach (var row in Skills().Concat(Abilities()).Concat(Parameters()).Concat(Trades()))
            yield return row;
    }

    IEnumerable<DebugPartsBase> Skills()
    {
        // The rows are yielded one at a time, so the loop runs over a snapshot and does not depend
        // on changes made to the member in between.
        foreach (var (target, _) in Member.SkillLevelTargets.ToArray())
        {
            // Looks the practice up through Member each time, because Change hands in a copy and a
            // value kept here would grow stale. A missing target counts as 0.
            int Skill() => Member.SkillLevelTargets.GetValueOrDefault(target);
            // What is stored is practice, not a level. LevelOf turns it into the level shown, and
            // Reach turns a written level back into practice, which replaces the former amount.
            yield return new CommonNumber(
                $"{target}",
                () => MemberSkill.LevelOf(target, Skill()),
                level => Change(c => c.SkillLevelTargets[target] = MemberSkill.Reach(target, level))
            )
            {
                Least = 1,
                Most = mostLevel,
            };
            yield return More($"{target}", Skill, practice => Change(c => c.SkillLevelTargets[target] = practice));
        }
    }

    IEnumerable<DebugPartsBase> Abilities()
    {
        foreach (int content in Member.OwnedAbilityList.Select(a => a.ContentId).ToArray())
        {
            // Found by content id at each call; an ability that the member no longer has counts as
            // 0.
            int Skill() => Member.OwnedAbilityList.Find(a => a.ContentId == content)?.SkillLevel ?? 0;
            string name = RowNames.Ability(Member.OwnedAbilityList.First(a => a.ContentId == content).Ability.Id);
            // Unlike the skills above, practice is not written straight into the list: Train gets
            // the member, the content and the acquisition tables along with the new amount.
            yield return new CommonNumber(
                name,
                () => MemberSkill.LevelOf(Skill()),
                level => Change(c => MemberSkill.Train(c, content, MemberSkill.Reach(level), Forms))
            )
            {
                Least = 1,
                Most = mostLevel,
            };
            yield return More(name, Skill, practice => Change(c => MemberSkill.Train(c, content, practice, Forms)));
        }
    }

    /// <summary>Shows all the practice there is; what is written comes on top.</summary>
    static CommonNumber More(string name, Func<int> practice, Action<int> set) =>
        new($"{name}, more practice", static () => 0, more => set((int)Math.Clamp((long)practice() + more, 0, int.MaxValue)))
        {
            // Negative numbers take practice away. The sum is made as a long before it is clamped:
            // 100 and -250 give 0, and a sum beyond int.MaxValue stops there instead of wrapping.
            Least = int.MinValue,
            Value = () => $"{practice()}",
        };

    /// <summary>Shows all that he has; what is written is the part that he gained.</summary>
    IEnumerable<DebugPartsBase> Parameters()
    {
        foreach (var kind in Enum.GetValues<ParameterType>())
        {
            int Gained() => ParameterUtility.GetAddValue(Member.Parameter, kind) ?? 0;
            int Total() => ParameterUtility.GetValue(Member, kind);
            int most = ParameterUtility.GetMaxValue(kind);
            if (kind is ParameterType.Non)
                continue;
            // Null means that this parameter has no gained part to write, so its total is shown as
            // plain text.
            if (ParameterUtility.GetAddValue(Member.Parameter, kind) is null)
                yield return new CommonText($"{kind}", () => $"{Total()}");
            else
                yield return new CommonNumber($"{kind}, gained", Gained, value =>
                    Change(c => ParameterUtility.SetAddValue(c.Parameter, kind, value))
                )
                {
                    // The gained part may also be negative, down to the same distance from 0 as
                    // the upper limit.
                    Least = -most,
                    Most = most,
                    Value = () => $"{Gained()} of {Total()}",
                };
        }
    }

    IEnumerable<DebugPartsBase> Trades()
    {
        // The setters and getters use job only for its id and look the entry up again, so they
        // also work once the member has been replaced by a copy.
        foreach (var job in Member.OwnedJobDataList.ToArray())
        {
            string name = MasterManager.GetData<Job>(job.Id) is { } row ? ContentUtitlity.Text(row.MesIdName) : $"{job.Id}";
            yield return new CommonNumber(
                name,
                () => Member.OwnedJobDataList.Find(j => j.Id == job.Id)?.Level ?? 0,
                level => Change(c => SetTrade(c, job.Id, level))
            )
            {
                Least = 1,
                Most = mostLevel,
            };
            yield return new CommonNumber(
                $"{name}, practice",
                () => Member.OwnedJobDataList.Find(j => j.Id == job.Id)?.CurrentProficiency ?? 0,
                experience => Change(c => Practise(c, job.Id, experience))
            )
            {
                // The same conversion as in SetTrade, so the limit is just the practice that
                // writing level 99 would give.
                Most = ExperienceOf(job.Id, mostLevel),
            };
        }
    }

    bool Knows(Ability ability) => Member.OwnedAbilityList.Exists(a => a.Ability.Id == ability.Id);

    /// <summary>
    /// The delegate must alter the object it is given, not Member, because only the copy is handed
    /// to the client.
    /// </summary>
    void Change(Action<OwnedCharacterData> what)
    {
        var copy = new OwnedCharacterData(Member);
        what(copy);
        new OwnedCharacterClient().SetOwnedCharacter(copy);
    }

    /// <summary>What a level teaches comes with it; nothing is forgotten on the way back.</summary>
    internal static void SetTrade(OwnedCharacterData member, int jobId, int level) => Practise(member, jobId, ExperienceOf(jobId, level));

    static int ExperienceOf(int jobId, int level) => ExpUtility.GetLevelExp(jobId, level, ExpTableType.JobExp);

    /// <summary>
    /// Expects the member to have the job, as First throws otherwise. The former practice has to be
    /// read before it is overwritten: going from 120 to 300, the provider gets a job that holds 300
    /// and the 120 separately.
    /// </summary>
    static void Practise(OwnedCharacterData member, int jobId, int experience)
    {
        var job = member.OwnedJobDataList.First(j => j.Id == jobId);
        int before = job.CurrentProficiency;
        job.CurrentProficiency = experience;
        StatusUpProvider.Practise(member, job, before);
    }
}
