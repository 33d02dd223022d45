/*
 * Steps that decide what healing and revival do to one target, each returning a result that names
 * a kind of outcome, an amount and sometimes conditions or MP as a second value. They leave the
 * target's HP, MP and conditions alone. Most branch on three questions: has the target fallen, is
 * it undead, and does IsAnzen spare it from harm. A step that throws dice does so through the
 * blow, and Element also marks the staged act, though not in a trial.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Systems.AddStatusCalcType;

namespace Vorn.Battle.Calc;

// Steps that heal the living, harm the undead, and bring back who has fallen. Whoever is protected suffers none of it.
partial class CalcMaster
{
    /// <summary>
    /// False outside battle, so there the steps that ask this treat the undead like the living. Hug
    /// and Fusion ask IsUndead directly and make no such difference.
    /// </summary>
    static bool IsUndeadInBattle(CalcStatus c) => c.Blow.IsInBattle && c.target.IsUndead();

    /// <summary>Everything, for one target alone.</summary>
    static AddStatusCalcResultData HealAll(CalcStatus c) =>
        c.targetAll ? new(Non)
        : !IsUndeadInBattle(c) ? new(DamageConfirm, c.target.ConfirmedMaxHp())
        : c.target.IsAnzen() ? new(Miss)
        : BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice);

    /// <summary>
    /// Whoever isn't an enemy gets just what is missing, undead or not: 180 for 320 of 500 HP. A
    /// living enemy gets nothing.
    /// </summary>
    static AddStatusCalcResultData Hug(CalcStatus c) =>
        c.target is not EnemyCharacterParameter ? new(Heal_DamageConfirmHit, c.target.ConfirmedMaxHp() - c.target.CurrentHP)
        : !c.target.IsUndead() ? new(Non)
        : c.target.IsAnzen() ? new(Miss)
        : BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice);

    /// <summary>All HP and all MP that the user gives away.</summary>
    static AddStatusCalcResultData Fusion(CalcStatus c)
    {
        int mp = c.target.ConfirmedMaxMp();
        // Spared from the harm, such a target still receives the MP.
        if (c.target.IsUndead() && c.target.IsAnzen())
            return new(HealMp, mp);
        var result = !c.target.IsUndead()
            ? new(Heal_DamageConfirmHit, c.target.ConfirmedMaxHp() - c.target.CurrentHP)
            : BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice);
        // The MP goes along as the second value whether the HP part heals or harms. A
        // DamageConfirm becomes a Hit here; other kinds stay.
        return result with
        {
            calcType = result.calcType == DamageConfirm ? Hit : result.calcType,
            subCalcType = AddStatusSubCalcType.HealMp,
            subValue = mp,
        };
    }

    /// <summary>Brings back who has fallen, or makes him one of the undead.</summary>
    static AddStatusCalcResultData Element(CalcStatus c)
    {
        if (!ConditionUtility.IsHavingCondition(c.target, ConditionType.UnableFight))
            return new(Miss);
        // All three must hold, or the target is revived normally below. Any entry for the zombie
        // condition in the resistance list protects here, whatever its value, unlike in Resists.
        if (
            ConditionUtility.First(ConditionType.Zombie) is { } zombie
            && c.Draw(100) < c.A
            && !c.target.ConfirmedResistanceCondtionList().ContainsKey(zombie.Id)
        )
        {
            if (!c.Blow.IsTrial)
                c.Blow.StagedAct?.AttackUnitData?.SetInterruptEffectId(Rows.BattleEffectAsset.revive_of_the_dead);
            return new(Non, conditions: [zombie]);
        }
        // C counts sixteenths of the maximum. Multiplying first keeps the loss small: 3 * 500 / 16
        // = 93, while 500 / 16 * 3 would be 93 only by luck of the numbers.
        return new(Heal_DamageConfirmHit, c.C * c.target.ConfirmedMaxHp() / 16);
    }

    /// <summary>A says what: all HP, all MP, half of both, all of both.</summary>
    static AddStatusCalcResultData Elixir(CalcStatus c)
    {
        int hp = c.target.ConfirmedMaxHp(),
            mp = c.target.ConfirmedMaxMp();
        bool harms = IsUndeadInBattle(c),
            spares = harms && c.target.IsAnzen();
        // The guarded arms must stand before the plain ones with the same number: a spared undead
        // with A 4 has to meet the Miss before the harm. A 2 and 3 don't ask about the undead.
        return c.A switch
        {
            1 or 4 when spares => new(Miss),
            1 => new(Heal_DamageConfirmHit, hp),
            2 => new(HealMp_DamageConfirmHit, mp),
            3 => new(Heal_DamageConfirmHit, hp / 2, null, mp / 2, AddStatusSubCalcType.HealMp),
            4 when harms => BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice) with
            {
                subValue = mp,
                subCalcType = AddStatusSubCalcType.HealMp,
            },
            4 => new(Heal_DamageConfirmHit, hp, null, mp, AddStatusSubCalcType.HealMp),
            _ => new(Non),
        };
    }

    /// <summary>
    /// Empty when the target has no condition of this type; otherwise the very conditions that a
    /// revival has to lift.
    /// </summary>
    static List<Condition> Falls(CalcStatus c) =>
        [.. ConditionUtility.OfType(ConditionType.UnableFight).Where(c.target.CurrentConditionList.Contains)];

    /// <summary>Whoever has lost a command gets it back when he is called by name.</summary>
    static bool IsCrossedOut(CalcStatus c) =>
        c.target.CurrentConditionList.Exists(static s =>
            s.Id is Rows.Condition.crossed_out or Rows.Condition.crossed_name or Rows.Condition.crossed_items
        );

    /// <summary>Brings back who has fallen, and may fell the undead.</summary>
    static AddStatusCalcResultData CureDead(CalcStatus c)
    {
        var falls = Falls(c);
        // At 0 HP there must be a fallen condition to lift, and in battle the undead can't be
        // raised this way. With C 4 and a maximum of 900 HP, 225 come back.
        if (c.target.CurrentHP < 1)
            return falls.Count == 0 || IsUndeadInBattle(c)
                ? new(Miss)
                : new(RecoveryCondition, c.C * c.target.ConfirmedMaxHp() / 16, falls);
        if (!IsUndeadInBattle(c))
            return new(falls.Count == 0 && !IsCrossedOut(c) ? Miss : Non);
        // Whoever is spared is sorted out first, so no dice are thrown for him.
        if (c.target.IsAnzen() || !c.Blow.IsLucky(c.A))
            return new(Miss);
        // Wearing dead_letters lets the fall through in spite of resistance.
        return new(!Resists(c, (int)ConditionType.UnableFight) || Wears(c.target, Rows.Content.dead_letters) ? UndeadUnableFight : Miss);
    }

    /// <summary>The same with all MP.</summary>
    static AddStatusCalcResultData CureDeadMp(CalcStatus c)
    {
        // Outside battle this branch is taken even by a target with HP left; without a fallen
        // condition it ends as a confirmed amount of nothing.
        if (c.target.CurrentHP < 1 || !c.Blow.IsInBattle)
        {
            var falls = Falls(c);
            return falls.Count == 0 ? new(DamageConfirm)
                : IsUndeadInBattle(c) ? new(Miss)
                : new(
                    RecoveryCondition,
                    c.C * c.target.ConfirmedMaxHp() / 16,
                    falls,
                    c.target.ConfirmedMaxMp(),
                    AddStatusSubCalcType.HealMp
                );
        }
        if (!c.target.IsUndead())
            return new(Non);
        if (c.target.IsAnzen())
            return new(DamageConfirm);
        if (!c.Blow.IsLucky(c.A) || Resists(c, (int)ConditionType.UnableFight))
            return new(Miss);
        // Leaves out conditions the target has or resists by their own id; if none remain, the act
        // misses.
        List<Condition> falling =
        [
            .. ConditionUtility
                .OfType(ConditionType.UnableFight)
                .Where(k => !c.target.CurrentConditionList.Contains(k) && !Resists(c, k.Id)),
        ];
        return falling.Count > 0 ? new(UndeadUnableFight, conditions: falling) : new(Miss);
    }

    /// <summary>
    /// Only the value Resist counts; a missing entry is read as 0.
    /// </summary>
    static bool Resists(CalcStatus c, int conditionId) =>
        c.target.ConfirmedResistanceCondtionList().GetValueOrDefault(conditionId) == (int)ResistanceConditionType.Resist;
}
