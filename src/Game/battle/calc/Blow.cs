using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

/// <summary>One act on one target, and all that its rules and formulas may ask. It stays the same while they reckon.</summary>
public sealed class Blow
{
    const int bareHandType = 2;

    public BattlePlugManager Fight { get; }
    public CharacterParameterBase User { get; }
    public CharacterParameterBase Target { get; }
    public Ability? Ability { get; }
    public OwnedItemData? Item { get; }
    public Chance Dice { get; }

    /// <summary>That of the hand that acts.</summary>
    public Weapon Weapon { get; }

    /// <summary>The act is meant for more than one.</summary>
    public bool IsForMany { get; init; }

    /// <summary>Somebody only wants to know what would come of it: nothing happens.</summary>
    public bool IsTrial { get; init; }
    public CorpsId UserRow { get; init; }
    public CorpsId TargetRow { get; init; }

    /// <summary>By what it is reckoned: the ability's own key, else that of the thing, else that of the weapon. Nothing is known of some.</summary>
    public CalcData Key { get; } = new("", 0, 0, 0);
    public bool HasKey { get; } = true;
    public KeyTraits Traits => new(Key.Prog);

    /// <summary>The weapon has given the key, and this is all it says; otherwise it says nothing.</summary>
    public bool IsKeyOfWeapon { get; }
    public BattleExtraDesc.WeaponProgList WeaponKey { get; } = new();

    /// <summary>The kind of monster that is weak against it; 0 for none.</summary>
    public int WeakCategory { get; }

    public OwnedCharacterData? Member { get; }
    public OwnedCharacterData? TargetMember { get; }
    public int AbilityId { get; }
    public AbilityType? AbilityKind { get; }
    public AbilitySystemType SystemType { get; }
    public ForAiType AiType { get; }

    /// <summary>The ability is done with the weapon in hand.</summary>
    public bool IsNeedingWeapon { get; }

    /// <summary>It strikes rather than casts.</summary>
    public bool IsPhysical { get; }
    public bool IsMagicWeapon { get; }
    public bool IsThrown { get; }
    public bool IsCoins { get; }
    public bool IsToHimself { get; }

    public Blow(
        BattlePlugManager fight,
        CharacterParameterBase user,
        CharacterParameterBase target,
        Ability? ability,
        OwnedItemData? item,
        Chance dice,
        Weapon? weapon = null
    )
    {
        (Fight, User, Target, Ability, Item, Dice) = (fight, user, target, ability, item, dice);
        Weapon = weapon ?? MasterManager.GetList<Weapon>().First(w => w.TypeId == bareHandType);
        (Member, TargetMember) = ((user as PlayerCharacterParameter)?.parent, (target as PlayerCharacterParameter)?.parent);
        IsToHimself = Member != null && Member.Id == TargetMember?.Id;
        (AbilityId, AbilityKind) = (ability?.Id ?? 0, (AbilityType?)ability?.TypeId);
        (SystemType, AiType) = ((AbilitySystemType)(ability?.SystemId ?? 0), (ForAiType)AbilityUtility.GetForAiType(ability));

        if (ability is { ProcessProg: not ("" or MasterManager.NoneData) and var own })
        {
            Key = new(own, BattleUtility.GetReplaceEquipmentPercent(Member, ability, own, ability.DataA), ability.DataB, ability.DataC);
            WeakCategory = Array.FindLast(BattleExtraDesc.Current.ability_prog_list, e => e.ability_id == ability.Id)?.weak_category ?? 0;
        }
        else if (item != null)
        {
            if (CalcMaster.GetItemProg(item.Item?.Id ?? 0) is { } thing)
                Key = new(thing.item_prog, thing.data_a, thing.data_b, thing.data_c);
            else
                HasKey = false;
        }
        else if (CalcMaster.GetWeaponProg(Weapon.Id) is { } held)
        {
            Key = new(held.weapon_prog, held.data_a, held.data_b, held.data_c, Weapon.CriticalRate);
            (WeaponKey, IsKeyOfWeapon, WeakCategory) = (held, true, held.weak_category);
        }
        else
            HasKey = false;

        var rules = BattleProviderManager.GetSerialBattleUtility();
        (IsNeedingWeapon, IsMagicWeapon) = (rules.IsWeaponDependentAbility(ability), rules.IsMagicAttackWeapon(WeaponKey));
        IsPhysical = !IsMagicWeapon && (AiType == ForAiType.Physical || IsNeedingWeapon);
        (IsThrown, IsCoins) = (ability.Traits.IsThrow, ability.Traits.IsCoins);
    }

    public bool IsInBattle => Fight.isBattle;
    public BattleActData? StagedAct => Fight.BattleActExection.inStagingBattleActData;
    public bool Harms => SystemType is AbilitySystemType.Attack or AbilitySystemType.Intercept;

    /// <summary>The target is in no state to ward anything off.</summary>
    public bool IsTargetHelpless =>
        Has(Target, ConditionType.Sleep)
        || Has(Target, ConditionType.Paralysis)
        || Has(Target, ConditionType.Confusion)
        || Has(Target, ConditionType.Stop);

    public bool UserHas(ConditionType type) => Has(User, type);

    public bool TargetHas(ConditionType type) => Has(Target, type);

    static bool Has(CharacterParameterBase unit, ConditionType type)
    {
        foreach (var condition in unit.ConfirmedConditionList())
            if (condition.ConditionType == (int)type)
                return true;
        return false;
    }

    /// <summary>A support ability that is set.</summary>
    public bool Sets(int contentId) => Member?.EquipmentAbilitys.Contains(contentId) == true;

    /// <summary>Set, or learned for good.</summary>
    public bool Masters(int contentId) => Sets(contentId) || Member?.OwnedAbilityList.Exists(a => a.ContentId == contentId) == true;

    public bool UserWears(int contentId) => Wears(Member, contentId);

    public bool TargetWears(int contentId) => Wears(TargetMember, contentId);

    static bool Wears(OwnedCharacterData? member, int contentId) => member?.EquipmentData.Values.Any(i => i.ContentId == contentId) == true;

    public Weapon? InHand(EquipSlotType hand) => Member?.EquipmentData.GetValueOrDefault(hand)?.Weapon;

    /// <summary>From 0 to most.</summary>
    public int Draw(int most) => Dice.Int(0, most + 1);

    public bool IsLucky(int percent) => Dice.Int(0, 100) < percent;
}
