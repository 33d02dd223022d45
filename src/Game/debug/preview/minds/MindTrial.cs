/*
 * Runs a monster's script many times in a mock battle and counts what happens at each instruction.
 * Run is the way in: Begin sets up the units and the mind once, then Turn is called as often as
 * asked. Both end in Think, which lets the TracedMind go on and adds its Way to Lines and
 * Abilities. As the battle is set up once and not for each turn, mind and units carry over from
 * one turn to the next.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Systems;

namespace Vorn.Battle.AI;

/// <summary>What a monster is asked for.</summary>
enum Moment
{
    ItsTurn,
    ItsTurnAndWasHit,
    WasHit,
    WasMissed,
    Falls,
}

/// <summary>What befalls the monster before it thinks.</summary>
/// <param name="Health">Of its HP, in per cent.</param>
/// <param name="Blow">What it is hit with.</param>
/// <param name="Own">What it suffers from, and what the whole party does.</param>
readonly record struct Situation(Moment Moment, int Health, Ability? Blow, bool IsAlone, Condition? Own = null, Condition? Party = null);

/// <summary>Lets a monster think the same again and again, and counts what comes of each line of its script.</summary>
sealed class MindTrial
{
    /// <summary>What happened at one instruction.</summary>
    public sealed class Line
    {
        public int Passed,
            Jumped,
            Decided;

        /// <summary>What a test last looked at.</summary>
        public string Seen = "";

        /// <summary>Why the instruction failed.</summary>
        public string Fault = "";
    }

    public Line[] Lines { get; }

    /// <summary>How often each ability was chosen, in the order in which they came.</summary>
    public Engine.OrderedMap<int, int> Abilities { get; } = [];
    public int Turns { get; private set; }

    readonly Monster monster;
    readonly Situation situation;
    readonly TracedMind mind = new();

    MindTrial(Monster monster, Situation situation, Format.Mnemonic[] program)
    {
        (this.monster, this.situation) = (monster, situation);
        // One record for each instruction in the same order, so that a step's Address is its index
        // here.
        Lines = [.. program.Select(_ => new Line())];
        mind.Entry(program, 0, 0, program.Length - 1);
    }

    /// <summary>Nobody in the game notices anything of it.</summary>
    public static MindTrial Run(
        Monster monster,
        Format.Mnemonic[] program,
        IEnumerable<OwnedCharacterData> party,
        Situation situation,
        int turns
    )
    {
        var trial = new MindTrial(monster, situation, program);
        var machine = Integrator.Instance!;
        var battle = machine.battleAccessor;
        return BattlePlugManager.Aside(() =>
        {
            try
            {
                trial.Begin(party);
                for (int i = 0; i < turns; i++)
                    trial.Turn();
                return trial;
            }
            finally
            {
                // Begin points the shared interpreter at the mock battle. The accessor from before
                // comes back here even when a turn throws.
                machine.battleAccessor = battle;
            }
        });
    }

    void Begin(IEnumerable<OwnedCharacterData> party)
    {
        MockBattle.Begin(party, situation.IsAlone ? [(1, monster)] : MockBattle.CompanyOf(monster));
        var units = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        // Decisions come back through this delegate to the mind, which gathers them while an
        // instruction executes and so knows which one decided.
        units.SetActDecisionDelegate(mind.Decide);
        Integrator.Instance!.battleAccessor = BattlePlugManager.Instance.EventCommand;
        foreach (var unit in MockBattle.Monsters)
            (unit.BattleUnitDataInfo.ActSelectController = new ActSelectEnemyController()).Init(unit, units);
        // If several monsters of this kind stand there, the first one found is watched.
        mind.SetUnit(Array.Find(MockBattle.Monsters, m => m.MonsterMaster == monster));
        mind.Ready();
        Suffer(mind.Parameter, situation.Own);
        foreach (var member in MockBattle.Party)
            Suffer(member.BattleUnitDataInfo.Parameter!, situation.Party);
        // At least 1 is left, so that it does not start fallen: 30 HP at 1 per cent come to less
        // than 1 and are raised to it.
        mind.Parameter.CurrentHP = Math.Max(1, monster.Hp * situation.Health / 100);
        // Brings the script through its beginning to where it first waits. These steps are counted
        // in Lines, but not in Turns.
        Think();
    }

    static void Suffer(CharacterParameterBase who, Condition? what)
    {
        if (what is not null)
            who.CurrentConditionList.Add(what);
    }

    void Turn()
    {
        var (unit, attacker) = (mind.myUnit!, MockBattle.Party[0]);
        var controller = unit.BattleUnitDataInfo.ActSelectController!;
        Turns++;
        switch (situation.Moment)
        {
            case Moment.ItsTurn:
                controller.ActSelectNormal();
                break;
            case Moment.ItsTurnAndWasHit:
                controller.ActSelectNormal();
                // The mind deals with its turn before the blow arrives. Both ways are counted, so
                // an instruction may be passed more often than there are turns.
                Think();
                controller.ActSelectReceivedDamage([unit], attacker, HitType.Hit, situation.Blow, null);
                break;
            case Moment.Falls:
                // Set again in each turn; the chosen Health therefore matters only to the first
                // Think, in Begin.
                mind.Parameter.CurrentHP = 0;
                controller.ActSelectFinalAttack([unit], attacker, HitType.Hit, situation.Blow, null);
                break;
            default:
                // Only WasHit and WasMissed come here, since the other moments have their own
                // cases.
                var hit = situation.Moment == Moment.WasHit ? HitType.Hit : HitType.Miss;
                controller.ActSelectReceivedDamage([unit], attacker, hit, situation.Blow, null);
                break;
        }
        Think();
    }

    void Think()
    {
        mind.Think();
        foreach (var step in mind.Way)
        {
            var line = Lines[step.Address];
            line.Passed++;
            // A step from 4 to 9 is a jump, one from 4 to 5 is not, even if a test led there.
            line.Jumped += step.IsJump ? 1 : 0;
            // Counts the step once, however many acts it decided, while Abilities below counts
            // each act that has an ability.
            line.Decided += step.Decided.Length > 0 ? 1 : 0;
            line.Seen = step.Seen;
            // The first word on a fault is not lost when later passes succeed; only another fault
            // replaces it. Seen, by contrast, is overwritten at each pass.
            line.Fault = step.Fault ?? line.Fault;
            foreach (var act in step.Decided)
                if (act.Ability is { } ability)
                    Abilities[ability.Id] = Abilities.GetValueOrDefault(ability.Id) + 1;
        }
    }
}
