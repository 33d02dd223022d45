using Vorn.Defaine;
namespace Vorn.Battle;

/// <summary>Small questions about an act that is being carried out.</summary>
public static partial class ActFunctionProvider
{
    /// <summary>Tells what the hit means; false if there is nothing to tell.</summary>
    public static bool HitViewMessage(Data.Master.Ability? ability, BattleUnitData? actor) => false;

    /// <summary>The effect of the act; a plain one where the tables leave it open.</summary>
    public static int GetAssetId(BattleActData act, Function.FunctionGroupInfo? functions, out int originAssetId, bool isRight) => (originAssetId = act.GetEffectId()) is not 0 and var own ? own : BattleConstants.DefaultEffectAssetId;
    public static int GetWeaponAssetId(BattleActData act, Function.FunctionGroupInfo? functions, out int originAssetId, bool isRight) => GetAssetId(act, functions, out originAssetId, isRight);

    /// <summary>Whether the act strikes with the hand that its user prefers; the second blow of a pair never does.</summary>
    public static bool IsDominantArm(BattleActData act)
    {
        const int weapon = 1;
        if (act.CurrentActType == BattleActData.ActType.Two || act.baseActData?.CurrentActType == BattleActData.ActType.Two) return false;
        if (act.AttackUnitData is not BattlePlayerData { ownedCharacterData: { } owner }) return true;
        var arm = owner.GetDominantArm();
        var held = owner.EquipmentData.GetValueOrDefault(arm);
        if (held?.Weapon?.TypeId == weapon) return true;
        return held?.Armor is null && owner.EquipmentData.GetValueOrDefault(arm == EquipSlotType.Slot2 ? EquipSlotType.Slot1 : EquipSlotType.Slot2)?.Weapon?.TypeId != weapon;
    }
}
