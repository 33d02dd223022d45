/*
 * Sets the target's resistances against the elements of a blow, changing attack, defence,
 * multiplier and SpCalcTypeValue. SpellsOnBlades must run before Elements: it sets IsSpellOnBlade,
 * and with that set Elements leaves the blow alone, so the two never both count. Bring works out
 * what the spell does, asking CheckMagicSwordForAddCondition for a condition and Cascade for the
 * element. ElementGear stands apart and strengthens the attack by what a member wears.
 */
using Serial;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// How the target takes the elements of the act, or of the spell that lies on the weapon.
partial class ClacExecuteQelt
{
    /// <summary>Some things make one element stronger.</summary>
    static void ElementGear(Blow blow, Sum sum)
    {
        if (sum.IsElementRaised || blow.Member is not { } member)
            return;
        var elements = GroupMasterUtility.GetActiveAttributeList(blow.Ability?.AttributeGroupId ?? -1);
        // 0 means that the thing brings no element. The test for it below keeps a 0 among the
        // gear's ids from matching.
        int ofThing = blow.Traits.IsElemental && blow.Item?.Item is { } thing ? thing.AttributeId : 0;
        foreach (var worn in member.EquipmentData.Values)
            if (
                Array.Find(BattleExtraDesc.Current.attribute_enhancement_weapon, e => e.content_id == worn.ContentId) is { } grows
                && Array.Exists(grows.attribute_ids, a => elements.Contains(a) || a == ofThing && ofThing != 0)
            )
            {
                sum.Attack = sum.Attack * 3 / 2;
                // One fitting piece is enough: an attack of 40 becomes 60, and a second piece adds
                // nothing.
                return;
            }
    }

    static bool IsInfluenceMagicSwordAbility(Ability? ability) => !ability.Traits.LeavesBladeSpell;

    /// <summary>The condition that a spell on a weapon brings; as before when it brings none or the target resists.</summary>
    static SpCalcType CheckMagicSwordForAddCondition(int abilityId, SpCalcType before, CharacterParameterBase target)
    {
        // Any other spell keeps the type it came with, and its condition of 0 skips the check of
        // resistance. Getting the old type back is how Bring learns that no condition comes of it.
        var (type, condition) = abilityId switch
        {
            Rows.Ability.green_copper => (SpCalcType.Poison, Rows.Condition.queasy),
            Rows.Ability.felt => (SpCalcType.Silence, Rows.Condition.muffled_by_a_blade),
            Rows.Ability.dull_lead => (SpCalcType.Sleep, Rows.Condition.nodding),
            Rows.Ability.gravestone => (SpCalcType.Mineralization, Rows.Condition.monument),
            _ => (before, 0),
        };
        return condition != 0 && target.ConfirmedResistanceCondtionList().ContainsKey(condition) ? before : type;
    }

    /// <summary>When a spell lies on the weapon, it decides.</summary>
    static void SpellsOnBlades(Blow blow, Sum sum)
    {
        MagicSwordConditionFunction[] functions = blow.Fight.GetUnit(blow.User) is BattlePlayerData unit
            ? [.. unit.BattleUnitDataInfo.BattleConditionFunction.OfType<MagicSwordConditionFunction>()]
            : [];
        // Only the last function counts. If it is disabled or has no spell, an earlier one isn't
        // tried instead.
        var spell = functions is [.., { isEnableUseContentFlagGroup: true, MsAbility: { } last }] ? last : null;
        sum.IsSpellOnBlade =
            spell != null
            && blow.UserHas(ConditionType.MagicSword)
            && ProviderManager.Instance.MagicSwordProvider.IsUseMagicSwordWeapon(blow.Weapon);
        if (!blow.IsTrial)
            for (int i = 0; i < functions.Length; i++)
                functions[i].IsHit = sum.IsSpellOnBlade || i > 0;
        // The flag stays set when the ability doesn't take up the spell, so Elements stands back
        // then as well.
        if (!sum.IsSpellOnBlade || !IsInfluenceMagicSwordAbility(blow.Ability))
            return;

        Bring(spell!, blow, sum);
        if (!blow.IsTrial)
            blow.Fight.BattleConditionController.CalcEndUpdate();
    }

