/*
 * Loads the real master tables and weighs a trained party against the monsters in them. Each test
 * calls Begin first, since the party, the monsters and the conditions are all read from those
 * tables. Weapon and Blow reckon the party's side of a fight by formula, without playing one. The
 * tables, the providers and the user data are shared static state, and Dispose renews the latter
 * two after each test.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Xunit.Abstractions;

namespace Game.Tests.Data;

/// <summary>
/// Whether fights are worth having: a party in what its shops sell, against the monsters that it meets then. The report stands in the
/// test's output.
/// </summary>
public sealed class BalanceTests(ITestOutputHelper output) : IDisposable
{
    public void Dispose()
    {
        Serial.ProviderManager.Instance = new();
        UserDataManager.Instance.Initialize();
    }

    /// <summary>
    /// Only the strongest weapon counts, not the sum of two; shields and the like give 0.
    /// </summary>
    static int Weapon(OwnedCharacterData member) =>
        member
            .EquipmentData.Values.Select(i => MasterManager.GetData<Vorn.Data.Master.Content>(i.ContentId))
            .Max(c => c is { TypeId: (int)ContentType.Weapon } ? MasterManager.GetData<Weapon>(c.TypeValue)!.Attack : 0);

    /// <summary>What a plain blow takes on average: (attack - defence) * (level * strength / 128 + 2), the attack up to an eighth more.</summary>
    static double Blow(OwnedCharacterData member, Monster monster)
    {
        // 17/16 is the mean of 1 and 9/8. Attack 16 against defence 7 leaves 17 - 7 = 10; level 16
        // with strength 16 gives 256 / 128 + 2 = 4, so the blow takes 40. Defence above the attack
        // gives 0 rather than healing the monster.
        var p = member.Parameter;
        return Math.Max(0, Weapon(member) * 17 / 16.0 - monster.Defense) * (p.ConfirmedLevel() * p.ConfirmedPower() / 128 + 2);
    }

    [Theory]
    [
        InlineData(1),
        InlineData(3),
        InlineData(5),
        InlineData(7),
        InlineData(9),
        InlineData(12),
        InlineData(14),
        InlineData(16),
        InlineData(19),
        InlineData(22),
        InlineData(30),
        InlineData(60),
        InlineData(99)
    ]
    public void Monsters_stand_some_blows_and_members_stand_more(int level)
    {
        Begin();
        var party = TrainedParty.Make(level);
        // Guards the rest of the test: if training stopped short of the level, the figures below
        // would speak of another party.
        Assert.All(party, m => Assert.Equal(level, m.Parameter.ConfirmedLevel()));
        // The first two members deal the blows that are averaged below, while the loss is averaged
        // over the whole party.
        var (front, back) = (party[..2], party[2..]);
        foreach (var m in party)
        {
            var p = m.Parameter;
            output.WriteLine(
                $"{MasterManager.GetData<Job>(m.JobId)!.MesIdName} {level}: {p.ConfirmedMaxHp()} HP, {p.ConfirmedMaxMp()} MP, weapon {Weapon(m)}, defence {p.ConfirmedDefense()}, strength {p.ConfirmedPower()}, magic {p.ConfirmedMagic()}"
            );
        }

        var all = MasterManager.GetList<Monster>().ToArray();
        // Above the strongest monster the party is set against the strongest ones. The band is an
        // eighth of the level in whole numbers, but at least 1: level 5 meets 4 to 6, level 16
        // meets 14 to 18.
        int strongest = all.Max(m => m.Lv),
            met = Math.Min(level, strongest);
        foreach (var monster in all.Where(m => Math.Abs(m.Lv - met) <= Math.Max(1, met / 8)))
        {
            // If neither of the two can hurt the monster, the division gives infinity and the
            // check on blows fails.
            double blows = monster.Hp / front.Average(m => Blow(m, monster));
            // The share of full HP that one action takes: attack 32 against defence 10 leaves 24,
            // two hits make 48, and of 480 HP that is 0.1.
            double loss = party.Average(m =>
                Math.Max(0, monster.Attack * 17 / 16.0 - m.Parameter.ConfirmedDefense())
                * monster.AttackCount
                / m.Parameter.ConfirmedMaxHp()
            );
            output.WriteLine(
                $"  {monster.MesIdName} {monster.Lv}: falls after {blows:0.0} blows, takes {loss:P0} of a member's HP with one of its own"
            );
            if (level > strongest)
                continue; // whoever goes on may be stronger than the story
            // The HP and level conditions belong together, as && binds tighter than ||: many HP
            // mark a boss only below level 18.
            bool isBoss = monster.IsBoss() || monster.DisappearTypeId > 1 || monster.Hp > 900 && monster.Lv < 18;
            Assert.True(blows < (isBoss ? 60 : 8), $"{monster.MesIdName} stands {blows:0.0} blows at level {level}");
            Assert.True(loss is > 0.005 and < 0.5, $"{monster.MesIdName} takes {loss:P0} of a member's HP at level {level}");
        }
    }

    [Fact]
    public void Death_and_halving_spare_all_large_ones()
    {
        Begin();
        // Asks IsBoss alone, not the wider reckoning of the test above.
        Assert.All(MasterManager.GetList<Monster>().Where(m => m.IsBoss()), m =>
            Assert.True(new Vorn.Data.EnemyCharacterParameter(m).IsAnzen(), m.MesIdName)
        );
    }

    [Fact]
    public void Nobody_falls_ill_for_a_few_steps_and_is_nearly_dead()
    {
        Begin();
        var rules = Serial.ProviderManager.Instance.FootDamageEffect;
        var member = TrainedParty.Make(30)[0];
        int all = member.Parameter.ConfirmedMaxHp();
        // The bound is a thirtieth of full HP in whole numbers, so 1000 HP allow 33, and a
        // condition may not heal either.
        Assert.All(MasterManager.GetList<Condition>(), c =>
            Assert.InRange(rules.GetCoditionDamageValue(member, c.ConditionType, c.DamageNumber), 0, all / 30)
        );
    }

    /// <summary>
    /// Reads each table from the CSV in the assets folder, so a change of content there can make
    /// these tests fail without any change of code.
    /// </summary>
    static void Begin()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
    }
}
