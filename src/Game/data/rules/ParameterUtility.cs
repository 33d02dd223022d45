using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>Parameters by their kind. A kind that something does not have is 0, and setting it does nothing.</summary>
public static partial class ParameterUtility
{
    static ParameterKind? Of(ParameterType kind) => ParameterKind.All.GetValueOrDefault(kind);

    public static void SetEquipValue(PlayerCharacterParameter parameter, ParameterType kind, int value)
    {
        if (Of(kind)?.Equip is { } place)
            place(parameter) = value;
    }

    public static void SetAddValue(PlayerCharacterParameter parameter, ParameterType kind, int value)
    {
        if (Of(kind)?.Addtional is { } place)
            place(parameter) = value;
    }

    /// <summary>What was gained on top of nature and clothes; null for a kind that gains nothing so.</summary>
    public static int? GetAddValue(PlayerCharacterParameter parameter, ParameterType kind) => Of(kind)?.Addtional?.Invoke(parameter);

    /// <summary>Only evasion rates know a natural form; other rates are always a percentage.</summary>
    public static int GetValue(OwnedCharacterData? member, ParameterType kind, bool isNatunalValue = false) =>
        member?.Parameter.Confirmed(kind, isNatunalValue) ?? 0;

    public static int GetNaturalValue(OwnedCharacterData? member, ParameterType kind) =>
        member != null && Of(kind) is { } known ? known.Natural(member.Parameter) : 0;

    public static int GetMaxValue(ParameterType kind) => GameConstantIntUtility.GetValue1ByKey(Of(kind)?.Limit ?? "");

    public static int GetValue(OwnedItemData item, ParameterType kind) =>
        item.Weapon != null ? GetValue(item.Weapon, kind) : GetValue(item.Armor, kind);

    public static int GetValue(Weapon? weapon, ParameterType kind) => weapon is null ? 0 : Of(kind)?.OfWeapon?.Invoke(weapon) ?? 0;

    public static int GetValue(Armor? armor, ParameterType kind) => armor is null ? 0 : Of(kind)?.OfArmor?.Invoke(armor) ?? 0;

    /// <summary>The message with the kind's name.</summary>
    public static string GetMessageId(ParameterType kind) => Of(kind)?.Label ?? "";

    public static bool IsPercent(ParameterType kind) =>
        kind switch
        {
            ParameterType.AccuracyRate or ParameterType.AbilityDisturbedRate or ParameterType.CriticalRate => true,
            ParameterType.AbilityEvasionRate or ParameterType.EvasionRate => SystemConfig.Instance.IsVisibleEvasionRatePercent(),
            ParameterType.AbilityDefense => SystemConfig.Instance.IsVisibleAbilityDefencePercent(),
            _ => false,
        };

    /// <summary>What the unit can have.</summary>
    public static int GetMaxValue(CharacterParameterBase parameter, ParameterType parameterType)
    {
        if (
            parameterType is not (ParameterType.DamageDiemeter or ParameterType.AbilityDefenseRate or ParameterType.EvasionCount)
            && parameter.Confirmed(parameterType) is { } value
        )
            return value;
        Engine.Log.Error($"No rule changes the parameter {parameterType}");
        return 0;
    }
}
