/*
 * Tests abilities whose outcome is drawn at random or depends on an earlier act, where the row of
 * the ability alone can't tell what should happen. CheckDraws repeats an act under changing seeds
 * until each possible outcome has appeared in the log and kept the promises of its own row. The
 * remaining tests set up a fight with Begin and Refresh, play the acts through Do and look at the
 * units. Outcomes that never came are gathered in faults, which each drawing test asserts at its
 * end.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Game.Tests.Battle;

// What these do is drawn, or is what somebody else did before.
partial class EveryActTests
{
    /// <summary>
    /// Abilities and Likewise_does_what_was_done_before pass over these ids, so an ability added
    /// here needs a test of its own.
    /// </summary>
    static readonly int[] drawn =
    [
        Rows.Ability.likewise,
        Rows.Ability.let_out,
        Rows.Ability.shanty,
        Rows.Ability.dance,
        Rows.Ability.survey,
        Rows.Ability.hat_wheel,
        Rows.Ability.marsh_call,
    ];

    static Ability Get(int ability) => MasterManager.GetData<Ability>(ability)!;

    /// <summary>
    /// The ids may repeat where a group lists an ability twice; CheckDraws turns them into a set.
    /// </summary>
    static int[] Group(int id) => [.. MasterManager.GetList<AbilityRandomGroup>().Where(r => r.GroupId == id).Select(r => r.AbilityId)];

    /// <summary>Until each outcome has come and has done what its own row promises.</summary>
    void CheckDraws(string what, IEnumerable<int> outcomes, Func<int, BattleActData> act, int ground = 0)
    {
        var open = outcomes.ToHashSet();
        // Has to be set before Begin, which hands it to the new battle. It stays set through the
        // loop because Refresh may begin another battle on the same ground.
        this.ground = ground;
        Begin();
        for (int i = 0; i < 100 && open.Count > 0; i++)
        {
            Refresh(false);
            // The number of the try is the seed, so tries differ from each other but a failing run
            // can be repeated.
            Chance.Play = new(i);
            Do(act(i));
            // Refresh has emptied the log, so these are the abilities of this try alone. The
            // ability that did the drawing is in there too, but is passed over unless it is itself
            // an open outcome.
            var done = BattleActLog.battleActLogDataList.Select(l => l.BattleActData.Ability).OfType<Ability>();
            // An outcome that came without keeping its promises stays open for a later try. One
            // whose row promises nothing is done as soon as it appears, since All holds for an
            // empty sequence.
            if (done.LastOrDefault(a => open.Contains(a.Id)) is { } outcome && Promises(RowOf(outcome)).All(p => p.IsKept()))
                open.Remove(outcome.Id);
        }
        this.ground = 0;
        faults.AddRange(open.Select(o => $"{what}: {ContentUtitlity.GetAbilityName(Get(o))}"));
    }

    [Fact]
    public void Songs_dances_and_lamps_do_what_was_drawn()
    {
        CheckDraws("Shanty", Group(8), _ =>
        {
            // Set anew in each try, because Refresh takes the mark off every unit.
            foreach (var foe in foes)
                foe.BattleUnitDataInfo.Parameter!.undead = true; // for the song that sends them home
            return Act(user, Get(Rows.Ability.shanty), friends);
        });
        CheckDraws("Dance", Group(39), _ => Act(user, Get(Rows.Ability.dance), [foes[0]]));
        const int guests = 33; // some come more than once
        CheckDraws(
            "Odd Lamp",
            [
                Rows.Ability.lamp_guest_1,
                Rows.Ability.lamp_guest_2,
                Rows.Ability.lamp_guest_3,
                Rows.Ability.lamp_guest_4,
                Rows.Ability.lamp_guest_5,
                Rows.Ability.lamp_guest_6,
                Rows.Ability.lamp_guest_7,
                Rows.Ability.lamp_guest_8,
                Rows.Ability.lamp_guest_9,
                Rows.Ability.lamp_guest_10,
                Rows.Ability.lamp_guest_11,
                Rows.Ability.lamp_guest_12,
                Rows.Ability.lamp_guest_15,
                Rows.Ability.lamp_guest_16,
                Rows.Ability.lamp_guest_17,
            ],
            i =>
            {
                // The variable runs from 0 to 32 and starts again, so 100 tries offer each value
                // at least three times: 0 comes at tries 0, 33, 66 and 99.
                DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, 0, i % guests);
                return Use(user, Rows.Command.items, [foes[0]], Rows.Content.odd_lamp);
            }
        );
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }

    [Fact]
    public void The_ground_gives_what_lies_there()
    {
        // Each place gets battles on its own ground, and the outcomes expected there come from the
        // group that the place names.
        foreach (var place in MasterManager.GetList<BattleBackgroundAsset>())
            CheckDraws(place.AssetName, Group(place.AbilityRandomGroupId), _ => Act(user, Get(Rows.Ability.survey), foes), place.Id);
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }

    /// <summary>Small ones to beginners, large ones to the experienced.</summary>
    [Fact]
    public void Every_animal_comes_when_it_is_called()
    {
        int[] levels = [1, 12, 99];
        CheckDraws(
            "Marsh Call",
            MasterManager
                .GetList<Ability>()
                .Where(a => a.TypeId == (int)AbilityType.Animal && a.Id != Rows.Ability.marsh_call)
                .Select(a => a.Id),
            i =>
            {
                // Replaces the level that Train gave. Tries 0, 1 and 2 use levels 1, 12 and 99,
                // and try 3 starts again at 1, so every level meets many seeds.
                user.GetOwnedCharacterData()!.Parameter.AddtionalLevel = levels[i % levels.Length];
                return Act(user, Get(Rows.Ability.marsh_call), [foes[0]]);
            }
        );
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }

    [Fact]
    public void A_monster_from_the_basket_strikes_once_and_is_gone()
    {
        Begin();
        Refresh(false);
        // Refresh leaves monsters at 4500 HP; the catch is tried on one brought down to 100, as
        // Prepare does for the CAPTURE key.
        Skirmish.Of(foes[^1]).CurrentHP = 100;
        Do(Act(user, Get(Rows.Ability.coop), [foes[^1]]));
        Assert.NotEqual(0, user.GetOwnedCharacterData()!.OwnedMonsterId);
        // Do takes a new snapshot here, so Hurt below measures the blow of the released monster
        // and not the catch before it.
        Do(Act(user, Get(Rows.Ability.let_out), [foes[0]]));
        Assert.Contains(foes, Hurt);
        Assert.False(Has(user, Rows.Condition.cooped));
        Assert.Equal(0, user.GetOwnedCharacterData()!.OwnedMonsterId);
    }

    /// <summary>Whoever throws the hat, and whomever it meets: one lamp goes out.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_hat_puts_out_one_lamp(bool isAuto)
    {
        Begin();
        Refresh(false);
        var act = Act(user, Get(Rows.Ability.hat_wheel), [foes[1]]);
        act.isAuto = isAuto;
        Do(act);
        // Looks at both sides and wants exactly one. Has also counts a unit without HP as one
        // whose lamp is out.
        Assert.Single(Parts.GetUnits(), u => Has(u, Rows.Condition.lamp_out));
    }

    /// <summary>Nobody can do these again: the monster is in a basket, its pockets are empty, its lamp is out, time stands still for one only.</summary>
    static readonly int[] onlyOnce =
    [
        Rows.Ability.coop,
        Rows.Ability.bump_into,
        Rows.Ability.salvage,
        Rows.Ability.two_bells,
        Rows.Ability.every_fifth,
        Rows.Ability.count_to_five,
    ];

    /// <summary>One of each kind of things that members can do.</summary>
    [Fact]
    public void Likewise_does_what_was_done_before()
    {
        Begin();
        // DistinctBy keeps the first ability of each combination of type, key, range and system,
        // which stands for the others of its kind.
        var kinds = MasterManager
            .GetList<Ability>()
            .Where(a =>
                a.BattleFunctionGroupId != 0
                && !drawn.Contains(a.Id)
                && !onlyOnce.Contains(a.Id)
                && a.TypeId
                    is not (
                        (int)AbilityType.Enemy
                        or (int)AbilityType.EnemyMagic
                        or (int)AbilityType.Animal
                        or (int)AbilityType.Summon
                        or (int)AbilityType.Hide
                    )
            )
            .DistinctBy(a => (a.TypeId, a.ProcessProg, a.RengeId, a.SystemId));
        foreach (var ability in kinds)
            Check($"{ContentUtitlity.GetAbilityName(ability)}, likewise", false, RowOf(ability), targets =>
            {
                // A companion acts first, so that the user has something to repeat. For an ability
                // with range Self the prepared target would be the user, hence the companion takes
                // itself instead.
                Do(Act(friends[1], ability, ability.RengeId == (int)AbilityRangeType.Self ? [friends[1]] : targets));
                // The effects of the first act are wiped and the illness is put back, so what is
                // seen afterwards comes from the repetition. Refresh would not do here: it clears
                // the log and might start another battle.
                Restore(isMonster: false);
                Prepare(RowOf(ability));
                return Act(user, Get(Rows.Ability.likewise), [foes[0]]);
            });
        Assert.True(faults.Count == 0, string.Join("; ", faults));
    }
}
