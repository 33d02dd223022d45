/*
 * Answers what an act looks like and what is said of it. For the look, GetAssetId asks the act
 * first, then its item, ability or weapon, and falls back to defaults; originAssetId tells the
 * caller whether a default had to step in. For the words, ViewMessage chooses between the item's
 * and the ability's text, and an empty string means silence all the way up. Telling can change the
 * act, since a borrowed item name is spent once it is used.
 */
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Small questions about an act that is being carried out: how it looks, and what is told of it.</summary>
public static partial class ActFunctionProvider
{
    /// <summary>Their names are told even when a weapon brought them about.</summary>
    public static readonly AbilityType[] ExceptionViewMesAbilityTypeIds = [AbilityType.DanceQelt, AbilityType.DisorderlyShoot];
    /// <summary>
    /// Abilities that look like the weapon in hand; the others bring their own effect when the act
    /// names none.
    /// </summary>
    static readonly AbilityType[] withWeapon =
    [
        AbilityType.Fight,
        AbilityType.MagicFight,
        AbilityType.DisorderlyShoot,
        AbilityType.Accumulate,
        AbilityType.Mineuchi,
        AbilityType.Aim,
        AbilityType.AimQelt,
    ];

    /// <summary>The effect of the act.</summary>
    /// <param name="originAssetId">What the tables say; 0 when they leave it to the default.</param>
    public static int GetAssetId(BattleActData act, FunctionGroupInfo? functions, out int originAssetId, bool isRight)
    {
        var type = (AbilityType?)act.Ability?.TypeId;
        // A sword dance under MagicSword skips the act's own effect id and goes on to the choices
        // below.
        originAssetId =
            type == AbilityType.DanceQelt && act.AttackUnitData?.HasCondition(ConditionType.MagicSword) == true ? 0 : act.GetEffectId();
        if (originAssetId != 0)
            return originAssetId;
        // Without an ability only the item can give an effect. originAssetId keeps its 0 even when
        // the default is returned.
        if (act.Ability is null)
            return (originAssetId = GetItemAssetId(act)) is not 0 and var item ? item : BattleConstants.DefaultEffectAssetId;
        // The type can't be null here, because a missing ability has already returned.
        if (!withWeapon.Contains(type!.Value))
            return act.Ability.BattleEffectAssetId;
        int strike = GetStrikeAssetId(act, functions, out originAssetId, isRight);
        return strike != 0 ? strike : BattleConstants.DefaultEffectAssetId;
    }

    /// <summary>
    /// The ability's effect is asked only where the thing has no Item record.
    /// </summary>
    static int GetItemAssetId(BattleActData act) =>
        act.Item is { } item ? item.Item?.BattleEffectAssetId ?? item.Ability?.BattleEffectAssetId ?? 0 : 0;

    /// <summary>The effect of the weapon alone.</summary>
    public static int GetWeaponAssetId(BattleActData act, FunctionGroupInfo? functions, out int originAssetId, bool isRight) =>
        (originAssetId = act.GetEffectId()) != 0 ? originAssetId : GetStrikeAssetId(act, functions, out originAssetId, isRight);

    static int GetStrikeAssetId(BattleActData act, FunctionGroupInfo? functions, out int originAssetId, bool isRight)
    {
        var rules = BattleProviderManager.GetSerialBattleUtility();
        // A lucky blow swaps in the weapon's special effect if the list has one that isn't 0. Only
        // the first target is asked about the luck. A player without weapon data ends at 0, like
        // any other unit.
        originAssetId = act.AttackUnitData switch
        {
            BattleEnemyData enemy => enemy.MonsterMaster?.BattleEffectAssetId ?? 0,
            BattlePlayerData { ownedCharacterData: { } owner }
                when MasterManager.GetData<Weapon>(rules.GetWeaponId(owner, isRight)) is { } weapon => rules.IsCriticalHit(
                functions,
                act.TargetUnitDatas.FirstOrDefault()
            )
            && Array.Find(BattleExtraDesc.Current.weapon_special_critical_list, s => s.weapon_id == weapon.Id)
                is { battle_effect_asset_id: not 0 and var special }
                ? special
                : weapon.BattleEffectAssetId,
            _ => 0,
        };
        // The general fighting effect replaces a 0 only in the return value, so originAssetId
        // still shows that the tables gave nothing.
        return originAssetId != 0 ? originAssetId : GameConstantIntUtility.GetValue1ByKey(BattleConstants.FIGHT_DEFAULT_EFFECT_ASSET);
    }

    /// <summary>What those do who are hit, as the ability wants it.</summary>
    public static ReactionDamageState GetReactionState(int reactionType) =>
        reactionType switch
        {
            1 => ReactionDamageState.Swing,
            2 => ReactionDamageState.AnimOnly,
            _ => ReactionDamageState.Non,
        };

