/*
 * Builds the text lazily: CreateParameterText wraps the work, and UpdateParameterText hands the
 * wrapper to the item. On first read each listed kind goes through GetToldValue for its number and
 * GetParameterMessage for its words, then notes on hands, magic sword and worn conditions follow.
 * The numbers reach the words through named values set on the shared MessageManager.
 */
using System.Text;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

// The line that tells what a weapon or a piece of armour changes.
partial class OwnedItemClient
{
    /// <summary>
    /// The order here is the order in the text; a kind left out is not told.
    /// </summary>
    static readonly ParameterType[] told =
    [
        ParameterType.Attack,
        ParameterType.Defense,
        ParameterType.AccuracyRate,
        ParameterType.EvasionRate,
        ParameterType.AbilityDefense,
        ParameterType.AbilityEvasionRate,
        ParameterType.Weight,
        ParameterType.Power,
        ParameterType.Agility,
        ParameterType.Vitality,
        ParameterType.Intelligence,
        ParameterType.Spirit,
        ParameterType.Magic,
        ParameterType.Luck,
    ];

    static readonly MasterIndex<Parameter, int> parameters = new(r => r.ParameterTypeId);

    /// <summary>Written when first read.</summary>
    public Lazy<string> CreateParameterText(OwnedItemData item) =>
        new(() =>
        {
            // Lazy keeps its first result, so a text read before messages are available stays
            // empty until a new Lazy is made.
            if (item.Item != null || !MessageManager.IsAvailable)
                return "";
            var text = new StringBuilder();
            foreach (var type in told)
                text.Append(GetParameterMessage(type, GetToldValue(item, type), item.ContentId));
            if (ProviderManager.Instance.EquipmentItemProvider.CanTwoHandEquip(item.ContentId))
            {
                // The grip is read when the text is first read; a later change needs a new Lazy to
                // show.
                string hands = Message(item.IsTwoHanded ? "MENU_EQUIPMENT_BOTH_HANDED" : "MENU_EQUIPMENT_BOTH_HANDS");
                text.Append(Message("EMPTY_SPACE") + hands + Message("EMPTY_SPACE"));
            }
            if (ProviderManager.Instance.EquipmentItemProvider.CanMagicSword(item.ContentId))
                text.Append(Message("EMPTY_SPACE") + Message("MENU_EQUIPMENT_MAGIC_SWORD") + Message("EMPTY_SPACE"));
            if (item.WearConditionGroupId != 0) // it is worn for that, not for its values
                text.Append('\n').Append(item.Deiscription);
            // With nothing appended this gives a single space, unlike the early return.
            return text.ToString().Trim() + " ";
        });

    /// <summary>What the thing gives. The evasion of magic is the one that a worn ability gives.</summary>
    public static int GetToldValue(OwnedItemData item, ParameterType type)
    {
        if (type != ParameterType.AbilityEvasionRate || item.Weapon is not { } weapon)
            return ParameterUtility.GetValue(item, type);
        var worn = MasterManager.GetData<FunctionGroup>(weapon.WearFunctionGroupId)?.First;
        // Only the group's first function counts. A weapon without a group, or with another
        // function first, tells 0.
        if (worn is not { FunctionId: (int)FunctionType.AddEquipAbility, Value1: var ability })
            return 0;
        return ProviderManager.Instance.PassiveAbilityProvider.GetAbilityEvasionRateNaturalValue(ability);
    }

    /// <summary>One value; nothing for a kind that menus do not describe. A value of 0 is told only where the title wants all.</summary>
    public static string GetParameterMessage(ParameterType type, int value, int contentId)
    {
        var rules = ProviderManager.Instance.ParameterProvider;
        // Kinds with display 2 or 3 pass at any value, those with 1 only when it is not 0. So a 0
        // with display 2 gets here past the check, and is still dropped below unless the rules
        // want zeros for this content.
        if (!Array.Exists(parameters[(int)type], p => p.DescriptionDisplay is 2 or 3 || value != 0 && p.DescriptionDisplay == 1))
            return "";
        if (
            value == 0
            && !rules.IsDisplayAllZeroParameterWeaponContent(contentId)
            && !rules.IsDisplayAllZeroParameterArmorContent(contentId)
        )
            return "";
        MessageManager.Instance!.SetValue("STATUS_NAME", Message(ParameterUtility.GetMessageId(type)));
        // The sign is told by the choice of message: -5 sets "5" and takes the DOWN text, while 0
        // takes UP.
        MessageManager.Instance!.SetValue("VALUE_NUM", $"{Math.Abs(value)}");
        return Message(value < 0 ? "EQUIPMENT_BY_PARAMETER_DOWN" : "EQUIPMENT_BY_PARAMETER_UP") + Message("EMPTY_SPACE");
    }

    /// <summary>
    /// Needs an existing MessageManager; CreateParameterText checks that before it calls.
    /// </summary>
    static string Message(string name) => MessageManager.Instance!.GetMessageByMessageConclusion(name);

    public void UpdateParameterText(OwnedItemData? item) => item?.SetMessage(CreateParameterText(item));

    /// <summary>Writes the texts of all weapons anew.</summary>
    public void UpdateParameterText()
    {
        // Only hands out new Lazy texts; the writing waits until each is read.
        foreach (var item in Data.NormalOwnedItems)
            if (item.Weapon is not null)
                UpdateParameterText(item);
    }
}
