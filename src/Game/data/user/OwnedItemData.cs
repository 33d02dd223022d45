/*
 * Joins a content with its item, weapon or armour row, how many there are and who wears them. A
 * constructor for each kind checks the content's type and copies the values that menus and battle
 * ask for, so readers need not know which row is behind them; for weapons and armour, Equips adds
 * the parts group and the ability. The copy constructor makes a stack that can be changed without
 * touching the count or the wearers of its source. Only content id and count go into a save.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Data.User;

/// <summary>
/// A stack of one item, weapon or piece of armour. An empty equipment slot holds a stack, too: the "remove entry" that stands for nothing worn.
/// </summary>
public sealed partial class OwnedItemData
{
    public const int ListNoDisplayType = 2;

    /// <summary>
    /// Null until SetMessage is called; ParameterMessage is an empty text till then.
    /// </summary>
    Lazy<string>? parameterMessage;

    public Content? Content { get; private set; }
    public Item? Item { get; private set; }
    public Weapon? Weapon { get; private set; }
    public Armor? Armor { get; private set; }

    /// <summary>What a weapon or armour does when it is used like an item.</summary>
    public Ability? Ability { get; private set; }
    public PartsGroup? PartsGroup { get; private set; }

    /// <summary>2 marks a remove entry.</summary>
    public int ListTypeId { get; private set; }
    public int ItemId { get; private set; }
    public int SortId { get; private set; }
    public int Buy { get; private set; }
    public int Sell { get; private set; }
    public AbilityRangeType BattleRengeId { get; private set; }
    public AbilityRangeType MenuRengeId { get; private set; }
    public AbilitySystemType SystemType { get; private set; }
    public int MenuFunctionGroupId { get; private set; }
    public int BattleFunctionGroupId { get; private set; }

    /// <summary>Who wears it, and in which slots.</summary>
    public OrderedMap<int, List<EquipSlotType>> EquipInfolist { get; } = [];

    /// <summary>How many are picked for mixing.</summary>
    public int FormulationSelectedCount { get; set; }

    /// <summary>A worn piece that is to be used like an item.</summary>
    public bool IsEquipped { get; set; }

    public OwnedItemData(Content content, Item item, int count)
    {
        // With a wrong type the constructor does not throw. It logs and leaves an empty stack: no
        // content, ContentId 0, Count 0.
        if (!Accepts(content, ContentType.Item))
            return;
        (Content, Item, Count) = (content, item, count);
        (ItemId, SortId, Buy, Sell) = (item.Id, item.SortId, item.Buy, item.Sell);
        BattleRengeId = (AbilityRangeType)item.BattleRengeId;
        MenuRengeId = (AbilityRangeType)item.MenuRengeId;
        SystemType = (AbilitySystemType)item.SystemId;
        (BattleFunctionGroupId, MenuFunctionGroupId) = (item.BattleFunctionGroupId, item.MenuFunctionGroupId);
    }

    public OwnedItemData(Content content, Weapon weapon, int count, Ability? ability)
    {
        // ListTypeId is filled from the row's TypeId for weapons and armour only. For items it
        // stays 0, so an item is never a remove entry.
        if (!Accepts(content, ContentType.Weapon))
            return;
        (Content, Weapon, Count) = (content, weapon, count);
        (ItemId, SortId, ListTypeId, Buy, Sell) = (weapon.Id, weapon.SortId, weapon.TypeId, weapon.Buy, weapon.Sell);
        Equips(weapon.PartsGroupId, ability);
    }

    public OwnedItemData(Content content, Armor armor, int count, Ability? ability)
    {
        if (!Accepts(content, ContentType.Armor))
            return;
        (Content, Armor, Count) = (content, armor, count);
        (ItemId, SortId, ListTypeId, Buy, Sell) = (armor.Id, armor.SortId, armor.TypeId, armor.Buy, armor.Sell);
        Equips(armor.PartsGroupId, ability);
    }

    /// <summary>A stack of its own with the same things in it.</summary>
    public OwnedItemData(OwnedItemData source)
    {
        // Master rows are shared with the source, while counts and numbers are values of this
        // stack. FormulationSelectedCount and IsEquipped are not taken along and begin at 0 and
        // false.
        Content = source.Content;
        Item = source.Item;
        Weapon = source.Weapon;
        Armor = source.Armor;
        Ability = source.Ability;
        PartsGroup = source.PartsGroup;
        Count = source.Count;
        (ListTypeId, ItemId, SortId, Buy, Sell) = (source.ListTypeId, source.ItemId, source.SortId, source.Buy, source.Sell);
        (BattleRengeId, MenuRengeId, SystemType) = (source.BattleRengeId, source.MenuRengeId, source.SystemType);
        (MenuFunctionGroupId, BattleFunctionGroupId) = (source.MenuFunctionGroupId, source.BattleFunctionGroupId);
        // Both stacks share one Lazy, so a text that one of them has already written is not
        // written again for the other.
        parameterMessage = source.parameterMessage;
        // The slot lists are copied as well; with shared lists, putting a piece on in the copy
        // would also change the EquipCount of the source.
        foreach (var (character, slots) in source.EquipInfolist)
            EquipInfolist[character] = [.. slots];
    }

    static bool Accepts(Content content, ContentType type)
    {
        // Guards against a content whose TypeValue points into another table than the row that
        // came with it.
        if (content.TypeId == (int)type)
            return true;
        Log.Error($"create OwnedItemData Invalid Content Type : {content.TypeId} contentId : {content.Id}");
        return false;
    }

    void Equips(int partsGroupId, Ability? ability)
    {
        // Looked up before the ability is tested, so a piece without an ability has its parts
        // group, too.
        PartsGroup = MasterManager.GetData<PartsGroup>(partsGroupId);
        // Without an ability, range, system and battle function keep their default of 0. The menu
        // range and menu function are not set for weapons and armour in either case.
        if ((Ability = ability) is null)
            return;
        BattleRengeId = (AbilityRangeType)ability!.RengeId;
        SystemType = (AbilitySystemType)ability.SystemId;
        BattleFunctionGroupId = ability.BattleFunctionGroupId;
    }

    /// <summary>
    /// 0 stands for a stack without content, as a refused constructor leaves it.
    /// </summary>
    public int ContentId => Content?.Id ?? 0;
    public int Id => ContentId;

    /// <summary>A <see cref="ContentType"/>.</summary>
    public int TypeId => Content?.TypeId ?? 0;
    public int Count { get; set; }
    /// <summary>
    /// Counts slots, not wearers: one character with the piece in two slots and another with it in
    /// one make 3. With a Count of 4, one is free.
    /// </summary>
    public int EquipCount => EquipInfolist.Values.Sum(slots => slots.Count);

    public string Name => ContentUtitlity.NameWithIcon(Content);

    /// <summary>The name without its icon.</summary>
    public string NaturalName => ContentUtitlity.WithoutIcon(Name);
    public string Deiscription => ContentUtitlity.Text(GetDeiscriptionMeesageId);
    public string GetNameMessageId => Content?.MesIdName ?? "";
    public string GetDeiscriptionMeesageId => Content?.MesIdDescription ?? "";

    /// <summary>The values that menus list; written when first asked for.</summary>
    public string ParameterMessage => parameterMessage?.Value ?? "";

    /// <summary>
    /// Replaces the text for this stack only; copies made earlier keep the Lazy they were given.
    /// </summary>
    public void SetMessage(Lazy<string> text) => parameterMessage = text;

    /// <summary>What is the matter with whoever wears it.</summary>
    public int WearConditionGroupId => Weapon?.WearConditionGroupId ?? Armor?.WearConditionGroupId ?? 0;

    public bool IsRemoveItem => ListTypeId == ListNoDisplayType;
    /// <summary>
    /// Decides which bag the stack goes into. Weapons and armour have no Item, so they belong in
    /// the normal one.
    /// </summary>
    public bool IsImportant => Item?.IsImportant() == true;
    /// <summary>
    /// The item's flag is asked first, then the weapon's. Armour has neither, and null compared
    /// with 1 gives false.
    /// </summary>
    public bool IsThrowing => (Item?.ThrowFlag ?? Weapon?.ThrowFlag) == 1;
    public bool IsDrink => Item?.DrinkFlag == 1;
    public bool IsMachine => Item?.MachineFlag == 1;
    public bool IsPreparation => Item?.PreparationFlag == 1;
    public bool IsTwoHanded => Weapon?.TwoHandedFlag == 1;
    public bool IsBow => Weapon?.CategoryType == (int)WeaponCategory.Bow;
    public bool IsArrow => Weapon?.CategoryType == (int)WeaponCategory.Arrow;

    /// <summary>
    /// Wearers are left out: they can be counted again from the equipment of the characters.
    /// </summary>
    public OwnedItemSaveData ToSaveData() => new() { ContentId = ContentId, Count = Count };
}
