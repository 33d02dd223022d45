/*
 * Lists, as functions that make them, the classes with which a title fills the shared engine.
 * SerialTypeManager asks the last entry of SerialTypes which title is running, and ProviderManager
 * makes every entry of Providers but installs only those whose number is that of the running
 * title. Nothing is made until a list is gone through, and each call of an entry makes a new
 * object.
 */
using Serial.Qelt.Management;
using Serial.Template.Battle;

namespace Serial;

/// <summary>Everything that titles put into the shared engine. Of two that fit the later counts.</summary>
static class PlugIns
{
    public static readonly Func<ISerialType>[] SerialTypes = [() => new SerialType()];

    /// <summary>
    /// Order matters where two entries derive from the same concern, because the later one takes
    /// its place. Constructors run before the title is compared, so they must also work when
    /// another title is running.
    /// </summary>
    public static readonly Func<IProvider>[] Providers =
    [
        () => new SystemConfigData(),
        () => new ParameterProvider(),
        () => new JobInfomationData(),
        () => new SpcialFlagData(),
        () => new PassiveAbilityData(),
        () => new AbilitySortData(),
        () => new BlueMagicData(),
        () => new CommandData(),
        () => new CommandAvailableData(),
        () => new CommandSortData(),
        () => new WeaponData(),
        () => new EquipmentAbilityData(),
        () => new EquipmentItemData(),
        () => new MagicSwordData(),
        () => new ItemFilterData(),
        () => new UseItemData(),
        () => new AchievementData(),
        () => new ColosseumInfomationData(),
        () => new EnemyInfomationData(),
        () => new InputTypeMessageData(),
        () => new RideStationData(),
        () => new SaveDataCorrectData(),
        () => new EndRollStatusData(),
        () => new PassiveContentProvider(),
        () => new SerialBattleUtility(),
        () => new BattleActExectionQelt(),
        () => new Qelt.Map.Action(),
        () => new Qelt.Map.FootDamageEffect(),
        () => new Qelt.Map.InputDeviceListener(),
        () => new Qelt.Map.TelepoCacheLogic(),
        () => new Qelt.Map.TransportationEvent(),
        () => new Qelt.Map.PlayerControllerSwitchLogic(),
        () => new Qelt.UI.Common.ResourceTable(),
        () => new Qelt.UI.Common.Map.ShopSign(),
        () => new Qelt.ExtraLibrary.Library(),
        () => new Qelt.InGameComplete.CompleteData(),
    ];

    /// <summary>Those who move the figures of a battle.</summary>
    public static readonly Func<Vorn.Management.BattleAnimatorBase>[] Animators =
    [
        () => new BattlePlayerAnimator(),
        () => new BattleEnemyAnimator(),
    ];
}
