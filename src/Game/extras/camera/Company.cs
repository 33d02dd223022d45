/*
 * Finds the parties from the master tables against which a monster of the bestiary can be fought,
 * each with the ground to show. Of gathers the monsters that count as the same entry, sifts all
 * parties for them and adds one that the rules may name. Parties are compared by their members,
 * place by place. Nothing is stored between calls.
 */
using Misc;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>Monsters that can be fought before the camera, and the ground for whoever leaves that off.</summary>
public sealed record Company(MonsterParty Party, int Ground)
{
    /// <summary>
    /// Members reads places 1 to 9, so two parties are equal only if all nine agree in order.
    /// </summary>
    const int slots = 9;

    /// <summary>Where they fight: some have a ground of their own, wherever they were shown.</summary>
    public int Battlefield =>
        MiscAssetDescAccessor.Desc?.ar_battle_overwrite_background.Any(o => o.party_id == Party.Id) == true
            ? Party.BattleBackgroundAssetId
            : Ground;

    /// <summary>In which one of the bestiary can be met.</summary>
    public static List<Company> Of(Monster monster)
    {
        var own = Entries(monster.Id);
        // Monsters of one name are taken together, in the order of the table, so all[0] need not
        // be the monster that was asked for. Without an entry it stands alone.
        int[] all = own.FirstOrDefault()?.GroupType == (int)PictureBookUtility.GroupType.samenameARGroup ? Together(own[0]) : [monster.Id];
        var rules = BattleExtraDesc.Current;
        // Becomes 0 when no rule bars a party for this monster.
        int barred = Array.Find(rules.no_touch_ar_battle_monster_party, r => r.select_monster_id == monster.Id)?.monster_party_id ?? 0;
        var found = new List<Company>();
        // Of equal parties the first one found stays, with the ground of the monster that led to
        // it. IsSubstitute drops doubles among namesakes: if all is 7 and 8, a party of 7 and 3
        // gives way when one of 8 and 3 stands in the same places.
        foreach (int one in all)
        foreach (var party in MasterManager.GetList<MonsterParty>())
            if (
                party.Id != barred
                && party.BattleBgmAssetId != 0
                && Members(party).Contains(one)
                && !GroupMasterUtility.GetBattleFlagGroupList(party.BattleFlagGroupId).Contains(BattleFlagType.NoARBattle)
                && !(one == all[0] && all.Length > 1 && IsSubstitute(party, all[1], all[0]))
                && !found.Exists(f => Members(f.Party).SequenceEqual(Members(party)))
            )
                found.Add(new(party, GroundOf(one)));
        // This party comes from the rules and skips the tests above; its ground is the rule's, not
        // the bestiary's.
        if (
            Array.Find(rules.ar_battle_monster_add_party, r => r.select_monster_id == monster.Id) is { } more
            && MasterManager.GetData<MonsterParty>(more.add_monster_party_id) is { } added
        )
            found.Add(new(added, more.background_id));
        return found;
    }

    static int[] Members(MonsterParty party) => [.. Enumerable.Range(1, slots).Select(party.MonsterAt)];

    /// <summary>The same company is offered with the other one in his place.</summary>
    static bool IsSubstitute(MonsterParty party, int other, int one) =>
        MasterManager
            .GetList<MonsterParty>()
            .Any(p =>
                Members(p) is var members
                && members.Contains(other)
                && members.Select(m => m == other ? one : m).SequenceEqual(Members(party))
            );

    /// <summary>
    /// An entry whose book row is missing matches no monster and falls out.
    /// </summary>
    static List<PictureBookGroup> Entries(int monsterId) =>
        [
            .. MasterManager
                .GetList<PictureBookGroup>()
                .Where(g => MasterManager.GetData<PictureBook>(g.PictureBookId)?.MonsterId == monsterId),
        ];

    static int[] Together(PictureBookGroup entry) =>
        [
            .. MasterManager
                .GetList<PictureBookGroup>()
                .Where(g => g.Group == entry.Group)
                .Select(static g => MasterManager.GetData<PictureBook>(g.PictureBookId)?.MonsterId ?? 0),
        ];

    /// <summary>Where the bestiary shows it.</summary>
    public static int GroundOf(int monsterId) =>
        MasterManager.GetList<PictureBook>().FirstOrDefault(b => b.MonsterId == monsterId)?.BattleBackgroudId ?? 1;
}
