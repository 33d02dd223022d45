using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Debugs;
using VornDebug;

namespace Vorn.Battle.Effect.Editor;

/// <summary>Loads every effect and makes it once, unseen: whoever changes what many share learns which of them no longer work.</summary>
static class EffectTest
{
    public static async Task Run()
    {
        var (effects, loader) = (MasterManager.GetList<BattleEffectAsset>(), new EffectAssetLoader());
        var faulty = new List<string>();
        foreach (var effect in effects)
        {
            string? before = Log.LastError;
            loader.Load(effect.Id);
            await Wait.Until(() =>
            {
                loader.UpdateLoad();
                return loader.IsCompleted();
            });
            loader.GetEffect()?.Copy().DestroyNow();
            if (Log.LastError != before)
                faulty.Add(RowNames.Of<BattleEffectAsset>(effect.Id));
        }
        DebugUIManager.Say(faulty.Count == 0 ? $"All {effects.Count} can be made." : $"Faulty, see the log: {string.Join(", ", faulty)}");
    }
}
