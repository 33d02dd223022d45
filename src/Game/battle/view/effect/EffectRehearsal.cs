using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.Battle.Effect;

/// <summary>While a fight opens each effect is made once, unseen, one in a frame. What is made for the first time takes longer than a frame of the fight has.</summary>
static class EffectRehearsal
{
    static readonly Kept<Progress> kept = new(static () => new());

    sealed class Progress
    {
        public int Next;
        public EffectAssetLoader? Loader;
    }

    public static void GoOn(Node stage)
    {
        var (progress, effects) = (kept.Value, MasterManager.GetList<BattleEffectAsset>());
        if (progress.Loader is null)
        {
            if (progress.Next == effects.Count)
                return;
            progress.Loader = new();
            progress.Loader.Load(effects[progress.Next++]?.Id ?? 0);
        }
        progress.Loader.UpdateLoad();
        if (!progress.Loader.IsCompleted())
            return;
        if (progress.Loader.GetEffect()?.Copy(stage) is { } copy)
        {
            copy.Active = false;
            copy.Destroy();
        }
        progress.Loader = null;
    }
}
