/*
 * Times writing the user data to JSON and reading it back. The constructor first fills the master
 * tables with made-up rows, then builds the inventory and the members through the same clients
 * that the game's data has, and at last keeps the written text for Read. The order matters,
 * because the contents, statuses and commands are looked up in the tables filled before.
 */
using BenchmarkDotNet.Attributes;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Benchmarks;

/// <summary>A late game with 6 members of 120 abilities and 22 jobs each, and 400 kinds of things. Goals: written in 10 ms, read in 20 ms.</summary>
[MemoryDiagnoser]
public class UserDataBenchmarks
{
    const int members = 6,
        abilities = 120,
        commands = 10,
        jobs = 22,
        things = 300,
        weapons = 100;

    static UserDataManager Data => UserDataManager.Instance;
    /// <summary>
    /// The text that Read parses, written once at the end of the constructor so that writing does
    /// not count towards the time of reading.
    /// </summary>
    readonly string saved;

    public UserDataBenchmarks()
    {
        // The count must not exceed the number of names, since row i takes name i - 1.
        Fill<GameConstantInt>(4, i => $"key_name={new[] { "MAX_ITEM", "MAX_EXP", "MAX_HP", "MAX_LV" }[i - 1]} value1=9999");
        // The types go round from 1 to 10: ability 1 gets type 2, ability 9 type 10 and ability 10
        // type 1, so each type has 12 abilities.
        Fill<Ability>(abilities, i => $"type_id={i % commands + 1} ability_lv=1 ability_group_id=1");
        Fill<AbilityGroup>(commands, i => $"group_id={i} type_id={i}");
        Fill<Command>(commands, i => $"command_type=1 ability_group_id={i} command_lv=9");
        Fill<Job>(jobs, _ => "");
        Fill<Weapon>(weapons, _ => "type_id=1 parts_group_id=1");
        Fill<PartsGroup>(1, _ => "equip1_possible=1 equip2_possible=1");
        Fill<Item>(things, _ => "");
        // The ids run through three blocks: 1 to 300 are items, 301 to 400 weapons and 401 to 520
        // abilities. Content 305, for example, is weapon 5.
        Fill<Content>(things + weapons + abilities, i => i <= things ? $"type_id=1 type_value={i}"
            : i <= things + weapons ? $"type_id=2 type_value={i - things}"
            : $"type_id=4 type_value={i - things - weapons}");
        Fill<CharacterStatus>(members, _ => "dominant_arm=1 job_id=1 hp=100");
        Data.Initialize();
        var (inventory, client) = (new OwnedItemClient(), new OwnedCharacterClient());
        // Leaves out the abilities (type 4), so 400 contents go into the inventory, 99 of each.
        foreach (var content in MasterManager.GetList<Content>())
            if (content.TypeId != 4)
                inventory.AddOwnedItem(content, 99);
        inventory.UpdateSortList(Data.NormalOwnedItems.Select(i => i.ContentId));
        foreach (var status in MasterManager.GetList<CharacterStatus>())
        {
            client.AddFromMaster(status, "Somebody");
            // Relies on AddFromMaster putting the new member at the end of the list.
            var member = Data.OwnedCharacterList[^1];
            for (int i = 1; i <= jobs; i++)
                client.ReleaseJob(member.Id, i);
            for (int i = 1; i <= commands; i++)
                member.CommandList.Add(MasterManager.GetData<Command>(i)!);
            for (int i = 1; i <= abilities; i++)
                client.AddAbility(member.Id, i);
            // Weapons start after the items, so member 1 gets content 301, which is weapon 1.
            client.SetEquip(member.Id, EquipSlotType.Slot1, Data.SearchOwnedItem(things + member.Id)!);
        }
        saved = Write();
    }

    /// <summary>
    /// Writes rows as the text of a table and has it parsed. A row is given as "name=value" pairs
    /// parted by spaces, so a value can hold no space, comma or further '='. The text starts with a
    /// line break, which leaves its first line empty, and row 1 comes on the second.
    /// </summary>
    static void Fill<T>(int count, Func<int, string> row)
        where T : MasterBase, IMasterRow<T> =>
        MasterManager.SetMaster(
            MasterBase.Parse<T>(
                "\r\n"
                    + string.Join(
                        "\r\n",
                        Enumerable
                            .Range(1, count)
                            .Select(i =>
                            {
                                var values = row(i)
                                    .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                                    .Select(v => v.Split('='))
                                    .ToDictionary(v => v[0], v => v[1]);
                                // The first column is the row number whatever the row says; a
                                // column that the row does not name stays empty. The order is that
                                // of the table's columns, not of the pairs.
                                return string.Join(
                                    ',',
                                    T.Table.Columns.Select((c, place) => place == 0 ? $"{i}" : values.GetValueOrDefault(c.Name, ""))
                                );
                            })
                    )
            )
        );

    [Benchmark]
    public string Write() => Data.ToJSON(false);

    [Benchmark]
    public void Read() => Data.FromJsonAsync(saved, false, false).GetAwaiter().GetResult();
}
