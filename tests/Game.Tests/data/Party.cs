/*
 * Builds a complete little game in memory for tests that need characters, equipment and commands
 * with known numbers. The constructor sets rules and tables first, then empties the shared user
 * data and releases jobs 1 and 2. After that a test calls Join to add a character with things in
 * the bag, Wear to put one on and Worn to read the result as text. Load stands apart: it is
 * static, needs no Party object and reads any saved game into the shared user data.
 */
using Serial;
using Serial.Template.Management;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Game.Tests.Data;

/// <summary>
/// A small world with a party in it: jobs 1 (fight, two free slots, item) and 2 (fight, magic, one free slot, item), and all kinds of
/// things to wear.
/// </summary>
sealed class Party : IDisposable
{
    /// <summary>
    /// These numbers serve both as weapon or armour number and as content number, because the
    /// Content rows below use the same one for id and type_value.
    /// </summary>
    public const int Nothing = 100,
        Sword = 101,
        Knife = 102,
        Claymore = 103,
        Bow = 104,
        Arrows = 105,
        Lance = 106,
        Bare = 200,
        Shield = 201,
        Buckler = 202,
        Mail = 203,
        Ring = 204;
    public const int Fight = 1,
        Spells = 2,
        Things = 3,
        Defend = 4;
    public const int Fire = 11,
        TwoSwords = 12;

    /// <summary>
    /// Parts points to a PartsGroup row: 1 fits either hand, 2 only the first. Of the weapons only
    /// Nothing and Arrows may therefore go into the second hand, and Claymore alone is marked as
    /// two-handed.
    /// </summary>
    static readonly (int Id, int Type, int Parts, int Attack, int Sort, int Category, int TwoHanded)[] weapons =
    [
        (Nothing, 2, 1, 0, 0, 0, 0),
        (Sword, 1, 2, 20, 20, 1, 0),
        (Knife, 1, 2, 10, 10, 4, 0),
        (Claymore, 1, 2, 50, 5, 1, 1),
        (Bow, 1, 2, 15, 4, 12, 0),
        (Arrows, 1, 1, 5, 3, 13, 0),
        (Lance, 1, 2, 12, 8, 5, 0),
    ];
    /// <summary>
    /// Bare fits any of the places 3 to 6 and fills them when nothing is worn. Shield and Buckler
    /// go to the second hand, Mail to place 3 and Ring to place 6.
    /// </summary>
    static readonly (int Id, int Type, int Parts, int Defense, int Sort)[] armour =
    [
        (Bare, 2, 4, 0, 0),
        (Shield, 1, 3, 5, 9),
        (Buckler, 1, 3, 3, 7),
        (Mail, 1, 5, 8, 6),
        (Ring, 1, 6, 1, 2),
    ];

    /// <summary>
    /// Can be shared, since the characters it works on are found by their number in the one
    /// UserDataManager.
    /// </summary>
    public static readonly OwnedCharacterClient Client = new();
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// Fixes the settings that the equipment and magic rules ask for; among them, a two-handed
    /// weapon and a shield do not go together.
    /// </summary>
    sealed class Rules : SystemConfigDataBase
    {
        public override bool IsAbilityGroupCheck() => true;

        public override bool IsAddMagicFromHistry() => true;

        public override bool CanEquipTwoHandedShields() => false;
    }

