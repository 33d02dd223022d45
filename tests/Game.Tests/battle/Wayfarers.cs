using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Game.Tests.Battle;

/// <summary>A party as it comes to a fight of the story: grown to some level, in what it wears by then, with what it has in its bags.</summary>
static class Wayfarers
{
    const int cordial = 3,
        plumCordial = 4,
        cordials = 5,
        tea = 18, // the level at which one comes to the last table, where everybody finds a place card
        placeCards = 6,
        sabres = 7, // by this level everybody has been to a store
        coats = 15; // and to those of Bellhithe; the last fights were measured without

    public static void Prepare(List<OwnedCharacterData> party, int level)
    {
        foreach (var member in party.Where(m => m.Parameter.ConfirmedLevel() < level))
            Data.TrainedParty.Raise(member, level);
        if (level >= sabres)
            foreach (var member in party)
            {
                Find(Rows.Content.ferry_sabre, party.Count);
                if (level is >= coats and < tea)
                    foreach (int better in (int[])[Rows.Content.weathercock, Rows.Content.ferry_coat, Rows.Content.rain_hat])
                        Find(better, party.Count);
                new OwnedCharacterClient().SetStrongestEquip(member.Id);
            }
        new OwnedItemClient().AddOwnedItem(level < tea ? cordial : plumCordial, cordials);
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
