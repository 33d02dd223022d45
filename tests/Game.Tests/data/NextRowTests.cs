/*
 * Copies a known row of a master table to numbers that nobody uses, then checks that the rules
 * treat the copies as they should. Fill does the copying: it takes the model from the table's CSV,
 * puts the enlarged table to use and returns the new numbers in rising order. The tests feed these
 * to the rules for equipping, learning, items, monsters, maps and battle. Fill needs a table that
 * is already loaded, because it asks MasterManager which numbers are taken.
 */
using Engine;
using Game.Tests.Battle;
using Serial;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Data;

/// <summary>A row works as its neighbours do, whatever free number a designer gives it: no rule takes it for one that it knows by number.</summary>
public sealed class NextRowTests : IDisposable
{
    /// <summary>
    /// Fill goes this far beyond the highest number in use, so it returns at least 600 numbers even
    /// for a table without gaps.
    /// </summary>
    const int furtherNumbers = 600;

    readonly Skirmish fight = new();

    static ProviderManager Rules => ProviderManager.Instance;

    public void Dispose() => fight.Dispose();

    /// <summary>A copy of a row for every number that is free.</summary>
    static int[] Fill<T>(int model)
        where T : MasterBase, IMasterRow<T>
    {
        string[] lines = [.. File.ReadLines(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, T.Table.Name + ".csv"))];
        string like = lines.Skip(1).First(l => l.StartsWith($"{model},"))[$"{model}".Length..];
        // With 1, 2 and 5 taken, the range runs from 1 to 605 and the free numbers are 3, 4 and 6
        // to 605. Max throws if the table has no rows.
        var taken = MasterManager.GetList<T>().Select(r => r.PrimaryKey()).ToHashSet();
        int[] free = [.. Enumerable.Range(1, taken.Max() + furtherNumbers).Where(n => !taken.Contains(n))];
        Tables.Use<T>([.. lines[1..], .. free.Select(n => n + like)]);
        return free;
    }

    [Fact]
    public void Every_table_takes_another_row()
    {
        List<string> complaints = [];
        // The sink is shared by the whole process, so it is put back even when a load throws.
        var before = Log.Sink;
        Log.Sink = complaints.Add;
        try
        {
            foreach (var table in MasterTableInfo.All)
            {
                string text = File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv"));
                // The new row borrows the last row's fields from its first comma on and only
                // changes the number. The file has to end with a line break, or the new row would
                // run into the last one.
                string last = text.TrimEnd().Split('\n')[^1];
                table.Load($"{text}1000000{last[last.IndexOf(',')..]}\r\n");
            }
        }
        finally
        {
            Log.Sink = before;
        }
        Assert.Empty(complaints);
    }

    [Fact]
    public void A_pass_covers_swords_with_any_number()
    {
        var sword = MasterManager.GetList<Weapon>().First(static w => w.EquipJobGroupId == Rows.JobGroup.sword);
        // The copies are contents, not weapons: each has a new content number but leads to the
        // same sword.
        int[] more = Fill<Content>(ContentUtitlity.GetContentOfTypeValue(ContentType.Weapon, sword.Id)!.Id);
        var member = fight.Hero.ownedCharacterData!;
        // Without this check the test would also pass for a hero who may hold swords anyway, and
        // would say nothing about the pass.
        Assert.DoesNotContain(more, id => Rules.JobInfomationProvider.CanEquipped(member, id));
        member.EquipmentAbilitys.Add(Rows.Content.sword_pass);
        Assert.All(more, id => Assert.True(Rules.JobInfomationProvider.CanEquipped(member, id)));
    }

    [Fact]
    public void A_trade_may_teach_more()
    {
        // The lowest free number is enough here; the Learning row below ties it to the fowler at
        // level 5.
        int lesson = Fill<Content>(Rows.Content.marsh_call)[0];
        Tables.Fill<Learning>($"id=1 type_id=5 value1=5 job_id={Rows.Job.fowler} content_id={lesson}");
        var member = fight.Hero.ownedCharacterData!;
        member.LearningAbilitys.Add(lesson);
        var trades = Rules.JobInfomationProvider;
        Assert.Contains(lesson, trades.GetLearnedJobAbilitys(member));
        Assert.Equal((Rows.Job.fowler, 5), (trades.GetAbilityLearningJob(lesson), trades.GetAbilityLearningLevel(lesson)));
    }

    [Fact]
    public void Things_are_for_everybody()
    {
        int[] items = Fill<Item>(Rows.Item.red_cordial);
        var use = MasterManager.GetData<Command>(Rows.Command.items)!;
        foreach (int id in items)
        {
            var thing = Thing(id);
            Assert.All(UserDataManager.Instance.OwnedCharacterList, m =>
                Assert.True(ItemFilters.GetBattleUseItems(m, use, [thing]).Any(), $"item {id} is not for {m.Name}")
            );
        }
    }

    [Fact]
    public void Who_plays_by_himself_gives_medicines_with_any_number()
    {
        // The delegate puts each decision of the automatic player in this list, where the test can
        // read it.
        List<BattleActData> acts = [];
        var info = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        info.SetActDecisionDelegate(acts.Add);
        var auto = new ActSelectAuto();
        auto.Init(fight.Hero, info);
        fight.Hero.ownedCharacterData!.CommandList.Add(MasterManager.GetData<Command>(Rows.Command.items)!);
        var friend = Skirmish.Of(fight.Friend);
        friend.CurrentHP = 1;
        // The friend has 1 HP, so this is exactly what a full cure must give.
        int lacking = friend.ConfirmedMaxHp() - 1;
        int[] items = Fill<Item>(Rows.Item.red_cordial);
        var does = CalcMaster.GetItemProg(Rows.Item.red_cordial)!;
        // Three strengths compete. If 100 HP are lacking, the first item gets 49, the second 101
        // and the others exactly 100, so only a choice by amount finds the right one.
        BattleExtraDesc.Current.item_prog_list =
        [
            .. items.Select(id => new BattleExtraDesc.ItemProgList
            {
                item_id = id,
                item_prog = does.item_prog,
                data_a = 1,
                data_b =
                    id == items[0] ? lacking / 2 - 1
                    : id == items[1] ? lacking + 1
                    : lacking,
            }),
        ];
        var (tooWeak, tooStrong) = (Thing(items[0]), Thing(items[1]));
        foreach (int id in items[2..])
        {
            var thing = Thing(id);
            // The fitting item lies in the middle, so taking simply the first or the last of the
            // list would fail.
            BattlePlugManager.Instance.FixedStatusInfo.SetItemData([tooStrong, thing, tooWeak]);
            // Single below allows one act only, so the act of the round before has to go.
            acts.Clear();
            auto.CreateActDataAuto();
            Assert.Equal((thing, fight.Friend), (acts.Single().Item, acts[0].TargetUnitDatas.Single()));
        }
    }

    /// <summary>
    /// Builds the owned item by hand, with a content that is in no table; adding 1000000 keeps its
    /// number away from the item's own.
    /// </summary>
    static OwnedItemData Thing(int item) =>
        new(
            new Content
            {
                Id = 1000000 + item,
                TypeId = (int)ContentType.Item,
                TypeValue = item,
            },
            MasterManager.GetData<Item>(item)!,
            1
        );

    [Fact]
    public void Monsters_count_for_themselves() =>
        Assert.All(Fill<Monster>(Rows.Monster.wickling), id => Assert.Equal(id, Rules.EnemyInfomationProvider.GetGroupingId(id)));

    [Fact]
    public void Nobody_dives_between_maps_that_only_have_the_numbers() =>
        Assert.All(Fill<Map>(Rows.Map.quay), id => Assert.False(Rules.TransportationEvent.IsSeabed(id)));

    [Fact]
    public void Acts_do_what_their_rows_say()
    {
        int[] abilities = Fill<Ability>(Rows.Ability.kindling);
        string usual = Result(Rows.Ability.kindling);
        // Keeps the comparison from passing merely because each act misses in the same way.
        Assert.StartsWith("Hit", usual);
        Assert.All(abilities, id => Assert.Equal(usual, Result(id)));

        string Result(int id)
        {
            // Made anew with the same 3 for each duel, so that a difference in the result comes
            // from the row and not from earlier draws.
            Chance.Play = new(3);
            var result = Duel.Do(Skirmish.Of(fight.Hero), Skirmish.Of(fight.Enemies[0]), MasterManager.GetData<Ability>(id));
            return $"{result.GetHitType()} {result.GetValue(false)}";
        }
    }
}
