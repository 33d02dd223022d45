/*
 * Chooses the flying effect for a thrown item by its weapon. StartLoadEffect must run first,
 * because StartPlayEffect reads the asset id it stored to decide whether to show the toss message.
 */
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Something flies. Weapons do it in their own way.</summary>
public sealed class ThrowQeltActFunction : ItemActFunction
{
    int throwEffectAssetId;

    protected override void StartLoadEffect()
    {
        // An item without a weapon gives 0, which leaves loading to the base class and shows no
        // message; a weapon not named here flies as a firework.
        throwEffectAssetId = BattleActData.Item?.Weapon?.Id switch
        {
            null => 0,
            Rows.Weapon.thrown_stone => Rows.BattleEffectAsset.throw_stone,
            Rows.Weapon.thrown_blade => Rows.BattleEffectAsset.throw_blade,
            _ => Rows.BattleEffectAsset.throw_firework,
        };
        if (throwEffectAssetId != 0)
            ActEffectData.Load(BattleActData, throwEffectAssetId);
        else
            base.StartLoadEffect();
    }

    protected override void StartPlayEffect()
    {
        if (throwEffectAssetId != 0)
            BattleMessage.Show(ContentUtitlity.GetMesIdAbilityName(MasterManager.GetData<Command>(Rows.Command.toss)?.AbilityId ?? 0));
        base.StartPlayEffect();
    }
}
