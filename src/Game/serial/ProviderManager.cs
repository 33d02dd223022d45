/*
 * Hands out the rule objects in which titles differ, found by the type of their concern.
 * Initialize goes through PlugIns.Providers and gives those of the running title to SetupProvider,
 * which enters each under its own class and its base classes. The properties then ask Rules, which
 * falls back to a shared default object, or Find, which answers null. Before Initialize has run,
 * the properties therefore answer with defaults or null and do not fail.
 */
using Serial.Template.Battle;
using Serial.Template.ExtraLibrary;
using Serial.Template.ExtraSoundPlayer;
using Serial.Template.InGameComplete;
using Serial.Template.Management;
using Serial.Template.Map;
using Serial.Template.MiniGame;
using Serial.Template.UI.Common;
using Serial.Template.UI.Map;
using Vorn;
using Vorn.Management;

namespace Serial;

/// <summary>
/// The rules in which the titles of the series differ, by concern. A concern of which the running title says nothing answers for itself:
/// its class holds the series' defaults, and a title's class overrides them.
/// </summary>
public sealed partial class ProviderManager
{
    /// <summary>
    /// From a class to the rules that answer for it. One object usually stands under several keys,
    /// and each key is the object's own class or one of its base classes.
    /// </summary>
    readonly Dictionary<Type, object> installed = [];

    static readonly Kept<ProviderManager> own = new(static () => new());
    public static ProviderManager Instance
    {
        get => own.Value;
        // Another manager brings its own installed rules, but the defaults in Series are static
        // and stay common to both.
        internal set => own.Value = value;
    }

    // The game as a whole.
    public SystemConfigDataBase SystemConfigData => Rules<SystemConfigDataBase>();
    /// <summary>
    /// UsualKeys answers only when no title has installed rules for this concern. A title's class
    /// that leaves something out inherits from KeyConfigSystemData instead, so the two cases can
    /// differ. NoJobs, NoMagicStones and KeyWordsAlone work the same way.
    /// </summary>
    public KeyConfigSystemData KeyConfigSystemProvider => Rules<KeyConfigSystemData, UsualKeys>();
    public SaveDataCorrectData SaveDataCorrectProvider => Rules<SaveDataCorrectData>();
    public AchievementData AchievementProvider => Rules<AchievementData>();
    /// <summary>
    /// Null when the title brings no such class; callers have to allow for that, as there is no
    /// default to fall back on.
    /// </summary>
    public EndRollStatusData? EndRollStatusWindowProvider => Find<EndRollStatusData>();

    // Members of the party.
    public ParameterProviderBase ParameterProvider => Rules<ParameterProviderBase>();
    public JobInfomationData JobInfomationProvider => Rules<JobInfomationData, NoJobs>();
    public CharacterInfomationData CharacterInfomationProvider => Rules<CharacterInfomationData>();
    public NameReplaceData NameReplaceProvider => Rules<NameReplaceData>();

    // Abilities and commands.
    public PassiveAbilityData PassiveAbilityProvider => Rules<PassiveAbilityData>();
    public AbilityFilterData AbilityFilterProvider => Rules<AbilityFilterData>();
    public AbilitySortData AbilitySortProvider => Rules<AbilitySortData>();
    public InitialPossessionAbilityData InitialPossessionAbilityProvider => Rules<InitialPossessionAbilityData>();
    public BlueMagicData BlueMagicProvider => Rules<BlueMagicData>();
    public CommandData CommandProvider => Rules<CommandData>();
    public CommandAvailableData CommandAvailableProvider => Rules<CommandAvailableData>();
    public CommandSortData CommandSortProvider => Rules<CommandSortData>();

    // Equipment and items.
    public WeaponData WeaponProvider => Rules<WeaponData>();
    public EquipmentItemData EquipmentItemProvider => Rules<EquipmentItemData>();
    public EquipmentAbilityData EquipmentAbilityProvider => Rules<EquipmentAbilityData>();
    public MagicSwordData MagicSwordProvider => Rules<MagicSwordData>();
    public MagicStoneData MagicStoneProvider => Rules<MagicStoneData, NoMagicStones>();
    public UseItemData UseItemProvider => Rules<UseItemData>();
    public ItemFilterData ItemFilterProvider => Rules<ItemFilterData>();
    public BattleItemData BattleItemProvider => Rules<BattleItemData>();
    public WarehouseData WarehouseProvider => Rules<WarehouseData>();
    public ShopDiscountData ShopDiscountProvider => Rules<ShopDiscountData>();

    // What is told, met and won.
    public InputTypeMessageData InputTypeMessageProvider => Rules<InputTypeMessageData>();
    public BattleSystemMessageData BattleSystemMessageProvider => Rules<BattleSystemMessageData>();
    public EnemyInfomationData EnemyInfomationProvider => Rules<EnemyInfomationData>();
    public ColosseumInfomationData ColosseumInfomationProvider => Rules<ColosseumInfomationData>();
    public SlotInfomationData SlotInfomationProvider => Rules<SlotInfomationData>();

