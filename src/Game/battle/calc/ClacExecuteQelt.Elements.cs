/*
 * Changes attack, defense, multiply and special by how the target stands to the elements in play.
 * SpCalc asks MagicSword first, and Elements has its turn when no spell on the weapon decides.
 * MagicSword lets CheckMagicSwordForAddCondition find the condition that the spell brings, and
 * Cascade applies the target's resistance to the spell's element. Elements does the same for the
 * weapon, ability or item itself. Halving multiply rounds down, so a multiply of 1 becomes 0.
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
    /// <summary>These carry their elements in another way.</summary>
    static readonly string[] withoutElements = ["BREATH1", "BREATH2", "BREATH3", "MAGIC_SWORD1", "MAGIC_SWORD2", "MAGIC_SWORD3"];

    /// <summary>
    /// A blow without an ability counts as influenced, because null is not "STEAL".
    /// </summary>
    static bool IsInfluenceMagicSwordAbility(Ability? ability) => ability?.ProcessProg != "STEAL";

    /// <summary>The condition that a spell on a weapon brings; as before when it brings none or the target resists.</summary>
    static SpCalcType CheckMagicSwordForAddCondition(int abilityId, SpCalcType before, CharacterParameterBase target)
    {
        // The default arm pairs before with condition 0, so spells that bring no condition skip
        // the resistance check.
        var (type, condition) = abilityId switch
        {
            Rows.Ability.green_copper => (SpCalcType.Poison, Rows.Condition.queasy),
            Rows.Ability.felt => (SpCalcType.Silence, Rows.Condition.muffled_by_a_blade),
            Rows.Ability.dull_lead => (SpCalcType.Sleep, Rows.Condition.nodding),
            Rows.Ability.gravestone => (SpCalcType.Mineralization, Rows.Condition.monument),
            _ => (before, 0),
        };
        // The key alone means resistance here; its value isn't read.
        return condition != 0 && target.ConfirmedResistanceCondtionList().ContainsKey(condition) ? before : type;
    }

    /// <summary>Whether a spell lies on the weapon; then it decides.</summary>
    bool MagicSword()
    {
        // Units without BattlePlayerData get an empty list, end in the branch below and leave the
        // elements to Elements.
        var functions = BattleUtility.GetUnitData(user) is BattlePlayerData unit
            ? unit.BattleUnitDataInfo.BattleConditionFunction.OfType<MagicSwordConditionFunction>().ToList()
            : [];
        functions.ForEach(f => f.IsHit = true);
        // The last function in the list decides. It must be enabled and have a spell, the user
        // must still have the condition, and the weapon must be fit for it.
        if (
            functions is not [.., { isEnableUseContentFlagGroup: true, MsAbility: { } spell }]
            || !Has(user, ConditionType.MagicSword)
            || !ProviderManager.Instance.MagicSwordProvider.IsUseMagicSwordWeapon(weapon)
        )
        {
            if (functions.Count > 0)
                functions[0].IsHit = false;
            return false;
        }
        // True without any change also keeps Elements from running, so a theft is influenced
        // neither by the spell nor by the weapon's own elements.
        if (!IsInfluenceMagicSwordAbility(ability))
            return true;

        // An element the target has no entry for is Normal, which Cascade leaves alone.
        var taken = target.ConfirmedResistanceAttributeList().TryGetValue(spell.AttributeId, out int level)
            ? (ResistanceAttributeType)level
            : ResistanceAttributeType.Normal;
        // Getting special back unchanged tells the cases below that no new condition came about.
        var adds = CheckMagicSwordForAddCondition(spell.Id, special, target);
        switch (spell.ProcessProg)
        {
            case "MAGIC_SWORD1":
                // Must be settled before special is overwritten. Poison strikes with its element
                // besides, while Silence replaces the elemental part.
                bool strikes = adds == SpCalcType.Poison || adds == special;
                special = adds;
                if (strikes)
                    Cascade(taken, 2);
                break;
            case "MAGIC_SWORD2":
                // Here it is one or the other: the element strikes threefold on weakness, or the
                // condition takes its place.
                if (adds == special)
                    Cascade(taken, 3);
                else
                    special = adds;
                if (adds == SpCalcType.Sleep)
                    StagedAct?.isSleepMagicSword = true;
                break;
            case "MAGIC_SWORD3":
                // Weak targets don't reach Cascade here, so the factor 1 has no effect. They fall
                // at once, except enemies that are IsAnzen, who take four times the attack.
                if (taken != ResistanceAttributeType.Weak)
                    Cascade(taken, 1);
                else if (target is EnemyCharacterParameter && target.IsAnzen())
                    attack *= 4;
                else
                    special = SpCalcType.Dead;
                // Comes after Cascade so that these spells have the last word: thirsty_tin absorbs
                // even where the element had set ZeroDamage.
                if (spell.Id == Rows.Ability.last_stroke)
                    (attack, defense) = (attack + 100, defense / 4);
                else if (spell.Id == Rows.Ability.thirsty_tin)
                    special = SpCalcType.Absorption;
                else if (spell.Id == Rows.Ability.silver_straw)
                    special = SpCalcType.AbsorptionMp;
                break;
        }
        BattlePlugManager.Instance.BattleConditionController.CalcEndUpdate();
        return true;
    }

    void Cascade(ResistanceAttributeType taken, int weakFactor)
    {
        switch (taken)
        {
            case ResistanceAttributeType.Weak:
                attack *= weakFactor;
                break;
            // Without defence the whole attack counts towards the reversed amount.
            case ResistanceAttributeType.Absorption:
                (defense, special) = (0, SpCalcType.DamageReverse);
                break;
            case ResistanceAttributeType.Invalid:
                special = SpCalcType.ZeroDamage;
                break;
            case ResistanceAttributeType.Half:
                multiply /= 2;
                break;
        }
    }

    /// <summary>Of several elements the one that harms least counts. Who takes no harm takes no conditions either.</summary>
    void Elements()
    {
        if (withoutElements.Contains(data.Prog))
            return;
        var resistances = target.ConfirmedResistanceAttributeList();
        // A weapon's blow and ability 1 use the weapon's elements, other abilities their own, and
        // without an ability the item's single element counts, or 0 if there is none.
        IReadOnlyList<int> elements =
            isWeaponProg || AbilityId == 1 ? GroupMasterUtility.GetActiveAttributeList(weapon.AttributeGroupId)
            : ability != null ? GroupMasterUtility.GetActiveAttributeList(ability.AttributeGroupId)
            : [item?.Item?.AttributeId ?? 0];
        // The order of these branches makes the rule: if the target halves one element and is weak
        // to another, multiply is halved and attack is not doubled.
        if (Takes(ResistanceAttributeType.Absorption))
        {
            (defense, special) = (0, SpCalcType.DamageReverse);
            StagedAct?.skipAddConditionUnitData.Add(target);
        }
        else if (Takes(ResistanceAttributeType.Invalid))
        {
            special = SpCalcType.ZeroDamage;
            StagedAct?.skipAddConditionUnitData.Add(target);
        }
        else if (Takes(ResistanceAttributeType.Half))
            multiply /= 2;
        else if (Takes(ResistanceAttributeType.Weak))
            (defense, attack) = (0, attack * 2);

        // One matching element is enough, and an element without an entry matches nothing.
        bool Takes(ResistanceAttributeType how)
        {
            foreach (int element in elements)
                if (resistances.TryGetValue(element, out int taken) && taken == (int)how)
                    return true;
            return false;
        }
    }
}
