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
    const int mostTradeLevel = 99;

    static readonly MasterCache<Ability[]> lessons = new(static () =>
        [
            .. MasterManager
                .GetList<Ability>()
                .Where(static a => ContentUtitlity.GetContentOfTypeValue(Defaine.Content.ContentType.Ability, a.Id) != null),
        ]
    );
    int character,
        lesson;

    static List<OwnedCharacterData> All => UserDataManager.Instance.OwnedCharacterList;

    OwnedCharacterData Member => All[Math.Min(character, All.Count - 1)];

    public override string GetViewName() => "キャラクターデータ調整 2";

    public override IEnumerable<DebugPartsBase> Parts()
    {
        var abilities = lessons.Value;
        yield return new CommonDropdown("Member", [.. All.Select(c => c.Name)], () => All.IndexOf(Member), v => character = v);
        yield return new CommonInput("Name", () => Member.Name, name => new OwnedCharacterClient().UpdateName(Member.Id, name));
        yield return new CommonDropdown("Ability", [.. abilities.Select(a => RowNames.Ability(a.Id))], () => lesson, v => lesson = v);
        yield return new CommonButton("Learn it", () => new OwnedCharacterClient().AddAbility(Member.Id, abilities[lesson].Id))
        {
            Value = () => Knows(abilities[lesson]) ? "known" : "",
            IsPossible = () => !Knows(abilities[lesson]),
        };
        yield return new CommonText("Levels of abilities and weapons", static () => "this title has none");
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
                Most = mostTradeLevel,
            };
            yield return new CommonNumber(
                $"{name}, practice",
                () => Member.OwnedJobDataList.Find(j => j.Id == job.Id)?.CurrentProficiency ?? 0,
                experience => Change(c => Practise(c, job.Id, experience))
            )
            {
                Most = ExperienceOf(job.Id, mostTradeLevel),
            };
        }
        foreach (var kind in Enum.GetValues<ParameterType>())
            if (CanChange(kind))
                yield return new CommonNumber($"{kind}", () => ParameterUtility.GetValue(Member, kind), v => Change(c => Set(c, kind, v)))
                {
                    Most = ParameterUtility.GetMaxValue(kind),
                };
    }

    bool Knows(Ability ability) => Member.OwnedAbilityList.Exists(a => a.Ability.Id == ability.Id);

    void Change(Action<OwnedCharacterData> what)
    {
        var copy = new OwnedCharacterData(Member);
        what(copy);
        new OwnedCharacterClient().SetOwnedCharacter(copy);
    }

    /// <summary>What a level teaches comes with it; nothing is forgotten on the way back.</summary>
    internal static void SetTrade(OwnedCharacterData member, int jobId, int level) => Practise(member, jobId, ExperienceOf(jobId, level));

    static int ExperienceOf(int jobId, int level) => ExpUtility.GetLevelExp(jobId, level, ExpTableType.JobExp);

    static void Practise(OwnedCharacterData member, int jobId, int experience)
    {
        var job = member.OwnedJobDataList.First(j => j.Id == jobId);
        int before = job.CurrentProficiency;
        job.CurrentProficiency = experience;
        StatusUpProvider.Practise(member, job, before);
    }

    bool CanChange(ParameterType kind)
    {
        if (kind is ParameterType.Non || ParameterUtility.GetMaxValue(kind) == 0)
            return false;
        var copy = new OwnedCharacterData(Member);
        int now = ParameterUtility.GetValue(copy, kind);
        Set(copy, kind, now > 1 ? now - 1 : now + 1);
        return ParameterUtility.GetValue(copy, kind) != now;
    }

    /// <summary>Whatever he is by nature and by what he wears, in the end it is so much.</summary>
    internal static void Set(OwnedCharacterData member, ParameterType kind, int value)
    {
        ParameterUtility.SetAddValue(member.Parameter, kind, 0);
        ParameterUtility.SetAddValue(member.Parameter, kind, value - ParameterUtility.GetValue(member, kind));
    }
}
