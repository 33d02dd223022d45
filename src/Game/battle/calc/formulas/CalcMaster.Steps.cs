/*
 * Turns the step names of the key table into functions that decide what a blow does beyond its
 * five numbers. Each step reads one CalcStatus and answers with a result type, sometimes with a
 * number or conditions. GetAddCalc takes the functions from the table here while the keys are
 * read, and they run later, once there is a blow. Steps that write to a fighter or to the field
 * ask Blow.IsTrial first, so that a trial leaves the battle as it was.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Systems.AddStatusCalcType;

namespace Vorn.Battle.Calc;

// What a key does beyond its five numbers.
partial class CalcMaster
{
    /// <summary>
    /// Id of the condition group from which GrandCross draws one record.
    /// </summary>
    const int anyCondition = 220;

    /// <summary>
    /// Names must match the words in the key table letter for letter. Shares multiply before they
    /// divide, since whole numbers lose the rest: 100 HP with B 3 give 300 / 16 = 18. Add_Static
    /// joins two numbers into one: B 232 and C 3 give 232 + 768 = 1000.
    /// </summary>
    static readonly Dictionary<string, Func<CalcStatus, AddStatusCalcResultData>> s_calc_table_add = new()
    {
        ["Add_AllHit"] = c => new(Hit),
        ["Add_AllHitZeroDamage"] = c => new(AllHitAndZeroDamage),
        ["Add_Heal"] = c => new(Heal),
        ["Add_HealMp"] = c => new(HealMp),
        ["Add_MpHit"] = c => new(MpHit),
        ["Add_Silph"] = c => new(Silph),
        ["Add_FixedDamage_0"] = c => new(DamageConfirm),
        ["Add_HpRatio"] = c => new(DamageConfirm, c.parameterValue * c.B / 16),
        ["Add_HpRatioGraviton"] = c => c.target.IsAnzen() ? new(Miss) : new(DamageConfirm, c.parameterValue * c.B / 16),
        ["Add_Return"] = c => new(DamageConfirm, Sixteenths(c)),
        ["Add_Static"] = c => new(DamageConfirm, c.B + c.C * 256),
        ["Add_Margin"] = c => new(DamageConfirm, c.user.ConfirmedMaxHp() - c.user.CurrentHP),
        ["Add_Recover"] = c => new(DamageConfirm, c.user.CurrentHP),
        ["Add_Zombie"] = c => new(Zombie, c.C * c.target.ConfirmedMaxHp() / 16),
        ["Add_Undead"] = c => new(c.target.IsUndead() ? Undead : Non),
        ["Add_PlayerUndead"] = c => new(c.target is PlayerCharacterParameter && c.target.IsUndead() ? Undead : Non),
        ["Add_UndeadHeal"] = c => c.target.IsUndead() ? new(UndeadHeal, c.target.ConfirmedMaxHp()) : new(Non),
        ["Add_Requiem"] = c => new(c.target.IsUndead() ? Hit : Miss),
        ["Add_SafetyDamage_Zero"] = c => new(c.target.IsAnzen() ? DamageConfirm : Non),
        ["Add_SafetyDamage_Invalid"] = c => new(c.target.IsAnzen() ? Invalid : Non),
        ["Add_Rivodido"] = c => new(ConditionUtility.IsHavingCondition(c.target, ConditionType.Rivodido) ? Invalid : Non),
        ["Add_Drug"] = c =>
        {
            // Magic is changed only by a real blow; a trial would otherwise leave its mark on the
            // user.
            if (!c.Blow.IsTrial)
                BattleUtility.ChangeParameterForBattle(c.user, ParameterType.Magic, c.C);
            return new(Non);
        },
        ["Add_GrowthPotion"] = GrowthPotion,
        ["Add_Mute"] = c => new(Non), // nothing of this title lays silence over a battle
        ["Add_Heap"] = c => new(Field(c).currentfieldConditionList.Contains(FieldConditionType.Mute) ? Miss : Non),
        ["Add_Golem"] = Golem,
        ["Add_Level"] = Level,
        ["Add_Capture"] = Capture,
        ["Add_TailScrew"] = TailScrew,
        ["Add_Breath"] = Breath,
        ["Add_Breath3"] = Breath,
        ["Add_Grandcross"] = GrandCross,
        ["Add_HealAll"] = HealAll,
        ["Add_Dying"] = c => BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice),
        ["Add_Hug"] = Hug,
        ["Add_Fusion"] = Fusion,
        ["Add_Element"] = Element,
        ["Add_Elixir"] = Elixir,
        ["Add_CureDead"] = CureDead,
        ["Add_CureDeadMp"] = CureDeadMp,
    };

    static BattleFieldConditionController Field(CalcStatus c) => c.Blow.Fight.BattleFieldConditionController;

    /// <summary>
    /// Reckoned in float and cut to a whole number at the end: a parameterValue of 100 with B 3
    /// gives 18.75, so 18. The key decides through parameterValue whose HP or MP is shared.
    /// </summary>
    static int Sixteenths(CalcStatus c) => (int)(c.parameterValue * 0.0625f * c.B);

    /// <summary>As strong as ever, and then as much again.</summary>
    static AddStatusCalcResultData GrowthPotion(CalcStatus c)
    {
        // Leaves before anything is written; otherwise each trial would double the HP again.
        if (c.Blow.IsTrial)
            return new(Non);
        // Assigned, not added: with a confirmed maximum of 800 it becomes 800, whatever it held
        // before.
        c.target.TemporaryMaxHp = c.target.ConfirmedMaxHp();
        c.target.CurrentHP *= 2;
        return new(Non);
    }

    /// <summary>A guard takes the blows from now on; an earlier one goes.</summary>
    static AddStatusCalcResultData Golem(CalcStatus c)
    {
        // The same answer as for a real blow, but the field keeps the guard it has.
        if (c.Blow.IsTrial)
            return new(Hit);
        var field = Field(c);
        if (field.currentfieldConditionList.Contains(FieldConditionType.Golem))
            field.Remove(FieldConditionType.Golem);
        // The guard's strength grows with the user's level: B 20 at level 50 gives 2000.
        field.Add(FieldConditionType.Golem, new() { DataA = c.B * c.L + 1000 });
        field.battleFieldConditionFunction.GetValueOrDefault(FieldConditionType.Golem)?.SetParameter(c.user, c.target);
        return new(Hit);
    }

    /// <summary>Whose level is a multiple of A. One of these spells heals the undead.</summary>
    static AddStatusCalcResultData Level(CalcStatus c)
    {
        // Comes before the level is looked at, so for this spell an undead target gets this answer
        // at any level.
        if (c.ability?.Id == Rows.Ability.every_fifth && c.target.IsUndead())
            return new(Level5DeathUndeadHeal, c.target.ConfirmedMaxHp());
        int level = c.target.ConfirmedProgLevel();
        // With A 5, level 35 is hit and level 37 missed. A of 0 would divide by zero, so the level
        // itself is compared with 0 instead.
        return new((c.A == 0 ? level : level % c.A) == 0 ? Hit : Miss);
    }

    /// <summary>
    /// CanCatch measures against BaseMaxHp and includes the limit: of 800 HP, 100 left can be
    /// caught and 101 cannot, unless the user wears the item that raises the limit to a half.
    /// </summary>
    static AddStatusCalcResultData Capture(CalcStatus c) => new(CanCatch(c.user, c.target) ? Hit : Miss);

    /// <summary>Who has an eighth of his HP left can be caught, with the right net half of them.</summary>
    public static bool CanCatch(CharacterParameterBase user, CharacterParameterBase target) =>
        (Wears(user, Rows.Content.stale_bread) ? 0.5f : 0.125f) >= (float)target.CurrentHP / target.BaseMaxHp;

    static bool Wears(CharacterParameterBase unit, int contentId) =>
        unit is PlayerCharacterParameter { parent: var owner } && owner.EquipmentData.Values.Any(i => i.ContentId == contentId);

    static AddStatusCalcResultData TailScrew(CalcStatus c)
    {
        // The higher A, the rarer the condition: with A 30 a draw of 30 brings it, and 29 goes on
        // to the damage. Without a row for the condition the result is still a hit, with an empty
        // list.
        if (c.Draw(100) >= c.A)
            return new(Hit, conditions: MasterManager.GetData<Condition>(Rows.Condition.pinned) is { } condition ? [condition] : []);
        // Damage is set from what shall remain: 500 HP and a draw of 3 give 496, which leaves 4.
        return c.target.IsAnzen() ? new(Miss) : new(DamageConfirm, c.target.CurrentHP - (c.Draw(8) + 1));
    }

    /// <summary>A share of HP, as the target takes the elements of the act. Of several the most friendly answer counts.</summary>
    static AddStatusCalcResultData Breath(CalcStatus c)
    {
        var resistances = c.target.ConfirmedResistanceAttributeList();
        // Elements for which the target has no entry drop out here, so the lookup below cannot
        // fail. An act without ability asks for group 0.
        var taken = GroupMasterUtility
            .GetActiveAttributeList(c.ability?.AttributeGroupId ?? 0)
            .Concat(c.user.BaseActiveAttributeList)
            .Concat(c.user.TemporaryActiveAttributeList)
            .Where(resistances.ContainsKey)
            .Select(a => (ResistanceAttributeType)resistances[a])
            .ToList();
        int damage = Sixteenths(c);
        // Stands before the elements, so a safe target cannot absorb such a breath either.
        if (c.Blow.Traits.FailsOnSafe && c.target.IsAnzen())
            return new(Miss);
        // The order is the rule: a target that halves one element and is weak to another takes
        // half. From 400 that is 200; weakness alone makes it 800, and no matching element leaves
        // 400.
        return taken.Contains(ResistanceAttributeType.Absorption) ? new(Heal_DamageConfirmHit, damage)
            : taken.Contains(ResistanceAttributeType.Invalid) ? new(Miss)
            : taken.Contains(ResistanceAttributeType.Half) ? new(DamageConfirm, damage / 2)
            : new(DamageConfirm, taken.Contains(ResistanceAttributeType.Weak) ? damage * 2 : damage);
    }

    /// <summary>Whatever can befall anybody, one for each.</summary>
    static AddStatusCalcResultData GrandCross(CalcStatus c)
    {
        // An empty group or a record without its condition ends in a miss, before anything is read
        // from it.
        if (
            GroupMasterUtility.GetRecords(anyCondition) is not { Length: > 0 } all
            || MasterManager.GetData<Condition>(all[c.Blow.Dice.Int(0, all.Length)].ConditionId) is not { } condition
        )
            return new(Miss);
        // Dying is not handed on as a condition but becomes damage, by the same call as Add_Dying,
        // and Susceptibility is not asked.
        if (condition.ConditionType == (int)ConditionType.Dying)
            return BattleUtility.GetOneDigitDamageResult(c.target, c.Blow.Dice);
        return Susceptibility.Takes(c.Blow.Fight, c.target, c.ability, condition) ? new(Non, conditions: [condition]) : new(Miss);
    }
}
