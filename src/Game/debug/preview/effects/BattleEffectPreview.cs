/*
 * Plays a battle effect on the stage and then the numbers of the hit, driven by a state machine
 * that UpdateStage moves on. Play notes the effect and enters Load; when the loader is done,
 * Effect plays it until nothing of it is left, and DamageView shows the numbers. From there it
 * goes back to Effect if repeating is on, or else to None. Saving a file under effects/ starts the
 * same path again through PlayAgain.
 */
using Engine;
using Vorn.Battle.AI;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Debugs;
using Vorn.Systems;

namespace Vorn.Battle.Effect.Editor;

/// <summary>Effects of fights on a stage: any of them can be played, and one whose file is saved is played again at once.</summary>
public sealed partial class BattleEffectPreview : BattleStage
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

    /// <summary>
    /// Filled by CreateEffect and read by InitViewDamage, so the numbers appear on those whom the
    /// effect hit.
    /// </summary>
    [MayBeEmpty]
    readonly LiveList<BattleSpriteEntity> targets = new();
    EffectPreviewController options = null!;
    PreviewBattleCountView counts = null!;
    /// <summary>
    /// 0 as long as nothing has been played.
    /// </summary>
    int effectAssetId;

    /// <summary>Whose effect is seen: it says who is hit.</summary>
    Ability? act;

    /// <summary>How long the last effect took.</summary>
    internal float Seconds { get; private set; }
    internal bool IsIdle => stateMachine.Current == PreviewState.None;

    /// <summary>Those who were hit last.</summary>
    internal LiveList<BattleSpriteEntity> Targets => targets;

    partial Node numbers { get; set; }
    partial Label timerText { get; set; }

    protected override BaseDebugController Page => options;

    /// <summary>What the first monster on the stage does by its script.</summary>
    internal Ability[] Acts => Battle.GetEnemyUnits() is [{ MonsterMaster: { } first }, ..] ? new ScriptSource(first).Acts : [];

    protected override void Begin()
    {
        stateMachine.Add(PreviewState.None);
        stateMachine.Add(PreviewState.Load, () => loader.Load(effectAssetId), UpdateLoad);
        stateMachine.Add(PreviewState.Effect, CreateEffect, UpdateEffect);
        stateMachine.Add(PreviewState.DamageView, InitViewDamage, UpdateViewDamage);
        (options, counts) = (new(this), new(numbers));
        // Paired with the removal in DestroyInstance; without that, a saved file would still call
        // a stage that is gone.
        Reload.Saved += PlayAgain;
        base.Begin();
    }

    public override void DestroyInstance()
    {
        Reload.Saved -= PlayAgain;
        base.DestroyInstance();
    }

    public override void Meet(MonsterParty party)
    {
        // Halts the running preview before the party is changed, so that no state goes on with the
        // units of the former fight.
        stateMachine.Change(PreviewState.None);
        base.Meet(party);
    }

    /// <summary>A monster does this.</summary>
    public void PlayAct(Ability act)
    {
        // Set first, as CreateEffect takes from it who acts and which side is hit.
        options.IsMonsterActing = true;
        Play(act.BattleEffectAssetId, act);
    }

    public void Play(int effect, Ability? act = null)
    {
        (effectAssetId, this.act) = (effect, act);
        // Clears away what is left of the effect before, which may still be running when the next
        // is asked for.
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
        // A file that no effect row names, such as a shared one, plays the last effect again, or
        // nothing if there was none. The act is kept only for the same effect: after effect 12,
        // saving that of 30 plays 30 without an act, as the old one would choose the wrong
        // targets.
        if ((saved?.Id ?? effectAssetId) is not 0 and var effect)
            Play(effect, effect == effectAssetId ? act : null);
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
        var user = options.IsMonsterActing ? monsters[0] : party[0];
        // The act's own targets come first. Without any, the whole other side is hit if all are
        // wanted, or else just its first: one of three monsters.
        if (act is not null && ActUtility.GetDefaultTarget(act, user, [], true, isRandom: false) is { Length: > 0 } meant)
            hit = meant;
        else if (!options.IsAllTarget)
            hit = hit[..1];
        targets.Clear();
        OrderedMap<BattleUnitData, ICalcResult> results = [];
        foreach (var unit in hit)
        {
            targets.Add(unit.BattleUnitDataInfo.BattleSpriteEntity);
            // The effect knows just critical or plain hits here; the kind chosen in the options
            // reaches the numbers later, in InitViewDamage.
            results[unit] = new CalcResult();
            results[unit].SetStatus(0, options.Current == HitType.Critical ? HitType.Critical : HitType.Hit);
        }
        // Starts anew on each repeat too, since repeating enters this state again.
        Seconds = 0;
        var player = Battle.EffectEntityController;
        player.Init(new BattleActData { AttackUnitData = user, TargetUnitDatas = hit }, loader);
        // Handed over before Play, so that the effect has its results from the start.
        player.ICalcResult = results;
        player.Play();
    }

    void UpdateEffect()
    {
        Seconds += Clock.Delta;
        // Waits for the effect to end by itself. One that belongs to a condition is cleared after
        // 5 seconds, so that a later pass can find it empty and go on.
        if (Battle.EffectEntityController.CheckEmptyEffectParent())
            stateMachine.Change(PreviewState.DamageView);
        else if (Seconds > longestSign && MasterManager.GetList<Condition>().Any(c => c.BattleEffectAssetId == effectAssetId))
            Battle.EffectEntityController.Clear();
    }

    void InitViewDamage()
    {
        // Effects of chanting hit nobody, so no numbers are made for them.
        if (!MasterManager.GetList<Chanting>().Any(c => c.BattleEffectAssetId == effectAssetId))
            counts.Create(targets, options.Current);
    }

    void UpdateViewDamage()
    {
        // Repeating goes to Effect and not to Load, as the loaded effect can be used again.
        if (counts.IsEnd())
            stateMachine.Change(options.IsRepeat ? PreviewState.Effect : PreviewState.None);
    }

    protected override void UpdateStage()
    {
        stateMachine.Update();
        string name = effectAssetId == 0 ? "" : RowNames.Of<BattleEffectAsset>(effectAssetId);
        // Seconds and hundredths, without minutes: 65.25 seconds read 05:25.
        timerText.Text = $"{name}  {(int)Seconds % 60:00}:{(int)(Seconds % 1 * 100):00}";
    }
}
