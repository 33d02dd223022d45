using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;

namespace Serial.Template.Battle;

/// <summary>What happens to things that an act uses up. The key of a message tells it; empty for nothing.</summary>
public class BattleActExectionSerial
{
    public virtual void UseFiexdWeapon(
        OwnedCharacterData? ownedCharacterData,
        KeyValuePair<EquipSlotType, OwnedItemData> equip,
        ref string messageKey
    ) => messageKey = "";

    public virtual void UseFixedWeaponByItem(OwnedCharacterData? ownedCharacterData, OwnedItemData equip, ref string messageKey) =>
        messageKey = "";
}

/// <summary>More pictures for a weapon.</summary>
public class BattleWeaponSerial
{
    public virtual void LoadAsset(List<AssetLoader> assetLoader, int weaponId) { }
}

/// <summary>Acts of a turn that come before all others.</summary>
public class BattleTurn
{
    public virtual void SetHighPriorityAction(ref List<BattleActData> readyActStack) { }
}

/// <summary>Whether a condition can befall who brings it about.</summary>
public class UserAddConditionFunctionSerial
{
    public virtual bool CheckHittable(Condition condition) => true;
}

/// <summary>How figures hold a weapon when they strike.</summary>
public class AnimStateControllerSerial
{
    public virtual SpriteEntityState GetReadyRightAttackEnitityState(BattleSpriteEntity entity) => SpriteEntityState.ReadyRightAttack;

    public virtual SpriteEntityState GetRightAttackEnitityState(BattleSpriteEntity entity) => SpriteEntityState.RightAttack;

    public virtual SpriteEntityState GetReadyLeftAttackEnitityState(BattleSpriteEntity entity) => SpriteEntityState.ReadyLeftAttack;

    public virtual SpriteEntityState GetLeftAttackEnitityState(BattleSpriteEntity entity) => SpriteEntityState.LeftAttack;
}
