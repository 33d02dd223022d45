/*
 * Plays abilities, items and mixtures from the master tables in a running battle and collects
 * those that don't do what their rows say. Check is the centre: it calls Refresh for a clean
 * fight, Prepare for targets that the act can work on, Do to play it to its end, and Promises to
 * judge the result, with a new seed each time. The battle, the two sides, the user and the
 * snapshot are fields shared by these steps, so their order matters. Faults are gathered rather
 * than thrown, and each test asserts on the whole list at its end.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Everything in the tables that somebody can do is done in a real fight: what its row promises has to happen, and to the right side.</summary>
[Trait("Speed", "Slow")]
public sealed partial class EveryActTests : IDisposable
{
    const int hares = 8,
        strong = 60,
        weak = 5, // a level that can be divided by five, for who counts
        health = 9000;

    /// <summary>Chance may spoil an act so often.</summary>
    const int tries = 12;

    PlayedBattle? battle;
    /// <summary>
    /// Holds each unit's state at the start of the latest Do. Begin brings new units, so the
    /// entries are of no use after it until Do runs again.
    /// </summary>
    readonly Dictionary<BattleUnitData, (int Hp, int Mp, int[] Strength)> before = [];

    /// <summary>What an ability or a thing says of itself.</summary>
    sealed record Row(AbilitySystemType System, AbilityRangeType Range, string Key, FunctionGroup? Group)
    {
        /// <summary>
        /// A row without a group has no functions, and then only its key or system promises
        /// anything.
        /// </summary>
        public (int Id, int Value)[] Functions =>
            Group is null
                ? []
                :
                [
                    (Group.Function1Id, Group.Function1Value1),
                    (Group.Function2Id, Group.Function2Value1),
                    (Group.Function3Id, Group.Function3Value1),
                ];
    }

    /// <summary>
    /// One failing row must not hide the others, so they are gathered and reported together.
    /// </summary>
    readonly List<string> faults = [];
    string checkedAct = "";
    int stolen,
        ground;
    /// <summary>
    /// Refresh sets the user and both sides from the point of view of whoever acts: when a monster
    /// acts, foes are the party members.
    /// </summary>
    BattleUnitData user = null!;
    BattleUnitData[] friends = [],
        foes = [];

    static BattlePlugManager Parts => PlayedBattle.Parts;

    public void Dispose() => battle?.Dispose();

    /// <summary>A strong party that waits, and three weak monsters that last.</summary>
    void Begin()
    {
        // The old battle goes first, because the tests reach the running one through static
        // members of PlayedBattle.
        battle?.Dispose();
        battle = new(hares, members: [1, 2, 3, 4], prepare: Train, ground: ground);
        // Nobody on either side acts unbidden, so the changes that Do sees come from the act under
        // test.
        Parts.EventCommand.SetNoActPlayer(true);
        Parts.EventCommand.SetNoActEnemy(true);
        Parts.BattleOption.SetGameSpeed(3);
    }

    static void Train(List<OwnedCharacterData> party)
    {
        new OwnedItemClient().AddGil(100000);
        // Ninety of each item, so that repeated tries don't use them up.
        foreach (var content in MasterManager.GetList<Content>().Where(c => c.TypeId == (int)Vorn.Defaine.Content.ContentType.Item))
            new OwnedItemClient().AddOwnedItem(content.Id, 90);
        foreach (var member in party)
        {
            // Level 60 is given both as experience and as the level in the battle parameter.
            new OwnedCharacterClient().AddExp(member.Id, ExpUtility.GetLevelExp(strong, ExpTableType.LevelExp));
            member.Parameter.AddtionalLevel = strong;
            (member.Parameter.AddtionalMaxHp, member.Parameter.AddtionalMaxMp) = (health, 900);
            foreach (var calling in MasterManager.GetList<Ability>().Where(a => a.TypeId == (int)AbilityType.Summon))
                new OwnedCharacterClient().AddAbility(member.Id, calling.Id);
        }
    }

    /// <summary>Everybody stands, has half of his HP and nothing else.</summary>
    void Refresh(bool isMonster)
    {
        // These are things that Restore can't undo: a finished fight, missing monsters, units out
        // of reach, field conditions, altered speed and stolen goods. In any of these cases a new
        // battle is begun; otherwise the running one is kept.
        if (
            battle is null
            || PlayedBattle.Controller.State != BattleState.Play
            || PlayedBattle.Enemies.Length != 3
            || Array.Exists(Parts.GetUnits(), BattleUtility.IsNotTargeting)
            || Parts.BattleFieldConditionController.currentfieldConditionList.Count > 0
            || Parts.isSpeed
            || Stolen > 0
        )
            Begin();
        Restore(isMonster);
        BattleActLog.Clear();
        // Time passes before the sides are read, and they are read anew each time because Begin
        // may have replaced the units.
        battle!.Pass(.1f);
        (friends, foes) = (PlayedBattle.Players, PlayedBattle.Enemies);
        if (isMonster)
            (friends, foes) = (foes, friends);
        user = friends[0];
    }

    static void Restore(bool isMonster)
    {
        foreach (var unit in Parts.GetUnits())
        {
            var parameter = Skirmish.Of(unit);
            parameter.CurrentConditionList.Clear();
            // Members have their maximum from Train, so only monsters are given one here. They get
            // level 60 when they are to act and 5 when they are to be acted upon. Everyone then
            // stands at 4500 of 9000 HP, which leaves room to see both harm and healing.
            if (parameter is EnemyCharacterParameter)
                (parameter.BaseMaxHp, parameter.BaseMaxMp, parameter.BaseLevel) = (health, 900, isMonster ? strong : weak);
            (parameter.CurrentHP, parameter.CurrentMP) = (health / 2, 400);
            parameter.undead = false;
            unit.BattleUnitDataInfo.BattleTempParameter.Clear();
        }
    }

    /// <summary>Until everything is over that the act has brought.</summary>
    void Do(BattleActData act)
    {
        // The snapshot is taken right before the act, so that Hurt, Healed and the others measure
        // this act alone.
        before.Clear();
        stolen = Stolen;
        foreach (var unit in Parts.GetUnits())
            before[unit] = (Skirmish.Of(unit).CurrentHP, Skirmish.Of(unit).CurrentMP, Strength(unit));
        new BattlePlayController().ActDecisionDelegate(act);
        // One quiet frame may be only a gap between two steps of an act, so five in a row are
        // needed. If frames 10 to 13 are quiet and 14 is not, the count starts again from 0.
        // Leaving the Play state ends the wait at once.
        for (int calm = 0, frames = 0; calm < 5 && PlayedBattle.Controller.State == BattleState.Play; frames++)
        {
            battle!.Host.Step();
            // Nothing is waiting in the stack, nothing is being started and nobody is still
            // chanting.
            bool isOver =
                Parts.BattleActExection.IsEmptyActStack()
                && !Parts.BattleActExection.GetStatingAct()
                && ((BattleProgressATB)Parts.BattleProgress).GetChantingActDataList().Count == 0;
            calm = isOver ? calm + 1 : 0;
            // After 1500 frames the test fails with the name of the act instead of hanging.
            Assert.True(frames < 60 * 25, $"{checkedAct} {act.Ability?.Id} never ends");
        }
    }

    /// <summary>
    /// A group is represented by its first condition, both when it is inflicted and when the cure
    /// is checked.
    /// </summary>
    static int Illness(int function, int value) =>
        (FunctionType)function == FunctionType.RecoveryCondition ? value : GroupMasterUtility.GetConditions(value)[0];

    /// <summary>Whatever is to be cured has to be there; good things that are taken away are those of the others.</summary>
    BattleUnitData[] Prepare(Row row)
    {
        var (system, range, key, _) = row;
        // Helpful acts go to the last of the user's side, which is someone else whenever that side
        // has more than one.
        var target =
            range == AbilityRangeType.Self ? user
            : system is AbilitySystemType.Attack or AbilitySystemType.Intercept ? foes[0]
            : friends[^1];
        foreach (var (id, value) in row.Functions)
            if (
                (FunctionType)id is FunctionType.RecoveryCondition or FunctionType.RecoveryConditionMulti
                && Illness(id, value) is var illness
            )
            {
                // This condition is brought about by taking all HP, which is also how Has
                // recognises it.
                if (illness == Rows.Condition.lamp_out)
                    Skirmish.Of(target).CurrentHP = 0;
                else
                    Skirmish.Of(target).CurrentConditionList.Add(MasterManager.GetData<Condition>(illness)!);
            }
        // Some keys need a target in a state that no function of the row tells of; these three
        // cases supply it.
        if (key == "ELEMENT")
            Skirmish.Of(target).CurrentHP = 0;
        if (key == "CAPTURE")
            Skirmish.Of(target).CurrentHP = 100;
        if (key == "REQUIEM")
            foreach (var foe in foes)
                foe.BattleUnitDataInfo.Parameter!.undead = true;
        // Lets the fight respond to the new states before Do takes its snapshot, so that this
        // isn't put down to the act.
        battle!.Pass(.1f);
        // Any other range gets the single target chosen above.
        return range switch
        {
            AbilityRangeType.AllEnemy => foes,
            AbilityRangeType.AllMember => friends,
            AbilityRangeType.All => Parts.GetUnits(),
            _ => [target],
        };
    }

    static BattleActData Act(BattleUnitData user, Ability ability, BattleUnitData[] targets)
    {
        // Blue magic goes through the first command recognised as such. Other abilities use the
        // command that names them, and where there is none the act carries a null command.
        var command =
            ability.TypeId == (int)AbilityType.BlueMagic
                ? MasterManager.GetList<Command>().First(c => ProviderManager.Instance.CommandProvider.IsBlueMagicCommand(c))
                : MasterManager.GetList<Command>().FirstOrDefault(c => c.AbilityId == ability.Id);
        return new(user, targets, command, [ability], BattleActData.ActType.Normal);
    }

    /// <summary>Through the command that uses things, throws them or mixes two.</summary>
    static BattleActData Use(BattleUnitData user, int command, BattleUnitData[] targets, params IEnumerable<int> contents) =>
        new(
            user,
            targets,
            MasterManager.GetData<Command>(command),
            contents.Select(c => Parts.FixedStatusInfo.haveItems.First(i => i.ContentId == c)),
            BattleActData.ActType.Normal
        );

    /// <summary>Does it until all has come true, and tells what never did.</summary>
    void Check(string what, bool isMonster, Row row, Func<BattleUnitData[], BattleActData> act)
    {
        checkedAct = what;
        // The placeholder only lets the loop start; the first try replaces it.
        string[] missing = ["?"];
        for (int i = 0; i < tries && missing.Length > 0; i++)
        {
            Refresh(isMonster);
            Chance.Play = new(i);
            // Prepare runs first and gives the targets, then the act is built, then played. The
            // callbacks read user, friends and foes at that moment, after Refresh has renewed
            // them.
            Do(act(Prepare(row)));
            // All promises have to hold in the same try. If the first try misses only one and the
            // second only another, the act is still tried again.
            missing = [.. Promises(row).Where(p => !p.IsKept()).Select(p => p.What)];
        }
        if (missing.Length > 0)
            faults.Add($"{what}: {string.Join(", ", missing)}");
    }

    static Row RowOf(Ability ability) =>
        new(
            (AbilitySystemType)ability.SystemId,
            (AbilityRangeType)ability.RengeId,
            ability.ProcessProg,
            MasterManager.GetData<FunctionGroup>(ability.BattleFunctionGroupId)
        );

    [Fact]
    public void Abilities()
    {
        Begin();
        // Abilities without a function group are passed over, and drawn ones and animals are left
        // to the tests made for them. Those of the two enemy types are done by a monster, with the
        // sides exchanged.
        foreach (var ability in MasterManager.GetList<Ability>())
            if (
                ability.BattleFunctionGroupId != 0
                && !drawn.Contains(ability.Id)
                && (ability.TypeId != (int)AbilityType.Animal || ability.Id == Rows.Ability.marsh_call)
            )
                Check(
                    $"{ability.Id} {ContentUtitlity.GetAbilityName(ability)}",
                    ability.TypeId is (int)AbilityType.Enemy or (int)AbilityType.EnemyMagic,
                    RowOf(ability),
                    targets => Act(user, ability, targets)
                );
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }

    [Fact]
    public void Things_and_mixtures()
    {
        // Needed before the loop, since the items held are read from the battle before the first
        // Check can refresh it.
        Begin();
        foreach (var item in MasterManager.GetList<Item>())
        {
            // Acts name things by content id, while the tables use item ids, so the items held
            // serve to translate. The odd lamp is left out below because its outcome is drawn.
            int content = Parts.FixedStatusInfo.haveItems.Find(i => i.ItemId == item.Id && i.Item != null)?.ContentId ?? 0;
            if (MasterManager.GetData<FunctionGroup>(item.BattleFunctionGroupId) is { } functions && content != Rows.Content.odd_lamp)
                Check(
                    $"{content} used",
                    false,
                    new(
                        (AbilitySystemType)item.SystemId,
                        (AbilityRangeType)item.BattleRengeId,
                        CalcMaster.GetItemProg(item.Id)?.item_prog ?? "",
                        functions
                    ),
                    targets => Use(user, Rows.Command.items, targets, content)
                );
            // Without a group and a key the only promise left is that the foes are harmed and
            // friends are not. An item may be checked both as used and as thrown.
            if (item.ThrowFlag != 0)
                Check($"{content} thrown", false, new(AbilitySystemType.Attack, AbilityRangeType.SingleEnemy, "", null), targets =>
                    Use(user, Rows.Command.toss, targets, content)
                );
        }
        foreach (var mixture in BattleExtraDesc.Current.formulation_combination)
        {
            int[] contents =
            [
                .. new[] { mixture.itemId_1, mixture.itemId_2 }.Select(id =>
                    Parts.FixedStatusInfo.haveItems.Find(i => i.ItemId == id && i.Item != null)!.ContentId
                ),
            ];
            // What is promised is the row of the ability that the mixture yields, not that of its
            // two parts. Prepare still readies the fight for that row, but its targets are ignored
            // and the last friend is named instead.
            Check($"{contents[0]} and {contents[1]} mixed", false, RowOf(MasterManager.GetData<Ability>(mixture.ability_id)!), _ =>
                Use(user, Rows.Command.brew, [friends[^1]], contents)
            );
        }
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }
}
