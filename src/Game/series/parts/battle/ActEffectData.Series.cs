using Vorn.Data;

namespace Vorn.Battle;

partial class ActEffectData
{
    /// <summary>What the tables say; 0 when they left it to the default.</summary>
    public int AttackEffectAssetId => attackEffectAssetId;

    public int LeftAttackEffectAssetId => leftAttackEffectAssetId;

    /// <summary>A single one on a unit.</summary>
    public void Load(BattleSpriteEntity? battleSpriteEntity, int id) =>
        (BattleSpriteEntity, BattleEffectAsset) = (battleSpriteEntity, SetupEffectAssetLoader(id));

    public void SetChantingBeforeEffectAsset(EffectAssetLoader? loader) => ChantingBeforeEffectAsset = loader;

    public bool IsAttackPlayEffect() => AttackEffectAsset != null;

    public void PlayChantingBefore() => ReadyToChant(ChantingBeforeEffectAsset)?.PlayMagic();

    public void SetForceEnd()
    {
        if (AttackEffectAsset != null)
            Player.Clear();
    }
}
