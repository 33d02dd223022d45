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
        throwEffectAssetId = BattleActData.Item?.Weapon?.Id switch
        {
            null => 0,
            116 => 335,
            117 => 336,
            _ => 337,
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
