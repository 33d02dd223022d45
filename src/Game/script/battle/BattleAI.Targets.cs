/*
 * Lets a monster's script aim its acts: Targets holds the instructions that choose units by side,
 * gender or condition, and Calls holds what a script reaches by name through SysCallBattleAI. An
 * act checks which kind of act the battle is asking for, gathers candidates from the accessor, and
 * hands ability and units to c.Me. Acts that ask IsTurn share c.turnCounter with the other acts of
 * the table, so asking it or not changes the numbering of those that follow. DraggingBossPullInit
 * has to run before DraggingBossPull, which counts down the extraCounter it sets.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

// Acts whose targets the script chooses, and what single monsters have of their own.
static partial class BattleAI
{
    /// <summary>
    /// Field initialisers run before the static constructor that joins this into Table.
    /// SysCallBattleAI names Calls, which is filled after this one, but reads it only when a script
    /// runs.
    /// </summary>
    static readonly InstructionTable<BattleAICore> Targets = new()
    {
        ["ActForTarget"] = c =>
        {
            // Asked before IsTurn, which counts turnCounter up even when it answers no, so a pass
            // without a normal act takes no place here.
            if (!c.Me.IsReadyActNormal)
                return Next;
            BattleUnitData[] targets = GetUnitTarget(c, 0, 1);
            // With GetActTurn at 1, the first act asked compares 0 and stays quiet, the second
            // compares 1 and acts.
            if (!IsTurn(c))
                return Next;
            c.Me.SetActAbilityNormal(Draw(c, 2), targets);
            SetMesId(c, c.Int(2));
            return Next;
        },
        ["ActForConditionTarget"] = ActForConditionTarget,
        ["ActForConditionTargetOnTurn"] = c => IsTurn(c) ? ActForConditionTarget(c) : Next,
        ["ActForConditionTargetV2FinalAttack"] = c =>
        {
            if (!c.Me.IsReadyActFinalAttack)
                return Next;
            int ability = Draw(c, 3);
            SetMesId(c, ability);
            // Operand 0 is the condition, 1 and 2 choose side and unit, and the abilities start at
            // 3. The act is set even if the filter leaves nobody.
            c.Me.SetActAbilityFinalAttack(ability, [.. GetUnitTarget(c, 1, 2).Where(u => HasConfirmed(u, c.Int(0)))]);
            // Takes its place by hand, because a final attack doesn't wait for its turn.
            c.turnCounter++;
            return Next;
        },
        ["ActForGenderTarget"] = c => c.Me.IsReadyActNormal ? ActOn(c, GetGenderUnit(c.Int(0)), Draw(c, 1)) : Next,
        ["IsConditionAct"] = c =>
        {
            if (!c.Me.IsReadyActNormal)
                return Next;
            BattleUnitData[] candidates = [.. SideOf(c, "kUnitAliveUnitType").Where(u => u.HasCondition((ConditionType)c.Int(1)))];
            // The length is tested first: with nobody to aim at, IsTurn isn't asked, the next act
            // gets this place, and the round is one act shorter.
            if (candidates.Length == 0 || !IsTurn(c))
                return Next;
            SetMesId(c, c.Int(2));
            return ActOn(c, candidates, c.Int(2));
        },
        ["IsUsedConditionTargetAct"] = c =>
        {
            if (!c.Me.IsReadyActNormal)
                return Next;
            // The loop goes on after a match, so the act is set once for each member whose
            // condition is aimed at this monster.
            foreach (var member in Accessor.GetPlayerData())
                if (
                    member.BattleUnitDataInfo.BattleConditionFunction.Exists(f =>
                        (int)f.ConditionType == c.Int(0) && f.IsTargetedUnit(c.myUnit!)
                    )
                )
                    c.Me.SetActAbilityNormal(c.Int(1), [member]);
            return Next;
        },
        ["SysCallBattleAI"] = c => Calls!.Run(c.Text(0), c) ?? Next,
    };

    /// <summary>What belongs to single monsters. Nothing is said with these acts.</summary>
    static readonly InstructionTable<BattleAICore> Calls = new()
    {
        ["CounterActByAbilityRecovery"] = Do(c =>
        {
            if ((c.Me.IsReadyActCounter || c.Me.IsReadyActCounterRecovery) && IsAlive(c) && c.Me.GetRecevieAbilityId() == c.Int(0))
                c.Me.SetActAbilityCounter(c.Int(1));
        }),
        ["CounterDamageAct"] = Do(c =>
        {
            if (IsStruck(c))
                c.Me.SetActAbilityCounter(Draw(c, 0));
        }),
        ["IsUniqueId"] = If(1, c => c.myUnit!.UniqueId == c.Int(0)),
        ["FemaleUntargetableJump"] = If(0, _ => Array.TrueForAll(GetGenderUnit(ActUtility.Female), IsHidden)),
        ["MaleUntargetableJump"] = If(0, _ => Array.TrueForAll(GetGenderUnit(ActUtility.Male), IsHidden)),
        ["FinalAttackByAbilityJump"] = If(0, c => c.Me.GetRecevieAbilityId() == Rows.Ability.signature && IsDying(c)),
        ["CountReceivedAbilities"] = Do(c =>
        {
            if (!IsHit(c))
                return;
            Variable(c, 2)++;
            // An ability without a row gives null, which is not 1, so it raises only the first
            // counter.
            if (Data.Master.MasterManager.GetData<Data.Master.Ability>(c.Me.GetRecevieAbilityId())?.AbilityGroupId == 1)
                Variable(c, 3)++;
        }),
        ["FirstMemberTargetAct"] = FirstMemberTargetAct,
        ["DraggingBossPullInit"] = Do(DraggingBossPullInit),
        ["DraggingBossPull"] = DraggingBossPull,
    };

    /// <summary>
    /// Own returns before the id is read. Otherwise id 0 means the whole side, and another id means
    /// that one unit, or an empty array if there is none.
    /// </summary>
    static BattleUnitData[] GetUnitTarget(BattleAICore c, int typePos, int idPos)
    {
        int side = c.Int(typePos);
        if ((Side)side == Side.Own)
            return [c.myUnit!];
        int id = c.Int(idPos);
        if (id != 0)
            return UnitOf(c, side, id) is { } one ? [one] : [];
        return (Side)side switch
        {
            Side.Party => Accessor.GetPlayerData(),
            Side.Enemies => Accessor.GetEnemyData(),
            _ => throw OutOfRange(c, "kUnitAliveUnitType", side),
        };
    }

    /// <summary>
    /// May be empty, and TrueForAll is true for an empty array: the untargetable jumps in Calls
    /// also hold when no such member is left.
    /// </summary>
    static BattleUnitData[] GetGenderUnit(int gender) =>
        [.. Accessor.GetPlayerData().Where(u => ActUtility.GenderOf(u) == gender && !BattleUtility.IsNotTargeting(u))];

    static bool IsHidden(BattleUnitData unit) =>
        Of(unit).CurrentConditionList.Exists(c => c.AttackTarget == (int)AttackTargetType.NotTarget);

    /// <summary>On one of them; nothing happens when there is nobody.</summary>
    static Result ActOn(BattleAICore c, BattleUnitData[] candidates, int ability)
    {
        if (candidates.Length > 0)
            c.Me.SetActAbilityNormal(ability, [candidates[CommonUtility.GetRand(candidates.Length)]]);
        return Next;
    }

    /// <summary>
    /// Doesn't ask IsTurn, so it takes no place in the table; ActForConditionTargetOnTurn asks
    /// first for that reason.
    /// </summary>
    static Result ActForConditionTarget(BattleAICore c) =>
        c.Me.IsReadyActNormal || c.Me.IsReadyActCounter || c.Me.IsReadyActFinalAttack
            ? ActOn(c, [.. Accessor.GetPlayerData().Where(u => HasConfirmed(u, c.Int(0)))], Draw(c, 1))
            : Next;

    /// <summary>The hero; another one while he can't be hit.</summary>
    static Result FirstMemberTargetAct(BattleAICore c)
    {
        const int hero = Rows.CharacterStatus.ilse;
        if (!c.Me.IsReadyActNormal || !IsTurn(c))
            return Next;
        // The place in the table is used up by now, even if the hero is out and nobody else is
        // there to be hit. A member without character data counts as somebody else.
        return ActOn(
            c,
            Accessor.GetPlayerData(hero) is { IsWithdrawaled: false } first && !first.HasCondition(ConditionType.UnableFight)
                ? [first]
                : [.. Accessor.GetPlayerData().Where(u => u.ownedCharacterData?.characterStatusId != hero)],
            Draw(c, 0)
        );
    }

    /// <summary>
    /// Evaluated anew at each use, so it follows the members' conditions from frame to frame.
    /// </summary>
    static IEnumerable<BattlePlayerData> Fallen =>
        Accessor.GetPlayerData().Where(u => u.HasCondition(ConditionType.UnableFight) && !u.IsWithdrawaled);

    /// <summary>So many steps to pull the fallen away; without any the script goes on elsewhere.</summary>
    static void DraggingBossPullInit(BattleAICore c)
    {
        // JumpTo goes on behind the address, hence the - 1: operand 40 becomes 39, and the script
        // continues at 40.
        if (Fallen.Any())
            c.extraCounter = c.Int(0);
        else
            c.JumpTo(c.Int(1) - 1);
    }

    /// <summary>One step a frame. Whoever was pulled that far has left the battle.</summary>
    static Result DraggingBossPull(BattleAICore c)
    {
        const float edge = -100;
        // With extraCounter at 3, two calls return Blank and the third jumps; at 0 it jumps
        // without pulling.
        if (c.extraCounter > 0)
        {
            foreach (var member in Fallen)
            {
                if (member.BattleUnitDataInfo.BattleSpriteEntity?.characterSR.Node is not { } figure)
                    continue;
                figure.Place = figure.Place with { X = figure.Place.X - c.Int(0) };
                // Strictly below the edge: from X 60 with steps of 4, the 40th step reaches -100
                // and the 41st, at -104, adds the condition.
                if (figure.Place.X < edge && ConditionUtility.First(ConditionType.Withdraw) is { } gone)
                    Of(member).CurrentConditionList.Add(gone);
            }
            c.extraCounter--;
        }
        if (c.extraCounter > 0)
            return Blank;
        return c.JumpTo(c.Int(1) - 1);
    }
}