    // Battles.
    public BattleActExectionSerial BattleActExeProvider => Rules<BattleActExectionSerial>();
    public BattleWeaponSerial BattleWeaponProvider => Rules<BattleWeaponSerial>();
    public BattleTurn BattleTurnProvider => Rules<BattleTurn>();
    public UserAddConditionFunctionSerial UserAddConditionFunctionProvider => Rules<UserAddConditionFunctionSerial>();
    public AnimStateControllerSerial AnimStateControllerProvider => Rules<AnimStateControllerSerial>();

    // The field.
    public SpcialFlagData SpcialFlagProvider => Rules<SpcialFlagData, KeyWordsAlone>();
    /// <summary>
    /// The namespace is written out because System has an Action as well.
    /// </summary>
    public Template.Map.Action MapAction => Rules<Template.Map.Action>();
    public Field FieldProvider => Rules<Field>();
    public Entity Entity => Rules<Entity>();
    public EventTrigger EventTrigger => Rules<EventTrigger>();
    public InputDeviceListener InputDeviceListener => Rules<InputDeviceListener>();
    public PlayerControllerSwitchLogic PlayerControllerSwitchLogic => Rules<PlayerControllerSwitchLogic>();
    public BirdViewParameterConvertor BirdViewParameterConvertor => Rules<BirdViewParameterConvertor>();
    public FootAttribute FootAttribute => Rules<FootAttribute>();
    public FootDamageEffect FootDamageEffect => Rules<FootDamageEffect>();
    public TelepoCacheLogic TelepoCacheLogic => Rules<TelepoCacheLogic>();
    public Transportation Transportation => Rules<Transportation>();
    public TransportationEvent TransportationEvent => Rules<TransportationEvent>();
    public RideStationData RideStationProvider => Rules<RideStationData>();

    // Screens.
    public ResourceTable UiResourceTable => Rules<ResourceTable>();
    public ShopSign ShopSign => Rules<ShopSign>();
    public Library LibraryProvider => Rules<Library>();
    public ExtraSoundPlayer SoundPlayerProvider => Rules<ExtraSoundPlayer>();
    public CompleteData CompleteData => Rules<CompleteData>();

    /// <summary>Only where the title has a game within the game.</summary>
    public MiniGameResourceLoader? MiniGameResourceLoader => Find<MiniGameResourceLoader>();
    public MiniGameFactory? MiniGameFactory => Find<MiniGameFactory>();

    /// <summary>Puts the running title's rules in place.</summary>
    public void Initialize()
    {
        // SystemConfig must already know the running title here, since every provider is compared
        // with it. What was installed before is not cleared: a second run replaces entries under
        // the same classes and leaves others standing.
        foreach (var make in PlugIns.Providers)
        {
            var provider = make();
            if (provider.GetSerialType() == SystemConfig.Instance.GetSerialType())
                SetupProvider(provider);
        }
    }

    /// <summary>For the concern that they derive from. Later ones replace earlier ones.</summary>
    public void SetupProvider(object rules)
    {
        // Walks from the object's class up to, but not including, object. A class B that derives
        // from A is entered under B and A, so asking for A finds B. If C, also from A, comes
        // later, A leads to C while B still leads to the first object. Interfaces are not on this
        // path, so nothing can be found by one.
        for (var concern = rules.GetType(); concern != typeof(object); concern = concern.BaseType!)
            installed[concern] = rules;
        // The battle type is copied when the rules are installed, so a later change of the answer
        // in the config is not noticed by SystemConfig.
        if (rules is SystemConfigDataBase config)
            SystemConfig.Instance.ATBBattleType = config.GetATBBattleType();
    }

    /// <summary>
    /// The cast can't fail, as an object is only entered under classes that it derives from. Null
    /// thus means that nothing is installed.
    /// </summary>
    T? Find<T>()
        where T : class => installed.GetValueOrDefault(typeof(T)) as T;

    /// <summary>For concerns that have no name here, such as those of battles.</summary>
    public T Rules<T>()
        where T : class, new() => Rules<T, T>();

    /// <summary>A few concerns answer otherwise where no title has rules for them than where a title leaves an answer out.</summary>
    T Rules<T, TWithoutTitle>()
        where T : class
        where TWithoutTitle : T, new() => Find<T>() ?? Series<TWithoutTitle>.Rules;

    static class Series<T>
        where T : new()
    {
        /// <summary>
        /// One object for each class, made by the runtime on use and kept from then on. Everyone
        /// who falls back on it shares it, so any state in a default class is shared too.
        /// </summary>
        internal static readonly T Rules = new();
    }
}
