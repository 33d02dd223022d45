/*
 * Builds the units of a battle from entities and master or user data, and refreshes them while it
 * runs. The two Create methods wire figure, strength and act controller together, then register
 * the unit in the shared BattleStatusControlInfo. Init comes after that, since it works out
 * temporary strength for those already registered. Update then keeps weapons, HP, MP and looks
 * current and follows the automatic mode.
 */
using System.Numerics;
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Makes, keeps and removes those who fight.</summary>
public sealed class BattleStatusControl
{
    bool isAutoMode;

    public bool IsEnabled { get; set; } = true;
    public BattleStatusControlInfo BattleStatusControlInfo { get; } = new();

    /// <summary>Once everybody is there.</summary>
    public void Init()
    {
        // Remembered so that ChangeActSelectPlayer reacts to a later switch and not to the mode
        // the battle began with.
        isAutoMode = BattleUIManager.IsAuto();
        UpdateTempParamter();
    }

    /// <summary>Works out anew what conditions and the battle make of everybody, or of one.</summary>
    public void UpdateTempParamter()
    {
        // BattleUnitDataList is a fresh list with each call, so this loop does not break if
        // somebody joins or leaves meanwhile.
        foreach (var unit in BattleStatusControlInfo.BattleUnitDataList)
            UpdateTempParamter(unit);
    }

    public static void UpdateTempParamter(BattleUnitData unit)
    {
        // A unit without a Parameter is passed over and keeps its temporary values as they were.
        if (unit.BattleUnitDataInfo is { Parameter: { } parameter } info)
            info.BattleTempParameter.UpdateParameter(parameter, info.BattleConditionFunction);
    }

    public void CreateBattlePlayerData(BattlePlayerEntity entity, OwnedCharacterData character, Corps corps, int index)
    {
        var unit = new BattlePlayerData
        {
            ownedCharacterData = character,
            corpsIndex = index,
            corps = corps,
        };
        (unit.BattleUnitDataInfo.BattleSpriteEntity, unit.BattleUnitDataInfo.Parameter) = (entity, character.Parameter);
        unit.BattleUnitDataInfo.ActSelectController = new ActSelectPlayerController();
        // The controller gets the shared info before the unit is in its lists, so Init must not
        // look for the unit there.
        unit.BattleUnitDataInfo.ActSelectController.Init(unit, BattleStatusControlInfo);
        PutAt(entity, BattleUtility.GetPositionPlayer(corps, index), index);
        UpdateWeapon(unit);
        // Sorted in by corpsIndex, so members may be created in any order.
        BattleStatusControlInfo.AddPlayer(unit);
    }

    /// <summary>A member's place, and where its movements begin.</summary>
    internal static void PutAt(BattleSpriteEntity entity, Vector3 place, int index)
    {
        entity.Node.Place = place;
        entity.GetAnimator().SetIndex(index);
        entity.GetAnimator().SetStartPos(place);
    }

    public BattleEnemyData CreateBattleEnemyData(BattleEnemyEntity entity, MonsterData monsterData)
    {
        var unit = new BattleEnemyData { MonsterMaster = monsterData.Monster, UniqueId = monsterData.UniqueId };
        unit.BattleUnitDataInfo.BattleSpriteEntity = entity;
        unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(monsterData.Monster);
        entity.Node.Place = new(monsterData.Pos, 0);
        unit.BattleUnitDataInfo.ActSelectController = new ActSelectEnemyController();
        unit.BattleUnitDataInfo.ActSelectController.Init(unit, BattleStatusControlInfo);
        (entity.GetAnimator() as BattleEnemyAnimatorBase)?.SetMonsterData(monsterData.Monster);
        BattleStatusControlInfo.BattleEnemyDatasList.Add(unit);
        return unit;
    }

    /// <summary>Whenever no act is staged.</summary>
    public void Update()
    {
        if (!IsEnabled)
            return;
        // Walks the live list, as does the loop over monsters below: nothing called in them may
        // add or remove a unit, or the enumeration throws.
        foreach (var player in BattleStatusControlInfo.BattlePlayerDatasList)
        {
            UpdateWeapon(player);
            DamageAggregater.Instance.UpdateHp(player);
            DamageAggregater.Instance.UpdateMp(player);
        }
        foreach (var enemy in BattleStatusControlInfo.BattleEnemyDatasList)
            enemy.UpdateLook();
        ChangeActSelectPlayer();
    }

    /// <summary>Arrows are never in a hand.</summary>
    public static void UpdateWeapon(BattlePlayerData player)
    {
        if (player is not { ownedCharacterData: { } owner, BattleUnitDataInfo.BattleSpriteEntity: BattlePlayerEntity entity })
            return;
        entity.battleWeaponRight?.Init(WeaponIn(owner, isRight: true));
        entity.battleWeaponLeft?.Init(WeaponIn(owner, isRight: false));
        // Room for two ids per equipment entry. GetGuardIds returns a count, which cuts the span
        // to the part in use, so the shield does not see the unused rest.
        Span<int> guards = stackalloc int[2 * owner.EquipmentData.Count];
        entity.battleShield?.Init(guards[..BattleProvider.GetGuardIds(player, guards)]);
        entity.battleWeaponRight?.UpdateEntity();
        entity.battleWeaponLeft?.UpdateEntity();
    }

    /// <summary>
    /// An empty slot yields null, which does not equal the arrow category, so GetWeaponId still
    /// decides what that hand shows.
    /// </summary>
    static int WeaponIn(OwnedCharacterData owner, bool isRight) =>
        owner.EquipmentData.GetValueOrDefault(isRight ? Defaine.EquipSlotType.Slot1 : Defaine.EquipSlotType.Slot2)?.Weapon?.CategoryType
        == (int)WeaponCategory.Arrow
            ? 0
            : BattleProviderManager.GetSerialBattleUtility().GetWeaponId(owner, isRight);

    /// <summary>The player has switched automatic play on or off. Whoever is not himself stays so.</summary>
    void ChangeActSelectPlayer()
    {
        if (!BattleUIManager.IsAvailable || BattleUIManager.IsAuto() == isAutoMode)
            return;
        // The two values differ here, so flipping the flag makes it equal to the current mode, and
        // the next Update does nothing until another switch.
        isAutoMode = !isAutoMode;
        foreach (var player in BattleStatusControlInfo.BattlePlayerDatasList)
            if (player.BattleUnitDataInfo.ActSelectController is { } controller && controller.IsGetDefault())
                controller.SetDafaultAct();
    }
}
