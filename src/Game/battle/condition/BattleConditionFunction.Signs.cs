namespace Vorn.Battle;

// The sign that a condition lays over its bearer.
partial class BattleConditionFunction
{
    ConditionEffectAssetLoader? signLoader;
    ConditionEffectEntityController? Signs => Figure?.ConditionEffectEntityController;

    /// <summary>It is seen as soon as it is there; many conditions have none.</summary>
    protected void LoadConditionEffect()
    {
        int sign = EffectId == ConditionEffectAssetLoader.OwnEffect ? Condition.BattleEffectAssetId : EffectId;
        if (sign == 0)
            return;
        signLoader = new();
        signLoader.Load(ConditionType, sign);
    }

    void ShowLoadedSign()
    {
        if (signLoader is not { } loader)
            return;
        loader.UpdateLoad();
        if (!loader.IsCompleted())
            return;
        signLoader = null;
        if (loader.GetEffect() is { } sign && Signs is { } signs && signs.GetConditionEffectEntity(ConditionType) is null)
            signs.Play(sign, loader.BattleEffectAsset!.Id, ConditionType);
    }

    protected void DestroyEffectPublishing()
    {
        signLoader = null;
        Signs?.Stop(ConditionType);
    }
}
