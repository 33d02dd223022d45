using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Party = Vorn.Data.Master.Rows.MonsterParty;
using Region = Vorn.Data.Master.Rows.MonsterSet;
using Store = Vorn.Data.Master.Rows.ProductGroup;
using Thing = Vorn.Data.Master.Rows.Content;

namespace Game.Tests.Battle;

/// <summary>
/// The way through the story as somebody walks it who never turns back for a fight: whom he meets, what he has grown to by then, and what he
/// can have bought.
/// </summary>
static class Journey
{
    /// <param name="Members">Who fights.</param>
    /// <param name="Region">Whom one meets at random, and how often on the straight way.</param>
    /// <param name="Scenes">The fights that scenes bring, in their order.</param>
    /// <param name="Stores">What is open before them.</param>
    /// <param name="Marks">In chests, and given.</param>
    /// <param name="Found">What lies in chests on the way.</param>
    public sealed record Chapter(
        string Name,
        int[] Members,
        (int Region, int Times)[] Random,
        int[] Scenes,
        int[] Stores,
        int Marks,
        params int[] Found
    )
    {
        /// <summary>Those that want a plan.</summary>
        public IEnumerable<int> Bosses => Scenes.Where(bosses.Contains);
    }

    static readonly int[] bosses =
    [
        Party.boss_last_light,
        Party.summit_weather,
        Party.the_duel,
        Party.boss_porter,
        Party.boss_old_toll,
        Party.boss_homecarrier,
        Party.boss_county,
        Party.boss_blue_pencil,
        Party.boss_unwriter,
        Party.boss_unsteered,
    ];

    const int ilse = 1,
        bram = 2,
        odile = 3,
        tamsin = 4;
    static readonly int[] all = [ilse, odile, bram, tamsin];

    public static readonly Chapter[] Chapters =
    [
        new("Saltmouth, two", [ilse, odile], [], [Party.first_bells, Party.lamp_borrower], [], 0),
        new("Saltmouth", [ilse, odile, bram], [], [Party.lunch_thieves, Party.boss_last_light], [Store.chandler_gear], 0),
        new(
            "Written land",
            all,
            [(Region.shore, 1), (Region.meadow, 3)],
            [Party.three_hares, Party.first_shower, Party.summit_weather, Party.the_duel],
            [Store.chandler_gear, Store.green_stores],
            950,
            Thing.ferry_sabre,
            Thing.hatch_cover
        ),
        new(
            "Bellhithe",
            all,
            [(Region.walls, 1), (Region.fields, 2)],
            [Party.street_bells, Party.boss_porter],
            [Store.bell_weapons, Store.bell_armour],
            500
        ),
        new(
            "Low Guild",
            all,
            [(Region.guild, 3)],
            [Party.fallen_lights, Party.boss_old_toll],
            [],
            2100,
            Thing.weathercock,
            Thing.mirror_tray,
            Thing.candle_hat
        ),
        new("Nearly Island", all, [(Region.sea, 3)], [Party.boss_homecarrier], [Store.bell_weapons, Store.bell_armour], 0),
        new("White east", all, [(Region.pale, 3)], [Party.lost_streets, Party.boss_county], [Store.wrenstow], 0),
        new(
            "Drawing Room",
            all,
            [(Region.drawing, 4)],
            [Party.in_the_cupboard, Party.boss_brackets, Party.boss_blue_pencil],
            [Store.bell_weapons, Store.bell_armour],
            4000,
            Thing.rope_crown
        ),
        new(
            "River Mouth",
            all,
            [(Region.fair_copy, 3)],
            [Party.boss_unwriter, Party.boss_unsteered],
            [Store.last_stores],
            0,
            Thing.woodpecker,
            Thing.fiddle_bow,
            Thing.church_door
        ),
    ];

    /// <summary>From here on somebody sells craft.</summary>
    public static readonly int Craft = Array.FindIndex(Chapters, c => c.Name == "Bellhithe");

    /// <summary>From here on there are coats.</summary>
    public static readonly int Trades = Array.FindIndex(Chapters, c => c.Name == "Nearly Island");

    /// <summary>Each member's, and the party's purse, when a fight of a chapter begins.</summary>
    /// <param name="rides">Nobody met him at random in this chapter.</param>
    public static (int Exp, int Marks) Before(int chapter, int monsters, bool rides = false)
    {
        int exp = 0,
            marks = 300;
        for (int i = 0; i <= chapter; i++)
        {
            var c = Chapters[i];
            marks += c.Marks;
            // the boss comes last: before it one has met everybody else
            bool isReached = i == chapter;
            double share = isReached ? Math.Max(0, Array.IndexOf(c.Scenes, monsters)) / (double)c.Scenes.Length : 1;
            foreach (var (region, times) in isReached && rides ? [] : c.Random)
            {
                var parties = Parties(region);
                exp += (int)(share * times * parties.Sum(p => p.Share * Worth(p.Monsters, m => m.Exp)) / c.Members.Length);
                marks += (int)(share * times * parties.Sum(p => p.Share * Worth(p.Monsters, m => m.Gill)));
            }
            foreach (int scene in c.Scenes.TakeWhile(s => !isReached || s != monsters && c.Scenes.Contains(monsters)))
            {
                exp += (int)Worth(scene, m => m.Exp) / c.Members.Length;
                marks += (int)Worth(scene, m => m.Gill);
            }
        }
        return (exp, marks);
    }

    public static (int Monsters, double Share)[] Parties(int region)
    {
        var s = MasterManager.GetData<MonsterSet>(region)!;
        (int, int)[] parts =
        [
            (s.MonsterSet1, s.MonsterSet1Rate),
            (s.MonsterSet2, s.MonsterSet2Rate),
            (s.MonsterSet3, s.MonsterSet3Rate),
            (s.MonsterSet4, s.MonsterSet4Rate),
            (s.MonsterSet5, s.MonsterSet5Rate),
            (s.MonsterSet6, s.MonsterSet6Rate),
        ];
        return [.. parts.Where(p => p.Item1 != 0).Select(p => (p.Item1, p.Item2 / 1000.0))];
    }

    public static double Worth(int monsters, Func<Monster, int> value)
    {
        var p = MasterManager.GetData<MonsterParty>(monsters)!;
        int[] places = [p.Monster1, p.Monster2, p.Monster3, p.Monster4, p.Monster5, p.Monster6, p.Monster7, p.Monster8, p.Monster9];
        return places.Where(m => m != 0).Sum(m => value(MasterManager.GetData<Monster>(m)!));
    }

    public static int Level(int exp) => ExpUtility.GetExpLevel(1, exp, ExpTableType.LevelExp);
}
