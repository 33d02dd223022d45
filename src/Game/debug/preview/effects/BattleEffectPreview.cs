using Engine;
using Vorn.Battle.AI;
using Vorn.Camera;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.Systems.Camera;
using VornDebug;

namespace Vorn.Battle.Effect.Editor;

/// <summary>Effects of fights on a stage: any of them can be played, and one whose file is saved is played again at once.</summary>
public sealed partial class BattleEffectPreview : PreviewScene
{
    /// <summary>Signs of conditions have no end of their own.</summary>
    const float longestSign = 5;

    enum PreviewState
    {
        None,
        Load,
        Effect,
        DamageView,
    }

    readonly StateMachine<PreviewState> stateMachine = new();
    readonly EffectAssetLoader loader = new();

    [MayBeEmpty]
    readonly LiveList<BattleSpriteEntity> targets = new();
    EffectPreviewController options = null!;
    PreviewBattleCountView counts = null!;
    int effectAssetId;

    /// <summary>How long the last effect took.</summary>
    internal float Seconds { get; private set; }
    internal bool IsIdle => stateMachine.Current == PreviewState.None;

    internal bool IsReady { get; private set; }

    partial EffectController effectController { get; set; }
    partial Node playerTransform { get; set; }
    partial Node enemyTransform { get; set; }
    partial Node numbers { get; set; }
    partial Label timerText { get; set; }
    partial DebugMenuController menu { get; set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public MonsterParty? MonsterParty => Battle.InstantiateManager?.GetMonsterParty();

    /// <summary>What the first monster on the stage does by its script.</summary>
    internal Ability[] Acts => Battle.GetEnemyUnits() is [{ MonsterMaster: { } first }, ..] ? new ScriptSource(first).Acts : [];

    protected override void Begin()
    {
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        FrontRenderTarget.SetBattleTarget(false, false);
        effectController.Init();
        BattlePlugManager.Renew(effectController, playerTransform, enemyTransform);
        Shaker.Instance?.Setup(SetCameraOffset);
        SetCameraOffset(0, 0);
        if (CharacterAssetLoader.Instance.MotionNames.Count == 0)
            CharacterAssetLoader.Instance.RequestLoadAssetBundle();
        DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(1, 2, 3, 4, 0);
        stateMachine.Add(PreviewState.None);
        stateMachine.Add(PreviewState.Load, () => loader.Load(effectAssetId), UpdateLoad);
        stateMachine.Add(PreviewState.Effect, CreateEffect, UpdateEffect);
        stateMachine.Add(PreviewState.DamageView, InitViewDamage, UpdateViewDamage);
        (options, counts) = (new(this), new(numbers));
        menu.Pages = () => [options];
        menu.OnClose = _ => SceneTitle.Open().Forget();
        Reload.Saved += PlayAgain;
        Meet(MasterManager.GetList<MonsterParty>().First());
    }

    public override void DestroyInstance()
    {
        Reload.Saved -= PlayAgain;
        Battle.Clear();
        base.DestroyInstance();
    }

    static void SetCameraOffset(float x, float y)
    {
        if (CommonCamera.Instance?.CameraBattle.Node is { } camera)
            camera.WorldPlace = new(x, y, camera.WorldPlace.Z);
    }

    /// <summary>Other monsters, on their ground.</summary>
    public void Meet(MonsterParty party)
    {
        stateMachine.Change(PreviewState.None);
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
        if (instances != Battle.InstantiateManager)
            yield break;
        instances.InstantiateBackGround(instances.GetBackGroundId());
        var (units, party) = (Battle.BattleStatusControl, instances.battlePlayerInstanceData);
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
        IsReady = true;
        menu.Open();
    }

    public void Play(int effect)
    {
        effectAssetId = effect;
        Battle.EffectEntityController.Clear();
        stateMachine.Change(PreviewState.Load);
    }

    /// <summary>The effect that was saved; what many share is looked at in the last one.</summary>
    void PlayAgain(string address)
    {
        if (!address.StartsWith("effects/", StringComparison.Ordinal))
            return;
        var saved = MasterManager
            .GetList<BattleEffectAsset>()
            .FirstOrDefault(e => Assets.Table.Find(e.AssetName, EffectAssetLoader.AssetName) == address);
        if ((saved?.Id ?? effectAssetId) is not 0 and var effect)
            Play(effect);
    }

    void UpdateLoad()
    {
        loader.UpdateLoad();
        if (loader.IsCompleted())
            stateMachine.Change(PreviewState.Effect);
    }

    void CreateEffect()
    {
        BattleUnitData[] party = Battle.GetPlayerUnits(),
            monsters = Battle.GetEnemyUnits(),
            hit = options.IsMonsterActing ? party : monsters;
        if (!options.IsAllTarget)
            hit = hit[..1];
        targets.Clear();
        OrderedMap<BattleUnitData, ICalcResult> results = [];
        foreach (var unit in hit)
        {
            targets.Add(unit.BattleUnitDataInfo.BattleSpriteEntity);
            results[unit] = new CalcResult();
            results[unit].SetStatus(0, options.Current == HitType.Critical ? HitType.Critical : HitType.Hit);
        }
        Seconds = 0;
        var player = Battle.EffectEntityController;
        player.Init(new BattleActData { AttackUnitData = options.IsMonsterActing ? monsters[0] : party[0], TargetUnitDatas = hit }, loader);
        player.ICalcResult = results;
        player.Play();
    }

    void UpdateEffect()
    {
        Seconds += Clock.Delta;
        if (Battle.EffectEntityController.CheckEmptyEffectParent())
            stateMachine.Change(PreviewState.DamageView);
        else if (Seconds > longestSign && MasterManager.GetList<Condition>().Any(c => c.BattleEffectAssetId == effectAssetId))
            Battle.EffectEntityController.Clear();
    }

    void InitViewDamage()
    {
        if (!MasterManager.GetList<Chanting>().Any(c => c.BattleEffectAssetId == effectAssetId))
            counts.Create(targets, options.Current);
    }

    void UpdateViewDamage()
    {
        if (counts.IsEnd())
            stateMachine.Change(options.IsRepeat ? PreviewState.Effect : PreviewState.None);
    }

    protected override void OnUpdate()
    {
        if (!IsReady)
            return;
        foreach (var unit in Battle.GetUnits())
            unit.BattleUnitDataInfo.BattleSpriteEntity?.UpdateEntity();
        effectController.BattleBackgroundController.UpdateBackground();
        stateMachine.Update();
        timerText.Text = $"{(int)Seconds % 60:00}:{(int)(Seconds % 1 * 100):00}";
        if (DebugUIManager.Instance?.IsShow != true)
            menu.UpdateController();
    }
}
