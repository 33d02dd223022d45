/*
 * Starts the program on the stage for effects and plays them there. The constructor names the
 * preview and the overlay before it builds the host, then waits until the stage is ready and the
 * fade is over. Tests call Play and step the host until the stage is idle; Dispose closes the host
 * before it clears the static wishes.
 */
using System.Fade;
using Engine;
using Vorn;
using Vorn.Battle;
using Vorn.Battle.Effect;
using Vorn.Battle.Effect.Editor;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Management;
using Vorn.Scene;
using VornDebug;

namespace Game.Tests.Debug;

/// <summary>The stage for effects in the real program.</summary>
[Trait("Speed", "Slow")]
public sealed class EffectPreviewTests : IDisposable
{
    readonly Host host;

    public EffectPreviewTests()
    {
        (SubSceneManagerPreview.Wanted, SceneBoot.Overlay) = ("effects", DebugUIManager.Template);
        host = new(UnwrittenShore.Options with { Hidden = true, Seed = 1, Size = (320, 180) });
        host.Until(() => Stage?.IsReady == true && FadeManager.Instance!.IsFadeFinish(), 20);
    }

    public void Dispose()
    {
        host.Dispose();
        SubSceneManagerPreview.Wanted = SceneBoot.Overlay = null;
    }

    static BattleEffectPreview? Stage => Scenes.Any<BattleEffectPreview>();

    /// <summary>
    /// Null means that no effect hangs below the controller any more.
    /// </summary>
    static EffectEntity? Playing => Scenes.Any<EffectController>()!.Node.Below<EffectEntity>();

    /// <summary>Each line of the list is pressed, and the stage is free again afterwards.</summary>
    [Fact]
    public void Every_effect_plays_and_ends()
    {
        foreach (var effect in MasterManager.GetList<BattleEffectAsset>())
        {
            Stage!.Play(effect.Id);
            host.Until(() => Stage.IsIdle, 20);
            // Being idle would also be true of an effect that showed nothing, so it must have
            // lasted some time.
            Assert.True(Stage.Seconds > 0, $"{RowNames.Of<BattleEffectAsset>(effect.Id)} is not seen");
        }
        Assert.Null(Playing);
    }

    [Fact]
    public void A_saved_effect_is_played_again_as_it_is_now()
    {
        Stage!.Play(Rows.BattleEffectAsset.ice);
        // The stage is idle before the reload, so novelty can only appear if the reload itself
        // starts the effect again.
        host.Until(() => Stage.IsIdle, 20);
        string address = Assets.Table.Find("effect_fire", "Prefabs/EffectPrefab")!;
        // The file on disk stays as it is; only the text handed over has the extra lines.
        Reload.Take(address, File.ReadAllText(Path.Combine(Assets.Folder, address)) + "\nall .foot\n  novelty .flame at=0,60");
        host.Until(() => Playing?.Node.Find("all/novelty") != null || Playing?.Node.Below<Particles>() is { Node.Name: "novelty" }, 1);
    }
}