    /// <summary>Whether the act strikes with the hand that its user prefers; the second blow of a pair never does.</summary>
    public static bool IsDominantArm(BattleActData act)
    {
        const int weapon = 1;
        // A copy or follow-up counts as the second blow too if the act it is based on was one.
        if (act.CurrentActType == BattleActData.ActType.Two || act.baseActData?.CurrentActType == BattleActData.ActType.Two)
            return false;
        if (act.AttackUnitData is not BattlePlayerData { ownedCharacterData: { } owner })
            return true;
        var arm = owner.GetDominantArm();
        var held = owner.EquipmentData.GetValueOrDefault(arm);
        if (held?.Weapon?.TypeId == weapon)
            return true;
        // With no weapon in the preferred hand, that hand still strikes if it holds no armor and
        // the other has no weapon either. So two bare hands give true, but a shield there, or a
        // weapon in the other hand, gives false.
        return held?.Armor is null
            && owner.EquipmentData.GetValueOrDefault(arm == EquipSlotType.Slot2 ? EquipSlotType.Slot1 : EquipSlotType.Slot2)?.Weapon?.TypeId
                != weapon;
    }

    /// <summary>Tells what the act is called; false if nobody needs to know.</summary>
    public static bool ViewMessage(BattleActData act)
    {
        // Set before any return, so the level text is renewed even for an act that stays silent.
        BattleMessage.SetValue("S_LV", GetLevelText(act.Ability?.AttackCount ?? 0));
        if (act.isCopiedBaseAct)
            return false;
        // Weapons and armor used as items, and thrown things, are told by their ability; they fall
        // back to the item's text only when there is no ability.
        bool isThing = act.Item is { Weapon: null, Armor: null } && act.Ability?.TypeId != (int)AbilityType.Throwing;
        string message = "";
        if (!isThing && act.Ability is { } ability)
            message = GetAbilityMessage(act, ability);
        else if (act.Item is { } item)
            message = GetItemMessage(item);
        if (message == "")
            return false;
        BattleMessage.Show(message);
        return true;
    }

    /// <summary>
    /// A thing without an Item record has just its name; otherwise a battle text goes before the
    /// name.
    /// </summary>
    static string GetItemMessage(Data.User.OwnedItemData item) =>
        item.Item is null ? item.GetNameMessageId
        : ContentUtitlity.GetMesIdItemBattle(item.Item) is { Length: > 0 } own ? own
        : ContentUtitlity.GetMesIdItemName(item.Item);

    static string GetAbilityMessage(BattleActData act, Ability ability)
    {
        var type = (AbilityType)ability.TypeId;
        if (ability.Id != Rows.Ability.bump_into && !BattleConstants.ViewMesAbilityType.Contains(type))
            return "";
        // A changed ability that still carries an item's name counts as used by hand, so it may be
        // told.
        bool isByWeapon = act.isAddAbilityByWeapon || act.isChangeAbilityByWeapon && act.useItemMessageId == "";
        if (isByWeapon && ability.Id != Rows.Ability.bump_into && !ExceptionViewMesAbilityTypeIds.Contains(type))
            return "";
        // A volley is announced once, at its first shot and not with the second blow of a pair.
        if (
            type == AbilityType.DisorderlyShoot
            && (act.ContinuousFight != BattleActData.ContinuousFightStatus.First || act.CurrentActType == BattleActData.ActType.Two)
        )
            return "";
        string own = ContentUtitlity.GetMesIdBattle(ability) is { Length: > 0 } told ? told : ContentUtitlity.GetMesIdAbilityName(ability);
        // The item's name takes the place of the ability's and is then cleared, so a second call
        // no longer finds it. An ability without any text returns before that and leaves the name
        // in place.
        if (own == "" || act.useItemMessageId == "")
            return own;
        (own, act.useItemMessageId) = (act.useItemMessageId, "");
        return own;
    }

    /// <summary>Most acts have no level, and most levels no text.</summary>
    public static string GetLevelText(int level)
    {
        // Level 5 asks for MSG_SKILL_LV_05. Level 0, a missing text or no MessageManager gives an
        // empty string.
        string key = $"MSG_SKILL_LV_{level:00}";
        return level != 0 && MessageManager.Instance is { } texts && texts.GetMessageIdList(key).Any() ? texts.GetMessage(key) : "";
    }

    /// <summary>Tells what the hit means; false if there is nothing to tell.</summary>
    public static bool HitViewMessage(Ability? ability, BattleUnitData? actor)
    {
        if (ability is null)
            return false;
        string key = $"{UiMessageConstants.BATTLE_HIT_ABILITY}{ability.Id}",
            message = BattleMessage.Of(key);
        // The enemy's wording is only a second try, when the common key gives no text.
        if (message == "" && actor is BattleEnemyData)
            message = BattleMessage.Of(key + "_ENEMY");
        if (message == "")
            return false;
        BattleMessage.Show(message);
        return true;
    }
}
