/*
 * Builds a table from call names to delegates through which scripts change and question the party.
 * Create fills it once: fixed entries first, then loops that add the join, leave and job-release
 * calls under generated names. Do wraps an action that finishes at once, while Ask tests the
 * current members and leaves 1 or 0 in map variable 0. Joining, leaving and the lamp scene change
 * Membership first and call Refresh last, so that the map's party figure follows the new state.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls about the party: who belongs to it, its trades, and what it can do.</summary>
static class PartyCalls
{
    const int answer = 0,
        everybody = 5;

    /// <summary>
    /// The position gives the job number, which is the index plus 2: "シーフ" is 2 and "ものまね師" is 22.
    /// Inserting or reordering names would release the wrong jobs.
    /// </summary>
    static readonly string[] jobs =
    [
        "シーフ",
        "モンク",
        "赤魔道士",
        "白魔道士",
        "黒魔道士",
        "ナイト",
        "忍者",
        "狩人",
        "風水師",
        "竜騎士",
        "吟遊詩人",
        "召喚士",
        "バーサーカー",
        "侍",
        "時魔道士",
        "薬師",
        "踊り子",
        "青魔道士",
        "魔法剣士",
        "魔獣使い",
        "ものまね師",
    ];

    static UserDataManager Data => UserDataManager.Instance;
    /// <summary>
    /// Runs lazily, so each enumeration sees the party as it is then. Find gives null for a
    /// character who is not owned, and OfType drops it.
    /// </summary>
    static IEnumerable<Data.User.OwnedCharacterData> Members =>
        Data.GetMemberIndexList()
            .Select(i => Data.OwnedCharacterList.Find(c => c.Id == Data.corpsList[i].CharacterId))
            .OfType<Data.User.OwnedCharacterData>();

    /// <summary>
    /// Must stay below jobs: static fields are initialised in textual order, and Create reads jobs.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = Create();

    static InstructionTable<MainCore> Create()
    {
        var table = new InstructionTable<MainCore>()
        {
            ["パーティ保存"] = Do(Membership.SaveCorps),
            ["パーティ復元"] = Do(Membership.RestoreCorps),
            ["CheckHaveConditionHovering"] = Ask(m =>
                m.Parameter.CurrentConditionList.Exists(c => c.ConditionType == (int)ConditionType.Rivodido)
            ),
            ["落とし穴回避装備中か"] = Ask(m => m.EquipmentAbilitys.Contains(Rows.Content.tap_first)),
            ["HaveCapturedGourdCreature"] = Ask(m => m.OwnedMonsterId == Rows.Monster.gourd_creature),
            ["UseCapturedGourdCreature"] = UseCapturedGourdCreature,
            ["NotRemoveConditionWhenAll"] = static c => ConditionUtility.OutlastsSleep(c.i[0]) ? Next : Blank,
            ["ChangePlayableCharacterMember1"] = _ => ChangePlayableCharacterCommon(1),
            ["ChangePlayableCharacterMember3"] = _ => ChangePlayableCharacterCommon(3),
            ["StayWithTheLamp"] = StayWithTheLamp,
        };
        for (int i = 1; i <= everybody; i++)
        {
            // A for loop has one variable for all rounds, so the lambdas need this copy. Capturing
            // i itself would make them all see 6.
            int status = i;
            table[$"JoinPartyMember{status}"] = Do(() => Join(status));
            table[$"SecededPartyMember{status}"] = Do(() =>
            {
                Membership.SecededCharacter(status, true);
                Refresh();
            });
        }
        for (int i = 0; i < jobs.Length; i++)
        {
            int job = i + 2; // everybody has the first one
            table[$"ジョブ開放：{jobs[i]}"] = Do(() => new UserDataClient().AddReleaseJob(job));
        }
        return table;
    }

    static Func<MainCore, Result> Do(Action deed) =>
        _ =>
        {
            deed();
            return Next;
        };

    static void Refresh() => Integrator.Instance!.mapAccessor?.ChangeAssetPartyCharacter(true);

    /// <summary>The answer lies in the first variable of the map.</summary>
    static Func<MainCore, Result> Ask(Func<Data.User.OwnedCharacterData, bool> question) =>
        _ =>
        {
            // With no members Any is false, so the script reads 0.
            DataStorage.Instance.Set(DataStorage.Category.kMapLocalVariable, answer, Members.Any(question) ? 1 : 0);
            return Next;
        };

    /// <summary>The fifth goes on where the third has stopped.</summary>
    static void Join(int status)
    {
        // Runs before the join, and only while no fifth is found; a fifth who is already known is
        // not overwritten with the third.
        if (status == 5 && Membership.Find(5) is null)
            Membership.TakeOver(3, 5);
        Membership.JoinCharacter(status);
        Refresh();
    }

    /// <summary>Four of the five walk, and this one says their names at the harbour lamp.</summary>
    static Result StayWithTheLamp(MainCore c)
    {
        int stays = c.Int(0);
        Membership.UnlockCharacter(stays); // he may never have walked with them
        Membership.SecededCharacter(stays, false);
        // With stays = 2, members 1, 3, 4 and 5 come back. The map figure is refreshed once, after
        // the last of them.
        for (int status = 1; status <= everybody; status++)
            if (status != stays)
                Membership.ComeFromTheLamp(status);
        Refresh();
        return Next;
    }

    static Result UseCapturedGourdCreature(MainCore c)
    {
        // Takes only the first holder; c.i[0] tells the script whether there was one. The monster
        // and the Catch condition go together, so that neither outlives the other.
        var holder = Members.FirstOrDefault(m => m.OwnedMonsterId == Rows.Monster.gourd_creature);
        c.i[0] = holder is null ? 0 : 1;
        if (holder is null)
            return Next;
        holder.OwnedMonsterId = 0;
        Health.RemoveCondition(holder.Id, (int)ConditionType.Catch);
        return Next;
    }

    static Result ChangePlayableCharacterCommon(int status)
    {
        int id = Membership.GetCharacterIdFromStatusId(status);
        // FindIndex gives -1 for a character outside the corps, and then the leader stays as he
        // was. The map wants the place in corpsList, not the character's id.
        if (Data.corpsList.FindIndex(c => c.CharacterId == id) is >= 0 and var place)
        {
            Field.Map.ChangePlayableCharacter(place);
            Integrator.Instance!.ChangeLeader();
        }
        return Next;
    }
}
