/*
 * Holds the conditions by which a monster's script branches, and the helpers that look up units
 * for them. Most entries are built with If, which turns a yes-or-no question into an instruction
 * that jumps or goes on to the next one. The questions read their operands from the core, find
 * units through UnitOf, SideOf or Others, and compare through Compare or the condition lists. The
 * counter and mode instructions of the same class share helpers such as Variable.
 */
using Vorn.Battle;
using Vorn.Data;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

// Facts that decide where a monster's script goes on.
static partial class BattleAI
{
    /// <summary>
    /// The numbers are what scripts write: 0, 1 and 2. Own is understood only by HasCondition and
    /// ParameterOf; UnitOf and SideOf throw on it.
    /// </summary>
    enum Side
    {
        Own,
        Party,
        Enemies,
    }

    /// <summary>
    /// The number given to If is the operand that holds the jump target, so the question's own
    /// operands stand before it and optional ones after it. IsUnitAlive, for instance, jumps to
    /// operand 2, and a 2 in operand 3 turns it round to ask whether the unit is down. Questions
    /// about all units of a group also hold when the group is empty: with every member down,
    /// IsCheckPlayerConditionAll jumps if its operand 2 is 1.
    /// </summary>
    static readonly InstructionTable<BattleAICore> Checks = new()
    {
        // The act that reached the monster.
        ["IsReceiveCommand"] = If(1, c => c.Me.GetReceiveAbilityTypeId() == c.Int(0)),
        ["IsCheckReceiveCommand"] = If(1, c => c.Me.GetReceiveAbilityTypeId() == c.Int(0)),
        ["IsRecevieAbility"] = If(1, c => c.Me.GetRecevieAbilityId() == c.Int(0)),
        ["IsRecevieAbilitySystem"] = If(1, c => c.Me.GetRecevieAbilitySystemId() == c.Int(0)),
        ["IsRecevieItem"] = If(1, c => c.Me.GetRecevieItemId() == c.Int(0)),
        ["IsReverseAttribute"] = If(1, c => c.Me.GetReceiveAttributeIds().Contains(c.Int(0))),
        ["IsRecevieAttribute"] = If(1, c => c.Me.GetReceiveAttributeIds().Contains(c.Int(0))),
        ["IsRecevieAttackByHit"] = If(0, c => c.Me.IsPrevHit),
        ["DamagedJump"] = If(0, c => c.Me.IsDamaged),
        ["IsCounterTypeId"] = If(1, c => IsHit(c) && c.Me.GetRecevieForAiTypeId() == c.Int(0)),
        ["IsCounterTypeIdAllSystemType"] = If(1, c => IsMeant(c) && c.Me.GetRecevieForAiTypeId() == c.Int(0)),
        ["IsAttackType"] = If(1, c => c.Int(0) switch
            {
                0 => c.Me.IsReadyActNormal,
                1 => c.Me.IsReadyActCounter,
                _ => throw OutOfRange(c, "kIsAttackTypeId", c.Int(1)),
            }),
        ["IsReverseUnit"] = If(2, IsLastUser),
        ["IsRecevieUnit"] = If(2, IsLastUser),
        ["TargetSumJump"] = If(0, c => c.myUnit!.BattleUnitDataInfo.LastTargetedSum > 1),
        ["IsEnemyAttackJump"] = c =>
        {
            // Unlike the entries made with If, this one also acts before it jumps, so the counter
            // is added only when the branch is taken.
            if (!c.Me.IsReadyAdvancedActCounter)
                return Next;
            c.Me.AddAdvancedActCounter(1, null);
            return c.JumpTo(c.Int(0));
        },

        // The monster itself.
        ["IsCheckHp"] = If(1, c => Compare(c, c.Parameter.CurrentHP, c.Int(0))),
        ["IsCheckMp"] = If(1, c => Compare(c, c.Parameter.CurrentMP, c.Int(0))),
        ["IsVariableComparison"] = If(2, c => Compare(c, Variable(c, c.Int(0)), c.Int(1))),
        ["IsModeSelecting"] = If(1, c => c.Parameter.CurrentMode == c.Int(0)),
        ["IsNotModeSelecting"] = If(1, c => c.Parameter.CurrentMode != c.Int(0)),
        ["IsMyCondition"] = If(1, c => HasRow(c.Parameter, c.Int(0))),
        ["IsNotCondition"] = If(1, c => !c.myUnit!.HasCondition((ConditionType)c.Int(0))),
        ["IsWeakCheck"] = If(1, c =>
            c.Parameter.ConfirmedResistanceAttributeList().GetValueOrDefault(c.Int(0)) == (int)ResistanceAttributeType.Weak
        ),
        ["IsEnemyUnitIndex"] = If(1, c => c.myUnit!.UniqueId == c.Int(0)),

        // The others.
        ["IsCondition"] = If(3, HasCondition),
        ["IsUnitAlive"] = If(2, c => UnitOf(c, c.Int(0), c.Int(1)) is { } unit && IsDown(unit) == (c.Int(3, 0) == 2)),
        ["IsUnitAliveCount"] = If(2, c => Compare(c, SideOf(c, "kUnitAliveUnitCountSide").Count(u => !IsDown(u)), c.Int(1))),
        ["IsCheckUnitStatus"] = If(3, c =>
            SideOf(c, "kIsCheckUnitStatus").Any(u => u.HasCondition((ConditionType)c.Int(1)) == (c.Int(2) == 1))
        ),
        ["IsParameterValue"] = If(4, c => ParameterOf(c) is { } unit && BattleUtility.GetParameterValue(unit, c.Int(2)) <= c.Int(3)),
        ["IsLevelCheck"] = If(2, c =>
            c.Me.IsReadyActNormal && SideOf(c, "kUnitAliveUnitType").Any(u => Of(u).ConfirmedLevel() >= c.Int(1))
        ),
        ["IsPlayerUnitCount"] = If(1, c => c.Me.IsReadyActNormal && Accessor.GetPlayerData().Count(u => !IsDown(u)) >= c.Int(0)),
        ["IsCheckPlayerId"] = If(1, c => Accessor.GetPlayerData(c.Int(0)) != null),
        ["IsCheckPlayerConditionAll"] = If(1, c =>
            Accessor.GetPlayerData().Where(u => c.Int(2, 0) != 1 || !IsDown(u)).All(u => HasConfirmed(u, c.Int(0)))
        ),
        ["IsForGender"] = If(1, c => Accessor.GetPlayerData().Any(u => !IsDown(u) && ActUtility.GenderOf(u) == c.Int(0))),
        ["IsCheckEnemyConditionAllReflex"] = If(0, _ => Accessor.GetEnemyData().All(u => u.HasCondition(ConditionType.Reflex))),
        ["IsOnlyAlive"] = If(0, c => !Others(c).Any(u => !BattleUtility.IsNotTargeting(u))),
        ["IsGroupAlive"] = If(0, c => !Others(c).Any(u => u.MonsterMaster?.Id != c.myUnit!.MonsterMaster?.Id && !IsDown(u))),
        ["IsGroupOnly"] = If(0, c => !Others(c).Any(u => u.MonsterMaster?.Id == c.myUnit!.MonsterMaster?.Id)),
        ["IsCheckMonsterPTId"] = If(1, c => Battle.InstantiateManager?.GetMonsterParty()?.Id == c.Int(0)),
        ["IsTimerJump"] = c =>
        {
            // The time stands among the real operands and the target among the whole ones, so both
            // have the index 0.
            if (!c.Me.IsReadyActNormal || !IsAlive(c) || Battle.GetElapsedTime() < c.Real(0))
                return Next;
            // The battle has one such clock, which TimerAddValiable reads and resets as well; a
            // jump here therefore makes that one wait its full time again.
            Battle.ElapsedTimeReset();
            return c.JumpTo(c.Int(0));
        },
        ["IsUnitAddCondition"] = c =>
        {
            // A unit that isn't there is passed over, and the script goes on either way.
            if (UnitOf(c, c.Int(0), c.Int(1)) is { } unit)
                BattleUtility.AddCondition(Of(unit), (ConditionType)c.Int(2), false);
            return Next;
        },
    };

