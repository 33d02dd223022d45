using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Game.Tests.Battle;

/// <summary>A party as it comes to a fight of the story: grown to some level, in what it wears by then, with what it has in its bags.</summary>
static class Wayfarers
{
    const int cordial = 3,
        plumCordial = 4,
        cordials = 10,
        lastCordials = 15, // what is left in the purse by then pays for more
        lessons = 7, // Bellhithe sells craft
        plums = 10, // from this level on he finds them in chests
        tea = 19, // the level at which one comes to the last table, where everybody finds a place card
        placeCards = 6;

    /// <summary>From which level on the stores on the way have sold what everybody can use.</summary>
    static readonly (int Level, int[] Things)[] stores =
    [
        (5, [Rows.Content.ferry_sabre, Rows.Content.hatch_cover, Rows.Content.rain_hat, Rows.Content.ferry_coat, Rows.Content.ferry_boots]),
        (8, [Rows.Content.weathercock]),
        (tea, [Rows.Content.left_regards, Rows.Content.mirror_tray, Rows.Content.second_cloak]),
    ];

    /// <summary>What he has who buys little: a sabre, and for the halls of paper a coat.</summary>
    static IEnumerable<int> Thrifty(int level) =>
        level < 7 ? []
        : level is >= 15 and < tea ? [Rows.Content.ferry_sabre, Rows.Content.weathercock, Rows.Content.ferry_coat, Rows.Content.rain_hat]
        : [Rows.Content.ferry_sabre];

    public static void Prepare(List<OwnedCharacterData> party, int level, bool hasShopped = true)
    {
        foreach (var member in party.Where(m => m.Parameter.ConfirmedLevel() < level))
            Data.TrainedParty.Raise(member, level);
        foreach (var member in party)
        {
            foreach (int thing in hasShopped ? stores.Where(s => level >= s.Level).SelectMany(s => s.Things) : Thrifty(level))
                Find(thing, party.Count);
            new OwnedCharacterClient().SetStrongestEquip(member.Id);
        }
        int bought = level >= tea ? lastCordials : cordials;
        new OwnedItemClient().AddOwnedItem(level < plums || !hasShopped ? cordial : plumCordial, hasShopped ? bought : cordials / 2);
        if (hasShopped && level >= lessons)
            new OwnedItemClient().AddAbility(Rows.Content.kindling);
        if (level >= tea)
            new OwnedItemClient().AddOwnedItem(Rows.Content.name_tag, placeCards);
    }

    /// <summary>One more, until there are so many: nobody has two in his hands.</summary>
    static void Find(int thing, int most)
    {
        int owned = UserDataManager.Instance.NormalOwnedItemList.Where(i => i.ContentId == thing).Sum(i => i.Count);
        if (owned < most)
            new OwnedItemClient().AddOwnedItem(thing, 1);
    }
}