    /// <summary>
    /// The order counts: rules and tables stand before the clients are used, because items and jobs
    /// are looked up in them. User data outlives a test, so its lists are cleared here and not left
    /// to the test before.
    /// </summary>
    public Party()
    {
        ProviderManager.Instance = new();
        ProviderManager.Instance.SetupProvider(new Rules());
        string[] limits =
        [
            "MAX_LV=99",
            "MAX_HP=9999",
            "MAX_MP=999",
            "MAX_EXP=5000",
            "MAX_ITEM=99",
            "MAX_GIL=9999",
            "MAX_STRNGTH=99",
            "MAX_VITALITY=99",
            "MAX_AGILITY=99",
            "MAX_MAGIC=99",
            "MAX_ATTACK=255",
            "MAX_DEFENSE=255",
            "RATE_HAVE_NEAR_DEATH=4",
            "MAX_HIT_VALUE=9999",
        ];
        Tables.Use<GameConstantInt>([.. limits.Select((l, i) => $"{i},{l.Replace('=', ',')},0")]);
        Tables.Fill<PartsGroup>(
            "id=1 equip1_possible=1 equip2_possible=1",
            "id=2 equip1_possible=1",
            "id=3 equip2_possible=1",
            "id=4 equip3_possible=1 equip4_possible=1 equip5_possible=1 equip6_possible=1",
            "id=5 equip3_possible=1",
            "id=6 equip6_possible=1"
        );
        // Group 1 is open to jobs 1 and 2, group 2 to job 2 alone. Lance is the only weapon in
        // group 2, so it shows what a change of job does to things worn.
        Tables.Fill<JobGroup>("id=1 job1_accept=1 job2_accept=1", "id=2 job2_accept=1");
        Tables.Fill<Weapon>([
            .. weapons.Select(w =>
                $"id={w.Id} type_id={w.Type} parts_group_id={w.Parts} attack={w.Attack} sort_id={w.Sort} category_type={w.Category} two_handed_flag={w.TwoHanded} equip_job_group_id={(w.Id == Lance ? 2 : 1)}"
            ),
        ]);
        Tables.Fill<Armor>([
            .. armour.Select(a =>
                $"id={a.Id} type_id={a.Type} parts_group_id={a.Parts} defense={a.Defense} sort_id={a.Sort} equip_job_group_id=1"
            ),
        ]);
        Tables.Fill<Command>(
            $"id={Fight} command_type=1",
            $"id={Spells} command_type=1 ability_group_id=1 command_lv=1",
            $"id={Things} command_type=1",
            $"id={Defend} command_type=8"
        );
        Tables.Fill<AbilityGroup>("id=1 group_id=1 type_id=1");
        Tables.Fill<Chanting>("id=1 ability_type_id=2");
        // 11 and 14 have the same use_value of 4 and 13 has 2, so an order by that value leaves a
        // tie between two of them. The NameSort rows further down put 14 before 11.
        Tables.Fill<Ability>(
            $"id={Fire} type_id=2 ability_group_id=1 use_value=4 ability_lv=1",
            "id=13 type_id=2 ability_group_id=1 use_value=2 ability_lv=1",
            "id=14 type_id=2 ability_group_id=1 use_value=4 ability_lv=1",
            $"id={TwoSwords} type_id=12 ability_lv=2"
        );
        // Commands are the exception to equal numbers: their contents start at 300, so Fight is
        // content 301 and Things 303.
        Tables.Fill<Content>([
            .. weapons.Select(w => $"id={w.Id} type_id=2 type_value={w.Id}"),
            .. armour.Select(a => $"id={a.Id} type_id=3 type_value={a.Id}"),
            .. new[] { Fire, TwoSwords, 13, 14 }.Select(a => $"id={a} type_id=4 type_value={a}"),
            .. new[] { Fight, Spells, Things }.Select(c => $"id={300 + c} type_id=7 type_value={c}"),
            "id=400 type_id=5",
        ]);
        // Job 3 has no commands of its own and is not released below.
        Tables.Fill<Job>(
            $"id=1 change_command_1={Fight} change_command_4={Things}",
            $"id=2 change_command_1={Fight} change_command_2={Spells} change_command_4={Things}",
            "id=3"
        );
        // Both start with empty hands and bare places. They differ in the dominant arm, 1 and 2,
        // so that either hand can be tried as the leading one.
        Tables.Fill<CharacterStatus>(
            $"id=1 dominant_arm=1 hp=100 mp=20 strength=10 job_id=1 content_id1={Nothing} content_id2={Nothing} content_id3={Bare} content_id4={Bare} content_id5={Bare} content_id6={Bare}",
            $"id=2 dominant_arm=2 hp=80 mp=40 job_id=1 content_id1={Nothing} content_id2={Nothing} content_id3={Bare} content_id4={Bare} content_id5={Bare} content_id6={Bare}"
        );
        Tables.Fill<NameSort>("id=5 content_id=14", "id=6 content_id=11");
        Tables.Fill<AbilityRandomGroup>();
        Tables.Fill<SubCommand>();
        Tables.Fill<EraseConditionGroup>();
        Tables.Fill<Condition>("id=4 condition_type=4", "id=5");
        // Clears only what the tests build on; these lists belong to a singleton.
        Data.OwnedCharacterList.Clear();
        Data.OwnedMagicList.Clear();
        Data.ReleasedJobs.Clear();
        new OwnedItemClient().Initialize();
        CorpsClient.Instance.Initialize();
        new UserDataClient().AddReleaseJob(1);
        new UserDataClient().AddReleaseJob(2);
    }

    /// <summary>
    /// Takes the rules out again. Tables and user data stay as they are until someone sets them
    /// anew.
    /// </summary>
    public void Dispose() => ProviderManager.Instance = new();

    /// <summary>
    /// Puts one of each given item in the bag, without wearing it, and then adds the character.
    /// Returning the last of the list works because new characters go to the end.
    /// </summary>
    public OwnedCharacterData Join(int status, params int[] items)
    {
        foreach (int item in items)
            new OwnedItemClient().AddOwnedItem(item, 1);
        Client.AddFromMaster(MasterManager.GetData<CharacterStatus>(status), $"Hero {status}");
        return Data.OwnedCharacterList[^1];
    }

    /// <summary>
    /// The content has to be in the bag already, for instance through Join, since the search result
    /// is used without a test for null.
    /// </summary>
    public static void Wear(OwnedCharacterData character, EquipSlotType slot, int content) =>
        Client.SetEquip(character.Id, slot, Data.SearchOwnedItem(content)!);

    /// <summary>
    /// Writes the places in the order of EquipmentData, so one comparison covers them together: a
    /// Sword in the first place and five empty ones read as 101 - - - - -.
    /// </summary>
    public static string Worn(OwnedCharacterData character) =>
        string.Join(' ', character.EquipmentData.Values.Select(i => i.IsRemoveItem ? "-" : $"{i.ContentId}"));

    /// <summary>Reads a saved game as the game does, over some frames.</summary>
    public static void Load(string text, bool anew = true)
    {
        // With false, the text is read over the user data that is there.
        if (anew)
            Data.Initialize();
        // The reading goes on only as the engine's loop advances, so waiting for the task without
        // stepping would not end.
        var task = Data.FromJsonAsync(text, false, false);
        while (!task.IsCompleted)
            Engine.Loop.Step();
        // The loop also ends when the reading fails; this call then throws that error, so that it
        // reaches the test.
        task.GetAwaiter().GetResult();
    }
}