    /// <summary>
    /// With to = 2, operand 2 is read as the target, and only when the question holds; otherwise
    /// the script simply goes on.
    /// </summary>
    static Func<BattleAICore, Result> If(int to, Func<BattleAICore, bool> holds) => c => holds(c) ? c.JumpTo(c.Int(to)) : Next;

    /// <summary>
    /// The parts are joined without a space: operand kUnitAliveUnitType in core 12 with the value 7
    /// ends in "kUnitAliveUnitType12-7".
    /// </summary>
    static ErrorFactorBase OutOfRange(BattleAICore c, string operand, int value) =>
        new($"Out of Range Operand {operand}{c.coreID}-{value}");

    /// <summary>
    /// The operator is the first text of the instruction. OperationMain also does the sums of
    /// ValueCalc, and answers 1 for a comparison that holds.
    /// </summary>
    static bool Compare(BattleAICore c, int left, int right) => Internal.Main.OperationMain(left, right, c.Text(0)) == 1;

    /// <summary>
    /// Returns a reference, so callers can write to the variable as well as read it. A negative
    /// index means the first variable; one beyond the end of the array throws.
    /// </summary>
    static ref int Variable(BattleAICore c, int index) => ref c.Parameter.CurrentVariableArray[Math.Max(0, index)];

