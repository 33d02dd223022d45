/*
 * Readies a party for a fight at a given chapter by raising its level, handing out what was found
 * on the way, changing jobs, buying abilities and gear, and at last filling HP and MP. Prepare is
 * the way in; it makes a short-lived instance whose marks are the one purse that Learn and then
 * Shop draw from. The order counts: jobs come before abilities and goods, because both are judged
 * by what a member can use in his present job. Items, jobs and equipment go through the clients
 * into the user's data, so that must exist before.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Battle;

/// <summary>Makes a party what it is at some point of the <see cref="Journey"/>: its level, its trades, and what it could pay for.</summary>
sealed class Outfit
{
    /// <summary>Of what is left, that much is kept for cordials.</summary>
    const double savings = .15;

    /// <summary>What everybody is given at the last table.</summary>
    const int placeCards = 6;

    /// <summary>On the tray before the house.</summary>
    const int cups = 6;

    public enum Coats
    {
        /// <summary>
        /// Everybody keeps his own job, and no crafts are bought either.
        /// </summary>
        None,
        Mixed,
        Casters,

        /// <summary>Four of a kind.</summary>
        Alike,
    }

    /// <summary>Two in front, one who mends and one who writes the weather down.</summary>
    static readonly int[] trades = [Rows.Job.inkwright, Rows.Job.bellfounder, Rows.Job.seawaller, Rows.Job.lamplighter],
        casters = [Rows.Job.inkwright, Rows.Job.duelist, Rows.Job.lamplighter, Rows.Job.inkwright];

    /// <summary>What four of a kind wear: the first coat of the list, or COAT in the environment.</summary>
    static readonly int common = int.TryParse(Environment.GetEnvironmentVariable("COAT"), out int asked) ? asked : Rows.Job.seawaller;
    /// <summary>
    /// They are offered in this order while the purse shrinks, so an early purchase can put a later
    /// one out of reach.
    /// </summary>
    static readonly int[] crafts =
    [
        Rows.Content.rumble,
        Rows.Content.kindling,
        Rows.Content.cold_snap,
        Rows.Content.candle,
        Rows.Content.hearth,
        Rows.Content.barn_fire,
        Rows.Content.hard_frost,
    ];

    readonly List<OwnedCharacterData> party;
    /// <summary>
    /// What is still unspent; Learn and Shop both lower it.
    /// </summary>
    int marks;

    Outfit(List<OwnedCharacterData> party, int marks) => (this.party, this.marks) = (party, marks);

    public static void Prepare(List<OwnedCharacterData> party, int chapter, int monsters, Coats coats, bool isThrifty, bool rides = false)
    {
        var (exp, marks) = Journey.Before(chapter, monsters, rides);
        var own = new Outfit(party, isThrifty ? marks / 2 : marks);
        // A member who is already above the level of the journey keeps his own, so nobody is
        // lowered.
        foreach (var member in party)
            Data.TrainedParty.Raise(member, Math.Max(member.Parameter.ConfirmedLevel(), Journey.Level(exp)));
        // The present chapter counts too: chapter 0 already takes the finds of one chapter.
        foreach (var found in Journey.Chapters.Take(chapter + 1).SelectMany(c => c.Found))
            new OwnedItemClient().AddOwnedItem(found, 1);
        if (monsters == Rows.MonsterParty.boss_homecarrier)
            new OwnedItemClient().AddOwnedItem(Rows.Content.black_tea, cups);
        if (chapter == Journey.Chapters.Length - 1)
            new OwnedItemClient().AddOwnedItem(Rows.Content.name_tag, placeCards);
        if (coats != Coats.None && chapter >= Journey.Trades)
            own.ChangeCoats(
                coats switch
                {
                    Coats.Mixed => trades,
                    Coats.Casters => casters,
                    _ => [.. party.Select(_ => common)],
                }
            );
        if (coats != Coats.None && chapter >= Journey.Craft)
            own.Learn();
        own.Shop(chapter);
        // This stands last because level, job and gear may all move the maxima; filled earlier,
        // somebody could enter the fight short of HP or MP.
        foreach (var member in party)
            (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (
                member.Parameter.ConfirmedMaxHp(),
                member.Parameter.ConfirmedMaxMp()
            );
    }

    void ChangeCoats(int[] trades)
    {
        var client = new OwnedCharacterClient();
        // Zip ends with the shorter list: three members take the first three jobs, and a fifth
        // member would keep his own.
        foreach (var (member, trade) in party.Zip(trades))
        {
            new UserDataClient().AddReleaseJob(trade);
            client.ChangeCommand(member.Id, trade);
            client.SwitchJob(member.Id, trade);
            // what he could do before goes on in a free place, unless the coat knows it better
            if (
                MasterManager.GetData<Content>(member.LearningAbilitys[0]) is { } own
                && MasterManager.GetData<Command>(own.TypeValue) is { } craft
                && !member.CommandList.Exists(c => c.AbilityGroupId == craft.AbilityGroupId)
                && member.EquipmentAbilitys.IndexOf(0) is >= 0 and var place
            )
                client.SetJobAbility(member.Id, place, own.Id);
            Serial.ProviderManager.Instance.JobInfomationProvider.UpdateMaxHP(member); // as the menu does
            Serial.ProviderManager.Instance.JobInfomationProvider.UpdateMaxMP(member);
        }
    }

    void Learn()
    {
        foreach (int craft in crafts)
        {
            var ability = MasterManager.GetData<Ability>(MasterManager.GetData<Content>(craft)!.TypeValue)!;
            // Somebody without a fitting command yields null, and null >= a level is false, so he
            // doesn't count.
            bool isUseful = party.Exists(m => AbilityUtility.GetHighestLevelCommand(m, ability)?.CommandLv >= ability.AbilityLv);
            // One craft may cost a quarter of what is left at that moment: with 1000 marks up to
            // 250, and after spending 200 only up to 200.
            if (!isUseful || ability.Buy > marks / 4)
                continue;
            marks -= ability.Buy;
            new OwnedItemClient().AddAbility(craft);
        }
    }

    /// <summary>Everybody has a share of the purse: first the best weapon for it, then whatever protects.</summary>
    void Shop(int chapter)
    {
        int[] stores = [.. Journey.Chapters.Take(chapter + 1).SelectMany(c => c.Stores)];
        Content[] goods =
        [
            .. MasterManager
                .GetList<Product>()
                .Where(p => stores.Contains(p.GroupId))
                .Select(p => MasterManager.GetData<Content>(p.ContentId)!)
                .DistinctBy(c => c.Id),
        ];
        var client = new OwnedCharacterClient();
        // From 1000 marks 150 are put aside and 850 go to the members.
        int kept = (int)(marks * savings);
        marks -= kept;
        for (int i = 0; i < party.Count; i++)
        {
            var member = party[i];
            client.SetStrongestEquip(member.Id);
            // Dividing by those still to come hands on what others left over: of 850 for four the
            // first has 212; if he spends 100, the next has 750 / 3 = 250.
            int share = marks / (party.Count - i);
            marks -= share;
            // True sorts above false, so descending order brings the weapons first; the other
            // places follow by number.
            foreach (var kind in goods.GroupBy(PlaceOf).OrderByDescending(g => g.Key == hand).ThenBy(g => g.Key))
            {
                int worn = Worn(member, kind.Key);
                // A weapon may take two thirds of the share, 141 of 212, so that something remains
                // for armor. Only what is stronger than the worn piece is considered, so goods of
                // strength 0 never replace an empty place.
                var best = kind.Where(c => Price(c) <= (kind.Key == hand ? share * 2 / 3 : share) && Strength(c) > worn && Fits(c, member))
                    .MaxBy(Strength);
                if (best is null)
                    continue;
                share -= Price(best);
                new OwnedItemClient().AddOwnedItem(best.Id, 1);
                // Puts the purchase on before the next place is looked at.
                client.SetStrongestEquip(member.Id);
            }
            marks += share;
        }
        // A cordial is reckoned at 30 marks. From 61 on the better kind is given at a sixth of the
        // number, 61 / 6 = 10; the clamp gives at least 3 even to an empty purse, and at most 15.
        int cordials = (marks + kept) / 30;
        bool isRich = cordials > 60;
        new OwnedItemClient().AddOwnedItem(
            isRich ? Rows.Content.plum_cordial : Rows.Content.red_cordial,
            Math.Clamp(isRich ? cordials / 6 : cordials, 3, 15)
        );
    }

    const int hand = Rows.PartsGroup.hand;

    static Weapon? WeaponOf(Content c) => c.TypeId == (int)ContentType.Weapon ? MasterManager.GetData<Weapon>(c.TypeValue) : null;

    static Armor? ArmorOf(Content c) => c.TypeId == (int)ContentType.Armor ? MasterManager.GetData<Armor>(c.TypeValue) : null;

    /// <summary>
    /// Goods that are neither weapon nor armor fall together in group 0.
    /// </summary>
    static int PlaceOf(Content c) => WeaponOf(c)?.PartsGroupId ?? ArmorOf(c)?.PartsGroupId ?? 0;

    static int Price(Content c) => WeaponOf(c)?.Buy ?? ArmorOf(c)?.Buy ?? 0;

    static int Strength(Content c) => WeaponOf(c)?.Attack ?? ArmorOf(c)?.Defense ?? 0;

    /// <summary>
    /// Asks about the member's present job, which is why ChangeCoats has to run before Shop.
    /// </summary>
    static bool Fits(Content c, OwnedCharacterData member) =>
        EquipUtility.CanEquipped(new OwnedItemClient().CreateOwnedItem(c, 1)!, member.JobId);

    /// <summary>
    /// The strongest piece at that place; 0 when nothing is worn there, so the first real piece
    /// counts as better.
    /// </summary>
    static int Worn(OwnedCharacterData member, int place) =>
        member
            .EquipmentData.Values.Select(i => MasterManager.GetData<Content>(i.ContentId)!)
            .Where(c => PlaceOf(c) == place)
            .Select(Strength)
            .DefaultIfEmpty()
            .Max();
}
