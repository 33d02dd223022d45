/*
 * Sets up a battle's figures and background without running a fight. Begin prepares the shared
 * battle manager and a party, then calls Meet with the first monster party. Meet clears the former
 * battle and starts Gather, which waits for loading over several frames, creates the units and
 * sets IsReady. Until then OnUpdate does nothing; afterwards it advances the units, the
 * background, the subclass's UpdateStage and the menu.
 */
using Engine;
using Vorn.Battle;
using Vorn.Battle.Effect;
using Vorn.Camera;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems.Camera;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>The party and monsters on their ground, as fights show them, but nobody fights. Lines beside them say what is tried out.</summary>
public abstract partial class BattleStage : PreviewScene
{
    protected partial EffectController effectController { get; set; }
    partial Node playerTransform { get; set; }
    partial Node enemyTransform { get; set; }
    protected partial DebugMenuController menu { get; set; }

    protected static BattlePlugManager Battle => BattlePlugManager.Instance;

    public MonsterParty? MonsterParty => Battle.InstantiateManager?.GetMonsterParty();

    /// <summary>Everybody stands there.</summary>
    internal bool IsReady { get; private set; }

    protected abstract BaseDebugController Page { get; }

    protected override void Begin()
    {
        FrontRenderTarget.SetBattleTarget(false, false);
        effectController.Init();
        // Must come before Meet, which clears and starts a battle on this manager.
        BattlePlugManager.Renew(effectController, playerTransform, enemyTransform);
        Shaker.Instance?.Setup(SetCameraOffset);
        if (CharacterAssetLoader.Instance.MotionNames.Count == 0)
            CharacterAssetLoader.Instance.RequestLoadAssetBundle();
        DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 4, 0);
        menu.Pages = () => [Page];
        menu.OnClose = _ => SceneTitle.Open().Forget();
        Meet(MasterManager.GetList<MonsterParty>().First());
    }

    /// <summary>
    /// The battle hangs on a shared instance and not on this scene, so it is cleared here before
    /// the scene goes.
    /// </summary>
    public override void DestroyInstance()
    {
        Battle.Clear();
        base.DestroyInstance();
    }

    static void SetCameraOffset(float x, float y)
    {
        // Only x and y are moved; the camera keeps its depth. Without a battle camera nothing
        // happens.
        if (CommonCamera.Instance?.CameraBattle.Node is { } camera)
            camera.WorldPlace = new(x, y, camera.WorldPlace.Z);
    }

    /// <summary>Other monsters, on their ground.</summary>
    public virtual void Meet(MonsterParty party)
    {
        // Stops OnUpdate before the old units are cleared; Gather sets it again when the new ones
        // stand.
        IsReady = false;
        Battle.Clear();
        var instances = new InstantiateManager(party.Id, 0);
        instances.Init();
        Battle.Start(instances, isArBattle: false, useArBackGround: false);
        Run(Gather(instances));
    }

    IEnumerator<Wait> Gather(InstantiateManager instances)
    {
        yield return Wait.Until(instances.UpdateLoad);
        // Meet may have been called again during the load. If party 3 is chosen while party 1
        // still loads, the run for party 1 ends here and adds no figures to the other battle.
        if (instances != Battle.InstantiateManager)
            yield break;
        instances.InstantiateBackGround(instances.GetBackGroundId());
        var (units, party) = (Battle.BattleStatusControl, instances.battlePlayerInstanceData);
        // A place without a character is skipped but still counted: members at 0 and 2 keep these
        // numbers and do not move together.
        for (int i = 0; i < party.corpsList.Count; i++)
            if (party.GetOwnedCharacterData(party.corpsList[i]) is { } member)
                units.CreateBattlePlayerData(
                    instances.CreatePlayer(member.characterStatusId, member.JobId, i, playerTransform),
                    member,
                    party.corpsList[i],
                    i
                );
        foreach (var enemy in instances.battleEnemyInstanceData!.GetMonsterDatum())
            units.CreateBattleEnemyData(instances.CreateEnemy(enemy.Monster, enemyTransform), enemy);
        // Comes last, so that OnUpdate and the menu only meet a complete stage.
        IsReady = true;
        menu.Open();
    }

    protected override void OnUpdate()
    {
        if (!IsReady)
            return;
        foreach (var unit in Battle.GetUnits())
            unit.BattleUnitDataInfo.BattleSpriteEntity?.UpdateEntity();
        effectController.BattleBackgroundController.UpdateBackground();
        UpdateStage();
        // While the debug tools are shown the stage's own menu gets no update, so the two do not
        // react together. Without a manager the menu is updated.
        if (DebugUIManager.Instance?.IsShow != true)
            menu.UpdateController();
    }

    protected abstract void UpdateStage();
}
