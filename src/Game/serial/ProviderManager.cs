using Serial.Template.Management;
using Serial.Template.Map;
namespace Serial;

/// <summary>The rules in which the titles of the series differ, by concern. Each answers with the series' default until a title puts its own in place.</summary>
public sealed class ProviderManager
{
    public static ProviderManager Instance => field ??= new();

    public SystemConfigDataBase SystemConfigData { get; set; } = new();
    public ParameterProviderBase ParameterProvider { get; set; } = new();
    public JobInfomationProvider JobInfomationProvider { get; set; } = new();
    public WeaponProvider WeaponProvider { get; set; } = new();
    public PassiveAbilityProvider PassiveAbilityProvider { get; set; } = new();
    public PassiveContentProvider PassiveContentProvider { get; set; } = new();
    public MagicStoneProvider MagicStoneProvider { get; set; } = new();
    public EquipmentAbilityProvider EquipmentAbilityProvider { get; set; } = new();
    public EquipmentItemProvider EquipmentItemProvider { get; set; } = new();
    public AbilityFilterProvider AbilityFilterProvider { get; set; } = new();
    public UseItemProvider UseItemProvider { get; set; } = new();
    public ItemFilterProvider ItemFilterProvider { get; set; } = new();
    public MagicSwordProvider MagicSwordProvider { get; set; } = new();
    public CommandProvider CommandProvider { get; set; } = new();
    public CommandAvailableProvider CommandAvailableProvider { get; set; } = new();
    public CommandSortProvider CommandSortProvider { get; set; } = new();
    public InitialPossessionAbilityProvider InitialPossessionAbilityProvider { get; set; } = new();
    public NameReplaceProvider NameReplaceProvider { get; set; } = new();
    public ShopDiscountProvider ShopDiscountProvider { get; set; } = new();

    public Entity Entity { get; set; } = new();
    public TransportationEvent TransportationEvent { get; set; } = new();
    public SpcialFlagProvider SpcialFlagProvider { get; set; } = new();
    public TelepoCacheLogic TelepoCacheLogic { get; set; } = new();
}
