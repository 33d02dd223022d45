/*
 * Plays a summon as a chain of states: the party fades to white and is hidden, the guest's effect
 * runs, the party is shown again and fades back, and DoFucntionAction follows. StartPlayEffect
 * picks the first state, UpdateAttackEffect drives the state machine, and the update callbacks
 * choose the next state. LooseActFunction puts its own states between the same two fades by
 * overriding AfterWhiteOut and AfterAttack, and adds a monster figure that it creates and destroys
 * itself. Clear must be able to undo either act at whatever state it was broken off.
 */
using Engine;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Whoever is called has the stage for himself: the party fades into white and comes back afterwards. Some guests appear beside the party.</summary>
public class SummonActFunction : ChantingActFunction
{
    protected enum EffectState
    {
        WhiteOutEffect,
        AttackEffect,
        WhiteInEffect,
        MonsterPop,
        Reflect,
        ReflectAttackEffect,
        MonsterDestory,
    }

    static readonly Prop fade = "_FadeColorWeight",
        fadeTop = "_FadeColor1",
        fadeBottom = "_FadeColor2",
        tint = "_TintColor",
        tintWeight = "_TintColorWeight";
    /// <summary>
    /// Members with one of these conditions stay hidden when the party is shown again.
    /// </summary>
    static readonly ConditionType[] away = [ConditionType.Circle, ConditionType.Withdrawal, ConditionType.Withdraw];

    protected readonly StateMachine<EffectState> stateMachine = new();
    /// <summary>
    /// Runs from 0, no white, to 1, all white. Clear also reads it to tell whether the party has
    /// anything to be restored from.
    /// </summary>
    float colorWeight;
    bool isCharaView;

    /// <summary>
    /// Read when the state changes, not in the constructor, so a subclass can redirect the chain
    /// without registering the shared states again.
    /// </summary>
    protected virtual EffectState AfterWhiteOut => EffectState.AttackEffect;
    protected virtual EffectState AfterAttack => EffectState.WhiteInEffect;

    public SummonActFunction()
    {
        stateMachine.Add(EffectState.WhiteOutEffect, () => colorWeight = 0, UpdateWhiteOutEffect);
        stateMachine.Add(EffectState.AttackEffect, StartEffect, UpdateEffect);
        stateMachine.Add(EffectState.WhiteInEffect, ShowParty, UpdateWhiteInEffect);
    }

    protected override void StartPlayEffectParent()
    {
        StartPlayEffect();
        FunctionGroup?.EffectRelationProcess();
    }

    protected override void StartPlayEffect()
    {
        // Of several guests who come one after the other only the last is seen.
        if (!BattleActData.isChainAct && Execution.IsStackActInterruptByAbilityType(AbilityType.Summon))
        {
            ChangeActActionState(ActActionState.DoFucntionAction);
            return;
        }
        // A guest whose ability is listed here appears beside the party: both fades are left out
        // and the act ends straight after the attack effect.
        isCharaView =
            Misc.MiscAssetDescAccessor.Desc?.summon_chara_view is { } beside
            && Array.Exists(beside, s => s.ability_id == BattleActData.Ability?.Id);
        Actor?.SetActAnimState(ActAnimState.Idle);
        stateMachine.Change(isCharaView ? EffectState.AttackEffect : EffectState.WhiteOutEffect);
    }

    protected override void UpdateAttackEffect() => stateMachine.Update();

    void StartEffect()
    {
        coolTime = 0;
        ActEffectData.PlayAttack();
        Reaction();
    }

    void UpdateEffect()
    {
        // Both the attack effect and the function group have to be ready, or the state would
        // change too early.
        if (!IsFinishUpdateAttackEffect() || !FunctionGroup!.IsPleyEffect())
            return;
        if (isCharaView)
            ChangeActActionState(ActActionState.DoFucntionAction);
        else
            stateMachine.Change(AfterAttack);
    }

    void UpdateWhiteOutEffect()
    {
        if (!Fade(Clock.Delta))
            return;
        // Figures are hidden only once they are fully white, so the fade itself stays visible.
        foreach (var figure in Party(static _ => true))
            Hide(figure, true);
        Battle.BattleConditionController.SetEffectViewInPlayer(false);
        stateMachine.Change(AfterWhiteOut);
    }

    void UpdateWhiteInEffect()
    {
        if (Fade(-Clock.Delta))
            ChangeActActionState(ActActionState.DoFucntionAction);
    }

    void ShowParty()
    {
        // Conditions are checked now and not when the party was hidden, so somebody who got one of
        // them during the act does not reappear. The figures return while the weight is still 1
        // and then fade out of the white.
        foreach (var figure in Party(static m => !Array.Exists(away, m.HasCondition)))
            Hide(figure, false);
        Battle.BattleConditionController.SetEffectViewInPlayer(true);
    }

    static IEnumerable<BattlePlayerEntity> Party(Predicate<BattlePlayerData> takes) =>
        Battle.GetPlayerUnits().Where(m => takes(m)).Select(m => m.BattleUnitDataInfo.BattleSpriteEntity).OfType<BattlePlayerEntity>();

    static void Hide(BattlePlayerEntity figure, bool isHidden)
    {
        figure.characterSR.SetColor(tint, new(1, 1, 1, isHidden ? 0 : 1));
        figure.characterSR.SetFloat(tintWeight, isHidden ? 1 : 0);
        if (isHidden)
            figure.NotUseShadow();
        else
            figure.UseShadow();
        figure.ShowConditionEffect(!isHidden);
    }

