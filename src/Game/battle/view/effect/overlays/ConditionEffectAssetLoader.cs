/*
 * Resolves a condition type to its row and an effect row, then loads the Template which that row
 * names. Load comes first, then UpdateLoad until IsCompleted, then GetEffect.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Loads the sign that a condition lays over its bearer.</summary>
public sealed class ConditionEffectAssetLoader
{
    /// <summary>The sign that the condition's own row names.</summary>
    public const int OwnEffect = -1;

    AssetLoader? assetLoader;

    public Condition? Condition { get; private set; }
    public BattleEffectAsset? BattleEffectAsset { get; private set; }

    public void Load(ConditionType conditionType, int effectId = OwnEffect)
    {
        (assetLoader, Condition) = (null, ConditionUtility.First(conditionType));
        // OwnEffect (-1) takes the id from the condition's row; any other number, 0 included, is
        // looked up as it is.
        BattleEffectAsset = Condition is null
            ? null
            : MasterManager.GetData<BattleEffectAsset>(effectId == OwnEffect ? Condition.BattleEffectAssetId : effectId);
        if (BattleEffectAsset is null)
        {
            LogManager.Instance.LogWarning(
                LogManager.Tag.General,
                $"このコンディションIDにエフェクトがセットされていません。=>condition.id{Condition?.Id} / This condition has no effect"
            );
            return;
        }
        assetLoader = new();
        assetLoader.LoadAsset<Template>(BattleEffectAsset.AssetName, EffectAssetLoader.AssetName);
    }

    public void UpdateLoad() => assetLoader?.UpdateLoad();

    /// <summary>
    /// Without an effect row there is no loader, so this stays false however long one waits. A
    /// caller that waits must check BattleEffectAsset for null to tell that from a load still
    /// running.
    /// </summary>
    public bool IsCompleted() => assetLoader?.IsCompleted() == true;

    /// <summary>Nothing before it is there.</summary>
    public Template? GetEffect() =>
        IsCompleted() ? AssetSet.Get<Template>(BattleEffectAsset!.AssetName, EffectAssetLoader.AssetName) : null;
}
