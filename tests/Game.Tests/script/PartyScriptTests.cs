/*
 * Runs short scripts on a real Integrator and checks what becomes of health, conditions, money and
 * the line-up. A test hands its lines to Run, which starts the machine with this object as its
 * ICallbacks, steps the loop until the machine rests, and returns what the callbacks wrote into
 * heard. The constructor sets up machine, storage, tables and hero before a test, and Dispose
 * takes machine and party down after it, because much of this lives in shared instances. The last
 * test runs no script: it compares the names that ContentBuilder knows with the tables of the
 * game.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Party = Game.Tests.Data.Party;

namespace Vorn.Tests;

/// <summary>What scripts do to the party.</summary>
public sealed partial class PartyScriptTests : IDisposable, ICallbacks
{
    readonly Party party = new();
    readonly OwnedCharacterData hero;
    partial Integrator machine { get; set; }
    string heard = "";

    public PartyScriptTests()
    {
        machine = new Node("machine").Add<Integrator>();
        DataStorage.Instance.Initialize();
        // Scripts name a condition by its type, while Conditions shows ids. Types 77 and 508 have
        // other ids, 38 and 124, so the two cannot be mixed up unnoticed.
        Tables.Fill<Condition>(
            "id=4 condition_type=4",
            "id=5 condition_type=5",
            "id=10 condition_type=10",
            "id=38 condition_type=77",
            "id=124 condition_type=508"
        );
        // Two rows share group 6. RemoveGil 6 takes 300 in the tests below, so the price comes
        // from the first row and not from the 9.
        Tables.Fill<Product>("id=1 group_id=6 coefficient=300", "id=2 group_id=6 coefficient=9");
        hero = party.Join(1, Party.Sword);
        CorpsClient.Instance.Set(0, hero.Id, CorpsId.Front);
    }

    public void Dispose()
    {
        machine.Node.DestroyNow();
        party.Dispose();
    }

    /// <summary>
    /// The three callbacks add to one text, so a result of exactly "kExit" also proves that no
    /// error or warning came before it.
    /// </summary>
    void ICallbacks.End(EndCondition end, long frames, long clocks) => heard += end;

    void ICallbacks.Error(ErrorFactorBase e) => heard += e.logMessage;

    void ICallbacks.Warning(WarningFactorBase e) => heard += e.logMessage;

    /// <summary>
    /// Gives back what was heard. A script still at work after 60 steps is not stopped here; its
    /// "kExit" is then missing, and the comparison in the test fails.
    /// </summary>
    string Run(string lines)
    {
        heard = "";
        Assert.True(machine.Execute(ScriptText.Script(lines + "; Exit"), this, false));
        for (int i = 0; i < 60 && machine.working; i++)
            Loop.Step();
        return heard;
    }

    static int Variable(int index) => DataStorage.Instance.Get("ScenarioVariable", index);

    static int Owned(int content) => UserDataManager.Instance.SearchOwnedItem(content)?.Count ?? 0;

    /// <summary>
    /// One word for each place in order: "2f 1b - -" is member 2 in front, member 1 in the back row
    /// and two empty places.
    /// </summary>
    static string Places =>
        string.Join(
            ' ',
            UserDataManager.Instance.corpsList.Select(c =>
                c.CharacterId == 0 ? "-" : $"{c.CharacterId}{(c.Id == CorpsId.Back ? "b" : "f")}"
            )
        );
    string Conditions => string.Join(' ', hero.Parameter.CurrentConditionList.Select(c => c.Id));

    /// <summary>
    /// A loss of 500 percent stops at 1, but who is at 0 stays there. Condition 5 brings health to
    /// 0, a recovery of nothing leaves it so, and taking the condition away gives 1.
    /// </summary>
    [Theory]
    [InlineData(81, "SubtractionHP 0 2 50.0", 41)] // half of 81, cut
    [InlineData(81, "SubtractionHP 0 0 500.0", 1)]
    [InlineData(0, "SubtractionHP 0 0 5.0", 0)]
    [InlineData(81, "AddCondition 5 0", 0)]
    [InlineData(81, "AddCondition 5 0; RecoveryHP 0 0 0 0 0", 0)]
    [InlineData(81, "AddCondition 5 0; RecoveryHP 30 1 0 0 0", 31)]
    [InlineData(81, "RecoveryHP 0 0 0 0 1", 100)]
    [InlineData(81, "AddCondition 5 1; RemoveCondition 0 -1", 1)]
    public void Health_changes(int before, string lines, int after)
    {
        hero.Parameter.CurrentHP = before;
        Assert.Equal("kExit", Run(lines));
        Assert.Equal(after, hero.Parameter.CurrentHP);
    }

    [Fact]
    public void Some_conditions_stay_for_the_story()
    {
        Assert.Equal("kExit", Run("AddCondition 10 0; AddCondition 77 0; AddCondition 508 0; RemoveCondition 0 0"));
        Assert.Equal("38 124", Conditions); // and so does a monster in the basket
        Assert.Equal("Can't Execute Add All Coondition", Run("AddCondition 0 0"));
        // Type 9 has no row in the table, and nobody has joined as 7. The message stands alone,
        // without "kExit", so the script ends at the error.
        Assert.Equal("Invalid ConditionType( 9)", Run("AddCondition 9 0"));
        Assert.Equal("Character not found in OwnedCharacter.  [characterSatusId] : 7", Run("AddCondition 10 7"));
    }

    /// <summary>
    /// The answer is left in MapLocalVariable 0: 1 when it was paid, 0 when one coin was missing
    /// and nothing was taken.
    /// </summary>
    [Theory]
    [InlineData(300, 1, 0)]
    [InlineData(299, 0, 299)]
    public void Who_cannot_pay_keeps_his_money(int owned, int answer, int left)
    {
        UserDataManager.Instance.OwendGil = owned;
        Run("RemoveGil 6");
        Assert.Equal((answer, left), (DataStorage.Instance.Get("MapLocalVariable", 0), UserDataManager.Instance.OwendGil));
    }

    [Fact]
    public void Who_leaves_takes_his_things_and_comes_back_to_his_row()
    {
        Party.Wear(hero, EquipSlotType.Slot1, Party.Sword);
        CorpsClient.Instance.SetId(0, CorpsId.Back);
        Assert.Equal("kExit", Run("SysCall SecededPartyMember1"));
        // The sword is not among the owned things while he is away.
        Assert.Equal(("- - - -", 2, 0), (Places, Variable(11), Owned(Party.Sword)));
        // Member 1 is called twice on purpose: the second call may give him neither another place
        // nor another sword. He comes behind 2, yet in the back row as before.
        Assert.Equal("kExit", Run("SysCall JoinPartyMember2; SysCall JoinPartyMember1; SysCall JoinPartyMember1"));
        Assert.Equal(("2f 1b - -", 1), (Places, Owned(Party.Sword)));
        Assert.Equal("Character is not found from OwnedCharacter. character_status_id : 4", Run("SysCall SecededPartyMember4"));
    }

    [Fact]
    public void The_party_stands_again_as_it_stood()
    {
        Run("SysCall JoinPartyMember2");
        // Moves member 2 from the second place to the fourth and into the back row, so that there
        // is a gap to be remembered.
        CorpsClient.Instance.Remove(1);
        CorpsClient.Instance.Set(3, 2, CorpsId.Back);
        Run("SysCall パーティ保存");
        Assert.Equal((10, 23), (Variable(11), Variable(12)));
        // Disturbs the order after it was saved; otherwise the restoring would have nothing to
        // show.
        CorpsClient.Instance.SortByIndex(0, 3, true);
        Run("SysCall パーティ復元");
        Assert.Equal("1f - - 2b", Places);
        Run("SysCall SecededPartyMember2; SysCall JoinPartyMember2; SysCall パーティ復元"); // only the row is known of who has left since
        Assert.Equal("1f 2b - -", Places);
    }

    [Fact]
    public void The_game_runs_whatever_scripts_can_say()
    {
        string[] fights = ["Battle", "ATB", "GetEnemyMode"],
            main = [.. Internal.Table.Keys, .. Internal.Main.Table.Keys, .. External.Table.Keys];
        // What is left after Except is a name that can be written but that the game does not know,
        // and Assert.Empty shows it. Names to do with fights are left out, and further names in
        // the game do no harm.
        Assert.Empty(
            ContentBuilder.Scripts.Instruction.Names(ContentBuilder.Scripts.Runner.Main).Where(n => !fights.Any(n.Contains)).Except(main)
        );
        // Figures have a table of their own and do not get the External one, so they are compared
        // apart.
        Assert.Empty(
            ContentBuilder
                .Scripts.Instruction.Names(ContentBuilder.Scripts.Runner.Puppet)
                .Except([.. Internal.Table.Keys, .. Puppet.Table.Keys])
        );
        Assert.Empty(
            ContentBuilder.Scripts.SystemCalls.Names.Select(ContentBuilder.Scripts.SystemCalls.Key).Except(External.SystemCallTable.Keys)
        );
    }
}
