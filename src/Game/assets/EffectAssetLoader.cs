using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Data;

/// <summary>Loads what is seen of an act, by the id of its row.</summary>
public sealed class EffectAssetLoader
{
    public const string AssetName = "Prefabs/EffectPrefab";

    AssetLoader? assetLoader;

    /// <summary>Nothing when no row has the id; then there is nothing to wait for either.</summary>
    public BattleEffectAsset? BattleEffectAsset { get; private set; }

    public void Load(int effectId)
    {
        BattleEffectAsset = MasterManager.GetData<BattleEffectAsset>(effectId);
        assetLoader = null;
        if (BattleEffectAsset is null)
            return;
        assetLoader = new();
        assetLoader.LoadAsset<Template>(BattleEffectAsset.AssetName, AssetName);
    }

    public void UpdateLoad() => assetLoader?.UpdateLoad();

    public bool IsCompleted() => assetLoader?.IsCompleted() != false;

    /// <summary>Nothing before it is there, and when its file is missing.</summary>
    public Template? GetEffect()
    {
        if (BattleEffectAsset is not { } row || !IsCompleted())
            return null;
        var effect = AssetSet.Get<Template>(row.AssetName, AssetName);
        if (effect is null)
            Log.Error($"リソースが登録されていませんでした。処理は実行できません。->{row.AssetName} / This effect has no asset");
        return effect;
    }
}