    static void Bring(Ability spell, Blow blow, Sum sum)
    {
        var (target, before) = (blow.Target, sum.SpCalcTypeValue);
        // An element missing from the list counts as Normal, for which Cascade does nothing.
        var taken = target.ConfirmedResistanceAttributeList().TryGetValue(spell.AttributeId, out int level)
            ? (ResistanceAttributeType)level
            : ResistanceAttributeType.Normal;
        if (taken == ResistanceAttributeType.Weak && !blow.IsTrial)
            blow.StagedAct?.isDreaded = true;
        var adds = CheckMagicSwordForAddCondition(spell.Id, before, target);
        switch (spell.Traits.BladeSpell)
        {
            // Poison comes together with the element's harm, another condition comes instead of
            // it. The type is set first because Cascade may replace it: on a target that absorbs
            // the element, DamageReverse takes the place of Poison.
            case 1:
                sum.SpCalcTypeValue = adds;
                if (adds == SpCalcType.Poison || adds == before)
                    Cascade(sum, taken, 2);
                break;
            case 2:
                sum.SpCalcTypeValue = adds;
                // Here the element counts only when no condition comes, but a weak target then
                // takes three times the attack.
                if (adds == before)
                    Cascade(sum, taken, 3);
                if (adds == SpCalcType.Sleep && !blow.IsTrial)
                    blow.StagedAct?.isSleepMagicSword = true;
                break;
            case 3:
                // A weak target is finished outright, except an enemy for which IsAnzen holds;
                // that one takes four times the attack. The factor of 1 is never used, since Weak
                // doesn't get to Cascade here.
                if (taken != ResistanceAttributeType.Weak)
                    Cascade(sum, taken, 1);
                else if (target is EnemyCharacterParameter && target.IsAnzen())
                    sum.Attack *= 4;
                else
                    sum.SpCalcTypeValue = SpCalcType.Dead;
                // These three add to what was settled above, and the drains replace its type, even
                // Dead. With last_stroke an attack of 60 and a defence of 40 become 160 and 10.
                if (spell.Id == Rows.Ability.last_stroke)
                    (sum.Attack, sum.Defense) = (sum.Attack + 100, sum.Defense / 4);
                else if (spell.Id == Rows.Ability.thirsty_tin)
                    sum.SpCalcTypeValue = SpCalcType.Absorption;
                else if (spell.Id == Rows.Ability.silver_straw)
                    sum.SpCalcTypeValue = SpCalcType.AbsorptionMp;
                break;
        }
    }

    static void Cascade(Sum sum, ResistanceAttributeType taken, int weakFactor)
    {
        switch (taken)
        {
            case ResistanceAttributeType.Weak:
                sum.Attack *= weakFactor;
                break;
            case ResistanceAttributeType.Absorption:
                (sum.Defense, sum.SpCalcTypeValue) = (0, SpCalcType.DamageReverse);
                break;
            case ResistanceAttributeType.Invalid:
                sum.SpCalcTypeValue = SpCalcType.ZeroDamage;
                break;
            case ResistanceAttributeType.Half:
                sum.Multiply /= 2;
                break;
        }
    }

    /// <summary>Of several elements the one that harms least counts. Who takes no harm takes no conditions either.</summary>
    static void Elements(Blow blow, Sum sum)
    {
        if (sum.IsSpellOnBlade || blow.Traits.CarriesOwnElements)
            return;
        var resistances = blow.Target.ConfirmedResistanceAttributeList();
        // The weapon's elements count for its own key and for fight, then the ability's, and the
        // thing's only when there is no ability.
        IReadOnlyList<int> elements =
            blow.IsKeyOfWeapon || blow.AbilityId == Rows.Ability.fight
                ? GroupMasterUtility.GetActiveAttributeList(blow.Weapon.AttributeGroupId)
            : blow.Ability != null ? GroupMasterUtility.GetActiveAttributeList(blow.Ability.AttributeGroupId)
            : [blow.Item?.Item?.AttributeId ?? 0];
        // The order of the questions makes the mildest outcome win: with one element halved and
        // another weak, the multiplier is halved and the attack isn't doubled.
        if (Takes(ResistanceAttributeType.Absorption))
            (sum.Defense, sum.SpCalcTypeValue) = (0, SpCalcType.DamageReverse);
        else if (Takes(ResistanceAttributeType.Invalid))
            sum.SpCalcTypeValue = SpCalcType.ZeroDamage;
        else
        {
            if (Takes(ResistanceAttributeType.Half))
                sum.Multiply /= 2;
            else if (Takes(ResistanceAttributeType.Weak))
            {
                (sum.Defense, sum.Attack) = (0, sum.Attack * 2);
                if (!blow.IsTrial)
                    blow.StagedAct?.isDreaded = true;
            }
            // Leaves before the list below, so only targets that absorb or ignore the element are
            // kept from conditions.
            return;
        }
        if (!blow.IsTrial)
            blow.StagedAct?.skipAddConditionUnitData.Add(blow.Target);

        bool Takes(ResistanceAttributeType how)
        {
            foreach (int element in elements)
                if (resistances.TryGetValue(element, out int taken) && taken == (int)how)
                    return true;
            return false;
        }
    }
}
