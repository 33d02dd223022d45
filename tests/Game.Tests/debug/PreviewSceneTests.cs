/*
 * Boots a hidden host straight into one preview scene and checks that effects, battle commands and
 * the menu work there alone. A test first calls Open, which writes the wanted scene and the debug
 * overlay into static members, starts the host and runs it until the scene is ready and the fade
 * is over. The test then drives the scene by its methods, by clicks or by keys, and waits with
 * host.Until. Dispose ends the host and clears the statics.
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
using VornDebug.Battle;

namespace Game.Tests.Debug;

/// <summary>Scenes in which something is tried out alone, in the real program.</summary>
[Trait("Speed", "Slow")]
public sealed class PreviewSceneTests : IDisposable
{
    Host host = null!;

    /// <summary>
    /// The two statics are written before the host is built, so that they are in place when it
    /// starts. isReady may be asked before the scene exists, which is why the callers use ?. and
    /// compare with true.
    /// </summary>
    void Open(string scene, Func<bool> isReady)
    {
        (SubSceneManagerPreview.Wanted, SceneBoot.Overlay) = (scene, DebugUIManager.Template);
        host = new(UnwrittenShore.Options with { Hidden = true, Seed = 1 });
        host.Until(() => isReady() && FadeManager.Instance!.IsFadeFinish(), 30);
    }

    public void Dispose()
    {
        host.Dispose();
        // Statics outlive the host; left set, they would reach whatever is started next in the
        // same process.
        SubSceneManagerPreview.Wanted = SceneBoot.Overlay = null;
    }

    static BattleEffectPreview? Effects => Scenes.Any<BattleEffectPreview>();

    /// <summary>
    /// Throws when there is no EffectController; null means that the controller has no effect below
    /// it at the moment.
    /// </summary>
    static EffectEntity? Playing => Scenes.Any<EffectController>()!.Node.Below<EffectEntity>();

    [Fact]
    public void Every_effect_plays_and_ends()
    {
        Open("effects", () => Effects?.IsReady == true);
        foreach (var effect in MasterManager.GetList<BattleEffectAsset>())
        {
            Effects!.Play(effect.Id);
            host.Until(() => Effects.IsIdle, 20);
            // Being idle is not enough, since an effect that shows nothing would be idle too: its
            // seconds must be above zero.
            Assert.True(Effects.Seconds > 0, $"{RowNames.Of<BattleEffectAsset>(effect.Id)} is not seen");
        }
        Assert.Null(Playing);
    }

    /// <summary>Whatever was played before, and even if the saved one has not been seen yet.</summary>
    [Fact]
    public void A_saved_effect_is_played_as_it_is_now()
    {
        Open("effects", () => Effects?.IsReady == true);
        Effects!.Play(Rows.BattleEffectAsset.ice);
        host.Until(() => Effects.IsIdle, 20);
        string address = Assets.Table.Find("effect_fire", "Prefabs/EffectPrefab")!;
        // Hands over the file's text with one more node at its end; the file itself is only read.
        // Just ice has been played here, so finding the node in fire shows that the new text is
        // used.
        Reload.Take(address, File.ReadAllText(Path.Combine(Assets.Folder, address)) + "\nnovelty .foot\n  flame .flame at=0,60");
        host.Until(() => Playing?.Node.Find("novelty") != null, 1);
    }

    /// <summary>A wickling steps aside by itself, and pinches somebody else.</summary>
    [Fact]
    public void Acts_are_seen_on_those_for_whom_they_are()
    {
        Open("effects", () => Effects?.IsReady == true);
        Effects!.Meet(MasterManager.GetData<MonsterParty>(Rows.MonsterParty.wicklings)!);
        host.Until(() => Effects.IsReady, 20);
        var monster = BattlePlugManager.Instance.GetEnemyUnits()[0];
        var member = BattlePlugManager.Instance.GetPlayerUnits()[0];
        foreach (var (act, whom) in new (int, BattleUnitData)[] { (Rows.Ability.side_step_sideways, monster), (Rows.Ability.blow, member) })
        {
            Effects.PlayAct(MasterManager.GetData<Ability>(act)!);
            // The targets are looked at while the effect is up, so both conditions must hold. The
            // wait for idle below keeps the next act from meeting this one.
            host.Until(() => !Effects.IsIdle && Playing is not null, 20);
            Assert.Same(whom.BattleUnitDataInfo.BattleSpriteEntity, Assert.Single(Effects.Targets.Living()));
            host.Until(() => Effects.IsIdle, 20);
        }
    }

    [Fact]
    public void Members_are_commanded_one_after_the_other()
    {
        Open("commands", () => Scenes.Any<BattleCommandPreview>()?.IsReady == true);
        var stage = Scenes.Any<BattleCommandPreview>()!;
        var menu = Scenes.Any<BattleMenuWindowController>()!;
        stage.WaitATB();
        var gauge = Scenes.Any<BattleATBView>()!.ATB;
        host.Step(30);
        // After 30 steps the gauge is partly filled, so no member may have the menu yet.
        Assert.InRange(gauge.Value, .1f, .3f);
        Assert.Null(menu.Member);
        Assert.NotEmpty(Scenes.Any<BattleTargetEnemySelectView>()!.Node.Below<Label>()!.Text);
        host.Until(() => menu.Member is not null, 4);
        foreach (string member in (string[])["Ilse", "Bram"])
        {
            host.Click(430, 117); // fight
            host.Step(2);
            host.Click(640, 117); // the first monster
            host.Step(3);
            Assert.Equal($"{member}: fight > ting", stage.Said);
        }
        Assert.Equal("Odile", menu.Member!.ownedCharacterData!.Name); // nobody acts by himself
    }

    [Fact]
    public void The_menu_opens_without_a_land_around_it()
    {
        Open("menus", () => Scenes.Any<UiMockScene>()?.IsLoaded == true);
        host.Tap(Key.DownArrow);
        host.Tap(Key.Z);
        host.Until(() => Vorn.UI.MenuManager.Instance.IsOpen, 1);
        host.Step(30);
        host.Tap(Key.X);
        host.Until(() => !Vorn.UI.MenuManager.Instance.IsOpen, 2);
    }
}
