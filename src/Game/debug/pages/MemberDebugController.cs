/*
 * Changes who is in the party and what the player has gathered. Parts yields one dropdown for each
 * place in corpsList, then numbers with buttons that apply them; the numbers stay in fields of the
 * page, while the results go straight into the user data. Put exchanges members, with At telling
 * who stands at a place and Membership and CorpsClient moving them. Each hands every active member
 * through the level calculation after a change.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Debugs;

/// <summary>Who is in the party and where, and what all of them have: experience, money, steps, trades, fallen monsters.</summary>
public sealed class MemberDebugController : BaseDebugController
{
    static readonly MasterCache<CharacterStatus[]> people = new(static () => [.. MasterManager.GetList<CharacterStatus>()]);
    int selectExp = 100,
        selectGil = 1000,
        selectStep = 100,
        addSubject = 1;

    static UserDataManager Data => UserDataManager.Instance;

    public override string GetViewName() => "キャラクターデータ調整";

    public override IEnumerable<DebugPartsBase> Parts()
    {
        // "nobody" takes position 0 in the names, so a person's number is his index here plus one.
        // For an empty place At gives null, IndexOf gives -1, and the sum is 0.
        var all = people.Value;
        string[] names = ["nobody", .. all.Select(s => RowNames.Of<CharacterStatus>(s.Id))];
        for (int i = 0; i < Data.corpsList.Count; i++)
        {
            // The closures need a copy for each turn, since a for loop has one variable for all of
            // them. With four places every dropdown would otherwise ask for place 4, which does
            // not exist.
            int place = i;
            yield return new CommonDropdown(
                $"Place {place + 1}",
                names,
                () => Array.IndexOf(all, At(place)) + 1,
                v => Put(place, v == 0 ? null : all[v - 1])
            );
        }
        yield return new CommonNumber("Experience", () => selectExp, v => selectExp = v);
        yield return new CommonButton("Everybody gains it", () => Each(c => c.AdditionalExp += selectExp)) { Value = Levels };
        yield return new CommonNumber("Money", () => selectGil, v => selectGil = v);
        yield return new CommonButton("Find it", () => new OwnedItemClient().AddGil(selectGil)) { Value = static () => $"{Data.OwendGil}" };
        yield return new CommonNumber("Steps", () => selectStep, v => selectStep = v) { Least = int.MinValue };
        yield return new CommonButton("Have gone them", AddSteps) { Value = static () => $"{Data.Steps}" };
        yield return new CommonButton("All trades", ReleaseJobs)
        {
            Value = static () => $"{Data.ReleasedJobs.Count} / {MasterManager.GetList<Job>().Count()}",
        };
        yield return new CommonNumber("Fallen monsters", () => addSubject, v => addSubject = v);
        yield return new CommonButton("So many more of each", AddDefeats);
    }

    /// <summary>
    /// Leads from the place to the character's id, then to the owned character and his master row.
    /// It is null if nobody owned has that id.
    /// </summary>
    static CharacterStatus? At(int place) => Data.OwnedCharacterList.Find(c => c.Id == Data.corpsList[place].CharacterId)?.CharacterStatus;

    static string Levels() =>
        string.Join(" ", Data.OwnedCharacterList.Where(c => c.IsEnableCorps).Select(c => c.Parameter.ConfirmedLevel()));

    /// <summary>Whoever stood there leaves with his things, and the other one brings his own. Somebody always stays.</summary>
    internal static void Put(int place, CharacterStatus? status)
    {
        var before = At(place);
        if (before == status)
            return;
        // Whoever is already in the party trades places, and nobody leaves. This comes before the
        // check for the last member because a trade keeps the number the same. For "nobody" the
        // search finds nothing.
        int other = Data.corpsList.FindIndex(c => status != null && Membership.Find(status.Id) is { } known && c.CharacterId == known.Id);
        if (other >= 0)
        {
            CorpsClient.Instance.SortByIndex(place, other, isChangeId: false);
            return;
        }
        // With one place taken 1 < 2 holds and he stays; with two, one may go.
        if (status is null && Data.corpsList.Count(c => c.CharacterId != 0) < 2)
        {
            Say("Somebody has to stay.");
            return;
        }
        // He leaves before the other joins, so that a full party has room.
        if (before != null)
            Membership.SecededCharacter(before.Id, isRemoveCondition: false);
        if (status is null)
            return;
        Membership.JoinCharacter(status.Id);
        // JoinCharacter is not told the place, so the newcomer is looked up afterwards and traded
        // to the wanted one, unless he already stands there.
        int stands = Data.corpsList.FindIndex(c => c.CharacterId == Membership.Find(status.Id)!.Id);
        if (stands >= 0 && stands != place)
            CorpsClient.Instance.SortByIndex(place, stands, isChangeId: false);
    }

    /// <summary>Levels follow as after a fight.</summary>
    static void Each(Action<OwnedCharacterData> change)
    {
        // ToArray, because SetOwnedCharacter may change the list during the loop.
        foreach (var member in Data.OwnedCharacterList.Where(c => c.IsEnableCorps).ToArray())
        {
            // The experience is added to a copy; Execution works out the new state from it, and
            // only that is handed back.
            var copy = new OwnedCharacterData(member);
            change(copy);
            new OwnedCharacterClient().SetOwnedCharacter(new StatusUpProvider().Execution(copy, 0));
        }
    }

    /// <summary>
    /// The sum is made in long because an int could wrap: 2,000,000,000 + 1,000,000,000 would turn
    /// negative and be clamped to 0 instead of the maximum. Negative steps are allowed and stop at
    /// 0.
    /// </summary>
    void AddSteps() => Data.Steps = (int)Math.Clamp((long)Data.Steps + selectStep, 0, GameConstantIntUtility.GetValue1ByKey("MAX_STEPS"));

    static void ReleaseJobs()
    {
        foreach (var job in MasterManager.GetList<Job>())
            new UserDataClient().AddReleaseJob(job.Id);
    }

    void AddDefeats()
    {
        // Entries may share a monster, so Distinct keeps it from being passed twice.
        PictureBookSaveManager.Instance.UpdateDefeatCount(
            MasterManager
                .GetList<PictureBook>()
                .Select(b => b.MonsterId)
                .Where(id => id != 0)
                .Distinct()
                .Select(id => KeyValuePair.Create(id, addSubject))
        );
        AchievementManager.Instance.SetProgress(AchievementManager.Type.MonsterSubjugationCount, addSubject, 0, isAdditional: true);
    }
}