    /// <summary>
    /// Relies on the unit having its parameters already; the helpers below rely on the same.
    /// </summary>
    static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    static bool IsDown(BattleUnitData unit) => ConditionUtility.IsGameOverByUnit(Of(unit));

    /// <summary>
    /// Looks through the current conditions by id, while HasConfirmed looks through the confirmed
    /// list; the two need not agree, so they can't be exchanged.
    /// </summary>
    static bool HasRow(CharacterParameterBase unit, int condition) => unit.CurrentConditionList.Exists(c => c.Id == condition);

    static bool HasConfirmed(BattleUnitData unit, int condition) => Of(unit).ConfirmedConditionList().Exists(c => c.Id == condition);

    /// <summary>
    /// Null means that nobody with this id is on that side, which callers have to check; a side
    /// that is neither party nor enemies is an error in the script and throws.
    /// </summary>
    static BattleUnitData? UnitOf(BattleAICore c, int side, int id) =>
        (Side)side switch
        {
            Side.Party => Accessor.GetPlayerData(id),
            Side.Enemies => Accessor.GetEnemyData(id),
            _ => throw OutOfRange(c, "kUnitAliveUnitType", side),
        };

    /// <summary>The first operand tells the side.</summary>
    static BattleUnitData[] SideOf(BattleAICore c, string operand) =>
        (Side)c.Int(0) switch
        {
            Side.Party => Accessor.GetPlayerData(),
            Side.Enemies => Accessor.GetEnemyData(),
            _ => throw OutOfRange(c, operand, c.Int(0)),
        };

    /// <summary>
    /// Monsters that are down are included, so each question filters them itself where that
    /// matters.
    /// </summary>
    static IEnumerable<BattleEnemyData> Others(BattleAICore c) => Accessor.GetEnemyData().Where(u => u != c.myUnit);

    /// <summary>
    /// The unit has to be found before it is compared, so a missing unit never matches a last
    /// attacker that is missing too.
    /// </summary>
    static bool IsLastUser(BattleAICore c) =>
        c.Me.IsReadyActCounter && UnitOf(c, c.Int(0), c.Int(1)) is { } unit && unit == c.myUnit!.BattleUnitDataInfo.LastTargetedUnitData;

    /// <summary>
    /// Own ignores the id in operand 1. Operand 3 is the jump target, which is why the optional one
    /// comes as operand 4.
    /// </summary>
    static bool HasCondition(BattleAICore c)
    {
        BattleUnitData? unit = (Side)c.Int(0) switch
        {
            Side.Own => c.myUnit,
            Side.Party => Accessor.GetPlayerData(c.Int(1)),
            Side.Enemies => Accessor.GetEnemyData(c.Int(1)),
            _ => throw OutOfRange(c, "kIsConditionUnitType", c.Int(1)),
        };
        // Operand 4 tells what is wanted: left out or not 0, the condition must be there; with 0
        // it must be missing. A unit without it gives false == false, and so the jump.
        if (unit != null)
            return HasRow(Of(unit), c.Int(2)) == (c.Int(4, 1) != 0);
        LogManager.Instance.LogWarning(
            LogManager.Tag.Battle,
            "BattleAI-> IsCondition ->パラメータ取得時に誰も存在していませんでした。 / A mind asks about somebody who is not there"
        );
        // With nobody to ask, the answer is no whichever way the question was put, so the script
        // goes on.
        return false;
    }

    /// <summary>A monster that isn't there is read as the sixth, for those who try things out.</summary>
    static CharacterParameterBase? ParameterOf(BattleAICore c)
    {
        const int instead = 6;
        int id = c.Int(1);
        switch ((Side)c.Int(0))
        {
            // The id in operand 1 isn't needed for the monster itself.
            case Side.Own:
                return c.Parameter;
            case Side.Party:
                if (Accessor.GetPlayerParameter(id) is { } member)
                    return member;
                LogManager.Instance.LogError(
                    LogManager.Tag.General,
                    $"このキャラステータスIDが存在しません。 -> operand[1] + {id} / A mind asks about a member who does not exist"
                );
                // IsParameterValue takes null as a no and doesn't jump.
                return null;
            case Side.Enemies:
                if (Accessor.GetEnemyParameter(id) is { } enemy)
                    return enemy;
                LogManager.Instance.LogError(
                    LogManager.Tag.General,
                    $"このユニークIDに敵存在しません。一度デバッグ用ユニークIDで取得します -> operand[1] + {id} / A mind asks about a monster that is not there; another one is taken"
                );
                // This can be null as well, if there is no sixth either; the caller then doesn't
                // jump.
                return Accessor.GetEnemyParameter(instead);
            default:
                throw OutOfRange(c, "kUnitAliveUnitType", id);
        }
    }
}