    /// <summary>True once it is all white, or none of it.</summary>
    bool Fade(float step)
    {
        // The step is in seconds, so a full fade takes one second. Clamping lands exactly on 0 or
        // 1, which the comparison below relies on: 0.99 + 0.02 becomes 1.
        colorWeight = Math.Clamp(colorWeight + step, 0, 1);
        foreach (var figure in Party(static _ => true))
            SetFade(figure.characterSR, colorWeight);
        return colorWeight is 0 or 1;
    }

    protected static void SetFade(EntityMeshRenderer picture, float weight)
    {
        picture.SetColor(fadeTop, Color.White);
        picture.SetColor(fadeBottom, Color.White);
        picture.SetFloat(fade, weight);
    }

    public override void Clear()
    {
        // At 0 the party was never whitened or has already come back. Otherwise it is shown at
        // once, and a step of -1 brings any weight down to 0, for example 0.4 - 1.
        if (colorWeight == 0)
            return;
        ShowParty();
        Fade(-1);
    }
}

/// <summary>A monster that somebody has caught is let go, and does one thing for the party before it leaves.</summary>
public sealed partial class LooseActFunction : SummonActFunction
{
    /// <summary>
    /// How far the monster has come out of the white, from 0 to 1; its fade weight is the reverse,
    /// 1 - colorTime.
    /// </summary>
    float colorTime;

    partial BattleEnemyEntity? looseObj { get; set; }

    /// <summary>
    /// The whole chain is white out, MonsterPop, Reflect, AttackEffect, ReflectAttackEffect,
    /// MonsterDestory, white in.
    /// </summary>
    protected override EffectState AfterWhiteOut => EffectState.MonsterPop;
    protected override EffectState AfterAttack => EffectState.ReflectAttackEffect;

    public LooseActFunction()
    {
        stateMachine.Add(EffectState.MonsterPop, StartMonsterPop, () =>
        {
            if (Appear(1))
                stateMachine.Change(EffectState.Reflect);
        });
        stateMachine.Add(EffectState.Reflect, StartReflectEffect, () =>
        {
            // Without targets there is nothing to attack, so the monster goes straight to its
            // leaving.
            if (IsFinishUpdateReflectEffect())
                stateMachine.Change(BattleActData.TargetUnitDatas.Length > 0 ? EffectState.AttackEffect : EffectState.MonsterDestory);
        });
        stateMachine.Add(EffectState.ReflectAttackEffect, StartReflectTarget, () =>
        {
            if (IsEffectOver)
                stateMachine.Change(EffectState.MonsterDestory);
        });
        stateMachine.Add(
            EffectState.MonsterDestory,
            null,
            () =>
            {
                if (Appear(-1))
                    stateMachine.Change(EffectState.WhiteInEffect);
            },
            DestroyObjects
        );
    }

    Data.Master.Monster? Monster =>
        Data.Master.MasterManager.GetData<Data.Master.Monster>(Actor?.GetOwnedCharacterData()?.OwnedMonsterId ?? 0);

    protected override void StartLoadEffect()
    {
        base.StartLoadEffect();
        if (Monster is { } monster)
            Battle.InstantiateManager?.LoadEnemyAsset(monster);
    }

    protected override void UpdateLoadEffect()
    {
        // Only an explicit false holds the loading back; without an InstantiateManager the
        // comparison is true and the base class carries on.
        if (Battle.InstantiateManager?.UpdateLoad() != false)
            base.UpdateLoadEffect();
    }

    protected override void UpdateChantingEffect()
    {
        if (IsEffectOver)
            ChangeActActionState(ActActionState.Attack);
    }

    /// <summary>In front of the party, and turned to its enemies.</summary>
    void StartMonsterPop()
    {
        colorTime = 0;
        // Without a monster or a manager no figure is made, but Appear still counts its second, so
        // the chain moves on.
        if (Monster is not { } monster || Battle.InstantiateManager is not { } figures)
            return;
        looseObj = figures.CreateEnemy(monster, Battle.EnemyTransform);
        looseObj.Node.Place = new(BattleConstants.CorpsConfusionPlayerPositionX, 0, 0);
        looseObj.characterSR.SetBackAttack();
        BattleActData.looseEntity = looseObj;
        // Whitens the new figure at once, so that it is not seen in its plain colours before the
        // first update of this state.
        Appear(1);
    }

    /// <summary>Out of the white, or back into it.</summary>
    bool Appear(int direction)
    {
        // Direction 1 leads out of the white and -1 back into it. Unlike Fade, this reports true
        // only at the end it is heading for, so starting at 0 with direction 1 does not count as
        // finished.
        colorTime = Math.Clamp(colorTime + Clock.Delta * direction, 0, 1);
        if (looseObj is { } figure)
            SetFade(figure.characterSR, 1 - colorTime);
        return colorTime == (direction > 0 ? 1 : 0);
    }

    void DestroyObjects()
    {
        // Clear calls this as well, perhaps after the figure is gone or before it was made, hence
        // the null check and the reset.
        looseObj?.Node.Destroy();
        looseObj = null;
    }

    public override void Clear()
    {
        DestroyObjects();
        base.Clear();
    }
}
